/*
 * Draws one agreement as a card with its state, its buttons and the binding invitations attached
 * to it. Reading, signing and ending a relation first open the document through
 * `openAgreementPreview`; rejecting and answering an invitation go straight to `center.run`. The
 * cards share the center's `busyMarker`, so one running action disables the reject, termination
 * and invitation buttons on all of them.
 */
import { Check, LoaderCircle, PenLine } from 'lucide-react';
import type { ComponentProps } from 'react';
import { rejectAgreementCenterItem, runBindingInvitationAction } from './centerActions.ts';
import { type AgreementCenterItem, agreementStatusTone, type BindingInvitationAction } from './centerItem.ts';
import type { AgreementCenter } from './useAgreementCenter.ts';

/**
 * The list scrolls to a card by this id, so both must build it here. A record id wins over the
 * code: `requirement-4` gives `agreement-requirement-requirement-4`.
 */
export const anchorOf = (recordId: string, agreementCode: string) =>
  recordId ? `agreement-requirement-${recordId}` : `agreement-code-${agreementCode}`;

interface AgreementCardProps {
  item: AgreementCenterItem;
  isFocused: boolean;
  center: AgreementCenter;
}

/**
 * An `ACTIVE` item that can still be signed shows the signing button in place of the in-force
 * mark. `item` is handed on as it is, not copied, because `aria-busy` compares it with
 * `center.opening` by identity.
 */
export function AgreementCard({ item, isFocused, center }: AgreementCardProps) {
  const { busyMarker, openAgreementPreview } = center;
  const version = item.preview?.templateVersion || item.version;
  // An empty marker means that nothing runs. Without the first check, an item with an empty code
  // would look as if it were being signed.
  const isSigning = busyMarker !== '' && busyMarker === item.agreementCode;
  return (
    <article
      id={anchorOf(item.currentRecordId, item.agreementCode)}
      className={`agreement-card paper-card${isFocused ? ' is-focused' : ''}`}
      aria-label={item.label}
      aria-busy={center.opening === item}
    >
      <header>
        <h3>{item.label}</h3>
        <small>{version ? `版本：${version}` : '当前版本'}</small>
        {item.statusLabel && (
          <span className="agreement-pill" data-tone={agreementStatusTone(item.status)}>
            {item.statusLabel}
          </span>
        )}
      </header>
      <p>{item.note || item.preview?.displaySections?.[0]?.body || '请先查看协议正文。'}</p>
      {item.dependencyBlockedReason && <p className="agreement-blocked">{item.dependencyBlockedReason}</p>}

      <div className="agreement-buttons">
        <CardButton onClick={() => openAgreementPreview(item, 'reading')}>查看正文</CardButton>
        {item.canSign && (
          <CardButton
            look="is-primary"
            busyText={isSigning && '处理中...'}
            onClick={() => openAgreementPreview(item, 'signing')}
          >
            <PenLine size={15} aria-hidden />
            {item.signActionLabel || '查看并签署'}
          </CardButton>
        )}
        {!item.canSign && item.status === 'ACTIVE' && (
          <span className="agreement-in-force">
            <Check size={15} aria-hidden />
            已生效
          </span>
        )}
        {item.canReject && (
          <CardButton disabled={busyMarker !== ''} onClick={() => center.run(rejectAgreementCenterItem(item))}>
            不同意
          </CardButton>
        )}
        {item.canRequestTermination && (
          <CardButton
            look="is-danger"
            disabled={busyMarker !== ''}
            onClick={() => openAgreementPreview(item, 'termination')}
          >
            申请解除关系
          </CardButton>
        )}
      </div>

      {item.bindingInvitationActions.map((invitation) => (
        <InvitationRow key={invitation.id} invitation={invitation} center={center} />
      ))}
    </article>
  );
}

/**
 * `when` names the invitation's flag that offers the step, so an invitation can show several of
 * these buttons or none. `as const` keeps the names literal, as indexing the invitation by them
 * requires.
 */
const STEPS = [
  { step: 'accept', when: 'canAccept', label: '确认合作', busyText: '确认中...', look: 'is-primary' },
  { step: 'formal-sign', when: 'canFormalSign', label: '签署三方协议', busyText: '签署中...', look: 'is-primary' },
  { step: 'reject', when: 'canReject', label: '拒绝', busyText: '处理中...', look: '' },
] as const;

function InvitationRow({ invitation, center }: { invitation: BindingInvitationAction; center: AgreementCenter }) {
  return (
    <div className="agreement-invitation">
      <strong>
        {invitation.principalName || '主理人'} / {invitation.partnerName || '协作对象'}
      </strong>
      <span className="agreement-pill">{invitation.statusLabel || '待处理'}</span>
      <div className="agreement-buttons">
        {STEPS.filter(({ when }) => invitation[when]).map(({ step, label, busyText, look }) => {
          // Built at each render just to compare its marker, so building an action must not send
          // anything; that is left to `center.run`. While `formal-sign` runs, its own button shows
          // the busy words and the others are merely disabled.
          const action = runBindingInvitationAction(invitation, step);
          return (
            <CardButton
              key={step}
              look={look}
              busyText={center.busyMarker === action.marker && busyText}
              disabled={center.busyMarker !== ''}
              onClick={() => center.run(action)}
            >
              {label}
            </CardButton>
          );
        })}
      </div>
    </div>
  );
}

interface CardButtonProps extends Pick<ComponentProps<'button'>, 'onClick' | 'disabled' | 'children'> {
  look?: string;
  /** Its words while its action runs. */
  busyText?: string | false;
}

/**
 * A busy text disables the button by itself and replaces the children, icon included, with the
 * spinner and the words.
 */
function CardButton({ look = '', busyText, disabled, onClick, children }: CardButtonProps) {
  return (
    <button type="button" className={`paper-button ${look}`} disabled={disabled || Boolean(busyText)} onClick={onClick}>
      {busyText && <LoaderCircle className="agreement-spinner" size={15} aria-hidden />}
      {busyText || children}
    </button>
  );
}
