/*
 * Holds films that arrive in chunks until a work takes them. A session is opened, fed by keepChunk
 * in any order, closed by joinChunks, which stores one file and sets mediaUrl, and taken once by
 * takeUploadedFilm, which deletes it. mediaUrl marks the phase: once it is set, further chunks are
 * refused and the film can be taken.
 */
import { randomUUID } from 'node:crypto';
import { invalid, notFound } from '../../replies.ts';
import { part, type World } from '../../world.ts';
import type { Person } from '../people/people.ts';
import { keepFile } from '../uploads.ts';
import type { Submission } from './works.ts';

/** A film on its way in: chunk by chunk, then as one file, until a work takes it. */
export interface UploadSession {
  id: string;
  ownerId: string;
  mimeType: string;
  chunkSizeBytes: number;
  source: NonNullable<Submission['source']>;
  chunks: Map<number, Uint8Array>;
  /** Set once the chunks are joined. */
  mediaUrl?: string;
}

const sessionsOf = part(() => new Map<string, UploadSession>());

export const chunkCountOf = ({ source, chunkSizeBytes }: UploadSession) =>
  Math.ceil(source.totalSizeBytes / chunkSizeBytes);

export function openUploadSession(world: World, film: Omit<UploadSession, 'id' | 'chunks'>): UploadSession {
  const session = { ...film, id: `upload-${randomUUID()}`, chunks: new Map() };
  sessionsOf(world).set(session.id, session);
  return session;
}

export function requireUploadSession(world: World, person: Person, id: string): UploadSession {
  const session = sessionsOf(world).get(id);
  // A missing session has no ownerId, so it gets the same refusal as one that belongs to somebody
  // else.
  if (session?.ownerId !== person.id) throw notFound('上传会话不存在或已过期');
  return session;
}

export function keepChunk(session: UploadSession, index: number, bytes: Uint8Array): void {
  if (session.mediaUrl) throw invalid('index', '这次上传已经结束');
  const { chunkSizeBytes, source } = session;
  // The last chunk may be shorter: 25 bytes in chunks of 10 need 10, 10 and 5. An index past the
  // end gives zero or less, which the next check refuses.
  const expected = Math.min(chunkSizeBytes, source.totalSizeBytes - index * chunkSizeBytes);
  if (bytes.length === 0 || bytes.length !== expected) throw invalid('index', '分片大小与上传会话不符');
  session.chunks.set(index, bytes);
}

export function joinChunks(world: World, session: UploadSession): void {
  if (session.mediaUrl) return;
  if (session.chunks.size < chunkCountOf(session)) throw invalid('chunks', '还有分片没有上传');
  const film = new Uint8Array(session.source.totalSizeBytes);
  for (const [index, bytes] of session.chunks) film.set(bytes, index * session.chunkSizeBytes);
  // Set only after keepFile returns: if that throws, the chunks are still there and joining can be
  // tried again.
  session.mediaUrl = keepFile(world, session.mimeType, film, 'mimeType');
  session.chunks.clear();
}

/** One upload makes one work. */
export function takeUploadedFilm(world: World, person: Person, id: string) {
  const { mediaUrl, source } = requireUploadSession(world, person, id);
  if (!mediaUrl) throw invalid('uploadSessionId', '影像还没有上传完成');
  sessionsOf(world).delete(id);
  return { mediaUrl, source };
}
