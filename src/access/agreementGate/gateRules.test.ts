/*
 * Checks when a requirement waits for a user and how its invitation or ending is worded for each
 * side. Every case goes through readRequirements first, so the fields are written as the server
 * might send them, and the reader is tested along with the rules.
 */
import { describe, expect, it } from 'vitest';
import { type AgreementRequirement, readRequirements } from '#core/agreements/agreementRequirements.ts';
import { isOpenRequirement } from './gateRules.ts';
import { relationInvitationNotice, relationNotice } from './signingRules.ts';

/**
 * By default an open relation requirement; the given fields are spread last and so override the
 * defaults.
 */
const requirement = (fields: object): AgreementRequirement => {
  const item = { id: 'r1', status: 'REQUIRED', contextType: 'QUENLO_PRINCIPAL_RELATION', ...fields };
  const [read] = readRequirements({ items: [item] });
  // Narrows the type for the compiler, and stops a case at once if the reader drops its item.
  if (!read) throw new Error('One item in, one requirement out.');
  return read;
};

const SIGNED = '2026-01-16T06:20:00.000Z';
/**
 * The numeric 7 is deliberate input: it has to come out as the text '7' to equal the user id.
 */
const relation = { subjectType: 'USER', subjectId: 7, secondarySubjectType: 'USER', secondarySubjectId: 'principal' };

// The second and third rows differ only in who has signed: the other party's signature leaves the
// document open, the user's own closes it. The fourth has the user as secondary party, and the
// fifth a status in lower case.
it.each([
  [true, relation],
  [true, { ...relation, secondarySignedAt: SIGNED }],
  [false, { ...relation, subjectSignedAt: SIGNED }],
  [false, { subjectId: 'principal', secondarySubjectId: '7', secondarySignedAt: SIGNED }],
  [false, { status: 'signed' }],
  [false, { temporaryTestSupplierAgreementDeferred: true }],
  [false, { contextType: 'ROLE_APPLICATION' }],
])('waits for user 7: %s for %j', (isOpen, fields) => {
  expect(isOpenRequirement(requirement(fields), '7')).toBe(isOpen);
});

describe('an invitation', () => {
  // The spaces around the first name must be gone from the title.
  const metadata = { businessSnapshot: { principalName: ' 沈知远 ', quenloName: '蓝采月' } };

  it.each([
    ['7', { ...relation, secondarySignedAt: SIGNED, metadata }, '主理人“沈知远”向你发出协作邀约'],
    ['principal', { ...relation, subjectSignedAt: SIGNED, metadata }, 'Quenlo“蓝采月”向你发出协作邀约'],
    ['principal', { ...relation, subjectSignedAt: SIGNED }, 'Quenlo该Quenlo向你发出协作邀约'],
    ['7', relation, '你收到一项协作邀约'],
    ['7', { ...relation, contextType: 'QUENLO_PRINCIPAL_RELATION_TERMINATION' }, undefined],
  ])('reads for user %s of %j: %s', (userId, fields, title) => {
    // A termination yields null here, which the optional chaining turns into the undefined of the
    // last row.
    expect(relationInvitationNotice(requirement(fields), userId)?.title).toBe(title);
  });

  it.each([
    ['7', { principalName: '沈知远', quenloName: '蓝采月', reason: '档期冲突' }, '解除与主理人“沈知远”的协作关系'],
    ['principal', { quenloName: '蓝采月', reason: '档期冲突' }, '解除与Quenlo“蓝采月”的协作关系'],
  ])('that ends reads for user %s with %j: %s', (userId, businessSnapshot, title) => {
    // This context makes relationNotice pass over the invitation and reach the wording for an
    // ending.
    const contextType = 'QUENLO_PRINCIPAL_RELATION_TERMINATION';
    expect(
      relationNotice(requirement({ ...relation, contextType, metadata: { businessSnapshot } }), userId),
    ).toMatchObject({ title, detail: expect.stringContaining('原因：“档期冲突”') });
  });
});
