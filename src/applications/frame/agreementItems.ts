import {
  type AgreementAcceptance,
  type AgreementPreview,
  agreementDisplaySections,
  agreementTemplateVersion,
  agreementTitle,
  buildAgreementAcceptances,
  fetchAgreementPreview,
} from '#core/agreements/agreementCodes.ts';
import { unlessRefused } from '#core/api/types.ts';
import { listOf, recordOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { mapOf } from './storedValues.ts';

/** One agreement that an applicant must read. */
export interface AgreementConfirmationItem {
  agreementCode: string;
  label: string;
  preview: AgreementPreview;
  /** False: it can only be read. */
  signingEnabled: boolean;
  summary?: string;
}

export type AgreementChecks = Readonly<Record<string, boolean>>;

/** The part of a form's values, and of its draft, that says what was ticked. */
export interface AgreementTicks {
  agreementChecks: AgreementChecks;
  /** The version that was shown when a code was ticked, as far as that is known. */
  agreementVersions: Readonly<Record<string, string>>;
}

/** In the order of the codes, without those that have no document. One failure fails them all. */
export async function loadAgreementItems(
  codes: readonly string[],
  params?: { applicationContext?: string },
): Promise<AgreementConfirmationItem[]> {
  const items = await Promise.all(
    codes.map(async (agreementCode) => {
      const preview = unlessRefused(await fetchAgreementPreview(agreementCode, params)).data.agreement;
      if (!preview) return [];
      const signingEnabled = preview.signingEnabled !== false;
      return [{ agreementCode, label: agreementTitle(agreementCode), preview, signingEnabled }];
    }),
  );
  return items.flat();
}

export const agreementItemExcerpt = ({ preview, summary }: AgreementConfirmationItem): string =>
  agreementDisplaySections(preview)[0]?.body || summary || '请先查看协议正文后再确认阅读。';

export const ticksOfDraft = (draft: ServerRecord): AgreementTicks => ({
  agreementChecks: mapOf(draft.agreementChecks, (tick) => tick === true),
  agreementVersions: mapOf(draft.agreementVersions, textOf),
});

const acksOf = (acks: unknown) =>
  listOf(acks)
    .map(recordOf)
    .filter(({ agreementCode }) => agreementCode);

export const agreementChecksFromAcks = (acks: unknown): AgreementChecks =>
  Object.fromEntries(acksOf(acks).map(({ agreementCode }) => [agreementCode, true]));

export const hasTicks = ({ agreementChecks }: AgreementTicks) => Object.keys(agreementChecks).length > 0;

/** The form's own, or while it has none, those of the application on file. */
export function fillTicks(own: AgreementTicks, { agreementReadAcks }: ServerRecord): AgreementTicks {
  if (hasTicks(own)) return { agreementChecks: own.agreementChecks, agreementVersions: own.agreementVersions };
  return {
    agreementChecks: agreementChecksFromAcks(agreementReadAcks),
    agreementVersions: Object.fromEntries(
      acksOf(agreementReadAcks).map(({ agreementCode, templateVersion }) => [agreementCode, textOf(templateVersion)]),
    ),
  };
}

/** A tick that was given to another version of the text doesn't count. */
export function currentChecks(
  items: readonly AgreementConfirmationItem[],
  { agreementChecks, agreementVersions }: AgreementTicks,
): AgreementChecks {
  return Object.fromEntries(
    items.map(({ agreementCode: code, preview }) => {
      const isOutdated = agreementVersions[code] && agreementVersions[code] !== agreementTemplateVersion(preview);
      return [code, agreementChecks[code] === true && !isOutdated];
    }),
  );
}

/** Null unless each item is ticked and has a version. */
export function buildAgreementReadAcks(
  items: readonly AgreementConfirmationItem[],
  checks: AgreementChecks,
): AgreementAcceptance[] | null {
  const acks = buildAgreementAcceptances(items, checks);
  return acks.length === items.length ? acks : null;
}
