/*
 * Edits the product lines of a product family, each with its own fields and its own SKUs. Edits
 * nest: a SKU edit is wrapped into a line edit, that into an edit of the line list, and that into
 * a form edit, so each level works on the latest value and not on the rendered one. New lines and
 * SKUs are appended, and their buttons are disabled at the limits.
 */
import { Plus } from 'lucide-react';
import { FormCard, FormSection } from '#supplier/listings/FormSection.tsx';
import { replacedAt } from '#supplier/listings/form/formValues.ts';
import type { TemplateEditorProps } from '#supplier/listings/form/kindTemplate.ts';
import {
  createListingProductLine,
  createListingSku,
  type ListingProductLine,
  MOST_PRODUCT_LINES,
} from '#supplier/listings/form/saleSkus.ts';
import { PairedFields } from '#supplier/listings/PairedFields.tsx';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { LINE_FIELDS, LINE_SKU_FIELDS } from './goodsFields.ts';
import { SkuRows } from './SkuEditor.tsx';

/** A stored line may hold more; they stay as they are. */
const SKUS_SHOWN = 4;

/**
 * `position` is zero-based and the id is one-based: the third SKU of the line at position 1
 * becomes `product-line-2-sku-3`. The id comes after the spread so that it replaces the one from
 * `createListingSku(0)`, which would otherwise not depend on the line.
 */
const withNewSku = (line: ListingProductLine, position: number): ListingProductLine => ({
  ...line,
  saleSkus: [
    ...line.saleSkus,
    { ...createListingSku(0), id: `product-line-${position + 1}-sku-${line.saleSkus.length + 1}` },
  ],
});

/**
 * The created line's own SKUs are dropped first, so that the single one it starts with gets an id
 * built from the line's position. With two lines present, that is `product-line-3-sku-1`.
 */
const withNewLine = (lines: ListingProductLine[]) => [
  ...lines,
  withNewSku({ ...createListingProductLine(lines.length), saleSkus: [] }, lines.length),
];

export function ProductLineEditor({ form, change }: Pick<TemplateEditorProps, 'form' | 'change'>) {
  const changeLines = (edit: (lines: ListingProductLine[]) => ListingProductLine[]) =>
    change((latest) => ({ ...latest, productLines: edit(latest.productLines) }));

  return (
    <FormSection
      title="产品族品类与规格"
      hint="前台详情页顶部会显示品类标签，点击后切换该品类下的规格和售价。产品族名称不要写具体规格。"
      badge={<TonePill label="产品族" tone="gold" />}
    >
      {form.productLines.map((line, index) => {
        const changeLine = (edit: (line: ListingProductLine) => ListingProductLine) =>
          changeLines((lines) => replacedAt(lines, index, edit));
        // Only the rows on display are cut to `SKUS_SHOWN`; the edit runs over the full
        // `saleSkus`. Since the slice starts at the front, a row's index is the same in both, and
        // SKUs past the fourth survive an edit. Keys by index hold because this editor only
        // appends.
        return (
          <FormCard key={index} title={`品类 ${index + 1}`}>
            <PairedFields fields={LINE_FIELDS} values={line} onChange={changeLine} />
            <p className="listing-note">品类内规格</p>
            <SkuRows
              skus={line.saleSkus.slice(0, SKUS_SHOWN)}
              fields={LINE_SKU_FIELDS}
              onChange={(edit) => changeLine((latest) => ({ ...latest, saleSkus: edit(latest.saleSkus) }))}
            />
            <ConsoleButton
              icon={Plus}
              disabled={line.saleSkus.length >= SKUS_SHOWN}
              onClick={() => changeLine((latest) => withNewSku(latest, index))}
            >
              增加规格
            </ConsoleButton>
          </FormCard>
        );
      })}
      <ConsoleButton
        icon={Plus}
        disabled={form.productLines.length >= MOST_PRODUCT_LINES}
        onClick={() => changeLines(withNewLine)}
      >
        增加品类
      </ConsoleButton>
    </FormSection>
  );
}
