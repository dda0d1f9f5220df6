import { useEffect, useRef, useState } from 'react';
import { useNavigate } from 'react-router';
import { INBOX_PATH } from '#account/messages/messageView.ts';
import { isBarred, isDirect } from '#account/messages/thread.ts';
import { loadConversation, sendThreadMessage, withMessage } from '#account/messages/threadApi.ts';
import { tellFailure } from '#account/tellFailure.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { useWrite } from '#core/data/useWrite.ts';
import { useTyped } from '#core/session/useTyped.ts';
import { useEveryReturn } from '#core/useEveryReturn.ts';
import { isUgcDisabled } from '#platform/surface.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';

/** Read anew on every return to the window and after each message. For one thread and one user: key its screen. */
export function useConversation(threadId: string) {
  const { readFailed, sendFailed } = useI18n().copy.conversation;
  const navigate = useNavigate();
  const read = useServerData([threadId], (signal) => loadConversation(threadId, signal), { failure: readFailed });
  const [text, setText, { isSending, send }] = useTyped('message', '', { about: threadId, outlastsReload: true });
  const [found] = useState(text);

  useEveryReturn(read.refresh);

  const isHidden = read.data !== undefined && isDirect(read.data.thread) && isUgcDisabled();
  const failure = read.status === 'failed' ? read.message : null;
  useEffect(() => {
    if (failure) browserFeedback.alert(failure);
    // In its place, or "back" would open it again and be thrown forward.
    if (failure || isHidden) navigate(INBOX_PATH, { replace: true });
  }, [failure, isHidden, navigate]);

  const shown = isHidden ? undefined : read.data;
  const seen = useRef(0);
  // Another page may have sent it, be it this one before a reload.
  useEffect(() => {
    const sent = shown?.messages.slice(seen.current).findLast(({ isMine }) => isMine);
    seen.current = shown?.messages.length ?? 0;
    if (sent && !isSending) setText((now) => (now.trim() === sent.content ? '' : now));
  }, [shown, isSending, setText]);

  async function findOut(typed: string) {
    const now = await read.reload();
    const later = now?.messages.slice(shown?.messages.length);
    return later?.some(({ isMine, content }) => isMine && content === typed.trim()) ? now : undefined;
  }
  const sending = useWrite(
    async (typed: string) => {
      // It may have been on its way already as the page was loaded.
      const known = typed === found && (await findOut(typed));
      if (known) return known;
      const sent = await sendThreadMessage(threadId, typed.trim());
      return shown && sent && withMessage(shown, sent);
    },
    {
      failure: sendFailed,
      findOut,
      onSuccess(conversation, typed) {
        if (!conversation) return;
        read.show(conversation);
        // What was typed on while it travelled is the next message.
        setText((now) => (now.startsWith(typed) ? now.slice(typed.length) : now));
      },
    },
  );

  const policy = shown?.thread.messagingPolicy ?? null;
  const canSend = shown !== undefined && !isSending && !isBarred(policy) && text.trim() !== '';
  return {
    thread: shown?.thread,
    messages: shown?.messages ?? [],
    policy,
    text,
    setText,
    canSend,
    async send() {
      if (!canSend) return;
      await tellFailure(send(() => sending.submit(text)));
      // The other side may have written meanwhile.
      read.refresh();
    },
  };
}
