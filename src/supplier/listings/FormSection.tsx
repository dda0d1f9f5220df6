import { type ReactNode, useId } from 'react';

interface FormSectionProps {
  /** Without one, the section only groups. */
  title?: string;
  hint?: ReactNode;
  /** At the right of the title: a pill, a count or a button. */
  badge?: ReactNode;
  children?: ReactNode;
}

/** A stretch of the workbench's form, under a rule. */
export function FormSection({ title, hint, badge, children }: FormSectionProps) {
  const id = useId();
  return (
    <section className="listing-section" aria-labelledby={title && id}>
      {title && (
        <div className="listing-section-head">
          <h4 id={id}>{title}</h4>
          {badge}
        </div>
      )}
      {hint && <p className="listing-note">{hint}</p>}
      {children}
    </section>
  );
}

/** One of several alike within a section: a specification, a package, a day. Its title tells their fields apart. */
export function FormCard({ title, children }: { title: string; children?: ReactNode }) {
  return (
    <fieldset className="listing-card">
      <legend>{title}</legend>
      {children}
    </fieldset>
  );
}
