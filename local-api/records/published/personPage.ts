/*
 * Builds the goods, journeys and stays shown on a person's page out of publications. Each exported
 * function names its categories to `around`, which keeps a product if the person supplies it or if
 * its version has the territory of the person's profile. `cardOf` then works out price, cover and
 * region, and the function lays these out under the field names of its own record shape. The world
 * is only read here.
 */
import { fromCents } from '#core/money.ts';
import type { Fields } from '../../replies.ts';
import type { World } from '../../world.ts';
import type { Person } from '../people/people.ts';
import { findRegion } from '../regions.ts';
import { isLicensed } from './checks.ts';
import { type CategoryCode, type Product, type Publication, publications, retailCentsOf } from './products.ts';

/** Published products on a person's page, their own and their neighbours', in the shapes of the older records. */

const around = (world: World, person: Person | undefined, ...categories: CategoryCode[]) =>
  publications(world).filter(
    ({ product, version }) =>
      categories.includes(product.categoryCode) &&
      (!person || product.supplierId === person.id || version.territoryCode === person.profile.territoryCode),
  );

/**
 * Sales state and licence alone decide this; stock and places left do not enter.
 */
const isSelling = (world: World, product: Product) => product.salesState === 'OPEN' && isLicensed(world, product);

/**
 * The price is the lowest retail price among active SKUs: settlement bases of 1000 and 2000 cents
 * retail at 1400 and 2800, so 1400 goes to `fromCents`. The length check is needed because
 * `Math.min()` of nothing is Infinity. A version without a COVER picture shows its first one.
 */
function cardOf({ version }: Publication) {
  const prices = version.skus.filter(({ status }) => status === 'ACTIVE').map(retailCentsOf);
  return {
    price: prices.length > 0 ? fromCents(Math.min(...prices)) : null,
    cover: (version.media.find(({ usageType }) => usageType === 'COVER') ?? version.media[0])?.url,
    region: findRegion(version.territoryCode),
  };
}

/**
 * The single entry in `saleSkus` is put together from the version's title and lowest price; it is
 * not one of the version's own SKUs and has no id to order by.
 */
export const publishedGoodsOf = (world: World, person: Person): Fields[] =>
  around(world, person, 'GOODS_PREPACKAGED_FOOD', 'GOODS_CULTURAL_CREATIVE').map((publication) => {
    const { product, version } = publication;
    const { price, cover, region } = cardOf(publication);
    return {
      id: product.id,
      detailRouteKind: 'PHASE1_CATALOG',
      categoryCode: product.categoryCode,
      title: version.title,
      description: version.subtitle,
      aiPresentation: { listLead: version.subtitle },
      images: [cover],
      seller: { id: product.supplierId },
      intakeTemplate: { displayLocation: region?.shortName, saleSkus: [{ name: version.title, retailPrice: price }] },
    };
  });

/**
 * An empty availability label means that the journey can be booked.
 */
export const publishedJourneysOf = (world: World, person: Person): Fields[] =>
  around(world, person, 'TRAVEL_DOMESTIC').map((publication) => {
    const { product, version } = publication;
    const { price, cover, region } = cardOf(publication);
    return {
      id: product.id,
      publishedProductId: product.id,
      title: version.title,
      intro: version.subtitle,
      coverImage: cover,
      priceValue: price,
      availabilityLabel: isSelling(world, product) ? '' : '暂停预订',
      themeMeta: { provinceName: region?.provinceName, cityName: region?.shortName },
    };
  });

/** Without a person, all of them. */
export const publishedStaysOf = (world: World, person?: Person): Fields[] =>
  around(world, person, 'HABITAT_STAY').map((publication) => {
    const { product, version } = publication;
    const { price, cover, region } = cardOf(publication);
    return {
      id: product.id,
      sourceType: 'HOST_HABITAT',
      detailPath: `/guest/catalog/${product.id}`,
      name: version.title,
      summary: version.subtitle,
      capacityLabel: version.facts.guestCapacity,
      coverImage: cover,
      basePriceValue: price,
      todayStatusLabel: isSelling(world, product) ? '可预订' : '暂停预订',
      village: { location: region?.shortName },
    };
  });
