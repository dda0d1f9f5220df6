/*
 * Sends a film to the platform in three stages: it opens a session, puts the chunks there in
 * order, and asks for them to be merged. The session id from the first answer addresses all later
 * requests. Progress and status go out through optional callbacks, and any refusal is thrown to
 * the caller.
 */
import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { refusal } from '#core/api/types.ts';
import { isRecord, recordOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { holdUser } from '#core/session/holdUser.ts';
import { CHUNK_SIZE_BYTES } from './uploadLimits.ts';
import type { VideoProbe } from './videoFile.ts';

interface UploadProgress {
  uploadedBytes: number;
  totalBytes: number;
  progressPercent: number;
}

interface UploadStatus {
  phase: 'uploading' | 'merging';
  label: string;
  sessionId: string;
}

export interface Upload {
  file: File;
  probe: Pick<VideoProbe, 'totalChunks' | 'durationSec' | 'width' | 'height'>;
  onProgress?: (progress: UploadProgress) => void;
  onStatusChange?: (status: UploadStatus) => void;
}

async function createSession({ file, probe: { totalChunks, durationSec, width, height } }: Upload): Promise<string> {
  const answer = await apiClient.post('/video-upload-sessions', {
    fileName: file.name,
    mimeType: file.type || 'video/mp4',
    totalSizeBytes: file.size,
    chunkSizeBytes: CHUNK_SIZE_BYTES,
    totalChunks,
    durationSec,
    width,
    height,
  });
  // A success without an id also counts as a failure, since no chunk could be addressed without
  // it.
  const id = textOf(recordOf(recordOf(answer.data).session).id);
  if (!answer.success || !id) throw refusal(answer, '上传会话创建失败');
  return id;
}

async function sendChunk({ file, onProgress }: Upload, sessionId: string, index: number): Promise<void> {
  const start = index * CHUNK_SIZE_BYTES;
  // A slice is read only while it is sent.
  const chunk = file.slice(start, start + CHUNK_SIZE_BYTES);
  // `loaded` counts within this chunk, so `start` is added for the whole film. The cap at
  // `chunk.size` keeps the count from running into the next chunk: for chunk 1 of a film of
  // 16777217 bytes, 16777216 + 1 gives 100 percent.
  function report(loaded: number) {
    const uploadedBytes = start + Math.min(loaded || chunk.size, chunk.size);
    const progressPercent = Math.round((uploadedBytes / file.size) * 100);
    onProgress?.({ uploadedBytes, totalBytes: file.size, progressPercent });
  }
  const answer = await apiClient.put(address`/video-upload-sessions/${sessionId}/chunks/${index}`, chunk, {
    headers: { 'Content-Type': 'application/octet-stream' },
    onUploadProgress: ({ loaded }) => report(loaded),
  });
  if (!answer.success) throw refusal(answer);
  // Progress events may not come at all, so the full chunk is reported once the platform has
  // accepted it.
  report(chunk.size);
}

/** One chunk after the other; the first failure ends it, and the next attempt starts a new session. */
export async function uploadVideoInChunks(
  upload: Upload,
): Promise<{ sessionId: string; session: ServerRecord | null }> {
  const { probe, onStatusChange } = upload;
  // Taken before the first request and called again before each chunk and before the merging,
  // because the signed-in user may change during any await.
  const expectSender = holdUser();
  const sessionId = await createSession(upload);
  for (let index = 0; index < probe.totalChunks; index += 1) {
    expectSender();
    onStatusChange?.({ phase: 'uploading', label: `上传中（${index + 1}/${probe.totalChunks}）`, sessionId });
    await sendChunk(upload, sessionId, index);
  }
  expectSender();
  onStatusChange?.({ phase: 'merging', label: '合并中', sessionId });
  const answer = await apiClient.post(address`/video-upload-sessions/${sessionId}/complete`);
  if (!answer.success) throw refusal(answer, '上传合并失败');
  const { session } = recordOf(answer.data);
  // The id comes from the opening of the session, so it is there even when the merging answer
  // holds no session record.
  return { sessionId, session: isRecord(session) ? session : null };
}
