/*
 * Builds goods, a stay and a route that are not on sale by sending seed data through the same form
 * reading and conversion as supplier input. Each builder fills in form fields, formOf adds the
 * Dali origin and calls readListingForm, and goodsOf, stayOf or routeOf makes the record. Status
 * and review details are laid over the result afterwards, because they are not part of the form.
 * The submitted helper is shared with the other listing seeds. Dates inside GOODS are fixed when
 * the module loads, while those set in the builders are worked out at each call.
 */
import { createHabitatTemplate, projectHabitatTemplate } from '#supplier/listings/habitat/habitatTemplate.ts';
import { normalizeTravelDayPlan } from '#supplier/listings/route/dayPlans.ts';
import { createTravelRouteTemplate, projectTravelTemplate } from '#supplier/listings/route/travelTemplate.ts';
import { paperOf, pictureOf } from '../../pictures/addresses.ts';
import { goodsOf, stayOf } from '../../records/listings/fromForm.ts';
import { readListingForm, type Supplied } from '../../records/listings/intake.ts';
import type { GoodsListing, ListingStatus } from '../../records/listings/listings.ts';
import { routeOf } from '../../records/listings/routeFromForm.ts';
import type { Stay } from '../../records/stays/stays.ts';
import type { TravelRoute } from '../../records/travel/routes.ts';
import type { Fields } from '../../replies.ts';
import { daysAgo } from '../daysAgo.ts';
import type { Picture } from './entries.ts';

/** What suppliers have in their pools beside what is on sale; the demo supplier has something in every state. */

const supplierId = 'user-supplier';

/**
 * Keyed as the habitat template wants it; formOf maps the same values to the origin fields of the
 * listing form.
 */
const DALI = { provinceName: '云南', cityName: '大理白族自治州', territoryCode: '532900' };

/**
 * The given fields come last, so an entry can replace the Dali origin. The tea from Jingning does
 * so with its own province, city and territory code, and has to give all three, since each is
 * replaced by itself.
 */
const formOf = (fields: Fields) =>
  readListingForm({
    originProvinceName: DALI.provinceName,
    originCityName: DALI.cityName,
    originTerritoryCode: DALI.territoryCode,
    ...fields,
  });

/**
 * Gives the time and the note of a first submission but no status: the caller sets PENDING_REVIEW
 * or HQ_REVIEWING beside it.
 */
export const submitted = (days: number, note: string): Supplied => ({
  submittedAt: daysAgo(days),
  supplierSubmission: { mode: 'CREATE', sourceProductName: '', changedFields: [], note },
});

/**
 * What differs between the goods; unlistedGoods supplies the rest.
 */
interface PoolGoods {
  id: string;
  /**
   * Left out for the demo supplier's own goods. The key has to be absent and not undefined,
   * because it is spread over the default.
   */
  supplierId?: string;
  status: ListingStatus;
  name: string;
  place: string;
  description: string;
  /**
   * Price in yuan; the supply price is derived from it.
   */
  sku: [name: string, price: number, stock: number];
  pictures: Picture[];
  /**
   * Extra form fields, which win over the defaults in unlistedGoods.
   */
  form?: Fields;
  /**
   * Laid over the finished listing, past the form: submission, review note or archive request.
   */
  standing?: Supplied;
}

/**
 * The two INACTIVE entries differ in their standing: one is merely out of season, the other waits
 * for an answer to its archive request. The ARCHIVED one carries an approved request. An entry
 * with stock 0 still has its SKU.
 */
const GOODS: PoolGoods[] = [
  {
    id: 'goods-gantong-cha',
    status: 'PENDING_REVIEW',
    name: '感通寺晒青茶饼',
    place: '大理 · 感通',
    description: '寺后坡地的老茶树，清明后采一芽二叶，日光晒干，石磨压饼。',
    sku: ['茶饼 200g', 168, 60],
    pictures: [
      ['teaCake', 'celadon'],
      ['teaSet', 'dawn'],
      ['teaHills', 'dawn', 2],
    ],
    form: {
      coreSpec: '大叶种晒青毛茶 / 200g 饼',
      originCraftSummary: '铁锅杀青，手工揉捻，晒足两天再压饼。',
      rawMediaNote: '今年四月在茶坊实拍。',
      brandOriginFacts: { publicNotes: '三户茶农合用一间茶坊。', privateNotes: '毛茶由感通村杨家供货，暂不公开。' },
    },
    standing: submitted(1, '今年的头一批，请重点核对生产日期。'),
  },
  {
    id: 'goods-huiming-cha',
    supplierId: 'lan-caiyue',
    status: 'PENDING_REVIEW',
    name: '景宁惠明茶',
    place: '丽水 · 景宁',
    description: '敕木山半腰的群体种老茶园，谷雨前手采，柴火锅里炒成卷曲的一芽一叶。',
    sku: ['纸罐 100g', 128, 80],
    pictures: [
      ['teaHills', 'celadon', 7],
      ['teaSet', 'autumn', 7],
      ['jars', 'dawn', 7],
    ],
    form: {
      ...{ originProvinceName: '浙江', originCityName: '丽水市', originTerritoryCode: '331100' },
      shippingOrigin: '景宁鹤溪',
      productCategory: 'DRINK',
      proofMediaUrls: [paperOf('FOOD_PRODUCTION_LICENSE')],
      proofMediaNote: '代加工茶厂的食品生产许可证。',
      brandMediaUrls: [pictureOf('terraces', 'dawn', 7), pictureOf('coveredBridge', 'celadon', 7)],
      brandOriginFacts: {
        location: '景宁鹤溪街道惠明寺村，海拔约 630 米',
        scale: '茶园 18 亩，每年春茶约 200 斤',
        process: '摊青、杀青、揉捻、理条，再用炭火焙干',
        publicNotes: '村里的畲族人家各管一片茶园，采下来合在一处炒。',
      },
    },
    standing: {
      submittedAt: daysAgo(3),
      supplierSubmission: {
        mode: 'EDIT',
        sourceProductName: '景宁惠明茶',
        changedFields: ['规格', '证明素材'],
        note: '按上次的意见补了生产许可证，包装由 250g 改为 100g。',
      },
    },
  },
  {
    id: 'goods-yangbi-hetao',
    status: 'REJECTED',
    name: '漾濞泡核桃',
    place: '大理 · 漾濞',
    description: '白露后打下的薄壳核桃，不漂不洗，手一捏就开。',
    sku: ['2.5kg 布袋装', 88, 120],
    pictures: [['riceSack', 'autumn', 4]],
    standing: { ...submitted(6, ''), reviewNote: '缺少规格标签和产地证明，请补齐证明素材后重新提交。' },
  },
  {
    id: 'goods-diaomei',
    status: 'DRAFT',
    name: '洱源雕梅',
    place: '大理 · 洱源',
    description: '青梅用小刀雕成菊花样，压扁，在红糖和蜂蜜里渍三个月。',
    sku: ['陶罐 400g', 46, 90],
    pictures: [],
  },
  {
    id: 'goods-binchuan-ganju',
    status: 'INACTIVE',
    name: '宾川沃柑',
    place: '大理 · 宾川',
    description: '干热河谷里挂到三月才摘。今年的已经卖完，来年开春再上。',
    sku: ['5斤装', 49, 0],
    pictures: [['fruit', 'dawn', 5]],
    standing: { supplierNote: '当季结束。' },
  },
  {
    id: 'goods-zhongqiu-lihe',
    status: 'INACTIVE',
    name: '中秋火腿月饼礼盒',
    place: '大理 · 云龙',
    description: '诺邓火腿丁拌蜂蜜做馅，一盒八枚。',
    sku: ['8枚装', 128, 0],
    pictures: [['driedMeat', 'dusk', 6]],
    form: { productCategory: 'GIFT' },
    standing: { supplierArchiveRequest: { status: 'PENDING', note: '节令已过，不再制作。', requestedAt: daysAgo(2) } },
  },
  {
    id: 'goods-xueshui',
    status: 'ARCHIVED',
    name: '苍山雪水 330ml',
    place: '大理 · 银桥',
    description: '旧版小瓶装，已由 550ml 取代。',
    sku: ['330ml*24瓶', 39, 0],
    pictures: [['jars', 'snow']],
    form: { productCategory: 'DRINK', sourceMode: 'STANDARD_CODED', commodityCode: '6901234567885' },
    standing: { supplierArchiveRequest: { status: 'APPROVED', note: '旧包装停产。', requestedAt: daysAgo(40) } },
  },
];

/**
 * The rest pattern leaves at most supplierId in `owner`, so the demo supplier applies unless an
 * entry names another.
 */
export const unlistedGoods = (): GoodsListing[] =>
  GOODS.map(
    ({ id, status, name, place, description, sku: [skuName, price, stock], pictures, form, standing, ...owner }) => {
      // The supply price is rounded to whole yuan: 168 × 0.7 = 117.6 becomes 118. `form` comes
      // last and replaces whole fields, as when the bottled water turns sourceMode into
      // STANDARD_CODED.
      const entered = formOf({
        name,
        description,
        sourceMode: 'NONSTANDARD_MANUAL',
        displayLocation: place,
        shippingOrigin: '大理下关仓',
        rawMediaUrls: pictures.map((picture) => pictureOf(...picture)),
        saleSkus: [{ name: skuName, retailPrice: price, supplyPrice: Math.round(price * 0.7), stockQuantity: stock }],
        ...form,
      });
      // The order matters: the entry's status overrides what goodsOf may have set, and `standing`
      // has the last word, even over updatedAt.
      return { ...goodsOf(entered, { id, supplierId, ...owner }), status, updatedAt: daysAgo(2), ...standing };
    },
  );

/**
 * Starts from a blank habitat template, so whatever is not named here keeps the template's value.
 * The base price is a string, as in a form field.
 */
export function suppliersStay(): Stay {
  const entered = projectHabitatTemplate({
    ...createHabitatTemplate(),
    ...DALI,
    name: '西坡收菌人的院子',
    summary: '收菌季我们自己住的白族老院，空出东厢两间。清早可以跟车进山，晚上在火塘边分拣。',
    provinceCode: '530000',
    locationLabel: '大理 · 漾濞',
    spaceType: '东厢整层',
    capacityLabel: '2 间房，最多 4 位成人',
    basePrice: '420',
    roomFacts: ['2 间 1.8m 大床房', '独立卫浴，24 小时热水'],
    environmentFacts: ['院后就是核桃林', '可停两辆车'],
    checkInTime: '14:00',
    checkOutTime: '12:00',
    bookingNotice: '入住前 3 天可免费取消。',
    coverImage: pictureOf('courtyard', 'dusk', supplierId),
  });
  // The projected template goes through formOf like the goods do. commerceStatus is added after
  // the conversion and overrides what stayOf may have set.
  const stay = stayOf(formOf(entered), { id: 'stay-xipo-yuanzi', supplierId });
  return { ...stay, commerceStatus: 'HQ_REVIEWING', ...submitted(2, '') };
}

/** Its supplier may not list journeys at present, so it can be opened but not saved. */
export function unlistedRoute(): TravelRoute {
  // Kept in a variable because theme, pictures and packages below are changed copies of the
  // template's own. `with` replaces only the first picture and throws a RangeError if the template
  // has none. The first package costs 980 and each further one 620.
  const blank = createTravelRouteTemplate();
  const entered = projectTravelTemplate({
    ...blank,
    name: '跟着收菌车绕苍山 2 天 1 晚',
    description: '天不亮出发，沿西坡的村子一路收菌，住一晚老院，第二天从花甸坝翻回洱海边。',
    themeMeta: { ...blank.themeMeta, regionLabel: '云南 大理' },
    departureWindow: '7-9月开放',
    mediaUrls: blank.mediaUrls.with(0, pictureOf('teaHills', 'dawn', supplierId)),
    packages: blank.packages.map((offer, index) => ({ ...offer, retailPrice: index === 0 ? '980' : '620' })),
    dayPlans: [
      normalizeTravelDayPlan(0, { title: '西坡收菌', routeLabel: '下关 - 漾濞' }),
      normalizeTravelDayPlan(1, { title: '翻过花甸坝', routeLabel: '漾濞 - 喜洲' }),
    ],
  });
  // No status is laid over this one, so it keeps whatever routeOf gives it.
  return routeOf(formOf(entered), { id: 'route-cangshan-shoujun', supplierId });
}
