import { useEffect, useState } from 'react';
import { useNavigate } from 'react-router';
import { INBOX_PATH } from '#account/messages/messageView.ts';
import { isBarred, isDirect } from '#account/messages/thread.ts';
import { loadConversation, sendThreadMessage, withMessage } from '#account/messages/threadApi.ts';
import { tellFailure } from '#account/tellFailure.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { useWrite } from '#core/data/useWrite.ts';
import { amendLeft } from '#core/session/amendLeft.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { useInterruptedValues } from '#core/session/useInterruptedValues.ts';
import { useEveryReturn } from '#core/useEveryReturn.ts';
import { isUgcDisabled } from '#platform/surface.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';

interface Unsent {
  threadId: string;
  text: string;
}

const UNSENT = {};

/** Read anew on every return to the window and after each message. For one thread and one user: key its screen. */
export function useConversation(threadId: string) {
  const { readFailed, sendFailed } = useI18n().copy.conversation;
  const navigate = useNavigate();
  const read = useServerData([threadId], (signal) => loadConversation(threadId, signal), { failure: readFailed });
  const userId = useAuthStore((session) => session.user?.id);
  const unsentNow = (): Unsent => ({ threadId, text });
  const { resumed } = useInterruptedValues(UNSENT, userId, unsentNow, { outlastsLeaving: true });
  const [text, setText] = useState(resumed?.threadId === threadId ? resumed.text : '');

  useEveryReturn(read.refresh);

  const isHidden = read.data !== undefined && isDirect(read.data.thread) && isUgcDisabled();
  const failure = read.status === 'failed' ? read.message : null;
  useEffect(() => {
    if (failure) browserFeedback.alert(failure);
    // In its place, or "back" would open it again and be thrown forward.
    if (failure || isHidden) navigate(INBOX_PATH, { replace: true });
  }, [failure, isHidden, navigate]);

  const shown = isHidden ? undefined : read.data;
  const sending = useWrite(
    async (typed: string) => {
      const sent = await sendThreadMessage(threadId, typed.trim());
      return shown && sent && withMessage(shown, sent);
    },
    {
      failure: sendFailed,
      async findOut(typed) {
        const now = await read.reload();
        const later = now?.messages.slice(shown?.messages.length);
        return later?.some(({ isMine, content }) => isMine && content === typed.trim()) ? now : undefined;
      },
      onSuccess(conversation, typed) {
        if (!conversation) return;
        read.show(conversation);
        // The other side may have written meanwhile.
        read.refresh();
        // What was typed on while it travelled is the next message.
        const nextOf = (now: string) => (now.startsWith(typed) ? now.slice(typed.length) : now);
        setText(nextOf);
        amendLeft<Unsent>(UNSENT, (left) =>
          left.threadId === threadId ? { threadId, text: nextOf(left.text) } : left,
        );
      },
    },
  );

  const policy = shown?.thread.messagingPolicy ?? null;
  const canSend = shown !== undefined && !sending.isPending && !isBarred(policy) && text.trim() !== '';
  return {
    thread: shown?.thread,
    messages: shown?.messages ?? [],
    policy,
    text,
    setText,
    canSend,
    async send() {
      if (canSend) await tellFailure(sending.submit(text));
    },
  };
}
