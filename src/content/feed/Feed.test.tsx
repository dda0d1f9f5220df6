/*
 * Runs the whole feed against a local API filled with seed works, and checks the cards on the page
 * and the requests that went out. Each test starts the API, adds any faults and picks the web site
 * build before it opens the feed, because the first request leaves on opening. Faults marked once
 * are spent on one request; the others stay for the rest of the test.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { Link } from 'react-router';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { FEED_ORDER } from '#local-api/seed/works/feedOrder.ts';
import { FILMS } from '#local-api/seed/works/films.ts';
import { STORIES } from '#local-api/seed/works/stories.ts';
import { buildWebSite, buildWith } from '#testing/buildWith.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { Feed } from './Feed.tsx';

const HOME = '/feed/home';
const DALI = '?provinceCode=530000&cityCode=532900&territoryLabel=大理';

beforeEach(() => {
  // jsdom doesn't implement media playback. play() has to return a promise, as it does in
  // browsers, while the other two return nothing.
  vi.spyOn(HTMLMediaElement.prototype, 'play').mockResolvedValue();
  vi.spyOn(HTMLMediaElement.prototype, 'pause').mockReturnValue();
  vi.spyOn(HTMLMediaElement.prototype, 'load').mockReturnValue();
  vi.stubGlobal('scrollBy', () => {});
});

function openFeed(query = '') {
  // The link changes only the query and stands beside the feed, so a click gives the mounted feed
  // a new filter instead of opening a new one.
  const page = (
    <>
      <Feed managedDetailPlayback />
      <Link to={DALI}>大理</Link>
    </>
  );
  return renderScreen(page, { at: `/guest/feed${query}` });
}

/**
 * Reads the page anew on each call, so it can be used inside waitFor.
 */
const cards = () => [...document.querySelectorAll<HTMLElement>('.feed-video-card')];
const shownIds = () => cards().map((card) => card.dataset.videoId);
const cardsArrive = () => waitFor(() => expect(cards()).not.toEqual([]));
/**
 * Lets real time go by inside act, so that late updates are applied. The tests use it mostly to
 * prove that something does not happen.
 */
const pass = (milliseconds: number) => act(() => new Promise((resolve) => setTimeout(resolve, milliseconds)));
/**
 * Despite its name, fail with status 200 makes a successful response with a body of the test's
 * choosing.
 */
const answer = (body: unknown) => ({ path: HOME, fail: { status: 200, body } });

describe('loading', () => {
  it('shows the first page in its curated order, and asks for no other', async () => {
    const { requests } = startLocalApi();
    openFeed();
    expect(screen.getByText('正在为您加载内容')).toBeVisible();
    await cardsArrive();
    // Scrolling is what could ask for more, and the single request in the list shows that it
    // didn't.
    fireEvent.scroll(window);
    await pass(50);
    expect(shownIds()).toEqual(FEED_ORDER);
    expect(requests).toEqual(['GET /api/feed/home?page=1']);
  });

  // Each row pairs a kind of bad answer with a way to try again: the button, coming back online,
  // or the window regaining focus.
  it.each([
    ['an error', { path: HOME, fail: { status: 500 } }, () => fireEvent.click(screen.getByText('重新加载'))],
    ['a refusal', answer({ success: false }), () => fireEvent.online(window)],
    ['an answer without data', answer({ data: null }), () => fireEvent.focus(window)],
    ['nonsense', { path: HOME, answer: 'malformed' as const }, () => fireEvent.focus(window)],
  ])('tells of %s as a failure, and recovers', async (_, fault, recover) => {
    // The fault is gone after the first request, so the retry meets the seed works.
    startLocalApi().api.faults.add({ ...fault, once: true });
    openFeed();
    await screen.findByText('暂时连接不上');
    recover();
    await cardsArrive();
  });

  it('keeps its cards when a refresh, which goes past the cache, fails', async () => {
    const { api, requests } = startLocalApi();
    openFeed();
    await cardsArrive();
    // Added only after the cards are there, so it hits the refresh and not the first load.
    api.faults.add({ path: HOME, fail: { status: 500 } });
    fireEvent(window, new Event('refresh-feed'));
    await pass(50);
    // The second request proves that the refresh really went out. Without this check, unchanged
    // cards could also mean that nothing was asked.
    expect(requests).toHaveLength(2);
    expect(shownIds()).toEqual(FEED_ORDER);
    expect(screen.queryByText('暂时连接不上')).toBeNull();
  });

  it('drops the late answer to an earlier filter', async () => {
    const { api, requests } = startLocalApi();
    // Only the first request is held back, so the filtered answer overtakes it.
    api.faults.add({ path: HOME, delay: 300, once: true });
    openFeed();
    // The first request must be out before the click, or the delay could fall on the filtered one.
    await waitFor(() => expect(requests).toHaveLength(1));
    fireEvent.click(screen.getByText('大理'));
    await cardsArrive();
    // Longer than the delay of 300, so the late answer has had its chance to replace the cards.
    await pass(400);
    expect(requests[1]).toBe('GET /api/feed/home?provinceCode=530000&cityCode=532900&page=1');
    expect(cards().filter((card) => !card.textContent.includes('大理'))).toEqual([]);
  });

  // The heading names the place by its label, and by the bare province code when the address
  // brings no label.
  it.each([
    ['', '暂时没有公开内容'],
    [DALI, '大理 暂无公开内容'],
    ['?provinceCode=530000', '530000 暂无公开内容'],
  ])('says so when %j has nothing, and leads to the map', async (query, heading) => {
    startLocalApi().api.faults.add(answer({ data: { vlogs: [] } }));
    const { path } = openFeed(query);
    await screen.findByRole('heading', { name: heading });
    await userEvent.click(screen.getByRole('button', { name: 'Quenlo中国' }));
    expect(path()).toBe('/guest/map');
  });
});

// Without a layout, the end of the page is always near.
describe('paging on the web site', () => {
  it('loads page after page with the seed of the first, and shows each work once', async () => {
    buildWebSite();
    const { requests } = startLocalApi();
    openFeed();
    const everyId = [...FILMS, ...STORIES].map(({ id }) => id).sort();
    // Both lists are sorted, since the order depends on the seed. A work shown twice would make
    // the list longer than the expected one and fail.
    await waitFor(() => expect(shownIds().sort()).toEqual(everyId), { timeout: 4000 });
    // The first request is skipped because the seed comes with its answer. slice(4) cuts off "GET
    // ", and the page's address completes the relative path.
    const seeds = requests.slice(1).map((request) => new URL(request.slice(4), location.href).searchParams.get('seed'));
    // One entry in the set means that all later pages sent the same seed. A page without one would
    // give null, which expect.any(String) refuses.
    expect([...new Set(seeds)]).toEqual([expect.any(String)]);
  });

  it('leaves a failing server in peace', async () => {
    buildWebSite();
    const { api, requests } = startLocalApi();
    // The first page promises another one and is served once; every request after it meets the
    // error.
    api.faults.add({ ...answer({ data: { vlogs: [{ id: 'one' }], pagination: { hasNextPage: true } } }), once: true });
    api.faults.add({ path: HOME, fail: { status: 500 } });
    openFeed();
    await waitFor(() => expect(requests).toHaveLength(2));
    await pass(50);
    // The end of the page is still near and a next page was promised, so this scroll would ask
    // again if the failure were not respected.
    fireEvent.scroll(window);
    await pass(50);
    expect(requests).toHaveLength(2);
    expect(shownIds()).toEqual(['one']);
  });
});

describe('a card', () => {
  // Serves a feed of this one item and waits for its card, found by an accessible name that begins
  // with Preview.
  async function showCard(item: unknown) {
    startLocalApi().api.faults.add(answer({ data: { vlogs: [item] } }));
    openFeed();
    return screen.findByRole('button', { name: /^Preview/ });
  }

  it('has words for a work that brings none, and no use for a placeholder photo', async () => {
    buildWith({ PLACEHOLDER_IMAGE_HOST: 'photos.example' });
    // The poster is on the host just named as the placeholder host, so the card must treat the
    // work as having no picture, even though it has a video.
    const card = await showCard({ poster: 'https://photos.example/1', vid: '/film' });
    expect(card).toHaveTextContent('在地Untitled这位作者');
    expect(card.querySelector('img')).toBeNull();
    expect(card.querySelector('.feed-video-card-first-frame-standby')).not.toBeNull();
  });

  it("shows a story's first picture until that fails, and plays nothing", async () => {
    // A cover of one space and an empty first image are both passed over, which leaves '/page' as
    // the first usable picture. The vid is there to show that a story ignores it.
    const card = await showCard({ contentKind: 'IMAGE_STORY', coverUrl: ' ', images: ['', '/page'], vid: '/film' });
    const cover = card.querySelector('img[src="/page"]');
    expect(cover).not.toBeNull();
    // The check is for the type only: expect doesn't tell TypeScript that the cover exists.
    if (cover) fireEvent.error(cover);
    await pass(50);
    // With its picture gone the story must fall back to the plain card, and not to the film named
    // in vid.
    expect(card.querySelector('img, video')).toBeNull();
    expect(card.querySelector('.feed-video-card-fallback')).not.toBeNull();
  });
});
