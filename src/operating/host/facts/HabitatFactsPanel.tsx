/*
 * Lets a host fill in, restore and save the basic facts of a stay, or create the first one. The
 * values belong to the caller's `facts`, which three field tables share, so the tables differ only
 * in fields and in when they are locked. Saving first checks the required fields, then runs
 * saveFacts inside facts.save.
 */
import { saveFacts } from '#operating/host/hostActions.ts';
import type { HostConsoleState } from '#operating/host/hostConsoleState.ts';
import { Remark } from '#operating/host/hostParts.tsx';
import type { Edits } from '#operating/host/useEdits.ts';
import { useActions } from '#ui/console/actions.tsx';
import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { FieldTable } from '#ui/form/FieldTable.tsx';
import { leadToField } from '#ui/form/findings.ts';
import { COMMERCIAL_FIELDS, DESCRIBING_FIELDS, NAMING_FIELDS } from './factFields.ts';
import { type HabitatFactsForm, missingFactOf, sampleAround } from './habitatFacts.ts';

interface HabitatFactsPanelProps {
  state: HostConsoleState;
  facts: Edits<HabitatFactsForm>;
  /**
   * Called after the first save has created a stay, not after later updates.
   */
  onCreated: () => void;
}

export function HabitatFactsPanel({ state, facts, onCreated }: HabitatFactsPanelProps) {
  const { run, tell } = useActions();
  const { habitat } = state;
  const { canCreate, canManageFacts, canManageCommerce } = state.managementState;
  // Either right opens the form, but price and status also need canManageCommerce.
  const isEditable = canCreate || canManageFacts;
  const { isSaving } = facts;
  const form = { values: facts.values, onChange: facts.editField };

  function applySample() {
    // Built around the current values, so what the host has already typed survives the sample.
    facts.replace(sampleAround(facts.values, state));
    tell({ tone: 'neutral', text: '已带入一套样板事实，可直接微调后保存。' });
  }

  function restore() {
    // An empty object passes on no edits, whereas applySample hands over a complete form.
    facts.replace({});
    tell({ tone: 'neutral', text: habitat ? '已恢复到当前已保存版本。' : '草稿已恢复为空白 / 默认状态。' });
  }

  async function save() {
    // One gap is reported at a time, and nothing is sent until none is left.
    const missing = missingFactOf(facts.values);
    if (missing) {
      tell({ tone: 'red', text: missing.message });
      return leadToField(missing.path);
    }
    const { status } = await facts.save(() => run(saveFacts, { habitat, facts }));
    // `habitat` is the value from the render in which the button was pressed, so it is still null
    // here after a creation. A save that did not finish must not move the host on.
    if (status === 'done' && !habitat) onCreated();
  }

  return (
    <ConsoleSection
      title="基础事实"
      subtitle="先填可验证事实，再复制上方提示词给外部工具或人工整理；生成后的成品文案和图片提示词回填到后续分区。"
      action={
        isEditable && (
          <>
            {!habitat && <ConsoleButton onClick={applySample}>样板起手</ConsoleButton>}
            <ConsoleButton onClick={restore}>恢复已存</ConsoleButton>
          </>
        )
      }
    >
      {!isEditable && (
        <Remark tone="gold">
          当前民宿内容仍未开放维护，请先完成Tavrin履约协议生效。生效后，这里用于维护事实、图片与房态。
        </Remark>
      )}
      <div className="host-facts">
        <FieldTable {...form} fields={NAMING_FIELDS} disabled={!isEditable} />
        <FieldTable {...form} fields={COMMERCIAL_FIELDS} disabled={!isEditable || !canManageCommerce} />
        <FieldTable {...form} fields={DESCRIBING_FIELDS} disabled={!isEditable} />
      </div>
      {isEditable && (
        <footer className="host-save">
          <ConsoleButton tone="gold" solid busy={isSaving} onClick={save}>
            {isSaving ? '正在保存事实...' : habitat ? '保存基础事实' : '创建我的民宿'}
          </ConsoleButton>
        </footer>
      )}
    </ConsoleSection>
  );
}
