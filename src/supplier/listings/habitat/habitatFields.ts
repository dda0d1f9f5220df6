/*
 * Describes the homestay form as tables of fields over one template object, which the editor draws
 * in order between its other parts. Longer runs of alike fields are written as pairs of path and
 * label and expanded by a `map` that adds what they share.
 */
import type { Field } from '#ui/form/FieldTable.tsx';
import type { HabitatListingTemplate } from './habitatTemplate.ts';

type Fields = readonly Field<HabitatListingTemplate>[];

/**
 * Two of these also feed the listing itself: a `basePrice` of 680 becomes both its supply price
 * and its retail price, and `capacityLabel` becomes its `coreSpec`. Prices are held as text, and
 * `inputMode` is just a keypad hint.
 */
export const PROPERTY_FIELDS: Fields = [
  { path: 'name', label: '房源名称', placeholder: '例：锡尼河河畔小院' },
  { path: 'locationLabel', label: '位置', placeholder: '例：呼伦贝尔 · 锡尼河畔' },
  { path: 'detailedAddress', label: '详细地址', placeholder: '例：内蒙古自治区呼伦贝尔市……（真实门牌／村屯）' },
  { path: 'navigationNote', label: '导航与定位', placeholder: '例：地图定位名称、坐标或最后一公里说明' },
  { path: 'spaceType', label: '房型 / 空间', placeholder: '例：整院 / 双床房 / 家庭套间' },
  { path: 'capacityLabel', label: '容量', placeholder: '例：2 间房，最多 4 位成人' },
  { path: 'roomCount', label: '房间数量', placeholder: '例：2 间' },
  { path: 'bedCount', label: '床位数量', placeholder: '例：3 张床' },
  { path: 'areaLabel', label: '面积', placeholder: '例：建筑面积约 120㎡' },
  { path: 'floorLabel', label: '楼层', placeholder: '例：地上一层 / 无楼层' },
  { path: 'basePrice', label: '基础日历价', placeholder: '例：680', inputMode: 'decimal' },
];

/**
 * A table of its own, though it has one field, so that the editor can place the cover picture
 * between the property fields and the summary.
 */
export const SUMMARY_FIELDS: Fields = [
  {
    path: 'summary',
    label: '房源简介',
    kind: 'area',
    placeholder: '写清真实空间、可住人数、接待方式、入住规则和不能承诺的边界，不写酒店广告腔。',
  },
];

/**
 * Fields of kind `lines` hold a list of strings, one for each line, whereas the rest hold a single
 * text. The `\n` in their placeholders shows two examples on separate lines.
 */
export const HOSTING_FIELDS: Fields = [
  {
    path: 'roomFacts',
    label: '房型 / 床型事实（每行一条）',
    kind: 'lines',
    wide: false,
    placeholder: '例：1 间 1.8m 大床房\n例：独立卫浴，24 小时热水',
  },
  {
    path: 'environmentFacts',
    label: '环境与配套（每行一条）',
    kind: 'lines',
    wide: false,
    placeholder: '例：步行 5 分钟到河岸\n例：可停车，有公共茶台',
  },
  { path: 'arrivalNote', label: '抵达说明', placeholder: '例：入住前 1 天联系确认到达时间' },
  { path: 'checkInTime', label: '最早入住时间', placeholder: '例：14:00' },
  { path: 'checkOutTime', label: '最晚退房时间', placeholder: '例：12:00' },
  { path: 'realNameRules', label: '实名入住规则', placeholder: '例：全部住客需提供有效身份证件登记' },
  { path: 'minorRules', label: '未成年人入住规则', placeholder: '例：须由监护人陪同并完成登记' },
  { path: 'hostingBoundary', label: '接待边界', placeholder: '例：不含接送，晚 22:00 后保持安静' },
  { path: 'hostingStyle', label: '接待方式', placeholder: '例：Tavrin本人接待，提供早茶和周边建议' },
  { path: 'guestFit', label: '适合客群', placeholder: '例：适合亲子或朋友小团，不适合深夜派对' },
  {
    path: 'bookingNotice',
    label: '入住 / 取消规则',
    kind: 'area',
    placeholder: '例：14:00 后入住，12:00 前退房；付款后进入房态锁定，取消按平台民宿退改规则执行。',
  },
];

/**
 * `as const` keeps the paths as literals, so the mapped table can be checked against the
 * template's type; with plain strings a misspelt path could not be told from a real one.
 */
const POLICIES = [
  ['parkingPolicy', '停车说明'],
  ['mealPolicy', '餐食说明'],
  ['petPolicy', '宠物规则'],
  ['smokingPolicy', '吸烟规则'],
  ['networkPolicy', '网络说明'],
  ['accessibilityNote', '无障碍说明'],
  ['taxAndFeeNotice', '税费和额外收费'],
  ['depositPolicy', '押金规则'],
  ['invoicePolicy', '开票规则'],
  ['cancellationPolicy', '取消退款规则'],
  ['emergencyAndSafetyNotice', '应急与安全提示'],
] as const;

/**
 * The fields share one placeholder, which asks the supplier to write "none" explicitly, so that a
 * blank answer is not mistaken for it.
 */
export const POLICY_FIELDS: Fields = POLICIES.map(([path, label]) => ({
  path,
  label,
  kind: 'area',
  rows: 3,
  wide: false,
  placeholder: '没有相关服务或收费时也请明确写无／不提供。',
}));

const COMMITMENTS = [
  ['guestRegistrationCommitment', '落实实名入住登记及依法需要的信息传输，不超范围使用住客信息'],
  ['fireSafetyCommitment', '持续落实消防安全检查、疏散和应急责任'],
  ['facilitySafetyCommitment', '持续保障房屋、用电、燃气和设施设备安全'],
  ['privacyCommitment', '保护住客隐私，严禁在私密空间安装偷拍设备'],
  ['foodSafetyCommitment', '提供餐饮时落实食品安全责任；不提供时也确认不擅自开展'],
] as const;

/**
 * Each commitment is its own checkbox, so the supplier confirms them one by one and the template
 * records them separately.
 */
export const COMMITMENT_FIELDS: Fields = COMMITMENTS.map(([path, label]) => ({ path, label, kind: 'check' }));
