/*
 * Renders the log-out and account-deletion rows and runs both flows to their end. Logging out
 * takes one dialog. Deletion takes three steps: the precheck is loaded and kept in state, its
 * agreement is shown, and a last confirmation leads to the request that carries the same precheck.
 * Both flows finish in the same leave step, which a deletion reaches only if no other account has
 * signed in.
 */
import { useState } from 'react';
import { useNavigate } from 'react-router';
import { titlesUnderWay } from '#account/publish/workInHand.ts';
import { Row, Section } from '#account/settings/rows.tsx';
import { SettingsAgreement } from '#account/settings/SettingsAgreement.tsx';
import { useWrite } from '#core/data/useWrite.ts';
import { forgetOffers } from '#core/orders/offerMemory.ts';
import { isAnotherSignedIn, useAuthStore } from '#core/session/sessionStore.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import { forgetTyped } from '#core/session/useTyped.ts';
import { firstCleanText } from '#core/texts.ts';
import { isCommerceDisabled } from '#platform/surface.ts';
import { deleteDraftsOf } from '#records/drafts/draftStores.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { tellFailure } from '#ui/browser/tellFailure.ts';
import { askConfirmation } from '#ui/dialogs/askConfirmation.tsx';
import { NoticeDialog } from '#ui/dialogs/NoticeDialog.tsx';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import {
  type AccountDeletionPrecheck,
  deleteAccount,
  findDeleted,
  lastConfirmation,
  loadDeletionPrecheck,
} from './accountDeletion.ts';
import { clearLocalAccountData } from './clearLocalAccountData.ts';

export function SettingsDangerActions({ user }: { user: UserRecord | null }) {
  const words = useI18n().copy.settings;
  const { deleteFailed, deleteSuccess } = words.feedback;
  const navigate = useNavigate();
  const [isAskingToLogOut, setIsAskingToLogOut] = useState(false);
  const [precheck, setPrecheck] = useState<AccountDeletionPrecheck | null>(null);

  // The history entry is replaced, so going back from the login page does not return to these
  // settings. The typed texts are forgotten after the logout, so that nothing an open form keeps
  // at that moment is left behind.
  function leave() {
    forgetOffers();
    useAuthStore.getState().logout();
    // To a form that is still open, it looks as if the session had run out.
    forgetTyped(user?.id ?? '');
    navigate('/login', { replace: true });
  }

  const name = firstCleanText(user?.nickname, user?.realName, user?.name) || '用户';
  // Each ending is a full sentence, so the dialog can join them without a separator; with no
  // titles under way the message starts at the name.
  const endings = titlesUnderWay(user?.id ?? '').map((title) => `「${title}」还在提交，退出后会中断。`);

  const checking = useWrite(loadDeletionPrecheck, { failure: '注销核验失败', onSuccess: setPrecheck, isSilent: true });
  const deleting = useWrite(deleteAccount, {
    failure: '网络通讯终止',
    findOut: findDeleted,
    subject: () => '注销账号',
    isFinal: true,
    onSuccess(message) {
      // Not waited for: a database that never answers must not keep the account signed in.
      if (user?.id) void deleteDraftsOf(user.id);
      // The request may outlast the session: if someone else has signed in meanwhile, clearing the
      // device and logging out would hit that account. The drafts above go by the deleted user's
      // id and are removed either way.
      if (isAnotherSignedIn(user)) return;
      // Before the alert, at which the app may well be closed.
      clearLocalAccountData();
      // An empty message, which findDeleted gives when nothing is pending, falls through to the
      // standard success text.
      browserFeedback.alert(
        isCommerceDisabled() ? '账号注销已完成。公开资料和账号资料已清理。' : message || deleteSuccess,
      );
      leave();
    },
  });

  // The precheck is passed in, so the counts in the last question and the request belong to the
  // agreement on screen. It stays set after a failure, so another attempt can start from there.
  async function confirmAccountDeletion(read: AccountDeletionPrecheck) {
    if (await askConfirmation(lastConfirmation(read))) await tellFailure(deleting.submit(read), deleteFailed);
  }

  return (
    <Section title="账号操作">
      <Row label={words.logoutLabel} onPress={() => setIsAskingToLogOut(true)} />
      <Row
        label={words.deleteAccountLabel}
        isDanger
        isBusy={checking.isPending}
        onPress={() => tellFailure(checking.submit(), deleteFailed)}
      />
      <NoticeDialog
        open={isAskingToLogOut}
        message={`${endings.join('')}${name}，确定要退出登录吗？`}
        confirmLabel={words.logoutLabel}
        cancelLabel={words.cancelLabel}
        onConfirm={leave}
        onCancel={() => setIsAskingToLogOut(false)}
      />
      {precheck && (
        <SettingsAgreement
          agreement={precheck.agreement}
          confirmLabel="我已完整阅读，继续注销"
          confirmDisabled={deleting.isPending || !precheck.requestId}
          onConfirm={() => confirmAccountDeletion(precheck)}
          onClose={() => setPrecheck(null)}
        />
      )}
    </Section>
  );
}
