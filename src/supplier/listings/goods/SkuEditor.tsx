/*
 * Shows a summary of the sale SKUs and the rows for editing them, with wording that depends on
 * whether the category is fresh goods. Fresh categories also get a section of daily sale rules.
 * `SkuRows` is the shared row list: it knows nothing of the form and reports an edit as a function
 * over a SKU list, which its user applies to the right place.
 */
import { FormCard, FormSection } from '#supplier/listings/FormSection.tsx';
import { replacedAt } from '#supplier/listings/form/formValues.ts';
import type { TemplateEditorProps } from '#supplier/listings/form/kindTemplate.ts';
import { isFreshCategory } from '#supplier/listings/form/listingKinds.ts';
import { freshSaleSummary, type ListingSku } from '#supplier/listings/form/saleSkus.ts';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleTiles } from '#ui/console/ConsoleCard.tsx';
import { type Field, FieldTable } from '#ui/form/FieldTable.tsx';
import { DAILY_RULE_FIELDS, skuFields } from './goodsFields.ts';

interface SkuRowsProps {
  skus: readonly ListingSku[];
  fields: Field<ListingSku>[];
  /**
   * The function is meant for the full stored list, not for `skus`, which may be just its first
   * part. Rows are addressed by index, so `skus` has to be a slice that starts at the front.
   */
  onChange: (change: (skus: ListingSku[]) => ListingSku[]) => void;
}

export function SkuRows({ skus, fields, onChange }: SkuRowsProps) {
  return (
    <div className="sku-rows">
      {skus.map((sku, index) => (
        <FormCard key={index} title={`规格 ${index + 1}`}>
          <FieldTable
            fields={fields}
            values={sku}
            onChange={(edit) => onChange((latest) => replacedAt(latest, index, edit))}
          />
        </FormCard>
      ))}
    </div>
  );
}

export function SkuEditor({ form, change }: Pick<TemplateEditorProps, 'form' | 'change'>) {
  const isFresh = isFreshCategory(form.productCategory);
  const isSingle = form.fengwuTemplateMode === 'SINGLE_SKU';
  const { priceLabel, availableCount, totalStock } = freshSaleSummary(form.saleSkus);
  // The fresh wording is chosen before the template mode is looked at, so a fresh listing in
  // `SINGLE_SKU` mode still gets the title 分部位售卖规格.
  const [title, hint] = isFresh
    ? ['分部位售卖规格', '每个部位单独维护今日售价、部位底价、库存和有货 / 少量 / 售罄状态。']
    : [isSingle ? '单规格售价' : '多规格售价', '规格名、售价、底价和库存会进入前台购买选择；单规格只需填写第一行。'];

  // In single mode only the first SKU is drawn, but edits run over the whole of `saleSkus`, so the
  // others stay in the form. The computed tile keys are the visible labels.
  return (
    <>
      <FormSection>
        <ConsoleTiles
          tiles={{
            主卡展示价: priceLabel,
            [isFresh ? '今日可售部位' : '可售规格']: `${availableCount} 个`,
            [isFresh ? '分部位库存' : '规格库存']: `${totalStock} 份`,
          }}
        />
      </FormSection>
      {isFresh && (
        <FormSection
          title="当日可售规则"
          hint="适用于鲜肉等按批次开放的物产。日价可在基准售价上下 5% 内浮动，超过 5% 需提交平台复核。"
          badge={<TonePill label="生鲜肉类" tone="gold" />}
        >
          <FieldTable
            fields={DAILY_RULE_FIELDS}
            values={form.saleAvailability}
            onChange={(edit) => change((latest) => ({ ...latest, saleAvailability: edit(latest.saleAvailability) }))}
          />
        </FormSection>
      )}
      <FormSection title={title} hint={hint}>
        <SkuRows
          skus={isSingle ? form.saleSkus.slice(0, 1) : form.saleSkus}
          fields={skuFields(isFresh)}
          onChange={(edit) => change((latest) => ({ ...latest, saleSkus: edit(latest.saleSkus) }))}
        />
      </FormSection>
    </>
  );
}
