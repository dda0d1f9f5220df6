/*
 * Keeps the likes and comments of all detail pages in one JSON object in device storage, with one
 * entry for each pair of kind and id. Every read rebuilds the entry from whatever is stored and
 * drops what can't be used, so the rest of the code works with proper lists. The two writing
 * functions read an entry, put a changed copy back and answer with the state as read again.
 * Nothing is held in memory between calls.
 */
import { isRecord, listOf, recordOf, type ServerRecord } from '#core/serverValues.ts';
import { cleanText, normalizeKey } from '#core/texts.ts';
import { deviceStorage } from '#platform/storage.ts';

/** Likes and comments under detail pages. They live on the device; no server knows of them. */

const STORAGE_KEY = 'BRISEL_DETAIL_SOCIAL_V1';
const UNNAMED = '旅人';

export interface DetailComment {
  id: string;
  author: string;
  content: string;
  createdAt: string;
  viewerId: string | null;
}

interface DetailSocialEntry {
  likedBy: string[];
  comments: DetailComment[];
}

export interface DetailSocialState {
  isLiked: boolean;
  likeCount: number;
  /** Newest first. */
  comments: DetailComment[];
}

type Viewer = ServerRecord | null | undefined;

/**
 * The kind is normalised, so 'Habitat' and 'habitat' with the id 'h' share the entry `habitat:h`.
 */
const detailSocialKey = (kind: string, id: string) => `${normalizeKey(kind)}:${cleanText(id)}`;

/**
 * The first field that isn't empty wins. Everybody without one is 'guest', so visitors on the same
 * device share a single like.
 */
const detailSocialViewerId = (user: Viewer) =>
  cleanText(user?.id || user?.userId || user?.phone || user?.email || 'guest');

const detailSocialAuthorName = (user: Viewer) => cleanText(user?.nickname || user?.realName || user?.name) || UNNAMED;

/**
 * Comments without text are dropped and other gaps are filled. A missing id is built from place
 * and time: the second comment, created at "x", becomes "1-x". The place keeps such ids apart when
 * the times are equal.
 */
function normalizeDetailComments(stored: unknown): DetailComment[] {
  // isRecord has to come first, because the next filter destructures its argument and would throw
  // on null.
  return listOf(stored)
    .filter(isRecord)
    .filter(({ content }) => cleanText(content))
    .map(({ id, author, content, createdAt, viewerId }, place) => ({
      id: cleanText(id) || `${place}-${cleanText(createdAt) || Date.now()}`,
      author: cleanText(author) || UNNAMED,
      content: cleanText(content),
      createdAt: cleanText(createdAt) || new Date().toISOString(),
      viewerId: cleanText(viewerId) || null,
    }));
}

const readEntries = () => recordOf(deviceStorage.readJson(STORAGE_KEY));

function readEntry(kind: string, id: string): DetailSocialEntry {
  const entry = recordOf(readEntries()[detailSocialKey(kind, id)]);
  // The spread carries along fields this code doesn't know, so they survive the next write. The
  // two lists come after it to replace their raw versions.
  return {
    ...entry,
    likedBy: listOf(entry.likedBy).map(cleanText).filter(Boolean),
    comments: normalizeDetailComments(entry.comments),
  };
}

function writeEntry(kind: string, id: string, entry: DetailSocialEntry) {
  // The whole object is read again and only this key replaced, which preserves the entries of
  // other pages.
  deviceStorage.writeJson(STORAGE_KEY, { ...readEntries(), [detailSocialKey(kind, id)]: entry });
}

export function getDetailSocial(kind: string, id: string, user?: Viewer): DetailSocialState {
  const { likedBy, comments } = readEntry(kind, id);
  return { isLiked: likedBy.includes(detailSocialViewerId(user)), likeCount: likedBy.length, comments };
}

export function toggleDetailLike(kind: string, id: string, user?: Viewer): DetailSocialState {
  const entry = readEntry(kind, id);
  const viewerId = detailSocialViewerId(user);
  // Removes every occurrence of the viewer, so one press also clears stored duplicates. With ['b',
  // 'a'], a press by 'a' leaves ['b'], and the next one gives ['a', 'b'].
  const others = entry.likedBy.filter((liker) => liker !== viewerId);
  writeEntry(kind, id, { ...entry, likedBy: entry.likedBy.includes(viewerId) ? others : [viewerId, ...others] });
  return getDetailSocial(kind, id, user);
}

export function addDetailComment(kind: string, id: string, user: Viewer, text: string): DetailSocialState {
  if (text.trim()) {
    const entry = readEntry(kind, id);
    const comment = {
      id: String(Date.now()),
      author: detailSocialAuthorName(user),
      viewerId: detailSocialViewerId(user),
      content: text.trim(),
      createdAt: new Date().toISOString(),
    };
    // Putting the comment in front is what keeps the list newest first; nothing sorts it later.
    writeEntry(kind, id, { ...entry, comments: [comment, ...entry.comments] });
  }
  return getDetailSocial(kind, id, user);
}
