/*
 * Serves the AI overview, the runtime configuration and the filtered list of projects, and turns a
 * table of six decisions into POST routes. The small functions above the table each pick their own
 * members from the body and pass them to the records, so that every decision can be called with a
 * project and a body. The shared handler finds the project, runs the decision, stamps the time,
 * writes the audit entry and returns the new view.
 */
import type { Hono } from 'hono';
import { listOf, textListOf } from '#core/serverValues.ts';
import {
  finalizeCopy,
  type Project,
  patchKnowledge,
  projectsOf,
  promoteStyle,
  refreshProject,
  requireProject,
  reviewProject,
  selectPacks,
} from '../../records/ai/projects.ts';
import { runtimeView, saveRuntime } from '../../records/ai/runtime.ts';
import { overviewView, projectView } from '../../records/ai/views.ts';
import { type Fields, invalid, isFields, readBody, reply, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';
import { audit } from './guard.ts';

function review(project: Project, body: Fields): void {
  const { reviewStatus } = body;
  // Besides refusing other values, this narrows the unknown member to the two literals that are
  // passed on.
  if (reviewStatus !== 'APPROVED' && reviewStatus !== 'REJECTED') throw invalid('reviewStatus', '审校结论不正确');
  reviewProject(project, reviewStatus, textOf(body, 'decisionNote'), textListOf(body.selectedPackKeys));
}

const patch = (project: Project, body: Fields) =>
  patchKnowledge(project, {
    summary: textOf(body, 'summaryOverride'),
    note: textOf(body, 'note'),
    places: textListOf(body.resolvedLocations),
    citations: [...listOf(body.manualCitations)],
  });

const promote = (project: Project, body: Fields) =>
  promoteStyle(project, textOf(body, 'matrixAxis'), textOf(body, 'matrixLevel'));

function finalize(project: Project, body: Fields): void {
  if (!isFields(body.hqCopySlots)) throw invalid('hqCopySlots', '文案槽位必须是 JSON 对象');
  finalizeCopy(project, body.hqCopySlots, textOf(body, 'decisionNote'));
}

function select(project: Project, body: Fields): void {
  const keys = textListOf(body.selectedPackKeys);
  // An empty choice is refused only here; `review` passes its list on even when it is empty.
  if (keys.length === 0) throw invalid('selectedPackKeys', '请至少选择 1 个资产包');
  selectPacks(project, keys);
}

/**
 * Each row holds the end of the path, the words for the audit entry and the function to run. A
 * further decision needs just a row, as long as its function takes a project and a body.
 */
const DECISIONS = [
  ['refresh', '刷新 AI 项目', refreshProject],
  ['review', '记录 AI 审校', review],
  ['knowledge-patch', '补充 AI 知识包', patch],
  ['matrix-promote', '固化风格矩阵', promote],
  ['copy-slots', '定版 Travel 文案', finalize],
  ['select-packs', '选用 AI 资产包', select],
] as const;

export function addAiRoutes(api: Hono, world: World) {
  api.get('/admin/ai/overview', (c) => reply(c, overviewView(world)));

  api.post('/admin/ai/runtime-config', async (c) => {
    saveRuntime(world, await readBody(c));
    audit(c, { summary: '更新 AI 运行时配置' });
    return reply(c, runtimeView(world));
  });

  api.get('/admin/ai/projects', (c) => {
    // A filter that is left out lets every project pass, and an absent `q` becomes an empty text,
    // which any text includes. Filters that are given must all match, `q` in at least one of the
    // three texts and with the same capitals.
    const { domainType, reviewStatus, q = '' } = c.req.query();
    const found = [...projectsOf(world).values()].filter(
      (project) =>
        (!domainType || project.domainType === domainType) &&
        (!reviewStatus || project.reviewStatus === reviewStatus) &&
        [project.title, project.summary, project.domainRefId].some((text) => text.includes(q.trim())),
    );
    // Newest first: ISO times, such as those stamped below, sort as text in order of time. The
    // sort works on the new array from `filter`, not on the stored projects.
    return reply(c, found.sort((one, other) => other.updatedAt.localeCompare(one.updatedAt)).map(projectView));
  });

  api.get('/admin/ai/projects/:id', (c) =>
    reply(c, { project: projectView(requireProject(world, c.req.param('id'))) }),
  );

  for (const [path, step, decide] of DECISIONS) {
    api.post(`/admin/ai/projects/:id/${path}`, async (c) => {
      // A refresh needs no input, so its body is not read and the request may come without one.
      const body = path === 'refresh' ? {} : await readBody(c);
      const project = requireProject(world, c.req.param('id'));
      // A refusal is thrown here, before the stamp and the audit, so a refused decision does not
      // move the project up the list.
      decide(project, body);
      project.updatedAt = new Date().toISOString();
      audit(c, { summary: `${step}：${project.title}`, domainRefId: project.id });
      return reply(c, { project: projectView(project) });
    });
  }
}
