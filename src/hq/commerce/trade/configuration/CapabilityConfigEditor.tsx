/*
 * Edits the trade configuration and moves its versions from draft to approval, publication or
 * rollback. The form holds the user's edits apart from the version they were made on, so a newer
 * version can slide in underneath without losing them. Fields report changes by path, and the
 * draft action takes the form, the reason and the known versions together. The version list below
 * offers the step that fits each status.
 */
import type { ServerData } from '#core/data/useServerData.ts';
import { useTyped } from '#core/session/useTyped.ts';
import { TradeRow, TradeRows } from '#hq/commerce/trade/TradeRow.tsx';
import { OvertakenNotice } from '#hq/kit/OvertakenNotice.tsx';
import { ActionButton } from '#ui/console/actions.tsx';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleCard } from '#ui/console/ConsoleCard.tsx';
import { ReadBlock } from '#ui/console/ReadBlock.tsx';
import { TextField } from '#ui/form/fields.tsx';
import { CapabilityFields } from './CapabilityFields.tsx';
import type { ConfigVersion, TradeCapabilityConfig } from './capabilityConfig.ts';
import {
  approveCapabilityConfig,
  createCapabilityConfigDraft,
  publishCapabilityConfig,
  rollbackCapabilityConfig,
} from './configActions.ts';
import { type ConfigForm, followVersion, formOf, valuesOf, withEdit } from './configForm.ts';

/**
 * Cuts the list on screen only, taking the first eight in the order received. The draft action
 * still gets all versions.
 */
const VERSIONS_SHOWN = 8;

/**
 * Creating a draft stores the submitted edits as `sent`, so the same object there means nothing is
 * unsaved although the edits are still in the form. Further typing counts again once `edits` is
 * another object.
 */
const holdsEdits = (form: ConfigForm | undefined) =>
  form !== undefined && form.edits !== form.sent && Object.keys(form.edits).length > 0;

/** It holds the form above the read, so that a failed reload hides the edits without dropping them. */
export function CapabilityConfigEditor({ source }: { source: ServerData<TradeCapabilityConfig> }) {
  // Unsaved and kept are separate questions. After a draft is created the edits are no longer
  // unsaved, but they are still kept, because the version in force lacks them.
  const [form, setForm] = useTyped<ConfigForm | undefined>('trade configuration', undefined, {
    isUnsaved: holdsEdits,
    // Until that draft is in force, it stands nowhere else.
    isKept: (form) => Object.keys(form?.edits ?? {}).length > 0,
  });
  // The reason is stored apart from the form, so moving the form to a newer version does not touch
  // it. `typed` goes to the draft button, and a refused draft leaves the text in place.
  const [changeReason, setChangeReason, typed] = useTyped('trade configuration reason', '');
  // Without data the form stays as it is. The first data creates it; later data is merged by
  // `followVersion`.
  const followed = source.data && (form ? followVersion(form, source.data) : formOf(source.data));
  // Setting state during render brings the form up to date before the fields are shown. It settles
  // only if `followVersion` returns the very object it was given when there is nothing to follow;
  // a fresh copy each time would render without end.
  if (followed && followed !== form) setForm(followed);

  // Works on the latest form and not the one of this render, so two quick edits do not overwrite
  // each other. Before a form exists it does nothing.
  const edit = (path: string, typed: unknown) => setForm((latest) => latest && withEdit(latest, path, typed));

  return (
    <div className="hq-stack">
      <ReadBlock source={source} label="服务器交易配置" onlyFresh>
        {(config) => {
          // `active` may be missing, which the badge shows as no configuration at all, while the
          // form still offers values to start from.
          const { active, configs } = config;
          return (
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
                  {form.overtaken && <OvertakenNotice clashes={form.overtaken} />}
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
                        on={{ form, changeReason, configs }}
                        typed={typed}
                        onDone={() => setForm((latest) => latest && { ...latest, sent: form.edits })}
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
                  {configs.slice(0, VERSIONS_SHOWN).map((version) => (
                    <TradeRow
                      key={version.id || version.version}
                      title={`v${version.version} · ${version.status} · ${version.runtimeMode || '--'}`}
                      lines={[version.changeReason]}
                    >
                      <VersionButton version={{ ...version, inForce: config }} />
                    </TradeRow>
                  ))}
                </TradeRows>
              </>
            )
          );
        }}
      </ReadBlock>
    </div>
  );
}

/**
 * The version travels with the whole configuration its row was drawn from, so an action can set
 * the two side by side, for instance to say what publishing would change.
 */
function VersionButton({ version }: { version: ConfigVersion & { inForce: TradeCapabilityConfig } }) {
  // A status without a case gets no button.
  switch (version.status) {
    case 'DRAFT':
      return (
        <ActionButton action={approveCapabilityConfig} on={version} tone="gold">
          独立批准
        </ActionButton>
      );
    case 'APPROVED':
      return (
        <ActionButton action={publishCapabilityConfig} on={version} tone="green" solid>
          发布生效
        </ActionButton>
      );
    // Published and superseded versions share the rollback, so an older version stays within reach
    // after another has replaced it.
    case 'PUBLISHED':
    case 'SUPERSEDED':
      return (
        <ActionButton action={rollbackCapabilityConfig} on={version}>
          回滚到此版本
        </ActionButton>
      );
  }
}
