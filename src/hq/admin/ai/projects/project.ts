/*
 * Turns the server's untyped records into the shapes that the console's screens and actions work
 * with. readProject is the entry point: it hands each nested list to a reader of its own, then
 * derives the members that have more than one possible source. The exported types are inferred
 * from the readers, so a change to what a reader returns changes the type for every user of it.
 * The readers only build new objects and share no state.
 */
import { isRecord, listOf, recordOf, recordsOf, type ServerRecord, textListOf, textOf } from '#core/serverValues.ts';
import { givenTexts } from '#hq/admin/ai/givenTexts.ts';

/** Members called `json` and `payload` are shown as the server sent them, and not read further. */

export type AiProject = ReturnType<typeof readProject>;
export type AiAssetPack = ReturnType<typeof readAssetPack>;
export type AiStyleProfile = ReturnType<typeof readStyleProfile>;
export type AiJob = ReturnType<typeof readJob>;
export type KnowledgePack = ReturnType<typeof readKnowledgePack>;

/**
 * The order matters as well as the content: ProjectMatrix lists its filter options in the order of
 * these entries.
 */
export const AI_DOMAIN_LABELS = new Map([
  ['CONTENT', '内容'],
  ['COMMERCE', '电商物产'],
  ['TRAVEL', '文旅'],
  ['ADMIN', '管理'],
]);

/**
 * A domain missing from the map is shown by its raw code, and an empty one stays empty.
 */
export const domainLabel = (domainType: string) => AI_DOMAIN_LABELS.get(domainType) ?? domainType;

/**
 * Members of a style profile that are copied unread into its json. One that the server left out is
 * still listed, with the value undefined.
 */
const STYLE_PARTS = [
  'constitutionVersion',
  'resolutionChain',
  'fixedBone',
  'visualParamsSnapshot',
  'ethnicParamsSnapshot',
  'narrativeParamsSnapshot',
  'negativeRulesSnapshot',
  'variableSpirit',
  'antiHomogenization',
  'promptFragmentsSnapshot',
];

/** Empty unless the default matrix had to stand in. */
const fallbackOf = ({ fallbackUsed, fallbackReason }: ServerRecord) =>
  fallbackUsed ? textOf(fallbackReason) || 'DEFAULT_FOLK_MATRIX' : '';

/**
 * The AI overview reads the packs of its admin project with this too, so a change here reaches
 * both screens.
 */
export const readAssetPack = (sent: ServerRecord) => ({
  ...givenTexts(sent, 'id', 'packKey', 'assetLayer', 'modality'),
  isSelected: Boolean(sent.isSelected),
  payload: sent.payload,
});

const readStyleProfile = (sent: ServerRecord) => ({
  ...givenTexts(sent, 'id', 'styleFamily', 'totem', 'timeClimate', 'lensGrammar', 'facadeStrategy', 'contentIntensity'),
  ...givenTexts(sent, 'territoryCode', 'ethnicGroupKey'),
  ...givenTexts(sent, 'resolvedMatrixKey', 'resolvedEthnicMatrixKey', 'resolvedMatrixVersion'),
  fallback: fallbackOf(sent),
  json: Object.fromEntries(STYLE_PARTS.map((part) => [part, sent[part]])),
});

function readJob(sent: ServerRecord) {
  // For another job type this is false, so drift becomes null even if the snapshot holds an
  // aestheticDrift.
  const drift = sent.jobType === 'TRUTH_GUARD' && recordOf(sent.guardSnapshot).aestheticDrift;
  return {
    ...givenTexts(sent, 'id', 'jobType', 'modality', 'provider', 'model', 'promptVersion', 'status', 'completedAt'),
    ...givenTexts(sent, 'matrixKey', 'matrixVersion', 'ethnicMatrixKey', 'ethnicMatrixVersion'),
    fallback: fallbackOf(sent),
    drift: drift ? givenTexts(drift, 'riskLevel', 'note') : null,
  };
}

function readKnowledgePack(sent: ServerRecord) {
  const research = recordOf(sent.externalResearch);
  // The shorter view of the pack, used as json below only if the pack carries a non-empty
  // sourceSnapshot list. Absent members get null or an empty list here, so they remain visible
  // when the object is turned into JSON.
  const essentials = {
    backgroundSummary: sent.backgroundSummary || null,
    internalBackgroundSummary: sent.internalBackgroundSummary || null,
    externalResearch: sent.externalResearch ?? null,
    locationMentions: sent.locationMentions ?? [],
    sourceSnapshot: sent.sourceSnapshot,
  };
  // A place takes its label, or its name if the label is empty, and blank results are dropped: a
  // label "" with the name "Dali" gives "Dali", while an entry with neither disappears. A label
  // made of spaces still beats the name, and is then dropped.
  return {
    ...givenTexts(sent, 'id', 'domainType', 'territoryCode', 'ethnicGroupKey', 'reviewStatus', 'title'),
    backgroundSummary: textOf(sent.backgroundSummary),
    cacheHit: Boolean(sent.cacheHit),
    places: recordsOf(sent.locationMentions)
      .map(({ locationLabel, locationName }) => textOf(locationLabel || locationName).trim())
      .filter(Boolean),
    unresolvedLocations: textListOf(sent.unresolvedLocations),
    research: {
      ...givenTexts(research, 'provider', 'status', 'confidence', 'summary', 'citationCount', 'evidenceCardCount'),
      warningCount: listOf(research.sourceWarnings).length,
    },
    json: listOf(sent.sourceSnapshot).length > 0 ? essentials : sent,
  };
}

export function readProject(sent: ServerRecord) {
  const assetPacks = recordsOf(sent.assetPacks).map(readAssetPack);
  // Looks at the first pack with that key only. If its payload is missing the result is null, even
  // if a later pack has the same key.
  const payloadOf = (key: string) => assetPacks.find(({ packKey }) => packKey === key)?.payload || null;
  // The first candidate that is a record wins, in this order: the asset pack, the review output,
  // the source snapshot. A payload that is a plain text, for example, is passed over.
  const knowledge = [
    payloadOf('knowledgePack'),
    recordOf(sent.reviewOutput).knowledgePack,
    recordOf(sent.sourceSnapshot).knowledgePack,
  ].find(isRecord);
  const adapter = sent.publishAdapter;
  // The pack's slots take precedence over those of the publish adapter. The nested recordOf calls
  // let an adapter without slots be read.
  const copySlots = payloadOf('copySlotPack') || recordOf(recordOf(adapter).slots).route;
  const { territory, ethnic } = recordOf(sent.matrixTargets);
  // knowledgePack, copySlots and publishAdapter are null when the server has none, whereas anchors
  // is always an object, with empty matrix lists if need be. Screens must therefore check the
  // first three before reading them. The empty editableCopy is the sign that there is nothing to
  // edit.
  return {
    ...givenTexts(sent, 'id', 'domainType', 'projectStatusLabel', 'reviewStatus', 'reviewStatusLabel', 'updatedAt'),
    title: textOf(sent.title) || '未命名 AI 项目',
    summary: textOf(sent.summary) || '暂无摘要',
    assetPacks,
    styleProfiles: recordsOf(sent.styleProfiles).map(readStyleProfile),
    jobs: recordsOf(sent.jobs).map(readJob),
    reviews: recordsOf(sent.reviews).map((review) =>
      givenTexts(review, 'id', 'reviewStatusLabel', 'updatedAt', 'decisionNote'),
    ),
    knowledgePack: knowledge ? readKnowledgePack(knowledge) : null,
    anchors: {
      ...givenTexts(territory, 'territoryCode', 'provinceCode'),
      ...givenTexts(ethnic, 'ethnicGroupKey'),
      json: { territoryMatrices: recordOf(territory).matrices ?? [], ethnicMatrices: recordOf(ethnic).matrices ?? [] },
    },
    copySlots: copySlots ? { ...givenTexts(copySlots, 'factSignature', 'generatedAt'), json: copySlots } : null,
    /** Slots that only the publish adapter has can be looked at, but not edited. */
    editableCopy: payloadOf('copySlotPack') ? JSON.stringify(copySlots, null, 2) : '',
    publishAdapter: isRecord(adapter)
      ? {
          ...givenTexts(adapter, 'domainType', 'adapterVersion'),
          selectedPackKeys: textListOf(adapter.selectedPackKeys),
          json: adapter,
        }
      : null,
  };
}
