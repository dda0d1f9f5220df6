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

export function SettingsSecuritySection({ profile, verification, onEditEmail }: SecuritySectionProps) {
  return (
    <Section title="账号安全">
      <Row label="绑定手机号" value={profile.phone} />
      <Row label="联系邮箱" value={profile.email} onPress={onEditEmail} />
      {!areGoodsClosed() && (
        <Row
          label="实名认证"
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
  const { save, busyMembers } = useProfileSave(useI18n().copy.settings.feedback.toggleUpdateFailed);
  return (
    <Section title="通知与提醒">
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

export function SettingsComplianceSection() {
  return (
    <Section title="隐私与支持">
      <LinkRow label="隐私政策" to={inPresentation('/privacy')} />
      <LinkRow label="用户服务协议" to={inPresentation('/terms')} />
      <LinkRow label="帮助与支持" to={inPresentation('/support')} />
      <LinkRow label="社区规范" to={inPresentation('/community-guidelines')} />
      {!isCommerceDisabled() && <LinkRow label="账号注销说明" to={inPresentation('/account-deletion')} />}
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
