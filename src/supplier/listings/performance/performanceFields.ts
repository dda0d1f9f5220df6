/*
 * Describes the inputs for a show's texts as data: which template path each one edits, its label,
 * its size and an example. The lists divide the form into groups, and programme sections have
 * field lists of their own because their paths start at a section instead of the template. A path
 * must fit the shape in `performanceTemplate.ts`, so renaming a template field means changing it
 * here too.
 */
import type { ProgramSection } from '#catalogue/performances/record/performance.ts';
import type { Field } from '#ui/form/FieldTable.tsx';
import type { PerformanceListingTemplate } from './performanceTemplate.ts';

export type PerformanceFields = readonly Field<PerformanceListingTemplate>[];

/**
 * `productTitle` and `locationLabel` are also mirrored into the listing's name and shipping
 * origin. The schedule, duration, capacity and included labels are joined into its `coreSpec`.
 */
export const CARD_FIELDS: PerformanceFields = [
  { path: 'productTitle', label: '产品标题', wide: true, placeholder: '例：锡尼河的回声' },
  { path: 'epigraph', label: '题记', placeholder: '例：如果还有一处让你留恋的地方。' },
  { path: 'eyebrow', label: '首屏小标', placeholder: '例：呼伦贝尔现场 · 6月起逢周末' },
  { path: 'catalogLabel', label: '卡片顶部小标', placeholder: '例：呼伦贝尔现场' },
  { path: 'catalogStatus', label: '卡片状态', placeholder: '例：演出中' },
  { path: 'producerLine', label: '卡片右侧说明', placeholder: '例：QuenloTavrin出品 · 周末限定' },
  { path: 'locationLabel', label: '演出地点', placeholder: '例：内蒙古 呼伦贝尔 · 锡尼河畔' },
  { path: 'scheduleLabel', label: '开演规则', placeholder: '例：6月起 · 周六/周日傍晚' },
  { path: 'durationLabel', label: '演出时长', placeholder: '例：约2小时' },
  { path: 'capacityLabel', label: '席位规则', placeholder: '例：限定500座' },
  { path: 'includedLabel', label: '票价包含短标签', placeholder: '例：自助餐 · 奶茶' },
];

/**
 * The `lines` kind goes with fields the template holds as a list of strings, here `featureItems`
 * and `heroIntro`. `cardIntro` is one string and is mirrored into the listing's description.
 */
export const INTRO_FIELDS: PerformanceFields = [
  {
    path: 'cardIntro',
    label: '卡片介绍',
    kind: 'area',
    rows: 3,
    placeholder: '例：河边的草地上，晚饭先上桌。天黑以后，求亲、喜宴、送亲和圆舞依次开始。',
  },
  {
    path: 'featureItems',
    label: '这一晚包含（每行一个标签）',
    kind: 'lines',
    placeholder: '例：婚礼片段\n例：实景夜场\n例：自助餐与奶茶\n例：围火共舞',
  },
  {
    path: 'heroIntro',
    label: '首屏正文（每行一段）',
    kind: 'lines',
    rows: 6,
    placeholder: '例：夏天的周末，河边有一场婚礼等你来坐。\n例：座位围成一个圈，晚饭在日落时端上来。',
  },
];

/**
 * `soundscapeCopy` becomes the listing's `originCraftSummary` at every projection.
 */
export const SOUNDSCAPE_FIELDS: PerformanceFields = [
  { path: 'soundscapeTitle', label: '声景标题', wide: true, placeholder: '例：旷野声景 · 属于锡尼河的隐秘质感' },
  {
    path: 'soundscapeCopy',
    label: '声景说明',
    kind: 'area',
    placeholder: '例：团队实地收录河流、草地风声与原野白噪音，重构为轻柔的低频电子氛围音。',
  },
];

/**
 * The dotted paths reach into `priceStrategy` and must match the keys of `MIRRORED_FIELDS` letter
 * for letter, or the listing's `reviewFocusNote` and `usageNotice` stop following them.
 */
export const CLOSING_FIELDS: PerformanceFields = [
  {
    path: 'priceStrategy.rule',
    label: '定价策略',
    kind: 'area',
    placeholder: '例：早鸟票328元，正价票468元，现场票528元；7月及8月旺季上浮约20%。',
  },
  {
    path: 'priceStrategy.included',
    label: '票价包含 / 不包含',
    kind: 'area',
    rows: 3,
    placeholder: '例：票价含2小时演出、自助餐、奶茶；酒水、露营、接驳及保暖装备另计。',
  },
  { path: 'afterShowTitle', label: '演后续场标题', placeholder: '例：夜色留白：正场闭餐后，开放酒水续场' },
  {
    path: 'afterShowBoundary',
    label: '续场边界',
    placeholder: '例：正场闭餐后开放；酒水单独消费；自驾观众不建议饮酒。',
  },
  {
    path: 'afterShowCopy',
    label: '演后续场说明',
    kind: 'area',
    placeholder: '例：演出落幕后，正场餐饮停止供应。现场开放酒水续场，可继续停留、围坐、喝酒、聊天。',
  },
  {
    path: 'bookingNotice',
    label: '预约页须知（每行一条）',
    kind: 'lines',
    rows: 5,
    placeholder: '例：这是一场户外夜间演出，请带好外套。\n例：如遇恶劣天气，演出将延期或调整。',
  },
];

/**
 * There are eight, as many as `SECTION_SLOTS` in `performanceEdits.ts`, so a change to one count
 * calls for the same change to the other.
 */
export const PROGRAM_SECTION_HINTS = [
  '范例：暮色入场 · 围席食野',
  '范例：仪式启幕 · 哈达提亲',
  '范例：烟火升温 · 娘家婚宴',
  '范例：鲜活互动 · 藏戒对歌',
  '范例：情绪沉淀 · 送亲清唱',
  '范例：旷野长歌 · 读懂故土',
  '范例：自由狂欢 · 摇浩尔共舞',
  '范例：夜色留白 · 续场停留',
];

/**
 * The paths are the same for every section and only the examples differ. A section's `image` has
 * no entry here, since these are its texts alone.
 */
const sectionFields = (title: string, subtitle: string, copy: string): Field<ProgramSection>[] => [
  { path: 'title', label: '段落标题', placeholder: title },
  { path: 'subtitle', label: '副标题', placeholder: subtitle },
  { path: 'copy', label: '段落正文', kind: 'area', placeholder: copy },
];

/**
 * The opening is the first entry of `programSections`, so it takes the same fields as the rest of
 * the programme.
 */
export const OPENING_FIELDS = sectionFields(
  '例：暮色入场',
  '例：围席食野，卸下紧绷',
  '写清楚观众入场、围席、餐饮、灯光或第一段动作如何开始。',
);

export const PROGRAM_FIELDS = sectionFields(
  '例：仪式启幕',
  '例：哈达提亲，岁月温情',
  '写清楚这一段现场实际发生的内容、演员和观众的位置关系、音乐或餐饮如何进入。',
);
