import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Link, Route, Routes } from 'react-router';
import { beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest';
import type { TheaterProps } from '#content/detail/detailProps.ts';
import { Feed } from '#content/feed/Feed.tsx';
import { MobileFeed } from '#content/feed/MobileFeed.tsx';
import { readPageAnew } from '#core/data/lateWrites.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
// The feed fetches these by itself; here they are compiled before any test waits for them.
import './mobileDetails.tsx';
import './OpenWorks.tsx';

const FILM = 'film-gulou-wange';
const STORY = 'image-story-geshi';

let local: ReturnType<typeof startLocalApi>;

beforeEach(() => {
  vi.spyOn(HTMLMediaElement.prototype, 'play').mockResolvedValue();
  vi.spyOn(HTMLMediaElement.prototype, 'pause').mockReturnValue();
  vi.spyOn(HTMLMediaElement.prototype, 'load').mockReturnValue();
  vi.stubGlobal('scrollBy', () => {});
  Element.prototype.scrollIntoView = vi.fn();
  local = startLocalApi();
});

function visit(pathname: string, state?: unknown, feed: ReactNode = <MobileFeed />) {
  const site = (
    <>
      <Routes>
        {['feed', 'content/:id', 'story/:storyId'].map((path) => (
          <Route key={path} path={`/guest/${path}`} element={feed} />
        ))}
        <Route path="*" element={null} />
      </Routes>
      <Link to={`/guest/story/${STORY}`}>另一篇</Link>
    </>
  );
  return renderScreen(site, { at: { pathname, state } });
}

const findCard = (id: string) =>
  waitFor(() => document.querySelector(`[data-video-id="${id}"]`) ?? expect.unreachable('no card yet'));
const dialogs = () => [...document.querySelectorAll('[role="dialog"]')].map((dialog) => dialog.ariaLabel);
const expectDialogs = (...names: string[]) => waitFor(() => expect(dialogs()).toEqual(names));
const minimize = () => fireEvent.click(screen.getAllByLabelText('小窗播放')[0] ?? document);

describe('opening', () => {
  it.each([
    [{ restoreReel: FILM }, '视频详情'],
    [{ restoreStory: STORY }, '图文详情'],
    [{ restoreTheater: 'film-chan-ge' }, '视频详情'],
    [{ restoreStory: 'image-story-heitao' }, '图文详情'],
  ])('opens %j once, whether the feed has it or not', async (state, name) => {
    const { location } = visit('/guest/feed', state);
    await expectDialogs(name);
    await waitFor(() => expect(location().state).toEqual({}));
    fireEvent.click(screen.getByLabelText('返回'));
    await findCard(FILM);
    expect(dialogs()).toEqual([]);
  });

  it('says that a story is gone, looks again when asked to, and leads to the feed', async () => {
    const { path } = visit('/guest/story/gone');
    await expectDialogs('暂时无法打开这条内容');
    fireEvent.click(screen.getByText('重新加载'));
    await expectDialogs('正在加载内容…');
    await expectDialogs('暂时无法打开这条内容');
    fireEvent.click(screen.getByText('返回'));
    await findCard(FILM);
    expect([path(), dialogs()]).toEqual(['/guest/feed', []]);
  });

  it.each([{ status: 500 }, { status: 200, body: { data: null } }])(
    'offers another try for the work of the address after %j, and leads back afterwards',
    async (fail) => {
      local.api.faults.add({ path: `/videos/${FILM}`, fail, once: true });
      const { location } = visit(`/guest/content/${FILM}`, {
        returnTo: '/creators/7',
        returnState: { activeTab: 'a' },
      });
      expect(dialogs()).toEqual(['正在加载内容…']);
      await expectDialogs('暂时无法打开这条内容');
      fireEvent.click(screen.getByText('重新加载'));
      await expectDialogs('视频详情');
      fireEvent.click(screen.getByLabelText('返回'));
      expect(location()).toMatchObject({ pathname: '/profile/7', state: { activeTab: 'a' } });
    },
  );

  it('takes a work away with its address', async () => {
    visit(`/guest/content/${FILM}`);
    await expectDialogs('视频详情');
    fireEvent.click(screen.getByText('另一篇'));
    await expectDialogs('图文详情');
  });
});

describe('the small window', () => {
  it("grows again for its own card, and gives its address to another card's work", async () => {
    const { location } = visit(`/guest/content/${FILM}`, { returnTo: '/profile/7' });
    await expectDialogs('视频详情');
    const video = document.querySelector('.web-video-detail video');
    minimize();
    expect(dialogs()).toEqual([]);
    fireEvent.click(await findCard(FILM));
    expect(screen.getByRole('dialog').querySelector('video')).toBe(video);

    minimize();
    fireEvent.click(await findCard(STORY));
    await expectDialogs('图文详情');
    expect(location()).toMatchObject({ pathname: `/guest/content/${STORY}`, state: { returnTo: '/profile/7' } });
  });

  it('stays small when the page reads its work anew, as after a late write', async () => {
    visit(`/guest/content/${FILM}`);
    await expectDialogs('视频详情');
    minimize();
    await act(async () => {
      readPageAnew();
      await new Promise((resolve) => setTimeout(resolve, 20));
    });
    expect(dialogs()).toEqual([]);
  });

  it('closes when the feed is reset', async () => {
    visit('/guest/feed');
    fireEvent.click(await findCard(FILM));
    await expectDialogs('视频详情');
    minimize();
    fireEvent(window, new Event('reset-feed-view'));
    expect(document.querySelector('.web-video-detail')).toBeNull();
  });
});

describe('a film without a first frame', () => {
  const video = () => document.querySelector('.web-video-detail video') as HTMLVideoElement;
  const pass = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));

  beforeEach(async () => {
    const body = { data: { video: { id: 'slow', vid: 'http://m/1', streamUrl: 'http://m/2' } } };
    local.api.faults.add({ path: '/videos/slow', fail: { status: 200, body } });
    vi.mocked(HTMLMediaElement.prototype.play).mockImplementation(async function (this: HTMLMediaElement) {
      Object.defineProperty(this, 'paused', { value: false, configurable: true });
    });
    vi.useFakeTimers({ shouldAdvanceTime: true });
    visit('/guest/feed', { restoreTheater: 'slow' });
    await expectDialogs('视频详情');
    // jsdom draws no further frame while one is still due on the false clock.
    return () => vi.runOnlyPendingTimers().useRealTimers();
  });

  it('leaves an address that hangs, says so at the last one, and waits for a slow one when asked again', async () => {
    await pass(4200);
    expect(video().src).toBe('http://m/2');
    await pass(10_000);
    fireEvent.click(screen.getByRole('button', { name: '重新加载' }));
    expect(screen.queryByRole('alert')).toBeNull();
    await pass(10_000);
    expect(screen.getByRole('alert')).toHaveTextContent('视频暂时无法播放。');
    expect(video().src).toBe('http://m/1');
    fireEvent.canPlay(video());
    expect(screen.queryByRole('alert')).toBeNull();
  });

  it.each([
    ['arrives slowly', () => fireEvent.progress(video())],
    ['was paused', () => Object.defineProperty(video(), 'paused', { value: true })],
  ])('keeps its address when it %s', async (_, goOn) => {
    for (let turn = 0; turn < 10; turn++) {
      goOn();
      await pass(2000);
    }
    expect(video().src).toBe('http://m/1');
    expect(screen.queryByRole('alert')).toBeNull();
  });
});

describe('a view that only draws', () => {
  let host: TheaterProps;
  function Theater(props: TheaterProps) {
    host = props;
    const { activeTheaterPlaybackSource: source } = props;
    if (props.usesPromotedFeedVideo) return <div data-testid="host" ref={props.detailVideoHostRef} />;
    return <video data-testid="own" key={source} src={source} ref={props.detailVideoElRef} muted />;
  }

  /** Opens a film whose card has been playing for three seconds. */
  async function openFilm(addresses: object) {
    const body = { data: { vlogs: [{ id: 'a', ...addresses }] } };
    local.api.faults.add({ path: '/feed/home', fail: { status: 200, body } });
    visit('/guest/feed', null, <Feed TheaterComponent={Theater} />);
    const card = await findCard('a');
    const preview = await waitFor(() => card.querySelector('video') ?? expect.unreachable('no preview yet'));
    await act(() => vi.dynamicImportSettled());
    preview.currentTime = 3;
    vi.useFakeTimers();
    onTestFinished(() => void vi.useRealTimers());
    const { className } = preview;
    fireEvent.click(card);
    return { card, preview, className };
  }

  const ownVideo = () => screen.getByTestId<HTMLVideoElement>('own');

  it('gets the full film from where the preview clip stood, once', async () => {
    await openFilm({ previewUrl: 'http://m/clip', vid: 'http://m/film' });
    fireEvent.loadedMetadata(ownVideo());
    expect(ownVideo()).toMatchObject({ src: 'http://m/film', currentTime: 3, muted: false });
    ownVideo().currentTime = 20;
    for (const change of ['onToggleMute', 'onTogglePlay', 'onMinimize'] as const) act(() => host[change]?.());
    fireEvent.loadedMetadata(ownVideo());
    expect(ownVideo()).toMatchObject({ currentTime: 20, muted: true });
  });

  it('gets the next address after a stall or an error, but never one past the last', async () => {
    await openFilm({ previewUrl: 'http://m/clip', vid: 'http://m/1', streamUrl: 'http://m/2', hlsUrl: 'http://m/3' });
    Object.defineProperty(ownVideo(), 'paused', { value: false });
    await act(() => vi.advanceTimersByTimeAsync(4200));
    expect(ownVideo().src).toBe('http://m/2');
    act(() => host.onPlaybackError?.());
    act(() => host.onPlaybackError?.());
    expect(ownVideo().src).toBe('http://m/3');
  });

  const signedAs = (time: number) => ({ vid: `http://m/1.mp4?t=${time}`, streamUrl: `http://m/2.mp4?t=${time}` });

  it('begins with the first address again once all are signed anew that had run out', async () => {
    const answer = Promise.withResolvers<void>();
    const body = { data: { video: { id: 'a', ...signedAs(2) } } };
    local.api.faults.add({ path: '/videos/a', delay: answer.promise, fail: { status: 200, body } });
    await openFilm({ previewUrl: 'http://m/clip', ...signedAs(1) });
    for (let source = 0; source < 2; source++) act(() => host.onPlaybackError?.());
    answer.resolve();
    await vi.waitFor(() => expect(ownVideo().src).toBe('http://m/1.mp4?t=2'));
  });

  it('plays on while its film is signed anew, and tries the latest address before the next', async () => {
    const body = { data: { video: { id: 'a', ...signedAs(2) } } };
    local.api.faults.add({ path: '/videos/a', fail: { status: 200, body } });
    await openFilm({ previewUrl: 'http://m/clip', ...signedAs(1) });
    await vi.waitFor(() => expect(host.activeTheater).toMatchObject(signedAs(2)));
    const sources = [ownVideo().src];
    for (let failure = 0; failure < 2; failure++) {
      act(() => host.onPlaybackError?.());
      sources.push(ownVideo().src);
    }
    expect(sources).toEqual(['http://m/1.mp4?t=1', 'http://m/1.mp4?t=2', 'http://m/2.mp4?t=2']);
  });

  it('is told when the browser refuses to play', async () => {
    vi.mocked(HTMLMediaElement.prototype.play).mockRejectedValue(new DOMException('', 'NotAllowedError'));
    await openFilm({ previewUrl: 'http://m/clip', vid: 'http://m/film' });
    await act(() => vi.advanceTimersByTimeAsync(0));
    expect(host.isPlaying).toBe(false);
  });

  it("borrows the card's own video when that plays the full film, and gives it back", async () => {
    const { card, preview, className } = await openFilm({ vid: 'http://m/film' });
    expect(screen.getByTestId('host')).toContainElement(preview);
    expect(preview).toMatchObject({ currentTime: 3, loop: true, muted: false, volume: 1 });
    act(() => host.onClose?.());
    expect(card).toContainElement(preview);
    expect(preview).toMatchObject({ className, loop: false });
  });
});
