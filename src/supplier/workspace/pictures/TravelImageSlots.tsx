/*
 * Lets a supplier add a journey's pictures in batches to a chosen slot, then caption, reassign,
 * reorder or delete them one by one. The chosen slot and day are local state and apply to the next
 * batch; the pictures themselves live in the draft's media.travelImages. A batch is checked
 * against the room left, optimised, and appended, and each row then edits its own entry by index
 * through changeImages.
 */
import { useState } from 'react';
import { textOf } from '#core/serverValues.ts';
import { WordedError } from '#core/WordedError.ts';
import { wholeNumberOf } from '#supplier/workspace/draft/conversions.ts';
import type { ProductVersionDraft, TravelImageEntry } from '#supplier/workspace/draft/versionDraft.ts';
import type { DraftCopy } from '#supplier/workspace/editor/DraftCopy.ts';
import { ConsoleButton, ConsoleRow } from '#ui/console/ConsoleControls.tsx';
import { FieldGrid, SelectField, TextField } from '#ui/form/fields.tsx';
import { NumberField } from '#ui/form/NumberField.tsx';
import {
  CAPTION_LIMIT,
  countInSlot,
  dayError,
  daysOf,
  optimizeBatch,
  slotRoomOf,
  suggestedTotal,
  travelBatchRefusal,
} from './imageBatch.ts';
import { PictureField, usePicturePicks } from './PictureField.tsx';
import { PRODUCT_MEDIA_LIMITS, TRAVEL_IMAGE_SLOTS, travelSlotOf } from './phase1MediaGovernance.ts';

/**
 * Counts the cover too, so the field below shows 40 - 1 = 39 as the most that travelImages may
 * hold.
 */
const MAX_COUNT = PRODUCT_MEDIA_LIMITS.TRAVEL_DOMESTIC.maxCount;

/** A full slot can't be chosen, except by a picture that is in it. */
const slotOptions = (draft: ProductVersionDraft, own?: string) =>
  TRAVEL_IMAGE_SLOTS.map(({ code, label, maxCount }) => ({
    value: code,
    label: `${label} · ${countInSlot(draft, code)}/${maxCount}`,
    disabled: code !== own && slotRoomOf(draft, code) === 0,
  }));

/**
 * The one way this code writes travelImages. The callback gets the list as it is at the time of
 * the change and must return a new one; the rest of media is kept.
 */
const changeImages = ({ change }: DraftCopy, changed: (images: TravelImageEntry[]) => TravelImageEntry[]) =>
  change(({ media }) => ({ media: { ...media, travelImages: changed(media.travelImages) } }));

interface DayFieldProps {
  draft: ProductVersionDraft;
  value: string;
  /**
   * Given by the rows only. The batch's day is checked when files are picked, and
   * travelBatchRefusal then words the problem.
   */
  error?: string;
  onChange: (day: string) => void;
}

function DayField({ draft, ...field }: DayFieldProps) {
  return <NumberField label="对应行程日" required min={1} help={`1—${daysOf(draft)} 天`} {...field} />;
}

export function TravelImageSlots(copy: DraftCopy) {
  const draft = copy.values;
  const images = draft.media.travelImages;
  const [usageType, setUsageType] = useState('HIGHLIGHT');
  // Kept as typed, so a half-typed or empty day is possible here; it becomes a whole number only
  // when a batch is taken.
  const [day, setDay] = useState('1');
  const isOfDay = usageType === 'ITINERARY';

  // The slot and day are those of the render in which the files were picked, so changing the
  // select while pictures are being optimised doesn't redirect that batch.
  const picks = usePicturePicks(copy, '补充旅行图片', async (files, latest) => {
    // Checked against the latest draft, since earlier picks may have used up room. A batch is
    // refused whole: with 4 of 5 'HIGHLIGHT' pictures present, picking 2 adds neither.
    const refusal = travelBatchRefusal(latest, files.length, usageType, day);
    if (refusal) throw new WordedError(refusal);
    const { entries, failures } = await optimizeBatch(files, 'travel-image');
    // The refusal above has already ruled out a day that is no whole number or lies outside the
    // journey. Pictures of other slots carry an empty day.
    const dayNumber = isOfDay ? textOf(wholeNumberOf(day)) : '';
    changeImages(copy, (before) => [...before, ...entries.map((entry) => ({ ...entry, usageType, dayNumber }))]);
    // Must come after the change: the pictures that succeeded are already in the draft when this
    // error reports the ones that failed.
    if (failures.length > 0) throw new WordedError(`有 ${failures.length} 张未加入：${failures.join('；')}`);
  });

  return (
    <>
      <FieldGrid>
        <SelectField
          label="本次上传到哪个图片槽位"
          required
          help={`当前槽位还可上传 ${slotRoomOf(draft, usageType)} 张；系统不会再自动猜测用途。`}
          options={slotOptions(draft)}
          value={usageType}
          onChange={setUsageType}
        />
        {isOfDay ? (
          <DayField draft={draft} value={day} onChange={setDay} />
        ) : (
          <p className="workspace-note beside-field">选定槽位后再批量选图；可在下方逐张调整。</p>
        )}
      </FieldGrid>
      <PictureField
        label={`补充旅行图片（${images.length}/${MAX_COUNT - 1}）`}
        help={`支持 16:9、4:3 等常见横图，平台保留原始比例，不拉伸、不强制裁成 4:3；Web 与移动共用一套图，均按单列顺序展示。选中的图片将全部进入“${travelSlotOf(usageType).label}”${isOfDay ? `第 ${day} 天` : ''}。连同首图最多 ${MAX_COUNT} 张；${textOf(draft.facts.durationDays) || 1} 天行程建议 ${suggestedTotal(draft)}。`}
        {...picks}
      />
      <p className="workspace-box" aria-live="polite">
        {picks.isBusy ? '正在优化图片，已成功的图片会保留…' : '短文案请写 12—30 个字，说明图中真实场景与行程的关系。'}
        <br />
        不接受长图、拼图、文字海报、重复角度或无关图库图。
      </p>
      {images.map((image, index) => (
        <TravelImageRow key={image.clientKey} {...copy} image={image} index={index} />
      ))}
    </>
  );
}

/**
 * One picture's row. Its select passes the picture's own slot to slotOptions, so that a full slot
 * stays selectable for a picture already in it. Moving a picture to 'ITINERARY' gives it day 1 if
 * it has none, and moving it out clears the day.
 */
function TravelImageRow({ image, index, ...copy }: DraftCopy & { image: TravelImageEntry; index: number }) {
  const draft = copy.values;
  // The cover is picture 1.
  const name = `图片 ${index + 2}`;
  // Replaces the entry with a changed copy, which keeps the clientKey and with it the row's React
  // key, so the text field isn't remounted while typing.
  const write = (changed: Partial<TravelImageEntry>) =>
    changeImages(copy, (images) => images.with(index, { ...image, ...changed }));
  // The picture is taken out first, so `to` is its final index. From [A, B, C], moving A to 1
  // leaves [B, C] and then gives [B, A, C]. The buttons are disabled at both ends, which keeps
  // `to` inside the list.
  const moveTo = (to: number) => changeImages(copy, (images) => images.toSpliced(index, 1).toSpliced(to, 0, image));
  return (
    <fieldset className="editor-row travel-image" aria-label={name}>
      <img src={image.url} alt={image.name} decoding="async" />
      <FieldGrid>
        <SelectField
          label={`${name} 用途`}
          options={slotOptions(draft, image.usageType)}
          value={image.usageType}
          onChange={(usageType) =>
            write({ usageType, dayNumber: usageType === 'ITINERARY' ? image.dayNumber || '1' : '' })
          }
        />
        <TextField
          label="图片短说明"
          required
          maxLength={CAPTION_LIMIT}
          placeholder="例：下午抵达牧场，跟随牧民认识季节牧场"
          help={`${image.caption.length}/30 字；提交时将检查 12—30 字。`}
          value={image.caption}
          onChange={(caption) => write({ caption })}
        />
        {image.usageType === 'ITINERARY' && (
          <DayField
            draft={draft}
            value={image.dayNumber}
            error={dayError(draft, image)}
            onChange={(dayNumber) => write({ dayNumber })}
          />
        )}
      </FieldGrid>
      <ConsoleRow>
        <small>{`${image.name} · ${Math.max(1, Math.round((image.normalizedBytes ?? 0) / 1024))}KB`}</small>
        <ConsoleButton disabled={index === 0} onClick={() => moveTo(index - 1)}>
          上移
        </ConsoleButton>
        <ConsoleButton disabled={index === draft.media.travelImages.length - 1} onClick={() => moveTo(index + 1)}>
          下移
        </ConsoleButton>
        <ConsoleButton tone="red" onClick={() => changeImages(copy, (images) => images.toSpliced(index, 1))}>
          删除
        </ConsoleButton>
      </ConsoleRow>
    </fieldset>
  );
}
