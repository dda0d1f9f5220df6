/*
 * Shows an order's packages with their maps and tracking events while the maps are being
 * refreshed. The shipments are loaded twice: the first answer fills the dialog at once, and the
 * second, read after the refresh, replaces it. Each package then decides by itself whether it has
 * a map to embed or only text.
 */
import { useState } from 'react';
import { OrderDialog } from '#commerce/orders/OrderDialog.tsx';
import { formatOrderTime } from '#commerce/orders/orderList.ts';
import type { DialogDesk } from '#commerce/orders/useMyOrders.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { dotted } from '#core/texts.ts';
import { loadShipments, refreshTrackingMaps } from '#records/order/orderApi.ts';
import type { Shipment } from '#records/order/shipment.ts';
import { PageNotice } from '#ui/page/PageNotice.tsx';
import { packageName } from './packageName.ts';
import { trackingMapOf } from './trackingMap.ts';

export function ShipmentTrackingDialog({ desk }: { desk: DialogDesk }) {
  const { id } = desk.order;
  // Shown while the maps are refreshed, which is slow, and when that fails.
  const [stored, setStored] = useState<Shipment[]>([]);
  // The order's id is the key of this load. A failure at any of its steps shows the message below,
  // yet packages stored by the first step stay visible.
  const fresh = useServerData(
    [id],
    async (signal) => {
      const first = await loadShipments(id);
      // loadShipments isn't given the signal, so its answer can arrive after the load was called
      // off. Throwing here keeps that answer out of `stored` and skips the refresh.
      signal.throwIfAborted();
      setStored(first);
      await refreshTrackingMaps(id);
      return loadShipments(id);
    },
    { failure: '物流暂未更新，请稍后重试' },
  );
  // An empty second answer also replaces the stored list, since `??` passes over only null and
  // undefined.
  const shipments = fresh.data ?? stored;
  const isLoading = fresh.status === 'loading';

  return (
    <OrderDialog desk={desk} title="物流详情" closeLabel="关闭物流详情">
      {isLoading && <PageNotice tone="info">正在更新物流地图…</PageNotice>}
      <PageNotice>{fresh.message}</PageNotice>
      {fresh.data?.length === 0 && <PageNotice tone="info">暂未登记物流包裹。</PageNotice>}
      {shipments.map((shipment, index) => (
        <Package key={shipment.id} shipment={shipment} name={packageName(shipments, index)} isLoading={isLoading} />
      ))}
    </OrderDialog>
  );
}

function Package({ shipment, name, isLoading }: { shipment: Shipment; name: string; isLoading: boolean }) {
  const { carrier, trackingNo, mapError, events } = shipment;
  // Null where no map fits the current number and courier. A map that does fit is shown even when
  // mapError is set, with a line saying that it is the previous result; without a map, the
  // explanation waits until loading has ended.
  const map = trackingMapOf(shipment);
  return (
    <section className="order-tracking">
      <h3>{name}</h3>
      <p>{dotted(carrier, trackingNo)}</p>
      {map && (
        <>
          <iframe
            title={`${name} 物流轨迹地图`}
            src={map.url}
            referrerPolicy="no-referrer"
            sandbox="allow-scripts allow-same-origin"
          />
          <p>
            {map.arrivalTime && `预计到达：${map.arrivalTime} · `}地图更新于 {formatOrderTime(map.updatedAt)}
          </p>
          {mapError && <p role="status">地图暂未更新，当前显示上次结果。</p>}
        </>
      )}
      {!map && !isLoading && <p role="status">{mapError?.message || '该包裹暂无地图轨迹，以下为文字物流。'}</p>}
      <h4>物流轨迹</h4>
      {events.length === 0 ? (
        <p>暂未收到物流轨迹。</p>
      ) : (
        <ol>
          {events.map(({ id, eventAt, eventLabel, description }) => (
            <li key={id}>
              <small>{formatOrderTime(eventAt)}</small>
              {description || eventLabel}
            </li>
          ))}
        </ol>
      )}
    </section>
  );
}
