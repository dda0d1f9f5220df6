import { lazyScreen } from '#core/lazyScreen.tsx';

/** What the list of products doesn't wait for. The two forms follow at once, the preview when it is first opened. */

export const ProductEditor = lazyScreen(() => import('./editor/ProductEditor.tsx'), 'ProductEditor');

export const QualificationsTab = lazyScreen(
  () => import('./qualifications/QualificationsTab.tsx'),
  'QualificationsTab',
);

export const VersionPreviewDialog = lazyScreen(
  () => import('./workflow/VersionPreviewDialog.tsx'),
  'VersionPreviewDialog',
);
