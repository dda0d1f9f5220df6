import { outsideAddress } from '#core/address.ts';
import { codeOf, textOf } from '#core/serverValues.ts';
import { setting } from '#platform/buildSettings.ts';

export const APPLICATION_KINDS = {
  ARTIST: 'ARTIST',
  PRINCIPAL_CONTENT: 'PRINCIPAL_CONTENT',
  /** The older companion's application, read as a stay supplier's. */
  TAVRIN: 'TAVRIN',
  SUPPLIER: 'SUPPLIER',
} as const;

const APPLICATION_CHANNELS = {
  WEB_SELF_APPLICATION: 'WEB_SELF_APPLICATION',
  HQ_SEED_ONBOARDING: 'HQ_SEED_ONBOARDING',
  /** The earlier name of seed onboarding. */
  HQ_ASSISTED_ONBOARDING: 'HQ_ASSISTED_ONBOARDING',
} as const;

export function normalizeApplicationChannel(channel: unknown): string {
  const code = codeOf(channel);
  if (code === APPLICATION_CHANNELS.HQ_ASSISTED_ONBOARDING) return APPLICATION_CHANNELS.HQ_SEED_ONBOARDING;
  return code || 'LEGACY_APPLICATION';
}

export const isHqSeedChannel = (channel: unknown): boolean =>
  normalizeApplicationChannel(channel) === APPLICATION_CHANNELS.HQ_SEED_ONBOARDING;

export function applicationChannelLabel(channel: unknown): string {
  if (isHqSeedChannel(channel)) return '平台种子入驻';
  return codeOf(channel) === APPLICATION_CHANNELS.WEB_SELF_APPLICATION ? '本人 Web 申请' : '历史申请';
}

/** The web application's address as it is shown and as it is opened. Check `targetUrl` before linking to it. */
export function resolveApplyUrls(config: { displayUrl?: unknown; targetUrl?: unknown } = {}) {
  // The setting may be a path, which nobody could copy into a browser.
  const standard = outsideAddress(setting('WEB_APPLY_URL')) ?? setting('WEB_APPLY_URL');
  const orDefault = (url: unknown) => textOf(url).trim() || standard;
  return { displayUrl: orDefault(config.displayUrl), targetUrl: orDefault(config.targetUrl) };
}
