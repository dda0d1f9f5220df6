/*
 * Fixed examples of outgoing tasks and incoming callbacks that are unfinished or failed, with ages
 * in fractions of a day, reckoned once on loading: 0.05 is 72 minutes. The pending task has no
 * attempts and so no lastAttemptAt.
 */
import { daysAgo } from '../daysAgo.ts';

/** Nothing fails between this platform and its stand-ins; these show how it would look. */

export const UNFINISHED_TASKS = [
  {
    id: 'task-tracking',
    actionType: 'LOGISTICS_SUBSCRIBE',
    status: 'FAILED',
    provider: 'SHANHAI_EXPRESS',
    domainType: 'SHIPMENT',
    attempts: 3,
    createdAt: daysAgo(3.8),
    lastAttemptAt: daysAgo(0.1),
    failureReason: '承运商接口超时，运单 SH7305006418 的轨迹订阅未成功',
  },
  {
    id: 'task-statement',
    actionType: 'STATEMENT_DOWNLOAD',
    status: 'PENDING',
    provider: 'YEEPAY',
    domainType: 'RECONCILIATION',
    attempts: 0,
    createdAt: daysAgo(0.05),
  },
];

/**
 * signatureValid has three states: null while the callback is merely received, false once the
 * check has failed.
 */
export const UNFINISHED_CALLBACKS = [
  {
    id: 'callback-tracking',
    callbackType: 'TRACKING_NOTIFY',
    status: 'RECEIVED',
    provider: 'SHANHAI_EXPRESS',
    domainType: 'SHIPMENT',
    signatureValid: null,
    createdAt: daysAgo(0.02),
  },
  {
    id: 'callback-unsigned',
    callbackType: 'PAYMENT_NOTIFY',
    status: 'FAILED',
    provider: 'YEEPAY',
    domainType: 'PAYMENT',
    signatureValid: false,
    createdAt: daysAgo(0.5),
    failureReason: '签名校验未通过，通知已丢弃',
  },
];
