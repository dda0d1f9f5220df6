/*
 * Renders the supplier application page from the state that useSupplierApplication hands over. The
 * standing decides what is on the page: a locked application shows a read-only summary, an open
 * one shows the preflight panel and the sections to fill in. While the file is still awaited,
 * neither the form nor a submit label appears. The provider's supplement step is built once and
 * placed in whichever of the two branches is drawn.
 */
import { useEffect, useState } from 'react';
import { ApplicationPage } from '#applications/frame/ApplicationPage.tsx';
import { ReadFailure } from '#applications/frame/ReadFailure.tsx';
import { useApplicantKey } from '#applications/frame/useApplicationForm.ts';
import { lazyPart } from '#ui/form/lazyPart.tsx';
import { PageStatus } from '#ui/page/PageStatus.tsx';
import { FORM_PLACE_FIELD } from './page/QualificationFormPlace.tsx';
import { SupplierSections } from './page/SupplierSections.tsx';
import { SUPPLEMENT_FIELD } from './supplierApplication.ts';
import { isEntityOnFile } from './supplierFile.ts';
import { isExistingSupplier, submitLabelOf, supplierHeading, supplierStatusBanner } from './supplierStanding.ts';
import { useSupplierApplication } from './useSupplierApplication.ts';

const LockedSummary = lazyPart(() => import('./page/LockedSummary.tsx'), 'LockedSummary');
const PreflightPanel = lazyPart(() => import('./page/PreflightPanel.tsx'), 'PreflightPanel');
const ProviderReturn = lazyPart(() => import('./page/ProviderReturn.tsx'), 'ProviderReturn');

const INTRO =
  '这里补充的是供应商经营主体、资质及经营收入结算资料，不包含Quenlo或主理人的个人分润收款资料。易宝支付是Quenlo合作的第三方持牌支付／资金清分机构，负责供应商入网、交易资金清分与结算；平台审核后代您向易宝发起进件。';

/** Where somebody applies as a supplier, and where a supplier hands in what is still asked of them. */
export function SupplierSelfApplication() {
  // React mounts a new page when this key changes, so state such as `isOpened` doesn't pass from
  // one applicant to the next.
  return <SupplierApplicationPage key={useApplicantKey()} />;
}

function SupplierApplicationPage() {
  const page = useSupplierApplication();
  // The panel is asked for after the first render, ahead of its being shown. `void` keeps the
  // effect from returning a value, which React would take for a cleanup function.
  useEffect(() => void PreflightPanel.preload(), []);
  const { form, agreements } = page;
  const { values, user, file, standing, content } = page.supplier;
  const { isLocked, isSupplementRound, supplementAction } = standing;
  const isSupplier = isExistingSupplier(user);
  // Whose file isn't read yet may have filled in all of this. An applicant goes on typing while a failed reading is tried
  // again; a supplier has a file.
  const [isOpened, setOpened] = useState(false);
  // This latch is set during render, and `!isOpened` stops it from setting itself again. Without a
  // user it opens at once; with one it opens when the reading leaves 'loading', even by failing. A
  // later retry that goes back to 'loading' therefore doesn't take the form away.
  if (!isOpened && (!user || form.onFile.status !== 'loading')) setOpened(true);
  const isFileAwaited = !isOpened || (isSupplier && !file);
  // Submitting wins over reading when both are under way. With neither, this is false and the
  // submit label falls through to the one for the standing.
  const busyLabel = (form.isSubmitting && '提交中…') || (form.isReading && '读取申请状态…');
  // An entity that isn't on file reuses 0 documents; a file without its approved list gives
  // undefined. The panel gets the count in a supplement round alone.
  const reusedCount = isEntityOnFile(values.operatingEntitySettlement, file) ? file?.approved?.length : 0;
  const providerReturn = supplementAction && (
    <ProviderReturn
      path={SUPPLEMENT_FIELD}
      action={supplementAction}
      isConfirmed={page.isSupplementConfirmed || (supplementAction.pendingPlatformReview && isLocked)}
      onConfirm={page.confirmSupplement}
      disabled={isLocked}
    />
  );

  return (
    <ApplicationPage
      form={form}
      className="supplier-application"
      title={isSupplier ? '供应商入网与经营收入结算信息' : '申请供应商经营身份'}
      heading={isSupplier && !file ? undefined : supplierHeading(standing)}
      intro={content.applicationIntro || INTRO}
      banner={supplierStatusBanner(standing)}
      isLocked={isLocked}
      submitLabel={isLocked ? undefined : busyLabel || (isFileAwaited ? undefined : submitLabelOf(standing))}
      onSubmit={page.submitSupplierApplication}
    >
      {isFileAwaited && form.isReading && <PageStatus kind="loading" text="正在读取申请资料…" />}
      {isLocked && (
        <>
          {providerReturn}
          <LockedSummary materials={form.application?.materials ?? {}} values={values} />
        </>
      )}
      {!isLocked && !isFileAwaited && (
        <>
          <ReadFailure
            what="已有资质或协议读取失败"
            message={file && !(file.approved && file.requirements) ? '重新读取后，已有内容无需再次填写。' : ''}
            retryLabel="重新读取"
            onRetry={form.onFile.reload}
          />
          {page.isPreflightShown && (
            <PreflightPanel
              stops={page.stops}
              serverIssues={page.serverIssues}
              outstanding={page.outstanding}
              formPlace={FORM_PLACE_FIELD}
              reusedCount={isSupplementRound ? reusedCount : undefined}
              onReloadAgreements={agreements.failure ? agreements.reload : undefined}
            >
              {providerReturn}
            </PreflightPanel>
          )}
          <SupplierSections page={page} />
        </>
      )}
    </ApplicationPage>
  );
}
