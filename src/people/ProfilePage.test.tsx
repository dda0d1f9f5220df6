import { screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, it } from 'vitest';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { buildWebSite } from '#testing/buildWith.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { CreatorPageKit } from './kit/CreatorPageKit.ts';
import { ProfilePage } from './ProfilePage.tsx';

const PAGE = '/profile/yang-wanqiu';

const openPage = (state?: unknown, pathname = PAGE) =>
  renderScreen(<ProfilePage officialWebMode presentation={CreatorPageKit} />, {
    at: { pathname, state },
    route: '/profile/:id?',
  });
const press = async (name: string) => userEvent.click(await screen.findByRole('button', { name }));

it.each([
  ['phone', { returnTo: '/guest/feed', fromStory: 's1' }, '/guest/feed', { restoreStory: 's1' }],
  ['phone', undefined, '/guest/feed?mobile=1&intro=done', {}],
  ['web site', { returnTo: '/stories/s1' }, '/stories/s1', null],
  ['web site', { returnTo: '//elsewhere.example' }, '/shop', null],
])('on the %s, goes back from %j to %s', async (surface, state, target, targetState) => {
  if (surface === 'web site') buildWebSite();
  startLocalApi();
  const { path, location } = openPage(state);
  await press('返回');
  expect([path(), location().state]).toEqual([target, targetState]);
});

it.each([
  ['phone', '/guest/content/film-gulou-wange'],
  ['web site', '/stories/film-gulou-wange'],
])('on the %s, opens a work at %s with the whole way back', async (surface, target) => {
  if (surface === 'web site') buildWebSite();
  startLocalApi();
  const { path, location } = openPage({ fromTheater: 'v1' });
  await press('观看：鼓楼下的晚歌');
  expect(path()).toBe(target);
  expect(location().state).toEqual({
    returnTo: PAGE,
    returnState: { fromTheater: 'v1', activeTab: 'creations', scrollAnchor: 'chapterNav' },
  });
});

it.each([
  ['a failure', { status: 500 }],
  ["somebody else's profile", { status: 200, body: { data: { profile: { id: 'other', nickname: '别人' } } } }],
])('offers to load again after %s', async (_, fail) => {
  startLocalApi().api.faults.add({ path: '/profiles/*', once: true, fail });
  openPage();
  expect(screen.getByRole('status')).toHaveTextContent('正在加载人物专题…');
  expect(await screen.findByText('人物资料暂时无法加载')).toBeVisible();
  await press('重新加载');
  expect(await screen.findByRole('heading', { name: '杨晚秋' })).toBeVisible();
});

it('says when there is no such person, and leads home', async () => {
  startLocalApi();
  const { path } = openPage(undefined, '/profile/nobody');
  expect(await screen.findByText(/没有找到这位人物/)).toBeVisible();
  await press('返回首页');
  expect(path()).toBe('/guest/feed?mobile=1&intro=done');
});

it('without an id shows the author that it was opened for, else the user', async () => {
  await startLocalApi().signIn(DEMO_ACCOUNTS.traveller.phone, DEMO_PASSWORD);
  const { unmount } = openPage({ authorId: 'duan-ruoxi' }, '/profile');
  expect(await screen.findByRole('heading', { name: '段若溪' })).toBeVisible();
  unmount();

  openPage(undefined, '/profile');
  expect(await screen.findByRole('heading', { name: '远山' })).toBeVisible();
  expect(screen.getByText('还没有公开的作品。')).toBeVisible();
});
