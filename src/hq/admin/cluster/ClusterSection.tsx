/*
 * Draws the admin section for territories, recruiting pools and the review of operating rights.
 * Four sources are read side by side and feed the figures at the top, the review queue and three
 * lists. Decisions in the queue go through a runner that reads the sources again afterwards. The
 * lists share one panel, and small functions bring territories and pool members into the form it
 * draws.
 */
import { ClipboardCheck, Compass, House, MapPin } from 'lucide-react';
import type { ServerData } from '#core/data/useServerData.ts';
import { useSources } from '#core/data/useSources.ts';
import { useAdminConsole } from '#hq/admin/adminConsole.ts';
import { SectionHeading } from '#hq/admin/SectionHeading.tsx';
import { useOnReturn } from '#hq/kit/SectionBodies.tsx';
import { StatTileGrid } from '#hq/kit/StatTileGrid.tsx';
import { ActionsContext, useActionRunner } from '#ui/console/actions.tsx';
import { ConsoleSection, TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleNote } from '#ui/console/ConsolePanels.tsx';
import { ReadBlock } from '#ui/console/ReadBlock.tsx';
import { LongList } from '#ui/list/LongList.tsx';
import { GovernanceQueue } from './GovernanceQueue.tsx';
import { loadGovernanceQueue, operatingGovernanceCount } from './operatingGovernance.ts';
import { loadHostMatchPool, loadPrincipalRecruitingPool, type PoolMember } from './pools.ts';
import type { PlatformTerritory } from './territories.ts';
import './cluster.css';

/**
 * Said both on the first read and in place of the empty text during a reload.
 */
const READING_QUEUE = '正在读取运营治理审核队列...';

/**
 * What a row of any list shows, whatever record it was made from.
 */
interface Entry {
  name: string;
  status: string;
  tone: string;
  lines: string[];
}

/**
 * Any status other than ACTIVE is red, one the screen doesn't know included.
 */
const territoryEntry = ({ name, status, code, level }: PlatformTerritory): Entry => ({
  name,
  status,
  tone: status === 'ACTIVE' ? 'green' : 'red',
  lines: [`${code} · ${level}`],
});

/**
 * Serves hosts and principals alike, since both pools deliver the same kind of member. Gold stands
 * for each status but OVERRIDE_ACTIVE.
 */
const memberEntry = ({ name, status, contact, capability, standing }: PoolMember): Entry => ({
  name,
  status,
  tone: status === 'OVERRIDE_ACTIVE' ? 'green' : 'gold',
  lines: [contact, capability, standing],
});

/** An empty list is not called empty while it is read anew. */
const isReloading = (source: ServerData<unknown>) => source.status === 'ready' && source.isReloading;

/**
 * T ties the source to the function that reads its records, so a panel can't be given territories
 * together with the entries of pool members.
 */
interface ListPanelProps<T> {
  title: string;
  source: ServerData<T[]>;
  entryOf: (record: T) => Entry;
  loadingText: string;
  emptyText: string;
}

/**
 * Draws an empty list as a note, which takes the loading words while a reload runs, and any other
 * as scrolling rows. Entries carry no id, so rows are keyed by their place; that suits them as
 * long as they keep no state of their own. A record with an empty status gets no pill. Because
 * entryOf is handed straight to map, it is also passed the index and the array, which an added
 * optional parameter would pick up.
 */
function ListPanel<T>({ title, source, entryOf, loadingText, emptyText }: ListPanelProps<T>) {
  return (
    <ConsoleSection title={title}>
      <ReadBlock source={source} label={title} loadingText={loadingText}>
        {(records) =>
          records.length === 0 ? (
            <ConsoleNote dashed>{isReloading(source) ? loadingText : emptyText}</ConsoleNote>
          ) : (
            // The focus lets the arrow keys scroll it.
            <LongList as="ul" tabIndex={0} aria-label={title}>
              {records.map(entryOf).map(({ name, status, tone, lines }, index) => (
                <li key={index}>
                  <header>
                    <strong>{name}</strong>
                    {status && <TonePill label={status} tone={tone} />}
                  </header>
                  {lines.map((line, place) => (
                    <p key={place} className="hq-muted">
                      {line}
                    </p>
                  ))}
                </li>
              ))}
            </LongList>
          )
        }
      </ReadBlock>
    </ConsoleSection>
  );
}

export function ClusterSection() {
  // The figure for active territories comes from the console as a whole and is not counted from
  // the list below, so it can be there when the list is not.
  const { activeTerritoryCount, reloadTerritories, showConsoleNotice } = useAdminConsole();
  // The sources fail independently: if the host pool can't be read, its label is named in the
  // message while the other lists still appear.
  const { territories, hostMatchPool, principalRecruitingPool, operatingGovernance, reload } = useSources({
    territories: { label: '平台地域库', load: reloadTerritories },
    hostMatchPool: { label: 'Tavrin待推送池', load: loadHostMatchPool },
    principalRecruitingPool: { label: '主理人推荐池', load: loadPrincipalRecruitingPool },
    operatingGovernance: { label: '运营治理审核队列', load: loadGovernanceQueue },
  });
  // A decision can move somebody from one list to another, so all four sources are read again and
  // not just the queue.
  const runner = useActionRunner({ reload, tellsBy: showConsoleNotice });
  // Coming back from another section reads anew, since the records may have changed in the
  // meantime.
  useOnReturn(reload);

  // Null means not read and 0 means nothing to review. The tile needs the difference, for null is
  // shown as "--". Inside the ReadBlock the queue is there, so a falsy value can only be 0 and
  // leads to the note.
  const waiting = operatingGovernance.data ? operatingGovernanceCount(operatingGovernance.data) : null;
  // The two pool tiles follow the same rule: the length of the list once there is data, and null
  // until then, so an unread pool is not passed off as an empty one.
  return (
    <div className="admin-cluster">
      <SectionHeading
        title="蜂巢与地域"
        note="管理平台地域库、Tavrin待推送池、主理人招募池与推荐队列，以及主理人协作放行前的运营准备。"
        onRefresh={reload}
      />
      <StatTileGrid
        items={[
          { icon: MapPin, label: '已激活地域', value: activeTerritoryCount },
          { icon: ClipboardCheck, label: '运营治理待审', value: waiting, tone: 'gold' },
          { icon: House, label: 'Tavrin待推送池', value: hostMatchPool.data?.length ?? null },
          { icon: Compass, label: '主理人推荐池', value: principalRecruitingPool.data?.length ?? null },
        ]}
      />
      <ConsoleSection
        title="专业身份地域与供应商权限审核"
        subtitle="地域须先由本人确认；供应商完成能力与经营地域认定后，再单独切换为正式权限模式。这里的操作不会自动迁移历史资产。"
      >
        <ActionsContext value={runner}>
          <ReadBlock source={operatingGovernance} label="运营治理审核队列" loadingText={READING_QUEUE}>
            {(queue) =>
              waiting ? (
                <GovernanceQueue queue={queue} />
              ) : (
                <ConsoleNote dashed>
                  {isReloading(operatingGovernance) ? READING_QUEUE : '当前没有待审核的地域或供应商权限申请'}
                </ConsoleNote>
              )
            }
          </ReadBlock>
        </ActionsContext>
      </ConsoleSection>
      <div className="cluster-lists">
        <ListPanel
          title="平台地域库"
          source={territories}
          entryOf={territoryEntry}
          loadingText="正在读取地域库..."
          emptyText="地域库为空"
        />
        <ListPanel
          title="Tavrin待推送池"
          source={hostMatchPool}
          entryOf={memberEntry}
          loadingText="正在读取Tavrin池..."
          emptyText="当前没有等待匹配的Tavrin"
        />
        <ListPanel
          title="主理人推荐池"
          source={principalRecruitingPool}
          entryOf={memberEntry}
          loadingText="正在读取主理人池..."
          emptyText="当前没有招募中的主理人"
        />
      </div>
    </div>
  );
}
