/*
 * Plays four stories that pass between several accounts: a performer's admission, a product's
 * sale, a disputed refund and a stay's booking. The page serves one person after another through
 * handOver and a login, while phone keeps a second session beside it. What one person enters is
 * looked for on the next one's screen, so the steps depend on their order. Browser dialogs are
 * answered in the background by answerQuestions, which has to be called before the first of them
 * can appear.
 */
import { readFile } from 'node:fs/promises';
import type { Locator, Page } from '@playwright/test';
import { addDays, todayInChina } from '#core/calendarDay.ts';
import { confirmNotice, handOver, logIn, submitForm, submitLogin } from './accountSteps.ts';
import { payAtCashier } from './buyingSteps.ts';
import { expect, expectAccessible, test } from './fixtures.ts';
import { label, openMap } from './mapSteps.ts';
import { draftCraft } from './supplierSteps.ts';

/** Several people's doings, one after another, through their own screens. */

const PICTURE = 'public/assets/brand/account-courtyard.webp';
const FILM = 'local-api/media/film-huaer.webm';

const SUPPLIER_DESK = '/web/supplier/legacy';
const HQ_COMMERCE = '/web/platform/commerce';

const button = (place: Page | Locator, name: string | RegExp) => place.getByRole('button', { name });
const cardIn = (page: Page, section: string, hasText: string) =>
  page.getByRole('region', { name: section }).getByRole('article').filter({ hasText });

/** Answers the browser's questions, by their beginnings, or takes what they propose. Gives what was told besides. */
function answerQuestions(page: Page, answers: Record<string, string> = {}): string[] {
  // This array is returned at once and goes on filling while the test runs, so the caller reads it
  // after the steps in question.
  const told: string[] = [];
  page.on('dialog', (question) => {
    if (question.type() !== 'prompt') told.push(question.message());
    // The words may stand anywhere in the message, and the first matching entry wins. Without a
    // match the dialog is accepted with its own default text.
    const answer = Object.entries(answers).find(([words]) => question.message().includes(words));
    return question.accept(answer?.[1] ?? question.defaultValue());
  });
  return told;
}

/** An order waits for this supplier from the beginning, and its alert lies over the welcome. */
async function logInAsSupplier(page: Page) {
  await submitLogin(page, 'supplier');
  await page.getByText('稍后处理', { exact: true }).click();
  await confirmNotice(page, '欢迎归来');
}

// Outside a test this applies to the whole file and triples the time limit.
test.slow();

test('who registers on the phone becomes a performer, whose film and home a visitor finds', async ({
  page,
  phone,
  platform,
}) => {
  const [phoneNumber, password, name, idNumber] = ['13912345678', 'harvest-2026', '阿依古丽', '652201199001011234'];
  const title = '葡萄架下的木卡姆';
  answerQuestions(page);
  answerQuestions(phone);
  // The next parameter leads to the settings after registration, where the account's security is
  // opened below.
  await phone.goto('/login?mode=register&next=%2Fguest%2Fsettings');
  await phone.getByLabel('手机号').fill(phoneNumber);
  await button(phone, '获取验证码').click();
  await phone.getByRole('checkbox').check();
  // The code exists only once the page has asked for it, so it is read after the button was
  // pressed.
  const code = await platform.smsCode(phoneNumber);
  await submitForm(phone, { 昵称: '阿依', 短信验证码: code, 密码: password, 再次输入密码: password });
  await confirmNotice(phone, '注册成功，欢迎你，阿依。');
  await button(phone, '账号安全').click();
  await button(phone, '实名认证 去认证').click();
  await phone.getByLabel('真实姓名').fill(name);
  await phone.getByLabel('身份证号').fill(idNumber);
  await phone.getByRole('checkbox').check();
  await button(phone, '发起实名认证').click();
  await expect(button(phone, '实名认证 已认证')).toBeVisible();

  // Needed twice, because headquarters takes over the same page in between and the performer has
  // to log in again.
  const logInAsPerformer = async () => {
    await submitForm(page, { 手机号: phoneNumber, 密码: password });
    await confirmNotice(page, '欢迎归来，阿依。');
  };
  await page.goto('/guest/me');
  await logInAsPerformer();
  await page.getByRole('link', { name: '查看身份与申请' }).click();
  await page.getByRole('article', { name: 'Quenlo身份' }).getByRole('link', { name: '进入申请' }).click();
  await page.getByLabel('所在省份').selectOption('650000');
  await page.getByLabel('所在城市').selectOption('650500');
  await page.getByLabel('标准民族').selectOption('维吾尔族');
  await page.getByLabel('入驻依据').fill('跟外公学了二十年木卡姆。');
  await page.getByLabel('表演样片').setInputFiles(FILM);
  await page.getByLabel('证明材料').setInputFiles(PICTURE);
  // all() does not wait: it takes the boxes present at that moment, which is why the form is
  // filled in first.
  for (const tick of await page.getByRole('checkbox').all()) await tick.check();
  await button(page, '提交申请').click();
  await expect(page.getByText('审核中', { exact: true })).toBeInViewport();

  await handOver(page, '/admin/dashboard');
  await logIn(page, 'headquarters');
  await expect(page.getByText('总部待处理提醒')).toBeVisible();
  await expectAccessible(page);
  await button(page, '打开蜂巢面板').click();
  await expect(button(page, '启用正式权限')).toBeVisible();
  await expectAccessible(page);
  await button(page, /^审核队列/).click();
  // The telephone number finds the applicant's row, as it belongs to this one registration.
  const applicant = page.getByRole('row').filter({ hasText: phoneNumber });
  await applicant.getByRole('button', { name: '批准' }).click();
  await confirmNotice(page, '申请已通过，身份已开通');
  await expect(applicant).toHaveCount(0);

  await handOver(page, '/guest/me');
  await logInAsPerformer();
  // Who can't be paid yet is kept from publishing.
  await button(page, '补齐个人收款资料').click();
  await page.getByRole('textbox', { name: '本人证件号码' }).fill(idNumber);
  await page.getByRole('textbox', { name: '本人借记卡号' }).fill('6228480402564890018');
  await page.getByRole('checkbox').check();
  await button(page, '提交个人资料并建立易宝记录').click();
  await button(page, '查询易宝审核状态').click();
  await expect(page.getByText('已完成', { exact: true })).toBeVisible();
  // Leaves the payment pages and starts again from the account page, now that the payment record
  // is complete and publishing is open.
  await page.goto('/guest/me');
  await page.getByRole('link', { name: '我的收藏', exact: true }).click();
  await button(page.getByRole('navigation', { name: '个人内容' }), '专题').click();
  await page.getByRole('link', { name: '提交作品' }).click();
  await page.getByLabel('选择视频').setInputFiles(FILM);
  // The preview shows that the browser has taken in the chosen file before it is named and
  // uploaded.
  await expect(page.locator('video')).toBeVisible();
  await page.getByLabel('标题').fill(title);
  await button(page, /^上传$/).click();
  await expect(page).toHaveURL(/\/creators\//);

  await handOver(page, '/admin/dashboard');
  await logIn(page, 'headquarters');
  await button(page, /^审核队列/).click();
  const waiting = page.getByRole('article', { name: title });
  await button(waiting, '弹窗预览').click();
  const film = page.getByRole('dialog').locator('video');
  // A visible player could still be stuck, so the film has to have moved past 0.1 seconds.
  await expect.poll(() => film.evaluate((video: HTMLVideoElement) => video.currentTime)).toBeGreaterThan(0.1);
  await page.keyboard.press('Escape');
  await expectAccessible(page);
  await button(waiting, '通过').click();
  await expect(waiting).toBeHidden();

  await handOver(phone, '/guest/feed');
  await openMap(phone);
  // The place is lit by the city chosen in the application, so this tap joins the admission, the
  // approved film and the map.
  await label(phone, '哈密').tap();
  await phone.getByText(title).click();
  // Nickname and city stand in neighbouring elements, whose texts run together without a space.
  await expect(phone.getByRole('dialog', { name: '视频详情' })).toContainText('阿依哈密市');
});

test('a product goes from its draft to a buyer, and its money stands alike at the supplier and at headquarters', async ({
  page,
  phone,
}) => {
  const name = '蓝染门帘';
  // The supplier's prompt for a tracking number appears when the shipment is registered, and the
  // number is expected on the order afterwards.
  answerQuestions(page, { 请输入物流单号: 'SF1024' });
  await page.goto('/web/supplier/dashboard');
  await logInAsSupplier(page);
  await draftCraft(page, name, PICTURE);
  const draft = page.getByRole('article', { name });
  // The preview is opened and its version confirmed before the draft is submitted for approval.
  await button(draft, '预览产品页面').click();
  await button(page, '确认当前版本').click();
  await button(page, '关闭预览').click();
  await button(draft, '确认并提交审核').click();
  await expect(draft).toContainText('已提交，等待平台审核');

  await handOver(page, '/web/platform/products/admission');
  await logIn(page, 'headquarters');
  await button(page.getByRole('article', { name }), '审核并发布').click();
  await button(page.getByRole('dialog'), '审核并发布').click();
  await expect(page.getByText(`「${name}」已审核并发布，消费者现在可以看到。`)).toBeInViewport();

  await phone.goto('/guest/catalog');
  await phone.getByRole('link', { name }).click();
  await phone.getByRole('link', { name: '选择规格' }).click();
  await button(phone, '登录后继续预订').click();
  await logIn(phone, 'traveller');
  await phone.getByRole('checkbox').check();
  await button(phone, '确认下单').click();
  // The buyer pays ¥140.00, of which ¥100.00 is later found as the supplier's share, in the list,
  // in the exported file and at headquarters.
  await payAtCashier(phone, '¥140.00');
  const bought = phone.getByRole('article', { name });
  await expect(bought).toContainText('待发货');

  await handOver(page, SUPPLIER_DESK);
  // Uses submitLogin alone, because the alert for the new payment is to be read and followed here;
  // logInAsSupplier would put it off.
  await submitLogin(page, 'supplier');
  const alert = page.getByRole('dialog', { name: '已收到付款，等待您确认' });
  await expect(alert).toContainText(name);
  await button(alert, '立即处理订单').click();
  const order = cardIn(page, '订单履约', name);
  await expect(order).toBeInViewport();
  await expectAccessible(page);
  await button(order, '确认接单').click();
  await button(order, '登记发货').click();
  await expect(order).toContainText('当前物流：顺丰速运 SF1024');

  // The phone still shows the order as it was before the shipment. After the reload the goods' tab
  // has to be chosen again, and bought, being a locator, finds the card anew.
  await phone.reload();
  await button(phone, '物产文创').click();
  await button(bought, '确认收货').click();
  await button(phone.getByRole('dialog'), /^确认/).click();
  await expect(bought).toContainText('已完成');

  await page.goto(`${SUPPLIER_DESK}?tab=reconciliation`);
  await expect(page.getByRole('listitem').filter({ hasText: name })).toContainText('¥100.00可结算');
  await expectAccessible(page);
  // Waits for the download from before the click, as the event could otherwise be missed.
  const download = page.waitForEvent('download');
  await button(page, '导出对账单').click();
  expect((await download).suggestedFilename()).toMatch(/^供应商对账单-/);
  // The quotes and commas belong to the exported file: name, amount and state have to be
  // neighbouring columns of one row.
  expect(await readFile(await (await download).path(), 'utf8')).toContain(`"${name}","100.00","可结算"`);

  await handOver(page, `${HQ_COMMERCE}?section=reconciliation`);
  await logIn(page, 'headquarters');
  const settlement = page.getByRole('article').filter({ hasText: name });
  await expect(settlement).toContainText(/可结算¥140\.00.*实际可分配 ?¥100\.00/);
});

test('a refused refund is ruled on and paid by headquarters, and all three see the same outcome', async ({
  page,
  phone,
}) => {
  const [name, reason, ruling] = ['苍山感通茶', '陶罐裂了一只', '确有破损，退还这一罐。'];
  // Both answers are used when headquarters rules. The 70 is half of the 140 the buyer asks for,
  // so the amount ruled can't be mistaken for the amount claimed.
  const told = answerQuestions(page, { 请输入平台裁定备注: ruling, 请输入裁定退款金额: '70' });
  await phone.goto('/guest/orders');
  await logIn(phone, 'traveller');
  await button(phone, '物产文创').click();
  const bought = phone.getByRole('article', { name });
  await button(bought, '申请售后').click();
  // Means whichever dialog is open on the phone, so the same locator serves the claim now and the
  // appeal later.
  const form = phone.getByRole('dialog');
  await form.getByLabel('售后类型').selectOption('部分退款');
  await form.getByLabel(/^申请金额/).fill('140');
  await form.getByLabel('申请原因').fill(reason);
  await button(form, '提交申请').click();
  await expect(phone.getByText('售后申请已提交')).toBeVisible();

  await page.goto(SUPPLIER_DESK);
  await logInAsSupplier(page);
  // The reason typed by the buyer identifies this case among the others, at the supplier and at
  // headquarters alike.
  const dispute = cardIn(page, '售后与退换货', reason);
  await button(dispute, '驳回').click();
  await expect(dispute).toContainText('已驳回，等待买家决定');
  await expect(dispute).toBeInViewport();
  await expect(cardIn(page, '服务工单', reason)).toContainText('当前责任：买家');

  // The phone learns of the refusal by reading the orders anew, and the appeal is made from the
  // refused claim.
  await phone.reload();
  await button(phone, '物产文创').click();
  await expect(bought).toContainText('当前证据不足或不符合售后条件');
  await button(bought, '申请平台介入').click();
  await form.getByRole('textbox').fill('收到时就裂了');
  await button(form, /提交/).click();
  await expect(bought).toContainText('平台处理中');

  await handOver(page, '/guest/me');
  await logIn(page, 'headquarters');
  await page.getByRole('link', { name: '进入工作台' }).first().click();
  await expect(page.getByRole('heading', { name: '现在需要处理' })).toBeVisible();
  await expectAccessible(page);
  await button(page, '先处理争议').click();
  const waiting = cardIn(page, '平台介入售后队列', reason);
  await expect(waiting).toContainText('申请金额：¥140.00');
  await button(waiting, '平台裁定通过').click();
  await expect(waiting).toBeHidden();
  // Both sections are unfolded before their cards are looked for.
  for (const section of ['售后风险面', '服务工单与仲裁']) {
    await button(page.getByRole('region', { name: section }), '展开').click();
  }
  // From here the card is found by the ruling's text, which didn't exist before the decision.
  const ruled = cardIn(page, '售后风险面', ruling);
  // The two shares add up to the refund: 50 + 20 = 70. The supplier's 50 turns up again as the
  // reversed amount at the end.
  await expect(ruled).toContainText('裁定退款：¥70.00 · 供应方责任 ¥50.00 · 平台责任 ¥20.00');
  await expectAccessible(page);
  await button(ruled, '送支付机构执行退款').click();
  await expect(ruled).toContainText('SUCCEEDED');
  // With no button left on the card, the same refund can't be sent a second time from here.
  await expect(ruled.getByRole('button')).toHaveCount(0);
  await expect(cardIn(page, '服务工单与仲裁', reason)).toContainText('已解决');
  // Takes the last three messages because earlier steps may have raised others. Prompts are not
  // among them, so the ruling's notice is followed directly by the question before the refund and
  // by its result.
  expect(told.slice(-3)).toEqual([
    '售后已裁定通过，待执行退款 ¥70.00',
    expect.stringContaining('确认将退款 ¥70.00'),
    '退款已执行，已退款 ¥70.00',
  ]);

  await phone.reload();
  await button(phone, '物产文创').click();
  await expect(bought).toContainText(`平台结论：${ruling}`);
  await expect(bought).toContainText('确认退款：¥70');

  await handOver(page, SUPPLIER_DESK);
  await logIn(page, 'supplier');
  await expect(dispute).toContainText(new RegExp(`裁定退款：¥70.00.*平台说明：${ruling}`));
  await button(page, '对账结算').click();
  await expect(page.getByRole('listitem').filter({ hasText: '¥50.00' })).toContainText('已回冲');
});

test('a host describes a stay and opens its nights; two of them are booked, and taken in the calendar', async ({
  page,
  phone,
}) => {
  const name = '雪山脚下的木楞房';
  // Counts from today's date in China. If today were the 10th, arrival would be the 11th, the
  // second night the 12th and departure the 13th: two nights, with the 13th itself unbooked.
  const [arrival, second, departure] = [1, 2, 3].map((days) => addDays(todayInChina(), days)) as [
    string,
    string,
    string,
  ];
  answerQuestions(page);
  await page.goto('/guest/host-habitats');
  await logIn(page, 'signedHost');
  const facts = {
    民宿名称: name,
    一句话摘要: '住进纳西人家的院子，早上看雪山。',
    基础价格: '300',
    容纳标签: '2人独住',
    房间内部事实: '一张大床\n火塘',
    外部环境事实: '石板路\n水渠',
    到达说明: '请在天黑前到。',
    接待边界: '不提供晚餐。',
    预订提醒: '请先告知抵达时间。',
  };
  // The keys are the labels of the form's fields, so an entry added to facts is filled in without
  // further code.
  for (const [fact, text] of Object.entries(facts)) await page.getByLabel(fact).fill(text);
  await button(page, '创建我的民宿').click();
  await button(page, '上架图片').click();
  for (const slot of ['门面主图', '外部环境', '房间主景']) {
    const picture = page.getByRole('group', { name: slot }).getByLabel('上传图片');
    // The one before it is there already while the page is still read anew.
    await expect(picture).toBeEnabled();
    await picture.setInputFiles(PICTURE);
    // The upload has to show up before the next slot is begun.
    await expect(button(page, `查看${slot}`)).toBeVisible();
  }
  await button(page, '房态管理').click();
  // The seven nights opened here include the ones the traveller will choose, and they are opened
  // before the stay is submitted.
  await button(page, '开放窗口').click();
  await expect(page.getByText('已开放 7 夜')).toBeInViewport();
  await button(page, '提交平台审校').click();
  // The disabled button shows that the stay now waits for headquarters and can't be submitted
  // twice.
  await expect(button(page, '等待平台审校')).toBeDisabled();

  await handOver(page, HQ_COMMERCE);
  await logIn(page, 'headquarters');
  await button(page.getByRole('navigation'), '历史商品审核').click();
  const waiting = page.getByRole('article', { name });
  await button(waiting, '查看详情').click();
  await button(page.getByRole('dialog'), '通过并公开').click();
  await expect(waiting).toHaveCount(0);

  await phone.goto('/guest/habitat-list');
  await phone.getByRole('link', { name }).click();
  await button(phone, '选择入住日期').click();
  await button(phone, arrival).click();
  // The second date chosen is the day of leaving, not the last night.
  await button(phone, departure).click();
  await button(phone, '确认日期').click();
  await button(phone, '登录后继续').click();
  await logIn(phone, 'traveller');
  await expect(phone.getByText(`${arrival} 入住 → ${departure} 退房`)).toBeVisible();
  await button(phone, '确认预订').click();
  await button(phone, '同意并去支付').click();
  // Two nights at the base price of 300 make ¥600.00.
  await payAtCashier(phone, '¥600.00');

  await handOver(page, '/guest/host-habitats');
  await logIn(page, 'signedHost');
  await button(page, '房态管理').click();
  // The date is anchored to the start of the entry, so that one mentioning the same day further on
  // isn't taken for it.
  const night = (day: string) =>
    page
      .getByRole('list', { name: '房态日历' })
      .getByRole('listitem')
      .filter({ hasText: new RegExp(`^${day}`) });
  await expect(night(arrival)).toContainText(/已确认待入住.*远山/);
  await expect(night(second)).toContainText('已确认待入住');
  // The day of departure is not a night of the stay, so it must remain open to other guests.
  await expect(night(departure)).toContainText('可订');
});
