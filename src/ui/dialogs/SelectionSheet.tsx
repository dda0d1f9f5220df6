import { X } from 'lucide-react';
import { type MouseEvent, type ReactNode, useRef } from 'react';
import '#ui/page/paper.css';
import { useDialog } from './useDialog.ts';
import './SelectionSheet.css';

interface SelectionSheetProps {
  open: boolean;
  onClose: () => void;
  title: string;
  className?: string;
  closeLabel?: string;
  /** A tap beside the sheet would lose what was typed in it. */
  ignoresBackdrop?: boolean;
  /** Drawn only while the sheet is open: what is typed there belongs to its owner. May end in an `ActionBar`. */
  children: ReactNode;
}

function isBesideSheet({ target, currentTarget, clientX, clientY }: MouseEvent): boolean {
  const { top, bottom, left, right } = currentTarget.getBoundingClientRect();
  return target === currentTarget && (clientY < top || clientY > bottom || clientX < left || clientX > right);
}

/** A modal sheet at the bottom edge. It never closes by itself: it asks its owner to. */
export function SelectionSheet({
  open,
  onClose,
  title,
  className = '',
  closeLabel = '关闭规格选择',
  ignoresBackdrop = false,
  children,
}: SelectionSheetProps) {
  const dialog = useDialog();
  // Selecting text in a field may end beside the sheet, which counts as a click there.
  const wasPressedInside = useRef(false);
  if (!open) return null;
  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: Escape closes it, see useDialog.
    <dialog
      ref={dialog}
      className={`selection-sheet ${className}`.trim()}
      aria-modal="true"
      aria-label={title}
      onPointerDown={(event) => {
        wasPressedInside.current = !isBesideSheet(event);
      }}
      onClick={(event) => isBesideSheet(event) && !ignoresBackdrop && !wasPressedInside.current && onClose()}
    >
      <header>
        <h2 className="paper-heading">{title}</h2>
        <button
          type="button"
          className="paper-icon-button"
          aria-label={closeLabel}
          data-native-dismiss
          onClick={onClose}
        >
          <X size={20} strokeWidth={1.6} aria-hidden="true" />
        </button>
      </header>
      {children}
    </dialog>
  );
}
