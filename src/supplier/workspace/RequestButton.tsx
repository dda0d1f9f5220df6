import { type ComponentProps, useState } from 'react';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';

type RequestButtonProps = Omit<ComponentProps<typeof ConsoleButton>, 'onClick' | 'busy'> & {
  onPress: () => Promise<unknown>;
};

/** A request disables every button of the page; the one that was pressed spins. */
export function RequestButton({ onPress, ...button }: RequestButtonProps) {
  const [isRunning, setRunning] = useState(false);
  async function press() {
    setRunning(true);
    await onPress();
    setRunning(false);
  }
  return <ConsoleButton {...button} busy={isRunning} onClick={press} />;
}
