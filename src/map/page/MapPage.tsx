/*
 * Puts the map page together from two hooks. One turns a tap on a lit place into navigation or a
 * passing notice; the other draws the map, hands such taps to the first, and reports the state by
 * which the markup is chosen.
 */
import { ChevronLeft } from 'lucide-react';
import { Link, useNavigate } from 'react-router';
import { returnToPage } from '#core/navigation.ts';
import { mobileFeedUrl } from '#platform/surface.ts';
import { useOpenRegion } from './useOpenRegion.ts';
import { useRegionMap } from './useRegionMap.ts';
import './MapPage.css';

export function MapPage() {
  const navigate = useNavigate();
  const { openRegion, isOpening, notice } = useOpenRegion();
  const { containerRef, state, isPartlyLit, loadAgain } = useRegionMap(openRegion);

  // The canvas element is the same one in "loading" and "ready", so the map drawn into it survives
  // that change, while both failure states take it off the page. The notice box stays mounted even
  // when empty, so that a text put into it later is announced. A notice from a tap hides the
  // standing remark about partly read regions.
  return (
    <main className="m31-map" lang="zh-CN" data-state={state}>
      <header className="m31-map-header">
        <button type="button" aria-label="返回首页" onClick={() => returnToPage(navigate, mobileFeedUrl(''))}>
          <ChevronLeft size={20} strokeWidth={1.6} aria-hidden />
        </button>
        <h1>Quenlo中国</h1>
        <p>点选区域，看见在地Quenlo</p>
        {(state === 'loading' || isOpening) && (
          <div className="m31-map-progress" role="progressbar" aria-label="正在加载…" />
        )}
      </header>

      {state === 'unreachable' && (
        <div className="m31-map-failure" role="alert">
          <h2>地图没有加载出来</h2>
          <p>请检查网络，然后重新加载。</p>
          <button type="button" onClick={loadAgain}>
            重新加载
          </button>
        </div>
      )}
      {state === 'unsupported' && (
        <div className="m31-map-failure" role="alert">
          <h2>当前设备无法显示地图</h2>
          <p>你仍然可以按地区查找在地Quenlo。</p>
          <Link to="/guest/filter">按地区找人</Link>
        </div>
      )}
      {(state === 'loading' || state === 'ready') && <div ref={containerRef} className="m31-map-canvas" />}
      {state === 'loading' && (
        <p className="m31-map-waiting" role="status">
          正在加载地图…
        </p>
      )}

      <div className="m31-map-notice" role="status">
        {(notice || isPartlyLit) && <p>{notice || '有些地区没有读取到，下次打开时重试'}</p>}
      </div>
    </main>
  );
}
