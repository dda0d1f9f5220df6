import { type ApiResponse, unlessRefused } from '#core/api/types.ts';
import type { ActionRunner } from '#ui/console/actions.tsx';

interface WorkspaceAction {
  send: () => Promise<ApiResponse | undefined>;
  /** It changes nothing, so the page needs no reload. */
  isReading?: boolean;
  /** Before the page is read anew. It may throw, when the answer lacks what it needs. */
  onAccepted?: (data: unknown) => void;
  success?: string;
  failure: string;
}

/** All of the page's requests share one lock, which holds until the reload after a write has ended. */
export function perform({ run }: ActionRunner, { send, isReading, onAccepted, success, failure }: WorkspaceAction) {
  async function sendAndApply() {
    const reply = unlessRefused(await send());
    onAccepted?.(reply?.data);
    return reply;
  }
  const reloads = isReading ? 'never' : undefined;
  return run({ key: () => 'workspace', send: sendAndApply, success, failure, tellsAtOnce: true, reloads }, null);
}
