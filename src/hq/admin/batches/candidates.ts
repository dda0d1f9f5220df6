/*
 * Reads what a governance batch can be made of: users who may get the artist role, suppliers who
 * may take over assets, and assets nobody has claimed. Three lists of assets are flattened into
 * one, in which each entry carries its target type. The readers for users and roles also serve to
 * describe batches that exist already.
 */
import { countOf, recordOf, recordsOf, type ServerRecord, textListOf, textOf } from '#core/serverValues.ts';
import { dotted } from '#core/texts.ts';
import { asRecordOrEmpty, readAdmin } from '#hq/kit/requests.ts';

/**
 * The order of these keys is the order of the assets, and so of the assignments in a batch:
 * products, habitats, travel routes.
 */
const ASSET_TYPES = { products: 'PRODUCT', habitats: 'HABITAT_PROPERTY', travelRoutes: 'TRAVEL_ROUTE' };

export const readUser = (sent: ServerRecord) => ({
  phone: textOf(sent.phone),
  name: textOf(sent.realName) || textOf(sent.nickname),
  roles: textListOf(sent.roles),
});

export function readCandidates(sent: ServerRecord) {
  // Suppliers not eligible are dropped here, so a choice of one is no longer found when items are
  // built. Orphaned products are merely counted.
  return {
    artistCandidates: recordsOf(sent.artistCandidates).map((user) => ({
      id: textOf(user.id),
      ...readUser(user),
      createdAt: textOf(user.createdAt),
      videoCount: countOf(user.videoCount),
      imageStoryCount: countOf(user.imageStoryCount),
    })),
    eligibleSuppliers: recordsOf(sent.suppliers)
      .filter(({ eligibleForAssignment }) => eligibleForAssignment)
      .map(({ id, displayName, operatingStatus }) => ({
        id: textOf(id),
        displayName: textOf(displayName),
        operatingStatus: textOf(operatingStatus),
      })),
    assets: Object.entries(ASSET_TYPES).flatMap(([list, targetType]) =>
      recordsOf(recordOf(sent.unassignedAssets)[list]).map((asset) => ({
        targetType,
        id: textOf(asset.id),
        name: textOf(asset.name) || textOf(asset.id),
        status: textOf(asset.status) || textOf(asset.commerceStatus),
        principalId: textOf(asset.principalId),
        managerUserId: textOf(asset.managerUserId),
      })),
    ),
    orphanCount: recordsOf(recordOf(sent.blockedAssets).orphanedTravelProducts).length,
  };
}

/** What a batch can be made of. */
export type GovernanceCandidates = ReturnType<typeof readCandidates>;

type ArtistCandidate = GovernanceCandidates['artistCandidates'][number];

export type UnassignedAsset = GovernanceCandidates['assets'][number];

export const loadCandidates = (signal: AbortSignal) =>
  readAdmin('/admin/governance-batches/candidates', asRecordOrEmpty(readCandidates), { signal });

export const userIdentityLine = ({ phone, name }: ArtistCandidate) => dotted(phone, name || '未命名');

/**
 * Joined as "A / B"; an empty list reads TOURIST.
 */
export const rolesLine = (roles: readonly string[]) => roles.join(' / ') || 'TOURIST';
