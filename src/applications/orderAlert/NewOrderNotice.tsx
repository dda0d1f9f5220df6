/*
 * Polls for orders that wait for the supplier and shows the newest unseen one, as a strip on the
 * page of orders and as a dialog elsewhere. Each loaded list is already sorted; a filter then
 * drops what this visit to the page of orders has listed and what this tab has marked as seen. The
 * first order left is shown and the rest are only counted. Setting an order aside marks it in
 * state and in tab storage and sends a window event, so the next order takes its place.
 */
import { BellRing, MessageSquareText, X } from 'lucide-react';
import { useState } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { ReminderDialog } from '#applications/ReminderDialog.tsx';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { firstText, recordOf, requireList, type ServerRecord, textOf } from '#core/serverValues.ts';
import { isNativePlatform } from '#platform/nativeBridge.ts';
import { tabStorage } from '#platform/storage.ts';
import { DESKTOP_MIN_WIDTH, isStandaloneDisplay } from '#platform/surface.ts';
import { orderNoOf } from '#records/order/orderId.ts';
import { TopStrip } from '#ui/page/TopStrip.tsx';
import {
  alertableOrders,
  newOrderAlertText,
  newOrderTitle,
  ORDER_ALERT_EVENT,
  ORDER_ALERT_POLL_MS,
  orderAlertSeenKey,
  SUPPLIER_ORDER_LIST_URL,
  SUPPLIER_ORDERS_PAGE,
} from './orderAlerts.ts';

/**
 * By itself alertableOrders reads an answer that is no list as no orders, so requireList looks at
 * the answer first.
 */
const loadWaitingOrders = (signal: AbortSignal) =>
  dataOf(apiClient.get('/supplier/orders', { signal }), (orders) => alertableOrders(requireList(orders)));

const isCompactAlertLayout = () => isNativePlatform() || window.innerWidth < DESKTOP_MIN_WIDTH || isStandaloneDisplay();

/** The newest order that waits for this supplier, each once in this tab. */
export function NewOrderNotice({ userId }: { userId: string }) {
  const navigate = useNavigate();
  // The router gives each new navigation its own key, so a second visit to the same path is told
  // apart from staying on it.
  const { pathname, key: visit } = useLocation();
  // After a failure the last list stays until the next round.
  const { data: orders = [], status } = useServerData([], loadWaitingOrders, { refreshEveryMs: ORDER_ALERT_POLL_MS });
  // Writing to tab storage renders nothing. This state makes the dialog move on at once, while the
  // storage still holds the mark after an unmount.
  const [seenKeys, setSeenKeys] = useState<string[]>([]);
  const keyOf = (waiting?: ServerRecord) => orderAlertSeenKey(userId, waiting);

  // The page of orders loads its list with every visit: what waited then stands there, and needs no alert.
  const isAmongOrders = pathname === SUPPLIER_ORDERS_PAGE;
  // The empty visit means that no list has been noted yet.
  const [listed, setListed] = useState({ visit: '', keys: [] as string[] });
  // Setting state while rendering makes React render again at once, and the check of the visit
  // ends the loop. Without the wait for 'ready', the empty default list could be noted and every
  // waiting order would then count as new. Later rounds of the same visit leave the note alone, so
  // only newcomers pass the filter.
  if (isAmongOrders && status === 'ready' && listed.visit !== visit) setListed({ visit, keys: orders.map(keyOf) });

  // The filter keeps the order newest first: with B newer than A and both unseen, order is B and
  // others is [A].
  const [order, ...others] = orders.filter((waiting) => {
    const key = keyOf(waiting);
    // Being listed counts only on that page and is no mark of being seen, so an order left waiting
    // there can raise the dialog after the supplier leaves.
    const isListed = isAmongOrders && listed.keys.includes(key);
    return !isListed && !seenKeys.includes(key) && tabStorage.read(key) !== '1';
  });
  // This return has to stay below the hooks, which must run in the same order at each render.
  if (!order) return null;
  // The strip marks nothing as seen. Its action navigates to this same page, which starts a new
  // visit, and the orders it counted are then noted as listed.
  if (isAmongOrders) {
    return (
      <TopStrip label="新订单提醒" action="立即处理订单" onAct={() => navigate(SUPPLIER_ORDER_LIST_URL)}>
        {`有 ${others.length + 1} 笔新订单等待处理`}
      </TopStrip>
    );
  }

  // The storage is written before the event goes out, because listeners run synchronously and may
  // read the mark.
  function setAside() {
    const key = keyOf(order);
    tabStorage.write(key, '1');
    setSeenKeys([...seenKeys, key]);
    window.dispatchEvent(new Event(ORDER_ALERT_EVENT));
  }

  // Only the order shown is set aside, whichever page is opened; the others keep waiting for their
  // turn.
  function openPage(path: string) {
    setAside();
    navigate(path);
  }

  const { name, phone } = recordOf(order.recipient);
  // Read once for each render, so that the sheet, the buttons and the closing note agree. A resize
  // alone does not render again.
  const isCompact = isCompactAlertLayout();
  return (
    <ReminderDialog
      layer="orderAlert"
      isSheet={isCompact}
      title="已收到付款，等待您确认"
      lead={
        <div className="reminder-lead">
          <BellRing size={16} aria-hidden />
          新订单提醒
          <button
            type="button"
            className="paper-icon-button"
            aria-label="稍后处理"
            data-native-dismiss
            onClick={setAside}
          >
            <X size={20} strokeWidth={1.6} aria-hidden />
          </button>
        </div>
      }
      buttons={
        <>
          <button type="button" className="paper-button" onClick={setAside}>
            稍后处理
          </button>
          <button
            type="button"
            className={`paper-button${isCompact ? ' is-primary' : ''}`}
            onClick={() => openPage('/guest/messages')}
          >
            <MessageSquareText size={16} aria-hidden />
            查看系统消息
          </button>
          {!isCompact && (
            <button type="button" className="paper-button is-primary" onClick={() => openPage(SUPPLIER_ORDER_LIST_URL)}>
              立即处理订单
            </button>
          )}
        </>
      }
    >
      <p>{newOrderAlertText(order)}</p>
      <div className="reminder-card" aria-live="polite">
        <strong>{newOrderTitle(order)}</strong>
        <p>订单号：{orderNoOf(order)}</p>
        {firstText(name, phone) && (
          <p>
            顾客：{textOf(name) || '未填写姓名'} {textOf(phone)}
          </p>
        )}
        {others.length > 0 && <p>另有 {others.length} 笔新订单等待处理</p>}
      </div>
      {isCompact && <small>移动端已同步提醒；完整订单处理请进入电脑端供应商中心。系统消息会持续保留。</small>}
    </ReminderDialog>
  );
}
