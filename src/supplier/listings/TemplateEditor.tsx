/*
 * Picks the editor for the form's kind and loads its code on first use. FENGWU gets the whole
 * `bench` and the platform's fee rate; the other kinds share one narrower set of props and so can
 * come from a table.
 */
import type { ComponentType } from 'react';
import { lazyPart } from '#ui/form/lazyPart.tsx';
import type { TemplateEditorProps } from './form/kindTemplate.ts';
import type { ListingKind } from './form/listingKinds.ts';
import type { Workbench } from './useWorkbench.ts';

// The workbench is there on every visit to the console; an editor is fetched when it is needed.
const FengwuTemplate = lazyPart(() => import('./goods/FengwuTemplate.tsx'), 'FengwuTemplate');

/**
 * Leaving FENGWU out matches the early return below, after which the kind is narrowed to the keys
 * of this table. A new kind does not compile until it has an editor here.
 */
const EDITORS: Record<Exclude<ListingKind, 'FENGWU'>, ComponentType<TemplateEditorProps>> = {
  PERFORMANCE: lazyPart(() => import('./performance/PerformanceEditor.tsx'), 'PerformanceEditor'),
  TRAVEL_ROUTE: lazyPart(() => import('./route/TravelEditor.tsx'), 'TravelEditor'),
  HABITAT: lazyPart(() => import('./habitat/HabitatEditor.tsx'), 'HabitatEditor'),
};

export function TemplateEditor({ bench, platformFeeRate }: { bench: Workbench; platformFeeRate?: number | null }) {
  const { form } = bench.work;
  if (form.productKind === 'FENGWU') return <FengwuTemplate bench={bench} platformFeeRate={platformFeeRate} />;
  const Editor = EDITORS[form.productKind];
  return <Editor form={form} fence={bench.fence} change={bench.change} prefill={bench.prefill} />;
}
