/*
 * Seeds the operating agreements of suppliers, hosts and principals. The active helper supplies a
 * signed and reviewed agreement, which entries override to show a pending review, a rejection or a
 * termination. Hosts with nothing special come from the HOSTS list, and PRINCIPAL_VILLAGES names a
 * village for each principal who holds an agreement here.
 */
import type { AgreementFamily, OperatingAgreement } from '../../records/agreements/operatingAgreements.ts';
import { daysAgo } from '../daysAgo.ts';

/**
 * The facts come last, so reviewedAt: undefined in an entry erases the default review date.
 * Without that member, a pending agreement would still carry the default daysAgo(208).
 */
const active = (family: AgreementFamily, holderId: string, facts: Partial<OperatingAgreement> = {}) => ({
  family,
  holderId,
  status: 'ACTIVE' as const,
  signedAt: daysAgo(210),
  reviewedAt: daysAgo(208),
  ...facts,
});

/**
 * user-companion and jin-meizi are absent because they have entries of their own below; listing
 * them here would give each an extra ACTIVE agreement.
 */
const HOSTS = [
  'duan-ruoxi',
  'li-zhema',
  'user-invited-host',
  'user-signed-host',
  'yan-hanmai',
  'zeren-yangcuo',
  'yeerlan',
  'huang-azan',
  'nuomin',
];

export const OPERATING_AGREEMENTS = [
  active('SUPPLIER', 'user-supplier', { adminNotes: '已核对主体、合规与服务边界，准许协议正式生效。' }),
  active('SUPPLIER', 'lan-caiyue'),
  active('SUPPLIER', 'user-merchant-channels', {
    status: 'PENDING_REVIEW',
    signedAt: daysAgo(1),
    reviewedAt: undefined,
  }),
  active('SUPPLIER', 'user-gulou-troupe', {
    status: 'TERMINATION_PENDING_REVIEW',
    updatedAt: daysAgo(1.4),
    terminationRequest: { reason: '歌队明年改由村集体统一签约，申请结束当前合作。' },
  }),

  ...HOSTS.map((id) => active('HOST', id)),
  active('HOST', 'user-companion', {
    status: 'TERMINATED',
    terminatedAt: daysAgo(30),
    adminNotes: '老屋翻修停业，按本人申请解除，重新开张前再签。',
  }),
  active('HOST', 'user-companion', {
    status: 'REJECTED',
    version: 2,
    signedAt: daysAgo(9),
    reviewedAt: daysAgo(8),
    adminNotes: '翻修后的经营备案尚未提供，请补齐后重新提交。',
  }),
  active('HOST', 'user-companion', {
    status: 'PENDING_REVIEW',
    version: 3,
    signedAt: daysAgo(0.6),
    reviewedAt: undefined,
  }),
  active('HOST', 'jin-meizi', {
    status: 'TERMINATION_PENDING_REVIEW',
    updatedAt: daysAgo(2.2),
    terminationRequest: { reason: '老屋开春要翻修，暂时不再接待住客。' },
  }),

  active('PRINCIPAL', 'shen-zhiyuan'),
  active('PRINCIPAL', 'chen-chaosheng', {
    status: 'TERMINATION_PENDING_REVIEW',
    updatedAt: daysAgo(3.1),
    terminationRequest: { reason: '今后只做内容协作，不再自营旅行线路。' },
  }),
];

/** The villages in which principals organise their journeys. */
export const PRINCIPAL_VILLAGES: Record<string, string> = {
  'shen-zhiyuan': '云上梯田蜂巢',
  'chen-chaosheng': '韩江厝边蜂巢',
};
