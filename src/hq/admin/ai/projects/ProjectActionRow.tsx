/*
 * Offers what an operator can do to one AI project. Some actions run straight from their button;
 * two others first open a dialog with a longer form. The dialog keeps the typed values next to the
 * preset they began from, and when a reread changes that preset, the seams cut the form into parts
 * so that both sides can be brought together. Buttons and dialogs share the actions context, whose
 * busy keys lock the row by project id.
 */
import { RotateCw } from 'lucide-react';
import { useState } from 'react';
import type { ApiResponse } from '#core/api/types.ts';
import { isSame } from '#core/isSame.ts';
import { isRecord, type ServerRecord, textOf } from '#core/serverValues.ts';
import { useTyped } from '#core/session/useTyped.ts';
import { follow, isEdited, type Seams, startedFrom } from '#hq/kit/followedForm.ts';
import { OvertakenNotice } from '#hq/kit/OvertakenNotice.tsx';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { type Action, ActionButton, useAction, useActions } from '#ui/console/actions.tsx';
import { ConsoleButton, ConsoleRow } from '#ui/console/ConsoleControls.tsx';
import { ConsoleFormDialog } from '#ui/console/ConsoleFormDialog.tsx';
import { type Field, FieldTable } from '#ui/form/FieldTable.tsx';
import type { AiProject } from './project.ts';
import {
  approveAiProject,
  type CopyForm,
  type KnowledgeForm,
  patchKnowledgePack,
  promoteToEthnicMatrix,
  promoteToTerritoryMatrix,
  refreshAiProject,
  rejectAiProject,
  saveCopySlots,
} from './projectActions.ts';

const KNOWLEDGE_FIELDS: Field<KnowledgeForm>[] = [
  { path: 'summary', kind: 'area', label: '请输入平台补知识后的摘要。留空则不改摘要。' },
  { path: 'note', wide: true, label: '请输入补知识备注。可留空。' },
  { path: 'places', kind: 'area', rows: 2, label: '如本次已补全待解析地点，请输入地点名，用 / 分隔；没有可留空。' },
  { path: 'citations', kind: 'area', label: '如需补充引文，请粘贴 JSON 数组；没有可留空。' },
];

const COPY_FIELDS: Field<CopyForm>[] = [
  {
    path: 'slots',
    kind: 'area',
    rows: 14,
    label: '请输入平台 Travel 文案槽位 JSON。建议基于当前内容局部修改后整体提交。',
  },
  { path: 'note', wide: true, label: '请输入本次平台定版备注。可留空。' },
];

/**
 * This key and the next share one record with the slot names, so no slot may bear either of them.
 */
const COPY_NOTE = '本次平台定版备注';
const COPY_TEXT = '文案槽位 JSON';

/**
 * A text such as {"heroTitle":"蓝"} gives its slots. A half-typed one such as { gives a record with
 * the text itself under COPY_TEXT, so nothing typed is lost while it does not parse.
 */
function slotsIn(text: string): ServerRecord {
  try {
    const slots: unknown = JSON.parse(text);
    return isRecord(slots) ? slots : { [COPY_TEXT]: text };
  } catch {
    return { [COPY_TEXT]: text };
  }
}

/** Slot by slot; a text that is no record is kept as it was typed. */
const COPY_SEAMS: Seams<CopyForm> = {
  split: ({ slots, note }) => ({ ...slotsIn(slots), [COPY_NOTE]: note }),
  // A text under COPY_TEXT comes back exactly as typed. Otherwise the slots are printed again with
  // an indent of two, so line breaks set by hand do not survive a join.
  join: ({ [COPY_NOTE]: note, [COPY_TEXT]: text, ...slots }) => ({
    slots: text === undefined ? JSON.stringify(slots, null, 2) : textOf(text),
    note: textOf(note),
  }),
};

/**
 * The fields are parts already. Only the summary has a preset that a reread can change, as the
 * others start out empty, so it alone gets a name fit to be shown to the operator.
 */
const KNOWLEDGE_SEAMS: Seams<KnowledgeForm> = {
  split: ({ summary, ...others }) => ({ 摘要: summary, ...others }),
  join: ({ 摘要: summary, ...others }) => ({ summary, ...others }) as KnowledgeForm,
};

interface ProjectDialogProps<Form> {
  title: string;
  project: AiProject;
  action: Action<AiProject & { form: Form }, undefined, ApiResponse>;
  fields: Field<Form>[];
  /** From the project as it was last read. */
  preset: Form;
  seams: Seams<Form>;
  onClose: () => void;
}

/** For long presets. Chromium's prompt shortens them to 2000 characters, and the stump would be saved. */
function ProjectDialog<Form>({ title, project, action, fields, preset, seams, onClose }: ProjectDialogProps<Form>) {
  // Differs by project and by dialog, so one draft is not taken for another.
  const about = `${project.id} ${title}`;
  const [form, setForm, { isSending, send }] = useTyped('AI project', startedFrom(preset), {
    about,
    isUnsaved: isEdited,
  });
  // Set during render, so that React renders again before the old form reaches the screen. The
  // comparison is by content because the preset is a new object on each render; by identity it
  // would differ every time and the renders would not end. It also relies on follow to record the
  // new preset as seen.
  if (!isSame(form.seen, preset)) setForm(follow(form, preset, seams));
  const write = useAction(action);

  async function submit() {
    // Sends the project as last read together with the typed form, so the action has both at hand.
    const { status } = await send(() => write.submit({ ...project, form: form.typed }));
    // On any other outcome the dialog stays open with what was typed, ready for another try.
    if (status === 'done') onClose();
  }

  return (
    <ConsoleFormDialog
      title={title}
      subtitle={project.title}
      width="min(720px, 100%)"
      ignoresBackdrop
      write={{ ...write, isPending: isSending }}
      onSubmit={submit}
      onClose={onClose}
      onDiscard={() => setForm(startedFrom(preset))}
    >
      <FieldTable
        fields={fields}
        values={form.typed}
        onChange={(change) => setForm((latest) => ({ ...latest, typed: change(latest.typed) }))}
      />
      {form.overtaken && (
        <OvertakenNotice
          clashes={Object.entries(form.overtaken).map(([slot, stored]) => [
            slot,
            typeof stored === 'string' ? stored : JSON.stringify(stored),
          ])}
        />
      )}
    </ConsoleFormDialog>
  );
}

export function ProjectActionRow({ project }: { project: AiProject }) {
  const [dialog, setDialog] = useState<'knowledge' | 'copy'>();
  // Needed for the two buttons that open a dialog, which are plain ones and know nothing of
  // running actions. A project with another id is not locked by it.
  const isLocked = useActions().busyKeys.has(project.id);
  const { knowledgePack, anchors, domainType, copySlots, editableCopy } = project;
  const close = () => setDialog(undefined);

  function editCopy() {
    // A project can have copy slots to show and still none to edit, for example when they come
    // from the publish adapter alone. The button is there in that case, but tells this instead of
    // opening a dialog.
    if (editableCopy) setDialog('copy');
    else browserFeedback.alert('当前 Travel 项目还没有可编辑的固定文案槽位');
  }

  return (
    <div className="ai-actions">
      <ConsoleRow>
        <ActionButton action={refreshAiProject} on={project} icon={RotateCw}>
          刷新项目
        </ActionButton>
        <ConsoleButton disabled={isLocked || !knowledgePack?.id} onClick={() => setDialog('knowledge')}>
          平台补知识
        </ConsoleButton>
        <ActionButton action={promoteToTerritoryMatrix} on={project}>
          固化地域矩阵
        </ActionButton>
        {anchors.ethnicGroupKey && (
          <ActionButton action={promoteToEthnicMatrix} on={project}>
            固化民族矩阵
          </ActionButton>
        )}
        {domainType === 'TRAVEL' && copySlots && (
          <ConsoleButton disabled={isLocked} onClick={editCopy}>
            定版 Travel 文案
          </ConsoleButton>
        )}
      </ConsoleRow>
      <ConsoleRow>
        <ActionButton action={approveAiProject} on={project} tone="green" solid>
          记录通过
        </ActionButton>
        <ActionButton action={rejectAiProject} on={project} tone="red">
          记录驳回
        </ActionButton>
      </ConsoleRow>
      {dialog === 'knowledge' && (
        <ProjectDialog
          title="平台补知识"
          project={project}
          action={patchKnowledgePack}
          fields={KNOWLEDGE_FIELDS}
          seams={KNOWLEDGE_SEAMS}
          preset={{ summary: knowledgePack?.backgroundSummary ?? '', note: '', places: '', citations: '' }}
          onClose={close}
        />
      )}
      {dialog === 'copy' && (
        <ProjectDialog
          title="定版 Travel 文案"
          project={project}
          action={saveCopySlots}
          fields={COPY_FIELDS}
          seams={COPY_SEAMS}
          preset={{ slots: editableCopy, note: '平台已更新 Travel 固定文案槽位。' }}
          onClose={close}
        />
      )}
    </div>
  );
}
