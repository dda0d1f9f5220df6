import type { WriteOutcome } from '#core/data/useWrite.ts';
import type { Arrival } from './arrivals.ts';
import type { Revision } from './story/storyRevision.ts';

/** How far a submission has come: `progress` from 0 to 100. */
export interface Stage {
  progress: number;
  label: string;
}

/** A work from its first word until it has arrived, also while its author looks at another page. */
export interface WorkInHand {
  /** Of the submission that was started last; it goes on when its screen is left. */
  outcome?: Promise<WriteOutcome<unknown>>;
  stage: Stage;
  /** Of the screen that shows it, if any. */
  showStage?: (stage: Stage) => void;
  /** What was sent last. In doubt, the same parts are looked for before they are sent again. */
  sent?: { title: string; parts: readonly unknown[]; arrival: Arrival; isInDoubt: boolean };
  revision?: Revision;
  /** Once it has arrived, the same address is for the next one. */
  forget: () => void;
}

const worksInHand = new Map<string, WorkInHand>();

/** One for each story that is edited, and for each person whom the screen was opened for: they never mix. */
export function workInHand(...purpose: [userId: string, editId: string, authorId: string]): WorkInHand {
  const key = purpose.join('\n');
  const work = worksInHand.get(key) ?? {
    stage: { progress: 0, label: '' },
    forget: () => void worksInHand.delete(key),
  };
  worksInHand.set(key, work);
  return work;
}

/** What that person is handing in at this moment. */
export const titlesUnderWay = (userId: string): string[] =>
  [...worksInHand]
    .filter(([key, { outcome }]) => outcome && key.startsWith(`${userId}\n`))
    .map(([, { sent }]) => sent?.title ?? '');
