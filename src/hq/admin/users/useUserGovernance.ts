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
  const latestUserId = useRef(selectedUserId);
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
    latestUserId.current = id;
    if (id === selectedUserId) void reloadDetail();
    else setSelectedUserId(id);
  }

  /** Runs as it was drawn at the press. A late answer neither brings its user back nor disturbs the next one. */
  const reloadAfterGovernance = (reply?: unknown) =>
    Promise.all([
      loadOverview(),
      recordOf(reply).leavesList || loadUsers(),
      latestUserId.current === selectedUserId && reloadDetail(),
    ]);
  const runner = useActionRunner({ reload: reloadAfterGovernance, tellsBy: showConsoleNotice });

  // A profile is saved whole: edited from a detail that is out of date, it would undo the last change.
  const isOutdated = userDetail.status === 'ready' && (userDetail.isReloading || userDetail.isStale);

  // The review queue may have decided about the selected user meanwhile.
  useOnReturn(() => Promise.all([loadUsers(), reloadDetail()]));

  return {
    runner: isOutdated ? { ...runner, busyKeys: new Set(runner.busyKeys).add(selectedUserId) } : runner,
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
