/*
 * Pins which requests a preview-only Android build lets through: a read, and a POST to the login
 * path even under `/api`, while a client outside Android passes unchanged.
 */
import { expect, it } from 'vitest';
import { applyAndroidRequestRewrite } from './androidRequest.ts';

const send = (method: string, url: string, android = true) =>
  applyAndroidRequestRewrite({ method, url, headers: {}, params: { surface: '' } }, { android, previewOnly: true });

it('a preview build browses and logs in, and refuses everything else before it is sent', () => {
  expect(() => send('post', '/orders')).toThrow(expect.objectContaining({ code: 'ANDROID_PREVIEW_WRITE_DISABLED' }));
  expect(() => send('delete', '/auth/login')).toThrow('当前 Android 内测版仅支持浏览和登录');
  expect(send('post', '/api/auth/login').url).toBe('/api/auth/login');
  // An empty surface names none, so it stays empty.
  expect(send('get', '/orders').params).toEqual({ surface: '' });
  expect(send('post', '/orders', false).headers).toEqual({});
});
