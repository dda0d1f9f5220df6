import { useEffect } from 'react';
import { useNavigate } from 'react-router';
import { INBOX_PATH } from '#account/messages/messageView.ts';
import { isBarred, isDirect, threadTitle } from '#account/messages/thread.ts';
import {
  loadConversation,
  sendThreadMessage,
  type ThreadWithMessages,
  withMessage,
} from '#account/messages/threadApi.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { useWrite } from '#core/data/useWrite.ts';
import { useTyped } from '#core/session/useTyped.ts';
import { useEveryReturn } from '#core/useEveryReturn.ts';
import { isUgcDisabled } from '#platform/surface.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { tellFailure } from '#ui/browser/tellFailure.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';

interface Draft {
  text: string;
  /** How many messages the thread had when this was sent first: one that stands after them is this one. */
  sentAfter?: number;
}

const hasArrived = ({ text, sentAfter }: Draft, conversation?: ThreadWithMessages) =>
  sentAfter !== undefined &&
  conversation?.messages.slice(sentAfter).some(({ isMine, content }) => isMine && content === text.trim());

/** Read anew on every return to the window and after each message. For one thread and one user: key its screen. */
export function useConversation(threadId: string) {
  const { readFailed, sendFailed } = useI18n().copy.conversation;
  const navigate = useNavigate();
  const read = useServerData([threadId], (signal) => loadConversation(threadId, signal), { failure: readFailed });
  const blank: Draft = { text: '' };
  const [draft, setDraft, { isSending, send }] = useTyped('reply', blank, { about: threadId, outlastsReload: true });

  useEveryReturn(read.refresh);

  const isHidden = read.data !== undefined && isDirect(read.data.thread) && isUgcDisabled();
  const failure = read.status === 'failed' ? read.message : null;
  useEffect(() => {
    if (failure) browserFeedback.alert(failure);
    // In its place, or "back" would open it again and be thrown forward.
    if (failure || isHidden) navigate(INBOX_PATH, { replace: true });
  }, [failure, isHidden, navigate]);

  const shown = isHidden ? undefined : read.data;
  // The page before may have sent it, be it this one before a reload.
  useEffect(() => {
    if (!isSending) setDraft((now) => (hasArrived(now, shown) ? { text: '' } : now));
  }, [shown, isSending, setDraft]);

  async function findOut(sent: Draft) {
    const now = await read.reload();
    return hasArrived(sent, now) ? now : undefined;
  }
  const sending = useWrite(
    async (sent: Draft) => {
      // Sent before, it may have arrived since the thread was read.
      const known = draft.sentAfter !== undefined && (await findOut(sent));
      if (known) return known;
      const message = await sendThreadMessage(threadId, sent.text.trim());
      return shown && message && withMessage(shown, message);
    },
    {
      failure: sendFailed,
      findOut,
      subject: () => shown && threadTitle(shown.thread, ''),
      onSuccess(conversation, { text }) {
        if (!conversation) return;
        read.show(conversation);
        // What was typed on while it travelled is the next message.
        setDraft((now) => (now.text.startsWith(text) ? { text: now.text.slice(text.length) } : now));
      },
    },
  );

  const policy = shown?.thread.messagingPolicy ?? null;
  const canSend = shown !== undefined && !isSending && !isBarred(policy) && draft.text.trim() !== '';
  return {
    thread: shown?.thread,
    messages: shown?.messages ?? [],
    policy,
    text: draft.text,
    setText: (text: string) => setDraft({ text }),
    canSend,
    async send() {
      if (!canSend) return;
      const sent = { sentAfter: shown.messages.length, ...draft };
      setDraft(sent);
      await tellFailure(send(() => sending.submit(sent)));
      // The other side may have written meanwhile.
      read.refresh();
    },
  };
}
