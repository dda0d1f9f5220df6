import type { ProductSnapshot } from './productSnapshot.ts';

/** What a version says, shows and costs. What is left of it, and whether it may be sold, changes by itself. */
export const termsOfProduct = ({ sessions, offers, media, narrative, ...product }: ProductSnapshot) => [
  ...[product.title, product.subtitle, product.facts, product.itinerary, product.programs, product.policies],
  product.governance,
  narrative.map(({ title, body }) => [title, body]),
  media.map(({ url, usageType, caption, altText, dayNumber }) => [url, usageType, caption, altText, dayNumber]),
  sessions.map(({ name, startsAt, endsAt, bookingDeadlineAt, capacity, venueName, venueAddress }) => [
    ...[name, startsAt, endsAt, bookingDeadlineAt, capacity, venueName, venueAddress],
  ]),
  offers.map(({ name, retailPrice }) => [name, retailPrice]),
];
