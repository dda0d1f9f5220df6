import { Play } from 'lucide-react';
import { contentTitle } from '#records/work/contentDisplay.ts';
import type { ContentItem, FeedLists } from '#records/work/contentItem.ts';
import { PlatformMediaImage } from '#ui/pictures/PlatformMediaImage.tsx';
import { type CreatorWork, mergeWorks, workCover } from './creatorWorks.ts';

interface CreatorCreationsProps extends FeedLists {
  onOpenTheater: (video: ContentItem) => void;
  onOpenStory: (story: ContentItem) => void;
}

export function CreatorCreations({ onOpenTheater, onOpenStory, ...lists }: CreatorCreationsProps) {
  const works = mergeWorks(lists);
  return (
    <section className="creator-creations">
      <header>
        <h2>专题回廊</h2>
        <p>带你走近这里</p>
      </header>
      {works.length === 0 ? (
        <p className="creator-empty">还没有公开的作品。</p>
      ) : (
        <ul>
          {works.map((work) => (
            <WorkTile key={work.item.id} work={work} onOpen={work.kind === 'story' ? onOpenStory : onOpenTheater} />
          ))}
        </ul>
      )}
    </section>
  );
}

function WorkTile({ work: { kind, item }, onOpen }: { work: CreatorWork; onOpen: (item: ContentItem) => void }) {
  const title = contentTitle(item);
  const isStory = kind === 'story';
  return (
    <li className="creator-work">
      <button
        type="button"
        aria-label={`${isStory ? '阅读' : '观看'}：${title || '作品'}`}
        onClick={() => onOpen(item)}
      >
        <span className="creator-work-cover">
          <PlatformMediaImage src={workCover(item)} seed={String(item.id)} loading="lazy" />
        </span>
        <span className="creator-work-title">{title || '未命名作品'}</span>
      </button>
      <span className="creator-work-kind">
        {isStory ? '图文' : <Play size={11} fill="currentColor" aria-hidden="true" />}
      </span>
    </li>
  );
}
