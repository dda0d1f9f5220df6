/*
 * Shows one message thread with its header, its log and the form for a reply. The outer component
 * settles who is reading and which thread is meant, then mounts the inner one, which takes its
 * data and its sending from useConversation. What may be typed, and the hint in the empty field,
 * follow from the thread's policy. The header links to the other party only as far as a profile
 * path exists.
 */
import { ArrowLeft, SendHorizontal } from 'lucide-react';
import { useEffect, useRef } from 'react';
import { Link, Navigate, useLocation, useNavigate, useParams } from 'react-router';
import { Avatar } from '#account/Avatar.tsx';
import { counterpartPath, INBOX_PATH, messageViewClass } from '#account/messages/messageView.ts';
import { isBarred, isDirect, type MessageThread, readParty, threadTitle } from '#account/messages/thread.ts';
import { goBackOrFallback } from '#core/navigation.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { keepComposingEnter } from '#ui/browser/keepComposingEnter.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { PageStatus } from '#ui/page/PageStatus.tsx';
import { placeholderOf } from './conversationRules.ts';
import { MessageList } from './MessageList.tsx';
import { useConversation } from './useConversation.ts';
import './conversation.css';

/**
 * The user is checked before the thread: a signed-out reader goes to the login with the present
 * path in `from`, so the thread isn't lost. Both redirects replace the history entry, or "back"
 * would land on them again.
 */
export function Conversation() {
  const userId = useAuthStore((session) => session.user?.id);
  const { threadId } = useParams();
  const { pathname } = useLocation();
  if (!userId) return <Navigate to="/login" replace state={{ from: pathname }} />;
  if (!threadId) return <Navigate to={INBOX_PATH} replace />;
  // A new user or thread changes the key and mounts the screen anew. useConversation needs this,
  // as its draft and data belong to one pair of the two.
  return <OpenConversation key={`${userId} ${threadId}`} threadId={threadId} />;
}

function OpenConversation({ threadId }: { threadId: string }) {
  const copy = useI18n().copy.conversation;
  const navigate = useNavigate();
  const user = useAuthStore((session) => session.user);
  // `thread` stays undefined until a read has succeeded, and also while a hidden direct thread is
  // being left. The log shows its loading text for that time.
  const { thread, messages, policy, text, setText, canSend, send } = useConversation(threadId);

  const log = useRef<HTMLDivElement>(null);
  // Keeps the newest message in view. It hangs on the number of messages, so a repeated read that
  // brings nothing new leaves a reader who scrolled up where they are.
  useEffect(() => {
    if (messages.length === 0) return;
    // Waits for the next frame before the height of the log is measured.
    const frame = requestAnimationFrame(() => {
      if (log.current) log.current.scrollTop = log.current.scrollHeight;
    });
    // Drops a scroll that is still waiting when the number changes again or the screen closes.
    return () => cancelAnimationFrame(frame);
  }, [messages.length]);

  return (
    <main className={`${messageViewClass()} conversation`}>
      <header data-mobile-header="primary">
        <button
          type="button"
          className="paper-icon-button"
          aria-label="返回"
          onClick={() => goBackOrFallback(navigate, INBOX_PATH)}
        >
          <ArrowLeft size={20} strokeWidth={1.6} aria-hidden="true" />
        </button>
        {thread?.counterpart && <Counterpart thread={thread} />}
      </header>

      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: The keyboard must be able to scroll it. */}
      <div ref={log} className="conversation-log" role="log" aria-label="消息记录" tabIndex={0}>
        {!thread && <PageStatus kind="loading" text="回音通道正在建立..." />}
        {policy?.notice && (
          <p className={isBarred(policy) ? 'conversation-notice is-barred' : 'conversation-notice'}>{policy.notice}</p>
        )}
        {thread && messages.length === 0 && (
          <PageStatus kind="empty" title="这段对话还没有回音" text="发出第一句话，让私域通道真正亮起来" />
        )}
        {thread && <MessageList messages={messages} scene={{ thread, policy, me: readParty(user) }} />}
      </div>

      <form
        className="paper-action-bar"
        aria-label="发送消息"
        onKeyDown={keepComposingEnter}
        onSubmit={(event) => {
          // Without this the browser would submit the form itself and load the page anew.
          event.preventDefault();
          // `send` checks `canSend` once more on its own and reports a failure itself, so its
          // promise needs no handling here.
          void send();
        }}
      >
        <input
          className="paper-input"
          aria-label="消息内容"
          enterKeyHint="send"
          autoComplete="off"
          placeholder={thread && placeholderOf(policy, copy)}
          value={text}
          disabled={isBarred(policy)}
          onChange={(event) => setText(event.target.value)}
        />
        <button type="submit" className="paper-button is-primary" aria-label="发送" disabled={!canSend}>
          <SendHorizontal size={19} strokeWidth={1.7} aria-hidden="true" />
        </button>
      </form>
    </main>
  );
}

/**
 * Names the other party in the header. The line under the name takes the first of four texts that
 * isn't empty, from the thread's subtitle down to the general fallback.
 */
function Counterpart({ thread }: { thread: MessageThread }) {
  const { fallbackUser, fallbackSubtitle } = useI18n().copy.conversation;
  const { counterpart, subtitle, channelLabel } = thread;
  const title = threadTitle(thread, fallbackUser);
  const profile = counterpartPath(thread);
  // `||` lets an empty picture address fall back as well as a missing one.
  const avatar = <Avatar src={counterpart?.avatar || '/assets/quenlo-logo.png'} name={title} />;
  const words = (
    <div className="conversation-title">
      <h1>{title}</h1>
      <p>{subtitle || channelLabel || counterpart?.locationLabel || fallbackSubtitle}</p>
    </div>
  );
  // With no profile path there is nothing to link to, so the same picture and words stand plain.
  if (!profile) {
    return (
      <>
        {avatar}
        {words}
      </>
    );
  }
  // The picture links wherever a path exists, but the words do so only in a direct thread. In
  // other threads the title names more than a person's profile could answer for, so it stays text.
  return (
    <>
      <Link to={profile} aria-label={`${title}的主页`}>
        {avatar}
      </Link>
      {isDirect(thread) ? <Link to={profile}>{words}</Link> : words}
    </>
  );
}
