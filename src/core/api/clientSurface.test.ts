/*
 * Checks which hint wins: a native shell outranks the path, and a platform path outranks
 * `mobile=1`. The query must be exactly 1, so `mobile=true` stays FORMAL_WEB.
 */
import { expect, it, vi } from 'vitest';
import { nativeBridge } from '#platform/nativeBridge.ts';
import { resolveClientSurface } from './clientSurface.ts';

it.each([
  ['/', '', 'FORMAL_WEB'],
  ['/guest/feed?mobile=1', '', 'MOBILE_WEB'],
  ['/guest/feed?mobile=true', '', 'FORMAL_WEB'],
  ['/web/platform/commerce?mobile=1', '', 'HQ_WEB'],
  ['/platform', 'ios', 'IOS_APP'],
  ['/platform', 'android', 'ANDROID_APP'],
])('%s in the shell %j is %s', (path, shell, surface) => {
  window.history.replaceState(null, '', path);
  // An empty shell means a plain browser.
  vi.spyOn(nativeBridge, 'isNativePlatform').mockReturnValue(shell !== '');
  vi.spyOn(nativeBridge, 'getPlatform').mockReturnValue(shell || 'web');
  expect(resolveClientSurface()).toBe(surface);
});
