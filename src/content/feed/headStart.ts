import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { keepForScreen } from '#core/api/getCache.ts';
import { listOf, recordOf, textOf } from '#core/serverValues.ts';
import { ownState } from '#core/session/ownState.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { nativePlatformSurface } from '#platform/surface.ts';
import { getFeedHome } from '#records/feed/feedHome.ts';
import { readFeedFilter, readFeedPage } from '#records/feed/feedPage.ts';
import { readContentItem } from '#records/work/contentItem.ts';
import { cardPicture } from './cards/cardPicture.ts';
import { arrangeFeed } from './cards/feedArrangement.ts';

/** Held for the run: the browser may drop a picture that nobody refers to, and its download with it. */
const firstPicture = new Image();

function fetchPicture(address: string): void {
  if (!address) return;
  firstPicture.fetchPriority = 'high';
  firstPicture.src = address;
}

async function openFeed(): Promise<void> {
  const filter = readFeedFilter(new URLSearchParams(window.location.search));
  const page = await dataOf(getFeedHome(filter), readFeedPage);
  const [first] = arrangeFeed(page, page.pagination.seed ?? '');
  if (first) fetchPicture(cardPicture(first.video));
}

/** The picture at the head of a work, a person or a product. */
function pictureIn(answer: unknown): string {
  const { video, story, profile, product, media } = recordOf(answer);
  if (video || story) return cardPicture(readContentItem(recordOf(video ?? story)));
  const [photo = recordOf(listOf(media)[0]).url] = listOf(recordOf(product).images);
  return textOf(recordOf(profile).backgroundImage ?? photo);
}

/** What is bought on the checkout stands in its entry of the history. */
function boughtProduct(): string {
  const { productId, sellerId } = ownState(recordOf(window.history.state).usr);
  return `${address`/products/${textOf(productId)}`}?${new URLSearchParams({ sellerId: textOf(sellerId) })}`;
}

/** The first request of the screens that people open by a link or a bookmark, just as the screen words it. */
const FIRST_READS: [page: RegExp, request: string][] = [
  [/^\/guest\/content\/(image-story-[^/]+)$/, '/image-stories/$1'],
  [/^\/guest\/content\/([^/]+)$/, '/videos/$1'],
  [/^\/profile\/([^/]+)$/, '/profiles/$1'],
  [/^\/guest\/product\/([^/]+)$/, '/products/$1?sellerId=&storefrontHostUserId='],
  [/^\/guest\/catalog\/([^/]+)$/, `/v2/catalog/products/$1?surface=${nativePlatformSurface()}`],
  [/^\/guest\/orders$/, '/me/orders'],
  // Its address doesn't say.
  [/^\/guest\/checkout$/, ''],
];

/** The feed itself, with the opening already seen. */
const isFeed = ({ pathname, search }: Location) =>
  /^\/(guest\/feed\/?)?$/.test(pathname) && new URLSearchParams(search).get('intro') === 'done';

/** Through whose page a product is bought is asked for with it, and only its screen knows. */
const isInSomebodysName = ({ search }: Location) =>
  /sellerId|hostUserId/i.test(search + JSON.stringify(window.history.state));

/**
 * Asks for what the opened screen shows first while the application is still on its way. The screen finds the answer
 * with the API client; what fails here the screen tells. All that this file imports is loaded before that request.
 */
export async function takeHeadStart(): Promise<void> {
  const { location } = window;
  if (isFeed(location)) return openFeed();
  const [page, request = ''] = FIRST_READS.find(([page]) => page.test(location.pathname)) ?? [];
  if (!page || (request.startsWith('/me/') && !useAuthStore.getState().token)) return;
  if (request.startsWith('/products/') && isInSomebodysName(location)) return;
  const url = location.pathname.replace(page, request) || boughtProduct();
  const answer = apiClient.get(url);
  keepForScreen(url, answer);
  fetchPicture(pictureIn((await answer).data));
}
