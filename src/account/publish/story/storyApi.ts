/*
 * Talks to the server about stories: loading reads a stored one past the cache, submitting creates
 * or replaces one, and searching finds content that a story can refer to.
 */
import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { refusal } from '#core/api/types.ts';
import { isRecord, recordOf } from '#core/serverValues.ts';
import { type ImageStorySubmission, readStoredStory, type StoredStory, toContentReferences } from './storyDraft.ts';

export async function loadStoryForEditing(id: string, signal?: AbortSignal): Promise<StoredStory> {
  const answer = await apiClient.get(address`/image-stories/${id}`, { signal, skipCache: true });
  const { story } = recordOf(answer.data);
  // A successful answer without a story record is refused too, so `readStoredStory` is only called
  // with a record.
  if (!answer.success || !isRecord(story)) throw refusal(answer, '图文读取失败');
  return readStoredStory(story);
}

/** With an id it replaces that story. */
export const submitStory = (submission: ImageStorySubmission, id = '') =>
  id ? apiClient.patch(address`/image-stories/${id}`, submission) : apiClient.post('/image-stories', submission);

export async function searchReferences(q: string, signal: AbortSignal) {
  const params = { q, types: 'ARTIST,USER,IMAGE_STORY,VIDEO' };
  const request = apiClient.get('/content/references/resolve', { params, signal });
  // This line and `dataOf` share one request. The list beside `data` is used only when `data` has
  // none; an empty list inside `data` stands.
  const { references } = await request;
  return dataOf(request, (data) => toContentReferences(recordOf(data).references ?? references));
}
