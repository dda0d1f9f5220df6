import { ChevronRight } from 'lucide-react';
import type { ReactNode } from 'react';
import type { MerchantRequiredAction } from '#applications/merchant/merchantProfiles.ts';
import { SUPPLEMENT_FIELD } from '#applications/supplier/supplierApplication.ts';
import { prefersReducedMotion } from '#platform/prefersReducedMotion.ts';
import { CheckField } from '#ui/form/fields.tsx';
import { type Finding, leadToField } from '#ui/form/findings.ts';
import './preflightPanel.css';
import { FORM_PLACE_FIELD } from './QualificationFormPlace.tsx';

const PANEL_ID = 'supplier-supplement-preflight';

export function leadToPreflight(): void {
  const panel = document.getElementById(PANEL_ID);
  if (!panel) return;
  // In the middle, a list that is longer than the screen would lose its heading.
  const block = panel.offsetHeight > window.innerHeight * 0.7 ? 'start' : 'center';
  panel.focus({ preventScroll: true });
  panel.scrollIntoView({ block, behavior: prefersReducedMotion() ? 'auto' : 'smooth' });
}

interface PreflightPanelProps {
  serverIssues: readonly string[];
  outstanding: readonly Finding[];
  /** Given in a supplement round. */
  reusedCount?: number;
  /** Given while the agreements could not be read. */
  onReloadAgreements?: () => unknown;
  /** The provider's return. */
  children?: ReactNode;
}

/** Everything that is still missing, each a way to its field. */
export function PreflightPanel({
  serverIssues,
  outstanding,
  reusedCount,
  onReloadAgreements,
  children,
}: PreflightPanelProps) {
  const findings = outstanding.filter(({ message }) => !serverIssues.includes(message));
  const count = serverIssues.length + findings.length;
  return (
    <section
      id={PANEL_ID}
      className={count > 0 ? 'preflight' : 'preflight is-complete'}
      tabIndex={-1}
      aria-labelledby={`${PANEL_ID}-title`}
    >
      <h2 id={`${PANEL_ID}-title`} className="paper-heading">
        {count > 0 ? `本次仍需补充（共 ${count} 项）` : '本次补充材料已齐备'}
      </h2>
      {reusedCount !== undefined && (
        <p>
          已识别并复用 {reusedCount}{' '}
          项现有资质；已真实签署的当前协议直接沿用，尚未开放签署的经营附件只记录阅读。这里只列真实缺项。
        </p>
      )}
      {children}
      {count > 0 ? (
        <ol>
          {serverIssues.map((issue) => (
            <li key={issue}>
              <p>{issue}</p>
            </li>
          ))}
          {findings.map(({ path, message }) => (
            <li key={message}>
              <button type="button" onClick={() => leadToField(path, FORM_PLACE_FIELD)}>
                {message}
                <ChevronRight size={16} aria-hidden />
              </button>
            </li>
          ))}
        </ol>
      ) : (
        <p>
          可提交平台审核；审核通过后由Quenlo平台发起易宝子商户入网，供应商本人在易宝官方安全入口完成核验、签约、结算账户验证和按需补件。
        </p>
      )}
      {onReloadAgreements && (
        <button type="button" className="paper-button" onClick={() => onReloadAgreements()}>
          重新读取协议版本
        </button>
      )}
    </section>
  );
}

interface ProviderReturnProps {
  action: MerchantRequiredAction;
  isConfirmed: boolean;
  onConfirm: (isConfirmed: boolean) => void;
  disabled: boolean;
}

/** Why the payment provider sent the data back, in its own words. */
export function ProviderReturn({
  action: { items, deadlineAt },
  isConfirmed,
  onConfirm,
  disabled,
}: ProviderReturnProps) {
  return (
    <div className="provider-return">
      {items.length > 0 && (
        <>
          <strong>易宝本轮原始退回原因（完整保留）</strong>
          <ul>
            {items.map((item, index) => (
              <li key={index}>{item}</li>
            ))}
          </ul>
        </>
      )}
      <p>
        {deadlineAt
          ? `易宝返回截止时间：${deadlineAt}`
          : '易宝本次未返回明确截止时间，请尽快完成，并以易宝官方页面为准。'}
      </p>
      <CheckField
        path={SUPPLEMENT_FIELD}
        label="我已逐项核对上述易宝原始原因，并完成本轮对应修改"
        value={isConfirmed}
        disabled={disabled}
        onChange={onConfirm}
      />
    </div>
  );
}
