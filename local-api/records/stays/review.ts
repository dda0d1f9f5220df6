/*
 * Governs the commerce status of a stay, from draft through headquarters' decision to being on
 * sale or taken off it. Each change goes through one function that checks the current status and
 * stamps the time. Handing in and putting back on sale first require that no obstacle is left, and
 * the host's console lists those same obstacles.
 */
import { notFound, Refusal } from '../../replies.ts';
import type { World } from '../../world.ts';
import { hasAgreementInForce } from '../agreements/operatingAgreements.ts';
import { personOf } from '../people/people.ts';
import { hasOpenNight } from './roomState.ts';
import { type ImageSlot, type Stay, type StayFacts, staysOf } from './stays.ts';

/** The way of a host's stay to the travellers, and back. */

export const REQUIRED_IMAGES: readonly ImageSlot[] = ['coverHero', 'exteriorOverview', 'roomInteriorMain'];

export const IMAGE_LABELS: Record<ImageSlot, string> = {
  coverHero: '门面主图',
  exteriorOverview: '外部环境',
  courtyardOrArrival: '院落 / 抵达',
  roomInteriorMain: '房间主景',
  roomInteriorDetail: '房间细节',
  bathroomOrUtility: '卫浴 / 配套',
  windowOrLandscape: '窗景 / 远景',
  surroundingEnvironment: '周边环境',
  nightAtmosphere: '夜间气氛',
};

/**
 * The order of the rows is the order in which missing facts are listed to the host.
 */
const EXPECTED_FACTS: [keyof StayFacts, string][] = [
  ['summary', '一句话摘要'],
  ['roomFacts', '房间内部事实'],
  ['environmentFacts', '外部环境事实'],
  ['arrivalNote', '到达说明'],
  ['hostingBoundary', '接待边界'],
  ['bookingNotice', '预订提醒'],
];

/**
 * An absent value and an empty one both count as missing, since neither has a length above zero.
 */
export const missingFactsOf = ({ facts }: Stay) =>
  EXPECTED_FACTS.filter(([name]) => !facts[name]?.length).map(([, label]) => label);

export const missingImagesOf = ({ images }: Stay) =>
  REQUIRED_IMAGES.filter((slot) => !images[slot]).map((slot) => IMAGE_LABELS[slot]);

/** Why a host can't hand their stay in; nothing when they can. */
export function obstaclesOf(world: World, hostId: string, stay: Stay | undefined): string[] {
  // The agreement comes first because a refusal names only the first reason.
  const reasons = hasAgreementInForce(world, personOf(world, hostId), 'HOST') ? [] : ['自有民宿协议尚未生效'];
  if (!stay) return [...reasons, '还没有创建民宿'];
  const facts = missingFactsOf(stay);
  const images = missingImagesOf(stay);
  if (facts.length > 0) reasons.push(`基础事实还缺：${facts.join('、')}`);
  if (images.length > 0) reasons.push(`必需图还缺：${images.join('、')}`);
  if (!hasOpenNight(stay)) reasons.push('还没有开放任何可订的夜晚');
  return reasons;
}

/** Its keeper's screens show any note as a rejection, so that of an approval stays with headquarters. */
export const rejectionNoteOf = ({ commerceStatus, reviewNote }: Stay) =>
  commerceStatus === 'PUBLISHED' || commerceStatus === 'OFFLINE' ? undefined : reviewNote;

/**
 * Throws before it changes anything, so a refused move leaves the stay as it was. It returns the
 * time it stamped, which lets callers store the same moment as updatedAt.
 */
function move(stay: Stay, from: Stay['commerceStatus'][], to: Stay['commerceStatus']): string {
  if (!from.includes(stay.commerceStatus)) throw new Refusal(409, 'INVALID_STATUS', '民宿当前的状态不能这样操作');
  stay.commerceStatus = to;
  stay.updatedAt = new Date().toISOString();
  return stay.updatedAt;
}

function refuseUnready(world: World, stay: Stay): void {
  const [reason] = obstaclesOf(world, stay.hostId, stay);
  if (reason) throw new Refusal(409, 'NOT_READY', reason);
}

export function submitStay(world: World, stay: Stay): void {
  // Runs before the status check, so a stay that is both unready and in the wrong status is
  // refused as NOT_READY.
  refuseUnready(world, stay);
  stay.submittedAt = move(stay, ['DRAFT', 'REJECTED'], 'HQ_REVIEWING');
  // Clears the note of an earlier rejection, which rejectionNoteOf would otherwise go on showing
  // while the stay is under review.
  stay.reviewNote = undefined;
}

export function unpublishStay(stay: Stay): void {
  stay.unpublishedAt = move(stay, ['PUBLISHED'], 'OFFLINE');
}

export function republishStay(world: World, stay: Stay): void {
  refuseUnready(world, stay);
  stay.publishedAt = move(stay, ['OFFLINE'], 'PUBLISHED');
}

/** Headquarters' decision on a stay that waits for it. */
export function decideStay(world: World, id: string, verdict: 'PUBLISHED' | 'REJECTED', reviewNote?: string): void {
  const stay = staysOf(world).get(id);
  if (!stay) throw notFound('民宿不存在');
  // Only a stay under review can be decided, so a second decision is refused and the first one's
  // note stays.
  const decidedAt = move(stay, ['HQ_REVIEWING'], verdict);
  stay.reviewNote = reviewNote;
  // A rejection leaves publishedAt and approved untouched.
  if (verdict === 'PUBLISHED') Object.assign(stay, { publishedAt: decidedAt, approved: undefined });
}
