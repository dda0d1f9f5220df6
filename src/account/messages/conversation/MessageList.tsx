/*
 * Lists a thread's messages in the order given, each with its writer, text and time. Side, name
 * and picture come from writerOf. In a thread of system notices the text of others is also
 * searched for payment links, while the reader's own text stays as typed.
 */
import { Avatar } from '#account/Avatar.tsx';
import type { ThreadMessage } from '#account/messages/thread.ts';
import { formatMessageTime } from '#account/messages/threadTimes.ts';
import { type Scene, writerOf } from './conversationRules.ts';
import { recognizePaymentProviderLink, splitNoticeLinks } from './noticeLinks.ts';

export function MessageList({ messages, scene }: { messages: ThreadMessage[]; scene: Scene }) {
  const holdsNotices = scene.thread.contextScope === 'SYSTEM_NOTICES';
  return (
    <ol>
      {messages.map((message, index) => {
        const { content, createdAt, isMine } = message;
        const { side, name, avatar } = writerOf(message, scene);
        // A message with an empty id is keyed by its position instead.
        return (
          <li key={message.id || index} className={`message is-${side}`}>
            <Avatar src={avatar} name={name} />
            <div>
              <small>{isMine ? '我' : name}</small>
              <p data-message-bubble={isMine ? 'mine' : 'other'}>
                {holdsNotices && !isMine ? <NoticeContent content={content} /> : content}
              </p>
              <time dateTime={createdAt}>{formatMessageTime(createdAt)}</time>
            </div>
          </li>
        );
      })}
    </ol>
  );
}

function NoticeContent({ content }: { content: string }) {
  // The pieces keep their order and hold both the addresses and the text between them, so the
  // notice reads as it was sent.
  return splitNoticeLinks(content).map((piece, index) => {
    const link = recognizePaymentProviderLink(piece);
    // Plain words, and an address that belongs to no listed provider, stay text.
    if (!link) return piece;
    return (
      <a key={index} href={link.href} target="_blank" rel="noopener noreferrer">
        {link.label}
      </a>
    );
  });
}
