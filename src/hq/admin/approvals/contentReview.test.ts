/*
 * Checks, mostly by tables, how raw server records end up as words, tags, links and report lines.
 * Apart from the two number formatters, the cases go through readQueuedContent first, so reader
 * and display functions are tested together and a change in either can fail them.
 */
import { expect, test } from 'vitest';
import { complianceLines, formatFileSize, packagingLines } from './contentReports.ts';
import { approvalOf, mediaOf, tagsOf } from './contentReview.ts';
import { clampPercent, readQueuedContent } from './queuedContent.ts';

// Null and the empty string count as 0, but undefined and unreadable text as no progress at all.
// Numeric text is accepted.
test.each([
  [120.4, 100],
  [-3, 0],
  [37.5, 38],
  ['42.6', 43],
  [null, 0],
  ['', 0],
  [undefined, null],
  ['soon', null],
])('a progress of %s is %s', (sent, percent) => expect(clampPercent(sent)).toBe(percent));

test.each([
  [0, '--'],
  [Number.NaN, '--'],
  [512 * 1024, '0.5MB'],
  [1024 ** 3, '1GB'],
  [12.3 * 1024 ** 3, '12GB'],
])('%d bytes are %s', (bytes, text) => expect(formatFileSize(bytes)).toBe(text));

/**
 * Names no packagingMode, so by itself it stands for a film without a packaging stage.
 */
const transcoding = {
  ingestSummary: { status: 'RUNNING', statusLabel: '转码中', ingestTask: { status: 'RUNNING', progressPercent: 43 } },
};
const styled = { packagingMode: 'AUTO_STYLE' };

// In the second row the packaging's 0% wins over the transcoding's 43% on the button, though the
// tag still shows 43%. In the last row the failed render task is ignored, because the work is not
// AUTO_STYLE.
test.each([
  [{ pipeline: transcoding }, '处理中 43%', '当前仍在处理中', ['播放版 转码中 43% gold']],
  [
    { ...styled, pipeline: transcoding },
    '处理中 0%',
    '等待播放版完成',
    ['播放版 转码中 43% gold', '包装 待执行 0% gold'],
  ],
  [
    { ...styled, pipeline: { ingestSummary: { status: 'PLAYBACK_READY' } } },
    '处理中 0%',
    '等待包装启动',
    ['包装 待执行 0% gold'],
  ],
  [{ ...styled, hqReady: true }, '通过', '当前内容已满足通过条件', ['包装 已完成 green']],
  [{ pipeline: { renderTask: { status: 'FAILED', statusLabel: '失败' } } }, '处理中', '当前仍在处理中', []],
])('how far a film has come: %j', (sent, label, hint, tags) => {
  const item = readQueuedContent(sent);
  expect(approvalOf(item)).toEqual({ label, hint });
  // Tags reading '--' are left out here, so that a row lists only the tags its input brings about.
  expect(tagsOf(item).flatMap((tag) => (tag.label === '--' ? [] : `${tag.label} ${tag.tone}`))).toEqual(tags);
});

const FILM = 'https://files.example/a.mp4';

// Playing and linking have separate rules: a data: video may be played but gets no link. A refused
// blob: address makes way for the next candidate, streamUrl. Only the properties named in a row
// are compared.
test.each([
  [
    { vid: FILM, sourceMediaUrl: FILM },
    { playableLink: FILM, poster: FILM, sourceLink: null },
  ],
  [
    { vid: FILM, mediaUrl: `${FILM}?raw` },
    { playable: FILM, sourceLink: `${FILM}?raw` },
  ],
  [
    { vid: 'javascript:alert(1)', poster: 'data:text/html,x' },
    { playable: '', poster: '', playableLink: null },
  ],
  [{ vid: 'blob:https://app.test/1', streamUrl: FILM }, { playable: FILM }],
  [{ vid: 'data:video/mp4;base64,AA' }, { playable: 'data:video/mp4;base64,AA', playableLink: null, posterLink: null }],
  [
    { feedContentType: 'image_story', mediaUrl: FILM },
    { playable: '', sourceLink: null },
  ],
])('the addresses of %j', (sent, media) => expect(mediaOf(readQueuedContent(sent))).toMatchObject(media));

test('a report says what it lacks, and a zero is a value', () => {
  const item = readQueuedContent({
    pipeline: {
      complianceSummary: { riskTags: [], faceExposure: { samplingPoints: [], exposureBias: 0 } },
      packagingSummary: { lutStrength: null, subtitleCards: [{ lines: ['一', '二'] }, {}, { lines: ['三'] }] },
    },
  });
  // The full list is compared, so this also proves that the empty risk tags, the missing note and
  // the sub-reports not sent give no line.
  expect(complianceLines(item).map(([label, text]) => label + text)).toEqual([
    '视觉审查模型：--',
    '画面合规结论：未执行远程视觉审查',
    '关键帧数量：0',
    '人脸曝光：未检测 / 优先策略 场景优先 / 采样点 -- / 曝光补偿 0 / 对比回收 --',
  ]);
  // The null strength counts as 0, and the card without lines leaves no extra separator.
  expect(Object.fromEntries(packagingLines(item))).toMatchObject({
    'LUT 强度：': '0.00',
    '字体状态：': '未启用',
    '字幕卡：': '一 / 二 ｜ 三',
  });
});
