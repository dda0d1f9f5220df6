/*
 * Pins down the login rules as tables of input and expected result, with no page rendered. The
 * checks return the message to show, so an empty string in a table means that nothing is wrong.
 * The registration cases each change a valid form a little, and the last group follows where a
 * login leads.
 */
import { describe, expect, it } from 'vitest';
import {
  accountDisplayName,
  type LoginFields,
  passwordProblem,
  postLoginTarget,
  submissionProblem,
} from './loginRules.ts';

// Lengths 8 and 32 pass, 7 and 33 don't. The wide space U+3000 counts as a space too, and three
// blanks count as nothing typed because that check comes first.
it.each([
  ['12345678', ''],
  ['a'.repeat(32), ''],
  ['1234567', '登录密码需为 8-32 位'],
  ['a'.repeat(33), '登录密码需为 8-32 位'],
  ['12345678 ', '登录密码不能包含空格'],
  ['1234\u30005678', '登录密码不能包含空格'],
  ['   ', '请输入登录密码'],
])('password %j', (password, problem) => {
  expect(passwordProblem(password, '登录密码')).toBe(problem);
});

describe('a registration', () => {
  // Valid as it stands: the blanks around the phone and after the repeated password are trimmed
  // before comparing.
  const filledIn: LoginFields = {
    phone: ' 13912345678 ',
    code: '123456',
    nickname: '小满',
    password: 'abcd1234',
    passwordConfirm: 'abcd1234 ',
  };
  const agreed = { isAccepted: true, isReady: true };

  // Several cases break two things at once to fix the order: a wrong phone with an empty code is
  // told about the phone.
  it.each<[string, Partial<LoginFields>, Partial<typeof agreed>]>([
    ['', {}, {}],
    ['', { phone: '\u202d+86 139-1234 5678\u202c' }, {}],
    ['请输入正确的 11 位手机号', { phone: '+852 9123 4567', code: '' }, {}],
    ['请输入正确的 11 位手机号', { phone: '１３９１２３４５６７８' }, {}],
    ['请输入验证码', { code: ' ', nickname: '' }, {}],
    ['注册需要昵称', { nickname: ' ', password: '' }, {}],
    ['请再次输入密码', { passwordConfirm: ' ' }, {}],
    ['两次输入的密码不一致', { passwordConfirm: 'abcd12345' }, { isAccepted: false }],
    ['注册前请先阅读并同意《用户服务条款》《隐私政策》', {}, { isAccepted: false, isReady: false }],
    ['账号协议仍在加载，请稍后再试', {}, { isReady: false }],
  ])('is told: %s', (problem, fields, consent) => {
    expect(submissionProblem('register', { ...filledIn, ...fields }, { ...agreed, ...consent })).toBe(problem);
  });
});

// An empty nickname gives way to the real name, but one of blanks is taken and trimmed to nothing,
// which leaves 用户.
it.each([
  [{ nickname: ' 远山 ', realName: '王远' }, '远山'],
  [{ nickname: '', realName: '王远' }, '王远'],
  [{ nickname: '  ', realName: '王远' }, '用户'],
  [{}, '小满'],
])('%j is greeted as %s', (user, name) => {
  expect(accountDisplayName(user, '小满')).toBe(name);
});

describe('after the login', () => {
  const hq = { isHqOperator: true };

  // `from` goes before `next` unless it is no path inside the client, as `guest/me` without its
  // slash. Dots are resolved before the check, so `/guest/../admin/dashboard` counts as an admin
  // page. `isHqOperator` must be the boolean true; the string doesn't do.
  it.each<[user: object, from: unknown, next: string | null, target: string]>([
    [{}, undefined, null, '/guest/feed'],
    [{}, undefined, '/Apply', '/Apply'],
    [{}, ' /guest/me?a=1#b ', '/Apply', '/guest/me?a=1#b'],
    [{}, 'guest/me', '/Apply', '/Apply'],
    [{}, undefined, '/admin/dashboard', '/guest/feed'],
    [{}, undefined, '/guest/../admin/dashboard', '/guest/feed'],
    [{}, undefined, '/web/platform/commerce?section=x', '/guest/feed'],
    [hq, undefined, '/web/platform/commerce?section=x', '/web/platform/commerce?section=x'],
    [hq, undefined, '/admin/dashboard', '/admin/dashboard'],
    [hq, undefined, '/admin/dashboard?section=users', '/admin/dashboard?section=users'],
    [hq, undefined, '/guest/orders', '/guest/me'],
    [{ isHqOperator: 'true' }, undefined, '/admin/dashboard', '/guest/feed'],
  ])('%j with from %j and next %j goes to %s', (user, from, next, target) => {
    expect(postLoginTarget(user, from, next)).toBe(target);
  });

  // URL parsing drops tabs and line breaks, reads a backslash as a slash and removes dot segments,
  // so several of these would end up starting with `//`, which names another host. `next` isn't
  // trimmed as `from` is, hence the case with a leading blank.
  it.each([
    'https://evil.example/',
    '//evil.example',
    '/\\evil.example',
    '/\t/evil.example',
    '/\n\\evil.example',
    '/.//evil.example',
    '/a/..//evil.example',
    '/%2e%2e//evil.example',
    ' /guest/me',
    '',
  ])('%j leads nowhere outside', (next) => {
    expect(postLoginTarget({}, undefined, next)).toBe('/guest/feed');
  });
});
