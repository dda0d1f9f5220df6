/*
 * Defines the data side of the short supplier form: its values, how they are read from a draft and
 * filled from what is on file, the checks before sending, the payload and the status banner. The
 * shared form hook takes the definition object, while the page calls the checks, the payload
 * builder and the banner itself. Reading a draft and filling from the file share one list of text
 * fields, so both treat the same names.
 */
import { type AgreementTicks, fillTicks, ticksOfDraft } from '#applications/frame/agreementItems.ts';
import { findingsWhere } from '#applications/frame/findingsWhere.ts';
import { statusBanner } from '#applications/frame/statusBanner.ts';
import { fillList, fillTexts } from '#applications/frame/storedValues.ts';
import { fillTerritory, type TerritoryValues, territoryOf } from '#applications/frame/territory.ts';
import type { ApplicationForm, OnFile } from '#applications/frame/useApplicationForm.ts';
import { APPLICATION_KINDS } from '#applications/record/applicationFlow.ts';
import { loadOwnApplications, type RoleApplication } from '#applications/record/roleApplication.ts';
import type { AgreementAcceptance } from '#core/agreements/agreementCodes.ts';
import { codeOf, recordOf, textListOf, textsOf } from '#core/serverValues.ts';
import { refreshUser } from '#core/session/refreshUser.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import { MERCHANT_PAYEE_ROLES } from '#core/suppliers/payeeAudience.ts';

/** The short form by which suppliers applied before entities and qualifications were asked for. */

export const EARLIER_SUPPLIER_SCOPES = [
  { code: 'TRAVEL_DOMESTIC', label: '旅行', detail: '境内旅行产品' },
  { code: 'HABITAT_STAY', label: '民宿', detail: '住宿与民宿产品' },
  { code: 'PERFORMANCE_LIVE', label: '演出', detail: '线下现场演出' },
  { code: 'GOODS_PHASE1', label: '物产', detail: '预包装食品与文创工艺品' },
];

/**
 * Names the plain text fields for `valuesOf` and `fill` alike. A text field added to the values
 * but not here would be neither read from a draft nor filled.
 */
const TEXTS = ['companyName', 'contactPhone'] as const;

export interface EarlierSupplierValues extends TerritoryValues, AgreementTicks {
  companyName: string;
  contactPhone: string;
  requestedBusinessScopes: string[];
  complianceDocs: string[];
}

/** The first in the server's order, not the latest. */
async function loadEarlierSupplierApplication(): Promise<OnFile> {
  // Not awaited: the refresh of the user runs beside the loading of applications and doesn't delay
  // it.
  void refreshUser();
  const applications = await loadOwnApplications();
  // Matches a whole group of roles, not just the supplier's, so an application once made as a host
  // is picked up too. Null when there is none.
  return { application: applications.find(({ targetRole }) => MERCHANT_PAYEE_ROLES.includes(targetRole)) ?? null };
}

/**
 * Completes the draft's values from the application, the user's supplier profile and the user's
 * own phone. It also works without an application, when the filed materials count as an empty
 * record.
 */
function fill(values: EarlierSupplierValues, { application }: OnFile, user: UserRecord): EarlierSupplierValues {
  const filed = application?.materials ?? {};
  // Applications of this kind may name no scopes, so lodging is taken as their scope. The kind
  // goes through `codeOf` first; the test files it in lower case and still gets `HABITAT_STAY`.
  const impliedScopes = codeOf(filed.applicationKind) === APPLICATION_KINDS.TAVRIN ? ['HABITAT_STAY'] : [];
  const scopes = fillList(textListOf(filed.requestedBusinessScopes), impliedScopes);
  // The spread of the present values has to stay first, since later keys replace earlier ones and
  // the filled fields would otherwise be lost.
  return {
    ...values,
    ...fillTexts(values, TEXTS, filed, recordOf(user.supplierProfile), { contactPhone: user.phone }),
    ...fillTerritory(values, filed, user),
    ...fillTicks(values, filed),
    requestedBusinessScopes: fillList(values.requestedBusinessScopes, scopes),
    complianceDocs: fillList(values.complianceDocs, textListOf(filed.complianceDocs)),
  };
}

export const EARLIER_SUPPLIER_FORM: ApplicationForm<EarlierSupplierValues> = {
  targetRole: 'SUPPLIER',
  draftType: 'supplier',
  purpose: '申请供应商',
  draftSaved: '供给方申请草稿已存入卷册。',
  draftFailure: '草稿暂未存稳，请稍后再试。',
  submitFailure: '供给申请暂未送达总部',
  // A stored draft may lack fields or hold other types, so its parts go through readers instead of
  // being taken as they are.
  valuesOf: (draft) => ({
    ...textsOf(draft, TEXTS),
    ...territoryOf(draft),
    ...ticksOfDraft(draft),
    requestedBusinessScopes: textListOf(draft.requestedBusinessScopes),
    complianceDocs: textListOf(draft.complianceDocs),
  }),
  loadOnFile: loadEarlierSupplierApplication,
  fill,
};

/**
 * The order is that of the form, and the page tells the first finding. Names and phone numbers are
 * trimmed for the check, so spaces alone count as missing.
 */
export const findingsOf = (values: EarlierSupplierValues) =>
  findingsWhere<EarlierSupplierValues>([
    [!values.companyName.trim(), 'companyName', '请填写主体名称'],
    [!values.contactPhone.trim(), 'contactPhone', '请填写联系电话'],
    [!values.territoryCode, 'territoryCode', '请先从地域目录中选择所在省、市'],
    [values.requestedBusinessScopes.length === 0, 'requestedBusinessScopes', '请至少选择一个经营类目'],
    [values.complianceDocs.length === 0, 'complianceDocs', '请至少上传 1 份合规证明'],
  ]);

/**
 * Expects values that `findingsOf` has passed, and acknowledgements already given. The one name
 * typed is sent both as display name and as company name, and texts are trimmed just as the checks
 * read them.
 */
export const payloadOf = (
  values: EarlierSupplierValues,
  businessCode: string,
  agreementReadAcks: AgreementAcceptance[],
) => ({
  applicationKind: APPLICATION_KINDS.SUPPLIER,
  entityType: 'ORGANIZATION',
  supplierType: 'GENERAL',
  displayName: values.companyName.trim(),
  companyName: values.companyName.trim(),
  businessCode: businessCode.trim(),
  contactPhone: values.contactPhone.trim(),
  territoryCode: values.territoryCode,
  provinceName: values.provinceName.trim(),
  cityName: values.cityName.trim(),
  requestedBusinessScopes: values.requestedBusinessScopes,
  complianceDocs: values.complianceDocs,
  agreementReadAcks,
});

/**
 * Holding the role and having compliance approved are separate: a holder whose status is anything
 * but exactly `APPROVED`, missing included, reads that the status is still being synchronised.
 */
export const supplierApplicationBanner = (
  isRoleHeld: boolean,
  application: RoleApplication | null,
  complianceStatus: unknown,
) =>
  statusBanner(isRoleHeld, application, {
    approved:
      complianceStatus === 'APPROVED'
        ? '供应商身份已开通，可继续处理合作和商品资料。'
        : '供应商身份已开通，正在等待合规状态同步。',
    pending: '申请已提交，请等待审核结果。',
    rejected: { tone: 'alert', title: '未通过', description: '请补充主体或合规证明后重新提交。' },
  });
