/*
 * Draws four groups of settings rows: security, notification switches, policy links and payout.
 * Platform checks are asked again at each render and decide which rows appear and, in one case,
 * where a link leads. Nothing is stored here: values come in with the profile and the
 * verification, and a pressed switch hands its change to the save hook, which tells a failure.
 */
import { areGoodsClosed, isCommerceDisabled, isWebSiteMode } from '#platform/surface.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import type { Verification } from './identity/useVerification.ts';
import { inPresentation, LinkRow, Row, Section } from './rows.tsx';
import { buildNotificationItems, type SettingsProfile } from './settingsProfile.ts';
import { useProfileSave } from './useProfileSave.ts';

interface SecuritySectionProps {
  profile: SettingsProfile;
  verification: Verification;
  onEditEmail: () => void;
}

/**
 * The phone row gets no `onPress`, so this section offers no way to change the number. Opening the
 * verification belongs to the caller's `verification`, which also supplies the busy state.
 */
export function SettingsSecuritySection({ profile, verification, onEditEmail }: SecuritySectionProps) {
  const words = useI18n().copy.settings;
  return (
    <Section title={words.securitySection}>
      <Row label={words.bindPhoneLabel} value={profile.phone} />
      <Row label={words.emailLabel} value={profile.email} onPress={onEditEmail} />
      {!areGoodsClosed() && (
        <Row
          label={words.identityVerificationLabel}
          value={verification.statusLabel}
          isBusy={verification.isOpening}
          onPress={verification.open}
        />
      )}
      <LinkRow
        label="身份与申请"
        value="查看"
        to={isWebSiteMode() ? '/Apply' : '/guest/business-identity-application?mobile=1'}
      />
    </Section>
  );
}

export function SettingsNotificationSection({ profile }: { profile: SettingsProfile }) {
  const words = useI18n().copy.settings;
  // A switch sends a single member, so the lock's key is that member's name. Pressing
  // `orderPushEnabled` while it is true saves `{ orderPushEnabled: false }` and marks that switch
  // alone as busy.
  const { save, busyMembers } = useProfileSave(words.feedback.toggleUpdateFailed);
  return (
    <Section title={words.notificationSection}>
      {buildNotificationItems(profile).map(({ key, label, value }) => (
        <button
          key={key}
          type="button"
          role="switch"
          className="settings-row"
          aria-checked={value}
          aria-busy={busyMembers.has(key)}
          onClick={() => save({ [key]: !value })}
        >
          {label}
          <span className="settings-switch" />
        </button>
      ))}
    </Section>
  );
}

/**
 * The deletion guide depends on commerce being enabled; the four links before it don't.
 */
export function SettingsComplianceSection() {
  const words = useI18n().copy.settings;
  return (
    <Section title={words.complianceSection}>
      <LinkRow label={words.privacyPolicyLabel} to={inPresentation('/privacy')} />
      <LinkRow label={words.termsLabel} to={inPresentation('/terms')} />
      <LinkRow label={words.supportLabel} to={inPresentation('/support')} />
      <LinkRow label={words.communityGuidelinesLabel} to={inPresentation('/community-guidelines')} />
      {!isCommerceDisabled() && (
        <LinkRow label={words.accountDeletionGuideLabel} to={inPresentation('/account-deletion')} />
      )}
    </Section>
  );
}

export function SettingsPayoutSection() {
  return (
    <Section title="收款与结算" hint="查看审核状态及收款账户信息。">
      <LinkRow label="个人收款与申请进度" value="查看进度" to="/account/settlement" />
    </Section>
  );
}
