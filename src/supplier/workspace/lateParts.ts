import { lazyPart } from '#ui/form/lazyPart.tsx';

/** What the list of products doesn't wait for. The preview follows when it is first opened, all others at once. */

export const ProductEditor = lazyPart(() => import('./editor/ProductEditor.tsx'), 'ProductEditor');

export const QualificationsTab = lazyPart(() => import('./qualifications/QualificationsTab.tsx'), 'QualificationsTab');

export const StepDialog = lazyPart(() => import('./workflow/StepDialog.tsx'), 'StepDialog');

export const VersionPreviewDialog = lazyPart(
  () => import('./workflow/VersionPreviewDialog.tsx'),
  'VersionPreviewDialog',
);
