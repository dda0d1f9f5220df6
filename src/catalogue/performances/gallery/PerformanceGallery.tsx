/*
 * Shows a show's pictures one below another with their captions, using the record handed over in
 * the navigation state. Title, introduction and frames each fall back on their own to built-in
 * ones, so a record that has only some of them still fills the page.
 */
import { Images } from 'lucide-react';
import { useLocation, useNavigate, useParams } from 'react-router';
import { DetailPhoto } from '#catalogue/detailKit/DetailPhoto.tsx';
import { performanceTemplate } from '#catalogue/performances/record/builtInShow.ts';
import { handedPerformance } from '#catalogue/performances/record/handedPerformance.ts';
import { readGalleryFrames } from '#catalogue/performances/record/performance.ts';
import { goBackOrFallback, returnTargetOf } from '#core/navigation.ts';
import { recordOf } from '#core/serverValues.ts';
import { firstCleanText } from '#core/texts.ts';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import './performanceGallery.css';

/**
 * Where the way back leads when the navigation state names no return target.
 */
const OFFICIAL_PROFILE = '/profile/brisel-official-001';

const INTRODUCTION = '先看见场域，再决定是否赴约。河流、围座、手把肉、歌声和舞步，会比一段介绍更快说明这场演出。';

/** The pictures of a show; of the built-in one when nothing else is known. */
export function PerformanceGallery() {
  const { id = '' } = useParams();
  const navigate = useNavigate();
  const location = useLocation();
  const { item, experience } = handedPerformance(id, location.state);
  // The first usable text wins: the experience's title, then the record's, then the built-in one.
  const title = firstCleanText(experience.title, item.title, performanceTemplate.productTitle);
  // Captions are given before frames without a picture are dropped, so the numbers keep the
  // original places: if the second of three has no image, the third still reads 图 3. Were no frame
  // left, the built-in ones would be drawn.
  const ownFrames = readGalleryFrames(experience.galleryFrames)
    .map((frame, index) => ({ image: frame.image, title: frame.title || frame.subtitle || `${title} 图 ${index + 1}` }))
    .filter(({ image }) => image);

  function goBack() {
    // Hands the tab back to the page that opened the gallery, so that it can return to the same
    // chapter.
    const activeTab = firstCleanText(recordOf(location.state).activeTab, 'performances');
    goBackOrFallback(navigate, { path: returnTargetOf(location).returnTo ?? OFFICIAL_PROFILE, state: { activeTab } });
  }

  return (
    <main className="paper-page performance-gallery">
      <PageHeader backLabel="返回演出" onBack={goBack} />
      <p className="paper-eyebrow">
        <Images size={15} strokeWidth={1.6} aria-hidden="true" />
        演出图集
      </p>
      <h1 className="paper-title">{title}</h1>
      <p>{firstCleanText(experience.cardIntro, INTRODUCTION)}</p>
      {(ownFrames.length > 0 ? ownFrames : performanceTemplate.galleryFrames).map((frame, index) => (
        <figure key={index}>
          <DetailPhoto src={frame.image} alt={frame.title} priority={index === 0} />
          <figcaption>{frame.title}</figcaption>
        </figure>
      ))}
    </main>
  );
}
