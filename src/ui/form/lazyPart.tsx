import { type ComponentType, useEffect, useState } from 'react';
import { PageNotice } from '#ui/page/PageNotice.tsx';
import './form.css';

/**
 * A part of a page that is fetched when it is first shown, or ahead of that by its `preload`. Unlike a screen it never
 * reloads the page for want of its file: something may have been typed there. One that also works unseen says by
 * `isInView` when its wait and its failure are worth a line.
 */
export function lazyPart<Name extends string, Props extends object>(
  load: () => Promise<Record<Name, ComponentType<Props>>>,
  name: Name,
  isInView: (props: Props) => boolean = () => true,
) {
  let Fetched: ComponentType<Props> | undefined;

  /** Never fails; it tells whether the part is here. */
  const preload = () =>
    load().then(
      (file) => {
        Fetched = file[name];
        return true;
      },
      () => false,
    );

  function Part(props: Props) {
    const [isLoading, setLoading] = useState(!Fetched);
    useEffect(() => {
      let isWanted = true;
      if (isLoading) void preload().then(() => isWanted && setLoading(false));
      return () => {
        isWanted = false;
      };
    }, [isLoading]);

    if (Fetched) return <Fetched {...props} />;
    if (!isInView(props)) return null;
    if (isLoading) {
      return (
        <p className="form-waiting" role="status">
          正在加载…
        </p>
      );
    }
    const retry = (
      <button type="button" onClick={() => setLoading(true)}>
        重试
      </button>
    );
    return (
      <PageNotice action={retry}>
        这部分内容没有加载出来，已填写的内容还在。若重试无效，请先保存，再刷新页面。
      </PageNotice>
    );
  }

  return Object.assign(Part, { preload });
}
