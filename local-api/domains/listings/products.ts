/*
 * Lists goods, shows a single listing, and lets signed-in users reserve a batch or collect a
 * product. Reading works with a visitor, while the two changing routes call requireUser first.
 * Search, category counts and totals all derive from the same publicListings result.
 */
import type { Hono } from 'hono';
import { isGoods, publicListings, requirePublicGoods, requirePublicListing } from '../../records/listings/listings.ts';
import { reserveNextBatch } from '../../records/listings/stock.ts';
import { goodsView, listingView } from '../../records/listings/views.ts';
import { requireUser, visitor } from '../../records/people/sessions.ts';
import { favoriteState, toggleFavorite } from '../../records/social/favorites.ts';
import { readBody, reply, requireText, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';

export function addProductRoutes(api: Hono, world: World) {
  api.get('/products', (c) => {
    const viewer = visitor(c, world);
    const { category, q = '', limit } = c.req.query();
    const found = publicListings(world)
      .filter(isGoods)
      .filter(({ name, description, displayLocation }) =>
        `${name} ${description} ${displayLocation}`.includes(q.trim()),
      );
    const chosen = found.filter(({ productCategory }) => !category || productCategory === category);
    // Counted before the category filter, so the other categories stay visible once one is chosen.
    // If the search finds two teas and one rice, choosing tea gives a total of 2 but still lists
    // both categories.
    const categories = found.map(({ productCategory }) => productCategory);
    return reply(c, {
      items: chosen.slice(0, Number(limit) || 24).map((listing) => goodsView(world, listing, viewer)),
      total: chosen.length,
      categories: [...new Set(categories)].map((value) => ({
        value,
        count: categories.filter((other) => other === value).length,
      })),
    });
  });

  api.get('/products/:id', (c) =>
    reply(c, { product: listingView(world, requirePublicListing(world, c.req.param('id')), visitor(c, world)) }),
  );

  api.post('/products/:id/fresh-reservations', async (c) => {
    const person = requireUser(c, world);
    reserveNextBatch(world, person.id, c.req.param('id'), textOf(await readBody(c), 'skuId'));
    return reply(c, null, '预约成功');
  });

  api.post('/social/product-collections/toggle', async (c) => {
    const person = requireUser(c, world);
    // The body's id is resolved to public goods first, so nothing else can be stored as a PRODUCT
    // favourite here.
    const { id } = requirePublicGoods(world, requireText(await readBody(c), 'productId', '缺少收藏对象'));
    toggleFavorite(world, person, { targetType: 'PRODUCT', targetId: id });
    return reply(c, favoriteState(world, person, 'PRODUCT', id));
  });
}
