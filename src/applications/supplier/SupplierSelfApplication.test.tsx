/*
 * Drives the supplier's application page as a user would, against a local API that runs within the
 * test. Most tests sign in a demo account, change what its world, draft or answers hold, and only
 * then open the page, which starts from what it finds. They then fill in fields by label, press
 * buttons, and compare the list of findings, the body that was sent or the stored records. Text
 * recognition is mocked, so a test decides what a picture says and when.
 */
import { fireEvent, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, it, vi } from 'vitest';
import { transport } from '#core/api/transport.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { applicationsFor } from '#local-api/records/applications/applications.ts';
import { settleEntity } from '#local-api/records/applications/entities.ts';
import { personOf } from '#local-api/records/people/people.ts';
import {
  approveQualificationsOf,
  approveSupplierApplication,
  qualificationsBroughtBy,
} from '#local-api/records/suppliers/applications.ts';
import { qualificationsFor } from '#local-api/records/suppliers/qualifications.ts';
import { applicationDraftKey, applicationDraftStore } from '#records/drafts/draftStores.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
// The page fetches it late; a busy machine would still be compiling it when the first test gives up.
import './form/SupplierQualificationForm.tsx';
import * as requirements from './qualifications/requirements.ts';
import { recognizeText } from './recognition/textRecognizer.ts';
import { SupplierSelfApplication } from './SupplierSelfApplication.tsx';

// Vitest moves this above the imports, so the page and the tests share one mocked recognizeText. A
// test whose outcome depends on the reading sets its answer before the upload.
vi.mock('./recognition/textRecognizer.ts');

const PICTURE = new File(['paper'], 'paper.jpg', { type: 'image/jpeg' });
/**
 * Differs from the code in the returned supplier's file, so those tests use it for another
 * business.
 */
const NEW_CODE = '91532923MA6P4T7K2E';

/**
 * Starts a local API, signs the account in, and returns handles on the world behind it. It doesn't
 * render the page, so a test can still change records or add faults before it calls open().
 */
async function signedIn(account: keyof typeof DEMO_ACCOUNTS) {
  const { id, phone } = DEMO_ACCOUNTS[account];
  const local = startLocalApi();
  await local.signIn(phone, DEMO_PASSWORD);
  const { world } = local.api;
  return {
    ...local,
    world,
    alert: vi.spyOn(window, 'alert').mockImplementation(() => {}),
    // Has to be awaited before open() for the page to start from the draft.
    keepDraft: (draft: object) => applicationDraftStore.write(applicationDraftKey(id, 'supplier'), draft),
    // Looks the application up at every call, so after a submission it gives what is stored by
    // then. It throws where there is none, which fails the test at the cause and not at a later
    // property.
    latest() {
      const [application] = applicationsFor(world, personOf(world, id));
      if (!application) throw new Error('No application is on file.');
      return application;
    },
  };
}

/**
 * Resolves once no loading line is left on the page. A reading that failed ends the wait as well,
 * which the tests with faults rely on.
 */
async function open() {
  const view = renderScreen(<SupplierSelfApplication />);
  await waitFor(() => expect(screen.queryAllByText(/^(读取申请状态|正在读取|正在加载).*…$/)).toEqual([]));
  return view;
}

/**
 * Throws unless exactly one element has the label. A string must match the whole label, so a long
 * statement is found by a pattern for its beginning.
 */
const field = (label: string | RegExp) => screen.getByLabelText<HTMLInputElement>(label);
/**
 * Sets the whole value in one change event, which also works for a select. There are no key
 * strokes and no focus as there would be with typing.
 */
const enter = (label: string | RegExp, value: string) => fireEvent.change(field(label), { target: { value } });
/**
 * Finds the text in the button itself or in a `strong` directly inside it, so the same words
 * elsewhere on the page don't count.
 */
const press = (name: string) => userEvent.click(screen.getByText(name, { selector: 'button, button > strong' }));
/**
 * Reads the findings from the page at the moment of the call, in the order shown. After an action
 * whose effect comes late, wrap it in waitFor.
 */
const outstanding = () => [...document.querySelectorAll('.preflight > ol > li')].map((item) => item.textContent);

/** The platform gives these back to nobody. */
function enterProtectedNumbers() {
  // A test that goes on from an earlier application has to enter these again before it can submit.
  enter('身份证号', '11010519491231002X');
  enter('本人手机号', '13900000000');
  enter('银行账号', '53050171603800000412');
}

/**
 * Takes the last POST, as the page may have sent others before. Without one the text to parse is
 * "undefined", JSON.parse throws, and the test fails here. transport.send must be a mock by then,
 * since vi.mocked changes nothing but the type.
 */
function sentBody() {
  const [request] = vi.mocked(transport.send).mock.calls.findLast(([{ method }]) => method === 'POST') ?? [];
  return JSON.parse(String(request?.body));
}

it("answers the provider's return with what is on file, and is locked afterwards", async () => {
  const { alert, latest, world } = await signedIn('supplementingSupplier');
  await open();
  expect(screen.getByText('开户许可证上的账号与填写的结算账号不一致')).toBeVisible();
  expect(screen.getByText('旅行').closest('button')).toBeDisabled();
  // These three findings are what the steps below settle: the two numbers are entered and the
  // statement is ticked.
  await waitFor(() =>
    expect(outstanding()).toEqual([
      '请填写法定代表人或个体经营者身份证号',
      '请填写有效的结算银行账号',
      '逐项核对易宝本轮原始退回原因，并确认已完成对应修改',
    ]),
  );

  enterProtectedNumbers();
  await userEvent.click(field(/^我已逐项核对/));
  await userEvent.click(field('需要更换：身份证人像面'));
  // Rejects with a plain string, not an Error. The page must cope with either and keep the
  // picture, since a failed reading doesn't stand in the way of submitting.
  vi.mocked(recognizeText).mockRejectedValue('Error attempting to read image.');
  await userEvent.upload(field('身份证人像面'), PICTURE);
  await screen.findByText('自动识别未完成，图片已保存，不影响继续填写。');
  await press('提交协议更新与真实缺项');

  await screen.findByText('易宝补件已提交，正在等待平台审核');
  await waitFor(() => expect(alert).toHaveBeenCalledExactlyOnceWith(expect.stringContaining('补充资料已一次性提交')));
  expect(screen.queryByText(/本次仍需补充/)).toBeNull();
  expect(sentBody()).toMatchObject({
    workflowType: 'SUPPLIER_ONBOARDING_SUPPLEMENT',
    displayName: '绣云苏绣',
    operatingEntitySettlement: { mode: 'REUSE', registrationNo: '91320505MA1N8B3X9E' },
    yeepaySupplementReference: { applicationNo: 'TYSHRW202504163954', supplierConfirmed: true },
  });
  // Neither the identity number, nor the bank account, nor a picture as a data address may stay in
  // the stored application, although the page has just sent them.
  expect(JSON.stringify(latest())).not.toMatch(/11010519491231002X|53050171603800000412|data:/);
  // toMatchObject compares the length of an array too, so this also says that the submission
  // brought no second qualification.
  expect(qualificationsBroughtBy(world, latest().id)).toMatchObject([
    { qualificationType: 'CATEGORY_GOVERNANCE_DECLARATION', status: 'PENDING_REVIEW' },
  ]);
});

it('takes each field from the draft, else from the file, else from the user, and leaves out a closed scope', async () => {
  const { latest, keepDraft } = await signedIn('returnedSupplier');
  // Changes the stored application itself, so it has to happen before the page reads it.
  Object.assign(latest().materials, {
    contactPhone: '0599-5250000',
    requestedBusinessScopes: ['PERFORMANCE_LIVE', 'GOODS_PREPACKAGED_FOOD'],
    onboardingQualifications: [
      {
        categoryCode: 'GOODS_PREPACKAGED_FOOD',
        qualificationType: 'CATEGORY_GOVERNANCE_DECLARATION',
        scope: {
          responsibleContactName: '林小茶',
          registeredAddress: '茶场路',
          yeepayMerchantApplication: { legalMobileMasked: '****4321' },
        },
      },
    ],
    agreementReadAcks: [{ agreementCode: 'A08_SUPPLIER_COOP', templateVersion: 'an earlier one' }],
  });
  // The draft holds one address and nothing else, so the other fields have to come from further
  // down the order.
  await keepDraft({ qualificationIntake: { commonGovernance: { registeredAddress: '新街' } } });
  await open();

  expect(screen.getByText(/品种明细缺少第二页/)).toBeVisible();
  const labels = ['营业执照登记地址', '联系电话', '业务联系人姓名', '业务联系人手机号'];
  // The draft's 新街 wins over the 茶场路 on file. The phone and the contact's name aren't in the
  // draft, so the file gives them.
  expect(labels.map((label) => field(label).value)).toEqual(['新街', '0599-5250000', '林小茶', '13800000041']);
  // The representative has another number than the applicant.
  expect(field('本人手机号').value).toBe('');
  // The acknowledgement on file names another version of the agreement, so it must not tick the
  // statement for the present one.
  expect(screen.getAllByLabelText<HTMLInputElement>(/^我已完整阅读/).filter(({ checked }) => checked)).toEqual([]);
  await press('重新提交申请');
  // A scope taken over from the file that isn't open would raise this finding, so its absence
  // shows that the scope was left out.
  expect(outstanding()).not.toContain('申请中包含当前不开放的经营类目');
});

it('a new entity is sent with its own name, code, kind and relationship, whatever was on file', async () => {
  const { world, latest } = await signedIn('returnedSupplier');
  // Put on file so that the test would notice if the new entity took over the old relationship.
  latest().materials.applicantRelationship = 'AUTHORIZED_AGENT';
  await open();
  enterProtectedNumbers();
  await press('新增经营主体');
  enter('主体法定名称', '武夷秀枝茶业有限公司');
  enter('统一社会信用代码', NEW_CODE);
  // Pressing the same choice again, and then choosing a kind, must not clear the name typed above.
  // The next check reads it through the other field that shows it.
  await press('新增经营主体');
  await press('企业／其他主体');
  expect(field('经营主体法定名称')).toHaveValue('武夷秀枝茶业有限公司');
  await userEvent.click(field(/^我确认Quenlo平台/));
  await press('重新提交申请');

  // No paper of the other business passes for its own.
  expect(outstanding()).toHaveLength(18);
  // Fills the file inputs that are on the page at this moment. Any that a later choice adds would
  // stay empty.
  for (const slot of document.querySelectorAll<HTMLInputElement>('input[type=file]'))
    await userEvent.upload(slot, PICTURE);
  enter('营业执照登记地址', '福建省南平市武夷山市茶场路2号');
  await userEvent.click(field(/一键复用/));
  // Comes before the dates, because the loop below fills only those date inputs that are still
  // enabled.
  await userEvent.click(field('营业执照长期有效'));
  for (const day of document.querySelectorAll('input[type=date]:enabled'))
    fireEvent.change(day, { target: { value: '2019-03-05' } });
  // The bank code, the beneficiary's type and the address have no value to come from here; with
  // them the list of findings is empty and the form can go.
  enter(/^12位联行号/, '105751000015');
  enter('本人作为受益人时的类型', 'OWNERSHIP_25_PERCENT');
  enter('身份证住址', '茶场路2号');
  expect(outstanding()).toEqual([]);
  await press('重新提交申请');

  await screen.findByText('本次提交内容已锁定');
  const { companyName, operatingEntitySettlement, onboardingQualifications } = sentBody();
  expect(operatingEntitySettlement).toMatchObject({ mode: 'NEW', legalName: companyName });
  expect(onboardingQualifications[0].licenseNo).toBe(NEW_CODE);
  // The category's declaration is the last of the qualifications and carries the merchant
  // application in its scope. An enterprise needs a beneficial owner declared.
  expect(onboardingQualifications.at(-1).scope.yeepayMerchantApplication).toMatchObject({
    signType: 'ENTERPRISE',
    uboRequired: true,
  });

  // The order matters: approval throws while qualifications are still waiting, and goes through
  // once they are approved. Only then does the applicant have the capability.
  expect(() => approveSupplierApplication(world, latest())).toThrow('请先完成全部资质审核');
  approveQualificationsOf(world, latest().id);
  approveSupplierApplication(world, latest());
  expect(personOf(world, latest().applicantId).supplierCapabilities).toContain('SUPPLIER_GOODS');
});

it('an agent is not entered as the representative that they were taken for, and the papers on file come back with the business or its code', async () => {
  const { latest } = await signedIn('returnedSupplier');
  await open();
  const labels = ['法定代表人／个体经营者姓名', '本人手机号', '业务联系人姓名'];
  // Reads the fields afresh at each call, so the same list can be compared before and after the
  // change of relationship.
  const held = () => labels.map((label) => field(label).value);
  await press('新增经营主体');
  await press('企业／其他主体');
  expect(held()).toEqual(['林秀枝', '13800000041', '林秀枝']);
  enter('您与主体的关系', 'AUTHORIZED_AGENT');
  // As an agent the applicant is no longer the representative, so that name and mobile are
  // emptied. The business contact may still be the applicant and stays.
  expect(held()).toEqual(['', '', '林秀枝']);
  // The field has this label only while a licence is on file for the chosen business. The query
  // gives null otherwise, where `field` would throw.
  const licence = () => screen.queryByLabelText('需要更换：营业执照（所选类目共用）');
  expect(licence()).toBeNull();
  // The code alone ties the new entity to the business on file: its own code brings the papers
  // back, and another takes them away again.
  enter('统一社会信用代码', String(latest().materials.registrationNo));
  expect(licence()).toBeVisible();
  enter('统一社会信用代码', NEW_CODE);
  expect(licence()).toBeNull();

  await press(String(latest().materials.companyName));
  expect(licence()).toBeVisible();
  expect(field('营业执照登记地址').value).not.toBe('');
});

it('a business whose licence is read anew is the one on file', async () => {
  const { latest } = await signedIn('returnedSupplier');
  // The recognised text is nothing but the code on file, so an address that appears after the
  // upload can't have been read from the picture.
  vi.mocked(recognizeText).mockResolvedValue(String(latest().materials.registrationNo));
  await open();
  await press('新增经营主体');
  await press('企业／其他主体');
  expect(field('营业执照登记地址')).toHaveValue('');
  await userEvent.upload(field('营业执照（所选类目共用）'), PICTURE);
  await waitFor(() => expect(field('营业执照登记地址')).not.toHaveValue(''));
});

it("a licence of the business on file doesn't make it of another that is held", async () => {
  const { world, latest } = await signedIn('returnedSupplier');
  const other = { entityType: 'ENTERPRISE', legalName: '云上陶器店', relationshipType: 'LEGAL_REPRESENTATIVE' };
  const declared = { ...other, registrationNo: NEW_CODE, yeepayOnboardingConfirmed: true };
  // Gives the applicant a second entity with its own code, before the page opens, so that it can
  // be chosen there.
  settleEntity(world, personOf(world, latest().applicantId), declared);
  vi.mocked(recognizeText).mockResolvedValue(String(latest().materials.registrationNo));
  await open();
  await press('云上陶器店');
  await userEvent.upload(field('营业执照（所选类目共用）'), PICTURE);
  // Waits until the reading has been dealt with. Without this the address would be empty simply
  // because nothing had happened yet, and the check would prove nothing.
  await screen.findByText(/已预填/);
  expect(field('营业执照登记地址')).toHaveValue('');
});

it('a licence that is read while the applicant types fills only the gaps, and its code outlasts a change of kind', async () => {
  await signedIn('traveller');
  // Stays open until the test resolves it, which leaves time to type a name while the picture is
  // still being read.
  const reading = Promise.withResolvers<string>();
  vi.mocked(recognizeText).mockReturnValue(reading.promise);
  await open();
  await press('文创产品');
  await userEvent.upload(await screen.findByLabelText('营业执照（所选类目共用）'), PICTURE);
  await screen.findByLabelText('识别进度');
  enter('经营主体法定名称', '云上陶器店');
  // Contains a name, a code and an address. The name was typed in the meantime and must stand; the
  // code and the district were empty and are filled.
  reading.resolve(`名称 别的名字\n${NEW_CODE}\n住所 浙江省杭州市西湖区`);

  await screen.findByText('已预填 3 项，请核对。');
  // The district follows from the address that was read: 西湖区 in 杭州市 gives 330106. It may arrive
  // after the message, hence the wait.
  await waitFor(() => expect(field('请选择区／县')).toHaveValue('330106'));
  await press('个体工商户');
  const labels = ['主体法定名称', '统一社会信用代码', '本人手机号'];
  expect(labels.map((label) => field(label).value)).toEqual(['云上陶器店', NEW_CODE, '13800000001']);
  // A sole trader has no section for beneficial owners, while the code read before the change of
  // kind is kept.
  expect(screen.queryByText(/^4\. 最终受益人/)).toBeNull();

  // A second page that says nothing takes nothing back.
  vi.mocked(recognizeText).mockResolvedValue('经营范围 陶瓷');
  await userEvent.upload(field('营业执照（所选类目共用）'), PICTURE);
  await screen.findByText(/没有可靠识别出字段/);
  expect(labels.map((label) => field(label).value)).toEqual(['云上陶器店', NEW_CODE, '13800000001']);

  // Taken away, it takes its code with it, and leaves what was typed.
  await userEvent.click(field('移除材料 1'));
  expect(labels.map((label) => field(label).value)).toEqual(['云上陶器店', '', '13800000001']);

  // Taken away while it is being read, it says nothing.
  const late = Promise.withResolvers<string>();
  vi.mocked(recognizeText).mockReturnValue(late.promise);
  await userEvent.upload(field('营业执照（所选类目共用）'), PICTURE);
  await userEvent.click(await screen.findByLabelText('移除材料 1'));
  late.resolve(NEW_CODE);
  // Shows that the late reading has been handled, so the empty code below is a result and not just
  // a matter of timing.
  await screen.findByText('已预填 1 项，请核对。');
  expect(field('统一社会信用代码').value).toBe('');
});

it.each(['/role-applications/mine', '/me/payment-merchant-profiles'])(
  'shows a supplier neither a status nor an empty form until %s can be read',
  async (path) => {
    const { api } = await signedIn('supplementingSupplier');
    // Added after the sign-in and before the page opens, so it is the page's own reading that
    // fails. It lasts until the faults are cleared.
    api.faults.add({ path, fail: { status: 500 } });
    await open();
    // While a reading is missing, the page may claim no status, offer no empty fields and keep no
    // draft, as each would treat what is unknown as absent.
    expect(screen.queryByText(/准入已通过|请补齐现有|已退回补件/)).toBeNull();
    expect(screen.queryByLabelText('联系电话')).toBeNull();
    expect(screen.queryByText('保存草稿')).toBeNull();

    api.faults.clear();
    await press('重新读取');
    await screen.findByText('易宝已退回补件，请在这一页一次处理');
  },
);

it('qualifications that could not be read are not called missing, and come later without freezing other scopes', async () => {
  const { api } = await signedIn('earlierSupplier');
  api.faults.add({ path: '/supplier/v2/qualifications', fail: { status: 500 } });
  await open();
  expect(screen.getByText(/^已有资质或协议读取失败/)).toBeVisible();
  expect(screen.queryByText(/没有可复用的经营类目|已识别并复用/)).toBeNull();
  // Chosen while the qualifications are unread. Once they arrive, the three that are held are
  // reused and the categories can still be changed.
  await press('文创产品');

  api.faults.clear();
  await press('重新读取');
  await screen.findByText(/^已识别并复用 3 项/);
  expect(await screen.findByLabelText('需要更换：营业执照（所选类目共用）')).toBeVisible();
  await press('文创产品');
  await press('旅行');
  expect(screen.getByText(/^已按现有经营档案识别类目/)).toBeVisible();
});

it.each([
  ['its own', undefined, 1],
  ["another business's", NEW_CODE, 0],
])(
  "without an application, the only entity takes the approved licence's code or not: %s",
  async (_, licenseNo, notes) => {
    const { world } = await signedIn('earlierSupplier');
    // Undefined leaves the codes as they are, so they agree with the entity and the note appears
    // once. NEW_CODE replaces them all, and then no note may appear.
    for (const held of qualificationsFor(world, DEMO_ACCOUNTS.earlierSupplier.id))
      held.licenseNo = licenseNo ?? held.licenseNo;
    await open();
    await screen.findByText('复用已有主体');
    expect(screen.queryAllByText(/^统一社会信用代码已从平台已有档案带入/)).toHaveLength(notes);
  },
);

it('signed agreements that could not be read are locked once they can', async () => {
  const { api, answerWith } = await signedIn('supplier');
  // Makes the page ask for a supplement, without giving reasons for it.
  answerWith('/me/payment-merchant-profiles', () => [{ profiles: [{ requiredAction: { kind: 'SUPPLEMENT' } }] }]);
  api.faults.add({ path: '/agreements/requirements/mine', fail: { status: 500 } });
  await open();
  expect(screen.getByText(/^已有资质或协议读取失败/)).toBeVisible();
  api.faults.clear();
  await press('重新读取');
  // The agreements were unknown at first, so their statements must turn into signed ones after the
  // second reading.
  expect(await screen.findAllByLabelText(/当前版本已真实签署/)).toHaveLength(4);
});

it.each(['经营主体法定名称', '主体法定名称'])(
  'a name typed as %s before the file arrives is not replaced by the entity on file',
  async (label) => {
    const { api } = await signedIn('returnedSupplier');
    // Keeps the application from arriving until the name has been typed.
    api.faults.add({ path: '/role-applications/mine', fail: { status: 500 } });
    await open();
    enter(label, '武夷秀枝茶业有限公司');
    api.faults.clear();
    await press('重新读取');
    await screen.findByText('需要重新提交');
    // Both labels stand for one name, so it is read from the same field whichever of them was
    // typed into.
    expect(field('经营主体法定名称')).toHaveValue('武夷秀枝茶业有限公司');
  },
);

it('a return without reasons can be confirmed too', async () => {
  const { answerWith } = await signedIn('supplier');
  answerWith('/me/payment-merchant-profiles', () => [{ profiles: [{ requiredAction: { kind: 'SUPPLEMENT' } }] }]);
  await open();
  await userEvent.click(field(/^我已逐项核对/));
  // Joined into one text, so that a part of any finding would be noticed.
  expect(outstanding().join()).not.toContain('逐项核对');
  expect(screen.getAllByLabelText(/当前版本已真实签署/)).toHaveLength(4);
});

it("an agent hands in the proof; the platform's objections are listed and lose nothing", async () => {
  const { alert } = await signedIn('agentSupplier');
  await open();
  enterProtectedNumbers();
  expect(outstanding()).toEqual(['上传您代表该经营主体办理平台交易的有效经办授权证明']);
  await userEvent.upload(field(/^经办授权证明/), PICTURE);
  await screen.findByText('本次补充材料已齐备');

  // Answers just the next request, so it has to be set right before the button that sends it. Set
  // earlier, another request could use it up.
  vi.mocked(transport.send).mockResolvedValueOnce({
    status: 400,
    text: JSON.stringify({ success: false, issues: [' 授权书缺少公章 ', ''] }),
  });
  await press('提交协议更新与真实缺项');
  // Of the two objections one loses its outer spaces and the empty one is dropped, which leaves a
  // single finding.
  await waitFor(() => expect(outstanding()).toEqual(['授权书缺少公章']));

  // Goes to the local API again with nothing entered anew, so the refusal has kept the proof and
  // the numbers. The alert counted below is the only one: the refused attempt raised none.
  await press('提交协议更新与真实缺项');
  await screen.findByText('经办授权证明正在等待平台审核');
  await waitFor(() => expect(alert).toHaveBeenCalledExactlyOnceWith(expect.stringContaining('经办授权证明已提交')));
});

it('every finding leads to a field, also into a folded category and for questions that a category may ask', async () => {
  // Taken before the spy replaces the export. Called by its name inside the mock, the function
  // would call itself without end.
  const plain = requirements.qualificationRequirements;
  vi.spyOn(requirements, 'qualificationRequirements').mockImplementation((category) => ({
    ...plain(category),
    applicabilityItems: category === 'HABITAT_STAY' ? [['FOOD_BUSINESS_LICENSE', '向住客提供餐饮']] : [],
  }));
  const { keepDraft } = await signedIn('traveller');
  // Chosen to bring out many conditional fields at once: a debit card, and two beneficial owners
  // other than the representative, both still empty.
  const yeepayMerchantApplication = { bankAccountType: 'DEBIT_CARD', uboSameAsLegal: false, uboInfoList: [{}, {}] };
  await keepDraft({
    requestedBusinessScopes: ['TRAVEL_DOMESTIC', 'HABITAT_STAY'],
    qualificationIntake: { commonGovernance: { yeepayMerchantApplication } },
  });
  await open();
  // A disabled select can't take the focus, so a finding that leads to it would wrongly count as
  // lost.
  await waitFor(() => expect(field('请选择省')).toBeEnabled());
  await press('提交完整入驻表');

  const panel = document.getElementById('supplier-supplement-preflight') as HTMLElement;
  // Focuses the finding first and then clicks it. If the focus is still there afterwards, the
  // finding led nowhere. The texts are compared, so a failure names the findings concerned.
  const lost = [...panel.querySelectorAll('button')].filter((finding) => {
    finding.focus();
    fireEvent.click(finding);
    return document.activeElement === finding;
  });
  expect(lost.map(({ textContent }) => textContent)).toEqual([]);
  expect(field('向住客提供餐饮')).toBeVisible();
  // Saying that a licence doesn't apply replaces the open question by a demand for the reason.
  enter('向住客提供餐饮', 'NOT_APPLICABLE');
  expect(within(panel).getByText('请说明“向住客提供餐饮”不适用或已被覆盖的理由')).toBeVisible();
});

it('a visitor sees the form, and is sent to the login by its buttons', async () => {
  // Starts the API without signing in, which makes the user a visitor.
  startLocalApi();
  const { path } = await open();
  expect(screen.getByText('先选择经营类目，系统会只展示该行业需要的证照位置。')).toBeVisible();
  await press('提交完整入驻表');
  expect(path()).toBe('/login');
});

it('a filled form is sent under the names that the platform reads', async () => {
  await signedIn('traveller');
  await open();
  // Gives the address that a picture becomes when its content is just its number: 1 is encoded as
  // MQ==. The body then shows which input each picture went to.
  const paper = (number: number) => `data:image/jpeg;base64,${btoa(`${number}`)}`;
  /** The owner's fields come after the representative's of the same name. */
  function enterAll(values: Record<string, string>) {
    // Takes the last field with the label. Before the owner's fields exist that is the
    // representative's, and afterwards it is the owner's, so the order of the calls decides whose
    // field is filled.
    for (const [label, value] of Object.entries(values))
      fireEvent.change(screen.getAllByLabelText(label).at(-1) as HTMLElement, { target: { value } });
  }
  // Waits until the select is enabled, because the cities and districts depend on the choice
  // before them.
  async function choose(label: string, value: string) {
    await waitFor(() => expect(field(label)).toBeEnabled());
    enter(label, value);
  }
  await press('民宿（Tavrin）');
  await press('企业／其他主体');
  await choose('所在省份', '530000');
  await choose('所在城市', '532900');
  await choose('请选择省', '330000');
  await choose('请选择市', '330100');
  await choose('请选择区／县', '330106');
  enterAll({
    经营主体法定名称: '大理山居有限公司',
    联系电话: '0872-2670001',
    统一社会信用代码: '91532923MA6P4T7K2E',
    您与主体的关系: 'AUTHORIZED_AGENT',
    有效期开始: '2019-01-01',
    有效期结束: '2039-01-01',
    身份证号: '11010519491231002X',
    本人手机号: '13900000001',
    证件有效期开始: '2020-01-02',
    '证件有效期结束（长期填 9999-12-31）': '2040-01-02',
    银行账号: '53050171603800000412',
    '开户总行编码（与联行号二选一）': 'CCB',
    '12位联行号（对公／单位结算卡必填）': '105751000015',
    本人作为受益人时的类型: 'SENIOR_MANAGEMENT',
    身份证住址: '人民路1号',
    受益权形成时间: '2021-01-03',
    '法定代表人／个体经营者姓名': '段山居',
    营业执照登记地址: '人民路2号',
    实际经营地址: '人民路3号',
    业务联系人姓名: '杨联系',
    业务联系人手机号: '13900000002',
    业务联系人邮箱: 'yang@example.com',
    '消费者服务联系方式（选填）': '0872-2670002',
  });
  // Unticks that owner and representative are the same person, which adds the owner's fields. It
  // has to come after the representative's dates are entered, since the second round uses the same
  // labels.
  await userEvent.click(field(/^最终受益人与法定代表人/));
  enterAll({ 账户类型: 'DEBIT_CARD' });
  enterAll({
    持卡人姓名: '段持卡',
    持卡人身份证号: '110105194912310038',
    银行预留手机号: '13900000003',
    最终受益人姓名: '段受益',
    受益人类型: 'CONTROL_LEGAL_ENTITY',
    最终受益人身份证号: '110105194912310054',
    证件有效期开始: '2022-01-04',
    '证件有效期结束（长期填 9999-12-31）': '2042-01-04',
    最终受益人住址: '人民路4号',
    受益权形成时间: '2023-01-05',
  });
  // Adds one more file input and so has to come before the uploads. Its picture is number 8 in the
  // body below.
  await userEvent.click(field('旅馆业特种行业许可证'));
  // Numbers the inputs in the order of the page, from 1: the business licence, the two sides of
  // the representative's card, the bank card, the two sides of the owner's card, the authorisation
  // and the special licence.
  for (const [index, slot] of document.querySelectorAll<HTMLInputElement>('input[type=file]').entries())
    await userEvent.upload(slot, new File([`${index + 1}`], 'paper.jpg', { type: 'image/jpeg' }));
  for (const statement of screen.getAllByLabelText(/^我(确认|已)/)) await userEvent.click(statement);
  await press('提交完整入驻表');

  await screen.findByText('本次提交内容已锁定');
  // toEqual also fails on a field that is added, where toMatchObject would let it pass. The two
  // sets of regions stay apart: 所在城市 gives territoryCode 532900, and the licence address gives the
  // business codes that begin with 33.
  expect(sentBody()).toEqual({
    applicationKind: 'SUPPLIER',
    entityType: 'ORGANIZATION',
    supplierType: 'GENERAL',
    displayName: '大理山居有限公司',
    companyName: '大理山居有限公司',
    businessCode: 'BRISEL-SUP-532900-USERTRAV',
    contactPhone: '0872-2670001',
    applicantName: '李远山',
    applicantRelationship: 'AUTHORIZED_AGENT',
    legalRepresentativeName: '段山居',
    registeredAddress: '人民路2号',
    actualOperatingAddress: '人民路3号',
    businessContactName: '杨联系',
    businessContactMobile: '13900000002',
    businessContactEmail: 'yang@example.com',
    customerServiceContact: '0872-2670002',
    territoryCode: '532900',
    provinceName: '云南',
    cityName: '大理白族自治州',
    requestedBusinessScopes: ['HABITAT_STAY'],
    onboardingQualificationSchemaVersion: 4,
    onboardingQualifications: [
      {
        categoryCode: 'HABITAT_STAY',
        qualificationType: 'BUSINESS_LICENSE',
        documentUrls: [paper(1)],
        licenseNo: '91532923MA6P4T7K2E',
      },
      { categoryCode: 'HABITAT_STAY', qualificationType: 'SPECIAL_INDUSTRY_LICENSE', documentUrls: [paper(8)] },
      {
        categoryCode: 'HABITAT_STAY',
        qualificationType: 'CATEGORY_GOVERNANCE_DECLARATION',
        documentUrls: [],
        scope: {
          schemaVersion: 4,
          businessLicenseRegistrationNo: '91532923MA6P4T7K2E',
          legalRepresentativeName: '段山居',
          registeredAddress: '人民路2号',
          actualOperatingAddress: '人民路3号',
          responsibleContactName: '杨联系',
          responsibleContactMobile: '13900000002',
          responsibleContactEmail: 'yang@example.com',
          customerServiceContact: '0872-2670002',
          authorizationDocumentUrls: [paper(7)],
          authorizationStatus: 'PROVIDED',
          authorizationDeferred: false,
          informationConfirmed: true,
          yeepayApplicationConsentConfirmed: true,
          applicableMaterials: {},
          ongoingCommitments: {},
          yeepayMerchantApplication: {
            signType: 'ENTERPRISE',
            nationalDeploymentMode: true,
            requirePublicSettlementAccountProof: true,
            platformServicePhoneAvailable: true,
            enterpriseCreditStart: '2019-01-01',
            enterpriseCreditExpired: '2039-01-01',
            enterpriseCreditValidityType: '',
            openingAccountLicenceUrls: [],
            legalLicenceNo: '11010519491231002X',
            legalLicenceFrontUrls: [paper(2)],
            legalLicenceBackUrls: [paper(3)],
            legalMobile: '13900000001',
            legalStartDate: '2020-01-02',
            legalExpired: '2040-01-02',
            businessProvinceCode: '330000',
            businessCityCode: '330100',
            businessDistrictCode: '330106',
            settlementDirection: 'BANKCARD',
            bankAccountType: 'DEBIT_CARD',
            bankCardNo: '53050171603800000412',
            bankCode: 'CCB',
            cnapsCode: '105751000015',
            bankAccountName: '段持卡',
            settlementLicenceNo: '110105194912310038',
            settlementMobile: '13900000003',
            bankCardUrls: [paper(4)],
            uboRequired: true,
            uboSameAsLegal: false,
            uboLegalType: 'SENIOR_MANAGEMENT',
            uboLegalAddress: '人民路1号',
            uboLegalRightFormationTime: '2021-01-03',
            uboInfoList: [
              {
                uboName: '段受益',
                uboType: 'CONTROL_LEGAL_ENTITY',
                uboLicenceNo: '110105194912310054',
                uboStartDate: '2022-01-04',
                uboExpired: '2042-01-04',
                uboAddress: '人民路4号',
                uboRightFormationTime: '2023-01-05',
                uboLicenceFrontUrls: [paper(5)],
                uboLicenceBackUrls: [paper(6)],
              },
            ],
          },
        },
      },
    ],
    agreementReadAcks: [
      { agreementCode: 'A08_SUPPLIER_COOP', templateVersion: '2026.1' },
      { agreementCode: 'A09_2_LODGING_OPERATION', templateVersion: '2026.1' },
      { agreementCode: 'A10_REVENUE_SETTLEMENT_TAX', templateVersion: '2026.1' },
    ],
    operatingEntitySettlement: {
      mode: 'NEW',
      operatingEntityId: null,
      entityType: 'ENTERPRISE',
      relationshipType: 'AUTHORIZED_AGENT',
      legalName: '大理山居有限公司',
      registrationNo: '91532923MA6P4T7K2E',
      yeepayOnboardingConfirmed: true,
    },
  });
});
