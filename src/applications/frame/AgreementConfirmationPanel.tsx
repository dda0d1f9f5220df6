/*
 * Shows the agreements of an application, each with its version, an excerpt, a button for the full
 * text and a box to tick. The ticks, locks and loading state belong to the `agreements` object
 * that the caller passes in; a tick goes back through its `toggle`. The panel itself remembers
 * only which text is open.
 */
import { Check, FileText } from 'lucide-react';
import { useState } from 'react';
import { type AgreementPreview, agreementTemplateVersion } from '#core/agreements/agreementCodes.ts';
import { CheckField } from '#ui/form/fields.tsx';
import { lazyPart } from '#ui/form/lazyPart.tsx';
import { ApplicationSection } from './ApplicationPage.tsx';
import { ReadFailure } from './ReadFailure.tsx';
import './agreementConfirmationPanel.css';
import { type AgreementConfirmationItem, agreementItemExcerpt } from './agreementItems.ts';
import { type AgreementConfirmation, agreementField } from './useAgreementConfirmation.ts';

/**
 * Brought in by a dynamic import, as the dialog is rendered only after somebody opens a text.
 */
const AgreementDialog = lazyPart(() => import('#ui/dialogs/AgreementDialog.tsx'), 'AgreementDialog');

interface AgreementConfirmationPanelProps {
  agreements: AgreementConfirmation;
  title?: string;
  hint?: string;
  /** Over the full text. */
  eyebrow?: string;
  tone?: 'dark' | 'platform';
  /**
   * Reaches the tick boxes only; it is not passed to the buttons that open the full text.
   */
  disabled?: boolean;
}

/**
 * The wording says what a tick means. A locked agreement was signed before and is carried over,
 * one open for signing is signed now, and any other is merely recorded as read. The lock is asked
 * first, since a locked item is also enabled for signing.
 */
function tickText({ label, signingEnabled }: AgreementConfirmationItem, isLocked: boolean): string {
  if (isLocked) return `《${label}》当前版本已真实签署，本次直接沿用，不重复签署`;
  return signingEnabled
    ? `我已完整阅读并同意《${label}》，确认以本人身份提交本次签署`
    : `我已阅读《${label}》公测定稿；本次只记录阅读，不构成签署或生效`;
}

export function AgreementConfirmationPanel({
  agreements: { items, checks, lockedChecks, toggle, isLoading, failure, reload },
  title = '协议签署确认',
  hint,
  eyebrow,
  tone = 'dark',
  disabled = false,
}: AgreementConfirmationPanelProps) {
  // Holds the preview itself and not its code, so an open dialog keeps its text even if the items
  // are read again meanwhile. Null means closed.
  const [opened, setOpened] = useState<AgreementPreview | null>(null);
  return (
    <ApplicationSection title={title} hint={hint}>
      <div className="agreement-items" data-field={agreementField()}>
        {items.map((item) => {
          const { agreementCode: code, label, preview } = item;
          // Both are needed: where signing is not enabled, a lock is ignored and the box stays
          // free to tick.
          const isLocked = item.signingEnabled && lockedChecks[code] === true;
          return (
            <article key={code}>
              <header>
                <h3>{label}</h3>
                <small>版本：{agreementTemplateVersion(preview) || '当前版本'}</small>
                <button type="button" aria-label={`查看正文：${label}`} onClick={() => setOpened(preview)}>
                  <FileText size={16} strokeWidth={1.6} aria-hidden />
                  查看正文
                </button>
              </header>
              <p>{agreementItemExcerpt(item)}</p>
              <footer>
                <CheckField
                  path={agreementField(code)}
                  label={tickText(item, isLocked)}
                  value={checks[code] === true}
                  disabled={disabled || isLocked}
                  onChange={(isTicked) => toggle(code, isTicked)}
                />
                {checks[code] && <Check size={18} aria-hidden />}
              </footer>
            </article>
          );
        })}
        {isLoading && <p role="status">正在读取协议…</p>}
        <ReadFailure what="当前协议版本读取失败" message={failure} retryLabel="重新读取协议" onRetry={reload} />
      </div>
      {opened && (
        <AgreementDialog open agreement={opened} eyebrow={eyebrow} tone={tone} onClose={() => setOpened(null)} />
      )}
    </ApplicationSection>
  );
}
