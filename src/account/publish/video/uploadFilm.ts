import { holdUser } from '#core/session/holdUser.ts';
import { type Upload, uploadVideoInChunks } from './uploadVideoInChunks.ts';
import type { UploadedFilm } from './videoDraft.ts';
import { captureVideoPoster, type VideoProbe } from './videoFile.ts';

/** Takes the poster and sends the film: all that a work needs to name it. Resolves only while its sender is signed in. */
export async function uploadFilm(
  probe: VideoProbe,
  watchers: Pick<Upload, 'onProgress' | 'onStatusChange'> = {},
): Promise<UploadedFilm> {
  const expectSender = holdUser();
  const coverData = await captureVideoPoster(probe.file);
  expectSender();
  const { sessionId } = await uploadVideoInChunks({ file: probe.file, probe, ...watchers });
  expectSender();
  return { uploadSessionId: sessionId, isVertical: probe.isVertical, coverData };
}
