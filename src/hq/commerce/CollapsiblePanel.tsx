/*
 * Draws a titled section whose content can be folded away with a button in its header. Folding
 * removes the children from the tree instead of hiding them, so state they hold themselves is lost
 * and starts afresh on unfolding.
 */
import { ChevronDown, ChevronUp } from 'lucide-react';
import { type ReactNode, useId, useState } from 'react';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { ConsoleSectionHeader } from '#ui/console/ConsolePanels.tsx';
import './commerce.css';

interface CollapsiblePanelProps {
  title: string;
  subtitle?: string;
  badge?: string;
  defaultOpen?: boolean;
  children?: ReactNode;
}

/** A part of a section that can be folded. A rule sets it off, as it stands in a box and holds boxes. */
export function CollapsiblePanel({ title, subtitle, badge, defaultOpen = true, children }: CollapsiblePanelProps) {
  // defaultOpen counts only at the first render; a later change of the prop neither opens nor
  // folds the panel.
  const [isOpen, setOpen] = useState(defaultOpen);
  const titleId = useId();
  // The button reads the same in every panel, so it is described by the title to tell which one it
  // folds.
  const toggle = (
    <ConsoleButton
      icon={isOpen ? ChevronUp : ChevronDown}
      aria-expanded={isOpen}
      aria-describedby={titleId}
      onClick={() => setOpen(!isOpen)}
    >
      {isOpen ? '收起' : '展开'}
    </ConsoleButton>
  );
  return (
    <section className="commerce-panel hq-stack" aria-labelledby={titleId}>
      <ConsoleSectionHeader
        title={<span id={titleId}>{title}</span>}
        subtitle={subtitle}
        badge={badge && <TonePill label={badge} />}
        action={toggle}
        style={{ alignItems: 'center' }}
      />
      {isOpen && children}
    </section>
  );
}
