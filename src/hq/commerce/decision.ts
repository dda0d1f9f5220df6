import { addressOrNull } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import type { ApiResponse } from '#core/api/types.ts';
import { firstText } from '#core/serverValues.ts';
import { type Action, CARRIED_OUT } from '#ui/console/actions.tsx';

interface Decision<On, Answer>
  extends Pick<
    Action<On, Answer, ApiResponse>,
    'ask' | 'expects' | 'key' | 'success' | 'failure' | 'reloads' | 'findOut' | 'subject'
  > {
  /** Made with `address`: for a record without an id nothing is asked or sent. */
  path: (on: On) => string;
  method?: 'post' | 'put';
  body?: (answer: Answer, on: On) => unknown;
}

/** Where the platform says nothing, a success is silent, but not one whose answer was lost: nobody would know of it. */
const tellLost = (reply: ApiResponse) => firstText(reply.message) ?? (reply === CARRIED_OUT ? '操作已完成' : '');

/** An action of the commerce console: a question, one request, the server's word in an alert, and then the reload. */
export function decision<On, Answer = undefined>({
  path,
  method = 'post',
  body,
  ask,
  success = tellLost,
  ...rest
}: Decision<On, Answer>): Action<On, Answer, ApiResponse> {
  return {
    ...rest,
    ask: (on) => (addressOrNull(() => path(on)) === null ? null : ask ? ask(on) : (undefined as Answer)),
    send: (on, answer) => apiClient[method](path(on), body?.(answer, on)),
    success,
    tellsAtOnce: true,
  };
}
