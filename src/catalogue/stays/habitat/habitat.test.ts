/*
 * Checks the way from a raw record to what pages show. Records go through readHabitat first, so a
 * case spells out just the fields it is about; rooms, cards and details are then built from the
 * result. The cases cover free nights and prices, the room that names a stay, hotels, house rules,
 * the choice of texts and the lookup by key.
 */
import { expect, it } from 'vitest';
import { daysFrom } from '#core/calendarDay.ts';
import { indexHabitats, readHabitat } from './habitat.ts';
import { buildHabitatCard } from './habitatCard.ts';
import { buildHabitatDetail } from './habitatDetail.ts';
import { buildRoomEntries, DISPLAY_ONLY_HOTEL_NOTICE } from './roomEntries.ts';

/**
 * The lower-case status has to be read as free, since the counts below rest on it. Without a
 * priceValue the night has no price of its own.
 */
const open = (date: string, priceValue?: number) => ({ date, status: 'available', priceValue });
const roomsOf = (stay: object, date = '') => buildRoomEntries(readHabitat(stay), date);

// The columns are the wished date, the date offered, whether they match, and the first night in
// the window of ten. May 3 lies within the first ten nights, so the window still starts on May 1.
// May 12 lies beyond them and moves to the front. June 1 isn't on offer, so the room falls back to
// May 1.
it.each([
  ['', '2025-05-01', false, '2025-05-01'],
  ['2025-05-03', '2025-05-03', true, '2025-05-01'],
  ['2025-05-12', '2025-05-12', true, '2025-05-12'],
  ['2025-06-01', '2025-05-01', false, '2025-05-01'],
])('wished for %j, a room offers %s', (wished, selectedStartDate, matchedPreferredDate, firstTile) => {
  // Fifteen nights, of which the locked one must not count: availableCount is 14 and the first
  // date offered is May 1.
  const calendarWindow = [
    { date: '2025-04-30', status: 'LOCKED' },
    ...daysFrom('2025-05-01', 14).map((day) => open(day)),
  ];
  // The nights carry no price, so the base price given as the text '200' has to show up as 200 in
  // the window and as '200.00' on the room.
  const [room] = roomsOf({ basePriceValue: '200', calendarWindow }, wished);
  expect(room).toMatchObject({ selectedStartDate, matchedPreferredDate, availableCount: 14, price: '200.00' });
  expect(room.availabilityWindow).toHaveLength(10);
  expect(room.availabilityWindow[0]).toEqual({ date: firstTile, priceValue: 200 });
});

it('names a stay after the room that is free on the wished night, else after the cheapest', () => {
  // 小间 has an empty calendar and takes over the stay's, which makes it free on May 3 for 200. With
  // the one night of 大间 that adds up to an availableCount of 2.
  const stay = readHabitat({
    id: 'h1',
    calendarWindow: [open('2025-05-03', 200)],
    bookableHabitats: [
      { name: '大间', calendarWindow: [open('2025-05-04', 300)] },
      { name: '小间', calendarWindow: [] },
    ],
  });
  expect(buildHabitatCard(stay)).toMatchObject({
    name: '小间',
    price: '200.00',
    statusLabel: '5月3日可订',
    availableCount: 2,
  });
  expect(buildHabitatCard(stay, '2025-05-04')).toMatchObject({ name: '大间', priceValue: 300 });
});

it('offers no night of a hotel', () => {
  // The source type has to be recognised despite its spaces and lower case, and the open night
  // must still not be offered.
  const hotel = readHabitat({ sourceType: ' local_hotel_supplier ', calendarWindow: [open('2025-05-03')] });
  expect(buildHabitatDetail(hotel)).toMatchObject({
    availabilityWindow: [],
    nextAvailableDate: '',
    statusLabel: '仅随线路展示',
    sourceTypeLabel: '在地酒店',
    bookingNotice: DISPLAY_ONLY_HOTEL_NOTICE,
    principalRelation: DISPLAY_ONLY_HOTEL_NOTICE,
  });
});

it.each([
  [{}, '不接待宠物'],
  [{ copySlots: { host: { hostingBoundary: '请勿带宠物入住' } } }, '请勿带宠物入住'],
])('tells guests what the host has ruled out, with %j', (written, told) => {
  // The boundary in the intake form is what remains when the host's own copy slots, spread in
  // after it, say nothing.
  const stay = readHabitat({ intakeTemplate: { hostingBoundary: '不接待宠物' }, ...written });
  expect(buildHabitatDetail(stay).principalRelation).toBe(told);
});

it('takes a group of texts whole, and leaves out repeats, placeholders and what is no picture', () => {
  // The room brings its own hero group, so its intro stays empty although the stay has one. At the
  // stay, the same text in two slots is told once, and the folk song placeholder is left out. Of
  // the four gallery entries a single a.jpg remains after trimming.
  const stay = {
    gallery: ['null', ' a.jpg ', 'a.jpg', ''],
    copySlots: {
      hero: { heroIntro: '老院子' },
      stay: { spaceNarrative: '老院子' },
      place: { locationLead: '山下' },
      culture: { folkSongCue: '民歌线索仍待补齐。' },
    },
    bookableHabitats: [{ copySlots: { hero: { habitatTitle: '东屋' } } }],
  };
  expect(roomsOf(stay)[0]).toMatchObject({ name: '东屋', intro: '' });
  expect(buildHabitatDetail(readHabitat(stay))).toMatchObject({
    craftNarrative: '老院子',
    landscapeNarrative: '山下',
    heroImages: ['a.jpg'],
  });
});

it('has words for a stay of which little is known', () => {
  const view = buildHabitatDetail(
    readHabitat({ tags: ['茶', '竹', '陶', '布'], village: { location: '松阳', chief: { nickname: '阿沈' } } }),
  );
  expect(view).toMatchObject({ name: 'Quenlo民宿', price: '0.00', statusLabel: '待开放', capacity: '人数仍在补齐' });
  expect(view.hostNarrative.split('\n\n')).toEqual([
    expect.stringMatching(/^阿沈/),
    expect.stringMatching(/^阿沈/),
    expect.any(String),
  ]);
  // The `s` flag lets the dot cross the breaks between paragraphs: the place opens the first and
  // the tags close the last. Four tags go in and three are named.
  expect(view.landscapeNarrative).toMatch(/^松阳.*：茶、竹、陶。$/s);
});

it('finds a stay by id or name, and keeps a key for the first that has it', () => {
  // Both names come to the key 'yard', which the first stay keeps. Neither has a property id, and
  // that must not leave an entry under the empty key.
  const index = indexHabitats(
    [
      { id: 'A', name: 'Yard' },
      { id: 'b', name: ' yard ' },
    ].map(readHabitat),
  );
  expect([index.get('a')?.id, index.get('yard')?.id, index.has('')]).toEqual(['A', 'A', false]);
});
