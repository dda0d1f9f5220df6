import { unlessRefused } from '#core/api/types.ts';
import type { Action } from '#ui/console/actions.tsx';

/** The action, followed by a step as soon as it was carried out: `onDone` would wait for the reload. */
export const thenAtOnce = <On, Answer, Reply>(
  entry: Action<On, Answer, Reply>,
  step: (on: On) => void,
): Action<On, Answer, Reply> => ({
  ...entry,
  async send(on, answer) {
    const reply = unlessRefused(await entry.send(on, answer));
    step(on);
    return reply;
  },
  async findOut(on, answer) {
    const found = await entry.findOut?.(on, answer);
    if (found !== undefined) step(on);
    return found;
  },
});
