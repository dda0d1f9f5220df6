/*
 * Renders the bar at the top of the site: the brand as a link home, a button for the about sheet,
 * and icon links to filter, map and profile. The session store decides whether the profile icon
 * leads to the user's page or to the login page, which is given the current location. The about
 * sheet is controlled by a flag held here, and it gets a callback that clears the flag. The funnel
 * icon is drawn by hand and exported for use elsewhere.
 */
import { Map as MapIcon, UserRound } from 'lucide-react';
import { useState } from 'react';
import { Link, useLocation } from 'react-router';
import { loginPathWithNext } from '#core/loginPath.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { resolveHomePath } from '#platform/surface.ts';
import { AboutSheet } from '#site/about/AboutSheet.tsx';
import { NamedLink } from '#site/NamedLink.tsx';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { BRAND_TEXTS } from '#ui/siteOperator.ts';
import './siteHeader.css';

export function SiteHeader() {
  const { copy } = useI18n();
  // Following the router keeps the login link in step with the page the visitor is on.
  const location = useLocation();
  // Both a token and a user id are needed, so a token whose user isn't there yet still counts as
  // signed out. The selector returns a plain boolean, so other changes to the session don't redraw
  // the header.
  const isSignedIn = useAuthStore(({ token, user }) => Boolean(token && user?.id));
  // The sheet is mounted only while this is true, so closing it also discards the sheet's own
  // component state.
  const [isAboutOpen, setAboutOpen] = useState(false);
  // Serves as both aria-label and tooltip, because the link's only content is an icon hidden from
  // screen readers.
  const profileLabel = isSignedIn ? '我的' : '登录';

  return (
    <header className="official-site-header">
      <div className="commerce-inner official-site-header-row">
        <NamedLink className="commerce-link commerce-brand" to={resolveHomePath()} name="QuenloTavrin首页">
          <span className="commerce-brand-title">
            QuenloTavrin<span className="commerce-brand-separator">|</span>
            <b>BRISEL</b>
          </span>
          <span className="commerce-brand-subtitle">{BRAND_TEXTS.brandSubtitle}</span>
        </NamedLink>
        <nav className="official-site-nav" aria-label="官网导航">
          <button type="button" onClick={() => setAboutOpen(true)}>
            关于我们
          </button>
        </nav>
        <div className="official-site-actions">
          <Link className="official-site-icon is-filter" to="/guest/filter" aria-label="筛选" title="筛选">
            <FilterGlyph />
          </Link>
          <Link className="official-site-icon is-map" to="/guest/map" aria-label="地图" title="地图">
            <MapIcon size={21} strokeWidth={1.35} aria-hidden="true" />
          </Link>
          <Link
            className="official-site-icon is-profile"
            to={isSignedIn ? '/guest/me' : loginPathWithNext(location)}
            aria-label={profileLabel}
            title={profileLabel}
          >
            <UserRound size={20} strokeWidth={1.35} aria-hidden="true" />
          </Link>
        </div>
      </div>
      {isAboutOpen && (
        <AboutSheet
          aboutSections={copy.feed.aboutSections.filter((section) => section.trim())}
          copy={copy}
          onClose={() => setAboutOpen(false)}
        />
      )}
    </header>
  );
}

/** A fine funnel: the icon set's own is too heavy beside the brand. */
export function FilterGlyph({ size = 18 }: { size?: number }) {
  // The viewBox stays at 24 whatever the size, so the line scales along: at the default 18 a
  // stroke of 0.95 is drawn about 0.71 pixels wide.
  return (
    <svg
      className="official-filter-glyph"
      width={size}
      height={size}
      viewBox="0 0 24 24"
      fill="none"
      stroke="currentColor"
      strokeWidth="0.95"
      strokeLinecap="round"
      strokeLinejoin="round"
      aria-hidden="true"
    >
      <path d="M3.5 4.5h17l-6.7 8v6.6l-3.6-1.9v-4.7z" />
    </svg>
  );
}
