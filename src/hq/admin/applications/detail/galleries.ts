/*
 * Divides media addresses into pictures and films by isFilm and builds a titled gallery for each
 * kind.
 */
import type { MediaKind } from '#ui/console/Media.tsx';
import { isFilm } from '#ui/files/isFilm.ts';

export interface Gallery {
  title: string;
  items: string[];
  kind: MediaKind;
}

/**
 * Both lists keep the given order, and an address lands in exactly one of them.
 */
export const splitMediaUrls = (urls: readonly string[]) => ({
  images: urls.filter((url) => !isFilm(url)),
  videos: urls.filter(isFilm),
});

/** One for the pictures and one for the films, where there are any. */
export function splitGalleries(urls: readonly string[], titleOf: (kind: MediaKind, count: number) => string) {
  const { images, videos } = splitMediaUrls(urls);
  // The title is made from the count after splitting, not from the whole list.
  const galleryOf = (kind: MediaKind, items: string[]): Gallery => ({
    title: titleOf(kind, items.length),
    items,
    kind,
  });
  // Pictures come first, and an empty kind leaves no heading behind.
  return [galleryOf('image', images), galleryOf('video', videos)].filter(({ items }) => items.length > 0);
}
