import { ChevronLeft } from 'lucide-react';
import { Link, useNavigate } from 'react-router';
import { mobileFeedUrl } from '#platform/surface.ts';
import { useOpenRegion } from './useOpenRegion.ts';
import { useRegionMap } from './useRegionMap.ts';
import './MapPage.css';

export function MapPage() {
  const navigate = useNavigate();
  const { openRegion, isOpening, notice } = useOpenRegion();
  const { containerRef, state } = useRegionMap(openRegion);

  return (
    <main className="m31-map" lang="zh-CN" data-state={state}>
      <header className="m31-map-header">
        <button type="button" aria-label="返回首页" onClick={() => navigate(mobileFeedUrl(''))}>
          <ChevronLeft size={20} strokeWidth={1.6} aria-hidden />
        </button>
        <h1>Quenlo中国</h1>
        <p>点选区域，看见在地Quenlo</p>
        {(state === 'loading' || isOpening) && (
          <div className="m31-map-progress" role="progressbar" aria-label="正在加载…" />
        )}
      </header>

      {state === 'unsupported' ? (
        <div className="m31-map-unsupported" role="alert">
          <h2>当前设备无法显示地图</h2>
          <p>你仍然可以按地区查找在地Quenlo。</p>
          <Link to="/guest/filter">按地区找人</Link>
        </div>
      ) : (
        <div ref={containerRef} className="m31-map-canvas" />
      )}

      <div className="m31-map-notice" role="status">
        {notice && <p>{notice}</p>}
      </div>
    </main>
  );
}
