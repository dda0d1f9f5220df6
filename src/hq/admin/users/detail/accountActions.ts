/*
 * Defines the decisions an operator can take about one user's account, roles and videos. Each
 * action spreads `onUser` with a test on the user's detail that holds once the decision has taken
 * effect, asks for a reason or a confirmation where one is needed, and sends the request.
 * `RoleGrantPanel` and the dialogs elsewhere follow the same pattern, with the subject carrying
 * the user's id and whatever else the request needs.
 */
import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { refusal } from '#core/api/types.ts';
import { firstText } from '#core/serverValues.ts';
import { joinParagraphs } from '#core/texts.ts';
import { promptReason, roleLabel } from '#hq/admin/formats.ts';
import type { AdminUserDetail, AdminUserVideo } from '#hq/admin/users/governedUser.ts';
import { type DecisionReply, onUser, postDecision, unlessFailed } from '#hq/admin/users/userDecision.ts';
import { type NamedUser, professionalRolesOf, userName } from '#hq/admin/users/userLabels.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { action } from '#ui/console/actions.tsx';

/** `id` is the user's in all of these, so that one decision locks all others about them. */

const nameLine = (user: NamedUser) => `「${userName(user)}」`;

/**
 * The user's name comes before the title, so the prompt shows whom the decision concerns; `detail`
 * goes to `promptReason` separately.
 */
const askReason = (user: NamedUser, title: string, detail: string) =>
  promptReason(joinParagraphs([nameLine(user), title]), detail);

type HeldRole = NamedUser & { role: string };

/**
 * Judged for the one role in the subject, not for the user as a whole. `terminateRole` uses it as
 * it stands and `restoreRole` negates it, so for the same role and detail exactly one of the two
 * tests holds.
 */
const isEnded = ({ user }: AdminUserDetail, { role }: HeldRole) => user.terminatedRoles.includes(role);

export const banUser = action({
  ...onUser(({ user }) => user.accountStatus === 'BANNED'),
  ask: (user) =>
    askReason(user, '确认封号', '封号后该账号将无法登录、发内容、评论、私信、下单，且公开主页和内容将被隐藏。'),
  send: ({ id }, reason) => postDecision(address`/admin/users/${id}/ban`, { reason }),
  failure: '封号暂未完成，请稍后重试。',
});

/**
 * The test is the exact opposite of the one in `banUser`: a status other than `BANNED` counts as
 * unbanned, not just the normal one.
 */
export const unbanUser = action({
  ...onUser(({ user }) => user.accountStatus !== 'BANNED'),
  ask: (user) => askReason(user, '确认解封', '解封后该账号将恢复登录和基础使用能力。'),
  send: ({ id }, reason) => postDecision(address`/admin/users/${id}/unban`, { reason }),
  failure: '解封暂未完成，请稍后重试。',
});

const terminationNotice = (role: string) =>
  role === 'PRINCIPAL'
    ? '解除主理人合作会同步冻结其名下村落，并切断未来新分润资格。'
    : '解除合作后，该身份标签和对应能力会立即失效。';

export const terminateRole = action({
  ...onUser(isEnded),
  ask: (on: HeldRole) => askReason(on, `解除合作 · ${roleLabel(on.role)}`, terminationNotice(on.role)),
  send: ({ id, role }, reason) => postDecision(address`/admin/users/${id}/roles/${role}/terminate`, { reason }),
  failure: '解除合作暂未完成，请稍后重试。',
});

const restorationNotice = (role: string) =>
  role === 'PRINCIPAL'
    ? '恢复主理人合作不会自动解冻村落，村落仍需后续单独恢复营业。'
    : '恢复合作会重新启用该身份的标签和能力。';

export const restoreRole = action({
  ...onUser((detail, on: HeldRole) => !isEnded(detail, on)),
  ask: (on: HeldRole) => askReason(on, `恢复合作 · ${roleLabel(on.role)}`, restorationNotice(on.role)),
  send: ({ id, role }, reason) => postDecision(address`/admin/users/${id}/roles/${role}/restore`, { reason }),
  failure: '恢复合作暂未完成，请稍后重试。',
});

/**
 * All professional roles must be terminated for the test to hold. With two such roles and one
 * terminated it is false; with no professional roles `every` is true on the empty list.
 */
export const terminateAllProRoles = action({
  ...onUser(({ user }) => professionalRolesOf(user).every((role) => user.terminatedRoles.includes(role))),
  ask: (user) =>
    askReason(
      user,
      '全部解除合作身份',
      '严重违规时使用。系统会一次性终止全部非旅人合作身份；若含主理人身份，将同步冻结其名下村落。',
    ),
  send: ({ id }, reason) => postDecision(address`/admin/users/${id}/terminate-all-pro-roles`, { reason }),
  failure: '解除合作暂未完成，请稍后重试。',
});

const DELETION_QUESTION =
  '系统将重新核验专业身份、订单、售后和履约事项。只有全部清零后才会不可逆地完成注销。\n\n请输入“完成注销”继续：';

export const finalizeAccountDeletion = action({
  ...onUser(({ user }) => user.accountStatus === 'DELETED'),
  // The phrase must match exactly apart from surrounding spaces. Other input, or a prompt that
  // gives back nothing, yields null instead of true.
  ask: (user) =>
    browserFeedback.prompt(joinParagraphs([nameLine(user), DELETION_QUESTION]), '')?.trim() === '完成注销'
      ? true
      : null,
  // No body is sent, because `ask` collects a confirmation here and not a reason.
  send: ({ id }) => postDecision(address`/admin/users/${id}/account-deletion/finalize`),
  success: '账号注销已完成',
  tellsAtOnce: true,
  failure: '账号仍有专业身份或未完事项，暂不能完成注销',
});

async function deleteVideo(id: string) {
  const reply = await apiClient.delete(address`/videos/${id}`);
  // An answer can arrive and still report failure, so `success` is checked and turned into a
  // throw. `error` is offered before `message` as the text to show, with the fixed wording passed
  // along as well.
  if (!reply.success) throw refusal({ ...reply, message: firstText(reply.error, reply.message) }, '视频删除失败');
  return reply;
}

type PostedVideo = NamedUser & { video: AdminUserVideo };

/**
 * The test holds once no video in the detail has this id, which includes an empty list. The lock
 * still goes by the user's id, not by the video's.
 */
export const deleteUserVideo = action<PostedVideo, undefined, DecisionReply>({
  ...onUser(({ videos }, { video }: PostedVideo) => videos.every(({ id }) => id !== video.id)),
  subject: ({ video }) => video.title,
  // `leavesList` is written after the spread, so it is true whatever the reply itself contains.
  send: async ({ video }) => ({
    ...(await unlessFailed(deleteVideo(video.id))),
    leavesList: true,
  }),
  success: '视频已删除',
  failure: '视频删除失败，请稍后再试。',
});
