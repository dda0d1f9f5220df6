import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';

/** What a host can answer when a principal invites them into a binding. */
export type BindingStep = 'accept' | 'reject' | 'formal-sign';

export type BindingStepBody = { reason?: string };

export const BINDING_REJECTION = {
  question: '如需补充拒绝原因，可简要填写给主理人',
  preset: '当前阶段暂不合作，后续如条款调整可再沟通。',
};

export const bindingStepPath = (invitationId: string, step: BindingStep) =>
  address`/host/binding-invitations/${invitationId}/${step}`;

export const sendBindingStep = (path: string, body: BindingStepBody = {}) => apiClient.post(path, body);
