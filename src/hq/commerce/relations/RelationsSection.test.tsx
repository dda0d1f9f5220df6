/*
 * Tests the relations section by opening it in the headquarters console against a local API. The
 * cases cover what a decision sends, what becomes of the relation, and how gaps and a failed read
 * are shown. The helper decide returns only when the row has left the page, so the checks after it
 * see the finished decision. Rows are found by their title, which therefore has to be unique on
 * the page.
 */
import { screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test } from 'vitest';
import { requirementsFor } from '#local-api/records/agreements/requirements.ts';
import { atHeadquarters } from '#testing/atHeadquarters.tsx';
import { signedInTo } from '#testing/signedInTo.ts';
// Loaded ahead, so that no test waits for it to be compiled.
import './RelationsSection.tsx';

const QUEUE = '/admin/agreement-requirements';

/**
 * Climbs from the title to the article around it, so that the buttons are looked up in this row
 * only.
 */
const rowOf = async (title: string) => (await screen.findByText(title)).closest('article') as HTMLElement;

/**
 * The double click is deliberate: the second click must not send a second decision.
 */
async function decide(title: string, label: string) {
  await userEvent.dblClick(within(await rowOf(title)).getByText(label));
  await waitFor(() => expect(screen.queryByText(title)).toBeNull());
}

test.each([
  ['审核并正式建立', '', { note: '' }, 'ACTIVE'],
  ['驳回并说明原因', ' 身份待核 ', { reason: '身份待核' }, 'HOST_REJECTED'],
])('"%s" goes out once, and the principal sees it', async (label, answer, body, status) => {
  const hq = await atHeadquarters();
  // Keeps the POST open for half a second, so the second click falls while the first is still
  // under way.
  hq.api.faults.add({ method: 'POST', path: '/admin/**', delay: 500 });
  hq.prompt.mockReturnValue(answer);
  hq.openCommerce('?section=relations');
  await decide('建立Quenlo—主理人协作关系', label);
  // A single body in the list proves a single write. The reason arrives trimmed, and an empty note
  // is sent as an empty string.
  expect(hq.writes().map(([, sent]) => sent)).toEqual([body]);
  expect(screen.getByText('1 项待处理')).toBeVisible();

  // Signs in on the same API, so the principal reads what headquarters has just written.
  const principal = await signedInTo(hq.api, 'principal');
  expect((await principal('/me/principal-collaborators')).data.relations).toContainEqual(
    expect.objectContaining({ status, targetUser: expect.objectContaining({ id: 'yu-ciqing' }) }),
  );
});

test.each([
  ['审核并正式解除', '确认正式解除这项协作关系？可填写审核备注。', ['TERMINATED', 'EFFECTIVE_AT_FIXED']],
  ['驳回并说明原因', '请填写驳回原因', ['EFFECTIVE', 'REJECTED']],
])('an ending answered with "%s" decides on its relation', async (label, question, statuses) => {
  const hq = await atHeadquarters();
  hq.openCommerce('?section=relations');
  await decide('解除Quenlo—主理人协作关系', label);
  expect(hq.prompt.mock.calls[0]?.[0]).toBe(question);
  expect(requirementsFor(hq.api.world, { id: 'fu-jinmei' }).map(({ status }) => status)).toEqual(statuses);
});

test('only an ending has a reason, and what is missing says so', async () => {
  const hq = await atHeadquarters();
  const items = [
    { id: 'a', metadata: { businessSnapshot: { reason: '无关' } } },
    { id: 'b', agreementCode: 'A12_RELATION_TERMINATION' },
  ];
  hq.answerWith(QUEUE, () => ({ items }));
  hq.openCommerce('?section=relations');
  // In the pattern the button's text follows the date directly, which proves that no line with the
  // reason 无关 stands between them.
  expect(await rowOf('建立Quenlo—主理人协作关系')).toHaveTextContent(
    /Quenlo：未显示姓名的Quenlo.*双方确认完成：--审核并/,
  );
  expect(await rowOf('解除Quenlo—主理人协作关系')).toHaveTextContent('解除原因：未填写解除原因');
});

test('a queue that could not be read is not an empty one', async () => {
  const hq = await atHeadquarters();
  hq.api.faults.add({ path: QUEUE, fail: { status: 500 } });
  hq.openCommerce('?section=relations');
  await screen.findByText(/^协作关系审核未能读取/);
  // Checked only after the failure text has appeared, since before that the absence would prove
  // nothing.
  expect(document.body).not.toHaveTextContent(/当前没有等待|0 项待处理/);
});
