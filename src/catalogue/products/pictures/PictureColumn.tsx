/*
 * Lays picture tiles out in one column, each in a frame of its own shape and all with the title as
 * alternative text. An empty list shows emptyText, or nothing where none is given.
 */
import { DetailPhoto } from '#catalogue/detailKit/DetailPhoto.tsx';
import { type GalleryTile, PictureFrame } from '#catalogue/detailKit/PictureFrame.tsx';
import { PageStatus } from '#ui/page/PageStatus.tsx';
import './picturePage.css';

interface PictureColumnProps {
  /**
   * Their ids serve as React keys, so they must differ within a list.
   */
  tiles: readonly GalleryTile[];
  title: string;
  emptyText?: string;
}

export function PictureColumn({ tiles, title, emptyText }: PictureColumnProps) {
  if (tiles.length === 0) return emptyText && <PageStatus kind="empty" text={emptyText} />;
  return (
    <div className="picture-column">
      {tiles.map(({ id, url, shape }) => (
        <PictureFrame key={id} shape={shape}>
          <DetailPhoto src={url} alt={title} />
        </PictureFrame>
      ))}
    </div>
  );
}
