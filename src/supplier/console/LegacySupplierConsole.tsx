/*
 * Draws the supplier's console: loads its data for the capabilities held, and shows one section at
 * a time beneath a common overview. The outer component owns the access, the data and the action
 * runner, whose reload is the same `loadAll` that the retry button and a revisit use. The inner
 * one turns data and access into a view and keeps the choice of section, so that a press on a chip
 * redraws only the desk. Through a reload the desk stays mounted, marked as reloading, once it has
 * been drawn for the current user.
 */
import { RotateCw } from 'lucide-react';
import { useEffect, useMemo, useRef, useState } from 'react';
import { useLocation } from 'react-router';
import { resolveSupplierCapabilities, type SupplierCapabilityAccess } from '#core/session/operatingSystem.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { ActionsContext, useActionRunner } from '#ui/console/actions.tsx';
import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleButton, ConsoleChoice } from '#ui/console/ConsoleControls.tsx';
import { ConsoleFrame } from '#ui/console/ConsoleFrame.tsx';
import { ConsoleNotice } from '#ui/console/ConsoleNotice.tsx';
import { lazyPart } from '#ui/form/lazyPart.tsx';
import { SURFACE_NAMES } from '#ui/labels.ts';
import { AfterSalesSection } from './afterSales/AfterSalesSection.tsx';
import { BlockedEntry } from './agreement/BlockedEntry.tsx';
import { ConsoleMetricGrid } from './ConsoleMetricGrid.tsx';
import { DeskSection } from './DeskSection.tsx';
import { OperatingEntityPanel } from './governance/OperatingEntityPanel.tsx';
import { OrdersSection } from './orders/OrdersSection.tsx';
import { buildSupplierConsoleView, type SectionId, sectionAskedBy } from './supplierConsoleView.ts';
import { TicketsSection } from './tickets/TicketsSection.tsx';
import { useActiveSection } from './useActiveSection.ts';
import { type SupplierConsoleData, useSupplierConsoleData } from './useSupplierConsoleData.ts';
import './supplierConsole.css';

/**
 * The workbench is mounted from the start, whatever section is open, so it alone passes a third
 * argument that looks at `isShown`.
 */
const ListingWorkbench = lazyPart(
  () => import('#supplier/listings/ListingWorkbench.tsx'),
  'ListingWorkbench',
  ({ isShown }) => isShown,
);

const AgreementSection = lazyPart(() => import('./agreement/AgreementSection.tsx'), 'AgreementSection');
const ReconciliationSection = lazyPart(
  () => import('./reconciliation/ReconciliationSection.tsx'),
  'ReconciliationSection',
);

const TITLE = SURFACE_NAMES.supplierConsole;
const WORKSPACE = { to: '/web/supplier/dashboard', label: '返回供应商经营中台' };

export function LegacySupplierConsole() {
  // Worked out from the session at each render, so a capability granted or withdrawn in the store
  // reaches the loading and the sections without a new mount.
  const access = resolveSupplierCapabilities(useAuthStore((session) => session.user?.operatingSystemV2));
  const data = useSupplierConsoleData(access);
  // After an action the data is read through `loadAll`, and its messages come as alerts.
  const actions = useActionRunner({ reload: data.loadAll, tellsBy: 'alert' });
  useReloadOnRevisit(data.loadAll);
  return (
    <ConsoleFrame
      title={TITLE}
      subtitle="物产、民宿、旅行／演出、订单、履约和结算统一按总部授予的经营能力开放。"
      back={WORKSPACE}
    >
      <ActionsContext value={actions}>
        <Desk access={access} data={data} />
      </ActionsContext>
    </ConsoleFrame>
  );
}

/** Knows which section is open. The page does not: with its actions, every long list would be drawn anew. */
function Desk({ access, data }: { access: SupplierCapabilityAccess; data: SupplierConsoleData }) {
  // Identifies whose data the desk was last drawn for, see `isDrawn` below.
  const userId = useAuthStore((session) => session.user?.id);
  const view = buildSupplierConsoleView(data, access);
  const [section, chooseSection] = useActiveSection(view.dashboardTabs);
  const { agreementState, loading: isBusy } = data;
  const agreementText = useAgreementFold(agreementState?.agreement?.status);
  // Given "not busy" rather than `isDrawn`: scrolling waits for the end of the load even where the
  // desk is already standing.
  const workStart = useArrivalAtSection(!isBusy);

  // Through a reload the sections keep their room and their forms, so the supplier comes back to where they were.
  const [drawnFor, setDrawnFor] = useState<string | null>();
  // State set during render makes React run this component again before its children. The
  // condition is false on that second run, so it cannot loop.
  if (!isBusy && drawnFor !== userId) setDrawnFor(userId);
  // With user A loaded, a reload leaves `drawnFor` at A and the desk stays. If B signs in while
  // data is loading, the two differ and A's desk is taken down until the load is over.
  const isDrawn = !isBusy || drawnFor === userId;

  // Not drawn again for a press that only shows it.
  const orderLists = useMemo(
    () => (
      <>
        <OrdersSection orders={data.orders} />
        <TicketsSection tickets={data.tickets} />
        <AfterSalesSection cases={data.afterSales} />
      </>
    ),
    [data.orders, data.tickets, data.afterSales],
  );

  // Business sections need open access as well as the choice. The agreement's section is tested on
  // the choice alone, so a supplier whose business is closed can still reach it.
  const shows = (id: SectionId) => section === id && view.supplierOperatingAccessOpen;

  // The order lists are passed as `of` too: their element changes only when one of the three lists
  // does, and then a hidden section drops its body. The agreement and reconciliation sections pass
  // none, so once left they keep their last body until they are shown again.
  return (
    <>
      {isBusy && <LoadingLine />}
      {isDrawn && (
        <div className="supplier-desk" data-reloading={isBusy || undefined}>
          <OperatingEntityPanel access={access} />
          <div ref={workStart} className="desk-work-start" />
          <LoadWarning data={data} />
          <ConsoleSection
            title="供应链交易总览"
            subtitle="把最常处理的动作提到最上面：先看待发货、待处理售后和工单，再去商品池与协议区。"
          >
            <div className="desk-stack">
              <ConsoleMetricGrid metrics={view.overviewMetrics} />
              <ConsoleChoice
                label="板块"
                options={view.dashboardTabs.map(({ id, ...tab }) => ({ value: id, ...tab }))}
                value={section}
                onChange={(id) => chooseSection(id as SectionId)}
              />
            </div>
          </ConsoleSection>
          {view.supplierAgreementNeedsAttention && <BlockedEntry message={view.supplierAgreementBlockMessage} />}
          <DeskSection isShown={section === 'agreement'}>
            <AgreementSection state={data.currentAgreement} {...agreementText} />
          </DeskSection>
          <DeskSection isShown={shows('orders')} of={orderLists}>
            {orderLists}
          </DeskSection>
          <DeskSection isShown={shows('reconciliation')}>
            <ReconciliationSection
              reconciliation={data.reconciliation}
              merchants={data.paymentMerchantProfiles}
              capabilities={data.commerceCapabilities}
            />
          </DeskSection>
        </div>
      )}
      {/* Always there: it holds the listing being typed, and asks about a draft whatever section is in view. */}
      <ListingWorkbench
        isShown={isDrawn && shows('products')}
        isReloading={isBusy}
        products={data.products}
        territory={agreementState?.territoryProfile}
        platformFeeRate={agreementState?.platformFeeRate}
        access={access}
        onAsk={chooseSection}
      />
    </>
  );
}

const LoadingLine = () => (
  <p className="console-loading supplier-desk-loading" role="status">
    <span className="console-spinner" />
    正在调度{TITLE}...
  </p>
);

/**
 * One failed part is enough to show the warning, and the retry reads everything again, not just
 * the parts named.
 */
function LoadWarning({ data: { loadWarnings, loadAll } }: { data: SupplierConsoleData }) {
  if (loadWarnings.length === 0) return null;
  const retry = (
    <ConsoleButton icon={RotateCw} onClick={loadAll}>
      重试
    </ConsoleButton>
  );
  return (
    <div className="desk-warning">
      <ConsoleNotice tone="red" action={retry}>
        {`当前有部分供应商后台数据加载失败：${loadWarnings.join('、')}。其余模块已保留可用数据，已获批商品仍可继续管理。`}
      </ConsoleNotice>
    </div>
  );
}

/** The agreement's text folds each time that the agreement comes into force. */
function useAgreementFold(status: string | undefined) {
  // Starts unfolded, so an agreement that still has to be read or signed lies open.
  const [isExpanded, setExpanded] = useState(true);
  const [seenStatus, setSeenStatus] = useState<string>();
  // Compares with the status of the last render instead of using an effect, so the text is never
  // painted unfolded first. A reload that brings ACTIVE again changes nothing, and a text unfolded
  // by hand stays so; PENDING_REVIEW followed by ACTIVE folds it.
  if (status !== seenStatus) {
    setSeenStatus(status);
    if (status === 'ACTIVE') setExpanded(false);
  }
  return { isExpanded, onToggle: () => setExpanded(!isExpanded) };
}

/** The new-order alert leads here also while the console is open, and the order it tells of isn't loaded yet. */
function useReloadOnRevisit(reload: () => Promise<void>) {
  // The router gives each navigation its own key, even one to the address already open, which the
  // path and search could not tell apart.
  const { key } = useLocation();
  // Begins with the key of the first visit, whose data is loaded elsewhere; without it the console
  // would load twice on opening.
  const loadedFor = useRef(key);
  useEffect(() => {
    // The comparison has to come before the key is noted. When only `reload` has changed, the keys
    // are equal and nothing is loaded.
    if (loadedFor.current !== key) void reload();
    loadedFor.current = key;
  }, [key, reload]);
}

/** The entity's panel fills the first screen; whoever was sent to a section arrives below it. */
function useArrivalAtSection(isDrawn: boolean) {
  const { key, search } = useLocation();
  const place = useRef<HTMLDivElement>(null);
  const arrivedFor = useRef<string>(null);
  useEffect(() => {
    // Before the first load is over the target may not be on the page yet. Once a visit is noted,
    // later reloads do not pull the page back to this spot.
    if (!isDrawn || arrivedFor.current === key) return;
    arrivedFor.current = key;
    // A visit that asks for no section is noted as well but leaves the scroll position alone.
    if (sectionAskedBy(search)) place.current?.scrollIntoView();
  }, [isDrawn, key, search]);
  return place;
}
