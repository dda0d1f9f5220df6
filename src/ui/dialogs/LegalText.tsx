import { legalLines } from '#data/legal/legalDocument.ts';
import './legalText.css';

/** The body of a legal section, line by line: lists hang, and the passages that weigh more are bold. */
export function LegalText({ text }: { text: string }) {
  return legalLines(text).map(({ words, isStrong, mark }, index) => {
    const Line = isStrong ? 'strong' : 'span';
    return (
      <Line key={index} className="legal-line" data-mark={mark}>
        {words}
      </Line>
    );
  });
}
