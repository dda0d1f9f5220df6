import { type ComponentType, createElement, type ReactElement } from 'react';
import type { Params } from 'react-router';
import { lazyScreen } from '#core/lazyScreen.tsx';
import type { SCREEN_FILES } from './screens.ts';

type Files = typeof SCREEN_FILES;
type ScreenName = keyof Files;

/** Never, for a name that its file doesn't export. */
type PropsOf<Name extends ScreenName> =
  Awaited<ReturnType<Files[Name]>> extends Record<Name, ComponentType<infer Props>> ? Props : never;

/** The properties may be left out where the screen requires none. */
type Properties<Props> = object extends Props ? [props?: Props] : [props: Props];

const screens = new Map<string, ReturnType<typeof lazyScreen>>();

function screenOf(name: ScreenName) {
  const load = async () => (await (await import('./screens.ts')).SCREEN_FILES[name]()) as Record<string, ComponentType>;
  const screen = screens.get(name) ?? lazyScreen<string, object>(load, name);
  screens.set(name, screen);
  return screen;
}

/** A screen of `screens.ts`, fetched when it is first shown. */
export const page = <Name extends ScreenName>(name: Name, ...[props]: Properties<PropsOf<Name>>): ReactElement =>
  createElement(screenOf(name), props ?? null);

/** What a screen still needs at an address with these parameters. */
interface Preloading {
  preload?: (params: Params) => unknown;
}

/** A guard or a redirect needs nothing. */
export const preloadOf = (screen: ReactElement | undefined, params: Params): unknown =>
  (screen?.type as Preloading | undefined)?.preload?.(params);

export const preloadPage = (name: ScreenName) => screenOf(name).preload();
