/*
 * Fills in the supplier application with drawn pictures of a licence and an identity card and
 * checks that the text read from them lands in the right fields. Requests are recorded from the
 * start, to show when the recogniser is fetched and that nothing goes to another origin. The
 * second test blocks the script of the qualification form and checks that typed text survives
 * until the form is back.
 */
import { CARD_BACK, CARD_FRONT, drawPaper, LICENCE, photographPaper } from './drawnPapers.ts';
import { expect, expectAccessible, remembersFailedImports, test } from './fixtures.ts';

test('a verified user applies as supplier, and the device reads the papers without telling anybody', async ({
  page,
  context,
  browser,
  platform,
  baseURL,
  expectedErrors,
}) => {
  // The language data name settings of an older engine, and this one remarks on each as it starts.
  expectedErrors.push(/^Warning: Parameter not found/);
  const licence = await drawPaper(browser, LICENCE);
  const requests: string[] = [];
  const alerts: string[] = [];
  // Listening on the context instead of the page counts requests of other pages opened in it too.
  context.on('request', (request) => requests.push(request.url()));
  // Once a listener is attached, Playwright leaves dialogs to it, and the page stays blocked until
  // the dialog is accepted or dismissed.
  page.on('dialog', (dialog) => {
    alerts.push(dialog.message());
    void dialog.accept();
  });
  const field = (label: string) => page.getByLabel(label, { exact: true });
  const slot = (label: string) => page.locator('.form-field', { hasText: label }).locator('input[type=file]');
  const isOfRecogniser = (url: string) => url.includes('/ocr/');

  await platform.signIn('traveller');
  await page.goto('/Apply/supplier');
  await page.getByRole('button', { name: /文创产品/ }).click();
  await page.getByLabel('所在省份').selectOption('530000');
  await page.getByLabel('所在城市').selectOption('532900');
  await expect(field('请选择市')).toHaveValue('532900');
  // No paper has been chosen yet, so the recogniser mustn't have been fetched. The check near the
  // end that it was fetched later keeps this one from passing merely because the address changed.
  expect(requests.filter(isOfRecogniser)).toEqual([]);

  await slot('营业执照（所选类目共用）').setInputFiles(licence);
  await expect(page.getByText('已预填 6 项，请核对。')).toBeVisible();
  await expect(field('经营主体法定名称')).toHaveValue('大理云上陶器有限公司');
  await expect(field('统一社会信用代码')).toHaveValue('91532923MA6P4T7K2E');
  await expect(field('有效期开始')).toHaveValue('2019-03-05');
  await expect(field('营业执照长期有效')).toBeChecked();
  // Only province and city were selected by hand; the district is filled in after the licence has
  // been read.
  await expect(field('请选择区／县')).toHaveValue('532923');

  await slot('身份证人像面').setInputFiles(await photographPaper(browser, CARD_FRONT));
  await slot('身份证国徽面').setInputFiles(await drawPaper(browser, CARD_BACK));
  await expect(field('身份证号')).toHaveValue('11010519491231002X');
  await expect(field('身份证住址')).toHaveValue('云南省祥云县祥城镇人民路26号');
  await expect(field('证件有效期结束（长期填 9999-12-31）')).toHaveValue('2036-09-02');

  // The draft keeps the pictures and what was read from them.
  await page.getByRole('button', { name: '保存草稿' }).click();
  // Comparing the whole list, not just its last entry, also shows that no other alert came up
  // before.
  await expect.poll(() => alerts).toEqual(['供应商申请草稿已保存。']);
  await page.reload();
  // Three slots hold one page each: the licence and the two sides of the card.
  await expect(page.getByText('已上传 1 页，可继续添加')).toHaveCount(3);

  await page.getByRole('button', { name: '提交完整入驻表' }).click();
  await expect(page.getByRole('heading', { name: /本次仍需补充/ })).toBeInViewport();
  await expectAccessible(page);
  await page.getByRole('button', { name: '请填写有效的结算银行账号' }).click();
  await expect(field('银行账号')).toBeFocused();

  await field('银行账号').fill('53050171603800000412');
  await field('12位联行号（对公／单位结算卡必填）').fill('105751000015');
  await slot('对公开户或账户证明').setInputFiles(licence);
  await field('本人作为受益人时的类型').selectOption('OWNERSHIP_25_PERCENT');
  await field('受益权形成时间').fill('2019-03-05');
  await field('业务联系人邮箱').fill('li@mail.example');
  await field('您与主体的关系').selectOption('LEGAL_REPRESENTATIVE');
  // all() takes the boxes present at this moment without waiting for more, so the form has to be
  // complete by now.
  for (const tick of await page.getByRole('checkbox', { name: /一键复用|^我确认|^我已/ }).all()) await tick.check();
  await expect(page.getByRole('heading', { name: '本次补充材料已齐备' })).toBeVisible();

  await page.getByRole('button', { name: '提交完整入驻表' }).click();
  await expect(page.getByText('供应商准入工单审核中')).toBeInViewport();
  await expect(page.getByRole('definition')).toHaveText(['大理云上陶器有限公司', '文创产品', /^云南.* · 大理/]);
  await expect.poll(() => alerts.at(-1)).toContain('入驻资料已提交给Quenlo');
  await expectAccessible(page);

  expect(requests.filter(isOfRecogniser)).not.toEqual([]);
  // The slash after baseURL matters: without it, an origin on port 4000 would also let port 40001
  // pass. Addresses starting with data: or blob: are local to the browser and don't count.
  expect(requests.filter((url) => !url.startsWith(`${baseURL}/`) && !/^(data|blob):/.test(url))).toEqual([]);
});

test("when the form's second half can't be fetched, typing stays and its findings lead to what helps", async ({
  page,
  platform,
  expectedErrors,
}) => {
  expectedErrors.push(/Failed to (load resource|fetch dynamically)/);
  // Kept in a constant because unroute has to be given the same pattern as route.
  const formFile = /SupplierQualificationForm-.*\.js$/;
  await page.route(formFile, (route) => route.abort());
  await platform.signIn('traveller');
  await page.goto('/Apply/supplier');
  await page.getByLabel('经营主体法定名称').fill('大理云上陶器有限公司');
  await page.getByRole('button', { name: /文创产品/ }).click();
  await expect(page.getByText(/资质表单读取失败.*请先保存草稿/)).toBeVisible();

  await page.getByRole('button', { name: '提交完整入驻表' }).click();
  await page.getByRole('button', { name: '请填写有效的结算银行账号' }).click();
  // The bank account field isn't on the page while its form is missing, so the finding puts the
  // focus on the button that fetches the form.
  await expect(page.getByRole('button', { name: '重新读取表单' })).toBeFocused();

  await page.unroute(formFile);
  await page.getByRole('button', { name: '重新读取表单' }).click();
  // Where a failed import is remembered, only a new load of the page brings the form. The draft is
  // saved first, so that the typed name survives the reload.
  if (await remembersFailedImports(page)) {
    // The dialog blocks the page, so whatever accepts it has to be waiting before the click that
    // opens it.
    const saved = page.waitForEvent('dialog').then((dialog) => dialog.accept());
    await page.getByRole('button', { name: '保存草稿' }).click();
    await saved;
    await page.reload();
  }
  await expect(page.getByLabel('银行账号')).toBeVisible();
  await expect(page.getByLabel('经营主体法定名称')).toHaveValue('大理云上陶器有限公司');
});
