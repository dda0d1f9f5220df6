import { randomUUID } from 'node:crypto';
import type { Fields } from '../../replies.ts';
import { WORKS } from '../../seed/works/works.ts';
import { byId, part, type World } from '../../world.ts';
import { isPublicPerson, type Person, personOf } from '../people/people.ts';
import { possibleAuthors } from './submitters.ts';

export interface VideoContent {
  contentKind: 'VIDEO';
  title: string;
  caption: string;
  description?: string;
  isVertical: boolean;
  poster: string;
  mediaUrl: string;
}

export interface StoryContent {
  contentKind: 'IMAGE_STORY';
  title: string;
  deck: string;
  body: string;
  images: string[];
  imageCaptions: string[];
  annotations: { title: string; body: string }[];
  culturalTags: string[];
  relatedPeople: string[];
  /** Each under the name that the body mentions it by. */
  contentReferences: Fields[];
}

/** What the reviewers learn of a work beside its content. */
export interface Submission {
  /** Its author, or a principal who works with them. */
  submittedBy: string;
  territoryCode: string;
  /** The choices of the video form, under their names on the wire. */
  options?: Fields;
  /** The film as it was uploaded. */
  source?: { totalSizeBytes: number; durationSec: number; width: number; height: number };
}

/** What the platform's machines have done with a film. None run here: a film without this record is ready as it came. */
export interface Processing {
  /** The job that is still under way, or has failed. */
  job?: { stage: 'TRANSCODING' | 'PACKAGING'; percent: number; failure?: string };
  /** The automatic look at its frames, under the names on the wire. */
  visualReport?: Fields;
  /** Why its classification is doubted. */
  doubts?: string[];
}

export interface Work {
  id: string;
  authorId: string;
  /** FROZEN waits for review. */
  status: 'FROZEN' | 'ACTIVE' | 'REJECTED';
  /** Why it was rejected. */
  reviewNote?: string;
  submission?: Submission;
  processing?: Processing;
  createdAt: string;
  /** When its author changed it last. */
  revisedAt?: string;
  /** What its author handed in, under the names that the client reads. */
  content: VideoContent | StoryContent;
  /** Where it was made; without one it stands where its author lives. */
  locationLabel?: string;
  /** The approved version, which the public sees until the next one is approved. */
  published?: Pick<Work, 'content' | 'locationLabel'>;
  /** Its place among the editors' choice, from 1. */
  feedOrder?: number;
  /** How many users outside this world keep it. */
  othersCollections: number;
}

export const worksOf = part(() => byId(WORKS));

export function addWork(
  world: World,
  draft: Pick<Work, 'authorId' | 'content' | 'locationLabel' | 'submission'>,
): Work {
  const work: Work = {
    ...draft,
    // Clients tell a story by its id.
    id: `${draft.content.contentKind === 'VIDEO' ? 'film' : 'image-story'}-${randomUUID()}`,
    status: 'FROZEN',
    createdAt: new Date().toISOString(),
    othersCollections: 0,
  };
  worksOf(world).set(work.id, work);
  return work;
}

/** Whatever is changed waits for review again. */
export function reviseWork(work: Work, changes: Partial<Pick<Work, 'content' | 'locationLabel'>>): Work {
  const { status, content, locationLabel } = work;
  if (status === 'ACTIVE') work.published = { content, locationLabel };
  return Object.assign(work, changes, {
    status: 'FROZEN',
    reviewNote: undefined,
    revisedAt: new Date().toISOString(),
  });
}

/**
 * What this person may read, change and delete, whatever its status: their own works, and those that they have handed in
 * for others, as long as these work with them.
 */
export function ownWorksOf(world: World, person: Person): Work[] {
  const authorIds = possibleAuthors(world, person).map(({ id }) => id);
  return [...worksOf(world).values()].filter(({ authorId, submission }) => {
    return authorIds.includes(authorId) && [authorId, submission?.submittedBy].includes(person.id);
  });
}

export const findOwnWork = (world: World, person: Person | undefined, id: string): Work | undefined =>
  person && ownWorksOf(world, person).find((work) => work.id === id);

/** All that the public can find, open or collect, as it was approved. */
export const publicWorks = (world: World): Work[] =>
  [...worksOf(world).values()]
    .filter(({ status, published, authorId }) => {
      return (status === 'ACTIVE' || published) && isPublicPerson(personOf(world, authorId));
    })
    .map((work) => (work.published ? { ...work, ...work.published, status: 'ACTIVE' } : work));
