/*
 * Shows the operating messages for the signed-in user as a list of cards under a short count. User
 * and token come from the session store, and `useOperatingInfoSnapshot` turns them into items, a
 * summary, a loading flag and the names of sources that failed. Items are drawn as soon as there
 * are some, whether or not loading has ended, and failed sources only add a notice above them.
 */
import { Bell, CircleAlert, Clock, Info } from 'lucide-react';
import { useNavigate } from 'react-router';
import { goBackOrFallback } from '#core/navigation.ts';
import { isLocalPreviewToken, useAuthStore } from '#core/session/sessionStore.ts';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import { PageNotice } from '#ui/page/PageNotice.tsx';
import { operatingIdentityChips } from './operatingInfo.ts';
import { formatOperatingInfoTime, type OperatingInfoItem } from './operatingInfoItem.ts';
import { useOperatingInfoSnapshot } from './useOperatingInfoSnapshot.ts';
import './operatingInfo.css';

export function OperatingInfo() {
  const navigate = useNavigate();
  const { user, token } = useAuthStore();
  // With a local preview token remote use is turned off, and the hook then sends no requests.
  const { items, summary, loading, loadWarnings } = useOperatingInfoSnapshot({
    user,
    canUseRemote: !isLocalPreviewToken(token),
  });
  const chips = operatingIdentityChips(user);

  // The count has three states: the number if something needs attention, even during loading;
  // nothing while loading without such items; and the all-clear only after loading, since it could
  // be wrong before that.
  return (
    <div className="paper-page operating-info">
      <PageHeader title="经营信息" subtitle={summary.summaryText} onBack={() => goBackOrFallback(navigate)} />
      <main>
        <section className="info-overview">
          <p className="paper-eyebrow">OPERATING</p>
          <h2 className="paper-title">经营信息</h2>
          <p className="info-count">
            {summary.hasAttention
              ? `当前有 ${summary.attentionCount} 条信息需要留意。`
              : !loading && '当前没有需要留意的经营信息。'}
          </p>
          <span className={summary.hasAttention ? 'info-bell has-attention' : 'info-bell'}>
            <Bell size={20} strokeWidth={1.6} aria-hidden="true" />
          </span>
          {chips.length > 0 && (
            <ul aria-label="经营身份">
              {chips.map((chip) => (
                <li key={chip} className="info-pill">
                  {chip}
                </li>
              ))}
            </ul>
          )}
        </section>
        <PageNotice tone="info">
          {loadWarnings.length > 0 && `部分信息暂时没有同步：${loadWarnings.join('、')}`}
        </PageNotice>
        {items.map((item) => (
          <OperatingInfoCard key={item.id} item={item} />
        ))}
        {items.length === 0 && <NoItems loading={loading} />}
      </main>
    </div>
  );
}

/**
 * Only 'attention' gets the danger look; other priorities share the neutral one. The tone becomes
 * part of a class name, so it has to match a style such as `is-danger`.
 */
const operatingInfoTone = ({ priority }: OperatingInfoItem) =>
  priority === 'attention' ? { tone: 'danger', Icon: CircleAlert } : { tone: 'primary', Icon: Info };

/**
 * Status and time are left out when empty. Detail lines are keyed by position because two records
 * may bear the same name, and keys made of the text would then clash.
 */
function OperatingInfoCard({ item }: { item: OperatingInfoItem }) {
  const { tone, Icon } = operatingInfoTone(item);
  const time = formatOperatingInfoTime(item.createdAt);
  return (
    <article className={`paper-card info-card is-${tone}`}>
      <header>
        <Icon size={15} aria-hidden="true" />
        {item.identityLabel}
        {item.statusLabel && <span className="info-pill">{item.statusLabel}</span>}
      </header>
      <h3 className="paper-heading">{item.title}</h3>
      <p>{item.body}</p>
      {item.detailLines.map((line, position) => (
        <p key={position} className="info-detail">
          {line}
        </p>
      ))}
      {time && (
        <footer>
          <Clock size={13} aria-hidden="true" />
          {time}
        </footer>
      )}
    </article>
  );
}

/**
 * Covers both loading and a finished load without items, so that the page doesn't claim there is
 * nothing while requests are still running. `role="status"` lets screen readers announce the
 * change from one text to the other.
 */
function NoItems({ loading }: { loading: boolean }) {
  const Icon = loading ? Clock : Info;
  return (
    <div className="paper-card info-empty" role="status">
      <Icon size={24} strokeWidth={1.4} aria-hidden="true" />
      <strong className="paper-heading">{loading ? '正在同步经营信息' : '暂无新的经营信息'}</strong>
      <p>{loading ? '请稍候。' : '有变化时会在这里出现。'}</p>
    </div>
  );
}
