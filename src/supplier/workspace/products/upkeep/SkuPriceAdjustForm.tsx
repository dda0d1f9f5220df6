/*
 * Lets a supplier type a new settlement base price for one SKU and sends it together with the
 * retail price that follows from it. What is typed lives in useTickedValues; the retail price, the
 * before-and-after comparison and the right to send are worked out from it on each render.
 * SelfReviewForm lays out the tick, the comparison and the submit button around the fields.
 */
import { formatPlainYuan, toCents } from '#core/money.ts';
import { textOf } from '#core/serverValues.ts';
import type { StoredSession, StoredSku } from '#supplier/workspace/draft/storedVersion.ts';
import { retailFromSettlementBase, settlementBaseOf } from '#supplier/workspace/pricing.ts';
import { sessionLabel } from '#supplier/workspace/sessionLabel.ts';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { TextField } from '#ui/form/fields.tsx';
import { NumberField } from '#ui/form/NumberField.tsx';
import { SelfReviewForm, type UpkeepFormProps, useTickedValues } from './SelfReviewForm.tsx';

type Yuan = number | string | null;

const yuan = (amount: Yuan) => (amount === null ? '¥--' : formatPlainYuan(amount));

const pricesText = (base: Yuan, retail: Yuan) => `结算底价 ${yuan(base)}／零售价 ${yuan(retail)}`;

interface SkuPriceAdjustFormProps extends UpkeepFormProps {
  sku: StoredSku;
  session: StoredSession | undefined;
}

export function SkuPriceAdjustForm({ sku, session, onChange }: SkuPriceAdjustFormProps) {
  const current = settlementBaseOf(sku);
  // The key holds the SKU's id, so that values typed for one SKU are kept apart from another's.
  // The form starts from the price in force.
  const { values, bound, tick, note, send, isSending } = useTickedValues(
    `price ${sku.id}`,
    { base: textOf(current) },
    onChange,
  );
  const { base } = values;
  const retailPrice = retailFromSettlementBase(base);
  // Amounts are compared in cents, so 12.50 typed over a stored 12.5 is no change. While this is
  // false there is no comparison to show and onSubmit sends nothing; it also narrows retailPrice
  // to a value that is not null.
  const isChanged = retailPrice !== null && toCents(base) > 0 && toCents(base) !== toCents(current);
  return (
    <SelfReviewForm
      title={session ? `${sessionLabel(session)} · ${sku.name}` : sku.name}
      subtitle={`当前结算底价 ${yuan(current)} · 当前系统零售价 ${yuan(sku.retailPrice)}`}
      badge={<TonePill label="发布中的价格规格" tone="green" />}
      comparison={
        isChanged ? { before: pricesText(current, sku.retailPrice), after: pricesText(base, retailPrice) } : undefined
      }
      tick={{
        ...tick,
        label:
          '我作为当前登录的供应商操作人，已核对上述修改前后价格；提交后立即作用于新订单，既有订单及其价格快照不追溯修改。系统将记录我的账号、时间、修改前后值和说明。',
      }}
      submitLabel="确认并立即生效"
      isIncomplete={!base}
      isSending={isSending}
      onSubmit={async () =>
        isChanged && send({ skuId: sku.id, settlementBasePrice: base, retailPrice, reason: note.value })
      }
    >
      <NumberField
        label="新供应商结算底价（元）"
        help="只调整当前已发布规格的结算底价。"
        required
        min={0.01}
        step={0.01}
        {...bound('base')}
      />
      <TextField
        label="新系统零售价（底价 + 40%）"
        help="由系统计算，不能手工修改。"
        readOnly
        value={textOf(retailPrice)}
      />
      <TextField label="调价说明（选填）" placeholder="例：旺季资源成本调整" {...note} />
    </SelfReviewForm>
  );
}
