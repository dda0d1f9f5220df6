import { type ReactNode, useId } from 'react';
import { isMobilePresentation } from '#platform/surface.ts';
import { type DialogLayer, useDialog } from '#ui/dialogs/useDialog.ts';
import { TopStrip } from '#ui/page/TopStrip.tsx';
import '#ui/page/paper.css';
import './reminderDialog.css';
import { useWaitForWriter } from './useWaitForWriter.ts';

interface ReminderDialogProps {
  layer: DialogLayer;
  /** Stands above the heading. */
  lead?: ReactNode;
  title: string;
  /** At the bottom of the screen, over its whole width. */
  isSheet?: boolean;
  /** They stay in view while a long body scrolls. */
  buttons: ReactNode;
  children: ReactNode;
}

/** What the shell has to tell a role holder, over whichever page they are on. */
export function ReminderDialog({ layer, lead, title, isSheet, buttons, children }: ReminderDialogProps) {
  const dialog = useDialog(layer);
  const titleId = useId();
  const { isWaiting, stopWaiting } = useWaitForWriter();
  if (isWaiting) {
    return (
      <TopStrip label="提醒" action="查看" onAct={stopWaiting}>
        {title}
      </TopStrip>
    );
  }

  // Only the browser's own element comes above the pages' full-screen dialogs.
  const Layer = layer === 'orderAlert' ? 'dialog' : 'div';
  return (
    <Layer
      ref={dialog}
      role="dialog"
      aria-modal="true"
      aria-labelledby={titleId}
      className={`reminder-dialog paper-screen${isSheet ? ' is-sheet' : ''}`}
      data-layer={layer}
      // The site's account pages are light inside a dark tone; paper is right over all of them.
      data-web-tone={isMobilePresentation() ? undefined : 'ivory'}
    >
      <div className="reminder-panel" tabIndex={-1} data-overlay-panel>
        {lead}
        <h2 id={titleId}>{title}</h2>
        {children}
        <div className="reminder-buttons">{buttons}</div>
      </div>
    </Layer>
  );
}
