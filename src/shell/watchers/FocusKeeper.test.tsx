/*
 * Runs FocusKeeper on a small page with two cards and checks where the focus ends up. A row of the
 * table holds a title, the expected text of the focused element and the steps that disturb the
 * page. The steps run in order with a short real pause after each, so that mutation observers and
 * zero timers get their turn. The approve button has the focus before the component is mounted.
 */
import { render } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { FocusKeeper } from './FocusKeeper.tsx';

/**
 * The texts serve as results. The first card as a whole reads 批准驳回, its two buttons joined, which
 * tells it from either button alone; the second reads 核对 whether the card or its button has the
 * focus.
 */
const PAGE = `
  <main>
    <h1>审核</h1>
    <button id="beside">刷新</button>
    <section id="queue">
      <h2>待审核</h2>
      <ul>
        <li id="first"><button id="approve">批准</button><button id="refuse">驳回</button></li>
        <li id="second"><button>核对</button></li>
      </ul>
    </section>
  </main>`;

/**
 * The cast also covers cards and sections, which are no buttons; only members that they share with
 * one may be used on them.
 */
const find = (id: string) => document.getElementById(id) as HTMLButtonElement;
const queue = () => find('queue');

/** jsdom leaves the focus on what is disabled; browsers drop it. */
function disable(button: HTMLButtonElement, isDisabled = true) {
  button.disabled = isDisabled;
  if (isDisabled) button.blur();
}

/**
 * Focusing the button inside is what makes the component note the dialog's opener, so the steps
 * before this one decide where the focus returns.
 */
const dialog = () => {
  queue().insertAdjacentHTML('beforeend', '<div id="dialog" role="dialog"><button id="sure">确定</button></div>');
  find('sure').focus();
};

/** Who waits for what stays disabled is led on in the end. */
const ledOn = () => vi.waitFor(() => expect(document.activeElement).not.toBe(document.body), 10_000);

/** By the time that each has ended, the focus stands on the element with that text. */
test.each<[string, string, ...(() => unknown)[]]>([
  ['a button that worked', '批准', () => disable(find('approve')), () => disable(find('approve'), false)],
  ['nothing while it works', '', () => disable(find('approve'))],
  ['the card of a button that is gone', '驳回', () => find('approve').remove()],
  ['the next card', '核对', () => find('first').remove()],
  [
    'the next card when its own has moved to the finished ones',
    '核对',
    () => {
      // This moves the card and doesn't copy it, so the order is now second, first. Going by the
      // new order would find nothing below the first card.
      find('second').after(find('first'));
      find('approve').remove();
    },
  ],
  [
    'the next card when its own has moved to the finished ones, where it keeps its buttons',
    '核对',
    () => disable(find('approve')),
    () => find('second').after(find('first')),
    () => disable(find('approve'), false),
  ],
  [
    'the next card also when a slow answer moves its own, which has the focus meanwhile',
    '核对',
    () => disable(find('approve')),
    ledOn,
    () => {
      // As Chromium does, within the move.
      find('first').blur();
      find('second').after(find('first'));
    },
  ],
  [
    'the next card of a list that was drawn anew',
    '另一个',
    () => {
      // Both drawings happen in one task, so a mutation observer is called after the second and
      // finds a list that shares no node with the old one.
      queue().innerHTML = '<h2>待审核</h2><p>正在读取</p>';
      queue().innerHTML = '<h2>待审核</h2><ul><li>另一个</li></ul>';
    },
  ],
  ['the heading of an empty list', '待审核', () => queue().querySelector('ul')?.remove()],
  [
    'the heading above a group that has no name',
    '待审核',
    () => queue().insertAdjacentHTML('beforeend', '<fieldset><button id="more">更多</button></fieldset>'),
    () => find('more').focus(),
    () => find('more').remove(),
  ],
  [
    'what a dialog was opened from, also when that was still disabled',
    '批准',
    () => disable(find('approve')),
    dialog,
    () => find('dialog').remove(),
    () => disable(find('approve'), false),
  ],
  [
    'the card of a dialog’s opener that stays disabled',
    '批准驳回',
    dialog,
    () => disable(find('approve')),
    () => find('dialog').remove(),
    ledOn,
  ],
  [
    'a dialog’s opener that was clicked in Safari, and so never had it',
    '驳回',
    () => find('approve').blur(),
    () => find('refuse').click(),
    dialog,
    () => find('dialog').remove(),
  ],
  [
    'the next screen, once it is there',
    '订单',
    () => document.querySelector('main')?.remove(),
    () => document.body.insertAdjacentHTML('beforeend', '<main><h1>订单</h1></main>'),
  ],
  ['nothing after a press beside all controls', '', () => find('approve').blur(), () => find('beside').remove()],
  [
    'what somebody else has chosen',
    '刷新',
    () => disable(find('approve')),
    () => find('beside').focus(),
    () => disable(find('approve'), false),
  ],
])('the focus goes to %s', async (_, expected, ...steps) => {
  document.body.innerHTML = PAGE;
  // Fetched late, it finds somebody at work.
  find('approve').focus();
  render(<FocusKeeper />);
  for (const step of steps) {
    // Most steps return nothing to wait for, but ledOn polls until the focus has left the body,
    // which takes about a second where a button stays disabled.
    await step();
    await new Promise((resolve) => setTimeout(resolve, 5));
  }
  const focused = document.activeElement;
  // The body's own text would be that of the whole page, so a lost focus is written as an empty
  // string.
  expect(focused === document.body ? '' : focused?.textContent).toBe(expected);
});
