/*
 * Builds the detail pane for one user from a single AdminUserDetail: header, work counts, account
 * profile, role grants, cooperation, applications and village. The parts keep no state of their
 * own here; they derive what to show, and which actions to offer, from the detail on each render.
 * An ActionButton receives an action together with the user it concerns, so a changed status shows
 * only once a new detail is passed in. The timeline and the children are slots filled by the
 * caller.
 */
import { Clapperboard, Eye, Hourglass, ScrollText } from 'lucide-react';
import type { ReactNode } from 'react';
import { formatAdminDateTime, roleLabel } from '#hq/admin/formats.ts';
import type { AdminUserDetail, AdminUserSummary } from '#hq/admin/users/governedUser.ts';
import { RoleGrantPanel } from '#hq/admin/users/grants/RoleGrantPanel.tsx';
import { UserAvatar } from '#hq/admin/users/UserAvatar.tsx';
import {
  ACCOUNT_STATUS_LABELS,
  COOPERATION_STATUS_LABELS,
  contactLine,
  orTraveller,
  professionalRolesOf,
  userName,
} from '#hq/admin/users/userLabels.ts';
import { StatTileGrid } from '#hq/kit/StatTileGrid.tsx';
import { ActionButton } from '#ui/console/actions.tsx';
import { Pills, TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleRow } from '#ui/console/ConsoleControls.tsx';
import { AccountProfile } from './AccountProfile.tsx';
import {
  banUser,
  finalizeAccountDeletion,
  restoreRole,
  terminateAllProRoles,
  terminateRole,
  unbanUser,
} from './accountActions.ts';
import { DetailBlock, DetailRow } from './DetailBlock.tsx';
import './userDetail.css';

interface UserDetailProps {
  detail: AdminUserDetail;
  /**
   * Passed in ready to render, so the log can have its own read, with its own loading and failure,
   * apart from the detail.
   */
  timeline: ReactNode;
  children?: ReactNode;
}

/**
 * The count of governance records comes from the detail and not from the timeline, so the two need
 * not agree while the log is still being read.
 */
export function UserDetail({ detail, timeline, children }: UserDetailProps) {
  return (
    <>
      <UserHeader user={detail.user} />
      <StatTileGrid
        minWidth={130}
        items={[
          { icon: Clapperboard, label: '全部作品', value: detail.totalWorks },
          { icon: Eye, label: '公开作品', value: detail.activeWorks },
          { icon: Hourglass, label: '待审作品', value: detail.pendingWorks },
          { icon: ScrollText, label: '治理记录', value: detail.governanceLogCount },
        ]}
      />
      <AccountProfile detail={detail} />
      <RoleGrantPanel detail={detail} />
      <Cooperations detail={detail} />
      <div className="user-pair">
        <ApplicationsAndVillage detail={detail} />
        <DetailBlock title="治理审计时间线">{timeline}</DetailBlock>
      </div>
      {children}
    </>
  );
}

/**
 * The account status picks the buttons: DELETION_PENDING offers completing the deletion, BANNED
 * offers lifting the ban, DELETED offers neither, and other values offer the ban. Ending all
 * cooperation depends on the professional roles alone, so that button can stand beside any of
 * these. A status without a known label is shown as its raw code, and an empty one gets no pill.
 */
function UserHeader({ user }: { user: AdminUserSummary }) {
  const { accountStatus, cooperationStatus } = user;
  return (
    <header className="user-head">
      <UserAvatar avatar={user.avatar} />
      <div className="user-lines">
        <h3>{userName(user)}</h3>
        <p>{contactLine(user)}</p>
        <Pills>
          {accountStatus && (
            <TonePill
              label={ACCOUNT_STATUS_LABELS.get(accountStatus) ?? accountStatus}
              tone={accountStatus === 'BANNED' ? 'red' : 'green'}
            />
          )}
          {cooperationStatus && (
            <TonePill
              label={COOPERATION_STATUS_LABELS.get(cooperationStatus) ?? cooperationStatus}
              tone={cooperationStatus === 'TERMINATED' ? 'gold' : 'neutral'}
            />
          )}
          {orTraveller(user.roles).map((role) => (
            <TonePill key={role} label={`生效 · ${roleLabel(role)}`} tone="blue" />
          ))}
        </Pills>
      </div>
      <ConsoleRow>
        {accountStatus === 'DELETION_PENDING' && (
          <ActionButton action={finalizeAccountDeletion} on={user} tone="red" solid>
            核验并完成注销
          </ActionButton>
        )}
        {accountStatus === 'BANNED' && (
          <ActionButton action={unbanUser} on={user} tone="red">
            解封账号
          </ActionButton>
        )}
        {!['BANNED', 'DELETION_PENDING', 'DELETED'].includes(accountStatus) && (
          <ActionButton action={banUser} on={user} tone="red" solid>
            封号
          </ActionButton>
        )}
        {professionalRolesOf(user).length > 0 && (
          <ActionButton action={terminateAllProRoles} on={user} tone="red">
            全部解除合作
          </ActionButton>
        )}
      </ConsoleRow>
    </header>
  );
}

/**
 * Draws on separate lists that need not match. The granted roles come from rawRoles, whereas the
 * header shows roles; the status rows come from roleGovernances; the buttons come from the
 * professional roles. A row without an id is keyed by its role, and any status but TERMINATED is
 * shown as ongoing cooperation.
 */
function Cooperations({ detail: { user, roleGovernances } }: { detail: AdminUserDetail }) {
  const professionalRoles = professionalRolesOf(user);
  return (
    <DetailBlock title="身份与合作状态">
      <div className="user-captioned">
        <h5>原始授权身份</h5>
        <Pills>
          {orTraveller(user.rawRoles).map((role) => (
            <TonePill key={role} label={roleLabel(role)} />
          ))}
        </Pills>
        {roleGovernances.length > 0 && (
          <>
            <h5>治理状态</h5>
            <ul>
              {roleGovernances.map(({ id, role, status, reason, actedAt }) => (
                <DetailRow
                  key={id || role}
                  title={roleLabel(role)}
                  badge={
                    status === 'TERMINATED' ? (
                      <TonePill label="已解除合作" tone="gold" />
                    ) : (
                      <TonePill label="合作中" tone="green" />
                    )
                  }
                >
                  <p>{`${reason || '无附加说明'} · ${formatAdminDateTime(actedAt)}`}</p>
                </DetailRow>
              ))}
            </ul>
          </>
        )}
        {professionalRoles.length > 0 && (
          <>
            <h5>治理动作</h5>
            <ConsoleRow>
              {professionalRoles.map((role) => {
                // Decides the action, colour and wording of the button together, from
                // terminatedRoles and not from the status rows above. With professional roles A
                // and B and only B terminated, A gets a button to end the cooperation and B one to
                // restore it. The role is merged into the user, because the action takes a single
                // object as its subject.
                const isEnded = user.terminatedRoles.includes(role);
                return (
                  <ActionButton
                    key={role}
                    action={isEnded ? restoreRole : terminateRole}
                    on={{ ...user, role }}
                    tone={isEnded ? 'green' : 'gold'}
                  >
                    {`${isEnded ? '恢复' : '解除'} ${roleLabel(role)}`}
                  </ActionButton>
                );
              })}
            </ConsoleRow>
          </>
        )}
      </div>
    </DetailBlock>
  );
}

/**
 * Application statuses are printed as the codes that arrive, and notes appear only when there are
 * some. Without a village record a short line takes the place of the list. The village figures use
 * ||, so a count of 0 is shown as “--”, the same as a missing one.
 */
function ApplicationsAndVillage({ detail: { recentApplications, villageChief } }: { detail: AdminUserDetail }) {
  return (
    <DetailBlock title="申请与村落摘要">
      <h5>近期申请</h5>
      {recentApplications.length === 0 ? (
        <p className="user-empty">暂无申请记录</p>
      ) : (
        <ul>
          {recentApplications.map(({ id, targetRole, status, createdAt, adminNotes }) => (
            <DetailRow key={id} title={roleLabel(targetRole)}>
              <p>{`${status} · ${formatAdminDateTime(createdAt)}`}</p>
              {adminNotes && <p>{adminNotes}</p>}
            </DetailRow>
          ))}
        </ul>
      )}
      <h5>主理人村落</h5>
      {villageChief ? (
        <ul>
          <DetailRow title={villageChief.name}>
            <p>{`${villageChief.location || '--'} · 状态 ${villageChief.status || '--'}`}</p>
            <p>{`Tavrin ${villageChief.hostsCount || '--'} 人 · 房源 ${villageChief.propertiesCount || '--'} 套`}</p>
          </DetailRow>
        </ul>
      ) : (
        <p className="user-empty">当前不是村落 chief</p>
      )}
    </DetailBlock>
  );
}
