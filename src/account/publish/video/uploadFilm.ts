import { type Upload, uploadVideoInChunks } from './uploadVideoInChunks.ts';
import type { UploadedFilm } from './videoDraft.ts';
import { captureVideoPoster, type VideoProbe } from './videoFile.ts';

/** Takes the poster and sends the film: all that a work needs to name it. */
export async function uploadFilm(
  probe: VideoProbe,
  watchers: Pick<Upload, 'onProgress' | 'onStatusChange'> = {},
): Promise<UploadedFilm> {
  const coverData = await captureVideoPoster(probe.file);
  const { sessionId } = await uploadVideoInChunks({ file: probe.file, probe, ...watchers });
  return { uploadSessionId: sessionId, isVertical: probe.isVertical, coverData };
}
