import { amountOf } from '#core/money.ts';
import { isRecord, listOf, recordOf, textOf } from '#core/serverValues.ts';

interface TrackingEvent {
  id: string;
  eventAt: string;
  eventLabel: string;
  description: string;
}

/** A page of the courier-tracking service, and the package that it was made for. */
export interface TrackingMap {
  url: string;
  trackingNo: string;
  carrier: string;
  arrivalTime: string;
  updatedAt: string;
}

/** One package, or one batch of a service. */
export interface Shipment {
  id: string;
  packageLabel: string;
  carrier: string;
  trackingNo: string;
  status: string;
  statusLabel: string;
  shipmentScope: string;
  exceptionCode: string;
  itemSummary: string;
  /** How many pieces its seller has put into it; 0 where that isn't told. */
  itemCount: number;
  estimatedDeliveryAt: string;
  correctedAt: string;
  events: TrackingEvent[];
  /** The last live query failed: this is the stored record. */
  hasTrackingError: boolean;
  trackingMap: TrackingMap | null;
  /** Why the map could not be refreshed. */
  mapError: { message: string } | null;
}

function readEvent(sent: unknown, index: number): TrackingEvent {
  const { id, eventAt, eventLabel, description } = recordOf(sent);
  return {
    id: textOf(id) || `event-${index}`,
    eventAt: textOf(eventAt),
    eventLabel: textOf(eventLabel),
    description: textOf(description),
  };
}

export function readShipment(value: unknown, index: number): Shipment {
  const sent = recordOf(value);
  const { trackingError, trackingMap: map, mapCarrier, mapError } = recordOf(sent.metadata);
  return {
    id: textOf(sent.id) || `shipment-${index}`,
    packageLabel: textOf(sent.packageLabel),
    carrier: textOf(sent.carrier),
    trackingNo: textOf(sent.trackingNo),
    status: textOf(sent.status),
    statusLabel: textOf(sent.statusLabel),
    shipmentScope: textOf(sent.shipmentScope),
    exceptionCode: textOf(sent.exceptionCode || ''),
    itemSummary: textOf(sent.itemSummary),
    itemCount: listOf(sent.itemSnapshot).reduce<number>(
      (sum, item) => sum + (amountOf(recordOf(item).quantity) ?? 0),
      0,
    ),
    estimatedDeliveryAt: textOf(sent.estimatedDeliveryAt),
    correctedAt: textOf(sent.correctedAt),
    events: listOf(sent.events).map(readEvent),
    hasTrackingError: Boolean(trackingError),
    trackingMap: isRecord(map)
      ? {
          url: textOf(map.url),
          trackingNo: textOf(map.trackingNo),
          carrier: textOf(mapCarrier),
          arrivalTime: textOf(map.arrivalTime),
          updatedAt: textOf(map.updatedAt),
        }
      : null,
    mapError: mapError ? { message: textOf(recordOf(mapError).message) } : null,
  };
}
