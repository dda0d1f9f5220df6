import type { pictureOf } from '../../pictures/addresses.ts';

type Picture = Parameters<typeof pictureOf>;

/** A stay as it is written down for the seed. Prices are yuan a night. */
export interface Lodging {
  hostId: string;
  hotel?: { id: string; supplierName: string };
  name: string;
  summary: string;
  place: string;
  village: string;
  space: string;
  guests: number;
  price?: number;
  /** On the nights of Friday and Saturday. */
  weekendExtra?: number;
  /** Days until its first open night. */
  opensIn?: number;
  rooms?: { name: string; summary: string; price?: number; picture: Picture }[];
  inside: string[];
  outside: string[];
  tags: string[];
  arrival: string;
  boundary: string;
  notice: string;
  copy: Record<'subtitle' | 'intro' | 'quote' | 'space' | 'host' | 'where' | 'around', string>;
  /** Cover, room, arrival, a detail, view, surroundings, night. */
  pictures: Picture[];
}
