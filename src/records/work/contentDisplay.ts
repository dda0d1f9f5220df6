import { piecesOf, twoDigits } from '#core/texts.ts';
import { setting } from '#platform/buildSettings.ts';
import { formatEthnicLabel } from '#records/person/ethnicLabels.ts';
import { isUsableImage } from '#ui/pictures/isUsableImage.ts';
import { type ContentItem, firstPlayableUrl, isImageStory } from './contentItem.ts';

/** The words, pictures and figures that cards and detail views show of an item. */

/** Marks a quoted opening excerpt inside a picture story's text. */
export const QUOTE_MARKER = '【题引摘句】';

// Words

export const contentTitle = (item: ContentItem): string => item.title?.trim() || item.caption?.trim() || '';

export const authorNameOrDefault = (item: ContentItem): string => item.author?.trim() || '这位作者';

/** An item that has a work location, even an empty one, never shows where its author lives. */
export function locationLabel(item: ContentItem): string {
  const ofWork = item.workLocationLabel?.trim() || item.narrativeTerritoryAlias?.trim();
  return ofWork || (item.workLocationLabel === undefined && item.location?.trim()) || '';
}

export const locationLabelOrDefault = (item: ContentItem): string => locationLabel(item) || '在地';

export const authorEthnicLabel = (item: ContentItem): string =>
  formatEthnicLabel({
    ethnicityLabel: item.authorEthnicityLabel || item.ethnicityLabel,
    ethnicCommunityLabel: item.authorEthnicCommunityLabel || item.ethnicCommunityLabel,
  }) ?? '';

export const escapeRegExp = (text: string): string => text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');

// Pictures

export const posterUrl = (item: ContentItem): string =>
  (
    item.poster ||
    item.coverUrl ||
    item.image ||
    item.previewImageUrl ||
    item.thumbnailUrl ||
    item.feedFirstFrameUrl ||
    item.firstFrameUrl ||
    ''
  ).trim();

/** Titles, separated by commas, of early demonstration videos whose stored posters are no real pictures. */
const LEGACY_POSTERLESS_TITLES: readonly string[] = piecesOf(setting('POSTERLESS_TITLES'), ',');

/** True when a card has to wait for the video's first frame. */
export function lacksRealPoster(item: ContentItem): boolean {
  if (isImageStory(item)) return false;
  const poster = posterUrl(item);
  if (!poster) return firstPlayableUrl(item) !== '';
  return LEGACY_POSTERLESS_TITLES.includes(item.title?.trim() ?? '') || !isUsableImage(poster);
}

export function cardAspectRatio({ mediaWidth, mediaHeight }: ContentItem, fallback = '4 / 3'): string {
  const width = Number(mediaWidth);
  const height = Number(mediaHeight);
  if (!(Number.isFinite(width) && Number.isFinite(height) && width > 0 && height > 0)) return fallback;
  return height > width ? '3 / 4' : '4 / 3';
}

// Figures

export function formatCount(count: number | null | undefined): string {
  const value = Number(count) || 0;
  const tenths = (unit: number) => Math.round((value * 10) / unit) / 10;
  if (value >= 100_000) return `${Math.round(value / 10_000)}w`;
  if (value >= 10_000) return `${tenths(10_000)}w`;
  if (value >= 1000) return `${tenths(1000)}k`;
  return String(value);
}

export function formatDuration(seconds: number | null | undefined): string {
  const whole = Math.max(0, Math.floor(Number(seconds) || 0));
  const hours = Math.floor(whole / 3600);
  const minutes = Math.floor(whole / 60) % 60;
  const clock = `${twoDigits(minutes)}:${twoDigits(whole % 60)}`;
  return hours > 0 ? `${hours}:${clock}` : clock;
}
