/*
 * Runs identity verification from the settings page to the provider's page. `open` loads the
 * authorization and only then creates the draft, whose presence is what shows the dialog; `submit`
 * checks the draft, sends it, and either leaves for the next page or tells the result. The loaded
 * authorization is kept in the editor beside the draft, and the same object is named as accepted
 * when the draft is sent. Results are read from the session store after the request, because
 * `profile` dates from the last render.
 */
import { buildSettingsProfile, type SettingsProfile } from '#account/settings/settingsProfile.ts';
import { type AgreementPreview, agreementTemplateVersion } from '#core/agreements/agreementCodes.ts';
import { useWrite } from '#core/data/useWrite.ts';
import { refreshUser } from '#core/session/refreshUser.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { useTypedEditor } from '#core/session/useTypedEditor.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { tellFailure } from '#ui/browser/tellFailure.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { loadAuthorization, startVerification, type VerificationDraft } from './verificationApi.ts';

interface OpenForm {
  authorization: AgreementPreview | null;
  draft: VerificationDraft;
}

/** Without a draft the dialog is closed. */
export function useVerification(profile: SettingsProfile) {
  const { realName, identityVerificationStatus: status } = profile;
  const { feedback, ...labels } = useI18n().copy.settings;
  const userId = useAuthStore(({ user }) => user?.id);
  const editor = useTypedEditor<OpenForm>('identity');
  // A closed dialog has no editor draft, which gives a null authorization and an undefined draft.
  const { authorization = null, draft } = editor.draft ?? {};
  const failure = feedback.identityStartFailed;

  const opening = useWrite(() => loadAuthorization(failure), {
    failure,
    isSilent: true,
    // A failed load never gets here, so the dialog stays closed. The name is filled in from the
    // profile, but number and consent start afresh with each opening.
    onSuccess: (authorization) =>
      editor.open({ authorization, draft: { realName, idNumber: '', hasConsented: false } }),
  });
  const submitting = useWrite((sent: VerificationDraft) => startVerification(sent, authorization, failure), {
    failure,
    isSilent: true,
    // Works out from the refreshed user whether the request took effect. VERIFIED or PENDING
    // stands in for an answer without a next page; with any other status the outcome remains
    // unknown, hence undefined.
    async findOut() {
      await refreshUser();
      const now = useAuthStore.getState().user?.identityVerificationStatus;
      return now === 'VERIFIED' || now === 'PENDING' ? { nextPage: null } : undefined;
    },
  });

  // Any status besides VERIFIED and FAILED is worded as submitted, PENDING included.
  function resultWords({ identityVerificationStatus, realName, identityIdNumberMasked }: SettingsProfile): string {
    if (identityVerificationStatus === 'VERIFIED') return feedback.identityCurrent(realName, identityIdNumberMasked);
    return identityVerificationStatus === 'FAILED' ? feedback.identityFailed : feedback.identitySubmitted;
  }

  // Gives the first thing missing, in the order of the form, or null when the draft can be sent. A
  // ticked box counts only if the authorization has a template version, since the acceptance that
  // is sent must name one.
  function whatIsMissing({ realName, idNumber, hasConsented }: VerificationDraft): string | null {
    if (!realName.trim()) return feedback.identityNamePrompt;
    if (!idNumber.trim()) return feedback.identityIdPrompt;
    return hasConsented && agreementTemplateVersion(authorization)
      ? null
      : '请先阅读并同意《实名认证授权与信息处理告知》';
  }

  const statusLabels = new Map([
    ['VERIFIED', labels.identityStatusVerified],
    ['PENDING', labels.identityStatusPending],
    ['FAILED', labels.identityStatusRetry],
  ]);

  return {
    statusLabel: statusLabels.get(status) ?? labels.identityStatusGo,
    authorization,
    draft,
    isOpening: opening.isPending,
    isSubmitting: editor.isSending,
    change: (changes: Partial<VerificationDraft>) =>
      editor.change(({ draft }) => ({ draft: { ...draft, ...changes } })),
    close: editor.setAside,
    cancel: editor.throwAway,
    async open() {
      // Before a name and a number are typed that nobody could verify.
      if (!userId) browserFeedback.alert(feedback.loginRequired);
      else if (status === 'VERIFIED') browserFeedback.alert(resultWords(profile));
      else if (status === 'PENDING') browserFeedback.alert(feedback.identityPending);
      else await tellFailure(opening.submit(), feedback.identityFailed);
    },
    async submit(sent: VerificationDraft) {
      const missing = whatIsMissing(sent);
      if (missing) return browserFeedback.alert(missing);
      const profileNow = () => buildSettingsProfile(useAuthStore.getState().user);
      // Set inside the callback and read after it, because `send` is given only the outcome's
      // status to act on.
      let started: Awaited<ReturnType<typeof startVerification>> | undefined;
      await editor.send(async () => {
        const outcome = await tellFailure(submitting.submit(sent), feedback.identityFailed);
        started = outcome.answer;
        // An answer did arrive, but it holds no next page and the stored status is now FAILED.
        // Reporting 'locked' instead of the outcome keeps the draft open.
        const isRefused = started && !started.nextPage && profileNow().identityVerificationStatus === 'FAILED';
        // What was typed stays, to be corrected.
        return isRefused ? { status: 'locked' } : outcome;
      });
      // Nothing happens when `started` is undefined after a failure, which tellFailure has
      // handled, or null because the session ended meanwhile.
      if (started?.nextPage) window.location.assign(started.nextPage);
      else if (started) browserFeedback.alert(resultWords(profileNow()));
    },
  };
}

export type Verification = ReturnType<typeof useVerification>;
