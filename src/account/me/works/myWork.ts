import type { Media } from '#account/me/AccountMedia.tsx';
import { UNKNOWN_LOCATION } from '#account/publish/submitter.ts';
import { address } from '#core/address.ts';
import { firstText, type ServerRecord, textOf } from '#core/serverValues.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import type { CopyCatalogue } from '#ui/i18n/copyCatalogue.ts';

/** Shown for a work without a text. */
const NO_DESC = '云端同步作品';

export interface MyWorkItem {
  id: string;
  authorId: string;
  authorName: string;
  authorAvatar: string;
  url: string;
  coverUrl: string;
  isVideo: boolean;
  /** Edited on the publishing screen; any other work in a form over its viewer. */
  isImageStory: boolean;
  isVertical: boolean;
  title: string;
  desc: string;
  location: string;
  tag: string;
  date: string;
  status: string;
  reviewNote: string;
}

export function normalizeMyWork(sent: ServerRecord, user: UserRecord, { me }: Pick<CopyCatalogue, 'me'>): MyWorkItem {
  const isVertical = sent.isVertical === true;
  const createdAt = new Date(typeof sent.createdAt === 'number' ? sent.createdAt : textOf(sent.createdAt));
  // Older answers don't mark their stories. Works that were made on a device have ids of their own.
  const isUnmarkedStory = sent.isVideo === false && typeof sent.id === 'string' && !/^(v|local)/.test(sent.id);
  return {
    id: textOf(sent.id),
    authorId: firstText(sent.authorId, user.id) ?? '',
    authorName: firstText(sent.authorName, user.nickname, user.realName) ?? '旷野体验官',
    authorAvatar: firstText(sent.authorAvatar, user.avatar) ?? '',
    url: textOf(sent.url),
    coverUrl: textOf(sent.coverUrl),
    isVideo: sent.isVideo === true,
    isImageStory: sent.isImageStory === true || isUnmarkedStory,
    isVertical,
    title: textOf(sent.title),
    desc: firstText(sent.desc) ?? NO_DESC,
    location: firstText(sent.location) ?? UNKNOWN_LOCATION,
    tag: isVertical ? me.videoTag : me.landscapeTag,
    date: (Number.isNaN(createdAt.getTime()) ? new Date() : createdAt).toLocaleDateString(),
    status: textOf(sent.status),
    reviewNote: textOf(sent.reviewNote),
  };
}

export const mediaOf = ({ isVideo, url, coverUrl, title }: MyWorkItem): Media => ({
  isVideo,
  url,
  img: isVideo ? coverUrl : url,
  title,
});

export const storyEditorPath = (id: string) => address`/guest/publish?type=story&edit=${id}`;

const STATUS_BADGES = new Map([
  ['FROZEN', { label: '待审核', background: 'rgba(211,198,163,0.82)', color: '#000' }],
  ['ACTIVE', { label: '已公开', background: 'rgba(7,193,96,0.92)', color: '#fff' }],
  ['REJECTED', { label: '已驳回', background: 'rgba(250,81,81,0.92)', color: '#fff' }],
]);

export const workStatusBadge = (status: string) => STATUS_BADGES.get(status);

// Editing

export const RECOMMENDED_LOCATIONS = [
  { name: '西藏 · 直贡梯寺', desc: '距您 1200km' },
  { name: '云南 · 梅里雪山', desc: '距您 1850km' },
  { name: '新疆 · 喀纳斯', desc: '距您 3100km' },
  { name: '内蒙古 · 呼伦贝尔', desc: '距您 2500km' },
  { name: UNKNOWN_LOCATION, desc: '不显示具体位置' },
];

export type WorkTexts = Pick<MyWorkItem, 'title' | 'desc' | 'location'>;

export const textsToEdit = (work: MyWorkItem): WorkTexts => ({
  title: work.title,
  // A film whose only text is its title comes with that as its description, too.
  desc: [NO_DESC, work.title].includes(work.desc) ? '' : work.desc,
  location: work.location,
});

/**
 * What is sent: an emptied title or place stays as it was, and what only stood in for a missing text stays out. A film
 * whose description was taken away has its title as its only text, as one that never had any.
 */
export function workChanges(work: MyWorkItem, typed: WorkTexts): Partial<WorkTexts> {
  const location = typed.location || work.location;
  // Chosen in place of a real place, it takes that place away.
  const hasNoPlace = location === UNKNOWN_LOCATION && work.location === UNKNOWN_LOCATION;
  const title = typed.title || work.title;
  return {
    title,
    desc: typed.desc.trim() ? typed.desc : work.desc === NO_DESC ? undefined : title,
    location: hasNoPlace ? undefined : location,
  };
}

export const REVIEW_NOTICE = '保存后会重新进入平台审核队列，审核通过前暂不公开展示新版。';

/** Whatever is saved is reviewed again. What was turned down may be handed in once more as it is. */
export function needsSaving(work: MyWorkItem, typed: WorkTexts): boolean {
  const sentFor = (texts: WorkTexts) => JSON.stringify(workChanges(work, texts));
  return work.status === 'REJECTED' || sentFor(typed) !== sentFor(textsToEdit(work));
}

export const changedWork = (work: MyWorkItem, sent: Partial<WorkTexts>, answer: ServerRecord): MyWorkItem => ({
  ...work,
  title: firstText(answer.title, sent.title) ?? work.title,
  desc: firstText(answer.caption, sent.desc) ?? work.desc,
  location: firstText(answer.locationLabel, sent.location) ?? work.location,
  status: firstText(answer.status) ?? work.status,
  reviewNote: textOf(answer.reviewNote),
});
