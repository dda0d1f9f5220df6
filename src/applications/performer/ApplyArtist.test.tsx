/*
 * Drives the performer's application form against the local API and checks its fields, alerts,
 * sent applications and stored drafts. A value can come from what was typed, from a stored draft,
 * from the application on file or from the user, and many of the tests settle which of these wins.
 * Where a page is dropped and loaded again, the steps keep one order: pagehide, unmount,
 * forgetAllTyped, restoreTyped, and only then the form once more.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, it, vi } from 'vitest';
import { refreshUser } from '#core/session/refreshUser.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { forgetAllTyped, forgetTyped, restoreTyped } from '#core/session/useTyped.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { approveApplication } from '#local-api/records/applications/applications.ts';
import { personOf } from '#local-api/records/people/people.ts';
import { endRole } from '#local-api/records/people/roles.ts';
import { applicationDraftStore } from '#records/drafts/draftStores.ts';
import { asApplicant, button, openForm, pictures, press } from '#testing/applicants.tsx';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { ApplyArtist } from './ApplyArtist.tsx';

/**
 * A string has to match the whole label; a pattern serves for labels that go on after the name.
 */
const field = (label: string | RegExp) => screen.getByLabelText(label);
const agreement = (name: string) => screen.getByRole('checkbox', { name: new RegExp(`同意《.*${name}`) });
/**
 * Without this confirmation the form answers a submission with a finding, so the tests that expect
 * an accepted application give it first.
 */
const confirmEntity = () => userEvent.click(field(/我确认Quenlo平台/));

it('sends a visitor to the login and keeps what they typed, and an unverified user to the settings', async () => {
  startLocalApi();
  const visitor = await openForm(<ApplyArtist />);
  await userEvent.type(field('入驻依据'), '唱了三十年');
  await press('保存草稿');
  expect(visitor.path()).toBe('/login');
  visitor.unmount();

  // The traveller signs in only after the visitor has typed, and finds the visitor's text in the
  // form.
  await asApplicant('traveller');
  const { unmount } = await openForm(<ApplyArtist />);
  expect(field('入驻依据')).toHaveValue('唱了三十年');
  unmount();

  const { alert } = await asApplicant('newcomer');
  const unverified = renderScreen(<ApplyArtist />);
  await waitFor(() => expect(unverified.path()).toBe('/guest/settings?panel=security'));
  // The whole list of calls is compared, so a second alert would fail the test too.
  expect(alert.mock.calls).toEqual([['申请Quenlo身份前，请先完成三方实名认证。即将前往“设置”。']]);
});

it('keeps what a visitor typed also for a new account, which has to verify its name first', async () => {
  startLocalApi();
  const visitor = await openForm(<ApplyArtist />);
  await userEvent.type(field('入驻依据'), '唱了三十年');
  await press('保存草稿');
  visitor.unmount();

  await asApplicant('newcomer');
  // The promise holds the first reading of the draft open, so the test decides when it ends.
  const draft = Promise.withResolvers<null>();
  vi.spyOn(applicationDraftStore, 'read').mockReturnValueOnce(draft.promise);
  const unverified = renderScreen(<ApplyArtist />, { at: '/form', route: '/form' });
  await act(refreshUser);
  // Refreshing the user must not send them away while the draft is still being read; the redirect
  // comes only once the reading has resolved.
  expect(unverified.path()).toBe('/form');
  draft.resolve(null);
  await waitFor(() => expect(unverified.path()).toBe('/guest/settings?panel=security'));
  unverified.unmount();

  // Changes the user in the session store alone, which is enough for the form to open and show the
  // visitor's text again.
  useAuthStore.getState().updateUser({ identityVerificationStatus: 'VERIFIED' });
  renderScreen(<ApplyArtist />);
  expect(field('入驻依据')).toHaveValue('唱了三十年');
});

it('keeps the texts on a phone that drops the page, over the stored draft, until the sign-out', async () => {
  const { keepDraft } = await asApplicant('traveller');
  await keepDraft('artist', { certMaterials: ['/a.webp'] });
  const { unmount } = await openForm(<ApplyArtist />);
  await userEvent.type(field('入驻依据'), '唱了三十年');
  // The typed text has to be kept at pagehide: forgetAllTyped then empties the memory, and
  // restoreTyped can bring back only what was kept.
  fireEvent(window, new Event('pagehide'));
  unmount();
  forgetAllTyped();
  restoreTyped();
  const again = await openForm(<ApplyArtist />);
  expect(field('入驻依据')).toHaveValue('唱了三十年');
  // The stored draft adds its picture to the restored text, so neither replaces the other.
  expect(await screen.findByText('证明已添加 1/3 份')).toBeVisible();
  again.unmount();
  // Does for this user what the sign-out does. The stored draft holds only a picture, so the field
  // has nothing left to show.
  forgetTyped(DEMO_ACCOUNTS.traveller.id);
  await openForm(<ApplyArtist />);
  expect(field('入驻依据')).toHaveValue('');
});

it('tells one finding at a time and leads to its field', async () => {
  const { alert, sent, keepDraft } = await asApplicant('traveller');
  // The draft fills in the place and the video, so the findings below are about the remaining
  // fields. Its ethnicity is no standard entry: the form shows it but asks for another choice.
  await keepDraft('artist', { ethnicityLabel: '摩梭人', territoryCode: '530700', videoMaterials: ['/a.webm'] });
  await openForm(<ApplyArtist />);
  expect(field('标准民族（必填）')).toHaveDisplayValue('当前记录：摩梭人（请改选标准项）');
  // Returns the control, so that each line below both checks a finding and mends it, which lets
  // the next press reach the next finding.
  async function expectFinding(text: string, control: HTMLElement) {
    await press('提交申请');
    expect(alert).toHaveBeenLastCalledWith(expect.stringContaining(text));
    expect(control).toHaveFocus();
    return control;
  }
  await userEvent.selectOptions(await expectFinding('标准民族', field('标准民族（必填）')), '纳西族');
  await userEvent.type(await expectFinding('入驻依据', field('入驻依据')), '会唱');
  // Four files with one repeat end as two of the three proofs.
  await userEvent.upload(await expectFinding('认证证明', field('证明材料')), pictures('a', 'a', 'b', 'c'));
  await screen.findByText('证明已添加 2/3 份');
  await userEvent.click(await expectFinding('易宝安全页面', field(/我确认Quenlo平台/)));
  await userEvent.click(await expectFinding('请先阅读并确认', agreement('内容合作')));
  // The last finding is left unmended, so even the final press sends nothing.
  await expectFinding('请先阅读并确认', agreement('税务处理'));
  expect(sent()).toEqual([]);
});

it('leaves empty what an applicant has deleted from a returned application, also when it is read again', async () => {
  const { api, sent } = await asApplicant('returnedApplicant');
  const { unmount } = await openForm(<ApplyArtist />);
  await userEvent.clear(field('从艺经历（选填）'));
  unmount();
  // Opens and closes the form without typing, since a mere visit must not bring the deleted text
  // back from the file.
  (await openForm(<ApplyArtist />)).unmount();
  fireEvent(window, new Event('pagehide'));
  forgetAllTyped();
  restoreTyped();
  await openForm(<ApplyArtist />);
  expect(field('从艺经历（选填）')).toHaveValue('');
  await confirmEntity();
  // Only the first submission fails. The second body shows that the emptied field has outlasted
  // the failure as well.
  api.faults.add({ path: '/auth/submit-artist-application', once: true, fail: { status: 503 } });
  await press('提交申请');
  // The button is enabled again only after the failed attempt is over; pressing earlier might send
  // nothing.
  await waitFor(() => expect(button('提交申请')).toBeEnabled());
  await press('提交申请');
  await waitFor(() => expect(sent()).toHaveLength(2));
  expect(sent()[1]).toMatchObject({ experience: '' });
});

it('takes back that the entities could not be read once they are', async () => {
  const { api } = await asApplicant('returnedApplicant');
  api.faults.add({ path: '/identity/yeepay-recipient/requirement', fail: { status: 500 }, once: true });
  await openForm(<ApplyArtist />);
  await press('提交申请');
  // The message stands in two places, and the last check wants both gone. The fault works once, so
  // the second reading succeeds.
  expect(screen.getAllByText('经营主体状态读取失败')).toHaveLength(2);
  await press('重新读取经营主体');
  await waitFor(() => expect(screen.queryByText('经营主体状态读取失败')).toBeNull());
});

it("takes each field from the draft, else from the file, else from the user, and the user's name always", async () => {
  const { alert, sent, keepDraft, storedDraft } = await asApplicant('returnedApplicant');
  // These user values compete with the file: the ethnicity and the territory lose to it, while the
  // community is taken from here.
  useAuthStore.getState().updateUser({ ethnicityLabel: '汉族', ethnicCommunityLabel: '玉龙', territoryCode: '330100' });
  // The name gives way to the user's own, the reason is sent with its spaces, and the empty
  // experience falls back to the file. In a draft an empty text does not count as deleted, unlike
  // a field that was cleared by hand.
  await keepDraft('artist', { realName: '阿芳', reason: ' 草稿里的话 ', experience: '' });
  await openForm(<ApplyArtist />);
  expect(screen.getByText(/证书照片看不清/)).toBeVisible();
  await confirmEntity();
  // Both clicks must lead to a single application: matching a list also compares its length.
  await userEvent.dblClick(button('提交申请'));

  await waitFor(() => expect(alert.mock.calls).toEqual([['申请已提交，审核通过后开通Quenlo身份。']]));
  expect(sent()).toMatchObject([
    {
      realName: '和丽芳',
      reason: ' 草稿里的话 ',
      experience: '弹口弦十五年，也自己削竹做弦。',
      ethnicityLabel: '纳西族',
      ethnicCommunityLabel: '玉龙',
      territoryCode: '530700',
      cityName: '丽江市',
      legalAgreementAccepted: true,
      agreementReadAcks: { length: 3 },
    },
  ]);
  expect(screen.getByText('审核中')).toBeVisible();
  expect(field('入驻依据')).toBeDisabled();
  expect(await storedDraft('artist')).toBeNull();
});

it('leaves out a draft from before another device has handed in a later application', async () => {
  const { keepDraft, storedDraft, onFile } = await asApplicant('returnedApplicant');
  await keepDraft('artist', { reason: '旧草稿', agency: '旧机构' });
  const { unmount } = await openForm(<ApplyArtist />);
  // The mark is added to the draft's text, which shows that the draft still wins while the file is
  // unchanged.
  await userEvent.type(field('入驻依据'), '！');
  await press('保存草稿');
  await waitFor(async () => expect(await storedDraft('artist')).toMatchObject({ reason: '旧草稿！' }));
  const application = onFile('ARTIST_BASIC');
  // A date one minute later makes the record on file a later application than the one the draft
  // was written against.
  application.createdAt = new Date(Date.parse(application.createdAt) + 60_000).toISOString();
  const reason = String(application.materials.reason);
  fireEvent(window, new Event('pagehide'));
  unmount();
  forgetAllTyped();
  restoreTyped();
  await openForm(<ApplyArtist />);
  expect(field('入驻依据')).toHaveValue(reason);
  expect(field(/^所属机构/)).toHaveValue('');
  await userEvent.type(field('入驻依据'), '，补充');
  await press('保存草稿');
  // The empty agency has to be saved as well. Otherwise the merge with the stored draft would
  // bring the old one back.
  const corrected = { reason: `${reason}，补充`, agency: '' };
  await waitFor(async () => expect(await storedDraft('artist')).toMatchObject(corrected));
});

it('saves a draft over what another tab has saved since, not in its place', async () => {
  const { keepDraft, storedDraft } = await asApplicant('traveller');
  await keepDraft('artist', { reason: '唱了三十年', agency: '' });
  const { unmount } = await openForm(<ApplyArtist />);
  // Stands for the other tab: it changes the agency after this form has read the draft, while this
  // form changes only the reason. Saving has to keep both changes.
  await keepDraft('artist', { reason: '唱了三十年', agency: '远山乐坊' });
  await userEvent.type(field('入驻依据'), '歌');
  await press('保存草稿');
  const both = { reason: '唱了三十年歌', agency: '远山乐坊' };
  await waitFor(async () => expect(await storedDraft('artist')).toMatchObject(both));
  await waitFor(() => expect(field(/^所属机构/)).toHaveValue('远山乐坊'));

  // The form did not type the agency itself, so after a reload the newer stored value wins over
  // the one it showed.
  await keepDraft('artist', { reason: '唱了三十年歌', agency: '远山社' });
  fireEvent(window, new Event('pagehide'));
  unmount();
  forgetAllTyped();
  restoreTyped();
  await openForm(<ApplyArtist />);
  expect(field(/^所属机构/)).toHaveValue('远山社');
});

it('takes a place as one choice: a province that is chosen here has no city of another draft', async () => {
  const { keepDraft, storedDraft } = await asApplicant('traveller');
  await openForm(<ApplyArtist />);
  const lijiang = { provinceCode: '530000', provinceName: '云南', cityName: '丽江市', territoryCode: '530700' };
  // Stored after the form was opened, so the form meets this draft only when it saves. The reason
  // is merged in, as nothing was typed there.
  await keepDraft('artist', { ...lijiang, reason: '唱了三十年' });
  await userEvent.selectOptions(field('所在省份'), '浙江');
  await press('保存草稿');
  // The four fields of a place go together. Merged one by one, Zhejiang would end up with the city
  // of Lijiang, code 530700.
  const zhejiang = { provinceCode: '330000', provinceName: '浙江', cityName: '', territoryCode: '' };
  await waitFor(async () => expect(await storedDraft('artist')).toMatchObject({ ...zhejiang, reason: '唱了三十年' }));
});

it('follows a later application on file, but for what was typed since the one before', async () => {
  const { onFile } = await asApplicant('returnedApplicant');
  const { unmount } = await openForm(<ApplyArtist />);
  await userEvent.type(field(/^所属机构/), '远山乐坊');
  fireEvent(window, new Event('pagehide'));
  unmount();
  forgetAllTyped();
  restoreTyped();
  const { materials } = onFile('ARTIST_BASIC');
  // The record is changed after the typing. Fields that were not typed in follow it, even to an
  // empty experience; the typed agency stays.
  Object.assign(materials, { reason: '改过的依据', experience: '', territoryCode: '330100', cityName: '杭州市' });
  await openForm(<ApplyArtist />);
  expect(field(/^所属机构/)).toHaveValue('远山乐坊');
  expect(field('入驻依据')).toHaveValue('改过的依据');
  expect(field('从艺经历（选填）')).toHaveValue('');
  await waitFor(() => expect(field('所在城市')).toHaveDisplayValue('杭州市'));
});

// While an application waits or is approved the form mirrors the file, so the typed agency gives
// way, although it would win over a returned application.
it.each(['审核中', '已开通'])('shows what was handed in, not what was typed here, once it is %s', async (standing) => {
  const { api, onFile } = await asApplicant('returnedApplicant');
  const { unmount } = await openForm(<ApplyArtist />);
  await userEvent.type(field(/^所属机构/), '远山乐坊');
  unmount();
  const application = onFile('ARTIST_BASIC');
  // The approval below starts from a pending application, so both cases pass through this state.
  application.status = 'PENDING';
  application.materials.agency = '远山社';
  if (standing === '已开通') approveApplication(api.world, application.id);
  await openForm(<ApplyArtist />);
  expect(screen.getByText(standing)).toBeVisible();
  expect(field(/^所属机构/)).toHaveValue('远山社');
});

it('keeps no tick that was given to another version, on file or in a draft', async () => {
  const { onFile, keepDraft, storedDraft, alert } = await asApplicant('returnedApplicant');
  // One acknowledgement on file is for the older 2025.1 and one for 2026.1, and only the second
  // still gives a tick.
  onFile('ARTIST_BASIC').materials.agreementReadAcks = [
    { agreementCode: 'A04_QUENLO_CONTENT_COOP', templateVersion: '2025.1' },
    { agreementCode: 'A10_REVENUE_SETTLEMENT_TAX', templateVersion: '2026.1' },
  ];
  const first = await openForm(<ApplyArtist />);
  expect(agreement('内容合作')).not.toBeChecked();
  expect(agreement('税务处理')).toBeChecked();
  await userEvent.click(agreement('内容合作'));
  await press('保存草稿');
  await waitFor(() => expect(alert).toHaveBeenCalledWith('Quenlo身份申请草稿已存入卷册。'));
  first.unmount();

  const draft = await storedDraft('artist');
  expect(draft).not.toHaveProperty('operatingEntitySettlement');
  // Sets the tax agreement in the draft back to 2025.1. The ticks now stand the other way round:
  // the one given here stays and the outdated one goes.
  const agreementVersions = { ...(draft?.agreementVersions as object), A10_REVENUE_SETTLEMENT_TAX: '2025.1' };
  await keepDraft('artist', { ...draft, agreementVersions });
  await openForm(<ApplyArtist />);
  expect(agreement('内容合作')).toBeChecked();
  expect(agreement('税务处理')).not.toBeChecked();
});

// The name of the business is not in the stored draft, so after the unmount it can come only from
// what was typed in this session.
it('has the business, which a draft leaves out, after a look at another page', async () => {
  const { alert } = await asApplicant('traveller');
  const first = await openForm(<ApplyArtist />);
  await press('企业／其他主体');
  await userEvent.type(field('主体法定名称'), '远山茶铺');
  await press('保存草稿');
  await waitFor(() => expect(alert).toHaveBeenCalled());
  first.unmount();
  await openForm(<ApplyArtist />);
  expect(field('主体法定名称')).toHaveValue('远山茶铺');
});

it('allows a draft but no submission while the applications are unread, and overwrites nothing afterwards', async () => {
  const { api } = await asApplicant('returnedApplicant');
  api.faults.add({ path: '/role-applications/mine', fail: { status: 500 }, once: true });
  await openForm(<ApplyArtist />);
  // Until the applications are read, the form cannot know whether one is already waiting, so only
  // the draft is open.
  expect(button('提交申请')).toBeDisabled();
  await userEvent.type(field('入驻依据'), '刚写的');
  await press('重新读取');
  await screen.findByText('未通过');
  expect(field('入驻依据')).toHaveValue('刚写的');
  // The late reading fills the fields that nobody has touched and leaves the typed reason alone.
  expect(field('标准民族（必填）')).toHaveValue('纳西族');
  expect(button('提交申请')).toBeEnabled();
});

it('sends nothing in place of agreements that cannot be read', async () => {
  const { api, sent } = await asApplicant('returnedApplicant');
  api.faults.add({ path: '/agreements/templates/*/preview', fail: { status: 500 }, once: true });
  await openForm(<ApplyArtist />);
  await confirmEntity();
  await press('提交申请');
  await screen.findByText('请先阅读并同意当前版本的协议');
  // The application goes out with no acknowledgement and without acceptance, so a failed reading
  // never passes for consent.
  expect(sent()).toMatchObject([{ agreementReadAcks: [], legalAgreementAccepted: false }]);
  await press('重新读取协议');
  await waitFor(() => expect(agreement('内容合作')).toBeChecked());
});

it('loses nothing when the platform declines or the device keeps no draft', async () => {
  const { api, alert, keepDraft, storedDraft } = await asApplicant('returnedApplicant');
  // The refusal comes with HTTP status 200, so the form has to read the success flag and not just
  // the status.
  const body = { success: false, message: '名额已满' };
  api.faults.add({ path: '/auth/submit-artist-application', fail: { status: 200, body } });
  await keepDraft('artist', { reason: '草稿' });
  await openForm(<ApplyArtist />);
  await confirmEntity();
  await press('提交申请');
  await waitFor(() => expect(alert).toHaveBeenLastCalledWith('这份申请暂未顺利送达总部：名额已满'));
  // In some web views nobody sees the browser's dialog.
  expect(screen.getByRole('alert')).toHaveTextContent('名额已满');
  // An accepted application removes the draft; a declined one has to leave it.
  expect(await storedDraft('artist')).toMatchObject({ reason: '草稿' });

  // The store reports the failure by resolving to false and does not throw, so the form has to
  // look at the result.
  vi.spyOn(applicationDraftStore, 'write').mockResolvedValue(false);
  await press('保存草稿');
  expect(await screen.findByRole('alert')).toHaveTextContent('已填内容仍在本页');
  expect(alert).toHaveBeenLastCalledWith('草稿暂未存稳，请稍后再试。');
  expect(field('入驻依据')).toHaveValue('草稿');
});

it('takes an application whose answer was lost for submitted once it is on file', async () => {
  const { api, alert, sent } = await asApplicant('returnedApplicant');
  // The API takes the application, but its answer never arrives. The form has to find it on file
  // before it reports success.
  api.faults.add({ path: '/auth/submit-artist-application', answer: 'lost' });
  await openForm(<ApplyArtist />);
  await confirmEntity();
  await press('提交申请');
  await waitFor(() => expect(alert.mock.calls).toEqual([[expect.stringContaining('申请已提交')]]));
  expect(button('当前申请处理中')).toBeDisabled();
  // A second request would mean that the form had repeated an application that was already on
  // file.
  expect(sent()).toHaveLength(1);
});

it('stays locked after a submission whose reading fails', async () => {
  const { api, alert } = await asApplicant('returnedApplicant');
  await openForm(<ApplyArtist />);
  // Added after the form has opened and without a limit, so each later reading fails. The lock has
  // to follow from the accepted submission alone.
  api.faults.add({ path: '/role-applications/mine', fail: { status: 500 } });
  await confirmEntity();
  await press('提交申请');
  await waitFor(() => expect(alert).toHaveBeenCalledWith(expect.stringContaining('申请已提交')));
  expect(button('当前申请处理中')).toBeDisabled();
});

it('learns that the role has ended meanwhile', async () => {
  const { api } = await asApplicant('freePerformer');
  // The role ends in the API's records after the sign-in, so the session still holds the old one
  // and the form has to learn of the change from the server.
  endRole(personOf(api.world, DEMO_ACCOUNTS.freePerformer.id), 'ARTIST_BASIC');
  await openForm(<ApplyArtist />);
  expect(await screen.findByRole('button', { name: '提交申请' })).toBeEnabled();
});

it('shows the business that was handed in, new as it is, once it is locked', async () => {
  await asApplicant('returnedApplicant');
  await openForm(<ApplyArtist />);
  await press('个体工商户');
  await userEvent.type(field('主体法定名称'), '丽芳竹器店');
  await userEvent.type(field('统一社会信用代码'), '92530702MA7D4P2R8X');
  await confirmEntity();
  await press('提交申请');
  await screen.findByRole('button', { name: '当前申请处理中' });
  // The name was typed just before the submission, so the locked form must not fall back to the
  // businesses it read when it opened.
  expect(await screen.findByText(/^丽芳竹器店 · 易宝/)).toBeVisible();
});

it('learns of an approval, and shows the next user nothing of it', async () => {
  const { api, onFile, signIn } = await asApplicant('waitingApplicant');
  // The approval happens behind the session's back. The form has to show it and also refresh the
  // user, whose roles then include the new one.
  approveApplication(api.world, onFile('ARTIST_BASIC').id);
  await openForm(<ApplyArtist />);
  expect(screen.getByText('已开通')).toBeVisible();
  await waitFor(() => expect(useAuthStore.getState().user?.roles).toContain('artist_basic'));

  // The user changes while the form stays mounted, so nothing of the approved application may
  // remain in its state.
  await act(() => signIn(DEMO_ACCOUNTS.traveller.phone, DEMO_PASSWORD));
  await screen.findByRole('button', { name: '提交申请' });
  expect(field('入驻依据')).toHaveValue('');
});
