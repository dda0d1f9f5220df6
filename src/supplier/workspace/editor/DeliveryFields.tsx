/*
 * Edits the shipping and return rules, which live under `policies.physicalCommerce`. The stored
 * values are laid over the defaults for display, and the same merge is repeated on the latest
 * policies when a field changes, so one edit stores the whole set and leaves the other policies
 * alone.
 */
import { RETURN_POLICY_LABELS } from '#catalogue/published/product/physicalTradePolicy.ts';
import { Block } from '#supplier/workspace/Block.tsx';
import {
  DEFAULT_DELIVERY,
  type DraftPolicies,
  type PhysicalCommerceDraft,
} from '#supplier/workspace/draft/policies.ts';
import { type Field, FieldTable } from '#ui/form/FieldTable.tsx';
import { optionsOf } from '#ui/form/fields.tsx';
import type { DraftCopy } from './DraftCopy.ts';

const DELIVERY_FIELDS: Field<PhysicalCommerceDraft>[] = [
  { path: 'shippingFee', label: '每单运费（元，包邮填 0）', kind: 'number', min: 0, step: 0.01 },
  { path: 'deliveryProvinces', label: '可配送省份简称（如北京、内蒙古；全国大陆填“大陆”）' },
  { path: 'shipWithinHours', label: '付款后几小时内发货', kind: 'number', min: 1 },
  {
    path: 'temperature',
    label: '储运方式',
    kind: 'select',
    options: optionsOf({ AMBIENT: '常温', CHILLED: '冷藏', FROZEN: '冷冻' }),
  },
  { path: 'noReasonReturn', label: '七日无理由退货', kind: 'select', options: optionsOf(RETURN_POLICY_LABELS) },
  {
    path: 'exceptionReason',
    label: '不适用的实际原因（不能免除质量责任）',
    kind: 'area',
    // The first test matters while nothing is chosen: an empty value also differs from
    // 'APPLICABLE' and would ask for a reason too early.
    when: ({ noReasonReturn }) => Boolean(noReasonReturn) && noReasonReturn !== 'APPLICABLE',
  },
];

/**
 * Without stored rules the spread adds nothing and the defaults stand; a stored key wins even when
 * its text was emptied.
 */
const deliveryOf = (policies: DraftPolicies) => ({ ...DEFAULT_DELIVERY, ...policies.physicalCommerce });

/** The defaults are only shown; they enter the draft with the first change. */
export function DeliveryFields({ values, change }: DraftCopy) {
  return (
    <Block
      title="配送与退货规则"
      note="运费按每笔订单收取，由供应商承担配送并取得运费；不参与平台服务费和归因收益计算。"
    >
      <FieldTable
        fields={DELIVERY_FIELDS}
        values={deliveryOf(values.policies)}
        onChange={(changed) =>
          change(({ policies }) => ({ policies: { ...policies, physicalCommerce: changed(deliveryOf(policies)) } }))
        }
      />
    </Block>
  );
}
