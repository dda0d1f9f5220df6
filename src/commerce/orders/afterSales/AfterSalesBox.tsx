/*
 * Sums up one after-sales request inside an order card: type, status, reason, deadline, notes,
 * return parcel and refund. It only reads the request, and lines without a value are left out.
 */
import { formatOrderTime } from '#commerce/orders/orderList.ts';
import { formatOrderAmount } from '#commerce/orderWords.ts';
import { dotted } from '#core/texts.ts';
import type { AfterSalesRequest } from '#records/order/afterSales.ts';

export function AfterSalesBox({ request }: { request: AfterSalesRequest }) {
  // Amounts are compared with null, so a refund of 0 is still shown; notes are tested for being
  // non-empty.
  const { requestedAmount, refundAmount, supplierNotes, adminNotes, resolutionNotes } = request;
  // A platform deadline takes precedence over the supplier's.
  const deadline = request.platformDeadlineAt || request.supplierDeadlineAt;
  // If both notes exist and differ, adminNotes is the conclusion and resolutionNotes gets its own
  // line below. If resolutionNotes stands alone, it becomes the conclusion and is not repeated.
  const conclusion = adminNotes || resolutionNotes;
  return (
    <div className="order-after-sales">
      <strong>
        {request.requestTypeLabel || '售后申请'} · {request.statusLabel || request.status}
      </strong>
      <p>
        {request.reason}
        {requestedAmount !== null && ` · 申请金额 ${formatOrderAmount(requestedAmount)}`}
      </p>
      {deadline && <p>当前处理时限：{formatOrderTime(deadline)}</p>}
      {supplierNotes && <p>供应方说明：{supplierNotes}</p>}
      {conclusion && <p>平台结论：{conclusion}</p>}
      {/* Such as where to send the goods. */}
      {resolutionNotes && resolutionNotes !== conclusion && <p>执行说明：{resolutionNotes}</p>}
      {request.logisticsNo && <p>回寄物流：{dotted(request.logisticsCarrier, request.logisticsNo)}</p>}
      {refundAmount !== null && (
        <p>
          确认退款：{formatOrderAmount(refundAmount)}；资金责任：供应方{' '}
          {formatOrderAmount(request.supplierResponsibilityAmount)} / 平台{' '}
          {formatOrderAmount(request.platformResponsibilityAmount)}
        </p>
      )}
    </div>
  );
}
