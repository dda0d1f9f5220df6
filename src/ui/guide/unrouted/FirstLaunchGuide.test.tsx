/*
 * Covers the guide from stored progress to the drawn coach mark. The first test taps through the
 * feed's steps on a rendered page; the others call the step and geometry functions directly with
 * plain boxes. Marked elements are put into the document with stubbed positions, since both the
 * component and `findGuideTarget` look them up there.
 */
import { fireEvent, screen } from '@testing-library/react';
import { expect, onTestFinished, test, vi } from 'vitest';
import { renderScreen } from '#testing/renderScreen.tsx';
import { FirstLaunchGuide } from './FirstLaunchGuide.tsx';
import { findGuideTarget, guideHitArea, placeGuideArt } from './guideGeometry.ts';
import { GUIDE_STEPS, guideReplayStep, guideStepToShow, readGuideProgress } from './guideSteps.ts';

/**
 * The same size as the frame the pictures are drawn for, so the art's scale is 1 here.
 */
const PHONE = { width: 390, height: 844 };

function step(id: string) {
  const found = GUIDE_STEPS.find((step) => step.id === id);
  if (!found) throw new Error(`No step ${id}`);
  return found;
}

function addTarget(name: string, top: number) {
  const element = document.body.appendChild(document.createElement('div'));
  onTestFinished(() => element.remove());
  element.dataset.onboardingTarget = name;
  // Replaces the element's own measuring, so a test decides where the target stands and can move
  // it later.
  const moveTo = (top: number) => {
    element.getBoundingClientRect = () => new DOMRect(0, top, 100, 40);
  };
  moveTo(top);
  return { element, moveTo };
}

test('a step waits for its target, keeps its tap from the page and is seen once', () => {
  addTarget('feed-map', 700);
  addTarget('feed-filter', 10);
  const video = addTarget('feed-video', 5000);
  const tapOnPage = vi.fn();
  // React events bubble through a portal to the React parents, so without `swallow` this form
  // would hear the taps on the overlay.
  renderScreen(
    <form onClick={tapOnPage} onKeyDown={tapOnPage}>
      <FirstLaunchGuide surface="feed" />
    </form>,
  );
  fireEvent.click(screen.getByRole('dialog', { name: '新手指引' }));
  fireEvent.click(screen.getByRole('button', { name: '下一步' }));
  fireEvent.click(screen.getByRole('button', { name: '下一步' }));
  // Progress already stands at feed-video, but its target at 5000 is below the viewport, so
  // nothing is drawn.
  expect(screen.queryByRole('dialog')).toBeNull();
  expect(localStorage.getItem('brisel.guide.feed.v2')).toBe('feed-video');

  video.moveTo(300);
  // Scroll events of an element don't bubble; the guide hears this one because it listens on the
  // window in the capture phase.
  fireEvent.scroll(video.element);
  fireEvent.click(screen.getByRole('button', { name: '知道了' }));
  expect(screen.queryByRole('dialog')).toBeNull();
  expect(readGuideProgress('feed')).toBe('done');
  expect(readGuideProgress('profile')).toBe('profile-travel');
  expect(tapOnPage).not.toHaveBeenCalled();
});

// An unknown id starts the surface over, while a known id of another surface shows nothing.
test.each([
  ['feed-old', 'feed-map'],
  ['video-author-card', undefined],
])('the feed with %s stored shows %s', (progress, id) => {
  expect(guideStepToShow('feed', progress)?.id).toBe(id);
});

test('without storage the guide counts as seen', () => {
  vi.stubGlobal('localStorage', undefined);
  expect(readGuideProgress('feed')).toBe('done');
});

test('of the cards in view the guide points at the active one', () => {
  // At -40 with a height of 40 its bottom edge is exactly 0, which counts as out of view, so its
  // active mark has no say.
  addTarget('feed-video', -40).element.dataset.active = 'true';
  addTarget('feed-video', 100);
  const lower = addTarget('feed-video', 400);
  expect(findGuideTarget(step('feed-video'), PHONE)?.top).toBe(100);
  lower.element.dataset.active = 'true';
  expect(findGuideTarget(step('feed-video'), PHONE)?.top).toBe(400);
});

// The scales are 1, 800 / 844 and the cap of 1.28. In the last, left is 195 - 195 * 1.28 = -54.6,
// rounded to -55.
test.each([
  [PHONE, { left: 0, top: 60, width: 390, height: 844 }],
  [
    { width: 1280, height: 800 },
    { left: 10, top: 100, width: 370, height: 800 },
  ],
  [
    { width: 600, height: 1200 },
    { left: -55, top: -153, width: 499, height: 1080 },
  ],
])("in %j the picture's mark lies on the target's centre", (view, box) => {
  expect(placeGuideArt(step('feed-map'), { left: 130, top: 800, width: 130, height: 40 }, view)).toEqual(box);
});

// For profile-goods the area runs from 500 - 210 = 290 to 540 + 105 = 645, so it is 355 high. The
// other two are cut off by an edge of the screen.
test.each([
  ['feed-map', 800, { top: 610, height: 234 }],
  ['feed-filter', -20, { top: 0, height: 200 }],
  ['profile-goods', 500, { top: 290, height: 355 }],
])('the tap area of %s reaches around a target at %i', (id, top, area) => {
  const target = { left: 130, top, width: 130, height: 40 };
  expect(guideHitArea(step(id), target, PHONE)).toEqual({ left: 0, width: 390, ...area });
});

test.each([
  ['?guide=%20Replay', 'profile-travel'],
  ['?onboarding=filter', 'feed-filter'],
  ['?guide=profile-goods', 'profile-goods'],
  ['?guide=constructor', undefined],
])('on the creator page %s replays %s', (search, id) => {
  expect(guideReplayStep('profile', search)).toBe(id);
});
