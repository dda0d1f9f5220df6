/*
 * Supplies the starting AI settings as one typed constant, with a block of masked shared keys and
 * a block each for research, creative writing, travel pictures and video vision. Credentials
 * appear here only in masked form. Timeouts are in milliseconds, so 180_000 is three minutes and
 * 18_000 is eighteen seconds.
 */
import type { Runtime } from '../../records/ai/runtime.ts';

/**
 * Research and creative both point here, so a change moves the two together; travelImage has no
 * baseUrl and videoVision carries its own.
 */
const MODEL_SERVICE = 'https://models.example.com/compatible-mode/v1';

/** The picture store isn't set up yet. */
export const RUNTIME: Runtime = {
  shared: { dashscopeApiKeyMasked: 'sk-****7c2e', moonshotApiKeyMasked: '' },
  research: {
    mode: 'REMOTE',
    providerType: 'OPENAI_COMPAT',
    providerName: 'DASHSCOPE_QWEN',
    baseUrl: MODEL_SERVICE,
    model: 'qwen3-max',
    apiKeyMasked: '',
    timeoutMs: 180_000,
  },
  creative: {
    mode: 'REMOTE',
    profile: 'QWEN3_MAX',
    providerType: 'OPENAI_COMPAT',
    providerName: 'DASHSCOPE',
    baseUrl: MODEL_SERVICE,
    httpUrl: '',
    model: 'qwen3-max',
    apiKeyMasked: 'sk-****91ab',
    timeoutMs: 18_000,
  },
  travelImage: {
    model: 'wanx2.1-imageedit',
    generateModel: 'wanx2.1-t2i-turbo',
    visionModel: 'qwen-vl-max-latest',
    searchProvider: 'COMBINED_OPEN_IMAGES',
    apiKeyMasked: '',
    timeoutMs: 180_000,
    searchTimeoutMs: 30_000,
    ossAccessKeyIdMasked: '',
    ossAccessKeySecretMasked: '',
    bucket: '',
    endpoint: 'storage.example.com',
    publicBaseUrl: '',
    objectPrefix: 'ai-recreation/travel/uat/',
  },
  videoVision: {
    mode: 'LOCAL_ONLY',
    provider: 'DASHSCOPE_QWEN_VL',
    baseUrl: '',
    model: 'qwen-vl-plus-latest',
    apiKeyMasked: '',
    timeoutMs: 0,
  },
};
