/*
 * Gathers the notices shown before an order into two optional groups, service and policies. A
 * group with nothing in it is null, so a caller can test for it without counting rows.
 */
import { type FactRow, policyRows } from './factRows.ts';
import { isTravel, type ProductMediaItem, type ProductSnapshot } from './productSnapshot.ts';
import { categorySectionTitles, TRAVEL_SECTION_TITLES } from './sectionTitles.ts';

/**
 * The order here has no effect, since `policyRows` follows the supplier's. A key missing here is
 * shown as its own label.
 */
const NOTICE_POLICY_LABELS = {
  booking: '预约说明',
  admission: '入场／使用说明',
  cancellation: '取消、改期与退款规则',
  logistics: '配送与履约说明',
  afterSales: '售后说明',
};

/** What a buyer should know before ordering. */
export interface NoticePresentation {
  title: string;
  /** Only a journey has one. */
  serviceGroup: { title: string; facts: FactRow[]; images: ProductMediaItem[] } | null;
  policyGroup: { title: string; items: FactRow[] } | null;
}

interface NoticeSources {
  /** The product's own record, or rows that have their labels already. */
  policies?: ProductSnapshot['policies'] | FactRow[];
  serviceFacts?: FactRow[];
  serviceImages?: ProductMediaItem[];
}

export function buildNoticePresentation(
  categoryCode: string,
  { policies = [], serviceFacts: facts = [], serviceImages: images = [] }: NoticeSources = {},
): NoticePresentation {
  const isJourney = isTravel({ categoryCode });
  // Rows that come ready-made keep their labels; only a record is labelled here.
  const items = Array.isArray(policies) ? policies : policyRows(policies, NOTICE_POLICY_LABELS);
  // Facts or images alone are enough, but outside travel both are dropped.
  const hasService = isJourney && facts.length + images.length > 0;
  return {
    title: categorySectionTitles(categoryCode).notices,
    serviceGroup: hasService ? { title: TRAVEL_SECTION_TITLES.service, facts, images } : null,
    policyGroup: items.length > 0 ? { title: isJourney ? TRAVEL_SECTION_TITLES.policyDetails : '', items } : null,
  };
}
