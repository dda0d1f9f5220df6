/*
 * Mounts the search page against the local API and checks what it shows beside the requests it
 * sent. openSearch takes a query, so a case can begin with criteria already in the address; choose
 * then changes a select and findPerson waits for a row to arrive. The cases cover settled choices,
 * a city without its province, failed answers and an answer that comes too late.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, it, onTestFinished, vi } from 'vitest';
import { apiClient } from '#core/api/apiClient.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { FilterPage } from './FilterPage.tsx';

function openSearch(query = '') {
  const { api, requests } = startLocalApi();
  const view = renderScreen(<FilterPage />, { at: `/guest/filter${query}`, route: '/guest/filter' });
  // A function, because the list of requests grows during a test. Decoding turns the escaped
  // commas of the scope back into commas.
  const searches = () =>
    requests
      .filter((request) => request.includes('/discovery/search'))
      .map((request) => decodeURIComponent(request).split('?')[1]);
  return { ...view, api, searches };
}

const choose = (label: string, value: string) => fireEvent.change(screen.getByLabelText(label), { target: { value } });
const findPerson = (name: string) => screen.findByRole('button', { name: new RegExp(name) });
/**
 * Goes out with each search whatever group is chosen: the group keys, joined in their declared
 * order.
 */
const SCOPE = 'identityScope=QUENLOZHE,HOST,PRINCIPAL';

it('searches once the choices have settled, and opens a person at their chapter', async () => {
  // No group has the key "anyone", so it is read as an empty choice and nothing is searched for.
  const { searches, location } = openSearch('?identityGroup=anyone');
  expect(screen.getByText('选择地区或身份后显示结果')).toBeVisible();
  expect(screen.getByText('请选择地区或身份开始搜索。')).toBeVisible();

  // The select takes a value only once it has the option for it.
  await screen.findByRole('option', { name: '云南' });
  choose('地区', '530000');
  choose('身份', 'HOST');
  // The choices are still settling here, so it is too early to say that nobody matches.
  expect(screen.queryByText('当前条件下没有匹配人物。')).toBeNull();
  const person = await findPerson('段若溪');
  // Two changes in quick succession, one request.
  expect(searches()).toEqual([`${SCOPE}&identityGroup=HOST&provinceCode=530000`]);
  expect(screen.getByText('云南 · Tavrin')).toBeVisible();

  await userEvent.click(person);
  expect(location()).toMatchObject({ pathname: '/profile/duan-ruoxi', state: { activeTab: 'tours' } });
});

it('keeps to a city that the address names alone, until another province is picked', async () => {
  const { searches } = openSearch('?cityCode=532900');
  // The last request counts, since one without the province may have gone out before it was worked
  // out from the city.
  await waitFor(() => expect(searches().at(-1)).toBe(`${SCOPE}&provinceCode=530000&cityCode=532900`));
  await findPerson('段若溪');
  expect(screen.getByText(/^云南 · 大理/)).toBeVisible();
  expect(screen.queryByText('李者玛')).toBeNull();

  choose('地区', '520000');
  await findPerson('杨晚秋');
  expect(searches().at(-1)).toBe(`${SCOPE}&provinceCode=520000`);
});

it.each([
  ['a failure', { fail: { status: 500 } }, '服务暂时不可用'],
  ['a refusal', { fail: { status: 200, body: { success: false, message: '搜索维护中' } } }, '搜索维护中'],
  ['a refusal without words', { fail: { status: 200, body: { success: false } } }, '网络请求故障'],
])('shows %s in place of the people found before', async (_, fault, message) => {
  const { api } = openSearch('?identityGroup=host');
  await findPerson('段若溪');
  // The fault serves one request, so the retry further down gets the real answer.
  api.faults.add({ path: '/discovery/search', once: true, ...fault });
  choose('身份', 'PRINCIPAL');
  expect(await screen.findByRole('alert')).toHaveTextContent(message);
  expect(screen.queryByRole('listitem')).toBeNull();

  fireEvent.click(screen.getByRole('button', { name: '重新搜索' }));
  await findPerson('沈知远');
  expect(screen.queryByRole('alert')).toBeNull();
});

it('keeps the list while it searches, and drops the answer to choices that were taken back', async () => {
  const { api } = openSearch('?identityGroup=HOST');
  await findPerson('段若溪');
  const get = vi.spyOn(apiClient, 'get');
  onTestFinished(() => get.mockRestore());
  const answer = Promise.withResolvers<void>();
  api.faults.add({ path: '/discovery/search', delay: answer.promise });
  choose('身份', 'QUENLOZHE');
  await screen.findByText('检索中...');
  expect(screen.getByText('段若溪')).toBeVisible();

  choose('身份', '');
  answer.resolve();
  // Waits for the late answer itself. Without this the list would be empty simply because nothing
  // had arrived yet.
  await act(() => Promise.all(get.mock.results.map(({ value }) => value)));
  expect(screen.getByText('请选择地区或身份开始搜索。')).toBeVisible();
  expect(screen.queryByRole('listitem')).toBeNull();
});
