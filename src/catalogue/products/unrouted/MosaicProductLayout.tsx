/*
 * Lays out a full product page from the page model alone: picture mosaic, summary, stories, facts,
 * brand, policies, social section, reviews and a purchase bar. All data and handlers come from
 * that one object, which is also passed whole to the summary, the line strip and the purchase bar,
 * so they show the same selection. The no-commerce mode removes the policies here and the prices
 * and batch in the summary. Disabled user content empties the comments and hides their summary,
 * without reading the social store.
 */
import { DetailPhoto } from '#catalogue/detailKit/DetailPhoto.tsx';
import { HeaderTools } from '#catalogue/detailKit/HeaderTools.tsx';
import { DetailFold, FactList } from '#catalogue/detailKit/sections.tsx';
import type { ProductPage } from '#catalogue/products/detail/useProductPage.ts';
import { Mosaic } from '#catalogue/travel/page/Mosaic.tsx';
import { isUgcDisabled } from '#platform/surface.ts';
import { DetailSocialSection } from '#social/DetailSocialSection.tsx';
import { getDetailSocial } from '#social/detailSocialStore.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import { LineStrip } from './LineStrip.tsx';
import { MosaicPurchase } from './MosaicPurchase.tsx';
import './mosaicProduct.css';

/**
 * Limits the list but not the heading, which is given the full number: with 5 reviews the title
 * receives 5 and 2 are printed.
 */
const REVIEWS_SHOWN = 2;

/** The product's page when the screen is given no presentation. */
export function MosaicProductLayout(page: ProductPage) {
  // The gallery handler serves two places. The mosaic passes it on as its opener, and a story
  // picture calls it with that story's own gallery.
  const { detail, stories, favorite, noCommerceMode, onGallery } = page;
  const words = useI18n().copy.productDetail;
  // The label is both the default and the key for the filter below, so it must equal the fact's
  // label exactly for that row to drop out. The default applies when the copy has no such entry,
  // not when it is an empty string.
  const { originSummaryLabel = '产地' } = words;
  // The eyebrow has named the origin already.
  const facts = detail.proofFacts.filter(([label]) => label !== originSummaryLabel);
  // Story pictures alternate in shape by position: index 0 is wide, index 1 portrait, index 2 wide
  // again. A story without a picture still takes its turn. Blank fact values are kept and shown as
  // two dashes, unlike the phone body, which drops empty ones.
  return (
    <article className="paper-page mosaic-product">
      <PageHeader onBack={page.onBack}>
        <HeaderTools
          supportLabel={words.supportLabel}
          onSupport={page.onSupport}
          favorite={favorite}
          onFavorite={page.onFavorite}
        />
      </PageHeader>

      <div className="mosaic-product-stack">
        <Mosaic
          images={detail.heroImages}
          title={detail.title}
          seed={detail.id}
          opener={{ label: words.galleryAction, onOpen: onGallery }}
        >
          <span>{`物产 · ${detail.territoryLabel}`}</span>
          <h1 className="paper-title">{detail.title}</h1>
          {detail.sensoryTagline && <span>{detail.sensoryTagline}</span>}
          <span className="mosaic-product-subtitle">{detail.subtitle}</span>
        </Mosaic>
        <Summary page={page} />

        {stories.map(({ id, text, image, gallery }, index) => (
          <section key={id} className="paper-card mosaic-product-stack">
            <p className="detail-text">{text}</p>
            {image && (
              <DetailPhoto
                src={image}
                alt={detail.title}
                className={index % 2 === 0 ? 'is-wide' : 'is-portrait'}
                onClick={() => onGallery(gallery)}
              />
            )}
          </section>
        ))}

        {facts.length > 0 && (
          <section className="paper-card">
            <h2 className="paper-heading">商品信息</h2>
            <FactList rows={facts.map(([label, value]) => [label, value.trim() || '--'])} />
          </section>
        )}

        <section className="paper-card mosaic-product-stack">
          <button type="button" onClick={page.onBrand}>
            <small>{detail.behindCardLabel}</small>
            <strong className="paper-heading">{detail.behindSubject}</strong>
          </button>
          {detail.proofImages.length > 0 && (
            <div className="detail-gallery">
              {detail.proofImages.map((image) => (
                <DetailPhoto key={image} src={image} alt={detail.title} />
              ))}
            </div>
          )}
          <small>{detail.disclosure}</small>
        </section>

        {!noCommerceMode && (
          <DetailFold title={words.policySectionTitle}>
            <FactList rows={detail.policies} />
          </DetailFold>
        )}

        <DetailSocialSection
          shareTitle={detail.title}
          shareText={detail.heroLead}
          onReportContent={page.onReport}
          comments={isUgcDisabled() ? [] : getDetailSocial('product', detail.id).comments}
          showCommentSummary={!isUgcDisabled()}
          visualTone="ludrak"
        />

        {detail.reviews.length > 0 && (
          <section className="paper-card mosaic-product-stack">
            <h2 className="paper-heading">{words.reviewTitle(detail.reviews.length)}</h2>
            {detail.reviews.slice(0, REVIEWS_SHOWN).map(({ id, reviewerName, text }) => (
              <p key={id}>
                <small>{reviewerName || '用户'}</small>
                {text || words.reviewFallback}
              </p>
            ))}
          </section>
        )}
      </div>
      <MosaicPurchase page={page} />
    </article>
  );
}

/**
 * Follows the selected line: its name and description replace the general lead, and a line without
 * a description falls back to heroLead.
 */
function Summary({ page }: { page: ProductPage }) {
  const { detail, noCommerceMode } = page;
  // Undefined when no line matches the selected id, for instance when the product has no lines;
  // the small label and the line heading are then left out.
  const line = page.productLines.find(({ id }) => id === page.selectedProductLineId);
  // This is false in no-commerce mode and otherwise the detail's own value, so one test below
  // covers both reasons to hide the batch. Within the block isPurchasable picks between the status
  // and the sold-out label, each with a default wording for an empty one. The price shown is the
  // detail's entry price and does not change with the selected line in this code.
  const batch = !noCommerceMode && detail.saleAvailability;
  return (
    <section className="paper-card mosaic-product-stack">
      {line && <small>选择品类</small>}
      <LineStrip page={page} isPriced={!noCommerceMode} />
      {line && <h2 className="paper-heading">{line.name}</h2>}
      <p className="detail-text">{line?.description || detail.heroLead}</p>
      {batch && (
        <div className="mosaic-product-batch">
          <strong>{detail.isPurchasable ? batch.statusLabel || '今日可拍' : batch.soldOutLabel || '本批售罄'}</strong>
          <strong>{`¥${detail.entryPriceLabel}`}</strong>
          <small>{batch.dispatchLabel}</small>
          <small>{batch.rule}</small>
        </div>
      )}
      <blockquote>{`“${detail.quote}”`}</blockquote>
    </section>
  );
}
