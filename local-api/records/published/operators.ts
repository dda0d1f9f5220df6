import type { Fields } from '../../replies.ts';
import { OPERATORS } from '../../seed/published/operators.ts';
import { byId, part, type World } from '../../world.ts';

/** The business behind a supplier's account, whose id it has. An application makes one before the role is granted. */
export interface Operator {
  id: string;
  companyName: string;
  displayName?: string;
  registrationNo?: string;
  territoryCode: string;
  contactPhone?: string;
  businessCode?: string;
  /** A companion from before there were suppliers, whose archive is kept as a supplier's. */
  supplierType?: 'TAVRIN';
  entityType?: string;
  /** Addresses, notes, or records of both. */
  complianceDocs?: unknown[];
  /** An invited supplier may hand products in before its documents, until this time. */
  deferUntil?: string;
}

export const operatorsOf = part(() => byId(OPERATORS));

/** A business as its own supplier and headquarters see it. */
export function supplierProfileView(world: World, supplierId: string): Fields | null {
  const operator = operatorsOf(world).get(supplierId);
  if (!operator) return null;
  const { id, companyName, displayName = companyName, contactPhone, businessCode } = operator;
  return { id, companyName, displayName, contactPhone, businessCode };
}
