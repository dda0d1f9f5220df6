import type { ReactNode } from 'react';
import './console.css';

/** One console page: its title, what it is for, and its body. */
export function ConsoleFrame({
  title,
  subtitle,
  children,
}: {
  title: ReactNode;
  subtitle?: ReactNode;
  children?: ReactNode;
}) {
  return (
    <main className="console-frame console-surface">
      <header>
        <h1>{title}</h1>
        {subtitle && <p>{subtitle}</p>}
      </header>
      {children}
    </main>
  );
}
