/*
 * Gives the consoles their boxes: panels, notes, section headings, value cards and lists of
 * labelled values. Panel and note take their look from one table by variant; the value card gets
 * it through the panel, and the entry list falls back on a note when it has nothing to show.
 * Nothing here holds state. Styles are merged in a fixed order, first the look, then the part's
 * own settings, then what the caller passes, so the caller wins.
 */
import { type CSSProperties, type ElementType, isValidElement, type ReactNode } from 'react';
import { textOf } from '#core/serverValues.ts';
import { consoleTheme, PANEL_BACKGROUND, panelShadow } from './ludrakConsoleTheme.ts';

const PANEL_LOOK: CSSProperties = {
  background: PANEL_BACKGROUND,
  border: `1px solid ${consoleTheme.borderGold}`,
  color: consoleTheme.text,
};

/**
 * Both names lead to the same look, so for a panel or a note the choice changes nothing. The keys
 * still count, as `ConsoleVariant` is made from them and the modal and its close button do differ
 * by it.
 */
const CONSOLE_PANEL_VARIANTS = { workspace: PANEL_LOOK, commerce: PANEL_LOOK };

export type ConsoleVariant = keyof typeof CONSOLE_PANEL_VARIANTS;

interface ConsolePanelProps {
  /**
   * A tag or a component; it has to take `style`, `children` and `aria-labelledby`, as that is
   * what it is given.
   */
  as?: ElementType;
  variant?: ConsoleVariant;
  children?: ReactNode;
  style?: CSSProperties;
  padding?: CSSProperties['padding'];
  radius?: CSSProperties['borderRadius'];
  /** The id of what names it. */
  labelledBy?: string;
}

export function ConsolePanel({
  as: Element = 'div',
  variant = 'commerce',
  children,
  style,
  padding = '16px',
  radius = '16px',
  labelledBy,
}: ConsolePanelProps) {
  // The fallback is for a value that the types didn't catch: an unknown name gives undefined here,
  // and the panel would lose its background and border.
  const look = CONSOLE_PANEL_VARIANTS[variant] ?? CONSOLE_PANEL_VARIANTS.commerce;
  // With `border-box` the padding and border count into the width: a panel set to 300px stays at
  // 300px, of which the default 16px and the 1px border leave 266px for the content.
  return (
    <Element
      aria-labelledby={labelledBy}
      style={{ ...look, borderRadius: radius, padding, boxSizing: 'border-box', boxShadow: panelShadow, ...style }}
    >
      {children}
    </Element>
  );
}

interface ConsoleNoteProps extends Pick<ConsolePanelProps, 'variant' | 'children' | 'style' | 'padding'> {
  dashed?: boolean;
  fontSize?: CSSProperties['fontSize'];
  lineHeight?: CSSProperties['lineHeight'];
}

export function ConsoleNote({
  variant = 'commerce',
  children,
  style,
  dashed = false,
  padding = '18px',
  fontSize = '14px',
  lineHeight = 1.8,
}: ConsoleNoteProps) {
  const look = CONSOLE_PANEL_VARIANTS[variant] ?? CONSOLE_PANEL_VARIANTS.commerce;
  // The dashed border has to follow the look, whose solid one would otherwise win. The muted
  // colour replaces that of the look in the same way.
  return (
    <div
      style={{
        ...look,
        ...(dashed && { border: `1px dashed ${consoleTheme.borderGold}` }),
        borderRadius: '16px',
        padding,
        color: consoleTheme.muted,
        fontSize,
        lineHeight,
        ...style,
      }}
    >
      {children}
    </div>
  );
}

interface ConsoleSectionHeaderProps {
  /** Of title and subtitle, for what they name. */
  id?: string;
  title: ReactNode;
  subtitle?: ReactNode;
  action?: ReactNode;
  badge?: ReactNode;
  style?: CSSProperties;
  titleStyle?: CSSProperties;
  subtitleStyle?: CSSProperties;
}

/**
 * Give the same `id` to a panel's `labelledBy`, and title and subtitle together name that panel.
 */
export function ConsoleSectionHeader({
  id,
  title,
  subtitle = '',
  action,
  badge,
  style,
  titleStyle,
  subtitleStyle,
}: ConsoleSectionHeaderProps) {
  // `minWidth: 0` lets a long title shrink and wrap within the row; a flex item would otherwise
  // stay as wide as its longest word.
  return (
    <header
      style={{
        display: 'flex',
        flexWrap: 'wrap',
        justifyContent: 'space-between',
        alignItems: 'flex-start',
        gap: '12px',
        ...style,
      }}
    >
      <div id={id} style={{ minWidth: 0 }}>
        <h3 style={{ fontSize: '16px', fontWeight: 600, lineHeight: 1.5, color: consoleTheme.text, ...titleStyle }}>
          {title}
        </h3>
        {subtitle && (
          <p
            style={{ marginTop: '6px', fontSize: '13px', lineHeight: 1.7, color: consoleTheme.muted, ...subtitleStyle }}
          >
            {subtitle}
          </p>
        )}
      </div>
      {(badge || action) && (
        <div
          style={{ display: 'flex', flexWrap: 'wrap', justifyContent: 'flex-end', alignItems: 'center', gap: '8px' }}
        >
          {badge}
          {action}
        </div>
      )}
    </header>
  );
}

interface ConsoleValueCardProps extends Omit<ConsolePanelProps, 'as'> {
  label: ReactNode;
  /**
   * Read only where there are no children. Undefined, an empty text and the number 0 all show as
   * "--", so a zero that people are to read must come as the text "0".
   */
  value?: ReactNode;
  note?: ReactNode;
  labelStyle?: CSSProperties;
  valueStyle?: CSSProperties;
}

/**
 * Only null or undefined children give way to `value`; `false` counts as content and leaves that
 * place blank.
 */
export function ConsoleValueCard({
  label,
  value,
  note,
  children,
  labelStyle,
  valueStyle,
  ...panel
}: ConsoleValueCardProps) {
  return (
    <ConsolePanel {...panel}>
      <div style={{ marginBottom: '8px', fontSize: '13px', color: consoleTheme.muted, ...labelStyle }}>{label}</div>
      {children ?? (
        <div style={{ fontSize: '15px', lineHeight: 1.7, color: consoleTheme.text, ...valueStyle }}>
          {value || '--'}
        </div>
      )}
      {note && (
        <div style={{ marginTop: '10px', fontSize: '13px', lineHeight: 1.7, color: consoleTheme.muted }}>{note}</div>
      )}
    </ConsolePanel>
  );
}

interface ConsoleEntryListProps<V> {
  /**
   * The labels are the React keys, too, so no two entries of a list may share one.
   */
  entries: readonly (readonly [label: string, value: V])[];
  emptyLabel?: ReactNode;
  formatter?: (value: V) => ReactNode;
  labelStyle?: CSSProperties;
  valueStyle?: CSSProperties;
  itemStyle?: CSSProperties;
}

/**
 * An element is drawn as it stands. Anything else goes through `textOf`, as React throws on a
 * plain object among its children. An array of elements isn't an element itself, so it needs a
 * `formatter` of its own.
 */
const showUnchanged = (value: unknown): ReactNode => (isValidElement(value) ? value : textOf(value));

export function ConsoleEntryList<V>({
  entries,
  emptyLabel,
  formatter = showUnchanged,
  labelStyle,
  valueStyle,
  itemStyle,
}: ConsoleEntryListProps<V>) {
  // Without an `emptyLabel` this is an empty box, not nothing.
  if (entries.length === 0) return <ConsoleNote fontSize="13px">{emptyLabel}</ConsoleNote>;
  return (
    <div style={{ display: 'grid', gap: '10px' }}>
      {entries.map(([label, value]) => (
        <div
          key={label}
          style={{
            background: consoleTheme.panelSoft,
            border: `1px solid ${consoleTheme.borderGold}`,
            borderRadius: '12px',
            padding: '12px',
            ...itemStyle,
          }}
        >
          <div style={{ marginBottom: '6px', fontSize: '13px', color: consoleTheme.muted, ...labelStyle }}>{label}</div>
          <div
            style={{
              fontSize: '14px',
              lineHeight: 1.8,
              color: consoleTheme.textSoft,
              whiteSpace: 'pre-wrap',
              overflowWrap: 'anywhere',
              ...valueStyle,
            }}
          >
            {formatter(value)}
          </div>
        </div>
      ))}
    </div>
  );
}
