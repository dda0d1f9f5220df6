/*
 * Runs the centre's reading and merging on hand-made server records, from raw requirement to
 * grouped list. Records pass through the real readers first, so the cases also cover how statuses,
 * ids and missing fields are read. The tables fix what a user may do at each standing; the later
 * cases cover endpoints, history and the terms of a snapshot. No case calls the API.
 */
import { expect, it } from 'vitest';
import { readAgreementTerms } from '#applications/agreements/agreementTerms.ts';
import { readRequirements } from '#core/agreements/agreementRequirements.ts';
import { groupCenterItemsByLayer, mergeAgreementChecklist } from './agreementCenter.ts';
import { readCenterItem, toAgreementCenterItems, toCatalogueCenterItem } from './centerItem.ts';

const [A05, A06, A08, A12] = [
  'A05_PRINCIPAL_CONTENT_MGMT',
  'A06_QUENLO_PRINCIPAL_RELATION',
  'A08_SUPPLIER_COOP',
  'A12_RELATION_TERMINATION',
];
const SIGNED = { subjectSignedAt: '2026-01-16T06:20:00.000Z' };

/**
 * Each record defaults to the user 'me' as its subject; fields given by a case come last in the
 * spread and so can replace the id or the subject.
 */
const itemsOf = (...sent: object[]) =>
  toAgreementCenterItems(
    readRequirements({ items: sent.map((fields) => ({ id: 'r', subjectType: 'USER', subjectId: 'me', ...fields })) }),
    'me',
  );

// Where the status and the timestamps disagree, the user's own timestamp decides: the second row
// has BOTH_SIGNED without one and is still to be signed.
it.each([
  [A06, 'BOTH_SIGNED', SIGNED, 'PENDING_REVIEW', '双方已确认，等待平台审核', ''],
  [A06, 'BOTH_SIGNED', {}, 'READY_TO_SIGN', '待您确认邀请', 'sign reject'],
  [A06, 'SUBJECT_SIGNED', SIGNED, 'PENDING_REVIEW', '已确认，等待对方', ''],
  [A06, 'effective', SIGNED, 'ACTIVE', '关系已生效', 'end'],
  [A06, 'REJECTED', {}, 'TERMINATED', '未通过', ''],
  [
    A12,
    'SUBJECT_SIGNED',
    { subjectId: 'other', secondarySubjectType: 'USER', secondarySubjectId: 'me', ...SIGNED },
    'READY_TO_SIGN',
    '待您确认解除',
    'sign reject',
  ],
  [A12, 'EFFECTIVE_AT_FIXED', SIGNED, 'ACTIVE', '已正式解除', ''],
  [A08, 'BOTH_SIGNED', {}, 'ACTIVE', '已签署生效', ''],
  [A08, '', {}, 'READY_TO_SIGN', '待您确认邀请', 'sign'],
  [A08, 'REQUIRED', { subjectType: 'OPERATING_ENTITY' }, 'PENDING_REVIEW', '处理中', ''],
])(
  '%s in %j with %j stands as %s, "%s", offering %j',
  (agreementCode, sentStatus, fields, status, statusLabel, offers) => {
    // The last column is one string searched for words, so 'sign reject' expects two offers and an
    // empty string expects none.
    expect(itemsOf({ agreementCode, status: sentStatus, ...fields })).toMatchObject([
      {
        status,
        statusLabel,
        canSign: offers.includes('sign'),
        canReject: offers.includes('reject'),
        canRequestTermination: offers.includes('end'),
      },
    ]);
  },
);

it.each([
  ['SUBJECT_SIGNED', 'partner', false],
  ['REJECTED', 'partner', true],
  ['EFFECTIVE_AT_FIXED', 'partner', true],
  ['BOTH_SIGNED', 'another', true],
])(
  'with an end in %s of the relation with %s, one with a partner offers its end: %s',
  (status, secondarySubjectId, offered) => {
    const relation = { agreementCode: A06, status: 'EFFECTIVE', secondarySubjectId: 'partner', ...SIGNED };
    // Both records have 'me' as subject, so the second party alone decides whether they form the
    // same pair.
    const [item] = itemsOf(relation, { agreementCode: A12, status, secondarySubjectId });
    expect(item?.canRequestTermination).toBe(offered);
  },
);

it('puts an id into its endpoints as one segment', () => {
  // The slash and the question mark are escaped, so the id cannot leave its segment. A bare '..'
  // has nothing to escape and gets no endpoint at all.
  expect(itemsOf({ id: '../auth?x' }, { id: '..' }).map(({ signEndpoint }) => signEndpoint)).toEqual([
    '/agreements/requirements/..%2Fauth%3Fx/sign',
    '',
  ]);
});

it('keeps what is outdated as history, and fills the gaps from the catalogue', () => {
  // The privacy policy entry is renamed to its A02 code and so keeps the catalogue's A02 out. A08
  // is history because of its preview build, which leaves its code free for the catalogue's entry.
  const merged = mergeAgreementChecklist(
    [
      { agreementCode: 'PRINCIPAL_DISTRIBUTION', status: 'ACTIVE' },
      { agreementCode: 'PLATFORM_PRIVACY_POLICY', layer: 'BASE' },
      { agreementCode: 'SELLER_DISTRIBUTION', canSign: true },
      { agreementCode: A08, preview: { termsSnapshot: { templateVersion: 'BUILD29-preview-1' } } },
    ].map(readCenterItem),
    itemsOf(
      { agreementCode: A06, status: 'superseded' },
      { agreementCode: A05 },
      { agreementCode: A12, isCurrentVersion: false },
    ),
    ['A02_PRIVACY_POLICY', A05, A08].map((agreementCode) => toCatalogueCenterItem({ agreementCode, layer: 'ROLE' })),
  );
  const groups = groupCenterItemsByLayer(merged);
  expect(groups.map(({ title, items }) => [title, ...items.map(({ agreementCode }) => agreementCode)])).toEqual([
    ['注册底座协议', 'A02_PRIVACY_POLICY'],
    ['身份经营协议', A05, A08],
    ['历史协议留档', 'PRINCIPAL_DISTRIBUTION', 'SELLER_DISTRIBUTION', A08, A06, A12],
  ]);
  // The first entry was ACTIVE and counts as signed. The second came with canSign, which history
  // takes away.
  expect(groups.at(-1)?.items.slice(0, 2)).toMatchObject([
    { statusLabel: '历史已签署记录' },
    { statusLabel: '历史版本 · 仅供查阅', canSign: false },
  ]);
});

it('reads the sections and the other terms of a snapshot, leaving out what is empty', () => {
  // The second section has no body and is dropped, while a rate of 0 counts as a value and stays.
  const displaySections = [{ title: '分润', body: '七三' }, { title: '空' }];
  expect(
    readAgreementTerms({
      displayTitle: '草案',
      displaySections,
      scope: ['物产', '民宿'],
      rate: 0,
      split: { host: 7 },
      none: [],
      blank: '',
    }),
  ).toEqual({
    title: '草案',
    displaySections: [displaySections[0]],
    termEntries: [
      ['scope', '物产、民宿'],
      ['rate', '0'],
      ['split', '{\n  "host": 7\n}'],
    ],
  });
});
