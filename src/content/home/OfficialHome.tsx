import { useEffect, useMemo, useRef } from 'react';
import { Link, useLocation, useNavigate } from 'react-router';
import type { ContentItem } from '#records/work/contentItem.ts';
import { OfficialShell } from '#site/shell/OfficialShell.tsx';
import { buildHomeCreatorCards, buildHomeRail, hasHomeOpening, selectedHomeItem } from './home.ts';
import { HomeStage } from './stage/HomeStage.tsx';
import { HomeCreatorsStrip } from './strips/HomeCreatorsStrip.tsx';
import { HomeFilmstrip } from './strips/HomeFilmstrip.tsx';
import { type PublicHomeData, usePublicHomeData } from './usePublicHomeData.ts';
import './officialHome.css';

export function OfficialHomePage() {
  return <OfficialHomeView home={usePublicHomeData()} />;
}

function OfficialHomeView({ home }: { home: PublicHomeData }) {
  const { error, feedItems, isComplete, creatorProfiles, reload } = home;
  const contentId = useContentId();
  const people = useMemo(() => buildHomeCreatorCards(feedItems, creatorProfiles), [feedItems, creatorProfiles]);
  const loading = home.loading || !(error || isComplete || hasHomeOpening(feedItems, contentId));
  const isReady = !loading && !error;

  return (
    <OfficialShell active="home" atmosphere="HOME" variant="editorial">
      <main id="home-main">
        <section className="home-showcase" aria-label="首页内容">
          {loading && (
            <div className="home-notice" role="status">
              <p>正在加载内容…</p>
            </div>
          )}
          {error && (
            <div className="home-notice" role="alert">
              <h1>{error}</h1>
              <button type="button" onClick={reload}>
                重新加载
              </button>
            </div>
          )}
          {isReady && <Showcase works={feedItems} />}
        </section>
        {isReady && <HomeCreatorsStrip cards={people} />}
      </main>
    </OfficialShell>
  );
}

function Showcase({ works }: { works: readonly ContentItem[] }) {
  const shown = useRef<ContentItem[]>([]);
  const rail = useMemo(() => {
    shown.current = buildHomeRail(works, new Date().toISOString().slice(0, 10), shown.current);
    return shown.current;
  }, [works]);
  const { selected, select } = useSelectedWork(rail);

  if (!selected) {
    return (
      <div className="home-notice">
        <h1>内容正在准备中</h1>
        <p>可以先看看已发布的旅行和物产。</p>
        <Link to="/travel">查看旅行</Link>
      </div>
    );
  }
  return (
    <>
      <HomeStage key={selected.id} work={selected} />
      <HomeFilmstrip works={rail} selected={selected} onSelect={select} />
    </>
  );
}

const useContentId = () => new URLSearchParams(useLocation().search).get('content');

function withContent(search: string, work: ContentItem): string {
  const query = new URLSearchParams(search);
  query.set('content', String(work.id));
  return `?${query}`;
}

/** The selection lives in the address, so that a reload or a shared link opens on the same work. */
function useSelectedWork(rail: readonly ContentItem[]) {
  const { search, hash } = useLocation();
  const navigate = useNavigate();
  const contentId = useContentId();
  const selected = selectedHomeItem(rail, contentId);

  useEffect(() => {
    if (selected && String(selected.id) !== contentId) {
      navigate({ search: withContent(search, selected), hash }, { replace: true });
    }
  }, [selected, contentId, search, hash, navigate]);

  // Without the fragment: whoever turns the filmstrip has left the place that it named.
  const select = (work: ContentItem) => navigate({ search: withContent(search, work) }, { replace: true });
  return { selected, select };
}
