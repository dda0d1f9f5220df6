/*
 * Takes a person's way through the consent gate, from the welcome over the documents and the
 * refusal to the start. `openGate` mounts the gate on the fresh `root` of each test with a mocked
 * `start`, whose calls tell whether the person was let in. Buttons are found by their names and
 * the current step by its level 1 heading, so the tests hold to what a reader perceives.
 */
import { screen } from '@testing-library/dom';
import userEvent from '@testing-library/user-event';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { baseLegalDocuments } from '#data/legal/baseLegalDocuments.ts';
import { SITE_OPERATOR_INFO } from '#ui/siteOperator.ts';
import { PrivacyConsentGate } from './privacyConsentGate.ts';

/**
 * Spelled out, not built with `consentKey`, so that a change of the policy's version or of the
 * key's form shows up here.
 */
const KEY = 'brisel.android.privacy.1.5.0';
const documents = baseLegalDocuments(SITE_OPERATOR_INFO);
/**
 * A document has its '返回' button both above and below the text, so the first match is taken.
 */
const press = (name: string) => userEvent.click(screen.getAllByRole('button', { name })[0] ?? document.body);
const title = () => screen.getByRole('heading', { level: 1 });

let root: HTMLElement;
const openGate = (storage: () => Pick<Storage, 'getItem' | 'setItem'> = () => localStorage) => {
  const start = vi.fn(async () => {});
  const returned = PrivacyConsentGate({
    root,
    documents,
    // The gate reads this inside its `try` blocks. A plain property would call `storage()` while
    // the options are being built, and a refusal would be thrown before the gate could catch it.
    get storage() {
      return storage();
    },
    start,
  });
  return { start, returned };
};

beforeEach(() => {
  document.head.replaceChildren();
  root = document.createElement('div');
  document.body.replaceChildren(root);
});

describe('PrivacyConsentGate', () => {
  it('starts the application only after the consent, and leaves nothing of itself behind', async () => {
    const { start, returned } = openGate();
    expect(returned).toBeUndefined();
    expect(title()).toHaveFocus();
    expect(start).not.toHaveBeenCalled();

    await press('同意隐私政策并继续');
    expect(start).toHaveBeenCalledOnce();
    expect(localStorage.getItem(KEY)).toBe('accepted');
    expect(root).toBeEmptyDOMElement();
    // The sheet belongs to the document, not to `root`, so emptying the root alone would leave its
    // rules in force over the application.
    expect(document.adoptedStyleSheets).toEqual([]);
  });

  it('starts at once when the current policy was accepted before', async () => {
    localStorage.setItem(KEY, 'accepted');
    const { start, returned } = openGate();
    expect(start).toHaveBeenCalledOnce();
    expect(root).toBeEmptyDOMElement();
    await returned;
  });

  // Neither an older version's key nor another value under the current key counts as consent.
  it.each([
    ['brisel.android.privacy.1.4.0', 'accepted'],
    [KEY, 'true'],
  ])('asks again when %s holds "%s"', (key, value) => {
    localStorage.setItem(key, value);
    expect(openGate().start).not.toHaveBeenCalled();
    expect(title()).toHaveTextContent('欢迎使用QuenloTavrin');
  });

  it('lets a person read both documents, decline, and still accept', async () => {
    const { start } = openGate();
    for (const { displayTitle, displaySections } of [documents.A01_USER_SERVICE, documents.A02_PRIVACY_POLICY]) {
      // The link's label is the document's title without the name in it, whereas the heading
      // checked next bears the title in full.
      await press(displayTitle.replace('QuenloTavrin', ''));
      expect(title()).toHaveTextContent(displayTitle);
      expect(screen.getAllByRole('heading', { level: 2 }).map((heading) => heading.textContent)).toEqual(
        displaySections.map((section) => section.title),
      );
      expect(root).not.toHaveTextContent('**');
      await press('返回');
      expect(title()).toHaveTextContent('欢迎使用QuenloTavrin');
      expect(title()).toHaveFocus();
    }
    await press('暂不同意');
    expect(title()).toHaveTextContent('尚未开始使用');
    expect(start).not.toHaveBeenCalled();
    await press('返回阅读');
    await press('同意隐私政策并继续');
    expect(start).toHaveBeenCalledOnce();
  });

  it("comes back from a document by the back button of a phone's browser", async () => {
    const watchers: Watcher[] = [];
    class Watcher {
      onclose?: () => void;
      constructor() {
        watchers.push(this);
      }
      /**
       * `showWelcome` destroys the last watcher on its way back, so the stub must have this
       * method.
       */
      destroy() {}
    }
    vi.stubGlobal('CloseWatcher', Watcher);
    openGate();
    // The welcome creates no watcher; one appears only when a document opens.
    expect(watchers).toEqual([]);
    await press('隐私政策');
    watchers[0]?.onclose?.();
    expect(title()).toHaveTextContent('欢迎使用QuenloTavrin');
  });

  it('lets a person in when the browser refuses its storage', async () => {
    // Throws at reading and at writing alike: the first counts as no consent, the second is
    // swallowed, and `start` still runs.
    const { start } = openGate(() => {
      throw new DOMException('The operation is insecure.', 'SecurityError');
    });
    await press('同意隐私政策并继续');
    expect(start).toHaveBeenCalledOnce();
  });
});
