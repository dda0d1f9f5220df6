/*
 * Turns recognised text into the facts of a licence or an identity card. Marks are first brought
 * to one form, then each value is sought behind its printed label, while numbers are sought by
 * their shape anywhere in the text. Addresses need more care, since they wrap within a column and
 * the neighbouring column lies on the same lines.
 */
import { isValidCreditCode } from '#applications/entity/operatingEntitySettlement.ts';
import { LONG_TERM } from '#applications/supplier/qualifications/merchantApplication.ts';
import { type Day, isDay } from '#core/calendarDay.ts';

/** Finding a document's facts in the text that was read from its picture. What isn't found is the empty text. */

const normalizeOcrText = (text: string) =>
  text.replace(/[|｜]/g, ' ').replaceAll('：', ':').replaceAll('（', '(').replaceAll('）', ')').replaceAll('\r', '\n');

const linePart = (least: number, most: number) => `[^\\n]{${least},${most}}`;

/** Licences are printed in two columns, which a run of blanks parts. */
const columnPart = (least: number, most: number) => `(?:(?![^\\S\\n]{2})[^\\n]){${least},${most}}`;

const NAME = '[\\u4e00-\\u9fa5·]{2,20}';

/** Labels are printed spread out, and the recogniser takes specks in the gaps for quotation marks. */
const GAP = `[\\s"'“”‘’]`;

/**
 * Allows gaps between any two characters of a label, so 住所 is also found in '住 "   所'.
 */
const anyOf = (labels: readonly string[]) => labels.map((words) => [...words].join(`${GAP}*`)).join('|');

/**
 * The lookahead stops the pattern from giving back a blank, mark or colon to make the value fit,
 * so a value never begins with one.
 */
const findLabelled = (text: string, labels: readonly string[], value: string) =>
  new RegExp(`(?:${anyOf(labels)})${GAP}*(?::${GAP}*)?(?!${GAP}|:)(${value})`).exec(text);

const withoutEndMark = (value: string) => value.trim().replace(/[，,。；;]+$/, '');

const extractLabelledValue = (text: string, labels: readonly string[], value: string) =>
  withoutEndMark(findLabelled(text, labels, value)?.[1] ?? '');

const LABEL = `(?:${anyOf([
  ...['统一社会信用代码', '名称', '类型', '组成形式', '法定代表人', '负责人', '经营者', '经营范围', '注册资本'],
  ...['成立日期', '注册日期', '营业期限', '经营期限', '登记机关', '姓名', '性别', '民族', '出生', '公民身份', '号码'],
])})`;
const BEGINS_ANOTHER = new RegExp(`^${GAP}*${LABEL}`);
const IS_LABELLED = new RegExp(`${LABEL}${GAP}*:?${GAP}*$`);

/** An address runs on over the lines of its column, until a blank one or the next label. */
function extractAddress(text: string, labels: readonly string[], firstLine: string, longest: number): string {
  const found = findLabelled(text, labels, firstLine);
  if (!found) return '';
  // Anything printed before the label on its line puts the address in the right column.
  const isRightColumn = /\S[^\n]*$/.test(text.slice(0, found.index));
  const lines = [found[1] ?? ''];
  // The split begins right behind the value, so the first piece is the rest of the label's own
  // line and is skipped.
  for (const line of text
    .slice(found.index + found[0].length)
    .split('\n')
    .slice(1)) {
    // Parts the line at its last wide gap: '制品零售    城镇18号' gives the left text and '城镇18号'.
    const [, before = '', last = ''] = /^(.*[^\S\n]{2,})?(.*)$/.exec(line.trim()) ?? [];
    const rest = isRightColumn ? last : line.trim();
    // In the right column, a label at the end of the left part means that the rest is its value,
    // not more address.
    if (rest === '' || BEGINS_ANOTHER.test(rest) || (isRightColumn && IS_LABELLED.test(before))) break;
    // For an address in the left column this cuts off the right one: '城镇18号   注册资本' leaves
    // '城镇18号'.
    lines.push(rest.replace(/[^\S\n]{2,}.*/, ''));
  }
  // Joined without blanks, because a line may break inside a word.
  return withoutEndMark(
    lines
      .map((line) => line.trim())
      .join('')
      .slice(0, longest),
  );
}

/**
 * Up to three other characters may part the numbers, so 2015年3月1日 becomes 2015-03-01.
 */
const DATE_GROUP = /(\d{4})\D{0,3}(\d{1,2})\D{0,3}(\d{1,2})/g;

/** Empty for a group that is no day of the calendar. */
function normalizeOcrDate([, year, month = '', day = '']: RegExpExecArray): Day {
  const date = `${year}-${month.padStart(2, '0')}-${day.padStart(2, '0')}`;
  return isDay(date) ? date : '';
}

/**
 * Invalid dates stay as empty texts, since callers tell start from end by position.
 */
const datesIn = (text: string) => [...text.matchAll(DATE_GROUP)].map(normalizeOcrDate);

/**
 * Blanks and line breaks go first, so a number that was split over two lines is found whole.
 */
const runsIn = (text: string, run: RegExp) =>
  [...text.replace(/\s/g, '').toUpperCase().matchAll(run)].map(([found]) => found);

export function parseBusinessLicenceText(recognised: string) {
  const text = normalizeOcrText(recognised);
  const validity = extractLabelledValue(text, ['营业期限', '经营期限'], linePart(2, 80));
  const [start = '', end = ''] = datesIn(validity);
  // Both words count on a licence. The end date is then left empty, so that the two never
  // contradict each other.
  const isLongTerm = /长期|永久/.test(validity);
  return {
    legalName: extractLabelledValue(text, ['名称', '企业名称'], columnPart(2, 60)),
    registrationNo: runsIn(text, /[0-9A-HJ-NP-RTUWXY]{18}/g).find(isValidCreditCode) ?? '',
    legalRepresentativeName: extractLabelledValue(text, ['法定代表人', '负责人', '经营者'], NAME),
    registeredAddress: extractAddress(text, ['住所', '注册地址', '经营场所', '主要经营场所'], columnPart(4, 100), 100),
    enterpriseCreditStart: start,
    enterpriseCreditExpired: isLongTerm ? '' : end,
    enterpriseCreditValidityType: isLongTerm ? LONG_TERM : '',
  };
}

export function parseIdentityCardFront(recognised: string) {
  const text = normalizeOcrText(recognised);
  return {
    name: extractLabelledValue(text, ['姓名'], NAME),
    licenceNo: runsIn(text, /\d{17}[\dX]/g)[0] ?? '',
    address: extractAddress(text, ['住址'], linePart(4, 120), 120),
  };
}

export function parseIdentityCardBack(recognised: string) {
  const validity = extractLabelledValue(normalizeOcrText(recognised), ['有效期限', '有效期'], linePart(4, 80));
  const [startDate = '', end = ''] = datesIn(validity);
  // A card has no separate member for "no end", so a far date stands for it.
  return { startDate, expired: validity.includes('长期') ? '9999-12-31' : end };
}

export type LicenceFacts = ReturnType<typeof parseBusinessLicenceText>;
