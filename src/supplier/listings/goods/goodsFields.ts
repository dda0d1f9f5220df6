/*
 * Describes the fields of the goods form as data: which value a field edits, its label, its
 * placeholder and, where needed, when it is shown. The tables are grouped by the object they edit,
 * such as the listing form, the brand facts, the daily sale rules, a product line or a SKU. The
 * editors pass them to field components together with the matching object, and the prompt builder
 * reuses the brand fact labels.
 */
import type { BrandOriginFacts, ListingIntakeForm, SaleAvailability } from '#supplier/listings/form/listingForm.ts';
import type { ListingProductLine, ListingSku } from '#supplier/listings/form/saleSkus.ts';
import type { Field } from '#ui/form/FieldTable.tsx';
import { optionsOf } from '#ui/form/fields.tsx';

/**
 * `Path` is generic and the result is `as const`, so the path keeps its literal type and one
 * helper can serve tables over different objects.
 */
const area = <Path>(path: Path, label: string, rows: number, placeholder: string, wide = false) =>
  ({ kind: 'area', path, label, rows, placeholder, wide }) as const;

export const isFamily = (form: ListingIntakeForm) => form.fengwuTemplateMode === 'PRODUCT_FAMILY';

/**
 * Two entries edit `name` with opposite conditions, so just one of them shows and only its label
 * differs. The prices and stock of the form itself are asked for in family mode alone; in the
 * other modes the supplier enters them per SKU.
 */
export const BASIC_FIELDS: Field<ListingIntakeForm>[] = [
  { path: 'name', label: '产品族名称', when: isFamily },
  { path: 'name', label: '商品名称', when: (form) => !isFamily(form) },
  { path: 'displayLocation', label: '前台展示地点', placeholder: '例：呼伦贝尔 · 额尔古纳' },
  { path: 'shippingOrigin', label: '发货地 / 出库点' },
  { path: 'supplyPrice', label: '供应商底价', inputMode: 'decimal', when: isFamily },
  { path: 'retailPrice', label: '建议零售价（平台审核）', inputMode: 'decimal', when: isFamily },
  { path: 'inventory', label: '库存', inputMode: 'numeric', when: isFamily },
  area('description', '商品短简介', 4, '复制 AI 输出的【商品短简介】，用于商品卡片和详情首段，建议 60-110 字。', true),
];

/**
 * The prompt lists these four values among its facts and also asks for finished text on the same
 * topics, so the supplier can enter rough notes, then paste the polished version back over them.
 */
export const COPY_FIELDS: Field<ListingIntakeForm>[] = [
  {
    path: 'coreSpec',
    label: '核心材质 / 规格',
    placeholder: '范例：550ml / 山泉水 / PET 瓶装；925 银 / 吊坠约 3cm',
    wide: true,
  },
  area(
    'originCraftSummary',
    '产地与工艺一句话',
    3,
    '范例：采自西藏林芝山泉，原水过滤后灌装；大同银匠手工做旧敲纹。',
    true,
  ),
  area(
    'usageNotice',
    '使用 / 保存 / 注意事项',
    3,
    '范例：请避光冷藏保存；银饰避免接触香水与汗液，佩戴后擦拭收纳。',
    true,
  ),
  area('reviewFocusNote', '补充核对点', 3, '范例：请重点核对瓶身标签批次号；请核对银色是否偏冷灰而非亮银。', true),
];

export const BRAND_ENTITY_TYPES = optionsOf({
  PRODUCTION_AREA: '产区',
  PASTURE: '牧场',
  WORKSHOP: '工坊',
  WINERY: '酒坊 / 酒厂',
  WATER_SOURCE: '水源地',
  FARM: '农场 / 种植基地',
  COOP: '合作社 / 共建基地',
  BRAND_PROJECT: '品牌项目',
});

/**
 * The prompt builder walks this table too, printing each label with `brandOriginFacts[path]`. A
 * field added here therefore adds a line to the prompt, and its path must be a direct key of
 * `BrandOriginFacts`, not a dotted one.
 */
export const BRAND_FACT_FIELDS: Field<BrandOriginFacts>[] = [
  area('location', '位置 / 场域', 3, '范例：呼伦贝尔草原腹地；村子旁的手作工坊；水源保护区外的灌装点。'),
  area('scale', '规模 / 产能', 3, '范例：年出栏有限；合作牧户约 12 户；日灌装能力约 3000 瓶；手作月产约 80 件。'),
  area('conditions', '自然 / 生产条件', 3, '范例：草场、水源、发酵条件、晾晒条件、工位条件、原料储存条件。'),
  area('process', '生产 / 制作过程', 3, '范例：放牧、采集、清洗、发酵、蒸馏、编织、打磨、包装等真实流程。'),
  area('publicNotes', '可公开说明', 3, '可以进入前台品牌方介绍页的信息。'),
  area('privateNotes', '内部核对说明', 2, '只给平台审核，不进入前台，例如真实供应商主体、底层合作关系、暂不公开批次。'),
];

/**
 * Shown for fresh categories only, and edited against `saleAvailability`, which belongs to the
 * listing as a whole and not to one SKU.
 */
export const DAILY_RULE_FIELDS: Field<SaleAvailability>[] = [
  area('statusLabel', '可拍状态文案', 2, '范例：今日可拍'),
  area('soldOutLabel', '售罄状态文案', 2, '范例：本批售罄'),
  area('dispatchLabel', '发出 / 到家说明', 2, '范例：当天鲜宰后发出，72 小时冷链 / 空运到家'),
  area('rule', '可售规则', 3, '范例：当天有肉才可拍；本批售完显示售罄；下一批待牧场确认。'),
  area(
    'proof',
    '定价依据 / 市场说明',
    3,
    '范例：主力规格均价约 68 元 / 500g，按当天鲜宰、冷链 / 空运到家的价格带定价。',
  ),
  area('floatLimitRate', '日价浮动上限（%）', 2, '范例：5'),
  area(
    'floatRule',
    '日价浮动规则',
    2,
    '范例：同一已上架生鲜肉商品，当日批次价可在基准售价上下 5% 内调整；超过 5% 提交平台复核。',
    true,
  ),
];

/**
 * Shared by both SKU tables, so the codes stay the same for plain SKUs and those of a product
 * line. The prompt prints an empty status as `AVAILABLE`.
 */
const AVAILABILITY: Field<ListingSku> = {
  path: 'availability',
  label: '可售状态',
  kind: 'select',
  options: optionsOf({ AVAILABLE: '有货', LOW_STOCK: '少量', SOLD_OUT: '售罄' }),
};

/**
 * `inputMode` only suggests an on-screen keypad with a decimal point; it does not stop other text
 * from being entered.
 */
const figure = (path: keyof ListingSku, label: string, placeholder: string): Field<ListingSku> => ({
  path,
  label,
  placeholder,
  inputMode: 'decimal',
});

/**
 * A function, because labels and placeholders depend on the category while the paths do not. A
 * value typed as 今日售价 for fresh goods is the same `retailPrice` that reads 售价 otherwise, so
 * changing the category relabels it without moving it.
 */
export const skuFields = (isFresh: boolean): Field<ListingSku>[] => [
  { path: 'name', label: '规格名称', placeholder: isFresh ? '鲜牛腩 2500g' : '325ml*12瓶' },
  {
    path: 'unitLabel',
    label: '内部折算说明（不直接露出）',
    placeholder: isFresh ? '约 63.6 元 / 500g' : '约 19.8 元 / 瓶',
  },
  figure('baseRetailPrice', isFresh ? '基准售价（5% 浮动锚）' : '参考标价（可等于售价）', '318'),
  figure('retailPrice', isFresh ? '今日售价' : '售价', '318'),
  figure('supplyPrice', isFresh ? '部位底价' : '供应商底价', '180'),
  figure('stockQuantity', isFresh ? '今日库存' : '库存', '12'),
  { path: 'batchDate', label: '本批次日期', placeholder: '2026-05-21' },
  { path: 'cutoffTime', label: '截单时间', placeholder: '11:00' },
  { path: 'dispatchAt', label: '预计发出时间', placeholder: '当天鲜宰后发出' },
  { path: 'cutLabel', label: isFresh ? '部位 / 材质' : '品类 / 材质', placeholder: isFresh ? '鲜牛肉' : '桦树汁' },
  { path: 'badge', label: '标签', placeholder: '主推标准款' },
  { path: 'note', label: '说明', placeholder: '当天鲜宰后进入冷链 / 空运。' },
  AVAILABILITY,
];

export const LINE_FIELDS: Field<ListingProductLine>[] = [
  { path: 'name', label: '品类名称', placeholder: '100%桦树汁原液' },
  { path: 'shortName', label: '顶部短标签', placeholder: '原液' },
  { path: 'description', label: '一句话说明', placeholder: '春季采集的白桦树汁，经膜过滤锁鲜，口感清透微甜。' },
  { path: 'heroImage', label: '品类首图（可选）', placeholder: 'https://example.com/hero.jpg' },
];

/**
 * A shorter set than `skuFields`: it asks for `spec` in place of `unitLabel`, and has no reference
 * price, batch date, cutoff or dispatch time.
 */
export const LINE_SKU_FIELDS: Field<ListingSku>[] = [
  { path: 'name', label: '规格名称', placeholder: '原液 325ml*12瓶' },
  { path: 'spec', label: '规格', placeholder: '325ml/瓶，12瓶/箱' },
  figure('retailPrice', '售价', '238'),
  figure('supplyPrice', '供应商底价', '168'),
  figure('stockQuantity', '库存', '80'),
  { path: 'badge', label: '标签', placeholder: '当前主推' },
  { path: 'note', label: '说明', placeholder: '常温零添加锁鲜，以瓶身标签为准。' },
  AVAILABILITY,
];
