/*
 * Checks how records turn into reports: when a licence is in force, which status a category and a
 * supplier get, how suppliers are ordered and found, and how documents sent as text are read.
 * Records are made with readQualification, so its clean-up of codes and ids is tested along with
 * the rules.
 */
import { expect, test } from 'vitest';
import { readQualification } from './qualification.ts';
import { buildQualificationReports, isQualificationActive, locateReport } from './reports.ts';

/**
 * 23:30 in China is 15:30 UTC on the same day. The fixed time keeps the results independent of the
 * clock and the machine's time zone.
 */
const NOW = Date.parse('2026-07-25T23:30:00+08:00');

/**
 * The category code has a leading space and small letters on purpose: the rules are found just
 * when reading evens it out. Facts come last and override the defaults.
 */
const record = (qualificationType: string, status = 'APPROVED', facts = {}) =>
  readQualification({ supplierProfileId: 'a', categoryCode: ' performance_live', qualificationType, status, ...facts });

const LICENCE = record('BUSINESS_LICENSE');
const FILING = 'PERFORMANCE_VENUE_FILING';
/**
 * Records without it have no time at all and count as older.
 */
const LATER = { submittedAt: '2026-07-01' };

// A bare day lasts until midnight, so the 25th still holds. The third case names a moment, 23:00
// in Beijing, which passed half an hour ago.
test.each([
  ['2026-07-25', true],
  ['2026-07-24', false],
  ['2026-07-25T15:00:00Z', false],
  ['长期', true],
])('half an hour before midnight in Beijing, a licence until %s is in force: %s', (expiresAt, isActive) => {
  expect(isQualificationActive(record(FILING, 'approved', { expiresAt }), NOW)).toBe(isActive);
});

// A newer refusal leaves the approved filing in force. With equal times the order given decides,
// so the pending filing that stands second isn't current. A category without rules asks for
// nothing and is complete even with a rejected record.
test.each([
  ['one of the alternatives', 'APPROVED', [LICENCE, record(FILING), record('OTHER', 'REJECTED')]],
  ['none of the alternatives', 'SUPPLEMENT_REQUIRED', [LICENCE]],
  [
    'a pending and a rejected record',
    'PENDING_REVIEW',
    [record('BUSINESS_LICENSE', 'REJECTED'), record(FILING, 'PENDING_REVIEW')],
  ],
  ['a refused renewal', 'APPROVED', [LICENCE, record(FILING), record(FILING, 'REJECTED', LATER)]],
  ['two records of one time', 'APPROVED', [LICENCE, record(FILING), record(FILING, 'PENDING_REVIEW')]],
  [
    'crafts whose rights are proved with each product',
    'APPROVED',
    ['BUSINESS_LICENSE', 'CATEGORY_GOVERNANCE_DECLARATION'].map((type) =>
      record(type, 'APPROVED', { categoryCode: 'GOODS_CULTURAL_CREATIVE' }),
    ),
  ],
  ['a category without rules', 'APPROVED', [record(FILING, 'REJECTED', { categoryCode: 'OTHER' })]],
  [
    'a rejected and an incomplete category',
    'SUPPLEMENT_REQUIRED',
    [record(FILING, 'REJECTED'), record('BUSINESS_LICENSE', 'APPROVED', { categoryCode: 'HABITAT_STAY' })],
  ],
])('a report with %s is %s', (_, status, records) => {
  expect(buildQualificationReports(records, NOW)).toMatchObject([{ status }]);
});

// Counts go by status, missing types by what is in force. Approving the pending filing would still
// leave the business licence missing, hence false.
test('an expired licence is missing, and still counts as approved', () => {
  const records = [
    record('BUSINESS_LICENSE', 'APPROVED', { expiresAt: '2026-01-01' }),
    record(FILING, 'PENDING_REVIEW'),
  ];
  expect(buildQualificationReports(records, NOW)[0]).toMatchObject({
    counts: { approved: 1, pending: 1 },
    canApprovePendingReport: false,
    categories: [{ missingRequiredTypes: ['BUSINESS_LICENSE'] }],
  });
});

test('the supplier changed last stands first, and a whole id finds its own report', () => {
  // The second record has no supplier id, not even in a profile, and is left out.
  const reports = buildQualificationReports([
    LICENCE,
    record(FILING, 'APPROVED', { supplierProfileId: '' }),
    record(FILING, 'APPROVED', { ...LATER, supplierProfileId: '', supplierProfile: { id: 'ab', displayName: '歌队' } }),
  ]);
  expect(reports.map(({ id }) => id)).toEqual(['ab', 'a']);
  // " A" finds "a" although "ab" stands first and contains it. The display name isn't among the
  // texts searched here, so "歌队" finds nothing.
  expect([' A', 'b', '歌队'].map((query) => locateReport(reports, query)?.id)).toEqual(['a', 'ab', undefined]);
});

test('documents and their names may come as JSON text', () => {
  const sent = { documentUrls: '["/a"]', sensitivePayload: '{"documentNames":["执照"]}' };
  expect(readQualification(sent)).toMatchObject({ documentUrls: ['/a'], documentNames: ['执照'] });
  expect(readQualification({ documentUrls: '[' }).documentUrls).toEqual([]);
});
