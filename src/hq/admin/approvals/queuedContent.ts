/*
 * Reads a waiting work from the server's record into one checked shape, and sends the reviewer's
 * decisions on it. readQueuedContent gathers the texts, media addresses, story and processing
 * reports, and the types are derived from what the readers return, so a field added to a reader
 * joins its type too. The senders take a work so read and build the request address from its id
 * and, for approval and rejection, its kind.
 */
import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { firstText, isRecord, recordOf, type ServerRecord, textListOf, textOf, textsOf } from '#core/serverValues.ts';
import { cleanText } from '#core/texts.ts';
import { readContentItem } from '#records/work/contentItem.ts';
import { storyPictures, storyText } from '#records/work/storyContent.ts';
import { resolveMediaUrl } from '#ui/console/mediaAddress.ts';

/** A whole number from 0 to 100; null where there is none. A JSON null counts as 0. */
export function clampPercent(value: unknown): number | null {
  // Undefined is set apart from null: it becomes NaN and so null in the end. An empty string
  // becomes 0 through Number('').
  const percent = value === null ? 0 : value === undefined ? Number.NaN : Number(value);
  // 37.5 gives 38, 120.4 gives 100 and -3 gives 0. An infinite value is no progress rather than
  // 100.
  return Number.isFinite(percent) ? Math.min(100, Math.max(0, Math.round(percent))) : null;
}

/**
 * Null means that no task was sent; a task sent with gaps is still a task, with empty texts.
 */
function readTask(sent: unknown) {
  if (!isRecord(sent)) return null;
  return {
    status: textOf(sent.status),
    statusLabel: textOf(sent.statusLabel),
    stageLabel: cleanText(sent.stageLabel),
    progressLabel: cleanText(sent.progressLabel),
    progressDetail: cleanText(sent.progressDetail),
    percent: clampPercent(sent.progressPercent),
  };
}

export type ProcessingTask = NonNullable<ReturnType<typeof readTask>>;

/**
 * Missing facts do not fail: the size becomes NaN, which formatFileSize shows as '--', and the
 * texts stay empty. A frame needs both sides, so a width alone gives none.
 */
function readFilmFacts(sent: unknown) {
  const { totalSizeBytes, durationSec, width, height } = recordOf(sent);
  return {
    bytes: Number(totalSizeBytes),
    duration: durationSec ? `${textOf(durationSec)}s` : '',
    frame: width && height ? `${textOf(width)}×${textOf(height)}` : '',
  };
}

const readIngest = (sent: ServerRecord) => ({
  status: textOf(sent.status),
  statusLabel: textOf(sent.statusLabel),
  failureReason: textOf(sent.failureReason),
  task: readTask(sent.ingestTask),
  source: readFilmFacts(sent.sourceMeta),
  playback: readFilmFacts(sent.playbackMeta),
});

/** One that may not be loaded counts as none. */
const firstAddress = (...sent: unknown[]) => sent.map(resolveMediaUrl).find(Boolean) ?? '';

/** What the readers of a picture story get besides its head. */
function readStory(sent: ServerRecord) {
  const item = readContentItem(sent);
  // The defaults stand in for undefined only, so that the lists below can be used without checks.
  const { annotations = [], culturalTags = [], relatedPeople = [], contentReferences = [] } = item;
  const text = storyText({ body: item.body ?? '' });
  const references = contentReferences.map(({ displayText }) => textOf(displayText));
  return { text, ...storyPictures(item), annotations, culturalTags, relatedPeople, references };
}

/**
 * Each name is both the field read from the server's record and the field of the result. `as
 * const` keeps the names as literal types.
 */
const TEXTS = [
  'id',
  'title',
  'caption',
  'author',
  'location',
  'videoType',
  'createdAt',
  'contentFormat',
  'contentFormatLabel',
  'contentCategory',
  'contentCategoryLabel',
  'packagingMode',
  'packagingModeLabel',
  'complianceStatus',
  'complianceStatusLabel',
  'processingRoute',
  'processingRouteLabel',
  'lyricSummary',
  'mediaAspectRatioCss',
] as const;

export function readQueuedContent(sent: ServerRecord) {
  // A work without a pipeline is read as one whose four reports are missing.
  const { ingestSummary, renderTask, complianceSummary, packagingSummary } = recordOf(sent.pipeline);
  // Either field may tell the kind, in any case of letters: 'image_story' counts. Whatever else is
  // sent is treated as a video.
  const isImageStory = firstText(sent.contentKind, sent.feedContentType)?.toUpperCase() === 'IMAGE_STORY';
  // The two address lists run in different orders. With only vid and mediaUrl sent, playable is
  // vid and source is mediaUrl; with vid alone both are the same, and mediaOf then offers no
  // separate source link. hqReady needs a true, not merely a truthy value.
  return {
    ...textsOf(sent, TEXTS),
    isImageStory,
    story: isImageStory ? readStory(sent) : null,
    hqReady: sent.hqReady === true,
    reviewSignals: textListOf(sent.reviewSignals),
    playable: firstAddress(sent.vid, sent.streamUrl, sent.mediaUrl, sent.sourceMediaUrl),
    source: firstAddress(sent.sourceMediaUrl, sent.mediaUrl, sent.vid),
    poster: firstAddress(sent.poster, sent.coverUrl),
    ingest: isRecord(ingestSummary) ? readIngest(ingestSummary) : null,
    renderTask: readTask(renderTask),
    // Only shown, so they are read where their lines are made.
    complianceSummary: isRecord(complianceSummary) ? complianceSummary : null,
    packagingSummary: recordOf(packagingSummary),
  };
}

/** A video or a picture story that waits for review. */
export type QueuedContent = ReturnType<typeof readQueuedContent>;

export type Classification = Pick<
  QueuedContent,
  'contentFormat' | 'contentCategory' | 'packagingMode' | 'lyricSummary'
>;

/**
 * Ids of videos and stories may coincide, so the kind has to choose the path; the wrong one would
 * decide on another work.
 */
const pathOf = ({ id, isImageStory }: QueuedContent) =>
  isImageStory ? address`/admin/image-stories/${id}` : address`/admin/videos/${id}`;

export const sendApproval = (item: QueuedContent) => apiClient.post(`${pathOf(item)}/approve`);

/**
 * An empty note goes out as null, not as empty text.
 */
export const sendRejection = (item: QueuedContent, adminNotes: string) =>
  apiClient.post(`${pathOf(item)}/reject`, { adminNotes: adminNotes || null });

/**
 * All four values are sent, including those the reviewer left as they were.
 */
export const sendClassification = ({ id }: QueuedContent, classification: Classification) =>
  apiClient.patch(address`/admin/videos/${id}/classification`, classification);

export const sendRenderRetry = ({ id }: QueuedContent) => apiClient.post(address`/admin/videos/${id}/render-retry`);

/**
 * Names no works: which videos are approved is settled by the server, not by the list on screen.
 */
export const sendApprovalOfAllVideos = () => apiClient.post('/admin/videos/approve-all-pending');
