/*
 * Presents who a person is: name, place and avatar, then the bio, then the actions.
 * `CreatorSummary` passes its props on whole to `Bio` and `Actions`, which pick what they need.
 * Nothing is stored here: whether the bio is unfolded or the person is a favourite comes in
 * through props, and the buttons report back through callbacks.
 */
import { Bookmark, Flag, MapPin, Share2 } from 'lucide-react';
import { dotted } from '#core/texts.ts';
import type { SummaryProps } from '#people/profileParts.ts';
import { parseBio } from '#records/person/personBio.ts';
import { isUsableImage } from '#ui/pictures/isUsableImage.ts';
import { PlatformMediaImage } from '#ui/pictures/PlatformMediaImage.tsx';

interface CreatorSummaryProps extends SummaryProps {
  /** A bio with more characters is folded. */
  bioPreviewLimit?: number;
}

export function CreatorSummary(props: CreatorSummaryProps) {
  const { name, location, ethnicIdentityLabel, avatar } = props.artist;
  return (
    <div className="creator-summary">
      <div className="creator-identity">
        <div>
          <p className="paper-eyebrow">人物专题</p>
          <h1>{name}</h1>
          <p className="creator-place">
            <MapPin size={14} strokeWidth={1.6} aria-hidden="true" />
            {dotted(location, ethnicIdentityLabel)}
          </p>
        </div>
        {isUsableImage(avatar) && (
          <button type="button" className="creator-avatar" aria-label="查看人物头像" onClick={props.onOpenAvatarModal}>
            <PlatformMediaImage src={avatar} seed={name} />
          </button>
        )}
      </div>
      <Bio {...props} />
      <Actions {...props} />
    </div>
  );
}

/**
 * The loaded profile's bio goes before the artist's, and an empty one falls through. If both are
 * empty, a placeholder sentence is shown.
 */
function Bio({ artist, remoteProfile, isBioExpanded, onToggleBio, bioPreviewLimit = 180 }: CreatorSummaryProps) {
  // Some stored bios spell their line breaks out.
  const bio = (remoteProfile?.bio || artist.bio).replaceAll('\\n', '\n').trim();
  // When parsing leaves no body, the whole bio is shown as text and the list of facts is left out,
  // so the facts don't appear twice.
  const { body, facts } = parseBio(bio);
  // Measured on the whole trimmed bio, facts included, and not on the body that is displayed. With
  // the default limit, 180 characters stay open and 181 are folded.
  const isLong = bio.length > bioPreviewLimit;
  // Applied to a long bio only. The unfolded paragraph gets a `tabIndex` so that the keyboard can
  // reach it.
  const folding = isBioExpanded ? { className: 'is-expanded', tabIndex: 0 } : { className: 'is-collapsed' };
  return (
    <section className="creator-bio" aria-label="人物介绍">
      <p {...(isLong && folding)}>{body || bio || '人物介绍正在整理中。'}</p>
      {body && facts.length > 0 && (!isLong || isBioExpanded) && (
        <ul aria-label="履历词条">
          {facts.map((fact, index) => (
            <li key={index}>{fact}</li>
          ))}
        </ul>
      )}
      {isLong && (
        <button type="button" aria-expanded={isBioExpanded} onClick={onToggleBio}>
          {isBioExpanded ? '收起介绍' : '展开介绍'}
        </button>
      )}
    </section>
  );
}

/**
 * The favourite and report buttons depend on their handlers being passed, while sharing is offered
 * regardless. A person already saved loses the primary style, and `aria-pressed` tells the same
 * state to assistive technology.
 */
function Actions({ isProfileFavorited, onToggleProfileFavorite, onShare, onReportProfile }: SummaryProps) {
  return (
    <div className="creator-actions">
      {onToggleProfileFavorite && (
        <button
          type="button"
          className={`paper-button${isProfileFavorited ? '' : ' is-primary'}`}
          aria-pressed={isProfileFavorited}
          onClick={onToggleProfileFavorite}
        >
          <Bookmark size={17} strokeWidth={1.7} aria-hidden="true" />
          {isProfileFavorited ? '已收藏人物' : '收藏人物'}
        </button>
      )}
      <button type="button" className="paper-button" onClick={onShare}>
        <Share2 size={16} strokeWidth={1.7} aria-hidden="true" />
        分享
      </button>
      {onReportProfile && (
        <button type="button" className="paper-icon-button" aria-label="投诉或屏蔽人物" onClick={onReportProfile}>
          <Flag size={17} strokeWidth={1.6} aria-hidden="true" />
        </button>
      )}
    </div>
  );
}
