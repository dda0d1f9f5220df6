/*
 * Shows one item of a route's day, with its words and pictures, wholly from the navigation state
 * and without a request. The state is first narrowed to a record; without a referencePayload in
 * it, only an empty page with a way back is drawn. Otherwise readQuote cleans the payload, and its
 * chapter picks the wording. The route's id, if it makes valid addresses, decides where the ways
 * back lead.
 */
import { useLocation, useNavigate } from 'react-router';
import { galleryTiles, openingShapeAt } from '#catalogue/detailKit/PictureFrame.tsx';
import { TravelPage } from '#catalogue/travel/page/TravelPage.tsx';
import { splitNodeTitle } from '#catalogue/travel/route/itinerary.ts';
import { routePaths } from '#catalogue/travel/routePaths.ts';
import { addressOrNull } from '#core/address.ts';
import { goBackOrFallback, returnToPage } from '#core/navigation.ts';
import { codeOf, isRecord, listOf, recordOf, type ServerRecord } from '#core/serverValues.ts';
import { cleanText, dotted } from '#core/texts.ts';
import { resolveHomePath } from '#platform/surface.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { travel } from '#ui/i18n/zhCN/travel.ts';
import { ActionBar } from '#ui/page/ActionBar.tsx';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import { PageStatus } from '#ui/page/PageStatus.tsx';
import { PictureColumn } from './PictureColumn.tsx';
import './travelReading.css';

/**
 * The values are the beginnings of keys in the copy: 'dining' leads to `diningEyebrow` and
 * `diningNote`. A new chapter needs both texts in each language.
 */
const CHAPTERS = new Map<string, 'dining' | 'performance'>([
  ['DINING', 'dining'],
  ['PERFORMANCE', 'performance'],
]);

/**
 * Nothing in the payload is taken for granted. An unknown or missing kind counts as scenery, a
 * missing day as '1', and the two halves of a name are joined again by `dotted`. `as const` keeps
 * 'scenery' a literal type, which the lookup of the copy by chapter depends on.
 */
const readQuote = ({ kind, dayNumber, name, intro, gallery }: ServerRecord) => ({
  chapter: CHAPTERS.get(codeOf(kind)) ?? ('scenery' as const),
  dayNumber: cleanText(dayNumber) || '1',
  name: dotted(...splitNodeTitle(cleanText(name))),
  intro: cleanText(intro),
  images: galleryTiles(listOf(gallery).map(cleanText), openingShapeAt),
});

/** A meal, a sight or an evening of a route. All that it shows was handed over by the route's page. */
export function RouteQuoteDetail() {
  // A language without a routeQuote section borrows the Chinese one.
  const { routeQuote: words = travel.routeQuote, modules } = useI18n().copy;
  const navigate = useNavigate();
  // The state is empty when the address is opened directly, so it is read as a record before its
  // fields are touched.
  const handed = recordOf(useLocation().state);
  const routeTitle = cleanText(handed.routeTitle);
  // Null when the id makes no address. Both ways back below have to allow for that.
  const routes = addressOrNull(() => routePaths(cleanText(handed.routeId)));
  // The first of the route's addresses is the fallback, or the home path when there are none.
  const goBack = () => goBackOrFallback(navigate, routes?.[0] ?? resolveHomePath());

  // This check also narrows the type, so readQuote may only be called after it.
  if (!isRecord(handed.referencePayload)) {
    return (
      <TravelPage className="travel-reading">
        <PageHeader title={modules.travel} onBack={goBack} />
        <PageStatus kind="empty" text={words.empty} />
      </TravelPage>
    );
  }

  const { chapter, dayNumber, name, intro, images } = readQuote(handed.referencePayload);
  // For a chapter of 'performance' this reads `performanceEyebrow`. The eyebrow also stands in as
  // the main heading when the item has no name.
  const eyebrow = words[`${chapter}Eyebrow`];
  // The header isn't a heading here, because the item's name is the page's h1. The button at the
  // foot goes back to one of the route's known addresses; without any it does the same as the
  // header's arrow.
  return (
    <TravelPage className="travel-reading">
      <PageHeader title={routeTitle || modules.travel} subtitle={eyebrow} isHeading={false} onBack={goBack} />
      <div className="travel-column">
        <div className="travel-quote-opening">
          {routeTitle && <p className="travel-muted">{`${modules.travel} | ${routeTitle}`}</p>}
          <p className="paper-eyebrow">第{dayNumber}天</p>
          <h1 className="paper-title">{name || eyebrow}</h1>
          <p className="travel-muted">{words[`${chapter}Note`]}</p>
        </div>
        <section>
          <h2 className="paper-eyebrow">{words.introEyebrow}</h2>
          <div>
            <p className="paper-heading">{name}</p>
            <p className="travel-prose travel-column-lead">{intro || words.fallback}</p>
          </div>
        </section>
        <section>
          <h2 className="paper-eyebrow">{words.galleryEyebrow}</h2>
          {images.length === 0 && <p className="travel-muted">{words.galleryEmpty}</p>}
          <PictureColumn images={images} title={name} />
        </section>
      </div>
      <ActionBar>
        <p className="travel-muted">{words.footer}</p>
        <button
          type="button"
          className="paper-button is-primary"
          onClick={routes ? () => returnToPage(navigate, routes) : goBack}
        >
          {words.returnToRoute}
        </button>
      </ActionBar>
    </TravelPage>
  );
}
