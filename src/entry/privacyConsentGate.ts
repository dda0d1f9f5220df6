import type { BaseLegalDocuments } from '#data/legal/baseLegalDocuments.ts';
import { type LegalDocument, legalLines } from '#data/legal/legalDocument.ts';
import { ACCEPTED, consentKey } from '#data/legal/privacyConsent.ts';
import legalStyles from '#ui/dialogs/legalText.css?inline';
import { SITE_OPERATOR_INFO } from '#ui/siteOperator.ts';
import { button, openEntryPage, textElement } from './entryPage.ts';

export interface PrivacyConsentGateOptions {
  readonly root: HTMLElement;
  readonly documents: BaseLegalDocuments;
  /** Read anew at each use, as a browser may refuse even to hand its storage out. */
  readonly storage: Pick<Storage, 'getItem' | 'setItem'>;
  readonly start: () => Promise<void>;
}

/** Nothing of the application is loaded before the current privacy policy has been accepted on this device. */
export function PrivacyConsentGate(options: PrivacyConsentGateOptions): Promise<void> | undefined {
  const { root, documents, start } = options;
  const { A01_USER_SERVICE: agreement, A02_PRIVACY_POLICY: policy } = documents;
  const key = consentKey(policy.version);

  if (isAccepted()) return start();
  const page = openEntryPage(root, legalStyles);
  let backWatcher: CloseWatcher | undefined;
  showWelcome();

  function isAccepted(): boolean {
    try {
      return options.storage.getItem(key) === ACCEPTED;
    } catch {
      return false;
    }
  }

  function accept() {
    try {
      options.storage.setItem(key, ACCEPTED);
    } catch {
      // The consent holds for this visit; the next start asks again.
    }
    page.close();
    return start();
  }

  function showWelcome() {
    backWatcher?.destroy();
    page.show(
      '欢迎使用QuenloTavrin',
      textElement(
        'p',
        `使用前，请阅读隐私政策，了解${SITE_OPERATOR_INFO.companyName}如何处理信息，以及您查询、更正、删除信息和注销账号的方式。`,
      ),
      textElement(
        'p',
        '浏览内容时，我们处理必要的网络与安全日志；账号、预订、支付等功能按您实际使用的服务处理相应信息。非必要信息可拒绝提供，敏感信息和设备权限将在需要时另行告知并征求同意。',
      ),
      button('隐私政策', () => showDocument(policy), 'link'),
      button('用户服务协议', () => showDocument(agreement), 'link'),
      button('同意隐私政策并继续', accept, 'primary'),
      button('暂不同意', showDeclined),
    );
  }

  function showDocument({ displayTitle, displaySections }: LegalDocument) {
    page.show(
      displayTitle,
      button('返回', showWelcome),
      ...displaySections.flatMap(({ title, body }) => [textElement('h2', title), legalText(body)]),
      button('返回', showWelcome),
    );
    // A phone's browser asks this before its back button leaves the site.
    if (!window.CloseWatcher) return;
    backWatcher = new CloseWatcher();
    backWatcher.onclose = showWelcome;
  }

  function showDeclined() {
    page.show(
      '尚未开始使用',
      textElement('p', '应用尚未连接平台服务。您可以关闭应用，或返回阅读隐私政策后再决定。'),
      button('返回阅读', showWelcome),
    );
  }
}

/** As `LegalText` shows it within the application. */
function legalText(body: string): HTMLElement {
  const text = document.createElement('p');
  const lines = legalLines(body).map(({ words, isStrong, mark }) => {
    const line = textElement(isStrong ? 'strong' : 'span', words);
    line.className = 'legal-line';
    line.dataset.mark = mark;
    return line;
  });
  text.append(...lines);
  return text;
}
