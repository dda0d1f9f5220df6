/*
 * Draws an old-style performance application as the page a visitor would read, so that a reviewer
 * can judge it before approving or rejecting. performanceReviewOf first turns the product into
 * display values, and the markup then only decides which parts to show. The left half is the face
 * of the show and the right half its copy, terms and verdict. Supplier name, submission note and
 * buttons are shared with the goods rows, so both kinds are decided by the same actions.
 */
import { Pills } from '#ui/console/CommercePrimitives.tsx';
import { MediaTile } from '#ui/console/Media.tsx';
import { ProductVerdict, Submission, supplierOf } from './goodsRows.tsx';
import type { LegacyProduct } from './legacyProduct.ts';
import { performanceReviewOf } from './performanceReview.ts';

/**
 * Blank lines are skipped, so callers can pass optional texts such as a subtitle without checking
 * them. The title appears even when no line is left, which is why callers test for content first
 * wherever a bare heading would be wrong.
 */
function Passage({ title, lines, inset }: { title: string; lines: readonly string[]; inset?: boolean }) {
  return (
    <div className={inset ? 'console-inset' : undefined}>
      <h4>{title}</h4>
      {lines.map((line, index) => line && <p key={index}>{line}</p>)}
    </div>
  );
}

export function LegacyPerformanceReviewCard({ product }: { product: LegacyProduct }) {
  // The supplier, the submission and the verdict still take the product itself: the buttons act on
  // the record, not on this display form.
  const show = performanceReviewOf(product);
  // The first gallery picture serves twice, as the hero and again as the first figure of the
  // gallery. With an empty gallery the hero keeps its texts and loses just the picture.
  const { gallery, lead, soundscape, programme } = show;
  return (
    <article className="listing-card show-review" aria-label={show.title}>
      <div className="show-review-face">
        <div className="show-review-hero">
          {gallery[0] && <MediaTile url={gallery[0].image} />}
          <div>
            <small>{show.eyebrow}</small>
            <strong>{show.heroTitle}</strong>
            {show.heroSubtitle}
          </div>
        </div>
        <div className="show-review-gallery">
          {gallery.map(({ image, title }, index) => (
            <figure key={index}>
              <MediaTile url={image} />
              <figcaption>{title}</figcaption>
            </figure>
          ))}
        </div>
        <header>
          <div>
            <h3>{show.title}</h3>
            <p>{`供应商：${supplierOf(product)}`}</p>
            <p>{`地点：${show.location}`}</p>
            <p>{`场次：${show.schedule}`}</p>
          </div>
        </header>
        <Pills pills={[[show.status, 'gold'], [show.producer], [show.limited]]} />
        {show.intro && <p>{show.intro}</p>}
        {show.features.length > 0 && (
          <div>
            <h4>这一晚包括</h4>
            <Pills pills={show.features.map((feature) => [feature, 'gold'])} />
          </div>
        )}
      </div>
      <div className="show-review-copy">
        {show.opening.length > 0 && <Passage title="开场文案" lines={show.opening} />}
        {lead && <Passage title={lead.title} lines={[lead.subtitle, lead.copy]} />}
        {soundscape && <Passage title={soundscape.title} lines={[soundscape.copy]} />}
        {programme.length > 0 && (
          <div>
            <h4>演出流程</h4>
            {programme.map(({ title, subtitle, copy, image }, index) => (
              <div key={index} className="show-review-step">
                {image && <MediaTile url={image} />}
                <Passage title={title} lines={[subtitle, copy]} />
              </div>
            ))}
          </div>
        )}
        <div className="show-review-terms">
          <Passage title="票价与权益" lines={show.tickets} inset />
          <Passage title={show.afterShowTitle} lines={show.afterShow} inset />
        </div>
        {show.notices.length > 0 && <Passage title="赴约须知" lines={show.notices} />}
        <Submission product={product} />
        <div className="console-card-actions">
          <ProductVerdict product={product} />
        </div>
      </div>
    </article>
  );
}
