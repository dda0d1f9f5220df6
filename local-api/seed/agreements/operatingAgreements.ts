import type { AgreementFamily, OperatingAgreement } from '../../records/agreements/operatingAgreements.ts';
import { daysAgo } from '../daysAgo.ts';

const active = (family: AgreementFamily, holderId: string, facts: Partial<OperatingAgreement> = {}) => ({
  family,
  holderId,
  status: 'ACTIVE' as const,
  signedAt: daysAgo(210),
  reviewedAt: daysAgo(208),
  ...facts,
});

const HOSTS = [
  'duan-ruoxi',
  'li-zhema',
  'user-invited-host',
  'user-signed-host',
  'yan-hanmai',
  'zeren-yangcuo',
  'yeerlan',
  'nuomin',
  'huang-azan',
  'jin-meizi',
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
    terminationRequest: { reason: '歌队明年改由村集体统一签约，申请结束当前合作。' },
  }),

  ...HOSTS.map((id) => active('HOST', id)),

  active('PRINCIPAL', 'shen-zhiyuan'),
  active('PRINCIPAL', 'chen-chaosheng', {
    status: 'TERMINATION_PENDING_REVIEW',
    terminationRequest: { reason: '今后只做内容协作，不再自营旅行线路。' },
  }),
];
