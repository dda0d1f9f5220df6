/*
 * Follows taps on two lit places through the real hook, the router and a local API, on a clock
 * that moves only when a test advances it. In the local data one place has works and the other has
 * none, so a tap leads either to a feed or to a notice. The tests check both outcomes, their
 * timing to the millisecond, failed requests and overlapping taps.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { useOpenRegion } from './useOpenRegion.ts';

const REGIONS = [
  { provinceCode: '530000', cityCode: '532900', label: '云南 · 大理' },
  { provinceCode: '110000', cityCode: '110101', label: '北京 · 东城区' },
];

function Places() {
  const { openRegion, notice } = useOpenRegion();
  return (
    <>
      {REGIONS.map((region) => (
        <button key={region.cityCode} type="button" onClick={() => openRegion(region)}>
          {region.label}
        </button>
      ))}
      <output>{notice}</output>
    </>
  );
}

const tap = (name: RegExp) => fireEvent.click(screen.getByRole('button', { name }));
/**
 * The async variant lets promises settle between timers, and `act` applies the state changes they
 * cause before the next assertion.
 */
const wait = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));
const notice = () => screen.getByRole('status').textContent;

function openMap() {
  return { ...startLocalApi(), ...renderScreen(<Places />, { at: '/guest/map', route: '/guest/map' }) };
}

beforeEach(() => void vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] }));
afterEach(() => void vi.useRealTimers());

describe('a tap on a lit place', () => {
  it('leads to its feed after the ripple', async () => {
    const { path, requests } = openMap();
    tap(/大理/);
    // The request goes out at the tap itself, but the page changes only when the 520 ms pause is
    // over: not at 519, but 1 ms later.
    await wait(519);
    expect(requests).toEqual(['GET /api/feed/home?provinceCode=530000&cityCode=532900']);
    expect(path()).toBe('/guest/map');
    await wait(1);
    expect(path()).toBe(
      '/guest/feed?provinceCode=530000&cityCode=532900&territoryLabel=%E4%BA%91%E5%8D%97+%C2%B7+%E5%A4%A7%E7%90%86',
    );
  });

  it('says for a while that the place has no works yet', async () => {
    openMap();
    tap(/东城/);
    await wait(520);
    // The notice timer starts from an effect once the notice is rendered at 520 ms, hence the
    // separate wait. Of its 2600 ms the text lasts 2599 and is gone with the last one.
    await wait(2599);
    expect(notice()).toBe('东城已有Quenlo，暂无公开作品');
    await wait(1);
    expect(notice()).toBe('');
  });

  it.each([{ status: 500 }, { status: 200, body: { success: false } }])(
    'says so when the feed answers %j, and the next tap asks again',
    async (fail) => {
      const { api, path } = openMap();
      // The fault applies once, so the second tap gets a proper answer.
      api.faults.add({ path: '/feed/home', fail, once: true });
      tap(/大理/);
      await wait(520);
      expect(notice()).toBe('暂时无法读取该地区作品，请稍后再试');
      tap(/大理/);
      // Checked without waiting: a tap clears the old notice at once.
      expect(notice()).toBe('');
      await wait(520);
      expect(path()).toContain('cityCode=532900');
    },
  );

  it('gives way to a later tap, however late its answer comes', async () => {
    const { api, path } = openMap();
    api.faults.add({ path: '/feed/home', delay: 2000, once: true });
    tap(/大理/);
    // At 600 ms the first tap is past its pause but still lacks its answer, due at 2000. The
    // second tap shows its notice at 1120, and the check at 2600 falls after the late answer and
    // before the notice ends at 3720.
    await wait(600);
    tap(/东城/);
    await wait(2000);
    expect([path(), notice()]).toEqual(['/guest/map', '东城已有Quenlo，暂无公开作品']);
  });
});
