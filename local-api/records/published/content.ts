/*
 * Reads what the supplier's editor sends into the content of a version. contentOf converts the
 * sessions first, because skusOf needs their final ids to tie each offer to its date. With an own
 * version given, sessions and stock are matched against that version and the published one, so
 * that ids which orders may rest on carry over. Malformed counts and times are refused, while
 * missing texts and lists are let through for a draft.
 */
import { randomUUID } from 'node:crypto';
import { toCents } from '#core/money.ts';
import { offerBefore } from '#supplier/workspace/draft/offerBefore.ts';
import { type Fields, invalid, isFields, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';
import { heldCount } from '../orders/orders.ts';
import { keepDataUrl } from '../uploads.ts';
import { type Publication, publishedVersionOf, type Session, type Sku, skuKey, type Version } from './products.ts';

/** What a supplier's editor sends, as the content of a version. A draft may lack anything. */

export type Content = Pick<
  Version,
  'title' | 'subtitle' | 'territoryCode' | 'facts' | 'narrative' | 'media' | 'sessions' | 'skus' | 'policies'
>;

export const recordsIn = (list: unknown) => (Array.isArray(list) ? list.filter(isFields) : []);

const fieldsOf = (value: unknown) => (isFields(value) ? value : {});

/**
 * Takes numbers only: a text such as '5' is refused, and so is a count that is missing.
 */
export function requireCount(fields: Fields, name: string): number {
  const count = fields[name];
  if (typeof count !== 'number' || !Number.isSafeInteger(count) || count < 0) {
    throw invalid(name, '名额和库存必须是非负整数');
  }
  return count;
}

export function timeOf(fields: Fields, name: string): string | undefined {
  const text = textOf(fields, name);
  // Has to come before the conversion, since toISOString throws a RangeError of its own on an
  // invalid date. Times are kept in UTC, whatever offset was sent.
  if (text && Number.isNaN(Date.parse(text))) throw invalid(name, '时间格式不正确');
  return text ? new Date(text).toISOString() : undefined;
}

function sessionOf(world: World, sent: Fields, before: readonly Session[]): Session {
  // The editor sends back a session's id as its clientKey. A match keeps id and status, and a key
  // that isn't known yet gets a new session. The own version is searched before the published one,
  // so its status wins if both have the session.
  const known = before.find(({ id }) => id === sent.clientKey);
  const papers = Array.isArray(sent.approvalDocumentUrls) ? sent.approvalDocumentUrls : [];
  return {
    id: known?.id ?? `session-${randomUUID()}`,
    status: known?.status ?? 'ACTIVE',
    name: textOf(sent, 'name'),
    startsAt: timeOf(sent, 'startsAt') ?? '',
    endsAt: timeOf(sent, 'endsAt'),
    bookingDeadlineAt: timeOf(sent, 'bookingDeadlineAt'),
    capacity: requireCount(sent, 'capacity'),
    venueName: textOf(sent, 'venueName'),
    venueAddress: textOf(sent, 'venueAddress'),
    territoryCode: textOf(sent, 'territoryCode'),
    approval: {
      approvalReference: textOf(sent, 'approvalReference'),
      approvalDocumentUrls: papers.map((paper) => keepDataUrl(world, String(paper), 'approvalDocumentUrls')),
    },
  };
}

function skusOf(world: World, body: Fields, sessionIdOf: (key: unknown) => string | undefined, own?: Publication) {
  const sentOffers = recordsIn(body.offers).map((sent) => ({
    sent,
    skuCode: textOf(sent, 'skuCode'),
    name: textOf(sent, 'name'),
    sessionKey: sessionIdOf(sent.sessionKey),
  }));
  const before = own ? versionsBefore(own).flatMap(({ skus }) => skus) : [];
  // Renamed to sessionKey so that earlier offers have the same shape as the sent ones when
  // offerBefore compares them.
  const offersBefore = before.map(({ sessionId, ...sku }) => ({ ...sku, sessionKey: sessionId }));
  return sentOffers.map((offer): Sku => {
    const { sent, sessionKey: sessionId, skuCode, name } = offer;
    const settlementBaseCents = toCents(sent.settlementBasePrice);
    if (settlementBaseCents < 0) throw invalid('settlementBasePrice', '结算底价不能小于 0');
    const stockId = offerBefore(offer, sentOffers, offersBefore)?.stockId ?? `stock-${randomUUID()}`;
    // The typed number is what is left to sell, so the held units are added back: 5 typed with 2
    // held is stored as an inventory of 7. A stock with a new id starts its own count.
    const held = own ? heldCount(world, skuKey(own.product, { stockId })) : 0;
    return {
      id: `sku-${randomUUID()}`,
      skuCode,
      stockId,
      sessionId,
      name,
      status: 'ACTIVE',
      settlementBaseCents,
      inventory: requireCount(sent, 'inventory') + held,
      maxPerOrder: typeof sent.maxPerOrder === 'number' ? sent.maxPerOrder : undefined,
    };
  });
}

/** What is on sale counts, too: a date that was removed from the draft may come back from another window. */
const versionsBefore = ({ product, version }: Publication) => [version, publishedVersionOf(product) ?? []].flat();

/**
 * Typed over its `own` version, if there is one yet. A session that is named by its id stays that session, and of an
 * offer the stock that is typed is what is left to sell.
 */
export function contentOf(world: World, body: Fields, own?: Publication): Content {
  const sentSessions = recordsIn(body.sessions);
  const sessionsBefore = own ? versionsBefore(own).flatMap(({ sessions }) => sessions) : [];
  const sessions = sentSessions.map((sent) => sessionOf(world, sent, sessionsBefore));
  // Relies on sessions having the same order as sentSessions, so nothing may be filtered or sorted
  // between the two. A key that no session was sent with gives index -1 and thus undefined, which
  // leaves the offer without a date.
  const sessionIdOf = (key: unknown) => sessions[sentSessions.findIndex(({ clientKey }) => clientKey === key)]?.id;
  // The region is kept once, and joins the facts when the supplier reads them.
  const { territoryCode, territoryProvinceName, territoryCityName, ...facts } = fieldsOf(body.facts);
  return {
    title: textOf(body, 'title'),
    subtitle: textOf(body, 'subtitle'),
    territoryCode: textOf(fieldsOf(body.territory), 'territoryCode'),
    facts,
    narrative: recordsIn(body.narrative).map((sent) => ({
      type: textOf(sent, 'type'),
      title: textOf(sent, 'title'),
      body: textOf(sent, 'body'),
    })),
    media: recordsIn(body.media).map((sent) => ({
      id: `picture-${randomUUID()}`,
      usageType: textOf(sent, 'usageType'),
      url: keepDataUrl(world, textOf(sent, 'url'), 'media'),
      altText: textOf(sent, 'altText'),
      metadata: fieldsOf(sent.metadata),
    })),
    sessions,
    skus: skusOf(world, body, sessionIdOf, own),
    policies: fieldsOf(body.policies),
  };
}
