import type { ComponentProps } from 'react';
import { DetailPhoto } from '#catalogue/detailKit/DetailPhoto.tsx';
import { DetailToolsBar } from '#catalogue/detailKit/DetailToolsBar.tsx';
import { DetailHero } from '#catalogue/detailKit/sections.tsx';
import { isRecord, listOf, recordOf } from '#core/serverValues.ts';
import { firstCleanText } from '#core/texts.ts';
import { PageStatus } from '#ui/page/PageStatus.tsx';
import './habitatDetail.css';

/** What a list has handed over of the stay that was opened from it. */
export function readStayPreview(navigationState: unknown) {
  const { habitatDetailPreview, habitatPreview } = recordOf(navigationState);
  const preview = [habitatDetailPreview, habitatPreview].find(isRecord);
  if (!preview) return null;
  const { name, subtitle, location, coverImage, img, gallery, heroImages } = preview;
  return {
    name: firstCleanText(name),
    subtitle: firstCleanText(subtitle),
    location: firstCleanText(location),
    picture: firstCleanText(coverImage, img, ...listOf(gallery), ...listOf(heroImages)),
  };
}

interface StayOpeningProps {
  preview: NonNullable<ReturnType<typeof readStayPreview>>;
  onBack: () => void;
  status: ComponentProps<typeof PageStatus>;
}

/** The head of a stay's page. Rooms, rules and host aren't known before the stay has been read. */
export function StayOpening({ preview, onBack, status }: StayOpeningProps) {
  return (
    <div className="paper-page habitat-detail">
      <DetailToolsBar onBack={onBack} />
      <DetailHero
        picture={<DetailPhoto src={preview.picture} alt={preview.name} priority />}
        eyebrow="民宿 · 住进当地的日常"
        title={preview.name}
      >
        {preview.subtitle && <p className="habitat-subtitle">{preview.subtitle}</p>}
        {preview.location && <p className="habitat-facts">{preview.location}</p>}
      </DetailHero>
      {/* Its list has just shown the stay: that it can't be read doesn't make it gone. */}
      <PageStatus {...status} title="" />
    </div>
  );
}
