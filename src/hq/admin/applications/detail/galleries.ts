import type { MediaKind } from '#hq/kit/Media.tsx';

export interface Gallery {
  title: string;
  items: string[];
  kind: MediaKind;
}

const VIDEO = /^data:video\/|\/api\/uploads\/videos\/|\.(mp4|mov|webm)([?#].*)?$/i;

export const splitMediaUrls = (urls: readonly string[]) => ({
  images: urls.filter((url) => !VIDEO.test(url)),
  videos: urls.filter((url) => VIDEO.test(url)),
});

/** One for the pictures and one for the films, where there are any. */
export function splitGalleries(urls: readonly string[], titleOf: (kind: MediaKind, count: number) => string) {
  const { images, videos } = splitMediaUrls(urls);
  const galleryOf = (kind: MediaKind, items: string[]): Gallery => ({
    title: titleOf(kind, items.length),
    items,
    kind,
  });
  return [galleryOf('image', images), galleryOf('video', videos)].filter(({ items }) => items.length > 0);
}
