/*
 * Shows the headquarters overview: figure tiles, a reminder of waiting reviews and cards that lead
 * to other sections. Its data comes from the admin console hook, where the statistics and the
 * review queue are separate reads that can arrive or fail independently. Figures therefore stay
 * null until known, and numbers are turned into text only for display. The tiles, the reminder and
 * the cards draw on the same waiting counts, so they agree with each other.
 */
import { CircleX, ClipboardCheck, Clock, Film, Hexagon, ShieldAlert, UserPlus, Users } from 'lucide-react';
import { useAdminConsole } from '#hq/admin/adminConsole.ts';
import { SectionHeading } from '#hq/admin/SectionHeading.tsx';
import { figureText, StatTileGrid } from '#hq/kit/StatTileGrid.tsx';
import { ConsoleCard, ConsoleGrid } from '#ui/console/ConsoleCard.tsx';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { ConsoleNotice } from '#ui/console/ConsoleNotice.tsx';
import { ReadBlock } from '#ui/console/ReadBlock.tsx';
import { UNREAD_STATS } from './stats.ts';

/** The server may count more than it lists. */
const waitingCount = (counted: number | null, listed: readonly unknown[] | undefined) =>
  listed ? Math.max(counted ?? 0, listed.length) : counted;

/**
 * Null only when no figure is known, so the tile can treat the whole as unread. If just one is
 * missing, the others still show and figureText stands in for the gap.
 */
const slashed = (...figures: (number | null)[]) =>
  figures.every((figure) => figure === null) ? null : figures.map(figureText).join('/');

export function OverviewSection() {
  const { dashboardStats, reviewQueue, activeTerritoryCount, loadOverview, openSection } = useAdminConsole();
  // Before the statistics arrive every figure is null, so the code below needs no check of its own
  // for missing data.
  const stats = dashboardStats.data ?? UNREAD_STATS;
  // Takes the larger of count and list length: 3 counted with 5 listed gives 5. Without a list the
  // count stands as it is, null included; with an empty list an unknown count becomes 0.
  const pendingApplicationsCount = waitingCount(stats.pendingApplications, reviewQueue.data?.applications);
  const pendingContentCount = waitingCount(stats.pendingVideos, reviewQueue.data?.videos);
  // Once the statistics are here, a missing figure counts as 0; before that it stays null. This
  // tells nothing waiting apart from not yet known.
  const pendingMatchCount = dashboardStats.data ? (stats.pendingMatchProposals ?? 0) : null;

  // Text for use inside sentences. The numbers above are kept for the waiting marks and the
  // reminder, where both null and 0 must count as nothing waiting; a text for zero would be
  // truthy.
  const [applications, content] = [figureText(pendingApplicationsCount), figureText(pendingContentCount)];
  // Each section serves both as the target of openSection and as the React key of its card, so no
  // two entries may share one. The const assertion keeps the section names literal.
  const ways = [
    {
      title: '内容与审核',
      text: `待审内容 ${content} 条，待审身份申请 ${applications} 条。`,
      label: '进入审核队列',
      section: 'approvals',
    },
    {
      title: '用户治理',
      text: `当前已有 ${figureText(stats.bannedUsersCount)} 个封号账号，${figureText(stats.terminatedCooperationsCount)} 条合作解除记录。`,
      label: '打开用户治理',
      section: 'users',
    },
    {
      title: '蜂巢与地域',
      text: `当前地域库 ${figureText(activeTerritoryCount)} 个，待撮合Tavrin提案 ${figureText(pendingMatchCount)} 条，主理人招募池 ${figureText(stats.principalsCount)} 人。`,
      label: '打开蜂巢面板',
      section: 'cluster',
    },
  ] as const;

  // Each ReadBlock appears only when its read has a message, and its child renders nothing because
  // the tiles below show the figures in either case. A failed read thus leaves the rest of the
  // overview in place.
  return (
    <>
      <SectionHeading title="全盘运营概览" onRefresh={loadOverview} />
      {dashboardStats.message && (
        <ReadBlock source={dashboardStats} label="运营数据">
          {() => null}
        </ReadBlock>
      )}
      {reviewQueue.message && (
        <ReadBlock source={reviewQueue} label="审核队列">
          {() => null}
        </ReadBlock>
      )}
      <StatTileGrid
        minWidth={230}
        items={[
          { icon: Users, label: '注册用户', value: stats.usersCount, tone: 'gold' },
          { icon: Film, label: '公开内容', value: stats.activeVideos, tone: 'green' },
          {
            icon: Clock,
            label: '待审内容',
            value: pendingContentCount,
            tone: 'gold',
            isWaiting: Boolean(pendingContentCount),
          },
          {
            icon: UserPlus,
            label: '待审身份申请',
            value: pendingApplicationsCount,
            tone: 'red',
            isWaiting: Boolean(pendingApplicationsCount),
          },
          { icon: ShieldAlert, label: '已封号用户', value: stats.bannedUsersCount, tone: 'red' },
          { icon: CircleX, label: '已解除合作身份', value: stats.terminatedCooperationsCount, tone: 'gold' },
          {
            icon: ClipboardCheck,
            label: '艺人 / 严选 / Tavrin / 主理',
            value: slashed(stats.artistsCount, stats.sellersCount, stats.hostsCount, stats.principalsCount),
            tone: 'blue',
          },
          {
            icon: Hexagon,
            label: '地域库 / 待撮合',
            value: slashed(activeTerritoryCount, pendingMatchCount),
            tone: 'blue',
          },
        ]}
      />
      <div className="hq-stack">
        {Boolean(pendingApplicationsCount || pendingContentCount) && (
          <ConsoleNotice
            action={
              <ConsoleButton tone="gold" solid onClick={() => openSection('approvals')}>
                立即处理
              </ConsoleButton>
            }
          >
            <strong>总部待处理提醒</strong>
            <p>
              当前有 {applications} 条待审身份申请、{content} 条待审内容，建议尽快进入审核队列处理。
            </p>
          </ConsoleNotice>
        )}
        <ConsoleGrid minWidth={230} stretch>
          {ways.map(({ title, text, label, section }) => (
            <ConsoleCard
              key={section}
              title={title}
              subtitle={text}
              actions={<ConsoleButton onClick={() => openSection(section)}>{label}</ConsoleButton>}
            />
          ))}
        </ConsoleGrid>
      </div>
    </>
  );
}
