/*
 * Shapes a waiting work for the review page. reviewView starts from workView and adds the state of
 * the checks; a picture story ends there with fixed labels. A film also gets its classification
 * and a pipeline, where ingestView and packagingView each read the same single job and let
 * taskView put it into words. The job's stage tells which of the two it belongs to.
 */
import { type Fields, isFields, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';
import { CLASSIFICATION, handedInAt, isReady } from './review.ts';
import { workView } from './views.ts';
import type { Processing, Work } from './works.ts';

const STYLES: Record<string, string> = {
  DOCUMENTARY_FEEL: '纪实感',
  STORY_FILM: '故事片感',
  SURREAL: '超现实',
  HIGH_KEY: '高调',
  NEUTRAL: '中性',
  LOW_KEY: '低调',
};

/** Each choice with its label; the first word of a kind stands in where none was made. */
function classificationOf(options: Fields): Fields {
  // Each kind gives two fields: without a choice of format, contentFormat is "VLOG" and
  // contentFormatLabel "V-log". An unknown word falls back in the same way.
  const members = Object.entries(CLASSIFICATION).flatMap(([name, words]) => {
    const choices = Object.entries(words);
    const [word, label] = choices.find(([choice]) => choice === options[name]) ?? choices[0] ?? [];
    return [
      [name, word],
      [`${name}Label`, label],
    ];
  });
  return Object.fromEntries(members);
}

/**
 * No job means finished, not unstarted. A failed one keeps the percentage that it had reached.
 */
function taskView(job: Processing['job'], doing: string): Fields {
  if (!job) return { status: 'SUCCEEDED', statusLabel: '已完成', progressPercent: 100 };
  const { percent: progressPercent, failure } = job;
  return failure
    ? { status: 'FAILED', statusLabel: '失败', progressLabel: '已中断', progressDetail: failure, progressPercent }
    : { status: 'RUNNING', statusLabel: '处理中', progressLabel: doing, progressPercent };
}

function ingestView({ submission, processing }: Work): Fields {
  // A job in packaging counts as none here, so ingest shows as ready while styling still runs or
  // has failed.
  const job = processing?.job?.stage === 'TRANSCODING' ? processing.job : undefined;
  const sourceMeta = submission?.source;
  const ingestTask = taskView(job, '正在生成播放版');
  if (!job)
    return { status: 'PLAYBACK_READY', statusLabel: '已就绪', ingestTask, sourceMeta, playbackMeta: sourceMeta };
  const [status, statusLabel] = job.failure ? ['FAILED', '转码失败'] : ['TRANSCODING', '转码中'];
  return { status, statusLabel, failureReason: job.failure, ingestTask, sourceMeta };
}

function packagingView({ content, processing }: Work, options: Fields): Fields {
  const job = processing?.job;
  // The job belongs to ingest at this stage; without this, packaging would show the progress of
  // transcoding as its own.
  if (job?.stage === 'TRANSCODING') return {};
  const style = isFields(options.renderIntent) ? textOf(options.renderIntent, 'aestheticProfile') : 'NEUTRAL';
  // A failed job is still there, so all the "applied" flags stay false until it is cleared.
  const isDone = !job;
  // Empty texts make no card. A title with a lyric summary gives two cards and
  // TITLE_AND_LYRIC_SUMMARY, a title alone one card and TITLE_ONLY.
  const cards = [content.title, textOf(options, 'lyricSummary')].filter(Boolean);
  // The file name takes the first word of the style: STORY_FILM gives "story.cube". Each card
  // breaks into lines at its full-width commas.
  return {
    renderTask: taskView(job, '正在套用影像风格'),
    packagingSummary: {
      aestheticProfileLabel: STYLES[style],
      lutFileName: `${style.toLowerCase().split('_')[0]}.cube`,
      lutStrength: 0.65,
      lutApplied: isDone,
      hdMasteringEngine: '标准高清化',
      hdMasteringApplied: isDone,
      denoiseBand: '轻度',
      denoiseApplied: isDone,
      sharpenBand: '轻度',
      sharpenApplied: isDone,
      compositionTemplate: '原画幅',
      audioPolicy: 'LOCK_FULL_TRACK',
      subtitleTextSource: cards.length > 1 ? 'TITLE_AND_LYRIC_SUMMARY' : 'TITLE_ONLY',
      subtitleCardCount: cards.length,
      fontResolved: isDone,
      subtitleCards: cards.map((card) => ({ lines: card.split('，') })),
    },
  };
}

/** A waiting work as its reviewers see it. */
export function reviewView(world: World, work: Work): Fields {
  const { content, processing } = work;
  const doubts = processing?.doubts ?? [];
  // Doubts outrank the report: a work with both is flagged. Once reclassifyWork has cleared them,
  // the report alone makes it passed, and without one it is pending.
  const [complianceStatus, complianceStatusLabel] =
    doubts.length > 0
      ? ['FLAGGED', '分类存疑']
      : processing?.visualReport
        ? ['PASSED', '机审通过']
        : ['PENDING', '待人工审核'];
  // These fields must follow the spread of workView, so that createdAt is the time of handing in,
  // or of the last revision.
  const shared = {
    ...workView(world, work),
    createdAt: handedInAt(work),
    hqReady: isReady(work),
    complianceStatus,
    complianceStatusLabel,
    reviewSignals: doubts,
    processingRoute: 'DIRECT_REVIEW',
    processingRouteLabel: '直接送审',
  };
  // Returning here also narrows content to a film for the fields read below.
  if (content.contentKind === 'IMAGE_STORY') {
    const labels = { contentFormatLabel: '图文', contentCategoryLabel: '风物记述', packagingModeLabel: '原图原文' };
    return { ...shared, ...labels, caption: content.deck };
  }
  const options = work.submission?.options ?? {};
  const isStyled = options.packagingMode === 'AUTO_STYLE';
  // The styled route has to come after the shared fields, as it replaces their DIRECT_REVIEW.
  // Packaging appears in the pipeline only for styled films.
  return {
    ...shared,
    ...classificationOf(options),
    ...(isStyled && { processingRoute: 'AI_RENDER', processingRouteLabel: '包装后送审' }),
    lyricSummary: options.lyricSummary,
    sourceMediaUrl: content.mediaUrl,
    mediaAspectRatioCss: content.isVertical ? '3 / 4' : '4 / 3',
    pipeline: {
      ingestSummary: ingestView(work),
      complianceSummary: processing?.visualReport,
      ...(isStyled && packagingView(work, options)),
    },
  };
}
