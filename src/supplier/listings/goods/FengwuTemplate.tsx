/*
 * Renders the editor for goods: prompt, category and mode, basic fields, offers, origin with a
 * commission preview, brand facts, evidence and policies. The form lives in the workbench, and its
 * fields are edited by passing a function from the latest form to the next one. The prompt and the
 * preview are computed from the form on each render, so they follow every edit and are never
 * stored here.
 */
import { Copy } from 'lucide-react';
import { formatPlainYuan } from '#core/money.ts';
import { CommodityCodeEntry } from '#supplier/listings/code/CommodityCodeEntry.tsx';
import { FormSection } from '#supplier/listings/FormSection.tsx';
import type { ListingIntakeForm } from '#supplier/listings/form/listingForm.ts';
import {
  FENGWU_CATEGORIES,
  FENGWU_TEMPLATE_MODES,
  isFreshCategory,
  normalizeFengwuTemplateMode,
} from '#supplier/listings/form/listingKinds.ts';
import type { Workbench } from '#supplier/listings/useWorkbench.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleTiles } from '#ui/console/ConsoleCard.tsx';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { FieldTable } from '#ui/form/FieldTable.tsx';
import { ChoiceField, FieldGrid, SelectField, TextAreaField } from '#ui/form/fields.tsx';
import { TerritorySelector } from '#ui/territory/TerritorySelector.tsx';
import { commissionPreview } from './commissionPreview.ts';
import { buildFengwuAiPrompt } from './fengwuAiPrompt.ts';
import { GoodsEvidence } from './GoodsEvidence.tsx';
import { GoodsPolicies } from './GoodsPolicies.tsx';
import { BASIC_FIELDS, BRAND_ENTITY_TYPES, BRAND_FACT_FIELDS, COPY_FIELDS, isFamily } from './goodsFields.ts';
import { ProductLineEditor } from './ProductLineEditor.tsx';
import { SkuEditor } from './SkuEditor.tsx';

/** Fresh meat is sold by the cut. */
const withCategory = (form: ListingIntakeForm, productCategory: string): ListingIntakeForm => ({
  ...form,
  productCategory,
  ...(isFreshCategory(productCategory) && !isFamily(form) && { fengwuTemplateMode: 'MULTI_SKU' }),
});

/**
 * Writing to the clipboard can fail, for instance without permission or on a page that isn't
 * served securely. The catch then opens a dialog holding the prompt, so the text can still be
 * copied by hand.
 */
async function copyFengwuAiPrompt(prompt: string) {
  try {
    await navigator.clipboard.writeText(prompt);
    browserFeedback.alert('已复制物产上架 AI 提示词。');
  } catch {
    browserFeedback.prompt('复制下面的物产上架 AI 提示词', prompt);
  }
}

/**
 * The text is read-only because it derives from the form; to alter it, one edits the facts below.
 */
function AiPrompt({ prompt }: { prompt: string }) {
  return (
    <FormSection
      title="物产上架 AI 物料说明"
      hint="先把真实事实填到本页，再复制提示词给外部 AI，生成商品短简介、产地工艺、使用须知、平台审核说明和图片提示词后粘贴回来。"
      badge={
        <ConsoleButton icon={Copy} onClick={() => copyFengwuAiPrompt(prompt)}>
          复制提示词
        </ConsoleButton>
      }
    >
      <TextAreaField label="AI 提示词" hidesLabel readOnly rows={10} value={prompt} />
    </FormSection>
  );
}

function OriginPicker({ bench }: { bench: Workbench }) {
  // Codes and names take different ways: a chosen city code goes through change, while the names
  // that the picker reports go through prefill. The province code isn't part of the form but of
  // the workbench state, hence applyToThisForm.
  const { originProvinceCode, change, prefill } = bench;
  // Province and city are matched by their first two digits: 532900 belongs under 530000, but not
  // under 110000. On a mismatch the picker gets an empty province. Without a city, or without a
  // province, there is nothing to contradict and the workbench's province is passed on.
  const cityCode = bench.work.form.originTerritoryCode;
  // A code lookup may bring a city of another province, which the picker then finds by itself.
  const holdsCity = !cityCode || cityCode.startsWith(originProvinceCode.slice(0, 2));
  return (
    <TerritorySelector
      provinceLabel="商品真实产地（省级）"
      cityLabel="商品真实产地（市级）"
      helperText="商品产地必须来自统一地区目录。县、镇、景点等更细信息可通过展示地点和详情补充。"
      isField
      provinceCode={holdsCity ? originProvinceCode : ''}
      cityCode={cityCode}
      onProvinceCodeChange={(code) => bench.applyToThisForm((state) => ({ ...state, originProvinceCode: code }))}
      onCityCodeChange={(originTerritoryCode) => change((form) => ({ ...form, originTerritoryCode }))}
      onProvinceNameChange={(originProvinceName) => prefill((form) => ({ ...form, originProvinceName }))}
      onCityNameChange={(originCityName) => prefill((form) => ({ ...form, originCityName }))}
    />
  );
}

/** The editor of a local product. */
export function FengwuTemplate({ bench, platformFeeRate }: { bench: Workbench; platformFeeRate?: number | null }) {
  const { change } = bench;
  const { form } = bench.work;
  // The preview is given the whole form, since the price may come from its SKUs or product lines.
  // A missing rate is left for commissionPreview to settle, and the tile shows the rate it
  // returns, not the one passed in.
  const preview = commissionPreview(form, platformFeeRate);
  // Only the editor changes with the mode. Both saleSkus and productLines stay in the form, so
  // rows typed in one mode are there again after switching back.
  const Offers = isFamily(form) ? ProductLineEditor : SkuEditor;

  // Choosing FRESH also sets MULTI_SKU unless the form is a product family, and leaving FRESH
  // doesn't set the mode back. In the tiles the fee rate is a fraction and must be multiplied, 0.2
  // giving 20%, whereas the commission rate is already a percentage, 20 giving 20.00%. The brand
  // facts sit one level down, so their edit is applied to that object and the result put back into
  // the latest form.
  return (
    <>
      <AiPrompt prompt={buildFengwuAiPrompt(form, bench.fence.label)} />
      <FormSection>
        <div className="listing-choice">
          <SelectField
            label="物产细类"
            options={FENGWU_CATEGORIES}
            value={form.productCategory}
            onChange={(category) => change((latest) => withCategory(latest, category))}
          />
          <p className="listing-note">
            物产按成品上架模板填写：供应商负责文案、图片和证明材料，平台审核门面、交易边界与规格是否成立。
          </p>
        </div>
        <ChoiceField
          label="物产页面模板"
          options={FENGWU_TEMPLATE_MODES}
          value={form.fengwuTemplateMode}
          onChange={(mode) =>
            change((latest) => ({ ...latest, fengwuTemplateMode: normalizeFengwuTemplateMode(mode) }))
          }
        />
      </FormSection>
      <FormSection>
        <CommodityCodeEntry form={form} change={change} />
        <FieldTable fields={BASIC_FIELDS} values={form} onChange={change} />
      </FormSection>
      <Offers form={form} change={change} />
      <FormSection>
        <OriginPicker bench={bench} />
        <ConsoleTiles
          tiles={{
            平台服务费率: `${(preview.platformFeeRate * 100).toFixed(0)}%`,
            预计单件佣金: formatPlainYuan(preview.previewSellerCommissionAmount),
            预计佣金比例: `${preview.previewCommissionRate.toFixed(2)}%`,
          }}
        />
      </FormSection>
      <FormSection hint="商品录入按固定模板回填外部 AI 生成后的成品文案与视觉物料。系统只保存、校验并交给平台审核，不在链路内重新生成商品门面。">
        <FieldTable fields={COPY_FIELDS} values={form} onChange={change} />
      </FormSection>
      <FormSection
        title="品牌方与产地事实资料"
        hint="这里既是事实底稿，也是给外部 AI 的输入。供应商把生成后的品牌方介绍、产地说明和图片提示词粘贴回对应字段，平台负责审查。"
        badge={<TonePill label="事实包" tone="gold" />}
      >
        <FieldGrid>
          <SelectField
            label="品牌方类型"
            options={BRAND_ENTITY_TYPES}
            value={form.brandEntityType}
            onChange={(brandEntityType) => change((latest) => ({ ...latest, brandEntityType }))}
          />
        </FieldGrid>
        <FieldTable
          fields={BRAND_FACT_FIELDS}
          values={form.brandOriginFacts}
          onChange={(edit) => change((latest) => ({ ...latest, brandOriginFacts: edit(latest.brandOriginFacts) }))}
        />
      </FormSection>
      <GoodsEvidence form={form} change={change} />
      <GoodsPolicies form={form} change={change} />
    </>
  );
}
