/*
 * Shows one of three views of a person's payout data: the provider's record once registered, a
 * waiting note while headquarters reviews, or else the form for the card. The profile alone
 * decides between them. Submitting the card and asking for the status are both left to the payee
 * object, whose isBusy locks the controls meanwhile.
 */
import {
  isPayoutProfileComplete,
  isPayoutProfileInReview,
  isPayoutProfileRegistered,
  type PayoutProfile,
} from '#records/payee/payoutProfile.ts';
import { PayeeForm } from './PayeeForm.tsx';
import { PayoutCardFields, type PayoutTexts } from './PayoutCardFields.tsx';
import type { Payee } from './usePayee.ts';

interface PayoutProps {
  payee: Payee;
  texts: PayoutTexts;
}

export function PayoutSection(props: PayoutProps) {
  return (
    <section className="paper-card payee-section">
      <h2 className="paper-heading">个人分润与收款信息</h2>
      <PayoutPanel {...props} />
    </section>
  );
}

function PayoutPanel({ payee, texts }: PayoutProps) {
  const { profile } = payee.payout;
  // Tested before the review, because a registered profile may exist while role relations are
  // still under review. In the other order such a user could lose sight of the record and of the
  // status query.
  if (profile && isPayoutProfileRegistered(profile)) return <ProviderRecord profile={profile} payee={payee} />;
  // Also the way in for a user without a profile, and for one whose profile is neither registered
  // nor in review, such as after a refusal.
  if (!isPayoutProfileInReview(profile)) return <CardForm payee={payee} texts={texts} />;
  return (
    <div className="payee-panel">
      <h3>收款资料已一次提交</h3>
      <p>
        {`当前：总部审核中。银行卡 ${profile?.bankAccountMasked || '已加密'} 已保存在专用加密域，尚未提交易宝。最后一项审核通过时平台将自动提交易宝并返回结果，您无需再填。`}
      </p>
    </div>
  );
}

/**
 * An incomplete record comes first, whatever the review says, since it can't be paid to yet. Once
 * it is complete, the open review decides whether the note also says that the roles still await
 * approval.
 */
function recordNoteOf(isComplete: boolean, isUnderReview: boolean): string {
  if (!isComplete) {
    return '尚未同时取得 SUCCESS 和易宝个人用户 ID，因此还不能付款。平台会沿原请求号继续查询，请勿重复申请。';
  }
  return isUnderReview
    ? '易宝收款档案已在顺序修正前建立；现有回执保留、不撤销、不重提。身份关系仍须完成总部审核，实际到账以易宝付款终态和银行入账为准。'
    : '易宝收款档案已经建立；实际到账仍以易宝付款终态和银行入账为准。';
}

function ProviderRecord({ profile, payee }: { profile: PayoutProfile; payee: Payee }) {
  // Registered is not yet complete. Until it is, the panel offers the status query, which goes by
  // the original request and spares a second application.
  const isComplete = isPayoutProfileComplete(profile);
  // Each value has a fallback text, so a field that the provider has not returned yet leaves no
  // blank tile.
  const tiles = [
    ['申请进度', isComplete ? '已完成' : '易宝处理中'],
    ['易宝个人用户 ID', profile.externalRecipientId || '待易宝返回'],
    ['收款银行卡', `${profile.bankName || '银行卡'} ${profile.bankAccountMasked || '已加密'}`],
  ];
  return (
    <div className={isComplete ? 'payee-panel is-complete' : 'payee-panel'}>
      <h3>易宝个人收款档案</h3>
      <dl>
        {tiles.map(([label, value]) => (
          <div key={label}>
            <dt className="payee-quiet">{label}</dt>
            <dd>{value}</dd>
          </div>
        ))}
      </dl>
      <p className="payee-quiet">{recordNoteOf(isComplete, payee.requirement.pendingActions.length > 0)}</p>
      {!isComplete && (
        <button
          type="button"
          className="paper-button is-primary"
          disabled={payee.isBusy}
          aria-busy={payee.isBusy}
          onClick={payee.queryStatus}
        >
          {payee.isBusy ? '正在按原请求号查询…' : '查询易宝审核状态'}
        </button>
      )}
    </div>
  );
}

function CardForm({ payee, texts }: PayoutProps) {
  const { payout, cardGaps, isBusy } = payee;
  // The stage changes just the wording of the button and the extra paragraph; the fields and the
  // submit action are the same in both stages.
  const isBeforeReview = payout.collectionStage === 'PENDING_IDENTITY_REVIEW';
  // While busy, this label gives way to the one for saving. Readiness depends on the gaps alone,
  // as PayeeForm disables its fieldset during that time.
  const label = isBeforeReview ? '一次提交收款资料，等待总部审核' : '提交个人资料并建立易宝记录';
  return (
    <PayeeForm
      label={isBusy ? '正在加密保存…' : label}
      isBusy={isBusy}
      isReady={cardGaps.length === 0}
      gaps={cardGaps}
      onSubmit={payee.submitCard}
    >
      {isBeforeReview && (
        <p className="payee-inset">
          主体与身份关系已提交总部审核。现在一次填完下列收款资料即可；系统先加密保存，审核通过前不向易宝传输。
        </p>
      )}
      <PayoutCardFields
        form={payee.card}
        onChange={payee.setCard}
        texts={texts}
        accountName={payee.payeeName}
        refusal={payout.profile?.failureReason}
      />
    </PayeeForm>
  );
}
