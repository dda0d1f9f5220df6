import {
  createOperatingEntitySettlement,
  type OperatingEntitySettlement,
  reuseOperatingEntitySettlement,
} from '#applications/entity/operatingEntitySettlement.ts';
import { type AgreementTicks, fillTicks, ticksOfDraft } from '#applications/frame/agreementItems.ts';
import { fillTerritory, type TerritoryValues, territoryOf } from '#applications/frame/territory.ts';
import { isApplicationStanding, type RoleApplication } from '#applications/record/roleApplication.ts';
import { AGREEMENT_CODES } from '#core/agreements/agreementCodes.ts';
import { recordOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import { isRealNameVerified } from '#core/session/userRecord.ts';

/** What the applications of performers and of principals have in common. */

export interface ContentRoleValues extends TerritoryValues, AgreementTicks {
  realName: string;
  operatingEntitySettlement: OperatingEntitySettlement;
}

export const contentRoleValuesOf = (draft: ServerRecord, user: UserRecord | null): ContentRoleValues => ({
  realName: textOf(isRealNameVerified(user) ? user?.realName : draft.realName),
  ...territoryOf(draft),
  ...ticksOfDraft(draft),
  operatingEntitySettlement: createOperatingEntitySettlement({ legalName: user?.realName }),
});

/** The entity is chosen anew on every visit. */
export const contentRoleDraftOf = ({ operatingEntitySettlement, ...draft }: ContentRoleValues) => draft;

export function fillContentRole(values: ContentRoleValues, application: RoleApplication | null, user: UserRecord) {
  const materials = application?.materials ?? {};
  return {
    ...fillTerritory(values, materials, user),
    ...fillTicks(values, materials),
    operatingEntitySettlement: shownSettlement(values.operatingEntitySettlement, application),
  };
}

/** A locked form shows the entity that was submitted, not the blank choice that a visit starts with. */
function shownSettlement(currentValue: OperatingEntitySettlement, application: RoleApplication | null) {
  if (!application?.operatingEntityId || !isApplicationStanding(application)) return currentValue;
  const { entityType, legalName } = recordOf(application.materials.operatingEntitySettlementSnapshot);
  return reuseOperatingEntitySettlement({
    currentValue,
    preferredRegistrationNo: currentValue.registrationNo,
    operatingEntity: {
      id: application.operatingEntityId,
      entityType: textOf(entityType),
      legalName: textOf(legalName),
    },
  });
}

/** Neither the applicant's name nor that of a natural person can be edited, so both follow the user's record. */
export function withVerifiedName<Values extends ContentRoleValues>(values: Values, user: UserRecord | null): Values {
  if (!isRealNameVerified(user)) return values;
  const realName = user?.realName ?? '';
  const settlement = values.operatingEntitySettlement;
  const isSelf = settlement.mode === 'NEW' && settlement.entityType === 'PERSONAL';
  return {
    ...values,
    realName,
    operatingEntitySettlement: isSelf ? { ...settlement, legalName: realName.trim() } : settlement,
  };
}

/** A natural person also authorises payouts to their own card. */
export const agreementCodesOf = (roleAgreement: string, { entityType }: OperatingEntitySettlement): string[] => [
  roleAgreement,
  AGREEMENT_CODES.A10_REVENUE_SETTLEMENT_TAX,
  ...((entityType ?? 'PERSONAL') === 'PERSONAL' ? [AGREEMENT_CODES.A10_1_NATURAL_PAYOUT_AUTH] : []),
];
