/*
 * Shows the brand behind a product: label, title and lead, then the first picture, the body text
 * and the remaining pictures. The product comes from useProduct, and until there is a detail
 * ProductStatus takes the whole page, with retry and the way back. Both back buttons share one
 * handler, which is given the router location and the home path to fall back on.
 */
import { useLocation, useNavigate } from 'react-router';
import { ProductStatus } from '#catalogue/products/ProductStatus.tsx';
import { useProduct, useSellerScope } from '#catalogue/products/useProduct.ts';
import { goBackToReturnTarget } from '#core/navigation.ts';
import { resolveHomePath } from '#platform/surface.ts';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import { pickBrandIntroImages } from './galleryRules.ts';
import { PictureColumn } from './PictureColumn.tsx';

/** Who stands behind a product. */
export function ProductBrandIntro() {
  const navigate = useNavigate();
  const location = useLocation();
  const { detail, error, reload } = useProduct(useSellerScope());
  const goBack = () => goBackToReturnTarget(navigate, location, resolveHomePath());
  if (!detail) return <ProductStatus error={error} onRetry={reload} onBack={goBack} />;

  const { brandPartyLabel, brandIntroTitle: title, brandIntroLead, brandIntroBody } = detail;
  // The first tile stands above the body and the others below. Neither column gets an emptyText,
  // so a brand with one picture or none leaves no gap notice. When the body is empty, the lead is
  // repeated in its place.
  const tiles = pickBrandIntroImages(detail);
  return (
    <main className="paper-page picture-page">
      <PageHeader onBack={goBack} backLabel="返回商品" />
      <div className="picture-page-words">
        <p className="paper-eyebrow">{brandPartyLabel}</p>
        <h1 className="paper-title">{title}</h1>
        <p>{brandIntroLead}</p>
      </div>
      <PictureColumn tiles={tiles.slice(0, 1)} title={title} />
      <div className="picture-page-words">
        {(brandIntroBody.length > 0 ? brandIntroBody : [brandIntroLead]).map((paragraph, index) => (
          <p key={index}>{paragraph}</p>
        ))}
      </div>
      <PictureColumn tiles={tiles.slice(1)} title={title} />
      <button type="button" className="paper-button" onClick={goBack}>
        返回商品
      </button>
    </main>
  );
}
