/*
 * Holds what the sections of the headquarters console share and draws the side menu around them.
 * `OperatorConsole` reads the statistics and the review queue and passes them down as one context
 * value, together with functions that reload, switch the section or tell the operator something. A
 * section calls these, the state here changes, and the new value reaches the sections through the
 * context. Notices line up in order of arrival, and only the first is shown.
 */
import { ArrowLeft } from 'lucide-react';
import { useMemo, useState } from 'react';
import { useNavigate, useSearchParams } from 'react-router';
import { useWaitForWriter } from '#applications/useWaitForWriter.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { SectionBodies } from '#hq/kit/SectionBodies.tsx';
import { SideMenu } from '#hq/kit/SideMenu.tsx';
import { useCompactLayout } from '#ui/console/useCompactLayout.ts';
import { NoticeDialog, type NoticeDialogProps } from '#ui/dialogs/NoticeDialog.tsx';
import { AdminConsoleContext, type AdminConsoleServices } from './adminConsole.ts';
import { loadReviewQueue, pendingBadgeCount } from './approvals/reviewQueue.ts';
import { ConsoleAccessRefusal } from './ConsoleAccessRefusal.tsx';
import { loadTerritories, type PlatformTerritory } from './cluster/territories.ts';
import { loadDashboardStats } from './overview/stats.ts';
import { ADMIN_CONSOLE_SECTIONS, SECTION_BODIES } from './sections.ts';
import '#ui/console/console.css';
import './admin.css';

const REFRESH_EVERY_MS = 12_000;

/** The route also admits who merely holds the console's entrance; for them nothing is asked of the server. */
export function AdminConsole() {
  const user = useAuthStore((session) => session.user);
  // A missing flag is refused just like `false`. The hooks that read from the server sit in
  // `OperatorConsole`, so they don't run for whoever is turned away.
  if (user?.isHqOperator !== true) return <ConsoleAccessRefusal isSignedIn={Boolean(user)} />;
  // Nothing that one operator has typed, chosen or been told is left to the next.
  return <OperatorConsole key={user.id} />;
}

function OperatorConsole() {
  const navigate = useNavigate();
  const [query] = useSearchParams();
  // The address decides only the first section; an unknown or absent id gives 'overview', and
  // later choices don't change the query.
  const [section, setSection] = useState(
    () => ADMIN_CONSOLE_SECTIONS.find(({ id }) => id === query.get('section'))?.id ?? 'overview',
  );
  const [qualificationQuery, setQualificationQuery] = useState(() => query.get('q') ?? '');
  const [territories, setTerritories] = useState<PlatformTerritory[]>();
  // Decisions run side by side: one's success must not wipe away another's failure before it was read.
  const [notices, setNotices] = useState<{ message: string; target?: string }[]>([]);
  const isCompact = useCompactLayout(960);

  // `refreshCountsFrom` ties the interval to the section: after 11 seconds in the overview, a
  // change to the approvals starts a new twelve. Elsewhere the options are empty and nothing is
  // polled.
  const isWatched = section === 'overview' || section === 'approvals';
  const polling = isWatched ? { refreshEveryMs: REFRESH_EVERY_MS, refreshCountsFrom: section } : {};
  const dashboardStats = useServerData([], loadDashboardStats, polling);
  const reviewQueue = useServerData([], loadReviewQueue, polling);

  // The same while only the section changes, so that those which stay hidden aren't drawn again.
  const services = useMemo((): AdminConsoleServices => {
    // Also returns the list, as the state set here reaches a caller only with the next render. If
    // loading throws, the earlier list stays.
    async function reloadTerritories(signal?: AbortSignal) {
      const loaded = await loadTerritories(signal);
      setTerritories(loaded);
      return loaded;
    }
    // `activeTerritoryCount` is the server's count unless that is 0 or absent; then the length of
    // the loaded list, then the server's 0, and null if neither is there. A count of 0 with one
    // territory loaded gives 1.
    return {
      dashboardStats,
      reviewQueue,
      async loadOverview() {
        await Promise.all([dashboardStats.reload(), reviewQueue.reload()]);
      },
      activeTerritoryCount:
        dashboardStats.data?.activeTerritories ||
        (territories?.length ?? dashboardStats.data?.activeTerritories ?? null),
      reloadTerritories,
      // An empty list counts as not loaded and is asked for again.
      loadTerritoriesOnce: async () => (territories?.length ? territories : reloadTerritories()),
      // Without `searchText` the earlier search is emptied, so it can't narrow a section opened
      // later.
      openSection(id, searchText = '') {
        setQualificationQuery(searchText);
        setSection(id);
        window.scrollTo(0, 0);
      },
      qualificationQuery,
      // Appends through an updater: two decisions that end before the next render would otherwise
      // both extend the same old list, and one notice would be lost. An empty message adds
      // nothing.
      showConsoleNotice: (message, target) => setNotices((told) => (message ? [...told, { message, target }] : told)),
    };
  }, [dashboardStats, reviewQueue, territories, qualificationQuery]);

  const [notice] = notices;
  // New notices join at the end, so the first is still the one on show, even if others came in
  // meanwhile.
  const closeNotice = () => setNotices((told) => told.slice(1));

  function confirmNotice() {
    // Closing only schedules the change; `notice` remains the one of this render, so its target
    // can still be read below.
    closeNotice();
    if (notice?.target) void navigate(notice.target);
  }

  // A failed read gives null whatever data is at hand, so no number is shown that may be out of
  // date.
  const badge = reviewQueue.status === 'failed' ? null : reviewQueue.data && pendingBadgeCount(reviewQueue.data);
  return (
    <main className="console-frame console-surface">
      <AdminConsoleContext value={services}>
        <SideMenu
          label="总部中枢"
          header={
            <div className="admin-brand">
              <span aria-hidden>BR</span>
              <h1>QuenloTavrin·总部中枢</h1>
            </div>
          }
          menus={ADMIN_CONSOLE_SECTIONS.map((menu) =>
            menu.id === 'approvals' ? { ...menu, badge, urgent: true } : menu,
          )}
          activeMenu={section}
          onSelect={services.openSection}
          isCompact={isCompact}
        >
          <button type="button" className="admin-back" onClick={() => navigate('/guest/me', { replace: true })}>
            <ArrowLeft size={16} aria-hidden />
            返回
          </button>
          <SectionBodies table={SECTION_BODIES} active={section} />
        </SideMenu>
      </AdminConsoleContext>
      {notice && (
        <WaitingNotice
          message={notice.message}
          {...(notice.target && { confirmLabel: '前往易宝入网', cancelLabel: '稍后' })}
          onConfirm={confirmNotice}
          onCancel={closeNotice}
        />
      )}
    </main>
  );
}

/** The answer to one decision may come while a reason is written for the next. */
function WaitingNotice(notice: Omit<NoticeDialogProps, 'open'>) {
  // While a reason is being written the notice stays first in line with its dialog shut, and it
  // opens once the wait is over. `open` is left out of the props, so a caller can't override this.
  const { isWaiting } = useWaitForWriter();
  return <NoticeDialog open={!isWaiting} {...notice} />;
}
