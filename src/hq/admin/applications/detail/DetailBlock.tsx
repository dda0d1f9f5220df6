/*
 * Lays out labelled values and titled blocks for the application detail. ApplicationFields turns
 * each field tuple into an ApplicationField, and DetailBlock frames whatever it is given.
 */
import { isValidElement, type ReactNode } from 'react';
import { cleanText } from '#core/texts.ts';
import { toneStyle } from '#ui/console/CommercePrimitives.tsx';
import type { DetailField } from './layouts.ts';

interface ApplicationFieldProps {
  label: string;
  /**
   * Text or a ready React element, such as document links.
   */
  value: unknown;
  fullWidth?: boolean;
}

/**
 * An element is rendered untouched; other values go through cleanText, and whatever leaves no text
 * shows 未填写.
 */
function ApplicationField({ label, value, fullWidth }: ApplicationFieldProps) {
  return (
    <div className={fullWidth ? 'is-full' : undefined}>
      <dt>{label}</dt>
      <dd>{isValidElement(value) ? value : cleanText(value) || <span className="is-unfilled">未填写</span>}</dd>
    </div>
  );
}

/**
 * The label serves as the React key, so labels have to differ within one list.
 */
export function ApplicationFields({ fields }: { fields: readonly DetailField[] }) {
  return (
    <dl className="console-facts in-columns">
      {fields.map(([label, value, width]) => (
        <ApplicationField key={label} label={label} value={value} fullWidth={width === 'full'} />
      ))}
    </dl>
  );
}

interface DetailBlockProps {
  title: string;
  /** As of a `TonePill`. Without one the block is set off by a line alone. */
  tone?: string;
  /**
   * Shown in the header, after the title.
   */
  pills?: ReactNode;
  children?: ReactNode;
}

export function DetailBlock({ title, tone, pills, children }: DetailBlockProps) {
  return (
    <div className={tone ? 'detail-block is-toned' : 'detail-block'} style={tone ? toneStyle(tone) : undefined}>
      <header>
        <h3>{title}</h3>
        {pills}
      </header>
      {children}
    </div>
  );
}
