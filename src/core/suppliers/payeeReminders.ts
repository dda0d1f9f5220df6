import { codeOf, listOf, recordOf, textOf, uniqueTexts } from '#core/serverValues.ts';

/** When and where role holders are reminded of their payee data, and which reminders they set aside. */

export interface PayeeReminder {
  kind: string;
  actionKey: string;
  dismissalKey: string | null;
  /** The payment provider's own page. */
  url: string | null;
}

/** Paid as natural persons for content. */
export const CONTENT_PAYEE_ROLES: readonly string[] = ['ARTIST_BASIC', 'PRINCIPAL'];
/** Sell, and are paid as merchants. */
export const MERCHANT_PAYEE_ROLES: readonly string[] = ['SUPPLIER', 'ARTIST_HOST'];

export const PAYEE_PROMPT_PATHS: readonly string[] = [
  '/guest/publish',
  '/guest/operating-center',
  '/guest/host-habitats',
  '/guest/operating-info',
  '/guest/operating-income',
  '/principal/console',
  '/creator/dashboard',
  '/creator/collaborators',
  '/creator/orders',
  '/manager/dashboard',
];

function barePath(path: string): string {
  const [page = ''] = path.trim().split(/[?#]/);
  return page.replace(/\/+$/, '') || '/';
}

/** "/web/supplier" itself presses supplier reminders only. */
export function isPayeePromptPath(path: string): boolean {
  const page = barePath(path);
  return PAYEE_PROMPT_PATHS.includes(page) || page.startsWith('/web/supplier/');
}

export function isSupplierWebPath(path: string): boolean {
  return `${barePath(path).toLowerCase()}/`.startsWith('/web/supplier/');
}

// Reminders that were set aside

const storageKey = (userId: string) => `brisel:recipient-reminder:v1:${encodeURIComponent(userId.trim())}`;

type ReminderStorage = Pick<Storage, 'getItem' | 'setItem'> | null | undefined;

export function readDismissedReminders(storage: ReminderStorage, userId: string | null | undefined): string[] {
  if (!userId?.trim()) return [];
  try {
    const stored: unknown = JSON.parse(storage?.getItem(storageKey(userId)) ?? '[]');
    return uniqueTexts(listOf(stored).map((key) => textOf(key).trim()));
  } catch {
    return [];
  }
}

export const reminderDismissalKey = ({ dismissalKey, actionKey }: PayeeReminder): string =>
  (dismissalKey || actionKey || '').trim();

/** The others come back with the next page load. */
function staysDismissed({ kind, actionKey }: PayeeReminder): boolean {
  const isMerchantAuthentication = actionKey.includes('_MERCHANT_AUTH_CONFIRM:');
  return codeOf(kind) === 'SUPPLIER_SUPPLEMENT' || (codeOf(kind) === 'YEEPAY_AUTHENTICITY' && isMerchantAuthentication);
}

export function saveDismissedReminders(
  storage: ReminderStorage,
  userId: string | null | undefined,
  reminders: readonly PayeeReminder[],
): string[] {
  const storable = reminders.filter(staysDismissed);
  const keys = uniqueTexts([...readDismissedReminders(storage, userId), ...storable.map(reminderDismissalKey)]);
  if (userId?.trim() && storable.length > 0) {
    try {
      storage?.setItem(storageKey(userId), JSON.stringify(keys));
    } catch {
      // Set aside until the page is left.
    }
  }
  return keys;
}

// Who is asked for what

export function userRoleCodes(user: unknown): string[] {
  const { roles, role } = recordOf(user);
  return (Array.isArray(roles) ? roles : [role]).map(codeOf).filter(Boolean);
}

export function upperCaseSet(values: unknown): Set<string> {
  return new Set((Array.isArray(values) ? values : [values]).map(codeOf).filter(Boolean));
}

export function isProviderLinkAction({ kind, url }: PayeeReminder): boolean {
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
