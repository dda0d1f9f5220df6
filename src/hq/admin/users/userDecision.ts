import { apiClient } from '#core/api/apiClient.ts';
import { type ApiResponse, DEFAULT_FAILURE_MESSAGE, isApiError, unlessRefused } from '#core/api/types.ts';
import { type Action, useAction } from '#ui/console/actions.tsx';
import { ifSeen } from '#ui/console/findOut.ts';
import { type AdminUserDetail, fetchUserDetail } from './governedUser.ts';
import { type NamedUser, userName } from './userLabels.ts';

/** What the decisions about a user have in common. */

export interface DecisionReply extends ApiResponse {
  /** The decision has changed nothing that the list of users shows. */
  leavesList?: boolean;
}

/** Where the server has said nothing, the action's own words say more than those of the transport. */
export async function unlessFailed<Answer>(request: Promise<Answer>): Promise<Answer> {
  try {
    return unlessRefused(await request);
  } catch (error) {
    if (!isApiError(error)) throw error;
    const isBare = error.message === DEFAULT_FAILURE_MESSAGE || /^Request failed with status code/i.test(error.message);
    throw isBare ? { ...error, message: '' } : error;
  }
}

export const postDecision = (path: string, body?: object): Promise<DecisionReply> =>
  unlessFailed(apiClient.post(path, body));

/** What a lost answer to a decision about a user takes. */
export const onUser = <On extends NamedUser>(isDone: (detail: AdminUserDetail, on: On) => boolean) => ({
  subject: userName,
  findOut: ifSeen((signal, { id }: On) => fetchUserDetail(id, signal), isDone),
});

/** The dialog shows a failure itself. After a success it closes at once, while the record stays locked for the reload. */
export function useDialogAction<On>(entry: Action<On, undefined, DecisionReply>, onClose: () => void) {
  return useAction<On, undefined, DecisionReply>({ ...entry, onAccepted: onClose, tellsAtOnce: true });
}
