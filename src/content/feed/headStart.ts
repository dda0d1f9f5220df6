import { dataOf } from '#core/api/dataOf.ts';
import { getFeedHome } from '#records/feed/feedHome.ts';
import { readFeedFilter, readFeedPage } from '#records/feed/feedPage.ts';
import { cardPicture } from './cards/cardPicture.ts';
import { arrangeFeed } from './cards/feedArrangement.ts';

/** Held for the run: the browser may drop a picture that nobody refers to, and its download with it. */
const firstCover = new Image();

/**
 * Asks for the feed and its first cover while the application is still on its way. The feed finds the answer in the
 * GET cache; what fails here it asks for again. Everything that this file imports is loaded before that request.
 */
export async function takeHeadStart(): Promise<void> {
  const filter = readFeedFilter(new URLSearchParams(window.location.search));
  const page = await dataOf(getFeedHome(filter), readFeedPage);
  const [first] = arrangeFeed(page, page.pagination.seed ?? '');
  const cover = first && cardPicture(first.video);
  if (!cover) return;
  firstCover.fetchPriority = 'high';
  firstCover.src = cover;
}
