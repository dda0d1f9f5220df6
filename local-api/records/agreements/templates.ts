import { createHash } from 'node:crypto';
import { type Fields, isFields, notFound, Refusal, requireText, textOf } from '../../replies.ts';
import { AGREEMENT_TEXTS, type AgreementText } from '../../seed/agreements/texts.ts';

export function builtInTextOf(code: string): AgreementText {
  const text = AGREEMENT_TEXTS.find((candidate) => candidate.code === code);
  if (!text) throw notFound('协议不存在');
  return text;
}

/** A document as it is built in. Those of the catalogue are sealed; for the older ones see `currentPreviewOf`. */
export const previewOf = (code: string) => previewOfText(builtInTextOf(code));

export function previewOfText(text: AgreementText): Fields & { templateVersion: string; displayTitle: string } {
  const template = {
    agreementCode: text.code,
    templateVersion: text.version,
    documentHash: createHash('sha256').update(JSON.stringify(text.sections)).digest('hex'),
  };
  const termsSnapshot = { ...template, displaySections: text.sections };
  return { ...termsSnapshot, displayTitle: text.title, termsSnapshot };
}

const BASE_CODES = ['A01_USER_SERVICE', 'A02_PRIVACY_POLICY'];

/** Whether a request's acceptances hold the current version of a document. */
export function isAccepted(acceptances: unknown, code: string): boolean {
  const accepted = Array.isArray(acceptances) ? acceptances.filter(isFields) : [];
  const { templateVersion } = previewOf(code);
  return accepted.some((entry) => entry.agreementCode === code && entry.templateVersion === templateVersion);
}

/** A new account stands on the current base documents, each accepted by its version. */
export function requireBaseAcceptances(acceptances: unknown): void {
  if (!BASE_CODES.every((code) => isAccepted(acceptances, code))) {
    throw new Refusal(400, 'AGREEMENT_REQUIRED', '请先阅读并同意最新的《用户服务协议》《隐私政策》');
  }
}

/** A signature names the version that was shown, and how it was given. */
export function requireSignatureOf(code: string, body: Fields): void {
  if (textOf(body, 'agreementVersion') !== previewOf(code).templateVersion) {
    throw new Refusal(409, 'AGREEMENT_VERSION_CHANGED', '协议已更新，请重新查看后签署');
  }
  requireText(body, 'signMethod', '缺少签署方式');
}
