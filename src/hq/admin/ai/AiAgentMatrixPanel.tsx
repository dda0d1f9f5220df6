/*
 * Joins the AI runtime and the AI projects in one section, as two sources that are read
 * separately, so a failure of one leaves the other in place. The configuration is edited through
 * the runtime object, while project actions find their runner in the context around the matrix.
 * The heading's refresh starts the configuration afresh.
 */
import { DarkSection } from '#hq/admin/DarkSection.tsx';
import { ActionsContext, useActionRunner } from '#ui/console/actions.tsx';
import { AiRead } from './AiParts.tsx';
import { ProjectMatrix } from './projects/ProjectMatrix.tsx';
import { useAiProjects } from './projects/useAiProjects.ts';
import { RuntimeConfigForm } from './runtime/RuntimeConfigForm.tsx';
import { RuntimeOverview } from './runtime/RuntimeOverview.tsx';
import { useAiRuntime } from './runtime/useAiRuntime.ts';
import './ai.css';

export function AiAgentMatrixPanel() {
  const runtime = useAiRuntime();
  const projects = useAiProjects();
  const runner = useActionRunner({
    tellsBy: 'alert',
    // Reads the overview by reload and not by startAfresh, so an action on a project leaves
    // unsaved configuration edits standing.
    reload: () => Promise.all([runtime.overview.reload(), projects.reload()]),
  });

  return (
    <DarkSection
      className="ai-matrix"
      title="AI 智能体矩阵"
      note="统一查看内容、电商、文旅与管理端的 AI 项目、资产包、任务链与审校记录。当前阶段只读 + 建议，所有派生结果仍需平台审校。"
      refreshLabel="刷新中枢"
      refreshDisabled={runtime.isSaving}
      onRefresh={() => Promise.all([runtime.startAfresh(), projects.reload()])}
    >
      <AiRead source={runtime.overview} label="AI 中枢总览" loadingText="正在读取 AI 中枢总览...">
        {(overview) => (
          <>
            <RuntimeConfigForm runtime={runtime} />
            <RuntimeOverview overview={overview} />
          </>
        )}
      </AiRead>
      <ActionsContext value={runner}>
        <ProjectMatrix projects={projects} />
      </ActionsContext>
    </DarkSection>
  );
}
