/*
 * Checks the reading pages against a local API, and the caption rule of `readGallery` directly.
 * The page tests render a component at an address with its route pattern, then look at the visible
 * text, the requests sent or the path reached.
 */
import { screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, it } from 'vitest';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { readGallery } from './gallery.ts';
import { RouteQuoteDetail } from './RouteQuoteDetail.tsx';
import { TravelGallery } from './TravelGallery.tsx';
import { TravelItinerary } from './TravelItinerary.tsx';

it('a gallery says each caption once, and varies its frames', () => {
  // The second 甲 is a repeat, 引子 is the intro and the space is blank, so captions remain only at
  // the first and fifth places.
  const captions = ['甲', '甲', '引子', ' ', '乙', '', ''].map((caption) => ({ caption }));
  expect(readGallery({ intro: '引子\n' }, captions).images.map(({ shape, caption }) => shape + caption)).toEqual([
    'portrait甲',
    'square',
    'square',
    'wide',
    'square乙',
    'portrait',
    'wide',
  ]);
});

it.each([
  ['/:id', 'route-zhuanchang', '骑马走一段转场的路', '/travel-routes/route-zhuanchang/gallery'],
  ['/:volumeKey', 'highlands', '风雪与牧场', '/travel-volumes/highlands/gallery?principalId=yeerlan'],
])('the gallery at %s', async (route, key, name, asked) => {
  // Both addresses carry `principalId`, but only the volume request passes it on; the exact list
  // also proves that nothing else was asked for.
  const { requests } = startLocalApi();
  renderScreen(<TravelGallery />, { at: `/${key}?principalId=yeerlan`, route });
  await screen.findByRole('heading', { name });
  expect(requests).toEqual([`GET /api${asked}`]);
});

it("the full itinerary has the texts for every package, not the free tier's notes", async () => {
  startLocalApi();
  renderScreen(<TravelItinerary />, { at: '/route-zhuanchang', route: '/:id' });
  expect(await screen.findByText(/碗一空就会被添满/)).toBeVisible();
  expect(screen.queryByText(/不安排/)).toBeNull();
});

it('a quote shows what it was handed and leads back to its route', async () => {
  // The slash in the id shows that it is encoded on the way back: `r/1` must become `r%2F1`, or it
  // would read as two path segments.
  const state = { routeId: 'r/1', referencePayload: { kind: 'dining', gallery: [''] } };
  const { path } = renderScreen(<RouteQuoteDetail />, { at: { pathname: '/quote', state }, route: '/quote' });
  expect(screen.getByRole('main')).toHaveTextContent(/第1天味章.*这一段引文仍在补写。.*这一段图集仍在补齐。/);
  await userEvent.click(screen.getByRole('button', { name: '回到此程' }));
  expect(path()).toBe('/guest/tour/r%2F1');
  // Rendered a second time without any state, the page must show its fallback text.
  renderScreen(<RouteQuoteDetail />);
  expect(screen.getByText('这一页的引文仍在归档中。')).toBeVisible();
});
