/*
 * Fills in the workspace's form for a new craft and saves it as a draft. The page must already
 * show the workspace with its category buttons. It returns after the click on save without waiting
 * for a confirmation, so the caller has to wait for the saved card.
 */
import type { Page } from '@playwright/test';
import { factFieldsOf } from '#supplier/workspace/draft/categoryFacts.ts';

type Picture = Parameters<ReturnType<Page['getByLabel']>['setInputFiles']>[0];

/** Drafts a craft in the supplier's workspace, at ¥100 for the supplier, with all that a review asks for. */
export async function draftCraft(page: Page, name: string, picture: Picture): Promise<void> {
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click();
  const field = (label: string) => page.getByLabel(label, { exact: true });
  await press('文创');
  await press('新建产品');
  await field('首图').setInputFiles(picture);
  await page.getByLabel('实际产地省份').selectOption('530000');
  await page.getByLabel('实际产地城市').selectOption('532900');
  // Takes the labels from the application's own list, so a fact added there gets filled in as
  // well.
  for (const { label } of factFieldsOf('GOODS_CULTURAL_CREATIVE')) await field(label).last().fill('见包装');
  await field('产品名称').first().fill(name);
  await field('名称').fill('单幅');
  await field('供应商结算底价（元）').fill('100');
  await field('库存／名额').fill('12');
  await page.getByLabel('每单运费').fill('0');
  await page.getByLabel('可配送省份简称').fill('大陆');
  await field('物流／履约说明').fill('快递发货');
  await field('售后说明').fill('破损包退');
  await press('保存产品草稿');
}
