/*
 * Lists the terms of an agreement under its title. Sections win over the raw entries and the two
 * are never mixed; with neither, a sentence says so.
 */
import type { AgreementSection } from '#core/agreements/agreementCodes.ts';
import type { TermEntry } from './agreementTerms.ts';
import './agreementTermsBlock.css';

interface AgreementTermsBlockProps {
  title: string;
  displaySections: readonly AgreementSection[];
  /** Shown only for terms that have no sections. */
  termEntries?: readonly TermEntry[];
  emptyText?: string;
}

export function AgreementTermsBlock({
  title,
  displaySections,
  termEntries = [],
  emptyText = '当前没有额外条款明细。',
}: AgreementTermsBlockProps) {
  // Headings serve as React keys below, so the number also keeps sections of equal title apart: a
  // second "X" becomes "2. X".
  const numbered = displaySections.map(({ title, body }, index): TermEntry => [`${index + 1}. ${title}`, body]);
  const terms = numbered.length > 0 ? numbered : termEntries;
  return (
    <section className="agreement-terms" aria-label={title}>
      <p>{title}</p>
      {terms.length === 0 ? (
        <p>{emptyText}</p>
      ) : (
        <dl>
          {terms.map(([heading, text]) => (
            <div key={heading}>
              <dt>{heading}</dt>
              <dd>{text}</dd>
            </div>
          ))}
        </dl>
      )}
    </section>
  );
}
