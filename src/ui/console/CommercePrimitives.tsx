/*
 * Draws the small coloured labels of the console and the framed sections that hold its content. A
 * tone's name is looked up in one table, and `toneStyle` turns the entry into inline styles that
 * the pills spread over their shape. A section shows its summary through the same pill, and keeps
 * for itself whether it is folded.
 */
import { ChevronDown, ChevronUp } from 'lucide-react';
import { type CSSProperties, type ReactNode, useId, useState } from 'react';
import './console.css';
import { consolePanelStyle, consoleTheme, PANEL_BACKGROUND, panelShadow } from './ludrakConsoleTheme.ts';

/** Colour, background and border colour. */
type ToneLook = readonly [string, string, string];

/**
 * The second value of each `var()` is used where the page doesn't define the property.
 */
const NEUTRAL: ToneLook = [consoleTheme.textSoft, 'var(--console-neutral-soft, #F7F7F7)', consoleTheme.borderGold];
const RED: ToneLook = [consoleTheme.redSoft, 'var(--console-red-soft, #FFF0EF)', consoleTheme.borderRed];

/**
 * Keyed by plain strings, so a caller may pass a tone that isn't listed; `toneStyle` catches that.
 * "red" and "danger" share one look.
 */
const TONE_PILL_TONES: Readonly<Record<string, ToneLook>> = {
  neutral: NEUTRAL,
  gold: [consoleTheme.gold, 'var(--console-gold-soft, #FFF8E7)', consoleTheme.borderGoldStrong],
  green: [consoleTheme.green, 'var(--console-green-soft, #EDF7F0)', 'var(--console-green-line, #A8D5B8)'],
  red: RED,
  danger: RED,
  blue: [consoleTheme.signal, 'var(--console-signal-soft, #EAF4F5)', consoleTheme.borderSignal],
};

/** The colours of "neutral", "gold", "green", "red", "danger" or "blue"; any other tone looks neutral. */
export function toneStyle(tone: string): CSSProperties {
  // An unlisted tone gives undefined here, and `??` puts the neutral look in its place.
  const [color, background, border] = TONE_PILL_TONES[tone] ?? NEUTRAL;
  // The third entry is a colour alone; the line's width and style are added here.
  return { color, background, border: `1px solid ${border}` };
}

export function TonePill({ label, tone = 'neutral' }: { label: ReactNode; tone?: string }) {
  return (
    <span
      style={{
        display: 'inline-flex',
        alignItems: 'center',
        justifyContent: 'center',
        padding: '5px 10px',
        borderRadius: '999px',
        fontSize: '13px',
        lineHeight: 1.3,
        ...toneStyle(tone),
      }}
    >
      {label}
    </span>
  );
}

/**
 * Without a tone, the default of `TonePill` applies: `['新']` is drawn neutral.
 */
export type Pill = readonly [label: string, tone?: string];

/** In a row that wraps. Of `pills`, those without a label are left out. */
export function Pills({ pills = [], children }: { pills?: readonly Pill[]; children?: ReactNode }) {
  // An empty label yields an empty string, which React draws as nothing. The key is the place in
  // the full list, so a label that comes or goes leaves the keys of the others as they were.
  return (
    <span className="console-pills">
      {pills.map(([label, tone], index) => label && <TonePill key={index} label={label} tone={tone} />)}
      {children}
    </span>
  );
}

interface ConsoleSectionProps {
  title: ReactNode;
  subtitle?: ReactNode;
  children?: ReactNode;
  /**
   * Stands in the header, so it stays in reach while the section is folded.
   */
  action?: ReactNode;
  /**
   * Without this there is no button, and the children are shown whatever `defaultOpen` says.
   */
  collapsible?: boolean;
  /**
   * Read at the first render; changing it later neither opens nor folds the section.
   */
  defaultOpen?: boolean;
  /**
   * A neutral pill in the header, shown open or folded; an empty text leaves it out.
   */
  summaryLabel?: string;
}

/**
 * Folding takes the children out of the tree instead of hiding them: state they hold themselves,
 * such as half-typed input, is gone when the section opens again. What must outlast folding
 * belongs above this component.
 */
export function ConsoleSection({
  title,
  subtitle,
  children,
  action = null,
  collapsible = false,
  defaultOpen = true,
  summaryLabel = '',
}: ConsoleSectionProps) {
  const [isOpen, setOpen] = useState(defaultOpen);
  // One id serves twice: it names the section, and it tells which section the button belongs to,
  // as the button's own words are the same in each. `useId` keeps it distinct where two sections
  // have equal titles.
  const titleId = useId();
  // Capitalised because JSX would take a lower-case name for an HTML tag.
  const Chevron = isOpen ? ChevronUp : ChevronDown;
  return (
    <section
      className="console-surface"
      aria-labelledby={titleId}
      style={{
        background: PANEL_BACKGROUND,
        border: `1px solid ${consoleTheme.borderGold}`,
        borderRadius: '18px',
        padding: '24px',
        marginBottom: '18px',
        boxShadow: panelShadow,
        color: consoleTheme.text,
      }}
    >
      <header
        style={{
          display: 'flex',
          flexWrap: 'wrap',
          justifyContent: 'space-between',
          alignItems: 'flex-start',
          gap: '16px',
          marginBottom: '18px',
        }}
      >
        <div style={{ flex: '1 1 240px', minWidth: 0 }}>
          <h2
            id={titleId}
            style={{ margin: 0, fontSize: '20px', fontWeight: 600, lineHeight: 1.4, color: consoleTheme.text }}
          >
            {title}
          </h2>
          {subtitle && (
            <p style={{ marginTop: '8px', fontSize: '14px', lineHeight: 1.6, color: consoleTheme.muted }}>{subtitle}</p>
          )}
        </div>
        <div
          style={{ display: 'flex', flexWrap: 'wrap', justifyContent: 'flex-end', alignItems: 'center', gap: '10px' }}
        >
          {summaryLabel && <TonePill label={summaryLabel} />}
          {action}
          {collapsible && (
            <button
              type="button"
              aria-expanded={isOpen}
              aria-describedby={titleId}
              onClick={() => setOpen(!isOpen)}
              style={{
                ...consolePanelStyle,
                display: 'inline-flex',
                alignItems: 'center',
                gap: '8px',
                padding: '10px 14px',
                borderRadius: '12px',
                fontWeight: 600,
                fontSize: '14px',
                cursor: 'pointer',
              }}
            >
              <Chevron size={15} aria-hidden />
              {isOpen ? '收起' : '展开'}
            </button>
          )}
        </div>
      </header>
      {collapsible && !isOpen ? (
        <p style={{ color: consoleTheme.muted, fontSize: '14px', lineHeight: 1.8 }}>
          当前板块已折叠，展开后可继续处理这里的卡片和审批动作。
        </p>
      ) : (
        children
      )}
    </section>
  );
}
