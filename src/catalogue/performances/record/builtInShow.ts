/*
 * Holds the built-in show as constants and works out which ticket price applies on a given day.
 * performanceTemplate gathers the images, programme, notices, labels and prices into one object.
 * It refers to several of the constants themselves, not to copies, so changing one at run time
 * would show in the template too. ticketTierFor reads the same price table that the template
 * publishes.
 */
import { type Day, daysBetween } from '#core/calendarDay.ts';

/** The platform's own show, and the template that a supplier's listing of a show starts from. */

export const BUILT_IN_PERFORMANCE_ID = 'vodove-buryat-echoes';
export const PERFORMANCE_TEMPLATE_KEY = 'VORANE_BURYAT_ECHOES';

const FOLDER = '/assets/images/performances/vorane-buryat-echoes/';

export const PERFORMANCE_IMAGES = {
  hero: `${FOLDER}hero-distant-ring.png`,
  modernRing: `${FOLDER}hero-modern-ring.png`,
  night: `${FOLDER}night-performance-ring.png`,
  foodWide: `${FOLDER}food-cauldron-table.png`,
  weddingFeast: `${FOLDER}wedding-feast-reference.png`,
  proposal: `${FOLDER}proposal-hada-reference.png`,
  yoohor: `${FOLDER}yoohor-dance-reference.png`,
  xingan: `${FOLDER}xingan-sparrow-river.png`,
};

/**
 * Pairs of title and image, which performanceTemplate turns into objects. The order counts:
 * normalizePerformance takes the first frame as the cover when the item has no img.
 */
export const PERFORMANCE_GALLERY_FRAMES = [
  ['河畔远望', PERFORMANCE_IMAGES.hero],
  ['草原围座', PERFORMANCE_IMAGES.modernRing],
  ['大锅与长桌', PERFORMANCE_IMAGES.foodWide],
  ['哈达求亲', PERFORMANCE_IMAGES.proposal],
  ['娘家喜宴', PERFORMANCE_IMAGES.weddingFeast],
  ['夜场灯火', PERFORMANCE_IMAGES.night],
  ['兴安河的麻雀', PERFORMANCE_IMAGES.xingan],
  ['摇浩尔圆舞', PERFORMANCE_IMAGES.yoohor],
] as const;

/**
 * A section needs a title, a subtitle or an image to survive normalizePerformance; a copy alone is
 * dropped.
 */
export const PERFORMANCE_PROGRAM_SECTIONS = [
  {
    title: '日落开席',
    subtitle: '先喝奶茶，再等天黑',
    image: PERFORMANCE_IMAGES.foodWide,
    copy: '太阳还挂在河对岸，锅里的手把肉已经滚了。找个位子坐下，盛一碗奶茶，不必赶时间。草原上的喜事，都是从一顿饭开始的。',
  },
  {
    title: '哈达求亲',
    subtitle: '远客下马，好话先行',
    image: PERFORMANCE_IMAGES.proposal,
    copy: '男方的长辈捧着哈达走进围座，不说来意，先问草场和牛羊。女方故意听不懂，一问一答，绕上好几个来回。哈达被接过去的那一刻，亲事才算定下。',
  },
  {
    title: '娘家喜宴',
    subtitle: '亲人围坐，祝词满碗',
    image: PERFORMANCE_IMAGES.weddingFeast,
    copy: '出嫁前的一晚，娘家人为姑娘摆宴。长辈按年岁依次起身，每人一段祝词，每段祝词后面跟着一首歌。',
  },
  {
    title: '藏戒寻歌',
    subtitle: '戒指在手，歌声作答',
    image: PERFORMANCE_IMAGES.night,
    copy: '年轻人分坐两排，一枚戒指在袖子底下悄悄传。对面边唱边看脸色，猜它落在谁的手里。猜错了不罚酒，罚一首歌。',
  },
  {
    title: '送亲长歌',
    subtitle: '马已备好，话还没完',
    image: PERFORMANCE_IMAGES.night,
    copy: '灯暗下来，母亲为女儿理好辫子上的银饰。送亲的歌唱得很慢，因为唱完就该上马了。',
  },
  {
    title: '河上古歌',
    subtitle: '声景退去，只留人声',
    image: PERFORMANCE_IMAGES.xingan,
    copy: '所有伴奏都停了，老歌手唱起《兴安河的麻雀》和迁徙路上传下来的长歌。听不懂词也没有关系。河水就在旁边，它听了一百年。',
  },
  {
    title: '围火共舞',
    subtitle: '拉起手来，都是亲戚',
    image: PERFORMANCE_IMAGES.yoohor,
    copy: '摇浩尔的圆圈顺着太阳的方向转，越转越大。步子只有两三种，看一圈就会。愿意的客人可以走进来，拉住身边人的手。',
  },
];

export const PERFORMANCE_NOTICE_ITEMS = [
  ['开放时间', '6月起，每周六、周日傍晚开演。'],
  ['体验时长', '全程约2小时。'],
  ['席位设定', '每场限定500座。'],
  ['餐饮包含', '票价包含2小时演出、自助餐与奶茶。'],
  ['酒水说明', '票价不含酒水，正场闭餐后在现场单独售卖。'],
  ['草原配套', '露营、接驳与保暖衣物租赁不含在票价内，规则见预约页。'],
  ['天气说明', '如遇大风或强降雨，演出将延期或调整。'],
] as const;

/**
 * Goes into both the booking notices and the price strategy, so the two state the same terms.
 */
const INCLUDED = '票价含2小时演出、自助餐与奶茶，酒水、露营、接驳及其他加选服务另计。';

export const PERFORMANCE_BOOKING_NOTICES = [
  INCLUDED,
  '这是一场户外夜间演出，请带好外套，做好防风与防蚊准备。',
  '如遇恶劣天气，演出将延期或调整，以预约页公告为准。',
  '酒水在正场闭餐后供应，不向未成年人提供，自驾的客人请勿饮酒。',
];

/** In yuan. */
export const PERFORMANCE_PRICES = {
  base: { early: 328, regular: 468, onsite: 528 },
  peak: { early: 398, regular: 568, onsite: 638 },
};

/**
 * Keyed like each season's prices, because ticketTierFor looks up label and price by the same
 * tier.
 */
export const TICKET_TIER_LABELS = { early: '早鸟票', regular: '正价票', onsite: '现场票' };

/**
 * The wording also picks the icon through featureIconFor: 限定500座 contains 座 and becomes seats,
 * while 布里亚特婚礼片段 matches no keyword and becomes highlight.
 */
export const BUILT_IN_FEATURE_LABELS = [
  '布里亚特婚礼片段',
  '锡尼河实景夜场',
  '自助餐与奶茶',
  '演后酒水续场',
  '限定500座',
  '摇浩尔共舞',
];

const TITLE = '锡尼河的回声';

/**
 * The rule text spells out the day limits, the months and all six prices, so it has to change
 * together with PERFORMANCE_PRICES, EARLY_FROM_DAYS and the months in ticketTierFor. Peak prices
 * are stored, not computed: 20% on top of 328 gives 393.6, while the table holds 398.
 */
export const performanceTemplate = {
  templateKey: PERFORMANCE_TEMPLATE_KEY,
  templateName: TITLE,
  outputLayout: 'performance-live-field-v1',
  productTitle: TITLE,
  epigraph: '到河边来，做一晚布里亚特人家的客。',
  eyebrow: '呼伦贝尔现场 · 6月起逢周末',
  catalogLabel: '呼伦贝尔现场',
  catalogStatus: '演出中',
  producerLine: 'QuenloTavrin出品 · 周末限定',
  locationLabel: '内蒙古 呼伦贝尔 锡尼河畔',
  scheduleLabel: '6月起 · 周六/周日傍晚',
  durationLabel: '约2小时',
  capacityLabel: '限定500座',
  includedLabel: '自助餐 · 奶茶',
  cardIntro: '锡尼河边的草地上，晚饭先上桌。天黑以后，求亲、喜宴、藏戒指、送亲、古歌和圆舞依次开始。',
  heroIntro: [
    '夏天的周末，锡尼河边有一场婚礼等你来坐。',
    '这里没有高台，也没有幕布。座位围成一个圈，河在身后，晚饭在日落时端上来。',
    '天色暗下去，求亲的人捧着哈达到了。喜宴、游戏、送亲的歌一段接着一段，最后所有人拉起手跳摇浩尔。',
    '每场只设500个座位，好让坐得最远的人，也听得见不加修饰的歌声。',
  ],
  soundscapeTitle: '河流的声景',
  soundscapeCopy:
    '我们在锡尼河边录下流水、风、草虫和远处的马群，把它们编成一层很轻的声景，陪着晚饭和故事。古歌响起的时候，声景会完全静下来，把夜晚还给人声。',
  afterShowTitle: '散场之后，再坐一会儿',
  afterShowCopy: '正场闭餐后，河边的灯还会亮一阵。酒水此时开始供应，现场单独付费，不向未成年人提供。',
  priceStrategy: {
    ...PERFORMANCE_PRICES,
    rule: '提前15天及以上购买为早鸟票，提前1至14天为正价票，演出当日为现场票。6月及9月依次为328、468、528元；7月及8月为旺季，上浮约20%，依次为398、568、638元。',
    included: INCLUDED,
  },
  galleryFrames: PERFORMANCE_GALLERY_FRAMES.map(([title, image]) => ({ title, image })),
  featureItems: BUILT_IN_FEATURE_LABELS,
  programSections: PERFORMANCE_PROGRAM_SECTIONS,
  noticeItems: PERFORMANCE_NOTICE_ITEMS.map(([label, text]) => ({ label, text })),
  bookingNotice: PERFORMANCE_BOOKING_NOTICES,
  images: PERFORMANCE_IMAGES,
};

export type PerformanceTemplate = typeof performanceTemplate;

/**
 * Inclusive: buying exactly 15 days ahead still gets the early price.
 */
const EARLY_FROM_DAYS = 15;

/**
 * Any count below 1 means onsite, negative ones included, so a show day already past raises no
 * error here.
 */
function tierOf(daysAhead: number) {
  if (daysAhead >= EARLY_FROM_DAYS) return 'early';
  return daysAhead >= 1 ? 'regular' : 'onsite';
}

/**
 * The season follows the month of the show, not of the purchase, and the slice needs days written
 * as YYYY-MM-DD. A show on 2027-08-15 bought on 2027-07-31 has month 08 and 15 days to go, which
 * gives peak, early, 398. Bought a day later, 14 days remain and it is regular, 568.
 */
export function ticketTierFor(showDay: Day, today: Day) {
  const season = ['07', '08'].includes(showDay.slice(5, 7)) ? 'peak' : 'base';
  const tier = tierOf(daysBetween(today, showDay));
  return { season, tier, price: PERFORMANCE_PRICES[season][tier], label: TICKET_TIER_LABELS[tier] };
}
