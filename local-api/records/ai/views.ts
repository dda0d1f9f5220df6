/*
 * Turns stored projects into what the headquarters console shows, and sums up the work that waits
 * across the platform. `projectView` joins the knowledge with the other packs, derives the style
 * profile and the publishing slots from them, and stores nothing. `overviewView` counts projects,
 * applications, works, products, tickets and after-sales cases afresh on each call, then adds the
 * runtime readiness and the admin project.
 */
import type { Fields } from '../../replies.ts';
import type { World } from '../../world.ts';
import { waitingApplications } from '../applications/queue.ts';
import { poolEntries, statusOf } from '../listings/pool.ts';
import { isRunning } from '../orders/afterSales.ts';
import { ordersOf } from '../orders/orders.ts';
import { ticketsOf } from '../orders/tickets.ts';
import { waitingWorks } from '../works/review.ts';
import { type Pack, type Project, projectsOf, provinceOf, REVIEW_LABELS } from './projects.ts';
import { runtimeView } from './runtime.ts';

/**
 * A second set of names for the same four statuses. A view carries both, so a new status needs an
 * entry here and in `REVIEW_LABELS`.
 */
const PROJECT_STATUS_LABELS = { PENDING: '草稿', HQ_REVIEWING: '已生成', APPROVED: '已发布', REJECTED: '待修正' };

const MATRIX_VERSION = 'v3';

/**
 * Gives a list of one pack or none, so that the caller can spread it without asking whether there
 * is knowledge.
 */
function knowledgePacks({ id, title, domainType, territoryCode, ethnicGroupKey, reviewStatus, knowledge }: Project) {
  if (!knowledge) return [];
  // What stays in `told` goes out under its own name: the summary, the unresolved places and the
  // cache mark. The fields taken out here are renamed or reshaped below, so a field added to the
  // knowledge would go out as it is.
  const { places, citations, researchStatus, note, ...told } = knowledge;
  // Without citations the confidence is 0 and the research summary is empty, though
  // `backgroundSummary` is still sent. One citation is enough for the fixed 0.86.
  const payload = {
    ...{ id: `knowledge-${id}`, title: `${title} · 背景知识`, domainType, territoryCode, ethnicGroupKey, reviewStatus },
    ...told,
    internalBackgroundSummary: note,
    locationMentions: places.map((locationName) => ({ locationName })),
    externalResearch: {
      provider: 'DASHSCOPE_QWEN',
      status: researchStatus,
      confidence: citations.length > 0 ? 0.86 : 0,
      citationCount: citations.length,
      evidenceCardCount: places.length,
      sourceWarnings: told.unresolvedLocations.map((place) => `未找到“${place}”的可靠来源`),
      summary: citations.length > 0 ? told.backgroundSummary : '',
    },
    sourceSnapshot: citations,
  };
  return [{ packKey: 'knowledgePack', assetLayer: 'KNOWLEDGE', modality: 'TEXT', payload } satisfies Pack];
}

export function projectView(project: Project): Fields {
  const { id, domainType, title, summary, reviewStatus, updatedAt, territoryCode, ethnicGroupKey } = project;
  const { style, matrices, selectedPackKeys } = project;
  const packs: Pack[] = [...knowledgePacks(project), ...project.packs];
  // The keys stand latest first, so the first is the one in force. It is undefined while no style
  // was fixed.
  const [matrixKey] = matrices.TERRITORY;
  const [ethnicMatrixKey] = matrices.ETHNIC;
  // Only the territory decides this. A project with just an ethnic matrix still counts as using
  // the fallback.
  const fallback = { fallbackUsed: !matrixKey, fallbackReason: matrixKey ? '' : 'NO_TERRITORY_MATRIX' };
  const matricesOf = (keys: string[]) => keys.map((key) => ({ matrixKey: key, version: MATRIX_VERSION }));
  // The knowledge can be selected but isn't published. If it is the only pack selected, this list
  // is empty and `publishAdapter` is null.
  const selected = packs.filter(({ packKey }) => selectedPackKeys.includes(packKey) && packKey !== 'knowledgePack');
  // The order of the spreads matters: a stored style may override the id and the codes, but not
  // the fallback marks or the resolved keys after it. The chain runs from territory through ethnic
  // group to the default.
  const profile = style && {
    ...{ id: `style-${id}`, territoryCode, ethnicGroupKey, ...style, ...fallback },
    resolvedMatrixKey: matrixKey,
    resolvedEthnicMatrixKey: ethnicMatrixKey,
    resolvedMatrixVersion: MATRIX_VERSION,
    constitutionVersion: 'folk-constitution-2',
    resolutionChain: [...matrices.TERRITORY, ...matrices.ETHNIC, 'DEFAULT_FOLK_MATRIX'],
  };
  // Job ids come from the position in `jobs`. Refreshing appends there, so earlier ids stay the
  // same.
  return {
    ...{ id, domainType, title, summary, reviewStatus, updatedAt },
    projectStatusLabel: PROJECT_STATUS_LABELS[reviewStatus],
    reviewStatusLabel: REVIEW_LABELS[reviewStatus],
    styleProfiles: profile ? [profile] : [],
    assetPacks: packs.map((pack) => ({
      id: `${id}-${pack.packKey}`,
      ...pack,
      isSelected: selectedPackKeys.includes(pack.packKey),
    })),
    jobs: project.jobs.map(({ aestheticDrift, ...job }, index) => ({
      ...{ id: `${id}-job-${index + 1}`, ...job, status: 'SUCCEEDED', modality: 'TEXT', ...fallback },
      ...{ provider: 'DASHSCOPE', model: 'qwen3-max', promptVersion: `${job.jobType.toLowerCase()}.2` },
      ...{ matrixKey, matrixVersion: MATRIX_VERSION, ethnicMatrixKey, ethnicMatrixVersion: MATRIX_VERSION },
      guardSnapshot: { aestheticDrift },
    })),
    reviews: project.reviews.map((review) => ({ ...review, reviewStatusLabel: REVIEW_LABELS[review.reviewStatus] })),
    matrixTargets: {
      territory: { territoryCode, provinceCode: provinceOf(project), matrices: matricesOf(matrices.TERRITORY) },
      ethnic: { ethnicGroupKey, matrices: matricesOf(matrices.ETHNIC) },
    },
    publishAdapter:
      selected.length === 0
        ? null
        : {
            ...{ domainType, adapterVersion: 'adapter-2', selectedPackKeys },
            slots: Object.fromEntries(
              selected.map(({ packKey, payload }) => [packKey === 'copySlotPack' ? 'route' : packKey, payload]),
            ),
          },
  };
}

/**
 * Spreads first, so it also takes the iterator of a map's values, as for the tickets.
 */
const count = <T>(records: Iterable<T>, counts: (record: T) => boolean) => [...records].filter(counts).length;

export function overviewView(world: World): Fields {
  const projects = [...projectsOf(world).values()];
  const inDomain = (domain: Project['domainType']) => count(projects, ({ domainType }) => domainType === domain);
  const admin = projects.find(({ domainType }) => domainType === 'ADMIN');
  // After-sales cases hang on their orders, so they are gathered from all orders before the
  // running ones are counted.
  const cases = [...ordersOf(world).values()].flatMap(({ afterSales }) => afterSales);
  return {
    summary: {
      totalProjects: projects.length,
      contentProjects: inDomain('CONTENT'),
      commerceProjects: inDomain('COMMERCE'),
      travelProjects: inDomain('TRAVEL'),
      pendingReview: count(projects, ({ reviewStatus }) => reviewStatus === 'HQ_REVIEWING'),
      published: count(projects, ({ reviewStatus }) => reviewStatus === 'APPROVED'),
      pendingApplications: waitingApplications(world).length,
      pendingVideos: waitingWorks(world).length,
      pendingProducts: count(poolEntries(world), (entry) => statusOf(entry) === 'PENDING_REVIEW'),
      openTickets: count(ticketsOf(world).values(), ({ status }) => status !== 'RESOLVED' && status !== 'CLOSED'),
      openAfterSales: count(cases, isRunning),
    },
    ...runtimeView(world),
    adminProject: admin && { ...projectView(admin), reviewSummary: admin.summary },
  };
}
