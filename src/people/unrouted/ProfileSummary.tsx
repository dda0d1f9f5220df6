/*
 * Draws the card with a person's avatar, actions, bio and counters. The page owns all state:
 * whether the bio is open and whether the person is followed or saved come in as props, and
 * presses go out through handlers. The switch for user content decides on the social buttons and
 * the counters.
 */
import { Award, Bookmark, ChevronDown, ChevronUp } from 'lucide-react';
import type { SummaryProps } from '#people/profileParts.ts';
import { isUgcDisabled } from '#platform/surface.ts';
import { parseBio, splitBioParagraphs } from '#records/person/personBio.ts';
import { PlatformMediaImage } from '#ui/pictures/PlatformMediaImage.tsx';

/**
 * The action bar and the bio get the props whole and pick what they need, so a new prop of the
 * page reaches them without a change here.
 */
export function ProfileSummary(props: SummaryProps) {
  const { artist, workCount, onOpenAvatarModal } = props;
  return (
    <section className="plain-summary paper-card">
      <ProfileCardOrnament />
      <button type="button" className="plain-avatar" onClick={onOpenAvatarModal}>
        <PlatformMediaImage src={artist.avatar} alt="人物头像" />
        {artist.isArtist && <Award size={22} aria-hidden="true" />}
      </button>
      <ProfileActionBar {...props} />
      <ProfileBioBlock {...props} />
      {!isUgcDisabled() && (
        <p className="plain-counters">
          <span>关注 {artist.followers}</span>
          <span>专题 {workCount}</span>
        </p>
      )}
    </section>
  );
}

/**
 * A button appears only when the page gives its handler. Message and follow also need user content
 * to be allowed; the report button needs the opposite. Saving and sharing don't depend on that
 * switch.
 */
function ProfileActionBar(props: SummaryProps) {
  const { isFollowing, isProfileFavorited, onToggleProfileFavorite, onReportProfile } = props;
  const isSocial = !isUgcDisabled();
  // Without a handler this returns undefined, which React draws as nothing.
  const button = (label: string, onClick?: () => void) =>
    onClick && (
      <button type="button" className="paper-button" onClick={onClick}>
        {label}
      </button>
    );
  return (
    <div className={`plain-actions${isSocial ? ' is-social' : ''}`}>
      {isSocial && button('私信', props.onMessage)}
      {isSocial && button(isFollowing ? '已关注' : '关注', props.onFollow)}
      {onToggleProfileFavorite && (
        <button
          type="button"
          className="paper-button"
          aria-pressed={isProfileFavorited}
          onClick={onToggleProfileFavorite}
        >
          <Bookmark size={14} aria-hidden="true" />
          {isProfileFavorited ? '已收藏' : '收藏'}
        </button>
      )}
      {button('分享', props.onShare)}
      {!isSocial && button('投诉/屏蔽', onReportProfile)}
    </div>
  );
}

/**
 * The closed bio is a single paragraph; the open one is split into paragraphs and followed by the
 * facts. The facts stay out of the closed text because parseBio has already taken them from the
 * body.
 */
function ProfileBioBlock({ artist: { bio }, isBioExpanded, onToggleBio }: SummaryProps) {
  const { body, facts } = parseBio(bio);
  // When parsing leaves no body, the raw bio is shown instead, so the block isn't blank for a bio
  // made of facts alone.
  const text = body || bio;
  const Chevron = isBioExpanded ? ChevronUp : ChevronDown;
  return (
    <div className="plain-bio">
      <button type="button" className="paper-eyebrow" aria-expanded={isBioExpanded} onClick={onToggleBio}>
        人物介绍
        <Chevron size={16} aria-hidden="true" />
      </button>
      {isBioExpanded ? (
        splitBioParagraphs(text).map((paragraph) => <p key={paragraph}>{paragraph}</p>)
      ) : (
        <p className="is-collapsed">{text}</p>
      )}
      {isBioExpanded && facts.length > 0 && (
        <>
          <h2 className="paper-eyebrow">履历词条</h2>
          <ul>
            {facts.map((fact) => (
              <li key={fact}>{fact}</li>
            ))}
          </ul>
        </>
      )}
    </div>
  );
}

/**
 * One petal and one leaf are turned by 0, 90, 180 and 270 degrees about 35,33, the middle of the
 * 70 by 66 tile. The mask fades the pattern downwards: index / 2 puts the three stops at 0, 0.5
 * and 1, and a less opaque white lets less through. The ids are looked up in the whole document,
 * so no other drawing on the page may reuse them.
 */
const ProfileCardOrnament = () => (
  <svg className="plain-ornament" aria-hidden="true">
    <pattern id="profile-card-small-flower" width="70" height="66" patternUnits="userSpaceOnUse">
      <path d="M35 4 66 33 35 62 4 33Z" fill="none" stroke="#b8923f" strokeWidth="0.6" />
      {[0, 90, 180, 270].map((turn) => (
        <g key={turn} transform={`rotate(${turn} 35 33)`}>
          <path d="M35 29q-5-7 0-13 5 6 0 13" fill="#a8402e" />
          <path d="M39 29q1-6 7-7-1 6-7 7" fill="#66743f" />
        </g>
      ))}
      <circle cx="35" cy="33" r="2.4" fill="none" stroke="#7a5638" />
    </pattern>
    <linearGradient id="profile-card-motif-fade" x2="0" y2="1">
      {[0.78, 0.54, 0.32].map((opacity, index) => (
        <stop key={opacity} offset={index / 2} stopColor="white" stopOpacity={opacity} />
      ))}
    </linearGradient>
    <mask id="profile-card-motif-mask">
      <rect width="100%" height="100%" fill="url(#profile-card-motif-fade)" />
    </mask>
    <rect
      width="100%"
      height="100%"
      fill="url(#profile-card-small-flower)"
      mask="url(#profile-card-motif-mask)"
      opacity="0.16"
    />
  </svg>
);
