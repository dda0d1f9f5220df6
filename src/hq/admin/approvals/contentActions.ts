import { type ApiResponse, unlessRefused } from '#core/api/types.ts';
import { action, confirmation, note } from '#ui/console/actions.tsx';
import {
  type Classification,
  type QueuedContent,
  sendApproval,
  sendApprovalOfAllVideos,
  sendClassification,
  sendRejection,
  sendRenderRetry,
} from './queuedContent.ts';

/** Videos and picture stories are numbered apart. */
export const contentKey = ({ id, isImageStory }: QueuedContent) => `${isImageStory ? 'story' : 'video'}:${id}`;

/** What is decided leaves the list at once: should the reload fail, it would stand there to be decided again. */
interface Leaving {
  leaveList: () => void;
}

async function decide(request: Promise<ApiResponse>, { leaveList }: Leaving) {
  const reply = unlessRefused(await request);
  leaveList();
  return reply;
}

const decisions = (approvalFailure: string, question: string, rejectionFailure: string) => ({
  approveContent: action({
    send: (item: QueuedContent & Leaving) => decide(sendApproval(item), item),
    key: contentKey,
    failure: approvalFailure,
  }),
  rejectContent: action({
    ask: note(question),
    send: (item: QueuedContent & Leaving, adminNotes) => decide(sendRejection(item, adminNotes), item),
    key: contentKey,
    failure: rejectionFailure,
  }),
});

const STORY_DECISIONS = decisions('图文审核失败', '请输入图文驳回原因（可选）', '图文驳回失败');
const VIDEO_DECISIONS = decisions('视频审核失败', '请输入视频驳回原因（可选）', '视频驳回失败');

export const decisionsFor = ({ isImageStory }: QueuedContent) => (isImageStory ? STORY_DECISIONS : VIDEO_DECISIONS);

const askCode = (question: string, preset: string) => note(question, preset)()?.trim().toUpperCase();

/** The words are the server's to check. The lyrics are optional: no answer keeps them. */
function askClassification(item: QueuedContent): Classification | null {
  const contentFormat = askCode('请输入内容格式：MV_PROGRAM 或 VLOG', item.contentFormat || 'VLOG');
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
  return { contentFormat, contentCategory, packagingMode, lyricSummary: lyrics || item.lyricSummary };
}

export const reclassifyVideo = action({
  ask: askClassification,
  send: sendClassification,
  key: contentKey,
  success: '分类已更新',
  tellsAtOnce: true,
  failure: '分类更新失败',
});

export const retryVideoRender = action({
  send: sendRenderRetry,
  key: contentKey,
  success: '风格化包装任务已重试',
  tellsAtOnce: true,
  failure: '风格化包装重试失败',
});

export const ALL_VIDEOS = 'all-videos';

export const approveAllPendingVideos = action({
  ask: confirmation('当前用于测试联调。确定将所有待审视频一键通过吗？'),
  send: (videos: Leaving) => decide(sendApprovalOfAllVideos(), videos),
  key: () => ALL_VIDEOS,
  success: '批量审核完成',
  tellsAtOnce: true,
  failure: '批量审核失败',
});
