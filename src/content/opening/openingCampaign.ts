import { countOf, isRecord, recordOf, textOf } from '#core/serverValues.ts';
import type { deviceStorage } from '#platform/storage.ts';
import { isEntrySurfacePath, resolveEntryHomePath } from '#platform/surface.ts';

/** A dated advertisement that the opening shows in place of the brand. */
export interface OpeningCampaign {
  enabled: true;
  kind: 'advertisement';
  id: string;
  version: string;
  imageUrl: string;
  /** The in-app page that a tap opens; "" for none. */
  target: string;
  alt: string;
  startsAt: string;
  endsAt: string;
  durationMs: number;
  dailyLimit: number;
}

/** Raised when the opening leaves; the overlay then covers the seam to the next page. */
export const OPENING_EXIT_EVENT = 'brisel-opening-exit';

export interface OpeningExit {
  from: string;
  campaign: OpeningCampaign | null;
}

declare global {
  interface WindowEventMap {
    [OPENING_EXIT_EVENT]: CustomEvent<OpeningExit>;
  }
}

type CampaignStorage = typeof deviceStorage;

const CAMPAIGN_KEY = 'brisel-opening-campaign-v1';
const CAMPAIGN_ID = /^[A-Za-z0-9._-]{1,100}$/;
const DETAIL_PAGE =
  /^\/(?:stories|story|creators|products|catalog|travel|habitats|performances)\/([\w%.-]+)(?:\?[^#]*)?$/;
/** Browsers read these as "here" and "up", also when encoded: such a target would lead back to the opening. */
const DOT_SEGMENT = /^(?:\.|%2e){1,2}$/i;

const clamp = (value: number, low: number, high: number) => Math.min(Math.max(value, low), high);

function secureAddress(value: unknown): string | null {
  try {
    const url = new URL(textOf(value));
    return url.protocol === 'https:' && !url.username && !url.password ? url.href : null;
  } catch {
    return null;
  }
}

function detailPage(target: unknown): string {
  const key = typeof target === 'string' && target.match(DETAIL_PAGE)?.[1];
  return key && !DOT_SEGMENT.test(key) ? String(target) : '';
}

export function validateOpeningCampaign(sent: unknown, now = Date.now()): OpeningCampaign | null {
  if (!isRecord(sent) || sent.enabled !== true || sent.kind !== 'advertisement') return null;

  const startsAt = textOf(sent.startsAt);
  const endsAt = textOf(sent.endsAt);
  if (!(Date.parse(startsAt) <= now && now < Date.parse(endsAt))) return null;

  const imageUrl = secureAddress(sent.imageUrl);
  const id = textOf(sent.id).trim();
  if (!imageUrl || !CAMPAIGN_ID.test(id)) return null;

  return {
    enabled: true,
    kind: 'advertisement',
    id,
    version: textOf(sent.version || '1'),
    imageUrl,
    target: detailPage(sent.target),
    alt: (textOf(sent.alt) || '开屏广告').slice(0, 100),
    startsAt,
    endsAt,
    durationMs: clamp(Number(textOf(sent.durationMs)) || 3000, 1800, 5000),
    dailyLimit: clamp(Number(textOf(sent.dailyLimit)) || 1, 1, 5),
  };
}

const counterKey = (campaign: OpeningCampaign) => `${CAMPAIGN_KEY}:${campaign.id}`;

function showsToday(storage: CampaignStorage, campaign: OpeningCampaign, today: string): number {
  const stored = storage.readJson(counterKey(campaign));
  // A counter that can't be read may hide any number of shows.
  if (stored === null && storage.read(counterKey(campaign))) return Infinity;
  const counter = recordOf(stored);
  return counter.day === today ? countOf(counter.count) : 0;
}

/** The day turns at midnight UTC. */
const dayOf = (now: number) => new Date(now).toISOString().slice(0, 10);

/** The stored campaign, if it may show now. */
export function readOpeningCampaign(storage: CampaignStorage, now = Date.now()): OpeningCampaign | null {
  const campaign = validateOpeningCampaign(storage.readJson(CAMPAIGN_KEY), now);
  return campaign && showsToday(storage, campaign, dayOf(now)) < campaign.dailyLimit ? campaign : null;
}

export function recordOpeningShow(storage: CampaignStorage, campaign: OpeningCampaign, now = Date.now()): void {
  const day = dayOf(now);
  storage.writeJson(counterKey(campaign), { day, count: showsToday(storage, campaign, day) + 1 });
}

/** Fetches the campaign of the next opening, and its picture with it, so that it draws at once then. */
export async function refreshOpeningCampaign(
  address: string,
  storage: CampaignStorage,
  signal: AbortSignal,
  now?: number,
): Promise<void> {
  const reply = await fetch(address, { credentials: 'omit', cache: 'no-store', signal });
  if (!reply.ok) return;
  const campaign = validateOpeningCampaign(await reply.json(), now);
  if (!campaign) {
    storage.write(CAMPAIGN_KEY, null);
    return;
  }
  const picture = await fetch(campaign.imageUrl, { credentials: 'omit', cache: 'reload', signal });
  if (!picture.ok || !/^image\//i.test(picture.headers.get('Content-Type') ?? '')) return;
  // Only a picture that has arrived whole is in the browser's cache.
  await picture.blob();
  storage.writeJson(CAMPAIGN_KEY, campaign);
}

/** Where the opening leads: to the page asked for in `introTarget` if that is one of ours, else home. */
export function openingExitPath({ search, origin }: Pick<Location, 'search' | 'origin'>): string {
  const query = new URLSearchParams(search);
  const wished = query.get('introTarget')?.trim();
  query.delete('introTarget');
  query.set('intro', 'done');
  if (query.has('mobile')) query.set('mobile', '1');

  const target = entryPage(wished || resolveEntryHomePath(), origin) ?? new URL(resolveEntryHomePath(), origin);
  for (const [name, value] of query) target.searchParams.set(name, value);
  return target.pathname + target.search + target.hash;
}

function entryPage(address: string, origin: string): URL | null {
  try {
    const url = new URL(address, origin);
    return url.origin === origin && isEntrySurfacePath(url.pathname) ? url : null;
  } catch {
    return null;
  }
}
