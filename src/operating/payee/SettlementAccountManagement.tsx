/*
 * Shows the settlement page to a signed-in user and a login link to anyone else. The page loads
 * requirement and payout profile together and hands them down only once they are ready; `usePayee`
 * then adds the forms and requests. What the sections have to say travels back up through `tell`
 * into one toast. Which sections appear follows from the loaded state and from whether the card
 * goes along with the role decisions.
 */
import { ArrowLeft, ShieldCheck } from 'lucide-react';
import { useEffect, useState } from 'react';
import { Link, useLocation, useNavigate } from 'react-router';
import { asksForDecisions } from '#applications/entity/recipientRequirement.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { goBackToReturnTarget } from '#core/navigation.ts';
import { userRoleCodes } from '#core/session/roles.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import { MERCHANT_PAYEE_ROLES } from '#core/suppliers/payeeAudience.ts';
import { loadTradeCapabilities } from '#core/suppliers/tradeCapabilities.ts';
import { PageNotice } from '#ui/page/PageNotice.tsx';
import { PageStatus } from '#ui/page/PageStatus.tsx';
import { DecisionSection } from './DecisionSection.tsx';
import { OperatingEntityCard } from './OperatingEntityCard.tsx';
import { PayeeNoticeToast } from './PayeeNoticeToast.tsx';
import type { PayoutTexts } from './PayoutCardFields.tsx';
import { PayoutSection } from './PayoutSection.tsx';
import { PendingSection } from './PendingSection.tsx';
import { loadPayeeState, type PayeeNotice } from './payeeState.ts';
import { type ReadyPayeeState, usePayee } from './usePayee.ts';
import './payee.css';

export function SettlementAccountManagement() {
  const user = useAuthStore((session) => session.user);
  return (
    <main className="paper-page payee" data-identity-application-surface="platform">
      {user?.id ? (
        // Nothing that one user has typed may be there for the next.
        <PayeePage key={user.id} user={user} />
      ) : (
        <Link className="paper-button is-primary payee-login" to="/login?mode=login&next=%2Faccount%2Fsettlement">
          登录后查看经营主体
        </Link>
      )}
    </main>
  );
}

/**
 * Holds the loaded state and the notice above the sections, so a message outlives any section that
 * disappears because of what it reports.
 */
function PayeePage({ user }: { user: UserRecord }) {
  const navigate = useNavigate();
  const location = useLocation();
  const state = useServerData([], loadPayeeState, { failure: '经营主体读取失败' });
  // Only the data is looked at: while these texts are loading, or when they fail, they are
  // undefined and the page goes on without them.
  const texts = useServerData([], loadTradeCapabilities).data?.naturalPersonPayout;
  const [notice, setNotice] = useState<PayeeNotice | null>(null);

  const loadFailure = state.status === 'failed' ? state.message : '';
  // Depends on the message alone. A new failure opens the toast and a recovery clears it, but a
  // re-render with the same message does not reopen one that was closed. While nothing fails the
  // value stays empty, so success notices are left alone.
  useEffect(() => setNotice(loadFailure ? { tone: 'error', text: loadFailure } : null), [loadFailure]);

  return (
    <>
      <button
        type="button"
        className="paper-link"
        data-native-dismiss
        onClick={() => goBackToReturnTarget(navigate, location, '/Apply')}
      >
        <ArrowLeft size={18} strokeWidth={1.6} aria-hidden="true" />
        返回身份与经营申请
      </button>
      <header>
        <p className="paper-eyebrow">个人分润与收款信息</p>
        <h1 className="paper-title">个人分润与收款信息</h1>
        <p className="payee-quiet">
          本页只处理Quenlo或主理人的个人分润收款资料，不处理供应商经营资料。资料先由Quenlo总部审核，最后一项审核通过时由平台自动提交易宝并返回个人用户申请结果；易宝作为第三方持牌支付／资金清分机构，在平台完成月度核算和涉税处理后执行税后付款。
        </p>
      </header>
      {state.status === 'loading' && <PageStatus kind="loading" text="正在读取经营主体…" />}
      {state.status === 'failed' && <PageStatus kind="empty" text="收款信息暂时无法显示。" onRetry={state.reload} />}
      {state.status === 'ready' && <PayeeSections user={user} state={state} texts={texts} tell={setNotice} />}
      <footer className="payee-quiet">
        <ShieldCheck size={18} strokeWidth={1.5} aria-hidden="true" />
        <p>
          更换已生效身份的主体或收款银行卡会改变未来资金去向，必须由本人提出并重新确认。完整卡号只保存在专用加密域，不进入普通资料、日志、分析系统或运营导出；页面只显示银行名称和卡号尾号。平台不索取银行密码、网银
          UKey、短信验证码或支付宝信息。
        </p>
      </footer>
      {notice && <PayeeNoticeToast notice={notice} onClose={() => setNotice(null)} />}
    </>
  );
}

/**
 * `state` is narrowed to the ready case, so its data can be read without a further check.
 */
interface PayeeSectionsProps {
  user: UserRecord;
  state: ReadyPayeeState;
  texts: PayoutTexts;
  tell: (notice: PayeeNotice | null) => void;
}

/**
 * A component of its own because `usePayee` needs loaded data and a hook cannot be called
 * conditionally. It is mounted only while the state is ready.
 */
function PayeeSections({ user, state, texts, tell }: PayeeSectionsProps) {
  const payee = usePayee(user, state, tell);
  const { requirement, payout } = payee;
  const { payeeEntities, payeeBusinesses, outstandingRoles, pendingActions } = requirement;
  // A single outstanding role is enough to make this false: that user gets a form instead of the
  // hint.
  const hasNoEntity = payeeEntities.length + payeeBusinesses.length + outstandingRoles.length === 0;
  // One matching role suffices. A supplier without any entity here is therefore not told that a
  // settlement entity is missing.
  const isPaidOtherwise = userRoleCodes(user).some((role) => MERCHANT_PAYEE_ROLES.includes(role));
  // Disabled during a request, whose own reload would otherwise run alongside this one.
  const retry = (
    <button type="button" disabled={payee.isBusy} onClick={() => state.reload()}>
      重新加载
    </button>
  );
  // The card has one place at a time. While it goes with the decisions, its own section stays away
  // even if a card is required; choosing a business ends the combination, and `payout.required`
  // alone decides again.
  return (
    <>
      <PageNotice action={retry}>{state.message}</PageNotice>
      {pendingActions.length > 0 && <PendingSection requirement={requirement} payout={payout} />}
      {asksForDecisions(requirement) && <DecisionSection payee={payee} texts={texts} />}
      {payout.required && !payee.isCombined && <PayoutSection payee={payee} texts={texts} />}
      {payeeBusinesses.length > 0 && (
        <p className="paper-card">{`由“${payeeBusinesses.join('”、“')}”收款的身份，无需在本页登记本人借记卡。`}</p>
      )}
      {hasNoEntity && !isPaidOtherwise && (
        <p className="paper-card">
          尚未建立结算主体。新申请人在身份入驻表中选择主体；自然人已有身份在本页一次登记本人借记卡，银行名称、编码和卡类型由易宝自动识别。
        </p>
      )}
      {payeeEntities.map((entity) => (
        <OperatingEntityCard key={entity.id} entity={entity} payout={payout} />
      ))}
    </>
  );
}
