import { setting } from '../../platform/buildSettings.ts';

/** False for the pictures of the service that fills demonstration data: no picture is better than a stranger's. */
export function isUsableImage(address: string | null | undefined): address is string {
  const host = setting('PLACEHOLDER_IMAGE_HOST').trim().toLowerCase();
  const text = address?.trim().toLowerCase() ?? '';
  return text !== '' && (host === '' || !text.includes(host));
}
