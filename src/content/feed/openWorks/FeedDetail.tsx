import { Suspense, useEffect, useState } from 'react';
import { useAfterFirstPicture } from '#core/firstPicture.ts';
import { lazyScreen } from '#core/lazyScreen.tsx';
import type { WorkKind } from '#records/work/loadPublicContent.ts';
import { DirectStatus } from './DirectStatus.tsx';
import type { FeedDetailOptions, FeedDetailState } from './useFeedDetail.ts';

export const OpenWorks = lazyScreen(() => import('./OpenWorks.tsx'), 'OpenWorks');

/** The open video or picture story, laid over the feed, or the notice that stands in for it. */
export function FeedDetail({ detail, ...options }: FeedDetailOptions & { detail: FeedDetailState }) {
  const { awaited } = detail;
  const openKind = (['video', 'story'] as const).find((kind) => detail[kind].work);
  const wayBack = (kind: WorkKind) => (options.managedDetailPlayback ? () => detail.close(kind) : undefined);
  const notice = (kind: WorkKind) => <DirectStatus status="loading" onBack={wayBack(kind)} />;

  // The feed neither waits for what shows a work nor fails with it. Once there it stays: a write may still be under way.
  const [wasOpened, setOpened] = useState(false);
  if (openKind && !wasOpened) setOpened(true);
  const isAwaited = awaited !== null;
  useAfterFirstPicture(() => void OpenWorks.preload());
  useEffect(() => {
    if (isAwaited) void OpenWorks.preload();
  }, [isAwaited]);

  return (
    <>
      {awaited && !openKind && <DirectStatus {...awaited} onBack={wayBack('story')} />}
      <Suspense fallback={openKind && notice(openKind)}>
        {wasOpened && <OpenWorks detail={detail} options={options} notice={notice} />}
      </Suspense>
    </>
  );
}
