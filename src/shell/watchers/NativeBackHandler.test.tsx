/*
 * Mounts NativeBackHandler as if in the Android shell, with the app plugin replaced by a map of
 * listeners, and raises the plugin's events by hand. Registration is asynchronous, so a test has
 * to await openInAndroid before its first raise. What is checked is the effect of a press: a
 * blurred field, a closed dialog, a new path or a minimized app.
 */
import { act, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { expect, test, vi } from 'vitest';
import { NATIVE_BACK_EVENT, nativeBridge } from '#platform/nativeBridge.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { type DialogLayer, useDialog } from '#ui/dialogs/useDialog.ts';
import { NativeBackHandler } from './NativeBackHandler.tsx';

/**
 * The mock's factory is lifted above the imports, so what it uses has to be hoisted too. The map
 * goes from listener to event name, which lets a handle remove exactly its own listener.
 */
const shell = vi.hoisted(() => {
  const listeners = new Map<(state?: object) => void, string>();
  return {
    listeners,
    minimizeApp: vi.fn(),
    addListener: async (name: string, listener: () => void) => {
      listeners.set(listener, name);
      return { remove: async () => void listeners.delete(listener) };
    },
  };
});
vi.mock('@capacitor/app', () => ({ App: shell }));

async function openInAndroid(at: string, page?: ReactNode) {
  vi.spyOn(nativeBridge, 'isNativePlatform').mockReturnValue(true);
  vi.spyOn(nativeBridge, 'getPlatform').mockReturnValue('android');
  // The mock is shared by all tests here, so calls from an earlier one would still count.
  shell.minimizeApp.mockClear();
  const view = renderScreen(
    <>
      <NativeBackHandler />
      {page}
    </>,
    { at },
  );
  // One listener for back presses and one for the app's state; until both are there, a raised
  // event would reach nobody.
  await vi.waitFor(() => expect(shell.listeners.size).toBe(2));
  return view;
}

function raise(event: string, state?: object) {
  act(() => {
    // The loop runs over a copy, because a listener may navigate, upon which the component removes
    // its listeners and registers new ones.
    for (const [listener, name] of [...shell.listeners]) if (name === event) listener(state);
  });
}

test('each press takes one step: the keyboard, the topmost dialog, then the app itself', async () => {
  // jsdom has no layout and gives no rectangles, so without this no dialog would count as drawn.
  vi.spyOn(Element.prototype, 'getClientRects').mockReturnValue(Object.assign([new DOMRect()], { item: () => null }));
  const closed: string[] = [];
  const dialog = (name: string) => (
    <div role="dialog" aria-label={name}>
      <button
        type="button"
        aria-label="关闭"
        onClick={({ currentTarget }) => {
          closed.push(name);
          // Without its role the dialog no longer matches the selector, as if it had closed, and
          // the next press finds the lower one.
          currentTarget.parentElement?.removeAttribute('role');
        }}
      />
    </div>
  );
  await openInAndroid(
    '/guest/feed',
    <>
      <input aria-label="field" />
      {dialog('lower')}
      {dialog('upper')}
    </>,
  );
  screen.getByLabelText('field').focus();

  raise('backButton');
  expect([document.activeElement, closed]).toEqual([document.body, []]);
  raise('backButton');
  raise('backButton');
  expect(closed).toEqual(['upper', 'lower']);
  expect(shell.minimizeApp).not.toHaveBeenCalled();
  raise('backButton');
  expect(shell.minimizeApp).toHaveBeenCalledOnce();
});

test('a screen may take the press; otherwise a page opened directly gives way to the feed', async () => {
  const { path } = await openInAndroid('/profile/a');
  window.addEventListener(NATIVE_BACK_EVENT, (event) => event.preventDefault(), { once: true });
  // The cancelled event ends the first press. The listener is gone by the second, and with no
  // history behind the page the action is home.
  raise('backButton');
  expect(path()).toBe('/profile/a');
  raise('backButton');
  expect(path()).toBe('/guest/feed');
});

test('the background silences all media, the foreground raises a focus', async () => {
  const pause = vi.spyOn(HTMLMediaElement.prototype, 'pause').mockImplementation(() => {});
  const onFocus = vi.fn();
  window.addEventListener('focus', onFocus, { once: true });
  await openInAndroid('/guest/feed', <video muted />);
  raise('appStateChange', { isActive: false });
  expect(pause).toHaveBeenCalledOnce();
  raise('appStateChange', { isActive: true });
  expect(onFocus).toHaveBeenCalledOnce();
});

test('a press never reaches a reminder that lies hidden below another dialog', async () => {
  vi.spyOn(Element.prototype, 'getClientRects').mockReturnValue(Object.assign([new DOMRect()], { item: () => null }));
  const close = vi.fn();
  const Dialog = ({ layer }: { layer: DialogLayer }) => (
    <div ref={useDialog(layer)} role="dialog">
      <button type="button" aria-label="关闭" onClick={() => close(layer)} />
    </div>
  );
  await openInAndroid(
    '/guest/feed',
    <>
      <Dialog layer="agreementGate" />
      <Dialog layer="payeeTasks" />
    </>,
  );
  // The payee dialog stands last in the document and would win by order alone, so this passes only
  // if the layers decide.
  raise('backButton');
  expect(close).toHaveBeenCalledExactlyOnceWith('agreementGate');
});
