/*
 * Draws the supplier's orders as cards with their facts, notes, parcels and the buttons for what
 * can be done now. For each order the card asks orderSteps for step names, looks them up in
 * BUTTONS and gives the order to the action behind each button. The components keep no state of
 * their own, so a step that was taken shows once the section is given newly loaded orders. Orders
 * that go by stages and orders that are sent share one card, and isServed decides which rows and
 * parcels appear.
 */
import { orderLine } from '#commerce/orders/orderLine.tsx';
import { describeRescheduling } from '#commerce/orders/orderList.ts';
import { namesRecipient } from '#records/order/order.ts';
import { endsAsService } from '#records/order/orderKinds.ts';
import { waitingNoteOf } from '#supplier/console/afterSales/afterSalesCase.ts';
import { CardSection } from '#supplier/console/CardSection.tsx';
import { supplierStatusTone } from '#supplier/console/supplierStatusTone.ts';
import { type Action, ActionButton } from '#ui/console/actions.tsx';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleCard, type Fact } from '#ui/console/ConsoleCard.tsx';
import { formatDateTime } from '#ui/dateTime.ts';
import { orderStatusLabel, paymentStatusLabel } from '#ui/labels.ts';
import {
  handleAcceptPhysicalOrder,
  handleCompleteServiceOrderFulfillment,
  handleConfirmServiceOrderContact,
  handleCorrectShipment,
  handleShipOrder,
  handleStartServiceOrderFulfillment,
  openRequestOf,
} from './orderActions.ts';
import { isServed, type OrderPackage, orderSteps, type SupplierOrder } from './supplierOrder.ts';

/**
 * Returns a function of the order, so that BUTTONS can be built once for the module and the order
 * filled in at rendering. The label doubles as the React key, which works because the labels in
 * BUTTONS differ from one another.
 */
function stepButton<Answer, Reply>(label: string, action: Action<SupplierOrder, Answer, Reply>, isMain = true) {
  return (order: SupplierOrder) => (
    <ActionButton key={label} action={action} on={order} tone="gold" solid={isMain}>
      {label}
    </ActionButton>
  );
}

/**
 * The keys are the step names of orderSteps; a step added there without a button here doesn't
 * compile. Shipping and adding a package run the same action, which tells the two apart by the
 * number of packages already on the order.
 */
const BUTTONS = {
  confirmContact: stepButton('确认已联系顾客', handleConfirmServiceOrderContact),
  start: stepButton('开始履约', handleStartServiceOrderFulfillment),
  complete: stepButton('完成履约', handleCompleteServiceOrderFulfillment),
  accept: stepButton('确认接单', handleAcceptPhysicalOrder),
  ship: stepButton('登记发货', handleShipOrder),
  addPackage: stepButton('新增包裹', handleShipOrder, false),
};

export function OrdersSection({ orders }: { orders: readonly SupplierOrder[] | undefined }) {
  return (
    <CardSection
      title="订单履约"
      subtitle="旅行与民宿按联系确认、开始履约、完成履约推进；物产订单登记正式物流。"
      emptyText="当前没有分配给您的产品订单。"
      records={orders}
    >
      {(order) => <SupplierOrderCard order={order} />}
    </CardSection>
  );
}

/**
 * Rows for guests and for parcels stand in one list: a value of false leaves its row out, as when
 * a guest's order has no address to show.
 */
function orderFacts(order: SupplierOrder): Fact[] {
  const { recipient, logistics } = order;
  const isGuest = isServed(order);
  // For goods this row is dropped when the address already names the recipient. With the address
  // "王丽 13900000033 安吉路 9 号" the name and number would otherwise stand there twice.
  const contact = `${recipient.name || '--'} ${recipient.phone}`;
  return [
    ['数量：', `${order.quantity} / 合计：¥${order.totalAmountLabel}`],
    // Without the kind and the days nobody can fulfil it.
    ['所购内容：', orderLine(order)],
    ['已改期至：', describeRescheduling(order)],
    ['', order.deliveryQuote],
    isGuest ? ['联系人：', contact] : ['收件人：', !namesRecipient(recipient.shippingAddress) && contact],
    ['地址：', !isGuest && (recipient.shippingAddress || '--')],
    ['出行人：', order.travelerName],
    ['特殊需求：', order.specialRequests],
    ['已约定：', order.agreed],
    ['支付记录：', paymentStatusLabel(order.payment?.status)],
    ['履约节点：', isGuest && (order.stageLabel || '--')],
    ['当前物流：', !isGuest && `${logistics.carrier || '--'} ${logistics.trackingNo}`],
    ['最新履约节点：', !isGuest && (logistics.latestEventLabel || '--')],
    ['最近退款单：', order.latestRefund],
  ];
}

/** Guests are no parcels: how far their stay, journey or show has come is told by its own stage. */
function statusLabelOf(order: SupplierOrder): string {
  // The stage label replaces the status only within these three statuses. An order in SHIPPING can
  // thus read "服务已结束，等待买家确认", while one in any other status, or without a stage label, keeps its
  // ordinary order label.
  const isUnderWay = ['TO_SHIP', 'SHIPPING', 'DELIVERED'].includes(order.status);
  return (isUnderWay && endsAsService(order) && order.stageLabel) || orderStatusLabel(order.status);
}

function SupplierOrderCard({ order }: { order: SupplierOrder }) {
  // An empty string means no open request, and the note below is then left out.
  const request = openRequestOf(order);
  // The steps are computed from the order at each rendering. An empty list is passed on to the
  // card as false, not as an empty array.
  const buttons = orderSteps(order).map((step) => BUTTONS[step](order));
  return (
    <ConsoleCard
      title={order.snapshot.title || '标准商品订单'}
      subtitle={`订单号：${order.orderNo}`}
      badge={<TonePill label={statusLabelOf(order)} tone={supplierStatusTone(order.status)} />}
      facts={orderFacts(order)}
      actions={buttons.length > 0 && buttons}
    >
      {order.statusAsSent === 'PENDING_PAY' && (
        <p className="console-inset is-gold">
          {`买家尚未完成支付，当前仅留档等待付款，${endsAsService(order) ? '暂不可履约' : '暂不可发货'}。`}
        </p>
      )}
      {request && (
        <p className="console-inset is-gold">
          {request}
          {waitingNoteOf(order.latestAfterSales) || '请先到“售后与退换货”处理，再继续履约。'}
        </p>
      )}
      {!isServed(order) && order.packages.map((parcel) => <PackageBox key={parcel.id} parcel={parcel} />)}
    </ConsoleCard>
  );
}

/**
 * A parcel is corrected on its own, so the action gets the parcel and not its order. Once its
 * status is DELIVERED, in whatever case it was sent, the button is gone. The former number and the
 * reason appear only when correctedAt is set.
 */
function PackageBox({ parcel }: { parcel: OrderPackage }) {
  return (
    <div className="console-inset desk-package">
      <div>
        <strong>{parcel.packageLabel || '包裹'}</strong>
        <p>{`${parcel.carrier} ${parcel.trackingNo}`}</p>
        <p>
          {parcel.latestEventLabel || '运单已登记，等待物流更新'}
          {parcel.exceptionCode && <span className="is-red"> · 物流异常，请处理</span>}
        </p>
        <p>{parcel.contents.join('、') || '商品明细未填写'}</p>
        {parcel.estimatedDeliveryAt && <p>预计送达：{formatDateTime(parcel.estimatedDeliveryAt)}</p>}
        {parcel.correctedAt && (
          <p>{`已更正：原单号 ${parcel.previousTrackingNo || '--'}；${parcel.correctionReason}`}</p>
        )}
      </div>
      {parcel.status.toUpperCase() !== 'DELIVERED' && (
        <ActionButton action={handleCorrectShipment} on={parcel}>
          更正运单
        </ActionButton>
      )}
    </div>
  );
}
