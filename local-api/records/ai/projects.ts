/*
 * Holds the AI projects of a world and the steps that headquarters takes on them: refresh, choose
 * packs, review, amend the knowledge, fix a style and finalize the copy. Apart from the lookup,
 * the functions change the project object in place, so callers need no separate save. A refresh
 * has to come first, since a review is refused while the project is `PENDING` and a patch is
 * refused while there is no knowledge. Checks run before the first change, so a refused step
 * leaves the project as it was.
 */
import { createHash, randomUUID } from 'node:crypto';
import { conflict, type Fields, invalid, notFound } from '../../replies.ts';
import { seedProjects } from '../../seed/ai/projects.ts';
import { byId, part, type World } from '../../world.ts';

export const REVIEW_LABELS = {
  PENDING: '待生成',
  HQ_REVIEWING: '待平台审校',
  APPROVED: '审校通过',
  REJECTED: '审校驳回',
};

type ReviewStatus = keyof typeof REVIEW_LABELS;

interface Knowledge {
  backgroundSummary: string;
  places: string[];
  unresolvedLocations: string[];
  citations: unknown[];
  researchStatus: string;
  note?: string;
  cacheHit?: boolean;
}

export interface Pack {
  packKey: string;
  assetLayer: string;
  modality: string;
  payload: unknown;
}

export interface Job {
  jobType: string;
  completedAt: string;
  aestheticDrift?: { riskLevel: string; note: string };
}

/** What the models made of one work, product or route. It is advice only, and changes none of them. */
export interface Project {
  id: string;
  domainType: 'CONTENT' | 'COMMERCE' | 'TRAVEL' | 'ADMIN';
  domainRefId: string;
  title: string;
  summary: string;
  reviewStatus: ReviewStatus;
  updatedAt: string;
  territoryCode?: string;
  ethnicGroupKey?: string;
  knowledge?: Knowledge;
  style?: Fields;
  /** Beside the knowledge, which is a pack too. */
  packs: Pack[];
  selectedPackKeys: string[];
  jobs: Job[];
  /** The latest first. */
  reviews: { id: string; reviewStatus: ReviewStatus; decisionNote: string; updatedAt: string }[];
  /** The keys under which its style was fixed, the latest first. */
  matrices: Record<'TERRITORY' | 'ETHNIC', string[]>;
}

export const projectsOf = part(() => byId(seedProjects()));

export function requireProject(world: World, id: string): Project {
  const project = projectsOf(world).get(id);
  if (!project) throw notFound('AI 项目不存在');
  return project;
}

/**
 * Keeps the first two digits, so `530102` gives `530000`. A missing code stays missing.
 */
export const provinceOf = ({ territoryCode }: Project) => territoryCode && `${territoryCode.slice(0, 2)}0000`;

const now = () => new Date().toISOString();

/** Whatever is made anew waits for review again. */
export function refreshProject(project: Project): void {
  // Only the first refresh builds knowledge, from the project's own summary. A later one keeps the
  // places, citations and notes that were added by hand and just marks them as a cache hit.
  project.knowledge = project.knowledge
    ? { ...project.knowledge, cacheHit: true }
    : {
        backgroundSummary: project.summary,
        places: [],
        unresolvedLocations: [],
        citations: [],
        researchStatus: 'PENDING_HQ_COMPLETION',
      };
  project.jobs.push({ jobType: 'KNOWLEDGE_RESEARCH', completedAt: now() });
  project.reviewStatus = 'HQ_REVIEWING';
}

export function selectPacks(project: Project, keys: string[]): void {
  // The knowledge isn't in `packs`, so its key is added here, and only once the knowledge exists.
  const known = [...project.packs.map(({ packKey }) => packKey), project.knowledge && 'knowledgePack'];
  if (!keys.every((key) => known.includes(key))) throw invalid('selectedPackKeys', '资产包不属于这个项目');
  project.selectedPackKeys = keys;
}

export function reviewProject(project: Project, reviewStatus: ReviewStatus, decisionNote: string, keys: string[]) {
  if (project.reviewStatus === 'PENDING') throw conflict('AI_PROJECT_EMPTY', '项目尚未生成草案，请先刷新项目');
  // This may throw on an unknown key, so it runs before the status and the review are written.
  selectPacks(project, keys);
  project.reviewStatus = reviewStatus;
  project.reviews.unshift({ id: `review-${randomUUID()}`, reviewStatus, decisionNote, updatedAt: now() });
}

export function patchKnowledge(
  { knowledge }: Project,
  patch: { summary: string; note: string; places: string[]; citations: unknown[] },
): void {
  if (!knowledge) throw conflict('AI_KNOWLEDGE_MISSING', '项目还没有知识包，请先刷新项目');
  // An empty summary or note means no change, so neither can be cleared through a patch.
  knowledge.backgroundSummary = patch.summary || knowledge.backgroundSummary;
  knowledge.note = patch.note || knowledge.note;
  knowledge.places = [...new Set([...knowledge.places, ...patch.places])];
  // Naming a place resolves it. With A and B unresolved, a patch that names A leaves B, and the
  // research status stays as it is until B is named too.
  knowledge.unresolvedLocations = knowledge.unresolvedLocations.filter((place) => !patch.places.includes(place));
  knowledge.citations.push(...patch.citations);
  if (knowledge.unresolvedLocations.length === 0) knowledge.researchStatus = 'HQ_CONFIRMED';
}

export function promoteStyle(project: Project, axis: string, level: string): void {
  if (axis !== 'TERRITORY' && axis !== 'ETHNIC') throw invalid('matrixAxis', '矩阵类型不正确');
  if (axis === 'TERRITORY' && level !== 'CITY' && level !== 'PROVINCE') {
    throw invalid('matrixLevel', '矩阵级别只能是 CITY 或 PROVINCE');
  }
  // `level` matters for the territory axis only. For `ETHNIC` it isn't checked, and the anchor
  // below comes from the ethnic group instead.
  const territory = level === 'CITY' ? project.territoryCode : provinceOf(project);
  const anchor = axis === 'ETHNIC' ? project.ethnicGroupKey : territory;
  if (!project.style || !anchor) throw conflict('AI_STYLE_MISSING', '项目还没有可固化的风格配置或锚点');
  // Territory `530102` gives `CITY_530102` or `PROVINCE_530000`, while the ethnic axis gives
  // `ETHNIC_` and the group's key.
  const key = `${axis === 'ETHNIC' ? axis : level}_${anchor}`;
  // A set keeps the first of two equal keys, so fixing a style again moves its key to the front
  // without a duplicate.
  project.matrices[axis] = [...new Set([key, ...project.matrices[axis]])];
}

export function finalizeCopy(project: Project, slots: Fields, decisionNote: string): void {
  const pack = project.packs.find(({ packKey }) => packKey === 'copySlotPack');
  if (!pack) throw conflict('AI_COPY_MISSING', '项目没有固定文案槽位');
  // Signed before the signature and the time are added, so the same slots in the same order give
  // the same signature.
  const factSignature = createHash('sha1').update(JSON.stringify(slots)).digest('hex');
  pack.payload = { ...slots, factSignature, generatedAt: now() };
  const { reviewStatus } = project;
  // The review entry repeats the current status: finalizing the copy leaves a note but decides
  // nothing.
  project.reviews.unshift({ id: `review-${randomUUID()}`, reviewStatus, decisionNote, updatedAt: now() });
}
