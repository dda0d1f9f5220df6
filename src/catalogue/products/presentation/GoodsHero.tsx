/*
 * Lays the picture carousel beside the copy and whatever else the caller passes as children.
 */
import type { ReactNode } from 'react';
import { GoodsCarousel } from './GoodsCarousel.tsx';
import type { GoodsDetail } from './goodsDetail.ts';

interface GoodsHeroProps {
  detail: GoodsDetail;
  selectedProductLineId?: string;
  images: readonly string[];
  /** What stands beside the pictures, or under them on a phone. */
  children: ReactNode;
}

/**
 * The carousel's key joins product and line, so a change of either mounts a new carousel that
 * starts at its first picture.
 */
export function GoodsHero({ detail, selectedProductLineId, images, children }: GoodsHeroProps) {
  return (
    <div className="detail-hero">
      <GoodsCarousel key={`${detail.id} ${selectedProductLineId}`} images={images} title={detail.title} />
      <div>{children}</div>
    </div>
  );
}

/**
 * An empty heroLead also gives way to the subtitle, since the test is for truthiness.
 */
export function GoodsHeroCopy({ detail, eyebrow }: { detail: GoodsDetail; eyebrow?: string }) {
  return (
    <>
      <p className="paper-eyebrow">{eyebrow}</p>
      <h1 className="paper-title">{detail.title}</h1>
      <p className="detail-text">{detail.heroLead || detail.subtitle}</p>
    </>
  );
}
