import type { CSSProperties, ElementType, ReactNode } from 'react';
import { consoleTheme, PANEL_BACKGROUND, panelShadow } from './ludrakConsoleTheme.ts';

const PANEL_LOOK: CSSProperties = {
  background: PANEL_BACKGROUND,
  border: `1px solid ${consoleTheme.borderGold}`,
  color: consoleTheme.text,
};

interface ConsolePanelProps {
  as?: ElementType;
  children?: ReactNode;
  style?: CSSProperties;
  padding?: CSSProperties['padding'];
  radius?: CSSProperties['borderRadius'];
}

export function ConsolePanel({
  as: Element = 'div',
  children,
  style,
  padding = '16px',
  radius = '16px',
}: ConsolePanelProps) {
  return (
    <Element
      style={{
        ...PANEL_LOOK,
        borderRadius: radius,
        padding,
        boxSizing: 'border-box',
        boxShadow: panelShadow,
        ...style,
      }}
    >
      {children}
    </Element>
  );
}

interface ConsoleNoteProps {
  children?: ReactNode;
  dashed?: boolean;
  padding?: CSSProperties['padding'];
  fontSize?: CSSProperties['fontSize'];
}

export function ConsoleNote({ children, dashed = false, padding = '18px', fontSize = '14px' }: ConsoleNoteProps) {
  return (
    <div
      style={{
        ...PANEL_LOOK,
        ...(dashed && { border: `1px dashed ${consoleTheme.borderGold}` }),
        borderRadius: '16px',
        padding,
        color: consoleTheme.muted,
        fontSize,
        lineHeight: 1.8,
      }}
    >
      {children}
    </div>
  );
}

interface ConsoleSectionHeaderProps {
  title: ReactNode;
  subtitle?: ReactNode;
  action?: ReactNode;
  badge?: ReactNode;
  style?: CSSProperties;
}

export function ConsoleSectionHeader({ title, subtitle = '', action, badge, style }: ConsoleSectionHeaderProps) {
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
      <div style={{ minWidth: 0 }}>
        <h3 style={{ fontSize: '16px', fontWeight: 600, lineHeight: 1.5, color: consoleTheme.text }}>{title}</h3>
        {subtitle && (
          <p style={{ marginTop: '6px', fontSize: '13px', lineHeight: 1.7, color: consoleTheme.muted }}>{subtitle}</p>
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
  value?: ReactNode;
  note?: ReactNode;
}

export function ConsoleValueCard({ label, value, note, children, ...panel }: ConsoleValueCardProps) {
  return (
    <ConsolePanel {...panel}>
      <div style={{ marginBottom: '8px', fontSize: '13px', color: consoleTheme.muted }}>{label}</div>
      {children ?? <div style={{ fontSize: '15px', lineHeight: 1.7, color: consoleTheme.text }}>{value || '--'}</div>}
      {note && (
        <div style={{ marginTop: '10px', fontSize: '13px', lineHeight: 1.7, color: consoleTheme.muted }}>{note}</div>
      )}
    </ConsolePanel>
  );
}
