/*
 * Lets shoppers read what is published and send a question about a product to its supplier. The
 * reads pass on a surface and the visitor's id, since whether orders are taken is decided for that
 * pair. A consultation is first recorded and then passed to the supplier, as a notice or as
 * messages in a thread, depending on whether the asker is signed in.
 */
import { randomUUID } from 'node:crypto';
import type { Context, Hono } from 'hono';
import { postConsultation, postNotice } from '../../records/messages/threads.ts';
import { visitor } from '../../records/people/sessions.ts';
import { consultationsOf } from '../../records/published/consultations.ts';
import { publications, requirePublication } from '../../records/published/products.ts';
import { snapshotView } from '../../records/published/views.ts';
import { requireSurface, takesOrders } from '../../records/trade/admission.ts';
import { readBody, reply, requireText, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';

export function addCatalogRoutes(api: Hono, world: World) {
  // The surface comes from the query unless the caller names one, as the capabilities route does
  // to ask about three surfaces in one request. Either way it goes through requireSurface.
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
    // A missing or empty categoryCode lists everything.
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
    const message = textOf(body, 'message') || `想咨询「${version.title}」，请与我联系。`;
    // What requireText refuses fails here, before the push, so such a request leaves neither a
    // record nor a message behind.
    const contactName = requireText(body, 'contactName', '请填写联系人');
    const contactPhone = requireText(body, 'contactPhone', '请填写联系电话');
    const contact = `联系人：${contactName}，电话：${contactPhone}`;
    consultationsOf(world).push({
      id,
      createdAt: new Date().toISOString(),
      productId: product.id,
      skuId: textOf(body, 'skuId'),
      sessionId: textOf(body, 'sessionId'),
      askerId,
      contactName,
      contactPhone,
      message,
    });
    const { supplierId: sellerId } = product;
    // A signed-in asker gets a thread with the supplier. Suppliers who ask about their own product
    // match neither branch: the consultation is recorded, but nobody is written to.
    if (!askerId) {
      // There is nobody to write to: the supplier can only ring.
      postNotice(world, sellerId, `访客咨询「${version.title}」：${message}\n${contact}`);
    } else if (askerId !== sellerId) {
      const about = { askerId, sellerId, product: { id: product.id, name: version.title } };
      // Two separate messages, with the contact details ahead of the question.
      for (const text of [contact, message]) postConsultation(world, about, text);
    }
    return reply(c, { id }, '咨询已提交，经营主体会尽快与你联系');
  });
}
