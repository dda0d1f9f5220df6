import { button, type EntryPage, openEntryPage, textElement } from './entryPage.ts';

/** From here on a person should know that something is under way. */
const SLOW_START_MS = 3000;

/** Loads a unit that draws itself into the root, over any notice; until it has, the page is never left without a word. */
export async function startUnit(
  root: HTMLElement,
  load: () => Promise<unknown>,
  reload = () => window.location.reload(),
): Promise<void> {
  let page: EntryPage | undefined;
  const say = (title: string, text: string) => {
    page ??= openEntryPage(root);
    // The browser remembers that a script could not be had, so only a fresh page can try again.
    page.show(title, textElement('p', text), button('重新加载', reload, 'primary'));
  };

  const slowStart = setTimeout(say, SLOW_START_MS, '正在加载…', '网络有些慢，请稍候。');
  try {
    await load();
  } catch (error) {
    console.error(error);
    say('暂时没能打开', '可能是网络中断，也可能是应用刚刚更新。请检查网络后重新加载。');
  } finally {
    clearTimeout(slowStart);
  }
}
