/*
 * Derives the short facts, pictures and lead text of a show from its normalized view.
 */
import type { PerformanceView } from './performance.ts';

export const showFacts = (show: PerformanceView) =>
  [
    ['时间', show.scheduleLabel],
    ['地点', show.locationLabel],
    ['时长', show.durationLabel],
    ['席位', show.capacityLabel],
  ] as const;

export const galleryImagesOf = ({ galleryFrames }: PerformanceView) =>
  galleryFrames.map(({ image }) => image).filter(Boolean);

/**
 * The result is undefined when there is neither an img nor a gallery image.
 */
export const coverOf = (show: PerformanceView) => show.img || galleryImagesOf(show)[0];

export const leadOf = (show: PerformanceView) => show.heroSubtitle || show.cardIntro;
