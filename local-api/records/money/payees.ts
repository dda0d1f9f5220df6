import type { World } from '../../world.ts';
import { entitiesFor } from '../applications/entities.ts';
import { yuanOf } from '../orders/ledger.ts';
import { findPayoutProfile } from '../payouts/payoutProfiles.ts';
import { personOf } from '../people/people.ts';
import { CREATOR_ROLES, creatorRolesOf } from '../people/roles.ts';
import { operatorsOf } from '../published/operators.ts';

/** Made up for the demo. A business declares its own tax. */
const WITHHOLDING_RATE = 0.01;

/** Who is paid a seller's part, by which way, and what is left of it after tax. */
export function payoutRecordView(world: World, sellerId: string, cents: number) {
  const seller = personOf(world, sellerId);
  const business = operatorsOf(world).get(sellerId);
  const withheld = business ? 0 : Math.round(cents * WITHHOLDING_RATE);
  const payee = business
    ? {
        recipientLabel: business.displayName ?? business.companyName,
        operatingEntityName: business.companyName,
        operatingEntityType: 'ENTERPRISE',
        recipientRoles: ['供应商'],
        recipientTypeLabel: '入网商户',
        settlementRouteLabel: '子商户分账',
        actualRecipientAccountType: 'SUB_MERCHANT',
      }
    : {
        recipientLabel: seller.profile.nickname,
        operatingEntityName: entitiesFor(world, seller)[0]?.legalName ?? seller.identity?.realName,
        operatingEntityType: 'PERSONAL',
        recipientRoles: creatorRolesOf(seller).map((role) => CREATOR_ROLES[role].label),
        recipientTypeLabel: '自然人',
        settlementRouteLabel: '银行卡付款',
        actualRecipientAccountType: 'DEBIT_CARD',
        actualRecipientAccountMasked: findPayoutProfile(world, sellerId)?.bankAccountMasked,
      };
  return {
    ...payee,
    recordKey: sellerId,
    aliasMode: false,
    grossAmount: yuanOf(cents),
    withholdingAmount: yuanOf(withheld),
    netPayoutAmount: yuanOf(cents - withheld),
    roleAllocations: [],
  };
}
