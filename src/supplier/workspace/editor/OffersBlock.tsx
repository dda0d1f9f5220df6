/*
 * Draws the draft's offers as editable rows and lets the supplier add or remove them. A row has no
 * id of its own: its index is the React key as well as the place that edits and removal address,
 * so rows must be drawn in the order of `draft.offers`. Values stay texts here and become numbers
 * when the payload is built.
 */
import { Plus } from 'lucide-react';
import { isTravel } from '#catalogue/published/product/productSnapshot.ts';
import { PHASE1_CATEGORY_BY_CODE } from '#core/phase1Categories.ts';
import { textOf } from '#core/serverValues.ts';
import { Block } from '#supplier/workspace/Block.tsx';
import { emptyOffer, type OfferDraft } from '#supplier/workspace/draft/versionDraft.ts';
import { retailFromSettlementBase } from '#supplier/workspace/pricing.ts';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { FieldGrid, SelectField, TextField } from '#ui/form/fields.tsx';
import { NumberField } from '#ui/form/NumberField.tsx';
import type { DraftCopy } from './DraftCopy.ts';

export function OffersBlock(copy: DraftCopy) {
  const { values: draft, change } = copy;
  const label = PHASE1_CATEGORY_BY_CODE.get(draft.categoryCode)?.offerLabel ?? '规格';
  // The new row takes the first session of the latest draft, or an empty key where there are none.
  const add = () => change(({ offers, sessions }) => ({ offers: [...offers, emptyOffer(sessions)] }));
  return (
    <Block title={label} actions={<ConsoleButton icon={Plus} onClick={add}>{`增加${label}`}</ConsoleButton>}>
      {draft.offers.map((offer, index) => (
        <OfferRow key={index} {...copy} offer={offer} index={index} name={`${label} ${index + 1}`} />
      ))}
    </Block>
  );
}

function OfferRow({
  values: draft,
  change,
  offer,
  index,
  name,
}: DraftCopy & { offer: OfferDraft; index: number; name: string }) {
  // Gives an input its value and its handler together, so one key ties both to the same field.
  const bound = (key: keyof OfferDraft) => ({
    value: offer[key],
    // `with` copies the list instead of changing it, and throws a RangeError if the index is no
    // longer in the latest offers.
    onChange: (text: string) => change(({ offers }) => ({ offers: offers.with(index, { ...offer, [key]: text }) })),
  });
  // An unnamed first session starting at 2031-05-01T08:00 is offered as "班期／场次 1 2031-05-01
  // 08:00"; `trim` drops the gap left by a missing start. The retail price is worked out anew from
  // the base price on each drawing and is not part of the draft. The last remaining offer has no
  // remove button.
  return (
    <fieldset className="editor-row of-fields is-offer" aria-label={name}>
      <FieldGrid>
        {draft.sessions.length > 0 && (
          <SelectField
            label={isTravel(draft) ? '对应出发日期' : '对应班期／场次'}
            help={isTravel(draft) && '公开页面会把该方案的系统零售价归到这个出发日期下展示。'}
            options={draft.sessions.map((session, at) => ({
              value: session.clientKey,
              label: [session.name || `班期／场次 ${at + 1}`, session.startsAt.replace('T', ' ')].join(' ').trim(),
            }))}
            {...bound('sessionKey')}
          />
        )}
        <TextField label="编码" placeholder={`SKU-${index + 1}`} {...bound('skuCode')} />
        <TextField label="名称" required {...bound('name')} />
        <NumberField
          label="供应商结算底价（元）"
          help="填写希望结算保留的底价。"
          required
          min={0}
          step={0.01}
          {...bound('settlementBasePrice')}
        />
        <TextField
          label="系统零售价（底价 + 40%）"
          help="由平台自动计算，不能手工修改。"
          readOnly
          value={textOf(retailFromSettlementBase(offer.settlementBasePrice))}
        />
        <NumberField label="库存／名额" required min={0} {...bound('inventory')} />
        <NumberField label="单次上限" min={1} {...bound('maxPerOrder')} />
      </FieldGrid>
      {draft.offers.length > 1 && (
        <ConsoleButton tone="red" onClick={() => change(({ offers }) => ({ offers: offers.toSpliced(index, 1) }))}>
          移除方案
        </ConsoleButton>
      )}
    </fieldset>
  );
}
