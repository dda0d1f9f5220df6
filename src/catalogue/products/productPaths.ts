/*
 * Builds the in-app addresses of a product's pages; the gallery and brand paths extend the guest
 * path.
 */
import { address } from '#core/address.ts';

export const guestProductPath = (id: string) => address`/guest/product/${id}`;

export const publicProductPath = (id: string) => address`/products/${id}`;

/**
 * URLSearchParams encodes the section, so characters such as & cannot break the query.
 */
export const productGalleryPath = (id: string, section: string) =>
  `${guestProductPath(id)}/gallery?${new URLSearchParams({ section })}`;

export const productBrandPath = (id: string) => `${guestProductPath(id)}/brand`;

/** With this a creator's page opens at its goods. */
export const GOODS_CHAPTER = { activeTab: 'goods', scrollAnchor: 'chapterNav' };
