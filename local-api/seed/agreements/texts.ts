/*
 * Builds the list of legal texts that people are asked to accept. The base documents are made
 * once, when the module loads, by passing the operator's details from WEB_SETTINGS to
 * baseLegalDocuments; each object key becomes a code. Leading Chinese numerals are cut from their
 * section titles, so 十二、争议 would become 争议, while a title without such a prefix stays as it is.
 * The remaining texts are written out through agreement and follow the base ones in
 * AGREEMENT_TEXTS.
 */
import { baseLegalDocuments } from '#data/legal/baseLegalDocuments.ts';
import type { LegalDocument, LegalSection } from '#data/legal/legalDocument.ts';
import { WEB_SETTINGS } from '#tools/webSettings.ts';

/**
 * The one shape that both sources are brought to: displayTitle and displaySections of a base
 * document become title and sections, so a reader of AGREEMENT_TEXTS need not know where a text
 * came from.
 */
export interface AgreementText {
  /**
   * The requirement seeds name the same codes in agreementCode, A08_SUPPLIER_COOP for example, so
   * a code renamed here has to be renamed there too. Nothing in this module merges duplicates;
   * each code should be given once.
   */
  code: string;
  title: string;
  /**
   * A base document brings its own version, while a text built by agreement gets VERSION, so the
   * two kinds can differ within one list.
   */
  version: string;
  /**
   * The array is readonly because AGREEMENT_TEXTS is one object shared by its importers: the
   * compiler rejects a push or a replaced section through this type, though nothing prevents it at
   * run time.
   */
  sections: readonly LegalSection[];
}

/**
 * Shared by the texts written through agreement, so raising it for one changed text gives all of
 * them the new version; the base documents are unaffected.
 */
const VERSION = '2026.1';

/**
 * Takes the sections as rest arguments, each a pair of title and body, in reading order. Titles
 * are written without a number, since the dialog adds it. A call with only code and title compiles
 * and yields an empty list of sections.
 */
function agreement(code: string, title: string, ...sections: [title: string, body: string][]): AgreementText {
  // Each pair becomes an object, so that ['退改', body] turns into { title: '退改', body }, the same
  // form as the sections of the base documents.
  return { code, title, version: VERSION, sections: sections.map(([title, body]) => ({ title, body })) };
}

/** As the web site names it. */
const OPERATOR = {
  companyName: WEB_SETTINGS.OPERATOR_COMPANY_NAME,
  ediNo: WEB_SETTINGS.OPERATOR_EDI_NO,
  email: WEB_SETTINGS.OPERATOR_EMAIL,
  phone: WEB_SETTINGS.OPERATOR_PHONE,
  address: WEB_SETTINGS.OPERATOR_ADDRESS,
};

/** The platform publishes the very texts that the client ships for its first start. */
const BASE_TEXTS = Object.entries(baseLegalDocuments(OPERATOR)).map(
  ([code, { displayTitle, version, displaySections }]: [string, LegalDocument]) => ({
    code,
    title: displayTitle,
    version,
    // The agreement dialog numbers the sections itself.
    sections: displaySections.map(({ title, body }) => ({
      title: title.replace(/^[一二三四五六七八九十]+、/, ''),
      body,
    })),
  }),
);

/** Every document that the platform asks anyone to accept, the others shortened to what it is about. */
export const AGREEMENT_TEXTS: AgreementText[] = [
  ...BASE_TEXTS,
  agreement(
    'A03_IDENTITY_DATA_AUTH',
    'QuenloTavrin实名认证与敏感个人信息处理授权',
    ['授权事项', '为核验您的真实身份，平台将姓名与身份证号码提交给具备资质的核验机构比对，并保存核验结果。'],
    ['必要性与影响', '身份证号码属于敏感个人信息。拒绝授权不影响浏览，但无法下单、申请合作身份或收取款项。'],
    ['保存与撤回', '平台不保存完整号码，只保留首尾数位。您可以随时撤回授权；撤回前已完成的核验仍然有效。'],
  ),
  agreement(
    'A04_QUENLO_CONTENT_COOP',
    'QuenloTavrinQuenlo内容合作协议',
    ['合作身份', 'Quenlo是在平台上展示技艺、歌舞与生活的表演者。本协议不构成劳动关系。'],
    ['内容授权', '您授权平台在站内及经您确认的活动中展示作品。著作权与表演者权仍归您所有，平台不得擅自改编或转授权。'],
    ['真实与尊重', '作品应当来自您本人或已获许可的素材；涉及仪式、未成年人和他人肖像时，请事先取得同意。'],
    ['退出', '提前三十日通知即可终止合作。终止后，平台按您的要求下架作品，已结算的收益不受影响。'],
  ),
  agreement(
    'A05_PRINCIPAL_CONTENT_MGMT',
    'QuenloTavrin主理人内容协作与管理分润协议',
    ['主理人的职责', '协助所在地区的Quenlo整理、拍摄和发布内容，核对事实与称谓，回应读者的指正。'],
    ['分润', '因协作内容产生的收益，按双方确认的比例由平台分别结算；未经确认的比例不生效。'],
    ['边界', '主理人不得代替Quenlo签署协议、收取款项，也不得要求独家合作。'],
  ),
  agreement(
    'A06_QUENLO_PRINCIPAL_RELATION',
    'Quenlo—主理人协作关系确认书',
    ['确认内容', '双方自愿建立内容协作关系。关系在双方各自用本人账号确认、并经平台审核后生效。'],
    ['协作范围', '主理人可以为Quenlo整理素材、安排拍摄并代为提交作品；账号、作品和收益仍归Quenlo本人。'],
    ['管理分润', '符合条件的订单，主理人的税前管理分润按供应商结算底价的12%计算，以订单快照为准。'],
    ['解除', '任何一方都可以提出解除。解除不影响此前已发布的作品和已产生的结算。'],
  ),
  agreement(
    'A07_CONTENT_RIGHTS_RECORD',
    '作品提交与权利来源记录',
    ['记录什么', '每次提交作品时，系统记录提交人、时间、素材来源和权利说明，作为日后查证的依据。'],
    ['如何更正', '发现来源有误，可随时补充说明；原记录保留，更正附在其后。'],
  ),
  agreement(
    'A08_SUPPLIER_COOP',
    'QuenloTavrin供应商平台合作协议',
    ['合作内容', '供应商通过平台提供旅行、民宿、演出或物产，并对所提供的商品和服务承担责任。'],
    ['资质与公示', '供应商应提交真实有效的证照，变更后十日内更新。平台依法公示主体信息。'],
    ['履约与售后', '按页面承诺接单、发货或接待；无法履约时应立即告知顾客并承担相应责任。'],
    ['违约与退出', '严重违约的，平台可以暂停展示。终止合作前，双方应了结全部订单与结算。'],
  ),
  agreement(
    'A09_1_TRAVEL_OPERATION',
    'QuenloTavrin旅行经营与履约附件',
    ['行程', '行程、集合地点、费用所含与不含的项目应当写明。成团前的变更须经每位顾客同意。'],
    ['安全', '出行前说明路况、海拔与天气，配备急救用品，并为顾客投保。'],
    ['退改', '退改规则在下单前展示，不得在事后加重顾客负担。'],
  ),
  agreement(
    'A09_2_LODGING_OPERATION',
    'QuenloTavrin民宿经营与履约附件',
    ['房源', '照片须为实景，面积、床型、卫浴和取暖条件如实填写。'],
    ['接待', '依法登记住客信息，按约定时间办理入住；房间不符时提供同等或更好的替代。'],
    ['卫生与消防', '布草一客一换，配备灭火器与烟感，通道保持畅通。'],
  ),
  agreement(
    'A09_3_LIVE_EVENT_OPERATION',
    'QuenloTavrin小型现场演出经营与履约附件',
    ['演出', '节目、时长和参演者以页面为准；涉及仪式内容的，须取得当地传承人的同意。'],
    ['现场', '核定人数，安排疏散通道与秩序人员。因天气取消的，全额退款或改期。'],
  ),
  agreement(
    'A09_4_FOOD_OPERATION',
    'QuenloTavrin预包装食品经营附件',
    ['标签', '包装应标明配料、生产日期、保质期、生产者和许可证编号。'],
    ['储运', '按标签要求储存和运输，冷藏品全程冷链。'],
    ['召回', '发现不合格产品应立即停售、通知顾客并召回。'],
  ),
  agreement(
    'A09_5_CULTURAL_GOODS_OPERATION',
    'QuenloTavrin文创物产经营附件',
    ['工艺说明', '手工、半手工与机制产品应当分别标明，不以机制品冒充手工。'],
    ['材料', '不使用濒危物种制品；银、玉等材质附检验说明。'],
    ['定制', '定制品在开工前确认图样与工期，开工后非质量问题不退。'],
  ),
  agreement(
    'A10_REVENUE_SETTLEMENT_TAX',
    'QuenloTavrin分润、结算与税务处理附件',
    ['结算周期', '订单完成且售后期届满后进入结算，每月十日前支付上月款项。'],
    ['扣除', '支付通道费与约定的服务费在结算单中逐项列出。'],
    ['税务', '各方依法纳税；平台按规定报送信息，并在需要时代为办理扣缴。'],
  ),
  agreement(
    'A10_1_NATURAL_PAYOUT_AUTH',
    'QuenloTavrin自然人收款、付款与涉税信息处理单独授权',
    [
      '单独授权',
      '为向您本人付款，平台需要处理您的姓名、身份证号码与借记卡号。上述信息加密保存，仅提供给持牌支付机构和税务机关。',
    ],
    ['我们不会索取', '平台不会向您索取银行卡密码、短信验证码或网银 UKey。'],
    ['撤回', '您可以随时撤回授权。撤回后，未支付的款项将在重新授权后继续支付。'],
  ),
  agreement(
    'A11_TRANSACTION_ORDER_CONTRACT',
    'QuenloTavrin交易规则与消费者订单合同',
    ['合同成立', '您提交订单并付款后，与页面标明的供应商之间成立合同。'],
    ['价格', '以提交订单时显示的总价为准，不另收未列明的费用。'],
    ['退换与争议', '实物商品签收后七日内可依法退货；发生争议时，可申请平台介入。'],
  ),
  agreement(
    'A12_RELATION_TERMINATION',
    'Quenlo—主理人协作关系解除确认书',
    ['确认解除', '双方同意结束协作关系，自双方确认并经平台审核之日起生效。'],
    ['善后', '草稿交还Quenlo；已发布作品继续展示，署名不变；未结算收益照常支付。'],
  ),
  agreement(
    'A13_IDENTITY_TERMINATION',
    'QuenloTavrin身份合作终止与结算确认书',
    ['终止身份', '确认后，所选合作身份及其后台入口关闭，普通账号不受影响。'],
    ['结算', '终止前的订单继续履行，全部款项在售后期届满后三十日内结清。'],
  ),
  agreement(
    'A14_ACCOUNT_DELETION',
    'QuenloTavrin账号注销须知与确认',
    ['注销前', '请确认没有进行中的订单、售后和预订，并自行保存需要的内容。'],
    ['注销后', '账号无法恢复，收藏、消息和资料将被删除；法律要求保存的交易记录除外。'],
  ),

  // From before the catalogue; hosts and principals still operate under them.
  agreement(
    'HOST_OFFLINE_FULFILLMENT',
    'Tavrin履约与民宿合作协议',
    ['经营主体', 'Tavrin以本人名义经营自有民宿，对房源信息、接待与住客安全负责。'],
    ['上架与审校', '民宿的事实、图片与房态由Tavrin维护，经平台审校后公开展示。'],
    ['结算', '住客离店且售后期届满后结算，平台按成交额的 12% 收取服务费。'],
    ['解除', '任何一方都可以提出解除。已确认的入住继续履行，历史订单与结算留档保留。'],
  ),
  agreement(
    'PRINCIPAL_DIRECT_TRAVEL',
    '主理人旅行协议',
    ['线路', '主理人组织所在地域的旅行线路，由具备资质的旅行社承接履约。'],
    ['解除', '解除前应了结已成团的行程与结算。'],
  ),
  agreement(
    'PRINCIPAL_HOST_BINDING',
    '邀请期协作备案确认',
    ['合作方式', '主理人负责本地线路与物产的组织，Tavrin继续自行管理民宿的事实、图片、房态与接待。'],
    ['分润', '因合作带来的订单，按本备案列明的比例由平台分别结算。'],
    ['生效', '各方全部签齐并由平台执行后生效。平台只做鉴证与留档。'],
  ),
];
