/*
 * Lays out a draft's picture fields by its category and stores each single picture under its
 * place. The cover is asked for in every category, while journeys and stays get their own
 * multi-picture parts instead of a detail picture. A picked file goes through usePicturePicks to
 * ProductImageOptimizer, and the result is merged into the draft's media, from which the field
 * then draws its preview.
 */
import { isPerformance, isStay, isTravel } from '#catalogue/published/product/productSnapshot.ts';
import { type ImagePlace, imageSizesOf, type ProductVersionDraft } from '#supplier/workspace/draft/versionDraft.ts';
import type { DraftCopy } from '#supplier/workspace/editor/DraftCopy.ts';
import { FieldGrid } from '#ui/form/fields.tsx';
import { HabitatImageSlots } from './HabitatImageSlots.tsx';
import { PictureField, usePicturePicks } from './PictureField.tsx';
import './pictures.css';
import { ProductImageOptimizer } from './productImageOptimizer.ts';
import { TravelImageSlots } from './TravelImageSlots.tsx';

const TRAVEL_HELP =
  '旅行首图支持 16:9、4:3 等常见横图，平台保留原始比例，不拉伸、不强制裁切；Web 与移动共用一套图。JPG、PNG 或 WebP；原图最大 10MB，选择后自动等比优化为 2MB 内标准图。';
const HELP = 'JPG、PNG 或 WebP；原图最大 10MB，选择后自动优化为 2MB 内标准图。长宽比超过 4:1 会被拒绝。';

/**
 * Journeys and stays show further pictures through TravelImageSlots and HabitatImageSlots, so they
 * have no single detail place.
 */
const hasDetail = (draft: ProductVersionDraft) => !isTravel(draft) && !isStay(draft);

/** Every picture goes into a place that the supplier has named. */
export function MediaBlock(copy: DraftCopy) {
  const draft = copy.values;
  return (
    <>
      <FieldGrid>
        <SinglePlace {...copy} place="cover" label="首图" />
        {hasDetail(draft) && (
          <SinglePlace {...copy} place="detail" label={isPerformance(draft) ? '场地／现场图' : '细节图'} />
        )}
        {draft.categoryCode === 'GOODS_PREPACKAGED_FOOD' && (
          <SinglePlace {...copy} place="label" label="完整中文标签图" />
        )}
      </FieldGrid>
      {isTravel(draft) && <TravelImageSlots {...copy} />}
      {isStay(draft) && <HabitatImageSlots {...copy} />}
    </>
  );
}

function SinglePlace({ place, label, ...copy }: DraftCopy & { place: ImagePlace; label: string }) {
  // The place doubles as a key prefix: for 'cover' this reads media.cover and media.coverName.
  const { [place]: url, [`${place}Name` as const]: name } = copy.values.media;

  async function uploadSlotImage([file]: File[]) {
    // Only the cover gets the larger bounds, a long side of 2000 pixels against 1600 for 'detail'
    // and 'label'.
    const image = await ProductImageOptimizer(file, place === 'cover');
    const taken = { [place]: image.url, [`${place}Name`]: image.name, [`${place}Metadata`]: imageSizesOf(image) };
    // Merges into the media handed to the updater, not the rendered one, because optimising takes
    // time and another picture may have arrived meanwhile.
    copy.change(({ media }) => ({ media: { ...media, ...taken } }));
  }

  return (
    <PictureField
      label={label}
      required={place !== 'detail'}
      help={isTravel(copy.values) ? TRAVEL_HELP : HELP}
      multiple={false}
      names={name ? [name] : []}
      {...usePicturePicks(copy, label, uploadSlotImage)}
    >
      {url && <img className="place-picture" src={url} alt={`已选的${label}`} />}
    </PictureField>
  );
}
