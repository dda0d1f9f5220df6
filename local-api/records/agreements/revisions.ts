/*
 * Keeps headquarters' edited wordings of agreements in one list per world, and builds from it both
 * the text that a signer reads and the editor's view with its history. No entry stores its
 * revision number: it follows from the entry's place among those with the same code, so removing
 * or reordering entries would rename versions already shown. Saving appends, and reading takes the
 * last entry and falls back on the built-in text.
 */
import { AGREEMENT_CATALOGUE } from '#core/agreements/agreementCodes.ts';
import { conflict, type Fields } from '../../replies.ts';
import { REVISIONS } from '../../seed/agreements/revisions.ts';
import { AGREEMENT_TEXTS, type AgreementText } from '../../seed/agreements/texts.ts';
import { part, type World } from '../../world.ts';
import { personLine } from '../governance/audit.ts';
import { builtInTextOf, previewOfText } from './templates.ts';

/** Headquarters' own wording of a document from before the catalogue. What it leaves empty stays as built in. */
export interface Revision {
  code: string;
  savedAt: string;
  savedById: string;
  displayTitle: string;
  displaySections: { title: string; body: string }[];
}

const PLACEHOLDERS = [
  { key: 'platformName', label: '平台名称', value: 'QuenloTavrin' },
  { key: 'templateVersion', label: '模板版本' },
];

/** The oldest first. The built-in text is revision 1. */
const allRevisions = part(() => REVISIONS);

const revisionsOf = (world: World, code: string) => allRevisions(world).filter((saved) => saved.code === code);

const isSealed = (code: string) => AGREEMENT_CATALOGUE.some((entry) => entry.code === code);

/**
 * The built-in text keeps its bare version. With version `v1` and two saved edits, the current
 * revision is 3 and reads `v1-r3`.
 */
const versionOf = ({ version }: AgreementText, revision: number) =>
  revision > 1 ? `${version}-r${revision}` : version;

/** A document as whoever signs it now will read it. */
export function currentPreviewOf(world: World, code: string) {
  const builtIn = builtInTextOf(code);
  const revisions = revisionsOf(world, code);
  const latest = revisions.at(-1);
  if (!latest) return previewOfText(builtIn);
  const version = versionOf(builtIn, revisions.length + 1);
  // `templateVersion` has no `value`, so the default puts in the version just computed. A
  // placeholder with another name stays in the text as written.
  const fill = (text: string) =>
    PLACEHOLDERS.reduce((filled, { key, value = version }) => filled.replaceAll(`{{${key}}}`, value), text);
  const sections = latest.displaySections.length > 0 ? latest.displaySections : builtIn.sections;
  // The sections are filled before `previewOfText` hashes them, so `documentHash` covers the
  // wording as shown. The title isn't part of that hash.
  return previewOfText({
    code,
    version,
    title: fill(latest.displayTitle || builtIn.title),
    sections: sections.map(({ title, body }) => ({ title: fill(title), body: fill(body) })),
  });
}

export function saveRevision(world: World, revision: Omit<Revision, 'savedAt'>): void {
  if (isSealed(revision.code)) throw conflict('TEMPLATE_SEALED', '确认稿已封版，不能直接覆盖');
  allRevisions(world).push({ ...revision, savedAt: new Date().toISOString() });
}

function templateView(world: World, text: AgreementText): Fields {
  const saved = revisionsOf(world, text.code);
  const latest = saved.at(-1);
  const sealed = isSealed(text.code);
  // Index 0 is the first edit, which is revision 2. The numbers are given while the list is still
  // oldest first; it is reversed only afterwards, with the built-in text put last.
  const history = saved.map(({ savedAt, savedById }, index) => ({
    revision: index + 2,
    templateVersion: versionOf(text, index + 2),
    source: 'PLATFORM',
    savedAt,
    savedByUser: personLine(world, savedById),
  }));
  return {
    type: text.code,
    label: text.title,
    sealed,
    isCustomized: Boolean(latest),
    updatedAt: latest?.savedAt,
    updatedByUser: latest && personLine(world, latest.savedById),
    currentRevision: saved.length + 1,
    currentVersion: versionOf(text, saved.length + 1),
    defaultTemplate: { displaySections: text.sections },
    draft: { displayTitle: latest?.displayTitle ?? text.title, displaySections: latest?.displaySections ?? [] },
    placeholders: sealed ? [] : PLACEHOLDERS.map(({ key, label }) => ({ key, label })),
    versionHistory: [...history.reverse(), { revision: 1, templateVersion: text.version, source: 'DEFAULT' }],
  };
}

/** Those that can be edited stand first. */
export const templateViews = (world: World) =>
  AGREEMENT_TEXTS.toSorted((a, b) => Number(isSealed(a.code)) - Number(isSealed(b.code))).map((text) =>
    templateView(world, text),
  );
