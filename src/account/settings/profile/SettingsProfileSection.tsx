import { Row, Section } from '#account/settings/rows.tsx';
import type { SettingsProfile } from '#account/settings/settingsProfile.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import { isUgcDisabled, isWebSiteMode } from '#platform/surface.ts';
import { previewBio } from '#records/person/personBio.ts';
import { AvatarRow } from './AvatarRow.tsx';
import { TerritoryRow } from './TerritoryRow.tsx';
import type { ProfileTexts } from './useProfileTexts.ts';

interface ProfileSectionProps {
  user: UserRecord | null;
  profile: SettingsProfile;
  texts: ProfileTexts;
  onEditBio: () => void;
}

export function SettingsProfileSection({ user, profile, texts, onEditBio }: ProfileSectionProps) {
  const canEditSignature = isWebSiteMode();
  return (
    <Section title="基础资料">
      <AvatarRow avatar={user?.avatar} />
      <Row label="昵称" value={profile.nickname} onPress={() => texts.editProfileText('nickname', '昵称')} />
      {(canEditSignature || user?.signature) && (
        <Row
          label="一句话签名"
          value={user?.signature || '写一句想留下的话'}
          isBusy={texts.isReadingSignature}
          onPress={canEditSignature ? texts.editSignature : undefined}
        />
      )}
      <Row label="人物介绍" value={previewBio(user?.bio) || '介绍一下自己'} onPress={onEditBio} />
      {!isUgcDisabled() && <TerritoryRow user={user} location={profile.location} />}
    </Section>
  );
}
