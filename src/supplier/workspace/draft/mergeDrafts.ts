import { categorySectionTitles } from '#catalogue/published/product/sectionTitles.ts';
import { mergeEdits } from '#core/data/expectUnchanged.ts';
import { clashLine } from '#core/data/overStored.ts';
import { isSame, isSameAnswer } from '#core/isSame.ts';
import { factFieldsOf } from './categoryFacts.ts';
import { followUpkeep } from './followUpkeep.ts';
import { POLICY_LABELS } from './policies.ts';
import type { ProductVersionDraft } from './versionDraft.ts';

/**
 * As its supplier has filled it in: the picker completes a region, and a picture has another key after each save. Dates
 * and offers are one field, as an offer means nothing without its date.
 */
const writtenIn = ({ territory, media, sessions, offers, ...draft }: ProductVersionDraft) => ({
  ...draft,
  sold: { sessions, offers },
  territory: territory.territoryCode || territory.provinceCode,
  media: JSON.stringify(media, (key, value) => (key === 'clientKey' ? undefined : value)),
});

export const isSameDraft = (one: ProductVersionDraft, other: ProductVersionDraft) =>
  isSame(writtenIn(one), writtenIn(other));

/**
 * A draft as it was typed, laid over what somebody has saved since it was `opened`. `clashes` tells, line by line, what
 * both have changed.
 */
export function mergeDrafts(before: ProductVersionDraft, draft: ProductVersionDraft, stored: ProductVersionDraft) {
  const { opened, typed } = followUpkeep(before, draft, stored);
  const own = writtenIn(typed);
  const { merged, clashes } = mergeEdits(writtenIn(opened), own, writtenIn(stored));
  const { sold, ...words } = merged;
  const facts = mergeEdits(opened.facts, typed.facts, stored.facts);
  const policies = mergeEdits(opened.policies, typed.policies, stored.policies);
  const fields = [...clashes, ...facts.clashes, ...policies.clashes]
    .flatMap((field) => (field === 'sold' ? SOLD.filter((part) => !isSameAnswer(typed[part], stored[part])) : [field]))
    .filter((field) => !PARTS.includes(field));
  return {
    merged: {
      ...words,
      ...sold,
      territory: (merged.territory === own.territory ? typed : stored).territory,
      media: (merged.media === own.media ? typed : stored).media,
      facts: facts.merged,
      policies: policies.merged,
    },
    clashes: fields.map((field) => clashText(String(field), stored, typed)),
  };
}

const PARTS: unknown[] = ['facts', 'policies'];
const SOLD = ['sessions', 'offers'] as const;

function labelOf(field: string, categoryCode: string): string | undefined {
  const { narrative: story, media, sessions, offers } = categorySectionTitles(categoryCode);
  const labels: Partial<Record<string, string>> = {
    ...{ title: '产品名称', subtitle: '产品副标题', territory: '省份和城市', story, media, sessions, offers },
    ...{ itineraryItems: '按日行程', physicalCommerce: '配送与退货规则', ...POLICY_LABELS },
  };
  return labels[field] ?? factFieldsOf(categoryCode).find(({ key }) => key === field)?.label;
}

/** In words, where it has any; a list of pictures has none. */
function wordsOf(field: string, { territory, sessions, offers, facts, policies, ...draft }: ProductVersionDraft) {
  const words: Record<string, unknown> = {
    ...{ ...draft, ...facts, ...policies },
    territory: territory.cityName,
    sessions: sessions.map(({ name, startsAt }) => `${name} ${startsAt.replace('T', ' ')}`),
    offers: offers.map((offer) => `${offer.name} ${offer.settlementBasePrice} 元、库存 ${offer.inventory}`),
  };
  return [words[field]].flat().filter((word) => typeof word === 'string');
}

function clashText(field: string, stored: ProductVersionDraft, typed: ProductVersionDraft): string {
  const [now, here] = [wordsOf(field, stored), wordsOf(field, typed)];
  const differing = (words: string[], others: string[]) => words.filter((word) => !others.includes(word)).join('；');
  const label = labelOf(field, typed.categoryCode) ?? '其他资料';
  if (now.join() === here.join()) return label;
  return clashLine(label, differing(now, here), differing(here, now));
}
