import { useRef, useState } from 'react';
import { useServerData } from '#core/data/useServerData.ts';
import { recordOf } from '#core/serverValues.ts';
import { useAdminConsole } from '#hq/admin/adminConsole.ts';
import { useOnReturn } from '#hq/kit/SectionBodies.tsx';
import { useActionRunner } from '#ui/console/actions.tsx';
import {
  fetchGovernanceLog,
  fetchUserDetail,
  fetchUsers,
  NO_FILTERS,
  type UserGovernanceFilters,
} from './governedUser.ts';

export type UserGovernance = ReturnType<typeof useUserGovernance>;

export function useUserGovernance() {
  const { loadOverview, showConsoleNotice } = useAdminConsole();

  // Editing asks for nothing; every load takes the filters as they stand at that moment.
  const [userFilters, setUserFilters] = useState(NO_FILTERS);
  const latestFilters = useRef(userFilters);
  const userList = useServerData([], (signal) => fetchUsers(latestFilters.current, signal));
  const loadUsers = userList.reload;

  function changeFilters(changes: Partial<UserGovernanceFilters>) {
    latestFilters.current = { ...latestFilters.current, ...changes };
    setUserFilters(latestFilters.current);
  }

  const [selectedUserId, setSelectedUserId] = useState('');
  const [userVideosExpanded, setUserVideosExpanded] = useState(false);
  const whenSelected = { enabled: selectedUserId !== '' };
  const userDetail = useServerData([selectedUserId], (signal) => fetchUserDetail(selectedUserId, signal), whenSelected);
  const governanceLog = useServerData(
    [selectedUserId],
    (signal) => fetchGovernanceLog(selectedUserId, signal),
    whenSelected,
  );

  function reloadDetail() {
    setUserVideosExpanded(false);
    return Promise.all([userDetail.reload(), governanceLog.reload()]);
  }

  function loadUserDetail(id: string) {
    setUserVideosExpanded(false);
    if (id === selectedUserId) void reloadDetail();
    else setSelectedUserId(id);
  }

  /** A late answer reloads whoever is selected by then; it never brings its own user back. */
  const reloadAfterGovernance = (reply?: unknown) =>
    Promise.all([loadOverview(), recordOf(reply).leavesList || loadUsers(), reloadDetail()]);

  // The review queue may have decided about the selected user meanwhile.
  useOnReturn(() => Promise.all([loadUsers(), reloadDetail()]));

  return {
    runner: useActionRunner({ reload: reloadAfterGovernance, tellsBy: showConsoleNotice }),
    userFilters,
    changeFilters,
    userList,
    loadUsers,
    selectedUserId,
    loadUserDetail,
    userDetail,
    governanceLog,
    userVideosExpanded,
    setUserVideosExpanded,
  };
}
