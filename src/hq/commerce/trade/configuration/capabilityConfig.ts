import { isRecord, recordOf, recordsOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { upperCode } from '#hq/commerce/formats.ts';
import { asRecordOrEmpty, readAdmin } from '#hq/kit/requests.ts';

export const CAPABILITY_CONFIGS = '/admin/commerce/capability-configs';

const readVersion = ({ id, version, status, payload, changeReason }: ServerRecord) => ({
  id: textOf(id),
  version: textOf(version),
  /** "DRAFT", "APPROVED", "PUBLISHED" or "SUPERSEDED". */
  status: textOf(status),
  runtimeMode: textOf(recordOf(payload).runtimeMode),
  changeReason: textOf(changeReason),
  /** As it came: a draft sends it back, with whatever this client doesn't know of. */
  payload: isRecord(payload) ? payload : null,
});

export type ConfigVersion = ReturnType<typeof readVersion>;

export const readCapabilityConfig = (sent: ServerRecord) => ({
  active: isRecord(sent.active) ? readVersion(sent.active) : null,
  /** What the server applies now, also without a version of its own. */
  effectiveCapabilities: isRecord(sent.effectiveCapabilities) ? sent.effectiveCapabilities : null,
  configs: recordsOf(sent.configs).map(readVersion),
});

export type TradeCapabilityConfig = ReturnType<typeof readCapabilityConfig>;

export const loadCapabilityConfigs = (signal: AbortSignal) =>
  readAdmin(CAPABILITY_CONFIGS, asRecordOrEmpty(readCapabilityConfig), { signal });

export const loadConfigVersions = async (signal: AbortSignal) => (await loadCapabilityConfigs(signal)).configs;

export const transactionModeOf = ({ active, effectiveCapabilities }: TradeCapabilityConfig) =>
  upperCode(active?.runtimeMode || effectiveCapabilities?.runtimeMode);

export function tradeStateOf(mode: string) {
  if (mode === 'LIVE') return { label: '交易已开放', tone: 'green' };
  return mode === 'WHITELIST' ? { label: '仅指定账号可交易', tone: 'gold' } : { label: '交易已关闭', tone: 'red' };
}

/** Headquarters' own words above the entities that have no merchant profile yet. */
export const hqOnboardingIntroOf = ({ effectiveCapabilities, active }: TradeCapabilityConfig) =>
  textOf(recordOf(effectiveCapabilities?.supplierOnboarding || active?.payload?.supplierOnboarding).hqOnboardingIntro);
