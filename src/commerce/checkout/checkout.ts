import type { LocalProduct } from '#catalogue/products/model/localProduct.ts';
import { BY_BATCH } from '#catalogue/products/model/productDetail.ts';
import type { ProductLine } from '#catalogue/products/model/productLines.ts';
import { isSoldOut, type SaleSku } from '#catalogue/products/model/saleSkus.ts';
import { intakeCategoryOf } from '#commerce/intakeCategory.ts';
import type { AddressBook, BookAddress, ShippingAddress } from '#core/session/addressBook.ts';
import { findAddress } from '#core/session/findAddress.ts';

/** The chosen specification, as an order carries it. */
export interface OrderSpec {
  skuId: string;
  size: string;
  material: string;
  productLineId: string;
  productLineName: string;
  skuPrice: number;
  skuPriceLabel: string;
}

export function buildOrderSpec(sku?: SaleSku, line?: ProductLine): OrderSpec {
  return {
    skuId: sku?.id ?? '',
    size: sku?.name || sku?.spec || line?.name || '默认规格',
    material: sku?.cutLabel || sku?.unitLabel || sku?.spec || BY_BATCH,
    productLineId: line?.id || sku?.productLineId || '',
    productLineName: line?.name || sku?.productLineName || '',
    skuPrice: sku?.priceValue ?? 0,
    skuPriceLabel: sku?.priceLabel ?? '0',
  };
}

export const describeSpecText = ({ size, material }: OrderSpec) =>
  [size, material].filter(Boolean).join(' / ') || '标准版 / 以真实细节说明为准';

/** One that is gone is never replaced by its namesake, nor by what its supplier has made of it since. */
export const skuOfSpec = (skus: readonly SaleSku[], spec: Pick<OrderSpec, 'skuId' | 'size' | 'productLineId'>) =>
  skus.find(({ id, name, productLineId }) => {
    // The SKUs of two lines may share an id.
    const isOfLine = !spec.productLineId || !productLineId || productLineId === spec.productLineId;
    const isNamedSo = name === spec.size;
    return isOfLine && (spec.skuId ? id === spec.skuId && (isNamedSo || !spec.size) : isNamedSo);
  });

export const openingSkuOf = ({ saleSkus }: ProductLine) => saleSkus.find((sku) => !isSoldOut(sku)) ?? saleSkus[0];

export const isFreshProduct = (product: LocalProduct) => intakeCategoryOf(product) === 'FRESH';

const REGION = '(?:新疆|西藏|青海|甘肃|宁夏|海南|香港|澳门|台湾)';

/** "西藏中路" is in Shanghai. */
const STREET = '[东西南北中一二三四五]{0,2}(?:路|街|大街|大道|道|巷|弄|里|胡同)';

/** Inside a longer name a region means nothing, either: "上海南京路" holds "海南". */
const REMOTE_REGION = new RegExp(
  `(?:^|[\\s\\p{N}\\p{P}]|中国)${REGION}(?!${STREET})|${REGION}(?:省|岛|(?:维吾尔|回族)?自治区|特别行政区)|海外|海岛|偏远`,
  'u',
);

export const isRemoteDeliveryRegion = (addressText: string) => REMOTE_REGION.test(addressText);

/** One that is gone is chosen anew: a parcel never goes where its buyer didn't send it. */
export const findAddressAgain = (book: AddressBook, chosen: ShippingAddress | null): BookAddress | null =>
  (chosen && findAddress(book.addresses, chosen)) ?? null;
