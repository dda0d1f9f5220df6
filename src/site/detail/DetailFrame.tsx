import { type ReactNode, useEffect, useRef } from 'react';
import { OfficialShell } from '#site/shell/OfficialShell.tsx';
import { CONTENT_MOODS, PAGE_MOODS, pageMood } from '#ui/theme/pageMoods.ts';
import './detailFrame.css';

interface DetailFrameProps {
  children: ReactNode;
  /** The section of the site that the page belongs to. */
  active?: string;
  pageClassName?: string;
  /** The kind of content that the page shows. */
  mood?: string;
  /** A mood that goes before that of the content. */
  atmosphere?: string;
}

/** One work, person or offer on a page of its own, in the column of the site. */
export function DetailFrame({
  children,
  active = 'home',
  pageClassName = '',
  mood = 'GRAPHITE',
  atmosphere,
}: DetailFrameProps) {
  const key = atmosphere || CONTENT_MOODS[mood] || 'GRAPHITE';
  const { background } = pageMood(key) ?? PAGE_MOODS.GRAPHITE;
  // Seen where the shell has no field of its own to show through.
  const field = { background, backgroundSize: '100% 100%' };

  // A work's page scrolls in place of the window, and the keys scroll only what has the focus.
  const page = useRef<HTMLElement>(null);
  const scrollsItself = pageClassName === 'official-feed-story-detail-page';
  useEffect(() => {
    if (scrollsItself) page.current?.focus();
  }, [scrollsItself]);

  return (
    <OfficialShell active={active} atmosphere={key} repeatAtmosphere={pageMood(key) !== null}>
      <main
        className={`commerce-band official-home official-story-detail-page official-mobile-detail-page ${pageClassName}`.trim()}
        style={field}
        ref={page}
        tabIndex={scrollsItself ? -1 : undefined}
      >
        <section className="commerce-inner">
          <div className="official-app-detail-frame official-mobile-detail-frame" style={field}>
            {children}
          </div>
        </section>
      </main>
    </OfficialShell>
  );
}
