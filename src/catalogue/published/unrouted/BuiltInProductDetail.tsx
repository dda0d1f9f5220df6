import { MessageCircle, ShoppingBag } from 'lucide-react';
import { ActionNoticeLine } from '#catalogue/published/detail/ActionNoticeLine.tsx';
import {
  type AbsenceProps,
  Phase1ProductSnapshotDetail,
} from '#catalogue/published/detail/Phase1ProductSnapshotDetail.tsx';
import type { PublishedPresentationInput } from '#catalogue/published/detail/presentationInput.ts';
import { CaptionedPrice, MainButton, priceCaption } from '#catalogue/published/order/OrderAction.tsx';
import { OrderEntries } from '#catalogue/published/order/OrderPreparation.tsx';
import { comingSessions } from '#catalogue/published/product/bookingRules.ts';
import { categoryLabel } from '#catalogue/published/product/categoryLabel.ts';
import { rowsWithKeys } from '#catalogue/published/product/factRows.ts';
import { counted, formatDetailPrice, formatSessionTime, placesLabel } from '#catalogue/published/product/formats.ts';
import { productFactRows } from '#catalogue/published/product/productFactLabels.ts';
import {
  isPerformance,
  isStay,
  isTravel,
  type ProductSnapshot,
  productCoverUrl,
} from '#catalogue/published/product/productSnapshot.ts';
import { categorySectionTitles } from '#catalogue/published/product/sectionTitles.ts';
import {
  Choice,
  Cover,
  FactTiles,
  NarrativeSection,
  OperatorCard,
  ProgramSection,
  Section,
} from '#catalogue/published/renderer/blocks.tsx';
import { ImageGalleryFold } from '#catalogue/published/renderer/images/ImageGalleryFold.tsx';
import { NoticeSection } from '#catalogue/published/renderer/NoticeSection.tsx';
import { PublishedTravelDetailContent } from '#catalogue/published/renderer/PublishedTravelDetailContent.tsx';
import { dotted } from '#core/texts.ts';
import type { CommerceSurface } from '#platform/surface.ts';
import { OrderAgreementConsent } from '#records/order/OrderAgreementConsent.tsx';
import { ActionBar } from '#ui/page/ActionBar.tsx';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import { PageStatus } from '#ui/page/PageStatus.tsx';
import { FOOD_LABEL_FACTS, keyFacts, STAY_FACT_GROUPS } from './builtInFacts.ts';

/** The product page for a place that brings no presentation: a plain one, made of the preview's blocks. */
export const BuiltInProductDetail = ({ surface }: { surface?: CommerceSurface }) => (
  <Phase1ProductSnapshotDetail surface={surface} presentation={BuiltInLayout} absence={BuiltInAbsence} />
);

/**
 * `failure` alone tells the two states apart: with a text the page has failed and shows it,
 * without one it still counts as loading. The way back works in both.
 */
function BuiltInAbsence({ failure, onBack }: AbsenceProps) {
  return (
    <>
      <PageHeader title="产品详情" onBack={onBack} />
      <PageStatus kind={failure ? 'failed' : 'loading'} text={failure || '正在读取发布快照…'} />
    </>
  );
}

/**
 * Header, price and main button are the same for both bodies, so neither body needs a main button
 * of its own. The price follows the selected offer; with none selected, `formatDetailPrice` gets
 * undefined and decides what stands after the ¥.
 */
function BuiltInLayout(input: PublishedPresentationInput) {
  const { order } = input;
  // The icon hangs on `isOnSale`, the flag that also brings the agreement consent into
  // ProductLayout, while the button's words come from `order.label`.
  const Icon = order.isOnSale ? ShoppingBag : MessageCircle;
  return (
    <div className="paper-page">
      <PageHeader title={categoryLabel(input.product.categoryCode)} isHeading={false} onBack={input.onBack} />
      {isTravel(input.product) ? <TravelLayout {...input} /> : <ProductLayout {...input} />}
      <ActionBar>
        <CaptionedPrice caption={priceCaption(order)}>
          ¥{formatDetailPrice(input.selectedSku?.retailPrice)}
        </CaptionedPrice>
        <MainButton order={order} icon={<Icon size={17} strokeWidth={1.6} aria-hidden="true" />} label={order.label} />
      </ActionBar>
      {input.consultation}
    </div>
  );
}

/**
 * The travel content has its own session and offer choices, so this only wires them to `input` and
 * adds the notice above and the order preparation below. Any surface but WEB gets the mobile form.
 */
function TravelLayout(input: PublishedPresentationInput) {
  // There is no calendar here, so the day that was restored must not be lost.
  function chooseSession(id: string) {
    input.onSession(id);
    // This must come after `onSession`. `input.departureDate` is the value of this render, so it
    // still holds the day from before the choice, even if choosing a session resets it.
    input.onDepartureDate(input.departureDate);
  }
  return (
    <>
      <ActionNoticeLine notice={input.actionNotice} />
      <PublishedTravelDetailContent
        product={input.product}
        device={input.surface === 'WEB' ? 'WEB' : 'MOBILE'}
        selectedSessionId={input.selectedSession?.id}
        selectedOfferId={input.selectedSku?.id}
        onSelectSession={chooseSession}
        onSelectOffer={input.onSku}
      />
      <div className="product-content">
        <div className="product-section">{input.preparation}</div>
      </div>
    </>
  );
}

/**
 * The chosen session is found by identity, so `selectedSession` must be the very object that
 * `comingSessions` yields; an equal copy would leave no choice marked. Offers are compared by id
 * and have no such need.
 */
function ProductLayout(input: PublishedPresentationInput) {
  const { product, order, selectedSession, selectedSku } = input;
  const { title, media, sessions } = product;
  // The headings follow the category code, so one body serves performances, stays, food and
  // crafts.
  const titles = categorySectionTitles(product.categoryCode);
  // Without a cover the falsy value itself goes to Cover as its picture, and no image with an
  // empty source is made.
  const cover = productCoverUrl(product);
  // The gallery needs at least two entries in `media`; a product with one gets no fold. Notice and
  // agreement stand in different places: the consent is shown only for a product on sale, and
  // works on the buyer's consent held by `order`.
  return (
    <div className="product-content">
      <Cover
        picture={cover && <img src={cover} alt={title} />}
        title={title}
        subtitle={product.subtitle}
        price={formatDetailPrice(selectedSku?.retailPrice)}
      />
      <ActionNoticeLine notice={input.actionNotice} />
      <Section title={titles.facts}>
        <FactTiles rows={keyFacts(product)} />
      </Section>
      <Section title={titles.sessions} when={sessions.length}>
        {comingSessions(product).map((session) => (
          <Choice
            key={session.id}
            name={session.name}
            line={dotted(formatSessionTime(session.startsAt), placesLabel(session), session.venueName)}
            isChosen={session === selectedSession}
            onChoose={() => input.onSession(session.id)}
          />
        ))}
      </Section>
      <Section title={titles.offers}>
        {input.availableOffers.map(({ id, name, retailPrice, inventory }) => (
          <Choice
            key={id}
            name={name}
            line={dotted(`¥${formatDetailPrice(retailPrice)}`, counted('余', inventory))}
            isChosen={id === selectedSku?.id}
            onChoose={() => input.onSku(id)}
          />
        ))}
      </Section>
      <CategoryFacts product={product} />
      {media.length > 1 && (
        <div className="product-section">
          <ImageGalleryFold title={titles.media} images={media} />
        </div>
      )}
      <NarrativeSection title={titles.narrative} blocks={product.narrative} />
      <NoticeSection presentation={input.notice} />
      <div className="product-section">
        <OrderEntries order={order} />
      </div>
      <Section title={titles.operator}>
        <OperatorCard product={product}>
          {isPerformance(product) && <small>本产品仅指线下现场体验，不提供直播或线上付费内容。</small>}
        </OperatorCard>
        {order.isOnSale && <OrderAgreementConsent controller={order.buyer.consent} />}
      </Section>
    </div>
  );
}

/**
 * The cases are tried in turn: a performance gets its programme, a stay its grouped facts, and
 * what is left reaches the food label. A new category with facts of its own needs its branch
 * before that last return.
 */
function CategoryFacts({ product }: { product: ProductSnapshot }) {
  if (isPerformance(product))
    return <ProgramSection programs={product.programs} noPerformers="演职人员以现场公示为准" />;
  if (isStay(product)) return <StayFactGroups product={product} />;
  // `when` is true for prepackaged food only, but the children are built before Section sees it.
  // `product.facts` is therefore read for crafts as well and must be an object for them too.
  return (
    <Section title="食品标签事实" when={product.categoryCode === 'GOODS_PREPACKAGED_FOOD'}>
      {Object.entries(FOOD_LABEL_FACTS).map(([key, label]) => (
        <p key={key}>
          {label}
          {product.facts[key]}
        </p>
      ))}
    </Section>
  );
}

function StayFactGroups({ product }: { product: ProductSnapshot }) {
  // The labelled rows are made once, and each group then picks its own by key. A key that is in no
  // group of STAY_FACT_GROUPS doesn't show up here, even if the product states it.
  const stated = productFactRows(product);
  return Object.entries(STAY_FACT_GROUPS).map(([title, keys]) => {
    // A group with no stated fact passes 0 as `when`. The groups come in the order in which
    // STAY_FACT_GROUPS declares them.
    const rows = rowsWithKeys(stated, keys);
    return (
      <Section key={title} title={title} when={rows.length}>
        <FactTiles rows={rows} />
      </Section>
    );
  });
}
