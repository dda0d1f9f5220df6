import { CardPreview, type MediaEventType, type PreviewSound } from './cardPreview.ts';
import {
  chooseActiveCard,
  isInPosterWindow,
  isInPreloadWindow,
  isOutOfReach,
  isPosterUrgent,
  type Pace,
  paceAfter,
  type ScrollDirection,
  STILL_STEP,
} from './previewRules.ts';

const STALL_MS = 4200;
const KICK_MS = { afterData: 90, whenReady: 280, whenWaiting: 760, afterReturn: 360 };
/** A moving card whose look is less than this behind its place looks right. */
const UNSEEN_LAG = 0.06;
const SIGHT_MARGINS = '14% 0px 18% 0px';
const SIGHT_THRESHOLDS = [0, 0.15, 0.24, 0.38, 0.46, 0.6, 0.75, 0.9, 1];

interface PreviewOptions {
  /** Holds the cards; they are read once, in their order. */
  column: HTMLElement;
  /** Something lies over the feed: the cards keep their looks, nothing plays. */
  isCovered: boolean;
  sound: PreviewSound;
}

/**
 * Plays the card in the middle of the screen and keeps its neighbours ready. It works on the cards' own
 * elements, so that scrolling never renders the column anew, and does everything in one animation frame:
 * first it reads, then it writes.
 */
export class PreviewPlaybackController {
  readonly #cards: readonly CardPreview[];
  readonly #isCovered: boolean;
  readonly #sound: PreviewSound;
  readonly #listening = new AbortController();
  readonly #posters = new Map<string, HTMLImageElement>();
  readonly #sight: IntersectionObserver | null;
  readonly #size: ResizeObserver | null;

  #activeIndex = -1;
  #direction: ScrollDirection = 'down';
  #scrollTop = window.scrollY;
  #pace: Pace = 'calm';
  #isStopped = false;
  #isMeasured = false;
  /** What the cards were last told to prepare. */
  #arrangement = '';
  #frame = 0;
  #stallTimer = 0;
  #kickTimer = 0;
  /** Cards that can give their video back, then neighbours that still need one, the nearest first. */
  #chores: CardPreview[] = [];

  constructor({ column, isCovered, sound }: PreviewOptions) {
    this.#isCovered = isCovered;
    this.#sound = sound;
    this.#cards = [...column.querySelectorAll<HTMLElement>('.feed-video-card')].map(
      (element) => new CardPreview(element, (card, type) => this.#hear(card, type)),
    );
    this.#sight = this.#observeSight();
    this.#size = this.#observeSize(column);
    if (this.#cards.length === 0) return;

    const marked = this.#cards.findIndex(({ element }) => element.dataset.active === 'true');
    this.#activeIndex = Math.max(0, marked);
    this.#cards.forEach((card, index) => {
      card.markActive(index === this.#activeIndex);
    });
    this.#listen();
    this.#followFocus();
    this.#schedule();
  }

  dispose(): void {
    this.#listening.abort();
    this.#sight?.disconnect();
    this.#size?.disconnect();
    cancelAnimationFrame(this.#frame);
    this.#clearTimers();
    for (const card of this.#cards) card.release();
    // Once the feed was left, not as soon as a tab was pressed, after which people may stay: the next screen needs the
    // network for itself.
    const covers = this.#cards.flatMap(({ element }) => [...element.querySelectorAll('img')]);
    for (const cover of [...covers, ...this.#posters.values()]) {
      if (!cover.isConnected && !cover.complete) cover.removeAttribute('src');
    }
  }

  // What it reacts to

  #listen(): void {
    const { signal } = this.#listening;
    const schedule = () => this.#schedule();
    const measureAnew = () => this.#measureAnew();
    const stop = () => {
      this.#isStopped = true;
      this.#silenceAll();
    };
    window.addEventListener('scroll', schedule, { signal, passive: true });
    window.addEventListener('resize', measureAnew, { signal, passive: true });
    window.addEventListener('orientationchange', measureAnew, { signal, passive: true });
    window.addEventListener('brisel-feed-stop-media', stop, { signal });
    window.addEventListener('pagehide', stop, { signal });
    document.addEventListener('visibilitychange', () => this.#followVisibility(), { signal });
    // A finger counts for the browser only once it is lifted.
    for (const press of ['pointerdown', 'touchstart', 'pointerup']) {
      document.addEventListener(press, () => this.#unlockSound(), { signal, capture: true, passive: true });
    }
  }

  #observeSight(): IntersectionObserver | null {
    if (typeof IntersectionObserver === 'undefined') return null;
    const cardOf = new Map<Element, CardPreview>(this.#cards.map((card) => [card.element, card]));
    const observer = new IntersectionObserver(
      (reports) => {
        for (const { target, intersectionRatio } of reports) {
          const card = cardOf.get(target);
          if (card) card.reportedVisibility = intersectionRatio;
        }
        this.#schedule();
      },
      { rootMargin: SIGHT_MARGINS, threshold: SIGHT_THRESHOLDS },
    );
    for (const { element } of this.#cards) observer.observe(element);
    return observer;
  }

  #observeSize(column: HTMLElement): ResizeObserver | null {
    if (typeof ResizeObserver === 'undefined') return null;
    const observer = new ResizeObserver(() => this.#measureAnew());
    observer.observe(column);
    return observer;
  }

  #measureAnew(): void {
    this.#isMeasured = false;
    this.#schedule();
  }

  #followVisibility(): void {
    if (document.hidden) {
      this.#silenceAll();
      return;
    }
    this.#isStopped = false;
    this.#schedule();
    this.#kickAfter(KICK_MS.afterReturn);
  }

  #unlockSound(): void {
    const wasAudible = this.#sound.isUnlocked && !this.#sound.isRefused;
    this.#sound.isUnlocked = true;
    // Trying again without the browser's leave would only interrupt the picture.
    if (navigator.userActivation?.hasBeenActive !== false) this.#sound.isRefused = false;
    if (!wasAudible) this.#playActive();
  }

  // One frame: read, choose, write

  #schedule(): void {
    this.#frame ||= requestAnimationFrame(() => {
      this.#frame = 0;
      this.#followFocus();
      const mayStart = this.#pace === 'calm' || (this.#pace === 'gliding' && this.#active?.hasFrame);
      if (mayStart && this.#isActiveWaiting()) this.#playActive();
      if (this.#pace === 'calm' && !this.#arrangeCards()) this.#doNextChore();
      if (this.#pace !== 'calm' || this.#chores.length > 0) this.#schedule();
    });
  }

  /** Follows the scroll position, gives every card its looks and makes the one in the middle active. */
  #followFocus(): void {
    const { scrollY, innerHeight } = window;
    if (!this.#isMeasured) {
      for (const card of this.#cards) card.measure(scrollY);
      this.#isMeasured = true;
    }
    const step = Math.abs(scrollY - this.#scrollTop);
    this.#pace = paceAfter(this.#pace, step);
    if (step > STILL_STEP) {
      this.#direction = scrollY > this.#scrollTop ? 'down' : 'up';
      this.#scrollTop = scrollY;
    }
    if (this.#pace === 'calm') this.#showAll(scrollY, innerHeight);
    else this.#showMostLagging(scrollY, innerHeight);

    // Cards that only fly by never become active.
    if (this.#pace === 'flying') {
      if (this.#active?.focus.progress === 0) this.#active.silence();
      return;
    }
    const focuses = this.#cards.map(({ focus }) => focus);
    const chosen = chooseActiveCard(focuses, this.#activeIndex);
    if (chosen !== this.#activeIndex) this.#switchTo(chosen);
  }

  #showAll(scrollTop: number, windowHeight: number): void {
    for (const card of this.#cards) {
      card.followScroll(scrollTop, windowHeight);
      card.showLook();
      card.markFocus();
    }
  }

  /** In a flick the eye can't follow: each frame restyles only the card that needs it most. */
  #showMostLagging(scrollTop: number, windowHeight: number): void {
    let due: CardPreview | undefined;
    let largestLag = UNSEEN_LAG;
    for (const card of this.#cards) {
      const lag = card.followScroll(scrollTop, windowHeight);
      if (lag > largestLag) [due, largestLag] = [card, lag];
    }
    due?.showLook();
  }

  #switchTo(index: number): void {
    this.#active?.silence();
    this.#active?.markActive(false);
    this.#activeIndex = index;
    this.#active?.markActive(true);
    this.#active?.rewind();
    this.#clearTimers();
  }

  /** Tells each card what to prepare; false when nothing has changed since the last time. */
  #arrangeCards(): boolean {
    const isResting = this.#isResting;
    const arrangement = `${this.#activeIndex} ${this.#direction} ${isResting}`;
    if (arrangement === this.#arrangement) return false;
    this.#arrangement = arrangement;

    const releases: CardPreview[] = [];
    const loads: { card: CardPreview; distance: number }[] = [];
    this.#cards.forEach((card, index) => {
      const offset = index - this.#activeIndex;
      const isPosterNear = isInPosterWindow(offset, this.#direction);
      const canPlay = card.sources.length > 0;
      card.mark('data-feed-preload-mode', preloadMode(offset, canPlay, isPosterNear));
      card.mark('data-feed-poster-prefetch', String(isPosterNear));
      if (isPosterNear || isInPreloadWindow(offset)) {
        card.warmPoster(isPosterUrgent(offset, this.#direction) ? 'high' : 'low', this.#posters);
      }
      if (offset === 0) return;
      card.silence();
      if (card.video && isOutOfReach(offset, this.#direction)) releases.push(card);
      if (!card.video && canPlay && isInPreloadWindow(offset) && !isResting) {
        loads.push({ card, distance: Math.abs(offset) });
      }
    });
    // One flick after another leaves time for a few chores each: with the loads ahead, films would pile up.
    loads.sort((a, b) => a.distance - b.distance);
    this.#chores = [...releases, ...loads.map(({ card }) => card)];
    return true;
  }

  /** Making and releasing a video takes a while, so that a frame does at most one of them. */
  #doNextChore(): void {
    const card = this.#chores.shift();
    if (!card) return;
    if (card.video) card.release();
    else card.load();
  }

  // Playing

  get #active(): CardPreview | undefined {
    return this.#cards[this.#activeIndex];
  }

  get #isResting(): boolean {
    return this.#isStopped || this.#isCovered || document.hidden;
  }

  #mayPlay(card: CardPreview | undefined): card is CardPreview {
    return card !== undefined && card === this.#active && card.sources.length > 0 && !this.#isResting;
  }

  #isActiveWaiting(): boolean {
    const card = this.#active;
    return this.#mayPlay(card) && !card.isComplete && card.video?.paused !== false;
  }

  #playActive(): void {
    const card = this.#active;
    if (!this.#mayPlay(card)) return;
    const isNew = card.load();
    if (!isNew && card.video?.error) {
      this.#fallBack(card);
      return;
    }
    if (card.hasFrame) this.#clearStall();
    else this.#awaitFrame(card);
    card.enforceWindow();
    this.#start(card);
    this.#kickAfter(card.hasFrame ? KICK_MS.whenReady : KICK_MS.whenWaiting);
  }

  async #start(card: CardPreview): Promise<void> {
    const { video } = card;
    if (!video?.isConnected || !this.#mayPlay(card) || card.isComplete || card.isOnLoan) return;
    card.applySound(this.#sound);
    video.autoplay = true;
    try {
      await video.play();
    } catch (refusal) {
      const isRefused = refusal instanceof DOMException && refusal.name === 'NotAllowedError';
      if (!isRefused || !this.#mayPlay(card) || card.isOnLoan) return;
      this.#sound.isRefused = true;
      card.applySound(this.#sound);
      video.play().catch(() => undefined);
    }
  }

  #hear(card: CardPreview, type: MediaEventType): void {
    const canGoOn = this.#mayPlay(card) && !card.isComplete;
    if (type === 'loadedmetadata') card.seekToStart();
    if (type === 'loadeddata' || type === 'canplay' || type === 'playing') {
      card.markReady(true);
      if (card === this.#active) this.#clearStall();
    }
    if (type === 'loadeddata' && canGoOn) this.#kickAfter(KICK_MS.afterData);
    if (type === 'canplay' && canGoOn) {
      card.enforceWindow();
      this.#start(card);
    }
    if (type === 'timeupdate' && canGoOn) card.enforceWindow();
    if (type === 'ended') card.complete();
    if (type === 'error' && card === this.#active) this.#fallBack(card);
  }

  #fallBack(card: CardPreview): void {
    this.#clearStall();
    if (card.fallBack()) this.#playActive();
    else card.markReady(false);
  }

  #silenceAll(): void {
    this.#clearTimers();
    for (const card of this.#cards) card.silence();
  }

  // Patience

  /** A preview that shows no frame in time gives way to its next address. */
  #awaitFrame(card: CardPreview): void {
    this.#stallTimer ||= window.setTimeout(() => {
      this.#stallTimer = 0;
      if (this.#mayPlay(card) && !card.hasFrame) this.#fallBack(card);
    }, STALL_MS);
  }

  /** Some browsers forget to go on after a seek or a return; a nudge costs nothing. */
  #kickAfter(delay: number): void {
    window.clearTimeout(this.#kickTimer);
    this.#kickTimer = window.setTimeout(() => {
      const card = this.#active;
      if (!this.#mayPlay(card) || card.isComplete || card.isOnLoan) return;
      card.enforceWindow();
      if (card.video?.paused) this.#start(card);
      if (!card.hasFrame) this.#awaitFrame(card);
    }, delay);
  }

  #clearStall(): void {
    window.clearTimeout(this.#stallTimer);
    this.#stallTimer = 0;
  }

  #clearTimers(): void {
    this.#clearStall();
    window.clearTimeout(this.#kickTimer);
  }
}

function preloadMode(offset: number, canPlay: boolean, isPosterNear: boolean): string {
  if (offset === 0 && canPlay) return 'active';
  if (isInPreloadWindow(offset)) return 'poster+next';
  return isPosterNear ? 'poster' : 'none';
}
