import type { ComponentProps } from 'react';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { useRunning } from './useRunning.ts';

type RequestButtonProps = Omit<ComponentProps<typeof ConsoleButton>, 'onClick' | 'busy'> & {
  onPress: () => Promise<unknown>;
};

/** A request disables every button of the page; the one that was pressed spins. */
export function RequestButton({ onPress, ...button }: RequestButtonProps) {
  const [isRunning, watch] = useRunning();
  return <ConsoleButton {...button} busy={isRunning} onClick={() => watch(onPress())} />;
}
