import { type NativeBridge, nativeBridge, nativePlatformName } from '#platform/nativeBridge.ts';

/** What older WebKit browsers offer in place of the standard. */
interface WebkitElement {
  webkitRequestFullscreen?: () => unknown;
}

interface WebkitVideo extends WebkitElement {
  webkitDisplayingFullscreen?: boolean;
  webkitEnterFullscreen?: () => void;
  webkitExitFullscreen?: () => void;
}

interface WebkitDocument {
  webkitFullscreenElement?: Element | null;
  webkitExitFullscreen?: () => unknown;
}

interface FullscreenOptions {
  document?: Document & WebkitDocument;
  bridge?: NativeBridge;
}

/** True while the page or the browser's own player shows the video on the whole screen. */
export function isVideoFullscreen(
  video: (HTMLVideoElement & WebkitVideo) | null,
  page: Document & WebkitDocument = document,
): boolean {
  return Boolean(page.fullscreenElement ?? page.webkitFullscreenElement ?? video?.webkitDisplayingFullscreen);
}

/** Shows `frame` on the whole screen, or returns from there. A refusal leaves the page as it was. */
export async function toggleVideoFullscreen(
  frame: (HTMLElement & WebkitElement) | null,
  video: (HTMLVideoElement & WebkitVideo) | null,
  { document: page = document, bridge = nativeBridge }: FullscreenOptions = {},
): Promise<void> {
  if (!frame || !video) return;
  try {
    if (video.webkitDisplayingFullscreen && video.webkitExitFullscreen) video.webkitExitFullscreen();
    else if (page.fullscreenElement ?? page.webkitFullscreenElement) {
      await (page.exitFullscreen ? page.exitFullscreen() : page.webkitExitFullscreen?.());
    } else if (nativePlatformName(bridge) === 'ios' && video.webkitEnterFullscreen) video.webkitEnterFullscreen();
    else if (frame.requestFullscreen) await frame.requestFullscreen();
    else if (frame.webkitRequestFullscreen) await frame.webkitRequestFullscreen();
    else if (video.webkitEnterFullscreen) video.webkitEnterFullscreen();
    else await video.requestFullscreen();
  } catch {
    // The person can press again.
  }
}
