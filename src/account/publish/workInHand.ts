import type { ApiResponse } from '#core/api/types.ts';
import type { WriteOutcome } from '#core/data/useWrite.ts';

/** A work from its first word until it has arrived, also while its author looks at another page. */
export interface WorkInHand {
  /** Of the submission that was started last; it goes on when its screen is left. */
  outcome?: Promise<WriteOutcome<ApiResponse>>;
  isShown?: boolean;
  /** Once it has arrived, the same address is for the next one. */
  forget: () => void;
}

const worksInHand = new Map<string, WorkInHand>();

/** One for each story that is edited, and for each person whom the screen was opened for: they never mix. */
export function workInHand(...purpose: [userId: string, editId: string, authorId: string]): WorkInHand {
  const key = purpose.join('\n');
  const work = worksInHand.get(key) ?? { forget: () => void worksInHand.delete(key) };
  worksInHand.set(key, work);
  return work;
}
