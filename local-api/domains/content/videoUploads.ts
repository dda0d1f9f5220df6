/*
 * Receives a film in pieces: a client opens a session with the film's measures, sends numbered
 * chunks, then asks for them to be joined. The session in the world's records links the three
 * requests, and sessionOf finds it again for the submitter on each later call.
 */
import type { Context, Hono } from 'hono';
import { requireSubmitter } from '../../records/works/submitters.ts';
import {
  chunkCountOf,
  joinChunks,
  keepChunk,
  openUploadSession,
  requireUploadSession,
  type UploadSession,
} from '../../records/works/uploadSessions.ts';
import { type Fields, invalid, readBody, reply, requireText } from '../../replies.ts';
import type { World } from '../../world.ts';

/** This copy of the platform keeps films in memory. */
const LARGEST_FILM_BYTES = 1024 ** 3;

function positive(body: Fields, name: string): number {
  const value = body[name];
  // Written as !(value > 0) so that NaN fails too, along with zero and negatives. A number sent as
  // text, such as '5', is refused.
  if (typeof value !== 'number' || !(value > 0)) throw invalid(name, '影像信息不完整');
  return value;
}

/**
 * Completion is read from mediaUrl, so a session counts as uploading until it has one.
 */
const sessionView = (session: UploadSession) => ({
  session: { id: session.id, status: session.mediaUrl ? 'COMPLETED' : 'UPLOADING', totalChunks: chunkCountOf(session) },
});

export function addVideoUploadRoutes(api: Hono, world: World) {
  const sessionOf = (c: Context) => requireUploadSession(world, requireSubmitter(c, world), c.req.param('id') ?? '');

  api.post('/video-upload-sessions', async (c) => {
    const person = requireSubmitter(c, world);
    const body = await readBody(c);
    const totalSizeBytes = positive(body, 'totalSizeBytes');
    if (totalSizeBytes > LARGEST_FILM_BYTES) throw invalid('totalSizeBytes', '本地演示环境只接收 1GB 以内的影像');
    const session = openUploadSession(world, {
      ownerId: person.id,
      mimeType: requireText(body, 'mimeType', '缺少影像格式'),
      chunkSizeBytes: positive(body, 'chunkSizeBytes'),
      source: {
        totalSizeBytes,
        durationSec: positive(body, 'durationSec'),
        width: positive(body, 'width'),
        height: positive(body, 'height'),
      },
    });
    return reply(c, sessionView(session));
  });

  api.put('/video-upload-sessions/:id/chunks/:index{\\d+}', async (c) => {
    // The session is looked up before the bytes are read, so a refused caller fails early. The
    // route pattern admits digits only, which keeps NaN and negative indexes out.
    keepChunk(sessionOf(c), Number(c.req.param('index')), new Uint8Array(await c.req.arrayBuffer()));
    return reply(c, null);
  });

  api.post('/video-upload-sessions/:id/complete', (c) => {
    const session = sessionOf(c);
    joinChunks(world, session);
    return reply(c, sessionView(session));
  });
}
