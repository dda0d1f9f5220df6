import { fireEvent, screen, waitFor } from '@testing-library/react';
import { expect, vi } from 'vitest';
import { atSupplierDesk } from './supplierDesk.tsx';

// Compiling what the page fetches late can outlast a test's patience on a busy machine.
import '#supplier/listings/ListingWorkbench.tsx';
import '#supplier/listings/goods/FengwuTemplate.tsx';

/** The supplier's console, for tests of its products section. */
export async function atWorkbench(account?: Parameters<typeof atSupplierDesk>[0]) {
  const desk = await atSupplierDesk(account);
  vi.spyOn(window, 'scrollTo').mockImplementation(() => {});
  return {
    ...desk,
    async open(search = '?tab=products', section = '商品管理池') {
      const view = await desk.open(search);
      await screen.findByText(section, { selector: 'h2' });
      await waitFor(() => expect(document.querySelector('.form-waiting')).toBeNull());
      return view;
    },
  };
}

/** Asking for a label is too slow on a page with this many. */
export function field(label: string): HTMLInputElement {
  return screen.getAllByText(label, { selector: 'label' }).map((own) => (own as HTMLLabelElement).control)[0] as never;
}

export const enter = (label: string, value: string) => fireEvent.change(field(label), { target: { value } });

export const poolCard = (name: string) => document.querySelector(`article[aria-label="${name}"]`) as HTMLElement;
