/*
 * Loads the AI overview and saves the runtime configuration. Both answers go through the same
 * readers, so the readiness has one shape whether it comes from a load or from a save. The
 * configuration is only checked for being a record and otherwise kept untouched, because the whole
 * draft is posted back; figures, readiness and advice are rebuilt into display values.
 */
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { countOf, isRecord, recordOf, recordsOf, type ServerRecord, textListOf, textOf } from '#core/serverValues.ts';
import { givenTexts } from '#hq/admin/ai/givenTexts.ts';
import { readAssetPack } from '#hq/admin/ai/projects/project.ts';
import { asRecordOrEmpty, readAdmin } from '#hq/kit/requests.ts';

/** Kept as it was sent, for it goes back whole. Of a key it holds only the masked text. */
export type AiRuntimeConfig = ServerRecord;

export type AiOverview = ReturnType<typeof readOverview>;
export type AiRuntimeReadiness = ReturnType<typeof readReadiness>;
export type ModuleReadiness = AiRuntimeReadiness['modules'][number];

/**
 * The names are the members looked up in the server's readiness report; the order here is the
 * order of the cards.
 */
const MODULES = {
  research: 'Research',
  creative: 'Creative',
  travelImage: 'Travel Image',
  videoVision: 'Video Vision',
};

/**
 * Maps each tile's label to the counts it shows. Several counts share a tile, joined by a slash:
 * 3, 0 and 5 become "3/0/5".
 */
const FIGURES = {
  'AI 项目总数': ['totalProjects'],
  '内容 / 电商 / 文旅': ['contentProjects', 'commerceProjects', 'travelProjects'],
  待平台审校: ['pendingReview'],
  已发布: ['published'],
  '身份 / 内容待审': ['pendingApplications', 'pendingVideos'],
  '商品 / 工单 / 售后': ['pendingProducts', 'openTickets', 'openAfterSales'],
};

/**
 * Every module in the table gets an entry, even if the server reports nothing about it. The gate
 * opens only on a real true: the text "true" or the number 1 leaves it blocked.
 */
function readReadiness(sent: ServerRecord) {
  const gate = recordOf(sent.travelPrelaunch);
  return {
    modules: Object.entries(MODULES).map(([name, title]) => ({
      title,
      ...givenTexts(sent[name], 'status', 'mode', 'providerType', 'providerName', 'apiKeySource', 'note'),
      ...givenTexts(sent[name], 'model', 'generateModel', 'visionModel', 'timeoutMs', 'searchTimeoutMs'),
      missingEnv: textListOf(recordOf(sent[name]).missingEnv),
    })),
    travelPrelaunch: { ready: gate.ready === true, note: textOf(gate.note), blockers: textListOf(gate.blockers) },
  };
}

/**
 * Null tells the form that there is nothing to edit, which an empty record would not.
 */
const readConfig = (sent: unknown): AiRuntimeConfig | null => (isRecord(sent) ? sent : null);

function readOverview(sent: ServerRecord) {
  const summary = recordOf(sent.summary);
  const { reviewSummary, assetPacks } = recordOf(sent.adminProject);
  return {
    figures: Object.entries(FIGURES).map(([label, counts]) => ({
      label,
      value: counts.map((count) => countOf(summary[count])).join('/'),
    })),
    runtimeConfig: readConfig(sent.runtimeConfig),
    runtimeReadiness: readReadiness(recordOf(sent.runtimeReadiness)),
    adminProject: { reviewSummary: textOf(reviewSummary), assetPacks: recordsOf(assetPacks).map(readAssetPack) },
  };
}

export const loadAiOverview = (signal: AbortSignal) =>
  readAdmin('/admin/ai/overview', asRecordOrEmpty(readOverview), { signal });

/** Resolves with what has changed in the overview. */
export const saveRuntimeConfig = (draft: AiRuntimeConfig): Promise<Partial<AiOverview>> =>
  dataOf(apiClient.post('/admin/ai/runtime-config', draft), (data) => {
    // An unreadable readiness is left out of the result, so spreading the result over an overview
    // keeps the earlier one. The configuration is always present, as null if it can't be read.
    const { runtimeConfig, runtimeReadiness } = recordOf(data);
    return {
      runtimeConfig: readConfig(runtimeConfig),
      ...(isRecord(runtimeReadiness) && { runtimeReadiness: readReadiness(runtimeReadiness) }),
    };
  });
