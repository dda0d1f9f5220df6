/*
 * Provides the two dialogs in which an operator gives a written reason for a decision on a role
 * card: granting the role by seed invitation, or switching its star. Each supplies a decision and
 * its wording to the shared `ReasonDialog`, which keeps the typed reason, sends it together with
 * the user and the card, and passes a failure message to the open dialog.
 */
import { address } from '#core/address.ts';
import { useTyped } from '#core/session/useTyped.ts';
import { type DecisionReply, onUser, postDecision, useDialogAction } from '#hq/admin/users/userDecision.ts';
import { type NamedUser, targetLine } from '#hq/admin/users/userLabels.ts';
import type { Action } from '#ui/console/actions.tsx';
import { NoticeDialog, type NoticeDialogProps } from '#ui/dialogs/NoticeDialog.tsx';
import type { RoleGrantOption } from './grantCards.ts';

/**
 * The reason is part of the subject because the dialog has already collected it; neither decision
 * defines an `ask` step.
 */
type CardDecision = Action<NamedUser & { card: RoleGrantOption; reason: string }, undefined, DecisionReply>;

/**
 * Done once the raw roles include the card's role. The two supplier cards share that role, so
 * `applicationKind` goes in the body to tell the server which one is meant.
 */
const grantRole: CardDecision = {
  ...onUser(({ user }, { card }) => user.rawRoles.includes(card.value)),
  send: ({ id, card: { value, applicationKind }, reason }) =>
    postDecision(address`/admin/users/${id}/roles/${value}/grant`, {
      reason,
      applicationKind,
      seedOnboardingConfirmed: true,
    }),
  success: '经营身份已授予',
  failure: '经营身份认定暂未完成，请稍后重试。',
};

/**
 * The card is a snapshot, so the wanted state is the opposite of its flag. For a card without a
 * star, `starred: true` is sent, and the test holds once the fresh detail lists the key, because
 * true then differs from the card's false.
 */
const setIdentityStar: CardDecision = {
  ...onUser(({ user }, { card }) => user.starredIdentities.includes(card.starIdentityKey) !== card.isIdentityStarred),
  send: ({ id, card: { starIdentityKey, isIdentityStarred }, reason }) =>
    postDecision(address`/admin/users/${id}/identity-stars/${starIdentityKey}`, {
      starred: !isIdentityStarred,
      reason,
    }),
  success: '身份星标已更新',
  failure: '身份星标更新暂未完成，请稍后重试。',
};

interface CardDialogProps {
  user: NamedUser;
  /** As it stood when the dialog was opened. */
  card: RoleGrantOption;
  onClose: () => void;
}

export function SeedGrantDialog(props: CardDialogProps) {
  return (
    <ReasonDialog
      {...props}
      decision={grantRole}
      message={[
        '请确认这是总部主动邀请的种子合作方，且该用户没有提交本人正式身份申请。正式申请必须回到审核队列按原始材料处理，不能在这里绕过。系统会保留“平台种子入驻”来源；具体经营、地域、协议和交易能力仍按各自门禁开放。',
        '',
        targetLine(props.user),
        `身份：${props.card.label}`,
      ].join('\n')}
      inputLabel="总部邀请依据与已核验事实（必填）"
      inputPlaceholder="写明谁发起邀请、资料来源、核验事实和证据位置"
      confirmLabel="确认以种子邀请开通"
    />
  );
}

/**
 * The wording follows the same snapshot flag as the request, so the text on the button and the
 * value sent agree even if the detail is reloaded meanwhile.
 */
export function IdentityStarDialog(props: CardDialogProps) {
  const { label, isIdentityStarred } = props.card;
  return (
    <ReasonDialog
      {...props}
      decision={setIdentityStar}
      message={`${isIdentityStarred ? '取消' : '设为'} S 级只用于平台区分优秀${label}，不会改变身份权限、经营能力或地域围栏。`}
      inputLabel={isIdentityStarred ? '取消 S 级原因（必填）' : 'S 级认定依据（必填）'}
      inputPlaceholder="填写评定依据、复核情况或调整原因"
      confirmLabel={isIdentityStarred ? '确认取消 S 级' : '确认设为 S 级'}
    />
  );
}

type Words = Pick<NoticeDialogProps, 'message' | 'inputLabel' | 'inputPlaceholder' | 'confirmLabel'>;

/**
 * Whitespace alone does not count as a reason: it keeps the confirm button disabled, and the text
 * is trimmed before it is sent.
 */
function ReasonDialog({
  user,
  card,
  onClose,
  decision,
  ...words
}: CardDialogProps & Words & { decision: CardDecision }) {
  // Ties the draft to the user, the card and the kind of decision. The confirm label differs
  // between granting, setting and removing a star, so a reason typed for one does not turn up in
  // another. Editing a label therefore also changes the key.
  const about = `${user.id} ${card.applicationKind} ${words.confirmLabel}`;
  const [reason, setReason, { isSending, send }] = useTyped('role decision', '', { about, outlastsReload: true });
  const write = useDialogAction(decision, onClose);
  return (
    <NoticeDialog
      {...words}
      open
      inputValue={reason}
      onInputChange={setReason}
      cancelLabel="取消"
      confirmDisabled={!reason.trim()}
      busy={isSending}
      failure={write.failure?.message}
      onConfirm={() => send(() => write.submit({ ...user, card, reason: reason.trim() }))}
      onCancel={onClose}
      onDiscard={() => setReason('')}
    />
  );
}
