/*
 * Shows one operating entity with its verification, its roles and the state of the bank card meant
 * for it. The entity and the payout profile are separate records, so the card line first checks
 * that the two belong together.
 */
import { UserRound } from 'lucide-react';
import type { OperatingEntityRecord } from '#applications/entity/operatingEntity.ts';
import { operatingEntityTypeLabel } from '#applications/entity/operatingEntitySettlement.ts';
import { dotted } from '#core/texts.ts';
import {
  hasRegisteredCard,
  isPayoutProfileInReview,
  isPayoutProfileRegistered,
  type NaturalPayoutProfile,
} from '#records/payee/payoutProfile.ts';
import { payeeRoleLabel } from './payeeRequirement.ts';

function cardOf({ id }: OperatingEntityRecord, { profile, operatingEntityId }: NaturalPayoutProfile): string {
  // The profile's own entity id goes first, and the one beside it serves when the profile has
  // none. With no id in the profile and 'e1' beside it, the card belongs to entity 'e1'.
  const isOwn = (profile?.operatingEntityId || operatingEntityId) === id;
  // A profile in review counts here just when it holds a card; otherwise the user is still asked
  // for one.
  const isInReview = hasRegisteredCard(profile) && isPayoutProfileInReview(profile);
  // A profile of another entity leads to the same text as no profile, so its card details don't
  // show up under the wrong name.
  if (!profile || !isOwn || !(isInReview || isPayoutProfileRegistered(profile))) return '待本人登记借记卡';
  const card = `${profile.bankName || '银行'} ${profile.bankAccountMasked || '已加密'}`;
  // Review is tested first, so a profile that is both registered and in review is shown as in
  // review.
  return `${card} · ${isInReview ? '审核中' : '已登记'}`;
}

/** Only natural persons are shown on this page. */
export function OperatingEntityCard({
  entity,
  payout,
}: {
  entity: OperatingEntityRecord;
  payout: NaturalPayoutProfile;
}) {
  const { legalName, entityType, registrationNoMasked, verificationStatus, roles } = entity;
  const isVerified = verificationStatus === 'VERIFIED';
  return (
    <article className="paper-card payee-section payee-entity">
      <header>
        <UserRound size={22} strokeWidth={1.5} aria-hidden="true" />
        <div>
          <h2 className="paper-heading">{legalName}</h2>
          <p className="payee-quiet">{dotted(operatingEntityTypeLabel(entityType), registrationNoMasked)}</p>
        </div>
        <span className={isVerified ? 'payee-chip is-done' : 'payee-chip'}>{isVerified ? '已核验' : '随身份审核'}</span>
      </header>
      <p>银行卡收款：{cardOf(entity, payout)}</p>
      <ul>
        {roles.map(({ role, status }) => (
          <li key={role} className="payee-chip">
            {payeeRoleLabel(role)} · {status === 'ACTIVE' ? '生效' : '待审核'}
          </li>
        ))}
      </ul>
    </article>
  );
}
