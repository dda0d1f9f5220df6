/*
 * Shows whether payouts to personal bank cards are possible, who is registered for them, and how
 * the real test payments went. Three separate server reads come in as props and each has its own
 * block, so one that fails doesn't hide the others. The test button is the exception: it needs the
 * profile, the capability and the orders together. Rows hand their record to an action from
 * payoutActions.ts, while the rules about what is allowed come from payoutRules.ts. The account
 * balance is the one thing kept in local state, and it is read on request.
 */
import { useState } from 'react';
import type { ServerData } from '#core/data/useServerData.ts';
import { formatPlainYuan } from '#core/money.ts';
import { TradeRow, TradeRows } from '#hq/commerce/trade/TradeRow.tsx';
import { ActionButton, useActions } from '#ui/console/actions.tsx';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { ConsoleSectionHeader } from '#ui/console/ConsolePanels.tsx';
import { freshData } from '#ui/console/freshData.ts';
import { ReadBlock } from '#ui/console/ReadBlock.tsx';
import { formatDateTime } from '#ui/dateTime.ts';
import type {
  NaturalPayoutCapability,
  NaturalPayoutOrder,
  NaturalPayoutProfileEntry,
  PayoutAccountState,
} from './naturalPayout.ts';
import {
  BALANCE_LOCK,
  createNaturalPayoutRailTest,
  queryNaturalPayoutBalance,
  queryNaturalPayoutOrder,
  submitStagedNaturalPayoutProfile,
} from './payoutActions.ts';
import {
  awaitsSubmission,
  canTestPayout,
  isFinal,
  isRailTest,
  naturalPayoutProfileStatusLabel,
} from './payoutRules.ts';

interface NaturalPayoutPanelProps {
  capability: ServerData<NaturalPayoutCapability>;
  profiles: ServerData<NaturalPayoutProfileEntry[]>;
  orders: ServerData<NaturalPayoutOrder[]>;
}

export function NaturalPayoutPanel({ capability, profiles, orders }: NaturalPayoutPanelProps) {
  // Undefined when there is no fresh capability. The badge is then left out instead of claiming
  // that authorization is pending, and canTestPayout refuses every profile.
  const fresh = freshData(capability);
  const isConfirmed = fresh?.productAuthorizationConfirmed;
  // Only the records tell whether a payout whose answer was lost has left.
  const showsPayouts = freshData(orders) !== undefined;
  // The profile rows get canTest from here because it depends on all three reads. Orders are
  // narrowed to test payments, so ordinary payouts don't appear under the test heading. Where a
  // record has no id, its position serves as the React key.
  return (
    <>
      <ConsoleSectionHeader
        title="自然人银行卡付款基础能力"
        subtitle="本人借记卡由易宝自动识别银行编码；建档、付款下单、原单查询、异步通知和银行卡实际入账组成同一条验收链。"
        badge={
          fresh && (
            <TonePill
              label={isConfirmed ? '易宝产品权限已确认' : '等待易宝确认产品权限'}
              tone={isConfirmed ? 'green' : 'gold'}
            />
          )
        }
      />
      <ReadBlock source={capability} label="易宝银行卡付款基础能力" onlyFresh>
        {(data) => <CapabilityFacts capability={data} />}
      </ReadBlock>
      <PayoutAccount />
      <p className="hq-muted">
        收款人在“个人分润与收款信息”一页一次填写完整资料。总部完成最后一项主体与身份关系审核时，平台自动提交易宝并返回结果；下方按钮只处理历史已审未提或自动提交失败的档案，不再由总部重复输入银行卡。
      </p>

      <h3 className="trade-heading">已登记自然人借记卡收款档案</h3>
      <ReadBlock source={profiles} label="自然人借记卡收款档案" onlyFresh>
        {(list) => (
          <TradeRows emptyText="当前还没有自然人完成资料登记。">
            {list.map((profile, index) => (
              <ProfileRow
                key={profile.id || index}
                profile={profile}
                canTest={showsPayouts && canTestPayout(profile, fresh)}
              />
            ))}
          </TradeRows>
        )}
      </ReadBlock>

      <h3 className="trade-heading">自然人真实付款测试记录</h3>
      <ReadBlock source={orders} label="自然人付款测试记录" onlyFresh>
        {(list) => (
          <TradeRows emptyText="尚未发起真实付款测试。建档完成不代表付款链路已跑通。">
            {list.filter(isRailTest).map((order, index) => (
              <OrderRow key={order.id || index} order={order} />
            ))}
          </TradeRows>
        )}
      </ReadBlock>
    </>
  );
}

/**
 * Server notices take precedence over the built-in sentences, which stand in when a notice is
 * empty.
 */
function CapabilityFacts({ capability }: { capability: NaturalPayoutCapability }) {
  const { alipayFallback, fundingNotice, productAuthorizationNotice } = capability;
  // The label also serves as the React key, so each must stay unique. A path that is empty is
  // shown as '--'.
  const paths = [
    ['当前接口：银行卡识别 ', capability.cardBinPath],
    ['付款下单 ', capability.payoutPath],
    ['原单查询 ', capability.queryPath],
    ['付款前余额校验 ', capability.balancePath],
  ];
  return (
    <>
      <div className="console-inset trade-paths">
        {paths.map(([name, path]) => (
          <p key={name}>
            <span>{name}</span>
            <code>{path || '--'}</code>
          </p>
        ))}
        <p>{productAuthorizationNotice || '接口可用不等于产品已开通；真实付款前必须取得易宝产品权限确认。'}</p>
      </div>
      <div className="hq-muted">
        <p className={alipayFallback.enabled ? 'trade-enabled' : undefined}>
          支付宝备用通道：{alipayFallback.enabled ? '已显式启用' : '已保留、默认关闭'}。
          {alipayFallback.notice || '待易宝批准后可重新开放，不删除既有适配和历史记录。'}
        </p>
        <p>{fundingNotice || '本页不提供入金和付款。'}实际自然人付款仍须通过月度税额核定和财务批准。</p>
      </div>
    </>
  );
}

/**
 * Tests for null and not for a falsy value, so an amount of 0 is still formatted as money and only
 * an unknown one becomes '--'.
 */
const amountText = (yuan: number | null) => (yuan === null ? '--' : formatPlainYuan(yuan));

/**
 * Nothing is queried on mount: the status area stays empty until someone presses the button.
 */
function PayoutAccount() {
  const { run, busyKeys } = useActions();
  const [account, setAccount] = useState<PayoutAccountState | null>(null);
  // BALANCE_LOCK is also the key of the balance action, which is how this component recognizes its
  // own query among the busy ones. The two must stay the same constant.
  const isBusy = busyKeys.has(BALANCE_LOCK);

  async function query() {
    const { status, answer } = await run(queryNaturalPayoutBalance, null);
    // A run without an answer clears the earlier figures, so an old balance can't pass for the
    // current one. A run reported as locked leaves them alone.
    if (status !== 'locked') setAccount(answer ?? null);
  }

  return (
    <div className="console-inset trade-line trade-account">
      <div>
        <strong>易宝付款账户实时状态</strong>
        <p>只读查询，不入金、不付款、不改变生产门禁。</p>
      </div>
      <div role="status">
        {account && (
          <>
            <strong>{`状态：${account.accountStatus || '--'} · 可用余额：${amountText(account.balance)}`}</strong>
            <p>账户：{account.accountNo || '易宝未返回账户掩码'}</p>
          </>
        )}
      </div>
      <ConsoleButton busy={isBusy} onClick={query}>
        {isBusy ? '正在查询…' : '查询易宝付款账户'}
      </ConsoleButton>
    </div>
  );
}

/**
 * Gives the empty string when there is no reason, so the label never stands there alone.
 */
const faultOf = ({ failureReason }: { failureReason: string }) => failureReason && `原因：${failureReason}`;

/**
 * The submit and test buttons can't both be usable: one needs a status that awaits submission, the
 * other needs SUCCESS. The submit button disappears when it doesn't apply, while the test button
 * stays in the row and is merely disabled.
 */
function ProfileRow({ profile, canTest }: { profile: NaturalPayoutProfileEntry; canTest: boolean }) {
  const { name, nickname, roles, bankName, bankAccountMasked, submittedAt, hqReviewComplete } = profile;
  const card = `${bankName || '本人借记卡'} ${bankAccountMasked || '--'}`;
  // Stays empty for a profile never submitted, so the line simply ends after the card.
  const submission = submittedAt && ` · 提交易宝 ${formatDateTime(submittedAt)}`;
  // The real or legal name comes first, then the nickname, then '--'. A profile waiting for
  // submission but not yet reviewed shows a disabled button whose text says what it is waiting
  // for.
  return (
    <TradeRow
      title={`${name || nickname || '--'} · ${roles.join('／') || 'Quenlo／主理人'}`}
      lines={[`档案 ${naturalPayoutProfileStatusLabel(profile)} · ${card}${submission}`]}
      fault={faultOf(profile)}
    >
      {awaitsSubmission(profile) && (
        <ActionButton
          action={submitStagedNaturalPayoutProfile}
          on={profile}
          disabled={!hqReviewComplete}
          tone="gold"
          solid
        >
          {hqReviewComplete ? '补提交易宝' : '等待总部审核'}
        </ActionButton>
      )}
      <ActionButton action={createNaturalPayoutRailTest} on={profile} disabled={!canTest} tone="red">
        真实付款测试 0.10 元
      </ActionButton>
    </TradeRow>
  );
}

/**
 * The query is offered until the order reaches a final status. An order with an empty status isn't
 * final, so it can still be queried. Querying works on the existing order and sends no new
 * payment.
 */
function OrderRow({ order }: { order: NaturalPayoutOrder }) {
  return (
    <TradeRow
      title={`${order.name || '--'} · ${amountText(order.netAmount)} · ${order.status || '--'}`}
      lines={[`请求号 ${order.requestNo || '--'} · 易宝单号 ${order.providerOrderNo || '待回执'}`]}
      fault={faultOf(order)}
    >
      {!isFinal(order) && (
        <ActionButton action={queryNaturalPayoutOrder} on={order} tone="gold">
          按原请求号查单
        </ActionButton>
      )}
    </TradeRow>
  );
}
