import { randomUUID } from 'node:crypto';
import { part, type World } from '../../world.ts';

/** What people do on the payment provider's own pages, with each page's heading and button. */
export const PROVIDER_STEPS = {
  LICENCE: { title: '电子营业执照授权', action: '确认授权' },
  AUTHENTICITY: { title: '本人身份核验', action: '完成核验' },
  SIGNATURE: { title: '签署支付服务协议', action: '确认签署' },
  MERCHANT_AUTH: { title: '商户实名认证', action: '完成认证' },
};

export type ProviderStep = keyof typeof PROVIDER_STEPS;

export interface ProviderPage {
  /** Hard to guess, as the provider knows no sessions. */
  id: string;
  step: ProviderStep;
  /** The record that waits for the step. */
  subjectId: string;
  subjectName: string;
  isDone: boolean;
}

export const providerPagesOf = part((): ProviderPage[] => []);

const findPage = (world: World, step: ProviderStep, subjectId: string) =>
  providerPagesOf(world).find((page) => page.step === step && page.subjectId === subjectId);

/** On the app's own origin, and the same whenever it is asked for. */
export function providerPageAddress(world: World, step: ProviderStep, subjectId: string, subjectName: string): string {
  let page = findPage(world, step, subjectId);
  if (!page) {
    page = { id: randomUUID(), step, subjectId, subjectName, isDone: false };
    providerPagesOf(world).push(page);
  }
  return `/api/provider/${page.id}`;
}

export const isProviderStepDone = (world: World, step: ProviderStep, subjectId: string): boolean =>
  findPage(world, step, subjectId)?.isDone ?? false;
