/*
 * Turns the parts of a product into sections built on the detail kit, so that a layout can place
 * them in the order it wants. They keep no state and draw from their props alone. Several accept
 * missing data as it comes, which spares the layouts tests of their own.
 */
import { BadgeCheck } from 'lucide-react';
import type { ReactNode } from 'react';
import { DetailPhoto } from '#catalogue/detailKit/DetailPhoto.tsx';
import { GalleryViewer } from '#catalogue/detailKit/GalleryViewer.tsx';
import { DetailHero, DetailSection, FactList, TravelFold } from '#catalogue/detailKit/sections.tsx';
import { qualificationLabel } from '#catalogue/published/governance/qualifications.ts';
import type { FactRow } from '#catalogue/published/product/factRows.ts';
import type { NarrativeBlock, ProductSnapshot } from '#catalogue/published/product/productSnapshot.ts';
import type { TravelPresentation } from '#catalogue/published/product/travelPresentation.ts';
import './publishedPage.css';

/** What the layouts of the product page have in common. */

interface HeroProps {
  product: ProductSnapshot;
  cover: string | undefined;
  eyebrow: string;
  children?: ReactNode;
}

/**
 * The title doubles as the picture's alt text. The cover goes on to DetailPhoto even when it is
 * undefined, and children stand below the subtitle.
 */
export function Hero({ product: { title, subtitle }, cover, eyebrow, children }: HeroProps) {
  return (
    <DetailHero picture={<DetailPhoto src={cover} alt={title} priority />} eyebrow={eyebrow} title={title}>
      {subtitle && <p className="published-subtitle">{subtitle}</p>}
      {children}
    </DetailHero>
  );
}

/**
 * The default lets callers pass an optional group's rows without a test. It applies to undefined
 * but not to null, which would fail at the map.
 */
export const Facts = ({ rows = [] }: { rows?: readonly FactRow[] }) => (
  <FactList rows={rows.map(({ label, value }) => [label, value])} />
);

export function Narrative({ blocks }: { blocks: readonly NarrativeBlock[] }) {
  return blocks.map(({ id, title, body }) => (
    <div key={id} className="published-entry">
      {title && <h3>{title}</h3>}
      <p className="detail-text">{body}</p>
    </div>
  ));
}

export const NO_ITINERARY = '具体安排以线路说明和确认后的行程单为准。';

/** A journey's first pictures, and all of them behind a fold. */
export function TravelPictures({ travel: { heroPreview, fullGallery, title } }: { travel: TravelPresentation }) {
  // The fold appears when it has more to offer than the preview. With 3 pictures in the preview
  // and 8 in the gallery it is titled with 8 and holds the whole gallery; with 3 and 3 it is left
  // out.
  return (
    <>
      <GalleryViewer images={heroPreview} title={title} />
      {fullGallery.length > heroPreview.length && (
        <TravelFold title={`查看全部线路图片（${fullGallery.length}）`}>
          <GalleryViewer images={fullGallery} title={title} />
        </TravelFold>
      )}
    </>
  );
}

/** Between the supplier and the platform; they tell a buyer nothing. */
const INTERNAL_DOCUMENTS = ['SETTLEMENT_BANK_ACCOUNT_PROOF', 'CATEGORY_GOVERNANCE_DECLARATION'];

export function OperatorSection({ product, isFolded = false }: { product: ProductSnapshot; isFolded?: boolean }) {
  // The defaults cover a product without an operator as well as an operator with undefined fields.
  // The section then still stands, with a placeholder for the name, the wording for an unverified
  // operator and an empty list.
  const { name = '', isVerified = false, qualificationTypes = [] } = product.operator ?? {};
  // Built once and placed below either openly or inside a fold, so both forms say the same.
  const details = (
    <>
      <ul className="published-documents">
        {qualificationTypes
          .filter((type) => !INTERNAL_DOCUMENTS.includes(type))
          .map((type, index) => (
            <li key={index}>{qualificationLabel(product.categoryCode, type)}</li>
          ))}
      </ul>
      <p className="published-small">
        实际经营主体负责产品经营、履约和开票；QuenloTavrin提供信息展示、交易技术与投诉服务，并承担依法应有的平台责任。
      </p>
    </>
  );
  return (
    <DetailSection title="实际经营主体">
      <div className="published-entry">
        <h3>{name || '经营主体资料待补充'}</h3>
        <p className={`published-verification${isVerified ? ' is-verified' : ''}`}>
          {isVerified && <BadgeCheck size={16} strokeWidth={1.6} aria-hidden="true" />}
          {isVerified ? '主体资质已核验' : '资质状态待更新'}
        </p>
      </div>
      {isFolded ? <TravelFold title="查看经营资质与服务责任">{details}</TravelFold> : details}
    </DetailSection>
  );
}
