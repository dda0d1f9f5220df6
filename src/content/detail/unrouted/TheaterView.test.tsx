/*
 * Renders TheaterView and two of its parts with partial props and checks what reaches the DOM. The
 * view tests rerender one tree with changed props, which shows what state and which elements
 * outlive a change.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import type { ContentItem } from '#records/work/contentItem.ts';
import { TheaterView } from './TheaterView.tsx';
import { ProgressTrack, TheaterActionBar } from './theaterParts.tsx';

// The third work is portrait by its type but 1920 by 1080 in size. Its frame follows the size,
// while the full screen button goes by the type alone and stays away.
it.each<[ContentItem, string, boolean]>([
  [{}, '4 / 3', true],
  [{ feedSlotType: 'portrait' }, '3 / 4', false],
  [{ videoType: 'vlog_portrait', mediaWidth: 1920, mediaHeight: 1080 }, '4 / 3', false],
])('frames %j as %s, with full screen: %s', (work, aspect, hasFullscreen) => {
  render(<TheaterView activeTheater={work} />);
  expect(screen.getByRole('dialog').style.getPropertyValue('--frame-aspect')).toBe(aspect);
  expect(screen.queryAllByLabelText('Fullscreen')).toHaveLength(Number(hasFullscreen));
});

it('frees the page as a small window, and comes back with its controls shown', () => {
  const host = { activeTheater: { id: 'film' }, onUnminimize: vi.fn(), onClose: vi.fn() };
  const { rerender } = render(<TheaterView {...host} />);
  fireEvent.click(screen.getByLabelText('Hide video controls'));
  expect(screen.getByLabelText('Hide video controls')).toBePressed();

  // Going small unmounts the panel and with it the pressed state, which is why the controls are
  // back after the next rerender.
  rerender(<TheaterView {...host} isTheaterMinimized />);
  expect(screen.queryByRole('dialog')).toBeNull();
  fireEvent.click(screen.getByLabelText('Close video detail'));
  // The close button lies beside the restore button, not inside it, so one click must not reach
  // both.
  expect([host.onClose.mock.calls.length, host.onUnminimize.mock.calls.length]).toEqual([1, 0]);

  rerender(<TheaterView {...host} />);
  expect(screen.getByLabelText('Hide video controls')).not.toBePressed();
});

it('plays a new source in a new element, and a card’s video in none of its own', () => {
  const host = { activeTheater: { id: 'film' }, detailVideoElRef: { current: null } };
  const { rerender } = render(<TheaterView {...host} activeTheaterPlaybackSource="/a" />);
  // Held before the rerender, because the ref will then point at the new element.
  const first = host.detailVideoElRef.current;
  rerender(<TheaterView {...host} activeTheaterPlaybackSource="/b" />);
  expect(host.detailVideoElRef.current).toHaveAttribute('src', '/b');
  expect(first).not.toBeInTheDocument();
  rerender(<TheaterView {...host} usesPromotedFeedVideo />);
  expect(document.querySelector('video')).toBeNull();
});

// NaN needs its own case, as clamping alone would let it through.
it.each([
  [1.4, '100'],
  [-0.2, '0'],
  [Number.NaN, '0'],
])('keeps the progress %d on its track', (progress, percent) => {
  render(<ProgressTrack progress={progress} />);
  expect(screen.getByRole('progressbar')).toHaveAttribute('aria-valuenow', percent);
});

// A count of zero is left out of the label, and the report button appears only when its handler is
// given.
it.each([
  [{ activeTheater: { collectionCount: 0 } }, ['分享', '收藏']],
  [
    { activeTheater: { isCollected: true, collectionCount: 12345 }, onReportContent() {} },
    ['分享', '已收藏 1.2w', '投诉/屏蔽'],
  ],
])('offers the actions for %j', (props, labels) => {
  render(<TheaterActionBar {...props} />);
  expect(screen.getAllByRole('button').map(({ textContent }) => textContent)).toEqual(labels);
});
