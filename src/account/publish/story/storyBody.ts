import { paragraphsOf, piecesOf } from '#core/texts.ts';
import { QUOTE_MARKER } from '#records/work/contentDisplay.ts';

/** The one text in which a story's quotation and sections travel. */

export const MOST_PICTURES = 5;

export interface StorySection {
  title: string;
  body: string;
  caption: string;
}

export const BLANK_SECTION: StorySection = { title: '', body: '', caption: '' };

/** One section for each picture, and one even before the first. */
export const sectionCountFor = (pictureCount: number) => Math.min(MOST_PICTURES, Math.max(1, pictureCount));

export const fillSections = (sections: readonly StorySection[]): StorySection[] =>
  Array.from({ length: MOST_PICTURES }, (_, index) => sections[index] ?? BLANK_SECTION);

export const normalizeSection = ({ title, body, caption }: StorySection): StorySection => ({
  title: title.trim(),
  body: body.replaceAll('\r\n', '\n').trim(),
  caption: caption.trim(),
});

/** A zero-width space: nobody sees it, and to no reader is it white space. */
const GUARD = '\u200B';

/** Looks like a blank line and ends no section. */
const STANZA_BREAK = `\n${GUARD}\n`;

/** Amid a section's text, such a line would begin another. */
const HEADING_IN_TEXT = /\n【[^】\n]+】(?=[ \t]*(?:\n|$))/g;

export function writeStoryBody(quote: string, sections: readonly StorySection[]): string {
  const texts = sections
    .map(normalizeSection)
    .map(({ title, body }) => ({ heading: title.replace(/[【】]/g, ''), body }));
  const isToldByHeadings = texts.slice(1).every(({ heading }) => heading);
  const blocks = texts.map(({ heading, body }) => {
    const titled = (text: string) => (heading ? `【${heading}】\n${text}` : text);
    if (isToldByHeadings) return titled(body);
    return titled(paragraphsOf(body).join(STANZA_BREAK)).replace(HEADING_IN_TEXT, `$&${GUARD}`);
  });
  // At a blank line every reader ends the quotation, and takes the rest for the first section.
  const quoted = paragraphsOf(quote).join('\n');
  return [quoted && `${QUOTE_MARKER}\n${quoted}`, ...blocks].filter(Boolean).join('\n\n');
}

const OPENING_QUOTE = new RegExp(`^(?:${QUOTE_MARKER}\\n([^]+)|“([^”]+)”)$`);
const HEADING = /^【([^】]{1,36})】$/;

function sectionOf(block: string): StorySection {
  const [first = '', ...others] = block.split('\n').map((line) => line.trim());
  const title = HEADING.exec(first)?.[1];
  return title ? { title, body: others.join('\n'), caption: '' } : { ...BLANK_SECTION, body: block };
}

/**
 * A stored text as the editor's sections. A blank line inside a section can't be told from one between two, so blocks
 * that are too many join the one before them: from the end, and those with a heading last.
 */
export function readStoryBodyForEditing(body: string, pictureCount: number) {
  const blocks = paragraphsOf(body.replaceAll('\r\n', '\n'));
  const [, marked, quoted] = OPENING_QUOTE.exec(blocks[0] ?? '') ?? [];
  const quote = (marked ?? quoted)?.trim();
  const texts = quote === undefined ? blocks : blocks.slice(1);

  const isTitled = (index: number) => Number(sectionOf(texts[index] ?? '').title !== '');
  const joining = [...texts.keys()]
    .slice(1)
    .sort((a, b) => isTitled(a) - isTitled(b) || b - a)
    .slice(0, Math.max(0, texts.length - sectionCountFor(pictureCount)));

  const sections: StorySection[] = [];
  for (const [index, text] of texts.entries()) {
    const before = sections.at(-1);
    if (before && joining.includes(index)) before.body = [before.body, text].filter(Boolean).join('\n\n');
    else sections.push(sectionOf(text));
  }
  const typed = (text: string) => text.replaceAll(STANZA_BREAK, '\n\n').replaceAll(`】${GUARD}`, '】');
  const whole = sections.map((section) => ({ ...section, body: typed(section.body) }));
  return { quote: quote ?? '', sections: fillSections(whole) };
}

// Annotations: "title：body", a blank line between two.

export interface Annotation {
  title: string;
  body: string;
}

/** The first colon that is not that of a time or of an address. */
const TITLE_END = /\d[：:](?!\d|\/\/)|(?:^|\D)[：:](?!\/\/)/;

export const readAnnotations = (text: string): Annotation[] =>
  piecesOf(text, /\n{2,}/).map((paragraph) => {
    const found = TITLE_END.exec(paragraph);
    const end = found ? found.index + found[0].length : 0;
    return { title: paragraph.slice(0, Math.max(0, end - 1)).trim(), body: paragraph.slice(end).trim() };
  });

function writeAnnotation(annotation: Annotation): string {
  const title = annotation.title.trim();
  const body = annotation.body.trim();
  // Without the space it would be read back as the colon of a time.
  const colon = /\d$/.test(title) && /^\d/.test(body) ? '： ' : '：';
  return [title, body].filter(Boolean).join(colon);
}

export const writeAnnotations = (annotations: readonly Annotation[]): string =>
  annotations.map(writeAnnotation).filter(Boolean).join('\n\n');
