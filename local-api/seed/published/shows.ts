/*
 * Sketches two live performances, each with three Saturday evening sessions reckoned from today's
 * date in China. The sketches are plain data until `publishedFrom` turns them into products and
 * gives sessions and offers their ids. Both shows share the same rules and policies, so an edit to
 * either text changes both.
 */
import { SATURDAY, type Sketch, timeInChina, weekdayAfter } from './sketch.ts';

/**
 * Starting the offsets at 1 keeps today out. On a Friday the first session is tomorrow, on a
 * Saturday it is a week away; 8 and 15 then give the two Saturdays after it.
 */
const evenings = (venueName: string, venueAddress: string, capacity: number) =>
  [1, 8, 15].map((days) => {
    const day = weekdayAfter(days, SATURDAY);
    return {
      name: '周六晚场 19:30',
      startsAt: timeInChina(day, '19:30'),
      bookingDeadlineAt: timeInChina(day, '17:30'),
      capacity,
      venueName,
      venueAddress,
    };
  });

/**
 * Spread into the facts of each show beside its own programme.
 */
const RULES = {
  admissionRules: '一人一票，身高 1.2 米以下的儿童由大人带着免票。',
  safetyRules: '场地是木结构，请勿吸烟；演出时请不要用闪光灯。',
};

/**
 * The two hours named for booking match the 17:30 deadline before a 19:30 start in `evenings`;
 * change them together.
 */
const POLICIES = {
  booking: '开演前两小时停止售票。',
  admission: '开演前三十分钟起，凭订单和联系人手机号入场。',
  cancellation: '开演前二十四小时以上可全额退票，此后不退不改。因故停演全额退款。',
  afterSales: '演出结束后三天内，可在订单页申请售后。',
};

/**
 * A function, so that the dates are worked out at the call. The places of a show's offers add up
 * to the capacity of one session: 48 + 12 = 60 and 64 + 16 = 80.
 */
export const shows = (): Sketch[] => [
  {
    id: 'gulou-grand-song',
    supplierId: 'user-gulou-troupe',
    categoryCode: 'PERFORMANCE_LIVE',
    territoryCode: '522600',
    title: '鼓楼下的大歌',
    subtitle: '没有指挥，没有伴奏，围着火塘听一晚侗族大歌',
    story:
      '天黑以后，寨里的歌队陆续走进鼓楼，在火塘边的长凳上坐下。一个人起头，众人的低音跟着铺开，高音再从里面升起来，像蝉，像溪水。\n\n歌师杨晚秋会在每首歌之前讲一讲它唱的是什么。最后一首，客人也要开口。',
    pictures: [
      ['COVER', 'drumTower', 'night'],
      ['DETAIL', 'bonfire', 'night', '散场前的多耶'],
    ],
    facts: {
      organizerName: '从江鼓楼歌队演艺有限公司',
      performanceName: '鼓楼下的大歌',
      programs: [
        { name: '拦路歌', performers: ['寨中女歌队'] },
        { name: '蝉之歌', performers: ['杨晚秋', '童声歌队'] },
        { name: '多耶', performers: ['全体歌队与来客'] },
      ],
      ...RULES,
    },
    sessions: evenings('小黄侗寨鼓楼', '贵州省从江县高增乡小黄村', 60),
    offers: [
      ['长凳席', 70, 48],
      ['火塘席 · 含油茶', 120, 12],
    ],
    policies: POLICIES,
  },
  {
    id: 'zhoucheng-ballad-night',
    categoryCode: 'PERFORMANCE_LIVE',
    territoryCode: '532900',
    title: '古戏台的大本曲',
    subtitle: '一人唱，一人弹三弦，一个故事唱一晚',
    story:
      '周城的戏台立在两棵大青树对面，白天台下是菜市。收了摊，摆上条凳，就是听大本曲的地方。唱词是白语，台侧有汉字的字幕。',
    pictures: [
      ['COVER', 'stage', 'dusk'],
      ['DETAIL', 'strings', 'autumn', '龙头三弦'],
    ],
    facts: {
      organizerName: '大理苍山物产文旅有限公司',
      performanceName: '古戏台的大本曲',
      programs: [
        { name: '开场 · 霸王鞭', performers: ['周城村文艺队'] },
        { name: '大本曲《望夫云》', performers: ['赵云弦', '杨海月'] },
      ],
      ...RULES,
    },
    sessions: evenings('周城古戏台', '云南省大理市喜洲镇周城村', 80),
    offers: [
      ['条凳席', 50, 64],
      ['茶座 · 含三道茶', 90, 16],
    ],
    policies: POLICIES,
  },
];
