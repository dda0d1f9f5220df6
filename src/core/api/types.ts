import { firstText, isRecord, listOf, type ServerRecord } from '#core/serverValues.ts';
import { WordedError } from '#core/WordedError.ts';

/** What every answered request yields; further members of the reply body stay beside these four. */
export interface ApiResponse<T = unknown> {
  success: boolean;
  data: T;
  message: string;
  meta: Record<string, unknown>;
  [member: string]: unknown;
}

/** What every failed request rejects with. */
export interface ApiError {
  success: false;
  message: string;
  code: string | null;
  /** Absent when no reply arrived. */
  status?: number;
  issues: readonly unknown[];
  /** The API itself said no, or the request never left: nothing was carried out. Else that is unknown. */
  isRefusal: boolean;
  error?: unknown;
}

export const DEFAULT_FAILURE_MESSAGE = '网络请求故障';

/** Stands in for an answer that isn't the API's own; whether the request was carried out is unknown. */
export const UNREADABLE_ANSWER: ApiResponse = Object.freeze({
  success: false,
  data: null,
  message: DEFAULT_FAILURE_MESSAGE,
  meta: {},
  code: 'UNREADABLE_ANSWER',
});

export function isApiError(value: unknown): value is ApiError {
  return isRecord(value) && value.success === false && 'code' in value;
}

/** Nothing was carried out, for certain. */
export const isRefused = (error: unknown): boolean => isApiError(error) && error.isRefusal;

/** The words to show for anything that was thrown. A fault of the program goes to the console instead. */
export function failureMessage(error: unknown, fallback: string = DEFAULT_FAILURE_MESSAGE): string {
  if (isApiError(error) || error instanceof WordedError) return error.message.trim() ? error.message : fallback;
  console.error(error);
  return fallback;
}

/** An answered refusal as the failure it is. */
export function refusal(response: ServerRecord, fallback: string = DEFAULT_FAILURE_MESSAGE): ApiError {
  return {
    success: false,
    message: firstText(response.message, response.error) ?? fallback,
    code: firstText(response.code),
    status: 200,
    issues: listOf(response.issues),
    isRefusal: response.code !== UNREADABLE_ANSWER.code,
  };
}

/** Whatever a request led to, unless that is an answer with `success` false: this is thrown as the failure it is. */
export function unlessRefused<T>(answer: T): T {
  if (isRecord(answer) && answer.success === false) throw refusal(answer, '');
  return answer;
}
