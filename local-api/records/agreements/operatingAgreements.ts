/*
 * Carries an operating agreement from the holder's signature through the decision of headquarters
 * to its end. Each signature appends a record to the world's list, and the last one of a holder
 * and family is the current one, so the list must stay in order of signing. Requests and decisions
 * then change that record in place, each only from the status it expects. The summaries tell
 * callers where the holder stands and which step is open to them.
 */
import { randomUUID } from 'node:crypto';
import { dayInChina } from '#core/calendarDay.ts';
import { conflict, type Fields, Refusal } from '../../replies.ts';
import { OPERATING_AGREEMENTS } from '../../seed/agreements/operatingAgreements.ts';
import { part, type World } from '../../world.ts';
import type { Person } from '../people/people.ts';
import { stayOfHost } from '../stays/stays.ts';
import { currentPreviewOf } from './revisions.ts';
import { previewOf } from './templates.ts';

/**
 * `code` selects the template and `prefix` opens the agreement number. The keys are the families,
 * so an addition here widens the type too.
 */
export const AGREEMENT_FAMILIES = {
  SUPPLIER: { code: 'A08_SUPPLIER_COOP', prefix: 'GYS' },
  HOST: { code: 'HOST_OFFLINE_FULFILLMENT', prefix: 'MS' },
  PRINCIPAL: { code: 'PRINCIPAL_DIRECT_TRAVEL', prefix: 'ZLR' },
};

export type AgreementFamily = keyof typeof AGREEMENT_FAMILIES;

/** The agreement under which someone operates: they sign it, headquarters confirms it. */
export interface OperatingAgreement {
  id: string;
  family: AgreementFamily;
  holderId: string;
  status: 'PENDING_REVIEW' | 'ACTIVE' | 'REJECTED' | 'TERMINATION_PENDING_REVIEW' | 'TERMINATED';
  agreementNo: string;
  /** Counts the holder's signatures. */
  version: number;
  /** The text as it was signed; a later template doesn't change it. */
  termsSnapshot: Fields;
  signedAt: string;
  reviewedAt?: string;
  terminatedAt?: string;
  /**
   * Absent until the first request or decision; `mirrorOf` then falls back on the other times.
   */
  updatedAt?: string;
  adminNotes?: string;
  terminationRequest?: { reason: string };
}

/**
 * A fraction, stored with the signed terms. `bindingInvitationView` spells the rate out as the
 * text 12%, so a change here doesn't reach it.
 */
export const PLATFORM_FEE_RATE = 0.12;

/**
 * Drops the template's own snapshot, so that the stored terms don't carry a second copy inside,
 * and adds the fee rate.
 */
const termsOf = ({ termsSnapshot, ...template }: Fields): Fields => ({
  ...template,
  platformFeeRate: PLATFORM_FEE_RATE,
});

const currentTermsOf = (world: World, family: AgreementFamily) =>
  termsOf(currentPreviewOf(world, AGREEMENT_FAMILIES[family].code));

/**
 * The starting record for seeds and new signatures alike. Serial 7 is written as 0007; beyond 9999
 * the number simply grows longer. Seeds overwrite these defaults with their own fields, new
 * signatures replace version and text.
 */
function signed(family: AgreementFamily, holderId: string, signedAt: string, serial: number): OperatingAgreement {
  const day = dayInChina(signedAt).replaceAll('-', '');
  return {
    id: `agreement-${randomUUID()}`,
    family,
    holderId,
    status: 'PENDING_REVIEW',
    agreementNo: `${AGREEMENT_FAMILIES[family].prefix}-${day}-${String(serial).padStart(4, '0')}`,
    version: 1,
    termsSnapshot: termsOf(previewOf(AGREEMENT_FAMILIES[family].code)),
    signedAt,
  };
}

/** The oldest first. */
export const operatingAgreementsOf = part(() =>
  OPERATING_AGREEMENTS.map(
    (seed, index): OperatingAgreement => ({ ...signed(seed.family, seed.holderId, seed.signedAt, index + 1), ...seed }),
  ),
);

/**
 * The id is all that is needed, so callers needn't have the whole person at hand.
 */
type Holder = Pick<Person, 'id'>;

/**
 * Searches from the end, because a holder who signed again has several records and the newest one
 * counts.
 */
export const operatingAgreementOf = (world: World, holder: Holder, family: AgreementFamily) =>
  operatingAgreementsOf(world).findLast((agreement) => agreement.holderId === holder.id && agreement.family === family);

/** An agreement binds until headquarters has confirmed its end. */
export const hasAgreementInForce = (world: World, holder: Holder, family: AgreementFamily) =>
  ['ACTIVE', 'TERMINATION_PENDING_REVIEW'].includes(operatingAgreementOf(world, holder, family)?.status ?? '');

/** Whoever never had one of these families sells under the agreement of another role. */
export const hasLostAgreement = (world: World, holder: Holder, families: AgreementFamily[]) =>
  !families.some((family) => hasAgreementInForce(world, holder, family)) &&
  operatingAgreementsOf(world).some(
    ({ holderId, family, status }) => holderId === holder.id && families.includes(family) && status === 'TERMINATED',
  );

/**
 * Only a rejected or ended agreement makes way for another signature; one under review or in force
 * blocks it.
 */
const maySignAfter = (last?: OperatingAgreement) => !last || ['REJECTED', 'TERMINATED'].includes(last.status);

export function signOperatingAgreement(world: World, holder: Holder, family: AgreementFamily): OperatingAgreement {
  // Read before the new record is pushed, as the same search would find the new one afterwards.
  const last = operatingAgreementOf(world, holder, family);
  if (!maySignAfter(last)) throw new Refusal(409, 'ALREADY_SIGNED', '协议已签署，无需重复提交');
  const all = operatingAgreementsOf(world);
  // The serial runs through all families together: with 12 records the next is 0013. It stays
  // unique only as long as records are never removed.
  const agreement = signed(family, holder.id, new Date().toISOString(), all.length + 1);
  // A first signature stays at 1 + 0 = 1, and one that follows version 2 becomes 1 + 2 = 3.
  agreement.version += last?.version ?? 0;
  // Replaces the text that `signed` took from the plain template with the one current in this
  // world, revisions included.
  agreement.termsSnapshot = currentTermsOf(world, family);
  all.push(agreement);
  return agreement;
}

export function requestAgreementEnd(world: World, holder: Holder, family: AgreementFamily, reason: string): void {
  const agreement = operatingAgreementOf(world, holder, family);
  // Refuses a holder without any agreement as well, since undefined isn't ACTIVE either.
  if (agreement?.status !== 'ACTIVE') throw new Refusal(409, 'AGREEMENT_NOT_ACTIVE', '只有已生效的协议可以申请解除');
  Object.assign(agreement, {
    status: 'TERMINATION_PENDING_REVIEW',
    terminationRequest: { reason },
    // That of the approval would be offered to headquarters, and read by the holder, as the answer to this request.
    adminNotes: undefined,
    updatedAt: new Date().toISOString(),
  });
}

/** What headquarters can decide, each in one status only. */
const AGREEMENT_DECISIONS = {
  approve: { from: 'PENDING_REVIEW', to: 'ACTIVE' },
  reject: { from: 'PENDING_REVIEW', to: 'REJECTED' },
  'approve-termination': { from: 'TERMINATION_PENDING_REVIEW', to: 'TERMINATED' },
  'reject-termination': { from: 'TERMINATION_PENDING_REVIEW', to: 'ACTIVE' },
  terminate: { from: 'ACTIVE', to: 'TERMINATED' },
} satisfies Record<string, Record<'from' | 'to', OperatingAgreement['status']>>;

export type AgreementDecision = keyof typeof AGREEMENT_DECISIONS;

/** Without an agreement nothing is sold; a host who signs again puts the stay back on sale. */
function closeStay(world: World, hostId: string, closedAt: string) {
  // A host may have no stay, and then nothing happens. One on sale goes offline with the time
  // noted, one under review returns to draft, and any other status is left alone.
  const stay = stayOfHost(world, hostId);
  if (stay?.commerceStatus === 'PUBLISHED') {
    Object.assign(stay, { commerceStatus: 'OFFLINE', unpublishedAt: closedAt, updatedAt: closedAt });
  } else if (stay?.commerceStatus === 'HQ_REVIEWING') stay.commerceStatus = 'DRAFT';
}

export function decideOperatingAgreement(
  world: World,
  agreement: OperatingAgreement,
  decision: AgreementDecision,
  adminNotes = '',
) {
  const { from, to } = AGREEMENT_DECISIONS[decision];
  // Makes a decision count once: a second approval finds ACTIVE instead of PENDING_REVIEW and is
  // refused before anything is written.
  if (agreement.status !== from) throw conflict('AGREEMENT_MOVED_ON', '协议状态已变化，请刷新后再处理');
  const now = new Date().toISOString();
  // The note of this decision replaces the former one, with an empty text if none was given.
  Object.assign(agreement, { status: to, adminNotes, updatedAt: now });
  // Marks the decision on the signature only; later decisions about an ending leave this time
  // untouched.
  if (from === 'PENDING_REVIEW') agreement.reviewedAt = now;
  // Reached both by approving a request and by ending the agreement directly, so either way takes
  // a host's stay off sale.
  if (to === 'TERMINATED') {
    agreement.terminatedAt = now;
    if (agreement.family === 'HOST') closeStay(world, agreement.holderId, now);
  }
  // A refused request is dropped as the agreement returns to ACTIVE, and the holder may then ask
  // again. After an approved one it remains as the reason for the end.
  if (to === 'ACTIVE') agreement.terminationRequest = undefined;
}

/** Where a holder stands, and what they may do next. */
export function agreementSummary(world: World, holder: Holder, family: AgreementFamily) {
  const agreement = operatingAgreementOf(world, holder, family);
  return {
    agreement: agreement ?? null,
    canSign: maySignAfter(agreement),
    canRequestTermination: agreement?.status === 'ACTIVE',
  };
}

/**
 * The unsigned preview is given only to a host who never signed. Any existing agreement, even a
 * rejected one, takes its place.
 */
export function hostAgreementSummary(world: World, host: Holder): Fields {
  const summary = agreementSummary(world, host, 'HOST');
  const preview = { status: 'UNSIGNED_PREVIEW', isPreview: true, termsSnapshot: currentTermsOf(world, 'HOST') };
  return { ...summary, previewAgreement: summary.agreement ? null : preview };
}
