/*
 * Renders the host console against a local API and checks what the host reads, what the fields
 * keep and which writes go out. Signing in goes through one helper that also wraps the API's
 * fetch, so that writes are recorded and a chosen answer can be held back. Faults on the API make
 * a request fail, wait or lose its answer, and have to be set before the press that sends it.
 * Changing the stay directly in the API's world plays a second window or device. Unmounting and
 * rendering again plays a host who leaves the page and comes back, with the session store left as
 * it is.
 */
import { act, cleanup, fireEvent, screen, waitFor, within } from '@testing-library/react';
import { expect, it, onTestFinished, vi } from 'vitest';
import { addDays, todayInChina } from '#core/calendarDay.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { holdsTyped } from '#core/session/useTyped.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { type Stay, stayOfHost } from '#local-api/records/stays/stays.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { HostHabitats } from './HostHabitats.tsx';

/**
 * Spread into a fault to break the loading of the console alone, while writes still get through.
 */
const CONSOLE = { method: 'GET', path: '/host/habitats' };

/**
 * The sign-in is awaited before fetch is wrapped, so it never appears among the writes.
 */
async function asHost(account: keyof typeof DEMO_ACCOUNTS) {
  const { api, signIn } = startLocalApi();
  await signIn(DEMO_ACCOUNTS[account].phone, DEMO_PASSWORD);
  const writes: [string, unknown][] = [];
  const holds: { request: RegExp; released: Promise<void> }[] = [];
  const answer = api.fetch;
  api.fetch = async (request) => {
    // A POST to /api/host/habitats is noted as "POST /host/habitats", the form that holds are
    // matched against and that tests compare.
    const line = `${request.method} ${new URL(request.url).pathname.replace('/api', '')}`;
    // The body is read from a clone, because a request body can be read only once and the API
    // still needs it. A body that is not JSON is noted as null. The note is made before the API
    // answers, so refused and lost writes count too.
    if (request.method !== 'GET')
      writes.push([
        line,
        await request
          .clone()
          .json()
          .catch(() => null),
      ]);
    // Only the oldest hold is tried, and a match uses it up. A hold that does not match stays in
    // front and keeps the later ones waiting, so holds have to be registered in the order of their
    // requests.
    const [hold] = holds[0]?.request.test(line) ? holds.splice(0, 1) : [];
    const response = await answer(request);
    // The wait comes after the API has answered, so the world has already changed while the screen
    // still believes the request is under way.
    await hold?.released;
    return response;
  };
  return {
    api,
    signIn,
    writes,
    // Looked up anew at each call, so a stay created during the test is found. The cast hides that
    // there may be none before that.
    stay: () => stayOfHost(api.world, DEMO_ACCOUNTS[account].id) as Stay,
    /** The next such request is carried out at once, and answered when what this returns is called. */
    holdAnswer(request: RegExp) {
      const { promise, resolve } = Promise.withResolvers<void>();
      holds.push({ request, released: promise });
      return resolve;
    },
  };
}

/**
 * The awaited text belongs to the loaded console, so holds and faults added after this call meet
 * later requests and not the first load.
 */
async function open(account: keyof typeof DEMO_ACCOUNTS) {
  const host = await asHost(account);
  renderScreen(<HostHabitats />);
  await screen.findByText('经营发布与结算');
  return host;
}

/**
 * Throws unless exactly one button has this text, so a press also proves that the label is on the
 * screen and unambiguous.
 */
const button = (name: string) => screen.getByText(name, { selector: 'button' });
const press = (name: string) => fireEvent.click(button(name));
const field = (label: string) => screen.getByLabelText(label);
const type = (label: string, value: string) => fireEvent.change(field(label), { target: { value } });
const told = (text: string | RegExp) => screen.findByText(text);
/**
 * The label belongs to the whole picture slot, and the file input is looked for inside it.
 */
const picker = (slot: string) => field(slot).querySelector('input') as HTMLInputElement;
const upload = (slot: string, type = 'image/png') =>
  fireEvent.change(picker(slot), { target: { files: [new File(['picture'], 'room', { type })] } });

it('shows a failed first load as a failure with a retry, never as an empty console', async () => {
  const { api } = await asHost('host');
  // The status is 200 and only the body says that it failed, so the screen has to judge by the
  // body. With once, the retry gets through.
  api.faults.add({ ...CONSOLE, once: true, fail: { status: 200, body: { success: false } } });
  renderScreen(<HostHabitats />);

  expect(await screen.findByRole('alert')).toHaveTextContent('读取民宿经营面失败');
  // An unsigned agreement or a zero amount would mean that an empty console had been drawn beside
  // the failure.
  expect(screen.queryByText(/未签署|¥0\.00/)).toBeNull();
  press('重试');
  await told('可结算 ¥2119.04');
});

it('creates a stay from the sample and goes on to the copy; later saves stay with the facts', async () => {
  const { writes, stay } = await open('signedHost');
  press('创建我的民宿');
  await told('请先填写民宿名称。');
  type('民宿名称', '小院');
  press('创建我的民宿');
  // The missing fields are named one at a time: with the name filled in, the price is the next
  // complaint and takes the focus.
  await told('请先填写基础价格。');
  expect(field('基础价格')).toHaveFocus();

  type('基础价格', '420');
  press('样板起手');
  // The sample fills up the form around what is typed. The price of 420 yuan survives it as well
  // and is stored as 42000 cents.
  expect(field('民宿名称')).toHaveValue('小院');
  press('创建我的民宿');
  await told('保存成品文案');
  expect(stay().basePriceCents).toBe(42_000);
  press('基础事实');
  type('房间内部事实', '床、窗');
  press('保存基础事实');

  // The two facts typed with "、" between them come back from the save on a line each.
  await waitFor(() => expect(field('房间内部事实')).toHaveValue('床\n窗'));
  expect(writes.map(([line]) => line)).toEqual(['POST /host/habitats', `PATCH /host/habitats/${stay().id}`]);
});

it('leaves a host in the section that was chosen while the stay was being created', async () => {
  await open('signedHost');
  press('样板起手');
  press('创建我的民宿');
  press('上架图片');
  await told('民宿事实已保存');
  // Lets pending updates run, so that a late jump to the copy section would have happened before
  // its absence is checked.
  await act(async () => {});
  expect(screen.queryByText('保存成品文案')).toBeNull();
});

it('makes no second stay when the answer to the first is lost', async () => {
  const { api, writes } = await open('signedHost');
  api.faults.add({ method: 'POST', path: '/host/habitats', once: true, answer: 'lost' });
  press('样板起手');
  press('创建我的民宿');
  await told('保存成品文案');
  // Cutting at the first slash leaves the method and its space. After the lost answer the stay is
  // found and patched, where a second POST would have made another one.
  expect(writes.map(([line]) => line?.split('/')[0])).toEqual(['POST ', 'PATCH ']);
});

it("writes no first facts over another host's stay, who has signed in before their answer was lost", async () => {
  const { api, signIn } = await open('signedHost');
  const confirm = vi.spyOn(window, 'confirm').mockReturnValue(true);
  // The POST stays open until the other host has signed in. Only then is its answer lost, and the
  // follow-up must not run under the new session.
  const answer = Promise.withResolvers<void>();
  api.faults.add({ method: 'POST', path: '/host/habitats', delay: answer.promise, answer: 'lost' });
  press('样板起手');
  press('创建我的民宿');
  await waitFor(() => expect(button('正在保存事实...')).toBeDisabled());
  cleanup();
  useAuthStore.getState().logout();
  await signIn(DEMO_ACCOUNTS.host.phone, DEMO_PASSWORD);
  answer.resolve();
  // Nothing on the screen marks the end of work that should not happen, so it gets 50 ms in which
  // to go wrong.
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect(confirm).not.toHaveBeenCalled();
  expect(stayOfHost(api.world, DEMO_ACCOUNTS.host.id)?.facts.name).toBe('六缸小院');
});

it('keeps what was typed for a host who looks at another page, or whose session runs out at the save', async () => {
  const { api, signIn } = await open('host');
  type('到达说明', '还没保存');
  cleanup();
  renderScreen(<HostHabitats />);
  await waitFor(() => expect(field('到达说明')).toHaveValue('还没保存'));

  // The 401 ends the session in the middle of the save. The text has to outlive both that and the
  // new sign-in to the same account.
  api.faults.add({ method: 'PATCH', path: '/host/**', once: true, fail: { status: 401 } });
  press('保存基础事实');
  await waitFor(() => expect(useAuthStore.getState().user).toBeNull());
  cleanup();
  await signIn(DEMO_ACCOUNTS.host.phone, DEMO_PASSWORD);
  renderScreen(<HostHabitats />);
  await waitFor(() => expect(field('到达说明')).toHaveValue('还没保存'));
});

it('shows a host who comes back during a save that it is under way, and then holds nothing unsaved', async () => {
  const { writes, holdAnswer } = await open('host');
  const release = holdAnswer(/^PATCH/);
  type('到达说明', ' 走到桥头 ');
  press('保存基础事实');
  await waitFor(() => expect(writes).toHaveLength(1));
  cleanup();
  // Text that has been sent still counts as unsaved until the answer arrives, since the save may
  // yet fail.
  expect(holdsTyped()).toBe(true);
  renderScreen(<HostHabitats />);
  expect(await told('正在保存事实...')).toBeDisabled();
  release();
  await told('保存基础事实');
  // The blanks typed around the note must not leave it looking unsaved once the save is through.
  expect(holdsTyped()).toBe(false);
});

it('tells a host who was at another page why nothing was opened', async () => {
  const { api } = await open('host');
  // With the page gone there is no notice to write into, so the refusal has to reach the host
  // through the browser's own alert.
  const alert = vi.spyOn(window, 'alert').mockReturnValue();
  const answer = Promise.withResolvers<void>();
  const fail = { status: 409, body: { success: false, message: '民宿正在复核' } };
  api.faults.add({ method: 'POST', path: '/host/**', delay: answer.promise, fail });
  press('房态管理');
  press('开放窗口');
  cleanup();
  answer.resolve();
  await waitFor(() => expect(alert).toHaveBeenCalledExactlyOnceWith(expect.stringContaining('民宿正在复核')));
});

it('receives no second guests for a host who comes back before the first are answered for', async () => {
  const { stay, writes, holdAnswer } = await open('host');
  const release = holdAnswer(/^POST/);
  press('房态管理');
  press('办理入住');
  await waitFor(() => expect(writes).toHaveLength(1));
  cleanup();
  renderScreen(<HostHabitats />);
  fireEvent.click(await screen.findByText('房态管理', { selector: 'button' }));
  // The busy state belongs to the work and not to the mounted screen: the new screen blocks this
  // action and the other room actions too.
  expect(button('办理中...')).toBeDisabled();
  expect(button('锁今夜')).toBeDisabled();
  // Changed after the second screen has loaded, so the new name can appear only if that screen
  // takes in the result of an action the first one began.
  stay().facts.villageName = '改过的村名';
  release();
  await told('办理入住');
  press('基础事实');
  await waitFor(() => expect(field('村落名称')).toHaveValue('改过的村名'));
});

it('keeps edited facts and copy through other actions, while untouched fields follow the server', async () => {
  const { stay } = await open('host');
  type('到达说明', '还没保存');
  press('成品文案');
  type('接待短句', '刚粘贴的');
  // The host has not touched this field, so the new value has to show after the next action, while
  // the two typed texts stay.
  stay().facts.villageName = '改过的村名';
  press('房态管理');
  press('锁今夜');
  await told(/^房态已更新/);

  press('成品文案');
  expect(field('接待短句')).toHaveValue('刚粘贴的');
  press('保存成品文案');
  await told('文案改稿已保存');
  // Saving the copy sends the copy alone: the arrival note is still unsaved afterwards and can be
  // put back to the stored one.
  expect(stay().copySlots.host?.hostLine).toBe('刚粘贴的');
  press('基础事实');
  expect(field('到达说明')).toHaveValue('还没保存');
  expect(field('村落名称')).toHaveValue('改过的村名');

  press('恢复已存');
  expect(field('到达说明')).toHaveValue(stay().facts.arrivalNote);
});

it('loses no text to a refusal, to typing during a save, or to a save that could not be read back', async () => {
  const { api, writes, holdAnswer } = await open('host');
  // Replaces the answer to the next save only, with status 200, so that success or refusal is read
  // from the body.
  const answerSave = (body: object) =>
    api.faults.add({ method: 'PATCH', path: '/host/habitats/*', once: true, fail: { status: 200, body } });
  type('民族', '白族');
  answerSave({ success: false, message: '暂时不能修改' });
  press('保存基础事实');
  expect(await screen.findByRole('alert')).toHaveTextContent('暂时不能修改');

  // The song is typed while the second save is under way. It is not part of what was sent, so the
  // answer must not clear it.
  const release = holdAnswer(/^PATCH/);
  press('保存基础事实');
  type('民歌', '大本曲');
  release();
  await told('保存基础事实');
  expect(field('民族')).toHaveValue('白族');
  expect(field('民歌')).toHaveValue('大本曲');

  answerSave({ success: true, message: '收到了' });
  const releaseSave = holdAnswer(/^PATCH/);
  press('保存基础事实');
  // The third save has gone out but its answer is held, which leaves time to break the reload that
  // follows. The reply brings no habitat and the reload fails, so the typed text must stay in the
  // field.
  await waitFor(() => expect(writes).toHaveLength(3));
  api.faults.add({ ...CONSOLE, fail: { status: 503 } });
  releaseSave();
  expect(await screen.findByRole('alert')).toHaveTextContent('服务暂时不可用');
  expect(screen.getByText('收到了')).toBeVisible();
  expect(field('民歌')).toHaveValue('大本曲');
});

it('keeps what a second window has saved, and asks where both have written', async () => {
  const { stay } = await open('host');
  // The host declines the first question and accepts the second.
  const confirm = vi.spyOn(window, 'confirm').mockReturnValueOnce(false).mockReturnValueOnce(true);
  type('民族', '白族');
  type('民歌', '大本曲');
  // Only the other window has changed the price, so it raises no question and simply appears,
  // 68000 cents as 680. Both have written the song, and that is what gets asked about.
  stay().basePriceCents = 68_000;
  stay().facts.folkSongLabel = '白族调';
  press('保存基础事实');
  expect(await screen.findByRole('alert')).toHaveTextContent('没有提交，填写的内容仍在。');
  expect(confirm).toHaveBeenLastCalledWith(expect.stringContaining('民歌：现为“白族调”，填写的是“大本曲”'));
  // Declining holds back the whole save, including the field nobody disputes.
  expect(stay().facts.ethnicityLabel).toBeFalsy();
  await waitFor(() => expect(field('基础价格')).toHaveValue('680'));

  press('保存基础事实');
  await told('民宿事实已保存');
  expect(stay()).toMatchObject({ basePriceCents: 68_000, facts: { ethnicityLabel: '白族', folkSongLabel: '大本曲' } });
});

// Both rows concern tonight: a check-in starts today, and a check-out dated tomorrow ends the
// night that began today.
it.each([
  ['办理入住', 0],
  ['办理退房', 1],
])('"%s" concerns nobody else when a second device has done it for the guests of that night', async (action, days) => {
  const { stay, writes } = await open('host');
  press('房态管理');
  type('起始日期', addDays(todayInChina(), days));
  const [, room] = stay().rooms;
  // Marks tonight as occupied behind the screen's back, which still shows the state it loaded.
  Object.assign(room?.nights[todayInChina()] ?? {}, { state: 'OCCUPIED' });
  press(action);
  await told(/^「六缸小院」刚刚有了变化/);
  // The change is noticed before anything is sent, so guests whom the other device has dealt with
  // are not handled twice.
  expect(writes).toEqual([]);
});

it('shows what the platform says of a save, until it is put away', async () => {
  await open('host');
  type('基础价格', '568');
  press('保存基础事实');
  await told(/^民宿事实已保存。已开放的夜晚仍按原价出售/);
  press('知道了');
  expect(screen.queryByText(/^民宿事实已保存/)).toBeNull();
});

it('asks before a stay is handed in without what is typed', async () => {
  const { stay, writes } = await open('host');
  expect(button('前台详情')).toBeVisible();
  // The stay is put back to a draft directly in the world, so the screen has to be opened again to
  // load it.
  stay().commerceStatus = 'DRAFT';
  cleanup();
  renderScreen(<HostHabitats />);
  await told('提交平台审校');
  expect(screen.queryByText('前台详情')).toBeNull();

  const confirm = vi.spyOn(window, 'confirm').mockReturnValueOnce(false);
  type('民族', '白族');
  press('提交平台审校');
  expect(confirm).toHaveBeenCalledOnce();
  // Emptying the field brings it back to the stored value. Nothing is unsaved any more, so the
  // second press goes through without a question.
  type('民族', '');
  fireEvent.click(await told('提交平台审校'));
  await told('等待平台审校');
  // The one write is from the second press; the declined question sent nothing.
  expect(writes).toHaveLength(1);
});

it('shows an uploaded picture at once, and then what it changes about the readiness', async () => {
  const { writes, holdAnswer } = await open('invitedHost');
  press('上架图片');
  upload('房间主景', 'application/pdf');
  await told('这里只支持上传图片文件。');
  expect(writes).toEqual([]);

  // With the reload held, whatever changes first comes from the answer to the upload itself. The
  // list of missing pictures still reads as before until the reload arrives.
  const release = holdAnswer(/^GET/);
  upload('房间主景');
  await told('门面必需图 已齐');
  // Another upload is blocked meanwhile, but looking at a picture is not.
  expect(picker('门面主图')).toBeDisabled();
  expect(field('查看门面主图')).toBeEnabled();
  expect(screen.getByText('必需图还缺：房间主景')).toBeVisible();
  release();
  await waitFor(() => expect(screen.queryByText('必需图还缺：房间主景')).toBeNull());
});

it.each([
  ['reload', /^GET/],
  ['reply', /^DELETE/],
])('lets no late %s replace a newer habitat', async (_, late) => {
  const { api, holdAnswer, stay } = await open('host');
  const release = holdAnswer(late);
  press('上架图片');
  fireEvent.click(within(field('夜间气氛')).getByText('清空'));
  // With the reload held, the reply has reached the screen and the empty slots can be read there.
  // With the reply held, only the world shows that the picture is gone.
  await (late.test('GET')
    ? told('空缺槽位 2 张')
    : waitFor(() => expect(stay().images.nightAtmosphere).toBeUndefined()));

  // From here on reloads fail, so no later load can cover up an old answer that has overwritten
  // the locked night.
  api.faults.add({ ...CONSOLE, fail: { status: 503 } });
  press('房态管理');
  press('锁今夜');
  await told(/^房态已更新/);
  release();
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect(screen.getByText('今夜已锁房')).toBeVisible();
});

// The lock is carried out before the name changes, so its held reply is older than the save that
// follows.
it('lets no late reply undo a save whose own reply brought no habitat', async () => {
  const { api, holdAnswer, stay } = await open('host');
  const release = holdAnswer(/lock-window$/);
  press('房态管理');
  press('锁今夜');
  await waitFor(() => expect(stay().rooms[0]?.nights[todayInChina()]?.state).toBe('LOCKED'));

  stay().facts.name = '七缸小院';
  // The reply says no more than success, so the new name can reach the screen only through the
  // reload.
  api.faults.add({ method: 'PATCH', path: '/host/habitats/*', fail: { status: 200, body: { success: true } } });
  press('基础事实');
  press('保存基础事实');
  await waitFor(() => expect(field('民宿名称')).toHaveValue('七缸小院'));
  // Stops a further reload from repairing the name, should the late reply have put the old one
  // back.
  api.faults.add({ ...CONSOLE, fail: { status: 503 } });
  release();
  await told(/^房态已更新/);
  expect(field('民宿名称')).toHaveValue('七缸小院');
});

it.each([
  ['上架图片', '上传中...', () => upload('房间主景')],
  ['房态管理', '锁定中...', () => press('锁今夜')],
  ['成品文案', '保存中...', () => press('保存成品文案')],
])('%s still reads %s after a look at another tab', async (tab, busyLabel, start) => {
  const { holdAnswer } = await open('host');
  const release = holdAnswer(/^(POST|PATCH)/);
  press(tab);
  start();
  press('基础事实');
  press(tab);
  expect(screen.getByText(busyLabel)).toBeVisible();
  release();
  await waitFor(() => expect(screen.queryByText(busyLabel)).toBeNull());
});

it('says that the facts are saved without waiting for the reload', async () => {
  const { holdAnswer } = await open('host');
  // Released at once, this hold changes nothing for the save itself. It stands in front of the
  // next one, so that no GET is held until the PATCH has passed.
  holdAnswer(/^PATCH/)();
  // Never released: the success has to be told while the reload is still open, and the button
  // stays busy for just as long.
  holdAnswer(/^GET/);
  press('保存基础事实');
  await told('民宿事实已保存');
  expect(button('正在保存事实...')).toBeDisabled();
});

it('copies the prompt with what is not saved yet, and says so when it cannot', async () => {
  await open('host');
  type('民歌', '大本曲');
  press('复制提示词');
  await told('复制失败，请手动选中提示词内容复制。');

  const writeText = vi.fn(async () => {});
  vi.stubGlobal('navigator', { clipboard: { writeText } });
  // The whole navigator is replaced, so it is put back even when an expectation below fails.
  onTestFinished(() => void vi.unstubAllGlobals());
  press('复制提示词');
  await told(/^民宿上架提示词已复制/);
  // The song is not saved, and still it stands in the prompt.
  expect(writeText).toHaveBeenCalledWith(expect.stringContaining('民族 / 民艺 / 民歌：大本曲'));
});

it("acts on China's day, and sends the inputs and the unsaved price as typed", async () => {
  // At 23:00 UTC on 4 May it is 07:00 on 5 May in China. Only Date is faked, so the timers behind
  // waitFor keep running.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-05-04T23:00:00Z') });
  onTestFinished(() => void vi.useRealTimers());
  const { writes } = await open('host');
  const confirm = vi.spyOn(window, 'confirm').mockReturnValue(true);
  // The button is enabled again only when the action is through, so the five actions run one after
  // another.
  const run = async (name: string) => {
    press(name);
    await waitFor(() => expect(button('开放窗口')).toBeEnabled());
  };
  type('基础价格', '400');
  press('房态管理');
  type('开放天数', '45');
  for (const name of ['开放窗口', '锁今夜', '办理入住', '办理退房']) await run(name);
  press('基础事实');
  // With the price emptied, the last opening uses the stored 368, a number, while typed inputs go
  // out as the strings they are.
  type('基础价格', '');
  press('房态管理');
  await run('开放窗口');

  const startDate = '2026-05-05';
  expect(writes.map(([line, body]) => [line.split('/').at(-1), body])).toEqual([
    ['open-window', { startDate, days: '45', price: '400' }],
    ['lock-window', { startDate, days: 1 }],
    ['check-in', { startDate, nights: '1' }],
    ['check-out', { checkoutDate: startDate }],
    ['open-window', { startDate, days: '45', price: 368 }],
  ]);
  // Only one of the five actions asks, since the last one opens at the stored price.
  expect(confirm).toHaveBeenCalledOnce();

  // A day passes while the page stays open. Focus makes the untouched start date move on to the
  // new day.
  vi.setSystemTime('2026-05-05T23:00:00Z');
  fireEvent.focus(window);
  await waitFor(() => expect(field('起始日期')).toHaveValue('2026-05-06'));
});

it('opens nights at a price that is not saved only when asked, and at none that they were given meanwhile', async () => {
  const { writes, stay } = await open('host');
  const confirm = vi.spyOn(window, 'confirm').mockReturnValueOnce(false).mockReturnValue(true);
  type('基础价格', '49');
  cleanup();
  renderScreen(<HostHabitats />);
  await waitFor(() => expect(field('基础价格')).toHaveValue('49'));

  press('房态管理');
  const startDate = addDays(todayInChina(), 22);
  type('起始日期', startDate);
  type('开放天数', '2');
  // The button reads differently while an action runs, so each press first waits for its usual
  // label.
  const openNights = async () => fireEvent.click(await told('开放窗口'));
  await openNights();
  const offer = `${startDate} 起 2 夜，每晚 ¥49`;
  expect(confirm).toHaveBeenLastCalledWith(expect.stringContaining(offer));

  // Gives the second of the two nights a price of 999 yuan in every room, unknown to the screen.
  // The next press is agreed to and still stopped, as the question was about older nights.
  for (const { nights } of stay().rooms) nights[addDays(startDate, 1)] = { state: 'OPEN', priceCents: 99_900 };
  await openNights();
  await told(/^「六缸小院」刚刚有了变化/);
  expect(writes).toEqual([]);

  // By now the screen knows the new nights, so the same offer can be confirmed and sent.
  await openNights();
  await told(`已开放 2 夜（提交的是 ${offer}）`);
  press('锁今夜');
  await told(`房态已更新（${startDate}）`);
  expect(writes.map(([, body]) => body)).toEqual([
    { startDate, days: '2', price: '49' },
    { startDate, days: 1 },
  ]);
});

it('keeps a price whose save fails after the page was left', async () => {
  const { api } = await open('host');
  const answer = Promise.withResolvers<void>();
  vi.spyOn(window, 'alert').mockReturnValue();
  api.faults.add({ method: 'PATCH', path: '/host/**', delay: answer.promise, fail: { status: 409 } });
  type('基础价格', '1288');
  // The page is left before the 409 arrives, so the price has to be kept without a mounted form.
  press('保存基础事实');
  cleanup();
  answer.resolve();
  await waitFor(() => expect(window.alert).toHaveBeenCalled());
  renderScreen(<HostHabitats />);
  await waitFor(() => expect(field('基础价格')).toHaveValue('1288'));
});

it('opens nothing to a host who has signed nothing, and signs with an empty body, once', async () => {
  const { writes } = await open('newHost');
  expect(field('民宿名称')).toBeDisabled();
  expect(field('基础价格')).toBeDisabled();
  const sign = button('签民宿协议');
  fireEvent.click(sign);
  // The second press follows before the first is answered and must not sign again.
  fireEvent.click(sign);
  await told('协议待平台审核');
  expect(writes).toEqual([['POST /host/agreement/sign', {}]]);
});

// Here the request is carried out and only its answer disappears, so the screen has to find out
// for itself that it succeeded. The const assertion keeps the account names narrow enough for
// open.
it.each([
  ['newHost', '签民宿协议', 'Tavrin自有民宿平台协议已提交'],
  ['host', '下线', '经营状态已更新'],
  ['invitedHost', '正式签署', '三方协议已签署'],
] as const)('%s: %s is told as done when only its answer was lost', async (account, name, success) => {
  const { api } = await open(account);
  api.faults.add({ method: 'POST', path: '/host/**', once: true, answer: 'lost' });
  press(name);
  await told(success);
});

it('leaves selling to the principal of a bound host', async () => {
  await open('boundHost');
  expect(screen.getByText('当前绑定主理人：云上梯田蜂巢 · 合作方：沈知远')).toBeVisible();
  // The whole text has to match, so other sentences that contain these words do not count.
  expect(screen.queryByText(/^(下线|申请解除协议)$/)).toBeNull();
  expect(field('基础价格')).toBeDisabled();
  expect(field('民宿名称')).toBeEnabled();
});

it.each([
  ['申请解除协议', [null, ''], '/host/agreement/terminate-request'],
  ['拒绝合作', [null], '/host/binding-invitations/binding-songyang/reject'],
])('%s ends with the answers %j, and offers a reason again that failed', async (name, endings, path) => {
  const { api, writes } = await open('invitedHost');
  const prompt = vi.spyOn(window, 'prompt');
  const answer = (reason: string | null) => {
    prompt.mockReturnValueOnce(reason);
    // The reply to the prompt has to be set before the click, which opens it. The first match is
    // pressed, as several invitations can show the same button.
    return act(async () => fireEvent.click(screen.getAllByText(name)[0] as HTMLElement));
  };
  for (const ending of endings) await answer(ending);
  api.faults.add({ path, once: true, fail: { status: 503 } });
  await answer(' 要搬家了 ');
  await told(/^服务暂时不可用 没有收到「(民宿协议|合作邀请)」的处理结果/);
  await answer(null);

  // Only the given reason was sent, blanks included. It is offered again as the default of the
  // next prompt, so it need not be retyped.
  expect(writes).toEqual([[`POST ${path}`, { reason: ' 要搬家了 ' }]]);
  expect(prompt).toHaveBeenLastCalledWith(expect.any(String), ' 要搬家了 ');
});

it('locks all invitations while one is answered, but not their terms', async () => {
  const { holdAnswer } = await open('invitedHost');
  const release = holdAnswer(/formal-sign$/);
  press('正式签署');
  await told('签署中...');
  // The lock covers the other invitations too, not just the card whose button was pressed.
  for (const other of screen.getAllByText(/^(确认|拒绝)合作$/)) expect(other).toBeDisabled();
  fireEvent.click(screen.getAllByText('查看协议')[0] as HTMLElement);
  expect(screen.getByRole('dialog')).toHaveTextContent('第 2 位Tavrin');
  release();
  await told(/^您已完成正式签署/);
});
