/*
 * Runs the earlier supplier form through its page, from a rejected application to a new
 * submission, and once for a user who already holds a host role. The helpers supply the applicant,
 * the stored records and the captured requests.
 */
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, it } from 'vitest';
import { asApplicant, button, openForm, pictures, press } from '#testing/applicants.tsx';
import { ApplySupplier } from './ApplySupplier.tsx';

it("goes on from a former host's rejected application", async () => {
  const { alert, sent, onFile } = await asApplicant('returnedApplicant');
  // The record is changed in place before the form opens, because the form reads it on loading.
  // The materials name no scopes, so the lodging scope must come from the application kind.
  Object.assign(onFile('PRINCIPAL'), {
    targetRole: 'ARTIST_HOST',
    materials: {
      applicationKind: 'tavrin',
      companyName: '玉水小院',
      contactPhone: '0888-5120000',
      territoryCode: '530700',
    },
  });
  await openForm(<ApplySupplier />);
  await userEvent.click(screen.getByLabelText(/^物产/));
  await userEvent.upload(screen.getByLabelText('合规证明'), pictures('licence'));
  await screen.findByText('已添加 1/3 份合规证明');
  await press('重新提交申请');
  expect(alert).toHaveBeenLastCalledWith('请先完成供应商合作协议的阅读确认');

  await userEvent.click(screen.getByLabelText(/我已完整阅读/));
  await press('重新提交申请');
  await waitFor(() => expect(alert).toHaveBeenLastCalledWith('申请已提交，请等待审核。'));
  // `HABITAT_STAY` is implied by the old kind and `GOODS_PHASE1` comes from the click. The code
  // carries the territory 530700 from the filed materials.
  expect(sent()).toMatchObject([
    {
      displayName: '玉水小院',
      contactPhone: '0888-5120000',
      businessCode: 'BRISEL-SUP-530700-USERAPPL',
      requestedBusinessScopes: ['HABITAT_STAY', 'GOODS_PHASE1'],
    },
  ]);
  expect(button('当前申请处理中')).toBeDisabled();
});

it('takes a host for a supplier', async () => {
  await asApplicant('host');
  await openForm(<ApplySupplier />);
  expect(screen.getByText('已开通')).toBeVisible();
  expect(screen.getByLabelText('主体名称')).toBeDisabled();
});
