import { type ComponentType, Suspense } from 'react';
import { lazyScreen } from '#core/lazyScreen.tsx';
import type { TemplateEditorProps } from './form/kindTemplate.ts';
import type { ListingKind } from './form/listingKinds.ts';
import type { Workbench } from './useWorkbench.ts';

// The workbench is there on every visit to the console; an editor is fetched when it is needed.
const FengwuTemplate = lazyScreen(() => import('./goods/FengwuTemplate.tsx'), 'FengwuTemplate');

const EDITORS: Record<Exclude<ListingKind, 'FENGWU'>, ComponentType<TemplateEditorProps>> = {
  PERFORMANCE: lazyScreen(() => import('./performance/PerformanceEditor.tsx'), 'PerformanceEditor'),
  TRAVEL_ROUTE: lazyScreen(() => import('./route/TravelEditor.tsx'), 'TravelEditor'),
  HABITAT: lazyScreen(() => import('./habitat/HabitatEditor.tsx'), 'HabitatEditor'),
};

export function TemplateEditor({ bench, platformFeeRate }: { bench: Workbench; platformFeeRate?: number | null }) {
  const { form } = bench.work;
  const Editor = form.productKind !== 'FENGWU' && EDITORS[form.productKind];
  const loading = (
    <p className="console-loading" role="status">
      正在加载…
    </p>
  );
  return (
    <Suspense fallback={loading}>
      {Editor ? (
        <Editor form={form} fence={bench.fence} change={bench.change} prefill={bench.prefill} />
      ) : (
        <FengwuTemplate bench={bench} platformFeeRate={platformFeeRate} />
      )}
    </Suspense>
  );
}
