import type { Arrival } from '#account/publish/arrivals.ts';
import type { WorkOrigin } from '#account/publish/submitter.ts';
import type { WorkInHand } from '#account/publish/workInHand.ts';
import { askAboutClashes } from '#core/data/overStored.ts';
import { beforeWrite } from '#core/data/uncertainOutcome.ts';
import { holdUser } from '#core/session/holdUser.ts';
import { askConfirmation } from '#ui/dialogs/askConfirmation.tsx';
import { loadStoryForEditing, submitStory } from './storyApi.ts';
import {
  type ImageStorySubmission,
  isStoredAs,
  laidOverStory,
  type StoredStory,
  storySubmissionOf,
  type TypedStory,
} from './storyDraft.ts';

/** The last attempt to change a stored story. */
export interface Revision {
  before: StoredStory;
  sent: ImageStorySubmission;
}

interface StoryEdits {
  id: string;
  opened: TypedStory;
  typed: TypedStory;
  origin: (location: string) => WorkOrigin;
}

/** Another tab or device may have changed the story since it was opened. */
export async function sendRevision(work: WorkInHand, { id, opened, typed, origin }: StoryEdits): Promise<unknown> {
  const expectSender = holdUser();
  const stored = await beforeWrite(loadStoryForEditing(id), '图文读取失败');
  // An attempt whose answer was lost is nobody else's change.
  const isOwn = work.revision !== undefined && isStoredAs(work.revision.sent, stored);
  const { draft, location, clashes } = laidOverStory(isOwn ? stored : opened, typed, stored);
  await askAboutClashes(clashes, askConfirmation);
  expectSender();
  const sent = storySubmissionOf(draft, origin(location));
  work.revision = { before: stored, sent };
  return submitStory(sent, id);
}

/** A story that was handed in again as it stood shows nothing. */
export const revisionArrival = (work: WorkInHand, id: string): Arrival => ({
  begin: async () => {},
  async find() {
    const { revision } = work;
    if (!revision || isStoredAs(revision.sent, revision.before)) return undefined;
    const stored = await loadStoryForEditing(id);
    return isStoredAs(revision.sent, stored) ? stored : undefined;
  },
});
