/*
 * Lays out the profile rows and connects each to its editor: the avatar and the territory bring
 * their own, nickname and signature open the shared text prompt, and the introduction is handed to
 * the caller. An empty signature or introduction shows an invitation to write instead.
 */
import { Row, Section } from '#account/settings/rows.tsx';
import type { SettingsProfile } from '#account/settings/settingsProfile.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import { isUgcDisabled, isWebSiteMode } from '#platform/surface.ts';
import { previewBio } from '#records/person/personBio.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { AvatarRow } from './AvatarRow.tsx';
import { TerritoryRow } from './TerritoryRow.tsx';
import type { ProfileTexts } from './useProfileTexts.ts';

interface ProfileSectionProps {
  user: UserRecord | null;
  profile: SettingsProfile;
  texts: ProfileTexts;
  onEditBio: () => void;
}

/**
 * Outside website mode the signature row gets no onPress and so is plain text. Where isUgcDisabled
 * holds, the territory row is not rendered, so its editor hook and the effects in it do not run
 * either.
 */
export function SettingsProfileSection({ user, profile, texts, onEditBio }: ProfileSectionProps) {
  const words = useI18n().copy.settings;
  return (
    <Section title={words.profileSection}>
      <AvatarRow avatar={user?.avatar} />
      <Row
        label={words.nicknameLabel}
        value={profile.nickname}
        onPress={() => texts.editProfileText('nickname', words.nicknameLabel)}
      />
      <Row
        label="一句话签名"
        value={user?.signature || '写一句想留下的话'}
        isBusy={texts.isReadingSignature}
        onPress={isWebSiteMode() ? texts.editSignature : undefined}
      />
      <Row label={words.bioLabel} value={previewBio(user?.bio) || '介绍一下自己'} onPress={onEditBio} />
      {!isUgcDisabled() && <TerritoryRow user={user} location={profile.location} />}
    </Section>
  );
}
