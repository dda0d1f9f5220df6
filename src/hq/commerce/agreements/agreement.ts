/*
 * Turns what the admin endpoints send about signed agreements into one typed record, and builds
 * the paths for loading and deciding them. The family picks the path segment: the loader reads the
 * list under it and stamps the same family on the records, and a decision later takes both family
 * and id back from the record. Status codes are kept as they came, because the code that offers
 * decisions compares their exact spelling.
 */
import { address } from '#core/address.ts';
import { countOf, firstText, isRecord, recordOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { asList, readAdmin } from '#hq/kit/requests.ts';
import { personNameOf } from '#records/person/personName.ts';
import { readSections } from './template.ts';

const FAMILY_SEGMENTS = {
  artist: 'artist-agreements',
  supplier: 'supplier-agreements',
  seller: 'seller-agreements',
  host: 'host-habitat-agreements',
  principal: 'principal-agreements',
  principalDistribution: 'principal-distribution-agreements',
  binding: 'host-principal-binding-agreements',
};

export type AgreementFamily = keyof typeof FAMILY_SEGMENTS;

const readParty = (sent: unknown) => ({ name: personNameOf(sent), phone: textOf(recordOf(sent).phone) });

/** The text as it was signed, with whatever else the server noted then. */
function readSnapshot({ termsSnapshot, agreementTemplate }: ServerRecord) {
  // The first of the two that is a record is taken as a whole; they are not merged. Given a
  // termsSnapshot with only territoryCode '53' and a template of version 't1', title and sections
  // are read from the snapshot alone and come out empty, although the template might hold some.
  const { displayTitle, displaySections, ...fields } = recordOf([termsSnapshot, agreementTemplate].find(isRecord));
  // Only templateVersion looks into the template a second time, so the same example still gets
  // 't1'. The remaining fields lose null, undefined and '', while 0 and false stay because ??
  // replaces neither.
  return {
    displayTitle: textOf(displayTitle),
    displaySections: readSections(displaySections),
    templateVersion: firstText(fields.templateVersion, recordOf(agreementTemplate).templateVersion),
    territoryCode: textOf(fields.territoryCode),
    fields: Object.entries(fields).filter(([, value]) => (value ?? '') !== ''),
  };
}

export const readAgreement = (family: AgreementFamily, sent: ServerRecord) => ({
  family,
  id: textOf(sent.id),
  /** As stored: only the exact code asks for a decision. */
  status: textOf(sent.status),
  statusLabel: textOf(sent.statusLabel),
  agreementNo: textOf(sent.agreementNo),
  contractNo: textOf(sent.contractNo),
  version: textOf(sent.version),
  adminNotes: textOf(sent.adminNotes),
  signedAt: textOf(sent.signedAt),
  reviewedAt: textOf(sent.reviewedAt),
  filedAt: textOf(sent.filedAt),
  effectiveFrom: textOf(sent.effectiveFrom),
  effectiveAt: textOf(sent.effectiveAt),
  effectiveTo: textOf(sent.effectiveTo),
  terminatedAt: textOf(sent.terminatedAt),
  updatedAt: textOf(sent.updatedAt),
  territoryCode: textOf(sent.territoryCode),
  villageName: textOf(recordOf(sent.village).name),
  terminationReason: textOf(recordOf(sent.terminationRequest).reason),
  /** Orders that its holder hasn't finished or been paid for; 0 where the server doesn't say. */
  openOrderCount: countOf(sent.openOrderCount),
  snapshot: readSnapshot(sent),
  supplier: { name: textOf(recordOf(sent.supplier).companyName), phone: textOf(recordOf(sent.supplier).contactPhone) },
  seller: readParty(sent.seller),
  hostUser: readParty(sent.hostUser),
  principalUser: readParty(sent.principalUser),
  artistUser: readParty(sent.artistUser),
});

/** The platform's archived copy of a signed agreement. It knows its family, so no decision can go to another's. */
export type AgreementMirror = ReturnType<typeof readAgreement>;

/**
 * Fixing the family first leaves a function of the signal alone, which is the shape that the
 * loader table of the dashboard holds.
 */
export const agreementsLoader = (family: AgreementFamily) => (signal: AbortSignal) =>
  readAdmin(
    `/admin/${FAMILY_SEGMENTS[family]}`,
    asList((sent) => readAgreement(family, sent)),
    { signal },
  );

export type AgreementVerb = 'approve' | 'reject' | 'approve-termination' | 'reject-termination' | 'terminate';

/**
 * A supplier agreement with id 'a1' and the verb 'reject' gives
 * /admin/supplier-agreements/a1/reject.
 */
export const decisionPath = ({ family, id }: AgreementMirror, verb: AgreementVerb) =>
  address`/admin/${FAMILY_SEGMENTS[family]}/${id}/${verb}`;
