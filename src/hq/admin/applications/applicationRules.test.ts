/*
 * Checks the row, approve button and detail layout rules against applications built from raw
 * records. The of helper sends each record through readQueuedApplication, so the rules see what
 * the reader yields and not hand-made objects. The small constants and helpers below it hold the
 * materials and summaries that the tables combine, and each table row names its expected result
 * first.
 */
import { expect, test } from 'vitest';
import { applicationTitle, countEvidenceUrls, passesFilters, qualificationQueryOf } from './applicationRow.ts';
import { approveButtonRule } from './approveRule.ts';
import { splitMediaUrls } from './detail/galleries.ts';
import { layoutOf } from './detail/layouts.ts';
import { readQueuedApplication } from './queuedApplication.ts';

/**
 * The defaults pass the operating entity gate and are pending, so a row states just what differs.
 * The facts are spread last and can replace the status, the governance or even the materials; the
 * untidy status has to come out of the reader as PENDING.
 */
const of = (targetRole: string, materials = {}, facts = {}) =>
  readQueuedApplication({
    targetRole,
    status: ' pending',
    operatingEntityGovernance: { readyForRoleApproval: true },
    materials,
    ...facts,
  });

/**
 * The leading space and lower case check that the workflow is still recognized as a retirement.
 */
const RETIREMENT = { workflowType: ' identity_role_retirement' };
const BATCH = { workflowType: 'PRINCIPAL_COLLABORATION_BATCH' };
/**
 * The version is text here, as the check converts it with Number; the two empty qualifications
 * supply the 2 in "0/2".
 */
const WORK_ORDER = { onboardingQualificationSchemaVersion: '4', onboardingQualifications: [{}, {}] };
const NO_ENTITY = { operatingEntityGovernance: null };
const invited = (invitationSummary: object) => ({ invitationSummary });
/**
 * Moves the application to the signing stage along with its signature counts.
 */
const signing = (formalSignatureSummary: object) => ({ status: 'PENDING_FORMAL_SIGNATURES', formalSignatureSummary });
/**
 * Takes the entity away as well, which shows that a supplier on the current schema is gated by
 * qualifications instead.
 */
const reviewed = (supplierQualificationSummary: object) => ({ ...NO_ENTITY, supplierQualificationSummary });

// Columns are the label, the buttons offered and the application. An empty second column means
// that neither approving nor rejecting is possible. Counts appear both as numbers and as text, so
// the reader has to make them comparable. The last row repeats a finished review under schema
// version 3, which falls back to the entity gate.
test.each([
  ['批准', 'approve reject', of('ARTIST_BASIC')],
  ['待主体核验', 'reject', of('PRINCIPAL', {}, NO_ENTITY)],
  ['待主体核验', '', of('PRINCIPAL', {}, { ...NO_ENTITY, ...signing({ readyForExecution: true }) })],
  ['批准停用身份', 'approve reject', of('PRINCIPAL', RETIREMENT, NO_ENTITY)],
  ['批准停用身份', '', of('PRINCIPAL', RETIREMENT, { status: 'APPROVED' })],
  ['批准内容身份', 'approve reject', of('PRINCIPAL', { applicationKind: 'principal_content' })],
  ['批准主理人身份', 'approve reject', of('PRINCIPAL', {}, invited({ total: 1, pendingCount: 1 }))],
  ['批准进入签约', 'approve reject', of('PRINCIPAL', {}, invited({ acceptedCount: '1', pendingCount: 1 }))],
  ['待协作对象回复', 'reject', of('PRINCIPAL', BATCH, invited({ acceptedCount: 1, pendingCount: '1' }))],
  ['暂无可签对象', 'reject', of('PRINCIPAL', BATCH, invited({ rejectedCount: 2 }))],
  ['待三方协议签齐', '', of('PRINCIPAL', {}, signing({ fullySignedCount: 2, total: 3 }))],
  ['执行生效', 'approve', of('PRINCIPAL', {}, signing({ readyForExecution: true }))],
  ['执行绑定生效', 'approve', of('PRINCIPAL', BATCH, signing({ readyForExecution: true }))],
  ['待资质 0/2', 'reject', of('SUPPLIER', WORK_ORDER)],
  ['待资质 3/5', 'reject', of('SUPPLIER', WORK_ORDER, reviewed({ approvedCount: 3, requiredCount: 5 }))],
  ['最终开通身份', 'approve reject', of('SUPPLIER', WORK_ORDER, reviewed({ readyForFinalApproval: true }))],
  [
    '待主体核验',
    'reject',
    of(
      'SUPPLIER',
      { ...WORK_ORDER, onboardingQualificationSchemaVersion: 3 },
      reviewed({ readyForFinalApproval: true }),
    ),
  ],
])('a row that reads %s offers "%s"', (label, offered, application) => {
  const { approveLabel, approveDisabled, showReject } = approveButtonRule(application);
  expect(approveLabel).toBe(label);
  // A button that is not offered leaves false in the list and is filtered out, so two missing
  // buttons give an empty string.
  expect([!approveDisabled && 'approve', showReject && 'reject'].filter(Boolean).join(' ')).toBe(offered);
});

// TOURIST has no title of its own, so it shows its code and none of the four identities finds it.
test.each([
  ['历史Tavrin · 停用申请', '历史Tavrin', of('ARTIST_HOST', RETIREMENT)],
  ['历史Tavrin档案', '历史Tavrin', of('SUPPLIER', { applicationKind: 'tavrin' })],
  ['主理人 · 追加协作', '主理人', of('PRINCIPAL', BATCH)],
  ['TOURIST', undefined, of('TOURIST')],
])('%s is listed under %s', (title, filter, application) => {
  expect(applicationTitle(application)).toBe(title);
  const filters = ['Quenlo', '主理人', '历史Tavrin', '供应商'];
  // find returns the first identity whose filter lets the application through, or undefined.
  expect(filters.find((identity) => passesFilters(application, { identity, source: 'ALL' }))).toBe(filter);
});

test('evidence counts once wherever it is named, and a portfolio counts', () => {
  const materials = {
    videoMediaUrl: 'a',
    videoMediaUrls: ['a', ''],
    complianceDocs: 'no list',
    onboardingQualifications: [{ documentUrls: ['b'] }, null],
    landscapeEvidence: { proofMediaUrls: ['b', 'c'] },
    portfolio: '两首歌',
  };
  // The four are a, b, c and the portfolio text; the repeated a and b, the empty string and the
  // value that is not a list add nothing.
  expect(countEvidenceUrls(materials)).toBe(4);
});

test('a supplier without a profile is looked for by the company name', () => {
  expect(qualificationQueryOf(of('SUPPLIER', { companyName: '青白陶瓷', displayName: '青白' }))).toBe('青白陶瓷');
});

// An empty certMediaUrls still wins over certMediaUrl, hence 0/3. Galleries split by kind vanish
// when empty, while those of three stay. The supplier's two lists share one address, which counts
// once, and a work order has no galleries at all.
test.each([
  [['表演样片（1/3）', '资质证明（0/3）'], of('TOURIST', { videoMediaUrl: 'a', certMediaUrl: 'b', certMediaUrls: [] })],
  [['景观视频（1/3）', '经验证明（0/3）'], of('PRINCIPAL', { localSceneryMediaUrls: ['a.mov'] })],
  [
    ['图片证据（1）'],
    of('SUPPLIER', { ...WORK_ORDER, onboardingQualifications: [], complianceDocs: ['a'], evidenceMediaUrls: ['a'] }),
  ],
  [[], of('SUPPLIER', { ...WORK_ORDER, complianceDocs: ['a'] })],
])('the galleries are %j', (titles, application) => {
  expect(layoutOf(application).galleries.map(({ title }) => title)).toEqual(titles);
});

test('films are told from pictures by their address', () => {
  // Recognized by an extension before the query, by the upload path and by the data type; a
  // picture extension after .mp4 makes it a picture.
  const videos = ['/a.MP4?x=1', '/api/uploads/videos/7', 'data:video/webm;base64,'];
  expect(splitMediaUrls(['/a.mp4.jpg', ...videos])).toEqual({ images: ['/a.mp4.jpg'], videos });
});
