import { PayeeRequirementPrompt } from '#applications/merchant/PayeeRequirementPrompt.tsx';
import { Announcer } from './Announcer.tsx';
import { FocusKeeper } from './FocusKeeper.tsx';
import { PullToRefresh } from './PullToRefresh.tsx';

/** Of use only once somebody is using the page, and so fetched behind the first picture. */
export const LateWatchers = () => (
  <>
    <Announcer />
    <FocusKeeper />
    <PullToRefresh />
    <PayeeRequirementPrompt />
  </>
);
