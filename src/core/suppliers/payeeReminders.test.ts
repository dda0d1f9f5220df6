/*
 * Checks which paths press for payee data, which set-aside reminders outlast a page load, and how
 * provider links and times are presented. The storage cases save reminders, then read the keys
 * back or look at the raw entry. That pins the key format and the rule that saving still answers
 * with keys when nothing can be written.
 */
import { describe, expect, it } from 'vitest';
import { isPayeePromptPath, isSupplierWebPath } from './payeeAudience.ts';
import {
  formatClockTime,
  isProviderLinkAction,
  providerDeadlineText,
  type ReminderIdentity,
  readDismissedReminders,
  saveDismissedReminders,
} from './payeeReminders.ts';

/**
 * With a null `dismissalKey`, the reminder is set aside under its `actionKey`.
 */
const reminder = (kind: string, actionKey: string, rest: Partial<ReminderIdentity> = {}): ReminderIdentity => ({
  kind,
  actionKey,
  dismissalKey: null,
  url: null,
  ...rest,
});

// The payee check keeps the case of the path, the supplier check lowers it: "/WEB/Supplier/"
// passes only the second. That one also adds a slash before comparing, so "/web/supplier" matches
// but "/web/suppliers" doesn't.
it.each([
  ['/creator/orders/?a=1#b', true, false],
  ['/Creator/orders', false, false],
  ['/web/supplier/orders', true, true],
  ['/web/supplier', false, true],
  ['/WEB/Supplier/', false, true],
  ['/web/suppliers', false, false],
  ['', false, false],
])('%j presses payee reminders: %j, supplier reminders: %j', (path, pressesPayees, pressesSuppliers) => {
  expect([isPayeePromptPath(path), isSupplierWebPath(path)]).toEqual([pressesPayees, pressesSuppliers]);
});

describe('reminders that were set aside', () => {
  it('are remembered for the user when they are of a lasting kind', () => {
    // The lower-case kind must count as lasting too, and its key is stored trimmed, as "key-a".
    const lasting = [
      reminder('supplier_supplement', 'a', { dismissalKey: ' key-a ' }),
      reminder('YEEPAY_AUTHENTICITY', 'WECHAT_MERCHANT_AUTH_CONFIRM:1'),
    ];
    // An authenticity reminder lasts only if its `actionKey` contains "_MERCHANT_AUTH_CONFIRM:";
    // "c" doesn't.
    const passing = [reminder('YEEPAY_SIGNATURE', 'b'), reminder('YEEPAY_AUTHENTICITY', 'c')];
    const keys = ['key-a', 'WECHAT_MERCHANT_AUTH_CONFIRM:1'];
    expect(saveDismissedReminders(localStorage, ' user:1 ', [...lasting, ...passing])).toEqual(keys);
    // Nothing here is storable, so nothing is written, yet the earlier keys are still returned.
    expect(saveDismissedReminders(localStorage, 'user:1', passing)).toEqual(keys);
    // The user id is trimmed before it is encoded, so " user:1 " and "user:1" share one entry.
    expect(localStorage.getItem('brisel:recipient-reminder:v1:user%3A1')).toBe(JSON.stringify(keys));
    expect(readDismissedReminders(localStorage, 'user:2')).toEqual([]);
  });

  // The first fails to parse and is caught; the other two parse, but aren't lists.
  it.each(['{', '{"a":1}', 'null'])('stored as %s are none', (stored) => {
    localStorage.setItem('brisel:recipient-reminder:v1:u1', stored);
    expect(readDismissedReminders(localStorage, 'u1')).toEqual([]);
  });

  it('are kept by the caller where nothing can be stored', () => {
    // Reading and writing each catch this on their own: a failed read counts as no keys, and a
    // failed write still returns the new one.
    const refuse = () => {
      throw new Error('denied');
    };
    const aside = [reminder('SUPPLIER_SUPPLEMENT', 'a')];
    expect(saveDismissedReminders({ getItem: refuse, setItem: refuse }, 'u1', aside)).toEqual(['a']);
    expect(saveDismissedReminders(null, 'u1', aside)).toEqual(['a']);
    expect(saveDismissedReminders(localStorage, null, aside)).toEqual(['a']);
    expect(localStorage).toHaveLength(1);
  });
});

it('only the provider’s own steps open its page', () => {
  const link = { url: 'https://provider.example' };
  // The kind matches in either case, but a provider step without a `url` has no page to open.
  expect(isProviderLinkAction(reminder('yeepay_signature', 'a', link))).toBe(true);
  expect(isProviderLinkAction(reminder('YEEPAY_SIGNATURE', 'a'))).toBe(false);
  expect(isProviderLinkAction(reminder('SUPPLIER_SUPPLEMENT', 'a', link))).toBe(false);
});

it('times are told on a 24-hour clock', () => {
  // A time without an offset is read as local, so this holds in whatever time zone the test runs.
  // The "h23" cycle writes midnight as 00, not 24.
  expect(providerDeadlineText('2026-05-01T00:05:09')).toBe('易宝返回的截止时间：2026/5/1 00:05:09。');
  // What doesn't parse as a date is shown in the provider's own words.
  expect(providerDeadlineText('月底前')).toBe('易宝返回的截止时间：月底前。');
  expect(providerDeadlineText(' ')).toContain('未返回明确截止时间');
  // Null must give the empty text: `new Date(null)` would be a valid date in 1970, so the code
  // puts NaN in its place.
  expect([formatClockTime('2026-05-01T14:05:09'), formatClockTime('later'), formatClockTime(null)]).toEqual([
    '14:05:09',
    '',
    '',
  ]);
});
