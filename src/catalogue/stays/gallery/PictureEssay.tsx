/*
 * Lays out a label, a title, a lead, one headed text and a column of framed pictures. It keeps no
 * state: callers prepare the tiles, shapes included, and decide what a failed picture leads to.
 */
import { type GalleryTile, PictureFrame } from '#catalogue/detailKit/PictureFrame.tsx';
import '#ui/page/paper.css';
import './pictureEssay.css';

interface PictureEssayProps {
  label: string;
  title: string;
  lead: string;
  narrative: [label: string, text: string];
  /**
   * `alt` is shared by the whole column. `onError` receives the address of the picture that
   * failed; HabitatGallery uses it to drop the tile, and without it the tile stays where it is.
   */
  gallery: { label: string; tiles: GalleryTile[]; alt: string; empty: string; onError?: (url: string) => void };
}

/** A title, a few words, then pictures in one column of changing shapes. */
export function PictureEssay({ label, title, lead, narrative, gallery }: PictureEssayProps) {
  const { tiles, alt, onError } = gallery;
  return (
    <article className="picture-essay">
      <p className="paper-eyebrow">{label}</p>
      <h1 className="paper-title">{title}</h1>
      <p className="picture-essay-lead">{lead}</p>
      <h2 className="paper-eyebrow">{narrative[0]}</h2>
      <p className="picture-essay-text">{narrative[1]}</p>
      <h2 className="paper-eyebrow">{gallery.label}</h2>
      {tiles.length === 0 && <p className="paper-card">{gallery.empty}</p>}
      {tiles.map(({ id, url, shape }) => (
        <PictureFrame key={id} shape={shape}>
          <img src={url} alt={alt} loading="lazy" decoding="async" onError={() => onError?.(url)} />
        </PictureFrame>
      ))}
    </article>
  );
}
