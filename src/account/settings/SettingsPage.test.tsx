/*
 * Renders the settings page against a local API and checks what its user sees, what is sent and
 * what the session store holds afterwards. The tests call open, which signs in a demo account
 * before it renders; faults added to the API, or holdAnswer, then decide how and when an answer
 * comes. What the page tells through window.alert is read from a spy. Many tests unmount the page
 * and render it again, since typed text has to outlive the screen that it was typed on.
 */
import { act, fireEvent, renderHook, screen, waitFor, within } from '@testing-library/react';
import { describe, expect, it, vi } from 'vitest';
import { authApi } from '#core/session/authApi.ts';
import { saveProfile } from '#core/session/saveProfile.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { forgetAllTyped, restoreTyped, useTyped } from '#core/session/useTyped.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { NATIVE_BACK_EVENT } from '#platform/nativeBridge.ts';
import { buildWebSite, buildWith } from '#testing/buildWith.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { loadCatalogue } from '#ui/i18n/catalogues.ts';
import { BRISEL_APP_LOCALE } from '#ui/i18n/locale.ts';
import { ZH_CN_COPY } from '#ui/i18n/zhCN/zhCnCopy.ts';
import { SettingsPage } from './SettingsPage.tsx';

const user = () => useAuthStore.getState().user;
/**
 * Waits for the button, so a press may follow a step whose effect is not drawn yet. A string has
 * to match the whole accessible name, so rows that also show a value are sought by a pattern.
 */
const press = async (name: string | RegExp, place: Pick<typeof screen, 'findByRole'> = screen) =>
  fireEvent.click(await place.findByRole('button', { name }));
const fill = async (name: string | RegExp, value: string) =>
  fireEvent.change(await screen.findByRole('textbox', { name }), { target: { value } });
const dialogClosed = () => waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());

/**
 * Signing in comes before rendering, so the page starts with the account. Every confirm is
 * answered with yes.
 */
async function open(query: string, account: keyof typeof DEMO_ACCOUNTS = 'traveller') {
  const { api, requests, signIn } = startLocalApi();
  await signIn(DEMO_ACCOUNTS[account].phone, DEMO_PASSWORD);
  const alert = vi.spyOn(window, 'alert').mockImplementation(() => {});
  const confirm = vi.spyOn(window, 'confirm').mockReturnValue(true);
  return {
    ...renderScreen(<SettingsPage />, { at: `/guest/settings${query}`, route: '/guest/settings' }),
    api,
    requests,
    alert,
    confirm,
    // Looks only at the latest alert: an earlier message cannot satisfy it, but the same text
    // expected twice in a row may pass on the first one.
    told: (text: unknown) => waitFor(() => expect(alert).toHaveBeenLastCalledWith(text)),
    // The status is 200 even for a refusal, which then has to be read from the body. Only one
    // request is answered like this; the next to the same path gets the API's own answer.
    answerOnce: (path: string, body: unknown) => api.faults.add({ path, once: true, fail: { status: 200, body } }),
  };
}

/** The next such request reaches the server; its answer waits for `arrive`. */
function holdAnswer(name: 'updateProfile' | 'startIdentityVerification' | 'deleteAccount') {
  // Taken before the spy is set, because the replacement has to call the real function and not
  // itself.
  const send = authApi[name];
  const gate = Promise.withResolvers<void>();
  const answered = Promise.withResolvers<void>();
  // Replaces one call only; later ones go through to the real function.
  vi.spyOn(authApi, name).mockImplementationOnce((body: unknown) =>
    send(body as never).finally(() => {
      // Tells the test that the server is done, while the promise returned from finally holds the
      // outcome back until the gate opens. An answer and an error both pass through unchanged.
      answered.resolve();
      return gate.promise;
    }),
  );
  const arrive = () =>
    act(async () => {
      gate.resolve();
      // A timer runs after the promise callbacks already waiting, so what the page does with the
      // answer has begun before a test asserts that nothing has changed.
      await new Promise((resolve) => setTimeout(resolve));
    });
  return { answered: answered.promise, arrive };
}

/**
 * Needs a form without consent, because the click toggles the checkbox. It does not wait for the
 * outcome.
 */
async function submitIdentity(idNumber: string) {
  await press(/^实名认证/);
  await fill('真实姓名', '王初');
  await fill('身份证号', idNumber);
  fireEvent.click(screen.getByRole('checkbox'));
  await press('发起实名认证');
}

/**
 * The second button is the one that sends the request; after a failure it can be pressed again by
 * itself.
 */
async function confirmDeletion() {
  await press('注销账号');
  await press('我已完整阅读，继续注销');
}

describe('the panels', () => {
  it('keep the rest of the query, and the native back button steps out of editor and panel', async () => {
    const { path } = await open('?mobile=1&first=1');
    const nativeBack = () => act(() => void window.dispatchEvent(new Event(NATIVE_BACK_EVENT, { cancelable: true })));
    await press('个人资料');
    await press(/^人物介绍/);
    // The first step back closes only the editor, and panel=profile stays. The second takes panel
    // and first out of the query and leaves mobile.
    nativeBack();
    expect(screen.queryByLabelText('正文')).toBeNull();
    expect(path()).toBe('/guest/settings?mobile=1&first=1&panel=profile');
    nativeBack();
    expect(path()).toBe('/guest/settings?mobile=1');
  });

  it('lead back to their list after a look at another page, but to the page that has led to one of them', async () => {
    const { location, unmount } = await open('');
    await press('隐私与支持');
    const { pathname, search, state } = location();
    unmount();
    // An idx of 1 is how React Router marks an entry with another before it. The location carried
    // over is that of a panel opened from the list, so the button still has to lead to the list.
    window.history.replaceState({ idx: 1 }, '');
    const back = renderScreen(<SettingsPage />, { at: { pathname, search, state }, route: '/guest/settings' });
    await press('返回');
    expect(back.path()).toBe('/guest/settings');
  });

  it('leave out what belongs to trade while goods are closed', async () => {
    buildWebSite();
    buildWith({ IOS_REVIEW_NO_COMMERCE: 'true', IOS_REVIEW_GOODS_COMMERCE: 'false' });
    await open('');
    // Proves that the page was drawn, since the absences below would hold on an empty one too.
    expect(screen.getByText('系统通知')).toBeVisible();
    expect(screen.queryByText(/^(实名认证|收货与履约|地址管理|订单与履约提醒|账号注销说明)$/)).toBeNull();
  });
});

// Runs once without a panel and once for the addresses, where the editor is opened as well so that
// its words are covered.
it.each(['', '?panel=address'])('says nothing in Chinese that it can say in English, at "%s"', async (query) => {
  buildWebSite();
  localStorage.setItem(BRISEL_APP_LOCALE, 'en');
  await loadCatalogue('en');
  await open(query);
  if (query) await press('Add Address');
  // Entries that are functions are passed over, as they have no fixed text to look for.
  const texts = Object.values(ZH_CN_COPY.settings).filter((text) => typeof text === 'string');
  // Comparing the texts themselves, not their number, makes a failure name those that were left in
  // Chinese.
  expect(texts.filter((text) => screen.queryAllByText(text).length > 0)).toEqual([]);
});

describe('the profile', () => {
  it('keeps a refused text in its dialog, and sends none that is unchanged', async () => {
    const { requests, told } = await open('?panel=security');
    await press(/^联系邮箱/);
    await press('保存');
    await dialogClosed();
    // The dialog closed as it does after a success, yet no request was made.
    expect(requests).toEqual([]);

    await press(/^联系邮箱/);
    await fill('请输入新的邮箱', 'yuanshan');
    await press('保存');
    await told('改写资料失败: 邮箱格式不正确');
    expect(screen.getByRole('textbox')).toHaveValue('yuanshan');
    // The spaces around the address are typed on purpose: the saved one has none.
    await fill('请输入新的邮箱', ' yuanshan@example.com ');
    await press('保存');
    await dialogClosed();
    expect(user()?.email).toBe('yuanshan@example.com');
  });

  it('offers a signature only where the server keeps one, and believes only what it answers', async () => {
    buildWebSite();
    const { told, answerOnce } = await open('');
    // A user without a signature field is taken to come from a server that keeps none. The next
    // press gets the API's own answer, and the text field appears.
    answerOnce('/auth/me', { data: { user: {} } });
    await press(/^一句话签名/);
    await told('一句话签名尚未上线，发布后可在这里设置。');

    await press(/^一句话签名/);
    await fill(/^一句话签名/, '山高  水长');
    // The request succeeds, but the signature that comes back is not the one typed, so it must not
    // pass for saved. The text stays in the dialog, and a second press on save is enough.
    answerOnce('/user/profile', { data: { user: { signature: '' } } });
    await press('保存');
    await told('签名未保存，请稍后重试');
    await press('保存');
    await dialogClosed();
    // The two spaces typed between the words have become one.
    expect(user()?.signature).toBe('山高 水长');
  });

  it('keeps a half-written bio while its writer looks elsewhere, and drops it when asked to', async () => {
    buildWebSite();
    const { unmount } = await open('');
    await press(/^人物介绍/);
    await fill('正文', '爱走山路');
    // Leaving for another panel closes the editor without a question; opening it again brings the
    // text back.
    await press('地址管理');
    expect(screen.queryByLabelText('正文')).toBeNull();
    await press(/^人物介绍/);
    expect(screen.getByLabelText('正文')).toHaveValue('爱走山路');
    // Paying leads through another site.
    window.dispatchEvent(new Event('pagehide'));
    unmount();
    // Together these two act as a new page load: what is in memory goes, and what was put away at
    // pagehide comes back. The event therefore has to be sent before the forgetting.
    forgetAllTyped();
    restoreTyped();
    renderScreen(<SettingsPage />, { at: '/guest/settings', route: '/guest/settings' });
    // Nobody pressed the row this time: the editor opens by itself because a text is waiting.
    expect(screen.getByLabelText('正文')).toHaveValue('爱走山路');
    await press('取消');
    await press(/^人物介绍/);
    expect(screen.getByLabelText('正文')).not.toHaveValue('爱走山路');
  });

  // The last column says how the form is closed without cancelling: by the Escape key or by the
  // button of that name. For an address the button that opens the form also closes it.
  it.each([
    ['profile', /^人物介绍/, '正文', '关闭人物介绍'],
    ['security', /^联系邮箱/, '请输入新的邮箱', 'Escape'],
    ['security', /^实名认证/, '身份证号', '关闭实名认证'],
    ['address', '新增地址', '详细地址', '新增地址'],
  ])('sets aside what was typed in %s, %s, until it is cancelled', async (panel, opener, field, close) => {
    buildWebSite();
    await open(`?panel=${panel}`, 'newcomer');
    await press(opener);
    await fill(field, '爱走山路');
    if (close === 'Escape') fireEvent.keyDown(window, { key: 'Escape' });
    else await press(close);
    await press(opener);
    expect(await screen.findByRole('textbox', { name: field })).toHaveValue('爱走山路');
    // Only cancelling drops the text; the closing above has merely set it aside.
    await press('取消');
    await press(opener);
    expect(await screen.findByRole('textbox', { name: field })).not.toHaveValue('爱走山路');
  });

  // The page has a single text prompt for the nickname and the address for mail. A half-written
  // address must neither take the place of the nickname's dialog nor be lost when that one opens.
  it('asks for the nickname also while half an address for mail waits in another panel', async () => {
    const { unmount } = await open('?panel=security');
    await press(/^联系邮箱/);
    await fill('请输入新的邮箱', 'yuanshan@');
    unmount();
    const profile = renderScreen(<SettingsPage />, { at: '/guest/settings?panel=profile', route: '/guest/settings' });
    await press(/^昵称/);
    expect(await screen.findByRole('textbox', { name: '请输入新的昵称' })).toBeVisible();
    profile.unmount();
    renderScreen(<SettingsPage />, { at: '/guest/settings?panel=security', route: '/guest/settings' });
    await press(/^联系邮箱/);
    expect(await screen.findByRole('textbox', { name: '请输入新的邮箱' })).toHaveValue('yuanshan@');
  });

  it.each([
    ['profile', /^人物介绍/, '正文'],
    ['profile', /^昵称/, '请输入新的昵称'],
    ['security', /^联系邮箱/, '请输入新的邮箱'],
    ['security', /^实名认证/, '身份证号'],
  ])('opens what was left half-written in %s, %s, by itself, but in no other panel', async (panel, opener, field) => {
    const { unmount } = await open(`?panel=${panel}`, 'newcomer');
    await press(opener);
    await fill(field, '爱走山路');
    unmount();
    const show = (panel: string) =>
      renderScreen(<SettingsPage />, { at: `/guest/settings?panel=${panel}`, route: '/guest/settings' });
    // The first round shows the layout of the app, the second that of the web site. Nothing is
    // cleared in between, so the text also has to survive being shown and left.
    for (const build of [() => {}, buildWebSite]) {
      build();
      // As a product's link to the addresses does.
      const elsewhere = show('address');
      expect(screen.getByRole('button', { name: '新增地址' })).toBeVisible();
      expect(screen.queryByRole('textbox', { name: field })).toBeNull();
      elsewhere.unmount();
      const back = show(panel);
      // Read without waiting and without a press: the form has to be open as soon as the page is
      // drawn.
      expect(screen.getByRole('textbox', { name: field })).toHaveValue('爱走山路');
      back.unmount();
    }
  });

  it('opens no bio again that was saved after its writer had left', async () => {
    const { api, unmount } = await open('?panel=profile');
    await press(/^人物介绍/);
    await fill('正文', '爱走山路');
    const answer = Promise.withResolvers<void>();
    // The request is under way when the page is unmounted, and its answer comes only after that.
    api.faults.add({ path: '/user/profile', delay: answer.promise });
    await press('保存介绍');
    unmount();
    answer.resolve();
    // No screen is left that could show the success, so the store is watched. The saved draft must
    // be dropped even then, or the editor would open by itself below.
    await waitFor(() => expect(user()?.bio).toBe('爱走山路'));
    renderScreen(<SettingsPage />, { at: '/guest/settings', route: '/guest/settings' });
    expect(screen.queryByLabelText('正文')).toBeNull();
  });

  it('saves a bio with its facts, but none without a body', async () => {
    const { told } = await open('?panel=profile');
    await press(/^人物介绍/);
    await fill('履历词条1', '2018.03 首次登台');
    // Facts alone are refused: there is an entry but no body yet.
    await press('保存介绍');
    await told('请至少写入一段正文。');
    await fill('正文', ' 爱走山路 ');
    // Adds an empty second entry, which must not turn up in the saved text.
    await press('添加词条');
    await press('保存介绍');
    // The row's name now contains the saved text, so finding the button also waits for the save.
    // The press opens the editor again.
    await press('人物介绍 爱走山路');
    // The bio is one string: the trimmed body, a blank line, a heading and one line with a dash
    // for each fact. The editor has to take it apart again, as the next line checks.
    expect(user()?.bio).toBe('爱走山路\n\n履历词条：\n- 2018.03 首次登台');
    expect(screen.getByLabelText('履历词条1')).toHaveValue('2018.03 首次登台');
  });

  it.each([
    ['profile', /^人物介绍/, '正文'],
    ['profile', /^昵称/, '请输入新的昵称'],
    ['security', /^联系邮箱/, '请输入新的邮箱'],
    ['security', /^实名认证/, '身份证号'],
  ])(
    'keeps what was typed in %s, %s, for its writer and nobody else when the session runs out',
    async (panel, row, field) => {
      const { unmount, path } = await open(`?panel=${panel}`, 'newcomer');
      await press(row);
      await fill(field, '爱走山路');
      // Ends the session in the store without the sign-out button, which would drop the drafts
      // instead.
      act(() => useAuthStore.getState().logout());
      // The whole address goes into next, encoded: for the profile, /guest/settings?panel=profile
      // becomes %2Fguest%2Fsettings%3Fpanel%3Dprofile. The login can thus lead back to the same
      // panel.
      expect(path()).toBe(`/login?mode=login&next=%2Fguest%2Fsettings%3Fpanel%3D${panel}`);
      unmount();
      const { unmount: leave } = await open(`?panel=${panel}`, 'newcomer');
      // The same account finds its form open again, with the text in it.
      expect(screen.getByRole('textbox', { name: field })).toHaveValue('爱走山路');
      act(() => useAuthStore.getState().logout());
      leave();
      // Without a second argument this signs in another demo account, which must not see the text
      // of the first.
      await open(`?panel=${panel}`);
      expect(screen.queryByRole('textbox', { name: field })).toBeNull();
    },
  );

  it('binds a home territory chosen before the session ran out, after which the address asks for none', async () => {
    buildWebSite();
    const { told, unmount } = await open('?focus=territory&panel=profile', 'newcomer');
    async function choose(label: string, name: RegExp) {
      // The option is found by its name, and its value is what the change event needs. Finding it
      // also waits until the choices are there.
      const { value } = await screen.findByRole<HTMLOptionElement>('option', { name });
      fireEvent.change(screen.getByLabelText(label), { target: { value } });
    }
    await choose('所在省份', /云南/);
    await press('保存归属地');
    // A province without a city is not enough.
    await told('请先从标准地区目录中选择省、市。');
    await choose('所在城市', /大理/);
    await fill('展示地点', '大理 · 喜洲');
    act(() => useAuthStore.getState().logout());
    unmount();
    const { path } = await open('?focus=territory&panel=profile', 'newcomer');
    // Nothing is chosen again after the new login: the province, the city and the place typed
    // before have to be back for this to succeed.
    await press('保存归属地');
    // Once the territory is saved, focus has left the query while panel remains.
    await waitFor(() => expect(path()).toBe('/guest/settings?panel=profile'));
    expect(user()).toMatchObject({ territoryCode: '532900', locationLabel: '大理 · 喜洲' });
    expect(screen.queryByLabelText('所在省份')).toBeNull();
  });

  it('refuses a picture over 5 MiB, and sends nothing for a crop that failed', async () => {
    const { told, requests } = await open('?panel=profile');
    const choose = (bytes: number) =>
      fireEvent.change(screen.getByLabelText('头像'), {
        target: { files: [new File([new Uint8Array(bytes)], 'a.png')] },
      });
    // One byte too many: 5 × 1024 × 1024 is 5,242,880, and this file has 5,242,881.
    choose(5 * 1024 * 1024 + 1);
    await told('图片尺寸过大，请控制在 5MB 以内。');
    // Small enough to reach the cropping dialog, but ten zero bytes are no picture, so the crop
    // fails and the dialog stays open.
    choose(10);
    await press('使用');
    await told('裁剪失败，请重试');
    expect(screen.getByRole('dialog', { name: '移动与缩放' })).toBeVisible();
    expect(requests).toEqual([]);
  });

  it('turns a switch only when the server has', async () => {
    const { told, answerOnce } = await open('?panel=notifications');
    const marketing = screen.getByRole('switch', { name: '活动与精选推荐' });
    answerOnce('/user/profile', { success: false, error: '稍后再试' });
    fireEvent.click(marketing);
    await told('更新开关状态失败: 稍后再试');
    // The switch shows what the server has accepted, not the click. The second click is answered
    // normally and turns it.
    expect(marketing).not.toBeChecked();
    fireEvent.click(marketing);
    await waitFor(() => expect(marketing).toBeChecked());
  });
});

describe('addresses', () => {
  // The cards have buttons of the same names, so a search is confined to the list item around the
  // heading.
  const card = (label: RegExp) => within(screen.getByRole('heading', { name: label }).closest('li') as HTMLElement);

  it('keep a new one when the next change is made before its answer', async () => {
    const { api } = await open('?panel=address');
    const next = Promise.withResolvers<void>();
    // Holds the first save back while the second change is made. That change has to build on the
    // list with the new address; built on the two that were saved before, it could lose the third.
    api.faults.add({ path: '/user/profile', once: true, delay: next.promise });
    await press('新增地址');
    await fill('详细地址', '喜洲镇 1 号');
    await press('保存地址');
    await press('设为默认');
    next.resolve();
    await waitFor(() => expect(user()?.shippingAddresses).toHaveLength(3));
    await waitFor(() => expect(user()?.defaultShippingAddressId).toBe('address-parents'));
    // The new address is numbered as the third but stands first.
    expect(user()?.shippingAddresses.map(({ label }) => label)).toEqual(['收货地址 3', '家', '爸妈家']);
  });

  it('are saved each, also when the next is edited before the answer to the first', async () => {
    const { api } = await open('?panel=address');
    const next = Promise.withResolvers<void>();
    // Only the first of the two saves is delayed, so the second address is edited and saved while
    // the first is still unanswered.
    api.faults.add({ path: '/user/profile', once: true, delay: next.promise });
    for (const [label, text] of [
      [/^家/, '喜洲镇 1 号'],
      [/^爸妈家/, '喜洲镇 2 号'],
    ] as const) {
      await press('编辑', card(label));
      await fill('详细地址', text);
      await press('保存地址');
    }
    next.resolve();
    await waitFor(() =>
      expect(user()?.shippingAddresses.map(({ shippingAddress }) => shippingAddress)).toEqual([
        expect.stringContaining('喜洲镇 1 号'),
        expect.stringContaining('喜洲镇 2 号'),
      ]),
    );
  });

  it('stay deleted down to the last, whose editor closes with it', async () => {
    await open('?panel=address');
    // The editor of this address is left open on purpose. Its card is the last to be deleted, and
    // the editor must not stay behind without an address.
    await press('编辑', card(/^家/));
    await press('删除', card(/^爸妈家/));
    await press('删除', card(/^家/));
    expect(await screen.findByText(/还没有收货地址/)).toBeVisible();
    await waitFor(() => expect(screen.queryByLabelText('详细地址')).toBeNull());
    // With the last address the single address and the default are emptied too, so neither points
    // to something deleted.
    expect(user()).toMatchObject({ shippingAddress: null, defaultShippingAddressId: null });
  });
});

describe('verifying the name', () => {
  it('is not undone by the slow answer to an earlier change', async () => {
    const { told } = await open('?panel=security', 'newcomer');
    const earlier = holdAnswer('updateProfile');
    // Not awaited, because its answer arrives only when the gate is opened below.
    void saveProfile({ nickname: '近水' });
    // By now the server has made its answer, with a user who is not verified yet. The verification
    // starts after that, so the held answer is out of date when it arrives.
    await earlier.answered;
    const start = vi.spyOn(authApi, 'startIdentityVerification');
    await submitIdentity('110101199001011234');
    // Waits for the newer request to finish first, which puts the two answers in the wrong order.
    await act(() => Promise.all(start.mock.results.map(({ value }) => value)));
    await earlier.arrive();
    await told('当前实名：王初\n证件：1101**********1234');
    // Both changes have to stand: the nickname from the late answer and the verification from the
    // newer one.
    expect(user()).toMatchObject({ nickname: '近水', isRealNameVerified: true });
  });

  it('keeps the form after a refusal and a mismatch, and needs the consent', async () => {
    const { told } = await open('?panel=security', 'newcomer');
    await submitIdentity('123');
    await told('实名认证失败: 请输入 18 位身份证号码');
    await fill('身份证号', '110101199001010000');
    // The consent was given by submitIdentity, so this click takes it back, and the one further
    // down gives it again.
    fireEvent.click(screen.getByRole('checkbox'));
    await press('发起实名认证');
    await told('请先阅读并同意《实名认证授权与信息处理告知》');
    fireEvent.click(screen.getByRole('checkbox'));
    await press('发起实名认证');
    // This number has the right length and is refused all the same. The form keeps it, so that it
    // can be corrected.
    await told('实名认证失败');
    expect(screen.getByLabelText('身份证号')).toHaveValue('110101199001010000');
    await press('取消');
    // Cancelling closes the form but does not undo the outcome: the row now offers to verify
    // again.
    await press('实名认证 重新认证');
  });

  it('stands although its answer was lost', async () => {
    const { api, told } = await open('?panel=security', 'newcomer');
    // The server does its work, but its answer never arrives, so the page has to learn of the
    // success in another way.
    api.faults.add({ path: '/identity-verification/start', answer: 'lost' });
    await submitIdentity('110101199001011234');
    await told(expect.stringMatching(/^当前实名：王初/));
    await press('实名认证 已认证');
  });

  // Neither a script nor an address without TLS may be opened. The request still counts as sent,
  // and the row shows that it is waiting.
  it.each(['javascript:alert(1)', 'http://provider.example/face'])('does not go on to %s', async (nextActionUrl) => {
    const { told, answerOnce } = await open('?panel=security', 'newcomer');
    answerOnce('/identity-verification/start', {
      data: { user: { identityVerificationStatus: 'PENDING' }, nextActionUrl },
    });
    await submitIdentity('110101199001011234');
    await told('实名认证请求已送出，等待三方结果回传');
    await press('实名认证 待回传');
    await told('实名认证已送出，正在等待三方通道回传结果。');
  });
});

describe('deleting the account', () => {
  it('names what is still open, and a refusal leaves everything as it was', async () => {
    const { told, confirm, answerOnce } = await open('?panel=danger', 'supplier');
    // A witness: a successful deletion clears entries with this prefix, so it shows that a refusal
    // has cleared nothing.
    localStorage.setItem('BRISEL_MOCK_FOLLOWS', '[]');
    // The refusal gives no reason, so the message ends in the general text.
    answerOnce('/auth/delete-account', { success: false });
    await confirmDeletion();
    await told('销户失败: 网络通讯终止');
    // The second number depends on the demo data and is matched by a pattern only.
    expect(confirm).toHaveBeenCalledWith(
      expect.stringMatching(/当前1 项专业身份需由平台终止；\d+ 项订单、售后或履约事项未完结；/),
    );
    expect([user()?.id, localStorage.getItem('BRISEL_MOCK_FOLLOWS')]).toEqual(['user-supplier', '[]']);
  });

  it("clears the account's entries and drafts, and leaves the device's and other people's", async () => {
    const { path } = await open('?panel=danger', 'newcomer');
    const gone = ['BRISEL_A', 'BRISEL_B', 'brisel_c', 'brisel:application-draft:user-newcomer:artist'];
    // The last key belongs to an account whose id begins with that of the deleted one. Comparing
    // user-newcomer without the colon after it would remove this draft too.
    const kept = ['BRISEL_APP_LOCALE', 'brisel.android.privacy.1', 'brisel:application-draft:user-newcomer-2:artist'];
    for (const key of [...gone, ...kept]) localStorage.setItem(key, 'zh-CN');
    await confirmDeletion();
    await waitFor(() => expect(path()).toBe('/login'));
    expect(user()).toBeNull();
    // The filter keeps the order of the lists, so one comparison proves both that the first group
    // is gone and that the second is complete.
    expect([...gone, ...kept].filter((key) => localStorage.getItem(key))).toEqual(kept);
  });

  it('goes as far when only its answer was lost, and says neither yes nor no while nobody can tell', async () => {
    const { api, path, told } = await open('?panel=danger', 'newcomer');
    localStorage.setItem('BRISEL_A', 'x');
    // After a 502 nobody can tell whether the account is gone. The message must say so, and the
    // session goes on.
    api.faults.add({ path: '/auth/delete-account', once: true, fail: { status: 502 } });
    await confirmDeletion();
    await told(expect.stringMatching(/^服务暂时不可用 没有收到「注销账号」的处理结果/));
    // This time the deletion takes place and only the answer is missing. The page has to end as
    // after a plain success, with the entries cleared and the user signed out.
    api.faults.add({ path: '/auth/delete-account', once: true, answer: 'lost' });
    await press('我已完整阅读，继续注销');
    await waitFor(() => expect(path()).toBe('/login'));
    expect([user(), localStorage.getItem('BRISEL_A')]).toEqual([null, null]);
  });

  it('signs out also where the storage refuses', async () => {
    const { path } = await open('?panel=danger', 'newcomer');
    // Every removal throws. The clearing may fail, but it must not keep the user signed in.
    vi.spyOn(Storage.prototype, 'removeItem').mockImplementation(() => {
      throw new Error('refused');
    });
    await confirmDeletion();
    await waitFor(() => expect(path()).toBe('/login'));
    expect(user()).toBeNull();
  });
});

it('leaves nothing half-written behind for the next session when somebody signs out', async () => {
  const forms = ['left', 'open'];
  // Two typed texts outside the page: one form is gone before the sign-out, the other is still
  // mounted during it.
  const openForms = () => forms.map((form) => renderHook(() => useTyped(form, '')));
  const { path } = await open('?panel=danger');
  const opened = openForms();
  for (const { result } of opened) act(() => result.current[1]('爱走山路'));
  opened[0]?.unmount();
  await press('退出登录');
  // The confirmation has a button of the same name, so the search is confined to the dialog.
  await press('退出登录', within(await screen.findByRole('dialog')));
  await waitFor(() => expect(path()).toBe('/login'));
  // Unmounted only after the session has ended: what this form still holds must not be put away
  // now.
  opened[1]?.unmount();
  // The same account signs in again, so a text kept for it would show up in the forms.
  await open('');
  expect(openForms().map(({ result }) => result.current[0])).toEqual(['', '']);
});

// The identity check appears twice, once with a number that is accepted and once with one that is
// refused, because a late error must stay as silent as a late success.
it.each([
  ['deleteAccount', 'danger', confirmDeletion],
  ['startIdentityVerification', 'security', () => submitIdentity('110101199001011234')],
  ['startIdentityVerification', 'security', () => submitIdentity('123')],
] as const)('a late answer to %s leaves alone whoever has signed in since', async (request, panel, ask) => {
  const { alert, path } = await open(`?panel=${panel}`, 'newcomer');
  const late = holdAnswer(request);
  await ask();
  // The server has dealt with the request before the other user signs in, so only its answer is
  // late.
  await late.answered;
  act(() => useAuthStore.getState().login({ id: 'other' }, 'other-token'));
  // Set after the change of user, so it belongs to the newcomer. A late deletion that still tidied
  // up would remove it.
  localStorage.setItem('BRISEL_MOCK_FOLLOWS', '[]');
  await late.arrive();
  expect(user()).toMatchObject({ id: 'other', isRealNameVerified: false });
  expect(localStorage.getItem('BRISEL_MOCK_FOLLOWS')).toBe('[]');
  // No message at all may have been shown, and the newcomer stays on the page.
  expect([path(), alert.mock.calls]).toEqual([`/guest/settings?panel=${panel}`, []]);
});
