/*
 * Shows whether trade is open and offers one button that reverses it. The mode decides everything:
 * only LIVE counts as open, so under WHITELIST the badge is gold and the button still offers to
 * open trade to all users.
 */
import { textListOf } from '#core/serverValues.ts';
import { ActionButton } from '#ui/console/actions.tsx';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { type FieldOption, optionsOf } from '#ui/form/fields.tsx';
import { type TradeCapabilityConfig, tradeStateOf, transactionModeOf } from './capabilityConfig.ts';
import { setTransactionSwitch } from './configActions.ts';
import { TRANSACTION_CATEGORIES } from './configFields.ts';

const SURFACES = optionsOf({ WEB: '网页', IOS: 'iOS', ANDROID: 'Android' });

/**
 * A code without a known option is shown as it came instead of being dropped: WEB and TV give
 * "网页、TV". An empty list gives "未配置".
 */
const namesOf = (codes: unknown, known: readonly FieldOption[]) =>
  textListOf(codes)
    .map((code) => known.find(({ value }) => value === code)?.label ?? code)
    .join('、') || '未配置';

export function TransactionSwitchCard({ data }: { data: TradeCapabilityConfig }) {
  const { active } = data;
  const mode = transactionModeOf(data);
  const isLive = mode === 'LIVE';
  // Both lists are read from the active version alone, while the mode can also come from
  // effectiveCapabilities.
  const surfaces = namesOf(active?.payload?.enabledSurfaces, SURFACES);
  const categories = namesOf(active?.payload?.transactionCategoryCodes, TRANSACTION_CATEGORIES);
  return (
    <article className={isLive ? 'trade-switch is-live' : 'trade-switch'} aria-label="交易总开关">
      <div>
        <header>
          <h3>交易总开关</h3>
          <TonePill {...tradeStateOf(mode)} />
        </header>
        <p>控制 Web 与移动端的新订单。关闭后，已支付订单继续履约、售后和结算。商品仍须通过正常准入检查。</p>
        <p>{`当前开放端：${surfaces}；商品：${categories}。`}</p>
      </div>
      <ActionButton action={setTransactionSwitch(!isLive)} on={null} tone={isLive ? 'red' : 'green'} solid={!isLive}>
        {isLive ? '关闭新交易' : '向所有用户开放交易'}
      </ActionButton>
    </article>
  );
}
