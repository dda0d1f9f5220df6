/*
 * Renders programme scenes, ticket tiers, text lists and the report button from props alone, with
 * no state or requests. The stylesheet is imported here, so a layout that uses one of these pieces
 * gets the styles with it.
 */
import type { ReactNode } from 'react';
import { DetailPhoto } from '#catalogue/detailKit/DetailPhoto.tsx';
import type { ProgramSection } from '#catalogue/performances/record/performance.ts';
import type { PriceTier } from '#catalogue/performances/record/ticketPrices.ts';
import './performanceDetail.css';

/** The pieces that every layout of a show's page arranges. */

interface SceneProps {
  section: ProgramSection;
  label?: string;
  /** In place of the section's whole text. */
  children?: ReactNode;
}

/**
 * Only null or undefined children bring back the copy. An element passed as children replaces it,
 * even one that has an empty text to show.
 */
export function Scene({ section: { image, title, subtitle, copy }, label, children }: SceneProps) {
  return (
    <div className="detail-scene">
      {image && <DetailPhoto src={image} alt={title} />}
      <div>
        {label && <p className="paper-eyebrow">{label}</p>}
        {title && <h3 className="paper-heading">{title}</h3>}
        {subtitle && <small>{subtitle}</small>}
        {children ?? <p className="detail-text">{copy}</p>}
      </div>
    </div>
  );
}

/**
 * Names serve as React keys, so they have to differ across the whole list, also when base and peak
 * tiers are joined. The yuan sign is added here, so a price comes without one.
 */
export function TicketTiers({ tiers, emptyText }: { tiers: readonly PriceTier[]; emptyText?: string | false }) {
  if (tiers.length === 0) return emptyText && <small>{emptyText}</small>;
  return (
    <ul className="performance-tiers">
      {tiers.map(([name, price, note]) => (
        <li key={name} className="paper-card">
          {name}
          <strong className="paper-price">{`¥${price}`}</strong>
          <small>{note}</small>
        </li>
      ))}
    </ul>
  );
}

/**
 * Empty texts are dropped before the indexes are given, so a copy without a boundary yields a
 * single paragraph.
 */
export const Paragraphs = ({ texts }: { texts: readonly string[] }) =>
  texts.filter(Boolean).map((text, index) => (
    <p key={index} className="detail-text">
      {text}
    </p>
  ));

/**
 * Unlike Paragraphs, this keeps empty texts as bullets; only an empty list yields nothing.
 */
export function Bullets({ texts }: { texts: readonly string[] }) {
  if (texts.length === 0) return null;
  return (
    <ul className="performance-bullets">
      {texts.map((text, index) => (
        <li key={index}>{text}</li>
      ))}
    </ul>
  );
}

export const ReportButton = ({ onReport }: { onReport: () => void }) => (
  <button type="button" className="performance-report" onClick={onReport}>
    举报此演出
  </button>
);
