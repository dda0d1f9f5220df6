/*
 * Drives the whole AI panel against a test backend and checks what is sent, shown, asked and told.
 * A test gets its handles from atHeadquarters, renders by open and acts by press, which waits
 * until no loading mark or busy region is left. Faults and answers meant for the first read
 * therefore have to be set before open. A colleague is a second session whose writes the panel
 * learns of only by reading again, and which writes() does not list.
 */
import { fireEvent, screen, waitFor, within } from '@testing-library/react';
import { describe, expect, test } from 'vitest';
import { atHeadquarters } from '#testing/atHeadquarters.tsx';
import { renderScreen } from '#testing/renderScreen.tsx';
import { signedInTo } from '#testing/signedInTo.ts';
import { AiAgentMatrixPanel } from './AiAgentMatrixPanel.tsx';

const PROJECTS = '/admin/ai/projects';
/**
 * The project that is open before anything has been chosen, so the actions in these tests go to it
 * without a selection.
 */
const TRAVEL = `${PROJECTS}/ai-route-cangshan-lan`;
/**
 * The HTTP status is that of a success; only the flag in the body tells the refusal.
 */
const REFUSED = { status: 200, body: { success: false } };
const KEY = 'sk-typed-by-the-operator-4242';

/**
 * The check is made at once and then repeated until it holds, so whatever starts the work has to
 * show its busy mark straight away, or this passes too early.
 */
const settled = () => waitFor(() => expect(document.querySelector('.console-loading, [aria-busy="true"]')).toBeNull());
const field = (label: string | RegExp, place = document.body) => within(place).getByLabelText(label);
const type = (input: HTMLElement, value: string) => fireEvent.change(input, { target: { value } });
const card = (title: string) => screen.getByLabelText(title, { selector: 'fieldset, article' });
/**
 * A label such as 超时（毫秒） occurs in more than one group, so a field like that has to be looked up
 * within its fieldset.
 */
const group = (title: string) => screen.getByLabelText(title, { selector: 'fieldset' });
const openProject = () => document.querySelector('.ai-project-pane h2')?.textContent;

async function press(text: string, place = document.body) {
  // The text may sit in an element inside the button; the click then bubbles up to the button.
  fireEvent.click(within(place).getByText(text, { selector: 'button, button *' }));
  await settled();
}

async function open() {
  renderScreen(<AiAgentMatrixPanel />);
  await settled();
}

describe('the runtime configuration', () => {
  test('goes back whole with the edits as typed, and a key is then known only by its mask', async () => {
    const { writes } = await atHeadquarters();
    await open();
    const key = field('Moonshot 共享 Key');
    expect(key).toHaveAttribute('type', 'password');
    expect(key).toHaveAttribute('autocomplete', 'new-password');
    expect(field('超时（毫秒）', group('Video Vision'))).toHaveValue('');
    type(key, KEY);
    type(field('超时（毫秒）', group('Research')), ' 90000');
    type(field('模式', group('Video Vision')), 'REMOTE');
    fireEvent.click(screen.getByText('保存运行时配置'));
    expect(key).toBeDisabled();
    // A second click during the save, on the label the button bears meanwhile. That just one write
    // is listed below shows that it sent nothing.
    await press('保存中...');

    const shared = { moonshotApiKey: KEY, dashscopeApiKeyMasked: 'sk-****7c2e' };
    // More than the edits goes back: the mask of the other key is in the body, and the timeout
    // shown as empty is sent as 0. The edited timeout keeps its leading space, since the form does
    // not tidy what was typed.
    expect(writes()).toMatchObject([
      ['/admin/ai/runtime-config', { shared, research: { timeoutMs: ' 90000' }, videoVision: { timeoutMs: 0 } }],
    ]);
    // The key typed above ends in 4242, and these four characters are all that the new label shows
    // of it.
    expect(field('Moonshot 共享 Key（当前 sk-****4242）')).toHaveValue('');
    expect(screen.queryByText('LOCAL_ONLY')).toBeNull();
    // The markup covers attributes as well as text, but not the current value of an input, which
    // is checked separately above.
    expect(JSON.stringify([localStorage, sessionStorage, document.body.innerHTML])).not.toContain(KEY);
  });

  test('edits outlast a refused save, a project action and a failed refresh, but not a refresh', async () => {
    const { api, alert } = await atHeadquarters();
    await open();
    type(field('Moonshot 共享 Key'), KEY);
    api.faults.add({ path: '/admin/ai/runtime-config', fail: REFUSED });
    await press('保存运行时配置');
    expect(alert.mock.calls).toEqual([['保存 AI runtime 配置失败']]);
    // A project action reads the overview again too, and that must not reset the form.
    await press('刷新项目');
    // Fails a single read, so that the next press of the same button succeeds and shows the
    // difference: only a refresh that worked drops the edits.
    api.faults.add({ path: '/admin/ai/overview', once: true, fail: REFUSED });
    await press('刷新中枢');
    expect(screen.getByText(/AI 中枢总览未能刷新/)).toBeVisible();
    expect(field('Moonshot 共享 Key')).toHaveValue(KEY);

    await press('刷新中枢');
    expect(field('Moonshot 共享 Key')).toHaveValue('');
  });

  test('a save keeps what a colleague has saved meanwhile, and asks where both have changed the same', async () => {
    const { api, confirm, alert, writes } = await atHeadquarters();
    const colleague = await signedInTo(api, 'headquarters');
    await open();
    type(field('Bucket'), 'mine');
    type(field('Moonshot 共享 Key'), KEY);
    const theirs = { shared: { moonshotApiKey: 'sk-of-the-colleague-1111' }, research: { model: 'theirs' } };
    // The key is now changed on both sides, the model only by the colleague and the bucket only
    // here. The key alone has to be asked about.
    await colleague('/admin/ai/runtime-config', theirs);

    confirm.mockReturnValueOnce(false);
    await press('保存运行时配置');
    // The question shows the stored key by its mask and the typed one merely as a new key, so
    // neither is spelled out in the dialog.
    expect(confirm.mock.calls).toEqual([[expect.stringMatching(/Key：现为“sk-\*{4}1111”，填写的是“新的 Key”\n仍按/)]]);
    expect(alert.mock.calls).toEqual([[expect.stringContaining('没有提交，填写的内容仍在')]]);
    await press('保存运行时配置');
    // The model was never typed here. As a save sends the configuration whole, the body has to
    // carry the colleague's value, or it would put the older one back.
    expect(writes()).toMatchObject([
      ['/admin/ai/runtime-config', { research: { model: 'theirs' }, travelImage: { bucket: 'mine' } }],
    ]);
  });

  test('what was not read shows no figures, cannot be edited and is not called ready', async () => {
    const { api, answerWith } = await atHeadquarters();
    answerWith('/admin/ai/overview', () => ({ summary: {} }));
    // The first read fails by this fault; the second gets the answer set above, which has a
    // summary but no runtime configuration.
    api.faults.add({ path: '/admin/ai/overview', once: true, fail: { status: 503 } });
    await open();
    expect(screen.queryByText('AI 项目总数')).toBeNull();
    // The projects are read separately, so they stay usable while the overview is not there.
    expect(openProject()).toBe('住进染坊，等风变蓝');

    await press('重新读取');
    expect(field('Bucket')).toBeDisabled();
    expect(screen.getByText('保存运行时配置')).toBeDisabled();
    expect(screen.getAllByText('UNKNOWN')).toHaveLength(4);
    expect(screen.getByText('BLOCKED')).toBeVisible();
    expect(screen.queryByText('外部依赖条件已齐备。')).toBeNull();
  });
});

describe('the projects', () => {
  test('the filter loads only when asked, and the selection stays as long as its project is listed', async () => {
    const { requests } = await atHeadquarters();
    await open();
    type(field('领域'), 'COMMERCE');
    // Only a filtered list has a query string here, so none means that changing the field sent
    // nothing.
    expect(requests.filter((request) => request.includes('?'))).toEqual([]);
    await press('筛选项目');
    expect(requests).toContain(`GET /api${PROJECTS}?domainType=COMMERCE`);
    // The travel project is not in the filtered list, so the selection had to move to one that is.
    expect(openProject()).toBe('雷山手打银饰');

    type(field('领域'), '');
    await press('筛选项目');
    // Both projects are listed again, and the selection does not jump back to the one that was
    // open first.
    expect(openProject()).toBe('雷山手打银饰');

    type(field('搜索 AI 项目'), '没有');
    await press('筛选项目');
    expect(screen.getByText('当前没有符合条件的 AI 项目')).toBeVisible();
    expect(screen.getByText('请选择左侧 AI 项目查看详情')).toBeVisible();
  });

  test('nothing of the project before stays beside a selection that could not be read', async () => {
    const { api } = await atHeadquarters();
    await open();
    api.faults.add({ path: `${PROJECTS}/*`, once: true, fail: { status: 503 } });
    await press('雷山手打银饰');
    // This button belongs to the project that was open before. Had it stayed, a verdict could go
    // to a project other than the one just selected.
    expect(screen.queryByText('记录通过')).toBeNull();
    await press('重新读取');
    expect(openProject()).toBe('雷山手打银饰');
  });

  // The columns are the button, the answer to the prompt, the end of the path and the body. An
  // empty answer still counts as one: the rejection goes out with an empty note and the territory
  // level becomes CITY, while ' province ' is trimmed and put in capitals. The rows with null are
  // sent all the same, so those actions do not depend on an answer.
  test.each([
    ['刷新项目', null, 'refresh', undefined],
    ['记录驳回', '', 'review', { reviewStatus: 'REJECTED', decisionNote: '', selectedPackKeys: ['copySlotPack'] }],
    ['固化地域矩阵', ' province ', 'matrix-promote', { matrixAxis: 'TERRITORY', matrixLevel: 'PROVINCE' }],
    ['固化地域矩阵', '', 'matrix-promote', { matrixAxis: 'TERRITORY', matrixLevel: 'CITY' }],
    ['固化民族矩阵', null, 'matrix-promote', { matrixAxis: 'ETHNIC' }],
  ])('%s, answered %j, is sent once and locks the project', async (button, answer, path, body) => {
    const { prompt, alert, writes } = await atHeadquarters();
    await open();
    prompt.mockReturnValue(answer);
    fireEvent.click(screen.getByText(button));
    // The lock covers the whole project, including the buttons that belong to other actions.
    for (const other of ['记录通过', '平台补知识', '取消定版']) expect(screen.getByText(other)).toBeDisabled();
    // Clicks the locked button once more; the single write below shows that this had no effect.
    await press(button);
    expect(writes()).toEqual([[`${TRAVEL}/${path}`, body]]);
    expect(alert).not.toHaveBeenCalled();
  });

  test('a cancelled question sends nothing, and a refusal is told', async () => {
    const { api, prompt, alert, writes } = await atHeadquarters();
    await open();
    // One null for each of the two questions that follow. Null is a cancelled prompt, unlike an
    // empty text.
    prompt.mockReturnValueOnce(null).mockReturnValueOnce(null);
    await press('记录通过');
    await press('固化地域矩阵');
    expect(writes()).toEqual([]);
    api.faults.add({ path: `${TRAVEL}/review`, fail: REFUSED });
    await press('记录通过');
    expect(alert.mock.calls).toEqual([['记录 AI 审校失败']]);
  });

  test('a verdict that never arrived is told, also when a colleague has recorded another meanwhile', async () => {
    const { api, alert, writes } = await atHeadquarters();
    await open();
    const colleague = await signedInTo(api, 'headquarters');
    // Holds back the failing answer until the colleague's verdict is in.
    const recorded = Promise.withResolvers<void>();
    api.faults.add({ path: `${TRAVEL}/review`, once: true, delay: recorded.promise, fail: { status: 502 } });
    fireEvent.click(screen.getByText('记录通过'));
    // The order matters: the own request has to be on its way before the colleague writes. The
    // project then shows a new verdict that is not the one sent, and it must not be taken as proof
    // that the request arrived.
    await waitFor(() => expect(writes()).toHaveLength(1));
    await colleague(`${TRAVEL}/review`, { reviewStatus: 'REJECTED', decisionNote: '重写', selectedPackKeys: [] });
    recorded.resolve();
    await waitFor(() => expect(alert).toHaveBeenCalledWith(expect.stringMatching(/没有收到「.+」的处理结果/)));
  });

  test('packs are chosen one at a time, and one always stays', async () => {
    const { alert, writes } = await atHeadquarters();
    await open();
    // No card is named, because just one pack is chosen at first and so only one button has this
    // text.
    await press('取消定版');
    expect(alert.mock.calls).toEqual([['请至少保留 1 个资产包作为当前定版候选']]);
    await press('设为定版', card('knowledgePack'));
    await press('取消定版', card('copySlotPack'));
    // Each write carries the complete new choice and not the change: adding gives both keys, and
    // removing copySlotPack then leaves knowledgePack.
    expect(writes().map(([, body]) => body.selectedPackKeys)).toEqual([
      ['copySlotPack', 'knowledgePack'],
      ['knowledgePack'],
    ]);
  });

  test('a knowledge patch is held back, with all that was typed, until its citations are a list', async () => {
    const { writes } = await atHeadquarters();
    await open();
    await press('平台补知识');
    type(field(/补知识后的摘要/), '  ');
    // Slash, both kinds of comma and the line break all separate names. The gaps between and after
    // them yield no empty names, so three places remain.
    type(field(/待解析地点/), ' 龙泉寺后山 /，北登水井\n海舌,');
    // The first text does not parse; the second does, but is an object and no list. Both get the
    // same message.
    for (const citations of ['[', '{"title":"村志"}']) {
      type(field(/补充引文/), citations);
      await press('提交');
      expect(screen.getByRole('alert')).toHaveTextContent('引文 JSON 解析失败，请检查格式');
    }
    type(field(/补充引文/), '["村志"]');
    await press('提交');
    const resolvedLocations = ['龙泉寺后山', '北登水井', '海舌'];
    // The one write comes from the last submit, so the two held back sent nothing. The summary of
    // mere spaces arrives as null, which is how a text left blank is sent.
    expect(writes()).toEqual([
      [
        `${TRAVEL}/knowledge-patch`,
        { summaryOverride: null, note: null, resolvedLocations, manualCitations: ['村志'] },
      ],
    ]);
    expect(screen.getByText('检索 HQ_CONFIRMED')).toBeVisible();
  });

  test('the travel copy is any JSON for the server to judge', async () => {
    const { writes } = await atHeadquarters();
    await open();
    await press('定版 Travel 文案');
    type(field(/定版备注/), ' ');
    // The brace is no JSON and is stopped in the dialog. The word null is valid JSON, so it is
    // sent, and the refusal comes back as the answer.
    for (const [slots, told] of [
      ['{', 'JSON 解析失败，请检查格式'],
      ['null', '文案槽位必须是 JSON 对象'],
    ] as const) {
      type(field(/文案槽位 JSON/), slots);
      await press('提交');
      expect(screen.getByRole('alert')).toHaveTextContent(told);
    }
    expect(writes()).toEqual([[`${TRAVEL}/copy-slots`, { hqCopySlots: null, decisionNote: null }]]);
  });

  test("the travel copy is finalised with a colleague's slots in it", async () => {
    const { api, writes } = await atHeadquarters();
    await open();
    await press('定版 Travel 文案');
    // Read before the colleague writes, so the text typed later still has the old heroTitle, as it
    // would in a dialog left open.
    const slots = JSON.parse((field(/文案槽位 JSON/) as HTMLTextAreaElement).value);
    const colleague = await signedInTo(api, 'headquarters');
    await colleague(`${TRAVEL}/copy-slots`, { hqCopySlots: { ...slots, heroTitle: '同事的标题' } });

    type(field(/文案槽位 JSON/), JSON.stringify({ ...slots, heroIntro: '我的引子' }));
    await press('提交');
    // The first submit finds the newer slots and sends nothing, which gives the operator a chance
    // to look at the merged text. The second one sends it.
    expect(screen.getByRole('alert')).toHaveTextContent(/刚刚有了变化，这次操作没有提交/);
    await press('提交');
    expect(writes()).toMatchObject([
      [`${TRAVEL}/copy-slots`, { hqCopySlots: { heroTitle: '同事的标题', heroIntro: '我的引子' } }],
    ]);
  });

  test('slots that only the publish adapter has cannot be edited; an id is one path segment', async () => {
    const { answerWith, alert, writes } = await atHeadquarters();
    // The slash in the id would split the path in two if it were not encoded, so the answer for
    // the project is set at a%2Fb. With no ethnic anchor in the record, the button for the ethnic
    // matrix is absent too.
    const project = { id: 'a/b', domainType: 'TRAVEL', publishAdapter: { slots: { route: { heroTitle: '蓝' } } } };
    answerWith(PROJECTS, () => [project]);
    answerWith(`${PROJECTS}/a%2Fb`, () => ({ project }));
    await open();
    await press('定版 Travel 文案');
    expect(alert.mock.calls).toEqual([['当前 Travel 项目还没有可编辑的固定文案槽位']]);
    expect(screen.queryByText('固化民族矩阵')).toBeNull();
    await press('刷新项目');
    expect(writes()).toEqual([[`${PROJECTS}/a%2Fb/refresh`, undefined]]);
  });
});
