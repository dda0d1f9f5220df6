/*
 * Gathers the state of the supplier workspace in one hook: the loaded sources, the action runner,
 * the product editor, the version workflow, the open tab and the open qualification form. They are
 * built in that order because each needs earlier ones: the editor takes the runner's `tell`, and
 * the workflow takes runner, editor and sources. All requests share one pending flag, and a reload
 * refreshes the sources together.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { ORDER_ALERT_EVENT } from '#applications/orderAlert/orderAlerts.ts';
import { loadCommerceCapabilities } from '#catalogue/published/product/catalogApi.ts';
import { loadMyRequirements } from '#core/agreements/agreementRequirements.ts';
import { type Sources, useSources } from '#core/data/useSources.ts';
import { holdsTyped, useTyped } from '#core/session/useTyped.ts';
import { loadListingProducts } from '#supplier/listings/listingProduct.ts';
import { type ActionRunner, useActionRunner } from '#ui/console/actions.tsx';
import { useEditorOpening } from './editor/useEditorOpening.ts';
import { loadSupplierProducts } from './products/supplierProduct.ts';
import {
  emptyQualificationForm,
  kindOf,
  loadSupplierQualifications,
  QUALIFICATION,
  type QualificationForm,
} from './qualifications/supplierQualification.ts';
import { useVersionWorkflow } from './workflow/useVersionWorkflow.ts';

const failure = '读取供应商经营中台失败';

/**
 * A failed load becomes an empty list, so this source never reports a failure and can't hold up
 * the rest of the page.
 */
const loadLegacyRoutes = () =>
  loadListingProducts().then(
    (listings) => listings.filter(({ isRoute }) => isRoute),
    () => [],
  );

/**
 * Each key is the name under which `useSources` hands the result back. The first three carry the
 * failure text that `loadFailure` may show.
 */
const SOURCES = {
  qualifications: { label: '资质', load: loadSupplierQualifications, failure },
  products: { label: '产品', load: loadSupplierProducts, failure },
  commerceCapabilities: { label: '交易能力', load: loadCommerceCapabilities, failure },
  legacyRoutes: { label: '历史旅行产品', load: loadLegacyRoutes },
  agreementRequirements: { label: '协议', load: loadMyRequirements },
};

export type WorkspaceSources = Sources<typeof SOURCES>;

export function useSupplierWorkspace() {
  const sources = useSources(SOURCES);
  const { qualifications, products, commerceCapabilities } = sources;
  const loadSupplierWorkspace = sources.reload;
  // After an action this runner reloads the sources, so the page shows what the server now holds.
  const own = useActionRunner({ tellsBy: 'notice', reload: loadSupplierWorkspace });
  // One request may run at a time, even over a look at another page.
  const [, , { isSending, send }] = useTyped('workspace request', null);
  const editor = useEditorOpening({ tell: own.tell, isPending: isSending });
  // Wraps `own` so that every run passes through `send`. Controls must use this runner: a call to
  // `own.run` would go past the shared pending flag.
  const runner: ActionRunner = {
    ...own,
    run: (entry, on, options) => send(() => own.run(entry, on, options)),
    isPending: isSending,
  };
  const workflow = useVersionWorkflow(runner, editor, sources);

  // A write reloads the page itself.
  const loadAfterAlert = useEffectEvent(() => runner.isPending || void loadSupplierWorkspace());
  // The listener is attached once. `useEffectEvent` lets it read the latest `runner.isPending`
  // without being listed as a dependency.
  useEffect(() => {
    window.addEventListener(ORDER_ALERT_EVENT, loadAfterAlert);
    return () => window.removeEventListener(ORDER_ALERT_EVENT, loadAfterAlert);
  }, []);

  const isHalfWritten = (form: QualificationForm) => holdsTyped(QUALIFICATION, kindOf(form));
  const [qualification, chooseQualification] = useTyped('open qualification', emptyQualificationForm(), {
    isUnsaved: isHalfWritten,
  });
  // Decided once, on mounting: a half-written qualification brings its tab to the front, unless a
  // product is open in the editor, which goes first.
  const [workspaceTab, setWorkspaceTab] = useState<'products' | 'qualifications'>(() =>
    isHalfWritten(qualification) && !editor.opening ? 'qualifications' : 'products',
  );

  return {
    sources,
    /** The agreements say on their own cards that they are not read. */
    loadFailure: qualifications.message || products.message || commerceCapabilities.message,
    refresh() {
      // Only a red notice is cleared, as a reload may make it out of date; a message of success
      // stays.
      if (runner.notice?.tone === 'red') runner.tell(null);
      void loadSupplierWorkspace();
    },
    runner,
    editor,
    workflow,
    workspaceTab,
    setWorkspaceTab,
    qualification,
    chooseQualification,
    // Choosing the category already shown keeps the form and its chosen type; another category
    // starts an empty form with that category's first type.
    chooseQualificationCategory: (code: string) =>
      chooseQualification((shown) => (shown.categoryCode === code ? shown : emptyQualificationForm(code))),
  };
}
