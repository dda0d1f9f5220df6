/*
 * Holds the steps of deciding on a work that was handed in. It waits as FROZEN until approveWork
 * makes it ACTIVE or rejectWork makes it REJECTED; neither looks at the status, which
 * requireWaitingWork checks. A processing job blocks approval until it is gone, and reclassifyWork
 * or retryPackaging can clear one of packaging. All changes are made on the Work itself.
 */
import { conflict, type Fields, invalid, notFound, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';
import { isPublicPerson, personOf } from '../people/people.ts';
import { type Work, worksOf } from './works.ts';

type Kind = Work['content']['contentKind'];

/** The words that a film is classified by, each with its label. */
export const CLASSIFICATION = {
  contentFormat: { VLOG: 'V-log', MV_PROGRAM: 'MV / 节目' },
  contentCategory: { LIFE_TRAVEL: '生活感悟 / 游记', MUSIC_ART: '音乐 / 艺术', FOLK_CULTURE_CRAFT: '民俗与工艺' },
  packagingMode: { DIRECT_MASTER: '成品直审', AUTO_STYLE: '风格化包装' },
} satisfies Record<string, Record<string, string>>;

/**
 * A revised work queues by its revision, not by its first day.
 */
export const handedInAt = ({ createdAt, revisedAt }: Work) => revisedAt ?? createdAt;

/** The one that has waited longest comes first. Nothing of a closed account waits. */
export const waitingWorks = (world: World) =>
  [...worksOf(world).values()]
    .filter(({ status, authorId }) => status === 'FROZEN' && isPublicPerson(personOf(world, authorId)))
    .sort((one, other) => handedInAt(one).localeCompare(handedInAt(other)));

/**
 * A failed job is still a job, so its work isn't ready either.
 */
export const isReady = ({ processing }: Work) => !processing?.job;

/**
 * A work of another kind is answered like one that doesn't exist.
 */
export function requireWaitingWork(world: World, id: string, kind: Kind): Work {
  const work = worksOf(world).get(id);
  if (work?.content.contentKind !== kind) throw notFound('内容不存在或已被删除');
  if (work.status !== 'FROZEN') throw conflict('WORK_DECIDED', '这条内容已经审核过');
  return work;
}

export function approveWork(work: Work): void {
  if (!isReady(work)) throw conflict('WORK_NOT_READY', '视频仍在处理中，暂不能通过');
  Object.assign(work, { status: 'ACTIVE', published: undefined });
}

/**
 * Without a note, an earlier one is overwritten with undefined.
 */
export function rejectWork(work: Work, reviewNote?: string): void {
  Object.assign(work, { status: 'REJECTED', reviewNote });
}

export function reclassifyWork(work: Work, sent: Fields): void {
  // Choices gather in a copy, so a word refused halfway leaves the work as it was.
  const options: Fields = { ...work.submission?.options, lyricSummary: textOf(sent, 'lyricSummary') };
  for (const [name, words] of Object.entries(CLASSIFICATION)) {
    const word = textOf(sent, name);
    // Own keys only, or an inherited name such as "toString" would pass as a word.
    if (!Object.hasOwn(words, word))
      throw invalid(name, `“${word}”不是可用的分类，请填写 ${Object.keys(words).join(' / ')}`);
    options[name] = word;
  }
  // An existing submission overrides the two defaults before it, and the new options override its
  // old ones.
  work.submission = { submittedBy: work.authorId, territoryCode: '', ...work.submission, options };
  if (!work.processing) return;
  work.processing.doubts = undefined;
  // A film no longer styled needs no packaging, and the leftover job would keep it from approval.
  // A transcoding job stays.
  if (options.packagingMode !== 'AUTO_STYLE' && work.processing.job?.stage === 'PACKAGING') {
    work.processing.job = undefined;
  }
}

/** Nothing renders here, so the second try has succeeded at once. */
export function retryPackaging({ processing }: Work): void {
  if (processing?.job?.stage !== 'PACKAGING' || !processing.job.failure) {
    throw conflict('NOTHING_TO_RETRY', '没有失败的包装任务');
  }
  processing.job = undefined;
}
