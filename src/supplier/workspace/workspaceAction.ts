import type { ApiResponse } from '#core/api/types.ts';
import type { Action, ActionRunner } from '#ui/console/actions.tsx';

interface WorkspaceAction<Reply>
  extends Pick<Action<null, undefined, Reply>, 'send' | 'findOut' | 'onAccepted' | 'failure' | 'reloads'> {
  /** Names the record, where nobody can tell whether it was done. */
  subject?: string;
  success?: string;
}

/** All of the page's requests share one lock, which holds until the reload after a write has ended. */
export const perform = <Reply extends ApiResponse | undefined>(
  { run }: ActionRunner,
  { subject = '', ...entry }: WorkspaceAction<Reply>,
) => run({ ...entry, key: () => 'workspace', subject: () => subject, tellsAtOnce: true }, null);
