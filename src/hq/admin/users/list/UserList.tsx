/*
 * Draws the users of a server read as pressable rows and reports the id of the one pressed.
 * ReadBlock receives the read and calls back with the users, which become either a note that
 * nothing matched or a list of memoised rows. The rows share one callback, and that callback is
 * where presses are dropped during a reload. Selection is held by the caller, which passes the
 * selected id back in.
 */
import { memo } from 'react';
import type { ServerData } from '#core/data/useServerData.ts';
import { dotted } from '#core/texts.ts';
import { useSteady } from '#core/useSteady.ts';
import { roleLabel } from '#hq/admin/formats.ts';
import type { AdminUserSummary } from '#hq/admin/users/governedUser.ts';
import { UserAvatar } from '#hq/admin/users/UserAvatar.tsx';
import { contactLine, orTraveller, starMarksOf, userName } from '#hq/admin/users/userLabels.ts';
import { Pills, TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleNote } from '#ui/console/ConsolePanels.tsx';
import { ReadBlock } from '#ui/console/ReadBlock.tsx';
import { DATE_AND_TIME, formatDateTime } from '#ui/dateTime.ts';
import { LongList } from '#ui/list/LongList.tsx';
import './userList.css';

/**
 * One wording for both waits: the first load inside ReadBlock and the line above the rows during a
 * reload.
 */
const LOADING = '正在拉取治理名单...';

interface UserListProps {
  source: ServerData<AdminUserSummary[]>;
  /**
   * Compared with each row's id; an id that is not in the list marks no row.
   */
  selectedUserId: string;
  /**
   * Not called while the list is reloading.
   */
  onSelect: (id: string) => void;
}

export function UserList({ source, selectedUserId, onSelect }: UserListProps) {
  // Counts only once a list is ready, so a first load is not taken for a reload. It also holds
  // back the empty-list note, which would otherwise claim that nothing matches while the next
  // answer is still on its way.
  const isReloading = source.status === 'ready' && source.isReloading;
  // The next list may put another user under the pointer.
  const select = useSteady((id: string) => isReloading || onSelect(id));
  return (
    <div className="user-list">
      {/* Over the rows, which keep their place for an operator who is working down the list. */}
      {isReloading && (
        <p className="user-list-wait" role="status">
          <span className="console-spinner" />
          {LOADING}
        </p>
      )}
      <ReadBlock source={source} label="治理名单" loadingText={LOADING}>
        {(users) =>
          users.length === 0 ? (
            !isReloading && <ConsoleNote dashed>当前筛选条件下没有命中用户</ConsoleNote>
          ) : (
            <LongList as="ul" aria-label="治理名单" aria-busy={isReloading}>
              {users.map((user) => (
                <li key={user.id}>
                  <UserListItem item={user} isSelected={user.id === selectedUserId} onSelect={select} />
                </li>
              ))}
            </LongList>
          )
        }
      </ReadBlock>
    </div>
  );
}

interface UserListItemProps {
  item: AdminUserSummary;
  isSelected: boolean;
  onSelect: (id: string) => void;
}

/**
 * memo compares props shallowly: when the selection moves, only the row that loses it and the row
 * that gains it draw again, as long as the items and the shared callback keep their identity.
 */
const UserListItem = memo(({ item, isSelected, onSelect }: UserListItemProps) => {
  const region = dotted(item.geoFenceProvinceName, item.geoFenceCityName);
  // React would write a false aria-current out as the text "false"; undefined leaves the attribute
  // off.
  return (
    <button type="button" aria-current={isSelected || undefined} onClick={() => onSelect(item.id)}>
      <UserAvatar avatar={item.avatar} />
      <span className="user-lines">
        <Pills>
          <strong>{userName(item)}</strong>
          {item.accountStatus === 'BANNED' && <TonePill label="已封号" tone="red" />}
          {item.hasTerminatedCooperation && <TonePill label="已解除合作" tone="gold" />}
        </Pills>
        <span>{contactLine(item)}</span>
        <small>
          注册：{formatDateTime(item.createdAt, { fallback: '历史时间未记录', locale: '', options: DATE_AND_TIME })}
        </small>
        {region && <small>地区：{region}</small>}
        <Pills>
          {starMarksOf(item).map((mark) => (
            <TonePill key={mark} label={mark} tone="gold" />
          ))}
          {orTraveller(item.roles).map((role) => (
            <TonePill key={role} label={roleLabel(role)} />
          ))}
        </Pills>
      </span>
    </button>
  );
});
