import type { ProfilePerson } from '#people/person/profilePerson.ts';
import type { WorkKind } from '#records/work/loadPublicContent.ts';
import { isStockPhoto, isUsableImage } from '#ui/pictures/isUsableImage.ts';
import { type ProfileWork, type ProfileWorks, workTimestamp } from './profileWork.ts';

export interface CreatorWork {
  kind: WorkKind;
  item: ProfileWork;
}

export const workCover = ({ poster, coverImage, coverUrl, image, images }: ProfileWork): string =>
  [poster, coverImage, coverUrl, image, images?.[0]].find(isUsableImage) ?? '';

/** The person's own picture; a stock photograph gives way to the cover of one of their works. */
export function heroBackground({ bg }: Pick<ProfilePerson, 'bg'>, works: readonly ProfileWork[]): string {
  return isUsableImage(bg) && !isStockPhoto(bg) ? bg : (works.map(workCover).find(Boolean) ?? '');
}

/** Every work once, the newest first. */
export function mergeWorks({ blockbusters, vlogs, stories }: ProfileWorks): CreatorWork[] {
  const works = new Map<string, CreatorWork>();
  function add(kind: WorkKind, items: readonly ProfileWork[]) {
    for (const item of items) {
      const id = String(item.id ?? '');
      if (id && !works.has(id)) works.set(id, { kind, item });
    }
  }
  add('video', [...blockbusters, ...vlogs]);
  add('story', stories);
  return [...works.values()].sort((a, b) => workTimestamp(b.item) - workTimestamp(a.item));
}

const isVertical = ({ item: { isVertical, mediaAspectRatio = 0 } }: CreatorWork) =>
  isVertical === true || (mediaAspectRatio > 0 && mediaAspectRatio < 1);

/** Groups of three landscape works and a portrait one, as far as the supply goes. */
export function arrangeWorkGrid(works: readonly CreatorWork[]): CreatorWork[] {
  const remaining = [...works];
  return works.flatMap((_, place) => {
    const fitting = remaining.findIndex((work) => isVertical(work) === (place % 4 === 3));
    return remaining.splice(Math.max(fitting, 0), 1);
  });
}
