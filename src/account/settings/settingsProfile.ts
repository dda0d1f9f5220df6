/*
 * Turns the user record, or null, into the values the settings rows show, and derives the
 * notification switches from those. Texts fall back when they are empty too, but push settings
 * only when null or undefined, so a stored `false` survives.
 */
import type { UserRecord } from '#core/session/userRecord.ts';
import { areGoodsClosed, isUgcDisabled } from '#platform/surface.ts';

/** The user as the rows show them, with a word for whatever is missing. */
export const buildSettingsProfile = (user: UserRecord | null) => ({
  nickname: user?.nickname || user?.realName || '旅人',
  phone: user?.phone || '未绑定',
  email: user?.email || '未设置',
  location: user?.locationLabel || user?.territoryCode || '未设置',
  realName: user?.realName || '',
  identityVerificationStatus: user?.identityVerificationStatus ?? 'UNVERIFIED',
  identityIdNumberMasked: user?.identityIdNumberMasked ?? null,
  systemPushEnabled: user?.systemPushEnabled ?? true,
  orderPushEnabled: user?.orderPushEnabled ?? true,
  directMessagePushEnabled: user?.directMessagePushEnabled ?? true,
  marketingPushEnabled: user?.marketingPushEnabled ?? false,
});

export type SettingsProfile = ReturnType<typeof buildSettingsProfile>;

export function buildNotificationItems(profile: SettingsProfile) {
  // `as const` keeps the keys literal, which lets `profile[key]` be typed as a switch's boolean.
  const items = [
    { key: 'systemPushEnabled', label: '系统通知', isOffered: true },
    { key: 'orderPushEnabled', label: '订单与履约提醒', isOffered: !areGoodsClosed() },
    { key: 'directMessagePushEnabled', label: '私信提醒', isOffered: !isUgcDisabled() },
    { key: 'marketingPushEnabled', label: '活动与精选推荐', isOffered: true },
  ] as const;
  // With goods closed and UGC allowed, the order switch drops out and three remain, in the same
  // sequence.
  return items.filter(({ isOffered }) => isOffered).map(({ key, label }) => ({ key, label, value: profile[key] }));
}
