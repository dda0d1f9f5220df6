import { type AgreementPreview, fetchAgreementPreview } from '#core/agreements/agreementCodes.ts';
import { unlessRefused } from '#core/api/types.ts';
import { WordedError } from '#core/WordedError.ts';

/** The two documents between a performer and a principal, and the words with which they are signed. */

export const RELATION_CODE = 'A06_QUENLO_PRINCIPAL_RELATION';
export const TERMINATION_CODE = 'A12_RELATION_TERMINATION';

export const FULL_TEXT_SIGN_METHOD = 'CLICKWRAP_FULL_TEXT_MODAL';

export const TERMINATION_SIGNATURE = {
  checkboxText: '我已阅读并同意《Quenlo—主理人协作关系解除确认书》，确认发起本次解除申请。',
  buttonText: '确认解除协议并提交申请',
  signMethod: FULL_TEXT_SIGN_METHOD,
};

/** An answer without a document fails without words, so that the caller's own are shown. */
export async function loadRelationDocument(code: string): Promise<AgreementPreview> {
  const { agreement } = unlessRefused(await fetchAgreementPreview(code)).data;
  if (!agreement) throw new WordedError('');
  return agreement;
}
