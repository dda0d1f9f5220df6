/*
 * Words an agreement for the console: its status, party, detail lines, remarks, time line and the
 * question asked before it is ended. The functions work on the record alone and keep no state.
 * Tables keyed by AgreementFamily hold what differs between families, so a new family won't
 * type-check until it has a party name, details and a title. Missing values mostly turn into '--'
 * or a phrase, so that a line keeps its parts.
 */
import { AGREEMENT_STATUS_LABELS } from '#applications/agreements/operatingAgreement.ts';
import { textListOf } from '#core/serverValues.ts';
import { joinParagraphs } from '#core/texts.ts';
import { upperCode } from '#hq/commerce/formats.ts';
import { formatDateTime } from '#ui/dateTime.ts';
import type { AgreementFamily, AgreementMirror } from './agreement.ts';

/**
 * The upper-case form serves the lookup only, and a code without a label keeps its own spelling.
 * This leniency is for display: a status in lower case may get a label and still not count as
 * waiting.
 */
export const agreementStatusLabel = (status: string) =>
  AGREEMENT_STATUS_LABELS.get(upperCode(status)) ?? (status || '--');

const hostName = ({ hostUser }: AgreementMirror) => hostUser.name || hostUser.phone || '未识别Tavrin';
/**
 * Unlike a host, a principal without a name is not shown by phone number.
 */
const principalName = ({ principalUser }: AgreementMirror) => principalUser.name || '未识别主理人';

const PARTY_NAMES: Record<AgreementFamily, (agreement: AgreementMirror) => string> = {
  supplier: ({ supplier }) => supplier.name || '未识别主体',
  artist: ({ artistUser }) => artistUser.name || artistUser.phone || '未识别Quenlo人物',
  seller: ({ seller }) => seller.name || '未识别经营主体',
  host: hostName,
  principal: principalName,
  principalDistribution: principalName,
  // Both sides fall back on their own: a principal named 沈 and a host with only the phone 138 give
  // '沈 × 138'.
  binding: (agreement) => `${principalName(agreement)} × ${hostName(agreement)}`,
};

export const partyName = (agreement: AgreementMirror) => PARTY_NAMES[agreement.family](agreement);

/** The lines under the party of an agreement that waits for a decision. */
export function waitingLines(agreement: AgreementMirror): string[] {
  const { family, status, agreementNo, contractNo, villageName, territoryCode } = agreement;
  const updated = `更新时间：${formatDateTime(agreement.updatedAt)}`;
  // This comes before the look at the status, because a principal's agreement waits only for its
  // termination and so has no lines for a new signature.
  if (family === 'principal') return [`合同号：${contractNo || '--'}`, `村落：${villageName || '--'}`, updated];
  // For the other families, a status other than PENDING_REVIEW means that the agreement is asked
  // to end, where the time of the last change says more than the time of signing.
  if (status !== 'PENDING_REVIEW') return [`协议号：${agreementNo}`, updated];
  // The supplier's phone is picked for a host too but goes unused, as the host's last line shows
  // the territory instead.
  const { phone } = family === 'seller' ? agreement.seller : agreement.supplier;
  return [
    `协议号：${agreementNo}`,
    `提交时间：${formatDateTime(agreement.signedAt)}`,
    family === 'host' ? `地域：${territoryCode || '--'}` : `联系方式：${phone || '--'}`,
  ];
}

/**
 * The reason counts only while the request waits. One that still stands in the record after the
 * termination was refused is not shown.
 */
const endingReason = ({ status, terminationReason }: AgreementMirror) =>
  status === 'TERMINATION_PENDING_REVIEW' && terminationReason ? `解除原因：${terminationReason}` : '';

/**
 * textListOf drops the blanks, so a principal's request without a reason gives an empty list.
 */
export const waitingRemarks = (agreement: AgreementMirror): string[] =>
  textListOf([endingReason(agreement), agreement.family === 'principal' ? '' : agreement.adminNotes]);

/** What the question says before an agreement is ended. */
export const endingQuestion = (agreement: AgreementMirror, question: string) =>
  joinParagraphs([
    partyName(agreement),
    endingReason(agreement),
    agreement.openOrderCount > 0 && `注意：名下还有 ${agreement.openOrderCount} 笔订单没有完成或结算。`,
    question,
  ]);

/** The parts of the line under the party of an agreement on file. */
export function mirrorDetails(agreement: AgreementMirror): string[] {
  const { snapshot, contractNo, version, reviewedAt, effectiveAt, filedAt } = agreement;
  const number = agreement.agreementNo || '--';
  const village = agreement.villageName || '--';
  // Each entry pairs the leading parts with the moment that the family prefers; '' means that it
  // has none, and signedAt or else updatedAt steps in below. A principal without a contract number
  // shows its version instead: version 3 gives 'V3', and no version gives 'V--'.
  const details: Record<AgreementFamily, [parts: string[], filedAt: string]> = {
    supplier: [[`协议号：${number}`], reviewedAt],
    seller: [[`协议号：${number}`], reviewedAt],
    artist: [[`协议号：${number}`], ''],
    host: [[`协议号：${number}`, `地域：${agreement.territoryCode || '--'}`], reviewedAt],
    principalDistribution: [[`协议号：${number}`, `地域：${snapshot.territoryCode || '--'}`], ''],
    binding: [[`备案号：${number}`, `蜂巢：${village}`], effectiveAt || filedAt],
    principal: [[`合同号：${contractNo || `V${version || '--'}`}`, `村落：${village}`], reviewedAt],
  };
  const [parts, moment] = details[agreement.family];
  return [
    ...parts,
    `模板版本：${snapshot.templateVersion ?? '--'}`,
    `生效/留档：${formatDateTime(moment || agreement.signedAt || agreement.updatedAt)}`,
  ];
}

export const MIRROR_TITLES: Record<AgreementFamily, string> = {
  supplier: '供应商协议镜像',
  artist: 'Quenlo授权协议镜像',
  seller: '历史经营协议镜像',
  host: 'Tavrin线下履约协议镜像',
  principalDistribution: '主理人分销协议镜像',
  binding: 'Tavrin、主理人与平台三方协议镜像',
  principal: '主理人旅行协议镜像',
};

export function timelineOf(agreement: AgreementMirror) {
  const { signedAt, reviewedAt, filedAt, effectiveFrom, effectiveAt, terminatedAt, effectiveTo, updatedAt } = agreement;
  // Each row but the first and last falls back to related moments, so one date may stand under two
  // labels.
  const moments = {
    签署时间: signedAt,
    '审核/备案时间': reviewedAt || filedAt || effectiveFrom,
    生效时间: effectiveAt || effectiveFrom || reviewedAt,
    终止时间: terminatedAt || effectiveTo,
    最近更新: updatedAt,
  };
  // Filtering comes before formatting, so an unknown moment leaves no row at all. The rows keep
  // the order written above, as object keys that aren't integers do.
  return Object.entries(moments)
    .filter(([, moment]) => moment)
    .map(([label, moment]) => [label, formatDateTime(moment)] as const);
}
