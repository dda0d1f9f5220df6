/*
 * Tests the local API from the outside, by sending requests to a world and comparing what visitors
 * and signed-in users get back. openWorld gives a test its own API with helpers for asking,
 * signing in and collecting the public views of a person. Tests often change records in the world
 * directly, then ask again to see the effect. Since steps build on the state left by earlier ones,
 * their order within a test matters.
 */
import { expect, it } from 'vitest';
import { canEnterConsole, resolveIdentity } from '#core/session/identity.ts';
import { answerOf } from '#testing/signedInTo.ts';
import { createLocalApi } from './app.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from './demoAccounts.ts';
import { previewOf } from './records/agreements/templates.ts';
import { isShow, publicListings } from './records/listings/listings.ts';
import { listingView } from './records/listings/views.ts';
import { personOf } from './records/people/people.ts';
import { endRole, grantRole, type Role } from './records/people/roles.ts';
import { publications, retailCentsOf } from './records/published/products.ts';
import { addWork, worksOf } from './records/works/works.ts';
import type { Fields } from './replies.ts';

const { performer, host, traveller } = DEMO_ACCOUNTS;
/** The performer's film, under which she has written two of the six comments. */
const FILM = 'film-gulou-wange';
/** Nobody of the seed lives there. */
const HANGZHOU = '330100';

function openWorld() {
  const api = createLocalApi();

  /** The answer's data, or the code of its refusal. */
  async function ask(path: string, { token = '', method = 'GET', body = undefined as Fields | undefined } = {}) {
    // Without a token the header is sent empty, not left out.
    const headers = { Authorization: token && `Bearer ${token}` };
    // JSON.stringify(undefined) is undefined, so a GET carries no body; Request would throw if it
    // had one.
    const request = new Request(`http://localhost/api${path}`, { method, headers, body: JSON.stringify(body) });
    const answer = await answerOf(await api.fetch(request));
    // Destructuring a refusal's code gives undefined fields, not an error, so a failed step may
    // only show later.
    return answer.success ? answer.data : answer.code;
  }
  const post = (path: string, body: Fields, token = '') => ask(path, { method: 'POST', body, token });

  /** All that a visitor can learn of a person, one of their films and a city. */
  async function publicViews(personId: string, filmId: string, cityCode: string) {
    const { blockbusters } = await ask('/feed/home?limit=100');
    const { profiles } = await ask('/discovery/search');
    const { cities } = await ask('/discovery/lit-cities');
    // For something hidden, card, found and city are undefined, while film and page hold the code
    // of the refusal.
    return {
      card: blockbusters.find(({ id }: Fields) => id === filmId),
      film: await ask(`/videos/${filmId}`),
      page: await ask(`/profiles/${personId}`),
      found: profiles.find(({ id }: Fields) => id === personId),
      city: cities.find((city: Fields) => city.cityCode === cityCode),
    };
  }

  return {
    world: api.world,
    smsCode: api.smsCode,
    ask,
    post,
    publicViews,
    // A refused login gives undefined, which ask then treats as no token.
    signIn: async ({ phone }: { phone: string }) =>
      (await post('/auth/login', { phone, password: DEMO_PASSWORD })).token,
    changeProfile: (token: string, body: Fields) => ask('/user/profile', { method: 'PUT', body, token }),
  };
}

it('shows a changed profile wherever the person appears, and keeps their settings to themselves', async () => {
  const { ask, signIn, changeProfile, publicViews } = openWorld();
  const token = await signIn(performer);
  const profile = { nickname: '晚秋', avatar: '/new.png', locationLabel: '西湖边', territoryCode: HANGZHOU };
  // The body also asks for the ADMIN role; the last expectation shows that the roles stay as they
  // were.
  await changeProfile(token, { ...profile, email: 'private@example.com', roles: ['ADMIN'] });

  const views = await publicViews(performer.id, FILM, HANGZHOU);
  // A film stays where it was made.
  const work = { author: '晚秋', avatar: '/new.png', location: '黔东南 · 从江', cityCode: HANGZHOU };
  expect(views).toMatchObject({
    card: work,
    film: { video: work },
    page: { profile, videos: { blockbusters: [work] }, stories: [work] },
    found: { name: '晚秋', avatar: '/new.png', locationLabel: '西湖边', territoryName: '杭州市' },
    city: { creatorCount: 1, hasPublicWorks: true },
  });
  // The new name must also reach comments written before the change.
  expect(views.film.comments[0].replies[0].author).toBe('晚秋');
  // toMatchObject ignores extra keys, so only a search through the whole text can show that
  // nothing private came along.
  expect(JSON.stringify(views)).not.toMatch(/private@|13800000002/);
  expect((await ask('/auth/me', { token })).user).toMatchObject({
    ...profile,
    email: 'private@example.com',
    roles: ['TOURIST', 'ARTIST_BASIC'],
  });
});

it('lets a new user become a performer whose film is public only while it is approved', async () => {
  const { world, smsCode, post, changeProfile, publicViews } = openWorld();
  const phone = '13900000001';
  await post('/auth/request-code', { phone, purpose: 'register' });
  const { user, token } = await post('/auth/register', {
    phone,
    code: smsCode(phone),
    nickname: '新人',
    password: DEMO_PASSWORD,
    passwordConfirm: DEMO_PASSWORD,
    agreementAcceptances: ['A01_USER_SERVICE', 'A02_PRIVACY_POLICY'].map(previewOf),
  });
  await changeProfile(token, { territoryCode: HANGZHOU });
  // The returned record is kept because the test changes its status below, and the next request
  // must see that.
  const film = addWork(world, {
    authorId: user.id,
    locationLabel: '龙井村',
    content: { contentKind: 'VIDEO', title: '采茶', caption: '', isVertical: false, poster: '/a', mediaUrl: '/b' },
  });
  const look = () => publicViews(user.id, film.id, HANGZHOU);
  const collect = () => post('/social/collections/toggle', { videoId: film.id }, token);
  // Before the role is granted the person has a page, but is neither found by search nor counted
  // in a city.
  expect(await look()).toMatchObject({ found: undefined, city: undefined, page: { profile: { isArtist: false } } });

  grantRole(personOf(world, user.id), 'ARTIST_BASIC');
  // The role alone makes the person findable and counted in the city; the film stays hidden until
  // its status is ACTIVE.
  const withoutFilm = {
    card: undefined,
    film: 'NOT_FOUND',
    page: { profile: { isArtist: true }, videos: { blockbusters: [] } },
    found: { roleLabels: ['Quenlo'] },
    city: { roleCounts: { QUENLOZHE: 1 }, hasPublicWorks: false },
  };
  expect(await look()).toMatchObject(withoutFilm);
  // The refused toggle must leave nothing behind: had it counted, the second call would switch it
  // off again and collectionCount would be 0, not 1.
  expect(await collect()).toBe('NOT_FOUND');

  film.status = 'ACTIVE';
  await collect();
  const work = { title: '采茶', author: '新人', workLocationLabel: '龙井村', collectionCount: 1 };
  expect(await look()).toMatchObject({
    card: work,
    film: { video: work },
    page: { videos: { blockbusters: [work] } },
    city: { hasPublicWorks: true },
  });

  film.status = 'REJECTED';
  // Rejection hides the film again, but the role and the city's count of creators remain.
  expect(await look()).toMatchObject(withoutFilm);
});

it('hides a banned person with their works and comments, until the ban is lifted', async () => {
  const { world, ask, signIn, publicViews } = openWorld();
  const token = await signIn(host);
  const person = personOf(world, host.id);
  const look = async () => ({
    ...(await publicViews(host.id, 'film-shai-bu', '532900')),
    me: await ask('/auth/me', { token }),
  });
  const before = await look();

  person.accountStatus = 'BANNED';
  // toEqual treats an undefined key as absent, so this also demands that card, found and city are
  // undefined. The token from before the ban is refused too.
  expect(await look()).toEqual({ film: 'NOT_FOUND', page: 'NOT_FOUND', me: 'ACCOUNT_BANNED' });
  person.accountStatus = 'ACTIVE';
  expect(await look()).toEqual(before);

  personOf(world, 'user-xiaoman').accountStatus = 'BANNED';
  const { video, comments } = await ask(`/videos/${FILM}`);
  // Two fewer than the film's six, so the count must leave out what the ban hides.
  expect(video.commentCount).toBe(4);
  expect(JSON.stringify(comments)).not.toContain('小满');
});

// Each row pairs the roles to grant with the consoles they must open; the last one checks that two
// roles add up.
it.each<[Role[], string[]]>([
  [['ARTIST_HOST'], ['HOST_CONSOLE']],
  [['PRINCIPAL'], ['PRINCIPAL_CONSOLE']],
  [['SUPPLIER'], ['SUPPLIER_CONSOLE']],
  [['ADMIN'], ['HQ_REVIEW']],
  [
    ['ARTIST_HOST', 'SUPPLIER'],
    ['HOST_CONSOLE', 'SUPPLIER_CONSOLE'],
  ],
])('opens to %j the consoles %j until the roles are ended', async (roles, consoles) => {
  const { world, ask, signIn } = openWorld();
  const token = await signIn(traveller);
  const person = personOf(world, traveller.id);
  async function standing() {
    // Asked afresh with the same token, so a change of roles must take effect without a new
    // sign-in.
    const { user } = await ask('/auth/me', { token });
    // The filter keeps this order, and arrays are compared by position, so the rows above must
    // list their consoles in the same order.
    const keys = ['HOST_CONSOLE', 'PRINCIPAL_CONSOLE', 'SUPPLIER_CONSOLE', 'HQ_REVIEW'];
    const { profiles } = await ask('/discovery/search');
    return {
      ...user,
      consoles: keys.filter((key) => canEnterConsole(resolveIdentity(user), key)),
      readsOrders: (await ask('/supplier/orders', { token })) !== 'FORBIDDEN',
      isFound: profiles.some(({ id }: Fields) => id === traveller.id),
    };
  }

  for (const role of roles) grantRole(person, role);
  // The traveller is a TOURIST from the start; granted roles follow in the order of granting.
  const rawRoles = ['TOURIST', ...roles];
  expect(await standing()).toMatchObject({ roles: rawRoles, consoles, readsOrders: roles.includes('SUPPLIER') });

  for (const role of roles) endRole(person, role);
  // An ended role leaves roles but stays in rawRoles, and terminatedRoles names it.
  expect(await standing()).toMatchObject({
    roles: ['TOURIST'],
    rawRoles,
    terminatedRoles: roles,
    consoles: [],
    readsOrders: false,
    isFound: false,
  });
});

it('leaves the next world as the seed has it', async () => {
  // Opens a new world on each call, so the two looks share nothing but the seed.
  const look = () => openWorld().publicViews(performer.id, FILM, '522600');
  const before = await look();

  const { world } = createLocalApi();
  endRole(personOf(world, performer.id), 'ARTIST_BASIC');
  // Writes into nested content on purpose: if worlds held only shallow copies of the seed, the new
  // title would turn up in the next one.
  for (const { content } of worksOf(world).values()) content.title = '改过';

  expect(await look()).toEqual(before);
});

it("names on a show's card the price of the cheapest ticket on sale", () => {
  const { world } = createLocalApi();
  const shows = publicListings(world).filter(isShow);
  // Pairs each published version with the shows that sell its product; a show without a
  // publication drops out.
  const sales = publications(world).flatMap(({ product, version }) =>
    shows.filter(({ publishedProductId }) => publishedProductId === product.id).map((show) => ({ show, version })),
  );
  // With no pairs the loop below would check nothing and the test would still pass.
  expect(sales).not.toEqual([]);
  for (const { show, version } of sales) {
    // Prices are in cents: a cheapest ticket of 12800 must read ¥128起.
    expect(listingView(world, show).price).toBe(`¥${Math.min(...version.skus.map(retailCentsOf)) / 100}起`);
  }
});
