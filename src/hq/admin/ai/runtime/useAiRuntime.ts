/*
 * Keeps the edits typed into the runtime form beside the configuration that was read, and joins
 * the two into a draft on each render. Saving doesn't send that draft: configOverStored reads the
 * configuration again and lays the same edits over it.
 */
import { useRef } from 'react';
import { useServerData } from '#core/data/useServerData.ts';
import { useWrite } from '#core/data/useWrite.ts';
import { useTyped } from '#core/session/useTyped.ts';
import { tellFailure } from '#ui/browser/tellFailure.ts';
import { loadAiOverview, saveRuntimeConfig } from './overview.ts';
import { configOverStored, findSavedConfig, type RuntimeEdits, withEdit, withEdits } from './runtimeEdits.ts';

export type AiRuntime = ReturnType<typeof useAiRuntime>;

export function useAiRuntime() {
  const overview = useServerData([], loadAiOverview, { failure: 'AI 中枢总览读取失败' });
  // A save's success handler runs after its requests, when a newer overview may have been shown;
  // through the ref it merges the changes into that one.
  const latestOverview = useRef(overview.data);
  latestOverview.current = overview.data;

  // Apart from what was read, so that they outlast a reload.
  const [edits, setEdits, { isSending: isSaving, send }] = useTyped<RuntimeEdits>('ai runtime', {});
  const stored = overview.data?.runtimeConfig;
  const draft = stored && withEdits(stored, edits);

  const saving = useWrite(async () => saveRuntimeConfig(await configOverStored(edits)), {
    failure: '保存 AI runtime 配置失败',
    findOut: () => findSavedConfig(edits),
    subject: () => '运行时配置',
    onSuccess: (changes) => latestOverview.current && overview.show({ ...latestOverview.current, ...changes }),
  });

  async function save() {
    if (draft) await tellFailure(send(saving.submit));
  }

  return {
    overview,
    draft,
    save,
    isSaving,
    isEdited: Object.keys(edits).length > 0,
    setRuntimeConfigField: (section: string, field: string, text: string) =>
      stored && setEdits((before) => withEdit(before, stored, `${section}.${field}`, text)),
    /** Drops the edits, unless the read fails or more was typed while it ran. */
    async startAfresh() {
      if (!(await overview.reload())) return;
      // Each typed change makes a new edits object, so the same identity means that nothing was
      // typed during the reload.
      setEdits((latest) => (latest === edits ? {} : latest));
    },
  };
}
