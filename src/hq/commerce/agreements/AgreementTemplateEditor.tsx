/*
 * Edits one agreement template and saves it as a whole, with its versions listed beneath. The text
 * in the fields belongs to the drafts passed in, not to this component: each keystroke goes to
 * them and comes back through editOf. Saving sends that text, and on acceptance the drafts are
 * told so. A sealed template takes the same layout with its fields and button disabled.
 */
import { textOf } from '#core/serverValues.ts';
import { decision } from '#hq/commerce/decision.ts';
import { revisionLabel } from '#hq/commerce/formats.ts';
import { OvertakenNotice } from '#hq/kit/OvertakenNotice.tsx';
import { ActionButton, useActions } from '#ui/console/actions.tsx';
import { asShown } from '#ui/console/asShown.ts';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleRow } from '#ui/console/ConsoleControls.tsx';
import { ConsoleSectionHeader } from '#ui/console/ConsolePanels.tsx';
import { formatDateTime } from '#ui/dateTime.ts';
import { TextAreaField, TextField } from '#ui/form/fields.tsx';
import {
  type AgreementSection,
  type AgreementTemplate,
  type AgreementTemplateDraft,
  loadAgreementTemplates,
  templatePath,
  titleOf,
} from './template.ts';
import { sectionsOf, type TemplateDrafts } from './useTemplateDrafts.ts';

/**
 * Counted from the front of the history as received, with no sorting here: revisions 9 down to 1
 * show 9 to 4.
 */
const SHOWN_VERSIONS = 6;

/**
 * The save action and the editor's busy check must use this same key, or the fields would stay
 * open during a save. It contains the type, so two templates can be saved at the same time.
 */
const lockOf = ({ type }: AgreementTemplate) => `template:${type}`;

/**
 * The target is the template plus the text typed for it. This object is built once for the module,
 * so the editor adds onAccepted, which needs the drafts, when it renders.
 */
const saveAgreementTemplate = decision<AgreementTemplate & { typed: AgreementTemplateDraft }>({
  method: 'put',
  path: ({ type }) => templatePath(type),
  // Just the typed text is sent; the template around it serves the path, the lock and the
  // messages.
  body: (_, { typed }) => typed,
  key: lockOf,
  // It is saved whole: a colleague's correction must be in it.
  expects: asShown<AgreementTemplate>(loadAgreementTemplates, {
    keyOf: ({ type }) => type,
    nameOf: titleOf,
    // The draft alone is given as the facts to compare; version history and save times are not
    // part of them.
    facts: ({ draft }) => draft,
  }),
  subject: titleOf,
  success: '协议模板已保存',
  failure: '保存协议模板失败',
});

interface EditorProps {
  template: AgreementTemplate;
  /**
   * Owned further up, so typed text survives folding or unmounting this editor.
   */
  drafts: TemplateDrafts;
}

export function AgreementTemplateEditor({ template, drafts }: EditorProps) {
  const { sealed } = template;
  const title = titleOf(template);
  // Besides the typed text this may report fields that someone else has saved differently; their
  // stored text is then displayed above the form.
  const { typed: draft, overtaken } = drafts.editOf(template);
  // Takes a complete draft, so a caller spreads the present one and replaces a single field.
  const onChange = (typed: AgreementTemplateDraft) => drafts.change(template, typed);
  const isSaving = useActions().busyKeys.has(lockOf(template));
  // What was typed during a save would give way to the saved text.
  const isLocked = sealed || isSaving;

  // A draft may carry no sections of its own while the form still displays some.
  const sections = sectionsOf(template, draft);
  // Sections have no id, and their titles change while being typed, so position identifies them.
  // Any change writes the entire list into the draft: altering the second heading of four puts all
  // four sections there, where there may have been none.
  const changeSection = (at: number, change: Partial<AgreementSection>) =>
    onChange({
      ...draft,
      displaySections: sections.map((section, index) => (index === at ? { ...section, ...change } : section)),
    });

  return (
    <section className={sealed ? 'agreement-editor is-sealed' : 'agreement-editor'} aria-label={`模板：${title}`}>
      <ConsoleSectionHeader
        title={title}
        subtitle={
          sealed
            ? '正文来自已确认治理文本，平台只读查看；新版本必须先完成文本治理、确认和发布流程。'
            : '保存后只影响后续新签 / 重签，不会回写历史协议镜像；镜像仍保留签约当时的模板版本。'
        }
      />
      <div className="hq-stack">
        {overtaken && (
          <OvertakenNotice clashes={Object.entries(overtaken).map(([name, text]) => [name, textOf(text)])} />
        )}
        <TextField
          label="协议标题"
          value={draft.displayTitle}
          disabled={isLocked}
          onChange={(displayTitle) => onChange({ ...draft, displayTitle })}
        />
        {sections.map((section, index) => (
          <fieldset key={index} aria-label={`第 ${index + 1} 节`} disabled={isLocked}>
            <TextField
              label={`第 ${index + 1} 节标题`}
              value={section.title}
              onChange={(typed) => changeSection(index, { title: typed })}
            />
            <TextAreaField label="正文" value={section.body} onChange={(body) => changeSection(index, { body })} />
          </fieldset>
        ))}
      </div>
      <TemplateFacts template={template} />
      <footer>
        <ActionButton
          action={{ ...saveAgreementTemplate, onAccepted: () => drafts.markSaved(template) }}
          on={{ ...template, typed: draft }}
          tone="gold"
          solid
          disabled={sealed}
        >
          {sealed ? '正文已封版' : isSaving ? '保存中...' : '保存模板'}
        </ActionButton>
      </footer>
    </section>
  );
}

/**
 * Read-only facts under the form. Where no name was recorded, a baseline version is credited to
 * 系统默认 and another one to 平台.
 */
function TemplateFacts({ template }: { template: AgreementTemplate }) {
  const { currentRevision, currentVersion, updatedAt, updatedBy, placeholders, versionHistory } = template;
  return (
    <div className="hq-stack">
      <div className="console-inset">
        <h4>当前模板版本</h4>
        <p>
          {revisionLabel(currentRevision)} · {currentVersion || '--'}
        </p>
        <p>
          最近保存：{formatDateTime(updatedAt)} · {updatedBy ?? '系统默认'}
        </p>
      </div>
      {placeholders.length > 0 && (
        <div className="console-inset">
          <h4>可用占位符</h4>
          <ConsoleRow>
            {placeholders.map(({ key, label }) => (
              <TonePill key={key} label={`{{${key}}} · ${label}`} />
            ))}
          </ConsoleRow>
        </div>
      )}
      <div className="console-inset">
        <h4>模板版本追溯</h4>
        {versionHistory.length === 0 && <p>当前还没有模板版本历史。</p>}
        <ul>
          {versionHistory
            .slice(0, SHOWN_VERSIONS)
            .map(({ revision, templateVersion, isBaseline, savedAt, savedBy }) => (
              <li key={`${revision} ${savedAt}`}>
                <header>
                  {revisionLabel(revision)} · {templateVersion}
                  <TonePill label={isBaseline ? '默认基线' : '平台保存'} tone={isBaseline ? 'neutral' : 'green'} />
                </header>
                保存时间：{formatDateTime(savedAt)} · 保存人：{savedBy ?? (isBaseline ? '系统默认' : '平台')}
              </li>
            ))}
        </ul>
      </div>
    </div>
  );
}
