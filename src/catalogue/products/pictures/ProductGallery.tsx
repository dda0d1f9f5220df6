/*
 * Shows one of a product's three picture packs, chosen by the "section" query parameter. The
 * detail is loaded by useProduct, galleryPackOf picks title, lines and images, and PictureColumn
 * draws them or says that there are none.
 */
import { useNavigate, useSearchParams } from 'react-router';
import { galleryTiles } from '#catalogue/detailKit/PictureFrame.tsx';
import { ProductStatus } from '#catalogue/products/ProductStatus.tsx';
import { useProduct, useSellerScope } from '#catalogue/products/useProduct.ts';
import { goBackOrFallback } from '#core/navigation.ts';
import { resolveHomePath } from '#platform/surface.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import { galleryPackOf } from './galleryRules.ts';
import { PictureColumn } from './PictureColumn.tsx';

export function ProductGallery() {
  const navigate = useNavigate();
  const [query] = useSearchParams();
  const words = useI18n().copy.productDetail;
  const { detail, error, reload } = useProduct({ sellerId: useSellerScope().sellerId });
  const goBack = () => goBackOrFallback(navigate, resolveHomePath());
  // This return has to stay below the hooks, which React needs to run in the same order on each
  // render.
  if (!detail) return <ProductStatus error={error} onRetry={reload} onBack={goBack} />;

  // A missing or unknown section gives the hero pack, so a link without the parameter still opens
  // a full page. The lines double as React keys, which works because galleryPackOf removes
  // duplicates.
  const { title, lines, images } = galleryPackOf(detail, query.get('section'));
  return (
    <main className="paper-page picture-page">
      <PageHeader onBack={goBack} />
      <div className="picture-page-words">
        <h1 className="paper-title">{title}</h1>
        {lines.map((line) => (
          <p key={line}>{line}</p>
        ))}
      </div>
      <PictureColumn tiles={galleryTiles(images)} title={title} emptyText={words.galleryEmpty} />
    </main>
  );
}
