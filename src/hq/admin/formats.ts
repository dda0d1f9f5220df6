import { codeOf } from '#core/serverValues.ts';
import { trimmedReason } from '#ui/console/actions.tsx';
import { DATE_AND_TIME, type DateValue, formatDateTime } from '#ui/dateTime.ts';

const ADMIN_ROLE_LABELS = new Map([
  ['TOURIST', '旅人'],
  ['ARTIST_BASIC', 'Quenlo'],
  ['ARTIST_HOST', '供应商（历史资料）'],
  ['TAVRIN', '供应商（历史资料）'],
  ['PRINCIPAL', '主理人'],
  ['SUPPLIER', '供应商'],
]);

export const roleLabel = (role: string | null | undefined) => ADMIN_ROLE_LABELS.get(role ?? '') ?? (role || '未知身份');

/** In the device's own locale, as users and works are dated. */
export const formatAdminDateTime = (value: DateValue) => formatDateTime(value, { locale: '', options: DATE_AND_TIME });

export const hasRealName = (user: { isRealNameVerified?: unknown; identityVerificationStatus?: unknown }) =>
  user.isRealNameVerified === true || codeOf(user.identityVerificationStatus) === 'VERIFIED';

/** The reason for a decision, trimmed; null when the operator gives none. */
export const promptReason = (title: string, detail = '') =>
  trimmedReason([title, detail, '请输入处理原因：'].filter(Boolean).join('\n\n'))();
