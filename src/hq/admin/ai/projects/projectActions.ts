/*
 * Defines what an operator can do to an AI project: refresh it, give a verdict, promote its
 * matrices, choose its packs, and edit its knowledge and copy. Each action posts its decision
 * through decideOnProject. Where an action has an ask, the answer becomes the second argument of
 * send, and null stands for giving up. Where it has an expects, the facts it names are compared
 * between the project on screen and a fresh read, so the facts chosen should cover what the
 * decision rests on.
 */
import { expectUnchanged } from '#core/data/expectUnchanged.ts';
import { piecesOf } from '#core/texts.ts';
import { WordedError } from '#core/WordedError.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { action, note } from '#ui/console/actions.tsx';
import { ifSeen } from '#ui/console/findOut.ts';
import type { AiProject } from './project.ts';
import { decideOnProject, loadAiProject } from './projectRequests.ts';

/** All are locked by the project's id: each changes what the others would send, a colleague's as well. */

const asLoaded = (factsOf: (project: AiProject) => unknown) => (on: AiProject) =>
  expectUnchanged(on, {
    name: on.title,
    // Nobody holds this controller, so the read can't be cancelled from outside. A project that is
    // no longer found is passed on as undefined.
    load: async () => (await loadAiProject(on.id, new AbortController().signal)) ?? undefined,
    facts: factsOf,
  });

/**
 * Keys come in the order of the project's packs, and packs without a key are left out.
 */
const selectedKeysOf = ({ assetPacks }: AiProject) =>
  assetPacks.filter(({ isSelected, packKey }) => isSelected && packKey).map(({ packKey }) => packKey);

export const refreshAiProject = action({
  send: (project: AiProject) => decideOnProject(project, 'refresh'),
  failure: '刷新 AI 项目失败',
});

/**
 * Builds both verdicts, which differ in status and preset note. The facts compared are what the
 * verdict is about: the packs and their selection, the knowledge and the editable copy. In
 * findOut, matching the status is not enough: there must be a review with this very note whose id
 * was not among the loaded ones. If r1 and r2 were loaded and r3 now has the note, the verdict
 * arrived; the same note on r1 proves nothing.
 */
const reviewAiProject = (reviewStatus: 'APPROVED' | 'REJECTED', preset: string) =>
  action({
    ask: note('请输入 AI 审校备注', preset),
    expects: asLoaded(({ assetPacks, knowledgePack, editableCopy }) => [
      assetPacks.map(({ id, packKey, isSelected }) => [id, packKey, isSelected]),
      ...[knowledgePack?.backgroundSummary, knowledgePack?.places, editableCopy],
    ]),
    // The selected keys travel with the verdict, so it names the packs that it was given for.
    send: (project: AiProject, decisionNote: string) =>
      decideOnProject(project, 'review', { reviewStatus, decisionNote, selectedPackKeys: selectedKeysOf(project) }),
    failure: '记录 AI 审校失败',
    findOut: ifSeen(
      (signal, { id }: AiProject) => loadAiProject(id, signal),
      // A colleague may have recorded another verdict meanwhile.
      (now, { reviews }, decisionNote: string) =>
        now?.reviewStatus === reviewStatus &&
        now.reviews.some((now) => now.decisionNote === decisionNote && reviews.every(({ id }) => id !== now.id)),
    ),
  });

export const approveAiProject = reviewAiProject('APPROVED', 'AI 草案结构完整，允许进入下一发布层。');
export const rejectAiProject = reviewAiProject('REJECTED', '当前草案仍需修正，请收敛风格偏差或补齐真实层。');

export const promoteToTerritoryMatrix = action({
  ask({ anchors }: AiProject) {
    // Equal codes mean that the project is anchored to the province itself, so PROVINCE is
    // proposed; a territory code that differs from the province code gives CITY.
    const proposed = anchors.territoryCode === anchors.provinceCode ? 'PROVINCE' : 'CITY';
    const answer = browserFeedback.prompt('请输入地域矩阵级别：CITY 或 PROVINCE', proposed);
    // Cancelling the prompt gives null and ends the action. Otherwise " city " becomes "CITY", and
    // a blank answer falls back to the proposal.
    return answer === null ? null : answer.trim().toUpperCase() || proposed;
  },
  send: (project, matrixLevel) => decideOnProject(project, 'matrix-promote', { matrixAxis: 'TERRITORY', matrixLevel }),
  failure: '固化地域矩阵失败',
});

/**
 * Unlike the territory, this axis has no level to ask for.
 */
export const promoteToEthnicMatrix = action({
  send: (project: AiProject) => decideOnProject(project, 'matrix-promote', { matrixAxis: 'ETHNIC' }),
  failure: '固化民族矩阵失败',
});

export const toggleAssetPack = action({
  ask(project: AiProject & { packKey: string }) {
    const { packKey } = project;
    const before = selectedKeysOf(project);
    // With a and b selected, toggling a leaves [b], and toggling c gives [a, b, c]. Toggling b
    // when it is the only one would leave an empty list, which is refused with an alert below.
    const after = before.includes(packKey) ? before.filter((key) => key !== packKey) : [...before, packKey];
    if (after.length > 0) return after;
    browserFeedback.alert('请至少保留 1 个资产包作为当前定版候选');
    return null;
  },
  expects: asLoaded(selectedKeysOf),
  // Sends the full new selection and not the single change. It would overwrite a colleague's
  // choice made since loading, which is why the selected keys are compared first.
  send: (project, selectedPackKeys) => decideOnProject(project, 'select-packs', { selectedPackKeys }),
  failure: '更新选用资产包失败',
});

/**
 * Replaces the parser's SyntaxError with a complaint worded for the operator.
 */
function parseJson(text: string, complaint: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    throw new WordedError(complaint);
  }
}

export type KnowledgeForm = Record<'summary' | 'note' | 'places' | 'citations', string>;

/**
 * Blank input counts as no citations. Text that parses but is no array, such as {"a":1}, gets the
 * same complaint as broken JSON.
 */
function readCitations(pasted: string): unknown[] {
  const complaint = '引文 JSON 解析失败，请检查格式';
  const citations = parseJson(pasted.trim() || '[]', complaint);
  if (!Array.isArray(citations)) throw new WordedError(complaint);
  return citations;
}

export const patchKnowledgePack = action({
  expects: asLoaded(({ knowledgePack }) => knowledgePack?.backgroundSummary),
  // The form is split off so that the remainder is the project that decideOnProject takes. Blank
  // texts are sent as null. Places may be separated by a slash, a line break or either kind of
  // comma. The citations are read while the body is built, so bad JSON throws before anything is
  // posted.
  send: ({ form, ...project }: AiProject & { form: KnowledgeForm }) =>
    decideOnProject(project, 'knowledge-patch', {
      summaryOverride: form.summary.trim() || null,
      note: form.note.trim() || null,
      resolvedLocations: piecesOf(form.places, /[/\n,，]/),
      manualCitations: readCitations(form.citations),
    }),
  failure: '保存平台知识补丁失败',
});

export type CopyForm = Record<'slots' | 'note', string>;

export const saveCopySlots = action({
  expects: asLoaded(({ editableCopy }) => editableCopy),
  // Here too the parsing comes before the request. Blank slots are an error, since an empty text
  // is not valid JSON.
  send: ({ form, ...project }: AiProject & { form: CopyForm }) =>
    decideOnProject(project, 'copy-slots', {
      hqCopySlots: parseJson(form.slots, 'JSON 解析失败，请检查格式'),
      decisionNote: form.note.trim() || null,
    }),
  failure: '保存 Travel 文案槽位失败',
});
