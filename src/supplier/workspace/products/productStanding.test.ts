/*
 * Checks the sales, next-step and waiting texts by passing server-like records through the real
 * reader and then standingOf. The moment is fixed, so results don't depend on the day the tests
 * run.
 */
import { expect, test } from 'vitest';
import { nextStepText, salesText, standingOf, waitingText } from './productStanding.ts';
import { readSupplierProduct } from './supplierProduct.ts';

/**
 * Active unless the row says otherwise, since the sent fields are spread last.
 */
const standing = (sent: object) =>
  standingOf(readSupplierProduct({ status: 'ACTIVE', ...sent }), Date.parse('2030-01-01'));

/**
 * Bookable at the fixed moment; a row spoils one field to close it.
 */
const OPEN = {
  status: 'ACTIVE',
  remainingCapacity: 1,
  startsAt: '2030-02-01',
  bookingDeadlineAt: '2030-01-20',
  skus: [{ status: 'ACTIVE', inventory: 1 }],
};

test.each([
  ['PERFORMANCE_LIVE', {}, '销售开放'],
  ['PERFORMANCE_LIVE', { bookingDeadlineAt: null }, '没有可预约班期'],
  ['TRAVEL_DOMESTIC', { bookingDeadlineAt: '2029-12-31' }, '没有可预约班期'],
  ['TRAVEL_DOMESTIC', { skus: [{ status: 'ACTIVE', inventory: 0 }] }, '没有可预约班期'],
  ['GOODS_PREPACKAGED_FOOD', { skus: [] }, '销售开放'],
])('%s with a session of %j reads %s', (categoryCode, session, text) => {
  const currentPublishedVersion = { sessions: [{ ...OPEN, ...session }] };
  expect(salesText(standing({ categoryCode, currentPublishedVersion }))).toBe(text);
});

test.each([
  ['APPROVED', 'RESTORE', /^无需供应商操作/, /^完整内容修改已审核通过，正在等待平台发布。$/],
  ['APPROVED', 'ARCHIVE', /^无需供应商操作/, /^治理申请已审核通过/],
  ['PENDING_REVIEW', 'DEACTIVATE', /如原因变化可撤回/, /^治理申请已提交/],
  ['REJECTED', 'MODIFY', /^复制为新草稿/, /^$/],
  ['REJECTED', 'RESTORE', /后申请恢复上架$/, /^$/],
  ['REJECTED', 'DEACTIVATE', /^可直接维护销售/, /^$/],
])('a version that is %s and asks for %s', (status, action, nextStep, waiting) => {
  // A request to restore belongs to a suspended product; the REJECTED row needs that status to
  // reach the suspended branch of nextStepText.
  const productStatus = action === 'RESTORE' ? 'SUSPENDED' : 'ACTIVE';
  const found = standing({ status: productStatus, versions: [{ status, lifecycleRequest: { action } }] });
  expect(nextStepText(found)).toMatch(nextStep);
  expect(waitingText(found)).toMatch(waiting);
});
