/*
 * Builds the side menu of the commerce console from the dashboard data. Task and catalogue counts
 * are derived once and set as badges on the entries, which are listed in display order under four
 * group headings. The settings shared within a group are spread into its entries.
 */
import {
  FileSignature,
  Handshake,
  House,
  Landmark,
  ListChecks,
  Package,
  PackageCheck,
  Route,
  Scale,
} from 'lucide-react';
import type { MenuEntry } from '#hq/kit/SideMenu.tsx';
import { deriveCatalogueCounts, deriveTaskCounts } from './counts.ts';
import type { CommerceDashboardData } from './dashboard.ts';
import { PRODUCT_REVIEW_PATH } from './destinations.ts';
import type { SectionId } from './sections.ts';

/**
 * 'products' is added to the section ids because that entry leads to another page through its
 * href.
 */
type ConsoleMenuEntry = MenuEntry<SectionId | 'products'>;

export function commerceConsoleMenu(data: CommerceDashboardData): ConsoleMenuEntry[] {
  const tasks = deriveTaskCounts(data);
  const catalogues = deriveCatalogueCounts(data);
  // Carries the urgent mark along with the heading, so an entry that spreads it gets both.
  const work = { group: '需要处理', urgent: true };
  const money = { group: '资金与交易' };
  const history = { group: '历史资料' };
  const entries: ConsoleMenuEntry[] = [
    { ...work, id: 'tasks', label: '待办', icon: ListChecks, badge: tasks.allWorkCount },
    {
      ...work,
      id: 'products',
      label: '产品审核',
      icon: PackageCheck,
      badge: tasks.productReviewCount,
      href: PRODUCT_REVIEW_PATH,
    },
    { ...work, id: 'relations', label: '协作关系审核', icon: Handshake, badge: tasks.relationCount },
    { ...work, id: 'aftersales', label: '订单、售后与工单', icon: ListChecks, badge: tasks.orderAndServiceCount },
    { ...money, id: 'reconciliation', label: '对账与分账', icon: Scale },
    { ...money, id: 'overview', label: '支付与交易设置', icon: Landmark },
    {
      group: '经营资料',
      id: 'agreements',
      label: '主体与协议',
      icon: FileSignature,
      badge: tasks.pendingAgreementCount,
    },
    {
      ...history,
      id: 'legacyReviews',
      label: '历史商品审核',
      icon: PackageCheck,
      badge: tasks.legacyProductReviewCount,
    },
    { ...history, id: 'goodsCatalog', label: '物产资料', icon: Package, badge: catalogues.goods },
    { ...history, id: 'travelCatalog', label: '旅行资料', icon: Route, badge: catalogues.travel },
    { ...history, id: 'habitatCatalog', label: '民宿资料', icon: House, badge: catalogues.habitats },
  ];
  // The old product reviews vanish once their count is 0. Other entries stay, with a badge of 0 or
  // with none.
  return entries.filter(({ id, badge }) => id !== 'legacyReviews' || badge !== 0);
}
