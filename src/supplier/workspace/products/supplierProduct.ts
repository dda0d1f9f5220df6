/*
 * Turns the server's product records into the shape that the workspace uses, and sends the
 * supplier's changes back. Reading starts at readSupplierProduct, whose return type defines
 * SupplierProduct. Lifecycle requests carry an action and a reason, whereas sales state and
 * availability changes also carry the self-review confirmation. Calls that may create a draft hand
 * back the reply with the draft already read, or undefined.
 */
import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import type { ApiResponse } from '#core/api/types.ts';
import { amountOf } from '#core/money.ts';
import { isRecord, listOf, recordOf, requireList, type ServerRecord, textOf } from '#core/serverValues.ts';
import { readVersion } from '#supplier/workspace/draft/storedVersion.ts';
import type { VersionPayload } from '#supplier/workspace/draft/versionPayload.ts';

export function readSupplierProduct(sent: ServerRecord) {
  const counts = recordOf(sent._count);
  const categoryCode = textOf(sent.categoryCode);
  // The product's category is a default for its versions: being spread first, it gives way to a
  // categoryCode that the version itself carries.
  const versionOf = (version: ServerRecord) => readVersion({ categoryCode, ...version });
  return {
    id: textOf(sent.id),
    name: textOf(sent.name),
    categoryCode,
    status: textOf(sent.status),
    salesState: textOf(sent.salesState),
    /** The latest first. */
    versions: listOf(sent.versions).filter(isRecord).map(versionOf),
    currentPublishedVersion: isRecord(sent.currentPublishedVersion)
      ? versionOf(sent.currentPublishedVersion)
      : undefined,
    versionCount: amountOf(counts.versions) ?? 0,
    snapshotCount: amountOf(counts.publishedSnapshots) ?? 0,
  };
}

export type SupplierProduct = ReturnType<typeof readSupplierProduct>;

/**
 * Entries that aren't records are dropped, so one malformed item doesn't reach the reader.
 */
export const loadSupplierProducts = (): Promise<SupplierProduct[]> =>
  dataOf(apiClient.get('/supplier/v2/products', { skipCache: true }), (data) =>
    requireList(data).filter(isRecord).map(readSupplierProduct),
  );

/** What takes effect without a review says that the signed-in operator has checked it. */
export const SELF_REVIEWED = { confirmed: true, confirmationScope: 'SUPPLIER_OPERATOR_SELF_REVIEW' } as const;

/** Without a version, a new product. */
export const saveDraft = (payload: VersionPayload, versionId?: string) =>
  versionId
    ? apiClient.patch(address`/supplier/v2/product-versions/${versionId}`, payload)
    : apiClient.post('/supplier/v2/products', payload);

export type LifecycleAction = 'MODIFY' | 'RESTORE' | 'DEACTIVATE' | 'ARCHIVE';

export const sendLifecycleRequest = (productId: string, action: LifecycleAction, reason: string) =>
  apiClient.post(address`/supplier/v2/products/${productId}/lifecycle-requests`, { action, reason });

export type SalesAction = 'PAUSE' | 'RESUME';

/**
 * The confirmation is spread last, so no earlier field can replace it.
 */
export const sendSalesState = (productId: string, action: SalesAction, reason: string) =>
  apiClient.post(address`/supplier/v2/products/${productId}/sales-state`, { action, reason, ...SELF_REVIEWED });

/** The product that a draft was copied from. */
export interface DuplicateSource {
  productId: string;
  title: string;
}

/** With the draft that a request has made, when its answer holds one. */
export async function withNewDraft(request: Promise<ApiResponse>) {
  // A failed request rejects here and passes on to the caller; no draft is read then.
  const reply = await request;
  return { ...reply, draft: isRecord(reply.data) ? readVersion(reply.data) : undefined };
}

/**
 * Resolves to the reply together with the new draft and the product it was copied from, which lets
 * the caller show where the draft came from.
 */
export async function duplicate({ id, name }: SupplierProduct) {
  const reply = await apiClient.post(address`/supplier/v2/products/${id}/duplicate`);
  const { version, source } = recordOf(reply.data);
  // When the answer names no source, the product being copied stands in with its own id and name.
  const { productId, title } = isRecord(source) ? source : { productId: id, title: name };
  return {
    ...reply,
    draft: isRecord(version) ? readVersion(version) : undefined,
    source: { productId: textOf(productId), title: textOf(title) },
  };
}

/**
 * The changeType tells the variants apart. A price change is the one without it, which is why
 * valuesBefore tests for its absence first.
 */
export type AvailabilityChange = { reason: string } & (
  | { changeType?: undefined; skuId: string; settlementBasePrice: string; retailPrice: number }
  | ({ changeType: 'SESSION_SCHEDULE_UPDATE'; sessionId: string } & Record<
      'startsAt' | 'endsAt' | 'bookingDeadlineAt',
      string | null
    >)
  | {
      /**
       * Capacity and stocks travel together as new totals, not as differences: going from 5 places
       * to 8 sends 8.
       */
      changeType: 'SESSION_AVAILABILITY_UPDATE';
      sessionId: string;
      remainingCapacity: number;
      skuInventories: { skuId: string; inventory: number }[];
    }
  | { changeType: 'SESSION_STATUS_UPDATE'; sessionId: string; status: 'ACTIVE' | 'SUSPENDED' }
);

/** What a change replaces: the operator has compared it with the new values. */
export const valuesBefore =
  (change: AvailabilityChange) =>
  ({ currentPublishedVersion: published }: SupplierProduct) => {
    // A price change is compared by its two prices alone; an offer that is no longer published
    // gives two undefined values, which differ from any stored price.
    if (!change.changeType) {
      const sku = published?.skus.find(({ id }) => id === change.skuId);
      return [sku?.settlementBasePrice, sku?.retailPrice];
    }
    const session = published?.sessions.find(({ id }) => id === change.sessionId);
    // Looks up the change's own field names on the stored session, so a schedule update picks out
    // the three times and a status update the status. Stocks sit inside the session's offers under
    // another name, hence the separate list of id and inventory pairs.
    return [
      Object.keys(change).map((field) => recordOf(session)[field]),
      'skuInventories' in change && session?.skus.map(({ id, inventory }) => [id, inventory]),
    ];
  };

/**
 * Sends the change with the confirmation spread last, as sendSalesState does.
 */
export const sendAvailabilityChange = (productId: string, change: AvailabilityChange) =>
  apiClient.patch(address`/supplier/v2/products/${productId}/availability`, { ...change, ...SELF_REVIEWED });
