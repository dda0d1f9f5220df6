import type { ReactNode } from 'react';
import { OfficialShell } from '#site/shell/OfficialShell.tsx';
import '#ui/page/paper.css';
import './shopFrame.css';

interface ShopFrameProps {
  section: 'products' | 'cart' | 'service' | 'merchant';
  title: string;
  subtitle: string;
  /** Beside the heading. */
  action?: ReactNode;
  /** The narrow column: a menu before the page's matter, anything else after it. */
  menu?: ReactNode;
  aside?: ReactNode;
  children: ReactNode;
}

/** The arrangement that the shop's pages share. */
export function ShopFrame({ section, title, subtitle, action, menu, aside, children }: ShopFrameProps) {
  return (
    <OfficialShell active={section}>
      <main className={`commerce-inner shop-page is-${section}`}>
        <header>
          <div>
            <h1>{title}</h1>
            <p>{subtitle}</p>
          </div>
          {action}
        </header>
        <div className="shop-columns">
          {menu}
          <div className="shop-matter">{children}</div>
          {aside && <div className="paper-card shop-aside">{aside}</div>}
        </div>
      </main>
    </OfficialShell>
  );
}
