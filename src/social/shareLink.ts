import { setting } from '#platform/buildSettings.ts';
import { isNativePlatform } from '#platform/nativeBridge.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';

/** The page's address for others: inside an app shell the own origin exists on this device only. */
export function publicLink(path: string): string {
  const domain = setting('OFFICIAL_WEB_DOMAIN').trim();
  return (isNativePlatform() && domain ? `https://${domain}` : window.location.origin) + path;
}

interface SharedPage {
  title: string;
  text: string;
  url: string;
}

async function showLink(url: string) {
  const { askText } = await import('#ui/dialogs/askText.tsx');
  await askText('请复制链接', url);
}

/**
 * The system's own way of sharing, else the clipboard, else the link itself. With a `failedMessage`, a share sheet that
 * breaks gives way to the clipboard, and a failure of that is told.
 */
export async function sharePage(
  page: SharedPage,
  copiedMessage: string,
  failedMessage?: string,
  withoutClipboard: (url: string) => unknown = showLink,
): Promise<void> {
  if (navigator.share) {
    try {
      return await navigator.share(page);
    } catch (error) {
      if (!failedMessage || (error as Error | undefined)?.name === 'AbortError') return;
    }
  }
  try {
    if (navigator.clipboard) {
      await navigator.clipboard.writeText(page.url);
      browserFeedback.alert(copiedMessage);
    } else await withoutClipboard(page.url);
  } catch {
    if (failedMessage) browserFeedback.alert(failedMessage);
  }
}
