import { textOf } from '#core/serverValues.ts';
import { physicalPolicySummary } from './physicalTradePolicy.ts';
import { hasValue, type ProductSnapshot } from './productSnapshot.ts';

export interface FactRow {
  key: string;
  label: string;
  value: string;
}

/** Labels by key, in the order in which they are shown. */
export type FactLabels = Readonly<Record<string, string>>;

/** Those of the table that the product states. */
export const pickFactRows = (facts: ProductSnapshot['facts'], labels: FactLabels): FactRow[] =>
  Object.entries(labels).flatMap(([key, label]) => (facts[key] ? { key, label, value: facts[key] } : []));

/** The policies that are filled in, in the supplier's order; one without a label goes by its key. */
export const policyRows = (policies: ProductSnapshot['policies'], labels: FactLabels): FactRow[] =>
  Object.entries(policies)
    .filter(([, value]) => hasValue(value))
    .map(([key, value]) =>
      key === 'physicalCommerce'
        ? { key, label: '配送与退货规则', value: physicalPolicySummary(value) }
        : { key: key || 'notice', label: labels[key] ?? (key || '说明'), value: textOf(value) },
    );

export const rowsWithKeys = (rows: readonly FactRow[], keys: readonly string[]) =>
  rows.filter(({ key }) => keys.includes(key));
