import type { AgreementSection } from '#core/agreements/agreementCodes.ts';
import { listOf, recordOf, textOf } from '#core/serverValues.ts';

export type TermEntry = readonly [key: string, text: string];

/** The terms as they stood when an agreement or an invitation was made. */
export interface AgreementTerms {
  title: string;
  displaySections: AgreementSection[];
  /** Whatever else the snapshot holds, under the server's own keys. */
  termEntries: TermEntry[];
}

function formatTermValue(value: unknown): string {
  if (Array.isArray(value)) return value.map(formatTermValue).join('、');
  return typeof value === 'object' && value !== null ? JSON.stringify(value, null, 2) : textOf(value);
}

export function readAgreementTerms(termsSnapshot: unknown): AgreementTerms {
  const { displayTitle, displaySections, ...others } = recordOf(termsSnapshot);
  return {
    title: textOf(displayTitle),
    displaySections: listOf(displaySections)
      .map(recordOf)
      .map(({ title, body }) => ({ title: textOf(title), body: textOf(body) }))
      .filter(({ title, body }) => title && body),
    termEntries: Object.entries(others)
      .map(([key, value]): TermEntry => [key, formatTermValue(value)])
      .filter(([, text]) => text !== ''),
  };
}
