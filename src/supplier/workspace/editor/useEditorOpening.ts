import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { useInterruptedValues } from '#core/session/useInterruptedValues.ts';
import type { SupplierProductVersion } from '#supplier/workspace/draft/storedVersion.ts';
import type { DuplicateSource } from '#supplier/workspace/products/supplierProduct.ts';
import type { SubmitIssue } from '#supplier/workspace/workflow/submitIssues.ts';
import type { Notice } from '#ui/console/actions.tsx';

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

/** The editor unfolds above the window meanwhile; held to its content, the window would stop short by that much. */
export function scrollToTop() {
  const { style } = document.documentElement;
  style.setProperty('overflow-anchor', 'none');
  window.addEventListener('scrollend', () => style.removeProperty('overflow-anchor'), { once: true });
  window.scrollTo({ top: 0, behavior: 'smooth' });
}

/** Under this an opening waits for its supplier to come back; its draft waits under the opening. */
const OPEN_EDITOR = {};

export type EditorOpening = ReturnType<typeof useEditorOpening>;

/** Which product is being written, and what the last check before a review has found. */
export function useEditorOpening(tell: (notice: Notice | null) => void) {
  const userId = useAuthStore(({ user }) => user?.id);
  const { resumed } = useInterruptedValues(
    OPEN_EDITOR,
    userId,
    (): Opening | undefined => (opening && holdsChanges.current() ? opening : undefined),
    { outlastsLeaving: true },
  );
  /** Told by the editor, which may still be on its way. */
  const holdsChanges = useRef(() => resumed !== undefined);
  const [category, setCategory] = useState(resumed?.categoryCode ?? 'TRAVEL_DOMESTIC');
  const [opening, setOpening] = useState<Opening | null>(resumed ?? null);
  const [checklist, setChecklist] = useState<Checklist | null>(null);
  const count = useRef(resumed?.key ?? 0);
  /** New products that gave way to another editor half-written, by category. Nothing of them is stored yet. */
  const setAside = useRef(new Map<string, Opening>()).current;

  const tellResumed = () => tell({ tone: 'green', text: '尚未保存的草稿还在下方编辑区，请继续完善并保存。' });
  const onResumed = useEffectEvent(tellResumed);
  useEffect(() => {
    if (resumed) onResumed();
  }, [resumed]);

  function show(next: Opening) {
    if (opening && !opening.version && holdsChanges.current()) setAside.set(opening.categoryCode, opening);
    holdsChanges.current = () => false;
    setOpening(next);
    setCategory(next.categoryCode);
    setChecklist(null);
  }

  function open(categoryCode: string, version?: SupplierProductVersion, duplicateSource?: DuplicateSource) {
    count.current += 1;
    show({ key: count.current, categoryCode, version, duplicateSource });
  }

  /** Whether it is the one of this category that was set aside. */
  function openNew(categoryCode: string): boolean {
    const left = setAside.get(categoryCode);
    setAside.delete(categoryCode);
    if (left) show(left);
    else open(categoryCode);
    return left !== undefined;
  }

  function openVersionInEditor(version: SupplierProductVersion, source?: DuplicateSource) {
    open(version.categoryCode, version, source);
    scrollToTop();
  }

  return {
    category,
    opening,
    checklist,
    setChecklist,
    holdsChanges,
    holdsChangesTo: (versionId: string) => opening?.version?.id === versionId && holdsChanges.current(),
    openVersionInEditor,
    chooseProductCategory(code: string) {
      if (code === category) return;
      setCategory(code);
      setChecklist(null);
      if (opening && openNew(code)) tellResumed();
    },
    startNewProduct() {
      if (openNew(category)) tellResumed();
      else tell({ tone: 'green', text: '正在新建产品。可以先保存草稿，稍后继续完善。' });
      scrollToTop();
    },
    openDraftForEditing(version: SupplierProductVersion) {
      openVersionInEditor(version);
      tell({ tone: 'green', text: '正在编辑已保存草稿。保存后请重新预览并确认当前版本。' });
    },
    /** A save that ends late leaves an editor alone that was opened since. */
    closeEditor({ key, categoryCode }: Opening) {
      tell(null);
      if (setAside.get(categoryCode)?.key === key) setAside.delete(categoryCode);
      setOpening((current) => (current?.key === key ? null : current));
    },
    /** It can't be edited any more. */
    closeVersion(versionId: string) {
      setOpening((current) => (current?.version?.id === versionId ? null : current));
    },
  };
}
