/*
 * Builds one long Chinese text from the listing form: the role and tone rules, then the supplier's
 * facts, then the output format and the picture slots to describe. Small helpers turn facts, SKUs,
 * product lines and slots into lines, and put a visible marker where a value is missing.
 * `buildFengwuAiPrompt` gathers these into blocks and joins them; nothing is stored or sent from
 * here.
 */
import { codeOf } from '#core/serverValues.ts';
import { dotted } from '#core/texts.ts';
import {
  BRAND_MEDIA_SLOTS,
  type EvidenceSlot,
  PROOF_EVIDENCE_SLOTS,
  RAW_EVIDENCE_SLOTS,
} from '#supplier/listings/evidence/slots.ts';
import type { ListingIntakeForm } from '#supplier/listings/form/listingForm.ts';
import { FENGWU_CATEGORIES, FENGWU_TEMPLATE_MODES } from '#supplier/listings/form/listingKinds.ts';
import type { ListingProductLine, ListingSku } from '#supplier/listings/form/saleSkus.ts';
import { BRAND_FACT_FIELDS } from './goodsFields.ts';

const ROLE = '你是 QuenloTavrin 的物产编辑。请把供应商提供的基础事实，整理成可以直接复制进平台物产上架表单的成品物料。';

const TONE_RULES = [
  '不写大众电商话术，不做低价促销，不夸大功效，不催单。',
  '像熟悉这件东西的人那样平实地说话，不用“岁月沉淀”“匠心独运”“大自然的馈赠”“诗和远方”一类造作的词句。',
  '可以有画面，但每一句都要落回可交付的商品、规格、保存、物流或售后。',
  '不作无法核实的医疗、保健、稀缺、绝对口感或唯一产地承诺。',
  '只给可以直接粘贴的成品文案，不解释写作思路。',
];

/**
 * Column order for one SKU per line. The family format puts three columns for the product line in
 * front of it, so both formats share this tail.
 */
const SKU_ROW = '规格名｜规格｜售价｜底价｜库存｜可售状态｜说明';

const numbered = (entries: readonly string[]) => entries.map((entry, index) => `${index + 1}. ${entry}`);

/**
 * Marks a gap inside a SKU or product line as 待补, to be filled in, while `factLines` marks an
 * empty fact as 待生成, to be generated.
 */
const orGap = (text: string) => text || '待补';

const factLines = (facts: [label: string, value: string][]) =>
  facts.map(([label, value]) => `${label}：${value || '待生成'}`);

const slotLines = (slots: readonly EvidenceSlot[]) => numbered(slots.map(([label]) => label));

/**
 * The category goes through `codeOf` before it is compared; one that matches no entry is called
 * 物产.
 */
const fengwuCategoryLabel = (category: string) =>
  FENGWU_CATEGORIES.find(({ value }) => value === codeOf(category))?.label ?? '物产';

const fengwuTemplateModeLabel = (mode: string) =>
  FENGWU_TEMPLATE_MODES.find(({ value }) => value === mode)?.label ?? '单类型单规格';

function describeSaleSkus(skus: readonly ListingSku[]): string {
  // A row counts once it has a name, a price or a stock figure. A row with only a status or a note
  // is left out, so untouched rows do not reach the prompt.
  const filled = skus.filter((sku) => sku.name || sku.retailPrice || sku.supplyPrice || sku.stockQuantity);
  // The two SKU forms fill different fields: rows of a product line have `spec`, while the plain
  // SKU rows have `unitLabel`. Whichever is present is used, `spec` first.
  const describe = (sku: ListingSku) =>
    [
      sku.name || '规格待补',
      `规格=${orGap(sku.spec || sku.unitLabel)}`,
      `售价=${orGap(sku.retailPrice)}`,
      `底价=${orGap(sku.supplyPrice)}`,
      `库存=${orGap(sku.stockQuantity)}`,
      `状态=${sku.availability || 'AVAILABLE'}`,
      `说明=${orGap(sku.note)}`,
    ].join('；');
  // Numbering follows the filtered list, so if the first row is blank the second is printed as 1.
  // With no filled rows the result is an empty string, which callers replace with their own
  // marker.
  return numbered(filled.map(describe)).join('\n');
}

function describeProductLines(lines: readonly ListingProductLine[]): string {
  // A line with no name or description still counts if one of its SKUs has a name or a retail
  // price. A short label alone does not keep it.
  const filled = lines.filter(
    (line) => line.name || line.description || line.saleSkus.some((sku) => sku.name || sku.retailPrice),
  );
  const describe = ({ name, shortName, description, saleSkus }: ListingProductLine) =>
    `品类=${orGap(name)}；标签=${orGap(shortName)}；说明=${orGap(description)}\n规格：\n${orGap(describeSaleSkus(saleSkus))}`;
  return numbered(filled.map(describe)).join('\n\n');
}

/** The supplier's facts as a request to a model outside the platform. It is only ever shown and copied. */
export function buildFengwuAiPrompt(form: ListingIntakeForm, fenceLabel: string): string {
  const isFamily = form.fengwuTemplateMode === 'PRODUCT_FAMILY';
  // The province and city names win over the fence's label, which is used when they yield no text.
  // The result also stands in for an empty display location.
  const origin = dotted(form.originProvinceName, form.originCityName) || fenceLabel;
  // Each inner array is one block. Its lines are joined by single newlines and the blocks by a
  // blank line, so an item moved to another array changes the spacing of the text. The template
  // mode switches two blocks, the SKU facts and the format for them, and these have to agree.
  const blocks = [
    [ROLE],
    ['品牌调性：', ...numbered(TONE_RULES)],
    [
      '基础事实：',
      ...factLines([
        ['页面模板', fengwuTemplateModeLabel(form.fengwuTemplateMode)],
        ['商品 / 产品族名称', form.name],
        ['物产细类', fengwuCategoryLabel(form.productCategory)],
        ['商品编码', form.commodityCode || '无码 / 手工补录'],
        ['前台展示地点', form.displayLocation || origin],
        ['真实产地', origin],
        ['发货地', form.shippingOrigin],
        ['核心材质 / 规格', form.coreSpec],
        ['产地与工艺原始说明', form.originCraftSummary],
        ['使用 / 保存 / 注意事项', form.usageNotice],
        ['供应商希望平台重点核对', form.reviewFocusNote],
        ['建议零售价', form.retailPrice],
        ['供应商底价', form.supplyPrice],
        ['库存', form.inventory],
      ]),
    ],
    [
      '品牌方与产地事实：',
      ...factLines([['品牌方类型', form.brandEntityType]]),
      ...factLines(BRAND_FACT_FIELDS.map(({ label, path }) => [label, form.brandOriginFacts[path]])),
    ],
    isFamily
      ? ['产品族品类事实：', describeProductLines(form.productLines) || '待生成']
      : ['当前规格事实：', describeSaleSkus(form.saleSkus) || '待生成'],
    ['请按下面格式输出，不要增加多余解释：'],
    ['【商品 / 产品族名称】', '产品族标题不写具体规格；其它标题不堆叠包装数据，规格写进规格栏。'],
    ['【商品短简介】60-110 字，用于商品卡片和详情首段'],
    ['【核心材质 / 规格】用一段话写清材质、重量、批次或交付形态；产品族只写系列范围'],
    isFamily
      ? ['【产品族品类标签】', '每个规格写一行，便于粘贴：', `品类名｜短标签｜一句话说明｜${SKU_ROW}`]
      : ['【规格 / 售价】', SKU_ROW],
    ['【产地与工艺】1-2 段，写清从哪里来、怎么做、为什么是这个地方'],
    ['【商品亮点】3-5 条，每条 14-28 字'],
    ['【使用 / 保存 / 注意事项】3-5 条，可直接粘贴到上架表单'],
    ['【品牌方 / 产地介绍】80-160 字，只写可公开信息'],
    ['【服务、物流与售后说明】', '客服响应：', '发货时效：', '配送范围：', '退换货边界：', '特殊提醒：'],
    ['【平台审核说明】给总部看的 1 段，说明需要重点核对什么'],
    [
      '【图片生成提示词】',
      '为下列每个图位各写一条 35-70 字的中文图片提示词，画面真实、克制，符合 QuenloTavrin 的气质。',
    ],
    ['品牌方 / 产地图片：', ...slotLines(BRAND_MEDIA_SLOTS)],
    ['真实实拍证据包 / 商品详情图：', ...slotLines(RAW_EVIDENCE_SLOTS)],
    ['证明素材包：', ...slotLines(PROOF_EVIDENCE_SLOTS)],
  ];
  return blocks.map((lines) => lines.join('\n')).join('\n\n');
}
