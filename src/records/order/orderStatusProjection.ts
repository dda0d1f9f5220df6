/*
 * Condenses an order and the records around it into one view: four status axes, the axis to
 * stress, a notice and flags for what may be done next. projectOrderStatus first settles which
 * source counts for each record, then has one helper build each axis, and at last derives the
 * flags from the finished axes rather than from the raw records. Everything is computed from the
 * input, with no state kept between calls. Statuses are looked up in the tables of
 * statusLabels.ts, and one that a table lacks still gives an axis.
 */
import { orderTypeOf } from '#core/orders/orderTypes.ts';
import { codeOf } from '#core/serverValues.ts';
import { ACTIVE_AFTER_SALES_STATUSES, type AfterSalesRequest } from './afterSales.ts';
import { afterSalesKindOf } from './afterSalesKinds.ts';
import type { Order, Settlement, TravelWorkflowSummary } from './order.ts';
import type { Shipment } from './shipment.ts';
import {
  AFTER_SALES_AXIS_LABELS,
  BOOKING_STATUS_LABELS,
  DELIVERY_LABELS,
  FULFILLMENT_AXIS_LABELS,
  FUND_STATUS_LABELS,
  type StatusLabel,
  type StatusTone,
  TRANSACTION_AXIS_LABELS,
  TRAVEL_TRANSACTION_AXIS_LABELS,
  WORKFLOW_STAGE_TONES,
} from './statusLabels.ts';

/**
 * The keys double as the type of StatusAxis.key, so a new axis needs its name here first.
 */
const AXIS_NAMES = { transaction: '交易', fulfillment: '履约', fund: '资金', afterSales: '售后' };

export interface StatusAxis {
  key: keyof typeof AXIS_NAMES;
  label: string;
  /** Never empty. */
  code: string;
  valueLabel: string;
  tone: StatusTone;
}

/**
 * The part of a booking that is read here. Its codes may come in any case, since they go through
 * codeOf before they are compared.
 */
interface TravelBooking {
  status?: string;
  statusLabel?: string;
  workflowSummary?: TravelWorkflowSummary | null;
  order?: { orderType?: string } | null;
}

/** What is given beside the order counts before what the order says of it. */
export interface OrderStatusInput {
  order?: Order | null;
  booking?: TravelBooking | null;
  settlement?: Settlement | null;
  afterSales?: AfterSalesRequest | null;
  workflowSummary?: TravelWorkflowSummary | null;
  audience?: 'buyer' | 'hq';
  /**
   * Leaves the fund out of the axes list; the fund is still projected and can still be the primary
   * axis.
   */
  reviewMode?: boolean;
}

export type OrderStatusProjection = ReturnType<typeof projectOrderStatus>;

/**
 * An empty code becomes UNKNOWN here, which is why later checks can compare codes without testing
 * for an empty one.
 */
function axis(key: StatusAxis['key'], code: string, [valueLabel, tone]: StatusLabel): StatusAxis {
  return { key, label: AXIS_NAMES[key], code: code || 'UNKNOWN', valueLabel, tone };
}

/** A status that the table doesn't know is shown as it came. */
function orderStatusAxis(key: StatusAxis['key'], labels: typeof FUND_STATUS_LABELS, order?: Order | null) {
  // Without an order the status is empty, so the axis reads UNKNOWN with "--" in a neutral tone.
  const status = order?.status ?? '';
  return axis(key, status, labels[status] ?? [order?.statusAsSent || '--', 'neutral']);
}

/** The server's own words come before the table's. */
function wordedAxis(key: StatusAxis['key'], labels: typeof FUND_STATUS_LABELS, status: string, words: string) {
  const [label, tone] = labels[status] ?? [status, 'neutral'];
  return axis(key, status, [words || label, tone]);
}

/**
 * The workflow's stage gives the code when there is one, otherwise the booking's status does.
 * Words and tone are chosen separately: with the stage SETTLED, no words from the server and a
 * CHECKED_IN booking, the axis has the code SETTLED and a green tone but reads 履约中.
 */
function projectTravelAxis(workflow: TravelWorkflowSummary | null, booking?: TravelBooking | null): StatusAxis {
  const stage = workflow?.stage ?? '';
  const bookingStatus = codeOf(booking?.status);
  const [label, tone] = BOOKING_STATUS_LABELS[bookingStatus] ?? [booking?.status || '--', 'neutral'];
  const words = workflow?.label || booking?.statusLabel || label;
  return axis('fulfillment', stage || bookingStatus, [words, WORKFLOW_STAGE_TONES[stage] ?? tone]);
}

/**
 * Sums up all parcels of the order in one code; parcels of another scope, such as an exchange,
 * don't count. One parcel in trouble outweighs the rest, so that test comes first.
 */
function deliveryCodeOf(shipments: Shipment[]): keyof typeof DELIVERY_LABELS {
  const packages = shipments.filter(({ shipmentScope }) => shipmentScope === 'ORDER_FULFILLMENT');
  const isInTrouble = ({ exceptionCode, status }: Shipment) =>
    exceptionCode !== '' || ['EXCEPTION', 'RETURNING', 'RETURNED'].includes(status);
  if (packages.some(isInTrouble)) return 'LOGISTICS_EXCEPTION';
  // This also holds for an empty list, so goods under way without any parcel are awaiting pickup.
  // It has to come before the DELIVERED test, which an empty list would pass as well.
  if (packages.every(({ status }) => status === 'CREATED')) return 'AWAITING_PICKUP';
  return packages.every(({ status }) => status === 'DELIVERED') ? 'AWAITING_BUYER_CONFIRMATION' : 'IN_TRANSIT';
}

function projectFulfillmentAxis(orderType: string, order?: Order | null): StatusAxis {
  const { isGoods, isPublished } = orderTypeOf(orderType);
  // Parcels are consulted only for published goods that are under way. Services, older kinds and
  // other statuses go by the order's own status, and a missing order ends here too.
  if (order?.status !== 'SHIPPING' || !isGoods || !isPublished) {
    return orderStatusAxis('fulfillment', FULFILLMENT_AXIS_LABELS, order);
  }
  const code = deliveryCodeOf(order.shipments);
  return axis('fulfillment', code, DELIVERY_LABELS[code]);
}

function projectFundAxis(settlement: Settlement | null, isTravel: boolean): StatusAxis {
  // No settlement and a settlement without a status are told alike, with the code UNSETTLED; only
  // the words differ for travel.
  if (!settlement?.status) return axis('fund', 'UNSETTLED', [isTravel ? '未冻结' : '未入账', 'neutral']);
  return wordedAxis('fund', FUND_STATUS_LABELS, settlement.status, settlement.statusLabel);
}

function describeCompletion({ requestType, refundAmountText }: AfterSalesRequest): string {
  // The amount's clause disappears together with an empty amount text, leaving just 退款已完成。
  if (requestType === 'REFUND_ONLY') return `退款已完成${refundAmountText && `，退款金额 ¥${refundAmountText}`}。`;
  return requestType === 'RETURN_REFUND' ? '退货退款已完成。' : '售后已完成。';
}

/**
 * Tells a buyer where the request stands. Notes written by a person replace the stock sentence,
 * and each status looks only at the notes of whoever decides at that point: the platform's for
 * REJECTED, the supplier's for SUPPLIER_REJECTED.
 */
function describeAfterSales(request: AfterSalesRequest): string {
  const { status, requestType, adminNotes, supplierNotes, resolutionNotes } = request;
  const sentences: Record<string, string> = {
    PENDING_SUPPLIER: '售后已提交，当前等待商家先处理。',
    PENDING_REVIEW: '售后已提交，当前等待商家先处理。',
    PENDING_PLATFORM: adminNotes || '平台处理中，请等待结果。',
    SUPPLIER_REJECTED: supplierNotes || '商家未同意，当前可申请平台介入。',
    APPROVED: resolutionNotes || `售后已通过，正在${afterSalesKindOf(requestType).sentAgain?.word ?? '退款'}处理。`,
    BUYER_SHIP_BACK: resolutionNotes || '售后已通过，请寄回商品。',
    COMPLETED: resolutionNotes || describeCompletion(request),
    REJECTED: adminNotes || '平台未同意本次售后申请。',
  };
  // Statuses without a sentence, such as CLOSED, take the first notes that aren't empty.
  return sentences[status] ?? (resolutionNotes || supplierNotes || adminNotes || '售后处理中。');
}

function projectAfterSalesAxis(request: AfterSalesRequest | null): StatusAxis & { active: boolean; detail: string } {
  // No request gives the code NONE and is inactive, so it never blocks a new request.
  if (!request?.status)
    return { ...wordedAxis('afterSales', AFTER_SALES_AXIS_LABELS, 'NONE', ''), active: false, detail: '' };
  return {
    ...wordedAxis('afterSales', AFTER_SALES_AXIS_LABELS, request.status, request.statusLabel),
    active: ACTIVE_AFTER_SALES_STATUSES.includes(request.status),
    detail: describeAfterSales(request),
  };
}

/** An order on four independent axes: the trade, its fulfilment, its money and its after-sales case. */
export function projectOrderStatus(input: OrderStatusInput = {}) {
  const { order, booking, audience = 'buyer', reviewMode = false } = input;
  // The order's own type wins, and an empty one falls through to the booking's, so a booking can
  // be projected without its order.
  const orderType = order?.orderType || order?.type || codeOf(booking?.order?.orderType);
  // Null falls through just as undefined does: passing null for the summary, settlement or request
  // doesn't hide the one that the order carries.
  const workflowSummary = input.workflowSummary ?? booking?.workflowSummary ?? order?.travelWorkflowSummary ?? null;
  const settlement = input.settlement ?? order?.settlement ?? null;
  const { isTravel, isService } = orderTypeOf(orderType);

  const transactionLabels = isTravel ? TRAVEL_TRANSACTION_AXIS_LABELS : TRANSACTION_AXIS_LABELS;
  const transaction = orderStatusAxis('transaction', transactionLabels, order);
  const fulfillment = isTravel ? projectTravelAxis(workflowSummary, booking) : projectFulfillmentAxis(orderType, order);
  const fund = projectFundAxis(settlement, isTravel);
  const afterSales = projectAfterSalesAxis(input.afterSales ?? order?.latestAfterSales ?? null);

  const issues = settlement?.integrityIssues ?? [];
  // A missing settlement status has already become UNSETTLED, so an order that isn't settled yet
  // raises no issue here.
  const hasFundIntegrityIssue = issues.length > 0 || fund.code === 'UNKNOWN';
  const usualAxis = isTravel ? fulfillment : transaction;

  const stage = workflowSummary?.stage ?? '';
  const status = transaction.code;
  const bookingStatus = codeOf(booking?.status);
  // One active request blocks all four ways of asking for another.
  const mayAsk = !afterSales.active;
  // A travel booking can be disputed while it is confirmed or checked in on a paid order, or once
  // completed as long as the money is still frozen. A DELIVERED order whose fund is SETTLED is
  // past that.
  const isBookingDisputable =
    (status === 'TO_SHIP' && ['CONFIRMED', 'CHECKED_IN'].includes(bookingStatus)) ||
    (status === 'DELIVERED' && fund.code === 'FROZEN' && bookingStatus === 'COMPLETED');

  // A fund issue overrides three things at once: it takes the primary axis, its first message
  // replaces the workflow's hint, and it shows the headline even to a buyer whose order is in a
  // closing stage.
  return {
    orderType,
    workflowSummary,
    transaction,
    fulfillment,
    fund,
    afterSales,
    axes: reviewMode ? [transaction, fulfillment, afterSales] : [transaction, fulfillment, fund, afterSales],
    primaryAxis: hasFundIntegrityIssue ? fund : usualAxis,
    workflowNotice: issues[0] || workflowSummary?.actionHint || '',
    flags: {
      hasFundIntegrityIssue,
      hasActiveAfterSales: afterSales.active,
      canManagerConfirmContact: isTravel && stage === 'PENDING_CONTACT_CONFIRMATION',
      canManagerCompleteFulfillment: isTravel && ['READY_FOR_FULFILLMENT', 'IN_FULFILLMENT'].includes(stage),
      canRequestStandardAfterSales: mayAsk && !isTravel && ['SHIPPING', 'DELIVERED'].includes(status),
      canRequestPhase1ServiceAfterSales:
        mayAsk && isService && ['TO_SHIP', 'SHIPPING', 'DELIVERED'].includes(status) && fund.code !== 'SETTLED',
      canRequestTravelRouteAfterSales: mayAsk && orderType === 'TRAVEL_ROUTE' && isBookingDisputable,
      canRequestTravelHabitatAfterSales: mayAsk && orderType === 'TRAVEL_HABITAT' && isBookingDisputable,
      showBuyerWorkflowHeadline:
        hasFundIntegrityIssue || audience !== 'buyer' || !['OBSERVATION_PERIOD', 'SETTLED'].includes(stage),
    },
  };
}
