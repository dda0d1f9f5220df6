import { type ComponentType, lazy, Suspense, useState } from 'react';
import { tabStorage } from '#platform/storage.ts';
import { writesSettled } from './api/apiClient.ts';

const RELOADED_KEY = 'brisel:reloaded-for-screen';

type Loader<Name extends string, Props> = () => Promise<Record<Name, ComponentType<Props>>>;

/** The file of a screen can't be had, not even after a reload. */
export class ScreenUnavailable extends Error {}

/** A screen that is fetched the first time it shows, or ahead of that by its `preload`, which never fails. */
export function lazyScreen<Name extends string, Props extends object>(load: Loader<Name, Props>, name: Name) {
  let fetched: ComponentType<Props> | undefined;

  async function fetchScreen() {
    fetched = (await load())[name];
    if (tabStorage.read(RELOADED_KEY) === name) tabStorage.write(RELOADED_KEY, null);
    return { default: fetched };
  }

  const Late = lazy(() => fetchScreen().catch((error) => reloadOnce(name, error)));

  // A lazy component holds the loading notice for 300 ms even when its file is here already.
  function Screen(props: Props) {
    const [View] = useState<ComponentType<Props>>(() => fetched ?? Late);
    return <View {...props} />;
  }

  return Object.assign(Screen, { preload: () => fetchScreen().catch(() => null) });
}

/** A deployment removes the files of the build before it; one reload brings the new page, and with it the new file. */
async function reloadOnce(name: string, error: unknown): Promise<never> {
  // A reload that can't be remembered might follow a reload without end.
  const mayReload = navigator.onLine && tabStorage.read(RELOADED_KEY) !== name && tabStorage.write(RELOADED_KEY, name);
  if (!mayReload) throw new ScreenUnavailable(String(error));
  await writesSettled();
  window.location.reload();
  return new Promise(() => {});
}

/** Something over a screen that few ever see. While it is fetched, or if it can't be, the screen goes on without it. */
export function lazyOverlay<Name extends string, Props extends object>(load: Loader<Name, Props>, name: Name) {
  const Late = lazy<ComponentType<Props>>(() =>
    load().then(
      (module) => ({ default: module[name] }),
      () => ({ default: () => null }),
    ),
  );
  return (props: Props) => (
    <Suspense>
      <Late {...props} />
    </Suspense>
  );
}
