import type { AuditEntry } from '../records/governance/audit.ts';
import { daysAgo } from './daysAgo.ts';

/** The newest first. */
export const AUDIT_ENTRIES: AuditEntry[] = [
  {
    id: 'audit-ban',
    createdAt: daysAgo(12),
    operatorId: 'user-headquarters',
    summary: '封禁账号',
    domainType: 'USER',
    domainRefId: 'user-banned',
    detail: '多次在评论区发布站外交易链接，提醒后仍未停止。',
  },
];
