/*
 * Holds the states, checks and requests behind the artist onboarding dialog. The two open
 * functions turn a user's detail into a dialog state or throw the message that keeps the dialog
 * shut. isReady then decides whether the state may be sent, and three actions send it. An
 * invitation runs from the simulation through withSimulation to the approval, which addresses the
 * application by its id; one that already waits starts at the approval. The states share one set
 * of text fields, drawn from a single list of names.
 */
import { fillTexts } from '#applications/frame/storedValues.ts';
import { type RoleApplication, readRoleApplication } from '#applications/record/roleApplication.ts';
import { address } from '#core/address.ts';
import { codeOf, recordOf, type ServerRecord, textsOf } from '#core/serverValues.ts';
import { WordedError } from '#core/WordedError.ts';
import type { PlatformTerritory } from '#hq/admin/cluster/territories.ts';
import { type AdminUserDetail, fetchUserDetail, isSeeded } from '#hq/admin/users/governedUser.ts';
import { PLACE_TEXTS, provinceCodeOf } from '#hq/admin/users/place.ts';
import { expectProfile } from '#hq/admin/users/useProfileForm.tsx';
import { type DecisionReply, postDecision } from '#hq/admin/users/userDecision.ts';
import { type NamedUser, userName } from '#hq/admin/users/userLabels.ts';
import { isKnownEthnicGroup } from '#records/person/ethnicLabels.ts';
import { action } from '#ui/console/actions.tsx';
import { ifSeen } from '#ui/console/findOut.ts';

export const ARTIST_ACTIVATION_PHRASE = '确认开通Quenlo身份';

/**
 * Drives both the ArtistTexts type and the filling from server records, so a name added here
 * reaches both. payloadOf names its fields by hand and needs its own line for a new text.
 */
const TEXTS = [
  ...PLACE_TEXTS,
  'ethnicityLabel',
  'ethnicCommunityLabel',
  'agency',
  'experience',
  'portfolio',
  'reason',
] as const;

export type ArtistTexts = Record<(typeof TEXTS)[number], string>;

export interface ArtistOnboardingDialogState extends ArtistTexts {
  targetUser: NamedUser;
  step: 'SIMULATE' | 'APPROVE' | 'EDIT';
  application: RoleApplication | null;
}

/** Each from the first source that has it. */
const textsFrom = (...sources: ServerRecord[]): ArtistTexts => fillTexts(textsOf({}, TEXTS), TEXTS, ...sources);

/** An invitation that waits, ready to be checked and approved. */
export const artistApprovalOf = (
  user: NamedUser & Partial<ArtistTexts>,
  application: RoleApplication,
): ArtistOnboardingDialogState => ({
  targetUser: user,
  step: 'APPROVE',
  application,
  ...textsFrom(application.materials, user),
});

/**
 * Keeps the order of recentApplications. Callers that take the first match therefore depend on the
 * order in which the detail lists them.
 */
const performerApplications = ({ recentApplications }: AdminUserDetail, status: string) =>
  recentApplications.filter(
    (application) => application.targetRole === 'ARTIST_BASIC' && application.status === status,
  );

/** Throws what keeps the dialog closed. */
export function openArtistOnboarding(
  detail: AdminUserDetail,
  territories: readonly PlatformTerritory[],
): ArtistOnboardingDialogState {
  const { user } = detail;
  if (!user.isVerified) throw new WordedError('该用户尚未完成实名认证，暂不能办理Quenlo身份上线。');
  const [pending] = performerApplications(detail, 'PENDING');
  // An application of the user's own blocks the dialog, while a seeded one passes and is opened
  // for approval further down.
  if (pending && !isSeeded(pending)) {
    throw new WordedError('该用户已有本人提交的Quenlo身份申请，请前往“审核队列”审核原申请，不要重复创建种子入驻记录。');
  }
  // A territory without a status counts as active, and an empty list fails the check. It stands
  // before the return for a waiting application, so that one too opens only while some territory
  // is active.
  if (!territories.some(({ status }) => codeOf(status || 'ACTIVE') === 'ACTIVE')) {
    throw new WordedError('当前没有可用地域，请先检查地域库。');
  }
  if (pending) return artistApprovalOf(user, pending);
  return { targetUser: user, step: 'SIMULATE', application: null, ...textsFrom(user) };
}

/**
 * Also used by updateArtistProfile to rebuild the texts for its comparison, so a change to how
 * they are filled affects that check as well as the opening dialog.
 */
export function openArtistProfileEdit(detail: AdminUserDetail): ArtistOnboardingDialogState {
  const { user } = detail;
  if (!user.rawRoles.includes('ARTIST_BASIC')) throw new WordedError('该用户尚未开通Quenlo身份，不能编辑Quenlo档案。');
  const approved = performerApplications(detail, 'APPROVED');
  // A later application about the role, such as the binding of a payee, holds nothing of the archive.
  const application = approved.find(isSeeded) ?? approved.find(({ materials }) => !materials.workflowType) ?? null;
  const { ethnicityLabel, ethnicCommunityLabel, portfolio } = user.artistProfile;
  // The order of the sources decides. An ethnicity label missing on the user is taken from the
  // artist profile, and from the application only if both lack it. The place names come from the
  // geofence fields, which are renamed to match the text names.
  const texts = textsFrom(
    { ...user, provinceName: user.geoFenceProvinceName, cityName: user.geoFenceCityName },
    { ethnicityLabel, ethnicCommunityLabel, portfolio },
    application?.materials ?? {},
  );
  const provinceCode = provinceCodeOf(texts.territoryCode);
  // The province code is derived from the territory code and overrides whatever was filled in. The
  // reason is emptied because the materials may carry the one given for the application, and an
  // edit needs its own.
  return { targetUser: user, step: 'EDIT', application, ...texts, provinceCode, reason: '' };
}

/** What the server has made of the typed values stands before them. */
export const withSimulation = (state: ArtistOnboardingDialogState, application: RoleApplication) => ({
  ...artistApprovalOf(state.targetUser, application),
  ...textsFrom(application.materials, { ...state }),
});

interface Confirmed {
  /** The phrase, typed for the last step alone. */
  confirmation: string;
}

/**
 * A reason of blanks alone stops each of the steps. The phrase must match exactly and is not
 * trimmed, so one trailing space keeps the approval disabled. The other two steps need a territory
 * and a known ethnic group instead.
 */
export function isReady(state: ArtistOnboardingDialogState & Partial<Confirmed>) {
  const { step, confirmation, territoryCode, ethnicityLabel, reason } = state;
  if (!reason.trim()) return false;
  if (step === 'APPROVE') return confirmation === ARTIST_ACTIVATION_PHRASE;
  return territoryCode !== '' && isKnownEthnicGroup(ethnicityLabel);
}

/**
 * Shared by the simulation and the update. Optional texts that are blank go out as null, so an
 * agency of two spaces is sent as null and not as an empty string. Of the place, only the
 * territory code is sent.
 */
const payloadOf = (texts: ArtistTexts) => ({
  territoryCode: texts.territoryCode,
  ethnicityLabel: texts.ethnicityLabel.trim(),
  ethnicCommunityLabel: texts.ethnicCommunityLabel.trim() || null,
  agency: texts.agency.trim() || null,
  experience: texts.experience.trim() || null,
  portfolio: texts.portfolio.trim() || null,
  reason: texts.reason.trim(),
});

/** `id` names the record that is locked meanwhile. */
type Submission = ArtistOnboardingDialogState & Confirmed & { id: string; seen: ArtistTexts };

/**
 * Drops the three keys that are not texts and passes on the rest. Another such key in the dialog
 * state must be dropped here too, or it ends up among the form's texts.
 */
export const textsIn = ({ targetUser: _, step: __, application: ___, ...texts }: ArtistOnboardingDialogState) => texts;

const subject = ({ targetUser }: Submission) => userName(targetUser);

const fetchPerformer = (signal: AbortSignal, { targetUser }: Submission) => fetchUserDetail(targetUser.id, signal);

export const simulateArtistOnboarding = action({
  async send(state: Submission) {
    const path = address`/admin/users/${state.targetUser.id}/artist-onboarding/simulate`;
    const reply = await postDecision(path, payloadOf(state));
    const application = readRoleApplication(recordOf(recordOf(reply.data).application));
    // The approval puts this id in its path, so an answer without one cannot lead on to the next
    // step.
    if (!application.id) throw new TypeError('Unreadable answer: the application is missing.');
    return { application, leavesList: true };
  },
  subject,
  // Reads the user again and compares the first pending application with the one in the state.
  // With none in the state, a pending one counts as new, since its id differs from undefined. The
  // same id with the same updatedAt means nothing was filed and gives undefined, whereas a changed
  // updatedAt counts as a new filing.
  async findOut(state) {
    const [pending] = performerApplications(await fetchPerformer(new AbortController().signal, state), 'PENDING');
    const isNew = pending?.id !== state.application?.id || pending?.updatedAt !== state.application?.updatedAt;
    return pending && isNew ? { application: pending, leavesList: true } : undefined;
  },
  failure: 'Quenlo身份种子入驻记录暂未完成，请稍后重试。',
});

/**
 * Sends only the phrase and the reason, as the profile values are already in the application. The
 * role among the user's raw roles is the sign that the approval went through.
 */
export const approveArtistOnboarding = action<Submission, undefined, DecisionReply>({
  send: ({ application, confirmation, reason }: Submission) =>
    postDecision(address`/admin/artist-onboarding/${application?.id ?? ''}/approve`, {
      confirmation,
      reason: reason.trim(),
    }),
  subject,
  findOut: ifSeen(fetchPerformer, ({ user }) => user.rawRoles.includes('ARTIST_BASIC')),
  success: '申请、档案、地域和Quenlo身份权限已完成闭环',
  failure: 'Quenlo身份权限开通暂未完成，请稍后重试。',
});

export const updateArtistProfile = action({
  // Rebuilds the texts in the same way as when the dialog was opened, so that they can be held
  // against the seen ones like for like.
  expects: ({ seen, targetUser }) =>
    expectProfile(seen, targetUser, (detail) => textsIn(openArtistProfileEdit(detail))),
  send: (state: Submission) =>
    postDecision(address`/admin/users/${state.targetUser.id}/artist-profile/update`, payloadOf(state)),
  subject,
  success: 'Quenlo档案已更新',
  failure: 'Quenlo档案更新暂未完成，请稍后重试。',
});
