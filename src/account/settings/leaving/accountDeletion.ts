/*
 * Talks to the server about deleting an account and words the last question. The precheck from
 * loadDeletionPrecheck is the input of the other three functions: the request needs its id and
 * agreement, while the counts decide the wording before and after. findDeleted settles a deletion
 * whose answer never came.
 */
import { acceptanceOf } from '#account/settings/acceptanceOf.ts';
import { AGREEMENT_CODES, type AgreementPreview, readAgreementPreview } from '#core/agreements/agreementCodes.ts';
import { isApiError, refusal, unlessRefused } from '#core/api/types.ts';
import { countOf, listOf, recordOf, textOf } from '#core/serverValues.ts';
import { authApi } from '#core/session/authApi.ts';

export interface AccountDeletionPrecheck {
  requestId: string;
  agreement: AgreementPreview;
  /** Orders, after-sales cases and bookings that aren't over. */
  openMatters: number;
  roleCount: number;
}

const OBLIGATIONS = ['activeOrders', 'activeAfterSales', 'activeTravelBookings', 'activeRouteBookings'];

export async function loadDeletionPrecheck(): Promise<AccountDeletionPrecheck> {
  // An answer that reports success but has no readable agreement is refused too, since the
  // deletion must carry its acceptance.
  const answer = await authApi.getAccountDeletionPrecheck();
  const data = recordOf(answer.data);
  const agreement = readAgreementPreview(data.agreement);
  if (!answer.success || !agreement) throw refusal(answer, '暂时无法读取账号注销须知');
  // Obligation counts of 2, 0, 1 and 0 give openMatters 3.
  return {
    requestId: textOf(data.requestId),
    agreement,
    openMatters: OBLIGATIONS.reduce((sum, name) => sum + countOf(recordOf(data.obligations)[name]), 0),
    roleCount: listOf(data.professionalRoles).length,
  };
}

/** Resolves with the server's words. */
export async function deleteAccount({ requestId, agreement }: AccountDeletionPrecheck): Promise<string> {
  const answer = await authApi.deleteAccount({
    requestId,
    secondConfirmation: true,
    agreementAcceptances: [acceptanceOf(agreement, AGREEMENT_CODES.A14_ACCOUNT_DELETION)],
  });
  return unlessRefused(answer).message;
}

/** When the answer was lost: the session that the notice was read with ends with the account. */
export async function findDeleted({ roleCount, openMatters }: AccountDeletionPrecheck): Promise<string | undefined> {
  // Undefined means the account still answers. Only a 401 counts as deleted; other errors are
  // rethrown because they prove neither. The empty string is a success without words and must be
  // kept apart from undefined.
  try {
    await authApi.getMe();
    return undefined;
  } catch (error) {
    if (!isApiError(error) || error.status !== 401) throw error;
    return roleCount + openMatters > 0 ? '账号已停止登录，平台将在相关事项处理完成后完成注销。' : '';
  }
}

export function lastConfirmation({ roleCount, openMatters }: AccountDeletionPrecheck): string {
  // A count of zero leaves false, which the filter drops: 1 role and 3 open matters give two
  // clauses joined by '；', while 0 and 0 choose the plain question.
  const obligations = [
    roleCount > 0 && `${roleCount} 项专业身份需由平台终止`,
    openMatters > 0 && `${openMatters} 项订单、售后或履约事项未完结`,
  ].filter(Boolean);
  return obligations.length > 0
    ? `这是最后一次确认。当前${obligations.join('；')}；提交后账号将停止登录，平台将在相关事项处理完成后完成注销。仍要提交吗？`
    : '这是最后一次确认。提交后账号将停止登录，且无法通过本操作恢复。仍要注销吗？';
}
