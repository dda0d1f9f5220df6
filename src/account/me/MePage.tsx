import { Navigate, useLocation } from 'react-router';
import { lazyScreen } from '#core/lazyScreen.tsx';
import { recordOf } from '#core/serverValues.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import { isWebSiteMode } from '#platform/surface.ts';
import { ComputerNotice } from './ComputerNotice.tsx';
import { MeSections } from './MeSections.tsx';
import { MeGuestPrompt } from './mobile/MeGuestPrompt.tsx';
import { MeMobileHeader } from './mobile/MeMobileHeader.tsx';
import { PictureChange } from './PictureChange.tsx';
import type { MeLayout } from './sections.ts';
import { useMe } from './useMe.ts';
import { WorkDialogs } from './works/WorkDialogs.tsx';
import '#ui/page/paper.css';
import './mePage.css';

// With the orders and their statuses, which the phone's page doesn't read.
const MeWebHero = lazyScreen(() => import('./web/MeWebHero.tsx'), 'MeWebHero');

/** The person's own page: what they keep and have made, and the doors that their roles open. */
export function MePage() {
  const user = useAuthStore((session) => session.user);
  const isHydrated = useAuthStore((session) => session.isHydrated);
  const layout = isWebSiteMode() ? 'web' : 'mobile';
  const notice = Boolean(recordOf(useLocation().state).webOnlyRoute) && <ComputerNotice />;
  if (!user?.id && layout === 'web') {
    return notice || (isHydrated && <Navigate to="/login" replace state={{ from: '/guest/me' }} />);
  }
  return (
    <>
      {user?.id ? <SignedIn key={user.id} user={user} layout={layout} /> : <MeGuestPrompt />}
      {notice}
    </>
  );
}

function SignedIn({ user, layout }: { user: UserRecord; layout: MeLayout }) {
  const me = useMe(user, layout);
  return (
    <main className={layout === 'web' ? 'me-page account-me-page' : 'me-page is-mobile'}>
      {layout === 'mobile' ? <MeMobileHeader me={me} /> : !me.isSectionOpen && <MeWebHero me={me} />}
      {me.isSectionOpen && <MeSections me={me} />}
      {/* No control opens it at present: the avatar is changed in the settings. */}
      <PictureChange picture="avatar" />
      {me.isSectionOpen && me.section.id === 'works' && (
        <WorkDialogs works={me.works} viewer={me.viewer} layout={layout} />
      )}
    </main>
  );
}
