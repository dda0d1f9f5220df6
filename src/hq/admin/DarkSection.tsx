import type { ComponentProps, ReactNode } from 'react';
import { DarkSurface } from '#hq/kit/DarkSurface.tsx';
import { SectionHeading } from './SectionHeading.tsx';
import './darkSections.css';

interface DarkSectionProps extends ComponentProps<typeof SectionHeading> {
  /** The root class of its stylesheet. */
  className: string;
  children?: ReactNode;
}

/** A section of the console that brings its own dark ground. */
export function DarkSection({ className, children, ...heading }: DarkSectionProps) {
  return (
    <DarkSurface>
      <div className={`dark-section ${className}`}>
        <SectionHeading {...heading} />
        {children}
      </div>
    </DarkSurface>
  );
}
