/*
 * Drives the principal form through the rendered screen, with a simulated applicant and server
 * from asApplicant, and checks what is sent, what is locked and what survives leaving the form.
 * Most tests open the form, choose a business, submit, and then look at sent() or at the screen.
 * Requests are held open with promises that the test settles itself, which makes the state in
 * between observable. Several tests unmount and render again to show that typed values and a
 * running submission outlive the component.
 */
import { act, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, it, vi } from 'vitest';
import { IdentityApplicationCenter } from '#applications/hub/IdentityApplicationCenter.tsx';
import { apiClient } from '#core/api/apiClient.ts';
import { refusal } from '#core/api/types.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { asApplicant, button, openForm, pictures, press } from '#testing/applicants.tsx';
import { renderScreen } from '#testing/renderScreen.tsx';
import { ApplyPrincipal } from './ApplyPrincipal.tsx';

const SUBMITTED = '主理人申请已提交，请等待平台审核。';
/**
 * Picks the business that the returned applicant already holds; its button is found by part of the
 * name.
 */
const chooseBusiness = () => press(/玉水口弦/);

// Covers the company branch of payloadOf together with the clean-up of a saved draft.
it('applies again for a company, which signs no payout authorisation', async () => {
  const { alert, sent, keepDraft } = await asApplicant('returnedApplicant');
  // The draft disagrees with the expected payload on purpose: the name must give way to the
  // applicant's own, the blank boundary must become '', and the spaces around the experience must
  // go.
  await keepDraft('principal-content', { realName: '阿芳', cooperationBoundary: '  ', contentExperience: ' 三年 ' });
  await openForm(<ApplyPrincipal />);
  await press('新增经营主体');
  await press('企业／其他主体');
  await userEvent.type(screen.getByLabelText('主体法定名称'), '玉水文化有限公司');
  await userEvent.type(screen.getByLabelText('统一社会信用代码'), '91530100MA6K3T8W1D');
  await userEvent.click(screen.getByLabelText(/我确认Quenlo平台/));
  await press('提交申请');
  await waitFor(() => expect(alert.mock.calls).toEqual([[SUBMITTED]]));
  // toMatchObject compares arrays by length too. The test therefore proves that one application
  // was sent, with exactly these two agreements and no third for a payout.
  expect(sent()).toMatchObject([
    {
      applicationKind: 'PRINCIPAL_CONTENT',
      principalEntityType: 'COMPANY',
      companyName: '玉水文化有限公司',
      realName: '和丽芳',
      contentExperience: '三年',
      cooperationBoundary: '',
      agreementReadAcks: [
        { agreementCode: 'A05_PRINCIPAL_CONTENT_MGMT' },
        { agreementCode: 'A10_REVENUE_SETTLEMENT_TAX' },
      ],
    },
  ]);
  expect(screen.getByLabelText('统一社会信用代码')).toHaveValue('91530100MA6K3T8W1D');
});

// The cap of six limits what can be added, not what is already on file: eight addresses go out
// unshortened, and the ninth file that is picked does not join them.
it('sends a held business as an individual, and a long list of evidence whole', async () => {
  const { alert, sent, onFile } = await asApplicant('returnedApplicant');
  // Spreading the string gives eight one-character names, two more than the cap.
  const contentEvidenceUrls = [...'12345678'].map((name) => `https://files.example/${name}.png`);
  // Has to happen before the form opens, since the form completes its values from the application
  // on file.
  Object.assign(onFile('PRINCIPAL').materials, { contentEvidenceUrls });
  await openForm(<ApplyPrincipal />);
  await userEvent.upload(screen.getByLabelText('审核证据', { selector: 'input' }), pictures('ninth'));
  await screen.findByText('上传图片或视频（最多 6 份）');
  await chooseBusiness();
  // The agreements for the chosen business are read after the choice, so the test lets that notice
  // disappear before it submits.
  await waitFor(() => expect(screen.queryByText('正在读取协议…')).toBeNull());
  await press('提交申请');
  await waitFor(() => expect(alert.mock.calls).toEqual([[SUBMITTED]]));
  expect(sent()).toMatchObject([{ principalEntityType: 'INDIVIDUAL', companyName: null, contentEvidenceUrls }]);
});

// The choice made here is never saved as a draft, yet it is there after unmounting and opening
// again, so it has to be held outside the component.
it('begins without the business that was refused, and keeps another choice for who looks elsewhere', async () => {
  await asApplicant('returnedApplicant');
  const { unmount } = await openForm(<ApplyPrincipal />);
  expect(button(/玉水口弦/)).toHaveAttribute('aria-pressed', 'false');
  await press('企业／其他主体');
  unmount();
  await openForm(<ApplyPrincipal />);
  expect(button('企业／其他主体')).toHaveAttribute('aria-pressed', 'true');
});

// The applicant types just the registration code. The identifier, the legal name and the
// relationship must come from the held business.
it('sends a held business with its name, and who its applicant is to it, when its code is added', async () => {
  const { alert, sent } = await asApplicant('returnedApplicant');
  await openForm(<ApplyPrincipal />);
  await chooseBusiness();
  await userEvent.type(screen.getByLabelText('统一社会信用代码'), '92530702MA6K3T8W1D');
  await waitFor(() => expect(screen.queryByText('正在读取协议…')).toBeNull());
  await press('提交申请');
  await waitFor(() => expect(alert.mock.calls).toEqual([[SUBMITTED]]));
  expect(sent()).toMatchObject([
    {
      operatingEntitySettlement: {
        mode: 'REUSE',
        operatingEntityId: 'entity-yushui',
        legalName: '丽江市古城区玉水口弦工作室',
        relationshipType: 'INDIVIDUAL_OPERATOR',
        registrationNo: '92530702MA6K3T8W1D',
      },
    },
  ]);
});

// The approved application alone has to lock the form, because the traveller does not hold the
// role.
it('stays locked once approved, also while the user lacks the role', async () => {
  const { answerWith } = await asApplicant('traveller');
  answerWith('/role-applications/mine', () => [{ targetRole: 'PRINCIPAL', status: 'APPROVED' }]);
  await openForm(<ApplyPrincipal />);
  expect(screen.getByText('已开通')).toBeVisible();
  expect(button('当前申请处理中')).toBeDisabled();
});

// The failing user request must not hide the application: its banner and its business still show,
// and nothing can be removed while it is under review.
it('shows the application under review although the user could not be read', async () => {
  const { api } = await asApplicant('waitingApplicant');
  api.faults.add({ path: '/auth/me', fail: { status: 500 } });
  await openForm(<ApplyPrincipal />);
  expect(screen.getByText('审核中')).toBeVisible();
  expect(button(/吴春兰/)).toHaveAttribute('aria-pressed', 'true');
  expect(screen.queryByRole('button', { name: /移除/ })).toBeNull();
});

// Walks through the rows of findingsOf in order. Each repaired field uncovers the next finding, so
// reordering those rows breaks this test.
it('leads from every finding to its field, and to the city where the province is chosen', async () => {
  const { alert, keepDraft } = await asApplicant('traveller');
  // With a province but no territory code, the cities can be listed while the first finding still
  // applies.
  await keepDraft('principal-content', { provinceCode: '530000' });
  await openForm(<ApplyPrincipal />);
  await screen.findByRole('option', { name: '丽江市' });
  // Submits, expects the message and the focus, and returns the focused control so that the caller
  // can repair it.
  async function expectFinding(text: string, label: string) {
    await press('提交申请');
    expect(alert).toHaveBeenLastCalledWith(text);
    // The selector keeps the match to real controls, leaving out other elements that carry the
    // same label.
    const control = screen.getByLabelText(label, { selector: 'input, select, textarea' });
    expect(control).toHaveFocus();
    return control;
  }
  await userEvent.selectOptions(await expectFinding('请选择主要内容协作地域', '所在城市'), '丽江市');
  // The optional boundary is missing here because findingsOf has no row for it.
  for (const label of ['内容工作经历', 'Quenlo人物协作说明', '内容策划与提交能力', '协作协调能力']) {
    await userEvent.type(await expectFinding(`请填写${label}`, label), '有');
  }
  await expectFinding('请至少上传 1 份内容案例或协作证明', '审核证据');
});

it('saves and submits nothing while a picked file is still being read', async () => {
  await asApplicant('returnedApplicant');
  await openForm(<ApplyPrincipal />);
  // A reader whose method does nothing never reports an end, so the picked file stays in the
  // reading state for as long as the test needs.
  const read = vi.spyOn(FileReader.prototype, 'readAsDataURL').mockImplementation(() => {});
  const file = new File(['song'], 'song.mp4', { type: 'video/mp4' });
  await userEvent.upload(screen.getByLabelText('审核证据', { selector: 'input' }), file);
  expect(button('保存草稿')).toBeDisabled();
  expect(button('提交申请')).toBeDisabled();

  // The mock records the object it was called on, which is the very reader the form is listening
  // to. The real method has to be restored before the next call, or that call would do nothing
  // again.
  const reader = read.mock.contexts[0] as FileReader;
  read.mockRestore();
  reader.readAsDataURL(file);
  await screen.findByText('审核证据 2');
  await waitFor(() => expect(button('提交申请')).toBeEnabled());
});

// The fields must be locked while the request runs and open again after a refusal, so that the
// applicant can correct and resend.
it('takes no typing while the application is on its way, and goes on after a failure', async () => {
  await asApplicant('returnedApplicant');
  await openForm(<ApplyPrincipal />);
  await chooseBusiness();
  const answer = Promise.withResolvers<never>();
  // Holds just the next post, so nothing else may post between this line and the press.
  vi.mocked(apiClient.post).mockReturnValueOnce(answer.promise);
  await press('提交申请');
  expect(screen.getByLabelText('内容工作经历')).toBeDisabled();
  answer.reject(refusal({ message: '名额已满' }));
  await waitFor(() => expect(screen.getByLabelText('内容工作经历')).toBeEnabled());
});

// A second copy of the form must know of the submission that the first one started, or the same
// application could be sent twice.
it('opened again while it is on its way, offers nothing for a second submission', async () => {
  const { api } = await asApplicant('returnedApplicant');
  const first = await openForm(<ApplyPrincipal />);
  await userEvent.type(screen.getByLabelText('合作边界（选填）'), '不拍祭祀');
  await chooseBusiness();
  const answer = Promise.withResolvers<void>();
  api.faults.add({ path: '/auth/submit-principal-application', delay: answer.promise });
  await press('提交申请');
  first.unmount();
  // The next two expectations do not wait, so the typed text and the lock have to be there from
  // the first render.
  renderScreen(<ApplyPrincipal />);
  expect(screen.getByLabelText('合作边界（选填）')).toHaveValue('不拍祭祀');
  expect(screen.getByLabelText('合作边界（选填）')).toBeDisabled();
  answer.resolve();
  expect(await screen.findByText('审核中')).toBeVisible();
  expect(screen.getByLabelText('合作边界（选填）')).toHaveValue('不拍祭祀');
});

// The same applicant finds the typed text again after signing in, and a different one finds an
// empty field: what is held belongs to a person, not to the browser.
it.each([
  ['returnedApplicant', '不拍祭祀'],
  ['traveller', ''],
] as const)('after a session that ran out at the submission, %s finds "%s"', async (next, found) => {
  const { api, signIn, keepDraft, storedDraft } = await asApplicant('returnedApplicant');
  await keepDraft('principal-content', { cooperationBoundary: '不拍' });
  await openForm(<ApplyPrincipal />);
  const boundary = () => screen.getByLabelText('合作边界（选填）');
  // Typing appends to the draft's text, which gives 不拍祭祀 in the field while the stored draft still
  // says 不拍.
  await userEvent.type(boundary(), '祭祀');
  await chooseBusiness();
  api.faults.add({ path: '/auth/submit-principal-application', fail: { status: 401 } });
  await press('提交申请');
  await screen.findByRole('link', { name: '重新登录' });
  // Without a session the form shows nothing of the previous applicant and takes no input.
  expect(boundary()).toHaveValue('');
  expect(boundary()).toBeDisabled();
  // The unsaved part was not written into the draft, so the first case cannot get its text from
  // there.
  expect(await storedDraft('principal-content')).toMatchObject({ cooperationBoundary: '不拍' });

  // Signing in changes state outside a user event, so act is needed to let React finish its
  // updates.
  await act(() => signIn(DEMO_ACCOUNTS[next].phone, DEMO_PASSWORD));
  await waitFor(() => expect(button('提交申请')).toBeEnabled());
  expect(boundary()).toHaveValue(found);
});

it('what was typed waits through a look at another page, and the hub tells of a submission that its form has left', async () => {
  const { api } = await asApplicant('returnedApplicant');
  // The event must be cancelable, as defaultPrevented would otherwise stay false even with a
  // handler that objects.
  const asksBeforeReload = () => {
    const reload = new Event('beforeunload', { cancelable: true });
    window.dispatchEvent(reload);
    return reload.defaultPrevented;
  };
  const first = await openForm(<ApplyPrincipal />);
  await userEvent.click(screen.getByText('基本资料'));
  // A click that changes no value does not count as unsaved work.
  expect(asksBeforeReload()).toBe(false);
  await userEvent.type(screen.getByLabelText('合作边界（选填）'), '不拍祭祀');
  first.unmount();
  const second = await openForm(<ApplyPrincipal />);
  expect(screen.getByLabelText('合作边界（选填）')).toHaveValue('不拍祭祀');
  // The warning has to return with the second mount, since the text is still unsaved; saving the
  // draft then clears it.
  expect(asksBeforeReload()).toBe(true);
  await press('保存草稿');
  await waitFor(() => expect(asksBeforeReload()).toBe(false));

  await chooseBusiness();
  const answer = Promise.withResolvers<void>();
  api.faults.add({ path: '/auth/submit-principal-application', delay: answer.promise });
  await press('提交申请');
  second.unmount();
  // The hub first shows the old status. It has to switch once the answer arrives, although the
  // form that sent the application is gone.
  renderScreen(<IdentityApplicationCenter />);
  const card = within(screen.getByRole('article', { name: '主理人' }));
  await card.findByText('待补充');
  answer.resolve();
  await card.findByText('审核中');
});
