import { type RefObject, useEffect, useRef } from 'react';
import type { FeedSlot } from '#records/work/contentItem.ts';
import type { PreviewSound } from './cardPreview.ts';
import { PreviewPlaybackController } from './previewController.ts';

interface CardPreviewsOptions {
  column: RefObject<HTMLElement | null>;
  slots: readonly FeedSlot[];
  isCovered: boolean;
  managedDetailPlayback: boolean;
}

export function useCardPreviews({ column, slots, isCovered, managedDetailPlayback }: CardPreviewsOptions) {
  const sound = useRef<PreviewSound>({ isUnlocked: false, isRefused: false });

  // The controller reads the cards of these slots once.
  useEffect(() => {
    if (!column.current) return;
    const controller = new PreviewPlaybackController({
      column: column.current,
      isCovered,
      sound: sound.current,
    });
    return () => controller.dispose();
  }, [column, slots, isCovered, managedDetailPlayback]);
}
