import { expect, test } from 'vitest';
import { productOf, sentOffer } from '#testing/publishedProducts.ts';
import { isPlaceholderCaption } from './placeholderCaption.ts';
import { buildTravelPresentation } from './travelPresentation.ts';

const travelOf = (sent: object) => buildTravelPresentation(productOf('TRAVEL_DOMESTIC', sent));
const urls = (images: { url: string }[]) => images.map(({ url }) => url);

test('pictures are sorted by their use, and a day with only pictures is still a day', () => {
  const { fullGallery, heroPreview, itineraryDays } = travelOf({
    facts: {
      itinerary: [
        { location: '周城', description: '抵达' },
        { day: 'x', title: '无效' },
      ],
    },
    media: [
      { url: 'gallery' },
      { url: 'day-3', usageType: 'ITINERARY', metadataPayload: '{"dayNumber":3,"caption":"图片3"}' },
      { url: 'day-1', usageType: 'ITINERARY', metadata: { dayNumber: '1', caption: '到站' } },
      { url: 'cover', usageType: 'HIGHLIGHT' },
      { url: ' ', usageType: 'HIGHLIGHT' },
      { url: 'cover', usageType: ' cover ' },
    ],
  });
  expect(urls(fullGallery)).toEqual(['cover', 'cover', 'day-1', 'day-3', 'gallery']);
  expect(urls(heroPreview)).toEqual(['cover', 'day-1', 'day-3']);
  expect(itineraryDays).toMatchObject([
    { dayNumber: 1, title: '周城', summary: '抵达', images: [{ caption: '到站' }] },
    { dayNumber: 3, title: '第 3 天', summary: '', images: [{ caption: '' }] },
  ]);
});

test('offers find their departure by id or by the key of a draft', () => {
  const { departureOptions, unassignedOffers, minimumPrice } = travelOf({
    sessions: [{ id: 's1', clientKey: 'session-1' }, {}],
    skus: [
      sentOffer('unpriced', 's1', null),
      sentOffer('dear', 's1', 1280),
      sentOffer('cheap', null, 980, { sessionKey: 'session-1' }),
      sentOffer('loose', null, 500),
    ],
  });
  expect(departureOptions).toMatchObject([
    { id: 's1', offers: { length: 3 }, minimumPrice: 980 },
    { offers: [], minimumPrice: null },
  ]);
  expect(unassignedOffers).toMatchObject([{ id: 'loose' }]);
  expect(minimumPrice).toBe(500);
});

test('the words of a stored version are read, and blank ones left out', () => {
  expect(
    travelOf({
      facts: { departurePlace: '不读' },
      factsPayload: '{"durationDays":1,"inclusions":" "}',
      narrative: [{ title: '从真实发生的地方开始', text: '故事' }, { title: '从真实发生的地方开始' }],
      policiesPayload: '{"booking":" ","logistics":"接站","pets":"不可"}',
    }),
  ).toMatchObject({
    durationLabel: '1天0晚',
    quickFacts: [{ label: '行程天数', value: '1 天' }],
    serviceFacts: [],
    narrative: [{ title: '', body: '故事' }],
    policies: [{ label: '履约说明' }, { label: 'pets' }],
  });
});

test('a caption that nobody wrote is recognised', () => {
  const madeUp = ['旅行图片 3', '照片5', '图1', 'IMG_0042', 'img-7'];
  expect([...madeUp, '图5张', '地图5', 'IMG_A1', '图片３', ''].filter(isPlaceholderCaption)).toEqual(madeUp);
});
