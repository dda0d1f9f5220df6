import { cleanup, configure } from '@testing-library/react';
import '@testing-library/jest-dom/vitest';
import { afterEach, beforeEach } from 'vitest';
import { apiClient } from '#core/api/apiClient.ts';
import { forgetOffers } from '#core/orders/offerMemory.ts';
import { useOrderFate } from '#core/orders/orderFate.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { forgetAllTyped } from '#core/session/useTyped.ts';

// A busy machine takes far longer than the default second to load a screen's module.
configure({ asyncUtilTimeout: 30_000 });

// Every file begins on the same day, whenever it runs, so that what is green once stays green. From then on time goes by.
const { now } = Date;
const sinceThen = now() - Date.parse('2026-12-28T02:00:00Z');
Date.now = () => now() - sinceThen;
globalThis.Date = new Proxy(Date, {
  construct: (Real, given, made) => Reflect.construct(Real, given.length ? given : [Real.now()], made),
});

// The simulated browser knows the element, but can neither show nor close it.
HTMLDialogElement.prototype.showModal = function showModal() {
  this.open = true;
};
HTMLDialogElement.prototype.close = function close() {
  this.open = false;
};

// jsdom lays nothing out, and so has no way to scroll.
if (typeof Element !== 'undefined') Element.prototype.scrollIntoView ??= () => {};

// Nor does it open a picked picture. Here every one can be drawn that isn't empty.
URL.createObjectURL = (file: Blob) => `blob:${file.size}`;
URL.revokeObjectURL = () => {};
Object.defineProperty(HTMLImageElement.prototype, 'src', {
  ...Object.getOwnPropertyDescriptor(HTMLImageElement.prototype, 'src'),
  set(this: HTMLImageElement, address: string) {
    this.setAttribute('src', address);
    if (!address.startsWith('blob:')) return;
    queueMicrotask(() => this.dispatchEvent(new Event(address === 'blob:0' ? 'error' : 'load')));
  },
});

// Each test starts like a fresh page: nobody signed in, nothing stored, nothing cached.
beforeEach(() => {
  forgetOffers();
  forgetAllTyped();
  localStorage.clear();
  sessionStorage.clear();
  useAuthStore.getState().logout();
  apiClient.clearGetCache();
  useOrderFate.setState({ doubts: new Map() });
  window.history.replaceState(null, '', '/');
});

afterEach(cleanup);
