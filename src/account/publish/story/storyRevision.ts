import type { Arrival } from '#account/publish/arrivals.ts';
import type { WorkOrigin } from '#account/publish/submitter.ts';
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

/** The last attempt to change a story, by how its editor was opened. */
const attempts = new WeakMap<TypedStory, { before: StoredStory; sent: ImageStorySubmission }>();

interface StoryEdits {
  id: string;
  opened: TypedStory;
  typed: TypedStory;
  origin: (location: string) => WorkOrigin;
}

/** Another tab or device may have changed the story since it was opened. */
export async function sendRevision({ id, opened, typed, origin }: StoryEdits): Promise<unknown> {
  const expectSender = holdUser();
  const stored = await beforeWrite(loadStoryForEditing(id), '图文读取失败');
  // An attempt whose answer was lost is nobody else's change.
  const last = attempts.get(opened);
  const isOwn = last !== undefined && isStoredAs(last.sent, stored);
  const { draft, location, clashes } = laidOverStory(isOwn ? stored : opened, typed, stored);
  await askAboutClashes(clashes, askConfirmation);
  expectSender();
  const sent = storySubmissionOf(draft, origin(location));
  attempts.set(opened, { before: stored, sent });
  return submitStory(sent, id);
}

/** A story that was handed in again as it stood shows nothing. */
export const revisionArrival = ({ id, opened }: StoryEdits): Arrival => ({
  begin: async () => {},
  async find() {
    const last = attempts.get(opened);
    if (!last || isStoredAs(last.sent, last.before)) return undefined;
    const stored = await loadStoryForEditing(id);
    return isStoredAs(last.sent, stored) ? stored : undefined;
  },
});
