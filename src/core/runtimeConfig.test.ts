/*
 * Counts the requests that reach the local API while a mocked clock moves, to show when the stored
 * config still serves.
 */
import { expect, it, vi } from 'vitest';
import { startLocalApi } from '#testing/localApi.ts';
import { fetchMobileRuntimeConfig } from './runtimeConfig.ts';

it('asks once in five minutes, unless it is forced or the last request failed', async () => {
  const { api, requests } = startLocalApi();
  const now = vi.spyOn(Date, 'now').mockReturnValue(0);
  // A list is no record, so this answer throws and nothing is stored.
  api.faults.add({ path: '/public/mobile-runtime-config', once: true, fail: { status: 200, body: { data: [] } } });
  await expect(fetchMobileRuntimeConfig()).rejects.toThrow('公开运行配置不可用');

  await Promise.all([fetchMobileRuntimeConfig(), fetchMobileRuntimeConfig()]);
  now.mockReturnValue(299_999);
  await fetchMobileRuntimeConfig();
  // One for the failure and one that both parallel calls shared; at 299,999 ms the stored config
  // still served.
  expect(requests).toHaveLength(2);

  now.mockReturnValue(300_000);
  await fetchMobileRuntimeConfig();
  await fetchMobileRuntimeConfig({ force: true });
  expect(requests).toHaveLength(4);
});
