import { useEffect, useEffectEvent, useState } from 'react';
import { holdsTyped, useTyped } from '#core/session/useTyped.ts';
import type { SupplierProductVersion } from '#supplier/workspace/draft/storedVersion.ts';
import type { DuplicateSource } from '#supplier/workspace/products/supplierProduct.ts';
import type { SubmitIssue } from '#supplier/workspace/workflow/submitIssues.ts';
import type { ActionRunner } from '#ui/console/actions.tsx';

/** What the editor was opened on. Every opening is an editor of its own. */
export interface Opening {
  key: number;
  categoryCode: string;
  /** None for a new product. */
  version?: SupplierProductVersion;
  duplicateSource?: DuplicateSource;
}

export interface Checklist {
  submitIssues: SubmitIssue[];
  issueCategory: string;
}

/**
 * To the top of the page, or of a part. The editor unfolds above the window meanwhile; held to its content, the window
 * would stop short by that much.
 */
export function scrollToTop(part?: Element | null) {
  const { style } = document.documentElement;
  style.setProperty('overflow-anchor', 'none');
  window.addEventListener('scrollend', () => style.removeProperty('overflow-anchor'), { once: true });
  if (part) part.scrollIntoView({ block: 'start', behavior: 'smooth' });
  else window.scrollTo({ top: 0, behavior: 'smooth' });
}

/** The form in which a product is typed. */
export const PRODUCT = 'product';

/** A new product has no id yet: there is one of each category. */
export const productOf = ({ version, categoryCode }: Omit<Opening, 'key'>) => version?.id ?? categoryCode;

const isHalfWritten = (opening: Omit<Opening, 'key'>) => holdsTyped(PRODUCT, productOf(opening));

let count = 0;

export type EditorOpening = ReturnType<typeof useEditorOpening>;

/** Which product is being written, and what the last check before a review has found. */
export function useEditorOpening({ tell, isPending }: Pick<ActionRunner, 'tell' | 'isPending'>) {
  const [opening, setOpening, { forget }] = useTyped<Opening | null>('open product', null, {
    isUnsaved: (opening) => opening !== null && isHalfWritten(opening),
  });
  const [category, setCategory] = useState(opening?.categoryCode ?? 'TRAVEL_DOMESTIC');
  const [checklist, setChecklist] = useState<Checklist | null>(null);
  /** With each, the page leads to the form. */
  const [requests, setRequests] = useState(0);
  const leadToForm = () => setRequests((count) => count + 1);

  const tellResumed = () => tell({ tone: 'green', text: '尚未保存的草稿还在下方编辑区，请继续完善并保存。' });
  const onResumed = useEffectEvent(() => opening && !isPending && tellResumed());
  useEffect(() => void onResumed(), []);

  /** Whether it comes back as it was left. */
  function open(next: Omit<Opening, 'key'>): boolean {
    const isResumed = isHalfWritten(next);
    // An untouched one begins with what is stored by now.
    if (!isResumed) forget(PRODUCT, productOf(next));
    if (!isResumed || !opening || productOf(opening) !== productOf(next)) {
      count += 1;
      setOpening({ ...next, key: count });
    }
    setCategory(next.categoryCode);
    setChecklist(null);
    return isResumed;
  }

  function openVersionInEditor(version: SupplierProductVersion, duplicateSource?: DuplicateSource): boolean {
    leadToForm();
    return open({ categoryCode: version.categoryCode, version, duplicateSource });
  }

  /** What was typed about it is saved, or can't be any more. */
  function dropProduct(product: string) {
    forget(PRODUCT, product);
    setOpening((current) => (current && productOf(current) === product ? null : current));
  }

  return {
    category,
    opening,
    requests,
    checklist,
    setChecklist,
    holdsChangesTo: (versionId: string) => holdsTyped(PRODUCT, versionId),
    openVersionInEditor,
    chooseProductCategory(code: string) {
      if (code === category) return;
      setCategory(code);
      setChecklist(null);
      if (opening && open({ categoryCode: code })) tellResumed();
    },
    startNewProduct() {
      if (open({ categoryCode: category })) tellResumed();
      else tell({ tone: 'green', text: '正在新建产品。可以先保存草稿，稍后继续完善。' });
      leadToForm();
    },
    openDraftForEditing(version: SupplierProductVersion) {
      if (openVersionInEditor(version)) tellResumed();
      else tell({ tone: 'green', text: '正在编辑已保存草稿。保存后请重新预览并确认当前版本。' });
    },
    closeEditor() {
      tell(null);
      setOpening(null);
    },
    dropProduct,
  };
}
