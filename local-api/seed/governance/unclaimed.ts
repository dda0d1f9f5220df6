/*
 * Builds one goods listing, one stay and one travel route that have no supplier of their own, and
 * lists a travel product whose route is gone. Each builder makes form fields, passes them through
 * formOf and then through the converter for its kind, the path a listing form takes. The
 * custodian's id and the off-sale status are put on around that. Calling a builder again makes a
 * new record with the same id.
 */
import { createHabitatTemplate, projectHabitatTemplate } from '#supplier/listings/habitat/habitatTemplate.ts';
import { normalizeTravelDayPlan } from '#supplier/listings/route/dayPlans.ts';
import { createTravelRouteTemplate, projectTravelTemplate } from '#supplier/listings/route/travelTemplate.ts';
import { pictureOf } from '../../pictures/addresses.ts';
import { goodsOf, stayOf } from '../../records/listings/fromForm.ts';
import { readListingForm } from '../../records/listings/intake.ts';
import type { GoodsListing } from '../../records/listings/listings.ts';
import { routeOf } from '../../records/listings/routeFromForm.ts';
import type { Stay } from '../../records/stays/stays.ts';
import type { TravelRoute } from '../../records/travel/routes.ts';
import type { Fields } from '../../replies.ts';

/** What was sold before there were suppliers. It stays off sale, in this account's keeping, until one takes it over. */
export const CUSTODIAN_ID = 'user-headquarters';

/**
 * Spread as it stands into the stay's template; formOf renames the same values to the origin
 * fields.
 */
const LISHUI = { provinceName: '浙江', cityName: '丽水市', territoryCode: '331100' };

/**
 * The caller's fields come last, so they can override the Lishui origin.
 */
const formOf = (fields: Fields) =>
  readListingForm({
    originProvinceName: LISHUI.provinceName,
    originCityName: LISHUI.cityName,
    originTerritoryCode: LISHUI.territoryCode,
    ...fields,
  });

/**
 * The id and owner handed to each converter, which keeps all three listings with the custodian.
 */
const kept = (id: string) => ({ id, supplierId: CUSTODIAN_ID });

export function unclaimedGoods(): GoodsListing {
  const entered = formOf({
    name: '松阳端午茶',
    description: '上山采回的十几味草叶，晒干切段，松阳人一年四季拿它待客。',
    sourceMode: 'NONSTANDARD_MANUAL',
    displayLocation: '丽水 · 松阳',
    shippingOrigin: '松阳老街',
    rawMediaUrls: [pictureOf('teaSet', 'autumn', 'duanwu-cha')],
    saleSkus: [{ name: '纸包 250g', retailPrice: 42, supplyPrice: 30, stockQuantity: 0 }],
  });
  const formerKeepers = { principalId: 'shen-zhiyuan' };
  // The status is set after the converter's result is spread, so the listing is off sale whatever
  // goodsOf chose.
  return { ...goodsOf(entered, kept('goods-duanwu-cha')), status: 'INACTIVE', formerKeepers };
}

export function unclaimedStay(): Stay {
  // Starting from the blank template fills the fields not named here; the projection then turns
  // the template into form fields.
  const entered = projectHabitatTemplate({
    ...createHabitatTemplate(),
    ...LISHUI,
    name: '廊桥边的老油坊',
    summary: '榨油的木槽还留在堂屋里，楼上三间房，推窗就是廊桥。',
    provinceCode: '330000',
    locationLabel: '丽水 · 庆元',
    spaceType: '老屋二层',
    capacityLabel: '3 间房，最多 6 位成人',
    basePrice: '360',
    coverImage: pictureOf('coveredBridge', 'dawn', 'lao-youfang'),
  });
  const formerKeepers = { principalId: 'shen-zhiyuan', managerUserId: 'lan-caiyue' };
  // A stay goes off sale through commerceStatus and OFFLINE, where goods and routes use status and
  // INACTIVE.
  return { ...stayOf(formOf(entered), kept('stay-lao-youfang')), commerceStatus: 'OFFLINE', formerKeepers };
}

export function unclaimedRoute(): TravelRoute {
  const blank = createTravelRouteTemplate();
  // The blank route keeps its own number of packages and pictures: the first package costs 860 and
  // any later one 540, and with(0, ...) copies the picture list with only its first place changed.
  // That call throws a RangeError if the list is empty.
  const entered = projectTravelTemplate({
    ...blank,
    name: '跟着香菇客走古道 2 天 1 晚',
    description: '从庆元的菇寮走到龙泉的窑口，晚上听一场菇民戏。',
    themeMeta: { ...blank.themeMeta, regionLabel: '浙江 丽水' },
    departureWindow: '10-12月开放',
    mediaUrls: blank.mediaUrls.with(0, pictureOf('terraces', 'autumn', 'xianggu-gudao')),
    packages: blank.packages.map((offer, index) => ({ ...offer, retailPrice: index === 0 ? '860' : '540' })),
    dayPlans: [
      normalizeTravelDayPlan(0, { title: '进菇寮', routeLabel: '庆元 - 百山祖' }),
      normalizeTravelDayPlan(1, { title: '下到窑口', routeLabel: '百山祖 - 龙泉' }),
    ],
  });
  // Records who looked after the listing before, apart from supplierId, which names the custodian.
  const formerKeepers = { principalId: 'shen-zhiyuan' };
  return { ...routeOf(formOf(entered), kept('route-xianggu-gudao')), status: 'INACTIVE', formerKeepers };
}

/** Their routes were lost in an earlier migration; nothing else is left of them. */
export const ORPHANED_TRAVEL_PRODUCTS = [{ id: 'travel-product-tianhu', name: '云和梯田两日（旧版）' }];
