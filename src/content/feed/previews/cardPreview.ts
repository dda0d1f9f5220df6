import { parsePlaybackSources, uniqueTrimmed } from '#records/work/contentItem.ts';
import { type CardFocus, measureFocus, OUT_OF_SIGHT, previewEnd, previewStart } from './previewRules.ts';

const SEEK_TOLERANCE = 0.12;
const REWIND_THRESHOLD = 0.15;
const VIDEO_CLASSES = 'feed-video-card-image feed-video-card-video';
const MEDIA_EVENTS = ['loadedmetadata', 'loadeddata', 'canplay', 'playing', 'timeupdate', 'ended', 'error'] as const;

export type MediaEventType = (typeof MEDIA_EVENTS)[number];
type MediaListener = (card: CardPreview, type: MediaEventType) => void;

/** How loud a preview may be. One record for the whole life of the feed screen. */
export interface PreviewSound {
  /** Somebody has touched the screen. */
  isUnlocked: boolean;
  /** The browser wants more than that before it lets a video sound. */
  isRefused: boolean;
}

/**
 * A card takes colour as it comes to the middle. Set on each layer: that costs the browser half of what it
 * costs to work the same out of a variable.
 */
function applyLook(layer: Element, progress: number): void {
  if (!(layer instanceof HTMLElement)) return;
  const { classList, style } = layer;
  const between = (far: number, near: number) => (far + (near - far) * progress).toFixed(3);
  if (classList.contains('feed-video-card-image')) {
    style.opacity = between(0.74, 1);
    style.filter = `grayscale(${between(1, 0)})`;
  } else if (classList.contains('feed-video-card-shade')) style.opacity = between(0.78, 0.56);
  else if (layer.matches('.feed-video-card-kicker, .feed-video-card-copy')) style.opacity = between(0.5, 1);
}

/** One card of the column: its markers, its poster and, while it is near, its preview video. */
export class CardPreview {
  readonly element: HTMLElement;
  /** The addresses to play, in the order of trying. */
  readonly sources: readonly string[];
  video: HTMLVideoElement | null = null;
  focus = OUT_OF_SIGHT;

  /** What the browser's observer said last. */
  reportedVisibility: number | undefined;

  readonly #frame: HTMLElement;
  readonly #posterSource: string;
  readonly #markers = new Map<string, string>();
  readonly #hear: MediaListener;
  #posterPriority: 'high' | 'low' | undefined;
  /** Where the frame lies in the document; measured when the column changes its size, not while scrolling. */
  #top = 0;
  #height = 0;
  #markedFocus: CardFocus | undefined;
  /** Out of range at first: the card may still wear the look of an earlier place. */
  #shownProgress = -1;
  #listening: AbortController | null = null;

  constructor(element: HTMLElement, hear: MediaListener) {
    const { feedPlaybackSources = '', feedPlaybackSrc = '', feedPosterSrc = '' } = element.dataset;
    this.element = element;
    this.sources = uniqueTrimmed([...parsePlaybackSources(feedPlaybackSources), feedPlaybackSrc]);
    this.#frame = element.querySelector<HTMLElement>('[data-feed-card-media]') ?? element;
    this.#posterSource = feedPosterSrc.trim();
    this.#hear = hear;
    // One that a closed detail has given back.
    const returned = this.#frame.querySelector<HTMLVideoElement>('video[data-feed-main-player="true"]');
    if (returned) this.#takeOver(returned);
  }

  measure(scrollTop: number): void {
    const box = this.#frame.getBoundingClientRect();
    this.#top = box.top + scrollTop;
    this.#height = box.height;
  }

  // Focus

  /** Returns how far the card's look is now behind its place. */
  followScroll(scrollTop: number, windowHeight: number): number {
    this.focus = measureFocus(this.#top - scrollTop, this.#height, windowHeight, this.reportedVisibility);
    return Math.abs(this.focus.progress - this.#shownProgress);
  }

  showLook(): void {
    if (this.#shownProgress === this.focus.progress) return;
    this.#shownProgress = this.focus.progress;
    for (const layer of this.#frame.children) applyLook(layer, this.#shownProgress);
  }

  markFocus(): void {
    if (this.focus === this.#markedFocus) return;
    this.#markedFocus = this.focus;
    this.mark('data-feed-visibility-ratio', this.focus.visibility.toFixed(3));
    this.element.style.setProperty('--focus-progress', this.focus.progress.toFixed(4));
  }

  // Markers: written only when they change, so that a scrolled frame touches the few cards that move.

  mark(name: string, value: string): void {
    if (this.#markers.get(name) === value) return;
    this.#markers.set(name, value);
    this.element.setAttribute(name, value);
  }

  markActive(isActive: boolean): void {
    this.mark('data-active', String(isActive));
    this.mark('aria-pressed', String(isActive));
  }

  /** Ready shows the video, not ready shows the poster. */
  markReady(isReady: boolean): void {
    this.mark('data-feed-video-ready', String(isReady));
    this.video?.classList.toggle('feed-video-card-video-ready', isReady);
  }

  // Poster

  warmPoster(priority: 'high' | 'low', prefetched: Map<string, HTMLImageElement>): void {
    const source = this.#posterSource;
    if (!source || priority === this.#posterPriority) return;
    this.#posterPriority = priority;
    const image = this.#frame.querySelector<HTMLImageElement>('img.feed-video-card-image');
    if (image && !image.complete) {
      image.loading = 'eager';
      image.fetchPriority = priority;
    }
    this.#frame.style.backgroundImage = `url(${JSON.stringify(source)})`;
    if (prefetched.has(source)) return;
    const prefetch = new Image();
    prefetch.decoding = 'async';
    prefetch.fetchPriority = priority;
    prefetch.src = source;
    prefetched.set(source, prefetch);
  }

  // Video

  /** The open detail plays the card's own element: until it comes back, nothing here touches it. */
  get isOnLoan(): boolean {
    return this.video?.dataset.feedPromotedToDetail === 'true';
  }

  get hasFrame(): boolean {
    return (this.video?.readyState ?? 0) >= HTMLMediaElement.HAVE_CURRENT_DATA;
  }

  get isComplete(): boolean {
    return this.video?.dataset.feedPreviewComplete === 'true';
  }

  /** Index of the address to play: the first, or the one that replaced it. */
  get #sourceIndex(): number {
    const index = Number(this.element.dataset.feedPlaybackFallback ?? 0);
    return index < this.sources.length ? index : 0;
  }

  #takeOver(video: HTMLVideoElement): HTMLVideoElement {
    this.video = video;
    this.#listening = new AbortController();
    for (const type of MEDIA_EVENTS) {
      video.addEventListener(type, () => !this.isOnLoan && this.#hear(this, type), { signal: this.#listening.signal });
    }
    return video;
  }

  #createVideo(): HTMLVideoElement {
    const video = document.createElement('video');
    video.className = VIDEO_CLASSES;
    video.dataset.feedMainPlayer = 'true';
    video.dataset.feedAttachedCardId = this.element.dataset.videoId ?? '';
    video.defaultMuted = true;
    video.muted = true;
    video.playsInline = true;
    video.setAttribute('webkit-playsinline', '');
    video.disablePictureInPicture = true;
    video.preload = 'metadata';
    // The card's own words name it.
    video.setAttribute('aria-hidden', 'true');
    video.tabIndex = -1;
    applyLook(video, this.focus.progress);
    this.#frame.append(video);
    return video;
  }

  /** Loads the wanted address, into a new video if need be. True when it was not loaded before. */
  load(): boolean {
    const index = this.#sourceIndex;
    const source = this.sources[index];
    if (!source || this.isOnLoan) return false;
    const video = this.video ?? this.#takeOver(this.#createVideo());
    video.preload = 'auto';
    const isNew = video.dataset.feedPlaybackSrc !== source;
    if (isNew) {
      this.markReady(false);
      video.pause();
      delete video.dataset.feedPreviewComplete;
      video.dataset.feedPlaybackSrc = source;
      video.src = source;
    }
    video.dataset.feedPlaybackSourceIndex = String(index);
    if (!this.#posterSource) video.removeAttribute('poster');
    else if (video.getAttribute('poster') !== this.#posterSource) video.poster = this.#posterSource;
    if (!isNew && this.hasFrame) this.markReady(true);
    return isNew;
  }

  /** Records the next address as the wanted one; false when there is none. */
  fallBack(): boolean {
    const next = this.sources.indexOf(this.video?.dataset.feedPlaybackSrc ?? '') + 1;
    if (next >= this.sources.length || this.sources.length < 2) return false;
    this.element.dataset.feedPlaybackFallback = String(next);
    return true;
  }

  /** Ready to be shown anew, from the start. */
  rewind(): void {
    if (!this.video || this.isOnLoan) return;
    delete this.video.dataset.feedPreviewComplete;
    this.seekToStart();
  }

  seekToStart(): void {
    const { video } = this;
    if (!video || video.readyState < HTMLMediaElement.HAVE_METADATA) return;
    const start = previewStart(video.duration);
    // A server that sends no ranges throws every seek back to 0: asking again and again would hold the picture there.
    const canSeek = video.seekable.length > 0 && video.seekable.end(0) >= start;
    const isAway = Math.abs(video.currentTime - start) > SEEK_TOLERANCE;
    if (isAway && (canSeek || video.currentTime > start)) video.currentTime = start;
  }

  /** Keeps playback within the seconds that a preview shows. */
  enforceWindow(): void {
    const { video } = this;
    if (!video || this.isOnLoan || this.isComplete || video.readyState < HTMLMediaElement.HAVE_METADATA) return;
    const end = previewEnd(video.duration);
    if (end === null) return;
    if (video.currentTime < previewStart(video.duration) - REWIND_THRESHOLD) this.seekToStart();
    else if (video.currentTime >= end) this.complete();
  }

  complete(): void {
    if (!this.video || this.isOnLoan) return;
    this.video.dataset.feedPreviewComplete = 'true';
    this.silence();
  }

  applySound({ isUnlocked, isRefused }: PreviewSound): void {
    const { video } = this;
    if (!video || this.isOnLoan) return;
    const isAudible = isUnlocked && !isRefused;
    const volume = isAudible ? 0.82 : 0;
    if (video.volume !== volume) video.volume = volume;
    if (video.muted === isAudible) video.muted = !isAudible;
  }

  silence(): void {
    const { video } = this;
    if (!video || this.isOnLoan || (video.paused && video.muted && !video.autoplay)) return;
    video.autoplay = false;
    video.pause();
    video.muted = true;
    video.volume = 0;
  }

  /** Gives the video's memory, decoder and connection back. */
  release(): void {
    const { video } = this;
    this.#listening?.abort();
    this.#listening = null;
    if (!video) return;
    if (this.isOnLoan) {
      this.mark('data-feed-video-ready', 'false');
      return;
    }
    this.silence();
    this.markReady(false);
    this.video = null;
    video.remove();
    video.removeAttribute('src');
    video.load();
  }
}
