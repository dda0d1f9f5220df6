/*
 * Draws login, registration and reset from one set of tables: the active tab picks its heading,
 * its button words and its list of fields, and one loop renders them. The values, the countdown
 * and the consent belong to the caller and come in as props; the form itself keeps just whether
 * passwords are shown. Input goes back through one shared handler and returns as new props. The
 * code button and the eye button are built once and put beside the fields they fit.
 */
import { Eye, EyeOff, X } from 'lucide-react';
import { type ChangeEvent, type HTMLInputTypeAttribute, type ReactNode, type SubmitEvent, useState } from 'react';
import { AccountBrandLink } from '#access/accountShell/AccountBrandLink.tsx';
import './accountLogin.css';
import { bringIntoView } from '#access/bringIntoView.ts';
import type { LoginFields, LoginTab } from './loginRules.ts';
import type { CodeNotice } from './useLogin.ts';

interface AccountLoginFormProps {
  activeTab: LoginTab;
  onModeChange: (tab: LoginTab) => void;
  formData: LoginFields;
  /**
   * One handler for the text fields: each input's `name` is its key in `LoginFields`, so
   * `event.target.name` tells which one changed.
   */
  onInputChange: (event: ChangeEvent<HTMLInputElement>) => void;
  onSubmit: (event: SubmitEvent) => void;
  onRequestCode: () => void;
  /**
   * Seconds left; above 0 the code button is locked and counts them, so 60 reads `60秒后重试`.
   */
  countdown: number;
  isRequestingCode: boolean;
  isSubmitting: boolean;
  baseAgreementAccepted: boolean;
  onAgreementAccepted: (isAccepted: boolean) => void;
  baseAgreementsReady: boolean;
  /** The buttons that open the two base agreements. */
  agreements: ReactNode;
  codeNotice: CodeNotice;
  onClose: () => void;
  /**
   * Rendered after the main part and outside the `form` element, so that a dialog's buttons don't
   * belong to the form.
   */
  children?: ReactNode;
}

const TABS: Record<LoginTab, { label: string; heading: string; submit: string }> = {
  login: { label: '登入', heading: '欢迎回到Quenlo。', submit: '登入' },
  register: { label: '注册', heading: '欢迎来到Quenlo。', submit: '注册' },
  reset: { label: '找回', heading: '找回你的账号。', submit: '重设密码' },
};
/**
 * Sets the order of the tab buttons. Unlike the records, an array type doesn't demand that each
 * tab is there, so a new tab has to be added here by hand.
 */
const TAB_ORDER: LoginTab[] = ['login', 'register', 'reset'];

interface Field {
  name: keyof LoginFields;
  label: string;
  placeholder?: string;
  type: HTMLInputTypeAttribute;
  autoComplete: string;
}

const PHONE: Field = { name: 'phone', label: '手机号', type: 'tel', autoComplete: 'tel' };
const NICKNAME: Field = { name: 'nickname', label: '昵称', type: 'text', autoComplete: 'nickname' };
const CODE: Field = {
  name: 'code',
  label: '短信验证码',
  placeholder: '输入验证码',
  type: 'text',
  autoComplete: 'one-time-code',
};
const PASSWORD: Field = { name: 'password', label: '密码', type: 'password', autoComplete: 'current-password' };
const CHOSEN_PASSWORD: Field = { ...PASSWORD, autoComplete: 'new-password' };
/**
 * The overrides come after the spread; before it, `name` would stay `password` and both fields
 * would share one value.
 */
const REPEATED_PASSWORD: Field = { ...CHOSEN_PASSWORD, name: 'passwordConfirm', label: '再次输入密码' };

/**
 * In the order shown on screen. A login marks the phone as `username`, so that a password manager
 * can pair it with the password; a reset relabels the password as 新密码 but keeps its `name`, so the
 * value still lands under `password`.
 */
const FIELDS: Record<LoginTab, Field[]> = {
  login: [{ ...PHONE, autoComplete: 'username' }, PASSWORD],
  register: [NICKNAME, PHONE, CODE, CHOSEN_PASSWORD, REPEATED_PASSWORD],
  reset: [PHONE, CODE, { ...CHOSEN_PASSWORD, label: '新密码' }, REPEATED_PASSWORD],
};

export function AccountLoginForm(props: AccountLoginFormProps) {
  const { activeTab, onModeChange, formData, isSubmitting, countdown, codeNotice } = props;
  // One switch for both password fields: the password and its repetition are shown or hidden
  // together, and a change of tab leaves it as it is.
  const [isPasswordShown, setPasswordShown] = useState(false);
  const isRegistration = activeTab === 'register';

  // `type="button"` keeps a press from submitting the form, so a code can be requested while other
  // required fields are empty. The request itself locks the button too, before a countdown has
  // begun.
  const codeButton = (
    <button type="button" onClick={props.onRequestCode} disabled={props.isRequestingCode || countdown > 0}>
      {countdown > 0 ? `${countdown}秒后重试` : '获取验证码'}
    </button>
  );
  const PasswordIcon = isPasswordShown ? EyeOff : Eye;
  const passwordButton = (
    <button
      type="button"
      aria-label={isPasswordShown ? '隐藏密码' : '显示密码'}
      onClick={() => setPasswordShown(!isPasswordShown)}
    >
      <PasswordIcon aria-hidden="true" size={20} />
    </button>
  );

  // Fields are keyed by `name`, so the phone input keeps its element from tab to tab.
  // `bringIntoView` is the same function on each render, so React calls it when the tone turns to
  // `error`, not again while it stays so. The consent box isn't `required`: unticked, it still
  // lets the submission reach `onSubmit`, whereas the browser stops an empty field.
  return (
    <div className="account-login">
      <header className="account-login-scene">
        <AccountBrandLink />
        <p>
          在这里，
          <br />
          遇见生活的回响。
        </p>
      </header>
      <main className="account-login-main">
        <button type="button" className="account-login-close" aria-label="退出登录注册" onClick={props.onClose}>
          <X aria-hidden="true" size={22} />
        </button>
        <section className="account-login-form">
          <h1>{TABS[activeTab].heading}</h1>
          {/* biome-ignore lint/a11y/useSemanticElements: A fieldset would be part of the form. */}
          <div className="account-tabs" role="group" aria-label="登录方式">
            {TAB_ORDER.map((tab) => (
              <button key={tab} type="button" aria-pressed={tab === activeTab} onClick={() => onModeChange(tab)}>
                {TABS[tab].label}
              </button>
            ))}
          </div>
          <form onSubmit={props.onSubmit} aria-busy={isSubmitting}>
            {FIELDS[activeTab].map(({ name, label, placeholder = label, type, autoComplete }) => (
              <div key={name} className="account-field">
                <label htmlFor={`account-${name}`}>{label}</label>
                <div>
                  <input
                    id={`account-${name}`}
                    name={name}
                    type={type === 'password' && isPasswordShown ? 'text' : type}
                    inputMode={name === 'code' ? 'numeric' : undefined}
                    autoComplete={autoComplete}
                    autoCapitalize="none"
                    placeholder={placeholder}
                    required
                    value={formData[name]}
                    onChange={props.onInputChange}
                  />
                  {name === 'code' && codeButton}
                  {type === 'password' && passwordButton}
                </div>
              </div>
            ))}
            {activeTab === 'login' && (
              <div className="account-forgotten">
                <button type="button" onClick={() => onModeChange('reset')}>
                  忘记密码？
                </button>
                <p>未设置密码的老账号，可通过“找回”验证手机号并设置密码。</p>
              </div>
            )}
            {/* It stands there empty too, so that its words are announced when they come. */}
            <p
              ref={codeNotice.tone === 'error' ? bringIntoView : undefined}
              className="account-code-notice"
              role="status"
              data-tone={codeNotice.tone}
            >
              {codeNotice.text}
            </p>
            {activeTab === 'reset' ? (
              <p className="account-hint">验证注册手机号后，设置新的登录密码。</p>
            ) : (
              <div className="account-agreements">
                <div>{props.agreements}</div>
                {isRegistration ? (
                  <label>
                    <input
                      type="checkbox"
                      checked={props.baseAgreementAccepted}
                      disabled={!props.baseAgreementsReady}
                      onChange={(event) => props.onAgreementAccepted(event.target.checked)}
                    />
                    我已阅读并同意《用户服务协议》《隐私政策》
                  </label>
                ) : (
                  <p>登录不会产生新的协议签署记录。</p>
                )}
              </div>
            )}
            <button type="submit" className="account-primary account-submit" disabled={isSubmitting}>
              {isSubmitting ? '处理中…' : TABS[activeTab].submit}
            </button>
          </form>
        </section>
      </main>
      {props.children}
    </div>
  );
}
