import { MapPin } from 'lucide-react';
import { useState } from 'react';
import type { ProfilePerson } from '#people/profile.ts';
import { HiddenOnErrorImage } from '#ui/pictures/HiddenOnErrorImage.tsx';
import { isUsableImage } from '#ui/pictures/isUsableImage.ts';

interface CreatorSummaryProps {
  artist: ProfilePerson;
  /** A bio with more characters is folded. */
  bioPreviewLimit?: number;
}

export function CreatorSummary({ artist, bioPreviewLimit = 180 }: CreatorSummaryProps) {
  const { name, location, ethnicIdentityLabel, avatar, bio } = artist;
  const [isExpanded, setExpanded] = useState(false);
  const isLong = bio.length > bioPreviewLimit;
  const place = [location, ethnicIdentityLabel].filter(Boolean).join(' · ');

  return (
    <div className="creator-summary">
      <div className="creator-identity">
        <div>
          <p className="creator-eyebrow">人物专题</p>
          <h1>{name}</h1>
          {place && (
            <p className="creator-place">
              <MapPin size={14} strokeWidth={1.6} aria-hidden="true" />
              {place}
            </p>
          )}
        </div>
        {isUsableImage(avatar) && <HiddenOnErrorImage className="creator-avatar" src={avatar} alt={`${name}的头像`} />}
      </div>
      <section className="creator-bio" aria-label="人物介绍">
        <p className={isLong && !isExpanded ? 'is-collapsed' : undefined}>{bio || '人物介绍正在整理中。'}</p>
        {isLong && (
          <button type="button" aria-expanded={isExpanded} onClick={() => setExpanded(!isExpanded)}>
            {isExpanded ? '收起介绍' : '展开介绍'}
          </button>
        )}
      </section>
    </div>
  );
}
