/*
 * Shows the waiting documents as a modal sheet, with the ticks they need and one button that signs
 * them. The list comes in through pending and the ticks are held by the caller; each change goes
 * up as a complete Ticks object and returns as a prop. useAgreementSheet keeps what belongs to the
 * sheet itself: the document being opened or read, the signing and its error. While the list is
 * being verified or signatures are under way, both buttons are locked and an earlier error is
 * hidden.
 */
import { Check, ChevronRight, LoaderCircle, Stamp } from 'lucide-react';
import { useId } from 'react';
import type { AgreementRequirement } from '#core/agreements/agreementRequirements.ts';
import { AgreementDialog } from '#ui/dialogs/AgreementDialog.tsx';
import { useDialog } from '#ui/dialogs/useDialog.ts';
import './agreementSheet.css';
import { bringIntoView } from '#access/bringIntoView.ts';
import { needsSeparateConsent, requirementContextLabel, sheetWords } from './signingRules.ts';
import { useAgreementSheet } from './useAgreementSheet.ts';
import type { PendingRequirements } from './usePendingRequirements.ts';

/**
 * Both fields are always present, even when only the main tick is asked for; an unasked separate
 * tick stays false and blocks nothing.
 */
export interface Ticks {
  main: boolean;
  /** The consent to sensitive data, which the main tick doesn't cover. */
  separate: boolean;
}

export interface AgreementSheetProps {
  /**
   * Picks the side from which a relation is worded: the same document names the other party to
   * each of its two signers.
   */
  userId: string;
  pending: PendingRequirements;
  /**
   * Controlled from outside, so the caller can clear them when the list of documents changes while
   * the sheet is open.
   */
  ticks: Ticks;
  onTick: (ticks: Ticks) => void;
  onSetAside: () => void;
}

/**
 * Typed over the keys of Ticks, so a new kind of tick doesn't compile until it has a label.
 */
const TICK_LABELS: Record<keyof Ticks, string> = {
  main: '我已逐份查看并同意上述正式协议，确认由本人作出本次签署。',
  separate:
    '我单独同意平台按本次列明的专项授权处理自然人付款和涉税所需信息，并加密处理本人借记卡号；平台不索取银行卡密码、短信验证码或网银 UKey。易宝付款到支付宝仅作为未启用的备用能力保留。',
};

/** The documents that wait for the user: each to be read, all to be signed in one step. */
export function AgreementSheet({ userId, pending, ticks, onTick, onSetAside }: AgreementSheetProps) {
  const sheet = useAgreementSheet(userId, pending);
  const dialog = useDialog('agreementGate');
  // Ties the dialog's accessible name to the heading, and so to whatever title sheetWords chooses.
  const titleId = useId();
  const { requirements, isVerifying } = pending;
  // Verifying counts as busy too, so nobody signs or sets aside a list that is just being read
  // again.
  const isBusy = isVerifying || sheet.isSigning;

  const { title, lead, notices } = sheetWords(requirements, userId);
  // One document that needs separate consent is enough to add the second tick for the whole sheet:
  // five documents with one such among them give two checkboxes, not five.
  const neededTicks: (keyof Ticks)[] = requirements.some(needsSeparateConsent) ? ['main', 'separate'] : ['main'];
  // Looks only at the ticks asked for. With main ticked and separate not, it is true for ['main',
  // 'separate'] and false for ['main'].
  const lacksTick = neededTicks.some((tick) => !ticks[tick]);

  return (
    <div className="agreement-gate">
      <div className="agreement-gate-backdrop">
        <div
          ref={dialog}
          role="dialog"
          aria-modal="true"
          aria-labelledby={titleId}
          className="agreement-gate-sheet"
          data-overlay-panel
        >
          <div className="agreement-gate-head">
            <Stamp aria-hidden="true" size={28} />
            <h2 id={titleId}>{title}</h2>
          </div>
          <p className="agreement-gate-lead">{lead}</p>

          {notices.map((notice, index) => (
            <div key={index} className="agreement-gate-invitation">
              <strong>{notice.title}</strong>
              <p>{notice.detail}</p>
            </div>
          ))}

          <ul>
            {requirements.map((requirement) => (
              <DocumentRow
                key={requirement.id}
                requirement={requirement}
                isOpening={sheet.openingId === requirement.id}
                onOpen={() => sheet.readDocument(requirement)}
              />
            ))}
          </ul>
          {neededTicks.map((tick) => (
            <label key={tick}>
              <input
                type="checkbox"
                checked={ticks[tick]}
                onChange={(event) => onTick({ ...ticks, [tick]: event.target.checked })}
              />
              <span>{TICK_LABELS[tick]}</span>
            </label>
          ))}

          {sheet.error && !isBusy && (
            <p ref={bringIntoView} role="alert">
              {sheet.error}
            </p>
          )}
          <button
            type="button"
            className="agreement-gate-sign"
            disabled={isBusy || lacksTick}
            onClick={sheet.signPendingRequirements}
          >
            {isBusy ? <Loader /> : <Check aria-hidden="true" size={18} />}
            {isVerifying ? '正在核验…' : sheet.isSigning ? '正在签署…' : '确认签署'}
          </button>
          <button
            type="button"
            className="agreement-gate-set-aside"
            disabled={isBusy}
            onClick={onSetAside}
            data-native-dismiss
          >
            暂不签署，仅作为普通用户浏览
          </button>
          <p className="agreement-gate-note">
            暂不签署不会生成同意或签署记录；普通浏览、设置和退出可继续。相关经营、收款或身份关系功能会在需要该协议时单独提示并阻止提交。
          </p>
        </div>
      </div>
      <AgreementDialog
        open={sheet.openDocument !== null}
        agreement={sheet.openDocument?.agreement}
        contextNotice={sheet.openDocument?.contextNotice}
        eyebrow="补充确认协议正文"
        onClose={sheet.closeDocument}
      />
    </div>
  );
}

const Loader = () => <LoaderCircle aria-hidden="true" size={18} className="agreement-gate-loader" />;

interface DocumentRowProps {
  requirement: AgreementRequirement;
  /**
   * True for the one row whose id equals the sheet's openingId, so a single row shows the loader.
   */
  isOpening: boolean;
  onOpen: () => void;
}

/**
 * A document without a label goes by its code. While it opens, the row reports itself busy but
 * isn't disabled.
 */
function DocumentRow({ requirement, isOpening, onOpen }: DocumentRowProps) {
  const { label, agreementCode, agreementVersion, contextType } = requirement;
  return (
    <li>
      <button type="button" aria-busy={isOpening} onClick={onOpen}>
        <strong>{label || agreementCode}</strong>
        <small>{`版本 ${agreementVersion} · ${requirementContextLabel(contextType)} · 点击查看正文`}</small>
        {isOpening ? <Loader /> : <ChevronRight aria-hidden="true" size={18} />}
      </button>
    </li>
  );
}
