/*
 * Tests the qualifications tab through the workspace page against a local API, and two of its
 * helpers directly. The page tests start from onTheTab, which empties the stored papers and leaves
 * a single agreement requirement. They then act by label, as a supplier would, and check both the
 * screen and the API's records. Faults added to the API stand for refusals, lost answers and slow
 * ones.
 */
import { cleanup, screen, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import { addRequirement, requirementsOf } from '#local-api/records/agreements/requirements.ts';
import { qualificationsOf } from '#local-api/records/suppliers/qualifications.ts';
import { controlsIn, inWorkspace } from '#testing/inWorkspace.tsx';
import { checkQualificationFiles } from './checkQualificationFiles.ts';
import { loadSupplierQualifications, qualificationProgress } from './supplierQualification.ts';

const { button, field, pick, press, tick, told, type } = controlsIn();

/**
 * The extra byte puts a file just past a whole number of mebibytes: 5 gives 5,242,881 bytes, the
 * least that breaks a 5MB limit. The default is a file of one byte.
 */
const fileOf = (name: string, type = 'image/png', megabytes = 0) =>
  new File([new Uint8Array(megabytes * 1024 * 1024 + 1)], name, { type });

// Each row lets one rule speak. Seven text files break two rules, and the count is named first.
// The 6MB a.PDF has no type and passes by its ending under the PDF limit, so the blame falls on
// the text file. Six images of just over 4MB keep within the count and the limit for one image,
// but come to more than 24MB.
test.each([
  ['每项资质最多上传 6 个文件', Array(7).fill(fileOf('a.txt', 'text/plain'))],
  ['a.txt：仅支持图片或 PDF', [fileOf('a.PDF', '', 6), fileOf('a.txt', 'text/plain')]],
  ['a.heic：图片不能超过 5MB', [fileOf('a.heic', 'image/heic', 5)]],
  ['同一项资质的全部文件合计不能超过 20MB', Array(6).fill(fileOf('a.png', 'image/png', 4))],
])('documents are refused with %s', (message, files) =>
  expect(checkQualificationFiles(files)).rejects.toThrow(message),
);

// A rejected paper is passed over in favour of the one before it, so an older approval still
// counts. An expired one is not passed over and hides the approval behind it, while a new draft
// counts even though the older paper has expired.
test.each([
  [0, ['REJECTED']],
  [1, ['REJECTED', 'APPROVED']],
  [0, ['REJECTED', 'EXPIRED', 'APPROVED']],
  [1, ['DRAFT', 'EXPIRED']],
])('%i licences are on file, the latest first, of %j', (completed, statuses) => {
  const licence = { id: '', categoryCode: '', qualificationType: 'BUSINESS_LICENSE', holderName: '', reviewNote: '' };
  const papers = statuses.map((status) => ({ ...licence, status }));
  expect(qualificationProgress(papers, 'PERFORMANCE_LIVE')).toEqual({ completed, total: 2 });
});

/**
 * The records are prepared before the page opens, so that its first read finds them. The
 * requirement is for live events, which is why the tab shows nothing to sign until that category
 * is chosen.
 */
async function onTheTab() {
  const workspace = await inWorkspace();
  const { world } = workspace.api;
  qualificationsOf(world).clear();
  requirementsOf(world).length = 0;
  const agreementCode = 'A09_3_LIVE_EVENT_OPERATION';
  const { id } = addRequirement(world, {
    agreementCode,
    contextType: 'SUPPLIER_OPERATION_CATEGORY',
    subjectId: 'user-supplier',
  });
  await workspace.open();
  press('资质与账户');
  // Reads the records anew at each call. The objects are the API's own, so a test can play the
  // platform by changing them.
  return { ...workspace, requirementId: id, stored: () => [...qualificationsOf(world).values()] };
}

test('a licence of several pages is saved as one, survives a look at another page and a refusal, and is handed in', async () => {
  const { open, refuseNext, stored, requirementId } = await onTheTab();
  expect(screen.getByText('尚未触发')).toBeVisible();
  press('线下演出');
  expect(screen.getByText('查看并签署')).toHaveAttribute(
    'href',
    expect.stringContaining(`focusRequirement=${requirementId}`),
  );
  expect(screen.getByText('必需项已有材料 0/2')).toBeVisible();

  press('营业性演出许可证');
  type('证照主体名称', '苍山');
  pick('许可或合规材料', fileOf('正面.png'), fileOf('反面.png'));
  await screen.findByText('正面.png、反面.png');
  // Two files need the confirmation that they are one credential; the tick below supplies it.
  expect(button('保存材料草稿')).toBeDisabled();
  tick(/同一证照的正反面/);
  // Choosing the type and category already shown must not reset the form. Unmounting and opening
  // the page again must bring back both the choice and what was typed.
  press('营业性演出许可证');
  press('线下演出');
  cleanup();
  await open();
  expect(screen.getByText('当前上传：营业性演出许可证')).toBeVisible();
  // Makes the date field report a half-typed date by shadowing its validity. It is configurable so
  // that it can be deleted again, which uncovers the real one.
  Object.defineProperty(field('有效期至（如有）'), 'validity', { value: { badInput: true }, configurable: true });
  press('保存材料草稿');
  expect(await screen.findByRole('alert')).toHaveTextContent('“有效期至（如有）”不完整或不存在');
  Reflect.deleteProperty(field('有效期至（如有）'), 'validity');
  // The form has to survive the refusal: the next press saves it without anything being typed
  // again.
  refuseNext('POST', '编号重复');
  press('保存材料草稿');
  expect(await screen.findByRole('alert')).toHaveTextContent('编号重复');

  press('保存材料草稿');
  await told('经营许可／合规材料草稿已保存');
  expect(screen.getByText('必需项已有材料 1/2')).toBeVisible();
  // After a save the tab goes back to the category's first choice with an empty form.
  expect(screen.getByText('当前上传：营业执照')).toBeVisible();
  expect(field('证照主体名称')).toHaveValue('');
  press('提交审核');
  await screen.findByText('同组任选一项 · 待审核');
  expect(stored()).toMatchObject([{ holderName: '苍山', issuedAt: null, documentNames: ['正面.png', '反面.png'] }]);

  Object.assign(stored()[0] ?? {}, { status: 'CHANGES_REQUIRED', reviewNote: '反面看不清' });
  press('刷新');
  await screen.findByText('审核意见：反面看不清');

  // The status stays approved, but the expiry date has passed, and the page must show the paper as
  // expired.
  Object.assign(stored()[0] ?? {}, { status: 'APPROVED', expiresAt: '2020-01-01' });
  press('刷新');
  await screen.findByText('同组任选一项 · 已到期');
});

// Both saves have the same holder and type. After the failure, the licence stored under the first
// category must not be mistaken for the second one, or the supplier would be told of a success and
// lose the form.
test('a failed save is not taken for that of the same licence in another category', async () => {
  const { api, stored } = await onTheTab();
  async function save() {
    type('证照主体名称', '苍山');
    pick('许可或合规材料', fileOf('执照.png'));
    await screen.findByText('执照.png');
    press('保存材料草稿');
  }
  await save();
  await told('经营许可／合规材料草稿已保存');
  press('民宿');
  api.faults.add({ method: 'POST', path: '/supplier/**', once: true, fail: { status: 503 } });
  await save();
  expect(await screen.findByRole('alert')).toHaveTextContent('没有收到');
  expect(field('证照主体名称')).toHaveValue('苍山');
  expect(stored()).toHaveLength(1);
});

// The first POST is carried out but its answer is lost, and the read that could have settled the
// matter fails too. A second press with the same content must find the stored paper and leave it
// at one; a licence number added in between makes it a second paper, beside the first with its
// empty number.
test.each([
  ['is not made again', [''], () => {}],
  ['but reads otherwise by now is another', ['', '532901'], () => type('证照／备案编号', '532901')],
])('a licence whose making was never answered %s', async (_, numbers, correct) => {
  const { api, stored } = await onTheTab();
  type('证照主体名称', '苍山');
  pick('许可或合规材料', fileOf('执照.png'));
  await screen.findByText('执照.png');
  api.faults.add({ method: 'POST', path: '/supplier/**', once: true, answer: 'lost' });
  api.faults.add({ method: 'GET', path: '/supplier/v2/qualifications', once: true, fail: { status: 503 } });
  press('保存材料草稿');
  await screen.findByText(/没有收到/);
  // The fields are disabled during a save, so the correction has to wait for its end.
  await waitFor(() => expect(button('保存材料草稿')).toBeEnabled());
  correct();
  press('保存材料草稿');
  await told('经营许可／合规材料草稿已保存');
  expect(stored().map(({ licenseNo }) => licenseNo)).toEqual(numbers);
});

test('a licence that was saved after its supplier had left the page is not written any more', async () => {
  const { api, open } = await onTheTab();
  press('线下演出');
  press('营业性演出许可证');
  type('证照主体名称', '苍山');
  pick('许可或合规材料', fileOf('正面.png'));
  await screen.findByText('正面.png');
  // Holds back the answer until the page is gone. The save then ends without an editor on screen,
  // and the kept sheet must be emptied all the same, or the stored licence would turn up again as
  // a draft.
  const answer = Promise.withResolvers<void>();
  api.faults.add({ method: 'POST', path: '/supplier/**', delay: answer.promise });
  press('保存材料草稿');
  cleanup();
  answer.resolve();
  await waitFor(async () => expect(await loadSupplierQualifications()).toHaveLength(1));
  await open();
  press('资质与账户');
  press('线下演出');
  press('营业性演出许可证');
  expect(field('证照主体名称')).toHaveValue('');
});

test('the declaration travels as its scope', async () => {
  const { stored } = await onTheTab();
  press('民宿');
  press(/^平台经营合规声明/);
  type('经营主体名称', '苍山');
  type('应急联系人及联系方式', '赵云峰');
  // Several questions share this label, hence the index; the expected scope shows which of them it
  // reaches. Fields left alone must arrive as well: an empty reason and an unticked commitment as
  // false.
  type('适用性', 'APPLICABLE', 1);
  tick(/落实实名登记/);
  tick(/我确认上述经营主体/);
  press('保存材料草稿');
  await waitFor(() => expect(stored()).toHaveLength(1));
  expect(stored()[0]?.scope).toMatchObject({
    emergencyContact: '赵云峰',
    applicableMaterials: { PUBLIC_PLACE_HYGIENE_LICENSE: { decision: 'APPLICABLE', reason: '' } },
    ongoingCommitments: { GUEST_REGISTRATION_AND_PRIVACY: true, RECORD_RETENTION: false },
  });
});
