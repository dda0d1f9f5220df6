import { Minus, Plus } from 'lucide-react';
import { useId, useState } from 'react';
import { NumberInput } from '#ui/form/NumberInput.tsx';
import { clampQuantity, MOST_PIECES } from './model/quantity.ts';
import './quantityField.css';

interface QuantityFieldProps {
  label: string;
  /** What the field is called, where its label is shorter. */
  name?: string;
  quantity: number;
  onQuantity: (quantity: number) => void;
}

export function QuantityField({ label, name, quantity, onQuantity }: QuantityFieldProps) {
  const id = useId();
  // A cleared field that filled itself with 1 would turn the "3" typed next into 13.
  const [isCleared, setCleared] = useState(false);
  const stepButton = (by: number, name: string, Icon: typeof Plus) => (
    <button
      type="button"
      className="paper-icon-button"
      aria-label={name}
      aria-disabled={clampQuantity(quantity + by) === quantity}
      onClick={() => {
        // On an iPhone a tap on a button leaves the focus in the field.
        setCleared(false);
        onQuantity(clampQuantity(quantity + by));
      }}
    >
      <Icon size={16} aria-hidden="true" />
    </button>
  );
  return (
    <div className="quantity-field">
      <label htmlFor={id}>{label}</label>
      {stepButton(-1, '减少一件', Minus)}
      <NumberInput
        id={id}
        className="paper-input"
        aria-label={name}
        min={1}
        max={MOST_PIECES}
        value={isCleared ? '' : String(quantity)}
        onChange={(typed) => {
          setCleared(typed === '');
          onQuantity(clampQuantity(typed));
        }}
        onBlur={() => setCleared(false)}
      />
      {stepButton(1, '增加一件', Plus)}
    </div>
  );
}
