import { type SyntheticEvent, useEffect, useLayoutEffect, useState } from 'react';
import { createPortal } from 'react-dom';
import { useLocation } from 'react-router';
import { useDialog } from '#ui/dialogs/useDialog.ts';
import type { GuideSurface } from '#ui/guide/FirstLaunchGuideOverlay.tsx';
import { type Box, findGuideTarget, guideHitArea, placeGuideArt, viewportSize } from './guideGeometry.ts';
import {
  GUIDE_DONE,
  type GuideStep,
  guideReplayStep,
  guideStepToShow,
  readGuideProgress,
  storeGuideProgress,
} from './guideSteps.ts';
import './firstLaunchGuide.css';

/** Switch it on while working on the pictures: "?guide=…" then shows any step again. */
const ALLOWS_REPLAY = false;
/** Change it with the pictures, or devices keep showing the old ones. */
const ART_VERSION = '20260803-build29-guide-1';
const MEASURE_EVERY_MS = 600;

/** The steps of one surface, each until it is tapped. */
export function FirstLaunchGuide({ surface }: { surface: GuideSurface }) {
  const { search } = useLocation();
  const [progress, setProgress] = useState(() => readGuideProgress(surface));

  useEffect(() => {
    const replayed = ALLOWS_REPLAY && guideReplayStep(surface, search);
    if (!replayed) return;
    storeGuideProgress(surface, replayed);
    setProgress(replayed);
  }, [surface, search]);

  const step = guideStepToShow(surface, progress);
  if (!step) return null;
  const advance = () => {
    storeGuideProgress(surface, step.next);
    setProgress(step.next);
  };
  return <CoachMark step={step} onAdvance={advance} />;
}

/** Follows the step's target; nothing while that is out of view. */
function usePlacement(step: GuideStep) {
  const [placement, setPlacement] = useState<{ art: Box; hotspot: Box }>();

  useLayoutEffect(() => {
    function measure() {
      const view = viewportSize();
      const target = findGuideTarget(step, view);
      setPlacement(target && { art: placeGuideArt(step, target, view), hotspot: guideHitArea(step, target, view) });
    }
    const events = ['resize', 'orientationchange', 'scroll'];
    for (const event of events) window.addEventListener(event, measure, true);
    // A target also moves without any event, as when a picture above it arrives.
    const timer = setInterval(measure, MEASURE_EVERY_MS);
    measure();
    return () => {
      for (const event of events) window.removeEventListener(event, measure, true);
      clearInterval(timer);
    };
  }, [step]);

  return placement;
}

function swallow(event: SyntheticEvent) {
  event.preventDefault();
  event.stopPropagation();
}

function CoachMark({ step, onAdvance }: { step: GuideStep; onAdvance: () => void }) {
  const placement = usePlacement(step);
  const dialog = useDialog();
  if (!placement) return null;
  return createPortal(
    // biome-ignore lint/a11y/useKeyWithClickEvents: It offers nothing to press, it only keeps taps from the page.
    <div
      ref={dialog}
      className="first-launch-guide"
      role="dialog"
      aria-modal="true"
      aria-label="新手指引"
      onClick={swallow}
      onPointerDown={(event) => event.target === event.currentTarget && swallow(event)}
    >
      <img
        key={step.id}
        className="first-launch-guide-art"
        src={`/assets/onboarding/${step.asset}?v=${ART_VERSION}`}
        alt=""
        draggable={false}
        style={{ ...placement.art }}
      />
      <button
        type="button"
        className="first-launch-guide-hotspot"
        aria-label={step.next === GUIDE_DONE ? '知道了' : '下一步'}
        data-native-dismiss
        style={{ ...placement.hotspot }}
        onClick={onAdvance}
      />
    </div>,
    document.body,
  );
}
