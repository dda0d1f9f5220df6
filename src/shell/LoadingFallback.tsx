/*
 * Shows the notices for a screen that is still loading; the general one also takes part in holding
 * the first picture, the console's doesn't.
 */
import { useHoldsFirstPicture } from '#core/firstPicture.ts';
import './loadingFallback.css';

export function LoadingFallback() {
  useHoldsFirstPicture(true);
  return (
    <div role="status" className="screen-loading" style={{ background: '#f4f0e7', color: '#41584f' }}>
      正在加载…
    </div>
  );
}

export function ConsoleLoadingFallback() {
  return (
    <div
      role="status"
      className="screen-loading"
      style={{ background: '#f6f3ed', color: '#697063', letterSpacing: '0.08em' }}
    >
      正在展开 Web 控制台...
    </div>
  );
}
