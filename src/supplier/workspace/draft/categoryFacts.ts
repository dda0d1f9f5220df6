/*
 * Lays down which facts a supplier fills in for each product category and converts them between
 * the form and the stored record. The form holds texts, so factsToPayload turns a journey's
 * duration into a number and its days into `itinerary`, and the programme lines of a show into
 * `programs`; factsFromPayload undoes both on opening. The other categories are stored with the
 * fields they are typed in. Both directions rest on the same field keys, so a key renamed here no
 * longer finds what was stored under the old one.
 */
import type { CategoryCode } from '#core/phase1Categories.ts';
import { listOf, recordOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { splitNonEmptyLines } from '#core/texts.ts';
import { wholeNumberOf } from './conversions.ts';
import { itineraryDayList } from './itinerary.ts';

/** The texts of a category's fields, a journey's `itineraryItems`, and whatever the platform has added. */
export type CategoryFacts = ServerRecord;

/**
 * The `key` is at once the field's name in the draft, in the stored facts and in the lookup of
 * labels when two drafts clash. A `label` can be reworded without touching stored data.
 */
export interface FactField {
  key: string;
  label: string;
  placeholder?: string;
  /** With rows it takes several lines. */
  rows?: number;
}

const line = (key: string, label: string, placeholder?: string): FactField => ({ key, label, placeholder });
/**
 * Takes no placeholder: the programmes of a show, which need one, spread this result and add it.
 */
const lines = (key: string, label: string, rows = 3): FactField => ({ key, label, rows });

/**
 * Kept apart from the table because it serves twice, for its own category and for a category code
 * that the table doesn't know.
 */
const CULTURAL_FACTS = [
  line('productName', '产品名称'),
  line('materials', '材料'),
  line('dimensions', '尺寸／规格'),
  line('productionPlace', '实际生产地'),
  line('careInstructions', '使用或保养说明'),
  line('handmadeVariation', '手工差异说明'),
  line('manufacturerName', '生产厂商名称'),
  line('manufacturerAddress', '生产厂商地址'),
  line('weight', '重量'),
  line('qualityBasis', '质量合格依据'),
  line('safetyWarnings', '安全警示／不适用说明'),
];

/**
 * The annotation lets any string be looked up and admits that nothing may be found, while
 * `satisfies` makes the compiler refuse the table if a CategoryCode has no list.
 */
const FACT_FIELDS: Readonly<Partial<Record<string, FactField[]>>> = {
  TRAVEL_DOMESTIC: [
    line('departurePlace', '出发地', '例：北京'),
    line('destinationSummary', '目的地', '例：锡林郭勒草原'),
    line('durationDays', '行程天数'),
    lines('transportStandard', '交通标准'),
    lines('accommodationStandard', '住宿标准'),
    lines('diningStandard', '餐饮标准'),
    lines('inclusions', '费用包含'),
    lines('exclusions', '费用不含'),
    lines('shoppingArrangement', '购物安排（没有也应明确写无）'),
    lines('optionalPaidItems', '另行付费项目（没有也应明确写无）'),
    lines('minimumGroupSize', '成团规则'),
    lines('suitability', '适合人群与限制'),
    lines('safetyNotice', '安全提示'),
    lines('contractBasis', '旅游合同及行程单说明'),
    lines('complaintChannel', '投诉渠道'),
  ],
  PERFORMANCE_LIVE: [
    line('organizerName', '实际举办单位', '必须与资质及场次依据对应'),
    line('performanceName', '演出名称'),
    { ...lines('programsText', '节目与主要演职人员', 4), placeholder: '每行一个节目，格式：节目名|演员甲、演员乙' },
    lines('admissionRules', '入场与年龄规则', 4),
    lines('safetyRules', '安全与现场管理提示', 4),
  ],
  HABITAT_STAY: [
    line('spaceType', '空间类型', '例：整院、独立房间、营地'),
    line('locationLabel', '位置说明', '例：呼伦贝尔市额尔古纳市恩和村'),
    line('detailedAddress', '详细经营地址', '填写可核查的实际接待地址'),
    line('navigation', '抵达与导航方式', '写清导航点、接驳或步行方式'),
    line('guestCapacity', '最多接待人数', '例：8 人'),
    line('roomCount', '房间数', '例：4 间'),
    line('bedCount', '床位数', '例：6 张'),
    line('area', '使用面积', '例：约 180 平方米'),
    line('floor', '楼层信息', '例：地上 2 层，无电梯'),
    line('checkInTime', '入住时间', '例：14:00 后'),
    line('checkOutTime', '退房时间', '例：12:00 前'),
    line('parking', '停车情况', '没有时明确写无'),
    line('meals', '餐食情况', '不提供时明确写不提供'),
    line('pets', '宠物规则', '允许或不允许及具体边界'),
    line('smoking', '吸烟规则', '写清允许区域或全面禁烟'),
    line('network', '网络情况', '例：公共区域和客房提供 Wi-Fi'),
    line('accessibility', '无障碍情况', '不具备时如实说明'),
    line('taxesAndFees', '税费及其他费用', '没有额外费用时明确写无'),
    line('deposit', '押金规则', '不收取时明确写无'),
    line('invoice', '发票说明', '写明开票主体与方式'),
    lines('roomDescription', '房间与床位说明'),
    lines('environmentFacilities', '环境与设施说明'),
    lines('arrivalNote', '到达及接待说明'),
    lines('realNameRules', '实名入住规则'),
    lines('minorRules', '未成年人入住规则'),
    lines('hostingBoundary', '接待服务边界'),
    lines('guestFit', '适合人群与限制'),
    lines('emergencySafety', '紧急与安全说明'),
  ],
  GOODS_PREPACKAGED_FOOD: [
    line('productName', '食品名称'),
    line('netContent', '净含量'),
    line('ingredients', '配料表'),
    line('nutritionFacts', '营养成分表'),
    line('shelfLife', '保质期'),
    line('storageConditions', '贮存条件'),
    line('foodProductionLicenseNo', '食品生产许可证编号'),
    line('productStandardCode', '产品标准代号'),
    line('productionPlace', '生产地'),
    line('allergenNotice', '致敏物质提示／明确不含情况'),
    line('producerName', '生产者名称'),
    line('producerAddress', '生产者地址'),
    line('producerContact', '生产者联系方式'),
    line('productionDateAndBatch', '生产日期和批次标示方式'),
  ],
  GOODS_CULTURAL_CREATIVE: CULTURAL_FACTS,
} satisfies Record<CategoryCode, FactField[]>;

/** In the order of the form. All must be filled before a review, none before a save. */
export const factFieldsOf = (categoryCode: string): readonly FactField[] => FACT_FIELDS[categoryCode] ?? CULTURAL_FACTS;

/**
 * The order of the spreads matters: a journey's '3' replaces the blank `durationDays` from the
 * first one, with three blank days to match. For other categories the condition is false, and
 * spreading false adds nothing.
 */
export const emptyCategoryFacts = (categoryCode: string): CategoryFacts => ({
  ...Object.fromEntries(factFieldsOf(categoryCode).map(({ key }) => [key, ''])),
  ...(categoryCode === 'TRAVEL_DOMESTIC' && { durationDays: '3', itineraryItems: itineraryDayList([], 3) }),
});

const without = (facts: ServerRecord, ...keys: string[]) =>
  Object.fromEntries(Object.entries(facts).filter(([key]) => !keys.includes(key)));

function programOf(typed: string) {
  // '蝉之歌|甲、乙' becomes the name 蝉之歌 with the performers 甲 and 乙. Without a `|` the whole line is
  // the name and there are no performers; what follows a second `|` is not kept.
  const [name = '', performers = ''] = typed.split('|');
  return { name: name.trim(), performers: splitNonEmptyLines(performers.replaceAll('、', '\n')) };
}

export function factsToPayload({ categoryCode, facts }: { categoryCode: string; facts: CategoryFacts }): ServerRecord {
  if (categoryCode === 'TRAVEL_DOMESTIC') {
    // A blank duration counts as 0 here, yet the list below still has one day, its minimum. Above
    // MAX_DURATION_DAYS the number is sent as typed, while the list stops at 365 entries.
    const durationDays = wholeNumberOf(textOf(facts.durationDays)) ?? 0;
    const itinerary = itineraryDayList(facts.itineraryItems, durationDays).map(({ day, title, summary }) => ({
      day,
      title: title.trim(),
      summary: summary.trim(),
    }));
    return { ...without(facts, 'itineraryItems', 'itineraryText'), durationDays, itinerary };
  }
  if (categoryCode === 'PERFORMANCE_LIVE') {
    const programs = splitNonEmptyLines(textOf(facts.programsText)).map(programOf);
    return { ...without(facts, 'programsText'), programs };
  }
  return facts;
}

export function factsFromPayload(categoryCode: string, stored: ServerRecord): CategoryFacts {
  // The blank fields lie underneath, so that a fact missing from the stored record opens as '' and
  // not as undefined.
  const facts = { ...emptyCategoryFacts(categoryCode), ...stored };
  if (categoryCode === 'TRAVEL_DOMESTIC') {
    // A duration left blank is stored as 0 and has to open blank again. It is read from `stored`,
    // not `facts`, or a record without a duration would show the '3' of a new draft.
    const durationDays = textOf(stored.durationDays || '');
    const itineraryItems = itineraryDayList(stored.itinerary, durationDays);
    return { ...without(facts, 'itinerary', 'itineraryText'), durationDays, itineraryItems };
  }
  if (categoryCode === 'PERFORMANCE_LIVE') {
    // The reverse of programOf. A programme without performers keeps its `|`, as in '多耶|', and is
    // read the same way on the next save.
    const programs = listOf(stored.programs)
      .map(recordOf)
      .map(({ name, performers }) => `${textOf(name)}|${listOf(performers).map(textOf).join('、')}`);
    return { ...without(facts, 'programs'), programsText: programs.join('\n') };
  }
  return facts;
}
