import { Play } from 'lucide-react';
import { dotted } from '#core/texts.ts';
import type { CreationsProps } from '#people/profileParts.ts';
import { arrangeWorkGrid, mergeWorks } from '#people/works/creatorWorks.ts';
import { contentTitle } from '#records/work/contentDisplay.ts';
import { WorkPreviewTile } from './WorkPreviewTile.tsx';
import './creatorCreations.css';

/** Of films that only their author sees here. */
const STANDINGS = new Map([
  ['FROZEN', '待审核'],
  ['REJECTED', '已驳回'],
]);

/** Four works fill two rows: a tall one at each side, two above one another between them. */
function gridRowOf(index: number): string {
  const slot = index % 4;
  return `${Math.floor(index / 4) * 2 + (slot === 2 ? 2 : 1)} / span ${slot === 0 || slot === 3 ? 2 : 1}`;
}

export function CreatorCreations({ onOpenTheater, onOpenStory, ...lists }: CreationsProps) {
  const works = arrangeWorkGrid(mergeWorks(lists));
  return (
    <section className="creator-creations">
      <header>
        <h2>专题回廊</h2>
        <p>带你走近这里</p>
      </header>
      {works.length === 0 && <p className="paper-status">还没有公开的作品。</p>}
      <div className="creator-work-grid">
        {works.map((work, index) => {
          const title = dotted(STANDINGS.get(work.item.status ?? ''), contentTitle(work.item));
          const isStory = work.kind === 'story';
          return (
            <button
              key={work.item.id}
              type="button"
              className={`creator-work creator-work-slot-${index % 4}`}
              style={{ '--row': gridRowOf(index) }}
              aria-label={`${isStory ? '阅读' : '观看'}：${title || '作品'}`}
              onClick={() => (isStory ? onOpenStory : onOpenTheater)(work.item)}
            >
              <WorkPreviewTile work={work} eager={index === 0} />
              <span className="creator-work-title">{title || '未命名作品'}</span>
              {/* A mark, not part of the button's words: those have to be contained in its spoken name. */}
              <span className="creator-work-kind" aria-hidden="true" data-kind={isStory ? '图文' : undefined}>
                {!isStory && <Play size={11} fill="currentColor" />}
              </span>
            </button>
          );
        })}
      </div>
    </section>
  );
}
