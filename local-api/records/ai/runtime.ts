/*
 * Stores the settings of the model services and reports whether each module could run with them.
 * Saving merges what was sent into the stored sections and reduces keys to masks. The readiness
 * view then works from those masks alone, since a mask that isn't empty shows that a key was
 * given.
 */
import { recordOf, textOf } from '#core/serverValues.ts';
import { type Fields, invalid } from '../../replies.ts';
import { RUNTIME } from '../../seed/ai/runtime.ts';
import { part, type World } from '../../world.ts';

type Settings = Record<string, string | number>;

/** How the platform would reach the model services. This one never does, so of a key it keeps only the mask. */
export type Runtime = Record<'shared' | Module, Settings>;

type Module = 'research' | 'creative' | 'travelImage' | 'videoVision';

const runtimeOf = part(() => RUNTIME);

/**
 * A key of 12 characters or fewer is hidden whole, because seven visible characters would give
 * away too much of it. `abcdefghijklm`, with 13, becomes `abc****jklm`.
 */
const maskOf = (key: string) => (key.length > 12 ? `${key.slice(0, 3)}****${key.slice(-4)}` : '****');

/** A setting that isn't sent stays, and so does a key that is sent empty. */
function settingsAfter(before: Settings, sent: Fields): Settings {
  // Goes through the stored names, not the sent ones, so a request can't add a setting.
  const entries = Object.entries(before).map(([name, kept]) => {
    if (name.endsWith('Masked')) {
      // The form sends the plain key without the suffix: `apiKeyMasked` is filled from `apiKey`.
      const key = textOf(sent[name.slice(0, -'Masked'.length)]).trim();
      return [name, key ? maskOf(key) : kept];
    }
    const text = textOf(sent[name] ?? kept).trim();
    if (typeof kept === 'string') return [name, text];
    // Digits only, so a sign, a decimal point or a unit is refused. An empty text passes and is
    // stored as 0.
    if (!/^\d*$/.test(text)) throw invalid(name, '超时必须是以毫秒计的整数');
    return [name, Number(text)];
  });
  return Object.fromEntries(entries);
}

export function saveRuntime(world: World, sent: Fields): void {
  const runtime = runtimeOf(world);
  // Every section is worked out before any is stored, so one bad timeout leaves the whole
  // configuration unchanged.
  const sections = Object.entries(runtime).map(([name, before]) => [name, settingsAfter(before, recordOf(sent[name]))]);
  Object.assign(runtime, Object.fromEntries(sections));
}

const OSS_SETTINGS = {
  ossAccessKeyIdMasked: 'OSS_ACCESS_KEY_ID',
  ossAccessKeySecretMasked: 'OSS_ACCESS_KEY_SECRET',
  bucket: 'OSS_BUCKET',
  endpoint: 'OSS_ENDPOINT',
};

const NOTES = {
  READY: '远端接口与 Key 均已配置。',
  LOCAL_ONLY: '当前只使用本地规则，不调用远端模型。',
  MISSING_CONFIG: '补齐缺失项之前，该模块不会调用远端模型。',
};

function moduleReadiness(runtime: Runtime, module: Module, needed: Record<string, string> = {}) {
  const own = runtime[module];
  const { mode = 'REMOTE', providerType, model, generateModel, visionModel, timeoutMs, searchTimeoutMs } = own;
  const sharedSource = runtime.shared.dashscopeApiKeyMasked ? '共享 DashScope Key' : '';
  // A module's own key goes before the shared one. `API_KEY` counts as missing only when both are
  // empty.
  const apiKeySource = own.apiKeyMasked ? '专用 Key' : sharedSource;
  const missingEnv = [
    ...(apiKeySource ? [] : ['API_KEY']),
    ...Object.entries({ model: 'MODEL', ...needed }).flatMap(([name, variable]) => (own[name] ? [] : variable)),
  ];
  const remoteStatus = missingEnv.length > 0 ? 'MISSING_CONFIG' : 'READY';
  // A mode other than `REMOTE` gives `LOCAL_ONLY` even if settings are missing. A module without a
  // mode counts as remote.
  const status = mode === 'REMOTE' ? remoteStatus : 'LOCAL_ONLY';
  return {
    ...{ status, mode, providerType, model, generateModel, visionModel, timeoutMs, searchTimeoutMs },
    ...{ apiKeySource, missingEnv, providerName: own.providerName ?? own.provider, note: NOTES[status] },
  };
}

export function runtimeView(world: World): Fields {
  const runtime = runtimeOf(world);
  const forTravel = {
    research: moduleReadiness(runtime, 'research'),
    creative: moduleReadiness(runtime, 'creative'),
    travelImage: moduleReadiness(runtime, 'travelImage', OSS_SETTINGS),
  };
  // `LOCAL_ONLY` blocks the travel chain too. Such a module may have nothing missing, and then its
  // status stands in for the list. `videoVision` is left out, so it doesn't block.
  const blockers = Object.entries(forTravel)
    .filter(([, { status }]) => status !== 'READY')
    .map(([module, { status, missingEnv }]) => `${module} 尚未就绪：${missingEnv.join(' / ') || status}`);
  const ready = blockers.length === 0;
  const note = ready ? '文旅链路可以进入预发。' : '检索、文案与图像三个模块都就绪后，文旅链路才能进入预发。';
  return {
    runtimeConfig: runtime,
    runtimeReadiness: {
      ...forTravel,
      videoVision: moduleReadiness(runtime, 'videoVision'),
      travelPrelaunch: { ready, note, blockers },
    },
  };
}
