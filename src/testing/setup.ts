import { cleanup, configure } from '@testing-library/react';
import '@testing-library/jest-dom/vitest';
import { afterEach, beforeEach } from 'vitest';
import { apiClient } from '#core/api/apiClient.ts';
import { useOrderFate } from '#core/orders/orderFate.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';

// A busy machine takes far longer than the default second to load a screen's module.
configure({ asyncUtilTimeout: 15_000 });

// The simulated browser knows the element, but can neither show nor close it.
HTMLDialogElement.prototype.showModal = function showModal() {
  this.open = true;
};
HTMLDialogElement.prototype.close = function close() {
  this.open = false;
};

// jsdom lays nothing out, and so has no way to scroll.
if (typeof Element !== 'undefined') Element.prototype.scrollIntoView ??= () => {};

// Each test starts like a fresh page: nobody signed in, nothing stored, nothing cached.
beforeEach(() => {
  localStorage.clear();
  sessionStorage.clear();
  useAuthStore.getState().logout();
  apiClient.clearGetCache();
  useOrderFate.setState({ doubts: new Map() });
  window.history.replaceState(null, '', '/');
});

afterEach(cleanup);
