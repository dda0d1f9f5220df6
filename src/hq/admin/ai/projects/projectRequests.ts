/*
 * Holds the requests about AI projects: two reads, whose answers pass through readProject, and one
 * post that serves every decision. The reads take a signal so that the caller can abandon them.
 */
import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { recordOf } from '#core/serverValues.ts';
import { asList, asRecord, readAdmin } from '#hq/kit/requests.ts';
import { type AiProject, readProject } from './project.ts';

export type ProjectFilter = Record<'domainType' | 'reviewStatus' | 'q', string>;

export function loadAiProjects(filter: ProjectFilter, signal: AbortSignal) {
  // Leaves out empty entries: with only domainType set to TRAVEL, neither reviewStatus nor q is
  // sent.
  const params = Object.fromEntries(Object.entries(filter).filter(([, value]) => value));
  return readAdmin('/admin/ai/projects', asList(readProject), { params, signal });
}

export function loadAiProject(id: string, signal: AbortSignal): Promise<AiProject | null> {
  function readDetail(data: unknown) {
    const project = asRecord(readProject)(recordOf(data).project ?? null);
    // Without this check another project's data could be displayed, or compared by the actions,
    // under the requested id.
    if (project && project.id !== id) throw new TypeError('Unreadable answer: it is about another project.');
    return project;
  }
  return readAdmin(address`/admin/ai/projects/${id}`, readDetail, { signal });
}

type Decision = 'refresh' | 'review' | 'knowledge-patch' | 'matrix-promote' | 'copy-slots' | 'select-packs';

export const decideOnProject = ({ id }: AiProject, decision: Decision, body?: object) =>
  apiClient.post(address`/admin/ai/projects/${id}/${decision}`, body);
