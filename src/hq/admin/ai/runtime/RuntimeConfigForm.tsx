/*
 * Shows the form for the AI runtime configuration, one card for each entry of CONFIG_SECTIONS, and
 * a save button below. The values live in the draft of useAiRuntime: each keystroke goes there
 * through setRuntimeConfigField, and save is called from the button. Until a draft has been read,
 * both the fields and the button are disabled, so an empty form can't be saved over the real
 * configuration.
 */
import { Save } from 'lucide-react';
import { useId } from 'react';
import { givenTexts } from '#hq/admin/ai/givenTexts.ts';
import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { FieldGrid, TextField } from '#ui/form/fields.tsx';
import { CONFIG_SECTIONS, type ConfigSection } from './configFields.ts';
import type { AiRuntime } from './useAiRuntime.ts';

/**
 * The disabled fieldset locks all the inputs inside it at once, both before the draft exists and
 * while it is being saved.
 */
function ConfigCard({ section, title, hint, fields, runtime }: ConfigSection & { runtime: AiRuntime }) {
  const { draft, isSaving, setRuntimeConfigField } = runtime;
  const titleId = useId();
  // Reads one member of this card's section as text. A missing draft, section or member gives an
  // empty text, so the inputs stay controlled from the first render.
  const textAt = (field: string) => givenTexts(draft?.[section], field)[field] ?? '';
  return (
    <div>
      <fieldset className="ai-config-card" aria-labelledby={titleId} disabled={!draft || isSaving}>
        <div>
          <h3 id={titleId}>{title}</h3>
          <p className="hq-muted">{hint}</p>
        </div>
        <FieldGrid>
          {fields.map(([field, label, placeholder, kind]) => {
            // For the field apiKey this looks up apiKeyMasked. The masked text goes into the label
            // only: as the input's value it would be saved as if it were a new key.
            const masked = kind === 'key' && textAt(`${field}Masked`);
            return (
              <TextField
                key={field}
                label={masked ? `${label}（当前 ${masked}）` : label}
                placeholder={placeholder}
                type={kind === 'key' ? 'password' : 'text'}
                // Browsers ignore "off" on a password field, and would fill in the operator's own password.
                autoComplete={kind === 'key' ? 'new-password' : 'off'}
                value={textAt(field)}
                onChange={(text) => setRuntimeConfigField(section, field, text)}
              />
            );
          })}
        </FieldGrid>
      </fieldset>
    </div>
  );
}

/** No form element: its submission would make the browser offer to store the keys. */
export function RuntimeConfigForm({ runtime }: { runtime: AiRuntime }) {
  // isEdited decides only whether the reminder is shown; the button depends on the draft, not on
  // there being changes.
  const { draft, isSaving, save, isEdited } = runtime;
  return (
    <ConsoleSection
      title="AI 接口与模型配置"
      subtitle="所有 AI 接口集中放在矩阵顶部，平台可随时调整共享 Key、模块模型、Base URL 与专用 API Key。这里只改运行时接入，不改业务逻辑。"
    >
      <div className="dark-entries">
        {CONFIG_SECTIONS.map((card) => (
          <ConfigCard key={card.section} {...card} runtime={runtime} />
        ))}
      </div>
      <div className="ai-save">
        {!draft && <p className="hq-muted">尚未读到运行时配置，请刷新中枢后再修改。</p>}
        {draft && isEdited && <p className="hq-muted">有尚未保存的修改</p>}
        <ConsoleButton tone="gold" solid icon={Save} busy={isSaving} disabled={!draft} onClick={save}>
          {isSaving ? '保存中...' : '保存运行时配置'}
        </ConsoleButton>
      </div>
    </ConsoleSection>
  );
}
