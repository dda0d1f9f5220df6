/*
 * Describes the guided journeys as sketches, with departures computed from the current day.
 * Because journeys is a function, each call works the dates out again, so they don't go stale in a
 * process that runs for long. The length given to departures, durationDays and the number of
 * itinerary entries are separate values that must match: 4 for the first journey, 3 for the
 * second.
 */
import { addDays } from '#core/calendarDay.ts';
import { type Sketch, timeInChina, weekdayAfter } from './sketch.ts';

const THURSDAY = 4;

/**
 * Turns each number of days ahead into one departure. The numerals in the name run to five, so
 * daysAhead may hold at most five entries, and they should ascend for the names to follow the
 * calendar.
 */
const departures = (length: number, capacity: number, daysAhead: number[]) =>
  daysAhead.map((days, index) => {
    // The first day counts towards the length, hence length - 1. A four-day journey starting on
    // Thursday 2025-03-13 ends on Sunday the 16th at 13:00, and its booking closes on Monday the
    // 10th at 18:00.
    const first = weekdayAfter(days, THURSDAY);
    return {
      name: `第${'一二三四五'[index]}期`,
      startsAt: timeInChina(first, '14:00'),
      endsAt: timeInChina(addDays(first, length - 1), '13:00'),
      bookingDeadlineAt: timeInChina(addDays(first, -3), '18:00'),
      capacity,
    };
  });

/**
 * Days are numbered by position, so the order of the arguments is the order of travel. The last
 * value in an ITINERARY picture row refers to this number, so moving a day means moving its
 * picture too.
 */
const itinerary = (...days: [title: string, summary: string][]) =>
  days.map(([title, summary], index) => ({ day: index + 1, title, summary }));

const TERMS = {
  exclusions: '往返集合地的大交通、单房差、行程之外的个人消费。',
  shoppingArrangement: '无。',
  optionalPaidItems: '无。',
  contractBasis: '付款后与旅行社签订《团队境内旅游合同》，行程单是合同的附件。',
  complaintChannel: '可在订单页联系平台，或拨打 12345 政务服务热线。',
};

/**
 * Both journeys hold this same object, so a change made to it through one would show in the other.
 * The booking text repeats the deadline that departures computes, three days before at 18:00;
 * change both together.
 */
const POLICIES = {
  booking: '出发前三天 18:00 截止报名。付款后一个工作日内，领队会来电确认出行人信息。',
  admission: '请携带本人身份证件，按行程单上的时间到集合点。',
  cancellation: '出发前七天以上取消，全额退款；三至七天，退还八成；不足三天，扣除已经发生的费用。未成团全额退款。',
  logistics: '因天气调整行程时，领队会提前说明，并安排同等的内容。',
  afterSales: '行程结束后七天内，可在订单页申请售后。',
};

/**
 * The last numbers of the offers add up to the capacity given to departures: 8 and 2 make 10 for
 * the first journey, and the single offer of the second has all 12. TERMS is spread last into the
 * facts, so a journey that needs different terms must write them after it.
 */
export const journeys = (): Sketch[] => [
  {
    id: 'cangshan-indigo-journey',
    categoryCode: 'TRAVEL_DOMESTIC',
    territoryCode: '532900',
    title: '苍山下，染一匹蓝',
    subtitle: '从一株板蓝根到一块布，在周城的染坊里住四天',
    story:
      '周城人管扎染叫“疙瘩花”。布要先一针一针缝成疙瘩，再下缸，捞起，见风，由绿转蓝；深一点的颜色，这样的来回要走十几遍。\n\n这四天不赶路。我们上山认板蓝根，跟着染坊的阿孃学扎花，等布晾干的时候去喜洲赶早市，去洱海边看渔船收网。临走那天早上拆线，没有人能提前知道自己那块布会开出什么花。你带走它，也带走指甲缝里一个星期都洗不掉的蓝。',
    pictures: [
      ['COVER', 'dyedCloths', 'indigo'],
      ['HIGHLIGHT', 'river', 'dawn', '洱海的早晨'],
      ['HIGHLIGHT', 'teaHills', 'celadon', '苍山脚下的板蓝根地'],
      ['ITINERARY', 'courtyard', 'dusk', '傍晚到周城', 1],
      ['ITINERARY', 'teaHills', 'dawn', '上山割蓝草', 2],
      ['ITINERARY', 'lanternStreet', 'dawn', '喜洲的早市', 3],
      ['ITINERARY', 'foldedCloth', 'indigo', '拆线之后', 4],
      ['SERVICE_STANDARD', 'bedroom', 'dawn', '院子二楼的客房'],
      ['SERVICE_STANDARD', 'feast', 'autumn', '白族土八碗'],
      ['PLACE_STORY', 'stage', 'dusk', '大青树下的古戏台'],
      ['TRAVEL_FACT', 'plateau', 'celadon', '海拔约两千米，早晚凉'],
    ],
    facts: {
      departurePlace: '大理',
      destinationSummary: '周城、喜洲、洱海',
      durationDays: 4,
      itinerary: itinerary(
        [
          '到周城，先喝三道茶',
          '下午两点在大理站集合，沿苍山脚下向北到周城。住进染坊隔壁的院子，傍晚在大青树下走一圈，回来喝一苦、二甜、三回味的三道茶。',
        ],
        [
          '上山认蓝草，下午学扎花',
          '早上跟染匠上山看板蓝根地，回来看他怎样打靛、养缸。下午学三种针法，缝好自己的那块布。',
        ],
        ['下缸，然后去喜洲', '浸染、氧化、再浸染。布晾上竹竿以后去喜洲吃破酥粑粑，黄昏在海舌看渔船回来。'],
        ['拆线，看它开花', '漂洗，拆线，熨平。午饭后送回大理站，下午一点前后散团。'],
      ),
      transportStandard: '全程九座商务车，含大理站接送。',
      accommodationStandard: '周城白族院落三晚，独立卫浴，有电热毯。',
      diningStandard: '三早五正，其中一餐是土八碗。素食请在预订时说明。',
      inclusions: '行程内的住宿、餐食、用车、领队、染坊课程与材料、旅行意外险。',
      minimumGroupSize: '4 人成团',
      suitability: '适合八岁以上。第二天有约一小时的缓坡山路。',
      safetyNotice: '高原日晒强，请备好帽子。对植物染料过敏的人，下缸时请戴手套。',
      ...TERMS,
    },
    sessions: departures(4, 10, [7, 21, 42, 70]),
    offers: [
      ['双人同住 · 每人', 1700, 8],
      ['一人一间', 2100, 2],
    ],
    policies: POLICIES,
  },
  {
    id: 'jingning-bridges-journey',
    supplierId: 'lan-caiyue',
    salesState: 'PAUSED',
    categoryCode: 'TRAVEL_DOMESTIC',
    territoryCode: '331100',
    title: '过廊桥，到畲乡',
    subtitle: '走三座木拱廊桥，学织一段彩带',
    story:
      '景宁的山里还留着十几座木拱廊桥，不用一颗铁钉。我们沿着旧时挑盐的路走过其中三座，夜里住在畲寨，跟蓝采月学织一段有字的彩带。',
    pictures: [
      ['COVER', 'coveredBridge', 'celadon'],
      ['HIGHLIGHT', 'brocade', 'autumn', '彩带上的字'],
      ['ITINERARY', 'terraces', 'dawn', '郑坑的梯田', 2],
    ],
    facts: {
      departurePlace: '丽水',
      destinationSummary: '景宁',
      durationDays: 3,
      itinerary: itinerary(
        ['东坑的廊桥', '丽水站集合，午后沿溪步行，过三座廊桥。'],
        ['梯田与彩带', '清早看云海，下午在火塘边学织彩带。'],
        ['惠明茶', '在惠明寺旁的茶园喝茶，午饭后回丽水。'],
      ),
      transportStandard: '全程商务车，含丽水站接送。',
      accommodationStandard: '畲寨木楼两晚，独立卫浴。',
      diningStandard: '两早四正，有豆腐娘和乌米饭。',
      inclusions: '行程内的住宿、餐食、用车、领队、织带材料、旅行意外险。',
      minimumGroupSize: '6 人成团',
      suitability: '每天步行约六公里，有石阶。',
      safetyNotice: '雨后石阶湿滑，请穿防滑的鞋。',
      ...TERMS,
    },
    sessions: departures(3, 12, [28]),
    offers: [['双人同住 · 每人', 1200, 12]],
    policies: POLICIES,
  },
];
