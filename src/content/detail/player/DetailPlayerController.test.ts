/*
 * Checks the player against a video element whose `play`, `pause` and `load` are replaced, so
 * nothing is really played. The mocks fire no events; a test raises them by hand, which separates
 * what was asked of the element from what it reports. Results are read from the collected states
 * and the call counts.
 */
import { expect, it, vi } from 'vitest';
import { DetailPlayerController } from './DetailPlayerController.ts';

function setUp({ previewTime = 0, duration = 60 } = {}) {
  const video = document.createElement('video');
  const play = vi.spyOn(video, 'play').mockResolvedValue();
  vi.spyOn(video, 'pause').mockReturnValue();
  vi.spyOn(video, 'load').mockImplementation(() => {
    video.currentTime = 0;
  });
  const states: boolean[] = [];
  const onMuted = vi.fn();
  const player = new DetailPlayerController(video, { previewTime, onMuted, onState: (state) => states.push(state) });
  const raise = (type: string) => video.dispatchEvent(new Event(type));
  function loadMetadata() {
    // Metadata must be in place before the event, because the player skips the preview while
    // `readyState` is below 1.
    Object.defineProperties(video, { readyState: { value: 1 }, duration: { value: duration } });
    raise('loadedmetadata');
  }
  return { video, play, player, states, onMuted, raise, loadMetadata };
}

const soundRefused = new DOMException('', 'NotAllowedError');

// With 12 s of a 10 s film, the end margin of 0.2 s gives 9.8. A preview of 0.1 s is too short to
// count, a film of 0.1 s clamps to 0, and an endless one has no end to clamp to.
it.each([
  [0.1, 60, 0],
  [7.3, 60, 7.3],
  [12, 10, 9.8],
  [12, 0.1, 0],
  [12, Number.POSITIVE_INFINITY, 12],
])(
  'goes on from a preview at %d s of %d s at %d s, and after a retry from the start',
  (previewTime, duration, time) => {
    const { video, player, loadMetadata } = setUp({ previewTime, duration });
    loadMetadata();
    expect(video.currentTime).toBe(time);
    player.retry();
    loadMetadata();
    expect(video.currentTime).toBe(0);
  },
);

it('plays without sound where sound is refused, and says "playing" only when the element does', async () => {
  const { video, play, player, states, onMuted, raise } = setUp();
  play.mockRejectedValueOnce(soundRefused);
  await player.play();
  expect([video.muted, play.mock.calls.length, onMuted.mock.calls.length, states]).toEqual([true, 2, 1, []]);
  raise('playing');
  player.toggle();
  expect(states).toEqual([true, false]);
});

// Refused sound earns one more attempt, muted; any other refusal ends at the first. Either way a
// single `false` is reported.
it.each([
  [soundRefused, 2],
  [new DOMException('', 'NotSupportedError'), 1],
])('gives up on a lasting %s', async (refusal, attempts) => {
  const { play, player, states } = setUp();
  play.mockRejectedValue(refusal);
  await player.play();
  expect([play.mock.calls.length, states]).toEqual([attempts, [false]]);
});

// The pause outdates the first attempt, so its refusal neither mutes nor reports. The second never
// settles, so the last `play` returns early: two calls in all.
it('makes one attempt at a time, and ignores the late refusal of an earlier one', async () => {
  const { play, player, states, onMuted } = setUp();
  play.mockRejectedValueOnce(soundRefused).mockReturnValueOnce(new Promise(() => {}));
  const first = player.play();
  player.pause();
  void player.play();
  await first;
  void player.play();
  expect([play.mock.calls.length, onMuted.mock.calls.length, states]).toEqual([2, 0, [false]]);
});

it('reports a pause from outside, and nothing once it is disposed', async () => {
  const { play, player, states, raise } = setUp();
  await player.play();
  raise('pause');
  player.dispose();
  await player.play();
  raise('playing');
  expect([play.mock.calls.length, states]).toEqual([1, [false]]);
});
