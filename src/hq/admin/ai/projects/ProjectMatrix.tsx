/*
 * Shows the project browser: a filter form above a list of projects, with a pane for the selected
 * project's details. The data, the filter and the selection all live in useAiProjects and arrive
 * through the projects prop, so the components here only read them and call back. Editing the
 * filter changes that state but loads nothing until the form is submitted. Clicking an item
 * selects its id and scrolls to the pane, whose contents follow selectedId.
 */
import { Search } from 'lucide-react';
import { type FormEvent, useRef } from 'react';
import { AiRead, GivenPills } from '#hq/admin/ai/AiParts.tsx';
import { aiReviewTone } from '#hq/admin/ai/tones.ts';
import { scrollToPane } from '#hq/kit/scrollToPane.ts';
import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { ConsoleNote } from '#ui/console/ConsolePanels.tsx';
import { formatDateTime } from '#ui/dateTime.ts';
import { SelectField, TextField } from '#ui/form/fields.tsx';
import { ProjectDetail } from './ProjectDetail.tsx';
import { AI_DOMAIN_LABELS, type AiProject, domainLabel } from './project.ts';
import type { AiProjects } from './useAiProjects.ts';

/**
 * The empty value means "no restriction", since loadAiProjects drops empty filter entries from the
 * query. Spreading the map yields its [value, label] pairs in the order in which they were
 * declared.
 */
const AI_DOMAIN_OPTIONS = [
  { value: '', label: '全部领域' },
  ...[...AI_DOMAIN_LABELS].map(([value, label]) => ({ value, label })),
];

const AI_REVIEW_STATUS_OPTIONS = [
  { value: '', label: '全部审校状态' },
  { value: 'PENDING', label: '待生成' },
  { value: 'HQ_REVIEWING', label: '待平台审校' },
  { value: 'APPROVED', label: '审校通过' },
  { value: 'REJECTED', label: '审校驳回' },
];

function FilterBar({ filter, setFilter, list }: AiProjects) {
  function submit(event: FormEvent) {
    // Without this the browser would submit the form itself and load the page anew, losing the
    // state.
    event.preventDefault();
    void list.reload();
  }
  // Builds the props that the three fields share, with name picking the filter member to read and
  // write. The rest of the filter is spread first because setFilter replaces the whole object:
  // typing "tea" into q must leave domainType and reviewStatus as they were.
  const field = (name: keyof typeof filter) => ({
    hidesLabel: true,
    value: filter[name],
    onChange: (value: string) => setFilter({ ...filter, [name]: value }),
  });
  return (
    <form className="console-row" onSubmit={submit}>
      <TextField label="搜索 AI 项目" type="search" placeholder="搜索标题、摘要或领域引用 ID" {...field('q')} />
      <SelectField label="领域" options={AI_DOMAIN_OPTIONS} {...field('domainType')} />
      <SelectField label="审校状态" options={AI_REVIEW_STATUS_OPTIONS} {...field('reviewStatus')} />
      <ConsoleButton type="submit" tone="gold" icon={Search}>
        筛选项目
      </ConsoleButton>
    </form>
  );
}

interface AiProjectListItemProps {
  project: AiProject;
  isSelected: boolean;
  onSelect: (id: string) => void;
}

function AiProjectListItem({ project, isSelected, onSelect }: AiProjectListItemProps) {
  // Only the first style profile is summed up in the list. A project without profiles leaves style
  // undefined, which is why the pills below read it with "?.".
  const [style] = project.styleProfiles;
  return (
    <button type="button" className="dark-choice" aria-pressed={isSelected} onClick={() => onSelect(project.id)}>
      <span className="dark-title">
        <span>{project.title}</span>
        <GivenPills pills={[['', domainLabel(project.domainType), 'blue']]} />
      </span>
      <span className="hq-muted">{project.summary}</span>
      <GivenPills
        pills={[
          ['', project.projectStatusLabel || '--'],
          ['', project.reviewStatusLabel, aiReviewTone(project.reviewStatus)],
          ['图腾 ', style?.totem, 'gold'],
          ['民族 ', style?.ethnicGroupKey],
          ['矩阵 ', style?.resolvedMatrixKey, 'blue'],
          ['民族矩阵 ', style?.resolvedEthnicMatrixKey, 'gold'],
          ['', style?.fallback && 'DEFAULT 兜底', 'gold'],
        ]}
      />
      <span className="hq-muted">
        资产包 {project.assetPacks.length} · 任务 {project.jobs.length} · 更新时间 {formatDateTime(project.updatedAt)}
      </span>
    </button>
  );
}

/**
 * Serves two cases: no project is selected, or the detail read answered null for the selected id.
 */
const NOTHING_SELECTED = <ConsoleNote dashed>请选择左侧 AI 项目查看详情</ConsoleNote>;

export function ProjectMatrix({ projects }: { projects: AiProjects }) {
  const { list, detail, selectedId, select } = projects;
  const pane = useRef<HTMLDivElement>(null);

  // The pane's section is rendered whatever is selected, so the ref is set by the time an item can
  // be clicked. The new details may still be loading when the scroll starts.
  function open(id: string) {
    select(id);
    scrollToPane(pane.current);
  }

  // The key on ProjectDetail makes React mount it afresh for another project, so that local state,
  // such as a half-typed form, can't carry over from one project to the next. The section's
  // tabIndex of -1 lets code focus it without adding a stop to the tab order.
  return (
    <>
      <FilterBar {...projects} />
      <div className="ai-projects">
        <ConsoleSection title="项目列表">
          <AiRead source={list} label="AI 项目" loadingText="正在读取 AI 项目...">
            {(found) => (
              <div className="ai-project-list">
                {found.length === 0 && <ConsoleNote dashed>当前没有符合条件的 AI 项目</ConsoleNote>}
                {found.map((project) => (
                  <AiProjectListItem
                    key={project.id}
                    project={project}
                    isSelected={project.id === selectedId}
                    onSelect={open}
                  />
                ))}
              </div>
            )}
          </AiRead>
        </ConsoleSection>
        <section ref={pane} className="ai-project-pane" tabIndex={-1} aria-label="AI 项目详情">
          {selectedId ? (
            <AiRead source={detail} label="AI 项目详情" loadingText="正在读取 AI 项目详情...">
              {(project) => (project ? <ProjectDetail key={project.id} project={project} /> : NOTHING_SELECTED)}
            </AiRead>
          ) : (
            NOTHING_SELECTED
          )}
        </section>
      </div>
    </>
  );
}
