/*
 * Turns the processing reports of a queued work into labelled lines for the console. The ingest
 * facts arrive already read, while the compliance and packaging summaries are raw server records
 * whose values are made into text here. A missing value is either written as '--', which keeps its
 * line, or left as empty text, which makes the compliance and packaging lists drop the line.
 */
import { isRecord, listOf, recordOf, type ServerRecord, textListOf, textOf } from '#core/serverValues.ts';
import type { QueuedContent } from './queuedContent.ts';

/** One that is to be minded stands out. */
export type ReportLine = readonly [label: string, text: string, isToMind?: boolean];

/**
 * Counts in steps of 1024. Missing sizes arrive as NaN and, like zero and negative ones, give
 * '--'.
 */
export function formatFileSize(bytes: number): string {
  if (!Number.isFinite(bytes) || bytes <= 0) return '--';
  // From 1024 ** 3 bytes the unit is GB, below that MB, however small the file.
  const [size, unit] = bytes >= 1024 ** 3 ? [bytes / 1024 ** 3, 'GB'] : [bytes / 1024 ** 2, 'MB'];
  // One decimal below 10, none from 10 on: 12.3 GB reads '12GB' and half a megabyte '0.5MB'.
  // Number() strips a trailing zero, so '1.0' reads '1GB'.
  return `${Number(size.toFixed(size < 10 ? 1 : 0))}${unit}`;
}

/**
 * The fallback acts on the text, not on the value: 0 becomes '0', which is kept.
 */
const shown = (value: unknown) => textOf(value) || '--';
/**
 * Missing values leave no stray slash, so optional notes can be passed as they are.
 */
const parts = (...values: unknown[]) => textListOf(values).join(' / ');
const applied = (flag: unknown) => (flag ? '已应用' : '未应用');
/**
 * Gives empty text when the sub-report was not sent, so that filled removes its line altogether.
 */
const ifSent = (sent: unknown, word: (record: ServerRecord) => string) => (isRecord(sent) ? word(sent) : '');
const filled = (lines: ReportLine[]) => lines.filter(([, text]) => text);

/**
 * These two lines skip filled and therefore both stay once there is an ingest report, even if
 * little in it is known.
 */
export function filmLines({ ingest }: QueuedContent): ReportLine[] {
  if (!ingest) return [];
  const { source, playback, statusLabel, failureReason } = ingest;
  return [
    ['源片：', parts(formatFileSize(source.bytes), shown(source.duration), shown(source.frame))],
    ['播放版：', parts(statusLabel, playback.frame, playback.duration, failureReason)],
  ];
}

/**
 * The labels are part of each piece, so a record without values still gives a full line: '黑点 -- /
 * 白点 --' and so on.
 */
const gradeText = ({ blackPoint, whitePoint, contrast, saturation, gamma }: ServerRecord) =>
  parts(
    `黑点 ${shown(blackPoint)}`,
    `白点 ${shown(whitePoint)}`,
    `对比 ${shown(contrast)}`,
    `饱和 ${shown(saturation)}`,
    `Gamma ${shown(gamma)}`,
  );

/**
 * Any priority but FACE_FIRST, a missing one included, reads as scene first.
 */
const faceText = (face: ServerRecord) =>
  parts(
    face.detected ? '已检测' : '未检测',
    `优先策略 ${face.priority === 'FACE_FIRST' ? '人脸优先' : '场景优先'}`,
    `采样点 ${shown(textListOf(face.samplingPoints).join('、'))}`,
    `曝光补偿 ${shown(face.exposureBias)}`,
    `对比回收 ${shown(face.contrastCompensation)}`,
    face.note,
  );

const noiseText = ({ level, type, note }: ServerRecord) => parts(shown(level), shown(type), note);

const detailText = ({ clarity, risk, note }: ServerRecord) => parts(shown(clarity), `风险 ${shown(risk)}`, note);

const adviceText = ({ denoiseBand, sharpenBand, note }: ServerRecord) =>
  parts(`降噪 ${shown(denoiseBand)}`, `锐化 ${shown(sharpenBand)}`, note);

export function complianceLines({ complianceSummary: report }: QueuedContent): ReportLine[] {
  if (!report) return [];
  // The decision and the frame count have fallback words and so are always listed; the note, the
  // risk tags and the sub-reports vanish when empty. The trailing true marks the risk tags as a
  // line to be minded.
  return filled([
    ['视觉审查模型：', parts(shown(report.provider), report.model)],
    ['画面合规结论：', textOf(report.decision) || '未执行远程视觉审查'],
    ['关键帧数量：', textOf(report.reviewedFrameCount) || '0'],
    ['画面说明：', textOf(report.note)],
    ['风险标签：', parts(...listOf(report.riskTags)), true],
    ['校色参数：', ifSent(report.technicalGrade, gradeText)],
    ['人脸曝光：', ifSent(report.faceExposure, faceText)],
    ['噪点判断：', ifSent(report.noiseProfile, noiseText)],
    ['清晰度判断：', ifSent(report.detailProfile, detailText)],
    ['增强建议：', ifSent(report.enhancementAdvice, adviceText)],
  ]);
}

/**
 * Keys are typed unknown so that a raw server value can be looked up without a cast. A value that
 * is not listed reads as 无字幕.
 */
const SUBTITLE_SOURCES = new Map<unknown, string>([
  ['TITLE_AND_LYRIC_SUMMARY', '标题 + 歌词大意'],
  ['TITLE_ONLY', '仅标题题签'],
  ['LYRIC_SUMMARY', '歌词大意'],
]);

export function packagingLines({ packagingSummary: report }: QueuedContent): ReportLine[] {
  // Number(null) is 0, so a null strength reads '0.00', while an absent one is NaN and reads '--'.
  const strength = Number(report.lutStrength);
  // Cards with lines ['一', '二'], none and ['三'] become '一 / 二', '' and '三'. The empty one is
  // filtered out before joining, which leaves '一 / 二 ｜ 三'.
  const cards = listOf(report.subtitleCards).map((card) => parts(...listOf(recordOf(card).lines)));
  // The report is a record even when the server sent none, so these lines appear for each work,
  // mostly as '--' or a negative word. The font state has three readings: true, false, and
  // anything else as not in use.
  return filled([
    ['影像风格：', shown(report.aestheticProfileLabel)],
    ['风格 LUT：', shown(report.lutFileName)],
    ['LUT 强度：', Number.isFinite(strength) ? strength.toFixed(2) : '--'],
    ['LUT 状态：', report.lutApplied ? '已套用' : '未套用'],
    ['高清化引擎：', shown(report.hdMasteringEngine)],
    ['高清化状态：', parts(applied(report.hdMasteringApplied), report.hdMasteringNote)],
    ['自适应降噪：', parts(shown(report.denoiseBand), applied(report.denoiseApplied))],
    ['自适应锐化：', parts(shown(report.sharpenBand), applied(report.sharpenApplied))],
    ['构图模板：', shown(report.compositionTemplate)],
    ['音频策略：', report.audioPolicy === 'LOCK_FULL_TRACK' ? '整条锁定' : '--'],
    ['时间线剪切：', report.timelineEdited ? '已发生' : '未发生'],
    ['人脸曝光补偿：', applied(report.faceExposureApplied)],
    ['字幕来源：', SUBTITLE_SOURCES.get(report.subtitleTextSource) ?? '无字幕'],
    ['字幕卡数：', textOf(report.subtitleCardCount) || '0'],
    ['字体状态：', report.fontResolved === true ? '已解析' : report.fontResolved === false ? '未解析' : '未启用'],
    ['字幕卡：', cards.filter(Boolean).join(' ｜ '), true],
  ]);
}
