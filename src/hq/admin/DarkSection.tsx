import type { ReactNode } from 'react';
import { DarkSurface } from '#hq/kit/DarkSurface.tsx';
import './darkSections.css';

interface DarkSectionProps {
  /** The root class of its stylesheet. */
  className: string;
  title: string;
  subtitle: string;
  action: ReactNode;
  /** Something typed would be lost by a reload of the page. */
  holdsInput: boolean;
  children?: ReactNode;
}

/** A section of the console that brings its own dark ground. */
export function DarkSection({ className, title, subtitle, action, holdsInput, children }: DarkSectionProps) {
  return (
    <DarkSurface>
      <div className={`dark-section ${className}`} data-holds-input={holdsInput || undefined}>
        <header>
          <div>
            <h2>{title}</h2>
            <p className="hq-muted">{subtitle}</p>
          </div>
          {action}
        </header>
        {children}
      </div>
    </DarkSurface>
  );
}
