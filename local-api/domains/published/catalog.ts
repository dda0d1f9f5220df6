import { randomUUID } from 'node:crypto';
import type { Context, Hono } from 'hono';
import { postConsultation } from '../../records/messages/threads.ts';
import { visitor } from '../../records/people/sessions.ts';
import { consultationsOf } from '../../records/published/consultations.ts';
import { publications, requirePublication } from '../../records/published/products.ts';
import { snapshotView } from '../../records/published/views.ts';
import { requireSurface, takesOrders } from '../../records/trade/admission.ts';
import { readBody, reply, requireText, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';

export function addCatalogRoutes(api: Hono, world: World) {
  const shopperOf = (c: Context, surface = c.req.query('surface')) => ({
    surface: requireSurface(surface),
    buyerId: visitor(c, world)?.id,
  });

  api.get('/v2/platform-commerce-capabilities', (c) => {
    const modeOn = (surface: string) => (takesOrders(world, shopperOf(c, surface)) ? 'TRANSACTION' : 'CONSULTATION');
    return reply(c, { webMode: modeOn('WEB'), iosMode: modeOn('IOS'), androidMode: modeOn('ANDROID') });
  });

  api.get('/v2/catalog/products', (c) => {
    const shopper = shopperOf(c);
    const categoryCode = c.req.query('categoryCode');
    const listed = publications(world).filter(({ product }) => !categoryCode || product.categoryCode === categoryCode);
    return reply(
      c,
      listed.map((publication) => snapshotView(world, publication, shopper)),
    );
  });

  api.get('/v2/catalog/products/:id', (c) => {
    const publication = requirePublication(world, c.req.param('id'));
    return reply(c, snapshotView(world, publication, shopperOf(c)));
  });

  api.post('/v2/consultations', async (c) => {
    const body = await readBody(c);
    const { product, version } = requirePublication(world, textOf(body, 'productId'));
    const id = `consultation-${randomUUID()}`;
    const askerId = visitor(c, world)?.id;
    const message = textOf(body, 'message');
    consultationsOf(world).push({
      id,
      createdAt: new Date().toISOString(),
      productId: product.id,
      skuId: textOf(body, 'skuId'),
      sessionId: textOf(body, 'sessionId'),
      askerId,
      contactName: requireText(body, 'contactName', '请填写联系人'),
      contactPhone: requireText(body, 'contactPhone', '请填写联系电话'),
      message,
    });
    if (askerId && askerId !== product.supplierId) {
      const about = { askerId, sellerId: product.supplierId, product: { id: product.id, name: version.title } };
      postConsultation(world, about, message || `想咨询「${version.title}」，请与我联系。`);
    }
    return reply(c, { id }, '咨询已提交，经营主体会尽快与你联系');
  });
}
