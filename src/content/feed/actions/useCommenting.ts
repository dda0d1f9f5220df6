import { useRef, useState } from 'react';
import type { ReplyTarget } from '#content/detail/detailProps.ts';
import { type ContentComment, type ContentItem, countComments, sortComments } from '#records/work/contentItem.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';

const tellNotOpen = () => browserFeedback.alert('该功能暂未开放。');

/** The comments under an open work. The platform takes neither new ones nor likes: the draft goes nowhere. */
export function useCommenting(
  item: ContentItem,
  comments: ContentComment[] | null,
  requireAuth: (action: () => void) => void,
) {
  const inputRef = useRef<HTMLTextAreaElement>(null);
  const [draft, setDraft] = useState('');
  const [replyTarget, setReplyTarget] = useState<ReplyTarget | null>(null);

  function reply({ id, author }: ContentComment) {
    setReplyTarget({ id, author });
    requestAnimationFrame(() => {
      inputRef.current?.scrollIntoView({ block: 'center', behavior: 'smooth' });
      inputRef.current?.focus();
    });
  }

  return {
    inputRef,
    comments: sortComments(comments ?? []),
    count: Math.max(item.commentCount ?? 0, countComments(comments ?? [])),
    draft,
    /** What the views of videos and of stories take under the same names. */
    viewProps: {
      onChangeCommentDraft: setDraft,
      activeReplyComment: replyTarget,
      onCloseReply: () => setReplyTarget(null),
      isSubmittingComment: false,
      onReply: (comment: ContentComment) => requireAuth(() => reply(comment)),
      onSubmitComment: tellNotOpen,
      onToggleCommentLike: tellNotOpen,
      onToggleLike: tellNotOpen,
    },
  };
}
