import type { Shipment } from '#records/order/shipment.ts';

/** The latest package stands first and has the highest number. */
export const packageName = (shipments: readonly Shipment[], index: number): string =>
  shipments[index]?.packageLabel || `第 ${shipments.length - index} 个包裹`;
