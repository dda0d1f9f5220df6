/*
 * Drives the publishing form against a local API, from picking files to the work as it is stored,
 * with faults that delay, refuse or lose answers. signInAs returns the stored works, the log of
 * requests, the alert spy and a way to open the form, so a test can check the screen, the store
 * and the number of requests together. Work in hand and running uploads outlive the screen, which
 * is why many tests unmount it and open it again. Where an answer is lost, a single POST or PATCH
 * in the log proves that the work was found and not sent twice.
 */
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { Link } from 'react-router';
import { expect, it, onTestFinished, vi } from 'vitest';
import { SettingsDangerActions } from '#account/settings/leaving/SettingsDangerActions.tsx';
import { apiClient } from '#core/api/apiClient.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import type { Fault } from '#local-api/faults.ts';
import { type StoryContent, type Work, worksOf } from '#local-api/records/works/works.ts';
import { simulateFilms } from '#testing/films.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { Publish } from './Publish.tsx';
import { titlesUnderWay } from './workInHand.ts';

/**
 * Belongs to the performer and has two pictures with text; the edit tests below rely on that.
 */
const REJECTED_STORY = 'image-story-chixin';

async function signInAs(account: keyof typeof DEMO_ACCOUNTS, fault?: Fault) {
  const platform = startLocalApi();
  await platform.signIn(DEMO_ACCOUNTS[account].phone, DEMO_PASSWORD);
  // Added after the sign-in, which it therefore can't disturb. Unless the fault says once, it goes
  // on striking each matching request.
  if (fault) platform.api.faults.add(fault);
  // The API's own records and no copy: some tests change them here to play an edit made elsewhere.
  const works = worksOf(platform.api.world);
  return {
    ...platform,
    works,
    // A Map keeps the order of insertion, so the last value is the work stored last. It is a
    // function because it has to look after the upload.
    newestWork: () => [...works.values()].at(-1),
    alert: vi.spyOn(window, 'alert').mockReturnValue(),
    open: (query = '') => renderScreen(<Publish />, { at: `/guest/publish${query}`, route: '/guest/publish' }),
  };
}

const press = async (name: string | RegExp) => userEvent.click(await screen.findByRole('button', { name }));
/**
 * Sets the whole value in one change, so an empty value clears the field.
 */
const type = (label: string, value: string) => fireEvent.change(screen.getByLabelText(label), { target: { value } });

async function pickFilm() {
  // Has to stand before the file is picked, since the form goes on to show the film in a video
  // element.
  const films = simulateFilms();
  fireEvent.change(screen.getByLabelText('选择视频'), { target: { files: [films.filmOf()] } });
  await waitFor(() => expect(document.querySelector('video')).not.toBeNull());
  return films;
}

async function writeStory() {
  type('图文标题', '晚歌');
  const files = [new File(['x'], 'a.png', { type: 'image/png' })];
  fireEvent.change(screen.getByLabelText('选择图片'), { target: { files } });
  // Waits until the picture is shown; findAll accepts it whether it appears once or several times.
  await screen.findAllByAltText('a.png');
  type('正文', '唱到天亮');
}

it('keeps the form through a failed upload, starts anew, and leaves after the success', async () => {
  // Breaks the first chunk of the first attempt only. The second attempt opens a new upload
  // session and doesn't resume the old one, hence two session requests in the log.
  const fault = { path: '/video-upload-sessions/*/chunks/0', once: true, fail: { status: 500 } };
  const { open, requests, newestWork, alert } = await signInAs('performer', fault);
  const { path } = open();
  await press('上传');
  const { addresses } = await pickFilm();
  await press('上传');
  // One complaint for each press: the film is asked for first, and the title only once there is a
  // film.
  expect(alert.mock.calls).toEqual([['请先挑选一段影像'], ['请写下标题']]);

  type('标题', '晚歌');
  await press('MV / 节目');
  await press('风格化包装');
  await press('低调');
  type('歌词大意', ' 蝉在唱 ');
  await press('上传');
  await screen.findByText('服务暂时不可用');
  await press('返回改写');
  await press('上传');

  await screen.findByText('影像已送达审看队列');
  expect(requests.filter((request) => request === 'POST /api/video-upload-sessions')).toHaveLength(2);
  // The place was not typed, so it is the one the form had filled in, and the blanks around the
  // lyric summary are gone.
  expect(newestWork()).toMatchObject({
    status: 'FROZEN',
    locationLabel: '黔东南 · 从江',
    content: { title: '晚歌', isVertical: true },
    submission: {
      options: { packagingMode: 'AUTO_STYLE', lyricSummary: '蝉在唱', renderIntent: { aestheticProfile: 'LOW_KEY' } },
    },
  });
  await waitFor(() => expect(path()).toBe('/guest/profile'));
  // The addresses made for the film have to be given up once the work is in, or its data would
  // stay held.
  await waitFor(() => expect(addresses.size).toBe(0));
});

it('takes a film whose last answer was lost for handed in once it is listed', async () => {
  // Without once, a repeated POST would lose its answer too. Success can therefore come only from
  // finding the film among the author's works.
  const { open, requests } = await signInAs('performer', { method: 'POST', path: '/videos', answer: 'lost' });
  open();
  await pickFilm();
  type('标题', '晚歌');
  await press('上传');
  await screen.findByText('影像已送达审看队列');
  expect(requests.filter((request) => request === 'POST /api/videos')).toHaveLength(1);
});

it("finds a performer's work whose answer was lost, also when the first look failed", async () => {
  const lost = { method: 'POST', path: '/videos', answer: 'lost', once: true } as const;
  const { api, open, requests, newestWork } = await signInAs('principal', lost);
  open('?targetAuthorId=wang-shoudeng');
  await screen.findByText(/^上传汪守灯/);
  await pickFilm();
  type('标题', '吹火');
  // Two looks at the person's works are spoilt in turn, one by an empty list and one by an error.
  // Neither can show the film, so the form has to admit doubt before a later look finds it.
  const look = { path: '/content/user/wang-shoudeng', once: true };
  api.faults.add({ ...look, fail: { status: 200, body: { data: [] } } });
  api.faults.add({ ...look, fail: { status: 500 } });
  await press('上传');
  const doubt = await screen.findByRole('dialog', { name: '尚未确认是否送达' });
  expect(doubt).toHaveTextContent('没有收到「吹火」的处理结果');
  await press('返回改写');
  // This press looks again before it sends anything; the film is found, and the log keeps its one
  // POST.
  await press('上传');
  await screen.findByText('影像已送达审看队列');
  expect(requests.filter((request) => request === 'POST /api/videos')).toHaveLength(1);
  // The work belongs to the performer, while the principal is recorded as the one who submitted
  // it.
  expect(newestWork()).toMatchObject({ authorId: 'wang-shoudeng', submission: { submittedBy: 'shen-zhiyuan' } });
});

it('finds a film whose answer was lost also when its form was left and a story went out meanwhile', async () => {
  // Keeps the POST waiting until the form has been left, so that its loss is met with no form on
  // screen.
  const left = Promise.withResolvers<void>();
  const lost = { method: 'POST', path: '/videos', delay: left.promise, answer: 'lost' } as const;
  const { api, open, alert, requests } = await signInAs('performer', lost);
  const look = { path: '/content/user/*', once: true };
  api.faults.add({ ...look, fail: { status: 200, body: { data: [] } } });
  api.faults.add({ ...look, fail: { status: 500 } });
  const { unmount } = open();
  await press('图文');
  // Written first and left as a draft beside the film, with the same title, so that it can go out
  // later while the film is in doubt.
  await writeStory();
  await press('视频');
  await pickFilm();
  type('标题', '晚歌');
  await press('上传');
  await screen.findByText('正在提交作品事实...');
  unmount();
  left.resolve();
  // With the form gone there is no dialog to show the doubt, so an alert has to tell it.
  await waitFor(() => expect(alert).toHaveBeenCalledWith(expect.stringContaining('没有收到「晚歌」的处理结果')));
  const { unmount: leaveStory } = open();
  await press('图文');
  await press('上传');
  await screen.findByText('影像已送达审看队列');
  leaveStory();
  open();
  // The film itself is still in hand after two departures and a story sent in between. It comes
  // back after the first render, hence the wait.
  await waitFor(() => expect(document.querySelector('video')).not.toBeNull());
  await press('上传');
  await screen.findByText('影像已送达审看队列');
  // The doubt about the film was remembered as well: the last press found it among the works and
  // posted nothing.
  expect(requests.filter((request) => request === 'POST /api/videos')).toHaveLength(1);
});

it('takes no other work of the same title for one that never arrived', async () => {
  const { api, open } = await signInAs('performer');
  const { unmount } = open();
  await press('图文');
  await writeStory();
  await press('视频');
  const handIn = async () => {
    await pickFilm();
    type('标题', '晚歌');
    await press('上传');
  };
  await handIn();
  await screen.findByText('影像已送达审看队列');
  unmount();
  // From here on no film gets through, while one with the same title is already stored from the
  // first round.
  api.faults.add({ method: 'POST', path: '/videos', fail: { status: 500 } });
  const { unmount: leaveStory } = open();
  await press('视频');
  await handIn();
  // Comparing titles alone would take the earlier film for this one and report a success that
  // never was.
  expect(await screen.findByText(/没有收到「晚歌」的处理结果/)).toBeVisible();

  await press('返回改写');
  await press('图文');
  // Now a story with that title is stored too, and later than the failed film; it must not be
  // taken for the film either.
  await press('上传');
  await screen.findByText('影像已送达审看队列');
  leaveStory();
  open();
  await waitFor(() => expect(document.querySelector('video')).not.toBeNull());
  await press('上传');
  expect(await screen.findByText(/没有收到「晚歌」的处理结果/)).toBeVisible();
});

it('keeps the work in hand while its author signs in again', async () => {
  const { open, signIn } = await signInAs('performer');
  const { unmount } = open('?type=story');
  type('图文标题', '晚歌');
  // Ends the session while the form is still mounted, without the dialog that asks before leaving.
  // act lets the form react before it is unmounted.
  act(() => useAuthStore.getState().logout());
  unmount();
  await signIn(DEMO_ACCOUNTS.performer.phone, DEMO_PASSWORD);
  open();
  // Opened without the type in the address, so the form has kept the kind along with the title.
  expect(screen.getByLabelText('图文标题')).toHaveValue('晚歌');
});

it("keeps what was written for a person, and the person, apart from the principal's own work", async () => {
  const { open, signIn } = await signInAs('principal');
  // A function, because each opening of the form draws a new box.
  const chosen = () => screen.findByRole('combobox', { name: '素材对应人物' });
  const { unmount } = open('?type=story');
  type('图文标题', '晚歌');
  // The choice is made at the address without a target, so it belongs to the draft of that address
  // and comes back with it.
  fireEvent.change(await chosen(), { target: { value: 'gu-tingmei' } });
  act(() => useAuthStore.getState().logout());
  unmount();
  await signIn(DEMO_ACCOUNTS.principal.phone, DEMO_PASSWORD);

  const back = open('?type=story');
  expect(await chosen()).toHaveValue('gu-tingmei');
  back.unmount();
  const other = open('?type=story&targetAuthorId=wang-shoudeng');
  // The target in the address selects another draft, which is still empty; the first one must not
  // show through.
  expect(screen.getByLabelText('图文标题')).toHaveValue('');
  other.unmount();
  open('?type=story');
  expect(screen.getByLabelText('图文标题')).toHaveValue('晚歌');
  expect(await chosen()).toHaveValue('gu-tingmei');
});

it("hands a principal's own film in as hers, also when a story has gone out for somebody else meanwhile", async () => {
  const { open, newestWork } = await signInAs('principal');
  const { unmount } = open();
  type('标题', '晚歌');
  await press('图文');
  await writeStory();
  // The person and the place are set for the story alone. The film's title was typed before, in
  // the same visit.
  fireEvent.change(await screen.findByLabelText('素材对应人物'), { target: { value: 'gu-tingmei' } });
  type('展示位置', '平江路');
  await press('上传');
  await screen.findByText('影像已送达审看队列');
  expect(newestWork()).toMatchObject({ authorId: 'gu-tingmei', locationLabel: '平江路' });
  unmount();
  open();
  await pickFilm();
  // The form speaks of her own work again, so the person chosen for the story hasn't spread to the
  // film.
  await screen.findByText('提交本人视频或图文素材，进入平台审核。');
  await press('上传');
  await screen.findByText('影像已送达审看队列');
  // The place is only required not to be the story's; what her own place is isn't pinned down
  // here.
  expect(newestWork()).toMatchObject({
    authorId: 'shen-zhiyuan',
    locationLabel: expect.not.stringContaining('平江路'),
  });
});

it('chooses the person whose link is followed, and who comes back to it finds their own choice', async () => {
  await signInAs('principal');
  // Links and form share one tree, so following a link changes the address while the form stays
  // mounted.
  const screenWithLinks = (
    <>
      <Link to="/guest/publish">自己</Link>
      <Link to="/guest/publish?targetAuthorId=wang-shoudeng">为TA提交作品</Link>
      <Publish />
    </>
  );
  const open = (at: string) => renderScreen(screenWithLinks, { at, route: '/guest/publish' });
  const follow = (name: string) => userEvent.click(screen.getByRole('link', { name }));
  const chosen = () => screen.findByRole('combobox', { name: '素材对应人物' });

  const { unmount } = open('/guest/publish');
  await follow('为TA提交作品');
  fireEvent.change(await chosen(), { target: { value: 'gu-tingmei' } });
  unmount();
  open('/guest/publish?targetAuthorId=wang-shoudeng');
  // The same address was opened anew and not reached by a link, so her own choice outweighs the
  // person it names.
  expect(await chosen()).toHaveValue('gu-tingmei');
  await follow('自己');
  await follow('为TA提交作品');
  // Following the link is a fresh request for its person and replaces the choice made before.
  expect(await chosen()).toHaveValue('wang-shoudeng');
});

it('chooses nobody in place of a person who is listed no more', async () => {
  const { open, alert } = await signInAs('principal');
  open('?targetAuthorId=gone');
  // An empty value means nobody is chosen. Falling back to another person would hand the work in
  // under the wrong name.
  expect(await screen.findByRole('combobox', { name: '素材对应人物' })).toHaveValue('');
  await press('上传');
  // No film was picked either, yet this is the only complaint: the person is settled before the
  // rest of the form is checked.
  expect(alert.mock.calls).toEqual([['请选择本次素材对应的人物；提交本人作品时请选择自己。']]);
});

it('goes on with an upload whose screen was left, and offers no second one meanwhile', async () => {
  const left = Promise.withResolvers<void>();
  const slow = { method: 'POST', path: '/videos', delay: left.promise };
  const { open, alert, requests } = await signInAs('performer', slow);
  const { unmount } = open();
  await pickFilm();
  type('标题', '晚歌');
  await press('上传');
  await screen.findByText('正在提交作品事实...');
  unmount();
  const { unmount: leaveAgain } = open();
  // The new form shows the upload that is already running, so there is no way to start a second
  // one beside it.
  expect(screen.getByRole('dialog', { name: '审看链路接入中' })).toHaveTextContent('正在提交作品事实...');
  leaveAgain();
  left.resolve();
  // The form has been left twice by now, so the result comes as an alert, and only once.
  await waitFor(() => expect(alert.mock.calls).toEqual([['「晚歌」已送达审看队列。']]));
  open();
  // Success clears the draft although no form was mounted at that moment.
  expect(screen.getByLabelText('标题')).toHaveValue('');
  expect(requests.filter((request) => request === 'POST /api/videos')).toHaveLength(1);
});

// The path names the request at which the upload is held while the accounts change: the look at
// the author's works or the completion of the file.
it.each([
  ['VIDEO', '/content/user/*'],
  ['VIDEO', '/video-upload-sessions/*/complete'],
  ['IMAGE_STORY', '/content/user/*'],
])('stores no %s as that of whoever signs in during %s, and tells its sender alone', async (kind, path) => {
  const answer = Promise.withResolvers<void>();
  const { open, signIn, alert, requests, works } = await signInAs('performer', { path, delay: answer.promise });
  const count = works.size;
  const { unmount } = open(kind === 'VIDEO' ? '' : '?type=story');
  if (kind === 'VIDEO') {
    await pickFilm();
    type('标题', '晚歌');
  } else await writeStory();
  await press('上传');
  const step = new RegExp(path.replaceAll('*', '[^/]+'));
  await waitFor(() => expect(requests.at(-1)).toMatch(step));
  unmount();
  const settings = renderScreen(<SettingsDangerActions user={useAuthStore.getState().user} />);
  await press('退出登录');
  const question = screen.getByRole('dialog');
  // The upload goes on without its screen, so the question before leaving has to name what would
  // be broken off.
  expect(question).toHaveTextContent('「晚歌」还在提交，退出后会中断。');
  // The button behind the dialog has the same name, so the search is limited to the dialog.
  await userEvent.click(within(question).getByRole('button', { name: '退出登录' }));
  settings.unmount();
  await signIn(DEMO_ACCOUNTS.host.phone, DEMO_PASSWORD);
  // Counted after the host has signed in: any request beyond this number would go out in the
  // host's name.
  const before = requests.length;
  answer.resolve();
  // Waits for the interrupted upload to end. Checked sooner, the counts below would hold merely
  // because nothing had happened yet.
  await waitFor(() => expect(titlesUnderWay(DEMO_ACCOUNTS.performer.id)).toEqual([]));
  // No work, no request and no word to the host, whom the performer's upload doesn't concern.
  expect([works.size, requests.length, alert.mock.calls]).toEqual([count, before, []]);

  await signIn(DEMO_ACCOUNTS.performer.phone, DEMO_PASSWORD);
  // The news was kept for its sender and is told at the performer's next sign-in.
  await waitFor(() => expect(alert.mock.calls).toEqual([['「晚歌」上传未成：提交期间退出了登录。']]));
});

// The last two columns are title labels: the one that must keep its text, then the one that must
// be empty.
it.each([
  ['a film', '视频', '图文标题', '标题'],
  ['a story', '图文', '标题', '图文标题'],
])('leaves what is typed for the other kind when %s is handed in', async (_, sentKind, other, sent) => {
  const { open } = await signInAs('performer');
  const { unmount } = open();
  await press('图文');
  await writeStory();
  await press('视频');
  await pickFilm();
  type('标题', '晚歌');
  await press(sentKind);
  await press('上传');
  await screen.findByText('影像已送达审看队列');
  unmount();
  open();
  // Read without choosing a kind first: the form opens on the kind that still has work in hand.
  expect(screen.getByLabelText(other)).toHaveValue('晚歌');
  await press(sentKind);
  expect(screen.getByLabelText(sent)).toHaveValue('');
});

it('moves the bar until the last byte has left, and calls the upload done no earlier', async () => {
  (await signInAs('performer')).open();
  // This promise never settles, so the upload stays in its chunk and only the progress calls below
  // can move the bar.
  const put = vi.spyOn(apiClient, 'put').mockReturnValue(new Promise(() => {}));
  await pickFilm();
  type('标题', '晚歌');
  await press('上传');
  await screen.findByText('上传中（1/1）');
  let before = 0;
  for (const loaded of [1, 2, 3, 4]) {
    // Calls the progress handler that the form gave to its latest put, with 1 to 4 of 4 bytes
    // sent.
    act(() => put.mock.lastCall?.[2]?.onUploadProgress?.({ loaded, total: 4 }));
    const { value } = screen.getByRole<HTMLProgressElement>('progressbar');
    expect(value).toBeGreaterThan(before);
    // Holds at 4 of 4 as well: the bytes have left, but the server hasn't answered, so the step
    // isn't over.
    expect(screen.getByRole('listitem', { current: 'step' })).toHaveTextContent('上传分片');
    before = value;
  }
});

it('takes the place from the GPS, and keeps it when the next fix fails', async () => {
  const { open, alert } = await signInAs('performer');
  // The first call finds a position and the second fails, whichever callback the form passes for
  // each.
  const getCurrentPosition = vi
    .fn()
    .mockImplementationOnce((found) => found({ coords: { latitude: 25.74731, longitude: 108.9 } }))
    .mockImplementationOnce((_, failed) => failed());
  // configurable is needed for the property to be deleted again when the test ends.
  Object.defineProperty(navigator, 'geolocation', { value: { getCurrentPosition }, configurable: true });
  onTestFinished(() => void Reflect.deleteProperty(navigator, 'geolocation'));
  open();
  await press('GPS');
  await press('GPS');
  expect(alert.mock.calls).toEqual([['没有取得当前位置，请手动填写展示位置。']]);
  // Four decimals each: 25.74731 becomes 25.7473 and 108.9 becomes 108.9000. The failed second fix
  // leaves this text alone.
  expect(screen.getByLabelText('展示位置')).toHaveValue('GPS 25.7473, 108.9000');
});

it('cuts the title once it is composed, and never through a character', async () => {
  (await signInAs('performer')).open();
  const title = screen.getByLabelText('标题');
  fireEvent.input(title, { target: { value: '鼓楼下的晚歌changqilai' }, isComposing: true });
  // While an input method is composing, the Latin letters stand for text to come, so sixteen
  // characters are let through.
  expect(title).toHaveValue('鼓楼下的晚歌changqilai');
  fireEvent.compositionEnd(title, { target: { value: '鼓楼下的晚歌唱起来🎶了' } });
  // Nine characters stand before the note sign, which takes two code units. A cut after ten units
  // would leave half of it, so the sign goes as a whole.
  expect(title).toHaveValue('鼓楼下的晚歌唱起来');
});

it("hands a principal's film in for the person of the address, once the people have been read", async () => {
  const fault = { path: '/content/pgc-submission-targets', once: true, fail: { status: 500 } };
  const { open, newestWork, alert } = await signInAs('principal', fault);
  open('?targetAuthorId=gu-tingmei');
  await screen.findByText('服务暂时不可用');
  await press('上传');
  // The press sends nothing, but it sets off a new reading of the people, which succeeds because
  // the fault was for one request.
  expect(alert).toHaveBeenCalledWith('服务暂时不可用\n正在重新读取可提交艺人，请稍后再试。');
  await screen.findByText('上传顾亭湄人物已获合规授权的素材，供平台采编审核。');
  // The place follows the person of the address and not the principal; it is filled in once the
  // people are known.
  await screen.findByDisplayValue('苏州市');

  await pickFilm();
  type('标题', '缂丝');
  await press('MV / 节目');
  // Typed for one format and then left behind by the change to another: the summary must go out
  // empty and the render intent as null.
  type('歌词大意', '不该送出');
  await press('V-log');
  await press('上传');
  await screen.findByText('影像已送达审看队列');
  expect(newestWork()).toMatchObject({
    authorId: 'gu-tingmei',
    locationLabel: '苏州市',
    submission: { territoryCode: '320500', options: { lyricSummary: '', renderIntent: null } },
  });
});

it('takes nothing from a user without a territory', async () => {
  const { open, alert } = await signInAs('headquarters');
  open('?type=story');
  await press('上传');
  // Nothing else is filled in either, but the region is what the user has to be told about.
  expect(alert).toHaveBeenCalledWith(expect.stringContaining('确认所属地区'));
});

it('edits a story without losing what was typed to a refreshed session, and sends it back to review', async () => {
  const { open, works, requests } = await signInAs('performer');
  open(`?edit=${REJECTED_STORY}`);
  await screen.findByDisplayValue('吃新节的早晨');
  type('图文标题', '吃新节');
  // Changes the user in the session while the form is open. Filling the form again at this point
  // would wipe out the new title.
  act(() => useAuthStore.getState().updateUser({ locationLabel: '黎平' }));
  await userEvent.type(screen.getByLabelText('站内引用'), '吴银朵', { delay: null });
  await press(/^吴银朵/);
  await press('保存');

  await screen.findByText('影像已送达审看队列');
  // The changed user sets off no further reading, so the count of GET requests stays at three.
  expect(requests.filter((request) => request.startsWith('GET'))).toHaveLength(3);
  // The story keeps its own place; the label just given to the user must not replace it.
  expect(works.get(REJECTED_STORY)).toMatchObject({
    status: 'FROZEN',
    locationLabel: '从江 · 小黄侗寨',
    content: { title: '吃新节', culturalTags: ['侗族', '节庆'], contentReferences: [{ href: '/profile/wu-yinduo' }] },
  });
});

it("leaves a performer's story in their region when their principal corrects it", async () => {
  const { open, works } = await signInAs('principal');
  const submission = { submittedBy: 'shen-zhiyuan', territoryCode: '341000' };
  // Makes the stored story one that the principal had submitted for the performer, in the
  // performer's region.
  Object.assign(works.get(REJECTED_STORY) as Work, { authorId: 'wang-shoudeng', locationLabel: '歙县', submission });
  // Only watches: without a mocked answer the request still reaches the local API.
  const patch = vi.spyOn(apiClient, 'patch');
  open(`?edit=${REJECTED_STORY}`);
  await screen.findByDisplayValue('歙县');
  type('展示位置', '');
  // A cleared place is filled in again from the region of the story, not from that of the
  // principal who edits it.
  await screen.findByDisplayValue('黄山市');
  await press('保存');
  await screen.findByText('影像已送达审看队列');
  const origin = { locationLabel: '黄山市', narrativeTerritoryCode: '341000' };
  expect(patch.mock.calls).toEqual([[expect.anything(), expect.objectContaining(origin)]]);
});

it('lays an edited story over what was saved elsewhere, and asks about what both have changed', async () => {
  const { open, works } = await signInAs('performer');
  open(`?edit=${REJECTED_STORY}`);
  await screen.findByDisplayValue('吃新节的早晨');
  const work = works.get(REJECTED_STORY) as Work;
  // Changed after the form has read the story, so the form holds an older state than the store.
  work.content = { ...(work.content as StoryContent), title: '别处的标题', deck: '别处的导语' };
  type('图文标题', '吃新节');
  type('文化标签', '侗族');
  const confirm = vi.spyOn(window, 'confirm').mockReturnValue(true);
  await press('保存');
  await screen.findByText('影像已送达审看队列');
  // Only the title was changed on both sides, so the question names it alone.
  expect(confirm.mock.calls).toEqual([[expect.stringContaining('已在别处改过：\n图文标题\n')]]);
  // The title is taken from the form after the question, the deck from elsewhere, and the tags
  // from the form, where alone they were changed.
  expect(work.content).toMatchObject({ title: '吃新节', deck: '别处的导语', culturalTags: ['侗族'] });
});

it('takes an edited story whose answer was lost for handed in, as it is stored as it was sent', async () => {
  // Without once, a second PATCH would lose its answer as well, so the stored story itself has to
  // show that the first one arrived.
  const lost = { method: 'PATCH', path: `/image-stories/${REJECTED_STORY}`, answer: 'lost' } as const;
  const { open, requests } = await signInAs('performer', lost);
  open(`?edit=${REJECTED_STORY}`);
  await screen.findByDisplayValue('吃新节的早晨');
  type('图文标题', '吃新节');
  await press('保存');
  await screen.findByText('影像已送达审看队列');
  expect(requests.filter((request) => request.startsWith('PATCH'))).toHaveLength(1);
});

it('gives a text another picture, and asks before text goes with its picture', async () => {
  const { open, works } = await signInAs('performer');
  const { content } = works.get(REJECTED_STORY) as Work;
  const { body, images } = content as StoryContent;
  // Without the browser's confirm the form has to ask in a dialog of its own, which the next
  // presses answer.
  vi.stubGlobal('confirm', undefined);
  open(`?edit=${REJECTED_STORY}`);
  await press('移除第 1 张图');
  // Cancelling keeps the first picture and its text, so there is still a first picture to replace
  // below.
  await press('取消');
  const files = [new File(['x'], 'a.png', { type: 'image/png' })];
  fireEvent.change(screen.getByLabelText('更换第 1 张图'), { target: { files } });
  await screen.findAllByAltText('a.png');
  await press('保存');
  await screen.findByText('影像已送达审看队列');
  const kept = expect.stringContaining(images[1] ?? '');
  // The text is unchanged and the second picture has kept its place; only the first one is new.
  expect(works.get(REJECTED_STORY)?.content).toMatchObject({
    body,
    images: [expect.not.stringContaining(images[0] ?? ''), kept],
  });
});

it('asks before it saves a story that has more pictures than the editor holds', async () => {
  const { open, works, requests } = await signInAs('performer');
  const story = works.get(REJECTED_STORY)?.content as StoryContent;
  // Six pictures and six paragraphs, one more of each than the editor takes.
  Object.assign(story, { images: [...'123456'].map((name) => `/${name}.jpg`), body: [...'甲乙丙丁戊己'].join('\n\n') });
  vi.stubGlobal('confirm', undefined);
  open(`?edit=${REJECTED_STORY}`);
  await screen.findByDisplayValue('吃新节的早晨');
  await press('保存');
  await screen.findByText(/原有 6 张图片/);
  // Until the question is answered nothing may be stored, since saving drops the sixth picture.
  expect(requests.join()).not.toContain('PATCH');
  await press('确定');
  await screen.findByText('影像已送达审看队列');
  // The sixth text loses its picture and joins the fifth. The zero-width space fills the blank
  // line between them, so that the two still look apart but no longer count as two paragraphs.
  const body = story.body.replace('戊\n\n己', '戊\n\u200B\n己');
  expect(works.get(REJECTED_STORY)?.content).toMatchObject({ images: story.images.slice(0, 5), body });
});

it('says why a story cannot be edited, and goes to the account page', async () => {
  const { open, alert } = await signInAs('performer');
  const { path } = open('?edit=gone');
  // There is no story to show, so the form gives way instead of opening empty as if for a new
  // work.
  await waitFor(() => expect(path()).toBe('/guest/me'));
  expect(alert.mock.calls).toEqual([['内容不存在或已下线']]);
});
