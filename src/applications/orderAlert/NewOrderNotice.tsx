import { useState } from 'react';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { firstText, requireList } from '#core/serverValues.ts';
import {
  alertableOrders,
  newOrderAlertText,
  newOrderTitle,
  ORDER_ALERT_POLL_MS,
  orderAlertSeenKey,
} from '#core/suppliers/orderAlerts.ts';
import { tabStorage } from '#platform/storage.ts';
import { NoticeDialog } from '#ui/dialogs/NoticeDialog.tsx';

const loadWaitingOrders = (signal: AbortSignal) =>
  dataOf(apiClient.get('/supplier/orders', { signal }), (orders) => alertableOrders(requireList(orders)));

/** The newest order that waits for this supplier, each once in this tab. */
export function NewOrderNotice({ userId }: { userId: string }) {
  // After a failure the last list stays until the next round.
  const { data: orders = [] } = useServerData([], loadWaitingOrders, { refreshEveryMs: ORDER_ALERT_POLL_MS });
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
