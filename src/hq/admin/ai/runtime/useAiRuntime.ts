import { useRef, useState } from 'react';
import { useServerData } from '#core/data/useServerData.ts';
import { useWrite } from '#core/data/useWrite.ts';
import { useIsShown } from '#core/useIsShown.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { withValueAt } from '#ui/form/paths.ts';
import { loadAiOverview, saveRuntimeConfig } from './overview.ts';

export type AiRuntime = ReturnType<typeof useAiRuntime>;

export function useAiRuntime() {
  const overview = useServerData([], loadAiOverview, { failure: 'AI 中枢总览读取失败' });
  const latestOverview = useRef(overview.data);
  latestOverview.current = overview.data;

  // By path, and apart from what was read, so that they outlast a reload. Typed keys live here and nowhere else.
  const [edits, setEdits] = useState<Readonly<Record<string, string>>>({});
  const stored = overview.data?.runtimeConfig;
  const draft = stored && Object.entries(edits).reduce((all, [path, text]) => withValueAt(all, path, text), stored);

  const isShown = useIsShown();
  const saving = useWrite(saveRuntimeConfig, {
    failure: '保存 AI runtime 配置失败',
    onSuccess(changes) {
      setEdits({});
      if (latestOverview.current) overview.show({ ...latestOverview.current, ...changes });
    },
  });

  async function save() {
    if (!draft) return;
    const { failure } = await saving.submit(draft);
    if (failure && isShown.current) browserFeedback.alert(failure.message);
  }

  return {
    overview,
    draft,
    save,
    isSaving: saving.isPending,
    isEdited: Object.keys(edits).length > 0,
    setRuntimeConfigField: (section: string, field: string, text: string) =>
      setEdits((before) => ({ ...before, [`${section}.${field}`]: text })),
    /** Drops the edits, unless the read fails or more was typed while it ran. */
    async startAfresh() {
      if (!(await overview.reload())) return;
      setEdits((latest) => (latest === edits ? {} : latest));
    },
  };
}
