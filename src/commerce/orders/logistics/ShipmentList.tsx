/*
 * Renders an order's shipments as text: name, status, courier, number and the events so far.
 * Optional lines appear only where the shipment has a value for them, while a missing courier,
 * number or status gets a substitute text.
 */
import { formatOrderTime } from '#commerce/orders/orderList.ts';
import type { Shipment } from '#records/order/shipment.ts';
import { packageName } from './packageName.ts';

export function ShipmentList({ shipments }: { shipments: readonly Shipment[] }) {
  if (shipments.length === 0) return <p>供应方尚未登记物流或履约批次。</p>;
  // The whole list goes to packageName along with the index, because unlabelled packages are
  // numbered from the list's length: of three, index 0 is number 3.
  return shipments.map((shipment, index) => (
    <div key={shipment.id} className="order-package">
      <h3>
        {packageName(shipments, index)}
        <span>{shipment.statusLabel || shipment.status || '已登记'}</span>
      </h3>
      <p>
        {shipment.carrier || '物流服务方待补充'} · {shipment.trackingNo || '单号待补充'}
      </p>
      {shipment.itemSummary && <p>包裹内容：{shipment.itemSummary}</p>}
      {shipment.estimatedDeliveryAt && <p>预计完成：{formatOrderTime(shipment.estimatedDeliveryAt)}</p>}
      {shipment.correctedAt && <p>最近修正：{formatOrderTime(shipment.correctedAt)}</p>}
      {shipment.hasTrackingError && <p role="status">实时查询暂未成功，以下为已保存记录，请稍后刷新。</p>}
      {shipment.events.length > 0 && (
        <ol>
          {shipment.events.map(({ id, eventAt, eventLabel, description }) => (
            <li key={id}>
              {formatOrderTime(eventAt)} · {eventLabel || '物流更新'}
              {description && `：${description}`}
            </li>
          ))}
        </ol>
      )}
    </div>
  ));
}
