import { setting } from '../../platform/buildSettings.ts';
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
export const LEGACY_POSTERLESS_TITLES: readonly string[] = setting('POSTERLESS_TITLES')
  .split(',')
  .map((title) => title.trim())
  .filter(Boolean);

function isPlaceholderPhoto(url: string): boolean {
  const host = setting('PLACEHOLDER_IMAGE_HOST').trim().toLowerCase();
  return host !== '' && [`http://${host}/`, `https://${host}/`].some((start) => url.toLowerCase().startsWith(start));
}

/** True when a card has to wait for the video's first frame. */
export function lacksRealPoster(item: ContentItem): boolean {
  if (isImageStory(item)) return false;
  const poster = posterUrl(item);
  if (!poster) return firstPlayableUrl(item) !== '';
  return LEGACY_POSTERLESS_TITLES.includes(item.title?.trim() ?? '') || isPlaceholderPhoto(poster);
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
  const twoDigits = (value: number) => String(value).padStart(2, '0');
  const hours = Math.floor(whole / 3600);
  const minutes = Math.floor(whole / 60) % 60;
  const clock = `${twoDigits(minutes)}:${twoDigits(whole % 60)}`;
  return hours > 0 ? `${hours}:${clock}` : clock;
}

// Ethnic labels

/** The ethnic groups of GB 3304, in the order of their codes. */
export const ETHNIC_GROUPS: readonly string[] = [
  '汉族',
  '蒙古族',
  '回族',
  '藏族',
  '维吾尔族',
  '苗族',
  '彝族',
  '壮族',
  '布依族',
  '朝鲜族',
  '满族',
  '侗族',
  '瑶族',
  '白族',
  '土家族',
  '哈尼族',
  '哈萨克族',
  '傣族',
  '黎族',
  '傈僳族',
  '佤族',
  '畲族',
  '高山族',
  '拉祜族',
  '水族',
  '东乡族',
  '纳西族',
  '景颇族',
  '柯尔克孜族',
  '土族',
  '达斡尔族',
  '仫佬族',
  '羌族',
  '布朗族',
  '撒拉族',
  '毛南族',
  '仡佬族',
  '锡伯族',
  '阿昌族',
  '普米族',
  '塔吉克族',
  '怒族',
  '乌孜别克族',
  '俄罗斯族',
  '鄂温克族',
  '德昂族',
  '保安族',
  '裕固族',
  '京族',
  '塔塔尔族',
  '独龙族',
  '鄂伦春族',
  '赫哲族',
  '门巴族',
  '珞巴族',
  '基诺族',
];

export interface EthnicLabels {
  ethnicityLabel?: string | null;
  /** A finer community or place in front of the ethnic group. */
  ethnicCommunityLabel?: string | null;
}

export function normalizeEthnicLabel(text: string | null | undefined, maximumLength = 128): string | null {
  const label = (text ?? '')
    .normalize('NFKC')
    .trim()
    .replace(/[\u00B7\u30FB\u2022\u2219\u22C5\u2027]+/g, '·')
    .replace(/\s+/g, ' ');
  return label.slice(0, maximumLength) || null;
}

export const isKnownEthnicGroup = (text: string | null | undefined): boolean =>
  ETHNIC_GROUPS.includes(normalizeEthnicLabel(text) ?? '');

export function splitEthnicLabels(labels: EthnicLabels): Required<EthnicLabels> {
  let ethnicityLabel = normalizeEthnicLabel(labels.ethnicityLabel);
  let ethnicCommunityLabel = normalizeEthnicLabel(labels.ethnicCommunityLabel);
  if (!ethnicCommunityLabel && ethnicityLabel) {
    const parts = ethnicityLabel
      .split('·')
      .map((part) => part.trim())
      .filter(Boolean);
    if (parts.length > 1) {
      ethnicityLabel = parts.pop() ?? null;
      ethnicCommunityLabel = parts.join('·');
    }
  }
  const ending = `·${ethnicityLabel}`;
  if (ethnicCommunityLabel === ethnicityLabel) ethnicCommunityLabel = null;
  else if (ethnicityLabel && ethnicCommunityLabel?.endsWith(ending)) {
    ethnicCommunityLabel = normalizeEthnicLabel(ethnicCommunityLabel.slice(0, -ending.length));
  }
  return { ethnicityLabel, ethnicCommunityLabel };
}

export function formatEthnicLabel(labels: EthnicLabels): string | null {
  const { ethnicityLabel, ethnicCommunityLabel } = splitEthnicLabels(labels);
  return [ethnicCommunityLabel, ethnicityLabel].filter(Boolean).join('·') || null;
}

export const authorEthnicLabel = (item: ContentItem): string =>
  formatEthnicLabel({
    ethnicityLabel: item.authorEthnicityLabel || item.ethnicityLabel,
    ethnicCommunityLabel: item.authorEthnicCommunityLabel || item.ethnicCommunityLabel,
  }) ?? '';
