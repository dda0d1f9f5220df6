import { type ComponentType, lazy, useEffect, useState } from 'react';
import { reloadForMissingFile } from './deployedBuild.ts';

type Loader<Name extends string, Props> = () => Promise<Record<Name, ComponentType<Props>>>;

/** The file of a screen can't be had at present. */
export class ScreenUnavailable extends Error {
  /** The screen's next appearance fetches it anew. If that fails too, and somebody has asked for it, the page reloads. */
  readonly startAfresh: (isAskedFor?: boolean) => void;

  constructor(cause: unknown, startAfresh: ScreenUnavailable['startAfresh']) {
    super(String(cause));
    this.startAfresh = startAfresh;
  }
}

/** A screen that is fetched the first time it shows, or ahead of that by its `preload`, which never fails. */
export function lazyScreen<Name extends string, Props extends object>(load: Loader<Name, Props>, name: Name) {
  let fetched: ComponentType<Props> | undefined;

  async function fetchScreen() {
    fetched = (await load())[name];
    return { default: fetched };
  }

  const fetchLate = (isAskedFor = false) =>
    lazy(() =>
      fetchScreen().catch(async (error) => {
        await reloadForMissingFile(isAskedFor);
        throw new ScreenUnavailable(error, (isAskedForNow) => {
          Late = fetchLate(isAskedForNow);
        });
      }),
    );
  let Late = fetchLate();

  // A lazy component holds the loading notice for 300 ms even when its file is here already.
  function Screen(props: Props) {
    const [View] = useState<ComponentType<Props>>(() => fetched ?? Late);
    return <View {...props} />;
  }

  return Object.assign(Screen, { preload: () => fetchScreen().catch(() => null) });
}

/**
 * Something over a screen that few ever see. The screen goes on without it until its file is here, which is fetched
 * again when the network or the user comes back.
 */
export function lazyOverlay<Name extends string, Props extends object>(load: Loader<Name, Props>, name: Name) {
  let Fetched: ComponentType<Props> | undefined;

  return function Overlay(props: Props) {
    const [isHere, setHere] = useState(Fetched !== undefined);
    useEffect(() => {
      if (isHere) return;
      const waiting = new AbortController();
      const { signal } = waiting;
      async function fetchOverlay() {
        const file = await load().catch(() => null);
        if (!file) return;
        Fetched = file[name];
        if (!signal.aborted) setHere(true);
      }
      void fetchOverlay();
      window.addEventListener('online', fetchOverlay, { signal });
      window.addEventListener('focus', fetchOverlay, { signal });
      return () => waiting.abort();
    }, [isHere]);

    return Fetched ? <Fetched {...props} /> : null;
  };
}
