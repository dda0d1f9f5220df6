/*
 * Turns the host's form into the values a stay keeps, and builds a new stay from them.
 * `readHostFacts` serves both creating and editing: it separates the descriptive facts from
 * status, price and notes, so that callers can treat them differently. A missing name, an unknown
 * status or a price of zero or less throws before anything is returned, so a stay is never half
 * changed by a bad form.
 */
import { randomUUID } from 'node:crypto';
import { amountOf, toCents } from '#core/money.ts';
import { listOf } from '#core/serverValues.ts';
import { maxGuestsOf } from '../../records/stays/capacity.ts';
import type { Stay } from '../../records/stays/stays.ts';
import { type Fields, invalid, isFields, requireText, textOf } from '../../replies.ts';

const STATUSES: Stay['status'][] = ['AVAILABLE', 'UNAVAILABLE', 'MAINTENANCE'];

/**
 * The limit is checked on the converted cents, the number that callers go on to use.
 */
export function requirePriceCents(body: Fields, name: string): number {
  const cents = toCents(amountOf(body[name]));
  if (cents <= 0) throw invalid(name, '价格须大于 0');
  return cents;
}

const textsIn = (fields: Fields) => Object.fromEntries(Object.keys(fields).map((name) => [name, textOf(fields, name)]));

/** The facts of the host's form. What the form doesn't ask for, such as the hours of arrival, stays as it is. */
export function readHostFacts(body: Fields) {
  // A template that isn't an object is read as an empty one, so it causes no error by itself.
  const intake = isFields(body.intakeTemplate) ? body.intakeTemplate : {};
  const text = (name: string) => textOf(intake, name);
  // Entries that aren't strings are dropped silently; the remaining lines keep their order.
  const lines = (name: string) => listOf(intake[name]).filter((line) => typeof line === 'string');
  const status = STATUSES.find((known) => known === body.status);
  if (!status) throw invalid('status', '可订状态不正确');
  return {
    status,
    basePriceCents: requirePriceCents(body, 'basePrice'),
    notes: textOf(body, 'notes'),
    facts: {
      name: requireText(body, 'name', '请填写民宿名称'),
      summary: textOf(body, 'summary'),
      capacityLabel: textOf(body, 'capacityLabel'),
      spaceType: text('spaceType'),
      roomFacts: lines('roomFacts'),
      environmentFacts: lines('environmentFacts'),
      locationLabel: text('locationLabel'),
      villageName: text('villageName'),
      arrivalNote: text('arrivalNote'),
      hostingBoundary: text('hostingBoundary'),
      hostingStyle: text('hostingStyle'),
      guestFit: text('guestFit'),
      bookingNotice: text('bookingNotice'),
      ethnicityLabel: text('ethnicityLabel'),
      folkArtLabel: text('folkArtLabel'),
      folkSongLabel: text('folkSongLabel'),
    },
  };
}

/**
 * A group that isn't an object becomes an empty group, so its name is kept while its content is
 * not.
 */
export const readCopySlots = (groups: Fields): Stay['copySlots'] =>
  Object.fromEntries(Object.entries(groups).map(([name, group]) => [name, isFields(group) ? textsIn(group) : {}]));

/**
 * The stay starts as a draft with one room, which shares the stay's id and has no nights recorded.
 * When `maxGuestsOf` finds no number in the capacity label, 2 guests are assumed. The hours set
 * here outlast later edits, because the form doesn't supply them.
 */
export function newHostStay(hostId: string, { facts, ...terms }: ReturnType<typeof readHostFacts>): Stay {
  const id = `stay-${randomUUID()}`;
  return {
    id,
    sourceType: 'HOST_HABITAT',
    hostId,
    commerceStatus: 'DRAFT',
    ...terms,
    maxGuests: maxGuestsOf(facts.capacityLabel) ?? 2,
    facts: { ...facts, checkInTime: '14:00 以后', checkOutTime: '12:00 以前', cancellationPolicy: '' },
    copySlots: {},
    images: {},
    tags: [],
    rooms: [{ id, nights: {} }],
    updatedAt: new Date().toISOString(),
  };
}
