/*
 * Gathers the product seed anew on each call: published sketches, some with an open request laid
 * over them, then unpublished crafts.
 */
import { GOODS } from './goods.ts';
import { journeys } from './journeys.ts';
import { shows } from './shows.ts';
import { publishedFrom } from './sketch.ts';
import { STAYS } from './stays.ts';

import { unpublishedProducts, withOpenRequest } from './unpublished.ts';

export const seedProducts = () => [
  ...[...journeys(), ...shows(), ...STAYS, ...GOODS].map(publishedFrom).map(withOpenRequest),
  ...unpublishedProducts(),
];
