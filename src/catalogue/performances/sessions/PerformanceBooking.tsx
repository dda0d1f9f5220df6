/*
 * Sends the visitor on to the show's page in the published catalogue or, when it has no sale
 * there, shows its title, picture and place with a notice that sessions are still to come. It
 * requests nothing itself: the show comes from the navigation state or the tab's snapshot, found
 * by the id in the address.
 */
import { CalendarDays } from 'lucide-react';
import { Navigate, useLocation, useNavigate, useParams } from 'react-router';
import { DetailPhoto } from '#catalogue/detailKit/DetailPhoto.tsx';
import { guestPerformancePath, publicPerformancePath } from '#catalogue/performances/performancePaths.ts';
import { handedPerformance } from '#catalogue/performances/record/handedPerformance.ts';
import { publishedProductIdOf, readGalleryFrames } from '#catalogue/performances/record/performance.ts';
import { publishedProductPath } from '#catalogue/published/product/catalogPaths.ts';
import { addressOrNull } from '#core/address.ts';
import { goBackToReturnTarget } from '#core/navigation.ts';
import { cleanText, firstCleanText } from '#core/texts.ts';
import { isMobileLayout } from '#platform/surface.ts';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import './performanceBooking.css';

/** Sessions and tickets are the published catalogue's; a show that isn't in it has none yet. */
export function PerformanceBooking() {
  const { id = '' } = useParams();
  const navigate = useNavigate();
  const location = useLocation();
  const { item, experience } = handedPerformance(id, location.state);
  // The product id is empty for a show without a sale; a null path then lets the page below
  // render.
  const salePath = addressOrNull(() => publishedProductPath(publishedProductIdOf(item)));
  // replace keeps this address out of the history, so going back from the sale doesn't land here
  // and redirect again. The hooks have to stay above this early return, so that they run in every
  // render.
  if (salePath) return <Navigate to={salePath} replace state={location.state} />;

  function goBack() {
    const path = isMobileLayout() ? guestPerformancePath(id) : publicPerformancePath(id);
    // The state is handed along with the path, so the show it carries isn't lost on the way back.
    goBackToReturnTarget(navigate, location, { path, state: location.state });
  }

  const title = firstCleanText(experience.title, item.title, '演出场次');
  const frames = readGalleryFrames(experience.galleryFrames);
  // The experience's picture comes first, then the item's, then the gallery frames in order; with
  // none of them the card has no photo.
  const image = firstCleanText(experience.img, item.img, ...frames.map((frame) => frame.image));
  const place = cleanText(experience.locationLabel);
  return (
    <main className="paper-page performance-booking">
      <PageHeader title="场次与票价" backLabel="返回演出" onBack={goBack} />
      <div className="paper-card">
        {image && <DetailPhoto src={image} alt={title} />}
        <div>
          <h2 className="paper-heading">{title}</h2>
          {place && <p>{place}</p>}
        </div>
      </div>
      <section className="paper-status">
        <CalendarDays size={32} strokeWidth={1.2} aria-hidden="true" />
        <h2 className="paper-heading">场次待公布</h2>
        <p>具体日期、票价与余席将在场次发布后显示。</p>
        <div>
          <button type="button" className="paper-button is-primary" onClick={goBack}>
            返回演出详情
          </button>
        </div>
      </section>
    </main>
  );
}
