import { setting } from '#platform/buildSettings.ts';

/** Whether the address lies on that service's host, or on one below it. */
function isServedBy(service: 'PLACEHOLDER_IMAGE_HOST' | 'STOCK_PHOTO_HOST', address: string): boolean {
  const serviceHost = setting(service).trim().toLowerCase();
  const host = /^(?:https?:)?\/\/([^/:?#]+)/.exec(address.trim().toLowerCase())?.[1] ?? '';
  return serviceHost !== '' && `.${host}`.endsWith(`.${serviceHost}`);
}

/** False for the pictures of the service that fills demonstration data: no picture is better than a stranger's. */
export function isUsableImage(address: string | null | undefined): address is string {
  return Boolean(address?.trim()) && !isServedBy('PLACEHOLDER_IMAGE_HOST', address ?? '');
}

export const withoutPlaceholderImage = (address = ''): string => (isUsableImage(address) ? address.trim() : '');

export const isStockPhoto = (address: string): boolean => isServedBy('STOCK_PHOTO_HOST', address);
