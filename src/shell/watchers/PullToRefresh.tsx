import { LoaderCircle } from 'lucide-react';
import { useEffect, useState } from 'react';
import { useLocation } from 'react-router';
import { writesSettled } from '#core/api/apiClient.ts';
import { holdsInput } from './heldInput.ts';
import './pullToRefresh.css';

const PULL_RELEASE_DISTANCE = 84;
const PULL_MAX_DISTANCE = 120;
const PULL_DAMPING = 0.45;
const RELOAD_DELAY_MS = 180;

export function isPullRefreshPath(path: string): boolean {
  if (path === '/guest/map') return false;
  return path === '/' || path === '/login' || /^\/(guest|profile\/|creators\/)/.test(path);
}

export function hasCoarsePointer(): boolean {
  return typeof window !== 'undefined' && window.matchMedia?.('(pointer: coarse)').matches === true;
}

export function findScrollContainer(target: EventTarget | null): Element {
  let element = target instanceof Element ? target : null;
  while (element && element !== document.body) {
    const { overflowY } = getComputedStyle(element);
    if ((overflowY === 'auto' || overflowY === 'scroll') && element.scrollHeight > element.clientHeight) return element;
    element = element.parentElement;
  }
  return document.scrollingElement ?? document.documentElement;
}

/** Nothing that the touched element stands in can be scrolled back: not its own strip or list, nor the page. */
function isAtTop(target: EventTarget | null): boolean {
  for (let element = target instanceof Element ? target : null; element; element = element.parentElement) {
    if (element.scrollTop > 0) return false;
  }
  return true;
}

/** Pulling a guest page down from its top reloads it. */
export function PullToRefresh() {
  const { pathname } = useLocation();
  // Another path returns the gesture to rest.
  return hasCoarsePointer() && isPullRefreshPath(pathname) ? <PullIndicator key={pathname} path={pathname} /> : null;
}

function PullIndicator({ path }: { path: string }) {
  const [distance, setDistance] = useState(0);
  const [isRefreshing, setRefreshing] = useState(false);

  useEffect(() => {
    if (isRefreshing) return;
    let start: { x: number; y: number; container: Element; mayReload: boolean } | null = null;
    let pulled = 0;

    const rest = () => {
      start = null;
      pulled = 0;
      setDistance(0);
    };

    function begin({ touches, target }: TouchEvent) {
      const finger = touches.length === 1 ? touches[0] : undefined;
      // Above the page, a finger moves a picture in the cropper or a sheet's text.
      const isOnPage = !(target instanceof Element && target.closest('dialog, [data-overlay-panel]'));
      // A drag that has to scroll back to the top first is none, however far it goes on.
      if (!finger || !isOnPage || !isAtTop(target)) return rest();
      start = {
        x: finger.clientX,
        y: finger.clientY,
        container: findScrollContainer(target),
        mayReload: !holdsInput(),
      };
    }

    function pull(event: TouchEvent) {
      const finger = event.touches.length === 1 ? event.touches[0] : undefined;
      if (!finger || !start) return;
      const down = finger.clientY - start.y;
      if (down <= 0 || Math.abs(finger.clientX - start.x) > down) {
        if (pulled > 0) rest();
        return;
      }
      if (start.container.scrollTop > 0) return;
      // Also where a form is half filled in, which the browser's own pull would reload just the same.
      if (event.cancelable) event.preventDefault();
      if (!start.mayReload) return;
      pulled = Math.min(PULL_MAX_DISTANCE, down * PULL_DAMPING);
      setDistance(pulled);
    }

    function release() {
      if (pulled < PULL_RELEASE_DISTANCE) return rest();
      setDistance(PULL_RELEASE_DISTANCE);
      setRefreshing(true);
      window.dispatchEvent(new CustomEvent('brisel:pull-refresh', { detail: { pathname: path } }));
      setTimeout(async () => {
        // The answer to an order must not be lost to the reload.
        await writesSettled();
        window.location.reload();
      }, RELOAD_DELAY_MS);
    }

    window.addEventListener('touchstart', begin, { passive: true });
    window.addEventListener('touchmove', pull, { passive: false });
    window.addEventListener('touchend', release, { passive: true });
    window.addEventListener('touchcancel', rest, { passive: true });
    return () => {
      window.removeEventListener('touchstart', begin);
      window.removeEventListener('touchmove', pull);
      window.removeEventListener('touchend', release);
      window.removeEventListener('touchcancel', rest);
    };
  }, [path, isRefreshing]);

  const isShown = distance > 0 || isRefreshing;
  const progress = Math.min(1, distance / PULL_RELEASE_DISTANCE);
  const label = isRefreshing ? '正在刷新页面...' : progress === 1 ? '松手即可刷新' : '下拉刷新';
  return (
    <div
      className={isRefreshing ? 'pull-refresh is-refreshing' : 'pull-refresh'}
      style={{ transform: `translate(-50%, ${isShown ? Math.max(12, distance - 30) : -72}px)` }}
      aria-hidden="true"
    >
      {isShown && (
        <div className="pull-refresh-pill">
          <LoaderCircle
            size={16}
            style={{ opacity: Math.max(0.48, progress), transform: `rotate(${progress * 180}deg)` }}
          />
          <span>{label}</span>
        </div>
      )}
    </div>
  );
}
