/*
 * Renders the preview from fixture snapshots and checks the text that comes out: a draft with gaps
 * first, then the buyer's form against the full one.
 */
import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { productOf, sentOffer } from '#testing/publishedProducts.ts';
import { ProductPreview } from './ProductPreview.tsx';

// No router stands around these: the consoles show the preview wherever they like.

test('an unfinished draft says what is missing, and shows the lowest price that it has', () => {
  // The null price must be passed over and not count as zero, which leaves 99.5 as the lowest. NEW
  // is expected to appear as the bare code.
  const snapshot = productOf('GOODS_CULTURAL_CREATIVE', {
    title: '',
    offers: [sentOffer('未定价', null, null), sentOffer('大', null, 128), sentOffer('小', null, 99.5)],
    policies: { booking: ' ', physicalCommerce: { shippingFee: '' } },
    governance: { distribution: { publicSurfaces: ['CATALOG', 'NEW'] } },
  });
  const { container } = render(<ProductPreview snapshot={snapshot} />);
  // The match ignores element borders, so one string pins both the texts and their order.
  expect(container).toHaveTextContent('首图尚未上传产品名称尚未填写¥99.50');
  expect(container).toHaveTextContent('尚未选择标准省、市审核发布后一次性投影：产品目录、NEW商品信息尚未填写');
  expect(container).toHaveTextContent('购买须知配送与退货规则配送与退货规则待商家补充，当前不可下单。');
  expect(container).toHaveTextContent('提交时核验主体资质');
});

test.each(['TRAVEL_DOMESTIC', 'HABITAT_STAY'])("the buyer's form of %s leaves out the governance facts", (category) => {
  const snapshot = productOf(category, { contentHash: 'c0ffee' });
  // Rendering the full form first shows that the facts are missing later because of consumerOnly,
  // not because of the fixture.
  const { container, rerender } = render(<ProductPreview snapshot={snapshot} />);
  expect(container).toHaveTextContent(/草稿预览.*c0ffee/);
  rerender(<ProductPreview snapshot={snapshot} consumerOnly />);
  expect(container).not.toHaveTextContent(/草稿预览|c0ffee|投影/);
  expect(screen.getByRole('heading', { level: 1 })).toHaveTextContent('产品');
});
