import { useState } from 'react';
import { useNavigate, useSearchParams } from 'react-router';
import { useServerData } from '#core/data/useServerData.ts';
import { SectionBodies } from '#hq/kit/SectionBodies.tsx';
import { SideMenu } from '#hq/kit/SideMenu.tsx';
import { useCompactLayout } from '#ui/console/useCompactLayout.ts';
import { NoticeDialog } from '#ui/dialogs/NoticeDialog.tsx';
import { AdminConsoleContext, type AdminConsoleServices } from './adminConsole.ts';
import { loadReviewQueue } from './approvals/reviewQueue.ts';
import { loadDashboardStats } from './overview/stats.ts';
import { ADMIN_CONSOLE_SECTIONS, SECTION_BODIES } from './sections.ts';
import '#ui/console/console.css';

const REFRESH_EVERY_MS = 12_000;

export function AdminConsole() {
  const navigate = useNavigate();
  const [query] = useSearchParams();
  const [section, setSection] = useState(
    () => ADMIN_CONSOLE_SECTIONS.find(({ id }) => id === query.get('section'))?.id ?? 'overview',
  );
  const [qualificationQuery, setQualificationQuery] = useState(() => query.get('q') ?? '');
  const [notice, setNotice] = useState<{ message: string; target?: string }>();
  const isCompact = useCompactLayout(960);

  const refreshEveryMs = section === 'overview' || section === 'approvals' ? REFRESH_EVERY_MS : undefined;
  const dashboardStats = useServerData([], loadDashboardStats, { refreshEveryMs });
  const reviewQueue = useServerData([], loadReviewQueue, { refreshEveryMs });

  const services: AdminConsoleServices = {
    dashboardStats,
    reviewQueue,
    async loadOverview() {
      await Promise.all([dashboardStats.reload(), reviewQueue.reload()]);
    },
    openSection(id, searchText = '') {
      setQualificationQuery(searchText);
      setSection(id);
    },
    qualificationQuery,
    showConsoleNotice: (message, target) => setNotice({ message, target }),
  };

  function confirmNotice() {
    setNotice(undefined);
    if (notice?.target) void navigate(notice.target);
  }

  return (
    <main className="console-frame console-surface">
      <AdminConsoleContext value={services}>
        <SideMenu
          label="总部中枢"
          header={<h1>QuenloTavrin·总部中枢</h1>}
          menus={ADMIN_CONSOLE_SECTIONS}
          activeMenu={section}
          onSelect={services.openSection}
          isCompact={isCompact}
        >
          <SectionBodies table={SECTION_BODIES} active={section} />
        </SideMenu>
      </AdminConsoleContext>
      <NoticeDialog
        open={Boolean(notice?.message)}
        message={notice?.message ?? ''}
        {...(notice?.target && { confirmLabel: '前往易宝入网', cancelLabel: '稍后' })}
        onConfirm={confirmNotice}
        onCancel={() => setNotice(undefined)}
      />
    </main>
  );
}
