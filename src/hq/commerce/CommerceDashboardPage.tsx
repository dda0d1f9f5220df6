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
import { useState } from 'react';
import { useSearchParams } from 'react-router';
import { useSources } from '#core/data/useSources.ts';
import { SectionBodies } from '#hq/kit/SectionBodies.tsx';
import { type MenuEntry, SideMenu } from '#hq/kit/SideMenu.tsx';
import { ActionsContext, useActionRunner } from '#ui/console/actions.tsx';
import { ConsoleFrame } from '#ui/console/ConsoleFrame.tsx';
import { useCompactLayout } from '#ui/console/useCompactLayout.ts';
import { SURFACE_NAMES } from '#ui/labels.ts';
import { DashboardContext, dashboardLoaders } from './dashboard.ts';
import { SECTION_BODIES, type SectionId } from './sections.ts';

const MENU: MenuEntry<SectionId>[] = [
  { id: 'tasks', label: '待办', icon: ListChecks },
  { id: 'relations', label: '协作关系审核', icon: Handshake },
  { id: 'aftersales', label: '订单、售后与工单', icon: ListChecks },
  { id: 'reconciliation', label: '对账与分账', icon: Scale },
  { id: 'overview', label: '支付与交易设置', icon: Landmark },
  { id: 'agreements', label: '主体与协议', icon: FileSignature },
  { id: 'legacyReviews', label: '历史商品审核', icon: PackageCheck },
  { id: 'goodsCatalog', label: '物产资料', icon: Package },
  { id: 'travelCatalog', label: '旅行资料', icon: Route },
  { id: 'habitatCatalog', label: '民宿资料', icon: House },
];

const ADDRESSABLE: SectionId[] = ['overview', 'reconciliation', 'aftersales', 'agreements', 'relations'];

export function CommerceDashboardPage() {
  const [query] = useSearchParams();
  const [section, setSection] = useState(() => ADDRESSABLE.find((id) => id === query.get('section')) ?? 'tasks');
  const isCompact = useCompactLayout(900);
  const dashboard = useSources(dashboardLoaders);
  const actions = useActionRunner({ reload: dashboard.reload, tellsBy: 'alert' });

  return (
    <ConsoleFrame
      title={SURFACE_NAMES.hqTradeConsole}
      subtitle="先处理待办，再进入产品、订单、资金或协议。没有明确动作的资料统一排在后面。"
    >
      <DashboardContext value={dashboard}>
        <ActionsContext value={actions}>
          <SideMenu
            label="商务中台"
            header="商务中台"
            menus={MENU}
            activeMenu={section}
            onSelect={setSection}
            isCompact={isCompact}
          >
            <SectionBodies table={SECTION_BODIES} active={section} />
          </SideMenu>
        </ActionsContext>
      </DashboardContext>
    </ConsoleFrame>
  );
}
