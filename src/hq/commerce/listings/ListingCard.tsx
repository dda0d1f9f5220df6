import type { ReactNode } from 'react';
import { setting } from '#platform/buildSettings.ts';
import { type Pill, Pills } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleFacts, type Fact } from '#ui/console/ConsoleCard.tsx';
import { MediaTile } from '#ui/console/Media.tsx';
import { isFilm } from '#ui/files/isFilm.ts';
import './listings.css';

interface ListingCardProps {
  title: string;
  /** Empty, it leaves a grey square; without it there is none. */
  picture?: string;
  /** Beside the picture, under the title. */
  lines: readonly string[];
  pills?: readonly Pill[];
  text?: string;
  facts?: readonly Fact[];
  children?: ReactNode;
  actions?: ReactNode;
}

/** Goods, a stay or a route, waiting or on file. */
export function ListingCard({ title, picture, lines, pills = [], text, facts, children, actions }: ListingCardProps) {
  return (
    <article className="listing-card" aria-label={title}>
      <header>
        {picture !== undefined && <MediaTile url={picture} />}
        <div>
          <h3>{title}</h3>
          {lines.map((line, index) => (
            <p key={index}>{line}</p>
          ))}
        </div>
      </header>
      <Pills pills={pills} />
      {text && <p>{text}</p>}
      {facts && <ConsoleFacts facts={facts} />}
      {children}
      {actions && <div className="console-card-actions">{actions}</div>}
    </article>
  );
}

export const orPlaceholder = (picture = '') => picture || setting('LISTING_PLACEHOLDER_URL');

/** What was noted on a listing; nothing without a text. */
export function Remark({ label, text, isWarning }: { label: string; text: string; isWarning?: boolean }) {
  return text && <p className={isWarning ? 'console-inset is-gold' : 'console-inset'}>{label + text}</p>;
}

function MediaThumb({ src }: { src: string }) {
  return <MediaTile url={src} kind={isFilm(src) ? 'video' : 'image'} />;
}

/** The first three of some material; nothing without any. */
export function MediaStrip({ caption, urls }: { caption?: string; urls: readonly string[] }) {
  const shown = urls.filter(Boolean).slice(0, 3);
  if (shown.length === 0) return null;
  return (
    <figure className="listing-media">
      {caption && <figcaption>{caption}</figcaption>}
      {shown.map((src, index) => (
        <MediaThumb key={index} src={src} />
      ))}
    </figure>
  );
}
