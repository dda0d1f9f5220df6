/*
 * Chooses the banner over an application form from the role and the application's status.
 */
import type { RoleApplication } from '#applications/record/roleApplication.ts';
import type { ApplicationBanner } from './ApplicationPage.tsx';

interface StatusTexts {
  approved: string;
  pending: string;
  /** The reviewer's note goes before its description. */
  rejected: Pick<ApplicationBanner, 'tone' | 'title' | 'description'>;
}

export function statusBanner(
  isRoleHeld: boolean,
  application: RoleApplication | null,
  { approved, pending, rejected }: StatusTexts,
): ApplicationBanner | null {
  // A role that is held wins: even over a PENDING application the banner says approved.
  const status = isRoleHeld ? 'APPROVED' : application?.status;
  if (status === 'APPROVED') return { tone: 'success', icon: 'check', title: '已开通', description: approved };
  if (status === 'PENDING') return { tone: 'notice', icon: 'waiting', title: '审核中', description: pending };
  // No application, or a status such as WITHDRAWN, gets no banner.
  if (status !== 'REJECTED') return null;
  // `||` lets an empty note fall back to the standard description too.
  return { ...rejected, icon: 'warning', description: application?.adminNotes || rejected.description };
}
