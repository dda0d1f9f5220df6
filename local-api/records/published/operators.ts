import { OPERATORS } from '../../seed/published/operators.ts';
import { byId, part } from '../../world.ts';
import type { CategoryCode } from './products.ts';

/** The business behind a supplier's account, whose id it has. */
export interface Operator {
  id: string;
  companyName: string;
  territoryCode: string;
  /** The types of document that headquarters has approved. */
  qualifications: Partial<Record<CategoryCode, string[]>>;
}

export const operatorsOf = part(() => byId(OPERATORS));
