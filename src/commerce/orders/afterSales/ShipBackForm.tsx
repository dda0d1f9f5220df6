import { useState } from 'react';
import { OrderForm } from '#commerce/orders/OrderDialog.tsx';
import type { DialogDesk } from '#commerce/orders/useMyOrders.ts';
import { registerShipBack } from '#records/order/orderApi.ts';

export function ShipBackForm({ desk }: { desk: DialogDesk }) {
  const request = desk.order.latestAfterSales;
  const id = request?.id ?? '';
  const [logisticsCarrier, setCarrier] = useState(request?.logisticsCarrier ?? '');
  const [logisticsNo, setNumber] = useState(request?.logisticsNo ?? '');
  const key = `return:${id}`;

  function register() {
    if (!logisticsCarrier.trim() || !logisticsNo.trim()) return desk.showError('请完整填写物流公司和单号');
    const send = () => registerShipBack(id, { logisticsCarrier, logisticsNo });
    void desk.run({ key, send, successText: '回寄物流已登记' });
  }

  return (
    <OrderForm
      desk={desk}
      title="登记回寄物流"
      leaveLabel="取消"
      submitLabel="确认提交"
      isBusy={desk.runningKeys.has(key)}
      onSubmit={register}
    >
      <label className="paper-field">
        物流公司
        <input value={logisticsCarrier} onChange={({ target }) => setCarrier(target.value)} />
      </label>
      <label className="paper-field">
        物流单号
        <input value={logisticsNo} autoComplete="off" onChange={({ target }) => setNumber(target.value)} />
      </label>
    </OrderForm>
  );
}
