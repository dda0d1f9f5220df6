/*
 * Pins down which addresses may be embedded as tracking maps, and that a map is dropped once the
 * shipment's number or courier differs from its own.
 */
import { expect, test } from 'vitest';
import { readShipment } from '#records/order/shipment.ts';
import { buildWith } from '#testing/buildWith.ts';
import { isSafeTrackingMapUrl, trackingMapOf } from './trackingMap.ts';

/**
 * The last path segment holds each kind of character that the pattern allows: letters, digits,
 * underscore, dot, comma and hyphen.
 */
const MAP = 'https://maps.example/tools/map/a_1.2,3-4';

test.each([
  [MAP, true],
  [`${MAP}/?zoom=2#end`, true],
  [`${MAP}/more`, false],
  [`${MAP} b`, false],
  ['http://maps.example/tools/map/a', false],
  ['https://maps.example:8443/tools/map/a', false],
  ['https://user@maps.example/tools/map/a', false],
  ['https://maps.example.evil.example/tools/map/a', false],
  ['//maps.example/tools/map/a', false],
])('%s may be embedded: %s', (url, isSafe) => {
  // Before the build names a host, even MAP must be refused.
  expect(isSafeTrackingMapUrl(url)).toBeNull();
  buildWith({ TRACKING_MAP_HOST: 'maps.example' });
  expect(isSafeTrackingMapUrl(url)).toBe(isSafe ? url : null);
});

test('a map belongs to the number and the courier that it was made for', () => {
  buildWith({ TRACKING_MAP_HOST: 'maps.example' });
  const metadata = { trackingMap: { trackingNo: '1', url: MAP }, mapCarrier: '山海' };
  const urlFor = (carrier: string, trackingNo: string) =>
    trackingMapOf(readShipment({ carrier, trackingNo, metadata }, 0))?.url;
  // Only the first pair matches the map; changing either the number or the courier alone is enough
  // to lose it.
  expect([urlFor('山海', '1'), urlFor('山海', '2'), urlFor('别家', '1')]).toEqual([MAP, undefined, undefined]);
});
