/*
 * Checks how raw agreement records end up as counts, labels and lines of text. The records go
 * through readAgreement first, so reading and wording are tested together, and the fields left out
 * bring up the placeholders. Expected times are formatted by formatDateTime as well, so the tests
 * don't depend on how it writes a date.
 */
import { expect, test } from 'vitest';
import { formatDateTime } from '#ui/dateTime.ts';
import { readAgreement } from './agreement.ts';
import {
  agreementStatusLabel,
  endingQuestion,
  mirrorDetails,
  partyName,
  timelineOf,
  waitingRemarks,
} from './agreementTexts.ts';
import { groupAgreements } from './groupAgreements.ts';

/**
 * Two different moments, so that a record holding both shows which field wins.
 */
const [EARLY, LATE] = ['2026-01-01T00:00:00Z', '2026-02-02T00:00:00Z'];

// A termination request gives 1 and 1, as it waits while the agreement stays on file. A family
// without that decision gives 0 and 1, and so does 'pending_review', which is not the exact code.
test.each([
  ['supplier', 'PENDING_REVIEW', 1, 0],
  ['seller', 'PENDING_REVIEW', 1, 0],
  ['host', 'TERMINATION_PENDING_REVIEW', 1, 1],
  ['principal', 'TERMINATION_PENDING_REVIEW', 1, 1],
  ['principal', 'PENDING_REVIEW', 0, 1],
  ['binding', 'TERMINATION_PENDING_REVIEW', 0, 1],
  ['supplier', 'pending_review', 0, 1],
] as const)('a %s agreement in %s waits %i times and is on file %i times', (family, status, waiting, filed) => {
  expect(groupAgreements([readAgreement(family, { status })], undefined)).toMatchObject({
    pendingAgreementCount: waiting,
    agreementMirrorCount: filed,
  });
});

test('a status is labelled whatever its case, and an unknown one is shown as it came', () => {
  expect(['suspended', 'Frozen', ''].map(agreementStatusLabel)).toEqual(['已暂停', 'Frozen', '--']);
});

// The last column is the raw time that should win: filedAt before signedAt for a binding, but
// signedAt for an artist, whose reviewedAt is passed over. The principal with only a phone stays
// unnamed, while the host is shown as 138.
test.each([
  [
    'principal',
    { version: 3, principalUser: { phone: '1' } },
    '未识别主理人',
    '合同号：V3 · 村落：-- · 模板版本：--',
    '',
  ],
  [
    'binding',
    { principalUser: { realName: '沈' }, hostUser: { phone: '138' }, filedAt: LATE, signedAt: EARLY },
    '沈 × 138',
    '备案号：-- · 蜂巢：-- · 模板版本：--',
    LATE,
  ],
  [
    'principalDistribution',
    { termsSnapshot: { territoryCode: '53' }, agreementTemplate: { templateVersion: 't1' }, territoryCode: '11' },
    '未识别主理人',
    '协议号：-- · 地域：53 · 模板版本：t1',
    '',
  ],
  ['artist', { reviewedAt: LATE, signedAt: EARLY }, '未识别Quenlo人物', '协议号：-- · 模板版本：--', EARLY],
] as const)('the lines of a %s mirror', (family, sent, party, detail, moment) => {
  const agreement = readAgreement(family, sent);
  expect(partyName(agreement)).toBe(party);
  expect(mirrorDetails(agreement).join(' · ')).toBe(`${detail} · 生效/留档：${formatDateTime(moment)}`);
});

// The old remark appears only for the host; for a principal it is left out even when no reason was
// given.
test.each([
  ['principal', '转行', ['解除原因：转行']],
  ['principal', undefined, []],
  ['host', '老屋要大修', ['解除原因：老屋要大修', '旧备注']],
] as const)('a request to end a %s agreement for the reason %j shows %j', (family, reason, remarks) => {
  const status = 'TERMINATION_PENDING_REVIEW';
  const agreement = readAgreement(family, { status, adminNotes: '旧备注', terminationRequest: { reason } });
  expect(waitingRemarks(agreement)).toEqual(remarks);
});

// No status is given, so the question carries no line about a reason.
test('whoever ends an agreement is told what is still open under it', () => {
  const agreement = readAgreement('supplier', { supplier: { companyName: '苍山物产' }, openOrderCount: 3 });
  expect(endingQuestion(agreement, '备注')).toBe('苍山物产\n\n注意：名下还有 3 笔订单没有完成或结算。\n\n备注');
});

// effectiveFrom alone fills two entries, since both fall back to it; the other three have no
// moment and drop out.
test('the time line holds only what is known', () => {
  const labels = timelineOf(readAgreement('host', { effectiveFrom: EARLY })).map(([label]) => label);
  expect(labels).toEqual(['审核/备案时间', '生效时间']);
});
