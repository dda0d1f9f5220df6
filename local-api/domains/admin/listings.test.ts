/*
 * Tests the review of products, routes, stays and product versions over HTTP, with headquarters on
 * one side and suppliers, hosts or travellers on the other. Signing in yields a function bound to
 * one account, and the tests alternate between these functions to see whether a decision on one
 * side shows on the other. Successful calls give their data and refused ones a bare status number,
 * so both can be compared directly.
 */
import { beforeEach, expect, test } from 'vitest';
import { todayInChina } from '#core/calendarDay.ts';
import { createLocalApi, type LocalApi } from '../../app.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '../../demoAccounts.ts';
import { staysOf } from '../../records/stays/stays.ts';

/**
 * Built anew before each test, so that an approval given in one does not show in the next.
 */
let api: LocalApi;
beforeEach(() => {
  api = createLocalApi();
});

/** Resolves with the data, or with the status of a refusal. */
async function signIn(account: keyof typeof DEMO_ACCOUNTS) {
  // Shared by all calls of this account: empty for the login itself, then carrying the token from
  // there on.
  const headers = new Headers();
  async function ask(path: string, body?: object) {
    // Without a body the method is undefined, which means GET. An empty object is truthy, so
    // passing {} is enough to make a POST.
    const response = await api.request(`/api${path}`, { method: body && 'POST', body: JSON.stringify(body), headers });
    return response.ok ? (await response.json()).data : response.status;
  }
  const { token } = await ask('/auth/login', { phone: DEMO_ACCOUNTS[account].phone, password: DEMO_PASSWORD });
  headers.set('Authorization', `Bearer ${token}`);
  return ask;
}

/**
 * Gives undefined for an id that is not in the list, which is what the toBeDefined checks rely on.
 */
const named = (id: string, list: { id: string }[]) => list.find((entry) => entry.id === id);

test.each([
  ['products', 'goods-gantong-cha'],
  ['products', 'show-dongnian-lusheng'],
  ['travel-routes', 'route-yunhe-titian'],
  ['habitats', 'stay-bantang-xixiang'],
])('of the %s, %s is public from its approval on, which is given once', async (kind, id) => {
  const [hq, traveller] = [await signIn('headquarters'), await signIn('traveller')];
  expect(await traveller(`/${kind}/${id}`)).toBe(404);
  // An approval has to accept a note that is null, not just one that is missing.
  await hq(`/admin/${kind}/${id}/approve`, { reviewNote: null });
  expect(await traveller(`/${kind}/${id}`)).toBeTypeOf('object');
  // Once approved, the entry is no longer waiting, and a second approval is a conflict.
  expect(await hq(`/admin/${kind}/${id}/approve`, {})).toBe(409);
});

test('goods sent back from the shelf tell their supplier why, and wait again once handed in', async () => {
  const [hq, supplier] = [await signIn('headquarters'), await signIn('supplier')];
  const id = 'goods-gantong-cha';
  await hq(`/admin/products/${id}/approve`, {});
  // A note of blanks counts as no reason. The refusal leaves the goods on the shelf, so the next
  // rejection can still go through.
  expect(await hq(`/admin/products/${id}/reject`, { reviewNote: ' ' })).toBe(400);
  await hq(`/admin/products/${id}/reject`, { reviewNote: '标签不符' });
  expect(named(id, await supplier('/supplier/products'))).toMatchObject({ status: 'REJECTED', reviewNote: '标签不符' });
  // The public page is closed to their own supplier too, who sees the goods only in the supplier's
  // list.
  expect(await supplier(`/products/${id}`)).toBe(404);
  await supplier(`/supplier/products/${id}/submit`, {});
  expect(named(id, await hq('/admin/products/processing-queue'))).toBeDefined();
});

test('a host reads why their stay came back; the note of its approval only headquarters does', async () => {
  const [hq, host] = [await signIn('headquarters'), await signIn('invitedHost')];
  const id = 'stay-ye-chunlan';
  // The body defaults to an object, so each step is sent as a POST.
  const act = (step: string, body = {}) => host(`/host/habitats/${id}/${step}`, body);
  // Reads the first stay in the host's list, so the test depends on that being the one under
  // review.
  const standing = async () => (await host('/host/habitats')).myHabitats[0].commerceSummary;
  // Each decision needs a submission before it, also the approval that follows a rejection.
  async function decide(step: string, reviewNote: string) {
    await act('submit-review');
    await hq(`/admin/habitats/${id}/${step}`, { reviewNote });
  }
  // The notice is written straight into the world, while image and open days go through the host's
  // endpoints. All three are in place before the first submission.
  Object.assign(staysOf(api.world).get(id)?.facts ?? {}, { bookingNotice: '带证件' });
  await act('image-slots/roomInteriorMain/upload', { sourceUrl: 'data:image/png;base64,AAAA' });
  await act('open-window', { startDate: todayInChina(), days: 3, price: 320 });

  await decide('reject', '主景模糊');
  expect(await standing()).toMatchObject({ status: 'REJECTED', reviewNote: '主景模糊' });
  await decide('approve', '已核对');
  expect(await standing()).not.toHaveProperty('reviewNote');
  await act('unpublish');
  // Taking the stay offline must not bring the approval's note into the host's view; the catalogue
  // of headquarters still shows it below.
  expect(await standing()).not.toHaveProperty('reviewNote');
  const onFile = named(id, await hq('/admin/habitats/catalog'));
  expect(onFile).toMatchObject({ commerceStatus: 'OFFLINE', reviewNote: '已核对' });
});

test('goods are reviewed at the price that the catalogue shows, and a stay without a price is not free', async () => {
  const hq = await signIn('headquarters');
  expect(named('goods-leishan-yin', await hq('/admin/products/catalog'))).toMatchObject({ price: 268 });
  // A missing price has to arrive as null, since a 0 would read as free of charge.
  expect(named('hotel-dali', await hq('/admin/habitats/catalog'))).toMatchObject({ basePrice: null });
});

test('the request to archive a draft reaches headquarters, and never gets it onto the shelf', async () => {
  const [hq, supplier] = [await signIn('headquarters'), await signIn('supplier')];
  const id = 'goods-diaomei';
  await supplier(`/supplier/products/${id}/archive-request`, { note: '不做了' });
  expect(named(id, await hq('/admin/products/catalog'))).toMatchObject({ status: 'INACTIVE' });
  // The catalogue lists the draft as INACTIVE while its request is pending, yet activating it is a
  // conflict. Refusing the request returns it to DRAFT.
  expect(await hq(`/admin/products/${id}/activate`, {})).toBe(409);
  await hq(`/admin/products/${id}/archive/reject`, { reviewNote: '再想想' });
  expect(named(id, await supplier('/supplier/products'))).toMatchObject({ status: 'DRAFT' });
});

test('a version that can’t be published is not left approved; a change replaces what was on sale', async () => {
  const [hq, supplier] = [await signIn('headquarters'), await signIn('fiveAgreements')];
  const publish = (id: string) =>
    hq(`/admin/v2/product-versions/${id}/review-and-publish`, { decision: 'APPROVED', note: '一致' });
  // Both versions are refused. The queue read afterwards shows that the first is still
  // PENDING_REVIEW and was not left half approved.
  expect(await publish('dong-cloth-v1')).toBe(409);
  expect(await publish('gulou-grand-song-v2')).toBe(409);
  expect(
    named('dong-cloth-v1', await hq('/admin/v2/product-versions/review-queue?status=PENDING_REVIEW')),
  ).toBeDefined();

  await publish('jingning-bridges-journey-v2');
  expect(await publish('jingning-bridges-journey-v2')).toBe(409);
  // Array lengths and order count in toMatchObject: exactly two versions, the new one first and
  // the one it replaced second.
  expect(named('jingning-bridges-journey', await supplier('/supplier/v2/products'))).toMatchObject({
    versions: [{ status: 'PUBLISHED' }, { status: 'SUPERSEDED' }],
  });
});

test('a supplier reads among the messages why a version was sent back', async () => {
  const [hq, supplier] = [await signIn('headquarters'), await signIn('fiveAgreements')];
  await hq('/admin/v2/product-versions/jingning-bridges-journey-v2/review', {
    decision: 'CHANGES_REQUIRED',
    note: '请补拍廊桥。',
  });
  // Opening the platform thread yields its id. The whole thread is then searched as text, so the
  // test does not depend on the shape of a message.
  const { id } = (await supplier('/support/threads/platform/open', {})).thread;
  expect(JSON.stringify(await supplier(`/messages/threads/${id}`))).toContain(
    '产品「过廊桥，到畲乡」待修改。请补拍廊桥。',
  );
});
