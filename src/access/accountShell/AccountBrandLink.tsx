/*
 * Draws the brand mark as a link to the home path, which is worked out at each render; aria-label
 * supplies the link's whole accessible name, so changes to the lettering inside don't alter it.
 */
import { Link } from 'react-router';
import { setting } from '#platform/buildSettings.ts';
import { resolveHomePath } from '#platform/surface.ts';
import './accountBrandLink.css';

export function AccountBrandLink() {
  return (
    <Link className="account-brand" to={resolveHomePath()} aria-label="QuenloTavrin，返回首页">
      <span className="account-brand-name">
        QuenloTavrin
        <i aria-hidden="true" />
        <em data-lettering="BRISEL" />
      </span>
      <small data-lettering={setting('BRAND_SLOGAN')} />
    </Link>
  );
}
