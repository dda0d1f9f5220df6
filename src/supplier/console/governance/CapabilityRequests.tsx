import { CircleCheck, Clock } from 'lucide-react';
import { useState } from 'react';
import { SUPPLIER_CAPABILITY, supplierCapabilityLabel } from '#core/session/operatingSystem.ts';
import { useWaitingState } from '#core/session/useWaitingState.ts';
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

const UNSENT = {};
const NOTHING = {};

const SUPPLIER_CAPABILITY_CODES = Object.values(SUPPLIER_CAPABILITY);

export function CapabilityRequests({ state, governance }: { state: SupplierGovernanceState; governance: Governance }) {
  const [code, setCode] = useState('');
  // By capability: who looks at another one returns to what was typed.
  const [reasons, setReasons] = useWaitingState<Record<string, string | undefined>>(UNSENT, NOTHING, {
    outlastsLeaving: true,
  });
  const capabilityOf = (code: string) => state.capabilities.find((capability) => capability.code === code);
  const reason = reasons[code] ?? capabilityOf(code)?.reason ?? '';
  const isBusy = Boolean(governance.busyForm);
  const isSending = governance.busyForm === 'capability';

  function close() {
    setReasons({ ...reasons, [code]: undefined });
    setCode('');
  }

  function submitCapabilityRequest(reason: string) {
    if (!reason) return governance.refuse('请填写能力申请说明，说明实际业务、资源与履约基础。');
    return governance.submit({
      form: 'capability',
      send: () => requestCapability(code, reason),
      isDone: (now) =>
        now.capabilities.some((capability) => capability.code === code && capability.status === 'PENDING'),
      subject: supplierCapabilityLabel(code),
      success: '经营能力申请已提交。',
      failure: '经营能力申请提交失败。',
      onSent: close,
    });
  }

  return (
    <div className="desk-stack">
      <ul className="desk-capabilities" aria-label="经营能力">
        {SUPPLIER_CAPABILITY_CODES.map((code) => {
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
                    governance.clearNotice();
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
            onChange={(reason) => setReasons({ ...reasons, [code]: reason })}
          />
          <ConsoleRow>
            <ConsoleButton disabled={isSending} onClick={close}>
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
