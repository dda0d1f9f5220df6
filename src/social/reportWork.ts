/*
 * Takes a complaint about a work through browser dialogs: ask for the reason, send the report,
 * then offer to block the author. Both requests go through `send`, which applies the timeout and
 * turns a refused answer into an exception. Reporting and blocking catch their failures
 * separately, so the user learns which of the two went wrong.
 */
import { apiClient } from '#core/api/apiClient.ts';
import { failureMessage, refusal } from '#core/api/types.ts';
import type { ServerRecord } from '#core/serverValues.ts';
import type { ContentItem } from '#records/work/contentItem.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { withRequestTimeout } from './withRequestTimeout.ts';

export type ReportTarget = 'VIDEO' | 'IMAGE_STORY';

const REASON_QUESTION = '请简要说明投诉原因。平台会按内容治理规则处理。';
const BLOCK_OFFER = '投诉已收到。是否同时屏蔽该内容来源/作者？屏蔽后将减少看到其内容。';

async function send(path: string, body: ServerRecord) {
  const answer = await withRequestTimeout(apiClient.post(path, body));
  // An unsuccessful answer throws, so refusals and broken connections land in the same catch.
  if (!answer.success) throw refusal(answer, '');
  return answer;
}

/** Asks for the reason, reports the work and offers to block its author. */
export async function reportWork(item: ContentItem, targetType: ReportTarget, onBlocked: (authorId: string) => void) {
  const reason = browserFeedback.prompt(REASON_QUESTION)?.trim();
  // A cancelled prompt and a blank reason both end here, before anything is sent.
  if (!reason) return;
  // A blank authorId gives way to userId. When both are missing the report still goes out, but no
  // block is offered.
  const targetUserId = item.authorId?.trim() || item.userId?.trim() || '';
  try {
    const { message } = await send('/social/reports', { targetType, targetId: item.id, targetUserId, reason });
    if (targetUserId && browserFeedback.confirm(BLOCK_OFFER)) await blockAuthor(targetUserId, onBlocked);
    else browserFeedback.alert(message || '投诉已收到。');
  } catch (error) {
    browserFeedback.alert(failureMessage(error, '投诉失败，请稍后再试。'));
  }
}

async function blockAuthor(targetUserId: string, onBlocked: (authorId: string) => void) {
  try {
    await send('/social/blocks', { targetUserId, reason: '投诉后拉黑' });
    // Runs only after the server accepted the block, so the caller can drop the author's works
    // from view.
    onBlocked(targetUserId);
    browserFeedback.alert('已投诉并屏蔽该内容来源/作者。');
  } catch (error) {
    browserFeedback.alert(`投诉已收到，但屏蔽没有成功：${failureMessage(error, '请稍后再试。')}`);
  }
}
