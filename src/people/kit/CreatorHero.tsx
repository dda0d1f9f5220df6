import { ArrowLeft } from 'lucide-react';
import type { ContentItem } from '../../content/feed/contentItem.ts';
import type { ProfilePerson } from '../profile.ts';
import { heroBackground } from './creatorWorks.ts';
import { HiddenOnErrorImage } from './HiddenOnErrorImage.tsx';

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
