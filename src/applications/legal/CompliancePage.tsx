/*
 * Gives the compliance pages their common frame: a way back, a header and titled sections. A page
 * names its way back by a key, which is resolved here to a label and a path, and passes its
 * sections as children.
 */
import { ArrowLeft, type LucideIcon } from 'lucide-react';
import type { ReactNode } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { goBackToReturnTarget } from '#core/navigation.ts';
import { SHOP_PATH } from '#platform/surface.ts';
import './appCompliancePages.css';

/**
 * The keys are the values that the back property accepts, so a new destination is added here and
 * nowhere else.
 */
const WAYS_BACK = {
  home: { label: '返回QuenloTavrin', path: SHOP_PATH },
  settings: { label: '返回设置', path: '/guest/settings?mobile=1' },
};

interface CompliancePageProps {
  eyebrow: string;
  title: string;
  deck: string;
  /** Where it leads back to when it was opened by its address. */
  back: keyof typeof WAYS_BACK;
  children: ReactNode;
}

export function CompliancePage({ eyebrow, title, deck, back, children }: CompliancePageProps) {
  return (
    <main className="compliance-page">
      <ComplianceBackLink {...WAYS_BACK[back]} />
      <header>
        <small>{eyebrow}</small>
        <h1>{title}</h1>
        <p>{deck}</p>
      </header>
      {children}
    </main>
  );
}

/**
 * Hands the current location and the fixed path to goBackToReturnTarget, which chooses between
 * them. It uses router hooks, so pages with this frame must be rendered inside a router.
 */
function ComplianceBackLink({ label, path }: { label: string; path: string }) {
  const navigate = useNavigate();
  const location = useLocation();
  return (
    <button type="button" onClick={() => goBackToReturnTarget(navigate, location, path)}>
      <ArrowLeft size={18} aria-hidden />
      {label}
    </button>
  );
}

/**
 * The icon is renamed because JSX takes a lower-case tag for an HTML element. The children land
 * inside one paragraph, which is why callers separate their lines with br.
 */
export function ComplianceSection({
  title,
  icon: Icon,
  children,
}: {
  title: string;
  icon?: LucideIcon;
  children: ReactNode;
}) {
  return (
    <section>
      <h2>
        {Icon && <Icon size={18} strokeWidth={1.6} aria-hidden />}
        {title}
      </h2>
      <p>{children}</p>
    </section>
  );
}
