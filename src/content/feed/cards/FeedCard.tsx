import { type MouseEventHandler, type Ref, useState } from 'react';
import {
  authorEthnicLabel,
  authorNameOrDefault,
  contentTitle,
  locationLabelOrDefault,
} from '#records/work/contentDisplay.ts';
import { type ContentItem, type FeedSlotVariant, isImageStory, playableUrls } from '#records/work/contentItem.ts';
import { cardPicture } from './cardPicture.ts';
import { useLabelWithWords } from './useLabelWithWords.ts';

interface FeedCardProps {
  video: ContentItem;
  variant: FeedSlotVariant;
  onOpen: MouseEventHandler<HTMLButtonElement>;
  cardRef?: Ref<HTMLButtonElement>;
  isInitiallyActive?: boolean;
  /** Its picture is not asked for yet. */
  holdsPictureBack?: boolean;
}

const STORY_ICON =
  'M21 4H3c-1.1 0-2 .9-2 2v13c0 1.1.9 2 2 2h18c1.1 0 2-.9 2-2V6c0-1.1-.9-2-2-2Zm0 15h-8V6h8v13Zm-10 0H3V6h8v13Z';
const VIDEO_ICON = 'M8 5v14l11-7Z';

function FeedCardIcon({ story }: { story: boolean }) {
  return (
    <svg
      className="feed-video-card-material-svg"
      viewBox="0 0 24 24"
      width="24"
      height="24"
      focusable="false"
      aria-hidden="true"
      fill="currentColor"
    >
      <path d={story ? STORY_ICON : VIDEO_ICON} />
    </svg>
  );
}

/**
 * One work as a button. After it has mounted, the preview controller works on its elements directly: it sets
 * the markers of the active card and lays a video into the frame.
 */
export function FeedCard({
  video: item,
  variant,
  onOpen,
  cardRef,
  isInitiallyActive = false,
  holdsPictureBack,
}: FeedCardProps) {
  const isStory = isImageStory(item);
  const sources = playableUrls(item);
  const canPlay = sources.length > 0;
  const picture = cardPicture(item);

  // A picture that failed is tried again as soon as the item brings another one.
  const pictureKey = [picture, item.poster, sources[0]].join(' ');
  const [failedKey, setFailedKey] = useState<string>();
  const hasPicture = picture !== '' && !holdsPictureBack && failedKey !== pictureKey;

  const name = useLabelWithWords(`Preview ${item.title?.trim() || 'feed card'} card`);
  const ethnicLabel = authorEthnicLabel(item);

  return (
    <button
      ref={cardRef}
      type="button"
      className={['feed-video-card', variant.cardClassName].filter(Boolean).join(' ')}
      data-video-id={item.id ?? ''}
      data-frame={variant.key}
      data-content-kind={isStory ? 'image-story' : 'video'}
      data-feed-poster-src={hasPicture ? picture : ''}
      data-feed-playback-src={sources[0] ?? ''}
      data-feed-playback-sources={JSON.stringify(sources)}
      data-feed-use-video-poster="false"
      data-onboarding-target={isStory ? undefined : 'feed-video'}
      data-active={isInitiallyActive}
      aria-pressed={isInitiallyActive}
      {...name.button}
      onClick={onOpen}
    >
      <span id={name.wordsId} className={`feed-video-card-media ${variant.mediaClassName}`} data-feed-card-media="">
        {hasPicture ? (
          <img
            className={`feed-video-card-image${canPlay ? ' feed-video-card-poster' : ''}`}
            loading="eager"
            decoding="async"
            fetchPriority={isInitiallyActive ? 'high' : 'low'}
            src={picture}
            alt=""
            aria-hidden={canPlay || undefined}
            onError={() => setFailedKey(pictureKey)}
          />
        ) : (
          <span className="feed-video-card-fallback" />
        )}
        {!hasPicture && canPlay && <span className="feed-video-card-first-frame-standby" />}
        <span className="feed-video-card-shade" />
        <span className="feed-video-card-kicker">
          <span className="feed-video-card-tag">{locationLabelOrDefault(item)}</span>
        </span>
        <span className="feed-video-card-copy">
          <span className={`feed-video-card-play-icon${isStory ? ' feed-video-card-story-icon' : ''}`}>
            <FeedCardIcon story={isStory} />
          </span>
          <span className="feed-video-card-headline">{contentTitle(item) || 'Untitled'}</span>
          <span className="feed-video-card-byline">
            {authorNameOrDefault(item)}
            {ethnicLabel && ` · ${ethnicLabel}`}
          </span>
        </span>
      </span>
    </button>
  );
}
