/*
 * Keeps the rules for turning an operator's choices into the items of a batch. Choices are stored
 * as ids and checked against the current candidates whenever they are counted or built into items,
 * so the stored ones may outlive a refresh. The items built that way are then tested for whatever
 * still prevents a preview.
 */
import type { GovernanceCandidates, UnassignedAsset } from './candidates.ts';

/** What the operator has chosen and written for the next batch. */
export interface Composition {
  /** In the order of ticking. */
  userIds: readonly string[];
  /** By `assetKey`; empty for none. */
  supplierIds: Readonly<Record<string, string>>;
  summary: string;
  artistBasis: string;
  assetBasis: string;
}

export interface ProposedItem {
  targetType: string;
  targetId: string;
  actionType: 'GRANT_ARTIST_BASIC' | 'ASSIGN_SUPPLIER';
  reason: string;
  proposedChanges?: { supplierProfileId: string };
}

/**
 * Leaves out both bases, so spreading it over a composition clears the choices and the summary but
 * keeps the reasons for the next batch.
 */
export const NOTHING_CHOSEN = { userIds: [], supplierIds: {}, summary: '' };

export const FIRST_COMPOSITION: Composition = {
  ...NOTHING_CHOSEN,
  artistBasis: '业务名单、实名状态及艺人事实已由 Ludrak 逐人确认。',
  assetBasis: '历史资产经营主体材料已逐项核验，原合作与经办关系继续留档。',
};

/**
 * Ids may repeat between types, as in PRODUCT:1 and TRAVEL_ROUTE:1.
 */
export const assetKey = ({ targetType, id }: UnassignedAsset) => `${targetType}:${id}`;

/**
 * Returns just the field that changes. Unticking and ticking again moves a user to the end: from
 * a, b to b, a.
 */
export const toggleArtistCandidate = ({ userIds }: Composition, userId: string) => ({
  userIds: userIds.includes(userId) ? userIds.filter((id) => id !== userId) : [...userIds, userId],
});

export const chooseAssetSupplier = ({ supplierIds }: Composition, asset: UnassignedAsset, supplierId: string) => ({
  supplierIds: { ...supplierIds, [assetKey(asset)]: supplierId },
});

// A choice that a refresh has taken off the screen doesn't count.

export const chosenUserIds = ({ userIds }: Composition, { artistCandidates }: GovernanceCandidates) =>
  userIds.filter((userId) => artistCandidates.some(({ id }) => id === userId));

export const chosenSupplierId = (
  { supplierIds }: Composition,
  { eligibleSuppliers }: GovernanceCandidates,
  asset: UnassignedAsset,
) => eligibleSuppliers.find(({ id }) => id === supplierIds[assetKey(asset)])?.id ?? '';

export function buildBatchItems(composition: Composition, candidates: GovernanceCandidates): ProposedItem[] {
  const grants = chosenUserIds(composition, candidates).map(
    (targetId): ProposedItem => ({
      targetType: 'USER',
      targetId,
      actionType: 'GRANT_ARTIST_BASIC',
      reason: composition.artistBasis.trim(),
    }),
  );
  const assignments = candidates.assets.flatMap((asset): ProposedItem[] => {
    const supplierProfileId = chosenSupplierId(composition, candidates, asset);
    // Empty both for an asset without a choice and for one whose supplier is no longer eligible.
    if (!supplierProfileId) return [];
    const { targetType, id: targetId } = asset;
    const reason = composition.assetBasis.trim();
    return [{ targetType, targetId, actionType: 'ASSIGN_SUPPLIER', reason, proposedChanges: { supplierProfileId } }];
  });
  return [...grants, ...assignments];
}

/** What keeps a batch from being previewed. */
export function previewObstacle(summary: string, items: readonly ProposedItem[]): string | null {
  // Expects a summary already trimmed; one made of spaces would pass here.
  if (!summary) return '请填写批次摘要，说明本批名单或资产来源。';
  if (items.length === 0) return '请至少选择一位实名候选或为一项未认领资产指定供应商。';
  // Grants precede assignments, so a missing basis for users is told first.
  const unfounded = items.find(({ reason }) => !reason);
  if (!unfounded) return null;
  return unfounded.targetType === 'USER' ? '请填写Quenlo身份认定依据。' : '请填写资产认领依据。';
}
