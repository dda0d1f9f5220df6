import { DetailPhoto } from '#catalogue/detailKit/DetailPhoto.tsx';
import { PictureFrame } from '#catalogue/detailKit/PictureFrame.tsx';
import type { GalleryTile } from '#catalogue/products/model/productCard.ts';
import { PageStatus } from '#ui/page/PageStatus.tsx';
import './picturePage.css';

interface PictureColumnProps {
  tiles: readonly GalleryTile[];
  title: string;
  emptyText?: string;
}

export function PictureColumn({ tiles, title, emptyText }: PictureColumnProps) {
  if (tiles.length === 0) return emptyText && <PageStatus kind="empty" text={emptyText} />;
  return (
    <div className="picture-column">
      {tiles.map(({ id, url, aspect }) => (
        <PictureFrame key={id} shape={aspect}>
          <DetailPhoto src={url} alt={title} />
        </PictureFrame>
      ))}
    </div>
  );
}
