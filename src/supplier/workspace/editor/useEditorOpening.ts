import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { amendLeft } from '#core/session/amendLeft.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { useInterruptedValues } from '#core/session/useInterruptedValues.ts';
import { useLeftQuestion } from '#core/session/useLeftQuestion.ts';
import { useUnloadQuestion } from '#core/useUnloadQuestion.ts';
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

/** Under this the openings wait for their supplier to come back; each draft waits under its own. */
const OPEN_EDITOR = {};

interface Left {
  opening?: Opening;
  setAside: Map<string, Opening>;
}

/** A new product has no id yet: there is one of each category. */
const productOf = ({ version, categoryCode }: Omit<Opening, 'key'>) => version?.id ?? categoryCode;

let count = 0;

export type EditorOpening = ReturnType<typeof useEditorOpening>;

/** Which product is being written, and what the last check before a review has found. */
export function useEditorOpening(tell: (notice: Notice | null) => void) {
  const userId = useAuthStore(({ user }) => user?.id);
  const { resumed } = useInterruptedValues(OPEN_EDITOR, userId, (): Left => ({ opening: halfWrittenNow(), setAside }), {
    outlastsLeaving: true,
  });
  /** Told by the editor, which may still be on its way. */
  const holdsChanges = useRef(() => resumed?.opening !== undefined);
  const [category, setCategory] = useState(resumed?.opening?.categoryCode ?? 'TRAVEL_DOMESTIC');
  const [opening, setOpening] = useState<Opening | null>(resumed?.opening ?? null);
  const [checklist, setChecklist] = useState<Checklist | null>(null);
  /** With each, the page leads to the form. */
  const [requests, setRequests] = useState(0);
  const leadToForm = () => setRequests((count) => count + 1);
  /** What gave way to another editor half-written: nothing of it is stored yet. */
  const [setAside] = useState(() => resumed?.setAside ?? new Map<string, Opening>());
  useUnloadQuestion(() => setAside.size > 0);
  const halfWrittenNow = () => (opening && holdsChanges.current() ? opening : undefined);
  useLeftQuestion(OPEN_EDITOR, () => halfWrittenNow() !== undefined || setAside.size > 0);

  const tellResumed = () => tell({ tone: 'green', text: '尚未保存的草稿还在下方编辑区，请继续完善并保存。' });
  const onResumed = useEffectEvent(tellResumed);
  useEffect(() => {
    if (resumed?.opening) onResumed();
  }, [resumed]);

  /** Whether it comes back as it was left. */
  function open(next: Omit<Opening, 'key'>): boolean {
    const left = setAside.get(productOf(next));
    setAside.delete(productOf(next));
    const halfWritten = halfWrittenNow();
    if (halfWritten) setAside.set(productOf(halfWritten), halfWritten);
    holdsChanges.current = () => left !== undefined;
    count += 1;
    setOpening(left ?? { ...next, key: count });
    setCategory(next.categoryCode);
    setChecklist(null);
    return left !== undefined;
  }

  const isHalfWritten = (versionId: string) => halfWrittenNow()?.version?.id === versionId;

  function openVersionInEditor(version: SupplierProductVersion, duplicateSource?: DuplicateSource): boolean {
    leadToForm();
    return isHalfWritten(version.id) || open({ categoryCode: version.categoryCode, version, duplicateSource });
  }

  return {
    category,
    opening,
    requests,
    checklist,
    setChecklist,
    holdsChanges,
    holdsChangesTo: (versionId: string) => isHalfWritten(versionId) || setAside.has(versionId),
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
    /** A save that ends late leaves an editor alone that was opened since. */
    closeEditor(closed: Opening) {
      tell(null);
      if (setAside.get(productOf(closed)) === closed) setAside.delete(productOf(closed));
      setOpening((current) => (current === closed ? null : current));
      amendLeft<Left>(OPEN_EDITOR, ({ opening, setAside }) => {
        const others = { opening: opening === closed ? undefined : opening, setAside };
        return others.opening || setAside.size > 0 ? others : undefined;
      });
    },
    /** It can't be edited any more. */
    closeVersion(versionId: string) {
      setAside.delete(versionId);
      setOpening((current) => (current?.version?.id === versionId ? null : current));
    },
  };
}
