/*
 * Drives headquarters' decisions on role applications through the local API and checks what they
 * leave behind for applicants, hosts and suppliers. The API and the headquarters session are
 * rebuilt before each test, because decisions change `api.world` and an application that has been
 * decided is refused a second time. Requests go through signed-in callers, while record functions
 * are called directly to arrange a situation (a ban, an ended role) or to read a result. The cases
 * rest on seeded ids and states, so a change to the seed can break them without any change to the
 * routes.
 */
import { beforeEach, expect, test } from 'vitest';
import { signedInTo } from '#testing/signedInTo.ts';
import { createLocalApi, type LocalApi } from '../../app.ts';
import { fileApplication, requireApplicant } from '../../records/applications/applications.ts';
import { entitiesFor, licenceSubjectOf } from '../../records/applications/entities.ts';
import { providerPageAddress } from '../../records/applications/providerPages.ts';
import { handInMerchantSupplement, merchantProfilesFor } from '../../records/merchants/merchantProfiles.ts';
import { openPlatformThread } from '../../records/messages/threads.ts';
import { findPayoutProfile } from '../../records/payouts/payoutProfiles.ts';
import { personOf } from '../../records/people/people.ts';
import { endRole } from '../../records/people/roles.ts';
import {
  addQualification,
  decideQualification,
  qualificationsFor,
  submitQualification,
} from '../../records/suppliers/qualifications.ts';

let api: LocalApi;
let hq: Awaited<ReturnType<typeof signedInTo>>;
beforeEach(async () => {
  api = createLocalApi();
  hq = await signedInTo(api, 'headquarters');
});

/**
 * Adds the `application-` prefix, so the tables below hold just the rest of an id. The same note
 * goes along with both verbs: the reject route demands it, and the approve route does not read its
 * body.
 */
const decide = (id: string, verb: string) =>
  hq(`/admin/role-applications/application-${id}/${verb}`, { adminNotes: '请补充材料' });

// Each row pairs a seeded application with the first obstacle that its decision meets.
// `batch-signing` stands here twice because it can be neither approved, as signatures are missing,
// nor rejected, as signing has begun.
test.each([
  ['user-applicant-studio-principal', 'approve', 'ENTITY_NOT_VERIFIED'],
  ['user-supplier-waiting-supplier', 'approve', 'QUALIFICATIONS_PENDING'],
  ['batch-signing', 'approve', 'SIGNATURES_MISSING'],
  ['batch-signing', 'reject', 'SIGNING_BEGUN'],
  ['yang-wanqiu-artist_basic', 'reject', 'APPLICATION_DECIDED'],
])('%s: %s is refused as %s', async (id, verb, code) => {
  expect(await decide(id, verb)).toMatchObject({ code });
});

// Two applications of one person are decided in opposite ways, so a decision that spilled over to
// the other would show.
test('an applicant gets the role that was approved, and the reason for the one that was not', async () => {
  const applicant = await signedInTo(api, 'waitingApplicant');
  await decide('user-applicant-waiting-artist_basic', 'approve');
  await decide('user-applicant-waiting-principal', 'reject');
  // The list is compared by position and length: exactly two entries, with the principal
  // application first although it was decided last.
  expect((await applicant('/role-applications/mine')).data).toMatchObject([
    { status: 'REJECTED', adminNotes: '请补充材料' },
    { status: 'APPROVED' },
  ]);
  // Matching the serialised profile as text also fixes the order: the region, then the role, then
  // the last word of the pattern must follow one another in the JSON.
  expect(JSON.stringify((await applicant('/profiles/user-applicant-waiting')).data)).toMatch(
    /黔东南.*ARTIST_BASIC.*侗族/,
  );
});

// One approval among the two decisions is enough for `RECEIVE`, whichever comes first. With two
// rejections the card stays at `HQ_REVIEWING`.
test.each([
  ['approve', 'reject', 'RECEIVE'],
  ['reject', 'approve', 'RECEIVE'],
  ['reject', 'reject', 'HQ_REVIEWING'],
])("an applicant's card goes to the provider after the last decision: %s, then %s", async (first, last, status) => {
  const applicant = await signedInTo(api, 'waitingApplicant');
  // The entity id and legal name are read from the applicant's own profile rather than written
  // here, so that the submitted card belongs to the entity the API already knows.
  const { operatingEntityId, legalName } = (await applicant('/identity/natural-payout-profile')).data;
  const certificate = { certificateType: 'IDCARD', certificateNo: '522601199001013027', phone: '13800000030' };
  const card = { operatingEntityId, name: legalName, ...certificate, bankCardNo: '6228480000003816' };
  await applicant('/identity/natural-payout-profile', { ...card, consentAccepted: true });
  await decide('user-applicant-waiting-artist_basic', first);
  // Even when the first decision was an approval, the card has to wait, because the principal
  // application is still open.
  expect(findPayoutProfile(api.world, 'user-applicant-waiting')).toMatchObject({ applicationStatus: 'HQ_REVIEWING' });
  await decide('user-applicant-waiting-principal', last);
  expect(findPayoutProfile(api.world, 'user-applicant-waiting')).toMatchObject({ applicationStatus: status });
});

// These applications concern a payee and a retirement, not a new role. The notice is compared with
// `toBe`, so it must name that subject and carry the reason, and one extra word about the role
// would fail the test.
test.each([
  ['ma-shihua-artist_basic', 'ma-shihua', '你的收款主体申请未通过审核：请补充材料'],
  ['user-free-puppeteer-artist_basic', 'user-free-puppeteer', '你的停用身份申请未通过审核：请补充材料'],
])('%s is refused without a word against the role that is held', async (id, personId, notice) => {
  await decide(id, 'reject');
  expect(openPlatformThread(api.world, personId).messages.at(-1)?.content).toBe(notice);
});

test('an applicant who was banned meanwhile gets no role', async () => {
  // The ban is written straight onto the person's record after the session and the application
  // exist, which is the "meanwhile" of the test.
  personOf(api.world, 'user-applicant-waiting').accountStatus = 'BANNED';
  expect(await decide('user-applicant-waiting-artist_basic', 'approve')).toMatchObject({ code: 'ACCOUNT_NOT_ACTIVE' });
  // The refused approval must leave the application waiting, or this rejection would meet
  // `APPLICATION_DECIDED`. A ban therefore blocks approval but not rejection.
  expect(await decide('user-applicant-waiting-artist_basic', 'reject')).toMatchObject({ success: true });
});

test.each(['batch-signed', 'batch-signing'])('%s binds nobody to a principal whose role has ended', async (id) => {
  const host = await signedInTo(api, 'invitedHost');
  const invitations = async () => (await host('/host/habitats')).data.pendingBindingInvitations;
  // Without this check the empty list at the end would prove nothing, since the host might never
  // have had an invitation.
  expect(await invitations()).not.toHaveLength(0);
  // Both principals lose the role so that the same body serves either batch.
  for (const principal of ['chen-chaosheng', 'shen-zhiyuan']) endRole(personOf(api.world, principal), 'PRINCIPAL');
  expect(await decide(id, 'approve')).toMatchObject({ code: 'ROLE_NOT_ACTIVE' });
  expect(await invitations()).toEqual([]);
});

// The table above shows this same application refused with `ENTITY_NOT_VERIFIED`. Here the licence
// is confirmed on the provider's page in between, and the approval succeeds without a new
// application, so the gate must look at the present state of the licence and not at the state when
// the application was sent.
test('a licence that is verified after the application was sent opens its gate', async () => {
  const subject = licenceSubjectOf(personOf(api.world, 'user-applicant-studio'), '91370703MA3T5K8R2N');
  await api.request(providerPageAddress(api.world, 'LICENCE', subject, '牧原'), { method: 'POST' });
  expect(await decide('user-applicant-studio-principal', 'approve')).toMatchObject({ success: true });
});

test('binding a payee does not give back a role that was ended meanwhile', async () => {
  const performer = personOf(api.world, 'ma-shihua');
  endRole(performer, 'ARTIST_BASIC');
  expect(await decide('ma-shihua-artist_basic', 'approve')).toMatchObject({ success: true });
  // `toEqual` compares the whole role map, so the approval may neither revive the ended role nor
  // add another one.
  expect(performer.roles).toEqual({ ARTIST_BASIC: 'TERMINATED' });
});

test('a retirement ends the role, and its former holder may apply again', async () => {
  await decide('user-free-puppeteer-artist_basic', 'approve');
  const person = personOf(api.world, 'user-free-puppeteer');
  expect(person.roles).toEqual({ ARTIST_BASIC: 'TERMINATED' });
  // `requireApplicant` throws for a person who may not apply. A `TERMINATED` entry stays in the
  // role map, and it must not count as holding the role.
  expect(() => requireApplicant(api.world, person, 'ARTIST_BASIC')).not.toThrow();
});

// A batch needs two approvals from headquarters. The first leads to a notice asking the host for
// the formal signature, and the second, after the signatures, makes the batch `EFFECTIVE`. A
// different batch for the now bound host is then refused.
test("a principal's batch takes effect once the host has signed, and a host is bound only once", async () => {
  const host = await signedInTo(api, 'invitedHost');
  await decide('batch-answered', 'approve');
  expect(openPlatformThread(api.world, 'user-invited-host').messages.at(-1)?.content).toContain('正式签署');
  for (const id of ['ouyuan', 'gucun']) await host(`/host/binding-invitations/binding-${id}/formal-sign`, {});
  expect(await decide('batch-answered', 'approve')).toMatchObject({ data: { phase: 'EFFECTIVE' } });
  expect(await decide('batch-signing', 'approve')).toMatchObject({ code: 'HOST_ALREADY_BOUND' });
});

test('a supplier is admitted after the last qualification, and finds the decisions and a merchant profile', async () => {
  const supplier = await signedInTo(api, 'waitingSupplier');
  // The papers must be decided before the application, which would otherwise be refused with
  // `QUALIFICATIONS_PENDING`, as in the table at the top.
  for (const { id } of qualificationsFor(api.world, 'user-supplier-waiting')) {
    await hq(`/admin/v2/qualifications/${id}/review`, { decision: 'APPROVED', note: '一致' });
  }
  expect((await decide('user-supplier-waiting-supplier', 'approve')).data).toMatchObject({
    phase: 'SUPPLIER_PLATFORM_APPROVED',
    merchantPreparation: { prepared: true },
  });
  expect((await supplier('/supplier/v2/qualifications')).data[0]).toMatchObject({
    status: 'APPROVED',
    reviewNote: '一致',
  });
  expect(JSON.stringify((await supplier('/me/payment-merchant-profiles')).data)).toContain('READY_TO_SUBMIT');
  // The application has signed the agreement, and its approval was headquarters' own signature.
  expect((await supplier('/supplier/agreement')).data).toMatchObject({ canSign: false, operatingAccessOpen: true });
});

// The two rows differ in whether the merchant is waiting for more papers. One at `REVIEW_BACK`
// moves on to `READY_TO_SUBMIT`, while a finished one stays `COMPLETED` and its application gets
// the plain `APPROVED` phase.
test.each([
  ['user-supplier-supplement', 'REVIEW_BACK', 'SUPPLIER_ONBOARDING_SUPPLEMENT_APPROVED', 'READY_TO_SUBMIT'],
  ['user-supplier-agent', 'COMPLETED', 'APPROVED', 'COMPLETED'],
])('the supplement of %s, whose merchant is at %s, is approved as %s', async (id, before, phase, after) => {
  const supplier = personOf(api.world, id);
  const [merchant] = merchantProfilesFor(api.world, supplier);
  expect(merchant?.stage).toBe(before);
  // A merchant without an open supplement has nothing to hand in, so this step is skipped for it.
  if (merchant?.supplement) handInMerchantSupplement(api.world, supplier, merchant.id);
  const application = fileApplication(api.world, supplier, 'SUPPLIER', {}, entitiesFor(api.world, supplier)[0]);
  expect((await hq(`/admin/role-applications/${application.id}/approve`, {})).data).toMatchObject({ phase });
  // `merchant` is the record read at the start, not a fresh copy, so this sees the stage that the
  // approval set on that same object.
  expect(merchant).toMatchObject({ stage: after });
});

test('an application goes back with its papers after the last of them is decided', async () => {
  const applicant = await signedInTo(api, 'waitingSupplier');
  const latest = async () => (await applicant('/role-applications/mine')).data[0];
  const [returned, ...others] = qualificationsFor(api.world, 'user-supplier-waiting');
  // The empty default for `id` is there for the type: `returned` may be undefined when the list is
  // destructured. The same note is sent with approvals and with the return, which matters for the
  // last check.
  const review = (id = '', decision = 'APPROVED') =>
    hq(`/admin/v2/qualifications/${id}/review`, { decision, note: '请补拍清晰' });
  await review(returned?.id, 'CHANGES_REQUIRED');
  // One returned paper does not send the application back while other papers are undecided.
  expect(await latest()).toMatchObject({ status: 'PENDING' });
  for (const { id } of others) await review(id);
  // The pattern allows a single reason, with no `；` to separate a second. The approved papers
  // carry the same note, so their notes must not be gathered into the reason.
  expect(await latest()).toMatchObject({
    status: 'REJECTED',
    adminNotes: expect.stringMatching(/^[^；]+：请补拍清晰$/),
  });
});

test('a draft is not in the queue, and a decision does not make a superseded record the newest', async () => {
  const [older] = qualificationsFor(api.world, 'user-supplier-waiting');
  if (!older) throw new Error('The seed has changed.');
  // Copied out before the decision, because `older` is a live record and would otherwise be
  // compared with itself.
  const { updatedAt } = older;
  const newer = addQualification(api.world, older);
  const { data } = await hq('/admin/v2/qualifications/review-queue?status=ALL');
  // Checked before the submission below, while the new record is still a draft. Even `status=ALL`
  // must leave it out.
  expect(JSON.stringify(data)).not.toContain(newer.id);
  submitQualification(newer);
  decideQualification(api.world, older.id, 'REJECTED');
  // If the late decision on the older record touched `updatedAt`, that record could pass for the
  // newest one.
  expect(older.updatedAt).toBe(updatedAt);
});

test('only an operator gets a stored document', async () => {
  // Both callers send this same body, so the different answers can come from nothing but the
  // session.
  const body = { url: 'https://api.test/api/uploads/papers/BUSINESS_LICENSE.svg' };
  const supplier = await signedInTo(api, 'supplier');
  expect(await supplier('/protected-artifacts/access', body)).toMatchObject({ code: 'FORBIDDEN' });
  expect(await hq('/protected-artifacts/access', body)).toMatchObject({ success: true });
});
