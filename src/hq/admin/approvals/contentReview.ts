/*
 * Works out what a reviewer sees of a queued work: the approve button's words, the coloured tags
 * and the addresses for player and links. It is computed from the item alone, without requests or
 * state. The button and the tags both take the packaging stage from packagingTaskOf, so they agree
 * even before the server has made a render task.
 */
import { outsideAddress } from '#core/address.ts';
import type { ProcessingTask, QueuedContent } from './queuedContent.ts';

export const isStylised = ({ packagingMode }: QueuedContent) => packagingMode === 'AUTO_STYLE';

/** Until the server has a render task, one that says what the packaging waits for. */
export function packagingTaskOf(item: QueuedContent): ProcessingTask | null {
  // Comes before the render task is looked at: a work that is not stylised has no packaging stage,
  // even if a task was sent for it.
  if (!isStylised(item)) return null;
  if (item.renderTask) return item.renderTask;
  // A ready work without a render task counts as packaged, so its tag turns green instead of
  // waiting.
  const [status, statusLabel] = item.hqReady ? ['SUCCEEDED', '已完成'] : ['PENDING', '待执行'];
  const [stageLabel, progressLabel, progressDetail] =
    item.ingest?.status === 'PLAYBACK_READY'
      ? ['风格化包装', '等待包装启动', '播放版已完成，系统正在衔接风格化包装队列。']
      : ['等待播放版完成', '等待播放版完成', '标准转码完成前不会进入风格化包装。'];
  // The 0 is a real number and is shown, as in '处理中 0%'; null would drop the figure.
  return { status, statusLabel, stageLabel, progressLabel, progressDetail, percent: 0 };
}

/**
 * Only SUCCEEDED counts as done. A failed task is passed on.
 */
export const unlessDone = (task: ProcessingTask | null | undefined) =>
  task && task.status !== 'SUCCEEDED' ? task : null;

const withPercent = (text: string, percent: number | null | undefined) =>
  typeof percent === 'number' ? `${text} ${percent}%` : text;

/** The approve button's words and its hint. */
export function approvalOf(item: QueuedContent) {
  if (item.hqReady) return { label: '通过', hint: '当前内容已满足通过条件' };
  // Packaging is asked before transcoding, so a stylised film whose transcoding stands at 43%
  // still shows the packaging's 0%. Tasks that are done or have an empty status are passed over.
  const current = [packagingTaskOf(item), item.ingest?.task].find((task) => unlessDone(task)?.status);
  return { label: withPercent('处理中', current?.percent), hint: current?.progressLabel || '当前仍在处理中' };
}

interface Tag {
  label: string;
  tone: string;
}

/**
 * A status that is neither the good nor the bad word, an empty one included, is gold.
 */
const toneOf = (status: string, good: string, bad: string) =>
  status === good ? 'green' : status === bad ? 'red' : 'gold';

/**
 * Gives a list of one tag or none, so that tagsOf can spread it in place. The percentage goes once
 * the state equals done: '播放版 转码中 43%' loses its figure at PLAYBACK_READY.
 */
function progressTag(
  name: string,
  state: Pick<ProcessingTask, 'status' | 'statusLabel'> | null,
  done: string,
  percent?: number | null,
) {
  if (!state?.statusLabel) return [];
  const label = withPercent(`${name} ${state.statusLabel}`, state.status === done ? null : percent);
  return [{ label, tone: toneOf(state.status, done, 'FAILED') }];
}

export function tagsOf(item: QueuedContent): Tag[] {
  const { ingest, processingRoute: route } = item;
  const packaging = packagingTaskOf(item);
  // Most labels fall back to '--' and stay. The first falls back to videoType, and the filter
  // removes it if that is empty too.
  return [
    {
      label: item.contentFormatLabel || item.videoType,
      tone: item.contentFormat === 'MV_PROGRAM' ? 'gold' : 'neutral',
    },
    { label: item.contentCategoryLabel || '--', tone: 'neutral' },
    { label: item.packagingModeLabel || '--', tone: isStylised(item) ? 'gold' : 'neutral' },
    ...progressTag('播放版', ingest, 'PLAYBACK_READY', ingest?.task?.percent),
    { label: item.complianceStatusLabel || '--', tone: toneOf(item.complianceStatus, 'PASSED', 'REJECTED') },
    {
      label: item.processingRouteLabel || '--',
      tone: route === 'AI_RENDER' ? 'gold' : route === 'BLOCKED' ? 'red' : 'neutral',
    },
    ...progressTag('包装', packaging, 'SUCCEEDED', packaging?.percent),
  ].filter(({ label }) => label);
}

/** What may be played or drawn, and what may be linked to; empty or null where an address is missing or refused. */
export function mediaOf(item: QueuedContent) {
  // A picture story has no film, so the film addresses it was sent are blanked here, before the
  // poster can fall back to them.
  const playable = item.isImageStory ? '' : item.playable;
  const source = item.isImageStory ? '' : item.source;
  // Without a poster the film's own address takes its place, so whoever draws it must cope with a
  // video address.
  const poster = item.poster || playable || source;
  return {
    playable,
    poster,
    playableLink: outsideAddress(playable),
    posterLink: outsideAddress(poster),
    sourceLink: source === playable ? null : outsideAddress(source),
    aspectRatio: item.mediaAspectRatioCss || (item.videoType === 'PORTRAIT_VLOG' ? '9 / 16' : '4 / 3'),
  };
}
