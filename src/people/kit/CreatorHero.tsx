/*
 * Draws the top of a person's page, with a background picture, an optional signature and the way
 * back, and supplies the plain wrapper for the overview.
 */
import { ArrowLeft } from 'lucide-react';
import type { ReactNode } from 'react';
import type { HeroProps } from '#people/profileParts.ts';
import { heroBackground } from '#people/works/creatorWorks.ts';
import { HiddenOnErrorImage } from '#ui/pictures/HiddenOnErrorImage.tsx';
import './creatorOverview.css';

export const CreatorOverview = ({ children }: { children: ReactNode }) => (
  <div className="creator-overview">{children}</div>
);

export function CreatorHero({ artist, works, onBack }: HeroProps) {
  // Equality with `artist.bg` tells the person's own background from another picture. The
  // truthiness test comes first, so two empty values don't pass as a background.
  const background = heroBackground(artist, works);
  return (
    <div className={`creator-hero ${background && background === artist.bg ? 'has-background' : 'has-work-cover'}`}>
      <HiddenOnErrorImage src={background} alt={`${artist.name}的专题背景`} />
      {artist.signature && <p className="creator-signature">{artist.signature}</p>}
      <button type="button" className="creator-back" onClick={onBack}>
        <ArrowLeft size={18} strokeWidth={1.6} aria-hidden="true" />
        返回
      </button>
    </div>
  );
}
