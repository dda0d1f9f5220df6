/*
 * Expands a short sketch into a full product with a single published version, and supplies the
 * date helpers that sketches use. Sessions are numbered first, because every SKU of a product with
 * sessions refers to one by id. Ids come from the sketch's id and the position in its lists, so
 * reordering pictures, sessions or offers moves ids to other entries.
 */
import { createHash } from 'node:crypto';
import { addDays, type Day, todayInChina, weekdayOf } from '#core/calendarDay.ts';
import { toCents } from '#core/money.ts';
import { pictureOf } from '../../pictures/addresses.ts';
import type { Hour } from '../../pictures/hours.ts';
import type { Scene } from '../../pictures/scenes.ts';
import type { Product, Session, Sku, Version } from '../../records/published/products.ts';

/** A published product in few words. */
export interface Sketch
  extends Pick<Product, 'id' | 'categoryCode'>,
    Partial<Pick<Product, 'supplierId' | 'salesState'>>,
    Pick<Version, 'title' | 'subtitle' | 'territoryCode' | 'facts' | 'policies'> {
  /**
   * Becomes the body of the version's only narrative entry.
   */
  story: string;
  /**
   * The order sets the picture ids, and the usage type is also kept as the section key.
   */
  pictures: [usageType: string, scene: Scene, hour: Hour, caption?: string, dayNumber?: number][];
  sessions?: Omit<Session, 'id' | 'status'>[];
  /** Each is offered in every session. */
  offers: [name: string, settlementBaseYuan: number, inventory: number][];
}

/**
 * China keeps +08:00 all year, so '19:30' is 11:30 UTC on the same day. The clock needs two-digit
 * hours to make a valid ISO time.
 */
export const timeInChina = (day: Day, clock: string) => new Date(`${day}T${clock}+08:00`).toISOString();

export const SATURDAY = 6;

/** The first such weekday (Sunday is 0) that is at least `days` ahead. */
export function weekdayAfter(days: number, weekday: number): Day {
  const earliest = addDays(todayInChina(), days);
  // Adding 7 keeps the remainder from going negative: from a Sunday to Saturday is (6 + 7 - 0) % 7
  // = 6 days, and from a Saturday 13 - 6 = 7 gives 0, the day itself.
  return addDays(earliest, (weekday + 7 - weekdayOf(earliest)) % 7);
}

export function publishedFrom(sketch: Sketch): Product {
  const {
    id,
    categoryCode,
    supplierId = 'user-supplier',
    salesState = 'OPEN',
    story,
    pictures,
    offers,
    ...words
  } = sketch;
  const sessions = (sketch.sessions ?? []).map(
    (session, index): Session => ({ ...session, id: `${id}-session-${index + 1}`, status: 'ACTIVE' }),
  );
  // Without sessions the single `undefined` still gives one round of offers, whose SKUs have no
  // session. Three sessions with two offers give six SKUs, and number 3 is the first offer of the
  // second session.
  const skus = (sessions.length > 0 ? sessions : [undefined])
    .flatMap((session) => offers.map((offer) => ({ sessionId: session?.id, offer })))
    .map(
      ({ sessionId, offer: [name, baseYuan, inventory] }, index): Sku => ({
        id: `${id}-sku-${index + 1}`,
        skuCode: `SKU-${index + 1}`,
        stockId: `SKU-${index + 1}`,
        sessionId,
        name,
        status: 'ACTIVE',
        settlementBaseCents: toCents(baseYuan),
        inventory,
      }),
    );
  // The sketch's own words go in first, so the numbered sessions replace the bare ones that came
  // with them. The hash depends on the id alone and stays the same when the text is edited.
  const version: Version = {
    ...words,
    id: `${id}-v1`,
    versionNumber: 1,
    status: 'PUBLISHED',
    contentHash: createHash('sha256').update(id).digest('hex'),
    narrative: [{ type: 'ORIGIN', title: '', body: story }],
    media: pictures.map(([usageType, scene, hour, caption = '', dayNumber = null], index) => ({
      id: `${id}-picture-${index + 1}`,
      // A stay's pictures are all of its gallery, each in a section.
      usageType: usageType.startsWith('HABITAT_') ? 'GALLERY' : usageType,
      url: pictureOf(scene, hour, `${id}-${index + 1}`),
      altText: caption || sketch.title,
      metadata: { sectionKey: usageType, caption, dayNumber },
    })),
    sessions,
    skus,
  };
  return { id, supplierId, categoryCode, status: 'ACTIVE', salesState, versions: [version] };
}
