/*
 * Drives the agreements section through its visible page and checks both the requests sent and
 * what other accounts then see. Some tests replace single answers or plant faults, while others
 * act on the test server's own data and sign in as a supplier, host or colleague to look at the
 * result. The helpers find a block by its heading and work inside it, because the same button
 * labels recur across columns and lists.
 */
import { screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test } from 'vitest';
import { holdsTyped } from '#core/session/useTyped.ts';
import { atHeadquarters } from '#testing/atHeadquarters.tsx';
import { signedInTo } from '#testing/signedInTo.ts';
// Loaded ahead, so that no test waits for it to be compiled.
import './AgreementsSection.tsx';

const HOST_TEMPLATE = 'Tavrin履约与民宿合作协议';
const TRAVEL_TEMPLATE = '主理人旅行协议';

/**
 * The answers must be in place before the page opens, since opening it starts the reads. The wait
 * for the approval heading shows that the section has been rendered.
 */
async function openAgreements(answers: Record<string, unknown> = {}) {
  const hq = await atHeadquarters();
  for (const [path, data] of Object.entries(answers)) hq.answerWith(path, () => data);
  hq.openCommerce('?section=agreements');
  await screen.findByText('协议待审批区');
  return hq;
}

/**
 * Finds the section around a heading. A title that matches no heading, or more than one, throws
 * here instead of picking a wrong block.
 */
const block = (title: string) =>
  screen.getByText(title, { selector: 'h2, h3, h3 > span' }).closest('section') as HTMLElement;
const button = (label: string, place: HTMLElement) => within(place).getByText(label, { selector: 'button' });
/**
 * Narrows down to one party's row, as the same party can stand in the approval zone and in a
 * mirror list.
 */
const rowIn = (title: string, party: string) => within(block(title)).getByText(party).closest('article') as HTMLElement;
/**
 * Waits until no button is marked busy. It passes at once if nothing was started, so it has to
 * follow the click.
 */
const settled = () => waitFor(() => expect(document.querySelector('button[aria-busy]')).toBeNull());

async function press(label: string, place: HTMLElement) {
  await userEvent.click(button(label, place));
  await settled();
}

/**
 * The zone starts folded with its lists inside it, so it has to be opened before one of them can
 * be.
 */
async function unfoldMirrors(title: string) {
  await press('展开', block('协议镜像区'));
  await press('展开', block(title));
}

async function unfoldTemplate(label: string) {
  await userEvent.click(within(block('正式协议目录')).getByText(label));
}

const fieldOf = (template: string, label = '协议标题') => within(block(template)).getByLabelText(label);

// Each row gives the account, the button, the answer to the prompt, the agreement expected
// afterwards and whether operating access is open. The first row confirms with an empty note; the
// second shows the note being stored without its outer spaces.
test.each([
  ['signingMerchant', '确认生效', '', { status: 'ACTIVE', adminNotes: '' }, true],
  ['signingMerchant', '驳回修正', ' 缺少授权书 ', { status: 'REJECTED', adminNotes: '缺少授权书' }, false],
  // Who has paid is still served.
  ['supplier', '确认解除', '同意', { status: 'TERMINATED' }, true],
  ['supplier', '驳回解除', '还有订单', { status: 'ACTIVE', adminNotes: '还有订单' }, true],
] as const)('what the %s asked for gets "%s", and they see it', async (account, label, answer, agreement, isOpen) => {
  const hq = await atHeadquarters();
  const supplier = await signedInTo(hq.api, account);
  // The supplier asks to end an agreement and the merchant signs one, which gives the two kinds of
  // waiting row.
  await supplier(`/supplier/agreement/${account === 'supplier' ? 'terminate-request' : 'sign'}`, { reason: '歇业' });
  const { companyName } = (await supplier('/supplier/agreement')).data.profile;
  hq.openCommerce('?section=agreements');
  await screen.findByText(companyName);

  // Set before the click, because the decision asks for its note as soon as it is pressed.
  hq.prompt.mockReturnValue(answer);
  await press(label, rowIn('协议待审批区', companyName));
  // The mirrors are still folded, so the name can vanish altogether once the waiting row has gone.
  expect(screen.queryByText(companyName)).toBeNull();
  expect((await supplier('/supplier/agreement')).data).toMatchObject({ agreement, operatingAccessOpen: isOpen });

  const operator = await signedInTo(hq.api, 'headquarters');
  // Takes the path of the decision just sent and repeats it directly: a second decision on a
  // settled agreement is refused by the server.
  const [path] = hq.writes()[0] ?? [];
  expect(await operator(String(path), { adminNotes: '再一次' })).toMatchObject({ code: 'AGREEMENT_MOVED_ON' });
});

test('a decision goes to its own family, proposes the old note, and locks the agreement wherever it stands', async () => {
  // All three agreements share the id 7, so a path or lock that ignored the family would be
  // caught.
  const ending = { id: '7', status: 'TERMINATION_PENDING_REVIEW' };
  const hq = await openAgreements({
    '/admin/supplier-agreements': [{ ...ending, supplier: { companyName: '茶厂' }, adminNotes: '旧备注' }],
    '/admin/host-habitat-agreements': [{ ...ending, hostUser: { nickname: '阿秀' } }],
    '/admin/principal-agreements': [ending],
  });
  // The supplier has nothing to confirm, so the empty text stands above the request to end. That
  // request still counts in the badge, hence 1.
  expect(block('待确认供应商协议')).toHaveTextContent('1 份待处理当前没有待确认的供应商协议。待处理解除申请茶厂');
  await unfoldMirrors('供应商协议');
  // Holds the first decision open, so that the lock can be observed while it is under way.
  const slow = Promise.withResolvers();
  hq.answerWith('/admin/supplier-agreements/7/approve-termination', () => slow.promise);

  // A double click must leave one request, as the list of writes below confirms.
  await userEvent.dblClick(button('确认解除', rowIn('协议待审批区', '茶厂')));
  // Another verb, in another block: the lock covers the agreement and not merely the pressed
  // button.
  expect(button('驳回解除', rowIn('供应商协议', '茶厂'))).toBeDisabled();
  // The blank answer is for the next prompt alone. Two clicks on the host's row then leave a
  // single write, which carries the preset reason.
  hq.prompt.mockReturnValueOnce('  ');
  await userEvent.click(button('驳回解除', rowIn('协议待审批区', '阿秀')));
  await userEvent.click(button('驳回解除', rowIn('协议待审批区', '阿秀')));
  // This agreement came without a party name, so its button is looked up in the column itself.
  await userEvent.click(button('驳回解除', block('待处理主理人旅行协议')));
  slow.resolve({});
  await settled();
  // The approval carries the note already on the agreement. The other two had none, so each
  // refusal has the reason of its own family.
  expect(hq.writes()).toEqual([
    ['/admin/supplier-agreements/7/approve-termination', { adminNotes: '旧备注' }],
    [
      '/admin/host-habitat-agreements/7/reject-termination',
      { adminNotes: '当前仍有未闭环入住、房态或结算事项，暂不批准解除。' },
    ],
    [
      '/admin/principal-agreements/7/reject-termination',
      { adminNotes: '当前蜂巢仍有未闭环履约、结算或绑定事项，暂不批准解除。' },
    ],
  ]);
});

// Uses the server's own agreements and ends one without a prior request from the supplier.
test('an active agreement is ended from its mirror, which a family without decisions never offers', async () => {
  const hq = await openAgreements();
  await unfoldMirrors('供应商协议');
  await press('展开', block('Quenlo授权协议'));
  // Its list is unfolded first; otherwise the missing button would prove nothing.
  expect(within(block('Quenlo授权协议')).queryByText('直接解除')).toBeNull();
  await press('直接解除', rowIn('供应商协议', '大理苍山物产文旅有限公司'));
  // The pattern ends at the button that opens the mirror, so no decision may follow it once the
  // agreement has ended.
  expect(rowIn('供应商协议', '大理苍山物产文旅有限公司')).toHaveTextContent(/已解除.*查看协议镜像$/);
  const supplier = await signedInTo(hq.api, 'supplier');
  // Asked through the supplier's account, which shows that the ending reached the server and not
  // just the page.
  expect((await supplier('/supplier/agreement')).data.agreement.status).toBe('TERMINATED');
});

test('a list that could not be read is not "nothing waiting", and the other columns stay', async () => {
  const hq = await atHeadquarters();
  // The failure lies in the body of a 200 answer, so the HTTP status alone would not reveal it.
  hq.api.faults.add({ path: '/admin/supplier-agreements', fail: { status: 200, body: { success: false } } });
  for (const family of ['host-habitat', 'principal']) hq.answerWith(`/admin/${family}-agreements`, () => []);
  hq.openCommerce('?section=agreements');
  await screen.findByText(/^供应商协议未能读取/);
  // One unreadable family also withholds the totals of both zones: a sum without it would pass for
  // a complete one.
  expect(document.body).not.toHaveTextContent(/当前没有待审批协议|当前没有待确认的供应商协议|待处理 0 项|留档 \d/);
  // The host column counts for itself and may therefore still say 0.
  expect(block('待确认Tavrin线下履约协议')).toHaveTextContent('0 份待处理当前没有待确认的民宿协议。');
});

test('the mirror numbers its whole sections and spells out every further field', async () => {
  // The first section has no body and is dropped, so 结算 must appear as number 1 and not 2.
  const displaySections = [{ title: '空节' }, { title: '结算', body: '月结' }];
  // A blank field is left out, a list of objects is written as "role: HOST", and false becomes 否
  // instead of disappearing.
  const termsSnapshot = { displaySections, templateVersion: 't1', blank: '', shares: [{ role: 'HOST' }], paid: false };
  await openAgreements({ '/admin/artist-agreements': [{ id: 'a', termsSnapshot, artistUser: { realName: '阿秀' } }] });
  await unfoldMirrors('Quenlo授权协议');
  await press('查看协议镜像', block('Quenlo授权协议'));
  // The snapshot has no displayTitle, so the dialog's own title heads the clauses. The closing $
  // ensures that nothing follows the last field.
  expect(screen.getByRole('dialog')).toHaveTextContent(
    /审核备注暂无时间线Quenlo授权协议镜像1\. 结算月结templateVersiont1sharesrole: HOSTpaid否$/,
  );
});

test('a saved template changes the next signature and no mirror', async () => {
  const hq = await openAgreements();
  await unfoldTemplate(HOST_TEMPLATE);
  // Saved once untouched, to show that the default sections are not copied into the draft by
  // merely displaying them.
  await press('保存模板', block(HOST_TEMPLATE));
  await userEvent.type(fieldOf(HOST_TEMPLATE, '第 2 节标题'), '规则');
  await press('保存模板', block(HOST_TEMPLATE));
  const titles = ['经营主体', '上架与审校规则', '结算', '解除'].map((title) => ({ title }));
  // The first body has an empty list; after one heading was changed, the second has all four
  // sections.
  expect(hq.writes().map(([, body]) => body)).toMatchObject([{ displaySections: [] }, { displaySections: titles }]);
  expect(hq.alert).toHaveBeenLastCalledWith('协议模板已保存');
  // Once the save is accepted, no text may still count as unsaved.
  expect(holdsTyped()).toBe(false);

  const newHost = await signedInTo(hq.api, 'newHost');
  const { termsSnapshot } = (await newHost('/host/agreement/sign', {})).data.agreement;
  // The new signature carries the revision reached after both saves, and the changed heading.
  expect(termsSnapshot).toMatchObject({ templateVersion: '2026.1-r3', displaySections: titles });
  const mirrors = (await (await signedInTo(hq.api, 'headquarters'))('/admin/host-habitat-agreements')).data;
  // The first entry is the agreement just signed, which rightly contains the new heading; the
  // older ones must not.
  expect(JSON.stringify(mirrors.slice(1))).not.toContain('上架与审校规则');
});

test("unsaved text outlives another template's save, its own refusal, a failed read and another section", async () => {
  const hq = await openAgreements();
  for (const label of [HOST_TEMPLATE, TRAVEL_TEMPLATE]) {
    await unfoldTemplate(label);
    // The trailing space tells typed text from saved text, because the server trims what it
    // stores.
    await userEvent.type(fieldOf(label), '新 ');
  }
  // Keeps the travel template's save pending while the host template is saved and read again.
  const slow = Promise.withResolvers();
  hq.answerWith('/admin/agreement-templates/PRINCIPAL_DIRECT_TRAVEL', () => slow.promise);
  await userEvent.click(button('保存模板', block(TRAVEL_TEMPLATE)));
  await userEvent.click(button('保存模板', block(HOST_TEMPLATE)));
  // The server has trimmed it.
  await waitFor(() => expect(fieldOf(HOST_TEMPLATE)).toHaveValue(`${HOST_TEMPLATE}新`));
  // The other template's save is still running, and finishing the first must not release it.
  expect(button('保存中...', block(TRAVEL_TEMPLATE))).toBeDisabled();
  slow.resolve({});
  await settled();

  // Refuses the next PUT and no more, so later saves go through again.
  hq.api.faults.add({ method: 'PUT', path: '/admin/**', once: true, fail: { status: 200, body: { success: false } } });
  await press('保存模板', block(TRAVEL_TEMPLATE));
  expect(hq.alert).toHaveBeenLastCalledWith('保存协议模板失败');

  // The fault is planted while the save is being answered, so the next read of the templates is
  // the one that fails.
  hq.answerWith('/admin/agreement-templates/HOST_OFFLINE_FULFILLMENT', () =>
    hq.api.faults.add({ path: '/admin/agreement-templates', once: true, fail: { status: 500 } }),
  );
  await press('保存模板', block(HOST_TEMPLATE));
  await press('重新读取', block('正式协议目录'));
  // This lookup trims the field's value before comparing, which is why the space is missing here.
  // The exact check comes last.
  await screen.findByDisplayValue(`${TRAVEL_TEMPLATE}新`);
  await userEvent.click(screen.getByText('对账与分账'));
  await userEvent.click(screen.getByText('主体与协议'));
  // Nothing was unfolded after coming back: an entry with unsaved text opens by itself. The space
  // shows that the text is still the typed one.
  expect(fieldOf(TRAVEL_TEMPLATE)).toHaveValue(`${TRAVEL_TEMPLATE}新 `);
});

test('what a colleague has saved in a template is taken over, and both texts of the same field are shown', async () => {
  const hq = await openAgreements();
  await unfoldTemplate(HOST_TEMPLATE);
  const colleague = await signedInTo(hq.api, 'headquarters');
  const stored = async () =>
    (await colleague('/admin/agreement-templates')).data.find(
      ({ label }: { label: string }) => label === HOST_TEMPLATE,
    );
  const { type, draft, defaultTemplate } = await stored();
  // Copied because the titles are changed in place below. The colleague alters sections 1 and 3,
  // the user 2 and 3, so they collide on the third.
  const sections = structuredClone(defaultTemplate.displaySections);
  sections[0].title = '主体（修订）';
  sections[2].title = '结算（同事）';
  // Saved after the page was read, so the page still holds the older text.
  await colleague(`/admin/agreement-templates/${type}`, { ...draft, displaySections: sections }, 'PUT');

  await userEvent.type(fieldOf(HOST_TEMPLATE, '第 2 节标题'), '规则');
  await userEvent.type(fieldOf(HOST_TEMPLATE, '第 3 节标题'), '（我）');
  await press('保存模板', block(HOST_TEMPLATE));
  expect(hq.alert).toHaveBeenLastCalledWith(expect.stringMatching(/刚刚有了变化，这次操作没有提交/));
  // The first attempt sends nothing; it is stopped before the PUT.
  expect(hq.writes()).toEqual([]);
  // Only the third heading is named before the form begins, since the other changes do not
  // collide.
  expect(block(HOST_TEMPLATE)).toHaveTextContent(/现在保存的是：第 3 节标题结算（同事）协议标题/);

  // Having seen the colleague's text, the user saves again, and this time it is sent.
  await press('保存模板', block(HOST_TEMPLATE));
  const titles = (await stored()).draft.displaySections.map(({ title }: { title: string }) => title);
  // The first heading is the colleague's and the second the user's; on the third the user's text
  // wins.
  expect(titles.slice(0, 3)).toEqual(['主体（修订）', '上架与审校规则', '结算（我）']);
  expect(holdsTyped()).toBe(false);
});

test('a sealed template can only be read, with the first six of its versions', async () => {
  // Revisions run from 9 to 1, so six entries end at 4.
  const versionHistory = Array.from({ length: 9 }, (_, index) => ({ revision: 9 - index }));
  const draft = { displaySections: [{ title: '一' }] };
  await openAgreements({ '/admin/agreement-templates': [{ type: 'A01', sealed: true, draft, versionHistory }] });
  // The template has no label, and the general name stands in as its title.
  await unfoldTemplate('协议模板');
  const controls = block('协议模板').querySelectorAll('input, textarea, button');
  // The four are the title field, the heading and text of the single section, and the save button.
  expect(controls).toHaveLength(4);
  for (const control of controls) expect(control).toBeDisabled();
  // Without a saved time the entry shows "--", and without a name 平台. Nothing follows v4 but the
  // sealed button.
  expect(block('协议模板')).toHaveTextContent(/v4 · 平台保存保存时间：-- · 保存人：平台正文已封版$/);
});
