/*
 * Draws the after-sales page of headquarters as three stacked blocks: cases waiting for a platform
 * ruling, cases at risk, and service tickets. Each block calls useDashboard for itself, so nothing
 * is handed from one to another. A source is used twice: through freshData for counts and labels,
 * and through ReadBlock for the cards. deriveAfterSalesQueues picks the cases of the first block
 * and casesAtRisk those of the second.
 */
import { CircleCheck, Gavel, Store } from 'lucide-react';
import { useDashboard } from '#hq/commerce/dashboard.ts';
import { ReloadButton } from '#hq/commerce/ReloadButton.tsx';
import { StatTileGrid } from '#hq/kit/StatTileGrid.tsx';
import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleGrid } from '#ui/console/ConsoleCard.tsx';
import { ConsoleNotice } from '#ui/console/ConsoleNotice.tsx';
import { freshData } from '#ui/console/freshData.ts';
import { ReadBlock } from '#ui/console/ReadBlock.tsx';
import { formatDateTime } from '#ui/dateTime.ts';
import { AfterSalesRiskCard, PlatformAfterSalesCard } from './AfterSalesCards.tsx';
import './afterSales.css';
import { deriveAfterSalesQueues } from './afterSalesQueues.ts';
import { casesAtRisk } from './nextStep.ts';
import { ServiceTicketCard } from './ServiceTicketCard.tsx';

const ROW_WIDTH = 720;
/**
 * Only the cards are cut off here. The summary label still counts the whole list, so with 30
 * tickets it says 30 above 24 cards.
 */
const TICKETS_SHOWN = 24;
/**
 * Takes the place of the count when there is no fresh list. A list that was read and is empty
 * still counts as 0, since an empty array is truthy.
 */
const UNREAD = '数量未能读取';

export function AfterSalesSection() {
  return (
    <div className="hq-after-sales">
      <InterventionQueue />
      <RiskSurface />
      <ServiceTickets />
    </div>
  );
}

function InterventionQueue() {
  const { afterSales, overview, failures, isReading, lastRefreshedAt } = useDashboard();
  // Without a fresh case list the queues come out empty. The gap then equals the overview's whole
  // count, which is why its notice stands outside the ReadBlock of the case list.
  const queues = deriveAfterSalesQueues({ afterSales: freshData(afterSales), overview: freshData(overview) });
  // An empty string when nothing failed, and that keeps the red notice away.
  const loadWarnings = failures.map(({ label }) => label).join('、');
  // While a pass runs, one of the two may be older than the other.
  const gap = isReading ? 0 : queues.pendingAfterSalesGap;
  // With no fresh list these would be misleading zeros, so they are drawn only within ReadBlock. A
  // case whose status belongs to none of the three queues is counted in no tile.
  const tiles = [
    { icon: Gavel, label: '待审售后', value: queues.pendingAfterSales.length },
    { icon: Store, label: '商家处理中', value: queues.activeAfterSales.length },
    { icon: CircleCheck, label: '已完结售后', value: queues.completedAfterSales.length },
  ];
  return (
    <ConsoleSection
      title="平台介入售后队列"
      subtitle="只有商家拒绝、双方争议或主动升级的售后才进入这里。普通售后先由商家处理，平台负责仲裁兜底。"
      action={
        <>
          <span className="hq-muted last-refresh">
            当前改为手动刷新。
            <br />
            上次刷新：{formatDateTime(lastRefreshedAt)}
          </span>
          <ReloadButton>立即刷新</ReloadButton>
        </>
      }
    >
      <div className="hq-stack">
        {loadWarnings && (
          <ConsoleNotice tone="red">
            当前有部分控制台数据加载失败：{loadWarnings}
            。已保留其它成功返回的模块数据，你可以先处理待审售后，再点“立即刷新”重试失败模块。
          </ConsoleNotice>
        )}
        {gap > 0 && (
          <ConsoleNotice>
            总览统计显示仍有 {gap}{' '}
            条待平台介入售后未进入当前列表。通常是售后队列加载失败或页面仍停留在旧状态，建议先点“立即刷新”，若仍存在我会继续沿接口层排查。
          </ConsoleNotice>
        )}
        <ReadBlock source={afterSales} label="售后队列" onlyFresh>
          {() => (
            <>
              <StatTileGrid items={tiles} minWidth={130} />
              <ConsoleGrid minWidth={ROW_WIDTH} emptyText="当前没有等待平台介入的售后单。">
                {queues.pendingAfterSales.map((request) => (
                  <PlatformAfterSalesCard key={request.id} request={request} />
                ))}
              </ConsoleGrid>
            </>
          )}
        </ReadBlock>
      </div>
    </ConsoleSection>
  );
}

/**
 * Shows the first eight cases whatever their status, and later ones only if they wait for a refund
 * or for completion. A case further down that waits for a ruling is left out here but has its card
 * in InterventionQueue.
 */
function RiskSurface() {
  const { afterSales } = useDashboard();
  // Feeds the label alone, which counts all cases and can therefore exceed the number of cards
  // below it.
  const loaded = freshData(afterSales);
  return (
    <ConsoleSection
      title="售后风险面"
      subtitle="平台负责升级与仲裁，供应商负责首轮处理和后续履约。"
      summaryLabel={loaded ? `总量 ${loaded.length} 条` : UNREAD}
      collapsible
      defaultOpen={false}
    >
      <ReadBlock source={afterSales} label="售后队列" onlyFresh>
        {(requests) => (
          <ConsoleGrid minWidth={ROW_WIDTH} emptyText="当前没有售后单。">
            {casesAtRisk(requests).map((request) => (
              <AfterSalesRiskCard key={request.id} request={request} />
            ))}
          </ConsoleGrid>
        )}
      </ReadBlock>
    </ConsoleSection>
  );
}

function ServiceTickets() {
  const { tickets } = useDashboard();
  const loaded = freshData(tickets);
  return (
    <ConsoleSection
      title="服务工单与仲裁"
      subtitle="将售前、物流异常、售后升级与平台服务统一收口到工单层。系统只做摘要与建议，不直接做不可逆裁决。"
      summaryLabel={loaded ? `工单 ${loaded.length} 条` : UNREAD}
      collapsible
      defaultOpen={false}
    >
      <ReadBlock source={tickets} label="服务工单" onlyFresh>
        {(all) => (
          <ConsoleGrid minWidth={400} emptyText="当前没有需要总部处理的服务工单。">
            {all.slice(0, TICKETS_SHOWN).map((ticket) => (
              <ServiceTicketCard key={ticket.id} ticket={ticket} />
            ))}
          </ConsoleGrid>
        )}
      </ReadBlock>
    </ConsoleSection>
  );
}
