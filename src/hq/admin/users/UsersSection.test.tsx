/*
 * Drives the admin console's user governance section as an operator would, and checks both what
 * the screen says and which requests were sent. `governing` opens the section, with a user
 * selected if one is named; the small helpers then act on it by its visible words. Faults, canned
 * answers and `holdBack` change how the simulated server responds. `holdBack` wraps the transport
 * mock that is in place, so it has to come after `governing`.
 */
import { screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { describe, expect, it, vi } from 'vitest';
import { transport } from '#core/api/transport.ts';
import { governanceLogFor } from '#local-api/records/people/governanceLog.ts';
import { personOf } from '#local-api/records/people/people.ts';
import { supplierProfileView } from '#local-api/records/published/operators.ts';
import { atHeadquarters } from '#testing/atHeadquarters.tsx';
import { signedInTo } from '#testing/signedInTo.ts';
import { fetchUserDetail } from './governedUser.ts';
import { openOperatingProfileEdit, operatingProfileUpdateOf } from './operating/operatingProfile.ts';

/**
 * A function, so that the pane is looked up anew on each use and a replaced element isn't queried.
 */
const pane = () => within(screen.getByLabelText('治理详情'));
const dialog = () => within(screen.getByRole('dialog'));
const button = (label: string) => screen.getByText(label, { selector: 'button' }) as HTMLButtonElement;
const press = (label: string) => userEvent.click(button(label));
/**
 * Only clicks the row. Tests that need the detail on screen use `select`, which also waits for its
 * heading.
 */
const pick = async (name: string) =>
  userEvent.click(await within(await screen.findByLabelText('治理名单')).findByText(name, { selector: 'strong' }));
/**
 * Passes at once if nothing is busy yet, so wait first for a sign that the action has begun.
 */
const settled = () => waitFor(() => expect(document.querySelector('.user-governance [aria-busy="true"]')).toBeNull());

async function select(name: string) {
  await pick(name);
  await pane().findByText(name, { selector: 'h3' });
}

async function fill(label: string | RegExp, text: string) {
  await userEvent.click(screen.getByLabelText(label));
  // Pastes at the cursor, so it adds to what the field holds; clear a filled field first. Spaces
  // at the ends arrive as given.
  await userEvent.paste(text);
}

async function governing(name?: string) {
  const headquarters = await atHeadquarters();
  // The section's code is fetched on first use, which under load takes longer than a query waits.
  await import('./UsersSection.tsx');
  // The spaces are deliberate: the requests are expected to carry the reason without them.
  headquarters.prompt.mockReturnValue(' 核实属实 ');
  headquarters.openAdmin('?section=users');
  await screen.findByLabelText('治理名单');
  if (name) await select(name);
  // Counts requests for the list alone: `/admin/users?q=x` matches, `/admin/users/user-traveller`
  // doesn't.
  return { ...headquarters, lists: () => headquarters.requests.filter((line) => /\/admin\/users(\?|$)/.test(line)) };
}

/** Holds a path's answers back until the returned function is called. */
function holdBack(path: string) {
  const send = vi.mocked(transport.send);
  // Taken before the mock is replaced below; looked up later, it would be the new implementation
  // calling itself.
  const answer = send.getMockImplementation() as typeof transport.send;
  let release = () => {};
  const released = new Promise<void>((resolve) => {
    release = resolve;
  });
  send.mockImplementation(async (request) => {
    // The request doesn't reach the simulated server until the release, so its effect is delayed
    // along with its answer. The path must match in full, without the query. Once released, later
    // requests pass straight through.
    if (new URL(request.url).pathname === `/api${path}`) await released;
    return answer(request);
  });
  return release;
}

describe('the list', () => {
  it('asks only when told to, with the filters as entered, and keeps them and the user over another section', async () => {
    const { lists } = await governing('远山');
    await fill('搜索用户', ' 晚秋 ');
    await userEvent.selectOptions(screen.getByLabelText('身份'), 'Quenlo');
    // The one request is from opening the section; entering filters has sent nothing.
    expect(lists()).toHaveLength(1);

    await press('应用筛选');
    await waitFor(() => expect(screen.getByLabelText('治理名单').children).toHaveLength(1));
    await press('天眼大盘');
    await press('用户治理');
    // The user stays open although the filtered list no longer holds them.
    expect(pane().getByText('远山', { selector: 'h3' })).toBeTruthy();
    await press('重置');
    const filtered = `GET /api/admin/users?${new URLSearchParams({ q: ' 晚秋 ', role: 'ARTIST_BASIC' })}`;
    // In order: applying the filters, coming back to the section with them still set, and
    // resetting them.
    expect(lists().slice(1)).toEqual([filtered, filtered, 'GET /api/admin/users']);
  });

  it('takes no press while its rows are being replaced', async () => {
    await governing('远山');
    const release = holdBack('/admin/users');
    await fill('搜索用户', '晚秋');
    await press('应用筛选');
    // The old rows are still there to be clicked, but the click must not change the selection.
    await pick('初来');
    expect(pane().getByText('远山', { selector: 'h3' })).toBeTruthy();
    release();
    await waitFor(() => expect(screen.getByLabelText('治理名单').children).toHaveLength(1));
    await select('杨晚秋');
  });

  it('stays after a failed reload, and an unread audit log is not an empty one', async () => {
    const { api } = await governing();
    api.faults.add({ path: '/admin/users', fail: { status: 503 } });
    api.faults.add({ path: '/admin/users/*/governance-log', fail: { status: 503 } });
    await press('刷新列表');
    await screen.findByText(/治理名单未能刷新/);
    // The rows of the last successful load still work after the failed one.
    await select('远山');
    await pane().findByText(/治理审计记录未能读取/);
    expect(screen.queryByText('该用户暂无治理审计记录')).toBeNull();
  });
});

describe('a decision only hits the user on screen', () => {
  it('offers nothing of the previous user while the next is slow, fails or turns out to be another', async () => {
    const { api, answerWith } = await governing('已封禁');
    const release = holdBack('/admin/users/user-traveller');
    await pick('远山');
    // Compares the pane's whole text, so that no button or name of the banned user can be left
    // beside the message.
    expect(screen.getByLabelText('治理详情').textContent).toBe('正在读取治理详情...');

    api.faults.add({ path: '/admin/users/user-newcomer', fail: { status: 503 } });
    await pick('初来');
    // The first user's answer now arrives after the second one was picked, and must not fill the
    // pane.
    release();
    await pane().findByText(/治理详情未能读取/);
    expect(pane().queryByText(/封号|解封/)).toBeNull();

    // Keeps errors logged about the mismatched answer out of the test output.
    vi.spyOn(console, 'error').mockImplementation(() => {});
    // Asked for one user, the server describes another. That has to count as a failed read, or a
    // decision would hit the wrong person.
    answerWith('/admin/users/user-invitee', () => ({ user: { id: 'user-traveller', nickname: '远山' } }));
    await pick('月娥');
    await pane().findByText(/治理详情未能读取/);
  });

  it("locks that user's buttons alone, and its late answer doesn't bring them back", async () => {
    const { api, writes } = await governing('杨晚秋');
    const release = holdBack('/admin/users/yang-wanqiu/ban');
    // Two clicks, yet a single write is expected at the end.
    await userEvent.dblClick(button('封号'));
    const others = ['全部解除合作', '解除 Quenlo', '取消 S 级', '编辑Quenlo档案'];
    // Collects the labels that are still enabled, so a failure names them.
    expect(others.filter((label) => !button(label).disabled)).toEqual([]);

    await select('远山');
    // Opens a part of the new user's pane, to show below that the late answer doesn't reset it.
    await userEvent.click(screen.getByText('视频内容治理'));
    expect(button('封号').disabled).toBe(false);
    release();
    // The ban shows in its own user's row, although someone else is selected by now.
    await waitFor(() =>
      expect(screen.getByText('杨晚秋', { selector: 'strong' }).parentElement?.textContent).toContain('已封号'),
    );
    expect(pane().getByText('远山', { selector: 'h3' })).toBeTruthy();
    expect(pane().getByText('收起')).toBeTruthy();
    expect(writes()).toEqual([['/admin/users/yang-wanqiu/ban', { reason: '核实属实' }]]);
    expect(personOf(api.world, 'user-traveller').accountStatus).toBe('ACTIVE');
  });

  it('offers no decision on a detail from before the last one, until it has been read again', async () => {
    const { api } = await governing('杨晚秋');
    // The ban itself succeeds; it is the reading of the detail after it that fails, once.
    api.faults.add({ path: '/admin/users/yang-wanqiu', once: true, fail: { status: 503 } });
    await press('封号');
    await pane().findByText(/治理详情未能刷新/);
    // Without this wait the buttons might be disabled just because a request is running, and the
    // check would prove nothing.
    await settled();
    const enabled = () => ['封号', '取消 S 级', '编辑Quenlo档案'].filter((label) => !button(label).disabled);
    expect(enabled()).toEqual([]);

    const release = holdBack('/admin/users/yang-wanqiu');
    await press('重新读取');
    // Asking again isn't enough; the buttons wait for the answer.
    expect(enabled()).toEqual([]);
    release();
    await waitFor(() => expect(button('解封账号').disabled).toBe(false));
  });

  it('opens no dialog for a user who was left while the territories were on their way', async () => {
    await governing('杨晚秋');
    const release = holdBack('/admin/territories');
    await press('编辑Quenlo档案');
    await select('沈知远');
    release();
    await press('编辑主理人档案');
    // `findByRole` throws on more than one match, so this also shows that the first user's dialog
    // didn't open late.
    expect((await screen.findByRole('dialog')).textContent).toContain('用户：13800000004 · 沈知远');
  });

  it('puts an id into the address as one segment', async () => {
    const { answerWith, writes } = await governing();
    // Put into the address unencoded, `a/../b?` would resolve to `/admin/users/b` with an empty
    // query. The role has a slash for the same reason.
    const user = { id: 'a/../b?', nickname: '斜杠', rawRoles: ['x/y'] };
    answerWith('/admin/users', () => ({ list: [user] }));
    answerWith('/admin/users/a%2F..%2Fb%3F', () => ({ user }));
    await press('刷新列表');
    await screen.findByText('斜杠');
    await select('斜杠');
    await press('解除 x/y');
    expect(writes()[0]?.[0]).toBe('/admin/users/a%2F..%2Fb%3F/roles/x%2Fy/terminate');
  });
});

describe('decisions by prompt', () => {
  it('ends and restores a role, and the card and the timeline follow', async () => {
    const { prompt } = await governing('沈知远');
    await press('解除 主理人');
    await pane().findByText('解除合作 · 主理人');
    // The entry in the timeline can appear while the section is still loading, so the card is
    // checked after that.
    await settled();
    expect(button('请使用恢复合作').disabled).toBe(true);
    expect(pane().getByText(/状态 FROZEN/)).toBeTruthy();
    await press('恢复 主理人');
    await pane().findByText('编辑主理人档案');
    // The prompt names the user first, then the decision, then what restoring the role doesn't
    // undo.
    expect(prompt.mock.lastCall?.[0]).toMatch(/^「沈知远」\n\n恢复合作 · 主理人\n\n恢复主理人合作不会自动解冻村落/);
  });

  // A refusal is told in the server's words, or in default ones if it gives none. After a 502
  // nobody knows whether the ban took effect, so the operator is asked to check before repeating
  // it.
  it.each([
    [{ status: 200, body: { success: false, message: '不能封禁' } }, '不能封禁'],
    [{ status: 200, body: { success: false } }, '封号暂未完成，请稍后重试。'],
    [{ status: 502, body: {} }, '没有收到「远山」的处理结果，请先核对，再决定是否重新操作。'],
  ])('tells the refusal %j', async (fail, words) => {
    const { api } = await governing('远山');
    api.faults.add({ path: '/admin/users/*/ban', fail });
    await press('封号');
    await screen.findByText(words);
  });

  it('completes a deletion only on the whole word', async () => {
    const { prompt, writes } = await governing('何处秋风');
    expect(pane().queryByText('封号')).toBeNull();
    // Part of the word, a cancelled prompt, and the whole word with spaces around it. Just the
    // last of them may send the request.
    prompt.mockReturnValueOnce('完成').mockReturnValueOnce(null).mockReturnValueOnce(' 完成注销 ');
    for (let presses = 0; presses < 3; presses += 1) await press('核验并完成注销');
    await screen.findByText('账号注销已完成');
    await pane().findByText('DELETED');
    expect(writes()).toHaveLength(1);
  });
});

describe('decisions in a dialog', () => {
  it('keeps the reason of a failed invitation, and closes once one has arrived, also without an answer', async () => {
    const { api, writes } = await governing('月娥');
    // Fails the first attempt without a usable answer. The second attempt further down types no
    // reason again, so it relies on the kept one.
    api.faults.add({ path: '/admin/users/*/roles/*/grant', once: true, fail: { status: 502, body: {} } });
    await userEvent.click(within(screen.getByLabelText('供应商')).getByText('以种子邀请方式开通'));
    expect(button('确认以种子邀请开通').disabled).toBe(true);
    await fill(/总部邀请依据/, ' 当面邀请 ');
    await press('确认以种子邀请开通');
    await dialog().findByText(/^没有收到「月娥」的处理结果/);

    // This time the grant is carried out and its answer goes missing, yet success must be
    // reported.
    api.faults.add({ path: '/admin/users/*/roles/*/grant', answer: 'lost' });
    await press('确认以种子邀请开通');
    await screen.findByText('经营身份已授予');
    await pane().findByText('来源：平台种子入驻');
    expect(writes()[1]).toEqual([
      '/admin/users/user-invitee/roles/SUPPLIER/grant',
      { reason: '当面邀请', applicationKind: 'SUPPLIER', seedOnboardingConfirmed: true },
    ]);
  });

  it("clears a companion's star, and saves an archive that the next edit finds", async () => {
    const { writes } = await governing('卓玛家');
    await press('取消 S 级');
    await fill('取消 S 级原因（必填）', '复核');
    await press('确认取消 S 级');
    await pane().findByText('设为 S 级', { selector: 'button' });
    expect(writes()[0]).toEqual([
      '/admin/users/user-companion/identity-stars/TAVRIN',
      { starred: false, reason: '复核' },
    ]);
    // Dismisses the success notice before the next dialog is opened.
    await press('确定');

    await press('编辑历史Tavrin档案');
    await screen.findByText('更新Tavrin档案');
    await userEvent.clear(screen.getByLabelText('可接待 / 可落位能力（必填）'));
    await fill('本次档案更新依据（必填）', '回访');
    // The reason is filled in, so it is the emptied required field that blocks saving.
    expect(button('保存Tavrin档案更新').disabled).toBe(true);
    await fill('可接待 / 可落位能力（必填）', '六间客房');
    await press('保存Tavrin档案更新');
    await pane().findByText('UPDATE_IDENTITY_PROFILE');
    await press('确定');
    await press('编辑历史Tavrin档案');
    expect(await screen.findByDisplayValue('六间客房')).toBeTruthy();
  });

  it("saves a colleague's correction with one's own, after showing it", async () => {
    const { api, writes } = await governing('卓玛家');
    await press('编辑历史Tavrin档案');
    await screen.findByText('更新Tavrin档案');
    await fill('合作备注（选填）', '我的备注');
    await fill('本次档案更新依据（必填）', '回访');

    // A second session changes the same archive while the dialog is open. It starts from the
    // stored values, so the two fields overridden below are the ones that differ, besides the
    // reason.
    const colleague = await signedInTo(api, 'headquarters');
    const stored = await fetchUserDetail('user-companion', new AbortController().signal);
    const corrected = { ...operatingProfileUpdateOf(openOperatingProfileEdit(stored, 'TAVRIN')), reason: '核对' };
    const update = '/admin/users/user-companion/operating-identity-profile/update';
    await colleague(update, { ...corrected, hostingCapability: '八间客房', matchNotes: '同事的备注' });

    await press('保存Tavrin档案更新');
    await dialog().findByText(/刚刚有了变化，这次操作没有提交/);
    // The first press finds the change and sends nothing; it takes a second press to save.
    expect(writes()).toEqual([]);
    expect((await dialog().findByText(/现在保存的是/)).textContent).toMatch(/合作备注（选填）同事的备注$/);
    await press('保存Tavrin档案更新');
    await screen.findByText('经营身份档案已更新');
    // A merge of both edits: the capability comes from the colleague, as it wasn't touched here,
    // while the note typed here wins over theirs.
    expect(writes()[0]?.[1]).toMatchObject({ hostingCapability: '八间客房', matchNotes: '我的备注', reason: '回访' });
  });

  it('tells of no correction where only a file was signed anew', async () => {
    await governing('沈知远');
    await press('编辑主理人档案');
    await fill('本次档案更新依据（必填）', '回访');
    await userEvent.keyboard('{Escape}');
    // Going to another user and back has the detail read again, with the typed reason still set
    // aside.
    await select('杨晚秋');
    await select('沈知远');
    await press('编辑主理人档案');
    expect(screen.getByLabelText('本次档案更新依据（必填）')).toHaveValue('回访');
    expect(screen.queryByText(/这份内容刚刚有了更新/)).toBeNull();
  });

  it('shows before an approval what the application holds, not what was typed into the invitation since', async () => {
    const { api } = await governing();
    const colleague = await signedInTo(api, 'headquarters');
    const archive = { territoryCode: '530100', ethnicityLabel: '壮族', reason: '当面邀请' };
    // A colleague files the application with one ethnicity; another is chosen in the form below,
    // so the two can be told apart.
    await colleague('/admin/users/user-invitee/artist-onboarding/simulate', archive);
    await select('月娥');
    await press('继续核对开通');
    await userEvent.click(await screen.findByText('返回修改'));
    await userEvent.selectOptions(screen.getByLabelText('民族（必填）'), '瑶族');
    await userEvent.keyboard('{Escape}');

    await press('继续核对开通');
    expect((await dialog().findByText('民族')).parentElement).toHaveTextContent('民族壮族');
    await press('返回修改');
    // Showing the application's value must not overwrite what was chosen in the form.
    expect(screen.getByLabelText('民族（必填）')).toHaveValue('瑶族');
  });

  it.each([
    ['user-supplier', '供应商', '编辑供应商档案'],
    ['user-companion', 'Tavrin', '编辑历史Tavrin档案'],
  ])('changes nothing about %s when their archive is saved untouched', async (id, noun, edit) => {
    const { api } = await governing();
    const person = personOf(api.world, id);
    const stored = () => [person, supplierProfileView(api.world, id)];
    // A deep copy, since the person is a live record: a mere reference would change along with it
    // and compare equal whatever was saved.
    const before = structuredClone(stored());
    await select(person.profile.nickname);
    await press(edit);
    await screen.findByText(`更新${noun}档案`);
    await fill('本次档案更新依据（必填）', '例行复核');
    await press(`保存${noun}档案更新`);
    await pane().findByText('UPDATE_IDENTITY_PROFILE');
    expect(stored()).toEqual(before);
    expect(governanceLogFor(api.world, person)[0]?.metadata?.before).not.toHaveProperty('complianceDocs');
  });

  it("keeps a performer's edit through a stray click and a refusal", async () => {
    const { api, writes } = await governing('杨晚秋');
    const fail = { status: 200, body: { success: false } };
    api.faults.add({ path: '/admin/users/*/artist-profile/update', once: true, fail });
    await press('编辑Quenlo档案');
    await screen.findByText('更新Quenlo档案');
    await fill('族群 / 地方称谓（选填）', '小黄');
    await fill('本次档案更新依据（必填）', '本人来电');
    // Clicks the dialog element itself rather than anything in it, which must not close it.
    await userEvent.click(screen.getByRole('dialog'));
    await press('保存档案更新');
    await dialog().findByText('Quenlo档案更新暂未完成，请稍后重试。');
    await press('保存档案更新');
    await screen.findByText('Quenlo档案已更新');
    // Index 0 is the refused attempt. The second carries the same edit without retyping, and an
    // agency that wasn't filled in goes out as null.
    expect(writes()[1]?.[1]).toMatchObject({ ethnicityLabel: '侗族', ethnicCommunityLabel: '小黄', agency: null });
  });

  it.each([
    ['取消 S 级', '取消 S 级原因（必填）'],
    ['编辑Quenlo档案', '本次档案更新依据（必填）'],
  ])('sets aside what was typed under %s when it is closed, and drops it when it is cancelled', async (edit, label) => {
    await governing('杨晚秋');
    await press(edit);
    await screen.findByRole('dialog');
    await fill(label, '本人来电');
    // Escape sets the text aside; the cancel button further down discards it.
    await userEvent.keyboard('{Escape}');
    expect(screen.queryByRole('dialog')).toBeNull();
    await press(edit);
    const field = await screen.findByLabelText<HTMLTextAreaElement>(label);
    expect(field).toHaveValue('本人来电');
    // The next key must not replace it.
    expect(field.selectionStart).toBe(field.selectionEnd);
    await press('取消');
    await press(edit);
    expect(await screen.findByLabelText(label)).toHaveValue('');
  });

  it('says that it is the territories that keep a dialog closed', async () => {
    const { api } = await governing('杨晚秋');
    api.faults.add({ path: '/admin/territories', fail: { status: 502, body: {} } });
    await press('编辑Quenlo档案');
    await screen.findByText('地域库读取失败，请稍后再试。');
  });

  it('deletes a video without reloading the list, and tells the error of a refusal', async () => {
    const { api, lists } = await governing('杨晚秋');
    // Both texts are given, to show that `error` is preferred over `message`.
    const body = { success: false, error: '视频已被引用', message: '失败' };
    api.faults.add({ method: 'DELETE', path: '/videos/*', once: true, fail: { status: 200, body } });
    await userEvent.click(screen.getByText('视频内容治理'));
    // The fault applies once, so the first round is refused and the second deletes the video.
    for (const words of ['视频已被引用', '作品已删除']) {
      await userEvent.click(
        within(screen.getByText('鼓楼下的晚歌').parentElement as HTMLElement).getByText('删除视频'),
      );
      await press('确认删除');
      await screen.findByText(words);
      await press('确定');
    }
    await pane().findByText('DELETE_VIDEO');
    expect(screen.queryByText('删除视频')).toBeNull();
    // Still just the request from opening the section; a deletion refreshes the detail alone.
    expect(lists()).toHaveLength(1);
  });

  it("loads no script address as a video's picture", async () => {
    const { answerWith } = await governing();
    // Neither cover is a usable picture. The first video can fall back to its media file, the
    // second has nothing to show.
    const videos = [
      { id: 'a', coverUrl: 'javascript:alert(1)', mediaUrl: 'https://films.example/a.mp4' },
      { id: 'b', coverUrl: 'data:text/html,x', mediaUrl: 'javascript:alert(1)' },
    ];
    answerWith('/admin/users/user-traveller', () => ({ user: { id: 'user-traveller', nickname: '远山' }, videos }));
    await select('远山');
    await userEvent.click(screen.getByText('视频内容治理'));
    const sources = [...document.querySelectorAll('.user-video [src]')].map((media) => media.getAttribute('src'));
    // The fragment `#t=0.001` starts the video just past zero, so that a frame of it can stand in
    // for the cover.
    expect(sources).toEqual(['https://films.example/a.mp4#t=0.001']);
  });
});
