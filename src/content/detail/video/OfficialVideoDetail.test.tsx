/*
 * Renders the page around a real VideoStage and drives it through props, clicks and media events
 * fired on the video element. The host's part is played by rerendering with new props, as the page
 * reports playback wishes only through callbacks.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import type { TheaterProps } from '#content/detail/detailProps.ts';
import { buildWith } from '#testing/buildWith.ts';
import { OfficialVideoDetail } from './OfficialVideoDetail.tsx';

const FILM = { id: 'film', title: '晚歌', author: '杨晚秋', authorId: 'yang' };
const button = (name: string) => screen.getByRole('button', { name });
/**
 * Returns the element without rendering it, so that render and rerender can both use it. Props
 * given by a test override the film and source set here.
 */
const view = (props: Partial<TheaterProps>) => (
  <OfficialVideoDetail activeTheater={FILM} activeTheaterPlaybackSource="/a.webm" {...props} />
);

/**
 * Looks the element up anew on each call, so two results can be compared to see whether the video
 * was replaced.
 */
function video(): HTMLVideoElement {
  const element = document.querySelector('video');
  if (!element) throw new Error('No video is shown.');
  return element;
}

beforeEach(() => {
  // jsdom has no working load(), so it is replaced by one that does nothing.
  vi.spyOn(HTMLMediaElement.prototype, 'load').mockImplementation(() => {});
});

// The first row's description equals the caption once trimmed, so it appears once. getByText reads
// the blank line between the texts as a single space. In the second row both texts repeat the
// title and nothing is left to show.
it.each([
  [{ caption: '一句', description: ' 一句 ', lyricSummary: '歌词' }, '一句 歌词'],
  [{ caption: '晚歌', description: '晚歌' }, '暂无视频简介'],
])('introduces %j', (texts, introduction) => {
  render(view({ activeTheater: { ...FILM, ...texts } }));
  expect(screen.getByText(introduction)).toBeVisible();
});

it('shows no stand-in portrait, and no way to an author who has no page', () => {
  // The avatar's host is written partly in capitals, to show that the comparison ignores case.
  buildWith({ PLACEHOLDER_IMAGE_HOST: 'stock.example' });
  const work = { author: '杨晚秋', avatar: 'https://STOCK.example/1.jpg', isCollected: true, collectionCount: 12345 };
  render(view({ activeTheater: work }));
  expect(document.querySelector('img')).toBeNull();
  expect(button('杨晚秋')).toBeDisabled();
  expect(screen.queryByText('进入人物专题')).toBeNull();
  // The count stands in full here, unlike the 1.2w of the dark action bar, because this page
  // passes no writeCount.
  expect(button('已收藏 12345')).toBePressed();
});

it('seeks only once the length is known', () => {
  // Media without a known end report an infinite duration, which must neither enable the slider
  // nor be written as a time.
  const { rerender } = render(view({ theaterDuration: Number.POSITIVE_INFINITY }));
  expect(screen.getByRole('slider')).toBeDisabled();
  expect(screen.getByText('00:00 / 00:00')).toBeVisible();
  rerender(view({ theaterDuration: 60 }));
  // The fraction shows that seeking isn't held to whole seconds.
  fireEvent.change(screen.getByRole('slider'), { target: { value: '7.3' } });
  expect(video().currentTime).toBe(7.3);
});

it('tells of a failed source until the host brings another', () => {
  const onPlaybackError = vi.fn();
  const { rerender } = render(view({ onPlaybackError }));
  fireEvent.error(video());
  expect(screen.getByRole('alert')).toHaveTextContent('视频暂时无法播放。');
  expect(onPlaybackError).toHaveBeenCalledOnce();
  // No further media event is fired: the new source alone has to clear the message. An empty
  // source then counts as a failure by itself.
  rerender(view({ activeTheaterPlaybackSource: '/b.webm' }));
  expect(screen.queryByRole('alert')).toBeNull();
  rerender(view({ activeTheaterPlaybackSource: '' }));
  expect(screen.getByRole('alert')).toBeVisible();
});

// onTogglePlay flips the state, so calling it for a film that is already playing would pause it.
it.each([
  [false, 1],
  [true, 0],
])('reloading starts a film and never stops it (playing: %s)', (isPlaying, toggles) => {
  const onTogglePlay = vi.fn();
  render(view({ isPlaying, onTogglePlay }));
  fireEvent.error(video());
  fireEvent.click(button('重新加载'));
  expect(onTogglePlay).toHaveBeenCalledTimes(toggles);
});

it('keeps its video as a small window, where every way leads back to the large one', () => {
  const onUnminimize = vi.fn();
  const { rerender } = render(view({}));
  const playing = video();
  rerender(view({ isTheaterMinimized: true, onUnminimize }));
  // It must be the very same element, since a new one would lose its place in the film.
  expect(video()).toBe(playing);
  for (const way of screen.getAllByRole('button', { name: '返回大画面' })) fireEvent.click(way);
  expect(onUnminimize).toHaveBeenCalledTimes(3);
});

it("follows the iPhone's own full screen", () => {
  render(view({}));
  // iPhones fire these events on the video itself. jsdom lacks the webkit property, so it is set
  // before the event, ready for a handler that reads it.
  fireEvent(Object.assign(video(), { webkitDisplayingFullscreen: true }), new Event('webkitbeginfullscreen'));
  expect(button('退出全屏')).toBeVisible();
  expect(screen.queryByLabelText('小窗播放')).toBeNull();
  fireEvent(Object.assign(video(), { webkitDisplayingFullscreen: false }), new Event('webkitendfullscreen'));
  expect(button('小窗播放')).toBeVisible();
});
