/*
 * Exercises the entity picker as an applicant would, by pressing and typing, and then looks at the
 * form's value, the page or the calls that were made. Each test signs in through asApplicant and
 * then renders with openPicker, which plays the parent: a change leaves through onChange and comes
 * back as the `value` prop. The `returnedApplicant` has entities to reuse; the tests with
 * `traveller` fill in new ones.
 */
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { type ComponentProps, useState } from 'react';
import { expect, it, vi } from 'vitest';
import { asApplicant, button, press } from '#testing/applicants.tsx';
import { renderScreen } from '#testing/renderScreen.tsx';
import { createOperatingEntitySettlement, reuseOperatingEntitySettlement } from './operatingEntitySettlement.ts';
import { YeepayOperatingEntityFields } from './YeepayOperatingEntityFields.tsx';

const CODE = '91530100MA6K3T8W1D';
/**
 * Without PERSONAL the picker starts on ENTERPRISE, and `returnedApplicant` is left with a single
 * eligible entity.
 */
const BUSINESSES = {
  defaultEntityType: 'ENTERPRISE',
  allowedEntityTypes: ['INDIVIDUAL_BUSINESS', 'ENTERPRISE'],
} as const;

/**
 * `form.value` is rewritten at every render, so the returned object shows the newest value. Read
 * it after the action; a copy taken earlier would stay as it was.
 */
async function openPicker(
  props: Partial<ComponentProps<typeof YeepayOperatingEntityFields>> = {},
  reuse?: Parameters<typeof reuseOperatingEntitySettlement>[0],
) {
  const fresh = createOperatingEntitySettlement({ entityType: props.defaultEntityType });
  const form = { value: reuse ? reuseOperatingEntitySettlement(reuse) : fresh, onRead: vi.fn() };
  function Form() {
    const [value, setValue] = useState(form.value);
    form.value = value;
    return (
      <YeepayOperatingEntityFields {...props} value={value} onChange={setValue} onExistingAccountChange={form.onRead} />
    );
  }
  renderScreen(<Form />);
  // The loading notice has no heading, so finding one means that the first reading has ended,
  // whether well or badly.
  await screen.findByRole('heading');
  return form;
}

it('starts a new entity afresh with every kind that is chosen', async () => {
  await asApplicant('traveller');
  const form = await openPicker({ verifiedRealName: '李远山' });
  await press('个体工商户');
  await userEvent.type(screen.getByLabelText('主体法定名称'), '远山茶铺');
  // Types 6k, jumps to the start and adds ma there. If the field were refilled with capitals after
  // the m, the caret would move to the end and the result would be M6KA, not MA6K.
  await userEvent.type(screen.getByLabelText('统一社会信用代码'), '6k{Home}ma');
  await userEvent.click(screen.getByRole('checkbox'));
  expect(form.value).toMatchObject({ registrationNo: 'MA6K', relationshipType: 'INDIVIDUAL_OPERATOR' });

  await press('企业／其他主体');
  expect(form.value).toMatchObject({ legalName: '', registrationNo: '', yeepayOnboardingConfirmed: false });
  expect(screen.getAllByRole('option').map(({ textContent }) => textContent)).toEqual([
    '请选择',
    '法定代表人',
    '经授权办理人',
  ]);
  // The name typed for the business is gone, and the verified name takes its place.
  await press('自然人');
  expect(form.value).toMatchObject({ legalName: '李远山', relationshipType: 'SELF' });
});

// An id is given in both rows, so the known code is assigned by comparing ids and not by the mask.
it.each([
  ['entity-yushui', CODE],
  ['another-entity', ''],
])('holds on to the one eligible entity; the code of %s gives it "%s"', async (preferredEntityId, registrationNo) => {
  await asApplicant('returnedApplicant');
  const form = await openPicker({
    ...BUSINESSES,
    preferExistingEntity: true,
    preferredRegistrationNo: CODE,
    preferredEntityId,
  });
  expect(screen.queryByRole('button', { name: /和丽芳/ })).toBeNull();
  // The press does ask for a new entity, but the effect after the next render finds no entity id
  // and reuses the only eligible one again.
  await press('新增经营主体');
  expect(form.value).toMatchObject({ mode: 'REUSE', operatingEntityId: 'entity-yushui', registrationNo });
  expect(screen.getByText(/9253\*{10}8W1D/)).toBeVisible();
});

it('reuses a business also with a code that is typed to verify it', async () => {
  const { requests } = await asApplicant('returnedApplicant');
  const form = await openPicker(BUSINESSES);
  // Null is what a blocked window gives; the session is requested all the same, and the check
  // counts as started.
  vi.spyOn(window, 'open').mockReturnValue(null);
  await press(/玉水口弦/);
  await userEvent.type(screen.getByLabelText('统一社会信用代码'), CODE);
  expect(form.value).toMatchObject({ mode: 'REUSE', operatingEntityId: 'entity-yushui', registrationNo: CODE });
  expect(screen.getByText(/主体未经核验，平台无法通过申请/)).toBeVisible();
  await press('开始电子营业执照核验');
  await screen.findByText('核验已发起，请在官方页面完成授权。');
  expect(requests).toContain('POST /api/identity/operating-entity-verification/sessions');

  await press('新增经营主体');
  expect(form.value).toMatchObject({ mode: 'NEW', operatingEntityId: '', registrationNo: '' });
});

it('lets a business be verified while headquarters reviews the application, and changes nothing of it', async () => {
  await asApplicant('returnedApplicant');
  const operatingEntity = { id: 'entity-yushui', entityType: 'INDIVIDUAL_BUSINESS' };
  // `disabled` locks the picker, while `isUnderReview` opens just the code field and the
  // verification again.
  const form = await openPicker({ disabled: true, isUnderReview: true }, { operatingEntity });
  await userEvent.type(screen.getByLabelText('统一社会信用代码'), CODE);
  expect(form.value).toMatchObject({ mode: 'REUSE', operatingEntityId: 'entity-yushui' });
  await waitFor(() => expect(button('开始电子营业执照核验')).toBeEnabled());
  expect(button('新增经营主体')).toBeDisabled();
});

it('keeps the name across kinds for a page that edits it too', async () => {
  await asApplicant('traveller');
  const form = await openPicker({ ...BUSINESSES, keepsNameAndCode: true });
  await userEvent.type(screen.getByLabelText('主体法定名称'), '远山茶铺');
  // ENTERPRISE and INDIVIDUAL_BUSINESS are both registered kinds, which is why the name survives;
  // a change from or to PERSONAL would replace it.
  await press('个体工商户');
  expect(form.value).toMatchObject({ entityType: 'INDIVIDUAL_BUSINESS', legalName: '远山茶铺' });
});

it('chooses nothing by itself between two entities', async () => {
  await asApplicant('returnedApplicant');
  expect((await openPicker({ preferExistingEntity: true })).value.mode).toBe('NEW');
});

it('tells a natural person, too, that the entities could not be read, and reads them again', async () => {
  const { api } = await asApplicant('returnedApplicant');
  // Only the first request fails, so the press on the reload button gets an answer.
  api.faults.add({ path: '/identity/yeepay-recipient/requirement', fail: { status: 500 }, once: true });
  const form = await openPicker();
  expect(screen.getByRole('alert')).toHaveTextContent('经营主体状态读取失败');
  await press('重新读取经营主体');
  await screen.findByText('复用已有经营主体');
  // The loading between the two readings isn't reported, hence exactly one false and one true.
  await waitFor(() => expect(form.onRead.mock.calls).toEqual([[false], [true]]));
});

it('loses only the verification when its capability cannot be read', async () => {
  const { api } = await asApplicant('returnedApplicant');
  api.faults.add({ path: '/identity/operating-entity-verification/capability', fail: { status: 500 } });
  const form = await openPicker(BUSINESSES);
  // This is the verification's blocker with the full stop that its paragraph adds, not the notice
  // about unread entities.
  await screen.findByText('经营主体状态读取失败。');
  expect(button(/玉水口弦/)).toBeEnabled();
  expect(form.onRead.mock.calls).toEqual([[true]]);
});

// An https address is used as it is and a path is resolved against the page's own address; plain
// http to another host and a javascript address lead nowhere.
it.each([
  ['https://licence.example/a', 'https://licence.example/a'],
  ['/api/provider/1', 'http://localhost/api/provider/1'],
  ['http://licence.example/a', undefined],
  ['javascript:alert(1)', undefined],
])('opens the authorisation page %s as %s, in a window of the press', async (authorizationUrl, address) => {
  const { answerWith } = await asApplicant('traveller');
  answerWith('/identity/operating-entity-verification/sessions', () => ({ authorizationUrl }));
  const opened = { location: { replace: vi.fn() }, close: vi.fn() };
  // The window is opened first and sent on once the address has arrived, so the test watches its
  // `replace` and `close`. A refused address closes it again.
  vi.spyOn(window, 'open').mockReturnValueOnce(opened as unknown as Window);
  await openPicker(BUSINESSES);
  await userEvent.click(await screen.findByRole('button', { name: '开始电子营业执照核验' }));
  await screen.findByText('核验已发起，请在官方页面完成授权。');
  expect(opened.location.replace.mock.calls).toEqual(address ? [[address]] : []);
  expect(opened.close).toHaveBeenCalledTimes(address ? 0 : 1);

  // Another kind begins a new round, so the button returns from its reopening label to the one for
  // a first start.
  await press('个体工商户');
  expect(button('开始电子营业执照核验')).toBeEnabled();
});
