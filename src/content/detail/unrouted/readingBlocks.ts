import { paragraphsOf, splitNonEmptyLines } from '#core/texts.ts';
import { QUOTE_MARKER } from '#records/work/contentDisplay.ts';
import type { ContentItem } from '#records/work/contentItem.ts';
import { storyPictures, storyText } from '#records/work/storyContent.ts';

/** How the dark reader sets a story: an opening quotation, then paragraphs with a picture between each two. */

export type ReadingBlock =
  | { kind: 'quote'; value: string }
  | { kind: 'image'; value: string; caption: string; variant: number }
  | { kind: 'paragraph'; value: string; chapterLabel: string; isLead: boolean };

const IMAGE_VARIANTS = 4;

export function readingBlocks(story: ContentItem): ReadingBlock[] {
  const { images, captions } = storyPictures(story);
  const [first = '', ...others] = paragraphsOf(storyText(story));
  const { quote, rest } = splitOpeningQuote(first);

  const blocks: ReadingBlock[] = quote ? [{ kind: 'quote', value: quote }] : [];
  for (const [index, piece] of [rest, ...others].filter(Boolean).entries()) {
    // The first picture stands above the text already.
    const image = index > 0 && images[index];
    if (image) {
      blocks.push({
        kind: 'image',
        value: image,
        caption: captions[index] ?? '',
        variant: (index - 1) % IMAGE_VARIANTS,
      });
    }
    blocks.push({ kind: 'paragraph', ...splitParagraphHeading(piece), isLead: index === 0 });
  }
  return blocks;
}

function splitOpeningQuote(piece: string): { quote: string; rest: string } {
  if (piece.startsWith(`${QUOTE_MARKER}\n`)) return { quote: piece.slice(QUOTE_MARKER.length).trim(), rest: '' };
  const [, quote, rest = ''] = /^“([^”]+)”(?:[，,]\s*(.+))?$/s.exec(piece) ?? [];
  // One that also ends in a quotation is a line of dialogue.
  return quote && !rest.endsWith('”') ? { quote: quote.trim(), rest } : { quote: '', rest: piece };
}

const LONGEST_LABEL = 36;
const BRACKETED_LABEL = new RegExp(`^【([^】]{1,${LONGEST_LABEL}})】$`);
const SENTENCE_END = /[。！？；，,.!?;]$/;
const CHAPTER_LINE = /——|^(?:导语|尾声)$|^第[一二三四五六七八九十0-9]/;

export function splitParagraphHeading(piece: string): { value: string; chapterLabel: string } {
  const [first = '', ...others] = splitNonEmptyLines(piece);
  const looksLikeLabel = first.length <= LONGEST_LABEL && !SENTENCE_END.test(first) && CHAPTER_LINE.test(first);
  const label = BRACKETED_LABEL.exec(first)?.[1] ?? (looksLikeLabel ? first : '');
  if (label && others.length > 0) return { value: others.join('\n'), chapterLabel: label };
  return { value: piece, chapterLabel: listeningChapterLabel(piece) };
}

/** Interviews about music are told listening by listening, and open each with the same words. */
const LISTENING_CHAPTERS = [
  ['记得第一次', '第一次聆听'],
  ['当我第二次', '第二次聆听'],
  ['而第三次', '第三次聆听'],
  ['采访结束', '尾声'],
] as const;

const listeningChapterLabel = (text: string): string =>
  LISTENING_CHAPTERS.find(([opening]) => text.startsWith(opening))?.[1] ?? '';
