import { addressOrNull } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import type { ApiResponse } from '#core/api/types.ts';
import type { Action } from '#ui/console/actions.tsx';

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

/** An action of the commerce console: a question, one request, the server's word in an alert, and then the reload. */
export function decision<On, Answer = undefined>({
  path,
  method = 'post',
  body,
  ask,
  success = '',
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
