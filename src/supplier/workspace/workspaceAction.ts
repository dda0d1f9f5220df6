import type { ApiResponse } from '#core/api/types.ts';
import type { Action, ActionRunner } from '#ui/console/actions.tsx';

interface WorkspaceAction<Reply>
  extends Pick<Action<null, undefined, Reply>, 'send' | 'findOut' | 'onAccepted' | 'failure'> {
  /** Names the record, where nobody can tell whether it was done. */
  subject?: string;
  /** It changes nothing, so the page needs no reload. */
  isReading?: boolean;
  /** Also after a refusal. */
  reloads?: 'always';
  success?: string;
}

/** All of the page's requests share one lock, which holds until the reload after a write has ended. */
export function perform<Reply extends ApiResponse | undefined>(
  { run }: ActionRunner,
  { subject = '', isReading, reloads, ...entry }: WorkspaceAction<Reply>,
) {
  return run(
    {
      ...entry,
      key: () => 'workspace',
      subject: () => subject,
      tellsAtOnce: true,
      reloads: isReading ? 'never' : reloads,
    },
    null,
  );
}
