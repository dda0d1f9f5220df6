/*
 * Works out which role cards to show for a user and what each one says and does. `grantCardsOf`
 * picks the options, `standingOf` decides how the user stands towards each, and `cardOf` merges
 * the two and adds where the role came from and when. The resulting `leadsTo` and `canGrant` steer
 * the buttons in `RoleGrantPanel`, and the dialogs send the option's own keys back to the server.
 */
import { applicationChannelLabel } from '#applications/record/applicationFlow.ts';
import type { RoleApplication } from '#applications/record/roleApplication.ts';
import { codeOf } from '#core/serverValues.ts';
import { type AdminUserDetail, isSeeded } from '#hq/admin/users/governedUser.ts';

const ROLE_GRANT_OPTIONS = [
  {
    value: 'ARTIST_BASIC',
    applicationKind: 'ARTIST',
    label: 'Quenlo',
    note: '建立可审计申请，核对地域与民族后，再一次性开通内容和作品合作身份。',
    starIdentityKey: 'ARTIST_BASIC',
  },
  {
    value: 'PRINCIPAL',
    applicationKind: 'PRINCIPAL_CONTENT',
    label: '主理人',
    note: '只开通内容协作身份，不建旅行蜂巢，不生成旅行协议。',
    starIdentityKey: 'PRINCIPAL',
  },
  {
    value: 'SUPPLIER',
    applicationKind: 'TAVRIN',
    label: '历史Tavrin档案',
    note: '只维护既有民宿供应商历史档案，停止新增；新的经营主体统一走正式供应商申请。',
    starIdentityKey: 'TAVRIN',
  },
  {
    value: 'SUPPLIER',
    applicationKind: 'SUPPLIER',
    label: '供应商',
    note: '总部种子邀请专用；本人正式申请必须在审核队列完成全套准入审核。',
    starIdentityKey: '',
  },
];

/**
 * `value` is the role and is shared by the two supplier options, so `applicationKind` is what
 * identifies an option; the panel uses it as the list key.
 */
type Option = (typeof ROLE_GRANT_OPTIONS)[number];

/** How an identity stands, and what its one main button does. */
interface Standing {
  statusLabel: string;
  statusTone: string;
  actionLabel: string;
  disabledHint: string;
  /**
   * Left out where the button has nothing to open. `cardOf` then makes `canGrant` false, and the
   * action label serves only as an explanation.
   */
  leadsTo?: 'artistProfile' | 'operatingProfile' | 'reviewQueue' | 'artistOnboarding' | 'seedGrant';
}

const HELD = { statusLabel: '已开通', statusTone: 'green' };
const INVITABLE = { statusLabel: '可发起种子邀请', statusTone: 'blue' };

/**
 * `satisfies` checks each entry against `Standing` but keeps the exact keys, so a misspelt
 * standing fails to compile. Annotating the table as a `Record` would accept any key.
 */
const STANDINGS = {
  terminated: {
    statusLabel: '已解除',
    statusTone: 'gold',
    actionLabel: '请使用恢复合作',
    disabledHint: '该身份已解除，如需重新启用请使用下方恢复合作动作。',
  },
  performer: {
    ...HELD,
    actionLabel: '编辑Quenlo档案',
    disabledHint: '可更新省市、民族、族群称谓及档案依据；不会改变现有Quenlo身份权限。',
    leadsTo: 'artistProfile',
  },
  operating: {
    ...HELD,
    actionLabel: '编辑档案',
    disabledHint: '可更新原申请资料与所在地；不重复赋权，不自动改变经营能力或已批准地域围栏。',
    leadsTo: 'operatingProfile',
  },
  applied: {
    statusLabel: '本人申请待审',
    statusTone: 'gold',
    actionLabel: '前往审核队列',
    disabledHint: '本人已提交正式申请。请在审核队列核对原始材料，不能从用户治理绕过准入工单直接开通。',
    leadsTo: 'reviewQueue',
  },
  rejected: {
    statusLabel: '本人申请已驳回',
    statusTone: 'red',
    actionLabel: '本人补正后重新提交',
    disabledHint: '本次本人申请已驳回并保留记录；请申请人按原因补正后重新提交，用户治理不能直接改成通过。',
  },
  decided: {
    statusLabel: '本人申请已处理',
    statusTone: 'gold',
    actionLabel: '申请已处理，检查状态',
    disabledHint: '本人申请已经处理，但身份状态尚未一致；请先核对申请和角色同步记录。',
  },
  invitablePerformer: {
    ...INVITABLE,
    actionLabel: '创建种子入驻并开通',
    disabledHint: '先以平台种子入驻记录地域、民族和依据，再经二次确认完成档案与Quenlo身份权限。',
    leadsTo: 'artistOnboarding',
  },
  invitable: {
    ...INVITABLE,
    actionLabel: '以种子邀请方式开通',
    disabledHint: '仅适用于总部主动邀请、尚未提交本人正式申请的种子合作方；必须填写邀请与核验依据。',
    leadsTo: 'seedGrant',
  },
  unverified: {
    statusLabel: '待实名',
    statusTone: 'red',
    actionLabel: '未实名不可开通',
    disabledHint: '该用户尚未完成实名认证，平台暂不能授予经营身份。',
  },
} satisfies Record<string, Standing>;

/**
 * The order of the tests decides. A held role comes first, then the user's own application, then
 * verification, and an invitation only when none of these applies. Termination is checked only
 * among held roles, so a role listed as terminated but absent from `rawRoles` is treated as not
 * held.
 */
function standingOf({ user, recentApplications }: AdminUserDetail, option: Option): Standing {
  const isPerformer = option.value === 'ARTIST_BASIC';
  if (user.rawRoles.includes(option.value)) {
    if (user.terminatedRoles.includes(option.value)) return STANDINGS.terminated;
    if (isPerformer) return STANDINGS.performer;
    // The trailing word is removed before it is added again, so '历史Tavrin档案' gives '编辑历史Tavrin档案'
    // without doubling it, and '主理人' gives '编辑主理人档案'.
    return { ...STANDINGS.operating, actionLabel: `编辑${option.label.replace(/档案$/, '')}档案` };
  }

  const applications = applicationsOf(recentApplications, option, 'SUPPLIER');
  // Only the first application that headquarters did not file counts, so the order in which the
  // server sends them matters when there are several.
  const formal = applications.find((application) => !isSeeded(application));
  if (formal?.status === 'PENDING' || formal?.status === 'PENDING_FORMAL_SIGNATURES') return STANDINGS.applied;
  // Whatever is neither pending nor rejected lands in `decided`. That includes an approved
  // application whose role is still missing from `rawRoles`.
  if (formal) return formal.status === 'REJECTED' ? STANDINGS.rejected : STANDINGS.decided;

  if (!user.isVerified) return STANDINGS.unverified;
  if (!isPerformer) return STANDINGS.invitable;
  // No formal application is left at this point, so a pending one was seeded by headquarters. It
  // changes just the button's text; the button still leads to the onboarding dialog.
  const isBegun = applications.some(({ status }) => status === 'PENDING');
  return { ...STANDINGS.invitablePerformer, ...(isBegun && { actionLabel: '继续核对开通' }) };
}

/** Two options share the supplier's role; an application that names no kind counts as `unnamedKind`. */
const applicationsOf = (applications: RoleApplication[], { value, applicationKind }: Option, unnamedKind: string) =>
  applications.filter(
    ({ targetRole, materials }) =>
      targetRole === value &&
      (value !== 'SUPPLIER' || (codeOf(materials.applicationKind) || unnamedKind) === applicationKind),
  );

/**
 * The option is spread first and the standing over it, then the computed fields. The date falls
 * through empty values: the governance record's `actedAt`, then the approved application's
 * `updatedAt`, then its `createdAt`. `canGrant` needs both verification and a destination, so an
 * unverified user with a pending application gets a disabled button too.
 */
function cardOf(detail: AdminUserDetail, option: Option) {
  const { user, recentApplications, roleGovernances } = detail;
  const standing = standingOf(detail, option);
  const hasRawRole = user.rawRoles.includes(option.value);
  // An application that names no kind is counted here for the option at hand, whereas `standingOf`
  // counts it as `SUPPLIER`. An approved one without a kind thus also supplies the source on the
  // archive card.
  const approved = applicationsOf(recentApplications, option, option.applicationKind).find(
    ({ status }) => status === 'APPROVED',
  );
  const source = approved?.materials.submissionSource;
  const governance = roleGovernances.find(({ role }) => role === option.value);
  return {
    ...option,
    ...standing,
    hasRawRole,
    canGrant: user.isVerified && standing.leadsTo !== undefined,
    canManageIdentityStar: option.starIdentityKey !== '' && hasRawRole && !user.terminatedRoles.includes(option.value),
    isIdentityStarred: user.starredIdentities.includes(option.starIdentityKey),
    grantSourceLabel: source ? applicationChannelLabel(source) : '历史授权（未记录来源）',
    grantedAt: governance?.actedAt || approved?.updatedAt || approved?.createdAt || '',
    grantOperatorLabel: governance?.operatorLabel ?? '',
  };
}

export type RoleGrantOption = ReturnType<typeof cardOf>;

/** Always three: a companion's archive stands in the place of the supplier. */
export function grantCardsOf(detail: AdminUserDetail): RoleGrantOption[] {
  // The kind is trusted only when the supplier role is held. With that role and the kind `TAVRIN`,
  // the cards are ARTIST, PRINCIPAL_CONTENT and TAVRIN; without the role, the last one is SUPPLIER
  // whatever the kind says.
  const { rawRoles, supplierKind } = detail.user;
  const shownKind = rawRoles.includes('SUPPLIER') ? supplierKind : 'SUPPLIER';
  return ROLE_GRANT_OPTIONS.filter(
    ({ value, applicationKind }) => value !== 'SUPPLIER' || applicationKind === shownKind,
  ).map((option) => cardOf(detail, option));
}
