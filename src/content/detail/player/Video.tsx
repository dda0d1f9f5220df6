import { type ComponentProps, useImperativeHandle, useLayoutEffect, useRef } from 'react';

/**
 * A video that gets its address only once it is on the page. React makes the element while it is still
 * rendering and drops the events that come before the commit: a quick failure would never be heard of.
 */
export function Video({ src, ref, ...attributes }: ComponentProps<'video'>) {
  const element = useRef<HTMLVideoElement>(null);
  useImperativeHandle<HTMLVideoElement | null, HTMLVideoElement | null>(ref, () => element.current, []);
  useLayoutEffect(() => {
    // Setting the same address again would start the film over.
    if (src && element.current?.getAttribute('src') !== src) element.current?.setAttribute('src', src);
  }, [src]);
  return <video ref={element} loop playsInline {...attributes} />;
}
