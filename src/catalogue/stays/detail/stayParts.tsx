/*
 * Supplies small pieces for the layouts of a stay's page: the chosen dates, a paragraph, a story
 * and an album. Long content is split at a fixed limit, with the rest behind a fold. Short content
 * is shown plainly, with no fold to open.
 */
import { GalleryViewer } from '#catalogue/detailKit/GalleryViewer.tsx';
import { DetailFold } from '#catalogue/detailKit/sections.tsx';
import type { StaySelection } from '#catalogue/stays/selection/staySelection.ts';
import { cutText } from '#core/texts.ts';
import './habitatDetail.css';

const STORY_OPENING = 80;
const OPEN_PICTURES = 3;

/** Empty until both dates are chosen. */
export const chosenDates = ({ checkInDate, checkOutDate }: StaySelection) =>
  checkInDate && checkOutDate && `${checkInDate} 入住 → ${checkOutDate} 退房`;

/**
 * An empty text comes back as '' and React draws nothing for it, so callers need no check of their
 * own.
 */
export const Prose = ({ text }: { text: string }) => text && <p className="detail-text">{text}</p>;

export function StayStory({ text }: { text: string }) {
  // Getting the same text back means that nothing was cut, and the story then needs no fold.
  const opening = cutText(text, STORY_OPENING, '…');
  if (opening === text) return <Prose text={text} />;
  return (
    <details className="stay-story">
      <summary>
        <span className="detail-text">{opening}</span>
        <small>展开阅读</small>
        <small>收起</small>
      </summary>
      <Prose text={text} />
    </details>
  );
}

interface AlbumProps {
  images: string[];
  title: string;
}

/** The first three pictures, and the others behind a fold. */
export function Album({ images, title }: AlbumProps) {
  // Five pictures show as three in the open and two in the fold; exactly three give no fold.
  return (
    <>
      <GalleryViewer images={images.slice(0, OPEN_PICTURES)} title={title} />
      {images.length > OPEN_PICTURES && (
        <DetailFold title={`查看全部${title}图片`}>
          <GalleryViewer images={images.slice(OPEN_PICTURES)} title={`${title}相册`} />
        </DetailFold>
      )}
    </>
  );
}
