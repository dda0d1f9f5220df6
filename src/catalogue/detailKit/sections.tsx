/*
 * Supplies the building blocks of a detail page: its head, titled sections with links that jump to
 * them, a list of facts, and text that folds. Links and sections work together only through the
 * element id, which has to be the same on both sides. The folds share one private component built
 * on the native details element, so the browser does the opening and closing.
 */
import { ChevronDown } from 'lucide-react';
import type { MouseEvent, ReactNode } from 'react';
import { cutText } from '#core/texts.ts';
import '#ui/page/paper.css';
import './sections.css';

interface DetailHeroProps {
  picture: ReactNode;
  eyebrow?: string;
  title: string;
  children?: ReactNode;
}

export function DetailHero({ picture, eyebrow, title, children }: DetailHeroProps) {
  return (
    <div className="detail-hero">
      {picture}
      <div>
        {eyebrow && <p className="paper-eyebrow">{eyebrow}</p>}
        <h1 className="paper-title">{title}</h1>
        {children}
      </div>
    </div>
  );
}

interface DetailSectionProps {
  id?: string;
  title: string;
  children?: ReactNode;
}

export function DetailSection({ id, title, children }: DetailSectionProps) {
  // The negative tabIndex keeps the section out of the Tab order but lets `SectionAnchor` focus
  // it.
  return (
    <section id={id} className="detail-section" tabIndex={-1}>
      <h2 className="paper-heading">{title}</h2>
      {children}
    </section>
  );
}

/**
 * Each id serves as key and as target, so ids must differ within one list.
 */
export function SectionNav({ items }: { items: readonly (readonly [id: string, label: string])[] }) {
  return (
    <nav className="detail-section-nav" aria-label="详情章节">
      {items.map(([id, label]) => (
        <SectionAnchor key={id} id={id}>
          {label}
        </SectionAnchor>
      ))}
    </nav>
  );
}

/** Leaves the address as it is, and with it the history and the navigation state. */
export function SectionAnchor({ id, className, children }: { id: string; className?: string; children: ReactNode }) {
  function goToSection(event: MouseEvent) {
    // Clicks with a modifier are left to the browser, so the real href can still open in a new tab
    // or window.
    if (event.ctrlKey || event.metaKey || event.shiftKey || event.altKey) return;
    event.preventDefault();
    const section = document.getElementById(id);
    section?.scrollIntoView({ block: 'start' });
    // Moves the keyboard's place along with the view, so the next Tab goes on from the section.
    // The scroll is already done, and focusing must not shift it again. An id that isn't on the
    // page leaves both unchanged.
    section?.focus({ preventScroll: true });
  }
  return (
    <a href={`#${id}`} className={className} onClick={goToSection}>
      {children}
    </a>
  );
}

export type FactRow = readonly [label: string, value: string | number | null | undefined];

export function FactList({ rows = [] }: { rows?: readonly FactRow[] }) {
  // A value of 0 stays, while null and undefined drop their row; with no row left, no list is
  // drawn at all.
  const known = rows.filter(([, value]) => (value ?? '') !== '');
  if (known.length === 0) return null;
  return (
    <dl className="detail-facts">
      {known.map(([label, value], index) => (
        <div key={index}>
          <dt>{label}</dt>
          <dd>{value}</dd>
        </div>
      ))}
    </dl>
  );
}

interface FoldProps {
  title: string;
  /** At first. */
  isOpen?: boolean;
  children?: ReactNode;
}

function Fold({ title, isOpen, chevron, children }: FoldProps & { chevron: number }) {
  return (
    <details className="detail-fold" open={isOpen}>
      <summary>
        {title}
        <ChevronDown size={chevron} strokeWidth={1.6} aria-hidden="true" />
      </summary>
      <div>{children}</div>
    </details>
  );
}

export const DetailFold = (props: FoldProps) => <Fold {...props} chevron={16} />;

export function TravelFold({ title, preview, children }: FoldProps & { preview?: string }) {
  return (
    <Fold title={title} chevron={18}>
      {preview && <p>{preview}</p>}
      {children}
    </Fold>
  );
}

/**
 * The fold with the whole text appears only past the limit: by default 120 UTF-16 units get none,
 * 121 do.
 */
export function ClampedText({ text = '', limit = 120 }: { text?: string; limit?: number }) {
  if (!text) return null;
  return (
    <>
      <p className="detail-text">{cutText(text, limit, '…')}</p>
      {text.length > limit && (
        <DetailFold title="展开阅读全文">
          <p className="detail-text">{text}</p>
        </DetailFold>
      )}
    </>
  );
}
