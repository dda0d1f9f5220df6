/*
 * Draws the form of the trade configuration from field lists, grouped by purpose. It keeps no
 * values of its own: they come in whole, and an edit goes out as a path with its new value, for
 * the owner to record. The trade mode in those values decides which further groups appear.
 */
import { type ReactNode, useId } from 'react';
import { FieldTable } from '#ui/form/FieldTable.tsx';
import { valueAt } from '#ui/form/paths.ts';
import {
  type ConfigField,
  LIMIT_FIELDS,
  MODE_FIELDS,
  NATURAL_PAYOUT_REVISION,
  NATURAL_PAYOUT_TEXT_FIELDS,
  POLICY_FIELDS,
  SUPPLIER_ONBOARDING_FLAGS,
  SUPPLIER_ONBOARDING_OVERRIDE_FIELDS,
  SUPPLIER_ONBOARDING_REVISION,
  SUPPLIER_ONBOARDING_TEXT_FIELDS,
  type TradeCapabilities,
  WHITELIST_FIELDS,
} from './configFields.ts';

function Group({ title, note, children }: { title: string; note?: string; children: ReactNode }) {
  // A generated id ties the section to its heading, so that several groups on one page do not
  // clash.
  const id = useId();
  return (
    <section className="trade-group" aria-labelledby={id}>
      <header>
        <h4 id={id}>{title}</h4>
        {note && <p className="hq-muted">{note}</p>}
      </header>
      {children}
    </section>
  );
}

interface CapabilityFieldsProps {
  values: TradeCapabilities;
  onEdit: (path: string, typed: unknown) => void;
}

export function CapabilityFields({ values, onEdit }: CapabilityFieldsProps) {
  // `FieldTable` reports a change as a function over all values. It is applied here and only the
  // value at the edited path is passed on: typing 45 into one policy field reports that path and
  // 45, not a copy of the whole configuration.
  const table = (fields: ConfigField[], className?: string) => (
    <div className={className}>
      <FieldTable
        fields={fields}
        values={values}
        onChange={(change, path) => onEdit(path, valueAt(change(values), path))}
      />
    </div>
  );
  // Whitelist and limits are shown in WHITELIST mode alone. Switching to another mode just hides
  // them; nothing here clears what they hold, so it is still submitted or shown again as the owner
  // decides.
  return (
    <>
      {table(MODE_FIELDS, 'trade-modes')}
      {table(POLICY_FIELDS)}
      {values.runtimeMode === 'WHITELIST' && (
        <>
          <Group title="验收白名单（逗号或换行分隔）">{table(WHITELIST_FIELDS, 'trade-texts')}</Group>
          <Group title="白名单验收限额（三项均须大于 0）">{table(LIMIT_FIELDS)}</Group>
        </>
      )}
      {values.runtimeMode === 'LIVE' && (
        <p className="console-inset">交易向所有登录用户开放；商品准入、库存和支付校验继续生效。</p>
      )}
      <Group
        title="供应商易宝入网运行时文案"
        note="平台发起是固定业务责任；以下展示文字随服务器配置发布，更新后 Web 与后续 Doruz31 无需重新发版。"
      >
        {table(SUPPLIER_ONBOARDING_REVISION, 'trade-texts')}
        {table(SUPPLIER_ONBOARDING_TEXT_FIELDS, 'trade-texts')}
        <p className="console-inset">
          以下均是易宝选填覆盖项，只在下级商户需要不同于平台的行业、产品、费率、附加服务或线下场景时，按易宝当前合同／书面确认配置；留空表示不覆盖平台既有产品配置，不在前端写死示例值。
        </p>
        {table(SUPPLIER_ONBOARDING_OVERRIDE_FIELDS, 'trade-texts is-code')}
        {table(SUPPLIER_ONBOARDING_FLAGS, 'trade-flags')}
      </Group>
      <Group
        title="自然人易宝付款到银行卡运行时文案"
        note="当前通道为易宝银行卡付款；开户名来自实名认证，用户只填写本人借记卡号，银行信息由易宝自动识别。以下文字可以随服务器配置发布，无需重新发版。"
      >
        {table(NATURAL_PAYOUT_REVISION, 'trade-texts')}
        {table(NATURAL_PAYOUT_TEXT_FIELDS, 'trade-texts')}
      </Group>
    </>
  );
}
