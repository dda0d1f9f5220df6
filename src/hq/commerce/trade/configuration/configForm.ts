import { mergeEdits } from '#core/data/expectUnchanged.ts';
import { isSame } from '#core/isSame.ts';
import { amountOf } from '#core/money.ts';
import { recordOf, type ServerRecord, textListOf, textOf } from '#core/serverValues.ts';
import { valueAt, withValueAt } from '#ui/form/paths.ts';
import type { TradeCapabilityConfig } from './capabilityConfig.ts';
import {
  CONFIG_FIELDS,
  type ConfigField,
  LIMIT_FIELDS,
  POLICY_FIELDS,
  SUPPLIER_ONBOARDING_FLAGS,
  type TradeCapabilities,
  WHITELIST_FIELDS,
} from './configFields.ts';

/**
 * The loaded payload and, apart from it, what the operator has touched. Only that is written into a draft: all else
 * goes back as it came, and what was absent stays absent.
 */
export interface ConfigForm {
  /** The version in force when it was built. */
  activeId: string | undefined;
  loaded: TradeCapabilities;
  /** By path, as typed. */
  edits: ServerRecord;
  /** Those that a draft holds by now. */
  sent?: ServerRecord;
  /** Another version has come into force under the edits: what it says where it has changed the same fields. */
  overtaken?: readonly (readonly [label: string, text: string])[];
}

const DEFAULTS: TradeCapabilities = {
  runtimeMode: 'CONSULTATION',
  enabledSurfaces: ['WEB'],
  transactionCategoryCodes: [],
  whitelist: { userIds: [], supplierIds: [], productIds: [], skuIds: [] },
  limits: { maxOrderAmount: 0, dailyOrderCount: 0, dailyGrossAmount: 0 },
  policies: {
    paymentHoldMinutes: 30,
    supplierAcceptanceHours: 24,
    physicalAutoConfirmDays: 10,
    settlementObservationDays: 7,
    afterSalesResponseHours: 24,
    refundExecutionHours: 72,
  },
  provider: { name: 'YEEPAY', mode: 'MOCK', ready: false },
  supplierOnboarding: {},
  naturalPersonPayout: {},
  clientContractVersion: 3,
};

export function formOf({ active, effectiveCapabilities }: TradeCapabilityConfig): ConfigForm {
  const stored = recordOf(active?.payload ?? effectiveCapabilities);
  const loaded = Object.entries(DEFAULTS).map(([name, fallback]) => [name, stored[name] || fallback]);
  return { activeId: active?.id, loaded: Object.fromEntries(loaded), edits: {} };
}

export const withEdit = (form: ConfigForm, path: string, typed: unknown): ConfigForm => ({
  ...form,
  edits: { ...form.edits, [path]: typed },
});

const withValues = (payload: TradeCapabilities, values: (readonly [string, unknown])[]) =>
  values.reduce((changed, [path, value]) => withValueAt(changed, path, value), payload);

/** What the fields show. */
export function valuesOf({ loaded, edits }: ConfigForm): TradeCapabilities {
  const isOn = (path: string) =>
    path.endsWith('.uboRequired') ? valueAt(loaded, path) === true : valueAt(loaded, path) !== false;
  return withValues(loaded, [
    ...[...POLICY_FIELDS, ...LIMIT_FIELDS].map(({ path }) => [path, valueAt(loaded, path) ?? 0] as const),
    ...WHITELIST_FIELDS.map(({ path }) => [path, textListOf(valueAt(loaded, path)).join('\n')] as const),
    ...SUPPLIER_ONBOARDING_FLAGS.map(({ path }) => [path, isOn(path)] as const),
    ...Object.entries(edits),
  ]);
}

const parseIdList = (text: string) => text.split(/[\s,，]+/).filter(Boolean);

function storedValues([path, typed]: [string, unknown]): [string, unknown][] {
  const [record] = path.split('.');
  if (path === 'provider.name') return [[path, textOf(typed).toUpperCase()]];
  if (record === 'policies' || record === 'limits') {
    const number = amountOf(typed);
    return number === null ? [] : [[path, number]];
  }
  if (record === 'whitelist') return [[path, parseIdList(textOf(typed))]];
  if (record !== 'naturalPersonPayout') return [[path, typed]];
  return [
    [path, typed],
    ['naturalPersonPayout.channel', 'YEEPAY_BANK_CARD'],
  ];
}

/** A number that was emptied stays as it was. */
export const payloadOf = ({ loaded, edits }: ConfigForm) =>
  withValues(loaded, Object.entries(edits).flatMap(storedValues));

/** What operators call the numbers in view that they have emptied. */
export function emptiedLabels(form: ConfigForm): string[] {
  const values = valuesOf(form);
  return [...POLICY_FIELDS, ...(values.runtimeMode === 'WHITELIST' ? LIMIT_FIELDS : [])]
    .filter(({ path }) => amountOf(valueAt(values, path)) === null)
    .map(({ label }) => label);
}

function wordsOf({ path, kind, options = [] }: ConfigField, values: TradeCapabilities): string {
  const value = valueAt(values, path);
  if (kind === 'check') return value === true ? '是' : '否';
  return [value]
    .flat()
    .map((entry) => options.find((option) => option.value === entry)?.label ?? textOf(entry))
    .join('、');
}

/** What operators call the fields in which two payloads differ. */
export const changedLabels = (one: unknown, other: unknown): string[] =>
  CONFIG_FIELDS.filter(({ path }) => !isSame(valueAt(one, path), valueAt(other, path))).map(({ label }) => label);

/** Lays the edits over the version that is in force now. */
export function followVersion(form: ConfigForm, config: TradeCapabilityConfig): ConfigForm {
  if (form.activeId === config.active?.id) return form;
  if (!config.active?.payload) return { ...form, activeId: config.active?.id };
  const latest = formOf(config);
  const partsOf = (payload: TradeCapabilities) =>
    Object.fromEntries(Object.keys(form.edits).map((path) => [path, valueAt(payload, path)]));
  const now = partsOf(latest.loaded);
  const { merged, clashes } = mergeEdits(partsOf(form.loaded), partsOf(payloadOf(form)), now);
  const kept = Object.entries(form.edits).filter(([path]) => !isSame(merged[path], now[path]));
  if (kept.length === 0) return latest;
  return {
    ...latest,
    edits: Object.fromEntries(kept),
    overtaken: CONFIG_FIELDS.filter(({ path }) => clashes.includes(path)).map((field) => [
      field.label,
      wordsOf(field, valuesOf(latest)),
    ]),
  };
}
