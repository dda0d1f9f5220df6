/*
 * Draws the head of a person's page and the skeleton that holds its place during loading. Both use
 * the same back button and the same outer classes, so the head keeps its form when the record
 * arrives.
 */
import { ArrowLeft, MapPin } from 'lucide-react';
import type { HeroProps, StatusProps } from '#people/profileParts.ts';
import { PlatformMediaImage } from '#ui/pictures/PlatformMediaImage.tsx';

/**
 * The icon is hidden from screen readers, so the label is the button's only name.
 */
const BackButton = ({ onBack }: { onBack: () => void }) => (
  <button type="button" className="paper-icon-button" aria-label="返回" onClick={onBack}>
    <ArrowLeft size={20} aria-hidden="true" />
  </button>
);

/**
 * The bar stands only between two filled values: with a location alone, the line starts at the map
 * pin.
 */
export function ProfileHero({ artist: { name, bg, location, ethnicIdentityLabel }, onBack }: HeroProps) {
  return (
    <section className="plain-hero plain-picture">
      <PlatformMediaImage src={bg} alt="人物背景" />
      <BackButton onBack={onBack} />
      <div className="plain-caption">
        <h1>{name}</h1>
        <p>
          {ethnicIdentityLabel && <em>{ethnicIdentityLabel}</em>}
          {ethnicIdentityLabel && location && '｜'}
          {location && <MapPin size={14} aria-hidden="true" />}
          <span>{location}</span>
        </p>
      </div>
    </section>
  );
}

/**
 * The grey bars carry no text, so the status role and its label tell screen readers what is going
 * on. The back button is a working one, which lets a visitor leave before the record has come.
 */
export function ProfileLoadingView({ onBack }: StatusProps) {
  return (
    <div className="plain-skeleton" role="status" aria-label="正在加载人物专题…">
      <div className="plain-hero plain-picture">
        <BackButton onBack={onBack} />
        <div className="plain-caption">
          <i />
          <i />
        </div>
      </div>
      <div className="plain-summary paper-card">
        <i className="plain-avatar" />
        <i />
        <i />
        <i />
      </div>
    </div>
  );
}
