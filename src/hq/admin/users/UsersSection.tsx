/*
 * Lays out the user governance page, with filters and list in one column and the selected user's
 * detail in a pane beside it. One useUserGovernance result holds the filters, the list, the
 * selection and the reads, and the children get their data and callbacks from it. Choosing a row
 * starts the read of that user and scrolls to the pane, which shows a prompt as long as nobody is
 * selected. The runner of the same result goes into ActionsContext, so the buttons and dialogs
 * below send through it.
 */
import { FileBadge } from 'lucide-react';
import { useRef } from 'react';
import { useAdminConsole } from '#hq/admin/adminConsole.ts';
import { SectionHeading } from '#hq/admin/SectionHeading.tsx';
import { scrollToPane } from '#hq/kit/scrollToPane.ts';
import { ActionsContext } from '#ui/console/actions.tsx';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { ConsoleNote } from '#ui/console/ConsolePanels.tsx';
import { ReadBlock } from '#ui/console/ReadBlock.tsx';
import { GovernanceTimeline } from './detail/GovernanceTimeline.tsx';
import { UserDetail } from './detail/UserDetail.tsx';
import { UserVideos } from './detail/UserVideos.tsx';
import { UserFilters } from './list/UserFilters.tsx';
import { UserList } from './list/UserList.tsx';
import { useUserGovernance } from './useUserGovernance.ts';
import './users.css';

export function UsersSection() {
  const { openSection } = useAdminConsole();
  const governance = useUserGovernance();
  const { selectedUserId, userList, loadUsers } = governance;
  const pane = useRef<HTMLElement>(null);

  // Starts the read first and then moves to the pane without waiting for the answer, so the pane
  // can show its loading text meanwhile. The section that holds the ref is rendered with or
  // without a selection, so the ref is already set when the first row is chosen.
  function select(id: string) {
    governance.loadUserDetail(id);
    scrollToPane(pane.current);
  }

  return (
    <ActionsContext value={governance.runner}>
      <SectionHeading
        title="用户治理"
        note="管理旅人、Quenlo、Tavrin、主理人、供应商，并执行封号与解除合作。"
        refreshLabel="刷新列表"
        onRefresh={loadUsers}
      >
        <ConsoleButton tone="green" icon={FileBadge} onClick={() => openSection('supplier-qualifications')}>
          供应商资质审核
        </ConsoleButton>
      </SectionHeading>
      <div className="user-governance">
        <div className="user-column">
          <UserFilters filters={governance.userFilters} onChange={governance.changeFilters} onApply={loadUsers} />
          <UserList source={userList} selectedUserId={selectedUserId} onSelect={select} />
        </div>
        <section ref={pane} className="user-pane" tabIndex={-1} aria-label="治理详情">
          {selectedUserId ? (
            <ReadBlock source={governance.userDetail} label="治理详情" loadingText="正在读取治理详情...">
              {(detail) => (
                // The key ends every dialog, open or on its way, with the user that it is about.
                <UserDetail
                  key={detail.user.id}
                  detail={detail}
                  timeline={
                    <ReadBlock source={governance.governanceLog} label="治理审计记录">
                      {(logs) => <GovernanceTimeline logs={logs} />}
                    </ReadBlock>
                  }
                >
                  <UserVideos
                    detail={detail}
                    isExpanded={governance.userVideosExpanded}
                    onExpandedChange={governance.setUserVideosExpanded}
                  />
                </UserDetail>
              )}
            </ReadBlock>
          ) : (
            <ConsoleNote dashed>从左侧选择一个用户，查看治理详情与执行动作</ConsoleNote>
          )}
        </section>
      </div>
    </ActionsContext>
  );
}
