/*
 * Fetches a video or a picture story with its comments for a page that knows just the id. The
 * prefix image-story- leads straight to the stories; another id is tried as a video and, after a
 * 404, as a story. Both ways end in loadNamed, which turns an unusable answer into a worded error,
 * while loadWork hands it to its caller as null.
 */
import { address } from '#core/address.ts';
import type { ApiClient } from '#core/api/apiClient.ts';
import { type ApiResponse, isApiError } from '#core/api/types.ts';
import { isRecord, recordOf } from '#core/serverValues.ts';
import { WordedError } from '#core/WordedError.ts';
import { type ContentComment, type ContentItem, readComments, readContentItem } from './contentItem.ts';

export type WorkKind = 'video' | 'story';

export interface LoadedContent {
  kind: WorkKind;
  item: ContentItem;
  comments: ContentComment[];
}

const PATHS = {
  video: (id: string) => address`/videos/${id}`,
  story: (id: string) => address`/image-stories/${id}`,
};

/** One video or one picture story with its comments; null when the answer holds none. */
export async function loadWork(client: ApiClient, kind: WorkKind, id: string): Promise<LoadedContent | null> {
  return readWork(kind, await client.get(PATHS[kind](id)));
}

function readWork(kind: WorkKind, response: ApiResponse): LoadedContent | null {
  const data = recordOf(response.data);
  // Some answers wrap their content in a second data. The comments are read from the same level as
  // the work.
  const answer = isRecord(data.data) ? data.data : data;
  const work = answer[kind];
  if (response.success === false || !isRecord(work)) return null;
  return { kind, item: readContentItem(work), comments: readComments(answer.comments) };
}

/** Loads the work that a page's address names, whatever its kind. */
export async function loadPublicContent(client: ApiClient, id: string): Promise<LoadedContent> {
  if (id.startsWith('image-story-')) return loadImageStory(client, id);
  try {
    return await loadNamed(client, 'video', id, '视频详情返回不完整');
  } catch (error) {
    // Other failures, such as a 500 or an incomplete video, keep their own message and ask for no
    // story.
    if (isApiError(error) && error.status === 404) return loadImageStory(client, id);
    throw error;
  }
}

const loadImageStory = (client: ApiClient, id: string) => loadNamed(client, 'story', id, '未找到这条内容');

async function loadNamed(client: ApiClient, kind: WorkKind, id: string, failure: string): Promise<LoadedContent> {
  const work = await loadWork(client, kind, id);
  // A null work ends here too, because undefined doesn't equal the id.
  if (work?.item.id !== id) {
    // The next visit must not be served this answer again.
    client.clearGetCache();
    throw new WordedError(failure);
  }
  return work;
}
