/*
 * Turns policy texts written as running prose into typed blocks, grouped in three sections for
 * fees, notice and booking. `parsePolicyBlocks` first puts each mark at the start of a line, and
 * `blockOf` then judges a line by how it begins.
 */
import { splitNonEmptyLines } from '#core/texts.ts';

export interface PolicyBlock {
  type: 'heading' | 'item' | 'tip' | 'text';
  text: string;
}

export interface PolicyTexts {
  feeDetails: string;
  noticeDetails: string;
  bookingPolicy: string;
}

export interface PolicySection {
  key: 'fee' | 'notice' | 'booking';
  title: string;
  blocks: PolicyBlock[];
}

/**
 * Has no global flag, so `exec` keeps no position between calls; the splitting below adds the flag
 * to a copy. Either bracket may be full-width, as in "(1）".
 */
const ITEM_MARK = /\d+、|[（(]\d+[）)]/;

function blockOf(line: string): PolicyBlock {
  if (/^【.+】/.test(line)) return { type: 'heading', text: line };
  if (ITEM_MARK.exec(line)?.index === 0) return { type: 'item', text: line };
  if (line.startsWith('*')) return { type: 'tip', text: line.slice(1).trim() };
  return { type: 'text', text: line };
}

/** Sellers write their terms in one run: "【…】" opens a heading, "1、" and "（1）" an item, "*" a tip. */
export function parsePolicyBlocks(text: string): PolicyBlock[] {
  // "1、交通 12、住宿" breaks before each number and gives two items; `\d+` keeps the 12 whole. Existing
  // line breaks survive the first step, and empty lines are dropped at the end.
  const lines = text
    .replace(/[ \t\u3000]+/g, ' ')
    .replace(new RegExp(`【|${ITEM_MARK.source}`, 'g'), '\n$&')
    .replace(/\s*\*\s*/g, '\n* ');
  return splitNonEmptyLines(lines).map(blockOf);
}

export function buildPolicySections(
  source: Partial<PolicyTexts> = {},
  { feeTitle = '费用说明', noticeTitle = '行前提醒', bookingTitle = '预订与退改', fallbackText = '' } = {},
): PolicySection[] {
  // An empty text counts as missing, so the fallback replaces it too.
  return [
    { key: 'fee', title: feeTitle, blocks: parsePolicyBlocks(source.feeDetails || fallbackText) },
    { key: 'notice', title: noticeTitle, blocks: parsePolicyBlocks(source.noticeDetails || fallbackText) },
    { key: 'booking', title: bookingTitle, blocks: parsePolicyBlocks(source.bookingPolicy || fallbackText) },
  ];
}
