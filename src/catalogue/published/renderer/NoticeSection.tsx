import type { NoticePresentation } from '#catalogue/published/product/noticePresentation.ts';
import { FactTiles, PolicyRows, Section } from './blocks.tsx';
import { ImageGrid, type ImageGridProps } from './images/ImageGrid.tsx';

interface NoticeSectionProps extends Pick<ImageGridProps, 'onImageOpen' | 'preserveSourceRatio'> {
  presentation: NoticePresentation;
  singleColumnImages?: boolean;
}

export function NoticeSection({ presentation, singleColumnImages, ...grid }: NoticeSectionProps) {
  const { title, serviceGroup, policyGroup } = presentation;
  return (
    <Section title={title} when={serviceGroup ?? policyGroup}>
      <div className="paper-card product-card">
        {serviceGroup && (
          <>
            <h3>{serviceGroup.title}</h3>
            <FactTiles rows={serviceGroup.facts} />
            <ImageGrid
              {...grid}
              images={serviceGroup.images}
              name={serviceGroup.title || '服务图片'}
              singleColumn={singleColumnImages}
            />
          </>
        )}
        {policyGroup?.title && <h3>{policyGroup.title}</h3>}
        {policyGroup && <PolicyRows rows={policyGroup.items} />}
      </div>
    </Section>
  );
}
