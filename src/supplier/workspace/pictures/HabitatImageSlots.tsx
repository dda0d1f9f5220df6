/*
 * Lets the supplier upload pictures of a homestay in batches, each batch assigned to the section
 * chosen beforehand, and then reassign, caption or remove single pictures. A batch is checked
 * against the latest draft, optimised and appended to `media.habitatImages`; errors are thrown to
 * the picking hook.
 */
import { useState } from 'react';
import { WordedError } from '#core/WordedError.ts';
import { Star } from '#supplier/workspace/Block.tsx';
import type { HabitatImageEntry } from '#supplier/workspace/draft/versionDraft.ts';
import type { DraftCopy } from '#supplier/workspace/editor/DraftCopy.ts';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { FieldGrid, SelectField, TextField } from '#ui/form/fields.tsx';
import { CAPTION_LIMIT, habitatBatchRefusal, optimizeBatch, roomOf } from './imageBatch.ts';
import { PictureField, usePicturePicks } from './PictureField.tsx';
import { HABITAT_IMAGE_SECTIONS, habitatSectionOf } from './phase1MediaGovernance.ts';

/**
 * Select options carry the section code as their value; `habitatSectionOf` turns it back into the
 * fields stored with a picture.
 */
const SECTION_OPTIONS = HABITAT_IMAGE_SECTIONS.map(({ code, label }) => ({ value: code, label }));

export function HabitatImageSlots(copy: DraftCopy) {
  const { values: draft, change } = copy;
  // Applies to pictures still to be chosen. Changing it doesn't move those already in the list.
  const [section, setSection] = useState('HABITAT_ROOM');

  // Replaces only the habitat pictures and keeps the other media of the latest draft.
  const changeImages = (changed: (images: HabitatImageEntry[]) => HabitatImageEntry[]) =>
    change(({ media }) => ({ media: { ...media, habitatImages: changed(media.habitatImages) } }));

  const picks = usePicturePicks(copy, '民宿分区图片', async (files, latest) => {
    // Checked before any optimising, so a refused batch adds no picture at all.
    const refusal = habitatBatchRefusal(latest, files.length);
    if (refusal) throw new WordedError(refusal);
    // Failures come back beside the entries, so one bad file needn't cost the rest of the batch.
    const { entries, failures } = await optimizeBatch(files, 'habitat-image');
    // Must come before the throw below. With three entries and two failures, the three pictures
    // are appended first, then one error joins the two messages.
    changeImages((before) => [...before, ...entries.map((entry) => ({ ...entry, ...habitatSectionOf(section) }))]);
    if (failures.length > 0) throw new WordedError(failures.join('；'));
  });

  return (
    <>
      <div>
        <h4>
          民宿分区图片 <Star />
        </h4>
        <p className="workspace-note">
          除首图外，至少上传一张房间／床位图和一张公共环境图。每张图明确归属，不由系统猜测。
        </p>
      </div>
      <FieldGrid>
        <SelectField label="本批图片归属" options={SECTION_OPTIONS} value={section} onChange={setSection} />
        <PictureField
          label={`选择图片（还可上传 ${roomOf(draft)} 张）`}
          help="JPG、PNG 或 WebP；原图最大 10MB，自动优化为 2MB 内标准图。"
          {...picks}
        />
      </FieldGrid>
      {picks.isBusy && (
        <p className="workspace-note" role="status">
          正在处理民宿图片…
        </p>
      )}
      <div className="picture-slots">
        {draft.media.habitatImages.map((image, index) => (
          <fieldset key={image.clientKey} className="editor-row" aria-label={`图片 ${index + 2}`}>
            <img className="file-thumb" src={image.url} alt={image.name} decoding="async" />
            <SelectField
              label="图片归属"
              hidesLabel
              options={SECTION_OPTIONS}
              value={image.sectionKey}
              onChange={(code) => changeImages((images) => images.with(index, { ...image, ...habitatSectionOf(code) }))}
            />
            <TextField
              label="图片说明"
              hidesLabel
              maxLength={CAPTION_LIMIT}
              placeholder="图片说明（可选，最多30字）"
              value={image.caption}
              onChange={(caption) => changeImages((images) => images.with(index, { ...image, caption }))}
            />
            <ConsoleButton tone="red" onClick={() => changeImages((images) => images.toSpliced(index, 1))}>
              移除
            </ConsoleButton>
          </fieldset>
        ))}
      </div>
    </>
  );
}
