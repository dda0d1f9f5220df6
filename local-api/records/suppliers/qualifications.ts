import { randomUUID } from 'node:crypto';
import { countingPapers } from '#catalogue/published/governance/qualificationSets.ts';
import { type Day, todayInChina } from '#core/calendarDay.ts';
import { qualificationKey } from '#core/suppliers/businessScopes.ts';
import { type Fields, notFound, Refusal } from '../../replies.ts';
import { QUALIFICATIONS } from '../../seed/suppliers/qualifications.ts';
import { byId, part, type World } from '../../world.ts';

type QualificationStatus =
  | 'DRAFT'
  | 'PENDING_REVIEW'
  | 'APPROVED'
  | 'CHANGES_REQUIRED'
  | 'REJECTED'
  | 'EXPIRED'
  | 'SUSPENDED'
  | 'REVERIFICATION_DUE';

/** One licence, filing or declaration of a supplier for one category. A newer one of its type stands beside it. */
export interface Qualification {
  id: string;
  supplierId: string;
  categoryCode: string;
  qualificationType: string;
  status: QualificationStatus;
  holderName: string;
  licenseNo?: string;
  issuedAt?: Day | null;
  expiresAt?: Day | null;
  documentUrls: string[];
  documentNames?: string[];
  /** What a declaration says. */
  scope?: Fields | null;
  /** The supplier application that brought it, unless it came from the workspace. */
  applicationId?: string;
  reviewNote?: string;
  createdAt: string;
  submittedAt?: string;
  updatedAt: string;
}

export const qualificationsOf = part(() => byId(QUALIFICATIONS));

/** The newest first. */
export const qualificationsFor = (world: World, supplierId: string) =>
  [...qualificationsOf(world).values()].filter((held) => held.supplierId === supplierId).reverse();

/** Of those handed in for one type in one category, the last. */
export const currentQualificationOf = (world: World, supplierId: string, slot: unknown) =>
  qualificationsFor(world, supplierId)
    .filter((held) => held.status !== 'DRAFT' && qualificationKey(held) === qualificationKey(slot))
    .sort((one, other) => (other.submittedAt ?? '').localeCompare(one.submittedAt ?? ''))[0];

export const isInForce = ({ status, expiresAt }: Qualification) =>
  status === 'APPROVED' && (!expiresAt || expiresAt >= todayInChina());

/** The types of document that count for a supplier in a category, in the order in which they came. */
export const approvedTypesOf = (world: World, supplierId: string, categoryCode: string): string[] =>
  countingPapers(qualificationsFor(world, supplierId).filter((held) => held.categoryCode === categoryCode))
    .filter(isInForce)
    .map(({ qualificationType }) => qualificationType)
    .reverse();

/** Keeps it as a draft. */
export function addQualification(
  world: World,
  facts: Omit<Qualification, 'id' | 'status' | 'createdAt' | 'updatedAt'>,
): Qualification {
  const now = new Date().toISOString();
  const id = `qualification-${randomUUID()}`;
  const qualification: Qualification = { ...facts, id, status: 'DRAFT', createdAt: now, updatedAt: now };
  qualificationsOf(world).set(id, qualification);
  return qualification;
}

export function submitQualification(qualification: Qualification): void {
  if (!['DRAFT', 'CHANGES_REQUIRED', 'REVERIFICATION_DUE'].includes(qualification.status)) {
    throw new Refusal(409, 'QUALIFICATION_NOT_SUBMITTABLE', '该材料当前不能提交审核');
  }
  const now = new Date().toISOString();
  Object.assign(qualification, { status: 'PENDING_REVIEW', submittedAt: now, updatedAt: now });
}

export function decideQualification(
  world: World,
  id: string,
  status: 'APPROVED' | 'CHANGES_REQUIRED' | 'REJECTED',
  reviewNote = '',
): void {
  const qualification = qualificationsOf(world).get(id);
  if (!qualification) throw notFound('资质材料不存在');
  if (qualification.status !== 'PENDING_REVIEW') throw new Refusal(409, 'ALREADY_DECIDED', '该材料不在待审核状态');
  Object.assign(qualification, { status, reviewNote });
  // Clients take the one changed last for the current one, which a decision on a superseded one must not upset.
  if (currentQualificationOf(world, qualification.supplierId, qualification) === qualification) {
    qualification.updatedAt = new Date().toISOString();
  }
}

export function qualificationView(held: Qualification): Fields {
  const { supplierId, documentNames = [], ...qualification } = held;
  const status = held.status === 'APPROVED' && !isInForce(held) ? 'EXPIRED' : held.status;
  return { ...qualification, status, supplierProfileId: supplierId, sensitivePayload: { documentNames } };
}
