/*
 * Shows the signed-in person's cover, picture, name, roles and contact facts, or an invitation to
 * log in. The session store alone decides which: logging out empties it, and the page redraws as
 * signed out without navigating. Both pictures fall back to a drawn substitute when there is no
 * address or it won't load.
 */
import { LogOut, MapPin, Smartphone, UserRound } from 'lucide-react';
import { type ReactNode, useState } from 'react';
import { Link, useLocation } from 'react-router';
import { resolveIdentity } from '#core/session/identity.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { ROLE_LABELS } from '#ui/labels.ts';
import { loginPathWithNext } from '#ui/loginPath.ts';
import './mePage.css';

/**
 * Widened to plain strings so that a role without a label can be looked up too; it is then shown
 * by its own name.
 */
const ROLE_NAMES: Readonly<Record<string, string>> = ROLE_LABELS;

/**
 * Only exactly eleven digits are masked: 12345678901 becomes 123 **** 8901. A number in another
 * form, such as one with a country prefix, is shown in full.
 */
const maskPhone = (phone: string) => phone.replace(/^(\d{3})\d{4}(\d{4})$/, '$1 **** $2');

/** The person's own page: who is signed in, and the way in and out. */
export function MePage() {
  // A user without a token, or without an id, counts as signed out. The selector returns the
  // stored object itself, so the page redraws only when that changes.
  const user = useAuthStore((session) => (session.token && session.user?.id ? session.user : null));
  return (
    <main className="me-page">
      <div className="me-cover">
        <Picture src={user?.backgroundImage} fallback={<div className="me-courtyard" />} />
      </div>
      <div className="me-avatar">
        <Picture src={user?.avatar} fallback={<UserRound size={36} strokeWidth={1.3} aria-hidden="true" />} />
      </div>
      {user ? <SignedIn user={user} /> : <SignedOut />}
    </main>
  );
}

function SignedOut() {
  const location = useLocation();
  return (
    <div className="me-body">
      <h1>我的</h1>
      <p className="me-words">登录后，可以收藏打动你的影像与故事。</p>
      <Link className="me-action is-primary" to={loginPathWithNext(location)}>
        登录或注册
      </Link>
    </div>
  );
}

function SignedIn({ user }: { user: UserRecord }) {
  const { settings, conversation } = useI18n().copy;
  const logout = useAuthStore((session) => session.logout);
  // A fact without a value loses its whole row, label included.
  const facts = [
    { Icon: Smartphone, label: settings.bindPhoneLabel, value: user.phone && maskPhone(user.phone) },
    { Icon: MapPin, label: settings.territoryLabel, value: user.locationLabel },
  ].filter(({ value }) => value);

  return (
    <div className="me-body">
      <h1>{user.nickname || user.realName || conversation.fallbackUser}</h1>
      <ul className="me-roles">
        {resolveIdentity(user).displayRoles.map((role) => (
          <li key={role}>{ROLE_NAMES[role] ?? role}</li>
        ))}
      </ul>
      {user.signature && <p className="me-words">{user.signature}</p>}
      <dl className="me-facts">
        {facts.map(({ Icon, label, value }) => (
          <div key={label}>
            <dt>
              <Icon size={18} strokeWidth={1.6} aria-hidden="true" />
              {label}
            </dt>
            <dd>{value}</dd>
          </div>
        ))}
      </dl>
      <button type="button" className="me-action" onClick={logout}>
        <LogOut size={17} aria-hidden="true" />
        {settings.logoutLabel}
      </button>
    </div>
  );
}

function Picture({ src, fallback }: { src: string | null | undefined; fallback: ReactNode }) {
  // Holds the address that failed, not a mere flag, so a new picture is tried at once without any
  // reset.
  const [brokenSrc, setBrokenSrc] = useState('');
  return src && src !== brokenSrc ? <img src={src} alt="" onError={() => setBrokenSrc(src)} /> : fallback;
}
