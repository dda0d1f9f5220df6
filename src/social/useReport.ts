import { apiClient } from '#core/api/apiClient.ts';
import { failureMessage, unlessRefused } from '#core/api/types.ts';
import { useWrite } from '#core/data/useWrite.ts';
import type { ServerRecord } from '#core/serverValues.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { tellFailure } from '#ui/browser/tellFailure.ts';
import { useTypedNotes } from '#ui/console/typedNotes.ts';
import { withRequestTimeout } from './withRequestTimeout.ts';

/** What is reported, as the platform is told. */
export interface ReportTarget {
  targetType: string;
  targetId: string | number;
  /** Who answers for it; empty when that isn't known. */
  targetUserId: string | null;
  /** What is meant, where the type has no word for it. */
  detail?: string;
}

const WORDING = {
  question: '请简要说明投诉原因。平台会按内容治理规则处理。',
  /** Null offers no block. */
  blockOffer: '投诉已收到。是否同时屏蔽该内容来源/作者？屏蔽后将减少看到其内容。' as string | null,
  blocked: '已投诉并屏蔽该内容来源/作者。',
  /** What the platform is told. */
  blockReason: '投诉后拉黑',
};

type Wording = typeof WORDING;
type OnBlocked = (userId: string) => void;

const keyOf = ({ targetType, targetId }: ReportTarget) => `${targetType}:${targetId}`;

/** Asks for the reason, reports and offers to block who answers for it. One report of a target at a time. */
export function useReport(ownWording: Partial<Wording> = {}) {
  /** Reasons that didn't arrive, by target: the next question brings them back. */
  const unsent = useTypedNotes().about('reports');
  const send = (target: ReportTarget, onBlocked: OnBlocked | undefined) =>
    askAndReport(target, { ...WORDING, ...ownWording }, unsent, onBlocked);
  const { submit } = useWrite<Parameters<typeof send>, void>(send, {
    key: keyOf,
    failure: '投诉失败，请稍后再试。',
    subject: () => '投诉',
    isSilent: true,
  });
  return (target: ReportTarget, onBlocked?: OnBlocked) => tellFailure(submit(target, onBlocked));
}

/** Fetched when somebody reports: every page of a work, a person or a product has the button. */
async function loadQuestions() {
  const [{ askText }, { askConfirmation }] = await Promise.all([
    import('#ui/dialogs/askText.tsx'),
    import('#ui/dialogs/askConfirmation.tsx'),
  ]);
  return { askText, askConfirmation };
}

const post = (path: string, body: ServerRecord) => withRequestTimeout(apiClient.post(path, body)).then(unlessRefused);

async function askAndReport(
  target: ReportTarget,
  { question, blockOffer, blocked, blockReason }: Wording,
  unsent: Map<string, string>,
  onBlocked?: OnBlocked,
) {
  const key = keyOf(target);
  const { askText, askConfirmation } = await loadQuestions();
  const reason = (await askText(question, unsent.get(key)))?.trim();
  if (!reason) return;
  unsent.set(key, reason);
  const { message } = await post('/social/reports', { ...target, reason });
  unsent.delete(key);
  const { targetUserId } = target;
  if (!targetUserId || !blockOffer || !(await askConfirmation(blockOffer))) {
    browserFeedback.alert(message || '投诉已收到。');
    return;
  }
  try {
    await post('/social/blocks', { targetUserId, reason: blockReason });
    onBlocked?.(targetUserId);
    browserFeedback.alert(blocked);
  } catch (error) {
    browserFeedback.alert(`投诉已收到，但屏蔽没有成功：${failureMessage(error, '请稍后再试。')}`);
  }
}
