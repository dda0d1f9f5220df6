import { useEffect, useState } from 'react';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { firstText, type ServerRecord } from '#core/serverValues.ts';
import {
  alertableOrders,
  newOrderAlertText,
  newOrderTitle,
  ORDER_ALERT_POLL_MS,
  orderAlertSeenKey,
} from '#core/suppliers/orderAlerts.ts';
import { tabStorage } from '#platform/storage.ts';
import { NoticeDialog } from '#ui/dialogs/NoticeDialog.tsx';

/** The newest order that waits for this supplier, each once in this tab. */
export function NewOrderNotice({ userId }: { userId: string }) {
  const orders = useWaitingOrders();
  const [seenKeys, setSeenKeys] = useState<string[]>([]);
  const [order, ...others] = orders.filter((waiting) => {
    const key = orderAlertSeenKey(userId, waiting);
    return !seenKeys.includes(key) && tabStorage.read(key) !== '1';
  });
  if (!order) return null;

  function setAside() {
    const key = orderAlertSeenKey(userId, order);
    tabStorage.write(key, '1');
    setSeenKeys([...seenKeys, key]);
  }

  const lines = [
    `${newOrderAlertText(order)}\n`,
    newOrderTitle(order),
    `订单号：${firstText(order.orderNo, order.id) ?? ''}`,
    ...(others.length > 0 ? [`另有 ${others.length} 笔新订单等待处理`] : []),
  ];
  return (
    <NoticeDialog
      open
      title="已收到付款，等待您确认"
      message={lines.join('\n')}
      confirmLabel="稍后处理"
      onConfirm={setAside}
    />
  );
}

/** Asks while the page is in view; after a failure the last list stays until the next round. */
function useWaitingOrders(): ServerRecord[] {
  const [orders, setOrders] = useState<ServerRecord[]>([]);

  useEffect(() => {
    const watching = new AbortController();
    const { signal } = watching;
    let isAsking = false;

    async function ask() {
      if (isAsking || document.visibilityState !== 'visible') return;
      isAsking = true;
      await dataOf(apiClient.get('/supplier/orders', { signal }), alertableOrders).then(setOrders, () => {});
      isAsking = false;
    }

    void ask();
    const timer = setInterval(ask, ORDER_ALERT_POLL_MS);
    window.addEventListener('focus', ask, { signal });
    window.addEventListener('pageshow', ask, { signal });
    document.addEventListener('visibilitychange', ask, { signal });
    return () => {
      clearInterval(timer);
      watching.abort();
    };
  }, []);

  return orders;
}
