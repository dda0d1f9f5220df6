/*
 * Sends the approve and reject decisions for a role application and turns the response to an
 * approval into a notice. The notice carries a route just for an admitted supplier.
 */
import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import type { ApiResponse } from '#core/api/types.ts';
import { recordOf, textListOf, textOf } from '#core/serverValues.ts';
import { joinParagraphs } from '#core/texts.ts';

export const approveRoleApplication = (id: string) => apiClient.post(address`/admin/role-applications/${id}/approve`);

/**
 * The reason travels in the request body as adminNotes.
 */
export const rejectRoleApplication = (id: string, adminNotes: string) =>
  apiClient.post(address`/admin/role-applications/${id}/reject`, { adminNotes });

const SUPPLIER_ADMITTED = ['SUPPLIER_PLATFORM_APPROVED', 'SUPPLIER_ONBOARDING_SUPPLEMENT_APPROVED'];

/** An admitted supplier's next step is in the commerce console, where the notice then leads. */
export function approvalNotice({ message, data }: ApiResponse): { text: string; route?: string } {
  const { phase, merchantPreparation } = recordOf(data);
  // Other phases, a missing one included, get the server's message or a general text and no route.
  if (!SUPPLIER_ADMITTED.includes(textOf(phase))) return { text: message || '申请推进成功' };
  const { prepared, issues } = recordOf(merchantPreparation);
  // The issues are listed whether or not the package was prepared.
  const problems = textListOf(issues).join('；');
  return {
    route: '/web/platform/commerce?section=overview',
    text: joinParagraphs([
      message || '供应商平台审核已完成。',
      prepared
        ? '易宝待提交包已在平台本地锁定，尚未向易宝外发。点击下方按钮进入商务台，再由你单独确认正式提交。'
        : '平台身份已经通过，但易宝待提交包尚未锁定。点击下方按钮进入商务台查看完整原因并重新执行收口；这一步仍不会向易宝外发。',
      problems && `当前问题：${problems}`,
    ]),
  };
}
