import { failureMessage } from '#core/api/types.ts';
import { textOf } from '#core/serverValues.ts';
import { wholeNumberOf } from '#supplier/workspace/draft/conversions.ts';
import type { ImageEntry, ProductVersionDraft, TravelImageEntry } from '#supplier/workspace/draft/versionDraft.ts';
import { mediaLimitsFor, travelSlotOf } from './phase1MediaGovernance.ts';
import { ProductImageOptimizer } from './productImageOptimizer.ts';

/** Several pictures that are picked at once, for a journey's slot or a stay's section. */

export const CAPTION_LIMIT = 30;

/** How many more the product may have; one place is the cover's. */
export const roomOf = ({ categoryCode, media }: ProductVersionDraft) =>
  Math.max(0, mediaLimitsFor(categoryCode).maxCount - 1 - media.travelImages.length - media.habitatImages.length);

export const countInSlot = ({ media }: ProductVersionDraft, code: string) =>
  media.travelImages.filter(({ usageType }) => usageType === code).length;

export const slotRoomOf = (draft: ProductVersionDraft, code: string) =>
  Math.max(0, travelSlotOf(code).maxCount - countInSlot(draft, code));

export const daysOf = ({ facts }: ProductVersionDraft) => Math.max(1, Number(textOf(facts.durationDays)) || 1);

export function suggestedTotal(draft: ProductVersionDraft): string {
  if (daysOf(draft) >= 5) return '28—40 张';
  return daysOf(draft) >= 2 ? '20—32 张' : '12—20 张';
}

/** A picture of a day that the journey doesn't have would still be shown, under that day. */
export function dayError(
  draft: ProductVersionDraft,
  { usageType, dayNumber }: Pick<TravelImageEntry, 'usageType' | 'dayNumber'>,
): string {
  const [day, days] = [wholeNumberOf(dayNumber) ?? 0, daysOf(draft)];
  return usageType === 'ITINERARY' && (day < 1 || day > days) ? `请选择 1—${days} 之间的对应行程日` : '';
}

/** Why a batch is not taken at all; empty when it is. */
export function travelBatchRefusal(draft: ProductVersionDraft, count: number, code: string, typedDay: string): string {
  const { label, maxCount } = travelSlotOf(code);
  const [room, slotRoom] = [roomOf(draft), slotRoomOf(draft, code)];
  if (count > room)
    return `旅行产品连同首图最多 ${mediaLimitsFor(draft.categoryCode).maxCount} 张，当前还可选 ${room} 张`;
  if (count > slotRoom) return `${label}最多 ${maxCount} 张，当前还可上传 ${slotRoom} 张`;
  return dayError(draft, { usageType: code, dayNumber: typedDay });
}

export const habitatBatchRefusal = (draft: ProductVersionDraft, count: number) =>
  count > roomOf(draft)
    ? `民宿产品连同首图最多 ${mediaLimitsFor(draft.categoryCode).maxCount} 张，当前还可选择 ${roomOf(draft)} 张`
    : '';

/** One after another, which spares the memory; one that fails doesn't stop the others. */
export async function optimizeBatch(files: readonly File[], keyPrefix: string) {
  const entries: ImageEntry[] = [];
  const failures: string[] = [];
  for (const [index, file] of files.entries()) {
    try {
      const image = await ProductImageOptimizer(file);
      entries.push({ ...image, clientKey: `${keyPrefix}-${Date.now()}-${index}`, caption: '' });
    } catch (error) {
      failures.push(`${file.name}：${failureMessage(error, '处理失败')}`);
    }
  }
  return { entries, failures };
}
