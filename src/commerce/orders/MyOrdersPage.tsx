/*
 * Shows a signed-in buyer their orders, with tabs, filters, cards and one dialog at a time, and
 * sends a visitor without a user id to log in. The state comes from one useMyOrders call: the
 * chosen group and filter, the orders, the notice and the open dialog. A press on a card goes back
 * to that hook through page.press, and once it yields both a dialogType and a desk, the matching
 * dialog is drawn over the list. The dialogs get the desk as their sole link to the page.
 */
import { Headset, RefreshCw } from 'lucide-react';
import { Navigate, useNavigate } from 'react-router';
import { commerceSurface } from '#commerce/commerceSurface.ts';
import { loginPathWithNext } from '#core/loginPath.ts';
import { goBackOrFallback } from '#core/navigation.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import type { CommerceSurface } from '#platform/surface.ts';
import { ORDERS_PATH } from '#records/order/paymentHandoff.ts';
import { PlacedList } from '#ui/list/PlacedList.tsx';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import { PageNotice } from '#ui/page/PageNotice.tsx';
import { PageStatus } from '#ui/page/PageStatus.tsx';
import { PageTabs } from '#ui/tabs/PageTabs.tsx';
import { useChosenInSight } from '#ui/tabs/useChosenInSight.ts';
import { AfterSalesForm } from './afterSales/AfterSalesForm.tsx';
import { ShipBackForm } from './afterSales/ShipBackForm.tsx';
import { ShipmentTrackingDialog } from './logistics/ShipmentTrackingDialog.tsx';
import { OrderActionForm } from './OrderActionForm.tsx';
import { OrderCard } from './OrderCard.tsx';
import type { OrderDialogType } from './orderButtons.ts';
import { filterLabel, ORDER_FILTERS, ORDER_GROUPS, visibleOrders } from './orderList.ts';
import { type DialogDesk, useMyOrders } from './useMyOrders.ts';
import './myOrders.css';

export const BuyerOrdersRoute = () => <MyOrdersPage surface={commerceSurface()} />;

/**
 * Guards the page and settles whose orders it shows; without a surface it counts as WEB.
 */
export function MyOrdersPage({ surface = 'WEB' }: { surface?: CommerceSurface }) {
  const userId = useAuthStore(({ user }) => user?.id);
  // Replacing the history entry keeps the back button from landing here again and being redirected
  // once more. The login path carries the way back to the orders.
  if (!userId) return <Navigate to={loginPathWithNext({ pathname: ORDERS_PATH, search: '', hash: '' })} replace />;
  // The key makes React build the page anew when another user signs in, so no filter, dialog or
  // list state held in it passes from one account to the next.
  return <MyOrders key={userId} surface={surface} />;
}

function MyOrders({ surface }: { surface: CommerceSurface }) {
  const navigate = useNavigate();
  // True for every surface other than WEB.
  const page = useMyOrders(surface !== 'WEB');
  const { group, notice, dialogType, desk } = page;

  return (
    <main className="paper-page my-orders" data-commerce-surface={surface}>
      <PageHeader title="我的订单" subtitle={group.description} onBack={() => goBackOrFallback(navigate)}>
        <button
          type="button"
          className="my-orders-tool"
          disabled={page.isOpeningSupport}
          onClick={page.openPlatformSupport}
        >
          <Headset size={18} strokeWidth={1.6} aria-hidden="true" />
          平台客服
        </button>
        <button type="button" className="my-orders-tool" disabled={page.isLoading} onClick={page.refresh}>
          <RefreshCw size={18} strokeWidth={1.6} aria-hidden="true" />
          刷新状态
        </button>
      </PageHeader>

      {notice && (
        <div className="my-orders-notice">
          <PageNotice tone={notice.tone}>{notice.text}</PageNotice>
        </div>
      )}

      <PageTabs label="订单业务分类" tabs={ORDER_GROUPS} active={group.id} onChoose={page.chooseGroup} />
      <fieldset ref={useChosenInSight(page.filter)} className="my-orders-filters" aria-label="订单筛选">
        {ORDER_FILTERS.map((filter) => (
          <button
            key={filter}
            type="button"
            aria-pressed={filter === page.filter}
            onClick={() => page.chooseFilter(filter)}
          >
            <span>{filterLabel(filter, group)}</span>
          </button>
        ))}
      </fieldset>

      <div className="my-orders-place">
        <OrderCards page={page} />
      </div>
      {dialogType && desk && <OpenDialog type={dialogType} desk={desk} />}
    </main>
  );
}

/**
 * Picks one of four views, and the order of the checks matters: first load, failure, nothing to
 * show, then the cards. Group and filter form the key of PlacedList, so a change of either starts
 * a fresh list, while a reload under the same choice keeps the mounted one.
 */
function OrderCards({ page }: { page: ReturnType<typeof useMyOrders> }) {
  const { orders, isLoading } = page;
  // Is false when nothing is being read, so it can stand in the markup as it is and also serve as
  // the left side of the || below.
  const loading = isLoading && <PageStatus kind="loading" text="正在读取订单状态…" />;
  // Holds for the first load alone; a reload with earlier data goes on to the checks below.
  if (isLoading && !orders.data) return loading;
  // The list from before a failed reload would offer again what has just been done.
  if (orders.message || !orders.data) return <PageStatus kind="failed" text={orders.message} onRetry={page.refresh} />;
  // Filtering happens on the orders already loaded, so changing group or filter needs no request
  // in this component.
  const visible = visibleOrders(orders.data, page.group, page.filter);
  // While a reload runs, an empty result shows the loading line, since the claim that there are no
  // orders may be outdated a moment later.
  if (visible.length === 0) return loading || <PageStatus kind="empty" text="当前筛选下没有订单。" />;
  // Read again, the list keeps its place unseen, or the page would jump away from the pressed card.
  return (
    <>
      {loading}
      <PlacedList
        key={`${page.group.id} ${page.filter}`}
        first={3}
        className="my-orders-list"
        style={{ visibility: isLoading ? 'hidden' : undefined }}
      >
        {visible.map((order) => (
          <OrderCard key={order.id} order={order} onPress={page.press} isRunning={page.isRunning} />
        ))}
      </PlacedList>
    </>
  );
}

/**
 * The first three types have components of their own. What remains must be a key of ACTION_FORMS,
 * which the compiler checks, so a new dialog type needs either a branch here or an entry there.
 */
function OpenDialog({ type, desk }: { type: OrderDialogType; desk: DialogDesk }) {
  if (type === 'AFTER_SALES') return <AfterSalesForm desk={desk} />;
  if (type === 'SHIP_BACK') return <ShipBackForm desk={desk} />;
  if (type === 'LOGISTICS') return <ShipmentTrackingDialog desk={desk} />;
  return <OrderActionForm type={type} desk={desk} />;
}
