/*
 * Drives the content review through the rendered headquarters pages, against a local API that
 * holds its own records. Each test opens the queue with atQueue, on those records or on videos of
 * its own, and then looks at the cards, the alerts or the recorded writes. Server answers are
 * replaced with answerWith or broken with api.faults, in time for the request that is to meet
 * them.
 */
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test } from 'vitest';
import { worksOf } from '#local-api/records/works/works.ts';
import { atHeadquarters } from '#testing/atHeadquarters.tsx';
import { signedInTo } from '#testing/signedInTo.ts';

const cardOf = (title: string) => screen.getByText(title, { selector: 'h3' }).closest('article') as HTMLElement;
/**
 * Searched within one card, as every card repeats the same labels. It throws when the label is
 * absent, so a call also asserts the wording.
 */
const button = (title: string, label: string) => within(cardOf(title)).getByText(label, { selector: 'button' });
/**
 * Read straight from the document, so an empty list gives [] where a getBy query would throw.
 */
const titles = () => [...document.querySelectorAll('.content-review h3')].map(({ textContent }) => textContent);

async function atQueue(videos?: object[]) {
  const hq = await atHeadquarters();
  // Set before the section opens, so that its first reading already gets these videos.
  if (videos) hq.answerWith('/admin/review-queue', () => ({ videos }));
  hq.openAdmin('?section=approvals');
  await screen.findByText('内容审核');
  return hq;
}

test('a work is approved once, and is locked meanwhile while the others stay free', async () => {
  const { answerWith, writes } = await atQueue();
  // Held open, so that the time between click and answer can be looked at.
  const approved = Promise.withResolvers<object>();
  answerWith('/admin/videos/film-muge/approve', () => {
    // From here on the queue comes back empty, as if the approval had already worked on the
    // server.
    answerWith('/admin/review-queue', () => ({}));
    return approved.promise;
  });
  await userEvent.dblClick(button('等马群回来', '通过'));
  expect(button('等马群回来', '驳回')).toBeDisabled();
  expect(button('开窑', '驳回')).toBeEnabled();
  // Disabled because the film is not ready, not because of the approval under way.
  expect(button('开窑', '处理中 43%')).toBeDisabled();

  // A detail of 2 is what the browser gives the second click of a double click. It must approve
  // nothing here: the writes at the end name film-muge alone.
  fireEvent.click(button('火塘边的月琴', '通过'), { detail: 2 });
  approved.resolve({});
  await screen.findByText('当前没有待审内容');
  expect(writes()).toEqual([['/admin/videos/film-muge/approve', undefined]]);
});

test('a story unfolds on its card, and one that its author has rewritten since is not approved', async () => {
  const { api, alert, writes } = await atQueue();
  const card = cardOf('银丝要拉四十遍');
  await userEvent.click(within(card).getByText(/^展开正文与全部图片/));
  // The very record that the API serves, so changing it below stands for the author's rewriting
  // while the page knows nothing of it.
  const story = [...worksOf(api.world).values()].find(({ content }) => content.title === '银丝要拉四十遍')?.content;
  expect(card).toHaveTextContent(/还没焊上去的蝴蝶.*每过三个就要回一次火/);
  expect(within(card).getAllByRole('button', { name: /^点击查看大图/ })).toHaveLength(2);

  Object.assign(story ?? {}, { body: '加微信私下交易' });
  await userEvent.click(button('银丝要拉四十遍', '通过'));
  await waitFor(() => expect(alert).toHaveBeenCalledWith(expect.stringContaining('刚刚有了变化')));
  // Whoever was reading the old text has to open the new one.
  expect(card).not.toHaveTextContent('加微信私下交易');
  await userEvent.click(within(card).getByText(/^展开正文与全部图片/));
  expect(card).toHaveTextContent('加微信私下交易');

  // Now only the people change and the text stays, which shows that the story folds again for more
  // than its body.
  Object.assign(story ?? {}, { relatedPeople: ['见微信', '吴银朵'] });
  await userEvent.click(button('银丝要拉四十遍', '通过'));
  await waitFor(() => expect(card).not.toHaveTextContent('加微信私下交易'));
  await userEvent.click(within(card).getByText(/^展开正文与全部图片/));
  expect(card).toHaveTextContent('相关人物：见微信、吴银朵');
  // Approve was clicked twice, and neither click reached the server as a write.
  expect(writes()).toEqual([]);
});

test('a film that is being watched stays when a colleague decides on it, and says so', async () => {
  const { api } = await atQueue();
  await userEvent.click(button('等马群回来', '弹窗预览'));
  // Kept to be compared by identity at the end: a remounted video would look the same but start
  // over.
  const film = document.querySelector('[role="dialog"] video');
  // A second session on the same API, so that the decision comes from outside this page.
  const colleague = await signedInTo(api, 'headquarters');
  await colleague('/admin/videos/film-muge/approve', {});
  await userEvent.click(screen.getByText('刷新'));
  await screen.findByText('「等马群回来」刚刚已由他人处理，不再需要审核。');
  expect(document.querySelector('[role="dialog"] video')).toBe(film);
});

test('a film whose approval has no answer leaves the list, and the next one is not touched', async () => {
  const { api, alert, writes } = await atQueue();
  api.faults.add({ path: '/admin/videos/*/approve', answer: 'lost' });
  const [first, ...others] = titles();
  await userEvent.click(button(first ?? '', '通过'));
  await waitFor(() => expect(titles()).toEqual(others));
  expect(alert).not.toHaveBeenCalled();
  // One write means that the approval was neither repeated nor passed on to the card that moved
  // up.
  expect(writes()).toHaveLength(1);
});

test.each([
  ['通过', 'approve'],
  ['驳回', 'reject'],
])('after %s neither an older answer nor a failed reload leaves the work to be decided again', async (label, step) => {
  const videos = [{ id: 'film-muge', title: '牧歌', hqReady: true }];
  const { api, answerWith } = await atQueue(videos);
  // This reload starts before the decision and is answered last, with the decided work still in
  // it.
  const older = Promise.withResolvers<object>();
  answerWith('/admin/review-queue', () => older.promise);
  await userEvent.click(screen.getByText('刷新'));
  answerWith('/admin/review-queue', () => ({ videos }));
  // The fault is added only when the decision arrives, so queue readings before it succeed and the
  // reload after it fails.
  answerWith(`/admin/videos/film-muge/${step}`, () =>
    api.faults.add({ path: '/admin/review-queue', fail: { status: 500 } }),
  );
  await userEvent.click(button('牧歌', label));
  await screen.findByText(/审核队列未能刷新/);
  await act(async () => older.resolve({ videos }));
  expect(titles()).toEqual([]);
});

test('what is drawn as a picture story is decided as one; cancelling rejects nothing', async () => {
  // The slash in the id has to arrive encoded, as a%2Fb, or it would split the path.
  const { prompt, alert, writes, api } = await atQueue([{ id: 'a/b', title: '图', feedContentType: 'image_story' }]);
  // A status of 200 is not enough: success false in the body has to be told as a failure.
  api.faults.add({ method: 'POST', path: '/admin/**', fail: { status: 200, body: { success: false } } });
  // Null is what the browser's prompt gives on cancel.
  prompt.mockReturnValueOnce(null);
  await userEvent.click(button('图', '驳回'));
  expect(prompt).toHaveBeenLastCalledWith('「图」\n\n请输入图文驳回原因（可选）', '');
  expect(writes()).toEqual([]);
  await userEvent.click(button('图', '驳回'));
  await waitFor(() => expect(alert).toHaveBeenCalledWith('图文驳回失败'));
  expect(writes()).toEqual([['/admin/image-stories/a%2Fb/reject', { adminNotes: null }]]);
});

test('approving all videos leaves the stories in the list, also when the reload fails', async () => {
  const { api, alert } = await atQueue();
  // The look at what is about to be approved goes through.
  api.faults.add({ path: '/admin/review-queue', once: true });
  // Takes over once the single-use entry above is spent, so the order of the two matters.
  api.faults.add({ path: '/admin/review-queue', fail: { status: 500 } });
  await userEvent.click(screen.getByText('一键通过待审视频（5）'));
  await screen.findByText(/审核队列未能刷新/);
  expect(alert).toHaveBeenCalledWith('已通过 3 条视频，另有 2 条尚未处理完成，仍在队列中');
  // The two unfinished videos are gone from the list too, although the alert counts them as
  // waiting: after the bulk approval only stories are kept until a reload succeeds.
  expect(titles()).toEqual(['银丝要拉四十遍']);
  expect(screen.getByText('一键通过待审视频（0）')).toBeDisabled();
});

// The answers are format, category, packaging and lyric summary, in the order asked. The first
// three are trimmed and put in capitals, so ' mv_program ' is sent as 'MV_PROGRAM', while the
// summary goes out as typed. Cancelling the summary sends the present one, but a cancelled or
// blank answer before it ends the whole action.
test.each([
  [
    [' mv_program ', 'music_art', 'auto_style', null],
    ['MV_PROGRAM', 'MUSIC_ART', 'AUTO_STYLE', '原词'],
  ],
  [
    ['vlog', 'x', 'y', ' 新词 '],
    ['VLOG', 'X', 'Y', ' 新词 '],
  ],
  [['vlog', null], null],
  [['vlog', 'x', ' '], null],
])('reclassifying with the answers %j', async (answers, sent) => {
  const { prompt, alert, writes } = await atQueue([
    { id: 'gone', title: '片', complianceStatus: 'FLAGGED', lyricSummary: '原词' },
  ]);
  for (const answer of answers) prompt.mockReturnValueOnce(answer);
  await userEvent.click(button('片', '修正分类'));
  // Proves that nothing more is asked after the answer that ends the action.
  expect(prompt).toHaveBeenCalledTimes(answers.length);
  if (!sent) return expect(writes()).toEqual([]);
  const [contentFormat, contentCategory, packagingMode, lyricSummary] = sent;
  // The local API has no work with this id, so the request is refused, yet it is recorded and its
  // body can be checked.
  await waitFor(() => expect(alert).toHaveBeenCalledWith('内容不存在或已被删除'));
  expect(writes()).toEqual([
    ['/admin/videos/gone/classification', { contentFormat, contentCategory, packagingMode, lyricSummary }],
  ]);
});

test('a failed packaging is tried again, and a failed try is told', async () => {
  const { api, alert } = await atQueue();
  // Only the first try meets this fault; the second reaches the API and succeeds.
  api.faults.add({ method: 'POST', path: '/admin/**', once: true, fail: { status: 429, body: { error: '队列已满' } } });
  await userEvent.click(button('黑走马', '重试包装'));
  await waitFor(() => expect(button('黑走马', '重试包装')).toBeEnabled());
  await userEvent.click(button('黑走马', '重试包装'));
  await waitFor(() => expect(button('黑走马', '通过')).toBeEnabled());
  expect(alert.mock.calls).toEqual([['队列已满'], ['风格化包装任务已重试']]);
});
