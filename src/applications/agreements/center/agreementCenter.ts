/*
 * Builds the centre's list from three sources: the server's checklist, the user's requirements and
 * the published catalogue. They are loaded together, read into one item shape and merged, with
 * outdated entries turned into history and moved to the end. Grouping by layer is a separate step
 * on the merged list and relies on its order.
 */
import {
  agreementTemplateVersion,
  LEGACY_ONLY_AGREEMENT_CODES,
  normalizeAgreementCode,
} from '#core/agreements/agreementCodes.ts';
import { loadMyRequirements } from '#core/agreements/agreementRequirements.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { isRecord, listOf, requireRecord } from '#core/serverValues.ts';
import {
  type AgreementCenterItem,
  isHistory,
  readCenterItem,
  toAgreementCenterItems,
  toCatalogueCenterItem,
  toHistoryCenterItem,
} from './centerItem.ts';

export interface AgreementCenterView {
  agreementChecklist: AgreementCenterItem[];
  /** Headquarters may read every formal agreement. */
  fullCatalogVisible: boolean;
}

type Items = readonly AgreementCenterItem[];

/**
 * The code itself is the second argument, the fallback for one that has no normalised form.
 */
const normalizedCodeOf = ({ agreementCode }: AgreementCenterItem) =>
  normalizeAgreementCode(agreementCode, agreementCode);

/**
 * Checklist and catalogue items have an empty sourceStatus and count as current version, so this
 * can only rule out requirements.
 */
const isCurrent = ({ sourceStatus, isCurrentVersion }: AgreementCenterItem) =>
  sourceStatus !== 'SUPERSEDED' && isCurrentVersion;

const PREVIEW_BUILD = /^build\d+-preview-/i;

/** A requirement takes the place of the checklist's entry for its code; the catalogue fills what is left. */
export function mergeAgreementChecklist(
  checklist: Items = [],
  requirements: Items = [],
  catalogue: Items = [],
): AgreementCenterItem[] {
  const current = requirements.filter(isCurrent);
  const requiredCodes = current.map(normalizedCodeOf);
  // Legacy codes are tested as sent, before normalisation could rename them; the comparison with
  // requirements uses the normalised code on both sides.
  const isOutdated = (item: AgreementCenterItem) =>
    LEGACY_ONLY_AGREEMENT_CODES.includes(item.agreementCode) ||
    requiredCodes.includes(normalizedCodeOf(item)) ||
    PREVIEW_BUILD.test(agreementTemplateVersion(item.preview));
  const own = [
    ...checklist.map((item) =>
      isOutdated(item) ? toHistoryCenterItem(item) : { ...item, agreementCode: normalizedCodeOf(item) },
    ),
    ...current,
    ...requirements.filter((item) => !isCurrent(item)).map(toHistoryCenterItem),
  ];
  // History does not cover a code. If an agreement is only on file as an old version, the
  // catalogue's entry still joins the list.
  const coveredCodes = own.filter((item) => !isHistory(item)).map(({ agreementCode }) => agreementCode);
  // The sort is stable, so it only moves history behind the rest and keeps the order within both
  // halves. It works on the new array, not on the caller's.
  return [...own, ...catalogue.filter(({ agreementCode }) => !coveredCodes.includes(agreementCode))].sort(
    (a, b) => Number(isHistory(a)) - Number(isHistory(b)),
  );
}

const AGREEMENT_LAYER_TITLES = new Map([
  ['HISTORY', '历史协议留档'],
  ['BASE', '注册底座协议'],
  ['IDENTITY', '实名认证授权'],
  ['ROLE', '身份经营协议'],
  ['RELATION', '协作关系确认'],
  ['CONTENT', '内容权利记录'],
  ['OPERATION', '分类经营附件'],
  ['SETTLEMENT', '分润结算与税务'],
  ['TRANSACTION', '消费者交易合同'],
  ['ACCOUNT', '账号与退出'],
]);

/** In the order of their first items. */
export const groupCenterItemsByLayer = (items: Items) =>
  [...new Set(items.map(({ layer }) => layer))].map((layer) => ({
    layer,
    title: AGREEMENT_LAYER_TITLES.get(layer) ?? layer,
    items: items.filter((item) => item.layer === layer),
  }));

export async function loadAgreementCenter(userId: string, signal?: AbortSignal): Promise<AgreementCenterView> {
  const read = (path: string) => dataOf(apiClient.get(path, { skipCache: true, signal }), requireRecord);
  // One failed request rejects the whole load, so a view is never built from only some of the
  // sources.
  const [center, requirements, catalogue] = await Promise.all([
    read('/agreements/center'),
    loadMyRequirements(signal),
    read('/agreements/catalog'),
  ]);
  return {
    agreementChecklist: mergeAgreementChecklist(
      listOf(center.agreementChecklist).filter(isRecord).map(readCenterItem),
      toAgreementCenterItems(requirements, userId),
      listOf(catalogue.items).filter(isRecord).map(toCatalogueCenterItem),
    ),
    fullCatalogVisible: catalogue.accessScope === 'HQ_ALL',
  };
}
