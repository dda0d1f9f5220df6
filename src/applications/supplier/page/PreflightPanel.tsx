import { ChevronRight } from 'lucide-react';
import { type ReactNode, useEffect, useId, useRef } from 'react';
import { prefersReducedMotion } from '#platform/prefersReducedMotion.ts';
import { type Finding, leadToField } from '#ui/form/findings.ts';
import './preflightPanel.css';

function leadTo(panel: HTMLElement): void {
  // In the middle, a list that is longer than the screen would lose its heading.
  const block = panel.offsetHeight > window.innerHeight * 0.7 ? 'start' : 'center';
  panel.focus({ preventScroll: true });
  panel.scrollIntoView({ block, behavior: prefersReducedMotion() ? 'auto' : 'smooth' });
}

interface PreflightPanelProps {
  /** How often it has stopped a submission: each time it leads to itself. */
  stops: number;
  serverIssues: readonly string[];
  outstanding: readonly Finding[];
  /** Where a finding leads while its own field isn't there. */
  formPlace: string;
  /** Given in a supplement round. */
  reusedCount?: number;
  /** Given while the agreements could not be read. */
  onReloadAgreements?: () => unknown;
  /** The provider's return. */
  children?: ReactNode;
}

/** Everything that is still missing, each a way to its field. */
export function PreflightPanel({
  stops,
  serverIssues,
  outstanding,
  formPlace,
  reusedCount,
  onReloadAgreements,
  children,
}: PreflightPanelProps) {
  const findings = outstanding.filter(({ message }) => !serverIssues.includes(message));
  const count = serverIssues.length + findings.length;
  const titleId = useId();
  const panel = useRef<HTMLElement>(null);
  useEffect(() => {
    if (stops > 0 && panel.current) leadTo(panel.current);
  }, [stops]);
  return (
    <section
      id="supplier-supplement-preflight"
      ref={panel}
      className={count > 0 ? 'preflight' : 'preflight is-complete'}
      tabIndex={-1}
      aria-labelledby={titleId}
    >
      <h2 id={titleId} className="paper-heading">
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
              <button type="button" onClick={() => leadToField(path, formPlace)}>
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
