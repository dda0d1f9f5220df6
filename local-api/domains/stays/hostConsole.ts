/*
 * Answers a host's requests about their own stay: reading the console, creating the stay, and
 * changing its facts, pictures, nights and listing state. Apart from reading and creating, each
 * route passes through `changing`, which finds the caller's stay, checks one right, runs the
 * route's own step, stamps the time and answers with the fresh view. A step refuses by throwing,
 * and any string it returns becomes the message of the reply. Days, counts and picture slots are
 * checked here before the room and review functions get them.
 */
import type { Context, Hono } from 'hono';
import { type Day, daysFrom, isDay, todayInChina } from '#core/calendarDay.ts';
import { requireRole } from '../../records/people/sessions.ts';
import { maxGuestsOf } from '../../records/stays/capacity.ts';
import { hostConsoleView, hostRightsOf, hostStayView } from '../../records/stays/hostViews.ts';
import { REQUIRED_IMAGES, republishStay, submitStay, unpublishStay } from '../../records/stays/review.ts';
import {
  checkInBooking,
  checkInOwnGuests,
  checkInTravellers,
  checkOut,
  hasOpenNight,
  lockNights,
  openNights,
} from '../../records/stays/roomState.ts';
import { IMAGE_SLOTS, type Stay, stayOfHost, staysOf } from '../../records/stays/stays.ts';
import { keepDataUrl } from '../../records/uploads.ts';
import { type Fields, invalid, isFields, notFound, Refusal, readBody, reply, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';
import { newHostStay, readCopySlots, readHostFacts, requirePriceCents } from './hostFacts.ts';

const MOST_DAYS = 30;

/**
 * Taken from what `hostRightsOf` returns, so a route naming a right that isn't there fails to
 * compile.
 */
type Right = keyof ReturnType<typeof hostRightsOf>;

function requireDay(body: Fields, name: string): Day {
  const day = body[name];
  if (!isDay(day)) throw invalid(name, '请选择日期');
  return day;
}

/**
 * The count goes through `Number`, so "7" counts as 7, while a missing value (NaN), null (0), 2.5
 * and 31 are refused. `countName` is both the field that is read and the one the error points to.
 */
function requireDays(body: Fields, countName: string): Day[] {
  const first = requireDay(body, 'startDate');
  const count = Number(body[countName]);
  if (first < todayInChina()) throw invalid('startDate', '起始日期不能早于今天');
  if (!Number.isInteger(count) || count < 1 || count > MOST_DAYS) {
    throw invalid(countName, `请填写 1 到 ${MOST_DAYS} 之间的${countName === 'nights' ? '夜数' : '天数'}`);
  }
  return daysFrom(first, count);
}

/**
 * Returns the entry found in `IMAGE_SLOTS` rather than the raw parameter, which gives callers the
 * narrow type they need to index `stay.images`.
 */
function requireSlot(c: Context) {
  const slot = IMAGE_SLOTS.find((known) => known === c.req.param('slot'));
  if (!slot) throw notFound('没有这个图片槽位');
  return slot;
}

/** What headquarters approves is what it has read. */
function refuseUnderReview({ commerceStatus }: Stay) {
  if (commerceStatus !== 'HQ_REVIEWING') return;
  throw new Refusal(409, 'UNDER_REVIEW', '民宿正在平台审校，审校结束后才能修改');
}

export function addHostConsoleRoutes(api: Hono, world: World) {
  const requireHost = (c: Context) => requireRole(c, world, 'ARTIST_HOST');

  /** A route that changes the caller's own stay and answers with it. `change` may give the words to answer with. */
  const changing = (right: Right, change: (stay: Stay, body: Fields, c: Context) => unknown) => async (c: Context) => {
    const host = requireHost(c);
    // The DELETE route needs no body, so none is read; its step receives empty fields.
    const body = c.req.method === 'DELETE' ? {} : await readBody(c);
    const stay = stayOfHost(world, host.id);
    // A host without a stay and a host naming some other id get the same 404. The stay is looked
    // up by host, and the id in the path only has to agree with it.
    if (!stay || stay.id !== c.req.param('id')) throw notFound('民宿不存在');
    if (!hostRightsOf(world, host)[right]) throw new Refusal(403, 'FORBIDDEN', '当前账号不能进行这项操作');
    // The step isn't awaited, so it must be synchronous: words from a promise would be lost and
    // the reply would be built too early. When it throws, `updatedAt` stays as it was.
    const words = change(stay, body, c);
    stay.updatedAt = new Date().toISOString();
    // The view is built after the step, so it shows the change. Results that aren't strings, such
    // as the `false` the facts route may return, become an empty message.
    return reply(c, { property: hostStayView(world, stay) }, typeof words === 'string' ? words : '');
  };

  const post = (action: string, ...handling: Parameters<typeof changing>) =>
    api.post(`/host/habitats/:id/${action}`, changing(...handling));

  api.get('/host/habitats', (c) => reply(c, hostConsoleView(world, requireHost(c))));

  api.post('/host/habitats', async (c) => {
    const host = requireHost(c);
    // The form is read before the right to create is checked, so a faulty form is answered with
    // its field error even for a host who may not create. Nothing is stored until both have
    // passed.
    const stay = newHostStay(host.id, readHostFacts(await readBody(c)));
    if (!hostRightsOf(world, host).canCreate)
      throw new Refusal(403, 'FORBIDDEN', '协议生效后，每位Tavrin可创建一处主民宿');
    staysOf(world).set(stay.id, stay);
    return reply(c, { property: hostStayView(world, stay) });
  });

  api.patch(
    '/host/habitats/:id',
    changing('canManageFacts', (stay, body, c) => {
      refuseUnderReview(stay);
      // A body with `copySlots` saves only those: the whole set is replaced, and other fields in
      // the same request are ignored.
      if (isFields(body.copySlots)) {
        stay.copySlots = readCopySlots(body.copySlots);
        return;
      }
      // `terms` holds what is left, the status and the base price. These two need the commerce
      // right, unlike the facts and notes.
      const { facts, notes, ...terms } = readHostFacts(body);
      // Merged rather than replaced, because the form carries no arrival hours or cancellation
      // policy and those must survive.
      Object.assign(stay.facts, facts);
      stay.maxGuests = maxGuestsOf(facts.capacityLabel) ?? stay.maxGuests;
      const { canManageCommerce } = hostRightsOf(world, requireHost(c));
      // Compared before the assignment below; afterwards the two prices would be equal and the
      // host would never be warned about nights already open.
      const isRepriced = canManageCommerce && terms.basePriceCents !== stay.basePriceCents;
      // Without the commerce right the last argument is `false`, which `Object.assign` ignores, so
      // status and price keep their values.
      Object.assign(stay, { notes }, canManageCommerce && terms);
      return isRepriced && hasOpenNight(stay) && '民宿事实已保存。已开放的夜晚仍按原价出售，重新开放后才按新价';
    }),
  );

  post('image-slots/:slot/upload', 'canManageImages', (stay, body, c) => {
    // Comes before `keepDataUrl`, so a refused upload leaves no picture behind.
    refuseUnderReview(stay);
    const slot = requireSlot(c);
    const picture = textOf(body, 'sourceUrl');
    if (!picture.startsWith('data:image/')) throw invalid('sourceUrl', '请上传图片文件');
    stay.images[slot] = keepDataUrl(world, picture, 'sourceUrl');
  });

  api.delete(
    '/host/habitats/:id/image-slots/:slot',
    changing('canManageImages', (stay, _, c) => {
      refuseUnderReview(stay);
      const slot = requireSlot(c);
      // A published stay must keep its required pictures. Uploading to the same slot still works,
      // since that overwrites the picture without leaving a gap.
      if (REQUIRED_IMAGES.includes(slot) && stay.commerceStatus === 'PUBLISHED') {
        throw new Refusal(409, 'IMAGE_REQUIRED', '已上架的民宿不能清空必需图，请直接上传新图替换');
      }
      delete stay.images[slot];
    }),
  );

  post('open-window', 'canManageRoomState', (stay, body, c) => {
    const { canManageCommerce } = hostRightsOf(world, requireHost(c));
    // A host without the commerce right has the price ignored, not refused: `openNights` then gets
    // undefined.
    const priceCents = canManageCommerce ? requirePriceCents(body, 'price') : undefined;
    const { opened, unlocked, ownPriced, repriced } = openNights(world, stay, requireDays(body, 'days'), priceCents);
    // An empty list adds nothing to the sentence. Three nights opened, of which A and B were
    // locked, read 已开放 3 夜，包括原先锁房的 A、B.
    const named = (days: string[], what: string, now = '') => (days.length ? `，${what}${days.join('、')}${now}` : '');
    const prices = named(ownPriced, '单独定价的 ', ' 价格不变') + named(repriced, '', ' 不再单独定价');
    return `已开放 ${opened.length} 夜${named(unlocked, '包括原先锁房的 ')}${prices}`;
  });
  post('lock-window', 'canManageRoomState', (stay, body) => lockNights(world, stay, requireDays(body, 'days')));
  // Tries a booking first, then travellers, and falls back to the host's own guests only when
  // neither is found. A day ahead goes straight to the last.
  post('check-in', 'canManageRoomState', (stay, body) => {
    const day = requireDay(body, 'startDate');
    const isAhead = day > todayInChina();
    // Who has paid is received on the day; until then a room can only be kept for the host's own guests.
    const expected = isAhead
      ? undefined
      : (checkInBooking(world, stay, day, Number(body.nights)) ?? checkInTravellers(world, stay, day));
    if (expected) return `已为${expected.recipient?.name}办理入住`;
    // Only here must the start be today or later and the nights lie between 1 and 30; the two
    // lookups above get the day and count without those limits.
    checkInOwnGuests(world, stay, requireDays(body, 'nights'));
    return isAhead ? `已为自己的客人留房，${day} 到店时无需再办理` : '已办理入住';
  });
  post('check-out', 'canManageRoomState', (stay, body) => {
    return `已为${checkOut(world, stay, requireDay(body, 'checkoutDate'))}办理退房`;
  });

  post('submit-review', 'canManageCommerce', (stay) => submitStay(world, stay));
  post('unpublish', 'canManageCommerce', unpublishStay);
  post('republish', 'canManageCommerce', (stay) => republishStay(world, stay));
}
