import { lazyPart } from '#ui/form/lazyPart.tsx';

/** What the list of products doesn't wait for. The two forms follow at once, the preview when it is first opened. */

export const ProductEditor = lazyPart(() => import('./editor/ProductEditor.tsx'), 'ProductEditor');

export const QualificationsTab = lazyPart(() => import('./qualifications/QualificationsTab.tsx'), 'QualificationsTab');

export const VersionPreviewDialog = lazyPart(
  () => import('./workflow/VersionPreviewDialog.tsx'),
  'VersionPreviewDialog',
);
