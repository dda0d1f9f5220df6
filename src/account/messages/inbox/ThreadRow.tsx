/*
 * Draws one thread of the inbox and turns touches into requests to show or hide its delete button.
 * The row doesn't keep that state: a swipe calls onUncover or onCover, and the parent answers
 * through isUncovered. Texts and links come from the thread, with a fallback for each that may be
 * empty.
 */
import { type TouchEvent, useRef } from 'react';
import { Link } from 'react-router';
import { Avatar } from '#account/Avatar.tsx';
import { counterpartPath, INBOX_PATH } from '#account/messages/messageView.ts';
import { isBarred, isDirect, type MessageThread, threadTitle } from '#account/messages/thread.ts';
import { formatThreadTime } from '#account/messages/threadTimes.ts';
import { addressOrNull } from '#core/address.ts';
import { setting } from '#platform/buildSettings.ts';
import { conversationPath } from '#social/threads.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { swipeOf, threadStatusLine } from './rowRules.ts';

interface ThreadRowProps {
  thread: MessageThread;
  /** Its delete button shows. */
  isUncovered: boolean;
  /**
   * Changes the button's text and marks it busy, but doesn't disable it.
   */
  isDeleting: boolean;
  onUncover: () => void;
  onCover: () => void;
  onDelete: () => void;
}

export function ThreadRow({ thread, isUncovered, isDeleting, onUncover, onCover, onDelete }: ThreadRowProps) {
  const { policy, deleteLabel, deleting } = useI18n().copy.messages;
  // A ref, since noting where a touch began needs no new render.
  const touchStart = useRef<{ clientX: number; clientY: number }>(null);
  const title = threadTitle(thread, '旅人');
  const preview = thread.lastMessage || '点击开启这段回音';
  const status = threadStatusLine(thread, policy);
  // False without unread messages, which hides the badge and the marking. Otherwise the thread's
  // own label wins over the number: 3 unread with no label give "3".
  const unread = thread.unreadCount > 0 && (thread.unreadLabel || String(thread.unreadCount));
  const profile = counterpartPath(thread);
  const avatar = <Avatar src={thread.counterpart?.avatar || setting('INBOX_AVATAR_URL')} name={title} />;

  function endTouch({ changedTouches }: TouchEvent) {
    // A lifted finger is found in `changedTouches` and no longer in `touches`.
    const [start, end] = [touchStart.current, changedTouches[0]];
    // Cleared at once, so that a later touch end can't be measured from an old start.
    touchStart.current = null;
    // The end minus the start, so a way to the left is negative: from 200 to 140 gives -60, which
    // uncovers.
    const swipe = start && end && swipeOf(end.clientX - start.clientX, end.clientY - start.clientY);
    if (swipe === 'uncover') onUncover();
    // A swipe to the right over a covered row is passed over, or it would cover whichever other
    // row is open.
    if (swipe === 'cover' && isUncovered) onCover();
  }

  // `inert` keeps the delete button from focus and clicks until the row is uncovered. A thread id
  // that gives no valid path makes the preview lead to the inbox.
  return (
    <li
      className={isUncovered ? 'thread-row is-uncovered' : 'thread-row'}
      onTouchStart={({ touches: { 0: touch } }) => {
        // Only the two coordinates are kept, from the first finger on the screen.
        touchStart.current = touch ? { clientX: touch.clientX, clientY: touch.clientY } : null;
      }}
      onTouchEnd={endTouch}
    >
      <div className="thread-row-face">
        {profile ? (
          <Link to={profile} aria-label={`${title}的主页`}>
            {avatar}
          </Link>
        ) : (
          avatar
        )}
        <div className="thread-row-words">
          <h2>{profile && isDirect(thread) ? <Link to={profile}>{title}</Link> : title}</h2>
          <time dateTime={thread.lastMessageAt}>{formatThreadTime(thread.lastMessageAt, new Date())}</time>
          <Link
            className={unread ? 'thread-row-preview is-unread' : 'thread-row-preview'}
            to={addressOrNull(() => conversationPath(thread.id)) ?? INBOX_PATH}
            aria-label={`${title}：${preview}`}
            onClick={(event) => {
              // On an uncovered row a tap on the preview covers it again and doesn't open the
              // thread.
              if (!isUncovered) return;
              event.preventDefault();
              onCover();
            }}
          >
            {preview}
          </Link>
          {unread && <b className="paper-count">{unread}</b>}
          {status && <p className={isBarred(thread.messagingPolicy) ? 'is-barred' : undefined}>{status}</p>}
        </div>
      </div>
      <button
        type="button"
        className="thread-row-delete"
        inert={!isUncovered}
        aria-busy={isDeleting}
        onClick={onDelete}
      >
        {isDeleting ? deleting : deleteLabel}
      </button>
    </li>
  );
}
