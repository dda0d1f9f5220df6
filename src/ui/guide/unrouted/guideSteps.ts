/*
 * Holds the guide's steps and decides which one a surface shows. Progress is a single string per
 * surface: the id of the step still to be tapped, or `GUIDE_DONE`. `readGuideProgress` supplies
 * it, `guideStepToShow` turns it into a step, and after a tap the caller stores that step's
 * `next`. Step ids thus live on in device storage, and renaming one sends those who had stopped
 * there back to the surface's first step.
 */
import { deviceStorage } from '#platform/storage.ts';
import type { GuideSurface } from '#ui/guide/FirstLaunchGuideOverlay.tsx';

export interface GuideStep {
  id: string;
  surface: GuideSurface;
  /** The `data-onboarding-target` of the element it speaks of. */
  target: string;
  asset: string;
  /**
   * The id of the following step, or `GUIDE_DONE` after the last; it is stored as progress just as
   * it is.
   */
  next: string;
  /** The point of the picture, in its own frame, that is laid on the target's centre. */
  anchor: readonly [x: number, y: number];
  /**
   * Selects the row of `REACH` in guideGeometry.ts, so a new kind needs a row there too.
   */
  hitArea: 'bottom' | 'top' | 'focus' | 'author' | 'profile-tabs';
}

export const GUIDE_DONE = 'done';

type StepRow = Pick<GuideStep, 'id' | 'target' | 'anchor' | 'hitArea'>;

/**
 * Row order is tour order: feed-map gets "feed-map.svg" and leads to feed-filter, while
 * feed-video, the last of its tour, leads to `GUIDE_DONE`.
 */
const tour = (surface: GuideSurface, rows: StepRow[]): GuideStep[] =>
  rows.map((row, index) => ({ ...row, surface, asset: `${row.id}.svg`, next: rows[index + 1]?.id ?? GUIDE_DONE }));

/** The pictures are drawn to these anchors by tools/art/guide.mjs. */
export const GUIDE_STEPS: readonly GuideStep[] = [
  ...tour('feed', [
    { id: 'feed-map', target: 'feed-map', anchor: [195, 760], hitArea: 'bottom' },
    { id: 'feed-filter', target: 'feed-filter', anchor: [328, 118], hitArea: 'top' },
    { id: 'feed-video', target: 'feed-video', anchor: [195, 330], hitArea: 'focus' },
  ]),
  ...tour('video-detail', [
    { id: 'video-author-card', target: 'video-author-card', anchor: [195, 350], hitArea: 'author' },
  ]),
  ...tour('profile', [
    { id: 'profile-travel', target: 'profile-tab-tours', anchor: [151, 580], hitArea: 'profile-tabs' },
    { id: 'profile-performance', target: 'profile-tab-performances', anchor: [239, 580], hitArea: 'profile-tabs' },
    { id: 'profile-goods', target: 'profile-tab-goods', anchor: [331, 580], hitArea: 'profile-tabs' },
  ]),
];

/**
 * Each surface keeps its own progress. Under a changed key nothing is found at first, so that tour
 * starts again.
 */
const PROGRESS_KEYS: Record<GuideSurface, string> = {
  feed: 'brisel.guide.feed.v2',
  'video-detail': 'brisel.guide.videoDetail.v2',
  profile: 'brisel.guide.author.v2',
};

const firstStepId = (surface: GuideSurface) => GUIDE_STEPS.find((step) => step.surface === surface)?.id ?? GUIDE_DONE;

/**
 * Passes on the result of the write, by which `readGuideProgress` tells whether progress can be
 * kept.
 */
export const storeGuideProgress = (surface: GuideSurface, id: string) =>
  deviceStorage.write(PROGRESS_KEYS[surface], id);

/** Where progress can't be kept the guide counts as seen, or it would greet every visit. */
export function readGuideProgress(surface: GuideSurface): string {
  const stored = deviceStorage.read(PROGRESS_KEYS[surface]);
  if (stored) return stored;
  const first = firstStepId(surface);
  // Reading for the first time also writes: storing the first step is the test of whether storage
  // works.
  return storeGuideProgress(surface, first) ? first : GUIDE_DONE;
}

export function guideStepToShow(surface: GuideSurface, progress: string): GuideStep | undefined {
  if (progress === GUIDE_DONE) return undefined;
  const step = GUIDE_STEPS.find(({ id }) => id === progress);
  // The second call gets an existing id or `GUIDE_DONE`, so it goes no deeper.
  if (!step) return guideStepToShow(surface, firstStepId(surface));
  return step.surface === surface ? step : undefined;
}

const RESTART_WORDS = ['1', 'true', 'reset', 'replay'];

/**
 * A Map and not a plain object, so that a word like "constructor" finds no inherited property.
 */
const STEP_NICKNAMES = new Map([
  ['feed', 'feed-map'],
  ['filter', 'feed-filter'],
  ['video', 'feed-video'],
  ['author', 'video-author-card'],
  ['author-card', 'video-author-card'],
  ['profile', 'profile-travel'],
  ['travel', 'profile-travel'],
  ['performance', 'profile-performance'],
  ['goods', 'profile-goods'],
]);

/** The step that an address asks to see again, as in "?guide=filter". */
export function guideReplayStep(surface: GuideSurface, search: string): string | undefined {
  const query = new URLSearchParams(search);
  // With `||` an empty "guide" still lets "onboarding" speak.
  const wish = (query.get('guide') || query.get('onboarding') || '').trim().toLowerCase();
  if (RESTART_WORDS.includes(wish)) return firstStepId(surface);
  // The step found may belong to another surface; `guideStepToShow` then returns none.
  return STEP_NICKNAMES.get(wish) ?? GUIDE_STEPS.find(({ id }) => id === wish)?.id;
}
