import { type ApiResponse, unlessRefused } from '#core/api/types.ts';
import type { ActionRunner } from '#ui/console/actions.tsx';

interface WorkspaceAction<Reply> {
  send: () => Promise<Reply>;
  /** As the console's actions ask it. */
  findOut?: () => Promise<Reply | undefined>;
  /** Names the record, where nobody can tell whether it was done. */
  subject?: string;
  /** It changes nothing, so the page needs no reload. */
  isReading?: boolean;
  /** Also after a refusal. */
  reloads?: 'always';
  /** Before the page is read anew. It may throw, when the answer lacks what it needs. */
  onAccepted?: (reply: Reply) => void;
  success?: string;
  failure: string;
}

/** All of the page's requests share one lock, which holds until the reload after a write has ended. */
export function perform<Reply extends ApiResponse | undefined>(
  { run }: ActionRunner,
  { send, findOut, subject = '', isReading, reloads, onAccepted, ...texts }: WorkspaceAction<Reply>,
) {
  function apply(reply: Reply) {
    onAccepted?.(reply);
    return reply;
  }
  return run(
    {
      ...texts,
      key: () => 'workspace',
      send: async () => apply(unlessRefused(await send())),
      async findOut() {
        const found = await findOut?.();
        return found && apply(found);
      },
      subject: () => subject,
      tellsAtOnce: true,
      reloads: isReading ? 'never' : reloads,
    },
    null,
  );
}
