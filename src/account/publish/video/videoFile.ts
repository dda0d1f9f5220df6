import { WordedError } from '#core/WordedError.ts';
import { CHUNK_SIZE_BYTES } from './uploadLimits.ts';

/** What the device can tell of a picked film without reading it whole. */

export interface VideoProbe {
  file: File;
  /** An object address; whoever gets the probe releases it. */
  previewUrl: string;
  durationSec: number;
  width: number;
  height: number;
  isVertical: boolean;
  totalChunks: number;
}

/** Some devices answer a film that they can't read with neither its facts nor an error. */
const PROBE_PATIENCE_MS = 15_000;
const POSTER_PATIENCE_MS = 2500;
const POSTER_SECOND = 0.08;

type Watch<T> = (video: HTMLVideoElement, settle: (result: T | null) => void) => void;

/** Loads a film off the screen until `watch` has its result; null after an error or `patienceMs`. */
async function examine<T>(address: string, patienceMs: number, watch: Watch<T>): Promise<T | null> {
  const video = document.createElement('video');
  let timer: ReturnType<typeof setTimeout> | undefined;
  const result = await new Promise<T | null>((settle) => {
    timer = setTimeout(() => settle(null), patienceMs);
    video.onerror = () => settle(null);
    watch(video, settle);
    Object.assign(video, { preload: 'metadata', muted: true, playsInline: true, src: address });
  });
  clearTimeout(timer);
  video.pause();
  video.removeAttribute('src');
  video.load();
  return result;
}

export async function probeVideoFile(file: unknown): Promise<VideoProbe> {
  if (!(file instanceof File)) throw new WordedError('无效的视频文件');
  const previewUrl = URL.createObjectURL(file);
  const probe = await examine<VideoProbe>(previewUrl, PROBE_PATIENCE_MS, (video, settle) => {
    video.onloadedmetadata = () => {
      const { duration, videoWidth: width, videoHeight: height } = video;
      const durationSec = Number.isFinite(duration) ? Math.round(duration * 100) / 100 : 0;
      if (!(durationSec > 0 && width > 0 && height > 0)) return settle(null);
      const totalChunks = Math.ceil(file.size / CHUNK_SIZE_BYTES);
      settle({ file, previewUrl, durationSec, width, height, isVertical: height >= width, totalChunks });
    };
  });
  if (probe) return probe;
  URL.revokeObjectURL(previewUrl);
  throw new WordedError('解析影像失败，请更换文件后再试');
}

function frameOf(video: HTMLVideoElement): string | null {
  try {
    const canvas = document.createElement('canvas');
    canvas.width = video.videoWidth || 360;
    canvas.height = video.videoHeight || 640;
    const surface = canvas.getContext('2d');
    surface?.drawImage(video, 0, 0, canvas.width, canvas.height);
    return surface && canvas.toDataURL('image/jpeg', 0.82);
  } catch {
    return null;
  }
}

/** An early frame as a JPEG data address, or null. Never rejects. */
export async function captureVideoPoster(file: unknown): Promise<string | null> {
  if (!(file instanceof File)) return null;
  const address = URL.createObjectURL(file);
  const poster = await examine<string>(address, POSTER_PATIENCE_MS, (video, settle) => {
    const draw = () => settle(frameOf(video));
    // Chromium reports its data as loaded before it has a frame to draw: what is drawn until a seek has ended is black.
    video.onseeked = draw;
    video.onloadedmetadata = () => {
      const second = Number.isFinite(video.duration) && video.duration > POSTER_SECOND ? POSTER_SECOND : 0;
      try {
        video.currentTime = second;
      } catch {
        draw();
      }
    };
  });
  URL.revokeObjectURL(address);
  return poster;
}
