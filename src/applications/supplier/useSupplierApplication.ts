/*
 * Drives the supplier application form: it joins the shared form state with what is on file, the
 * agreements to confirm and a checklist of outstanding items, and hands the result to the screen
 * as one object. Draft values and the file come from the shared form hook. From them the standing
 * is derived, then the supplier case, and from that the outstanding items. Submitting passes
 * through several checks in a fixed order before the payload is built. Issues sent back by the
 * server land in the same preflight display as local stops.
 */
import { useState } from 'react';
import type { OperatingEntitySettlement } from '#applications/entity/operatingEntitySettlement.ts';
import { useAgreementConfirmation } from '#applications/frame/useAgreementConfirmation.ts';
import { type ApplicationForm, useApplicationForm } from '#applications/frame/useApplicationForm.ts';
import { isApiError } from '#core/api/types.ts';
import { useServerData } from '#core/data/useServerData.ts';
import type { WriteFailure } from '#core/data/useWrite.ts';
import { isRecord } from '#core/serverValues.ts';
import { requiredAgreementsForScopes } from '#core/suppliers/businessScopes.ts';
import { loadTradeCapabilities } from '#core/suppliers/tradeCapabilities.ts';
import { uniqueTextList } from '#core/texts.ts';
import { readOnboardingContent } from './onboardingContent.ts';
import { outstandingItems, type SupplierCase, supplierApplicationOf } from './supplierApplication.ts';
import {
  loadSupplierApplicationState,
  lockedAgreementChecks,
  type SupplierFile,
  scopesOnFile,
} from './supplierFile.ts';
import { isExistingSupplier, submittedTextOf, supplierStandingOf } from './supplierStanding.ts';
import {
  fillSupplierValues,
  type SupplierValues,
  supplierValuesOf,
  withFile,
  withSettlement,
} from './supplierValues.ts';

const SUPPLIER_FORM: ApplicationForm<SupplierValues, SupplierFile> = {
  targetRole: 'SUPPLIER',
  draftType: 'supplier',
  purpose: '申请供应商',
  draftSaved: '供应商申请草稿已保存。',
  draftFailure: '草稿暂未存稳，请稍后再试。',
  submitFailure: '申请暂未送达平台',
  valuesOf: supplierValuesOf,
  loadOnFile: loadSupplierApplicationState,
  fill: fillSupplierValues,
  // No user reaches this callback, so the role is taken as held here, whereas the hook below asks
  // `isExistingSupplier`. Until the file is there, the merchant profile counts as null.
  isClosed: (application, file) => supplierStandingOf(true, application, file?.merchantProfile ?? null).isLocked,
};

export type SupplierApplicationState = ReturnType<typeof useSupplierApplication>;

export function useSupplierApplication() {
  const form = useApplicationForm(SUPPLIER_FORM);
  const { values, user } = form;
  const file = form.onFile.data;
  // Undefined until the capabilities have loaded, so `readOnboardingContent` is called without
  // data at first.
  const content = readOnboardingContent(useServerData([], loadTradeCapabilities).data?.supplierOnboarding);
  // Until the file is read, a supplier mustn't pass for one who has none.
  const isExisting = file !== undefined && isExistingSupplier(user);
  const standing = supplierStandingOf(isExisting, form.application, file?.merchantProfile ?? null);
  const supplier: SupplierCase = { values, user, file, standing, content };

  // What must be confirmed follows the scopes chosen in the form, while the locked checks follow
  // the scopes on file. Adding a scope can thus ask for a new agreement without touching the
  // locked ones.
  const agreements = useAgreementConfirmation(requiredAgreementsForScopes(values.requestedBusinessScopes), form, {
    applicationContext: 'SUPPLIER',
    lockedChecks:
      file && lockedAgreementChecks(file.requirements ?? [], requiredAgreementsForScopes(scopesOnFile(file))),
  });
  // Holds the key of the confirmed action instead of a flag, so a confirmation lapses once the
  // standing asks for another supplement. With no action at hand the comparison is null with
  // undefined, which is not confirmed.
  const [confirmedActionKey, setConfirmedActionKey] = useState<string | null>(null);
  const isSupplementConfirmed = confirmedActionKey === standing.supplementAction?.key;
  const outstanding = outstandingItems(supplier, {
    areEntitiesRead: form.areEntitiesRead,
    isSupplementConfirmed,
    agreements,
  });

  // Counts up instead of being a flag, so a second stop with the same issues is still a change of
  // state.
  const [stops, setStops] = useState(0);
  const [serverIssues, setServerIssues] = useState<readonly string[]>([]);

  function showPreflight(issues: readonly string[]) {
    setServerIssues(issues);
    setStops((count) => count + 1);
  }

  // An issue may be a record with a message or a bare value. Without usable texts, the general
  // message is told instead.
  function tellFailure({ error, message }: WriteFailure) {
    const sent = isApiError(error) ? error.issues : [];
    const issues = uniqueTextList(sent.map((issue) => (isRecord(issue) ? issue.message : issue)));
    if (issues.length > 0) showPreflight(issues);
    else form.tell(message);
  }

  async function submitSupplierApplication() {
    if (!form.ensureLoggedIn()) return;
    if (standing.isLocked) return form.tell('该申请已在处理中，请等待结果。');
    // The empty list drops server issues of an earlier attempt, leaving the local outstanding
    // items to explain the stop.
    if (outstanding.length > 0) return showPreflight([]);
    setServerIssues([]);
    // Sending needs the acknowledgements themselves, so their absence stops here and points to the
    // agreement still open.
    if (!agreements.acks)
      return form.tellFinding({ path: agreements.openField, message: '请先完成供应商合作协议的阅读确认' });
    await form.submit(supplierApplicationOf(supplier, agreements.acks), submittedTextOf(standing), tellFailure);
  }

  // Changes made through this wrapper pass `withFile`, which gets the values before and after.
  // Calling `form.change` directly would skip that step.
  const change = (changed: (latest: SupplierValues) => SupplierValues) =>
    form.change((latest) => withFile(latest, changed(latest), user, file));

  return {
    form,
    supplier,
    agreements,
    outstanding,
    serverIssues,
    stops,
    isPreflightShown: stops > 0 || standing.isSupplementRound,
    isSupplementConfirmed,
    // Unticking stores null, as does ticking when there is no action.
    confirmSupplement: (isConfirmed: boolean) =>
      setConfirmedActionKey(isConfirmed ? (standing.supplementAction?.key ?? null) : null),
    change,
    changeSettlement: (settlement: OperatingEntitySettlement) => change((latest) => withSettlement(latest, settlement)),
    submitSupplierApplication,
  };
}
