/*
 * Fills in the page's form for each kind of listing, saves a draft and compares the body that was
 * posted. A text field gets its own label as its value, save for the few in NUMBERS, so an
 * expected body reads as a map from the name sent to the label on screen. Pictures are numbered by
 * the file input that took them. They are chosen before the texts are filled in, and the expected
 * bodies depend on that order.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import { atWorkbench, enter } from '#testing/listingWorkbench.ts';

// Compiling what the page fetches late can outlast a test's patience on a busy machine.
import './habitat/HabitatEditor.tsx';
import './performance/PerformanceEditor.tsx';
import './route/TravelEditor.tsx';

/**
 * The data address of a file whose content is that number: btoa('1') is 'MQ==', so picture(1) is
 * 'data:image/png;base64,MQ=='. It has to agree with the content and type of the files made in
 * choosePictures.
 */
const picture = (number: number) => `data:image/png;base64,${btoa(`${number}`)}`;

/**
 * Looks the inputs up at each call, because choosing another mode changes which ones there are.
 * The :is() keeps a list of kinds together; a bare comma would let the second kind match outside
 * .listing-fields.
 */
const inputs = (kinds: string) => document.querySelectorAll<HTMLInputElement>(`.listing-fields :is(${kinds})`);

async function choosePictures() {
  // Goes through the file inputs in document order, so the first gets a file with the content '1',
  // the second '2', and so on.
  const chosen = Array.from(inputs('[type=file]'), (input, index) => {
    const file = new File([`${index + 1}`], 'picture.png', { type: 'image/png' });
    fireEvent.change(input, { target: { files: [file] } });
    return picture(index + 1);
  });
  const shown = () =>
    Array.from(document.querySelectorAll('.listing-fields img'), (image) => image.getAttribute('src'));
  // The addresses appear only after the files have been read, so going on without this wait could
  // save a draft that lacks them. arrayContaining allows other images on the page, and the same
  // one shown twice.
  await waitFor(() => expect(shown()).toEqual(expect.arrayContaining(chosen)));
}

/**
 * Labels whose own text wouldn't do as a number. One day and one night give ROUTE its '1天1晚' and
 * its single day plan, and 128 turns up as a number in SHOW's priceStrategy.
 */
const NUMBERS: Record<string, string> = { 天数: '1', 夜数: '1', '标准正价票（元）': '128' };

/** Gives each field its own label, and ticks each box. */
function fillIn() {
  // Boxes that are ticked already are left out, so a second call of fillIn doesn't clear what the
  // first has ticked.
  for (const input of inputs('[type=checkbox]:not(:checked)')) fireEvent.click(input);
  // Selects aren't matched here, and radios are excluded: whatever they are set to goes into the
  // body as it is.
  for (const input of inputs('textarea:not([readonly]), input:not([type=file], [type=checkbox], [type=radio])')) {
    const label = input.labels?.[0]?.textContent ?? '';
    const value = NUMBERS[label] ?? label;
    // Skipped where the value is there already, as React reports no change for the same text. An
    // input without a label is meant to hold an empty text.
    if (input.value !== value) fireEvent.change(input, { target: { value } });
  }
}

/** Fresh meat, so that its daily rules are there too, then the lines of a family. */
function fillInGoods() {
  // The category comes first, since the fields of daily sale depend on it. fillIn then runs once
  // per mode, because it reaches only the inputs that are on the page at that moment. What the
  // first pass typed stays in the form, so GOODS expects filled saleSkus although it ends in
  // PRODUCT_FAMILY.
  enter('物产细类', 'FRESH');
  fireEvent.click(screen.getByText('单类型单规格'));
  fillIn();
  fireEvent.click(screen.getByText('产品族'));
  fillIn();
}

/**
 * The picture numbers follow the file inputs down the page: 1 to 3 belong to the brand, 4 to 9 are
 * raw and 10 to 12 are proof. Fields that share a label hold the same text, as rawMediaNote and
 * proofMediaNote do. Of the second and third saleSkus only the ids are stated, as those entries
 * may hold more. freshPriceReviewMode is false because a draft is saved, not a listing for review.
 */
const GOODS = {
  productKind: 'FENGWU',
  sourceMode: 'STANDARD_CODED',
  commodityCode: '商品编码（条形码 / 二维码）',
  name: '产品族名称',
  description: '商品短简介',
  productCategory: 'FRESH',
  fengwuTemplateMode: 'PRODUCT_FAMILY',
  displayLocation: '前台展示地点',
  brandEntityType: 'PRODUCTION_AREA',
  brandOriginFacts: {
    location: '位置 / 场域',
    scale: '规模 / 产能',
    conditions: '自然 / 生产条件',
    process: '生产 / 制作过程',
    publicNotes: '文字补充',
    privateNotes: '内部核对说明',
  },
  brandMediaUrls: [1, 2, 3].map(picture),
  saleAvailability: {
    mode: 'DAILY_FRESH_BATCH',
    statusLabel: '可拍状态文案',
    soldOutLabel: '售罄状态文案',
    dispatchLabel: '发出 / 到家说明',
    rule: '可售规则',
    proof: '定价依据 / 市场说明',
    floatLimitRate: '日价浮动上限（%）',
    floatRule: '日价浮动规则',
  },
  saleSkus: [
    {
      id: 'sale-sku-1',
      name: '规格名称',
      cutLabel: '部位 / 材质',
      unitLabel: '内部折算说明（不直接露出）',
      baseRetailPrice: '基准售价（5% 浮动锚）',
      retailPrice: '今日售价',
      supplyPrice: '部位底价',
      stockQuantity: '今日库存',
      batchDate: '本批次日期',
      cutoffTime: '截单时间',
      dispatchAt: '预计发出时间',
      appointmentEnabled: true,
      badge: '标签',
      note: '说明',
      availability: 'AVAILABLE',
    },
    { id: 'sale-sku-2' },
    { id: 'sale-sku-3' },
  ],
  productLines: [1, 2, 3].map((line) => ({
    id: `product-line-${line}`,
    name: '品类名称',
    shortName: '顶部短标签',
    description: '一句话说明',
    heroImage: '品类首图（可选）',
    saleSkus: [
      {
        name: '规格名称',
        spec: '规格',
        retailPrice: '售价',
        supplyPrice: '供应商底价',
        stockQuantity: '库存',
        badge: '标签',
        note: '说明',
      },
    ],
  })),
  coreSpec: '核心材质 / 规格',
  originCraftSummary: '产地与工艺一句话',
  usageNotice: '使用 / 保存 / 注意事项',
  reviewFocusNote: '补充核对点',
  rawMediaUrls: [4, 5, 6, 7, 8, 9].map(picture),
  proofMediaUrls: [10, 11, 12].map(picture),
  rawMediaNote: '文字补充',
  proofMediaNote: '文字补充',
  originProvinceName: '贵州',
  originCityName: '黔东南苗族侗族自治州',
  originTerritoryCode: '522600',
  shippingOrigin: '发货地 / 出库点',
  servicePolicy: {
    responseSlaHours: '24',
    authenticityGuarantee: true,
    giftPackagingSupport: true,
    customizationSupport: true,
    invoiceSupport: 'ELECTRONIC',
    notes: '服务补充说明',
  },
  logisticsPolicy: {
    dispatchSlaHours: '48',
    shippingFeeMode: 'FREE',
    deliveryScope: 'NATIONAL',
    deliveryMethods: ['EXPRESS', 'SAME_CITY', 'COLD_CHAIN', 'LARGE_ITEM'],
    notes: '物流补充说明',
  },
  afterSalesPolicy: {
    supportsSevenDayNoReason: true,
    supportsReturnRefund: true,
    supportsExchange: true,
    qualityIssueFreightBearer: 'SUPPLIER',
    nonQualityReturnFreightBearer: 'BUYER',
    specialNotes: '退换货补充说明',
  },
  supplyPrice: '供应商底价',
  retailPrice: '建议零售价（平台审核）',
  inventory: '库存',
  freshPriceReviewMode: false,
};

/**
 * Fields beside the template repeat parts of it: coreSpec joins four labels with '；'. The images
 * are labels, not data addresses, because fillIn types over the address fields after the pictures
 * were chosen. A notice is split at its first '：', so the label '详情页赴约须知（每行格式：标题：内容）' becomes a
 * label and a text, and the second '：' stays within the text. All eight sections have the same
 * image, yet galleryFrames and the media lists name it once.
 */
const SHOW = {
  productKind: 'PERFORMANCE',
  productCategory: 'PERFORMANCE',
  sourceMode: 'NONSTANDARD_MANUAL',
  name: '产品标题',
  description: '卡片介绍',
  shippingOrigin: '演出地点',
  supplyPrice: '0',
  retailPrice: '128',
  inventory: '单场席位库存',
  coreSpec: '开演规则；演出时长；席位规则；票价包含短标签',
  originCraftSummary: '声景说明',
  usageNotice: '票价包含 / 不包含',
  reviewFocusNote: '定价策略',
  rawMediaUrls: ['首图地址', '段落配图'],
  brandMediaUrls: ['首图地址', '段落配图'],
  proofMediaUrls: [],
  performanceTemplate: {
    outputLayout: 'performance-live-field-v1',
    productTitle: '产品标题',
    epigraph: '题记',
    eyebrow: '首屏小标',
    catalogLabel: '卡片顶部小标',
    catalogStatus: '卡片状态',
    producerLine: '卡片右侧说明',
    locationLabel: '演出地点',
    scheduleLabel: '开演规则',
    durationLabel: '演出时长',
    capacityLabel: '席位规则',
    includedLabel: '票价包含短标签',
    cardIntro: '卡片介绍',
    featureItems: ['这一晚包含（每行一个标签）'],
    heroIntro: ['首屏正文（每行一段）'],
    soundscapeTitle: '声景标题',
    soundscapeCopy: '声景说明',
    programSections: Array(8).fill({ title: '段落标题', subtitle: '副标题', copy: '段落正文', image: '段落配图' }),
    priceStrategy: { base: { regular: 128 }, rule: '定价策略', included: '票价包含 / 不包含' },
    afterShowTitle: '演后续场标题',
    afterShowBoundary: '续场边界',
    afterShowCopy: '演后续场说明',
    bookingNotice: ['预约页须知（每行一条）'],
    noticeItems: [{ label: '详情页赴约须知（每行格式', text: '标题：内容）' }],
    images: { hero: '首图地址' },
    galleryFrames: [
      { title: '产品标题', image: '首图地址' },
      { title: '段落标题', image: '段落配图' },
    ],
    territoryCode: '522600',
    provinceName: '贵州',
    cityName: '黔东南苗族侗族自治州',
    geoFenceLabel: '贵州 · 黔东南苗族侗族自治州',
  },
};

/**
 * What both packages of ROUTE have in common, as their fields carry the same labels. The id, code,
 * tier and primary flag are added there.
 */
const PACKAGE = {
  name: '方案名称',
  retailPrice: '线路售价',
  supplyPrice: '线路成本价',
  capacityLabel: '成团 / 人数',
  rule: '成团规则',
  serviceScope: '服务范围',
  feeDetails: '费用包含 / 不含',
};

/**
 * The dayPlans beside the template are its own days in another shape: morning goes to sightseeing,
 * afternoon to activities, evening to hostTouches, and '节点路线' serves as route, location and start.
 * Pictures are handed out by position: picture(2) to the morning, 3 to the afternoon, 4 to both
 * meals and 5 to the lodging. The same six pictures are sent under three names.
 */
const ROUTE = {
  productKind: 'TRAVEL_ROUTE',
  productCategory: 'TRAVEL_ROUTE',
  sourceMode: 'NONSTANDARD_MANUAL',
  name: '线路标题',
  description: '线路简介',
  shippingOrigin: '出发区域 / 集合地',
  supplyPrice: '线路成本价',
  retailPrice: '线路售价',
  inventory: '可售名额',
  coreSpec: '1天1晚',
  originCraftSummary: '服务承诺',
  usageNotice: '预约、退改与风险提示',
  mediaUrls: [1, 2, 3, 4, 5, 6].map(picture),
  originalMediaUrls: [1, 2, 3, 4, 5, 6].map(picture),
  rawMediaUrls: [1, 2, 3, 4, 5, 6].map(picture),
  proofMediaUrls: [1, 2, 3].map(picture),
  dayPlans: [
    {
      id: 'day-1',
      dayNumber: 1,
      title: '日程标题',
      summary: '当日行程',
      routeLabel: '节点路线',
      locationName: '节点路线',
      startLocationName: '节点路线',
      endLocationName: '',
      transport: { mode: '交通说明', summary: '交通说明' },
      sightseeing: [{ name: '日程标题', summary: '上午安排', imageUrl: picture(2) }],
      activities: [{ name: '日程标题', summary: '下午安排', imageUrl: picture(3) }],
      dining: [
        { name: '午餐', summary: '午餐', imageUrl: picture(4) },
        { name: '晚餐', summary: '晚餐', imageUrl: picture(4) },
      ],
      lodging: { name: '住宿名称', summary: '住宿说明', imageUrl: picture(5) },
      hostTouches: [{ note: '晚上安排' }],
      staysOvernight: true,
    },
  ],
  travelTemplate: {
    name: '线路标题',
    description: '线路简介',
    days: '1',
    nights: '1',
    inventory: '可售名额',
    departureWindow: '开放行期',
    headline: '一句话卖点',
    audience: '适合人群',
    highlights: ['核心亮点（每行一条）'],
    visualDirection: '文字补充',
    servicePromise: '服务承诺',
    bookingNotice: '预约、退改与风险提示',
    shoppingArrangement: '购物安排',
    optionalPaidItems: '另行付费项目',
    contractBasis: '旅游合同及行程单',
    safetyNotice: '安全提示',
    complaintChannel: '投诉渠道',
    mediaUrls: [1, 2, 3, 4, 5, 6].map(picture),
    themeMeta: { regionLabel: '出发区域 / 集合地' },
    packages: [
      { ...PACKAGE, id: 'package-custom', code: 'A', displayTier: 'CUSTOM', isPrimaryDisplay: true },
      { ...PACKAGE, id: 'package-free', code: 'B', displayTier: 'FREE', isPrimaryDisplay: false },
    ],
    dayPlans: [
      {
        id: 'day-1',
        dayNumber: 1,
        title: '日程标题',
        routeLabel: '节点路线',
        summary: '当日行程',
        transportation: '交通说明',
        dining: '餐饮安排',
        breakfast: '早餐',
        lunch: '午餐',
        dinner: '晚餐',
        morningPlan: '上午安排',
        afternoonPlan: '下午安排',
        eveningPlan: '晚上安排',
        lodging: { name: '住宿名称', summary: '住宿说明' },
      },
    ],
  },
};

/**
 * The region stays empty, as nothing here picks one. The rest shows projectHabitatTemplate at
 * work: '基础日历价' fills both prices, the stock is '1', and coreSpec joins '房型 / 空间' and '容量' with
 * '；'. A single typed line gives roomFacts and environmentFacts one entry each.
 */
const STAY = {
  productKind: 'HABITAT',
  productCategory: 'HABITAT',
  sourceMode: 'NONSTANDARD_MANUAL',
  name: '房源名称',
  description: '房源简介',
  shippingOrigin: '位置',
  supplyPrice: '基础日历价',
  retailPrice: '基础日历价',
  inventory: '1',
  coreSpec: '房型 / 空间；容量',
  originCraftSummary: '环境与配套（每行一条）',
  usageNotice: '入住 / 取消规则',
  rawMediaUrls: [picture(1)],
  proofMediaUrls: [],
  habitatTemplate: {
    name: '房源名称',
    summary: '房源简介',
    provinceCode: '',
    provinceName: '',
    cityName: '',
    territoryCode: '',
    locationLabel: '位置',
    detailedAddress: '详细地址',
    navigationNote: '导航与定位',
    spaceType: '房型 / 空间',
    capacityLabel: '容量',
    roomCount: '房间数量',
    bedCount: '床位数量',
    areaLabel: '面积',
    floorLabel: '楼层',
    basePrice: '基础日历价',
    status: 'AVAILABLE',
    roomFacts: ['房型 / 床型事实（每行一条）'],
    environmentFacts: ['环境与配套（每行一条）'],
    arrivalNote: '抵达说明',
    checkInTime: '最早入住时间',
    checkOutTime: '最晚退房时间',
    realNameRules: '实名入住规则',
    minorRules: '未成年人入住规则',
    hostingBoundary: '接待边界',
    hostingStyle: '接待方式',
    guestFit: '适合客群',
    bookingNotice: '入住 / 取消规则',
    parkingPolicy: '停车说明',
    mealPolicy: '餐食说明',
    petPolicy: '宠物规则',
    smokingPolicy: '吸烟规则',
    networkPolicy: '网络说明',
    accessibilityNote: '无障碍说明',
    taxAndFeeNotice: '税费和额外收费',
    depositPolicy: '押金规则',
    invoicePolicy: '开票规则',
    cancellationPolicy: '取消退款规则',
    emergencyAndSafetyNotice: '应急与安全提示',
    guestRegistrationCommitment: true,
    fireSafetyCommitment: true,
    facilitySafetyCommitment: true,
    privacyCommitment: true,
    foodSafetyCommitment: true,
    coverImage: picture(1),
  },
};

// The platform is another program: it finds what was typed under these names alone.
test.each([
  ['fengwu', '商品名称', fillInGoods, GOODS],
  ['performance', '产品标题', fillIn, SHOW],
  ['travel', '线路标题', fillIn, ROUTE],
  ['habitat', '房源名称', fillIn, STAY],
])('a filled form is sent under the names that the platform reads: %s', async (kind, firstLabel, fill, body) => {
  const { open, press, writes } = await atWorkbench('migratingSupplier');
  await open(`?tab=products&kind=${kind}`);
  // The form has to be on the page before its inputs are looked up; this label is the sign that
  // the right editor has arrived.
  await screen.findByText(firstLabel, { selector: 'label' });
  await choosePictures();
  fill();
  await press('保存草稿');
  // toMatchObject lets the body hold further fields, but arrays must agree in length. So exactly
  // one write is expected, and saleSkus need their three entries.
  expect(writes()).toMatchObject([['/supplier/products', body]]);
});
