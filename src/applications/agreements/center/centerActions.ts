import { BINDING_REJECTION, type BindingStep } from '#applications/agreements/bindingInvitations.ts';
import { TERMINATION_CODE, TERMINATION_SIGNATURE } from '#applications/agreements/relationDocuments.ts';
import { addressOrNull } from '#core/address.ts';
import {
  type AgreementPreview,
  agreementDisplaySections,
  fetchAgreementPreview,
} from '#core/agreements/agreementCodes.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { requestUrl } from '#core/api/requestUrl.ts';
import { pathInsideClient } from '#core/navigation.ts';
import { firstText } from '#core/serverValues.ts';
import { WordedError } from '#core/WordedError.ts';
import { askText } from '#ui/dialogs/askText.tsx';
import { type AgreementCenterItem, type BindingInvitationAction, mayShowTemplate } from './centerItem.ts';

type Body = Readonly<Record<string, unknown>>;

/** Something that the user can do in the centre, ready to be asked about and sent. */
export interface CenterAction {
  /** Tells the pressed control from the others while it runs. */
  marker: string;
  endpoint: string;
  /** Null when the user thinks better of it. `typed` is their reason from an attempt that failed. */
  askBody: (typed?: string) => Body | null | Promise<Body | null>;
  /** Names what it is about. */
  subject: string;
  /** Whether the centre shows that it has been done, which tells when its answer was lost. */
  isDone: (items: readonly AgreementCenterItem[], before: readonly AgreementCenterItem[]) => boolean;
  /** It may open or close a console, so the user is read again. */
  changesUser?: boolean;
  success: string;
  failure: string;
}

/** The server names the address, and the user's token goes along: nothing but a path inside the API will do. */
export async function postToEndpoint(endpoint: string, body: object) {
  if (!pathInsideClient(endpoint) || !addressOrNull(() => requestUrl(endpoint))) throw new WordedError('');
  return apiClient.post(endpoint, body);
}

const askReason = async (question: string, preset: string) => (await askText(question, preset))?.trim();

export const signAgreementCenterItem = (item: AgreementCenterItem): CenterAction => ({
  marker: item.agreementCode,
  endpoint: item.signEndpoint,
  askBody: () => item.signPayload,
  subject: item.label,
  isDone: (items) => !items.some(({ signEndpoint, canSign }) => canSign && signEndpoint === item.signEndpoint),
  changesUser: true,
  success: `${item.label} 已完成签署`,
  failure: '签署失败',
});

export const rejectAgreementCenterItem = (item: AgreementCenterItem): CenterAction => ({
  marker: `reject:${item.currentRecordId}`,
  endpoint: item.rejectEndpoint,
  async askBody(typed) {
    const reason =
      item.agreementCode === TERMINATION_CODE
        ? await askReason('请简要说明不同意解除的原因', typed ?? '当前仍有协作事项需要先沟通处理。')
        : await askReason('请简要说明不同意建立协作关系的原因', typed ?? '当前阶段暂不建立协作关系。');
    return reason ? { agreementVersion: item.signPayload.agreementVersion, reason, buttonText: '不同意' } : null;
  },
  subject: item.label,
  isDone: (items) =>
    !items.some(({ rejectEndpoint, canReject }) => canReject && rejectEndpoint === item.rejectEndpoint),
  success: '已记录您的选择',
  failure: '提交失败',
});

export const submitRelationTermination = (item: AgreementCenterItem, shown: AgreementPreview): CenterAction => ({
  marker: `termination:${item.currentRecordId}`,
  endpoint: item.terminationEndpoint,
  async askBody(typed) {
    const reason = await askReason('请填写发起关系解除的原因', typed ?? '双方协作安排发生变化，申请解除当前协作关系。');
    return reason ? { reason, agreementVersion: shown.templateVersion, ...TERMINATION_SIGNATURE } : null;
  },
  subject: item.label,
  // The relation stays in force; a confirmation of its end, signed by the user, has joined it.
  isDone: (items, before) =>
    items.some(
      ({ agreementCode, status, currentRecordId: id }) =>
        agreementCode === TERMINATION_CODE &&
        status === 'PENDING_REVIEW' &&
        before.every(({ currentRecordId }) => currentRecordId !== id),
    ),
  success: '解除申请已发出，等待对方确认',
  failure: '解除申请提交失败',
});

const STEPS = {
  accept: { endpoint: 'acceptEndpoint', offer: 'canAccept' },
  reject: { endpoint: 'rejectEndpoint', offer: 'canReject' },
  'formal-sign': { endpoint: 'formalSignEndpoint', offer: 'canFormalSign' },
} as const;

export const runBindingInvitationAction = (invitation: BindingInvitationAction, step: BindingStep): CenterAction => ({
  marker: `binding:${invitation.id}:${step}`,
  endpoint: invitation[STEPS[step].endpoint],
  async askBody(typed = BINDING_REJECTION.preset) {
    if (step !== 'reject') return {};
    const reason = await askText(BINDING_REJECTION.question, typed);
    return reason === null ? null : { reason };
  },
  subject: invitation.partnerName || invitation.principalName,
  isDone: (items) =>
    !items
      .flatMap(({ bindingInvitationActions }) => bindingInvitationActions)
      .some((open) => open.id === invitation.id && open[STEPS[step].offer]),
  changesUser: true,
  success: '操作已完成',
  failure: '操作失败',
});

export async function loadItemDocument(item: AgreementCenterItem): Promise<AgreementPreview> {
  if (item.preview && agreementDisplaySections(item.preview).length > 0) return item.preview;
  if (!mayShowTemplate(item)) {
    throw new WordedError('该记录未提供可核验的原始全文。请联系平台查阅历史留档；当前正式协议请在当前协议列表查看。');
  }
  const { success, data, error, message } = await fetchAgreementPreview(item.agreementCode);
  if (success && data.agreement && agreementDisplaySections(data.agreement).length > 0) return data.agreement;
  throw new WordedError(firstText(error, message) ?? '协议全文暂未加载成功，请重试。');
}
