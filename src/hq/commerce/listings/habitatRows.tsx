/*
 * Draws the cards of older stays in three states: waiting for review, published, and taken
 * offline. The three rows share the heading, the detail button and the `ListingCard` frame, and
 * differ in the facts, pills and remarks they pass to it. They hold no state: `onOpen` hands the
 * whole record back to the caller, and the buttons that decide on a stay come in from outside as
 * `verdict`.
 */
import { Eye } from 'lucide-react';
import type { ReactNode } from 'react';
import { statusTone } from '#hq/commerce/formats.ts';
import type { Pill } from '#ui/console/CommercePrimitives.tsx';
import type { Fact } from '#ui/console/ConsoleCard.tsx';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { formatDateTime } from '#ui/dateTime.ts';
import type { HabitatReviewRecord } from './habitatReview.ts';
import { ListingCard, orPlaceholder, Remark } from './ListingCard.tsx';

interface RowProps {
  property: HabitatReviewRecord;
  onOpen: (property: HabitatReviewRecord) => void;
}

/**
 * Gives the `title` and `lines` that the rows spread into `ListingCard`. The host comes first and
 * the caller's lines follow in their order; a missing name or host gets a placeholder, so the
 * heading isn't blank.
 */
export const habitatHeadOf = ({ name, hostName }: HabitatReviewRecord, ...lines: string[]) => ({
  title: name || '未命名民宿',
  lines: [`Tavrin：${hostName || '--'}`, ...lines],
});

/**
 * A pill is a label with an optional tone. Three finished pictures or more turn the picture count
 * green, so 2 is gold and 3 is green. The caller's extra pills go between the picture count and
 * the three counts of locked rooms.
 */
const pillsOf = (property: HabitatReviewRecord, ...more: Pill[]): Pill[] => [
  [property.statusLabel, statusTone(property.commerceStatus)],
  [`已成图 ${property.imageReadyCount}`, property.imageReadyCount >= 3 ? 'green' : 'gold'],
  ...more,
  [`待支付锁房 ${property.pendingPaymentLocks}`],
  [`已确认待住 ${property.confirmedStayLocks}`],
  [`线路锁位 ${property.routeLocks}`],
];

/**
 * The labels carry their own colon, as do those of the facts that the review row adds after these.
 */
const termsOf = ({ basePrice, capacityLabel }: HabitatReviewRecord): Fact[] => [
  ['价格：', basePrice],
  ['容量：', capacityLabel],
];

const modeLine = ({ managementModeLabel }: HabitatReviewRecord) => `管理模式：${managementModeLabel || '--'}`;

function DetailButton({ property, onOpen }: RowProps) {
  return (
    <ConsoleButton icon={Eye} onClick={() => onOpen(property)}>
      查看详情
    </ConsoleButton>
  );
}

/**
 * The card for a stay that awaits a decision. Beyond what the published card shows, it tells
 * whether the front page is ready, what is missing and the current note. `verdict` stands beside
 * the detail button, so this row needs no knowledge of how a decision is sent.
 */
export function LegacyHabitatReviewRow({ property, onOpen, verdict }: RowProps & { verdict: ReactNode }) {
  return (
    <ListingCard
      {...habitatHeadOf(property, modeLine(property), `提交时间：${formatDateTime(property.submittedAt)}`)}
      picture={orPlaceholder(property.cover)}
      pills={pillsOf(property, property.presentationReady ? ['门面可公开', 'green'] : ['门面未齐', 'gold'])}
      text={property.summary}
      facts={[
        ...termsOf(property),
        ['今日房态：', property.todayStatusLabel],
        ['更新：', formatDateTime(property.updatedAt)],
      ]}
      actions={
        <>
          <DetailButton property={property} onOpen={onOpen} />
          {verdict}
        </>
      }
    >
      <Remark label="缺口：" text={property.missingFields.join('；')} isWarning />
      <Remark label="当前备注：" text={property.reviewNote} />
    </ListingCard>
  );
}

export function PublishedHabitatRow({ property, onOpen }: RowProps) {
  return (
    <ListingCard
      {...habitatHeadOf(
        property,
        `${modeLine(property)} · 今日房态：${property.todayStatusLabel || '--'}`,
        `公开时间：${formatDateTime(property.publishedAt)} · 更新：${formatDateTime(property.updatedAt)}`,
      )}
      picture={orPlaceholder(property.cover)}
      pills={pillsOf(property)}
      text={property.summary}
      facts={termsOf(property)}
      actions={<DetailButton property={property} onOpen={onOpen} />}
    />
  );
}

/**
 * A stay off the shelf gets a short card, without picture, pills or price: when it went offline,
 * when it last changed and the note kept with it.
 */
export function OfflineHabitatRow({ property, onOpen }: RowProps) {
  const times = `下线时间：${formatDateTime(property.unpublishedAt)} · 最近更新：${formatDateTime(property.updatedAt)}`;
  return (
    <ListingCard {...habitatHeadOf(property, times)} actions={<DetailButton property={property} onOpen={onOpen} />}>
      <Remark label="留档备注：" text={property.reviewNote} />
    </ListingCard>
  );
}
