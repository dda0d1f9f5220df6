/*
 * Exercises the headquarters dashboard in three separate tests: a governance batch from composing
 * to execution, an AI project finalised while the settings hold unsaved input, and the scroll
 * position after switching projects. A sign-in as headquarters precedes each test. The batch test
 * ends outside the dashboard, with a search request that shows the effect.
 */
import { expect, expectAccessible, test } from './fixtures.ts';

test.beforeEach(({ platform }) => platform.signIn('headquarters'));

test('a batch is composed, approved and executed, and its performer can then be found', async ({ page }) => {
  const press = (name: string) => page.getByRole('button', { name }).click();
  await page.goto('/admin/dashboard');
  await press('治理批次');
  await page.getByRole('checkbox', { name: /孙巧云/ }).check();
  await page.getByLabel('松阳端午茶的供应商').selectOption({ label: '苍山物产 · ACTIVE' });
  await page.getByLabel('批次摘要').fill('旬邑剪纸艺人与端午茶');
  await press('生成治理批次预览');
  const preview = page.getByRole('region', { name: '当前批次预览' });
  await expect(preview).toContainText('未认领 → 苍山物产');

  await page.getByLabel('备份目录').fill('/backup/today');
  // Gives 64 characters, the length of a SHA-256 digest written in hexadecimal.
  await page.getByLabel('备份 SHA-256').fill('AB'.repeat(32));
  await page.getByLabel('审批说明').fill('名单与恢复记录已核对。');
  await page.getByLabel('批准短语').fill('我已核对并批准此批次');
  // Approval alone changes nothing yet: execution has its own phrase and its own button.
  await press('批准但暂不执行');
  await page.getByLabel('执行短语').fill('执行已批准治理批次');
  await expectAccessible(page);
  await press('执行已批准批次');
  await expect(preview).toContainText('批次已完成，进入逐项对账与抽样登录验证');
  // Once carried out, the performer is no longer offered for a new batch.
  await expect(page.getByRole('checkbox', { name: /孙巧云/ })).toHaveCount(0);
  // `page.request` shares the page's cookies but skips the interface, so the performer is looked
  // for in the raw search answer.
  expect(await (await page.request.get('/api/discovery/search')).text()).toContain('库家剪花');
});

test('a project is finalised and approved while a typed key waits, and no other host is asked', async ({
  page,
  baseURL,
}) => {
  const press = (name: string) => page.getByRole('button', { name }).click();
  // Collects the origin of every request the page makes. The listener is in place before the first
  // navigation, so the initial load counts as well.
  const origins = new Set<string>();
  page.on('request', (request) => origins.add(new URL(request.url()).origin));
  page.on('dialog', (dialog) => dialog.accept(dialog.defaultValue()));
  await page.goto('/admin/dashboard?section=ai-agents');
  // These entries stay unsaved while the project is finalised and approved below. The later save
  // succeeds only if that work has not wiped them.
  await page.getByLabel('OSS Access Key ID').fill('typed-access-key-1111');
  await page.getByLabel('OSS Access Key Secret').fill('typed-access-secret-2222');
  await page.getByLabel('Bucket').fill('travel-pictures');

  await press('定版 Travel 文案');
  await page.getByLabel(/文案槽位 JSON/).fill('{ "heroTitle": "等一阵风" }');
  await press('提交');
  await press('记录通过');
  const detail = page.getByRole('region', { name: '住进染坊，等风变蓝' });
  await expect(detail).toContainText('等一阵风');
  await expect(detail).toContainText('AI 草案结构完整，允许进入下一发布层。');

  await press('保存运行时配置');
  await expect(page.getByText('外部依赖条件已齐备。')).toBeVisible();
  // The label shows the first three and last four characters of the secret as proof that it was
  // stored, while the field itself is emptied.
  await expect(page.getByLabel('OSS Access Key Secret（当前 typ****2222）')).toHaveValue('');
  await expectAccessible(page);
  // An origin has no trailing slash or path, so this holds only for a `baseURL` written the same
  // way.
  expect([...origins]).toEqual([baseURL]);
});

test('a project that is chosen far down the one before opens at its head', async ({ page }) => {
  await page.setViewportSize({ width: 1440, height: 900 });
  await page.goto('/admin/dashboard?section=ai-agents');
  await page.getByText('AI 项目总数').waitFor();
  // Scrolls deep into the first project; if that position were kept, the heading of the next one
  // would be out of view.
  await page.getByText('发布槽位适配').scrollIntoViewIfNeeded();
  await page.getByRole('button', { name: /雷山手打银饰/ }).click();
  await expect(page.getByRole('heading', { name: '雷山手打银饰' })).toBeInViewport();
});
