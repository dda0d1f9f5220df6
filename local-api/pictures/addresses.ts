import type { Hour } from './hours.ts';
import type { Scene } from './scenes.ts';

/** Where the platform keeps its pictures and films. */
export const avatarOf = (creatorId: string) => `/api/uploads/avatars/${creatorId}.svg`;
export const backgroundOf = (creatorId: string) => `/api/uploads/backgrounds/${creatorId}.svg`;
export const coverOf = (filmId: string) => `/api/uploads/covers/${filmId}.svg`;
export const pageOf = (storyId: string, page: number) => `/api/uploads/pages/${storyId}/${page}.svg`;
export const filmOf = (filmId: string) => `/api/uploads/films/${filmId}.webm`;

/** A picture of an offer, 4 to 3. Each `variant` (the record's id, a number) paints the scene a little differently. */
export const pictureOf = (scene: Scene, hour: Hour, variant: string | number = 1) =>
  `/api/uploads/scenes/${scene}/${hour}/${variant}.svg`;

/** A specimen of a licence or another document, by its type. */
export const paperOf = (type: string) => `/api/uploads/papers/${type}.svg`;
