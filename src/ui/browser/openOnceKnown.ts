import { isNativePlatform } from '#platform/nativeBridge.ts';

/**
 * Opens a page whose address is still to be asked for. Call it within the press: Safari blocks a window that opens after
 * an answer, without a word. An app shell opens it in the device's browser, which has nothing to do before.
 */
export async function openOnceKnown(askAddress: () => Promise<string | null>): Promise<void> {
  const opened = isNativePlatform() ? null : window.open('', '_blank');
  if (opened) opened.opener = null;
  const address = await askAddress().catch((error) => {
    opened?.close();
    throw error;
  });
  if (!address) opened?.close();
  else if (opened) opened.location.replace(address);
  else window.open(address, '_blank', 'noopener,noreferrer');
}
