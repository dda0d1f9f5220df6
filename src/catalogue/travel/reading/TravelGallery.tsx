/*
 * Loads and shows a picture collection for a route or a volume. The presence of volumeKey in the
 * address decides the loader, the titles and the eyebrow alike, so the three have to stay in step.
 * The page's frame and its way back come from the shared travel hooks and components.
 */
import { useParams } from 'react-router';
import { Prose } from '#catalogue/travel/page/Prose.tsx';
import { TravelPage, type TravelScreenProps } from '#catalogue/travel/page/TravelPage.tsx';
import { useRouteLinks } from '#catalogue/travel/page/useRouteLinks.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { storefrontScopeQuery } from '#records/storefront/storefrontScope.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import { PageStatus } from '#ui/page/PageStatus.tsx';
import { loadRouteGallery, loadVolumeGallery } from './gallery.ts';
import { PictureColumn } from './PictureColumn.tsx';
import './travelReading.css';

/**
 * The same gallery in the web site's frame.
 */
export const PublicTravelGallery = () => <TravelGallery officialWebMode />;

/** The pictures of a route, or of a volume when the address names one. */
export function TravelGallery({ officialWebMode }: TravelScreenProps) {
  const words = useI18n().copy.travelGallery;
  const { id = '', volumeKey } = useParams();
  const { scope, goBack } = useRouteLinks(officialWebMode);
  // Both names are in the key, as either can decide what is loaded. The scope matters to volumes;
  // a route's gallery is asked for by id alone.
  const { status, data, message, reload } = useServerData(
    [id, volumeKey, storefrontScopeQuery(scope)],
    () => (volumeKey ? loadVolumeGallery(volumeKey, scope) : loadRouteGallery(id)),
    { failure: words.loadFailed },
  );
  // The general title serves while loading, after a failure, and for a collection without a title.
  const title = data?.title || (volumeKey ? words.themeTitle : words.routeTitle);
  const eyebrow = volumeKey ? words.themeEyebrow : words.routeEyebrow;

  // The eyebrow waits for the data. goBack is wrapped so that nothing the header passes along
  // becomes its `fallback` argument. A retry is offered only with a message, so not while merely
  // loading.
  return (
    <TravelPage officialWebMode={officialWebMode} className="travel-reading">
      <PageHeader title={title} subtitle={data && eyebrow} backLabel="关闭图集" onBack={() => goBack()} />
      {status === 'ready' ? (
        <div className="travel-column">
          <Prose text={data.intro} className="travel-column-lead" />
          {data.images.length === 0 && <PageStatus kind="empty" text={words.empty} />}
          <PictureColumn images={data.images} title={title} />
        </div>
      ) : (
        <PageStatus kind={status} text={message || words.loading} onRetry={message ? reload : undefined} />
      )}
    </TravelPage>
  );
}
