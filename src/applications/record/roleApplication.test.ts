/*
 * Checks with tables of cases how the latest application of a role is picked and how channel codes
 * are read and labelled.
 */
import { expect, it } from 'vitest';
import { applicationChannelLabel, normalizeApplicationChannel } from './applicationFlow.ts';
import { pickLatestApplication, readRoleApplication } from './roleApplication.ts';

// An update on the 3rd beats a creation on the 2nd, a tie keeps the first, an unreadable date
// loses to a real one, and another role's application is passed over.
it.each([
  [[{ createdAt: '2026-01-02' }, { createdAt: '2026-01-01', updatedAt: '2026-01-03' }], '1'],
  [[{ updatedAt: '2026-01-02' }, { updatedAt: '2026-01-02' }], '0'],
  [[{ updatedAt: 'never' }, { updatedAt: '2020-01-01' }, {}], '1'],
  [[{}, { updatedAt: '2026-01-02', targetRole: 'SUPPLIER' }], '0'],
  [[], undefined],
])('of %j the latest is number %s', (facts, id) => {
  // The index goes in as a number and is expected back as text.
  const applications = facts.map((own, id) => readRoleApplication({ id, targetRole: 'PRINCIPAL', ...own }));
  expect(pickLatestApplication(applications, 'PRINCIPAL')?.id).toBe(id);
});

it.each([
  [' hq_assisted_onboarding ', 'HQ_SEED_ONBOARDING', '平台种子入驻'],
  ['web_self_application', 'WEB_SELF_APPLICATION', '本人 Web 申请'],
  ['import', 'IMPORT', '历史申请'],
  [null, 'LEGACY_APPLICATION', '历史申请'],
])('reads the channel %s as %s', (channel, code, label) => {
  expect([normalizeApplicationChannel(channel), applicationChannelLabel(channel)]).toEqual([code, label]);
});
