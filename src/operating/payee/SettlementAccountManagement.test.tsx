/*
 * Drives the payee screen as a user would, against a local API whose stored records the tests can
 * also read and change directly. `open` starts that API, signs in a demo account and renders the
 * screen; the helpers then find controls by their visible names and wait for them to appear.
 * Failures and replaced answers are set up before the press that is to meet them. The outcome is
 * read from the toast, from the stored applications and from the list of requests. Only the first
 * table skips the screen and checks the card rules alone.
 */
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react';
import { describe, expect, it } from 'vitest';
import { forgetAllTyped, restoreTyped } from '#core/session/useTyped.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import {
  applicationsFor,
  approveApplication,
  rejectApplication,
} from '#local-api/records/applications/applications.ts';
import { personOf } from '#local-api/records/people/people.ts';
import { grantRole } from '#local-api/records/people/roles.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { cleanPayoutCard, emptyPayoutCard, payoutCardGaps } from './payoutCard.ts';
import { SettlementAccountManagement } from './SettlementAccountManagement.tsx';

/**
 * Faults and replaced answers take these paths without the prefix, while the recorded requests
 * carry `/api` in front of them.
 */
const RECIPIENT = '/identity/yeepay-recipient';
const PROFILE = '/identity/natural-payout-profile';
const COMBINED = '一次提交主体、身份关系与收款资料';
/**
 * Its 19 digits lie within the accepted 12 to 30, and its last four, 0018, are what the screen
 * shows once the card is saved.
 */
const CARD_NO = '6228480402564890018';
/**
 * The refusal stands in the body of an answer with status 200, so the status alone must not count
 * as success. Its message has to reach the user.
 */
const REFUSAL = { status: 200, body: { success: false, message: '暂停受理' } };

const button = (name: string | RegExp) => screen.findByRole('button', { name });
const press = async (name: string | RegExp) => fireEvent.click(await button(name));
const field = (name: string) => screen.findByRole('textbox', { name });
const fill = async (name: string, value: string) => fireEvent.change(await field(name), { target: { value } });
const tick = async (name: RegExp) => fireEvent.click(await screen.findByRole('checkbox', { name }));
/**
 * Several roles offer buttons with the same label, so the search is first narrowed to the group of
 * one role.
 */
const choiceOf = async (role: string, name: string) =>
  within(await screen.findByRole('group', { name: role })).getByRole('button', { name });
const choose = async (role: string, name: string) => fireEvent.click(await choiceOf(role, name));
/**
 * The title tells success from failure; its parent is returned because the message stands beside
 * the title.
 */
const toast = async (title: '操作已完成' | '请检查后再继续') => (await screen.findByText(title)).parentElement;

/**
 * The extra role is granted before signing in and rendering, so that the session and the first
 * load can both know of it.
 */
async function open(account: keyof typeof DEMO_ACCOUNTS, { isPrincipalToo = false } = {}) {
  const platform = startLocalApi();
  const person = personOf(platform.api.world, DEMO_ACCOUNTS[account].id);
  if (isPrincipalToo) grantRole(person, 'PRINCIPAL');
  await platform.signIn(DEMO_ACCOUNTS[account].phone, DEMO_PASSWORD);
  return {
    ...platform,
    ...renderScreen(<SettlementAccountManagement />),
    person,
    // Filters when called, so a test can ask again after each step. Reads are left out, which
    // makes the count that of attempted writes.
    posts: () => platform.requests.filter((request) => request.startsWith('POST')),
  };
}

/**
 * The phone is not typed, because an empty card starts with that of the user. Without the consent
 * the card would still have a gap and could not be sent.
 */
async function fillCard() {
  await fill('本人证件号码', '61060019580312204x');
  await fill('本人借记卡号', CARD_NO);
  await tick(/单独同意 A10-1/);
}

async function fillEntityAndCard() {
  await tick(/我确认一次提交经营主体关系/);
  await fillCard();
}

// Shows the limits after cleaning: 11 and 31 digits fail, while “6228 4804 0256” becomes exactly
// 12 and passes. Spaces in a certificate number are dropped but a hyphen stays and fails. The
// phone “138-0000-0070-9” has 12 digits and is cut to 13800000070. The last row also fixes the
// order of the gaps.
it.each([
  [{ bankCardNo: '1'.repeat(11) }, ['借记卡号']],
  [{ bankCardNo: '6228 4804 0256' }, []],
  [{ bankCardNo: '1'.repeat(31) }, ['借记卡号']],
  [{ certificateNo: 'h 123456 (a)' }, []],
  [{ certificateNo: 'H-123456' }, ['证件号码']],
  [{ phone: '138-0000-0070-9' }, []],
  [{ phone: '23800000070', consentAccepted: false }, ['手机号', '单独授权']],
])('a card with %j lacks %j', (typed, gaps) => {
  // The card is complete before `typed` is spread over it, so each gap comes from the values of
  // its row.
  const whole = { ...emptyPayoutCard('13800000070'), certificateNo: 'H123456', bankCardNo: CARD_NO };
  expect(payoutCardGaps(cleanPayoutCard({ ...whole, consentAccepted: true, ...typed }))).toEqual(gaps);
});

describe('deciding on roles', () => {
  it('leads through the last approval and the provider to a finished record', async () => {
    const { api, person, unmount } = await open('newPayee');
    await fillEntityAndCard();
    await press(COMBINED);
    await toast('操作已完成');
    expect(screen.getByText('银行卡收款：中国农业银行 **** 0018 · 审核中')).toBeVisible();
    unmount();

    // Headquarters decides directly in the stored records, which a mounted page would not notice.
    // Hence the page is unmounted first and rendered again to load the new state.
    approveApplication(api.world, applicationsFor(api.world, person)[0]?.id ?? '');
    renderScreen(<SettlementAccountManagement />);
    await press('查询易宝审核状态');
    expect(await toast('操作已完成')).toHaveTextContent('个人分润收款资料卡已完成');
    expect(screen.getByText('已完成')).toBeVisible();
    expect(screen.getByText('银行卡收款：中国农业银行 **** 0018 · 已登记')).toBeVisible();
  });

  it('asks for another card, and says why, once headquarters has turned the first one down', async () => {
    const { api, person, unmount } = await open('reviewedPayee');
    await screen.findByText('收款资料已一次提交');
    unmount();

    rejectApplication(api.world, applicationsFor(api.world, person)[0]?.id ?? '', '尾号 6093 不是本人的卡。');
    renderScreen(<SettlementAccountManagement />);
    fireEvent.click(await screen.findByText('易宝：待本人完成安全办理'));
    expect(await screen.findByText(/^资料处理提示：尾号 6093 不是本人的卡。请只更正/)).toBeVisible();
    await fillCard();
    // The combined button is back because the role is open again and the refused card no longer
    // counts as registered.
    await press(COMBINED);
    await toast('操作已完成');
    expect(screen.getByText('银行卡收款：中国农业银行 **** 0018 · 审核中')).toBeVisible();
  });

  it('retires a role only with a confirmation that is newer than every choice, and keeps a deferred one open', async () => {
    const { api, person } = await open('newPayee', { isPrincipalToo: true });
    await choose('主理人', '申请停用此身份');
    await tick(/我确认申请停用 主理人/);
    // This choice comes after the tick and takes it back, so the same confirmation has to be given
    // a second time below.
    await choose('Quenlo', '稍后用另一主体办理');
    expect(await button('提交身份停用申请')).toBeDisabled();

    await tick(/我确认申请停用 主理人/);
    await press('提交身份停用申请');
    expect(await toast('操作已完成')).toHaveTextContent('仍有 Quenlo 尚未处理');
    // The deferred role has left no application behind. It stays actionable, which is why the
    // toast names it.
    expect(applicationsFor(api.world, person)).toMatchObject([
      { targetRole: 'PRINCIPAL', materials: { workflowType: 'IDENTITY_ROLE_RETIREMENT' } },
    ]);
    expect(screen.queryByRole('group', { name: '主理人' })).toBeNull();
    // The choices have begun afresh, so the remaining role is to be bound to a person again, and
    // the empty card keeps the button disabled.
    expect(await button(COMBINED)).toBeDisabled();
  });

  it('asks a business for no card, checks its entity first, and leads to the verification that its approval waits for', async () => {
    const { posts } = await open('newPayee');
    await press('企业／其他主体');
    await press('提交总部审核');
    expect(await toast('请检查后再继续')).toHaveTextContent('请填写经营主体的完整法定名称');
    expect(screen.queryByText('本人借记卡号')).toBeNull();
    // The entity is checked before the request is built, so a missing name costs no request at
    // all.
    expect(posts()).toEqual([]);

    await fill('主体法定名称', '安塞剪纸有限公司');
    await fill('统一社会信用代码', '91610624MA6TK3N25X');
    await tick(/我确认按页面实时指引/);
    await press('提交总部审核');
    expect(await screen.findByRole('note')).toHaveTextContent('“安塞剪纸有限公司”还没有完成主体核验。');
    expect(screen.getByRole('link', { name: /前往申请页.*核验/ })).toHaveAttribute('href', '/Apply/quenlo');
  });

  it('keeps a business and the choices for who looks at another page, on a phone that drops this one without the code', async () => {
    const first = await open('newPayee', { isPrincipalToo: true });
    await choose('主理人', '稍后用另一主体办理');
    await press('企业／其他主体');
    await fill('主体法定名称', '安塞剪纸有限公司');
    await fill('统一社会信用代码', '91610624MA6TK3N25X');
    first.unmount();

    const second = renderScreen(<SettlementAccountManagement />);
    // Unmounting alone loses nothing: even the code is still there while the page's memory lasts.
    expect(await field('统一社会信用代码')).toHaveValue('91610624MA6TK3N25X');
    // `pagehide` is the moment at which the typed values are put aside for later. Forgetting and
    // restoring them afterwards imitates a new start, and the code is missing then because
    // `textsOf` blanks it.
    fireEvent(window, new Event('pagehide'));
    second.unmount();
    forgetAllTyped();
    restoreTyped();

    renderScreen(<SettlementAccountManagement />);
    expect(await field('主体法定名称')).toHaveValue('安塞剪纸有限公司');
    expect(await field('统一社会信用代码')).toHaveValue('');
    expect(await choiceOf('主理人', '稍后用另一主体办理')).toBePressed();
  });

  it('sends no card after an answer that says no, and keeps what was typed', async () => {
    const { api, posts } = await open('newPayee');
    api.faults.add({ method: 'POST', path: RECIPIENT, fail: REFUSAL });
    await fillEntityAndCard();
    await press(COMBINED);
    expect(await toast('请检查后再继续')).toHaveTextContent('暂停受理');
    // The card request follows only after the decisions were accepted, so one refusal ends the
    // chain with a single POST.
    expect(posts()).toEqual([`POST /api${RECIPIENT}`]);
    expect(await field('本人借记卡号')).toHaveValue(CARD_NO);
  });

  it('offers the card by itself, as typed, when only that step failed', async () => {
    const { api } = await open('newPayee');
    // `once` lets the second attempt through. By then the role is pending, so the card gets its
    // own section and is sent without being typed again.
    api.faults.add({ method: 'POST', path: PROFILE, fail: REFUSAL, once: true });
    await fillEntityAndCard();
    await press(COMBINED);
    expect(await toast('请检查后再继续')).toHaveTextContent(
      '经营主体与身份关系已经提交，但收款资料未保存成功：暂停受理',
    );
    await press('一次提交收款资料，等待总部审核');
    expect(await toast('操作已完成')).toHaveTextContent('收款资料已加密保存，正在等待总部审核');
  });

  it('tells of success when everything was saved and only the answers lost', async () => {
    const { api, posts } = await open('newPayee');
    // Both requests take effect but neither answer arrives. The page has to find out by reading,
    // and the count of two shows that it repeats neither.
    api.faults.add({ method: 'POST', path: '/identity/*', answer: 'lost' });
    await fillEntityAndCard();
    await press(COMBINED);
    expect(await toast('操作已完成')).toHaveTextContent('已一次加密保存');
    expect(posts()).toHaveLength(2);
  });

  it('keeps what was typed while nobody can tell, and then offers no more what was decided', async () => {
    const { api } = await open('newPayee');
    api.faults.add({ method: 'POST', path: RECIPIENT, once: true, answer: 'lost' });
    // The read that would settle the lost answer fails as well, so the page can claim neither
    // success nor failure.
    api.faults.add({ method: 'GET', path: PROFILE, once: true, fail: { status: 503 } });
    await fillEntityAndCard();
    await press(COMBINED);
    expect(await toast('请检查后再继续')).toHaveTextContent('没有收到「经营主体与身份关系」的处理结果，请先核对');
    // The decisions were in fact saved, so this repetition is turned down as done already. The
    // reload that follows removes the role and leaves the typed card to be sent alone.
    await press(COMBINED);
    await press('一次提交收款资料，等待总部审核');
    expect(await toast('操作已完成')).toHaveTextContent('收款资料已加密保存');
  });

  it('tells of success when only the reload failed, and offers the role no more', async () => {
    const { api } = await open('newPayee');
    await fillEntityAndCard();
    // Set only after the form is filled, when the first load is over, so that it meets the reload
    // after the submission.
    api.faults.add({ method: 'GET', path: PROFILE, fail: { status: 503 } });
    await press(COMBINED);
    expect(await toast('操作已完成')).toHaveTextContent('已一次加密保存');
    expect(screen.getByRole('alert')).toHaveTextContent('服务暂时不可用');
    expect(screen.queryByText('处理尚未提交的经营身份')).toBeNull();
  });

  it('leaves nothing of one user to the next: no number, no late answer, no card under the new session', async () => {
    const { api, posts, signIn } = await open('newPayee');
    const held = Promise.withResolvers<void>();
    // The original is kept before it is replaced, since the wrapper still has to pass every
    // request on to it.
    const answer = api.fetch;
    api.fetch = async (request) => {
      if (request.url.endsWith(RECIPIENT)) await held.promise;
      return answer(request);
    };
    await fillEntityAndCard();
    await press(COMBINED);
    await waitFor(() => expect(posts()).toHaveLength(1));
    // The user changes while the first user's request is still held. The new key mounts a fresh
    // page, whose card must be empty.
    await act(() => signIn(DEMO_ACCOUNTS.refusedPayee.phone, DEMO_PASSWORD));
    expect(await field('本人借记卡号')).toHaveValue('');

    held.resolve();
    await waitFor(() => expect(applicationsFor(api.world, personOf(api.world, 'gao-guiqiao'))).toHaveLength(1));
    // An absence cannot be waited for, so a late card request or toast gets 50 ms in which it
    // would show up.
    await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
    expect(posts()).toHaveLength(1);
    expect(screen.queryByRole('button', { name: '关闭提示' })).toBeNull();
  });
});

describe('the card by itself', () => {
  // The first two rows are refusals, with and without a reason of their own; the second falls back
  // to the general wording. The others are accepted and differ in how far the card has come: in
  // review, handed on, or recorded.
  it.each([
    [{ applicationStatus: 'REJECT', failureReason: '不支持信用卡' }, '请检查后再继续', '不支持信用卡'],
    [{ applicationStatus: 'SUBMISSION_FAILED' }, '请检查后再继续', '自然人收款资料提交失败'],
    [{ applicationStatus: 'draft' }, '操作已完成', '正在等待总部审核'],
    [{ applicationStatus: 'RECEIVE' }, '操作已完成', '资料现已提交易宝'],
    [{ applicationStatus: 'SUCCESS', externalRecipientId: 'YP1' }, '操作已完成', '易宝个人用户记录已建立'],
  ] as const)('answered with %j is told as “%s”', async (profile, title, text) => {
    const { answerWith } = await open('refusedPayee');
    expect(await screen.findByText(/资料处理提示：银行卡开户名/)).toBeVisible();
    await fillCard();
    // Replaced only after the hint has appeared, so the page has first loaded the account's own
    // refused profile.
    answerWith(PROFILE, () => ({ payoutChannel: 'YEEPAY_BANK_CARD', ...profile }));
    await press('提交个人资料并建立易宝记录');
    expect(await toast(title)).toHaveTextContent(text);
    // A refused card stays in the form to be corrected, and an accepted one is cleared.
    expect(screen.queryByDisplayValue(CARD_NO) !== null).toBe(title === '请检查后再继续');
  });

  it('comes back to be corrected when a query finds it turned down', async () => {
    const { answerWith } = await open('submittedPayee');
    // The refused profile is shown before the error is thrown, which is how the form comes back
    // along with the message.
    answerWith(`${PROFILE}/query`, () => ({ applicationStatus: 'REJECT', failureReason: '卡已销户' }));
    await press('查询易宝审核状态');
    expect(await toast('请检查后再继续')).toHaveTextContent('卡已销户');
    expect(await field('本人借记卡号')).toHaveValue('');
  });
});

it('says that it could not be read, not that there is no entity, and reads again', async () => {
  // `open` would render at once, but these faults must be in place before the first load.
  const { api, signIn } = startLocalApi();
  await signIn(DEMO_ACCOUNTS.performer.phone, DEMO_PASSWORD);
  api.faults.add({ path: PROFILE, fail: REFUSAL, once: true });
  // This one lasts through the retry, so the finished page below also shows that it can do without
  // these texts.
  api.faults.add({ path: '/commerce/capabilities', fail: { status: 503 } });
  renderScreen(<SettlementAccountManagement />);
  expect(await screen.findByRole('alert')).toHaveTextContent('暂停受理');
  expect(screen.queryByText(/尚未建立结算主体/)).toBeNull();
  await press('重新加载');
  expect(await screen.findByText('已完成')).toBeVisible();
  expect(screen.queryByRole('alert')).toBeNull();
});

it.each([
  ['traveller', 1],
  ['supplier', 0],
] as const)('tells a %s that nobody is paid only where that is so', async (account, count) => {
  await open(account);
  // While loading, the sentence is missing for everyone, and a count of 0 would pass too early.
  await waitFor(() => expect(screen.queryByText('正在读取经营主体…')).toBeNull());
  expect(screen.queryAllByText(/尚未建立结算主体/)).toHaveLength(count);
});
