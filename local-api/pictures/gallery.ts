/*
 * Finds seeded films, stories and people and paints their pictures as SVG text. An unknown id
 * gives undefined; otherwise a new Sheet, its randomness seeded by an id, is handed to a scene or,
 * for avatars, to the portrait painter.
 */
import { CREATORS } from '../seed/people/creators.ts';
import { NEWCOMERS } from '../seed/people/newcomers.ts';
import { FILMS } from '../seed/works/films.ts';
import { STORIES } from '../seed/works/stories.ts';
import { HOURS, type Hour } from './hours.ts';
import { type Look, portrait } from './portrait.ts';
import { Sheet } from './Sheet.ts';
import { SCENES, type Scene } from './scenes.ts';

const PORTRAIT = { width: 900, height: 1200 };
const LANDSCAPE = { width: 1200, height: 900 };

function paint(id: string, [scene, hour]: [Scene, Hour], size: { width: number; height: number }, phase = 0): string {
  // Each picture needs its own sheet, since painting uses up random numbers and gathers
  // definitions, which render then writes out.
  const sheet = new Sheet({ id, hour, phase, ...size });
  return sheet.render(SCENES[scene](sheet));
}

/** A film's cover; with a `phase`, a later moment of the same scene. */
export function filmPicture(filmId: string, phase = 0): string | undefined {
  const film = FILMS.find(({ id }) => id === filmId);
  // The phase stays out of the id, so each moment starts from the same random sequence.
  return film && paint(film.id, film.picture, film.shape === 'portrait' ? PORTRAIT : LANDSCAPE, phase);
}

export function storyPicture(storyId: string, page: number): string | undefined {
  // Pages count from 1; page 0 or one past the end gives undefined.
  const picture = STORIES.find(({ id }) => id === storyId)?.pages[page - 1]?.picture;
  // Odd pages stand upright, even ones lie flat.
  return picture && paint(`${storyId}-${page}`, picture, page % 2 ? PORTRAIT : LANDSCAPE);
}

const creatorOf = (creatorId: string) => [...CREATORS, ...NEWCOMERS].find(({ id }) => id === creatorId);

export function backgroundPicture(creatorId: string): string | undefined {
  const creator = creatorOf(creatorId);
  return creator && paint(creator.id, creator.background, LANDSCAPE);
}

export function scenePicture(scene: string, hour: string, variant: string): string | undefined {
  // Own keys only: an inherited name such as "constructor" must not pass as a scene.
  if (!Object.hasOwn(SCENES, scene) || !Object.hasOwn(HOURS, hour)) return undefined;
  return paint(`${scene}-${variant}`, [scene as Scene, hour as Hour], LANDSCAPE);
}

export function avatarPicture(creatorId: string): string | undefined {
  const creator = creatorOf(creatorId);
  // The avatar borrows the hour of the creator's background.
  return creator && paintPortrait(creator.id, creator.look, creator.background[1]);
}

function paintPortrait(id: string, look: Look, hour: Hour): string {
  const sheet = new Sheet({ id, hour, width: 400, height: 400 });
  return sheet.render(portrait(sheet, look));
}
