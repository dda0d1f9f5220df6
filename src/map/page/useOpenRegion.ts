import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { useNavigate } from 'react-router';
import { NAVIGATE_DELAY_MS, NOTICE_MS } from '#map/mapConstants.ts';
import { probeRegionFeed, type Region } from './regionFeed.ts';

const pause = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds));

/** What a tap on a lit place leads to: its feed, or a passing notice. Only the latest tap counts. */
export function useOpenRegion() {
  const navigate = useNavigate();
  const latestTap = useRef(0);
  const [isOpening, setOpening] = useState(false);
  const [notice, showMapNotice] = useState('');

  // While the next screen still loads, this one is only hidden: that ends a layout effect, but no other.
  useLayoutEffect(
    () => () => {
      latestTap.current += 1;
      setOpening(false);
    },
    [],
  );

  useEffect(() => {
    if (!notice) return;
    const timer = setTimeout(() => showMapNotice(''), NOTICE_MS);
    return () => clearTimeout(timer);
  }, [notice]);

  async function openRegion(region: Region) {
    const tap = ++latestTap.current;
    showMapNotice('');
    setOpening(true);
    const [answer] = await Promise.all([probeRegionFeed(region), pause(NAVIGATE_DELAY_MS)]);
    if (tap !== latestTap.current) return;
    setOpening(false);
    if ('target' in answer) navigate(answer.target);
    else showMapNotice(answer.notice);
  }

  return { openRegion, isOpening, notice };
}
