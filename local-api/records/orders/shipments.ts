import type { Fields } from '../../replies.ts';

const STATUS_LABELS = { CREATED: '已登记', IN_TRANSIT: '运输中', DELIVERED: '已签收', EXCEPTION: '物流异常' };

export interface Shipment {
  id: string;
  shipmentScope: 'ORDER_FULFILLMENT' | 'AFTER_SALES_EXCHANGE';
  status: keyof typeof STATUS_LABELS;
  sentAt?: string;
  packageLabel?: string;
  carrier: string;
  trackingNo: string;
  itemSummary?: string;
  /** How many pieces of the order it holds. */
  itemCount?: number;
  estimatedDeliveryAt?: string;
  correctedAt?: string;
  previousTrackingNo?: string;
  correctionReason?: string;
  exceptionCode?: string;
  /** Oldest first. */
  events: { eventAt: string; eventLabel: string; description: string }[];
}

/** The buyer's word stands in for the courier's. */
export function markDelivered(shipment: Shipment, description: string): void {
  if (shipment.status === 'DELIVERED') return;
  shipment.status = 'DELIVERED';
  shipment.exceptionCode = undefined;
  shipment.events.push({ eventAt: new Date().toISOString(), eventLabel: '已签收', description });
}

/** The latest news stands first. No tracking service draws maps for this platform. */
export const shipmentView = (shipment: Shipment): Fields => ({
  ...shipment,
  statusLabel: STATUS_LABELS[shipment.status],
  itemSnapshot: shipment.itemSummary ? [{ summary: shipment.itemSummary, quantity: shipment.itemCount }] : [],
  latestEventLabel: shipment.events.at(-1)?.eventLabel,
  events: shipment.events.map((event, index) => ({ id: `${shipment.id}-${index + 1}`, ...event })).reverse(),
  metadata: {},
});
