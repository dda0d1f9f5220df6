import { WordedError } from '#core/WordedError.ts';

const REQUEST_TIMEOUT_MS = 15_000;

/** Fails when the answer is not here in time; what was sent may still arrive. */
export async function withRequestTimeout<T>(request: Promise<T>): Promise<T> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const timeout = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new WordedError('请求超时，请确认后台服务仍在运行')), REQUEST_TIMEOUT_MS);
  });
  try {
    return await Promise.race([request, timeout]);
  } finally {
    clearTimeout(timer);
  }
}
