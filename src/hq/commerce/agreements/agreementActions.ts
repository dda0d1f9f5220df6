/*
 * Builds the decisions that headquarters can take on an agreement: what to ask, where to send the
 * answer and how to tell whether it went through. Two tables meet here, one by verb for the
 * question and the resulting status, one by family and verb for the preset remark and the failure
 * message. The second also settles which actions exist, since a pair without wording yields null.
 * The loader of the same family is used both for comparing the agreement with what was shown and
 * for finding out the outcome.
 */
import { decision } from '#hq/commerce/decision.ts';
import { note, trimmedReason } from '#ui/console/actions.tsx';
import { asShown } from '#ui/console/asShown.ts';
import { ifNow } from '#ui/console/findOut.ts';
import {
  type AgreementFamily,
  type AgreementMirror,
  type AgreementVerb,
  agreementsLoader,
  decisionPath,
} from './agreement.ts';
import { endingQuestion, partyName } from './agreementTexts.ts';

/**
 * The outcome is the status an agreement has once the verb went through. ACTIVE stands twice
 * because refusing a termination leaves the agreement in force. TERMINATED also selects the longer
 * question that names the party and the open orders.
 */
const VERBS: Record<AgreementVerb, { ask: typeof note; question: string; outcome: string }> = {
  approve: { ask: note, question: '请输入确认备注', outcome: 'ACTIVE' },
  reject: { ask: trimmedReason, question: '请输入驳回原因', outcome: 'REJECTED' },
  'approve-termination': { ask: note, question: '请输入确认解除备注', outcome: 'TERMINATED' },
  'reject-termination': { ask: trimmedReason, question: '请输入驳回解除原因', outcome: 'ACTIVE' },
  terminate: { ask: note, question: '请输入平台直接解除备注', outcome: 'TERMINATED' },
};

type Wording = Partial<Record<AgreementVerb, [preset: string, failure: string]>>;

/**
 * A gap here means that the action isn't offered: artist, principalDistribution and binding have
 * none, and a principal's agreement can be ended or kept but not approved or rejected. The
 * families have to match those in groupAgreements.ts, or an agreement would be counted as waiting
 * with no decision to offer.
 */
const WORDINGS: Partial<Record<AgreementFamily, Wording>> = {
  supplier: {
    approve: ['已核对主体、合规与服务边界，准许协议正式生效。', '确认供应商协议失败'],
    reject: ['请补齐主体资料、合规证明或服务边界后重新提交。', '驳回供应商协议失败'],
    'approve-termination': ['平台已核对解除原因、历史履约与留档范围，同意解除供应商协议。', '确认供应商协议解除失败'],
    'reject-termination': ['当前仍存在未闭环履约或待确认事项，暂不批准解除。', '驳回供应商协议解除申请失败'],
    terminate: ['平台已裁定即时解除供应商协议，并保留历史订单、售后与结算留档。', '直接解除供应商协议失败'],
  },
  seller: {
    approve: ['已核对地域围栏与分发边界，准许协议正式生效。', '确认历史经营协议失败'],
    reject: ['请补齐地域归属或经营边界说明后重新提交。', '驳回历史经营协议失败'],
    'approve-termination': [
      '平台已核对解除原因、自动附挂回收与历史台账，同意解除历史经营协议。',
      '确认历史经营协议解除失败',
    ],
    'reject-termination': ['当前仍有未闭环经营事项，暂不批准解除历史经营协议。', '驳回历史经营协议解除申请失败'],
    terminate: ['平台已裁定即时解除历史经营协议，并回收自动附挂资格。', '直接解除历史经营协议失败'],
  },
  host: {
    approve: ['已核对Tavrin主体、经营边界与地域归属，准许自有民宿协议正式生效。', '确认民宿协议失败'],
    reject: ['请补齐主体资料、地域归属或经营边界说明后重新提交。', '驳回民宿协议失败'],
    'approve-termination': ['平台已核对解除原因、历史订单与履约留档，同意解除民宿协议。', '确认民宿协议解除失败'],
    'reject-termination': ['当前仍有未闭环入住、房态或结算事项，暂不批准解除。', '驳回民宿协议解除申请失败'],
    terminate: ['平台已裁定即时解除民宿协议，并停止新的公开经营资格。', '直接解除民宿协议失败'],
  },
  principal: {
    'approve-termination': [
      '平台已核对蜂巢经营解除原因、Tavrin绑定与历史履约留档，同意解除主理人经营协议。',
      '确认主理人经营协议解除失败',
    ],
    'reject-termination': ['当前蜂巢仍有未闭环履约、结算或绑定事项，暂不批准解除。', '驳回主理人经营协议解除申请失败'],
    terminate: ['平台已裁定即时解除主理人经营协议，并回收蜂巢经营放行。', '直接解除主理人经营协议失败'],
  },
};

/** Orders come and go under an agreement; that there are none to finish may be why it is ended. */
const termsOf = (agreement: AgreementMirror) => [
  ...[agreement.status, agreement.agreementNo, agreement.version, agreement.signedAt, agreement.effectiveTo],
  ...[agreement.adminNotes, agreement.terminationReason, agreement.territoryCode, partyName(agreement)],
  ...[agreement.contractNo, agreement.villageName],
  ...[agreement.snapshot.templateVersion, agreement.snapshot.displayTitle, agreement.snapshot.displaySections],
  agreement.openOrderCount > 0,
];

/** Null where a family knows no such decision. */
export function agreementAction(family: AgreementFamily, verb: AgreementVerb) {
  const wording = WORDINGS[family]?.[verb];
  if (!wording) return null;
  const [preset, failure] = wording;
  const { ask, question, outcome } = VERBS[verb];
  // findOut asks for the outcome status and the very remark that was sent. The status alone would
  // also fit a colleague's decision of the same kind with other words.
  return decision({
    // A remark already stored goes in ahead of the preset; || and not ?? is needed, because a
    // missing remark is read as ''.
    ask: (agreement: AgreementMirror) =>
      ask(outcome === 'TERMINATED' ? endingQuestion(agreement, question) : question, agreement.adminNotes || preset)(),
    path: (agreement) => decisionPath(agreement, verb),
    body: (adminNotes) => ({ adminNotes }),
    // The family keeps equal ids of two families apart. The verb is left out, so approving and
    // rejecting one agreement share a key.
    key: ({ id }) => `agreement:${family}:${id}`,
    failure,
    subject: partyName,
    expects: asShown(agreementsLoader(family), { nameOf: partyName, facts: termsOf }),
    findOut: ifNow(agreementsLoader(family), (now, _, sent) => now.status === outcome && now.adminNotes === sent),
  });
}
