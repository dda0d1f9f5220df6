/*
 * Wraps an account page in a header, a sidebar and a footer. The router's location drives both
 * sets of links: the sidebar compares it with each item to mark the current one, and the footer
 * packs it into link state, so that the page opened next knows where the user came from. The
 * session store supplies the avatar and the name in the header, so both follow a change of user
 * without any props.
 */
import { House, UserRound } from 'lucide-react';
import type { ReactNode } from 'react';
import { Link, useLocation } from 'react-router';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { resolveHomePath } from '#platform/surface.ts';
import { AccountBrandLink } from './AccountBrandLink.tsx';
import { accountNavItems, accountOriginState, isCurrentNavItem } from './accountNavigation.ts';
import './accountShell.css';

/**
 * Two entries share the path /support, so the rendered list is keyed by label; labels have to stay
 * unique.
 */
const FOOTER_LINKS = [
  { label: '帮助中心', path: '/support' },
  { label: '联系Quenlo', path: '/support' },
  { label: '隐私政策', path: '/privacy' },
];

/** The web site's frame around the user's own pages. */
export function AccountShell({ children }: { children: ReactNode }) {
  const location = useLocation();
  // May be missing: the header then shows an icon and 个人中心. An empty nickname also falls through
  // to the real name, since the fallbacks use || and not ??.
  const user = useAuthStore((session) => session.user);
  return (
    <div className="account-shell" data-web-tone="ivory">
      <header className="account-header">
        <AccountBrandLink />
        <Link className="account-header-home" to={resolveHomePath()}>
          <House aria-hidden="true" size={18} />
          返回首页
        </Link>
        <Link className="account-header-user" to="/guest/me">
          {user?.avatar ? <img src={user.avatar} alt="" /> : <UserRound aria-hidden="true" size={20} />}
          <span>{user?.nickname || user?.realName || '个人中心'}</span>
        </Link>
      </header>
      <div className="account-frame">
        <aside className="account-sidebar">
          <h2>个人中心</h2>
          <nav aria-label="个人中心">
            {accountNavItems().map((item) => (
              <Link key={item.path} to={item.path} aria-current={isCurrentNavItem(item, location) ? 'page' : undefined}>
                <item.icon aria-hidden="true" size={20} />
                {item.label}
              </Link>
            ))}
          </nav>
          <p>
            把生活的回响
            <br />
            留在这里。
          </p>
        </aside>
        <div className="account-main">
          <div className="account-page">{children}</div>
          <footer className="account-footer">
            {FOOTER_LINKS.map(({ label, path }) => (
              <Link key={label} to={path} state={accountOriginState(location)}>
                {label}
              </Link>
            ))}
            <span>QuenloTavrin BRISEL</span>
          </footer>
        </div>
      </div>
    </div>
  );
}
