import { outsideAddress } from '#core/address.ts';
import { setting } from '#platform/buildSettings.ts';
import type { Shipment, TrackingMap } from '#records/order/shipment.ts';

/** The address as it may be embedded: a map page of the one tracking service that the deployment names. */
export function isSafeTrackingMapUrl(text: string): string | null {
  const address = outsideAddress(text, 'about:blank');
  if (!address) return null;
  const { protocol, hostname, username, password, port, pathname } = new URL(address);
  const isService = protocol === 'https:' && hostname === setting('TRACKING_MAP_HOST').trim().toLowerCase();
  return isService && !username && !password && !port && /^\/tools\/map\/[\w.,-]+\/?$/.test(pathname) ? address : null;
}

/** A map that was made before the number or the courier was corrected shows another parcel. */
export function trackingMapOf({ trackingMap: map, trackingNo, carrier }: Shipment): TrackingMap | null {
  if (map?.trackingNo !== trackingNo || map.carrier !== carrier) return null;
  const url = isSafeTrackingMapUrl(map.url);
  return url ? { ...map, url } : null;
}
