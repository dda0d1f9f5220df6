/** A "key" is written only: the server tells its masked text in the field of the same name with "Masked" appended. */
type ConfigField = readonly [field: string, label: string, placeholder: string, kind?: 'key'];

/**
 * Describes one card of the configuration form. The section is the name of the record inside the
 * runtime configuration where the card's fields are read and written, so it has to match the
 * server's naming; title and hint are display texts and can be changed freely.
 */
export interface ConfigSection {
  section: string;
  title: string;
  hint: string;
  /**
   * Fields appear in this order. Their names double as React keys, so a name may occur only once
   * in a section.
   */
  fields: readonly ConfigField[];
}

/** Shown as a hint and never called. */
const DASHSCOPE_ADDRESS = 'https://dashscope.aliyuncs.com';

/**
 * Shared by the sections that have a mode. It is an ordinary text field: the placeholder names the
 * expected values, but nothing here enforces them.
 */
const MODE: ConfigField = ['mode', '模式', 'LOCAL_ONLY 或 REMOTE'];
/**
 * The kind "key" gives the field a password input and makes the form look for apiKeyMasked beside
 * it. The creative section spells out its own apiKey entry because its placeholder differs.
 */
const OWN_KEY: ConfigField = ['apiKey', '专用 API Key', '留空则继续使用共享 DashScope Key', 'key'];

/**
 * The form is drawn entirely from this table, in this order, so a further field needs only another
 * entry here, named as the server names it. Placeholders are examples and never reach the draft: a
 * field left empty stays empty and does not take the suggested model or address. Timeouts are
 * typed as text in milliseconds, so 180000 means three minutes.
 */
export const CONFIG_SECTIONS: readonly ConfigSection[] = [
  {
    section: 'shared',
    title: '共享 Key',
    hint: '未单独配置专用 Key 的模块会优先回退到这里。',
    fields: [
      ['dashscopeApiKey', 'DashScope 共享 Key', '新的 DashScope 共享 Key', 'key'],
      ['moonshotApiKey', 'Moonshot 共享 Key', '新的 Moonshot 共享 Key', 'key'],
    ],
  },
  {
    section: 'research',
    title: 'Research',
    hint: '控制知识检索 provider、模型、Base URL 与检索专用 Key。',
    fields: [
      MODE,
      ['providerType', 'Provider Type', 'OPENAI_COMPAT'],
      ['providerName', 'Provider Name', 'DASHSCOPE_QWEN'],
      ['baseUrl', 'Base URL', DASHSCOPE_ADDRESS],
      ['model', 'Model', 'qwen3-max'],
      OWN_KEY,
      ['timeoutMs', '超时（毫秒）', '180000'],
    ],
  },
  {
    section: 'creative',
    title: 'Creative',
    hint: '控制文案生成 provider、profile、自定义接口和专用 Key。',
    fields: [
      MODE,
      ['profile', 'Profile', 'QWEN3_MAX / KIMI_K2_5 / CUSTOM'],
      ['providerType', 'Provider Type', 'OPENAI_COMPAT 或 HTTP_JSON'],
      ['providerName', 'Provider Name', 'DASHSCOPE / KIMI / 自定义名称'],
      ['baseUrl', 'Base URL', 'OpenAI-compatible Base URL'],
      ['httpUrl', 'HTTP JSON URL', '仅 HTTP_JSON 模式使用'],
      ['model', 'Model', 'qwen3-max / kimi-k2.5'],
      ['apiKey', '专用 API Key', '留空则继续使用专用 env 或共享 Key', 'key'],
      ['timeoutMs', '超时（毫秒）', '18000'],
    ],
  },
  {
    section: 'travelImage',
    title: 'Travel Image',
    hint: '控制图像修整模型、视觉模型、搜索源与 OSS 回写参数。',
    fields: [
      ['model', 'Image Model', 'wanx2.1-imageedit'],
      ['generateModel', 'Generate Model', 'wanx2.1-t2i-turbo'],
      ['visionModel', 'Vision Model', 'qwen-vl-max-latest'],
      ['searchProvider', 'Search Provider', 'COMBINED_OPEN_IMAGES'],
      OWN_KEY,
      ['timeoutMs', '超时（毫秒）', '180000'],
      ['searchTimeoutMs', '搜索超时（毫秒）', '30000'],
      ['ossAccessKeyId', 'OSS Access Key ID', '新的 OSS Access Key ID', 'key'],
      ['ossAccessKeySecret', 'OSS Access Key Secret', '新的 OSS Access Key Secret', 'key'],
      ['bucket', 'Bucket', 'OSS Bucket'],
      ['endpoint', 'Endpoint', 'OSS Endpoint'],
      ['publicBaseUrl', 'Public Base URL', '公开访问前缀'],
      ['objectPrefix', 'Object Prefix', 'ai-recreation/travel/uat/'],
    ],
  },
  {
    section: 'videoVision',
    title: 'Video Vision',
    hint: '控制视频视觉审查的接口、模型和专用 Key。',
    fields: [
      MODE,
      ['provider', 'Provider', 'DASHSCOPE_QWEN_VL'],
      ['baseUrl', 'Base URL', `${DASHSCOPE_ADDRESS}/compatible-mode/v1`],
      ['model', 'Model', 'qwen-vl-plus-latest'],
      OWN_KEY,
      ['timeoutMs', '超时（毫秒）', '90000'],
    ],
  },
];
