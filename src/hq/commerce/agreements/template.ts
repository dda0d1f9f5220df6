/*
 * Reads the agreement templates that headquarters edits and gives the path to one of them. Drafts,
 * default sections and the snapshots of signed agreements share one section reader, so their text
 * has the same shape wherever it is shown. The types are derived from the reader, so a change to
 * what it returns reaches the draft and section types by itself.
 */
import { address } from '#core/address.ts';
import { firstText, listOf, recordOf, recordsOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { asList, readAdmin } from '#hq/kit/requests.ts';
import { personNameOf } from '#records/person/personName.ts';

/**
 * Once listOf has made a list, no entry is dropped, not even one with blank texts, so sections
 * keep their order and numbering.
 */
export const readSections = (sent: unknown) =>
  listOf(sent)
    .map(recordOf)
    .map(({ title, body }) => ({ title: textOf(title), body: textOf(body) }));

/**
 * The name on the user record goes first; the separately sent name serves only where that gives no
 * text.
 */
const saverOf = (user: unknown, name: unknown) => firstText(personNameOf(user), name);

/**
 * Number turns a missing revision into NaN but null into 0.
 */
const readVersion = (sent: ServerRecord) => ({
  revision: Number(sent.revision),
  templateVersion: textOf(sent.templateVersion),
  isBaseline: sent.source === 'DEFAULT',
  savedAt: textOf(sent.savedAt),
  savedBy: saverOf(sent.savedByUser, sent.savedBy),
});

function readTemplate(sent: ServerRecord) {
  // recordOf lets a template sent without a draft be read as one with blank title and no sections,
  // for which sectionsOf then shows the defaults.
  const { displayTitle, displaySections } = recordOf(sent.draft);
  return {
    type: textOf(sent.type),
    label: textOf(sent.label),
    sealed: Boolean(sent.sealed),
    isCustomized: Boolean(sent.isCustomized),
    updatedAt: textOf(sent.updatedAt),
    updatedBy: saverOf(sent.updatedByUser, sent.updatedBy),
    currentRevision: Number(sent.currentRevision),
    currentVersion: textOf(sent.currentVersion),
    defaultSections: readSections(recordOf(sent.defaultTemplate).displaySections),
    /** The text as it was last saved. */
    draft: { displayTitle: textOf(displayTitle), displaySections: readSections(displaySections) },
    placeholders: recordsOf(sent.placeholders).map(({ key, label }) => ({ key: textOf(key), label: textOf(label) })),
    versionHistory: recordsOf(sent.versionHistory).map(readVersion),
  };
}

/** The text that later signings of one document will use. */
export type AgreementTemplate = ReturnType<typeof readTemplate>;

export type AgreementTemplateDraft = AgreementTemplate['draft'];

export type AgreementSection = AgreementTemplateDraft['displaySections'][number];

export const titleOf = ({ label }: AgreementTemplate) => label || '协议模板';

export const loadAgreementTemplates = (signal: AbortSignal) =>
  readAdmin('/admin/agreement-templates', asList(readTemplate), { signal });

/**
 * The type does the work of an id here: 'host' would give /admin/agreement-templates/host.
 */
export const templatePath = (type: string) => address`/admin/agreement-templates/${type}`;
