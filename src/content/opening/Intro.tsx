/*
 * Puts a stored campaign, or else the brand, over the page and leaves by countdown, skip button or
 * a tap on the advertisement. The countdown waits for `isReady`, which a loaded, failed or overdue
 * picture sets. All ways out share `hasLeft`, so only the first one navigates. Meanwhile the feed
 * is warmed up and the campaign for the next opening is fetched.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { createPortal } from 'react-dom';
import { useLocation, useNavigate } from 'react-router';
import { setting } from '#platform/buildSettings.ts';
import { isNativePlatform } from '#platform/nativeBridge.ts';
import { deviceStorage } from '#platform/storage.ts';
import { warmUpFeed } from './feedWarmUp.ts';
import { OpeningArtwork } from './OpeningArtwork.tsx';
import {
  OPENING_EXIT_EVENT,
  type OpeningExit,
  openingExitPath,
  readOpeningCampaign,
  recordOpeningShow,
  refreshOpeningCampaign,
} from './openingCampaign.ts';

const BRAND_DURATION_MS = 5000;
const PICTURE_TIMEOUT_MS = 5000;
/**
 * Past this the refresh is aborted; one cut off while fetching leaves the stored campaign
 * untouched.
 */
const REFRESH_TIMEOUT_MS = 1400;

/**
 * Serves the next opening only, since `Intro` has read the storage before this effect runs.
 * Failures are swallowed because the opening doesn't depend on the result.
 */
function useCampaignRefresh() {
  useEffect(() => {
    const address = isNativePlatform() ? setting('OPENING_CAMPAIGN_URL') : '/mobile-opening.json';
    if (!address) return;
    const refresh = new AbortController();
    const timer = setTimeout(() => refresh.abort(), REFRESH_TIMEOUT_MS);
    refreshOpeningCampaign(address, deviceStorage, refresh.signal).catch(() => undefined);
    return () => {
      clearTimeout(timer);
      refresh.abort();
    };
  }, []);
}

/** The opening: a picture for a few seconds while the feed gets ready behind it. */
export function Intro() {
  const navigate = useNavigate();
  const { pathname } = useLocation();
  // Read once on the first render, so a refresh that finishes meanwhile can't swap the picture on
  // show.
  const [campaign, setCampaign] = useState(() => readOpeningCampaign(deviceStorage));
  const [isReady, setReady] = useState(false);
  const isCounted = useRef(false);
  // A ref rather than state, so that a second click sees it even before React has rendered again.
  const hasLeft = useRef(false);

  useCampaignRefresh();
  useEffect(warmUpFeed, []);

  // The event goes out before the route changes, and `replace` keeps Back from returning to the
  // opening.
  function leave() {
    if (hasLeft.current) return;
    hasLeft.current = true;
    const detail: OpeningExit = { from: pathname, campaign };
    window.dispatchEvent(new CustomEvent(OPENING_EXIT_EVENT, { detail }));
    navigate(openingExitPath(window.location), { replace: true });
  }

  const leaveInTime = useEffectEvent(leave);
  // The countdown starts when `isReady` turns true, not at mount, and starts anew if the campaign
  // is dropped: 2000 ms for a campaign of that length, 5000 for the brand.
  useEffect(() => {
    if (!isReady) return;
    const timer = setTimeout(() => leaveInTime(), campaign?.durationMs ?? BRAND_DURATION_MS);
    return () => clearTimeout(timer);
  }, [isReady, campaign]);

  // Counting waits for the picture, so a campaign nobody saw doesn't use up its daily limit.
  function countShow() {
    if (campaign && !isCounted.current) recordOpeningShow(deviceStorage, campaign);
    isCounted.current = true;
    setReady(true);
  }

  function dropCampaign() {
    setCampaign(null);
    setReady(true);
  }

  // A picture that hangs would hold the app here, so it counts as failed. Once it is there, this changes nothing.
  const giveUpOnPicture = useEffectEvent(() => isCounted.current || dropCampaign());
  // Runs for the brand too, where it sets values that are already there: artwork loaded at 3000
  // still leaves at 8000.
  useEffect(() => {
    const timer = setTimeout(() => giveUpOnPicture(), PICTURE_TIMEOUT_MS);
    return () => clearTimeout(timer);
  }, []);

  // Marks the opening as left, so a countdown still running can't navigate away from the target.
  // No exit event is raised on this way out.
  function openTarget() {
    if (!campaign?.target || hasLeft.current) return;
    hasLeft.current = true;
    navigate(campaign.target, { replace: true });
  }

  return (
    <>
      <div className="m31-opening-reserve" aria-hidden="true" />
      {createPortal(
        <section className="m31-opening" aria-label="QuenloTavrin开屏">
          <OpeningArtwork
            campaign={campaign}
            onLoad={() => !campaign && setReady(true)}
            onError={() => setReady(true)}
          />
          {campaign && (
            <>
              <button
                type="button"
                className="m31-ad-image"
                disabled={!campaign.target}
                aria-label={campaign.target ? `查看广告：${campaign.alt}` : campaign.alt}
                onClick={openTarget}
              >
                <img src={campaign.imageUrl} alt={campaign.alt} onLoad={countShow} onError={dropCampaign} />
              </button>
              <span className="m31-ad-label">广告</span>
            </>
          )}
          <button type="button" className="m31-opening-skip" onClick={leave}>
            跳过
          </button>
        </section>,
        document.body,
      )}
    </>
  );
}
