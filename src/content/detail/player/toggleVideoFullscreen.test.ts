/*
 * Checks which full-screen call is chosen for a platform, a set of offered methods and a current
 * state. Each offered method records its name and throws, so one entry in `taken` proves both the
 * choice and that a refusal neither escapes nor leads to a second way.
 */
import { expect, it } from 'vitest';
import { toggleVideoFullscreen } from './toggleVideoFullscreen.ts';

/**
 * The part before the dot names the owner, the rest the method: `page.exitFullscreen` is put on
 * `page` as `exitFullscreen`.
 */
const OFFERS = {
  standard: ['frame.requestFullscreen', 'page.exitFullscreen'],
  prefixed: ['frame.webkitRequestFullscreen', 'page.webkitExitFullscreen'],
  player: ['video.webkitEnterFullscreen', 'video.webkitExitFullscreen'],
};
const ALL = Object.values(OFFERS).flat();

// Order matters where everything is offered: `ios` takes the video's own player, `web` the frame,
// and a set state mark leads to an exit.
it.each([
  ['web', ALL, '', 'frame.requestFullscreen'],
  ['ios', ALL, '', 'video.webkitEnterFullscreen'],
  ['web', [...OFFERS.prefixed, ...OFFERS.player], '', 'frame.webkitRequestFullscreen'],
  ['web', OFFERS.player, '', 'video.webkitEnterFullscreen'],
  ['web', ALL, 'fullscreenElement', 'page.exitFullscreen'],
  ['web', OFFERS.prefixed, 'webkitFullscreenElement', 'page.webkitExitFullscreen'],
  ['ios', ALL, 'webkitDisplayingFullscreen', 'video.webkitExitFullscreen'],
])('takes the way that the browser offers, and bears its refusal (%#)', async (platform, offers, shownBy, way) => {
  const frame = document.createElement('div');
  const video = document.createElement('video');
  const page = document.implementation.createHTMLDocument();
  const taken: string[] = [];
  for (const [name, owner] of Object.entries({ frame, video, page })) {
    if (shownBy) Object.assign(owner, { [shownBy]: true });
    for (const offer of offers.filter((offer) => offer.startsWith(name))) {
      const refuse = () => {
        taken.push(offer);
        throw new Error('refused');
      };
      Object.assign(owner, { [offer.slice(name.length + 1)]: refuse });
    }
  }
  await toggleVideoFullscreen(frame, video, { document: page, bridge: { getPlatform: () => platform } });
  expect(taken).toEqual([way]);
});
