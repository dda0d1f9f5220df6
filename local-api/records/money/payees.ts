/*
 * Works out for one seller and one amount who receives the money, by which route and how much tax
 * is held back. The seller counts as a merchant or as a natural person, and that one choice
 * decides the names, the route and the tax together.
 */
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
  const operator = operatorsOf(world).get(sellerId);
  const entities = entitiesFor(world, seller);
  const business = entities.find(({ entityType }) => entityType !== 'PERSONAL');
  // Either an operator record or a non-personal entity is enough to be a merchant.
  const isMerchant = Boolean(operator ?? business);
  // A natural person's 12345 cents lose 123 and leave 12222; a merchant's stay whole.
  const withheld = isMerchant ? 0 : Math.round(cents * WITHHOLDING_RATE);
  // An operator without a business entity is still a merchant, and its type then falls back to
  // ENTERPRISE.
  const payee = isMerchant
    ? {
        operatingEntityName: operator?.companyName ?? business?.legalName,
        operatingEntityType: business?.entityType ?? 'ENTERPRISE',
        recipientTypeLabel: '入网商户',
        settlementRouteLabel: '子商户分账',
        actualRecipientAccountType: 'SUB_MERCHANT',
      }
    : {
        operatingEntityName: entities[0]?.legalName ?? seller.identity?.realName,
        operatingEntityType: 'PERSONAL',
        recipientTypeLabel: '自然人',
        settlementRouteLabel: '银行卡付款',
        actualRecipientAccountType: 'DEBIT_CARD',
        actualRecipientAccountMasked: findPayoutProfile(world, sellerId)?.bankAccountMasked,
      };
  // The net is a subtraction, so withholding and net add up to the gross to the cent.
  return {
    ...payee,
    recordKey: sellerId,
    recipientLabel: operator?.displayName ?? seller.profile.nickname,
    recipientRoles: operator ? ['供应商'] : creatorRolesOf(seller).map((role) => CREATOR_ROLES[role].label),
    aliasMode: false,
    grossAmount: yuanOf(cents),
    withholdingAmount: yuanOf(withheld),
    netPayoutAmount: yuanOf(cents - withheld),
    roleAllocations: [],
  };
}
