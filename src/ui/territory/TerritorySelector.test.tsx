/*
 * Runs the picker inside a small form against a local API and checks what it reports. The form
 * keeps the four reported values as a real caller would, hands the codes back as props, and prints
 * everything joined by "|". So one line of text shows province code, city code, province name and
 * city name in that order. Faults added to the API stand for a directory that fails.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { type ComponentProps, useState } from 'react';
import { expect, it } from 'vitest';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { TerritorySelector, territoryNamePart } from './TerritorySelector.tsx';

/**
 * The order of these keys is the order of the printed text.
 */
const PICKED = { provinceCode: '', cityCode: '', provinceName: '', cityName: '' };

/** A screen that keeps what the picker reports and shows it. */
function Form({ start, ...props }: { start?: Partial<typeof PICKED> } & ComponentProps<typeof TerritorySelector>) {
  // A start value replaces only the value of its key: the keys keep the places that PICKED gave
  // them.
  const [picked, setPicked] = useState({ ...PICKED, ...start });
  // Builds on the current state, not on the rendered one: one choice of a province reports four
  // values in a single event, and a copy from the render would keep only the last.
  const keep = (name: keyof typeof PICKED) => (value: string) =>
    setPicked((current) => ({ ...current, [name]: value }));
  return (
    <>
      <TerritorySelector
        {...props}
        provinceCode={picked.provinceCode}
        cityCode={picked.cityCode}
        onProvinceCodeChange={keep('provinceCode')}
        onCityCodeChange={keep('cityCode')}
        onProvinceNameChange={keep('provinceName')}
        onCityNameChange={keep('cityName')}
      />
      <p>{Object.values(picked).join('|')}</p>
    </>
  );
}

it('binds a province and a city, and another province frees the city', async () => {
  startLocalApi();
  const user = userEvent.setup();
  renderScreen(<Form />);
  const [province, city] = [screen.getByLabelText('所在省份'), screen.getByLabelText('所在城市')];
  // No province is chosen yet, so there is nothing to list.
  expect(city).toBeDisabled();

  await screen.findByRole('option', { name: '云南' });
  await user.selectOptions(province, '云南');
  // The city list is looked up again, since it is keyed by the province and choosing one replaces
  // the element found before.
  await user.selectOptions(screen.getByLabelText('所在城市'), await screen.findByRole('option', { name: /大理/ }));
  expect(screen.getByText(/^530000\|532900\|云南\|大理/)).toBeVisible();
  expect(screen.getByLabelText('地区编码')).toHaveTextContent('532900');

  // Not awaited: the cities are still on their way.
  fireEvent.change(province, { target: { value: '520000' } });
  // Code and name of the old city are gone at once, before the new cities arrive.
  expect(screen.getByText('520000||贵州|')).toBeVisible();
  expect(screen.getByLabelText('所在城市')).toBeDisabled();
  expect(screen.getByRole('option', { name: '正在加载城市' })).toBeVisible();
  expect(await screen.findByRole('option', { name: /黔东南/ })).toBeVisible();
});

it('finds the province of a stored city, and asks for nothing that the form knows', async () => {
  const { requests } = startLocalApi();
  const { unmount } = renderScreen(<Form start={{ cityCode: '532900' }} />);
  expect(await screen.findByText(/^530000\|532900\|云南\|大理/)).toBeVisible();
  await waitFor(() => expect(screen.getByLabelText('所在城市')).toHaveValue('532900'));
  unmount();

  // Only what the second form asks for is counted below.
  requests.length = 0;
  renderScreen(<Form start={{ cityCode: '532900', provinceCode: '530000' }} disabled />);
  expect(await screen.findByText(/^530000\|532900\|云南\|大理/)).toBeVisible();
  expect(screen.getAllByRole('option', { name: '未设置' })).toHaveLength(2);
  // With the province code at hand, both names come from the two lists and the city needs no
  // lookup of its own.
  expect(requests.filter((request) => request.includes('/territories/'))).toEqual([]);
});

it('says so when the directory fails, and reads it again', async () => {
  const { api } = startLocalApi();
  api.faults.add({ path: '/geo/**', fail: { status: 500 } });
  renderScreen(<Form start={{ provinceCode: '530000' }} />);
  // A failed read no longer counts as loading, so the list is enabled though it holds only its
  // empty option.
  await waitFor(() => expect(screen.getByLabelText('所在城市')).toBeEnabled());
  expect(screen.getAllByRole('option')).toHaveLength(2);
  api.faults.clear();
  await userEvent.click(screen.getByRole('button', { name: '重新读取地区目录' }));
  await screen.findByRole('option', { name: '丽江市' });
});

it("doesn't pass a stored city that could not be looked up for none", async () => {
  const { api } = startLocalApi();
  // Only the lookup by code fails, and only once, so the retry succeeds.
  api.faults.add({ path: '/geo/territories/*', fail: { status: 500 }, once: true });
  renderScreen(<Form start={{ cityCode: '532900' }} />);
  await userEvent.click(await screen.findByRole('button', { name: '重新读取地区目录' }));
  expect(await screen.findByText(/^530000\|532900\|云南\|大理/)).toBeVisible();
});

// One part stands for both kinds. A leading dot makes no second part, so that name stays whole.
it.each([
  ['云南 · 大理', '云南', '大理'],
  ['云南•大理', '云南', '大理'],
  [' 大理 ', '大理', '大理'],
  ['· 大理', '· 大理', '· 大理'],
])('reads the parts of "%s"', (name, province, city) => {
  expect([territoryNamePart(name, 'province'), territoryNamePart(name, 'city')]).toEqual([province, city]);
});
