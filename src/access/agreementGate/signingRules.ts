/*
 * Chooses the words around a signature and the data sent with it. For the sheet, sheetWords
 * gathers a notice for each relation document and picks a title and a lead by the kinds of
 * contexts in the list. A relation is worded from the side of the reading user, with names from
 * the business snapshot. For signing, one table of agreement codes decides both whether a second
 * tick is needed and which consent text goes into the signature.
 */
import type { AgreementRequirement } from '#core/agreements/agreementRequirements.ts';
import { textOf } from '#core/serverValues.ts';
import { RELATION_CONTEXTS, SUPPLIER_CONTEXTS } from './gateRules.ts';

const CONTEXT_LABELS = new Map([
  ['EXISTING_USER_CONFIRMATION', '存量用户新增或更新确认'],
  ['SUPPLIER_OPERATION_CATEGORY', '供应商经营类目协议'],
  ['REVENUE_SETTLEMENT', '供应商收款与结算协议'],
]);

export const requirementContextLabel = (contextType: string): string =>
  CONTEXT_LABELS.get(contextType) ?? '当前身份关系专项协议';

// Relations

export interface RelationNotice {
  /** Above the title, where that stands at the head of a document. */
  caption?: string;
  title: string;
  detail: string;
}

/**
 * Blank counts as missing: " 沈知远 " gives “沈知远”, while "  " gives the fallback without quotation
 * marks.
 */
export function quoteName(name: unknown, fallback: string): string {
  const trimmed = textOf(name).trim();
  return trimmed ? `“${trimmed}”` : fallback;
}

export function relationInvitationNotice(requirement: AgreementRequirement, userId: string): RelationNotice | null {
  if (requirement.contextType !== 'QUENLO_PRINCIPAL_RELATION') return null;
  const { subjectType, subjectId, subjectSignedAt } = requirement;
  const { secondarySubjectType, secondarySubjectId, secondarySignedAt } = requirement;
  const principal = quoteName(requirement.businessSnapshot.principalName, '该主理人');
  const quenlo = quoteName(requirement.businessSnapshot.quenloName, '该Quenlo');
  const relation = `本次拟建立的关系为：主理人${principal}与Quenlo${quenlo}。`;
  const invitation = `${relation}你确认并签署后，还需由平台审核通过，协作关系才会正式生效。`;

  // Only when the other side has signed and this user hasn't can the text say who sent the
  // invitation.
  if (subjectType === 'USER' && subjectId === userId && secondarySignedAt && !subjectSignedAt) {
    return { title: `主理人${principal}向你发出协作邀约`, detail: invitation };
  }
  if (secondarySubjectType === 'USER' && secondarySubjectId === userId && subjectSignedAt && !secondarySignedAt) {
    return { title: `Quenlo${quenlo}向你发出协作邀约`, detail: invitation };
  }
  // Reached when neither party has signed yet, when both have, or when the user is neither of
  // them; so it names no sender.
  return {
    title: '你收到一项协作邀约',
    detail: `${relation}请核对双方身份后再决定是否签署；双方确认后仍需平台审核。`,
  };
}

/** With whom a collaboration is to end, and why. */
function relationEndNotice(requirement: AgreementRequirement, userId: string): RelationNotice | null {
  if (requirement.contextType !== 'QUENLO_PRINCIPAL_RELATION_TERMINATION') return null;
  const { principalName, quenloName, reason } = requirement.businessSnapshot;
  const principal = `主理人${quoteName(principalName, '')}`;
  const quenlo = `Quenlo${quoteName(quenloName, '')}`;
  // Stays empty without a reason, and the detail then leaves out the whole clause, comma included.
  const why = quoteName(reason, '');
  return {
    caption: '本次解除协作',
    title: `解除与${requirement.subjectId === userId ? principal : quenlo}的协作关系`,
    detail: `本次拟解除的关系为：${principal}与${quenlo}${why && `，原因：${why}`}。双方确认后仍需平台审核，生效前原关系继续有效。`,
  };
}

/**
 * Each of the two answers null to the other's context, so at most one applies; for any other
 * context the result is null.
 */
export const relationNotice = (requirement: AgreementRequirement, userId: string) =>
  relationInvitationNotice(requirement, userId) ?? relationEndNotice(requirement, userId);

// The sheet

const RELATION_SHEET = {
  title: '请本人确认协作关系协议',
  lead: '绑定或解绑均不会由单方操作立即生效。请本人逐份查看并确认；另一方也必须使用自己的账号确认，双方确认后再由平台审核。',
};
const SUPPLIER_SHEET = {
  title: '请确认供应商经营与结算协议',
  lead: '这里列出当前供应商主体尚未确认的经营类目或收款结算协议。每份协议按主体和适用范围签署一次，不按产品重复签署。',
};
const PLATFORM_SHEET = {
  title: '请本人确认平台协议',
  lead: '这里列出当前账号尚未确认的新增或更新协议。您可以逐份查看后签署，也可以暂不签署并继续普通浏览；平台不会代替您签署。',
};

/** What the sheet says above the documents. */
export function sheetWords(requirements: readonly AgreementRequirement[], userId: string) {
  const isAbout = (contexts: string[]) => requirements.some(({ contextType }) => contexts.includes(contextType));
  const notices = requirements
    .map((requirement) => relationNotice(requirement, userId))
    .filter((notice) => notice !== null);
  // One relation document sets the words for a mixed list, then one supplier document; the
  // platform's words are left for lists with neither.
  const words = isAbout(RELATION_CONTEXTS)
    ? RELATION_SHEET
    : isAbout(SUPPLIER_CONTEXTS)
      ? SUPPLIER_SHEET
      : PLATFORM_SHEET;
  const [notice] = notices;
  // A single notice lends the sheet its title, even among other documents. With two or more, no
  // one title would fit, so the general one stays.
  return { ...words, notices, title: notices.length === 1 && notice ? notice.title : words.title };
}

// Signing

/** Documents on sensitive data; each is consented to on its own. */
const SEPARATE_CONSENTS = new Map([
  ['A03_IDENTITY_DATA_AUTH', '我已单独阅读并同意实名认证与敏感个人信息处理授权'],
  ['A10_1_NATURAL_PAYOUT_AUTH', '我已单独阅读并同意自然人收款、付款与涉税信息处理授权'],
]);

export const needsSeparateConsent = ({ agreementCode }: AgreementRequirement) => SEPARATE_CONSENTS.has(agreementCode);

/**
 * A code in SEPARATE_CONSENTS gets its own consent text, any other the general one. The version is
 * that of the requirement, so the signature names the exact text that was asked for.
 */
export function signatureOf({ agreementCode, agreementVersion }: AgreementRequirement) {
  return {
    agreementVersion,
    checkboxText: SEPARATE_CONSENTS.get(agreementCode) ?? '我已逐份阅读并同意本次列明的正式协议',
    buttonText: '确认签署',
    signMethod: 'BUNDLED_CLICKWRAP_WITH_SEPARATE_SENSITIVE_CONSENT',
  };
}
