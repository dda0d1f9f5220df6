import { type ComponentType, Suspense } from 'react';
import { lazyScreen } from '#core/lazyScreen.tsx';
import type { TemplateEditorProps } from './form/kindTemplate.ts';
import type { ListingKind } from './form/listingKinds.ts';
import { FengwuTemplate } from './goods/FengwuTemplate.tsx';
import type { Workbench } from './useWorkbench.ts';

/** Most suppliers list goods alone, so each of these is a `lazyScreen`. */
const EDITORS: Record<Exclude<ListingKind, 'FENGWU'>, ComponentType<TemplateEditorProps>> = {
  PERFORMANCE: lazyScreen(() => import('./performance/PerformanceEditor.tsx'), 'PerformanceEditor'),
  TRAVEL_ROUTE: lazyScreen(() => import('./route/TravelEditor.tsx'), 'TravelEditor'),
  HABITAT: lazyScreen(() => import('./habitat/HabitatEditor.tsx'), 'HabitatEditor'),
};

export function TemplateEditor({ bench, platformFeeRate }: { bench: Workbench; platformFeeRate?: number | null }) {
  const { form } = bench.work;
  if (form.productKind === 'FENGWU') return <FengwuTemplate bench={bench} platformFeeRate={platformFeeRate} />;
  const Editor = EDITORS[form.productKind];
  const loading = (
    <p className="console-loading" role="status">
      正在加载…
    </p>
  );
  return (
    <Suspense fallback={loading}>
      <Editor form={form} fence={bench.fence} change={bench.change} prefill={bench.prefill} />
    </Suspense>
  );
}
