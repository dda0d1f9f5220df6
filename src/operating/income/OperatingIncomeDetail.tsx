/*
 * Shows what a host or supplier has earned: a balance, a split by category and a list of entries.
 * `useServerData` runs `loadOperatingIncome` and its status picks what is drawn, so the three
 * sections never see missing data. Each of them gets the whole income spread into its props and
 * takes the parts it needs. A failure leads either to a retry or to the login, depending on the
 * session.
 */
import { Wallet } from 'lucide-react';
import { Link, useLocation, useNavigate } from 'react-router';
import { useServerData } from '#core/data/useServerData.ts';
import { loginPathWithNext } from '#core/loginPath.ts';
import { formatYuan } from '#core/money.ts';
import { goBackOrFallback } from '#core/navigation.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { SURFACE_NAMES } from '#ui/labels.ts';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import { PageStatus } from '#ui/page/PageStatus.tsx';
import { loadOperatingIncome, type OperatingIncome } from './operatingIncome.ts';
import './operatingIncome.css';

export function OperatingIncomeDetail() {
  const navigate = useNavigate();
  // The dependency list is empty because the request takes nothing from props or the address; a
  // retry goes through `income.reload`.
  const income = useServerData([], loadOperatingIncome, { failure: '经营收益读取失败' });
  return (
    <div className="paper-page operating-income">
      <PageHeader
        title="经营收益明细"
        subtitle={`物产、民宿、${SURFACE_NAMES.travel}的入账明细都在这里展开。`}
        onBack={() => goBackOrFallback(navigate)}
      />
      <main>
        {income.status === 'loading' && <PageStatus kind="loading" text="正在加载经营收益..." />}
        {income.status === 'failed' && <Failure text={income.message} onRetry={income.reload} />}
        {income.status === 'ready' && (
          <>
            <Summary {...income.data} />
            <Categories {...income.data} />
            <Ledgers {...income.data} />
          </>
        )}
      </main>
    </div>
  );
}

/** No guard stands before this page, and without a session no retry helps. */
function Failure({ text, onRetry }: { text: string; onRetry: () => void }) {
  // Handed to `loginPathWithNext`, so that the login can lead back here: /guest/operating-income
  // becomes the encoded `next` parameter. The link replaces this history entry, so going back from
  // the login doesn't land on the failed page again.
  const location = useLocation();
  // Selects a boolean instead of the session, so this redraws only when a token appears or goes
  // away. An empty token counts as signed out.
  const isSignedIn = useAuthStore((session) => Boolean(session.token));
  if (isSignedIn) return <PageStatus kind="failed" text={text} onRetry={onRetry} />;
  return (
    <PageStatus kind="failed" text={text}>
      <Link className="paper-button is-primary" replace to={loginPathWithNext(location)}>
        登录
      </Link>
    </PageStatus>
  );
}

/**
 * Pairs of label and field of `summary`, in display order. `as const` keeps the field names as
 * literal types, so a misspelt one fails to compile at `summary[amount]`.
 */
const METRICS = [
  ['待结算', 'frozenAmount'],
  ['累计入账', 'grossAmount'],
  ['已扣回', 'reversedAmount'],
] as const;

/**
 * The available amount stands out as the main figure and is therefore not in `METRICS`. Missing
 * amounts were already read as 0, so no check is needed here.
 */
function Summary({ summary }: OperatingIncome) {
  return (
    <section className="paper-card income-summary">
      <h2 className="paper-eyebrow">经营收益</h2>
      <Wallet size={26} strokeWidth={1.4} aria-hidden="true" />
      <strong>{formatYuan(summary.availableAmount)}</strong>
      <p className="income-quiet">当前可结算</p>
      <dl>
        {METRICS.map(([label, amount]) => (
          <div key={amount}>
            <dt className="income-quiet">{label}</dt>
            <dd>{formatYuan(summary[amount])}</dd>
          </div>
        ))}
      </dl>
    </section>
  );
}

/**
 * Rows follow the order of the server and use `key` as their React key, so it has to differ
 * between categories. An empty list leaves just the heading and its text.
 */
function Categories({ categories }: OperatingIncome) {
  return (
    <section className="paper-card">
      <h2 className="paper-heading">收益分类</h2>
      <p className="income-quiet">这张卡只负责把经营收益按业务拆开。</p>
      <ul>
        {categories.map(({ key, label, availableAmount, frozenAmount, grossAmount, ledgerCount }) => (
          <li key={key}>
            <span>{label}</span>
            <b>{formatYuan(availableAmount)}</b>
            <p className="income-quiet">
              冻结 {formatYuan(frozenAmount)} · 累计 {formatYuan(grossAmount)} · {ledgerCount} 条
            </p>
          </li>
        ))}
      </ul>
    </section>
  );
}

/**
 * The total from the server comes first, as it may count more entries than are listed here. If it
 * is 0, the listed ones are counted: a total of 0 with 2 rows reads 2 条. The note about no income
 * depends on the rows alone, not on that total.
 */
function Ledgers({ summary, recentLedgers }: OperatingIncome) {
  return (
    <section className="paper-card">
      <h2 className="paper-heading">收益明细</h2>
      <p className="income-quiet">{summary.ledgerCount || recentLedgers.length} 条经营收益记录</p>
      {recentLedgers.length === 0 && <p className="income-none">当前还没有新的经营收益入账。</p>}
      <ul>
        {recentLedgers.map(({ id, categoryLabel, title, amount, statusLabel, date, orderNo }) => (
          <li key={id}>
            <span>
              <small className="paper-eyebrow">{categoryLabel}</small>
              {title}
            </span>
            <b>{formatYuan(amount)}</b>
            <p className="income-quiet">
              {statusLabel} · {date} · {orderNo}
            </p>
          </li>
        ))}
      </ul>
    </section>
  );
}
