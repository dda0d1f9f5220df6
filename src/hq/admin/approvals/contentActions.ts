/*
 * Defines the console actions by which an administrator approves, rejects, reclassifies or
 * re-renders waiting work, and approves all waiting videos in one go. Each action joins a sender
 * from queuedContent.ts to a key, its messages and, where needed, a question or a check. The
 * checks load the review queue anew and tell works apart by contentKey. Approval and rejection
 * come as a pair, one for stories and one for videos, which differ only in wording.
 */
import { apiClient } from '#core/api/apiClient.ts';
import { expectUnchanged } from '#core/data/expectUnchanged.ts';
import { joinParagraphs } from '#core/texts.ts';
import { loadWork } from '#records/work/loadPublicContent.ts';
import { action, confirmation, note, requiredFigure } from '#ui/console/actions.tsx';
import { asShown } from '#ui/console/asShown.ts';
import { ifSeen } from '#ui/console/findOut.ts';
import {
  type Classification,
  type QueuedContent,
  sendApproval,
  sendApprovalOfAllVideos,
  sendClassification,
  sendRejection,
  sendRenderRetry,
} from './queuedContent.ts';
import { loadReviewQueue } from './reviewQueue.ts';

/** Videos and picture stories are numbered apart. */
export const contentKey = ({ id, isImageStory }: QueuedContent) => `${isImageStory ? 'story' : 'video'}:${id}`;

/**
 * Drops the queue's applications. What remains still mixes videos with picture stories, so callers
 * that mean films alone must filter by isImageStory.
 */
const loadWaiting = async (signal: AbortSignal) => (await loadReviewQueue(signal)).videos;

/** An author may rewrite a work that waits; its processing, which makes film and poster anew, goes on by itself. */
const factsOf = (item: QueuedContent) => [
  contentKey(item),
  ...[item.title, item.caption, item.location, item.story],
  ...[item.contentFormat, item.contentCategory, item.packagingMode, item.lyricSummary],
];

/**
 * Approval and rejection share this key and this check. The facts leave out hqReady, the render
 * task and the media addresses, so a film that merely gets further in processing does not count as
 * changed.
 */
const ON_ITEM = {
  key: contentKey,
  expects: asShown(loadWaiting, { keyOf: contentKey, facts: factsOf }),
};

/** Approved, a work has left the queue, and visitors can open it. */
const ifPublic = ifSeen(
  async (signal, { id, isImageStory }: QueuedContent) => ({
    waiting: await loadWaiting(signal),
    work: await loadWork(apiClient, isImageStory ? 'story' : 'video', id),
  }),
  ({ waiting, work }, on) => work !== null && waiting.every((item) => contentKey(item) !== contentKey(on)),
);

/**
 * Approval carries a findOut check, because an approved work can be seen in public. Rejection has
 * none, and asks for a note first.
 */
const decisions = (approvalFailure: string, question: string, rejectionFailure: string) => ({
  approveContent: action({
    ...ON_ITEM,
    send: sendApproval,
    findOut: ifPublic,
    failure: approvalFailure,
  }),
  rejectContent: action({
    ...ON_ITEM,
    // A title 'A' puts 「A」 before the question; an empty title puts no empty brackets there.
    ask: ({ title }: QueuedContent) => note(joinParagraphs([title && `「${title}」`, question]))(),
    // The note may be empty: sendRejection then sends null in its place.
    send: (item, adminNotes: string) => sendRejection(item, adminNotes),
    failure: rejectionFailure,
  }),
});

/**
 * Both pairs are built once, when the module loads, so decisionsFor hands out the same action
 * objects at each call.
 */
const STORY_DECISIONS = decisions('图文审核失败', '请输入图文驳回原因（可选）', '图文驳回失败');
const VIDEO_DECISIONS = decisions('视频审核失败', '请输入视频驳回原因（可选）', '视频驳回失败');

export const decisionsFor = ({ isImageStory }: QueuedContent) => (isImageStory ? STORY_DECISIONS : VIDEO_DECISIONS);

/**
 * A typed 'vlog' becomes 'VLOG'. A null or undefined answer comes out as undefined, which
 * askClassification takes as breaking off.
 */
const askCode = (question: string, preset: string) => requiredFigure(question, preset)()?.toUpperCase();

/** The words are the server's to check. The lyrics are optional: no answer keeps them. */
function askClassification(item: QueuedContent): Classification | null {
  // The work's present value is offered first, and a fixed preset only where it has none.
  const contentFormat = askCode('请输入内容格式：MV_PROGRAM 或 VLOG', item.contentFormat || 'VLOG');
  // Without a code the whole answer is null and the later questions are not asked, so no
  // half-filled classification can result.
  if (!contentFormat) return null;
  const contentCategory = askCode(
    '请输入内容类目：MUSIC_ART / FOLK_CULTURE_CRAFT / LIFE_TRAVEL',
    item.contentCategory || 'LIFE_TRAVEL',
  );
  if (!contentCategory) return null;
  const packagingMode = askCode(
    '请输入包装模式：AUTO_STYLE（风格化包装） 或 DIRECT_MASTER',
    item.packagingMode || 'DIRECT_MASTER',
  );
  if (!packagingMode) return null;
  const lyrics = note('如需更新歌词大意，请填写；保留原值可直接确认。', item.lyricSummary)();
  // An empty answer falls back to the present summary, so the lyrics can be replaced here but not
  // emptied.
  return { contentFormat, contentCategory, packagingMode, lyricSummary: lyrics || item.lyricSummary };
}

/**
 * Pass only videos: sendClassification builds a video address whatever isImageStory says.
 */
export const reclassifyVideo = action({
  ask: askClassification,
  send: sendClassification,
  key: contentKey,
  expects: ON_ITEM.expects,
  success: '分类已更新',
  tellsAtOnce: true,
  failure: '分类更新失败',
});

/**
 * The check holds when the work still waits and its render task has another status than the one on
 * screen, say RUNNING after FAILED. A missing task counts as undefined, so a first task is a
 * difference too.
 */
export const retryVideoRender = action({
  send: sendRenderRetry,
  key: contentKey,
  success: '风格化包装任务已重试',
  findOut: ifSeen(loadWaiting, (waiting, on: QueuedContent) =>
    waiting.some((item) => contentKey(item) === contentKey(on) && item.renderTask?.status !== on.renderTask?.status),
  ),
  tellsAtOnce: true,
  failure: '风格化包装重试失败',
});

/**
 * Cannot clash with a contentKey, since those begin with 'story:' or 'video:'.
 */
export const ALL_VIDEOS = 'all-videos';

const NAME_OF_ALL = '全部待审视频';
export const videosAmong = (waiting: readonly QueuedContent[]) => waiting.filter(({ isImageStory }) => !isImageStory);

export const approveAllPendingVideos = action({
  ask: confirmation('当前用于测试联调。确定将所有待审视频一键通过吗？'),
  // The videos on screen are not sent; the request names no ids. They serve only the comparison in
  // expects.
  send: (_: { videos: readonly QueuedContent[] }) => sendApprovalOfAllVideos(),
  key: () => ALL_VIDEOS,
  subject: () => NAME_OF_ALL,
  // One that was handed in or changed since would go public unseen.
  expects: ({ videos }) =>
    expectUnchanged(videos, {
      name: NAME_OF_ALL,
      // The load gets a signal of its own that nothing aborts.
      load: async () => videosAmong(await loadWaiting(new AbortController().signal)),
      // One row of facts for each video, in queue order, so a video added or gone changes the list
      // as much as an edited one.
      facts: (all) => all.map(factsOf),
    }),
  // Those that are still being processed stay.
  findOut: ifSeen(loadWaiting, (waiting) => waiting.every(({ isImageStory, hqReady }) => isImageStory || !hqReady)),
  success: '批量审核完成',
  tellsAtOnce: true,
  failure: '批量审核失败',
});
