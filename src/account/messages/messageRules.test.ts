/*
 * Checks the pure rules behind the message screens with tables of input and outcome, rendering
 * nothing. The tables for links, times and swipes call one function each. The last one sends raw
 * objects through the readers of thread.ts first, so it also rests on what those put in for absent
 * fields.
 */
import { expect, it } from 'vitest';
import { writerOf } from './conversation/conversationRules.ts';
import { recognizePaymentProviderLink, splitNoticeLinks } from './conversation/noticeLinks.ts';
import { swipeOf } from './inbox/rowRules.ts';
import { readMessage, readPolicy, readThread } from './thread.ts';
import { formatThreadTime } from './threadTimes.ts';

it('ends a link at white space or before Chinese, and keeps its own punctuation', () => {
  // The comma inside "x=1,2" stays in the link, while the full-width one after it ends the link.
  // Joined together, the pieces give the input back.
  expect(splitNoticeLinks('请到https://qr.alipay.com/a1?x=1,2，24小时内完成。https://a.example/b. 谢谢')).toEqual([
    '请到',
    'https://qr.alipay.com/a1?x=1,2',
    '，24小时内完成。',
    'https://a.example/b.',
    ' 谢谢',
  ]);
});

// Case and port don't matter, https does, and the known domain must end the host: what stands
// before "@" is no host.
it.each([
  ['https://QR.Alipay.com:8443/a', '打开支付宝官方链接'],
  ['https://wx.tenpay.com/a', '打开微信支付官方链接'],
  ['https://yeepay.com', '打开易宝官方链接'],
  ['http://alipay.com/a', undefined],
  ['https://alipay.com.evil.example/a', undefined],
  ['https://alipay.com@evil.example/a', undefined],
  ['https://notalipay.com/a', undefined],
])('offers %s as %s', (piece, label) => expect(recognizePaymentProviderLink(piece)?.label).toBe(label));

// 12:05 is still ahead at noon, and 23:00 is only thirteen hours ago but on another day.
it.each([
  ['2026-05-02T12:05', '刚刚'],
  ['2026-05-02T11:01', '59 分钟前'],
  ['2026-05-02T09:05', '09:05'],
  ['2026-05-01T23:00', '5/1'],
  ['soon', ''],
])('at noon, tells %s as "%s"', (time, told) =>
  expect(formatThreadTime(time, new Date('2026-05-02T12:00'))).toBe(told),
);

// The limits differ: more than 42 to the left, more than 32 to the right.
it.each([
  [-43, 0, 'uncover'],
  [-42, 0, null],
  [32, 0, null],
  [33, 0, 'cover'],
  [-60, 70, null],
])('takes a swipe of %i, %i for %s', (dx, dy, swipe) => expect(swipeOf(dx, dy)).toBe(swipe));

it.each([
  ['', { senderId: 'clerk', sender: { realName: '店员' } }, { side: 'left', name: '店员' }],
  ['SELLER_PRODUCT_READONLY', { senderId: 'clerk', sender: { realName: '店员' } }, { side: 'right', name: '店员' }],
  ['SELLER_PRODUCT_READONLY', { senderId: 'buyer' }, { side: 'left', name: '远山' }],
  ['', { isMine: true }, { side: 'right', name: '我' }],
])('with the mirror mode "%s" places %j', (mirrorMode, message, writer) => {
  const thread = readThread({ counterpart: { id: 'buyer', nickname: '远山' } });
  expect(writerOf(readMessage(message), { thread, policy: readPolicy({ mirrorMode }), me: null })).toMatchObject(
    writer,
  );
});
