/*
 * Holds the state of the settings page and hands it to the layout for the surface. The hooks for
 * texts, bio, addresses and verification are called here and not in the panels, so what they hold
 * does not depend on the panel that is shown. Sections and dialogs are passed as finished elements
 * under the names of their panels. A subscription to the session store leads to the login when the
 * session ends.
 */
import { useEffect, useEffectEvent } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { loginPathWithNext } from '#core/loginPath.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { areGoodsClosed, isWebSiteMode } from '#platform/surface.ts';
import { SettingsLocaleLabSection, useLocaleLab } from './about/localeLab.tsx';
import { SettingsAboutSection } from './about/SettingsAboutSection.tsx';
import { SettingsFulfillmentSection } from './addresses/SettingsFulfillmentSection.tsx';
import { useAddresses } from './addresses/useAddresses.ts';
import { IdentityVerificationModal } from './identity/IdentityVerificationModal.tsx';
import { useVerification } from './identity/useVerification.ts';
import { MobileSettings } from './layouts/MobileSettings.tsx';
import { WebSettings } from './layouts/WebSettings.tsx';
import { SettingsDangerActions } from './leaving/SettingsDangerActions.tsx';
import { BioEditorModal } from './profile/BioEditorModal.tsx';
import { ProfileTextDialog } from './profile/ProfileTextDialog.tsx';
import { SettingsProfileSection } from './profile/SettingsProfileSection.tsx';
import { useBioEditor } from './profile/useBioEditor.ts';
import { useProfileTexts } from './profile/useProfileTexts.ts';
import {
  SettingsComplianceSection,
  SettingsNotificationSection,
  SettingsPayoutSection,
  SettingsSecuritySection,
} from './sections.tsx';
import { buildSettingsProfile } from './settingsProfile.ts';
import './settingsPage.css';

/** Visitors may look around here; whose session ends meanwhile goes on after the login. */
function useLoginAfterSession() {
  const location = useLocation();
  const navigate = useNavigate();
  // An effect event sees the location of the latest drawing, although the subscription below is
  // made only once. A plain closure would send people back to the panel they came in by. Replacing
  // the entry keeps the browser's back button from returning to the page just left.
  const goToLogin = useEffectEvent(() => navigate(loginPathWithNext(location), { replace: true }));
  // At the end of the session, not at the next drawing: whoever signs out here is led elsewhere right after it.
  useEffect(() => useAuthStore.subscribe(({ user }, before) => void (before.user && !user && goToLogin())), []);
}

export function SettingsPage() {
  // Reacts only when a user turns into none: a visitor stays, and so does the page when one user
  // follows another.
  useLoginAfterSession();
  const user = useAuthStore((session) => session.user);
  const profile = buildSettingsProfile(user);
  const texts = useProfileTexts(user);
  const bio = useBioEditor(user);
  const addresses = useAddresses(user);
  const verification = useVerification(profile);
  const lab = useLocaleLab();
  const Layout = isWebSiteMode() ? WebSettings : MobileSettings;
  // There is one prompt for all fields, and its field decides the panel below: email goes to
  // security, anything else to profile. Without a prompt this is empty, and neither shows a
  // dialog.
  const textDialog = texts.prompt && <ProfileTextDialog texts={texts} prompt={texts.prompt} />;

  // While goods are closed, address is false instead of an element; useAddresses still runs, since
  // hooks may not be skipped. Closing the bio editor and leaving it both set the draft aside, and
  // only onCancel gives it up.
  return (
    <Layout
      sections={{
        profile: <SettingsProfileSection user={user} profile={profile} texts={texts} onEditBio={bio.openBioEditor} />,
        security: (
          <SettingsSecuritySection
            profile={profile}
            verification={verification}
            onEditEmail={() => texts.editProfileText('email', '邮箱')}
          />
        ),
        address: !areGoodsClosed() && <SettingsFulfillmentSection book={addresses} />,
        payout: <SettingsPayoutSection />,
        notifications: <SettingsNotificationSection profile={profile} />,
        privacy: <SettingsComplianceSection />,
        about: <SettingsAboutSection onVersionTap={lab.registerVersionTap} />,
        danger: <SettingsDangerActions user={user} />,
      }}
      dialogs={{
        profile: texts.prompt?.field !== 'email' && textDialog,
        security: (
          <>
            {verification.draft && <IdentityVerificationModal verification={verification} draft={verification.draft} />}
            {texts.prompt?.field === 'email' && textDialog}
          </>
        ),
      }}
      bioEditor={
        bio.draft && (
          <BioEditorModal
            user={user}
            draft={bio.draft}
            isSaving={bio.isSaving}
            onChange={bio.change}
            onSave={bio.saveBio}
            onClose={bio.setAside}
            onCancel={bio.cancel}
          />
        )
      }
      onLeaveBioEditor={bio.setAside}
    >
      {lab.isVisible && <SettingsLocaleLabSection />}
    </Layout>
  );
}
