/*
 * Checks that a draft carries the operator's edits and leaves the rest of the payload as it was
 * loaded. The tests build a form from a server answer, apply edits by path and compare what
 * payloadOf returns; the last one also moves the edits onto a newer version.
 */
import { expect, test } from 'vitest';
import { readCapabilityConfig } from './capabilityConfig.ts';
import { followVersion, formOf, payloadOf, valuesOf, withEdit } from './configForm.ts';

/**
 * Holds what the fields can't express: keys without a field (regionCodes, weeklyCount, pilot), a
 * number and a flag as text, and broken JSON. The empty enabledSurfaces is truthy, so formOf
 * doesn't replace it with its default.
 */
const STORED = {
  runtimeMode: 'live',
  enabledSurfaces: [],
  transactionCategoryCodes: ['GOODS_TEA'],
  whitelist: { userIds: ['a', 'b'], regionCodes: [53] },
  limits: { maxOrderAmount: '500', weeklyCount: 9 },
  policies: { paymentHoldMinutes: 15 },
  provider: { name: 'yeepay', merchant: { rates: [0.6] } },
  supplierOnboarding: { uboRequired: 'true', productInfoJson: ' {"a": 1', pilot: null },
  naturalPersonPayout: { channel: 'ALIPAY' },
  clientContractVersion: 4,
};

const stored = formOf(readCapabilityConfig({ active: { id: 'c1', payload: STORED }, effectiveCapabilities: {} }));

test('an untouched configuration goes back as it came, though the fields fill its gaps', () => {
  expect(payloadOf(stored)).toStrictEqual(STORED);
  expect(valuesOf(stored)).toMatchObject({
    whitelist: { userIds: 'a\nb' },
    policies: { refundExecutionHours: 0 },
    supplierOnboarding: { uboRequired: false, nationalDeploymentMode: true },
  });
});

// Each row gives record, key, typed value and the expected change. The emptied number expects no
// change at all, and the payout text brings the channel along.
test.each([
  ['whitelist', 'skuIds', ' a, b，c\nd,', { skuIds: ['a', 'b', 'c', 'd'] }],
  ['limits', 'maxOrderAmount', '1.05', { maxOrderAmount: 1.05 }],
  ['policies', 'paymentHoldMinutes', '', {}],
  ['provider', 'name', 'other', { name: 'OTHER' }],
  ['supplierOnboarding', 'nationalDeploymentMode', false, { nationalDeploymentMode: false }],
  ['naturalPersonPayout', 'pageIntro', ' 说明', { pageIntro: ' 说明', channel: 'YEEPAY_BANK_CARD' }],
] as const)('an edit of %s.%s changes nothing else', (record, key, typed, changed) => {
  const payload = payloadOf(withEdit(stored, `${record}.${key}`, typed));
  expect(payload).toStrictEqual({ ...STORED, [record]: { ...STORED[record], ...changed } });
});

// In the second case the active version has no payload, so effectiveCapabilities is read instead;
// its clientContractVersion of 0 is falsy and gives way to 3.
test.each([
  [{}, 'CONSULTATION'],
  [{ active: { id: 'c1' }, effectiveCapabilities: { runtimeMode: 'PAUSED', clientContractVersion: 0 } }, 'PAUSED'],
])('without a stored version, the defaults fill up %j', (sent, runtimeMode) => {
  expect(payloadOf(formOf(readCapabilityConfig(sent)))).toMatchObject({
    runtimeMode,
    enabledSurfaces: ['WEB'],
    policies: { refundExecutionHours: 72 },
    clientContractVersion: 3,
  });
});

test('edits stay over a version that a colleague has published, and what both have changed is told', () => {
  // The mode is typed as it was loaded, so it is no real change and yields to the colleague's
  // PAUSED.
  const edits = {
    'supplierOnboarding.applicationIntro': '新说明',
    'limits.maxOrderAmount': '300',
    runtimeMode: 'live',
  };
  const typed = Object.entries(edits).reduce((form, [path, text]) => withEdit(form, path, text), stored);
  const payload = { ...STORED, runtimeMode: 'PAUSED', limits: { maxOrderAmount: 800 } };
  // 15 is already stored in both versions, so this edit is dropped as well.
  const followed = followVersion(withEdit(typed, 'policies.paymentHoldMinutes', 15), {
    ...readCapabilityConfig({ active: { id: 'c2', payload } }),
  });
  expect(payloadOf(followed)).toMatchObject({
    runtimeMode: 'PAUSED',
    limits: { maxOrderAmount: 300 },
    supplierOnboarding: { applicationIntro: '新说明' },
  });
  // Only the limit was changed on both sides, from 500 to 300 here and to 800 there. The typed 300
  // stays, and the 800 is reported.
  expect(followed.overtaken).toEqual([['单笔金额上限（元）', '800']]);
});
