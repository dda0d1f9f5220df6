/*
 * Declares what the travel editor shows: labels, examples and input kinds for the route, its
 * picture slots, packages, booking terms and days. The field tables bind by path, dotted for
 * nested values, while pictures and packages are bound by their position in an array. Changing a
 * path or an order here therefore changes where the typed data goes.
 */
import type { EvidenceSlot } from '#supplier/listings/evidence/slots.ts';
import type { Field } from '#ui/form/FieldTable.tsx';
import type { TravelTemplateDayPlan } from './dayPlans.ts';
import type { TravelRouteTemplate, TravelTemplatePackage } from './travelTemplate.ts';

/**
 * Days and nights are free text, and inputMode only suggests a keyboard. leadingCount later reads
 * the digits at the start, so 12天 counts as 12 and is then capped at 10 days.
 * themeMeta.regionLabel also becomes the shipping origin of the listing.
 */
export const ROUTE_FIELDS: readonly Field<TravelRouteTemplate>[] = [
  { path: 'name', label: '线路标题', wide: true, placeholder: '例：锡尼河草原 2 天 1 晚' },
  { path: 'days', label: '天数', placeholder: '2', inputMode: 'numeric' },
  { path: 'nights', label: '夜数', placeholder: '1', inputMode: 'numeric' },
  { path: 'themeMeta.regionLabel', label: '出发区域 / 集合地', placeholder: '例：内蒙古 呼伦贝尔' },
  { path: 'departureWindow', label: '开放行期', placeholder: '例：6-10月开放，周五或周六出发' },
  {
    path: 'headline',
    label: '一句话卖点',
    wide: true,
    placeholder: '例：海拉尔出发，6天5晚，走草原、河流、林区和湖边。',
  },
  {
    path: 'audience',
    label: '适合人群',
    wide: true,
    placeholder: '例：适合想看呼伦贝尔草原和林区、能接受长途车程的小团。',
  },
  {
    path: 'description',
    label: '线路简介',
    kind: 'area',
    placeholder: '直接填写前台使用的线路简介，建议控制在 80-140 字。',
  },
];

/**
 * The position of a row is its index in mediaUrls, and buildListingItinerary takes the first five
 * by that order as cover, region, experience, meal and room. Swapping two rows would put stored
 * pictures under the wrong heading and into the wrong nodes. The number of rows has to agree with
 * PICTURE_SLOTS, which is 6.
 */
export const TRAVEL_MEDIA_SLOTS: readonly EvidenceSlot[] = [
  ['线路首图', '用于详情页首屏和线路卡片。画面要对应真实目的地、季节和地貌，不使用泛化占位图。'],
  ['地域环境图', '用于交代地方感：草原、河谷、村落、林地、湖泊、街巷或抵达路上的真实空间。'],
  ['体验场景图', '用于承接行程体验：徒步、探访、手作、围坐、民歌、骑行或主理人带领。'],
  ['餐食图', '用于呈现餐桌、奶茶、地方食物或围席，画面要像真实接待场景。'],
  ['住宿图', '用于呈现夜宿、营地、民居、院落或房间，民居样式要符合当地民族与地域。'],
  ['补充图', '用于补足交通、活动细节、季节景观或线路中最重要的一个真实场景。'],
];

/**
 * The cards differ only in the example name. Both packages keep their own prices in the template,
 * but only those of the primary one reach the listing.
 */
const packageFields = (exampleName: string): Field<TravelTemplatePackage>[] => [
  { path: 'name', label: '方案名称', wide: true, placeholder: exampleName },
  { path: 'retailPrice', label: '线路售价', placeholder: '1680', inputMode: 'decimal' },
  { path: 'supplyPrice', label: '线路成本价', placeholder: '1180', inputMode: 'decimal' },
  { path: 'capacityLabel', label: '成团 / 人数', placeholder: '6人成团，12人封团' },
  { path: 'rule', label: '成团规则', placeholder: '未满6人可改期或退款' },
  {
    path: 'serviceScope',
    label: '服务范围',
    kind: 'area',
    rows: 2,
    placeholder: '例：住宿、接驳、餐食、向导、活动安排；自由行可写清不含项。',
  },
  {
    path: 'feeDetails',
    label: '费用包含 / 不含',
    kind: 'area',
    rows: 3,
    placeholder: '直接写清费用包含项和不包含项。',
  },
];

/** Of the first two packages; further ones are not edited here. */
export const PACKAGE_CARDS = [
  { title: '方案一', fields: packageFields('定制行') },
  { title: '方案二', fields: packageFields('自由行') },
];

/**
 * `as const` keeps kind as the literal 'area'; widened to string it would not fit the Field type.
 * It is spread first in each row, so a row can override a setting.
 */
const SHORT_AREA = { kind: 'area', rows: 3, wide: false } as const;

/**
 * inventory, servicePromise and bookingNotice are also copied into fields of the listing form. The
 * remaining answers are carried in the travel template alone.
 */
export const BOOKING_FIELDS: readonly Field<TravelRouteTemplate>[] = [
  { path: 'inventory', label: '可售名额', placeholder: '12', inputMode: 'numeric' },
  { path: 'servicePromise', label: '服务承诺', placeholder: '例：付款后 1 个工作日内确认行期和接待安排。' },
  {
    path: 'bookingNotice',
    label: '预约、退改与风险提示',
    kind: 'area',
    placeholder: '直接填写预约、取消、改期、天气与其它风险提示。',
  },
  { ...SHORT_AREA, path: 'shoppingArrangement', label: '购物安排', placeholder: '没有购物安排也请明确写“无购物安排”' },
  { ...SHORT_AREA, path: 'optionalPaidItems', label: '另行付费项目', placeholder: '没有另行付费项目也请明确写“无”' },
  {
    ...SHORT_AREA,
    path: 'contractBasis',
    label: '旅游合同及行程单',
    placeholder: '例：使用规范旅游合同，出发前提供最终行程单',
  },
  { ...SHORT_AREA, path: 'safetyNotice', label: '安全提示', placeholder: '写清天气、交通、户外、身体条件等真实风险' },
  {
    ...SHORT_AREA,
    path: 'complaintChannel',
    label: '投诉渠道',
    placeholder: '实际经营主体投诉电话、联系人或其它有效渠道',
  },
];

/**
 * Several of these answers fill in for others in the itinerary: summary for the morning and
 * afternoon plans, dining for lunch, eveningPlan for dinner. Typing a lodging name or summary
 * turns the day into an overnight stay, whatever number of nights is set.
 */
export const DAY_FIELDS: readonly Field<TravelTemplateDayPlan>[] = [
  { path: 'title', label: '日程标题', placeholder: '抵达草原 · 夜场入席' },
  { path: 'routeLabel', label: '节点路线', placeholder: '海拉尔 - 锡尼河' },
  { path: 'transportation', label: '交通说明', placeholder: '商务车接驳 / 自驾集合' },
  { path: 'dining', label: '餐饮安排', placeholder: '围席自助餐、奶茶、早餐' },
  { path: 'summary', label: '当日行程', kind: 'area', rows: 3, placeholder: '直接填写当天行程总述。' },
  { path: 'breakfast', label: '早餐', placeholder: '例：民宿早餐 / 自理' },
  { path: 'lunch', label: '午餐', placeholder: '例：在地餐桌 / 河谷简餐' },
  { path: 'dinner', label: '晚餐', placeholder: '例：围席晚餐 / 当地家常餐' },
  { ...SHORT_AREA, path: 'morningPlan', label: '上午安排', placeholder: '例：从住处出发，到河谷高坡看地形和草场。' },
  { ...SHORT_AREA, path: 'afternoonPlan', label: '下午安排', placeholder: '例：探访牧户或手作体验。' },
  {
    ...SHORT_AREA,
    path: 'eveningPlan',
    label: '晚上安排',
    placeholder: '例：回到住处晚餐，按当天情况安排民歌或自由休息。',
  },
  { path: 'lodging.name', label: '住宿名称', placeholder: '例：锡尼河民宿' },
  { path: 'lodging.summary', label: '住宿说明', placeholder: '例：2人一间，可补差升级' },
];
