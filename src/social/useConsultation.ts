/*
 * Joins the login check, the request that opens a thread and the move to its page, and gives
 * callers one function and a pending flag.
 */
import { useNavigate } from 'react-router';
import { useRequireAuth } from '#access/useRequireAuth.ts';
import { useWrite } from '#core/data/useWrite.ts';
import { useIsShown } from '#core/useIsShown.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { conversationPath, openThread, type ThreadPartner } from './threads.ts';

/** Opens a conversation and goes there; a visitor goes to the login page instead. */
export function useConsultation(failure = '暂时无法打开咨询。') {
  const navigate = useNavigate();
  const requireAuth = useRequireAuth();
  const isShown = useIsShown();
  const { submit, isPending } = useWrite(openThread, {
    failure,
    // The user may have left while the request ran, and mustn't be pulled away from the new page.
    onSuccess: (threadId) => isShown.current && navigate(conversationPath(threadId)),
    isSilent: true,
  });

  async function open(partner: ThreadPartner) {
    const outcome = await submit(partner);
    // Failures come back in the outcome and are told here, but only while the screen is still
    // shown.
    if (outcome.failure && isShown.current) browserFeedback.alert(outcome.failure.message);
  }
  return { consult: (partner: ThreadPartner) => requireAuth(() => open(partner)), isPending };
}
