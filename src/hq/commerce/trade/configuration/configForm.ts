import { amountOf } from '#core/money.ts';
import { recordOf, type ServerRecord, textListOf, textOf } from '#core/serverValues.ts';
import { valueAt, withValueAt } from '#ui/form/paths.ts';
import type { TradeCapabilityConfig } from './capabilityConfig.ts';
import {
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

/** Another version has come into force; the edits were made to the one before. */
export const isOutdated = (form: ConfigForm, { active }: TradeCapabilityConfig) =>
  Boolean(active?.payload) && active?.id !== form.activeId;

export const withEdit = (form: ConfigForm, path: string, typed: unknown): ConfigForm => ({
  ...form,
  edits: { ...form.edits, [path]: path === 'provider.name' ? textOf(typed).toUpperCase() : typed },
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
  if (record === 'policies' || record === 'limits') return [[path, amountOf(typed) ?? 0]];
  if (record === 'whitelist') return [[path, parseIdList(textOf(typed))]];
  if (record !== 'naturalPersonPayout') return [[path, typed]];
  return [
    [path, typed],
    ['naturalPersonPayout.channel', 'YEEPAY_BANK_CARD'],
  ];
}

export const payloadOf = ({ loaded, edits }: ConfigForm) =>
  withValues(loaded, Object.entries(edits).flatMap(storedValues));
