import { fireEvent, render, screen } from '@testing-library/react';
import { userEvent } from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { productOf, sentOffer, sentSession } from '#testing/publishedProducts.ts';
import { PublishedTravelDetailContent } from './PublishedTravelDetailContent.tsx';

const button = (name: string | RegExp) => screen.getByRole('button', { name });

test('an open departure is chosen with its cheapest offer, a closed one not at all', async () => {
  const product = productOf('TRAVEL_DOMESTIC', {
    sessions: [
      sentSession('去年', '2001-01-01T00:00:00Z'),
      sentSession('五月', '2099-05-01T00:00:00Z', { capacity: 12 }),
    ],
    offers: [
      sentOffer('旧', '去年', 1, { inventory: 5 }),
      sentOffer('单间', '五月', 1280),
      sentOffer('拼房', '五月', 980),
    ],
  });
  const choose = vi.fn();
  render(<PublishedTravelDetailContent product={product} onSelectSession={choose} onSelectOffer={choose} />);
  expect(button(/^去年.*预约已截止.*剩余 5/)).toBeDisabled();
  await userEvent.click(button(/^五月.*¥980起.*08:00 · 名额 12/));
  expect(choose.mock.calls).toEqual([['五月'], ['拼房']]);
});

const withPictures = (...urls: string[]) => (
  <PublishedTravelDetailContent
    product={productOf('TRAVEL_DOMESTIC', { media: urls.map((url) => ({ url, caption: url })) })}
  />
);

test('the gallery unfolds, and folds again for another product', async () => {
  const { rerender } = render(withPictures('山', '山', 'IMG_2'));
  await userEvent.click(button(/共 2 张 · 展开全部/));
  expect(button('查看图集大图')).toBeVisible();
  rerender(withPictures('海', '云'));
  expect(button(/展开全部/)).toHaveAttribute('aria-expanded', 'false');
});

test('two fingers zoom, the one that stays pans, and only an unzoomed picture closes from beside it', async () => {
  render(withPictures('山'));
  await userEvent.click(button('查看产品首图大图'));
  const picture = screen.getByRole('img', { name: '山' });
  const at = (...xs: number[]) => ({ touches: xs.map((clientX) => ({ clientX, clientY: 0 })) });

  fireEvent.touchStart(picture, at(250, 350));
  fireEvent.touchMove(picture, at(0, 600));
  fireEvent.touchEnd(picture, at(0));
  fireEvent.touchMove(picture, at(30));
  expect(picture).toHaveStyle({ transform: 'translate(30px, 0px) scale(4)' });
  fireEvent.mouseDown(screen.getByRole('dialog'));

  fireEvent.touchStart(picture, at(0, 400));
  fireEvent.touchMove(picture, at(0, 100.5));
  fireEvent.touchEnd(picture, at());
  expect(picture).toHaveStyle({ transform: 'translate(0px, 0px) scale(1)' });
  fireEvent.mouseDown(screen.getByRole('dialog'));
  expect(screen.queryByRole('dialog')).toBeNull();
});
