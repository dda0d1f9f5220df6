/*
 * Draws the identity verification dialog: a notice with the start of the authorization, the name
 * and number fields, the consent box and the buttons. Each keystroke goes to `change` and comes
 * back as a new `draft`, and submitting hands that draft to `submit`, which does the checking. The
 * only state kept here is whether the full text is open.
 */
import { X } from 'lucide-react';
import { useState } from 'react';
import { SettingsAgreement } from '#account/settings/SettingsAgreement.tsx';
import { SettingsDialog } from '#account/settings/SettingsDialog.tsx';
import { agreementDisplaySections } from '#core/agreements/agreementCodes.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import type { Verification } from './useVerification.ts';
import type { VerificationDraft } from './verificationApi.ts';

export function IdentityVerificationModal({
  verification,
  draft,
}: {
  verification: Verification;
  /**
   * Passed apart from `verification`, whose own draft is undefined while the dialog is closed. The
   * caller has to establish that there is one before rendering this.
   */
  draft: VerificationDraft;
}) {
  // `close` sets the draft aside, while `cancel` throws it away. During a submission only the
  // cancel and submit buttons are disabled; the cross still works.
  const { authorization, isSubmitting, change, close, cancel, submit } = verification;
  const words = useI18n().copy.settings;
  const [isReading, setIsReading] = useState(false);
  // Undefined when the authorization yields no sections. The notice then shows just its title and
  // the button for the full text.
  const [firstSection] = agreementDisplaySections(authorization);
  return (
    <SettingsDialog label="实名认证授权" onSubmit={() => submit(draft)}>
      <div className="settings-dialog-head">
        <h2 className="paper-heading">{words.identityVerificationLabel}</h2>
        <button type="button" className="paper-icon-button" aria-label="关闭实名认证" onClick={close}>
          <X size={20} strokeWidth={1.6} aria-hidden="true" />
        </button>
      </div>
      <p className="settings-hint">实名认证会单独记录一次授权确认。请先阅读授权全文。</p>
      <div className="settings-dialog-notice">
        <h3>{authorization?.displayTitle || '实名认证授权与信息处理告知'}</h3>
        {firstSection && <p className="settings-hint">{firstSection.body}</p>}
        <button type="button" className="settings-text-button" onClick={() => setIsReading(true)}>
          查看授权全文
        </button>
      </div>
      <label className="paper-field">
        真实姓名
        <input
          placeholder="请输入真实姓名"
          autoComplete="name"
          value={draft.realName}
          onChange={(event) => change({ realName: event.target.value })}
        />
      </label>
      <label className="paper-field">
        身份证号
        <input
          placeholder="请输入身份证号"
          autoComplete="off"
          spellCheck={false}
          value={draft.idNumber}
          onChange={(event) => change({ idNumber: event.target.value })}
        />
      </label>
      <label className="settings-dialog-consent">
        <input
          type="checkbox"
          checked={draft.hasConsented}
          onChange={(event) => change({ hasConsented: event.target.checked })}
        />
        我已阅读并同意《实名认证授权与信息处理告知》
      </label>
      <div className="settings-buttons">
        <button type="submit" className="paper-button is-primary" disabled={isSubmitting}>
          {isSubmitting ? '提交中…' : '发起实名认证'}
        </button>
        <button type="button" className="paper-button" disabled={isSubmitting} onClick={cancel}>
          {words.cancelLabel}
        </button>
      </div>
      {isReading && <SettingsAgreement agreement={authorization} onClose={() => setIsReading(false)} />}
    </SettingsDialog>
  );
}
