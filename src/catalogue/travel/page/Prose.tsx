/** Editors set a text between backquotes to have it in italics. The marks stay. */
const isBacktickQuoted = (text: string) => /^`.*`$/s.test(text.trim());

/** A paragraph with its line breaks; nothing without words. */
export function Prose({ text, className = '' }: { text: string; className?: string }) {
  if (!text) return null;
  return <p className={`travel-prose ${className}`.trim()}>{isBacktickQuoted(text) ? <i>{text}</i> : text}</p>;
}
