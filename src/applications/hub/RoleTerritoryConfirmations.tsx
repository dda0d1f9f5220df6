/*
 * Lists the regions proposed for the user's content roles and lets the user confirm them one at a
 * time. The list comes from the server, and a confirmation is written, noted locally and followed
 * by a new read. A row counts as waiting when the server still says PROPOSED and no local note
 * exists, so a stale list can't offer the button again after a success.
 */
import { CircleAlert, CircleCheck } from 'lucide-react';
import { useState } from 'react';
import { ReadFailure } from '#applications/frame/ReadFailure.tsx';
import { useServerData } from '#core/data/useServerData.ts';
import { useWrite } from '#core/data/useWrite.ts';
import { PageNotice } from '#ui/page/PageNotice.tsx';
import { confirmRoleTerritory, loadProposedTerritories } from './roleTerritory.ts';

/**
 * Has a name for both role codes that RoleTerritory allows; proposals with other codes are dropped
 * when the list is read.
 */
const ROLE_NAMES = { ARTIST_BASIC: 'Quenlo', PRINCIPAL: '主理人' };

export function RoleTerritoryConfirmations() {
  const territories = useServerData([], loadProposedTerritories);
  // The row pressed last. It picks the button that says 确认中… and the success text to show. It
  // starts empty, which matches no row, since proposals without an id are dropped.
  const [pressedId, setPressedId] = useState('');
  /** By id, what the server said. They count as confirmed even when the list can't be read again. */
  const [confirmed, setConfirmed] = useState<Record<string, string>>({});
  const confirming = useWrite(
    (id: string) => {
      // Set before the request starts, so that the pending label appears on the right row.
      setPressedId(id);
      return confirmRoleTerritory(id);
    },
    {
      failure: '确认失败，请稍后再试。',
      // Reads the list again to learn whether the confirmation took effect. An empty string means
      // yes, without words from the server; undefined means that the list doesn't show it or
      // couldn't be had. The two must stay distinct although both are falsy.
      findOut: async (id) =>
        (await territories.reload())?.some((own) => own.id === id && own.status === 'USER_CONFIRMED') ? '' : undefined,
      onSuccess: (message, id) => {
        // The fallback text matters beyond display: an empty string stored here would be falsy,
        // and the row would count as waiting again.
        setConfirmed((before) => ({ ...before, [id]: message || '已确认，等待平台审核。' }));
        return territories.reload();
      },
    },
  );
  // Replaces the whole section, but the component stays mounted, so the noted confirmations are
  // still there when a retry succeeds.
  if (territories.status === 'failed') {
    const { message, reload } = territories;
    return <ReadFailure what="待确认地区读取失败" message={message} retryLabel="重新读取地区" onRetry={reload} />;
  }
  // Covers both the first load and an empty list: the page shows no heading without rows below it.
  if (!territories.data?.length) return null;

  const failure = confirming.failure?.message;
  // Tied to the row pressed last: after confirming A, pressing B hides A's message until B
  // succeeds. A failure takes precedence over it in the notice.
  const success = confirmed[pressedId];
  return (
    <section className="hub-territories" aria-labelledby="hub-territories">
      <h2 id="hub-territories" className="paper-heading">
        需要确认的内容身份地区
      </h2>
      <p>申请资料中的初始地区随身份审核处理；这里只显示平台或协作主理人后续提出、需要本人确认的地区建议。</p>
      <ul>
        {territories.data.map(({ id, roleCode, territoryName, territoryCode, status, evidence }) => {
          // For example, a row still sent as PROPOSED whose id is in confirmed shows the check
          // mark and not the button.
          const isWaiting = status === 'PROPOSED' && !confirmed[id];
          return (
            <li key={id}>
              <div>
                <strong>
                  {ROLE_NAMES[roleCode]} · {territoryName || territoryCode}
                </strong>
                <small>{isWaiting ? '待本人确认' : '已确认，待平台审核'}</small>
                {evidence && <p>依据：{evidence}</p>}
              </div>
              {isWaiting ? (
                <button
                  type="button"
                  className="paper-button is-primary"
                  disabled={confirming.isPending}
                  onClick={() => confirming.submit(id)}
                >
                  {confirming.isPending && id === pressedId ? '确认中…' : '本人确认'}
                </button>
              ) : (
                <CircleCheck size={22} strokeWidth={1.6} aria-hidden />
              )}
            </li>
          );
        })}
      </ul>
      {(failure || success) && (
        <PageNotice tone={failure ? 'error' : 'success'}>
          {failure ? <CircleAlert size={16} aria-hidden /> : <CircleCheck size={16} aria-hidden />}
          {failure || success}
        </PageNotice>
      )}
    </section>
  );
}
