import type { pictureOf } from '../../pictures/addresses.ts';
import type { GoodsCategory } from '../../records/listings/listings.ts';

/** Listings as they are written down for the seed. Prices are yuan. */

export type Picture = Parameters<typeof pictureOf>;

export type SkuEntry = [
  id: string,
  name: string,
  spec: string,
  price: number,
  stock: number | null,
  more?: { badge?: string; note?: string; cutLabel?: string; appointmentEnabled?: false },
];

export interface GoodsEntry {
  id: string;
  /** A creator, or the supplier. */
  makerId: string;
  category: GoodsCategory;
  name: string;
  place: string;
  /** Its first sentence stands in lists. */
  description: string;
  lead: string;
  craft: string;
  pictures: Picture[];
  /** Of its origin, its making and its land. */
  story: [Picture, Picture, Picture];
  skus?: SkuEntry[];
  lines?: { id: string; name: string; shortName: string; story: [string, Picture][]; skus: SkuEntry[] }[];
  reviews?: [authorId: string, text: string][];
}

export interface ShowEntry {
  id: string;
  supplierId: string;
  publishedProductId?: string;
  title: string;
  epigraph: string;
  region: string;
  place: string;
  schedule: string;
  duration: string;
  seats: number;
  included: string;
  intro: string[];
  features: string[];
  form: [title: string, copy: string];
  programme: [title: string, subtitle: string, copy: string, picture: Picture][];
  afterShow: [title: string, copy: string, boundary: string];
  notices: [label: string, text: string][];
  prices: { early?: number; regular?: number; onsite?: number };
  cover: Picture;
}
