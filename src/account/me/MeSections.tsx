/*
 * Draws the opened section: a heading on the web site, the tabs where there is more than one, and
 * the list that `me.section` names. All data and the tab change come from `me`; nothing is loaded
 * here. An operator at headquarters gets a notice instead of any list.
 */
import { useEffect, useRef } from 'react';
import { Link, useLocation } from 'react-router';
import { PageStatus } from '#ui/page/PageStatus.tsx';
import { PageTabs } from '#ui/tabs/PageTabs.tsx';
import { FavoritesSection } from './favorites/FavoritesSection.tsx';
import { FollowersSection, FollowsSection } from './people/PeopleSections.tsx';
import { parseSectionQuery } from './sections.ts';
import type { Me } from './useMe.ts';
import { WorksSection } from './works/WorksSection.tsx';
import './meSections.css';

/** The tabs, and the list of the one that is shown. */
export function MeSections({ me }: { me: Me }) {
  const { layout, viewer, tabs, section } = me;
  const block = useRef<HTMLDivElement>(null);
  const asksForWorks = parseSectionQuery(useLocation().search) === 'works';

  // Follows the address and not `section`, so only a link that asks for the works scrolls. The
  // scroll waits for the next frame and is cancelled if the page goes first. The dependency is a
  // boolean: other changes of the query don't scroll again, but leaving the works and returning
  // does. `block` is empty when the notice is shown, hence the `?.`.
  useEffect(() => {
    if (!asksForWorks) return;
    const frame = requestAnimationFrame(() => block.current?.scrollIntoView({ block: 'start' }));
    return () => cancelAnimationFrame(frame);
  }, [asksForWorks]);

  // The entries that lead here are everyone's.
  if (viewer.isHqOperator) return <PageStatus kind="empty" text="总部运营账号没有个人收藏与专题。" />;
  return (
    <div ref={block} id="me-content-status" className="me-sections">
      {layout === 'web' && (
        <div className="me-sections-heading">
          <p className="paper-eyebrow">
            <Link to="/guest/me">个人中心</Link> / {section.label}
          </p>
          <h1>{section.title}</h1>
        </div>
      )}
      {tabs.length > 1 && <PageTabs label="个人内容" tabs={tabs} active={section.id} onChoose={me.onChangeSocialTab} />}
      {section.id === 'favorites' && <FavoritesSection favorites={me.favorites} layout={layout} />}
      {section.id === 'works' && <WorksSection works={me.works} viewer={viewer} layout={layout} />}
      {section.id === 'follows' && <FollowsSection people={me.people} layout={layout} />}
      {section.id === 'followers' && <FollowersSection people={me.people} layout={layout} />}
    </div>
  );
}
