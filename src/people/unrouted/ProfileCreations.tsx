/*
 * Draws a person's films and stories as one list of picture buttons. The page's separate lists go
 * through mergeWorks, whose kind decides between the two cards. A press hands the whole work back
 * to the page, which opens a theater or a story.
 */
import type { CreationsProps } from '#people/profileParts.ts';
import { mergeWorks } from '#people/works/creatorWorks.ts';
import type { ProfileWork } from '#people/works/profileWork.ts';
import { setting } from '#platform/buildSettings.ts';
import { HiddenOnErrorImage } from '#ui/pictures/HiddenOnErrorImage.tsx';
import { workAspectRatio, workCoverImage } from './galleryWork.ts';

/**
 * Once the two handlers are taken out, the rest of the props are the lists that mergeWorks
 * expects.
 */
export function ProfileCreations({ onOpenTheater, onOpenStory, ...lists }: CreationsProps) {
  return (
    <section className="plain-list">
      <div>
        <p className="paper-eyebrow">专题回廊</p>
        <h2 className="paper-heading">带你走近这里</h2>
      </div>
      {mergeWorks(lists).map(({ kind, item }) =>
        kind === 'story' ? (
          <ProfileStoryCard key={item.id} work={item} onOpen={onOpenStory} />
        ) : (
          <ProfileWorkCard key={item.id} work={item} onOpen={onOpenTheater} />
        ),
      )}
    </section>
  );
}

interface CardProps {
  work: ProfileWork;
  onOpen: (work: ProfileWork) => void;
}

/**
 * The frame's ratio is set from the work's data, so it doesn't wait for the picture to load. The
 * access tier is compared in upper case, so 'subscriber_only' also gets the badge.
 */
function ProfileWorkCard({ work, onOpen }: CardProps) {
  return (
    <button
      type="button"
      className="plain-picture"
      style={{ aspectRatio: workAspectRatio(work) }}
      onClick={() => onOpen(work)}
    >
      <HiddenOnErrorImage src={workCoverImage(work)} alt="" />
      {work.accessTier?.toUpperCase() === 'SUBSCRIBER_ONLY' && <span className="plain-badge">待公开</span>}
      <span className="plain-caption">
        <strong>{work.title}</strong>
        <em>专题</em>
      </span>
    </button>
  );
}

function ProfileStoryCard({ work, onOpen }: CardProps) {
  // Empty strings are passed over as well as absent values. The build's default cover comes last,
  // for a story without any picture of its own.
  const cover = work.coverUrl || work.poster || work.images?.[0] || setting('DEFAULT_STORY_COVER_URL');
  // The first place that is filled in; with none, the caption holds the title alone.
  const place = work.location || work.locationLabel || work.narrativeTerritoryName;
  return (
    <button type="button" className="plain-picture" onClick={() => onOpen(work)}>
      <HiddenOnErrorImage src={cover} alt="" loading="lazy" />
      <span className="plain-badge">图文</span>
      <span className="plain-caption">
        {place && <em>{place}</em>}
        <strong>{work.title || '未命名图文'}</strong>
      </span>
    </button>
  );
}
