/*
 * Describes the inputs of the facts form as data, in three lists that the panel draws as separate
 * tables and locks by different rights. Each path is a key of HabitatFactsForm, and the labels are
 * gathered again so that saving can name a field whose stored value clashes.
 */
import type { Field } from '#ui/form/FieldTable.tsx';
import { type HabitatFactsForm, SAMPLE_ENVIRONMENT_FACTS, SAMPLE_ROOM_FACTS } from './habitatFacts.ts';

/**
 * Properties written after the spread would override these. The literal types keep `kind` from
 * widening to string.
 */
const THREE_LINES = { kind: 'area', rows: 3 } as const;

/**
 * The codes are upper case, and habitatFactsFromHabitat raises a stored status to match, so
 * 'available' still selects the first option.
 */
const STATUSES = [
  { value: 'AVAILABLE', label: '可订' },
  { value: 'UNAVAILABLE', label: '暂不开放' },
  { value: 'MAINTENANCE', label: '维护中' },
];

type Fields = readonly Field<HabitatFactsForm>[];

export const NAMING_FIELDS: Fields = [
  { path: 'name', label: '民宿名称', placeholder: '如：草海边的木刻楞', required: true, wide: true },
  { path: 'summary', label: '一句话摘要', ...THREE_LINES, placeholder: '先讲清这处民宿和夜宿、次日出发的关系。' },
];

/**
 * A list of its own because the panel locks these two when commerce may not be managed. The price
 * stays text in the form, even with a number input.
 */
export const COMMERCIAL_FIELDS: Fields = [
  { path: 'basePrice', label: '基础价格', kind: 'number', min: 0, step: 0.01, placeholder: '388', required: true },
  { path: 'status', label: '可订状态', kind: 'select', options: STATUSES },
];

/**
 * The two facts fields ask for one fact per line, but splitFactLines also divides at commas, so
 * one line with a comma in it is sent as two facts.
 */
export const DESCRIBING_FIELDS: Fields = [
  { path: 'spaceType', label: '空间类型', placeholder: '独立房间 / 在地夜宿 / 木刻楞房间' },
  { path: 'capacityLabel', label: '容纳标签', placeholder: '2人独住 / 可加1位同伴' },
  {
    path: 'roomFactsText',
    label: '房间内部事实',
    kind: 'area',
    rows: 4,
    help: '一行一个真实事实，如床位、材质、火炉、窗、灯光。',
    placeholder: SAMPLE_ROOM_FACTS,
    wide: false,
  },
  {
    path: 'environmentFactsText',
    label: '外部环境事实',
    kind: 'area',
    rows: 4,
    help: '一行一个真实事实，如院落、道路、草场、河湾、村落关系。',
    placeholder: SAMPLE_ENVIRONMENT_FACTS,
    wide: false,
  },
  {
    path: 'arrivalNote',
    label: '到达说明',
    ...THREE_LINES,
    placeholder: '如：建议傍晚抵达；晚到需提前确认钥匙与接待方式。',
  },
  {
    path: 'hostingBoundary',
    label: '接待边界',
    ...THREE_LINES,
    placeholder: '明确什么能提供，什么不能提供。',
    wide: false,
  },
  {
    path: 'hostingStyle',
    label: '接待方式',
    ...THREE_LINES,
    placeholder: '如：安静接待，先安放夜晚，再安排次日出发。',
    wide: false,
  },
  {
    path: 'guestFit',
    label: '适合客群',
    ...THREE_LINES,
    placeholder: '如：适合傍晚抵达、次日继续出发的 1-2 位旅人。',
    wide: false,
  },
  {
    path: 'bookingNotice',
    label: '预订提醒',
    ...THREE_LINES,
    placeholder: '如：请先确认抵达时间、同行人数与是否需要早出发。',
    wide: false,
  },
  { path: 'locationLabel', label: '位置标签', placeholder: '如：呼伦贝尔草海边' },
  { path: 'villageName', label: '村落名称', placeholder: '如：黑山头' },
  { path: 'ethnicityLabel', label: '民族', placeholder: '如：蒙古族' },
  { path: 'folkArtLabel', label: '民艺', placeholder: '如：毡绣 / 木作 / 银饰' },
  { path: 'folkSongLabel', label: '民歌', placeholder: '如：呼麦 / 长调' },
  { path: 'notes', label: '补充备注', ...THREE_LINES, placeholder: '记录其它真实边界、提醒或后续补充方向。' },
];

/**
 * The cast hides a form key missing from all three lists, whose label would then be undefined in a
 * clash message. A new fact therefore needs an entry in one of them.
 */
export const FACT_LABELS = Object.fromEntries(
  [...NAMING_FIELDS, ...COMMERCIAL_FIELDS, ...DESCRIBING_FIELDS].map(({ path, label }) => [path, label]),
) as Record<keyof HabitatFactsForm, string>;
