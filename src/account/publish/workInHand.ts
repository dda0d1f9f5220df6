import type { WriteFailure } from '#core/data/useWrite.ts';
import type { Arrival } from './arrivals.ts';

/** How far a submission has come. */
export interface Stage {
  phase: 'idle' | 'sending' | 'success' | 'rejected';
  /** From 0 to 100. */
  progress: number;
  label: string;
  failure?: WriteFailure;
}

export interface Delivery {
  title: string;
  /** What it is made of. Only for the same parts is an earlier, doubtful submission looked for first. */
  parts: readonly unknown[];
  send: (report: (changes: Partial<Stage>) => void) => Promise<unknown>;
  arrival: Arrival;
}

/** What is handed in at one address, also while its author looks at another page. */
export interface WorkInHand {
  stage: Stage;
  /** Of the screen that shows it, if any. */
  showStage?: (stage: Stage) => void;
  /** Of what was sent last. */
  title: string;
  /** Sent, and nobody knows whether they have arrived. */
  doubts: Set<Delivery>;
}

export const IDLE: Stage = { phase: 'idle', progress: 0, label: '' };

const worksInHand = new Map<string, WorkInHand>();

/** One for each story that is edited, and for each person whom the screen was opened for: they never mix. */
export function workInHand(...purpose: [userId: string, editId: string, authorId: string]): WorkInHand {
  const key = purpose.join('\n');
  const work = worksInHand.get(key) ?? { stage: IDLE, title: '', doubts: new Set() };
  worksInHand.set(key, work);
  return work;
}

/** What that person is handing in at this moment. */
export const titlesUnderWay = (userId: string): string[] =>
  [...worksInHand]
    .filter(([key, { stage }]) => stage.phase === 'sending' && key.startsWith(`${userId}\n`))
    .map(([, { title }]) => title);
