/*
 * Shows buyers the help texts on orders, delivery, payment and after-sales, with the hotline and
 * links beside them. The rows are built once, when the module loads, from the operator's details.
 */
import { BadgeCheck, CreditCard, Headset, Phone, RotateCcw, Truck } from 'lucide-react';
import { Link } from 'react-router';
import { ShopFrame } from '#commerce/shop/ShopFrame.tsx';
import { areGoodsClosed } from '#platform/surface.ts';
import { ORDERS_PATH } from '#records/order/paymentHandoff.ts';
import { SITE_OPERATOR_INFO } from '#ui/siteOperator.ts';
import { type InfoRow, InfoRows } from './InfoRows.tsx';

/**
 * May be empty, and both places that show it have words for that case.
 */
const { phone } = SITE_OPERATOR_INFO;

/**
 * Without a number the sentence names the hotline in words and the span stays empty; with one, a
 * space sets it off from the text.
 */
const HELP: InfoRow[] = [
  [
    Headset,
    '客服中心',
    <>
      商品、订单或售后有疑问，请拨打{phone ? ' ' : '客服热线'}
      <span className="info-hotline">{phone}</span>，联系时请提供订单号。
    </>,
  ],
  [
    Truck,
    '配送方式',
    '实物商品的配送范围和发货时间见商品页；发货后可在订单中查看物流。旅行、住宿和演出的安排见对应订单。',
  ],
  [
    RotateCcw,
    '售后服务',
    '需要取消订单、退款或退换货时，请先查看订单中的退改规则，再按页面提示申请。处理有疑问时可联系客服。',
  ],
  [
    CreditCard,
    '付款与履约',
    '付款后可在订单中查看进度。实物商品由供应商发货；旅行、住宿和演出由供应商按约定提供服务。',
  ],
  [BadgeCheck, '商品准入', '供应商提交产品资料后，平台会审核。产品、资质、协议和收款条件齐全后，才能上架销售。'],
];

/**
 * The link to the orders is left out where goods are closed.
 */
export function ServiceCenter() {
  return (
    <ShopFrame
      section="service"
      title="帮助中心"
      subtitle="查看订单、配送、付款和售后说明"
      aside={
        <>
          <InfoRows rows={[[Phone, '客服热线', phone || '暂未公布']]} />
          {!areGoodsClosed() && (
            <Link className="paper-button is-primary" to={ORDERS_PATH}>
              查看订单
            </Link>
          )}
          <Link className="paper-button" to="/shop">
            返回首页
          </Link>
        </>
      }
    >
      <InfoRows rows={HELP} />
    </ShopFrame>
  );
}
