/*
 * Lets a buyer enter the courier and number of a parcel sent back for the order's latest
 * after-sales case. The fields start from what the case already holds, so one form serves both the
 * first entry and a later correction. Submitting hands the action to the desk, which runs it under
 * the case's key, while the same key marks the form as busy.
 */
import { OrderForm } from '#commerce/orders/OrderDialog.tsx';
import type { DialogDesk } from '#commerce/orders/useMyOrders.ts';
import { useTyped } from '#core/session/useTyped.ts';
import type { Order } from '#records/order/order.ts';
import { registerShipBack } from '#records/order/orderApi.ts';

export function ShipBackForm({ desk }: { desk: DialogDesk }) {
  const request = desk.order.latestAfterSales;
  const id = request?.id ?? '';
  const stored = { logisticsCarrier: request?.logisticsCarrier ?? '', logisticsNo: request?.logisticsNo ?? '' };
  const [draft, setDraft, typed] = useTyped('ship back', stored, { about: id, outlastsReload: true });
  const { logisticsCarrier, logisticsNo } = draft;
  const key = `return:${id}`;

  function register() {
    // Spaces alone count as missing, and nothing is sent until both fields hold text.
    if (!logisticsCarrier.trim() || !logisticsNo.trim()) return desk.showError('请完整填写物流公司和单号');
    const action = {
      key,
      send: () => registerShipBack(id, draft),
      // The case id must match too, as a newer case may have become the latest. The number is
      // compared trimmed, so " SF1 " typed here matches a stored "SF1".
      isDone: ({ latestAfterSales: sent }: Order) => sent?.id === id && sent.logisticsNo === logisticsNo.trim(),
      successText: '回寄物流已登记',
    };
    void typed.send(() => desk.run(action));
  }

  return (
    <OrderForm
      desk={desk}
      title="登记回寄物流"
      typed={typed}
      leaveLabel="取消"
      submitLabel="确认提交"
      isBusy={desk.runningKeys.has(key)}
      onSubmit={register}
    >
      <label className="paper-field">
        物流公司
        <input
          value={logisticsCarrier}
          onChange={({ target }) => setDraft({ ...draft, logisticsCarrier: target.value })}
        />
      </label>
      <label className="paper-field">
        物流单号
        <input
          value={logisticsNo}
          autoComplete="off"
          onChange={({ target }) => setDraft({ ...draft, logisticsNo: target.value })}
        />
      </label>
    </OrderForm>
  );
}
