/*
 * Draws the head of the listing form: the mode's title and badge, the product that the form was
 * started from, and the choice of kind with a note on it. It holds no state: what it shows comes
 * from `bench` and `texts`, and a newly chosen kind goes back through `bench.switchKind`.
 */
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleNotice } from '#ui/console/ConsoleNotice.tsx';
import { ConsoleSectionHeader } from '#ui/console/ConsolePanels.tsx';
import { SelectField } from '#ui/form/fields.tsx';
import { KIND_IS_CLOSED, LISTING_KINDS, type ListingKind, normalizeListingKind } from './form/listingKinds.ts';
import type { ModeTexts } from './modeTexts.ts';
import type { Workbench } from './useWorkbench.ts';

/**
 * Keyed by the whole union, so a kind added to `ListingKind` does not compile until it has a note
 * here.
 */
const KIND_NOTES: Record<ListingKind, string> = {
  FENGWU: '物产使用产地、规格、库存、物流、售后与凭证模板；生鲜肉类按部位维护今日售价、底价和库存。',
  PERFORMANCE: '演出产品按创作模板输出为演出卡片、自动图集、流程与预约页；这里只要求首图，其它图片跟随正文段落选填。',
  TRAVEL_ROUTE: '旅行线路保留 TravelRoute + Product 结构；供应商直接维护线路文案、行程、价格、成团规则和图片。',
  HABITAT: '民宿保留 HabitatProperty、房态日历和预订逻辑；民宿供应商直接维护房源与接待事实。',
};

export function ListingWorkbenchHead({ bench, texts }: { bench: Workbench; texts: ModeTexts }) {
  const { form, productWorkbenchMode: mode, productWorkbenchSource: source } = bench.work;
  // A stored listing may be of a kind that is no longer allowed.
  const options = LISTING_KINDS.map(([value, label]) => ({
    value,
    label,
    disabled: !bench.kinds.some(([allowed]) => allowed === value),
  })).filter(({ value, disabled }) => !disabled || value === form.productKind);
  // The filter above lets a disabled option through for the form's own kind alone. With FENGWU and
  // HABITAT allowed and a stored PERFORMANCE listing in the form, the select offers three options,
  // the third one disabled, and the red notice appears.
  const isClosed = options.some(({ value, disabled }) => disabled && value === form.productKind);

  return (
    <div className="listing-section">
      <ConsoleSectionHeader
        title={texts.title}
        subtitle={texts.hint}
        badge={<TonePill label={texts.label} tone={texts.tone} />}
        style={{ flexWrap: 'nowrap' }}
      />
      {source?.name && (
        <p className="listing-aside">
          参考来源：{source.name}
          {mode === 'DUPLICATE'
            ? '。这次会作为新商品重新提交，不会覆盖原商品。'
            : '。点击商品卡进入的默认就是这件商品的修改态。'}
        </p>
      )}
      <div className="listing-choice">
        <SelectField
          label="商品类型"
          options={options}
          value={form.productKind}
          onChange={(kind) => bench.switchKind(normalizeListingKind(kind))}
        />
        <p className="listing-note">{KIND_NOTES[form.productKind]}</p>
      </div>
      {isClosed && <ConsoleNotice tone="red">{KIND_IS_CLOSED}</ConsoleNotice>}
    </div>
  );
}
