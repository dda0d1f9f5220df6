/*
 * Tells a user whose entity and roles have been submitted what is being reviewed, what is still
 * open and where to go on. The payout profile gives the opening sentence and the requirement gives
 * the rest: a paragraph for each pending action, a link for businesses that still need
 * verification, and a closing line on roles not yet handled.
 */
import { ChevronRight, Clock } from 'lucide-react';
import { Link } from 'react-router';
import type { YeepayRecipientRequirement } from '#applications/entity/recipientRequirement.ts';
import { ROLE_APPLICATION_CARDS } from '#applications/hub/roleCards.ts';
import {
  isPayoutProfileInReview,
  isPayoutProfileRegistered,
  type NaturalPayoutProfile,
} from '#records/payee/payoutProfile.ts';
import { payeeRoleLabel, payeeRoleLabels } from './payeeRequirement.ts';
import { progressPlace } from './payoutCard.ts';

function progressOf({ required, profile }: NaturalPayoutProfile): string {
  // Registration is tested before review, in the same order as in the payout section, so both
  // parts of the page tell the same story. The last case covers a profile that is neither, or none
  // at all.
  if (isPayoutProfileRegistered(profile)) {
    return '本账号已有易宝收款档案，现有回执保留且不会重复进件；下列身份关系继续由总部审核。';
  }
  if (isPayoutProfileInReview(profile)) {
    return '经营主体、身份关系和收款资料已一次提交并加密锁定。审核期间尚未向易宝传输；总部审核通过后可一键提交易宝，您无需再填。';
  }
  // Who is paid through a business has no card to hand in.
  return required
    ? '下列主体与身份关系已提交审核。请在本页下方一次填写收款资料；系统只加密保存，审核通过前不向易宝传输。'
    : '下列主体与身份关系已提交审核。';
}

interface PendingSectionProps {
  requirement: YeepayRecipientRequirement;
  payout: NaturalPayoutProfile;
}

export function PendingSection({ requirement, payout }: PendingSectionProps) {
  const { pendingActions, actionableRoles, unverifiedBusinesses } = requirement;
  // The first pending action that is not a retirement supplies the role whose application form is
  // linked. If all pending actions are retirements there is no such role, and the link stays away.
  const bound = pendingActions.find(({ action }) => action !== 'RETIRE');
  // The one place where a business can be verified while headquarters waits for it.
  const applicationForm = ROLE_APPLICATION_CARDS.find(({ targetRole }) => targetRole === bound?.role)?.route;
  // The link needs both a form route and at least one unverified business, and it hands over the
  // settlement page as the place the user came from. A role can have several actions, so the
  // paragraphs are keyed by role and action together. The closing line depends on actionableRoles:
  // with roles left it names them, otherwise it says that everything has been submitted.
  return (
    <section className="paper-card payee-section">
      <h2 className="paper-heading">
        <Clock size={19} strokeWidth={1.6} aria-hidden="true" />
        资料提交成功，正在总部审核
      </h2>
      <p>{progressOf(payout)}</p>
      <p className="payee-quiet">稍后请从{progressPlace()}返回本页查看，无需再次填写。</p>
      {pendingActions.map(({ role, action }) => (
        <p key={`${role}:${action}`} className="payee-inset">
          <b>{payeeRoleLabel(role)}</b>
          {' · '}
          {action === 'RETIRE'
            ? '身份停用申请已提交；生效前保持原状态，历史民宿、订单、协议和结算记录不会删除。'
            : '经营主体资料已提交，正在等待总部核验身份与主体关系。'}
        </p>
      ))}
      {applicationForm && unverifiedBusinesses.length > 0 && (
        <p className="payee-inset" role="note">
          {`“${unverifiedBusinesses.join('”、“')}”还没有完成主体核验。`}
          <Link className="paper-link" to={applicationForm} state={{ from: '/account/settlement' }}>
            前往申请页的“经营主体与易宝收款档案”核验
            <ChevronRight size={16} aria-hidden="true" />
          </Link>
        </p>
      )}
      <p className="payee-quiet">
        {actionableRoles.length > 0
          ? `仍有未处理身份：${payeeRoleLabels(actionableRoles)}。本页只对这些未提交项目继续开放。`
          : '本轮事项已全部提交。请等待总部审核，无需再次填写。'}
      </p>
    </section>
  );
}
