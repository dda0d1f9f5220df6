/*
 * Renders the chapter tabs as a bar and marks it while it is stuck. An empty element before the
 * bar carries `chapterNavRef`, since it keeps its place in the page while the bar sticks;
 * scrolling and measuring rely on that. The same element is watched to tell when the bar has
 * reached its line.
 */
import { useEffect, useRef, useState } from 'react';
import type { ChapterKey } from '#people/chapters/chapters.ts';
import type { ChapterNavProps } from '#people/profileParts.ts';
import { moveAmongTabs } from './tabKeys.ts';
import './creatorChapterTabs.css';

const ADDITIONS: Partial<Record<ChapterKey, string>> = { tours: '民宿', goods: '文创' };

/**
 * The active tab alone has `tabIndex` 0, so the Tab key enters the row once, and `moveAmongTabs`
 * handles keys from there.
 */
export function CreatorChapterTabs({ chapterNavRef, chapterTabs, activeTab, onSelectTab }: ChapterNavProps) {
  const { bar, isStuck } = useStuck();
  return (
    <>
      <div className="creator-chapter-anchor" ref={chapterNavRef} />
      <nav className={`creator-chapter-tabs${isStuck ? ' is-stuck' : ''}`} aria-label="人物专题章节" ref={bar}>
        <div role="tablist">
          {chapterTabs.map(({ key, label }) => (
            <button
              key={key}
              type="button"
              role="tab"
              id={`creator-tab-${key}`}
              aria-controls={`creator-panel-${key}`}
              aria-selected={key === activeTab}
              tabIndex={key === activeTab ? 0 : -1}
              data-onboarding-target={`profile-tab-${key}`}
              onClick={() => onSelectTab(key)}
              onKeyDown={moveAmongTabs}
            >
              {label}
              {ADDITIONS[key] && <small>{ADDITIONS[key]}</small>}
            </button>
          ))}
        </div>
      </nav>
    </>
  );
}

/** The bar sticks once the anchor before it has passed the line at which it stops. */
function useStuck() {
  const bar = useRef<HTMLElement>(null);
  const [isStuck, setStuck] = useState(false);

  useEffect(() => {
    let observer: IntersectionObserver | undefined;
    function observe() {
      // Depends on the anchor being rendered directly before the bar; an element put between them
      // would be watched instead.
      const anchor = bar.current?.previousElementSibling;
      if (!bar.current || !anchor || !window.IntersectionObserver) return;
      // A `top` of 'auto' parses to NaN and counts as 0. With 56px the margin starts at -56px, so
      // the anchor is out of sight once it rises above that line.
      const top = Math.max(0, Number.parseFloat(getComputedStyle(bar.current).top) || 0);
      // An observer's margin can't be changed afterwards, so a resize drops the old observer and
      // builds one from the current `top`.
      observer?.disconnect();
      // All that lies below the window counts as seen, or a jump from there past the line would go unnoticed.
      observer = new IntersectionObserver((entries) => setStuck(entries.at(-1)?.isIntersecting === false), {
        rootMargin: `-${top}px 0px 1000%`,
      });
      observer.observe(anchor);
    }
    observe();
    window.addEventListener('resize', observe);
    return () => {
      observer?.disconnect();
      window.removeEventListener('resize', observe);
    };
  }, []);

  return { bar, isStuck };
}
