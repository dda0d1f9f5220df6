import type { ProductVersionDraft } from '#supplier/workspace/draft/versionDraft.ts';
import type { WorkingCopy } from '#supplier/workspace/useWorkingCopy.ts';

/** What every block of the editor is given. */
export type DraftCopy = WorkingCopy<ProductVersionDraft>;
