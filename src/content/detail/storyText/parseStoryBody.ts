import { paragraphsOf } from '#core/texts.ts';
import { QUOTE_MARKER } from '#records/work/contentDisplay.ts';
import type { ContentItem } from '#records/work/contentItem.ts';
import { storyPictures, storyText } from '#records/work/storyContent.ts';

interface StorySection {
  title: string;
  body: string;
  /** The picture that stands before the text, or "". */
  image: string;
  caption: string;
}

interface StoryBody {
  images: string[];
  captions: string[];
  quote: string;
  /** Every section has a picture of its own. */
  paired: boolean;
  sections: StorySection[];
}

const MARKED_QUOTE = new RegExp(`^${QUOTE_MARKER}\\n([^]*?)(?:\\n\\s*\\n|$)`);
const QUOTED_OPENING = /^“([^”]*)”(?:\n\s*\n|$)/;
const HEADING_LINE = /^【([^】\n]+)】[ \t]*$/m;

/** Reads a picture story's text: an opening quotation, then chapters under 【headings】 or paragraphs. */
export function parseStoryBody(story: ContentItem): StoryBody {
  const { images, captions } = storyPictures(story);
  const { quote, text } = takeQuote(storyText(story));
  const chapters = readChapters(text, images.length);
  const paired = chapters.length === images.length;
  const sections = chapters.map((chapter, index) => ({
    ...chapter,
    // The first picture belongs to the gallery alone.
    image: (paired && index > 0 && images[index]) || '',
    caption: (paired && index > 0 && captions[index]) || '',
  }));
  return { images, captions, quote, paired, sections };
}

function takeQuote(text: string): { quote: string; text: string } {
  const match = MARKED_QUOTE.exec(text) ?? QUOTED_OPENING.exec(text);
  if (!match) return { quote: '', text };
  return { quote: (match[1] ?? '').trim(), text: text.slice(match[0].length).trim() };
}

type Chapter = Pick<StorySection, 'title' | 'body'>;

/** A blank line that no "@" follows: a mention once stood in its section as a paragraph of its own. */
const BREAK_BEFORE_TEXT = /\n\s*\n(?!\s*@)/;

/** The first way to cut the text that gives each picture a chapter; else at its headings alone. */
function readChapters(text: string, imageCount: number): Chapter[] {
  const byHeadings = cutAtHeadings(text);
  if (byHeadings.length === imageCount) return byHeadings;
  // A heading is optional for each section on its own.
  const byParagraphs = [paragraphsOf(text), text.split(BREAK_BEFORE_TEXT)].map((parts) => parts.flatMap(cutAtHeadings));
  return byParagraphs.find((cut) => cut.length === imageCount && cut.every(({ body }) => body)) ?? byHeadings;
}

function cutAtHeadings(text: string): Chapter[] {
  // Titles stand at every second place.
  const [opening = '', ...parts] = text.split(HEADING_LINE).map((part) => part.trim());
  const titled = parts.flatMap((title, index) => (index % 2 === 0 ? [{ title, body: parts[index + 1] ?? '' }] : []));
  return opening ? [{ title: '', body: opening }, ...titled] : titled;
}
