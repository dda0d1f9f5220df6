/*
 * Shows suppliers how to join: steps, qualifications, fees and common questions, with links to the
 * application and the supplier centre beside them. The texts are constant lists that InfoRows
 * renders, so a change of wording needs no change of markup. Nothing is read from a server or
 * computed, the fee example included.
 */
import {
  Building2,
  CircleHelp,
  ClipboardCheck,
  Coins,
  FileText,
  FolderOpen,
  Layers,
  PackageCheck,
  Percent,
  Send,
  Store,
  Tag,
  Truck,
  Wallet,
} from 'lucide-react';
import { Link } from 'react-router';
import { ShopFrame } from '#commerce/shop/ShopFrame.tsx';
import { type InfoRow, InfoRows } from './InfoRows.tsx';

/**
 * The numbers are part of the titles, so a step that is moved or added needs the others renumbered
 * by hand.
 */
const STEPS: InfoRow[] = [
  [FolderOpen, '1. 准备资料', '准备营业执照、负责人或经办人信息、经营地址和结算账户，以及所经营类目需要的资质。'],
  [
    Send,
    '2. 提交入驻申请',
    '用本人账号登录并完成实名认证，在同一份申请表中填写主体、类目和收款资料，阅读并确认协议后提交。',
  ],
  [
    ClipboardCheck,
    '3. 完成审核与收款开通',
    '审核通过后，平台会发起支付服务申请。需要本人核验、签约或确认渠道时，请使用页面提供的官方入口；资料不全时按提示补充。',
  ],
  [
    PackageCheck,
    '4. 提交产品并接单',
    '填写商品或服务、底价、库存或可预约时间、配送与退改规则，预览后提交审核。产品、资质、协议和收款条件齐全后，才会上架接单。',
  ],
];

const QUALIFICATIONS: InfoRow[] = [
  [
    Building2,
    '主体资质',
    '营业执照、统一社会信用代码和法定代表人信息须真实有效。个体工商户、企业和合作社请按实际主体类型提交。',
  ],
  [
    FileText,
    '产品与授权资料',
    '提供名称、价格、库存或名额、产地或服务地点和真实图片；涉及品牌或代理的，请附上授权文件。',
  ],
  [Layers, '类目资质', '不同类目需要的材料不同。主体通过审核，不代表所有类目都已开通。'],
  [
    Truck,
    '履约与售后能力',
    '实物商品须写明发货、配送和退换规则；旅行、住宿和演出须写明服务时间、接待安排和退款规则，并留下客服联系方式。',
  ],
];

/**
 * The example follows from the factor: 100 × 1.40 = 140, of which 40 is the service fee.
 */
const FEES: InfoRow[] = [
  [Tag, '供应商底价', '填写你方含税结算底价。请核对可提供的商品或服务、交付成本和退改规则，再提交产品。'],
  [
    Percent,
    '零售价与服务费',
    '平台零售价为供应商底价的 1.40 倍，差额为平台综合服务费。例如底价 100 元，对外售价为 140 元，综合服务费为 40 元。',
  ],
  [Wallet, '结算与其他费用', '订单完成履约并达到结算条件后，按协议结算。入驻、保证金及其他费用以实际签署的协议为准。'],
];

const QUESTIONS: InfoRow[] = [
  [CircleHelp, '入驻需要多久？', '进度会显示在申请页。所需时间取决于资料审核和支付服务的开通情况。'],
  [CircleHelp, '可以先销售再补资料吗？', '不可以。产品、资质、协议和收款条件齐全后，才能上架销售。'],
  [CircleHelp, '入驻后在哪里管理？', '通过本页“供应商中心”进入，管理产品、订单和售后。'],
];

/**
 * States the factor 1.40 once more for the side column, so it must change together with the row in
 * FEES.
 */
const PLATFORM_FEE: InfoRow = [
  Coins,
  '平台收费',
  '平台零售价为供应商含税结算底价的 1.40 倍，差额为综合服务费。具体结算与其他费用请阅读入驻协议。',
];

/**
 * The steps have no heading of their own, so their titles are h2 like the headings of the lists
 * below.
 */
export function MerchantOnboarding() {
  return (
    <ShopFrame
      section="merchant"
      title="商家入驻"
      subtitle="了解申请资料、产品上架、费用和接单流程"
      aside={
        <>
          <Link className="paper-button is-primary" to="/Apply/supplier">
            <Store size={17} strokeWidth={1.6} aria-hidden="true" /> 申请入驻
          </Link>
          <Link className="paper-button" to="/web/supplier/dashboard">
            供应商中心
          </Link>
          <InfoRows rows={[PLATFORM_FEE]} />
        </>
      }
    >
      <InfoRows rows={STEPS} />
      <InfoRows heading="资质要求" rows={QUALIFICATIONS} />
      <InfoRows heading="入驻资费" rows={FEES} />
      <InfoRows heading="常见问题" rows={QUESTIONS} />
    </ShopFrame>
  );
}
