import { ArrowLeft } from 'lucide-react';
import type { ReactNode } from 'react';
import { Link } from 'react-router';
import './console.css';

const ACCOUNT_PAGE = { to: '/guest/me', label: '返回我的' };

interface ConsoleFrameProps {
  title: ReactNode;
  subtitle?: ReactNode;
  /** The consoles stand outside the site's frame, so this is their way out. */
  back?: { to: string; label: string };
  children?: ReactNode;
}

/** One console page: its title, what it is for, and its body. */
export function ConsoleFrame({ title, subtitle, back = ACCOUNT_PAGE, children }: ConsoleFrameProps) {
  return (
    <main className="console-frame console-surface">
      <header>
        <Link className="console-back" to={back.to}>
          <ArrowLeft size={16} aria-hidden />
          {back.label}
        </Link>
        <h1>{title}</h1>
        {subtitle && <p>{subtitle}</p>}
      </header>
      {children}
    </main>
  );
}
