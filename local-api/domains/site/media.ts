/*
 * Answers requests for images and files under /uploads. Pictures are drawn as SVG on request and
 * go through sendPicture, which remembers them by path for as long as the process runs. Uploaded
 * files and film clips go through sendRange, which can answer with a part of the bytes. What can't
 * be found is thrown as a refusal.
 */
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import type { Context, Hono } from 'hono';
import { avatarPicture, backgroundPicture, filmPicture, scenePicture, storyPicture } from '../../pictures/gallery.ts';
import { paperPicture } from '../../pictures/paper.ts';
import { uploadsOf } from '../../records/uploads.ts';
import { notFound, Refusal } from '../../replies.ts';
import { FILMS } from '../../seed/works/films.ts';
import type { World } from '../../world.ts';

const FILM_FOLDER = join(import.meta.dirname, '../../media');
const KEEP = 'public, max-age=86400';

/** Drawing takes a few milliseconds; a scrolled feed asks for the same pictures again and again. */
const drawn = new Map<string, string>();

function sendPicture(c: Context, draw: () => string | undefined) {
  const picture = drawn.get(c.req.path) ?? draw();
  if (!picture) throw notFound('图片不存在');
  // Stored only after the check, so a path without a picture is tried anew at the next request.
  drawn.set(c.req.path, picture);
  return c.body(picture, 200, { 'Content-Type': 'image/svg+xml', 'Cache-Control': KEEP });
}

export function addMediaRoutes(api: Hono, world: World) {
  api.get('/uploads/avatars/:id{.+\\.svg}', (c) => sendPicture(c, () => avatarPicture(nameOf(c))));
  api.get('/uploads/backgrounds/:id{.+\\.svg}', (c) => sendPicture(c, () => backgroundPicture(nameOf(c))));
  api.get('/uploads/covers/:id{.+\\.svg}', (c) => sendPicture(c, () => filmPicture(nameOf(c))));
  api.get('/uploads/pages/:story/:id{\\d+\\.svg}', (c) =>
    sendPicture(c, () => storyPicture(c.req.param('story'), Number(nameOf(c)))),
  );
  api.get('/uploads/papers/:id{.+\\.svg}', (c) => sendPicture(c, () => paperPicture(nameOf(c))));
  api.get('/uploads/scenes/:scene/:hour/:id{.+\\.svg}', (c) =>
    sendPicture(c, () => scenePicture(c.req.param('scene'), c.req.param('hour'), nameOf(c))),
  );

  api.get('/uploads/files/:name', (c) => {
    const upload = uploadsOf(world).get(c.req.param('name'));
    if (!upload) throw notFound('文件不存在');
    return sendRange(c, upload.bytes, upload.type);
  });

  api.get('/uploads/films/:id{.+\\.webm}', async (c) => {
    const film = FILMS.find(({ id }) => id === nameOf(c));
    // The path is built from the id of a listed film, not from the request's text. A failed read
    // becomes undefined and ends in the same refusal as an unknown film.
    const clip = film && (await readFile(join(FILM_FOLDER, `${film.id}.webm`)).catch(() => undefined));
    if (!clip) throw notFound('视频不存在');
    return sendRange(c, new Uint8Array(clip), 'video/webm');
  });
}

const nameOf = (c: Context) => (c.req.param('id') ?? '').replace(/\.\w+$/, '');

/** Players ask for a film in pieces, and some refuse one that can't be had so. */
function sendRange(c: Context, bytes: Uint8Array<ArrayBuffer>, type: string) {
  const headers = { 'Content-Type': type, 'Accept-Ranges': 'bytes', 'Cache-Control': KEEP };
  const [, first, last] = /^bytes=(\d*)-(\d*)$/.exec(c.req.header('Range') ?? '') ?? [];
  if (!first && !last) return c.body(bytes, 200, headers);
  // Of 10 bytes, bytes=-3 gives start 7 and end 9, and a suffix longer than the file starts at 0.
  const start = first ? Number(first) : Math.max(0, bytes.length - Number(last));
  const end = first && last ? Math.min(Number(last), bytes.length - 1) : bytes.length - 1;
  // With 10 bytes, bytes=12- gives start 12 and end 9, and an empty file has end -1, so both are
  // refused.
  if (start > end) throw new Refusal(416, 'RANGE_NOT_SATISFIABLE', '请求范围无效');
  return c.body(bytes.subarray(start, end + 1), 206, {
    ...headers,
    'Content-Range': `bytes ${start}-${end}/${bytes.length}`,
  });
}
