/*
 * Exercises both governance forms through the supplier desk, with faults set on its test API. The
 * tests cover refused input, failed, lost and delayed answers, and typed words that must survive
 * them. Most check the page and the recorded writes together, since a right message could hide a
 * request sent twice or not at all.
 */
import { cleanup, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test } from 'vitest';
import { atSupplierDesk } from '#testing/supplierDesk.tsx';
import { requestCapability } from './governance.ts';

test('a capability request survives a failure, and then shows in the supplier’s identity', async () => {
  const desk = await atSupplierDesk();
  await desk.open('?tab=agreement');
  await desk.press('申请');
  // Nothing has been typed yet, so this press must end in the form's own refusal.
  await desk.press('提交总部审核');
  expect(screen.getByText(/^请填写能力申请说明/)).toBeVisible();

  // The spaces around the words are deliberate: the write expected below holds the trimmed text.
  await userEvent.type(screen.getByLabelText('申请：旅行／演出经营'), ' 有车队 ');
  // The HTTP status is 200 and only the body reports failure, so a check of the status alone would
  // take this for success. With once set, the second press gets through.
  desk.api.faults.add({
    path: '/me/supplier-capabilities/**',
    once: true,
    fail: { status: 200, body: { success: false } },
  });
  await desk.press('提交总部审核');
  expect(screen.getByText('经营能力申请提交失败。')).toBeVisible();
  await desk.press('提交总部审核');
  expect(desk.writes().at(-1)).toEqual([
    '/me/supplier-capabilities/SUPPLIER_TRAVEL_PERFORMANCE/request',
    { reason: '有车队' },
  ]);
  expect(screen.getByLabelText('经营能力')).toHaveTextContent('旅行／演出经营待总部审核');
  // Awaited, unlike the list above: this pill is drawn from the session's identity, not from the
  // governance state.
  expect(await screen.findByText('旅行／演出经营 · 待总部审核')).toBeVisible();
});

test('a request that never arrived is not taken for a colleague’s, and keeps its words', async () => {
  const desk = await atSupplierDesk();
  await desk.open('?tab=agreement');
  await desk.press('申请');
  await userEvent.type(screen.getByLabelText('申请：旅行／演出经营'), '有车队');
  // Called directly, past the form, to leave a pending request with another reason. A form that
  // looked only for PENDING would take it for its own.
  await requestCapability('SUPPLIER_TRAVEL_PERFORMANCE', '有剧场');
  // Without once, the fault also meets any repeated attempt.
  desk.api.faults.add({ path: '/me/supplier-capabilities/**', fail: { status: 503 } });
  await desk.press('提交总部审核');
  expect(screen.getByText(/没有收到「旅行／演出经营」的处理结果/)).toBeVisible();
  expect(screen.getByLabelText('申请：旅行／演出经营')).toHaveValue('有车队');
});

test('a territory needs a city and a reason, which outlast a look at another page, and names no capability unless one is linked', async () => {
  const desk = await atSupplierDesk();
  await desk.open('?tab=agreement');
  await desk.press('提交地域审核');
  expect(screen.getByText(/^请先选择供应商实际经营/)).toBeVisible();
  await userEvent.selectOptions(screen.getByLabelText('实际经营省份'), await screen.findByText('云南'));
  await userEvent.selectOptions(screen.getByLabelText('实际经营城市'), await screen.findByText('保山市'));
  await desk.press('提交地域审核');
  expect(screen.getByText(/^请填写经营地域申请说明/)).toBeVisible();
  await userEvent.type(screen.getByLabelText('地域依据'), '有仓库');
  // Unmounts the page, so the city and the reason can come back only if they are kept outside the
  // component.
  cleanup();
  await desk.open('?tab=agreement');
  // The answer is lost though the proposal arrives, so success has to be found by reading the
  // state again.
  desk.api.faults.add({ path: '/me/supplier-territories/propose', once: true, answer: 'lost' });
  await desk.press('提交地域审核');
  // One write in all shows that the two refused presses sent nothing. toEqual treats an undefined
  // property as absent, so an unlinked capability may be either.
  expect(desk.writes()).toEqual([
    ['/me/supplier-territories/propose', { territoryCode: '530500', scopeType: 'PRIMARY', reason: '有仓库' }],
  ]);
  expect(screen.getByLabelText('申请主经营地域')).toHaveTextContent('保山市 · 待总部审核');
  // Emptied after success, while a failed request would keep its words.
  expect(screen.getByLabelText('地域依据')).toHaveValue('');
});

test('who comes back while a territory is being asked for sees so, and then finds it waiting for headquarters', async () => {
  const desk = await atSupplierDesk();
  await desk.open('?tab=agreement');
  await userEvent.selectOptions(screen.getByLabelText('实际经营省份'), await screen.findByText('云南'));
  await userEvent.selectOptions(screen.getByLabelText('实际经营城市'), await screen.findByText('保山市'));
  await userEvent.type(screen.getByLabelText('地域依据'), '有仓库');
  // Keeps the answer back until the test resolves it, which makes the time in between observable.
  const answer = Promise.withResolvers<void>();
  desk.api.faults.add({ path: '/me/supplier-territories/propose', delay: answer.promise });
  await userEvent.click(screen.getByText('提交地域审核'));
  cleanup();

  // Not awaited, so that the checks run while the first request is still open. The new page has to
  // learn of it from state that outlived the old one.
  void desk.open('?tab=agreement');
  expect(await screen.findByText('提交中…')).toBeDisabled();
  expect(screen.getByLabelText('地域依据')).toBeDisabled();
  expect(screen.getByLabelText('地域依据')).toHaveValue('有仓库');
  answer.resolve();
  expect(await screen.findByText(/保山市/, { selector: '.desk-chip' })).toHaveTextContent('待总部审核');
  expect(screen.getByLabelText('地域依据')).toHaveValue('');
  // Coming back must not send the proposal again.
  expect(desk.writes()).toHaveLength(1);
});

test('a suspended capability is asked for again with its last reason, which outlasts a look at another; a rejected one not at all', async () => {
  const desk = await atSupplierDesk();
  // One status is in lower case on purpose: it has to be understood just like the upper-case one.
  desk.answerWith('/me/operating-governance', () => ({
    supplierProfileId: 'p',
    supplierCapabilities: [
      { capabilityCode: 'SUPPLIER_GOODS', status: 'suspended', reason: '上次的说明' },
      { capabilityCode: 'SUPPLIER_HABITAT', status: 'REJECTED' },
    ],
  }));
  await desk.open('?tab=agreement');
  expect(screen.getByLabelText('申请民宿经营')).toBeDisabled();
  await userEvent.click(screen.getByLabelText('申请物产经营'));
  expect(screen.getByLabelText('申请：物产经营')).toHaveValue('上次的说明');

  // Typing appends to the prefilled reason, which gives 上次的说明，已补齐 once the form is reopened.
  await userEvent.type(screen.getByLabelText('申请：物产经营'), '，已补齐');
  await userEvent.click(screen.getByLabelText('申请旅行／演出经营'));
  expect(screen.getByLabelText('申请：旅行／演出经营')).toHaveValue('');
  await userEvent.click(screen.getByLabelText('申请物产经营'));
  expect(screen.getByLabelText('申请：物产经营')).toHaveValue('上次的说明，已补齐');
});

test('requests that could not be read are not taken for a supplier without a profile', async () => {
  const desk = await atSupplierDesk();
  // Again a failure told only by the body. Read as an empty state it would lack a profile id and
  // bring up the notice for suppliers without one.
  desk.api.faults.add({ path: '/me/operating-governance', fail: { status: 200, body: { success: false } } });
  await desk.open('?tab=agreement');
  expect(await screen.findByText(/暂时无法读取供应商治理状态。/)).toBeVisible();
  // queryByText gives null where getByText would throw, which is what a check for absence needs.
  expect(screen.queryByText(/历史供应商兼容资料/)).toBeNull();
});
