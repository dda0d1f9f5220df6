/*
 * Lays out the service, logistics and returns policies of a goods listing as titled sections of
 * fields, followed by a section of fixed notes. The sections are data: small builders make the
 * field descriptions, `POLICIES` groups them by title and row, and the component walks that
 * record. Values are read from and written to the listing form through dotted paths, so adding a
 * policy question usually means adding one entry here.
 */
import { FormSection } from '#supplier/listings/FormSection.tsx';
import type { TemplateEditorProps } from '#supplier/listings/form/kindTemplate.ts';
import type { ListingIntakeForm } from '#supplier/listings/form/listingForm.ts';
import { type Field, FieldTable } from '#ui/form/FieldTable.tsx';
import { optionsOf } from '#ui/form/fields.tsx';

type Row = Field<ListingIntakeForm>;

/**
 * `Row['path']` ties the path to what `Field` accepts for the listing form, so the builders share
 * its type rather than widening it.
 */
const select = (path: Row['path'], label: string, options: Row['options']): Row => ({
  kind: 'select',
  path,
  label,
  options,
});
const toggle = (path: Row['path'], label: string): Row => ({ kind: 'check', path, label, wide: false });
const notes = (path: Row['path'], label: string): Row => ({ kind: 'area', path, label, rows: 3 });

/**
 * Option values are strings although the counts are numbers. For example, 2 with the deed 响应 gives
 * the value "2" and the label "2 小时内响应".
 */
const withinHours = (hours: number[], deed: string) =>
  hours.map((count) => ({ value: String(count), label: `${count} 小时内${deed}` }));

const DELIVERY_METHODS = optionsOf({
  EXPRESS: '快递发货',
  SAME_CITY: '同城配送',
  COLD_CHAIN: '冷链运输',
  LARGE_ITEM: '大件专送',
});

/** Each policy, row by row. */
const POLICIES: Record<string, Row[][]> = {
  服务政策: [
    [
      select('servicePolicy.responseSlaHours', '客服响应时效', withinHours([2, 12, 24, 48], '响应')),
      select(
        'servicePolicy.invoiceSupport',
        '发票支持',
        optionsOf({ NONE: '不支持开票', ELECTRONIC: '支持电子发票', ELECTRONIC_PAPER: '支持电子 / 纸质发票' }),
      ),
    ],
    [
      toggle('servicePolicy.authenticityGuarantee', '正品 / 原产承诺'),
      toggle('servicePolicy.giftPackagingSupport', '支持礼盒包装'),
      toggle('servicePolicy.customizationSupport', '支持定制沟通'),
      notes('servicePolicy.notes', '服务补充说明'),
    ],
  ],
  物流政策: [
    [
      select('logisticsPolicy.dispatchSlaHours', '发货时效', withinHours([24, 48, 72], '发货')),
      select(
        'logisticsPolicy.shippingFeeMode',
        '运费规则',
        optionsOf({ FREE: '包邮', CONDITIONAL_FREE: '满额包邮', COLLECT: '到付 / 运费另计' }),
      ),
      select(
        'logisticsPolicy.deliveryScope',
        '配送范围',
        optionsOf({ NATIONAL: '全国发货', EXCEPT_REMOTE: '除偏远地区外发货', LOCAL_ONLY: '仅限本地 / 同城' }),
      ),
      { kind: 'choices', path: 'logisticsPolicy.deliveryMethods', label: '配送方式', options: DELIVERY_METHODS },
      notes('logisticsPolicy.notes', '物流补充说明'),
    ],
  ],
  退换货政策: [
    [
      toggle('afterSalesPolicy.supportsSevenDayNoReason', '支持 7 天无理由'),
      toggle('afterSalesPolicy.supportsReturnRefund', '支持退货退款'),
      toggle('afterSalesPolicy.supportsExchange', '支持换货'),
    ],
    [
      select(
        'afterSalesPolicy.qualityIssueFreightBearer',
        '质量问题回寄运费',
        optionsOf({ SUPPLIER: '供应商承担', PLATFORM: '平台承担', BUYER: '买家承担' }),
      ),
      select(
        'afterSalesPolicy.nonQualityReturnFreightBearer',
        '非质量退货运费',
        optionsOf({ BUYER: '买家承担', SUPPLIER: '供应商承担' }),
      ),
      notes('afterSalesPolicy.specialNotes', '退换货补充说明'),
    ],
  ],
};

/**
 * Each text is also its own React key below, so two entries must not be identical. They are
 * rendered as plain text, so any markup typed here would show literally.
 */
const CLOSING_NOTES = [
  '物产地域围栏匹配“商品真实产地”，发货地仅用于物流履约；演出、旅行和民宿分别使用演出发生地、线路归属地和房源归属地。标准品可优先扫码 / 录码建档，非标手作则直接手工录入。',
  '`供应商底价` 是您希望保留的供货收入基线。`建议零售价` 作为平台锁价审核参考；当前平台服务费按固定规则收取，入口成交佣金由系统自动计算，不由供应商手工填写。',
  '请按本页模板准备可直接上架的文案、图片与证明材料；需要 AI 时使用上方提示词在外部生成，再粘贴或上传回本页交平台审核。',
];

export function GoodsPolicies({ form, change }: Pick<TemplateEditorProps, 'form' | 'change'>) {
  // Sections appear in the order `POLICIES` is written, because `Object.entries` keeps insertion
  // order for keys that are not integers. A field group is keyed by the path of its first field,
  // so two groups within one section must not start with the same path, and a group should not be
  // empty. Both kinds of group edit the whole form, which is why `change` is handed on unwrapped.
  return (
    <>
      {Object.entries(POLICIES).map(([title, rows]) => (
        <FormSection key={title} title={title}>
          {rows.map((fields) => (
            <FieldTable key={fields[0]?.path} fields={fields} values={form} onChange={change} />
          ))}
        </FormSection>
      ))}
      <FormSection>
        {CLOSING_NOTES.map((text) => (
          <p key={text} className="listing-note">
            {text}
          </p>
        ))}
      </FormSection>
    </>
  );
}
