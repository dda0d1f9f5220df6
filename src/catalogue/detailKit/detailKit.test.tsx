/*
 * Exercises the parts of the detail kit that depend on order, time or counting: dialogs above one
 * another, drags told from clicks, wheel gestures, calendar columns and the cutting of text.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { SelectionSheet } from '#ui/dialogs/SelectionSheet.tsx';
import { GalleryViewer } from './GalleryViewer.tsx';
import { horizontalWheelPager, useSwipeStep } from './gestures.ts';
import { MonthGrid } from './MonthGrid.tsx';
import { ClampedText } from './sections.tsx';

test('the viewer goes round, and closing it leaves the sheet below open and the page held', async () => {
  const onClose = vi.fn();
  const { unmount } = render(
    <SelectionSheet open title="规格" onClose={onClose}>
      <GalleryViewer images={['a.jpg', { image: 'a.jpg' }, { url: 'b.jpg' }]} />
    </SelectionSheet>,
  );
  const thumbnail = screen.getByRole('button', { name: '查看图片：图片 1' });
  await userEvent.click(thumbnail);
  await userEvent.keyboard('{ArrowLeft}');
  // Three entries hold two addresses, and the repeated one counts once, so a step left from the
  // first place goes round to the second.
  expect(screen.getByRole('dialog', { name: '图片' })).toHaveTextContent('2 / 2');
  await userEvent.keyboard('{Escape}');
  expect(thumbnail).toHaveFocus();
  expect(onClose).not.toHaveBeenCalled();
  // The sheet is still open, so the page stays held until it is unmounted too.
  expect(document.documentElement).toHaveAttribute('data-dialog-open');
  unmount();
  expect(document.documentElement).not.toHaveAttribute('data-dialog-open');
});

test('a sheet that the browser has closed is shown again, and its owner asked', () => {
  const onClose = vi.fn();
  render(
    <SelectionSheet open title="规格" onClose={onClose}>
      …
    </SelectionSheet>,
  );
  const sheet = screen.getByRole<HTMLDialogElement>('dialog');
  sheet.close();
  fireEvent(sheet, new Event('close'));
  expect([sheet.open, onClose.mock.calls.length]).toEqual([true, 1]);
});

// Columns are dx, dy, the calls of `onStep` and the clicks let through. -50 passes the 40 px of a
// step; -30 is only a drag, past 8 px, but still swallows the click; -50 with 60 down is more
// vertical than sideways, so it stays a click.
test.each([
  [-50, 0, [[1]], 0],
  [-30, 0, [], 0],
  [-50, 60, [], 1],
])('a drag by %i, %i', (dx, dy, steps, clicks) => {
  const [onStep, onClick] = [vi.fn(), vi.fn()];
  const Surface = () => (
    <div {...useSwipeStep(onStep).bindings}>
      <button type="button" onClick={onClick} />
    </div>
  );
  render(<Surface />);
  vi.spyOn(Element.prototype, 'setPointerCapture').mockReturnValue();
  const card = screen.getByRole('button');
  fireEvent.pointerDown(card, { clientX: 100, clientY: 100 });
  // The click comes after the release, as in a browser, because the hook swallows it only then.
  for (const event of ['pointerMove', 'pointerUp', 'click'] as const) {
    fireEvent[event](card, { clientX: 100 + dx, clientY: 100 + dy });
  }
  expect([onStep.mock.calls, onClick.mock.calls.length]).toEqual([steps, clicks]);
});

test('a long sideways gesture steps once, the next after a pause again', () => {
  const onStep = vi.fn();
  const wheel = horizontalWheelPager(onStep);
  // 30 + 30 passes 40 px, so the first step comes at 100, and 200 and 300 add none. The gap of 300
  // ms before 600 is over the 180 ms pause and starts a new gesture, which steps at 700.
  for (const timeStamp of [0, 100, 200, 300, 600, 700]) {
    wheel({ timeStamp, deltaX: 30, deltaY: 2, deltaMode: 0, preventDefault() {} } as WheelEvent);
  }
  expect(onStep).toHaveBeenCalledTimes(2);
});

// 1 February 2026 is a Sunday: (0 + 6) % 7 + 1 is 7 under heads from Monday, 0 % 7 + 1 is 1
// without them.
test.each([
  [[...'一二三四五六日'], '7'],
  [undefined, '1'],
])('a Sunday the first, under the heads %s, stands in column %s', (weekdays, column) => {
  render(<MonthGrid month="2026-02" label="二月" weekdays={weekdays} lookOf={() => ({})} onPick={() => {}} />);
  expect(screen.getByRole('button', { name: '2026-2-1' }).style.gridColumnStart).toBe(column);
});

// The emoji takes two UTF-16 units, so a plain cut at 3 would leave half of it.
test('a long text is not cut through an emoji', () => {
  render(<ClampedText text="山歌🎵" limit={3} />);
  expect(screen.getByText('山歌…')).toBeVisible();
});
