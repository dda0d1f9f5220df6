/*
 * Works out where a supplier stands between applying and trading, and puts that into words.
 * supplierStandingOf combines the user's role, the latest application and the merchant profile
 * into one plain object. The banner, the heading, the button's label and the text after submission
 * are all chosen from that object, without looking at the records again. Their conditions overlap,
 * so the order of the checks decides which text wins.
 */
import type { ApplicationBanner } from '#applications/frame/ApplicationPage.tsx';
import type { MerchantProfile } from '#applications/merchant/merchantProfiles.ts';
import type { RoleApplication } from '#applications/record/roleApplication.ts';
import { userRoleCodes } from '#core/session/roles.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import { SUPPLIER_INTAKE_SCHEMA_VERSION } from '#core/suppliers/businessScopes.ts';
import { MERCHANT_PAYEE_ROLES } from '#core/suppliers/payeeAudience.ts';
import { agentAuthorizationStatus } from './qualifications/qualificationEntry.ts';

/** Hosts of stays count too. */
export const isExistingSupplier = (user: UserRecord | null) =>
  userRoleCodes(user).some((role) => MERCHANT_PAYEE_ROLES.includes(role));

/** The payment provider's return of a merchant's data. */
export const supplementActionOf = (profile: MerchantProfile | null) =>
  profile?.requiredActions.find(({ kind }) => kind === 'SUPPLEMENT');

function merchantNewsOf(profile: MerchantProfile | null): string {
  // The defaults also cover a missing profile, which then reads as a merchant whose registration
  // is still to begin.
  const { applicationStatus = '', providerApplicationStatus = '', statusLabel = '', failureReason } = profile ?? {};
  // Comes first because a suspension needs its reason told, which the general sentence below
  // leaves out.
  if (applicationStatus === 'SUSPENDED') return `易宝商户已暂停：${failureReason || '请联系平台客服。'}`;
  const codes = [applicationStatus, providerApplicationStatus];
  // A status without words is one from before the provider had the data.
  const isBegun = codes.some(Boolean) && !codes.includes(statusLabel);
  // With ACTIVE and a label in words, the label is told. With READY_TO_SUBMIT and a label that
  // merely repeats that code, the next step is told instead.
  return isBegun ? `易宝入网：${statusLabel}。` : '下一步由Quenlo发起易宝入网。';
}

export type SupplierStanding = ReturnType<typeof supplierStandingOf>;

/** Where somebody stands on the way to trading. */
export function supplierStandingOf(
  isExisting: boolean,
  application: RoleApplication | null,
  merchantProfile: MerchantProfile | null,
) {
  // Without an application the materials are empty, the version becomes NaN and the schema isn't
  // current. An existing supplier with no application therefore lands in a supplement round.
  const { status = '', adminNotes = '', materials = {} } = application ?? ({} as Partial<RoleApplication>);
  // Number() lets a version stored as '4' count like 4.
  const isCurrentSchema = Number(materials.onboardingQualificationSchemaVersion) === SUPPLIER_INTAKE_SCHEMA_VERSION;
  const supplementAction = supplementActionOf(merchantProfile);
  const authorization = agentAuthorizationStatus(materials);
  // The exemption lifts what is owed, but leaves hasAuthorizationDocuments as it is.
  const isAuthorizationPending = authorization.pending && !merchantProfile?.temporaryTestSupplierAuthorizationExempt;
  const isOwing = supplementAction !== undefined || isAuthorizationPending;
  // An answer that headquarters has approved may still wait for its way to the provider.
  const isAnswered = supplementAction?.pendingPlatformReview === true && !isAuthorizationPending;
  // A lock needs the current schema, so a pending application of an older one can still be
  // completed. An approved supplier with a returned supplement is unlocked: isOwing is true and
  // isAnswered false. Once the answer awaits the platform, isAnswered locks the form again, unless
  // the agent's proof is also owed. isSupplementRound may be true at the same time.
  return {
    isExisting,
    status,
    adminNotes,
    isCurrentSchema,
    supplementAction,
    isAuthorizationPending,
    merchantNews: merchantNewsOf(merchantProfile),
    hasAuthorizationDocuments: authorization.required && authorization.authorizationDocumentCount > 0,
    isSupplementRound: isExisting && (!isCurrentSchema || isOwing),
    isLocked: isCurrentSchema && (status === 'PENDING' || (status === 'APPROVED' && (!isOwing || isAnswered))),
  };
}

/**
 * `as const` keeps tone and icon as literals; widened to string they would no longer fit a
 * banner's fixed choices.
 */
const waiting = (title: string, description: string) =>
  ({ tone: 'notice', icon: 'waiting', title, description }) as const;
const owing = (title: string, description: string) => ({ tone: 'alert', icon: 'warning', title, description }) as const;

/**
 * The first match wins, from the provider's return down to the plain status of the application.
 * Moving a general case up would hide the more specific ones below it.
 */
export function supplierStatusBanner(standing: SupplierStanding): ApplicationBanner | null {
  const { isExisting, isCurrentSchema, status, supplementAction } = standing;
  const hasCurrentFile = isExisting && isCurrentSchema;
  // Stands before the status checks, as the answer may still be waiting when the application is
  // already approved.
  if (supplementAction?.pendingPlatformReview) {
    return waiting(
      '易宝补件已提交，正在等待平台审核',
      '本轮易宝原始退回原因和本次提交均已保留；页面已锁定，不需要再次填写或重复提交。',
    );
  }
  if (supplementAction) {
    // Headquarters may have sent the last answer back.
    const notes = status === 'REJECTED' && standing.adminNotes && `平台本次退回原因：${standing.adminNotes}`;
    return owing(
      '易宝已退回补件，请在这一页一次处理',
      `平台保留易宝原始审核原因，并自动复用已经通过的主体、证照和协议信息；请只补真实缺项，不重新入驻。${notes || ''}`,
    );
  }
  // Asked before PENDING: while the proof is owed, waiting alone would not get the supplier any
  // further.
  if (hasCurrentFile && standing.isAuthorizationPending) {
    return owing(
      '真实交易还差经办授权证明',
      '供应商身份和易宝入网状态继续保留。请补交您代表该经营主体办理平台交易的有效授权证明；平台审核通过后，才开放真实下单、结算和分账。',
    );
  }
  // The narrower of two pending cases; after the next one it would never be reached.
  if (hasCurrentFile && status === 'PENDING' && standing.hasAuthorizationDocuments) {
    return waiting(
      '经办授权证明正在等待平台审核',
      '只审核本次补交的经办授权证明；原有供应商身份、已通过资质和易宝入网状态均保持不变。审核通过后解除真实交易门禁。',
    );
  }
  if (hasCurrentFile && status === 'PENDING') {
    return waiting(
      '供应商补件已送达平台',
      '原有供应商身份和已通过资料保持不变；平台只审核本次新增的主体、类目与结算资料，审核通过后再由平台发起易宝入网。',
    );
  }
  // Whatever the status, an outdated file of an existing supplier ends here.
  if (isExisting && !isCurrentSchema) {
    return {
      tone: 'notice',
      icon: 'warning',
      title: '请补齐现有供应商入驻档案',
      description: '只补当前档案缺少的主体、联系人和核心证照；已有有效材料会自动复用，不重新申请供应商身份。',
    };
  }
  // Existing suppliers with a pending application have been answered above, so this speaks to
  // first-time applicants.
  if (status === 'PENDING') {
    return waiting(
      '供应商准入工单审核中',
      '平台正在同一工单内审核主体、经办关系、协议和经营类目资质；全部通过后才开通供应商身份。',
    );
  }
  if (status === 'REJECTED') {
    return owing('需要重新提交', standing.adminNotes || '请按平台说明修正主体信息或对应证照位置。');
  }
  // Somebody who is neither a supplier with a current file nor approved has nothing to be told
  // yet, as before a first application.
  if (!hasCurrentFile && status !== 'APPROVED') return null;
  return {
    tone: 'success',
    icon: 'check',
    title: '平台供应商准入已通过',
    description: `主体、经办关系、入驻协议和经营类目资质均已完成平台审核；${standing.merchantNews}`,
  };
}

export function supplierHeading(standing: SupplierStanding): string {
  // Pending goes first, because such a standing may be a supplement round as well and would then
  // be asked for gaps already handed in.
  if (standing.isExisting && standing.isCurrentSchema && standing.status === 'PENDING')
    return '补件已提交，等待平台审核';
  if (standing.isAuthorizationPending) return '补齐经办授权，开启真实交易';
  return standing.isSupplementRound ? '只补缺项，不重做入驻' : '一次填完，一次提交';
}

export function submitLabelOf({ isSupplementRound, status }: SupplierStanding): string {
  // Goes before the status, so a rejected supplement isn't labelled as a new application.
  if (isSupplementRound) return '提交协议更新与真实缺项';
  return status === 'REJECTED' ? '重新提交申请' : '提交完整入驻表';
}

/** By the standing before the submission. */
export function submittedTextOf({ isAuthorizationPending, isSupplementRound }: SupplierStanding): string {
  // For an existing supplier a missing proof also makes a supplement round, so the general text
  // would win if it were asked first.
  if (isAuthorizationPending) {
    return '经办授权证明已提交平台审核。原有供应商身份、资质和易宝入网状态保持不变；平台审核通过后解除真实交易与分账门禁。';
  }
  return isSupplementRound
    ? '补充资料已一次性提交，已有供应商身份、历史材料和真实签署证据保持不变。平台预审通过并向易宝提交后，如资料完整且无需再次补充，易宝通常会在 2–3 个工作日内完成审核；实际时长以易宝反馈为准。审核期间请勿重复提交，下一步会通过供应商中台和站内消息提示。'
    : '入驻资料已提交给Quenlo。Quenlo预审通过并向易宝提交后，如资料完整且无需补充，易宝通常会在 2–3 个工作日内完成审核；实际时长以易宝反馈为准。审核期间请勿重复提交，下一步会通过供应商中台和站内消息提示。';
}
