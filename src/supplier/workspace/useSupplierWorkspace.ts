import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ORDER_ALERT_EVENT } from '#applications/orderAlert/orderAlerts.ts';
import { loadCommerceCapabilities } from '#catalogue/published/product/catalogApi.ts';
import { loadMyRequirements } from '#core/agreements/agreementRequirements.ts';
import { type Sources, useSources } from '#core/data/useSources.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { useInterruptedValues } from '#core/session/useInterruptedValues.ts';
import { loadListingProducts } from '#supplier/listings/listingProduct.ts';
import { useActionRunner } from '#ui/console/actions.tsx';
import { useEditorOpening } from './editor/useEditorOpening.ts';
import { loadSupplierProducts } from './products/supplierProduct.ts';
import {
  loadSupplierQualifications,
  type QualificationForm,
  UNSAVED_QUALIFICATION,
} from './qualifications/supplierQualification.ts';
import { useVersionWorkflow } from './workflow/useVersionWorkflow.ts';

const failure = '读取供应商经营中台失败';

const loadLegacyRoutes = () =>
  loadListingProducts().then(
    (listings) => listings.filter(({ isRoute }) => isRoute),
    () => [],
  );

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
  const runner = useActionRunner({ tellsBy: 'notice', reload: loadSupplierWorkspace });
  const editor = useEditorOpening(runner.tell);
  const workflow = useVersionWorkflow(runner, editor, sources);

  // A write reloads the page itself.
  const loadAfterAlert = useEffectEvent(() => runner.isPending || void loadSupplierWorkspace());
  useEffect(() => {
    window.addEventListener(ORDER_ALERT_EVENT, loadAfterAlert);
    return () => window.removeEventListener(ORDER_ALERT_EVENT, loadAfterAlert);
  }, []);

  const { resumed } = useInterruptedValues(
    UNSAVED_QUALIFICATION,
    useAuthStore(({ user }) => user?.id),
    (): QualificationForm | undefined => unsavedQualification.current,
    { outlastsLeaving: true },
  );
  /** What is typed in the other tab, while it differs from an empty form. */
  const unsavedQualification = useRef(resumed);
  const [workspaceTab, setWorkspaceTab] = useState(
    resumed && !editor.opening ? ('qualifications' as const) : ('products' as const),
  );
  const [qualificationCategory, chooseQualificationCategory] = useState(resumed?.categoryCode ?? 'TRAVEL_DOMESTIC');

  return {
    sources,
    /** The agreements say on their own cards that they are not read. */
    loadFailure: qualifications.message || products.message || commerceCapabilities.message,
    refresh() {
      if (runner.notice?.tone === 'red') runner.tell(null);
      void loadSupplierWorkspace();
    },
    runner,
    editor,
    workflow,
    workspaceTab,
    setWorkspaceTab,
    unsavedQualification,
    qualificationCategory,
    chooseQualificationCategory,
  };
}
