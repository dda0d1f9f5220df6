/*
 * Drives the login page: signing in, registering and resetting a password share one set of fields,
 * one submit path and one notice. Input goes to two stores, name and number to one that outlasts a
 * reload, code and passwords to plain state that each change of tab empties. A submission is
 * checked by the login rules, sent by the mutation for its tab, and ends in a notice; after a
 * success, the page is left only once that notice is confirmed.
 */
import { type ChangeEvent, type SubmitEvent, useEffect, useLayoutEffect, useState } from 'react';
import { useLocation, useNavigate, useSearchParams } from 'react-router';
import type { AgreementPreview } from '#core/agreements/agreementCodes.ts';
import { isRefused } from '#core/api/types.ts';
import { dialledPhone } from '#core/dialledPhone.ts';
import { returnToPage } from '#core/navigation.ts';
import { recordOf } from '#core/serverValues.ts';
import { sessionOf } from '#core/session/authApi.ts';
import {
  useAuthSubmitMutation,
  useRequestCodeMutation,
  useResetPasswordMutation,
} from '#core/session/authMutations.ts';
import { useTyped } from '#core/session/useTyped.ts';
import { resolveHomePath } from '#platform/surface.ts';
import {
  failureWords,
  isPasswordMissing,
  type LoginFields,
  type LoginTab,
  missingSessionWords,
  phoneProblem,
  postLoginTarget,
  resendSeconds,
  submissionProblem,
  tabOfMode,
  welcomeWords,
} from './loginRules.ts';
import { useBaseAgreements } from './useBaseAgreements.ts';

export interface CodeNotice {
  tone: 'info' | 'success' | 'error';
  text: string;
}

interface Notice {
  message: string;
  /** Where the page leaves for once the message has been read. */
  target?: string;
}

/**
 * The keys count as well: the input handler looks a field's name up here to decide which store
 * gets it.
 */
const NOBODY = { phone: '', nickname: '' };
const NO_SECRETS = { code: '', password: '', passwordConfirm: '' };
const NO_CODE_NOTICE: CodeNotice = { tone: 'info', text: '' };

/** Everything the login page holds. Name and number are there again for who went back from reading an agreement. */
export function useLogin() {
  const navigate = useNavigate();
  const { state } = useLocation();
  const [query] = useSearchParams();
  const [activeTab, setActiveTab] = useState<LoginTab>('login');
  const [person, setPerson] = useTyped('login', NOBODY, {
    isUnsaved: () => false,
    isKept: () => true,
    outlastsReload: true,
  });
  const [secrets, setSecrets] = useState(NO_SECRETS);
  const formData: LoginFields = { ...person, ...secrets };
  const [countdown, setCountdown] = useState(0);
  const [codeNotice, setCodeNotice] = useState(NO_CODE_NOTICE);
  const [isAccepted, setAccepted] = useState(false);
  const [notice, setNotice] = useState<Notice | null>(null);
  const [openAgreement, setOpenAgreement] = useState<AgreementPreview | null>(null);
  // What remains in `agreements` goes to the page as it is; the other two are needed here, for the
  // check and for the registration's request.
  const { acceptances, isReady, ...agreements } = useBaseAgreements();

  const codeRequest = useRequestCodeMutation();
  const authSubmit = useAuthSubmitMutation();
  const resetPassword = useResetPasswordMutation();
  const isSubmitting = authSubmit.isPending || resetPassword.isPending;

  function sendForm(tab: LoginTab) {
    const { password } = formData;
    const phone = dialledPhone(formData.phone);
    if (tab === 'login') return authSubmit.submit({ mode: 'login', phone, password });
    const code = formData.code.trim();
    const passwordConfirm = formData.passwordConfirm.trim();
    if (tab === 'reset') return resetPassword.submit({ phone, code, password, passwordConfirm });
    const nickname = formData.nickname.trim();
    return authSubmit.submit({
      mode: 'register',
      phone,
      code,
      nickname,
      password,
      passwordConfirm,
      agreementAcceptances: acceptances,
    });
  }

  // Name and number stay, so a phone typed for the login is there for the reset too. The notice
  // stays as well, so callers may set one right after.
  function openTab(tab: LoginTab) {
    setActiveTab(tab);
    setCountdown(0);
    showCodeNotice(NO_CODE_NOTICE);
    setSecrets(NO_SECRETS);
  }

  // The reset is needed because a failure held by the request outranks `codeNotice` in what the
  // form gets; without it, an old failure would cover the new words.
  function showCodeNotice(shown: CodeNotice) {
    codeRequest.reset();
    setCodeNotice(shown);
  }

  // Before the first drawing: a link to the registration must not show the login for a moment.
  useLayoutEffect(() => {
    // A link without a known mode leaves the current tab and its fields alone.
    const tab = tabOfMode(query.get('mode'));
    if (tab) openTab(tab);
  }, [query]);

  // Each second is a timer of its own: 2 becomes 1, that starts the next, and 0 starts none. A
  // change of tab sets 0, and the clean-up stops the timer that was running.
  useEffect(() => {
    if (countdown <= 0) return;
    const timer = setTimeout(() => setCountdown(countdown - 1), 1000);
    return () => clearTimeout(timer);
  }, [countdown]);

  async function sendCode() {
    const problem = phoneProblem(formData.phone);
    if (problem) return showCodeNotice({ tone: 'error', text: problem });
    showCodeNotice({ tone: 'info', text: '正在请求验证码...' });
    const purpose = activeTab === 'register' ? 'register' : 'reset-password';
    // Read before the request, as the connection may be back by the time it has failed.
    const isOffline = !navigator.onLine;
    const { answer: reply, failure } = await codeRequest.submit({ phone: dialledPhone(formData.phone), purpose });
    // Neither refused nor offline means that nobody knows whether a code went out. The failure is
    // then replaced by a calmer notice; in the other cases it stays in the request and is shown as
    // the error.
    if (failure && !isRefused(failure.error) && !isOffline) {
      // If it was sent after all, the platform sends no other for a while.
      setCountdown(resendSeconds(null));
      showCodeNotice({
        tone: 'info',
        text: '暂未收到回复，验证码可能已经发出，请留意短信。若 1 分钟仍未收到，可重新获取。',
      });
    }
    if (!reply) return;
    setCountdown(resendSeconds(reply.data));
    setCodeNotice({ tone: 'success', text: '验证码请求已提交，请留意短信。若 1 分钟仍未收到，可重新获取。' });
  }

  async function submitForm(event: SubmitEvent) {
    event.preventDefault();
    // Stops a second submission while the first, or a password reset, is still pending.
    if (isSubmitting) return;
    const problem = submissionProblem(activeTab, formData, { isAccepted, isReady });
    if (problem) return setNotice({ message: problem });
    const { answer: reply, failure } = await sendForm(activeTab);
    if (failure) {
      // The tab changes for the next drawing only. `activeTab` here is still the one that was
      // sent, so the words below fit what the person tried.
      if (isPasswordMissing(activeTab, failure.error)) openTab('reset');
      return setNotice({ message: failureWords(activeTab, failure.error) });
    }
    if (!reply) return;
    const session = sessionOf(reply);
    // The request succeeded but brought no session, so the person is asked to sign in on the login
    // tab.
    if (!session) {
      openTab('login');
      return setNotice({ message: missingSessionWords(activeTab) });
    }
    setNotice({
      message: welcomeWords(activeTab, session.user, formData.nickname),
      target: postLoginTarget(session.user, recordOf(state).from, query.get('next')),
    });
  }

  // Clearing the state doesn't touch the `notice` of this drawing, so its target can still be read
  // afterwards. A notice without a target, such as a failed check, just closes.
  function confirmNotice() {
    setNotice(null);
    if (notice?.target) returnToPage(navigate, notice.target, { replace: true });
  }

  return {
    form: {
      activeTab,
      // Pressing the open tab again must not empty the code and passwords.
      onModeChange: (tab: LoginTab) => tab !== activeTab && openTab(tab),
      formData,
      onInputChange({ target: { name, value } }: ChangeEvent<HTMLInputElement>) {
        // Inputs must be named after the fields: `phone` goes to the kept person, `code` to the
        // secrets.
        if (name in NOBODY) setPerson((person) => ({ ...person, [name]: value }));
        else setSecrets((secrets) => ({ ...secrets, [name]: value }));
      },
      onSubmit: submitForm,
      onRequestCode: sendCode,
      countdown,
      isRequestingCode: codeRequest.isPending,
      isSubmitting,
      baseAgreementAccepted: isAccepted,
      onAgreementAccepted: setAccepted,
      baseAgreementsReady: isReady,
      codeNotice: codeRequest.failure ? { tone: 'error' as const, text: codeRequest.failure.message } : codeNotice,
      onClose: () => navigate(resolveHomePath()),
    },
    agreements,
    openAgreement,
    setOpenAgreement,
    notice: notice?.message ?? '',
    confirmNotice,
  };
}
