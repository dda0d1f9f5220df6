/*
 * Draws one order as a card: heading, item, facts, money, parcels, after-sales case and buttons.
 * It keeps no state and sends nothing itself; a press is passed up with its command and the order,
 * and the parent says which commands are running. Parts without data are left out, so cards differ
 * in length.
 */
import { ChevronDown } from 'lucide-react';
import { formatOrderAmount, orderTitle } from '#commerce/orderWords.ts';
import { dotted, joinTexts } from '#core/texts.ts';
import type { Order } from '#records/order/order.ts';
import { isPayable } from '#records/order/orderKinds.ts';
import { PlatformMediaImage } from '#ui/pictures/PlatformMediaImage.tsx';
import { AfterSalesBox } from './afterSales/AfterSalesBox.tsx';
import { ShipmentList } from './logistics/ShipmentList.tsx';
import { type OrderCommand, orderButtonsOf } from './orderButtons.ts';
import { orderLine } from './orderLine.tsx';
import { describeRescheduling, formatOrderTime, statusWordOf } from './orderList.ts';
import './orderCard.css';

interface OrderCardProps {
  order: Order;
  /**
   * The order is handed back with the command, so one pair of functions serves all cards of a list
   * without a closure for each.
   */
  onPress: (command: OrderCommand, order: Order) => void;
  /**
   * Asked per button, so a running command disables its own button, and others only if this
   * function says so for them as well.
   */
  isRunning: (command: OrderCommand, order: Order) => boolean;
}

/**
 * Takes what may be done from orderButtonsOf and does not judge the status for buttons itself.
 * Name and phone appear only together with a shipping address, so an order without one shows no
 * recipient line even if a name is known. A payment without a label falls back to its raw status.
 */
export function OrderCard({ order, onPress, isRunning }: OrderCardProps) {
  const { recipient, payment, shipments, latestAfterSales } = order;
  // With no buttons the footer is dropped altogether. The command serves as React key, so it must
  // occur at most once per order.
  const buttons = orderButtonsOf(order);
  // Undefined when the order has no workflow summary, which leaves out the progress line.
  const progress = order.travelWorkflowSummary?.label;
  // Worked out once here because the markup needs it twice, as the condition and as the text.
  const rescheduling = describeRescheduling(order);

  return (
    <article
      className="paper-card order-card"
      aria-label={`${orderTitle(order)} ${order.orderNo}`}
      data-status={order.status}
    >
      <header>
        <span>订单号：{order.orderNo}</span>
        <span>
          {formatOrderTime(order.createdAt)} · <strong>{statusWordOf(order)}</strong>
        </span>
      </header>

      <div className="order-card-item">
        <PlatformMediaImage
          src={order.snapshot.cover || '/assets/icons/brisel-app-icon-192.png'}
          seed={order.id}
          loading="lazy"
        />
        <div>
          <h2>{orderTitle(order)}</h2>
          <p>{orderLine(order)}</p>
          <p>履约主体：{order.fulfillmentParty}</p>
        </div>
      </div>

      <div className="order-card-facts">
        {recipient.shippingAddress && (
          <p>收货信息：{dotted(joinTexts([recipient.name, recipient.phone], ' '), recipient.shippingAddress)}</p>
        )}
        {progress && <p>履约进度：{progress}</p>}
        {rescheduling && <p>最新安排：{rescheduling}</p>}
        {order.arrivalNote && <p className="order-card-arrival">{order.arrivalNote}</p>}
      </div>

      <div className="order-card-money">
        <p className="order-card-amount">
          {isPayable(order) ? '待付金额' : '订单金额'}
          <strong className="paper-price">{formatOrderAmount(order.totalAmount)}</strong>
        </p>
        {payment?.status && <p>支付：{payment.statusLabel || payment.status}</p>}
        {order.settlement?.statusLabel && <p>资金保障：{order.settlement.statusLabel}</p>}
      </div>

      {shipments.length > 0 && (
        <details>
          <summary>
            配送包裹（{shipments.length}）
            <ChevronDown size={16} strokeWidth={1.6} aria-hidden="true" />
          </summary>
          <ShipmentList shipments={shipments} />
        </details>
      )}
      {latestAfterSales && <AfterSalesBox request={latestAfterSales} />}

      {buttons.length > 0 && (
        <footer>
          {buttons.map(({ command, label, isPrimary }) => (
            <button
              key={command}
              type="button"
              className={isPrimary ? 'paper-button is-primary' : 'paper-button'}
              disabled={isRunning(command, order)}
              onClick={() => onPress(command, order)}
            >
              {label}
            </button>
          ))}
        </footer>
      )}
    </article>
  );
}
