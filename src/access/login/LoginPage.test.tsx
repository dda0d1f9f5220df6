/*
 * Walks through login, reset and registration as a user would, with the page rendered at a given
 * path and a local API behind it. Each test starts that API first and then opens the page through
 * `openLogin`, which lends it the same few gestures: filling in, pressing, ticking and confirming
 * a dialog. The API hands out the text-message codes and can be told to fail, or to lose its
 * answer, on a chosen path.
 */
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, it } from 'vitest';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { LoginPage } from './LoginPage.tsx';

const { traveller, withoutPassword } = DEMO_ACCOUNTS;

function openLogin(at: string) {
  const user = userEvent.setup();
  const page = renderScreen(<LoginPage />, { at, route: '/login' });
  return {
    ...page,
    /** Fills the fields in by their labels. */
    async fill(fields: Record<string, string>) {
      for (const [label, text] of Object.entries(fields)) {
        // A label is matched as a whole, so 密码 doesn't also find 再次输入密码. Pasting adds to what the
        // field holds and replaces nothing.
        screen.getByLabelText(label).focus();
        await user.paste(text);
      }
    },
    // Goes to whatever has the focus, which after `fill` is the last field filled; Enter there
    // submits the form.
    enter: () => user.keyboard('{Enter}'),
    press: async (name: string) => user.click(await screen.findByRole('button', { name })),
    tick: async () => user.click(screen.getByRole('checkbox')),
    // The message need only be part of the dialog's text, so a test can name just its telling
    // words.
    confirm: async (message: string) => {
      expect(await screen.findByRole('dialog')).toHaveTextContent(message);
      await user.click(screen.getByRole('button', { name: '确定' }));
    },
  };
}

it('lets a user in after a mistyped password, back to where they were', async () => {
  startLocalApi();
  // `next` decodes to `/guest/orders?tab=paid`, the path expected at the end.
  const { fill, enter, confirm, path } = openLogin('/login?mode=login&next=%2Fguest%2Forders%3Ftab%3Dpaid');
  await fill({ 手机号: `+86 ${traveller.phone}`, 密码: 'mistyped-1' });
  await enter();
  await confirm('手机号或密码错误');

  // Without clearing, the paste would give `mistyped-1` followed by the right password.
  await userEvent.clear(screen.getByLabelText('密码'));
  await fill({ 密码: DEMO_PASSWORD });
  await enter();
  await confirm('欢迎归来，远山。');
  expect(path()).toBe('/guest/orders?tab=paid');
  expect(useAuthStore.getState().user?.id).toBe(traveller.id);
});

it('keeps what is half typed when its user signs in in another tab', async () => {
  const { signIn } = startLocalApi();
  const { fill } = openLogin('/login');
  await fill({ 手机号: '1391234', 密码: 'harvest' });
  // The session changes while the form is open and half filled; that may neither overwrite nor
  // empty the two fields.
  await act(() => signIn(traveller.phone, DEMO_PASSWORD));
  expect(screen.getByLabelText('手机号')).toHaveValue('1391234');
  expect(screen.getByLabelText('密码')).toHaveValue('harvest');
});

it('leads an old account without a password to the reset, which also logs it in', async () => {
  const { api } = startLocalApi();
  const { fill, enter, press, confirm, path } = openLogin('/login');
  await fill({ 手机号: withoutPassword.phone, 密码: 'whatever-1' });
  await enter();
  await confirm('当前账号尚未设置登录密码');

  // Confirming the message has switched to the reset tab: the number is carried over, the refused
  // password isn't.
  expect(screen.getByRole('heading')).toHaveTextContent('找回你的账号。');
  expect(screen.getByLabelText('手机号')).toHaveValue(withoutPassword.phone);
  expect(screen.getByLabelText('新密码')).toHaveValue('');

  await press('获取验证码');
  expect(await screen.findByRole('button', { name: '60秒后重试' })).toBeDisabled();
  const code = api.smsCode(withoutPassword.phone) ?? '';
  await fill({ 短信验证码: code, 新密码: 'remembered-1', 再次输入密码: 'remembered-1' });
  await enter();
  await confirm('密码已重置，已为你登录。');
  expect(path()).toBe('/guest/feed');
});

it('registers with the consent to both base agreements', async () => {
  const { api } = startLocalApi();
  const { fill, enter, press, tick, confirm, path } = openLogin('/login?mode=register');
  await fill({ 昵称: '小满', 手机号: '139' });
  // `139` has three digits of the eleven, so the status line in the form says so, with no dialog
  // to confirm.
  await press('获取验证码');
  expect(screen.getByRole('status')).toHaveTextContent('请输入正确的 11 位手机号');

  // Added to the `139` already there, this makes 13912345678, the number whose code is read below.
  await fill({ 手机号: '12345678' });
  await press('获取验证码');
  await waitFor(() => expect(screen.getByRole('status')).toHaveTextContent('验证码请求已提交'));
  const code = api.smsCode('13912345678') ?? '';
  await fill({ 短信验证码: code, 密码: 'harvest-2026', 再次输入密码: 'harvest-2026' });
  await enter();
  await confirm('注册前请先阅读并同意');

  await press('查看《隐私政策》');
  expect(await screen.findByRole('dialog')).toHaveTextContent('账号协议');
  await press('关闭');
  await tick();
  // `type` clicks the field first, so Enter is pressed there and not on the checkbox just ticked.
  await userEvent.type(screen.getByLabelText('再次输入密码'), '{Enter}');
  await confirm('注册成功，欢迎你，小满。');
  expect(path()).toBe('/guest/feed');
});

it('knows name and number, but no password, of who went back from reading an agreement', async () => {
  startLocalApi();
  const { fill, unmount } = openLogin('/login?mode=register');
  await fill({ 昵称: '小满', 手机号: '13912345678', 密码: 'harvest-2026' });
  // Unmounting drops the component's own state, so what the second page shows must have been kept
  // outside it.
  unmount();
  openLogin('/login?mode=register');
  const values = ['昵称', '手机号', '密码'].map((label) => screen.getByLabelText<HTMLInputElement>(label).value);
  expect(values).toEqual(['小满', '13912345678', '']);
});

it('registers all the same when the answers are lost, and tells that the code may have been sent', async () => {
  const { api } = startLocalApi();
  const { fill, enter, press, tick, confirm } = openLogin('/login?mode=register');
  // Both requests take effect though their answers don't arrive: the code can be read below, and
  // the registration still ends in a welcome.
  for (const path of ['/auth/request-code', '/auth/register']) api.faults.add({ path, once: true, answer: 'lost' });
  await fill({ 昵称: '小满', 手机号: '13912345679' });
  await press('获取验证码');
  expect(await screen.findByRole('button', { name: '60秒后重试' })).toBeDisabled();
  expect(screen.getByRole('status')).toHaveTextContent('验证码可能已经发出');

  await tick();
  const code = api.smsCode('13912345679') ?? '';
  await fill({ 短信验证码: code, 密码: 'harvest-2026', 再次输入密码: 'harvest-2026' });
  await enter();
  await confirm('注册成功，欢迎你，小满。');
});

it.each([
  ['a failure', { status: 503 }],
  ['a refusal', { status: 200, body: { success: false } }],
  ['an answer without the document', { status: 200, body: { success: true, data: null } }],
])('offers to read the agreements again after %s, and keeps what was typed', async (_, fail) => {
  const { api } = startLocalApi();
  api.faults.add({ path: '/agreements/templates/A02_PRIVACY_POLICY/preview', fail, once: true });
  const { fill, press } = openLogin('/login?mode=register');
  await fill({ 昵称: '小满', 密码: 'harvest-2026' });
  expect(await screen.findByRole('alert')).toHaveTextContent('账号协议暂时无法加载');
  expect(screen.getByRole('checkbox')).toBeDisabled();

  // The fault was set for one request, so this second reading gets the document and frees the
  // checkbox.
  await press('重新加载');
  await waitFor(() => expect(screen.getByRole('checkbox')).toBeEnabled());
  expect(screen.queryByRole('alert')).toBeNull();
  expect(screen.getByLabelText('昵称')).toHaveValue('小满');
  expect(screen.getByLabelText('密码')).toHaveValue('harvest-2026');
});

it('welcomes nobody whom the answer did not let in', async () => {
  const { api } = startLocalApi();
  // The body names a user but has no `success`; a user id alone must not count as a login.
  api.faults.add({ path: '/auth/login', fail: { status: 200, body: { data: { user: { id: traveller.id } } } } });
  const { fill, enter, confirm, path } = openLogin('/login');
  await fill({ 手机号: traveller.phone, 密码: DEMO_PASSWORD });
  await enter();
  await confirm('登录失败');
  expect(path()).toBe('/login');
});
