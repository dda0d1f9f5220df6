import { fireEvent, screen, waitFor, within } from '@testing-library/react';
import { expect, vi } from 'vitest';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { productsOf } from '#local-api/records/published/products.ts';
import * as lateParts from '#supplier/workspace/lateParts.ts';
import { SupplierWorkspacePage } from '#supplier/workspace/SupplierWorkspacePage.tsx';
import { startLocalApi } from './localApi.ts';
import { renderScreen } from './renderScreen.tsx';

/** The demo supplier with only these of their products; `open` shows their workspace. */
export async function inWorkspace(...productIds: string[]) {
  const local = startLocalApi();
  await local.signIn(DEMO_ACCOUNTS.supplier.phone, DEMO_PASSWORD);
  vi.spyOn(window, 'scrollTo').mockImplementation(() => {});
  const products = productsOf(local.api.world);
  for (const id of products.keys()) if (!productIds.includes(id)) products.delete(id);
  return {
    ...local,
    products,
    /** The latest version of the only product, as the platform holds it. */
    latest: () => [...products.values()][0]?.versions[0],
    writes: () => local.requests.filter((request) => !request.startsWith('GET')),
    /** The next write is answered with `success` false. */
    refuseNext(method: string, message: string) {
      const fail = { status: 200, body: { success: false, message } };
      local.api.faults.add({ method, path: '/supplier/**', once: true, fail });
    },
    async open() {
      await Promise.all(Object.values(lateParts).map((part) => part.preload()));
      renderScreen(<SupplierWorkspacePage />);
      await vi.waitUntil(() => screen.queryAllByText(/正在读取/).length === 0, 5000);
    },
  };
}

/** By their words, which is quick on so long a page. */
export function controlsIn(area: HTMLElement = document.body) {
  const { findByText, getAllByLabelText, getAllByText } = within(area);
  const field = (label: string | RegExp, index = 0) => getAllByLabelText(label)[index] as HTMLInputElement;
  const button = (text: string | RegExp) => getAllByText(text, { selector: 'button, button *' })[0] as HTMLElement;
  return {
    field,
    button,
    press: (text: string | RegExp) => fireEvent.click(button(text)),
    type: (label: string, value: string, index = 0) => fireEvent.change(field(label, index), { target: { value } }),
    /** A success is told at once; the page is free again when it has been read anew. */
    async told(success: string) {
      await findByText(success);
      await waitFor(() => expect(button('新建产品')).toBeEnabled());
    },
    tick: (label: RegExp) => fireEvent.click(field(label)),
    pick: (label: string | RegExp, ...files: File[]) => fireEvent.change(field(label), { target: { files } }),
  };
}
