/*
 * Shows the grouped form into which a host pastes finished texts for a stay, and saves them. The
 * draft lives with the caller: fields read copy.values, typing goes to copy.editField, and the
 * button wraps saveCopy in copy.save. Until a habitat exists a note takes the place of the form,
 * because saving needs its id.
 */
import { saveCopy } from '#operating/host/hostActions.ts';
import type { HostHabitat } from '#operating/host/hostConsoleState.ts';
import { RemarkList } from '#operating/host/hostParts.tsx';
import type { Edits } from '#operating/host/useEdits.ts';
import { useActions } from '#ui/console/actions.tsx';
import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { ConsoleNote } from '#ui/console/ConsolePanels.tsx';
import { type Field, FieldTable } from '#ui/form/FieldTable.tsx';
import { type CopyDraft, type CopyField, copyFieldsOf, HABITAT_COPY_GROUPS } from './copyDraft.ts';

/**
 * Title and subtitle get one wide line each; the other texts are longer and get three rows.
 */
const fieldOf = ([path, label]: [CopyField, string]): Field<CopyDraft> =>
  path === 'habitatTitle' || path === 'habitatSubtitle'
    ? { path, label, wide: true, placeholder: '复制对应字段' }
    : { path, label, kind: 'area', rows: 3, placeholder: '复制整理后的对应字段。' };

interface HabitatCopySlotsPanelProps {
  habitat: HostHabitat | null;
  /**
   * Passed whole to saveCopy, which needs the values the form was opened with as well as the typed
   * ones to notice a clash.
   */
  copy: Edits<CopyDraft>;
  canEdit: boolean;
}

export function HabitatCopySlotsPanel({ habitat, copy, canEdit }: HabitatCopySlotsPanelProps) {
  const { run } = useActions();
  const { isSaving } = copy;
  // Without a habitat or the right to edit this is null or false, which React draws as nothing.
  // The check also lets the click handler read habitat.id.
  const saveButton = habitat && canEdit && (
    <ConsoleButton
      tone="gold"
      solid
      busy={isSaving}
      onClick={() => copy.save(() => run(saveCopy, { id: habitat.id, copy }))}
    >
      {isSaving ? '保存中...' : '保存成品文案'}
    </ConsoleButton>
  );
  return (
    <ConsoleSection
      title="成品文案"
      subtitle="把外部工具或人工整理后的成品文案逐项粘贴到这里。系统只保存、校验并交给平台审校，不在链路内重新生成民宿门面。"
      action={saveButton}
    >
      {habitat ? (
        <>
          <RemarkList tone="gold" heading="当前仍缺的事实 / 知识：" lines={habitat.missingFields} />
          <RemarkList tone="neutral" heading="系统不可越界的红线：" lines={habitat.forbiddenClaims} />
          <div className="host-copy">
            {HABITAT_COPY_GROUPS.map((group) => (
              <fieldset key={group.key}>
                <legend>{group.label}</legend>
                <FieldTable
                  fields={copyFieldsOf(group).map(fieldOf)}
                  values={copy.values}
                  onChange={copy.editField}
                  disabled={!canEdit}
                />
              </fieldset>
            ))}
          </div>
        </>
      ) : (
        <ConsoleNote dashed>先在“基础事实”里创建第一处民宿，再来粘贴成品文案。</ConsoleNote>
      )}
    </ConsoleSection>
  );
}
