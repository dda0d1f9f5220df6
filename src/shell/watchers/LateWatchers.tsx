import { FocusKeeper } from './FocusKeeper.tsx';
import { PullToRefresh } from './PullToRefresh.tsx';

/** Of use only once somebody has begun to press and pull, and so fetched behind the first picture. */
export const LateWatchers = () => (
  <>
    <FocusKeeper />
    <PullToRefresh />
  </>
);
