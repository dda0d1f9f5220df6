/*
 * Provides the building blocks of the settings pages: titled sections and rows that share one
 * layout of label and value. Row is a button or plain text, LinkRow a link to another page, and
 * both take their words from RowWords.
 */
import { ChevronRight } from 'lucide-react';
import { type ReactNode, useId } from 'react';
import { Link } from 'react-router';
import { isWebSiteMode } from '#platform/surface.ts';

interface SectionProps {
  title: string;
  hint?: string;
  children: ReactNode;
}

export function Section({ title, hint, children }: SectionProps) {
  const id = useId();
  return (
    <section className="settings-section" aria-labelledby={id}>
      <h2 id={id}>{title}</h2>
      {children}
      {hint && <p className="settings-hint">{hint}</p>}
    </section>
  );
}

interface RowWordsProps {
  label: string;
  value?: ReactNode;
}

/**
 * The space between the spans keeps label and value apart when a screen reader joins them into the
 * button's name.
 */
export function RowWords({ label, value, leadsOn = true }: RowWordsProps & { leadsOn?: boolean }) {
  return (
    <>
      <span className="settings-row-label">{label}</span> <span className="settings-row-value">{value}</span>
      {leadsOn && <ChevronRight size={18} strokeWidth={1.6} aria-hidden="true" />}
    </>
  );
}

interface RowProps extends RowWordsProps {
  /** Without it the row is plain text. */
  onPress?: () => void;
  isBusy?: boolean;
  isExpanded?: boolean;
  isDanger?: boolean;
}

/**
 * Busy, expanded and danger apply only to the button; without onPress they are dropped. isBusy
 * sets aria-busy and does not disable the button.
 */
export function Row({ onPress, isBusy, isExpanded, isDanger, ...words }: RowProps) {
  if (!onPress) {
    return (
      <div className="settings-row">
        <RowWords {...words} leadsOn={false} />
      </div>
    );
  }
  return (
    <button
      type="button"
      className={isDanger ? 'settings-row is-danger' : 'settings-row'}
      aria-busy={isBusy}
      aria-expanded={isExpanded}
      onClick={() => onPress()}
    >
      <RowWords {...words} />
    </button>
  );
}

/** The address of a page that both presentations have. */
export const inPresentation = (path: string) => (isWebSiteMode() ? path : `${path}?mobile=1`);

/** Leads to another screen, which is told the way back unless it gets a `state` of its own. */
export function LinkRow({ to, state, ...words }: RowWordsProps & { to: string; state?: object }) {
  // A given state replaces the default and is not merged with it, so it must bring its own
  // returnTo if the target needs one.
  return (
    <Link className="settings-row" to={to} state={state ?? { returnTo: inPresentation('/guest/settings') }}>
      <RowWords {...words} />
    </Link>
  );
}
