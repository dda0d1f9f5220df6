import type { CSSProperties, MouseEvent, Ref, RefObject } from 'react';
import type { ContentComment, ContentItem } from '#records/work/contentItem.ts';
import type { ContentReference } from '#records/work/contentReferences.ts';

/**
 * What the host of an open work hands to the view that shows it. The host owns the state and every action;
 * a view only draws, and takes what it needs.
 */

export interface HostActions {
  onClose?: () => void;
  /** Names the way back. */
  backLabel?: string;
  onOpenAuthor?: () => void;
  onShare?: () => void;
  /** The answer to the press is on its way. */
  isCollecting?: boolean;
  onToggleCollection?: () => void;
  onReportContent?: () => void;
  onToggleLike?: () => void;
  onReply?: (comment: ContentComment) => void;
  onSubmitComment?: () => void;
  onToggleCommentLike?: () => void;
  onChangeCommentDraft?: (draft: string) => void;
  activeReplyComment?: ReplyTarget | null;
  onCloseReply?: () => void;
  isSubmittingComment?: boolean;
}

export interface TheaterProps extends HostActions {
  activeTheater: ContentItem;
  /** The address that the video element plays. */
  activeTheaterPlaybackSource?: string;

  isPlaying?: boolean;
  isTheaterMuted?: boolean;
  isTheaterMinimized?: boolean;
  isCaptionExpanded?: boolean;
  theaterCurrentTime?: number;
  theaterDuration?: number;
  /** 0 to 1 */
  theaterProgress?: number;
  /** Reads the position from the video element. */
  updateTheaterProgress?: () => void;

  onTogglePlay?: () => void;
  onToggleMute?: () => void;
  onToggleCaption?: () => void;
  onToggleFullscreen?: () => void;
  onMinimize?: () => void;
  onUnminimize?: () => void;
  /** Takes the press on the progress track. */
  onSeek?: (event: MouseEvent<HTMLElement>) => void;
  onPlaybackError?: () => void;
  /** Where the film has several addresses, this takes the place of loading the same one again. */
  onTryOtherSource?: () => void;

  /** The view plays the video itself, and reports what it really does. */
  managedDetailPlayback?: boolean;
  onPlaybackStateChange?: (isPlaying: boolean) => void;
  onPlaybackMuted?: () => void;
  onPlaybackStall?: () => void;

  detailVideoElRef?: RefObject<HTMLVideoElement | null>;
  /** The element that takes up a card's own video while `usesPromotedFeedVideo`. */
  detailVideoHostRef?: Ref<HTMLDivElement>;
  usesPromotedFeedVideo?: boolean;
  /** The part of the view that goes full screen. */
  videoDetailRef?: RefObject<HTMLDivElement | null>;
  theaterContentRef?: Ref<HTMLDivElement>;

  theaterComments?: ContentComment[];
  theaterCommentCount?: number;
  theaterCommentDraft?: string;
  theaterCommentInputRef?: Ref<HTMLTextAreaElement>;

  /** The author's name and ethnic group on one line. */
  compactAuthorIdentity?: boolean;
  theaterControlButtonStyle?: CSSProperties;
}

export const CONTROL_BUTTON_STYLE: CSSProperties = {
  width: 28,
  height: 28,
  padding: 0,
  border: 'none',
  borderRadius: '50%',
  background: 'transparent',
  color: 'rgba(245,244,241,0.92)',
};

export interface StoryProps extends HostActions {
  activeStory: ContentItem;
  contentRef?: Ref<HTMLDivElement>;
  onOpenReference?: (reference: ContentReference) => void;

  comments?: ContentComment[];
  commentCount?: number;
  commentDraft?: string;
  commentInputRef?: Ref<HTMLTextAreaElement>;
}

export type ReplyTarget = Pick<ContentComment, 'id' | 'author'>;
