import { ArrowLeft } from 'lucide-react';
import type { ProfilePerson } from '#people/profile.ts';
import type { ContentItem } from '#records/work/contentItem.ts';
import { HiddenOnErrorImage } from '#ui/pictures/HiddenOnErrorImage.tsx';
import { heroBackground } from './creatorWorks.ts';

interface CreatorHeroProps {
  artist: ProfilePerson;
  works: readonly ContentItem[];
  onBack: () => void;
}

export function CreatorHero({ artist, works, onBack }: CreatorHeroProps) {
  return (
    <div className="creator-hero">
      <HiddenOnErrorImage src={heroBackground(artist, works)} alt={`${artist.name}的专题背景`} />
      {artist.signature && <p className="creator-signature">{artist.signature}</p>}
      <button type="button" className="creator-back" onClick={onBack}>
        <ArrowLeft size={18} strokeWidth={1.6} aria-hidden="true" />
        返回
      </button>
    </div>
  );
}
