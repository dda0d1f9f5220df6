/*
 * Shows the "about us" text in one of two frames, chosen by layout: a full dialog on mobile, a
 * layer in the shared Overlay elsewhere. Both draw the same AboutText and CloseButton, and both
 * leave closing to the owner through onClose. They differ in where the accessible name comes from
 * and in who keeps the page behind quiet.
 */
import { X } from 'lucide-react';
import { type MouseEvent, useId, useLayoutEffect } from 'react';
import { createPortal } from 'react-dom';
import { isMobileLayout } from '#platform/surface.ts';
import { useDialog } from '#ui/dialogs/useDialog.ts';
import type { CopyCatalogue } from '#ui/i18n/copyCatalogue.ts';
import { Overlay } from '#ui/theme/layout.tsx';
import './aboutSheet.css';

interface AboutSheetProps {
  aboutSections: readonly string[];
  copy: CopyCatalogue;
  onClose: () => void;
}

export function AboutSheet(props: AboutSheetProps) {
  return isMobileLayout() ? <AboutDialog {...props} /> : <AboutLayer {...props} />;
}

/** The page behind takes no input while the sheet is open. */
function useInertPage() {
  // A layout effect runs before the browser paints, so the page is inert by the time the sheet is
  // seen.
  useLayoutEffect(() => {
    const root = document.getElementById('root');
    // If the page is inert already, somebody else made it so and must lift it; this sheet then
    // returns no cleanup and leaves it inert on closing.
    if (!root || root.inert) return;
    root.inert = true;
    return () => {
      root.inert = false;
    };
  }, []);
}

function AboutDialog({ aboutSections, copy, onClose }: AboutSheetProps) {
  const titleId = useId();
  const dialog = useDialog();
  useInertPage();
  // Goes to the body, beside #root: inside it, the dialog would become inert along with the page.
  return createPortal(
    <div ref={dialog} className="m31-about" role="dialog" aria-modal="true" aria-labelledby={titleId}>
      <header>
        <CloseButton onClose={onClose} />
        <span className="m31-about-brand">BRISEL</span>
      </header>
      <AboutText aboutSections={aboutSections} copy={copy} titleId={titleId} />
    </div>,
    document.body,
  );
}

function AboutLayer({ aboutSections, copy, onClose }: AboutSheetProps) {
  // Stops clicks on the text before they bubble to the Overlay around it. The close button stands
  // outside this wrapper.
  const keepOpen = (event: MouseEvent) => event.stopPropagation();
  return (
    <Overlay label={copy.feed.aboutTitle} onClose={onClose} zIndex={10030} backdrop="rgba(5,4,3,0.96)">
      <CloseButton onClose={onClose} />
      {/* biome-ignore lint/a11y/noStaticElementInteractions lint/a11y/useKeyWithClickEvents: Only keeps clicks in. */}
      <div onClick={keepOpen}>
        <AboutText aboutSections={aboutSections} copy={copy} />
      </div>
    </Overlay>
  );
}

const CloseButton = ({ onClose }: { onClose: () => void }) => (
  <button type="button" aria-label="关闭关于我们" data-native-dismiss data-autofocus onClick={onClose}>
    <X size={22} strokeWidth={1.6} aria-hidden="true" />
  </button>
);

/**
 * The dialog passes titleId so that aria-labelledby finds the heading; the layer is named by the
 * Overlay's label and passes none. Each section's text is also its React key, so no two may be
 * equal.
 */
function AboutText({ aboutSections, copy, titleId }: Omit<AboutSheetProps, 'onClose'> & { titleId?: string }) {
  const { aboutEyebrow, aboutTitle, closingQuote } = copy.feed;
  return (
    <article>
      <p className="m31-about-eyebrow">{aboutEyebrow}</p>
      <h1 id={titleId}>{aboutTitle}</h1>
      {aboutSections.map((section, index) => (
        <p key={section} className={index === 0 ? 'm31-about-lead' : undefined}>
          {section}
        </p>
      ))}
      <p className="m31-about-signature">{closingQuote}</p>
    </article>
  );
}
