import { type RefObject, useEffect } from 'react';
import { endFirstPictureWait, useIsPastFirstPicture } from '#core/firstPicture.ts';
import type { FeedLoadStatus } from './paging/feedPages.ts';

/** Ends the page's wait once the first card's cover is painted, or has failed, or there is none. True from then on. */
export function useFirstPicture(column: RefObject<HTMLElement | null>, status: FeedLoadStatus): boolean {
  const isPast = useIsPastFirstPicture();
  useEffect(() => {
    if (isPast || status === 'loading') return;
    const cover = column.current?.firstElementChild?.querySelector('img');
    const endAfterPaint = () => requestAnimationFrame(() => setTimeout(endFirstPictureWait));
    Promise.resolve(cover?.decode()).then(endAfterPaint, endAfterPaint);
  }, [column, status, isPast]);
  return isPast;
}
