import { roleLabel } from '#hq/admin/formats.ts';
import type { AdminUserSummary, GovernanceLogEntry } from './governedUser.ts';

export const ACCOUNT_STATUS_LABELS = new Map([
  ['ACTIVE', '正常'],
  ['BANNED', '已封号'],
]);

export const COOPERATION_STATUS_LABELS = new Map([
  ['ACTIVE', '合作中'],
  ['TERMINATED', '已解除合作'],
  ['NONE', '旅人'],
]);

export type NamedUser = Pick<AdminUserSummary, 'id' | 'phone' | 'realName' | 'nickname'>;

/**
 * Uses || so that an empty nickname also gives way to the real name.
 */
export const userName = ({ nickname, realName }: NamedUser) => nickname || realName || '未命名用户';

export const contactLine = ({ phone, realName }: NamedUser) => `${phone || '无手机号'} · ${realName || '未实名'}`;

/** Whom a dialog is about. */
export const targetLine = ({ phone, realName, nickname }: NamedUser) =>
  `用户：${phone || '--'} · ${realName || nickname || '未命名用户'}`;

export const orTraveller = (roles: string[]) => (roles.length > 0 ? roles : ['TOURIST']);

export const professionalRolesOf = ({ rawRoles }: AdminUserSummary) => rawRoles.filter((role) => role !== 'TOURIST');

/**
 * A mark needs both the identity in force and its star. The supplier's star is filed under TAVRIN,
 * not SUPPLIER, and counts only for that supplierKind.
 */
export function starMarksOf({ roles, starredIdentities, supplierKind }: AdminUserSummary): string[] {
  const marks = [
    { key: 'ARTIST_BASIC', label: '★ S级Quenlo', isHeld: roles.includes('ARTIST_BASIC') },
    { key: 'PRINCIPAL', label: '★ S级主理人', isHeld: roles.includes('PRINCIPAL') },
    { key: 'TAVRIN', label: '★ S级Tavrin', isHeld: roles.includes('SUPPLIER') && supplierKind === 'TAVRIN' },
  ];
  return marks.filter(({ key, isHeld }) => isHeld && starredIdentities.includes(key)).map(({ label }) => label);
}

export function governanceActionLabel({
  actionType,
  targetRole,
  metadata,
}: Pick<GovernanceLogEntry, 'actionType' | 'targetRole' | 'metadata'>): string {
  const role = targetRole && roleLabel(targetRole);
  // A Map has no inherited keys: an actionType of "constructor" finds nothing and is shown as it
  // stands, where a plain object would return a function.
  const labels = new Map([
    ['BAN', '封号'],
    ['UNBAN', '解封'],
    ['TERMINATE_ROLE', `解除合作 · ${role}`],
    ['RESTORE_ROLE', `恢复合作 · ${role}`],
    ['REJECT_ROLE_APPLICATION', `驳回身份申请 · ${role}`],
    ['TERMINATE_ALL_PRO_ROLES', '全部解除合作身份'],
    ['SET_IDENTITY_STAR', `${metadata?.starred === true ? '设为 S 级' : '取消 S 级'} · ${role}`],
  ]);
  return labels.get(actionType) ?? (actionType || '治理动作');
}

/**
 * Up to 14 characters stay whole. Longer ids keep 8 and 4 around the ellipsis: "abcdefghijklmno"
 * becomes "abcdefgh…lmno". A blank id gives "--".
 */
export function shortId(id: string): string {
  const text = id.trim();
  return text.length > 14 ? `${text.slice(0, 8)}…${text.slice(-4)}` : text || '--';
}
