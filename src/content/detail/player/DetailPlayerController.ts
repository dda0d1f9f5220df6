interface DetailPlayerOptions {
  /** Where the card's preview stood when the video was opened, in seconds. */
  previewTime?: number;
  onState?: (isPlaying: boolean) => void;
  /** The browser allowed the video to play only without sound. */
  onMuted?: () => void;
}

/** A preview that has hardly begun is no place to go on from. */
const SHORTEST_PREVIEW = 0.15;
const END_MARGIN = 0.2;

/** Where a video goes on from its preview; null where it simply starts. */
export function resumeTime(previewTime: number, duration: number): number | null {
  if (!Number.isFinite(previewTime) || previewTime <= SHORTEST_PREVIEW) return null;
  const hasEnd = Number.isFinite(duration) && duration > 0;
  return hasEnd ? Math.min(previewTime, Math.max(0, duration - END_MARGIN)) : previewTime;
}

/** Plays one video element on from its preview, and tells what it really does. */
export class DetailPlayerController {
  readonly #video: HTMLVideoElement;
  readonly #options: DetailPlayerOptions;
  readonly #listening = new AbortController();
  #wantsToPlay = false;
  #isStarting = false;
  /** Every play and every pause counts; the answer to an earlier attempt is late and says nothing. */
  #attempt = 0;
  #isPreviewApplied = false;

  constructor(video: HTMLVideoElement, options: DetailPlayerOptions = {}) {
    this.#video = video;
    this.#options = options;
    const { signal } = this.#listening;
    video.addEventListener('loadedmetadata', () => this.#applyPreviewTime(), { signal });
    video.addEventListener('playing', () => this.#wantsToPlay && this.#report(true), { signal });
    // Paused from outside, by the app's return to the background for one.
    video.addEventListener('pause', () => !this.#isStarting && this.#giveUp(), { signal });
  }

  async play(): Promise<void> {
    if (this.#isDisposed || this.#isStarting) return;
    this.#attempt += 1;
    const attempt = this.#attempt;
    const isCurrent = () => attempt === this.#attempt;
    this.#wantsToPlay = true;
    this.#isStarting = true;
    this.#applyPreviewTime();
    try {
      await this.#start(isCurrent);
    } catch {
      if (isCurrent()) this.#giveUp();
    }
    if (isCurrent()) this.#isStarting = false;
  }

  pause(): void {
    this.#attempt += 1;
    this.#isStarting = false;
    this.#video.pause();
    this.#giveUp();
  }

  toggle(): void {
    if (this.#wantsToPlay) this.pause();
    else void this.play();
  }

  retry(): void {
    this.pause();
    this.#video.load();
    void this.play();
  }

  dispose(): void {
    this.#listening.abort();
    this.pause();
  }

  get #isDisposed(): boolean {
    return this.#listening.signal.aborted;
  }

  async #start(isCurrent: () => boolean): Promise<void> {
    const video = this.#video;
    try {
      await video.play();
    } catch (refusal) {
      const isSoundRefused = refusal instanceof DOMException && refusal.name === 'NotAllowedError' && !video.muted;
      if (!isSoundRefused || !isCurrent()) throw refusal;
      video.muted = true;
      this.#options.onMuted?.();
      await video.play();
    }
  }

  #giveUp(): void {
    this.#wantsToPlay = false;
    this.#report(false);
  }

  #report(isPlaying: boolean): void {
    if (!this.#isDisposed) this.#options.onState?.(isPlaying);
  }

  #applyPreviewTime(): void {
    const video = this.#video;
    if (this.#isDisposed || this.#isPreviewApplied || video.readyState < HTMLMediaElement.HAVE_METADATA) return;
    this.#isPreviewApplied = true;
    const time = resumeTime(this.#options.previewTime ?? 0, video.duration);
    try {
      if (time !== null) video.currentTime = time;
    } catch {
      // Not seekable yet: the next attempt tries again.
      this.#isPreviewApplied = false;
    }
  }
}
