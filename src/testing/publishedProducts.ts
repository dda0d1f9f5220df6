/*
 * Builds sessions, offers and products in the server's shape, and can run a product through the
 * app's own snapshot reader.
 */
import { readProductSnapshot } from '#catalogue/published/product/productSnapshot.ts';

/** Small published products, made of what a server would send. */

export const sentSession = (id: string, startsAt: string, more: object = {}) => ({
  id,
  name: id,
  status: 'ACTIVE',
  startsAt,
  ...more,
});

export const sentOffer = (id: string, sessionId: string | null, retailPrice: unknown, more: object = {}) => ({
  id,
  name: id,
  sessionId,
  retailPrice,
  ...more,
});

/**
 * Extra fields are spread last and replace whole values: passing a commerce object drops
 * orderCreationEnabled unless it is given again.
 */
export const sentProduct = (categoryCode: string, more: object = {}) => ({
  productId: 'p',
  title: '产品',
  categoryCode,
  commerce: { orderCreationEnabled: true },
  ...more,
});

export const productOf = (categoryCode: string, more: object = {}) =>
  readProductSnapshot(sentProduct(categoryCode, more));

export const DELIVERY = {
  shippingFee: '12',
  deliveryProvinces: '北京 浙江',
  shipWithinHours: 48,
  noReasonReturn: 'APPLICABLE',
};
