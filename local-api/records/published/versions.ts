/*
 * Moves versions through their states and keeps the product's own status in step. A draft is
 * edited, confirmed and submitted, then reviewed, and an approved one is published in place of the
 * former version. Requests for removal share the review but end in `applyLifecycleRequest`, never
 * in `publishVersion`. Each step checks the present state before it writes, and a product has at
 * most one version in progress, which `addDraft` enforces.
 */
import { createHash, randomUUID } from 'node:crypto';
import { CATEGORY_AGREEMENT_CODES } from '#supplier/workspace/qualifications/operatingAttachments.ts';
import { conflict, notFound } from '../../replies.ts';
import type { World } from '../../world.ts';
import { hasSigned, requireSignature } from '../agreements/requirements.ts';
import { productIssuesOf, qualificationStandingOf, soldDateIssuesOf } from './checks.ts';
import type { Content } from './content.ts';
import {
  type CategoryCode,
  type Product,
  type Publication,
  productsOf,
  publishedVersionOf,
  type Version,
  type VersionStatus,
} from './products.ts';

/** The way of a version from its draft to the catalogue: the supplier's steps, then those of headquarters. */

const EDITABLE: VersionStatus[] = ['DRAFT', 'CHANGES_REQUIRED'];
/**
 * A version in one of these states blocks a new draft. A rejected one does not, so it can be
 * revised.
 */
const IN_PROGRESS: VersionStatus[] = [...EDITABLE, 'PENDING_REVIEW', 'APPROVED'];

export const versionInProgressOf = ({ versions }: Product) =>
  versions.find(({ status }) => IN_PROGRESS.includes(status));

const asksForRemoval = ({ lifecycleRequest }: Version) =>
  lifecycleRequest?.action === 'DEACTIVATE' || lifecycleRequest?.action === 'ARCHIVE';

function requireState(isRight: boolean): void {
  if (!isRight) throw conflict('VERSION_STATE_CHANGED', '该版本的状态已经变化，请刷新后再试');
}

/**
 * Returns the stored objects themselves, not copies: what callers set on them changes the record.
 */
export function requireVersion(world: World, id: string): Publication {
  for (const product of productsOf(world).values()) {
    const version = product.versions.find((candidate) => candidate.id === id);
    if (version) return { product, version };
  }
  throw notFound('产品版本不存在');
}

function addDraft(product: Product, content: Content, lifecycleRequest?: Version['lifecycleRequest']): Publication {
  if (versionInProgressOf(product)) throw conflict('VERSION_IN_PROGRESS', '该产品已有版本在处理中');
  // Only content is picked out, because callers also pass a whole Version, whose id, status, hash
  // and review note must not carry over.
  const { title, subtitle, territoryCode, facts, narrative, media, sessions, skus, policies } = content;
  // The deep clone keeps later changes to the draft out of its source. Session ids and stock ids
  // are copied with the rest, so sold places and pieces still count. Cancelled versions stay in
  // the list, so numbers don't repeat: after three versions comes 4.
  const version: Version = {
    ...structuredClone({ title, subtitle, territoryCode, facts, narrative, media, sessions, skus, policies }),
    id: `version-${randomUUID()}`,
    versionNumber: product.versions.length + 1,
    status: 'DRAFT',
    lifecycleRequest,
  };
  // Latest first is an order that others rely on, such as `versionsSince` when it picks the newer
  // versions.
  product.versions.unshift(version);
  return { product, version };
}

export function createProduct(world: World, supplierId: string, categoryCode: CategoryCode, content: Content) {
  const id = `product-${randomUUID()}`;
  const product: Product = { id, supplierId, categoryCode, status: 'DRAFT', salesState: 'OPEN', versions: [] };
  productsOf(world).set(id, product);
  return addDraft(product, content);
}

export function editVersion(version: Version, content: Content): void {
  requireState(EDITABLE.includes(version.status));
  // Clearing the hash makes the supplier confirm the preview again before handing in.
  Object.assign(version, content, { contentHash: undefined });
}

export function confirmVersion(version: Version): void {
  requireState(EDITABLE.includes(version.status));
  // An existing hash is kept, so confirming twice changes nothing. It covers the whole version as
  // it stands, id and status included.
  version.contentHash ??= createHash('sha256').update(JSON.stringify(version)).digest('hex');
}

function handIn(version: Version): void {
  Object.assign(version, { status: 'PENDING_REVIEW', submittedAt: new Date().toISOString() });
}

export function submitVersion(world: World, { product, version }: Publication): void {
  requireState(EDITABLE.includes(version.status));
  const { qualificationUploadIssues, qualificationGate } = qualificationStandingOf(world, product);
  const issues = productIssuesOf(world, { product, version });
  // While a deferral is active, missing qualification documents don't hold the product back;
  // issues of the product itself still do.
  if (!qualificationGate.deferralActive) issues.push(...qualificationUploadIssues);
  if (issues.length > 0) throw conflict('PRODUCT_INCOMPLETE', '产品资料或经营许可尚不完整', issues);
  if (!version.contentHash) throw conflict('PREVIEW_UNCONFIRMED', '请先确认消费者页面预览');
  const attachment = CATEGORY_AGREEMENT_CODES[product.categoryCode] ?? '';
  // A refusal here leaves the version editable, so the supplier can sign and submit again.
  if (!hasSigned(world, product.supplierId, attachment)) {
    requireSignature(world, product.supplierId, attachment, 'SUPPLIER_OPERATION_CATEGORY');
    throw conflict('SUPPLIER_CATEGORY_AGREEMENT_REQUIRED', '请先签署本类目的经营与履约附件');
  }
  handIn(version);
}

export function withdrawVersion(version: Version): void {
  requireState(version.status === 'PENDING_REVIEW');
  if (version.lifecycleRequest?.isHeadquarters) throw conflict('NOT_OWN_REQUEST', '这项申请由平台发起，不能撤回');
  // A removal has no draft to return to and is cancelled. Other versions keep their content hash,
  // so an unedited one can be submitted again without a new confirmation.
  version.status = asksForRemoval(version) ? 'CANCELLED' : 'DRAFT';
}

export function discardVersion(world: World, { product, version }: Publication): void {
  requireState(EDITABLE.includes(version.status));
  version.status = 'CANCELLED';
  // Draft status alone is not enough: a product that was handed in once and withdrawn is still a
  // draft, but its `submittedAt` keeps it on record.
  const wasNeverSubmitted = product.status === 'DRAFT' && !product.versions.some(({ submittedAt }) => submittedAt);
  if (wasNeverSubmitted) productsOf(world).delete(product.id);
}

/** A new draft from a version that was refused, or from one that is approved and thereby given up. */
export function reviseVersion({ product, version }: Publication, from: 'REJECTED' | 'APPROVED'): Publication {
  requireState(version.status === from && !asksForRemoval(version));
  // This must come before `addDraft`, which counts an approved version as in progress and would
  // refuse.
  if (from === 'APPROVED') version.status = 'CANCELLED';
  return addDraft(product, version, version.lifecycleRequest);
}

/** A copy of the published version carries the request: a draft to work on, or for a removal one under review. */
export function requestLifecycleChange(
  product: Product,
  request: NonNullable<Version['lifecycleRequest']>,
): Publication {
  // A suspended product still has its published version, since `applyLifecycleRequest` changes
  // only the request and the product. That is what a RESTORE copies.
  const published = publishedVersionOf(product);
  if (!published || product.status !== (request.action === 'RESTORE' ? 'SUSPENDED' : 'ACTIVE')) {
    throw conflict('PRODUCT_STATE_CHANGED', '该产品当前不能发起这项申请');
  }
  const asked = addDraft(product, published, request);
  // A removal goes to review directly, without the content, preview and agreement checks of
  // `submitVersion`.
  if (asksForRemoval(asked.version)) handIn(asked.version);
  return asked;
}

export function reviewVersion(
  world: World,
  id: string,
  status: 'APPROVED' | 'CHANGES_REQUIRED' | 'REJECTED',
  reviewNote = '',
): void {
  const { version } = requireVersion(world, id);
  // A request for removal has no content that could be changed.
  requireState(version.status === 'PENDING_REVIEW' && !(status === 'CHANGES_REQUIRED' && asksForRemoval(version)));
  // When the status is another one, the last argument is false, which `Object.assign` ignores.
  // Only a request for changes clears the confirmation.
  Object.assign(version, { status, reviewNote }, status === 'CHANGES_REQUIRED' && { contentHash: undefined });
}

/** Straight `from` the review it is approved and published in one step, or stays as it was. */
export function publishVersion(world: World, id: string, from: 'APPROVED' | 'PENDING_REVIEW' = 'APPROVED'): void {
  const { product, version } = requireVersion(world, id);
  requireState(version.status === from && !asksForRemoval(version));
  const { qualificationIssues } = qualificationStandingOf(world, product);
  if (qualificationIssues.length > 0)
    throw conflict('QUALIFICATION_REQUIRED', '经营许可尚未核验通过', qualificationIssues);
  // Places may have been sold since the version was handed in.
  const [soldDate] = soldDateIssuesOf(world, { product, version });
  if (soldDate) throw conflict(soldDate.code, soldDate.message);
  // The former version is looked up and superseded before the new one takes its status, so that
  // two are never published at once. By now all checks have passed. Setting the product active
  // also brings a suspended one back; its sales state is left alone, so a paused product stays
  // paused.
  const former = publishedVersionOf(product);
  if (former) former.status = 'SUPERSEDED';
  version.status = 'PUBLISHED';
  product.status = 'ACTIVE';
}

export function applyLifecycleRequest(world: World, id: string): void {
  const { product, version } = requireVersion(world, id);
  requireState(version.status === 'APPROVED' && asksForRemoval(version));
  version.status = 'APPLIED';
  // DEACTIVATE leads to SUSPENDED, from which a RESTORE can be requested; ARCHIVED allows no
  // further request.
  product.status = version.lifecycleRequest?.action === 'ARCHIVE' ? 'ARCHIVED' : 'SUSPENDED';
}
