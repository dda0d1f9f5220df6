/*
 * Holds the versions of the trade configuration and hands out the published one, whose payload
 * decides which new orders are admitted. A payload sent by a client passes requireCapabilities,
 * becomes a draft at the front of the list and takes effect once published. The list in the world
 * is the shared state, and the functions change its entries in place. Publishing retires the
 * previous version, which keeps one in force at a time.
 */
import { conflict, type Fields, invalid, isFields, notFound } from '../../replies.ts';
import { CONFIGURATIONS } from '../../seed/trade/configurations.ts';
import { part, type World } from '../../world.ts';

export const SURFACES = ['WEB', 'IOS', 'ANDROID'] as const;

export type Surface = (typeof SURFACES)[number];

/**
 * For new orders, LIVE admits any buyer and WHITELIST those named in userIds; the other two admit
 * nobody.
 */
const MODES = ['CONSULTATION', 'WHITELIST', 'LIVE', 'PAUSED'] as const;

const WHITELISTS = ['userIds', 'supplierIds', 'productIds', 'skuIds'] as const;

/**
 * Read for new orders, and required to be above zero, in WHITELIST mode alone.
 */
const LIMITS = ['maxOrderAmount', 'dailyOrderCount', 'dailyGrossAmount'] as const;

/** In minutes, hours or days: what lies much further ahead is no moment any more. */
const LONGEST_TERM = 999_999;

/** Who may order what, and the wording that goes with it. Kept as it was sent, with members that nobody here reads. */
export interface Capabilities {
  runtimeMode: (typeof MODES)[number];
  enabledSurfaces: string[];
  transactionCategoryCodes: string[];
  whitelist: Partial<Record<(typeof WHITELISTS)[number], string[]>>;
  /** Amounts in yuan. */
  limits: Record<(typeof LIMITS)[number], number>;
  policies: Record<string, number>;
  provider: { name: string; mode: string; ready: boolean };
  supplierOnboarding: Fields;
  naturalPersonPayout: Fields;
  clientContractVersion: number;
}

export interface Configuration {
  id: string;
  version: number;
  status: 'DRAFT' | 'APPROVED' | 'PUBLISHED' | 'SUPERSEDED';
  payload: Capabilities;
  changeReason: string;
  createdAt: string;
}

/** The latest first; exactly one is published. */
export const configurationsOf = part((): Configuration[] => CONFIGURATIONS);

export function activeConfiguration(world: World): Configuration {
  const active = configurationsOf(world).find(({ status }) => status === 'PUBLISHED');
  // A plain error and not a refusal, since a missing published version is a broken state of the
  // world and no mistake of the client.
  if (!active) throw new Error('No configuration is published');
  return active;
}

/**
 * This is the stored payload itself, not a copy. Changing it would alter the published version in
 * place, so changes go through amendConfiguration.
 */
export const capabilitiesOf = (world: World) => activeConfiguration(world).payload;

/** Only one whose status allows the step. */
export function requireConfiguration(world: World, id: string, ...allowed: Configuration['status'][]): Configuration {
  const configuration = configurationsOf(world).find((candidate) => candidate.id === id);
  if (!configuration) throw notFound('交易配置不存在');
  if (!allowed.includes(configuration.status))
    throw conflict('CONFIG_STATE_CONFLICT', '该配置版本的状态已变化，请刷新');
  return configuration;
}

function isJson(text: string): boolean {
  try {
    JSON.parse(text);
    return true;
  } catch {
    return false;
  }
}

export function requireCapabilities(sent: unknown): Capabilities {
  const records = ['whitelist', 'limits', 'policies', 'provider', 'supplierOnboarding', 'naturalPersonPayout'];
  // The shape comes first because the checks below index into these records, and a missing one
  // would throw there instead of giving a refusal.
  const isWhole =
    isFields(sent) &&
    records.every((name) => isFields(sent[name])) &&
    [sent.enabledSurfaces, sent.transactionCategoryCodes].every(Array.isArray);
  if (!isWhole) throw invalid('payload', '配置内容不完整');

  const payload = sent as unknown as Capabilities;
  if (!MODES.includes(payload.runtimeMode)) throw invalid('runtimeMode', '交易模式不正确');
  // A list that is left out counts as empty and passes.
  if (WHITELISTS.some((name) => !Array.isArray(payload.whitelist[name] ?? [])))
    throw invalid('whitelist', '白名单不正确');
  if (!Object.values(payload.policies).every((term) => term >= 0 && term <= LONGEST_TERM)) {
    throw invalid('policies', `时限须在 0 与 ${LONGEST_TERM} 之间`);
  }
  // A missing limit fails as well, since undefined is not greater than 0.
  if (payload.runtimeMode === 'WHITELIST' && !LIMITS.every((name) => payload.limits[name] > 0)) {
    throw invalid('limits', '白名单验收的三项限额均须大于 0');
  }
  // Only names ending in Json are parsed, and an empty value is accepted.
  for (const [name, text] of Object.entries(payload.supplierOnboarding)) {
    if (name.endsWith('Json') && text && !isJson(String(text))) throw invalid(name, `${name} 不是有效的 JSON`);
  }
  return payload;
}

export function draftConfiguration(world: World, payload: Capabilities, changeReason: string): Configuration {
  const all = configurationsOf(world);
  // Numbers follow the length of the list: with three versions kept, the next is 4 with the id
  // trade-config-4. Removing an entry would make a number come up twice.
  const version = all.length + 1;
  // The deep copy matters for amendConfiguration, whose spread is shallow: without it, the new
  // version would share its whitelist and limits with the one before.
  const draft: Configuration = {
    id: `trade-config-${version}`,
    version,
    status: 'DRAFT',
    payload: structuredClone(payload),
    changeReason,
    createdAt: new Date().toISOString(),
  };
  all.unshift(draft);
  return draft;
}

export function publishConfiguration(world: World, configuration: Configuration): Configuration {
  // The old version must step down first. Were the new one marked PUBLISHED before, the search
  // from the front could find it and retire it instead, leaving the old one in force.
  activeConfiguration(world).status = 'SUPERSEDED';
  configuration.status = 'PUBLISHED';
  return configuration;
}

/** In force at once, as a version of its own: the switch and a rollback never rewrite an earlier one. */
export const amendConfiguration = (world: World, changes: Partial<Capabilities>, changeReason: string) =>
  publishConfiguration(world, draftConfiguration(world, { ...capabilitiesOf(world), ...changes }, changeReason));
