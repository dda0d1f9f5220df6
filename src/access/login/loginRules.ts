import {
  type AgreementAcceptance,
  type AgreementPreview,
  agreementTemplateVersion,
} from '#core/agreements/agreementCodes.ts';
import { failureMessage } from '#core/api/types.ts';
import { dialledPhone } from '#core/dialledPhone.ts';
import { pathInsideClient, resolvePath } from '#core/navigation.ts';
import { firstText, recordOf, textOf } from '#core/serverValues.ts';
import type { Registration } from '#core/session/authApi.ts';

export type LoginTab = 'login' | 'register' | 'reset';

export type LoginFields = Omit<Registration, 'mode' | 'agreementAcceptances'>;

const PHONE_PATTERN = /^[0-9]{11}$/;
const PASSWORD_MIN_LENGTH = 8;
const PASSWORD_MAX_LENGTH = 32;

const TAB_OF_MODE = new Map<string | null, LoginTab>([
  ['login', 'login'],
  ['register', 'register'],
  ['reset', 'reset'],
  ['forgot', 'reset'],
  ['forgot-password', 'reset'],
]);

export const tabOfMode = (mode: string | null): LoginTab | undefined => TAB_OF_MODE.get(mode);

// Checks: each gives the message to show, or "" when there is nothing to say.

export const phoneProblem = (phone: string) =>
  PHONE_PATTERN.test(dialledPhone(phone)) ? '' : '请输入正确的 11 位手机号';

export function passwordProblem(password: string, label: string): string {
  if (!password.trim()) return `请输入${label}`;
  if (/\s/.test(password)) return `${label}不能包含空格`;
  if (password.length < PASSWORD_MIN_LENGTH || password.length > PASSWORD_MAX_LENGTH) {
    return `${label}需为 ${PASSWORD_MIN_LENGTH}-${PASSWORD_MAX_LENGTH} 位`;
  }
  return '';
}

function confirmationProblem({ password, passwordConfirm }: LoginFields): string {
  if (!passwordConfirm.trim()) return '请再次输入密码';
  return password === passwordConfirm.trim() ? '' : '两次输入的密码不一致';
}

export interface Consent {
  isAccepted: boolean;
  /** Both documents are there to be read, each with the version that is accepted. */
  isReady: boolean;
}

function consentProblem({ isAccepted, isReady }: Consent): string {
  if (!isAccepted) return '注册前请先阅读并同意《用户服务条款》《隐私政策》';
  return isReady ? '' : '账号协议仍在加载，请稍后再试';
}

/** What keeps the form from being sent, the first thing first. */
export function submissionProblem(tab: LoginTab, fields: LoginFields, consent: Consent): string {
  const isRegistration = tab === 'register';
  if (tab === 'login') return phoneProblem(fields.phone) || passwordProblem(fields.password, '登录密码');
  return (
    phoneProblem(fields.phone) ||
    (fields.code.trim() ? '' : '请输入验证码') ||
    (isRegistration && !fields.nickname.trim() ? '注册需要昵称' : '') ||
    passwordProblem(fields.password, isRegistration ? '登录密码' : '新密码') ||
    confirmationProblem(fields) ||
    (isRegistration ? consentProblem(consent) : '')
  );
}

// Answers

const FAILURES: Record<LoginTab, string> = { login: '登录失败', register: '认证失败', reset: '密码重置失败' };

/** An old account from the days of SMS logins: its owner sets a password first. */
export const isPasswordMissing = (tab: LoginTab, failure: unknown) =>
  tab === 'login' && recordOf(failure).code === 'PASSWORD_NOT_SET';

/** The words for a refusal or a failed request; the server's own go first. */
export function failureWords(tab: LoginTab, failure: unknown): string {
  const missingPassword = '当前账号尚未设置登录密码，请通过“忘记密码”完成设置';
  const fallback = isPasswordMissing(tab, failure) ? missingPassword : FAILURES[tab];
  return failureMessage(failure, fallback);
}

/** The words for a success that brought no session along. */
export const missingSessionWords = (tab: LoginTab): string =>
  tab === 'login' ? FAILURES.login : '未能自动登录，请使用手机号和刚设置的密码登录。';

export function accountDisplayName(user: unknown, fallback = ''): string {
  const { nickname, realName, name } = recordOf(user);
  return textOf(firstText(nickname, realName, name, fallback)).trim() || '用户';
}

export function welcomeWords(tab: LoginTab, user: unknown, nickname: string): string {
  if (tab === 'reset') return '密码已重置，已为你登录。';
  return tab === 'register'
    ? `注册成功，欢迎你，${accountDisplayName(user, nickname)}。`
    : `欢迎归来，${accountDisplayName(user)}。`;
}

/** Whole seconds until another code may be requested. */
export function resendSeconds(data: unknown): number {
  return Math.ceil((Number(recordOf(data).resendAfterMs) || 60_000) / 1000);
}

// Base agreements

/** The acceptance that a registration sends for a document; null while its code or version is unknown. */
export function baseAcceptance(preview: AgreementPreview | undefined): AgreementAcceptance | null {
  const agreementCode = preview?.termsSnapshot?.agreementCode;
  const templateVersion = agreementTemplateVersion(preview);
  return agreementCode && templateVersion ? { agreementCode, templateVersion } : null;
}

// Where a login leads

const HQ_TARGETS = ['/web/platform/commerce', '/web/platform/products/admission'];

export const isHqLoginTarget = (path: string): boolean =>
  /^\/admin\/dashboard(?![^?#])/.test(path) || HQ_TARGETS.some((target) => path.startsWith(target));

/** `from` is the page's navigation state, `next` its query value; the first that stays inside the client counts. */
export function postLoginTarget(user: unknown, from: unknown, next: string | null): string {
  const asked = pathInsideClient(textOf(from).trim()) ?? pathInsideClient(next);
  const target = asked && resolvePath(asked);
  if (recordOf(user).isHqOperator === true) return target && isHqLoginTarget(target) ? target : '/guest/me';
  return target && !target.startsWith('/admin') && !isHqLoginTarget(target) ? target : '/guest/feed';
}
