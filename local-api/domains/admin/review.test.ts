/*
 * Plays headquarters' decisions on works, territories, supplier capabilities, product lifecycles
 * and agreement requirements through the API, then reads what the other side sees. The setup
 * before each test opens an API and a headquarters session on it; a test that needs a performer,
 * host or supplier signs them in on the same API. Decisions go in as requests, and their effects
 * are read back from public or personal endpoints. Platform notices are the exception: they are
 * read straight from the records in `api.world`.
 */
import { beforeEach, expect, test } from 'vitest';
import { type Ask, signedInTo } from '#testing/signedInTo.ts';
import { createLocalApi, type LocalApi } from '../../app.ts';
import { openPlatformThread } from '../../records/messages/threads.ts';

/**
 * The notice table below spells this text out at the end of each message, so changing it here
 * breaks those expectations.
 */
const reason = { reason: '已核实' };

let api: LocalApi;
let headquarters: Ask;
beforeEach(async () => {
  api = createLocalApi();
  headquarters = await signedInTo(api, 'headquarters');
});

test('a first work waits unseen; approved, it stands in the feed and on the map', async () => {
  const host = await signedInTo(api, 'newHost');
  // Returns the number of stories in the city's feed and the city's flag on the map. The map has
  // to list the city even while it has no public works: without an entry, `find` gives undefined
  // and reading the flag throws.
  async function inLijiang() {
    const { stories } = (await host('/feed/home?cityCode=530700')).data;
    const { cities } = (await host('/discovery/lit-cities')).data;
    return [stories.length, cities.find(({ cityCode }: { cityCode: string }) => cityCode === '530700').hasPublicWorks];
  }
  const story = { title: '雪山下的院子', body: '石头墙。', imageUrls: ['data:image/png;base64,AAAA'] };
  const { id } = (await host('/image-stories', { ...story, narrativeTerritoryCode: '530700' })).data;
  // A new submission is expected at the end of the queue, so the last entry must carry the id just
  // returned.
  expect((await headquarters('/admin/review-queue')).data.videos.at(-1)).toMatchObject({ id, hqReady: true });
  expect(await inLijiang()).toEqual([0, false]);

  await headquarters(`/admin/image-stories/${id}/approve`, {});
  expect(await inLijiang()).toEqual([1, true]);
  // A decided work can't be decided again, not even the other way.
  expect(await headquarters(`/admin/image-stories/${id}/reject`, {})).toMatchObject({ code: 'WORK_DECIDED' });
});

test('the public sees the approved version of a work until the next one is approved', async () => {
  const performer = await signedInTo(api, 'performer');
  // Headquarters does the asking, so the public path has to give the approved title even to those
  // who may see the pending one.
  const titleInPublic = async () => (await headquarters('/videos/film-chan-ge')).data.video.title;
  const approved = await titleInPublic();
  // Two edits before any decision: the queue must then show the later title, and the approval must
  // publish 蝉二 rather than 蝉一.
  for (const title of ['蝉一', '蝉二']) await performer('/content/film-chan-ge', { title }, 'PATCH');
  expect(await titleInPublic()).toBe(approved);
  expect((await headquarters('/admin/review-queue')).data.videos.at(-1)).toMatchObject({ title: '蝉二' });
  await headquarters('/admin/videos/film-chan-ge/approve', {});
  expect(await titleInPublic()).toBe('蝉二');
});

test('the author of a rejected work reads why', async () => {
  await headquarters('/admin/videos/film-jingjiu-ge/reject', { adminNotes: '收音不清' });
  const { data } = await (await signedInTo(api, 'performer'))('/content/user/yang-wanqiu');
  // What headquarters sends as `adminNotes` reaches the author as `reviewNote`.
  expect(data[0]).toMatchObject({ id: 'film-jingjiu-ge', status: 'REJECTED', reviewNote: '收音不清' });
});

// Some refusals depend on the pairing in the path. The Qiandongnan territory is approved under
// `user-gulou-troupe` in the last test, but under `user-supplier` it is NOT_FOUND. The troupe's
// NOT_READY is the state before that test's grant and approval.
test.each([
  ['/admin/videos/film-kaiyao/approve', 'WORK_NOT_READY'],
  ['/admin/videos/image-story-lasi/approve', 'NOT_FOUND'],
  ['/admin/videos/film-muge/render-retry', 'NOTHING_TO_RETRY'],
  ['/admin/role-territories/role-territory-yang-wanqiu/approve', 'TERRITORY_CONFLICT'],
  ['/admin/suppliers/user-supplier/territories/supplier-territory-qiandongnan/approve', 'NOT_FOUND'],
  ['/admin/suppliers/user-gulou-troupe/operating-status', 'NOT_READY'],
])('%s is refused', async (path, code) => {
  // One body serves all the rows: it carries a reason and an operating status, whichever the
  // endpoint asks for.
  expect(await headquarters(path, { ...reason, operatingStatus: 'ACTIVE' })).toMatchObject({ code });
});

test.each([
  ['/admin/users/yang-wanqiu/roles/ARTIST_BASIC/terminate', 'yang-wanqiu', 'Quenlo合作已解除。已核实'],
  [
    '/admin/suppliers/user-gulou-troupe/capabilities/SUPPLIER_TRAVEL_PERFORMANCE/reject',
    'user-gulou-troupe',
    '经营能力申请已驳回：旅行／演出经营。已核实',
  ],
  [
    '/admin/suppliers/user-supplier/territories/supplier-territory-lijiang/reject',
    'user-supplier',
    '经营地域已驳回：云南 · 丽江市。已核实',
  ],
])('%s is told with its reason', async (path, personId, notice) => {
  await headquarters(path, reason);
  // The whole text is compared, so the reason has to follow the outcome as its own last sentence.
  expect(openPlatformThread(api.world, personId).messages.at(-1)?.content).toBe(notice);
});

// An approved request yields two notices, the decision and then the removal with the reason it was
// asked for. A rejected one yields only the decision.
test.each([
  ['APPROVED', ['的下架申请已通过。已核对', '已下架。原因：标签缺过敏原说明']],
  ['REJECTED', ['的下架申请未通过。已核对']],
])(
  'a supplier is told what headquarters takes off sale, and why, and cannot withdraw it: %s',
  async (decision, outcomes) => {
    const product = '/admin/v2/products/eryuan-plums';
    const asked = { action: 'DEACTIVATE', reason: '标签缺过敏原说明' };
    const { id } = (await headquarters(`${product}/lifecycle-requests`, asked)).data;
    const checked = { confirmed: true, confirmationScope: 'SUPPLIER_OPERATOR_SELF_REVIEW' };
    const supplier = await signedInTo(api, 'supplier');
    // The supplier tries this before the review, so the refusal comes from whose request it is and
    // not from a decision already made.
    expect(await supplier(`/supplier/v2/product-versions/${id}/withdraw`, checked)).toMatchObject({
      code: 'NOT_OWN_REQUEST',
    });
    await headquarters(`/admin/v2/product-versions/${id}/review`, { decision, note: '已核对' });
    // Applying is tried after a rejection too. The last notice must then still be the rejection,
    // which shows that applying added none.
    await headquarters(`/admin/v2/product-versions/${id}/apply-lifecycle`, {});
    const notices = openPlatformThread(api.world, 'user-supplier').messages.map(({ content }) => content);
    expect(notices.slice(-outcomes.length)).toEqual(outcomes.map((outcome) => `产品「洱源雕梅」${outcome}`));
  },
);

test('no collaboration is established with a principal whose role has ended, only turned down', async () => {
  // The role ends first, while the requirement already has both signatures, so signatures alone
  // must not be enough to execute it.
  await headquarters('/admin/users/shen-zhiyuan/roles/PRINCIPAL/terminate', reason);
  const { items } = (await headquarters('/admin/agreement-requirements?status=BOTH_SIGNED')).data;
  const { id } = items.find(({ subjectId }: { subjectId: string }) => subjectId === 'yu-ciqing');
  const requirement = `/admin/agreement-requirements/${id}`;
  expect(await headquarters(`${requirement}/execute`, {})).toMatchObject({ code: 'ROLE_NOT_ACTIVE' });
  // The refused execution has to leave the requirement open, or this rejection would fail as well.
  expect(await headquarters(`${requirement}/reject`, reason)).toMatchObject({ success: true });
});

test('with its capabilities and a territory confirmed, a supplier leaves its migration', async () => {
  const supplier = await signedInTo(api, 'migratingSupplier');
  const troupe = '/admin/suppliers/user-gulou-troupe';
  // The grant and the territory come before the status change, which is refused with NOT_READY
  // when neither has been done.
  await headquarters(`${troupe}/capabilities/SUPPLIER_TRAVEL_PERFORMANCE/grant`, reason);
  await headquarters(`${troupe}/territories/supplier-territory-qiandongnan/approve`, reason);
  await headquarters(`${troupe}/operating-status`, { ...reason, operatingStatus: 'ACTIVE' });
  // `toMatchObject` compares array lengths, so exactly one territory and four capabilities are
  // expected, in this order. Only the first capability is granted here by name; the last must stay
  // suspended.
  expect((await supplier('/me/operating-system-v2')).data.supplierIdentity).toMatchObject({
    migrationState: 'CURRENT',
    territories: [{ territoryCode: '522600' }],
    capabilities: [
      { capabilityCode: 'SUPPLIER_TRAVEL_PERFORMANCE', status: 'ACTIVE' },
      { capabilityCode: 'SUPPLIER_FULFILLMENT', status: 'ACTIVE' },
      { capabilityCode: 'SUPPLIER_SETTLEMENT', status: 'ACTIVE' },
      { status: 'SUSPENDED' },
    ],
  });
});
