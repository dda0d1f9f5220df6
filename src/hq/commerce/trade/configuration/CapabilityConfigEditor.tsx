import { useState } from 'react';
import type { ServerData } from '#core/data/useServerData.ts';
import { TradeRow, TradeRows } from '#hq/commerce/trade/TradeRow.tsx';
import { ReadBlock } from '#hq/kit/ReadBlock.tsx';
import { ActionButton } from '#ui/console/actions.tsx';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleCard } from '#ui/console/ConsoleCard.tsx';
import { TextField } from '#ui/form/fields.tsx';
import { CapabilityFields } from './CapabilityFields.tsx';
import type { ConfigVersion, TradeCapabilityConfig } from './capabilityConfig.ts';
import {
  approveCapabilityConfig,
  createCapabilityConfigDraft,
  publishCapabilityConfig,
  rollbackCapabilityConfig,
} from './configActions.ts';
import { type ConfigForm, formOf, isOutdated, payloadOf, valuesOf, withEdit } from './configForm.ts';

const VERSIONS_SHOWN = 8;

/** It holds the form above the read, so that a failed reload hides the edits without dropping them. */
export function CapabilityConfigEditor({ source }: { source: ServerData<TradeCapabilityConfig> }) {
  const [form, setForm] = useState<ConfigForm>();
  const [changeReason, setChangeReason] = useState('');
  if (source.data && (!form || isOutdated(form, source.data))) setForm(formOf(source.data));

  const edit = (path: string, typed: unknown) => setForm((latest) => latest && withEdit(latest, path, typed));
  const dropSentReason = () => setChangeReason((latest) => (latest === changeReason ? '' : latest));
  const holdsInput = changeReason !== '' || Object.keys(form?.edits ?? {}).length > 0;

  return (
    <div className="hq-stack" data-holds-input={holdsInput || undefined}>
      <ReadBlock source={source} label="服务器交易配置" onlyFresh>
        {({ active, configs }) =>
          form && (
            <>
              <ConsoleCard
                title="服务器交易能力配置"
                subtitle="Doruz31与Web读取同一版本；缺失或不兼容时关闭新交易，已付订单仍可履约和售后。"
                tone="gold"
                badge={
                  <TonePill
                    label={active ? `生效 v${active.version} · ${active.runtimeMode || '--'}` : '尚无数据库配置'}
                    tone={active?.runtimeMode === 'LIVE' ? 'green' : 'gold'}
                  />
                }
              >
                <CapabilityFields values={valuesOf(form)} onEdit={edit} />
                <footer className="trade-group">
                  <TextField
                    label="变更原因（至少8个字）"
                    placeholder="例如：创建关闭状态的易宝交易预就绪配置"
                    value={changeReason}
                    onChange={setChangeReason}
                  />
                  <div className="trade-line">
                    <ActionButton
                      action={createCapabilityConfigDraft}
                      on={{ payload: payloadOf(form), changeReason, configs }}
                      onDone={dropSentReason}
                      tone="gold"
                      solid
                    >
                      创建配置草稿
                    </ActionButton>
                    <p className="hq-muted">一名平台操作人即可创建、批准并发布，全部操作都会留痕。</p>
                  </div>
                </footer>
              </ConsoleCard>
              <TradeRows>
                {configs.slice(0, VERSIONS_SHOWN).map((config) => (
                  <TradeRow
                    key={config.id || config.version}
                    title={`v${config.version} · ${config.status} · ${config.runtimeMode || '--'}`}
                    lines={[config.changeReason]}
                  >
                    <VersionButton config={config} />
                  </TradeRow>
                ))}
              </TradeRows>
            </>
          )
        }
      </ReadBlock>
    </div>
  );
}

function VersionButton({ config }: { config: ConfigVersion }) {
  switch (config.status) {
    case 'DRAFT':
      return (
        <ActionButton action={approveCapabilityConfig} on={config} tone="gold">
          独立批准
        </ActionButton>
      );
    case 'APPROVED':
      return (
        <ActionButton action={publishCapabilityConfig} on={config} tone="green" solid>
          发布生效
        </ActionButton>
      );
    case 'PUBLISHED':
    case 'SUPERSEDED':
      return (
        <ActionButton action={rollbackCapabilityConfig} on={config}>
          回滚到此版本
        </ActionButton>
      );
  }
}
