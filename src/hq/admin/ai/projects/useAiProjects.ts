import { useState } from 'react';
import { useServerData } from '#core/data/useServerData.ts';
import { loadAiProject, loadAiProjects, type ProjectFilter } from './projectRequests.ts';

export type AiProjects = ReturnType<typeof useAiProjects>;

export function useAiProjects() {
  const [filter, setFilter] = useState<ProjectFilter>({ domainType: '', reviewStatus: '', q: '' });
  // The filter is no input of the read: editing it loads nothing, and every reload takes it as it stands.
  const list = useServerData([], (signal) => loadAiProjects(filter, signal), { failure: 'AI 项目读取失败' });

  const [chosenId, select] = useState('');
  const selectedId = (list.data?.find(({ id }) => id === chosenId) ?? list.data?.[0])?.id ?? '';
  // Settled at once, or a list in a new order would move the selection.
  if (selectedId !== chosenId) select(selectedId);

  const detail = useServerData([selectedId], (signal) => loadAiProject(selectedId, signal), {
    enabled: selectedId !== '',
    failure: 'AI 项目详情读取失败',
  });

  const reload = () => Promise.all([list.reload(), detail.reload()]);
  return { filter, setFilter, list, selectedId, select, detail, reload };
}
