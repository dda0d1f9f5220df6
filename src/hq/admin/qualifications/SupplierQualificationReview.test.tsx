/*
 * Drives the supplier qualification section through the headquarters page against a local API,
 * whose world can be changed and whose answers can be made to fail, wait or get lost. Most tests
 * open one supplier's report, act through the visible buttons, and then check both the screen and
 * what the API holds or was sent. They cover batch and single decisions, notes and drafts that
 * outlive a change of section, records that changed meanwhile, and the opening of protected
 * documents.
 */
import { render, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { qualificationsFor } from '#local-api/records/suppliers/qualifications.ts';
import { button, press } from '#testing/applicants.tsx';
import { atHeadquarters } from '#testing/atHeadquarters.tsx';
import { ProtectedArtifactLink } from './ProtectedArtifactLink.tsx';

/**
 * Its seeded records include five that wait for review, which the batch tests count on.
 */
const SUPPLIER = 'user-supplier-reviewed';

/**
 * The q parameter has the supplier's report found and expanded. The batch panel appears just in an
 * expanded report that is pending, so waiting for its heading also waits for the queue to be read.
 */
async function openReport() {
  const headquarters = await atHeadquarters();
  headquarters.openAdmin(`?section=supplier-qualifications&q=${SUPPLIER}`);
  await screen.findByText('批量处理本次待审证照');
  return headquarters;
}

// The failure comes with HTTP status 200 and success false, so the status code alone would not
// reveal it. The tab must then show "--", since 0 would claim that nothing waits. The fault holds
// for one request, which lets the second reading succeed.
test('reports that could not be read are neither none nor 0', async () => {
  const { api, openAdmin } = await atHeadquarters();
  api.faults.add({
    path: '/admin/v2/qualifications/review-queue',
    once: true,
    fail: { status: 200, body: { success: false } },
  });
  openAdmin('?section=supplier-qualifications');
  await screen.findByText(/读取供应商资质报告失败/);
  expect(button('待审核 --')).toBeVisible();
  await press('重新读取');
  await screen.findByText('景德镇三宝青白陶瓷有限公司');
  await press('民宿');
  expect(screen.queryByText('景德镇三宝青白陶瓷有限公司')).toBeNull();
});

// Five records are sent and one is refused. The four saved ones must leave the dialog, so that the
// second confirmation sends just the one that is left.
test('a batch that fails in part says so in its dialog, and sends only the rest again', async () => {
  const { api, requests } = await openReport();
  const refusal = { status: 200, body: { success: false, message: '这份证照正被他人审核' } };
  api.faults.add({ path: '/admin/v2/qualifications/*/review', once: true, fail: refusal });
  await press('全部通过');
  await press('保存结论');
  const dialog = screen.getByRole('dialog');
  expect(await within(dialog).findByRole('alert')).toHaveTextContent('这份证照正被他人审核');
  // The reloaded report offers its own decision buttons for the refused record alone.
  await waitFor(() => expect(screen.getAllByText('审核此证照')).toHaveLength(1));
  expect(dialog).toHaveTextContent('（1 项）');

  await userEvent.click(await screen.findByText('保存结论'));
  await screen.findByText('批量审核结论已保存，共处理 5 项待审证照');
  // Five first attempts and one repeat make 6; sending the whole batch again would make 10.
  expect(requests.filter((request) => request.endsWith('/review'))).toHaveLength(6);
  // The supplier has left the pending tab by now, and the view goes with it to the approved one.
  await waitFor(() => expect(button(/^已通过供应商/)).toHaveAttribute('aria-pressed', 'true'));
});

// The API stores the decision but its answer doesn't arrive. The record must still count among the
// 5, and the dialog must close instead of asking for a repeat.
test('a record that was saved though its answer was lost counts as saved', async () => {
  const { api } = await openReport();
  api.faults.add({ path: '/admin/v2/qualifications/*/review', once: true, answer: 'lost' });
  await press('全部通过');
  await press('保存结论');
  await screen.findByText('批量审核结论已保存，共处理 5 项待审证照');
  expect(screen.queryByRole('dialog')).toBeNull();
});

test('a reason whose saving fails after its section was left is there again', async () => {
  const { api } = await openReport();
  // Holds the refusal back until the section has been left, so the failure arrives when the dialog
  // is no longer on screen.
  const answer = Promise.withResolvers<void>();
  const fail = { status: 200, body: { success: false } };
  api.faults.add({ path: '/admin/v2/qualifications/*/review', once: true, delay: answer.promise, fail });
  // Looks the article up at each call, because the one found first is gone after the change of
  // section.
  const reject = () =>
    userEvent.click(within(screen.getByRole('article', { name: '食品生产许可证' })).getByText('驳回'));
  await reject();
  await userEvent.clear(screen.getByLabelText('审核说明'));
  await userEvent.paste('缺少副本');
  await press('保存结论');
  await press(/^审核队列/);
  answer.resolve();
  await press('供应商资质');
  // The section is entered without the q parameter this time, so the supplier has to be searched
  // for and its report expanded by hand.
  await userEvent.type(await screen.findByLabelText('搜索供应商'), SUPPLIER);
  await userEvent.click(await screen.findByText('查看资质报告'));
  await reject();
  expect(screen.getByLabelText('审核说明')).toHaveValue('缺少副本');
});

test('one record is decided with a note, and no other', async () => {
  const { api } = await openReport();
  await userEvent.click(within(screen.getByRole('article', { name: '食品生产许可证' })).getByText('补充材料'));
  await userEvent.clear(screen.getByLabelText('审核说明'));
  // An empty note blocks saving. Clearing the field also leaves the focus in it, which is where
  // the paste below goes.
  expect(button('保存结论')).toBeDisabled();
  await userEvent.paste('缺少副本');
  await press('保存结论');
  await screen.findByText('审核说明：缺少副本');
  // Matching against an array also fixes its length, so a second record with this status would
  // fail the test.
  expect(qualificationsFor(api.world, SUPPLIER).filter(({ status }) => status === 'CHANGES_REQUIRED')).toMatchObject([
    { qualificationType: 'FOOD_PRODUCTION_LICENSE' },
  ]);
});

test.each([
  [
    'papers were exchanged',
    { documentUrls: ['/api/uploads/papers/other.svg'] },
    /刚刚有了变化.*关闭此窗口后即可核对。$/,
  ],
  ['status has changed', { status: 'APPROVED' }, /^所选证照已不在待审状态，请关闭后核对最新结论。$/],
] as const)('a record whose %s is looked at again before it is decided', async (_, change, told) => {
  const { api, requests } = await openReport();
  await userEvent.click(within(screen.getByRole('article', { name: '食品生产许可证' })).getByText('通过'));
  // Changes the records at the API while the dialog still shows what was read earlier. Saving has
  // to notice this, explain it, and send no review at all.
  for (const record of qualificationsFor(api.world, SUPPLIER)) Object.assign(record, change);
  await press('保存结论');
  await screen.findByText(told);
  expect(button('保存结论')).toBeDisabled();
  expect(requests.filter((request) => request.endsWith('/review'))).toEqual([]);
});

test('a document of an older record is filed once under another type, and the form outlasts a failure', async () => {
  const { api } = await openReport();
  const older = screen.getByText('卫生许可证.jpg').closest('article') as HTMLElement;
  await userEvent.click(within(older).getByText('纠正历史材料归类'));
  // The second press meets a form that is already open for this record; the focus must still land
  // in its first field.
  await userEvent.click(within(older).getByText('纠正历史材料归类'));
  expect(screen.getByLabelText('新的资质类型')).toHaveFocus();
  await userEvent.selectOptions(screen.getByLabelText('新的资质类型'), 'PUBLIC_PLACE_HYGIENE_LICENSE');
  await userEvent.type(screen.getByLabelText('纠正原因'), '混装');
  const submit = screen.getByText('生成新的待审核资质');
  // A type and a reason don't suffice: at least one document has to be chosen.
  expect(submit).toBeDisabled();
  await userEvent.click(screen.getByLabelText('选择 卫生许可证.jpg'));

  // The first attempt fails with 503, and the second press works from the same form without
  // filling anything in again.
  api.faults.add({ path: '/admin/v2/qualifications/*/material-classification', once: true, fail: { status: 503 } });
  await userEvent.click(submit);
  await screen.findByText(/^服务暂时不可用 没有收到「.+」的处理结果/);
  api.faults.clear();
  // Now the filing is carried out but the answer is lost, so success has to be recognised by the
  // new record in the queue.
  api.faults.add({ path: '/admin/v2/qualifications/*/material-classification', answer: 'lost' });
  await userEvent.click(submit);
  await screen.findByText(/^已生成新的待审核资质/);
  expect(qualificationsFor(api.world, SUPPLIER)[0]).toMatchObject({
    qualificationType: 'PUBLIC_PLACE_HYGIENE_LICENSE',
    status: 'PENDING_REVIEW',
    documentUrls: ['/api/uploads/papers/PUBLIC_PLACE_HYGIENE_LICENSE.svg'],
  });
});

test('a classification waits while another record has one, and is open again after another section', async () => {
  await openReport();
  const buttons = () => screen.getAllByText('纠正历史材料归类', { selector: 'button' });
  // Queries the buttons anew for each press, since opening a form renders the page again.
  const classify = (index: number) => userEvent.click(buttons()[index] as HTMLElement);
  await classify(0);
  await userEvent.type(screen.getByLabelText('纠正原因'), '混装');
  // The second record starts with an empty reason, while the text typed for the first is kept
  // aside and comes back with it.
  await classify(1);
  expect(screen.getByLabelText('纠正原因')).toHaveValue('');
  await classify(0);
  await press(/^审核队列/);
  await press('供应商资质');
  expect(await screen.findByLabelText('纠正原因')).toHaveValue('混装');
});

test('a document opens only at a web address; any other leaves no window behind', async () => {
  const { answerWith } = await atHeadquarters();
  // Stands in for the window that window.open returns, so that closing it, redirecting it and
  // cutting its opener can be observed.
  const opened = { opener: window, location: { replace: vi.fn() }, close: vi.fn() };
  vi.spyOn(window, 'open').mockReturnValue(opened as unknown as Window);
  render(<ProtectedArtifactLink url="/stored">原件</ProtectedArtifactLink>);

  answerWith('/protected-artifacts/access', () => ({ url: 'javascript:alert(1)' }));
  await press('原件');
  expect(await screen.findByRole('alert')).toHaveTextContent('原件访问地址无效');
  expect(opened.close).toHaveBeenCalledOnce();

  answerWith('/protected-artifacts/access', () => ({ url: '/view/7' }));
  await press('原件');
  // Comparing the full list of calls also proves that the javascript: address from the first
  // attempt was not passed to the window. The relative "/view/7" is completed with the page's own
  // origin.
  await waitFor(() => expect(opened.location.replace.mock.calls).toEqual([[`${window.location.origin}/view/7`]]));
  expect(opened.opener).toBeNull();
});
