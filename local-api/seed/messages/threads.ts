/*
 * Holds the seeded conversations and the replies given in place of a real partner. TALKS describes
 * each thread briefly, with ages in minutes and a count of unread messages; seedThreads turns that
 * into full threads with ids, timestamps and read marks. Timestamps are reckoned back from the
 * moment of the call, so the talks look equally recent whenever the data is seeded.
 */
import { channelNotice } from '../../records/merchants/merchantProfiles.ts';
import type { Thread, ThreadType } from '../../records/messages/threads.ts';

const TRAVELLER = 'user-traveller';
/**
 * In minutes, like DAY, to match minutesAgo.
 */
const HOUR = 60;
const DAY = 24 * HOUR;

/**
 * A null sender stands for the platform, which has no user id.
 */
type Line = [minutesAgo: number, senderId: string | null, content: string];

/**
 * The traveller opens the thread unless openerId says otherwise. `unread` counts the opener's
 * unread messages from the end and may not exceed the number of lines.
 */
interface Talk extends Pick<Thread, 'id' | 'type' | 'partnerId' | 'product'> {
  openerId?: string;
  unread?: number;
  lines: Line[];
}

/**
 * Lines are written oldest first, with falling minutes, because nothing sorts them later.
 */
const TALKS: Talk[] = [
  {
    id: 'thread-platform',
    type: 'PLATFORM_SUPPORT',
    partnerId: null,
    unread: 1,
    lines: [
      [9 * DAY, null, '欢迎来到QuenloTavrin。订单、支付和售后的进展都会留在这里；有疑问，也可以直接在这里问我们。'],
      [9 * DAY - 20, null, '实名认证已通过，现在可以下单和预订了。'],
      [2 * DAY, TRAVELLER, '上次用支付宝付款时跳出去了一次，会不会重复扣款？'],
      [
        2 * DAY - 12,
        null,
        '不会的，一个订单只会成功扣款一次。你也可以在支付宝账单里核对：https://www.alipay.com/，如有出入，把订单号发给我们就好。',
      ],
      [4 * HOUR + 45, null, '「周城扎染方巾」已支付成功，商家接单后会尽快发货。'],
    ],
  },
  {
    id: 'thread-platform-supplier',
    type: 'PLATFORM_SUPPORT',
    openerId: 'user-supplier',
    partnerId: null,
    unread: 1,
    lines: [[4 * HOUR + 45, null, '新订单「周城扎染方巾」已付款，请尽快确认并安排履约。']],
  },
  {
    id: 'thread-platform-channels',
    type: 'PLATFORM_SUPPORT',
    openerId: 'user-merchant-channels',
    partnerId: null,
    unread: 2,
    lines: [
      [DAY, null, channelNotice('ALIPAY')],
      [DAY, null, channelNotice('WECHAT')],
    ],
  },
  {
    id: 'thread-zharan',
    type: 'PRODUCT_SUPPORT',
    partnerId: 'duan-ruoxi',
    product: { id: 'goods-zhoucheng-zharan', name: '周城板蓝根扎染' },
    unread: 1,
    lines: [
      [3 * HOUR, TRAVELLER, '你好，桌旗第一次下水会掉色吗？'],
      [2 * HOUR + 40, 'duan-ruoxi', '会有一点浮色。头两次用冷水单独洗，加一勺盐，阴干就好。'],
      [2 * HOUR + 30, TRAVELLER, '好的。花样可以挑吗？想要蝴蝶多一点的。'],
      [42, 'duan-ruoxi', '可以的，下单后在这里说一声，我从这一缸里给你挑。'],
    ],
  },
  {
    id: 'thread-mushrooms',
    type: 'PRODUCT_SUPPORT',
    partnerId: 'user-supplier',
    product: { id: 'goods-cangshan-jun', name: '苍山西坡鲜菌' },
    lines: [
      [4 * DAY, TRAVELLER, '寄到杭州要几天？收到以后能放多久？'],
      [
        4 * DAY - 25,
        'user-supplier',
        '当天采、当天发冷链，一般第三天到。不要洗，用纸包好冷藏，两天内吃完，一定要炒熟。',
      ],
    ],
  },
  {
    id: 'thread-wanqiu',
    type: 'DIRECT',
    partnerId: 'yang-wanqiu',
    lines: [
      [DAY + 2 * HOUR, TRAVELLER, '晚秋你好，鼓楼那段大歌我听了好多遍。去寨子里的话，哪天能听到？'],
      [DAY, 'yang-wanqiu', '谢谢你喜欢。周六晚上歌队都在鼓楼，来早一点，可以坐在火塘边上。'],
    ],
  },
];

/**
 * `read` holds how many messages each side has seen. The dyeing thread has four lines and one
 * unread, so the opener stands at 3 and the partner at 4. With a null partner the spread adds
 * nothing, which keeps a "null" key out.
 */
export const seedThreads = (): Thread[] =>
  TALKS.map(({ lines, unread = 0, openerId = TRAVELLER, ...talk }) => ({
    ...talk,
    openerId,
    messages: lines.map(([minutesAgo, senderId, content], index) => ({
      id: `${talk.id}-${index + 1}`,
      senderId,
      content,
      createdAt: new Date(Date.now() - minutesAgo * 60_000).toISOString(),
    })),
    read: { [openerId]: lines.length - unread, ...(talk.partnerId && { [talk.partnerId]: lines.length }) },
    removed: {},
  }));

/** Said one after the other; the last one again and again. */
export const STAND_IN_REPLIES: Record<ThreadType, string[]> = {
  PLATFORM_SUPPORT: [
    '你好，留言已经收到。如果和订单有关，请把订单号一并发来，我们马上帮你查。',
    '已经记下了，有进展会第一时间在这里告诉你。',
  ],
  PRODUCT_SUPPORT: ['你好，看到了。我去确认一下，今天之内给你准信。', '好的，记下了。还有想问的，随时留言。'],
  DIRECT: ['谢谢你的留言，刚忙完才看到。想问什么，尽管说。', '好呀，等你来。'],
};
