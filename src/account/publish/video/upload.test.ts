/*
 * Checks the way of a film from its limits through probing to the chunked upload, mostly against a
 * local API that each upload test starts afresh. `prepareTwoChunks` signs a performer in and
 * supplies a film just over one chunk long, the smallest that needs a second chunk. Faults added
 * to that API stand for refusals, and the recorded requests show how far an upload got.
 */
import { expect, it, onTestFinished, vi } from 'vitest';
import { apiClient } from '#core/api/apiClient.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { uploadsOf } from '#local-api/records/uploads.ts';
import { simulateFilms } from '#testing/films.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { CHUNK_SIZE_BYTES, formatUploadSize, getUploadLimits, limitFinding } from './uploadLimits.ts';
import { uploadVideoInChunks } from './uploadVideoInChunks.ts';
import { probeVideoFile } from './videoFile.ts';

const GIB = 1024 ** 3;

// The first row sits exactly on both creator limits and passes, as only more than the limit is
// refused; 1800.01 seconds is already too long. The last row breaks both limits but hears of the
// size alone, which is checked first.
it.each([
  [['ARTIST_HOST'], 6 * GIB, 1800, ''],
  [['artist_basic'], 1, 1800.01, '这段影像时长偏长，当前账号单条上限为 30 分钟。'],
  [['principal'], 1, 1800, '这段影像时长偏长，当前账号单条上限为 15 分钟。'],
  [undefined, 2 * GIB + 1, 1800, '这段影像体积偏大，当前账号单条上限为 2048MB。'],
])('roles %j with %d bytes of %d seconds hear %j', (roles, size, seconds, finding) => {
  expect(limitFinding(getUploadLimits({ roles }), size, seconds)).toBe(finding);
});

// 1572864 / 1048576 gives 1.5. Three megabytes become "3.0" and then 3, so no ".0" is shown.
it('writes sizes in megabytes', () => {
  expect([1572864, 3145728, -1, undefined].map(formatUploadSize)).toEqual(['1.5MB', '3MB', '0MB', '0MB']);
});

it.each([
  ['no end', { duration: Infinity, videoWidth: 720, videoHeight: 720 }],
  ['no answer within 15 seconds', null],
])('refuses a film with %s, and lets go of it', async (_, facts) => {
  // Fake timers let the 15 seconds of patience pass without a real wait.
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const { filmOf, addresses } = simulateFilms(facts);
  // The expectation is attached before the clock moves, so the rejection already has a handler
  // when it comes.
  const refused = expect(probeVideoFile(filmOf())).rejects.toThrow('解析影像失败，请更换文件后再试');
  await vi.advanceTimersByTimeAsync(15_000);
  await refused;
  // An object address left over here would keep the refused film in memory.
  expect(addresses.size).toBe(0);
});

async function prepareTwoChunks() {
  const platform = startLocalApi();
  await platform.signIn(DEMO_ACCOUNTS.performer.phone, DEMO_PASSWORD);
  // Only the last two bytes are 7, one on each side of the chunk border, so a swapped or lost
  // chunk would change the film that is compared later.
  const bytes = new Uint8Array(CHUNK_SIZE_BYTES + 1).fill(7, -2);
  const file = simulateFilms().filmOf(bytes, '');
  return { ...platform, bytes, file, probe: await probeVideoFile(file) };
}

it('sends a film chunk by chunk, and the platform holds the same film', async () => {
  const { api, bytes, file, probe } = await prepareTwoChunks();
  expect(probe).toMatchObject({ durationSec: 12.35, isVertical: true, totalChunks: 2 });
  const told: unknown[] = [];
  await uploadVideoInChunks({
    file,
    probe,
    onProgress: ({ uploadedBytes }) => told.push(uploadedBytes),
    onStatusChange: ({ label }) => told.push(label),
  });
  expect(told).toEqual(['上传中（1/2）', CHUNK_SIZE_BYTES, '上传中（2/2）', CHUNK_SIZE_BYTES + 1, '合并中']);
  const [kept] = uploadsOf(api.world).values();
  expect(kept?.type).toBe('video/mp4');
  expect(Buffer.from(bytes).equals(kept?.bytes ?? new Uint8Array())).toBe(true);
});

// The counts show where it stopped: 1 is the session alone, 2 adds chunk 0 and proves that chunk 1
// was never sent, 4 is the session, both chunks and the merging.
it.each([
  ['/video-upload-sessions', '上传会话创建失败', 1],
  ['/video-upload-sessions/*/chunks/0', '网络请求故障', 2],
  ['/video-upload-sessions/*/complete', '上传合并失败', 4],
])('a refusal of %s ends the upload with %j', async (path, message, requestCount) => {
  const { api, requests, file, probe } = await prepareTwoChunks();
  // The status is 200, so the refusal has to be recognised by `success: false` in the body.
  api.faults.add({ path, fail: { status: 200, body: { success: false } } });
  await expect(uploadVideoInChunks({ file, probe })).rejects.toMatchObject({ message });
  expect(requests).toHaveLength(requestCount);
});

it("keeps one person's upload and works from another", async () => {
  const { signIn, file, probe } = await prepareTwoChunks();
  const { sessionId } = await uploadVideoInChunks({ file, probe });
  await signIn(DEMO_ACCOUNTS.host.phone, DEMO_PASSWORD);
  const film = { title: '晚歌', narrativeTerritoryCode: '522600', uploadSessionId: sessionId };
  // `allSettled` lets all five attempts finish; one that succeeded would appear as `false` among
  // the statuses and fail the comparison.
  const attempts = await Promise.allSettled([
    apiClient.post('/videos', film),
    apiClient.post('/videos', { ...film, targetAuthorId: 'yang-wanqiu' }),
    apiClient.get('/content/user/yang-wanqiu'),
    apiClient.get('/image-stories/image-story-chixin'),
    apiClient.delete('/videos/film-chan-ge'),
  ]);
  expect(attempts.map((attempt) => 'reason' in attempt && attempt.reason.status)).toEqual([404, 403, 403, 404, 404]);
});
