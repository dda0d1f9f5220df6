/*
 * Lists the supplier's capabilities with their status and lets one at a time be requested from
 * headquarters. Pressing a request button picks a code, which opens the form below the list; the
 * form sends through the shared governance object, whose busy flag also holds back the other form.
 * The code is local to this component, while the typed reason is kept by useTyped and so survives
 * a switch between capabilities.
 */
import { CircleCheck, Clock } from 'lucide-react';
import { useState } from 'react';
import { SUPPLIER_CAPABILITY, supplierCapabilityLabel } from '#core/session/operatingSystem.ts';
import { useTyped } from '#core/session/useTyped.ts';
import { ConsoleButton, ConsoleRow } from '#ui/console/ConsoleControls.tsx';
import { TextAreaField } from '#ui/form/fields.tsx';
import {
  capabilityStatus,
  isGrantedOrPending,
  mayRequest,
  requestCapability,
  type SupplierGovernanceState,
} from './governance.ts';
import type { Governance } from './useGovernance.ts';

/**
 * The rows come from this fixed set, not from the server's list, so a capability never asked for
 * still has a row and a button.
 */
const SUPPLIER_CAPABILITY_CODES = Object.values(SUPPLIER_CAPABILITY);

export function CapabilityRequests({ state, governance }: { state: SupplierGovernanceState; governance: Governance }) {
  // Empty means that no form is open.
  const [code, setCode] = useState('');
  const capabilityOf = (code: string) => state.capabilities.find((capability) => capability.code === code);
  const lastReason = capabilityOf(code)?.reason ?? '';
  // Text is kept per code and starts from the reason given last time. Words added for one
  // capability are there again after a look at another.
  const [reason, setReason, { isSending, send }] = useTyped('capability', lastReason, { about: code });
  const { isBusy } = governance;

  // Expects a trimmed reason. An empty one is refused with a notice before anything is sent.
  async function submitCapabilityRequest(reason: string) {
    if (!reason) return governance.refuse('请填写能力申请说明，说明实际业务、资源与履约基础。');
    const { status } = await send(() =>
      governance.submit({
        send: () => requestCapability(code, reason),
        // Status alone would not do: a colleague's request for the same capability may be pending
        // too. If 有剧场 is waiting and this form sent 有车队, the reasons differ and the request does
        // not count as done.
        isDone: (now) =>
          now.capabilities.some(
            (asked) => asked.code === code && asked.status === 'PENDING' && asked.reason.trim() === reason,
          ),
        subject: supplierCapabilityLabel(code),
        success: '经营能力申请已提交。',
        failure: '经营能力申请提交失败。',
      }),
    );
    // On any other outcome the form stays open with its words, ready for another try.
    if (status === 'done') setCode('');
  }

  return (
    <div className="desk-stack">
      <ul className="desk-capabilities" aria-label="经营能力">
        {SUPPLIER_CAPABILITY_CODES.map((code) => {
          // Undefined for a capability the server does not mention; the status helpers below are
          // called with undefined then.
          const known = capabilityOf(code);
          const { label, tone } = capabilityStatus(known?.status);
          const Icon = known?.status === 'ACTIVE' ? CircleCheck : Clock;
          return (
            <li key={code} className="console-inset">
              <div>
                <strong>{supplierCapabilityLabel(code)}</strong>
                <p className={`is-${tone}`}>{label}</p>
              </div>
              {isGrantedOrPending(known?.status) ? (
                <Icon size={20} className={`is-${tone}`} aria-hidden />
              ) : (
                <ConsoleButton
                  aria-label={`申请${supplierCapabilityLabel(code)}`}
                  disabled={isBusy || !mayRequest(known?.status)}
                  onClick={() => {
                    setCode(code);
                    governance.tell(null);
                  }}
                >
                  申请
                </ConsoleButton>
              )}
            </li>
          );
        })}
      </ul>
      {code && (
        <>
          <TextAreaField
            key={code}
            autoFocus
            label={`申请：${supplierCapabilityLabel(code)}`}
            rows={3}
            maxLength={500}
            placeholder="请说明实际经营内容、资源来源、服务或履约能力。"
            value={reason}
            disabled={isSending}
            onChange={setReason}
          />
          <ConsoleRow>
            <ConsoleButton
              disabled={isSending}
              onClick={() => {
                // Closing alone would keep the typed words for this code and bring them back on
                // reopening, so cancelling first restores the last reason.
                setReason(lastReason);
                setCode('');
              }}
            >
              取消
            </ConsoleButton>
            <ConsoleButton
              tone="gold"
              solid
              busy={isSending}
              disabled={isBusy}
              onClick={() => submitCapabilityRequest(reason.trim())}
            >
              {isSending ? '提交中…' : '提交总部审核'}
            </ConsoleButton>
          </ConsoleRow>
        </>
      )}
    </div>
  );
}
