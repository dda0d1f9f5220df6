import type { ContentItem } from './contentItem.ts';

/** What the readers and the editor of a story start from. */

/** A picture without an address takes its caption with it, so that the others keep their own. */
export function storyPictures(story: ContentItem): { images: string[]; captions: string[] } {
  const pictures = (story.images?.length ? story.images : [story.coverUrl || story.poster || ''])
    .map((image, index) => ({ image, caption: story.imageCaptions?.[index] ?? '' }))
    .filter(({ image }) => image.trim());
  return { images: pictures.map(({ image }) => image), captions: pictures.map(({ caption }) => caption) };
}

export const storyText = ({ body, caption }: ContentItem): string =>
  (body || caption || '').replace(/\r\n?/g, '\n').trim();

/** What a screen reader says for a picture that has no caption. */
export const pictureName = (title: string | undefined, index: number): string =>
  `${title || '图文'}，第${index + 1}张图片`;
