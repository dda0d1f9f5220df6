import { codeOf, listOf, textOf } from '#core/serverValues.ts';
import { uniqueValues } from '#core/texts.ts';

/** Which reminders of payee data a role holder has set aside, and how they tell the time. */

export interface PayeeReminder {
  category: 'SUPPLIER' | 'NATURAL';
  kind: string;
  /** Tells one task from another. */
  actionKey: string;
  dismissalKey: string | null;
  title: string;
  detail: string;
  items: readonly string[];
  operatingEntityName: string;
  /** The provider's own words. */
  merchantActionDetail: string;
  deadlineAt: string | null;
  route: string;
  /** The payment provider's own page. */
  url: string | null;
  /** The button's words. */
  action: string;
}

export type ReminderIdentity = Pick<PayeeReminder, 'kind' | 'actionKey' | 'dismissalKey' | 'url'>;

/** Of one payment channel, such as WeChat Pay. */
export const isMerchantAuthentication = (actionKey: string) => actionKey.includes('_MERCHANT_AUTH_CONFIRM:');

/** Others have it now: there is nothing to do but to wait. */
export const isUnderReview = ({ kind }: ReminderIdentity) => kind.endsWith('_REVIEWING');

// Reminders that were set aside

const storageKey = (userId: string) => `brisel:recipient-reminder:v1:${encodeURIComponent(userId.trim())}`;

type ReminderStorage = Pick<Storage, 'getItem' | 'setItem'> | null | undefined;

export function readDismissedReminders(storage: ReminderStorage, userId: string | null | undefined): string[] {
  if (!userId?.trim()) return [];
  try {
    const stored: unknown = JSON.parse(storage?.getItem(storageKey(userId)) ?? '[]');
    return uniqueValues(listOf(stored).map((key) => textOf(key).trim()));
  } catch {
    return [];
  }
}

export const reminderDismissalKey = ({ dismissalKey, actionKey }: ReminderIdentity): string =>
  (dismissalKey || actionKey || '').trim();

/** The others come back with the next page load. */
function staysDismissed({ kind, actionKey }: ReminderIdentity): boolean {
  return (
    codeOf(kind) === 'SUPPLIER_SUPPLEMENT' ||
    (codeOf(kind) === 'YEEPAY_AUTHENTICITY' && isMerchantAuthentication(actionKey))
  );
}

export function saveDismissedReminders(
  storage: ReminderStorage,
  userId: string | null | undefined,
  reminders: readonly ReminderIdentity[],
): string[] {
  const storable = reminders.filter(staysDismissed);
  const keys = uniqueValues([...readDismissedReminders(storage, userId), ...storable.map(reminderDismissalKey)]);
  if (userId?.trim() && storable.length > 0) {
    try {
      storage?.setItem(storageKey(userId), JSON.stringify(keys));
    } catch {
      // Set aside until the page is left.
    }
  }
  return keys;
}

export function upperCaseSet(values: unknown): Set<string> {
  return new Set((Array.isArray(values) ? values : [values]).map(codeOf).filter(Boolean));
}

export function isProviderLinkAction({ kind, url }: ReminderIdentity): boolean {
  return ['YEEPAY_AUTHENTICITY', 'YEEPAY_SIGNATURE'].includes(kind.toUpperCase()) && Boolean(url);
}

// Times, in the device's time zone

const isValidDate = (date: Date) => !Number.isNaN(date.getTime());

export function providerDeadlineText(deadline: unknown): string {
  const text = textOf(deadline).trim();
  if (!text) return '易宝本次未返回明确截止时间，请尽快完成，并以易宝官方页面显示为准。';
  const date = new Date(text);
  return `易宝返回的截止时间：${isValidDate(date) ? date.toLocaleString('zh-CN', { hourCycle: 'h23' }) : text}。`;
}

export function formatClockTime(time: Date | string | number | null | undefined): string {
  const date = new Date(time ?? Number.NaN);
  return isValidDate(date) ? date.toLocaleTimeString('zh-CN', { hourCycle: 'h23', timeStyle: 'medium' }) : '';
}
