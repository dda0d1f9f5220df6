/**
 * Stands in every build's page (tools/vite/startFiles.ts), and must do without any other file: a deployment may have
 * removed them since the browser kept the page. After a change, docs/nginx.conf names its new hash.
 */

/** What the build writes into its page. */
export interface StartFiles {
  entry: string;
  /** Local storage holds `value` under `key` once the privacy policy was accepted. */
  consent: { key: string; value: string };
  /** All that every page of the application needs. */
  application: string[];
  /** And those that open at an address; the first that fits counts. */
  pages: [address: string, files: string[]][];
}

const RELOADED_KEY = 'brisel:reloaded-from';

const { entry, consent, application, pages }: StartFiles = JSON.parse(
  document.getElementById('start-files')?.textContent ?? '',
);

/** The files of the start come side by side, not one after another as each names the next. */
function fetchAhead() {
  const [, files = []] = pages.find(([address]) => RegExp(address).test(window.location.pathname)) ?? [];
  for (const file of [...application, ...files]) {
    const kind = file.endsWith('.css') ? { rel: 'preload', as: 'style', crossOrigin: '' } : { rel: 'modulepreload' };
    document.head.append(Object.assign(document.createElement('link'), kind, { href: file }));
  }
}

/** True on the way to another build's page; each build gives way once. */
async function reloadIntoNewBuild(): Promise<boolean> {
  const reply = await fetch(window.location.href, { cache: 'reload' });
  const isSameBuild = (await reply.text()).includes(entry);
  if (!reply.ok || isSameBuild || sessionStorage.getItem(RELOADED_KEY) === entry) return false;
  sessionStorage.setItem(RELOADED_KEY, entry);
  window.location.reload();
  return true;
}

function sayThatNothingOpens() {
  const text = Object.assign(document.createElement('p'), {
    textContent: '暂时没能打开。可能是网络中断，也可能是应用刚刚更新。请检查网络后重新加载。',
  });
  const button = Object.assign(document.createElement('button'), { type: 'button', textContent: '重新加载' });
  button.addEventListener('click', () => window.location.reload());
  const notice = document.createElement('main');
  notice.style.cssText = 'padding: 15vh 24px; color: #f4f0e7; font: 1rem/1.75 system-ui, sans-serif';
  button.style.cssText = 'min-height: 48px; padding: 0 24px; font: inherit';
  notice.append(text, button);
  document.getElementById('root')?.replaceChildren(notice);
}

try {
  if (localStorage.getItem(consent.key) === consent.value) fetchAhead();
} catch {
  // A browser that refuses its storage asks for consent first.
}

// The page names it, too; here it is told whether it came.
import(/* @vite-ignore */ entry).catch(async () => {
  if (!(await reloadIntoNewBuild().catch(() => false))) sayThatNothingOpens();
});
