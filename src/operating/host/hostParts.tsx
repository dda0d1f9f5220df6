/*
 * Small building blocks shared by the host's panels: tinted remarks, a list of remarks and a wide
 * dialog. They hold no state and take their texts and handlers from the caller.
 */
import { type ReactNode, useId } from 'react';
import { toneStyle } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { ConsoleModal } from '#ui/console/ConsoleModal.tsx';
import { ConsoleSectionHeader } from '#ui/console/ConsolePanels.tsx';

/** A remark that belongs to its panel. Unlike a notice, it isn't read out when it appears. */
export function Remark({ tone = 'neutral', children }: { tone?: string; children: ReactNode }) {
  return (
    <p className="console-inset" style={toneStyle(tone)}>
      {children}
    </p>
  );
}

/** Nothing without lines. */
export function RemarkList({ heading, lines, tone }: { heading: string; lines: readonly string[]; tone: string }) {
  // Called before the early return, since React needs the same hooks in the same order on each
  // render, whether or not there are lines.
  const headingId = useId();
  if (lines.length === 0) return null;
  // The lines serve as React keys, so repeats are dropped first: "a", "b", "a" gives two items, in
  // order of first appearance.
  return (
    <div className="console-inset" style={toneStyle(tone)}>
      <strong id={headingId}>{heading}</strong>
      <ul aria-labelledby={headingId}>
        {[...new Set(lines)].map((line) => (
          <li key={line}>{line}</li>
        ))}
      </ul>
    </div>
  );
}

interface HostConsoleModalProps {
  title: string;
  subtitle?: string;
  closeLabel: string;
  onClose: () => void;
  children: ReactNode;
}

/**
 * `onClose` is wired twice, to the modal itself and to the button in the header, so both ways out
 * end in the same handler.
 */
export function HostConsoleModal({ title, subtitle, closeLabel, onClose, children }: HostConsoleModalProps) {
  return (
    <ConsoleModal
      label={title}
      onClose={onClose}
      width="min(960px, 100%)"
      maxHeight="100%"
      padding="clamp(16px, 3vw, 24px)"
      overlayStyle={{ background: 'rgba(0,0,0,0.88)', padding: 'clamp(10px, 2vw, 28px)' }}
    >
      <div className="host-dialog">
        <ConsoleSectionHeader
          title={title}
          subtitle={subtitle}
          action={<ConsoleButton onClick={onClose}>{closeLabel}</ConsoleButton>}
        />
        {children}
      </div>
    </ConsoleModal>
  );
}
