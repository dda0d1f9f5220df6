import { DEFAULT_FAILURE_MESSAGE, failureMessage, isApiError, isRefused } from '#core/api/types.ts';
import { WordedError } from '#core/WordedError.ts';

/** The write may have been carried out: its answer was lost, or wasn't the platform's. */
export const isUncertain = (error: unknown): boolean => !isRefused(error) && !(error instanceof WordedError);

/** For a request on the way to the write: whatever becomes of it, there is nothing to check. Empty words are the caller's. */
export const beforeWrite = <Answer>(request: Promise<Answer>, words = ''): Promise<Answer> =>
  request.catch((error: unknown) => {
    throw isUncertain(error) ? new WordedError(failureMessage(error, words), { cause: error }) : error;
  });

/** What people read about a write that failed, or of which nobody can tell. */
export const outcomeMessage = (error: unknown, fallback: string, record?: string): string =>
  isUncertain(error) ? uncertainMessage(error, record) : failureMessage(error, fallback);

/** Said where a look at the record didn't show that it was done. The server's own words, if it had any, stand first. */
export function uncertainMessage(error: unknown, record?: string): string {
  const words = failureMessage(error, '');
  const isAnswered = isApiError(error) && error.status !== undefined && words !== DEFAULT_FAILURE_MESSAGE;
  const subject = record ? `「${record}」的` : '';
  return `${isAnswered ? words : ''} 没有收到${subject}处理结果，请先核对，再决定是否重新操作。`.trim();
}
