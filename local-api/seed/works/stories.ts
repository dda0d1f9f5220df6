/*
 * Holds the seeded picture stories as plain data, together with the types that fix their form. A
 * story is a header, an ordered run of illustrated pages and optional closing matter such as
 * explanatory notes, tags and links to other records. Pictures are named by scene and hour, people
 * and works by id, so the stories contain no picture addresses or copied profiles. Nothing is
 * computed here, and the links between a story and other seeded records hold only as long as the
 * ids are spelt the same on both sides.
 */
import type { Hour } from '../../pictures/hours.ts';
import type { Scene } from '../../pictures/scenes.ts';

/**
 * One picture with the text that belongs to it. Text, caption and picture are required, so a
 * passage without a picture cannot be a page; it goes into the story's ending instead. Pages have
 * no id or number of their own, and their place in the array is the only thing that tells them
 * apart.
 */
interface StoryPage {
  /**
   * Left out for stories told without chapters. The stories below are consistent in this: either
   * each page has a heading, as in 'image-story-wan', or none has, as in 'image-story-heitao'. A
   * reader of this type still has to handle a missing heading page by page, because the type does
   * not enforce that consistency.
   */
  heading?: string;
  /**
   * A "\n" inside the string separates paragraphs, as on the first page of 'image-story-geshi'.
   * HTML folds a plain line break into a space, so whatever displays the text must split on it or
   * preserve it. An "@" followed by a name marks a mention, whose id belongs in the story's
   * references. Speech is set in curly quotation marks, which need no escaping in these
   * single-quoted strings; a straight apostrophe would end the string.
   */
  text: string;
  /** Under the page's picture. */
  caption: string;
  /**
   * Both halves are checked against the unions of scene and hour, so a misspelt name fails type
   * checking instead of giving a broken picture. The hour is a named mood more than a clock time:
   * 'snow', 'autumn' and 'indigo' stand beside 'dawn' and 'night'. Different stories may use the
   * same pair, as three of them do with 'waterTown' at 'dusk', but within a story no pair occurs
   * twice, so its pages do not repeat a picture's description.
   */
  picture: [scene: Scene, hour: Hour];
}

/**
 * The required fields are enough for a story to stand alone: id, author, title, deck, pages and
 * date. The optional ones may be absent altogether, not merely empty, so readers need a fallback
 * before they loop over notes, tags, people or references.
 */
export interface Story {
  /**
   * Other seeded records point here by this exact string: the comment threads are keyed by
   * 'image-story-geshi' and 'image-story-wan', and renaming either story would leave its comments
   * without a work. The prefix matters too, because 'film-xunlu' and 'image-story-xunlu' differ in
   * nothing else. It cannot be relied on to recognise a story, however, since the id '1024' has
   * none. That id is a string of digits, and as an object key it would be enumerated ahead of the
   * others, whatever the insertion order.
   */
  id: string;
  /**
   * The id of a person, not a name to display; the comment threads and the seeded businesses use
   * ids of the same form. It does not say whose voice tells the story. The texts mostly speak of
   * this person in the third person, and the "I" at the end of 'image-story-changdiao' is the
   * interviewer. No two stories below share an author.
   */
  by: string;
  title: string;
  /**
   * A line or two that introduces the story. It is required and written for the purpose, not cut
   * from the first page, so editing the pages does not update it.
   */
  deck: string;
  /**
   * Stands apart from the pages and need not occur in their text, so it cannot be located there by
   * searching. Eight of the stories have one. It may contain a "\n" where the line is meant to
   * break, as in 'image-story-zharan' and 'image-story-laowu', and needs the same care in display
   * as a page's text.
   */
  quote?: string;
  /**
   * Reading order is array order. The stories below have between three and eight pages, but the
   * type also permits an empty array, so code that takes a cover from the first page should not
   * assume there is one. Inserting a page shifts the position of those after it, which matters to
   * anything that remembers a page by its index.
   */
  pages: StoryPage[];
  /** Text after the last page, without a picture of its own. */
  ending?: string;
  /**
   * Short explanations of terms, shown by title and body. They are not anchored to a place in the
   * text: a title may be a word from a page, such as the plant in 'image-story-zharan', or may
   * occur on no page at all, like the second note of the same story. A note therefore survives
   * edits to the pages, but nothing signals when the passage it explains is gone.
   */
  notes?: { title: string; body: string }[];
  /**
   * Free text without a fixed vocabulary, so two stories share a tag only if it is written
   * identically. They name a craft or custom, a people or a place, mixed in one list with nothing
   * to tell the kinds apart.
   */
  tags?: string[];
  /**
   * Labels to display, not ids: an entry may be a whole group, as in 'image-story-geshi', or carry
   * a person's office before the name, as in 'image-story-titian'. Links belong in references,
   * which holds ids. The two lists are independent, and references also names films that the text
   * never mentions. For a mention it is needed, since the sentence may run on straight after the
   * name without a space, as in the ending of 'image-story-tangka', and the text alone does not
   * show where the name stops.
   */
  people?: string[];
  /** Ids of the people and works that the text mentions after "@". */
  references?: string[];
  /** "YYYY-MM-DD" */
  publishedOn: string;
}

/**
 * The order is set by hand and is not chronological: the first four stories date from 1 December,
 * 10 November, 22 October and 4 December, and the newest, 'image-story-yupi', comes near the end.
 * A list by date has to sort on publishedOn; its zero-padded form makes plain string comparison
 * give the right order, and no two dates are equal. The latest is 2025-12-09, a day before the
 * seeded comments begin. A commented story dated later than those comments would have been
 * discussed before it appeared.
 */
export const STORIES: Story[] = [
  {
    id: 'image-story-geshi',
    by: 'yang-wanqiu',
    title: '歌师的旧账簿',
    deck: '她把两百多首歌记在一本账簿里，用的是只有自己看得懂的记号。',
    quote: '歌是借来的，唱完要还给后面的人。',
    pages: [
      {
        heading: '一本账簿',
        text: '侗族没有自己的文字，歌就住在人的嘴里。杨晚秋怕它们走丢，就画圈、画点、画小鸟：圈是换气，点是低音，小鸟是高音飞起来的地方。\n账簿原来的主人是她父亲，前半本记着桐油和盐。',
        caption: '前半本是盐，后半本是歌',
        picture: ['drumTower', 'dawn'],
      },
      {
        heading: '三个声部',
        text: '孩子们分坐三边。低音的孩子要最稳，因为歌的房子盖在他们身上；高音的孩子要最轻，她们是屋顶上的鸟。\n有个男孩总是抢拍，她就让他去河边，把手伸进水里，数一百下再回来。',
        caption: '排练在风雨桥上，桥下的水也算一个声部',
        picture: ['coveredBridge', 'celadon'],
      },
      {
        heading: '还歌',
        text: '每年除夕，她把新学会的孩子领到鼓楼正中，自己退到人群后面。\n“我小时候坐在那里，”她指着火塘右边，“教我的人退到这里。”',
        caption: '除夕夜，火塘右边又坐满了',
        picture: ['drumTower', 'night'],
      },
    ],
    notes: [{ title: '大歌', body: '侗族大歌是多声部、无指挥、无伴奏的民间合唱，通常在鼓楼和重要的节日里演唱。' }],
    tags: ['侗族大歌', '鼓楼', '从江'],
    people: ['杨晚秋', '小黄歌队的孩子们'],
    references: ['film-gulou-wange'],
    publishedOn: '2025-12-01',
  },
  {
    id: 'image-story-kongbai',
    by: 'wu-yinduo',
    title: '银匠的女儿拿起了锤子',
    deck: '父亲说，女孩子的手是戴银的，不是打银的。',
    pages: [
      {
        heading: '十七岁',
        text: '那年冬天父亲的手冻裂了，订单却排到了开春。吴银朵坐到炉子前面，说，我看了十年，让我试一只耳环。\n父亲没有答应，也没有拦。',
        caption: '第一只耳环歪了，她一直戴着',
        picture: ['silver', 'dusk'],
      },
      {
        heading: '花是从背面长出来的',
        text: '錾花要在背面敲，正面才鼓起来。敲得太重，花就破了；太轻，花不肯开。她把耳朵贴近，听声音判断厚薄。',
        caption: '十二种錾子，都是自己打的',
        picture: ['bronzeDrum', 'night'],
      },
      {
        heading: '姑娘们的节日',
        text: '姊妹节那天，寨子里的姑娘把全部的银穿在身上，十几斤重，走起来像下雨。吴银朵站在人群外面听，听得出哪一阵雨是自己打的。',
        caption: '银响的时候，不用看也知道谁来了',
        picture: ['lanternStreet', 'dusk'],
      },
      {
        heading: '一斤银，一个冬天',
        text: '现在她带两个徒弟，都是女孩。第一课不教拿锤子，教生火。\n“火认得你了，银才认得你。”',
        caption: '炉火整个冬天都不熄',
        picture: ['drumTower', 'snow'],
      },
    ],
    notes: [{ title: '錾刻', body: '用钢錾和小锤在金属表面敲出凹凸花纹的工艺，通常在松香胶板上进行。' }],
    tags: ['苗族银饰', '錾刻', '姊妹节'],
    references: ['film-yinjiao'],
    publishedOn: '2025-11-10',
  },
  {
    id: 'image-story-zharan',
    by: 'duan-ruoxi',
    title: '打一个结，要用一辈子',
    deck: '四代人，六口缸，和一种急不来的蓝。',
    quote: '布记得每一根线勒过它的地方，\n那些地方后来都成了花。',
    pages: [
      {
        heading: '缸是活的',
        text: '染缸要喂。米酒、石灰、板蓝根，天冷了还得盖被子。早上掀开盖子，水面浮着一层紫色的泡沫，叫“靛花”，有花，缸就醒着。',
        caption: '六口缸里，最老的一口比父亲年纪大',
        picture: ['ceramics', 'indigo'],
      },
      {
        heading: '奶奶的蝴蝶',
        text: '奶奶扎的蝴蝶，翅膀上有十四道褶。段若溪数过很多次，照着做，飞不起来。后来奶奶说，第七道要松一点，蝴蝶也要喘气的。',
        caption: '拆线之前，谁也不知道它会不会飞',
        picture: ['dyedCloths', 'dawn'],
      },
      {
        heading: '晾在风里',
        text: '布从缸里出来是绿的，见了空气，慢慢变蓝。客人都爱看这一刻，不说话，像看日出。',
        caption: '绿到蓝，大约四分钟',
        picture: ['dyedCloths', 'indigo'],
      },
      {
        heading: '两间屋子',
        text: '院子西边的两间屋子，原来堆布，现在住人。被面是自己染的，茶是隔壁家的。\n有人住了三天，走的时候把自己的白衬衫也留下来，说，染好了寄给我，颜色你定。',
        caption: '那件衬衫，后来下了九次缸',
        picture: ['waterTown', 'dusk'],
      },
    ],
    notes: [
      { title: '板蓝根', body: '这里指制作靛蓝的马蓝等植物，叶子浸泡发酵后沉淀出靛泥。' },
      { title: '疙瘩花', body: '当地人对扎染的旧称，因布面扎满线结而得名。' },
    ],
    tags: ['白族扎染', '靛蓝', '周城'],
    references: ['film-cangshan-lan', 'film-shai-bu'],
    publishedOn: '2025-10-22',
  },
  {
    id: 'image-story-titian',
    by: 'li-zhema',
    title: '山顶的树，管着山脚的田',
    deck: '一千三百年，三千级台阶，和一个分水的木刻。',
    pages: [
      {
        heading: '水从哪里来',
        text: '寨子上面是林子，谁也不许砍。雾进了林子就变成水，水进了寨子先过水碓，再过鱼塘，最后才到田里。走完三千级，它又变成雾回来。',
        caption: '早上六点，雾还在回来的路上',
        picture: ['terraces', 'celadon'],
      },
      {
        heading: '一块木头分水',
        text: '沟口横着一块木头，刻着宽窄不同的槽。谁家田多，槽就宽一点。没有人看守，也没有人动过。\n李者玛说，动了木刻的人，晚上睡不着。',
        caption: '木刻换过很多块，刻度从来没变',
        picture: ['river', 'celadon'],
      },
      {
        heading: '蘑菇房',
        text: '茅草顶厚厚的，像一朵蘑菇。一楼养牛，二楼住人，火塘上挂着去年的玉米。客人睡在靠窗的一头，醒来就看见田。',
        caption: '窗子正对着第一缕光',
        picture: ['terraces', 'dawn'],
      },
      {
        heading: '长街宴',
        text: '十月年，一百多张桌子从寨头摆到寨尾。最年长的人坐第一桌，最小的孩子跑在桌子底下。',
        caption: '一百二十七张桌子，一道不重样',
        picture: ['feast', 'autumn'],
      },
      {
        heading: '冬水',
        text: '收完稻子，田里只留水。别人说这时候没什么可看，李者玛说，这时候田在照镜子。',
        caption: '田在照镜子',
        picture: ['terraces', 'dusk'],
      },
    ],
    notes: [{ title: '木刻分水', body: '哈尼族村寨约定用水量的传统办法，由沟长在水口安放刻槽的横木。' }],
    tags: ['哈尼梯田', '木刻分水', '长街宴'],
    people: ['李者玛', '沟长李学明'],
    references: ['film-kai-yangmen'],
    publishedOn: '2025-12-04',
  },
  {
    id: 'image-story-heitao',
    by: 'yan-hanmai',
    title: '用稻草烧出来的陶',
    deck: '没有窑。把罐子和稻草堆在一起，点火，然后等下雨以前的那阵风。',
    pages: [
      {
        text: '岩罕迈的院墙是用坏罐子垒的。裂了口的、歪了脖子的、烧花了脸的，一层一层，垒到齐肩高。客人夸墙好看，他说，那是我三十年的错。',
        caption: '三十年的错，齐肩高',
        picture: ['ceramics', 'autumn'],
      },
      {
        text: '泥取自江湾。要筛，要捶，要醒一夜。“人睡一夜会忘掉生气，泥也一样。”慢轮是木头的，用脚趾拨，转得比想心事还慢。',
        caption: '江湾里的泥，最细的一层在水下一尺',
        picture: ['river', 'autumn'],
      },
      {
        text: '烧陶那天全寨都会来，带着自己家的稻草。火灭以后谁也不许去碰，要等灰自己凉。孩子们围着灰堆睡着了，醒来时，罐子已经摆成一排。',
        caption: '灰凉了，罐子就长大了',
        picture: ['lanternStreet', 'autumn'],
      },
    ],
    tags: ['慢轮制陶', '傣族', '勐海'],
    references: ['film-manlun'],
    publishedOn: '2025-09-03',
  },
  {
    id: 'image-story-heizhangpeng',
    by: 'zeren-yangcuo',
    title: '黑帐篷会呼吸',
    deck: '晴天它张开，雨天它收紧。祖母织了三年，母亲补了二十年。',
    quote: '帐篷里没有门，所以谁都可以进来。',
    pages: [
      {
        heading: '牛毛',
        text: '牦牛毛捻成线，织成一尺宽的长条，再缝起来。晴天，毛线之间有缝，看得见星星；下雨，毛线吸了水胀开，一滴也漏不下来。',
        caption: '从里面看，白天也有星星',
        picture: ['plateau', 'indigo'],
      },
      {
        heading: '炉子在中间',
        text: '进门左边坐客人，右边坐家里人，中间是炉子。茶一直在上面，谁口渴谁自己倒，倒满，不然主人会站起来。',
        caption: '先喝茶，再说话',
        picture: ['feast', 'dusk'],
      },
      {
        heading: '搬家',
        text: '草低了就搬。帐篷卷起来，刚好是一头牦牛的重量。泽仁央措小时候坐在帐篷卷上，觉得自己骑着整个家。',
        caption: '一个家，一头牦牛',
        picture: ['grassland', 'celadon'],
      },
      {
        heading: '冬天',
        text: '冬天他们住进镇上的石头房子，有暖气，有网络。祖母每晚都要出去站一会儿。\n“墙不透气，”她说，“我出去替它喘一口。”',
        caption: '镇子睡了，山还醒着',
        picture: ['plateau', 'snow'],
      },
    ],
    tags: ['牧区生活', '黑帐篷', '理塘'],
    references: ['film-xia-muchang'],
    publishedOn: '2025-08-20',
  },
  {
    id: 'image-story-zangzhi',
    by: 'wangdui-jiacuo',
    title: '有毒的草，长命的纸',
    deck: '狼毒草让牛羊绕着走，也让虫子绕着走。',
    pages: [
      {
        heading: '挖根',
        text: '草原上开得最好看的花，牧人最讨厌。旺堆加措提着小镐去挖它的根，挖一棵，补一把草籽。“借了山的东西，要留个坑给别的草。”',
        caption: '挖一棵，补一把草籽',
        picture: ['grassland', 'dawn'],
      },
      {
        heading: '一瓢水',
        text: '纸浆倒进浮在水上的纱框，用手掌轻轻拨匀。多一分力，纸就有云；少一分力，纸就有洞。他喜欢有云的。',
        caption: '水面平了，纸就平了',
        picture: ['river', 'dawn'],
      },
      {
        heading: '晒一个上午',
        text: '高原的太阳好，三个小时就干。揭下来的时候有“嚓”的一声，他的小孙女说，那是纸在说早上好。',
        caption: '三十张，不多也不少',
        picture: ['plateau', 'dawn'],
      },
    ],
    notes: [{ title: '狼毒', body: '多年生草本，全株有毒。制纸时手上会起疹，老匠人多戴手套或轮换着做。' }],
    tags: ['藏纸', '狼毒草', '尼木'],
    references: ['film-zangzhi', 'gengdeng'],
    ending: '这些纸，一半送去寺里补经书，一半寄给画唐卡的@更登。',
    publishedOn: '2025-06-08',
  },
  {
    id: 'image-story-gaotai',
    by: 'ayixiamu',
    title: '土巷子里的三种颜色',
    deck: '门是蓝的，墙是黄的，她手里的线什么颜色都有。',
    pages: [
      {
        heading: '铺六角砖的，走得通',
        text: '高台的巷子像线团。老人教她认路：地上铺六角砖的，能走通；铺长方砖的，走到头是别人家的茶。阿依夏木说，走错也不要紧，茶是真的。',
        caption: '走错了，就喝茶',
        picture: ['caveVillage', 'autumn'],
      },
      {
        heading: '把图案绑在线上',
        text: '织布之前，先把几百根经线绷紧，照着心里的花样用树皮扎住，再下染缸。扎住的地方不上色，解开，再扎别处，再染一次。三种颜色，要扎三遍。',
        caption: '先有花，后有布',
        picture: ['brocade', 'autumn'],
      },
      {
        heading: '石榴树下',
        text: '新娘来挑裙子，不问价钱，先把布举起来对着太阳。阿依夏木等着那一声“啊”。有那一声，就是她的。',
        caption: '等一声“啊”',
        picture: ['umbrellas', 'autumn'],
      },
      {
        heading: '巴扎日',
        text: '星期天她背着布去巴扎，中午换回羊肉、杏干和一把新梭子。回家的路上驴车响着铃，她坐在后面，脚一晃一晃，像还踩着织机。',
        caption: '巴扎日的傍晚，路上全是铃声',
        picture: ['desert', 'dusk'],
      },
    ],
    tags: ['艾德莱斯绸', '喀什', '扎经染色'],
    references: ['film-aidelaisi'],
    publishedOn: '2025-10-02',
  },
  {
    id: 'image-story-changdiao',
    by: 'suhe',
    title: '三次听见同一首歌',
    deck: '第一次在马背上，第二次在火车上，第三次在一个没有草的地方。',
    quote: '草原没有回声，所以歌要唱得长。',
    pages: [
      {
        text: '记得第一次听见那首歌，苏和五岁，睡在父亲的马背上。歌声从后背传过来，他以为是马在唱。',
        caption: '他以为是马在唱',
        picture: ['grassland', 'dawn'],
      },
      {
        text: '当我第二次听见它，苏和说，是在去南方的火车上。隔壁车厢有个老人哼了半句，我走过去，把后半句接上了。我们谁也没问谁的名字。',
        caption: '半句在隔壁，半句在这里',
        picture: ['grassland', 'dusk'],
      },
      {
        text: '而第三次，是在城里的录音棚。四面都是海绵，歌出去就没有回来。他唱到一半停下来，问能不能把门打开。录音师打开门，外面是停车场，有一点风。',
        caption: '有一点风，就够了',
        picture: ['strings', 'night'],
      },
      {
        text: '采访结束的时候，他送我到坡下，自己往回走。走出很远，歌才起来。我站着听完，天已经黑了。',
        caption: '歌比人走得慢',
        picture: ['grassland', 'night'],
      },
    ],
    notes: [{ title: '长调', body: '蒙古族的自由节奏民歌，字少腔长，多用装饰性的颤音“诺古拉”。' }],
    tags: ['蒙古族长调', '马头琴', '乌珠穆沁'],
    references: ['film-changdiao'],
    publishedOn: '2025-11-30',
  },
  {
    id: 'image-story-xunlu',
    by: 'nuomin',
    title: '它们只是愿意回来',
    deck: '林子里没有围栏。驯鹿走了，又自己回来，因为这里有盐，还有诺敏。',
    pages: [
      {
        heading: '名字',
        text: '四十一头驯鹿，四十一个名字。有的叫“石头”，有的叫“星期三”，有的叫“别踩我”。母亲说，有名字的，就不会走丢。',
        caption: '“别踩我”站在最前面',
        picture: ['snowForest', 'snow'],
      },
      {
        heading: '苔藓',
        text: '它们只吃一种白色的苔藓，一寸要长十年。吃完一片，就得搬到别处去，等它慢慢长。所以猎民点每年都在换地方，帐篷的烟在林子里画圈。',
        caption: '一寸苔藓，十年',
        picture: ['snowForest', 'celadon'],
      },
      {
        heading: '烟',
        text: '夏天蚊子多，母亲在空地上点起湿木头，驯鹿自己走到烟里站着，闭上眼睛。客人也走进去站着，闭上眼睛。',
        caption: '夏天，大家都站在烟里',
        picture: ['snowForest', 'dawn'],
      },
      {
        heading: '桦树皮',
        text: '冬天的晚上，诺敏把六月存下的树皮拿出来，咬花。折好，用牙轻轻咬，打开就是对称的雪花。\n这是母亲教的，母亲的牙已经不多了，现在由她来咬。',
        caption: '用牙咬出来的雪花',
        picture: ['windowFlower', 'snow'],
      },
      {
        heading: '迟到',
        text: '最小的那头叫“迟到”。有一年它三个月没有回来，开春的时候带着一头小鹿站在帐篷外面。\n诺敏给小鹿起名“准时”。',
        caption: '“迟到”和“准时”',
        picture: ['snowForest', 'dusk'],
      },
    ],
    tags: ['驯鹿', '鄂温克族', '根河'],
    references: ['film-xunlu', 'film-huashu-he'],
    publishedOn: '2025-12-06',
  },
  {
    id: 'image-story-tangka',
    by: 'gengdeng',
    title: '石头磨成的天空',
    deck: '青金石是天，孔雀石是山，朱砂是衣裳。',
    pages: [
      {
        heading: '磨',
        text: '矿石敲碎，加水，在石臼里磨。磨一天，是粗蓝；磨七天，是天空。更登八岁进画室，磨了两年石头，第三年才拿笔。',
        caption: '磨七天，才是天空',
        picture: ['ceramics', 'indigo'],
      },
      {
        heading: '格子',
        text: '画之前先打格子。眉心到鼻尖几指，肩膀到肚脐几指，书上都写着。他说，格子不是笼子，是路。走熟了，就可以看风景。',
        caption: '格子是路',
        picture: ['windowFlower', 'autumn'],
      },
      {
        heading: '金',
        text: '金箔研成泥，画上去是暗的。要用玛瑙笔一点点磨，磨到哪里，哪里就亮。学徒们最喜欢看师傅磨金，像看人点灯。',
        caption: '磨到哪里，哪里就亮',
        picture: ['bronzeDrum', 'dusk'],
      },
    ],
    notes: [{ title: '热贡', body: '同仁一带的旧称，意为“金色谷地”，以唐卡、堆绣和泥塑闻名。' }],
    tags: ['唐卡', '矿物颜料', '热贡艺术'],
    references: ['film-kaiyan', 'wangdui-jiacuo'],
    ending: '颜料还要配一张好纸打底稿。更登用的，是@旺堆加措从尼木寄来的。',
    publishedOn: '2025-07-15',
  },
  {
    id: 'image-story-jianzhi',
    by: 'gao-guiqiao',
    title: '窑洞的窗子会讲故事',
    deck: '三十六个格子，三十六朵花，从左上角开始读。',
    quote: '剪子走到哪儿，心就到哪儿。',
    pages: [
      {
        heading: '第一格是牛',
        text: '高桂巧的窗子总从一头牛开始。她出嫁那天，娘家陪了一头牛，走了三十里。后来牛老了，她把它剪下来，贴在最亮的地方。',
        caption: '最亮的一格，留给牛',
        picture: ['windowFlower', 'dawn'],
      },
      {
        heading: '中间是抓髻娃娃',
        text: '头上两个髻，手里两只鸡。谁家孩子生病，就来求一个。她剪的时候要念那孩子的小名，剪完吹一口气，说，回来吧。',
        caption: '念着小名剪',
        picture: ['windowFlower', 'dusk'],
      },
      {
        heading: '右下角空着',
        text: '最后一格每年都空着，留给这一年还没回家的人。大年三十晚上，门一响，她就现剪一朵贴上去。\n去年是小儿子，带着一面鼓。',
        caption: '门一响，就剪一朵',
        picture: ['caveVillage', 'snow'],
      },
      {
        heading: '揭下来',
        text: '旧窗花不扔，夹在一本厚书里。书已经合不上了。\n“那是我的日记，”她说，“我不会写字。”',
        caption: '合不上的日记',
        picture: ['caveVillage', 'autumn'],
      },
    ],
    tags: ['安塞剪纸', '窑洞', '年俗'],
    references: ['film-chuanghua'],
    publishedOn: '2025-01-20',
  },
  {
    id: 'image-story-huamo',
    by: 'hou-qiaozhi',
    title: '一座枣山，要让它自己站起来',
    deck: '面发得好不好，听声音就知道。',
    pages: [
      {
        text: '腊月二十五，侯巧枝把最大的面盆端到炕上，盖两层棉被。半夜里她起来听，面在盆里轻轻地响，像有人翻身。“醒了。”她说。',
        caption: '面在棉被底下翻身',
        picture: ['feast', 'snow'],
      },
      {
        text: '剪刀剪出鳞，梳子压出翅膀，黑豆是眼睛，红枣是日子。小孙女捏了一只不知道是什么的动物，也上了笼，蒸出来，大家都说像爷爷。',
        caption: '大家都说像爷爷',
        picture: ['feast', 'autumn'],
      },
      {
        text: '枣山供在正中，从初一看到十五，然后掰开，一人一块。咬到钱的人要请全家看戏。侯巧枝每年都知道钱在哪里，每年都没有说。',
        caption: '钱在哪里，她知道',
        picture: ['lanternStreet', 'dusk'],
      },
    ],
    tags: ['花馍', '枣山', '晋中年俗'],
    references: ['film-huamo'],
    publishedOn: '2025-01-25',
  },
  {
    id: 'image-story-laowu',
    by: 'shen-zhiyuan',
    title: '替一个村子保管声音',
    deck: '九年，四百多段录音，和一台不肯坏的收音机。',
    quote: '声音放久了会变轻，\n所以要常常拿出来听。',
    pages: [
      {
        heading: '第一盘',
        text: '沈知远录下的第一个声音，是房东扫院子。竹扫帚划过青石板，停一下，再划过去。房东已经不在了，每年清明，他放给房东的女儿听。',
        caption: '扫帚停下来的地方，是一棵桂花树',
        picture: ['waterTown', 'celadon'],
      },
      {
        heading: '山那边的歌',
        text: '为了录畲族山歌，他翻过三座山，到景宁去找@蓝采月。她说，歌不是唱给机器的，你得唱一句回我。\n他五音不全，唱了。她笑得蹲在地上，然后一口气唱了十一首。',
        caption: '一句跑调的，换了十一首',
        picture: ['teaHills', 'dawn'],
      },
      {
        heading: '念一遍',
        text: '写好的文章，他要先念给当事人听。有人听完说，把我写得太好了，改坏一点。有人什么也没说，给他端来一碗面，卧了两个蛋。',
        caption: '两个蛋，就是同意了',
        picture: ['feast', 'celadon'],
      },
      {
        heading: '老屋',
        text: '存声音的屋子朝南，有四排木架。来的人可以自己挑一盘，坐在天井里听。下雨的时候，天井也会录进去。',
        caption: '下雨的时候，雨也在听',
        picture: ['waterTown', 'indigo'],
      },
      {
        heading: '空白带',
        text: '架子最下面一层是空白的。他说那是给还没有出生的人留的。',
        caption: '最下面一层，留给以后',
        picture: ['teaHills', 'celadon'],
      },
    ],
    tags: ['口述史', '声音档案', '松阳老屋'],
    people: ['沈知远', '蓝采月'],
    references: ['lan-caiyue', 'film-caicha-diao'],
    publishedOn: '2025-11-22',
  },
  {
    id: 'image-story-caidai',
    by: 'lan-caiyue',
    title: '带子上的字，山认得',
    deck: '彩带中间有一行花纹，像字，又不是字。',
    pages: [
      {
        heading: '第一批“字”',
        text: '祖母指着带子教她：这个是田，这个是水，这个是太阳刚出来，这个是有人在远处。蓝采月上学以后才知道，别人的字不是织出来的。',
        caption: '“有人在远处”',
        picture: ['brocade', 'celadon'],
      },
      {
        heading: '定情',
        text: '从前，姑娘把带子系在谁的刀鞘上，谁就不用再问了。母亲的那条，父亲系了四十年，颜色都看不出了，字还在。',
        caption: '颜色走了，字还在',
        picture: ['teaHills', 'dusk'],
      },
      {
        heading: '三月三',
        text: '乌饭蒸好，山对面的歌就过来了。一边唱一边走，走到天黑，两边的人正好走到一起，坐下来吃饭。',
        caption: '歌走得比人快一点',
        picture: ['teaHills', 'night'],
      },
    ],
    notes: [{ title: '意符文字', body: '畲族彩带中的几何纹样各有含义，常见的有“田”“日”“水源”“相邻”等。' }],
    tags: ['畲族彩带', '三月三', '景宁'],
    references: ['film-caidai'],
    publishedOn: '2025-04-05',
  },
  {
    id: 'image-story-kesi',
    by: 'gu-tingmei',
    title: '朝北的窗子',
    deck: '南边的光太热情，会骗人。',
    pages: [
      {
        heading: '一寸',
        text: '一天织一寸，有时候半寸。电话响，她不接；水开了，她让它开。顾亭湄说，不是我慢，是这朵花就开这么快。',
        caption: '这朵花就开这么快',
        picture: ['brocade', 'dawn'],
      },
      {
        heading: '断',
        text: '纬线织到颜色的边上就断开，回头，换一把梭。断了的地方有一道细缝，透光。师傅教她：会断，才会接。',
        caption: '会断，才会接',
        picture: ['strings', 'celadon'],
      },
      {
        heading: '两年一把扇',
        text: '扇面上是一枝玉兰，正反两面一模一样。取扇的人问，哪边是正面。她想了想说，你对着的那边。',
        caption: '你对着的那边',
        picture: ['umbrellas', 'celadon'],
      },
      {
        heading: '坐船回家',
        text: '送完扇子，她空着手坐船回去。过第二座桥的时候，有人在岸上唱评弹，她听完一段才想起来，今天还没有织。',
        caption: '今天还没有织',
        picture: ['waterTown', 'dusk'],
      },
    ],
    tags: ['缂丝', '通经断纬', '苏州'],
    references: ['film-kesi', 'film-shuixiang'],
    publishedOn: '2025-05-30',
  },
  {
    id: 'image-story-yudeng',
    by: 'wang-shoudeng',
    title: '给鱼灯留一扇门',
    deck: '六百年前，村里常失火。后来请来一条鱼，就一直没有走。',
    pages: [
      {
        heading: '请鱼',
        text: '老人们说，鱼属水，能压住火。于是扎了一条大鱼，正月十三到十六，让它把每条巷子都游一遍。从那以后，火果然少了，也可能是因为巷子里总有人。',
        caption: '巷子里总有人',
        picture: ['lanternStreet', 'night'],
      },
      {
        heading: '骨头',
        text: '做一条大鱼灯，要四百根篾。青篾硬，做脊背；黄篾软，做肚子。汪守灯闭着眼睛也能弯出一条鱼，他说手比眼睛记性好。',
        caption: '四百根篾，一条脊背',
        picture: ['umbrellas', 'autumn'],
      },
      {
        heading: '守灯',
        text: '他的名字是爷爷起的。小时候别人叫他去放鞭炮，他得守着灯，怕蜡烛歪。守了六十年，现在里面换了灯泡，他还是不敢走远。',
        caption: '六十年，没有走远',
        picture: ['waterTown', 'night'],
      },
      {
        heading: '门',
        text: '鱼灯太大，进不了新修的楼。村里人开会，把祠堂旁边的墙拆了一段，留一扇没有门板的门。\n平时走人，正月走鱼。',
        caption: '平时走人，正月走鱼',
        picture: ['waterTown', 'dusk'],
      },
    ],
    tags: ['鱼灯', '徽州', '元宵'],
    references: ['film-yudeng', 'film-youzhisan'],
    publishedOn: '2025-02-11',
  },
  {
    id: 'image-story-zanhua',
    by: 'huang-azan',
    title: '蚵壳墙里的花园',
    deck: '墙是海给的，花是自己种的。',
    quote: '今生戴花，来世漂亮。',
    pages: [
      {
        heading: '压舱的壳',
        text: '从前的船空着回来，怕浪掀翻，就装满别处的蚵壳压舱。壳卸在岸上，堆成山，后来成了墙。\n“所以我家的墙，比我走得远。”',
        caption: '走得比人远的墙',
        picture: ['sea', 'celadon'],
      },
      {
        heading: '一圈一圈',
        text: '先盘髻，插一根骨簪，再围花。一圈素馨，一圈茉莉，一圈含笑。七十岁的黄阿簪照着镜子，说今天的花比昨天的乖。',
        caption: '今天的花比较乖',
        picture: ['umbrellas', 'dawn'],
      },
      {
        heading: '潮水的时间',
        text: '客人问几点出海，她说，潮水几点，我们几点。手机上有一个闹钟，名字叫“海”。',
        caption: '闹钟的名字叫“海”',
        picture: ['sea', 'night'],
      },
    ],
    notes: [{ title: '蚵壳厝', body: '用牡蛎壳砌墙的闽南民居，隔热、防蛀，雨后壳面泛光。' }],
    tags: ['簪花围', '蚵壳厝', '蟳埔'],
    references: ['film-zanhua'],
    publishedOn: '2025-10-15',
  },
  {
    id: 'image-story-wan',
    by: 'yu-ciqing',
    title: '一只碗经过的手',
    deck: '过手七十二，方克成器。他是其中的一双手。',
    pages: [
      {
        heading: '揉',
        text: '泥要揉得像菊花，一瓣压着一瓣，把气赶出去。有一个气泡，进了窑就是一声响。',
        caption: '菊花瓣里没有空气',
        picture: ['ceramics', 'snow'],
      },
      {
        heading: '拉',
        text: '手放上去，泥就往上走。余慈青说不是他在拉，是泥想当碗，他别拦着。',
        caption: '别拦着',
        picture: ['ceramics', 'celadon'],
      },
      {
        heading: '利',
        text: '半干的时候修坯，薄到能看见手指的影子。隔壁的利坯师傅今年六十九，刀法像削苹果，一条泥皮从头到尾不断。',
        caption: '一条泥皮，从头到尾',
        picture: ['ceramics', 'dusk'],
      },
      {
        heading: '画',
        text: '画青花的姑娘坐在门口，一笔一条鱼。她不画水，碗里倒上汤，鱼就活了。',
        caption: '倒上汤，鱼就活了',
        picture: ['river', 'indigo'],
      },
      {
        heading: '烧',
        text: '满窑那天没有人大声说话。火从白到青，看火的人往里吐一口唾沫，看它怎么飞，就知道温度。',
        caption: '火的颜色只有他看得懂',
        picture: ['lanternStreet', 'autumn'],
      },
      {
        heading: '开窑',
        text: '门一开，先出来的是声音。冷空气碰到瓷，叮叮当当，像远处有人敲很小的钟。',
        caption: '先出来的是声音',
        picture: ['ceramics', 'dawn'],
      },
      {
        heading: '吃饭',
        text: '留下来的碗，最后去了不认识的人家里。余慈青常常想，这会儿它盛着什么。',
        caption: '这会儿，它盛着什么',
        picture: ['feast', 'celadon'],
      },
      {
        heading: '苔藓',
        text: '裂了的碗他带回家，装一点土，养苔藓。窗台上一排小山，他叫它们“没有上班的碗”。',
        caption: '没有上班的碗',
        picture: ['terraces', 'celadon'],
      },
    ],
    tags: ['手工制瓷', '青花', '景德镇'],
    references: ['film-lapi'],
    publishedOn: '2025-11-25',
  },
  {
    id: 'image-story-tonggu',
    by: 'wei-dingming',
    title: '听得懂鼓的人',
    deck: '四面铜鼓，两公两母。哪一面哑了，他在山那边就知道。',
    pages: [
      {
        heading: '太阳在中间',
        text: '鼓面正中是太阳，十二道芒。一圈圈往外，是水，是云，是飞着的鹭鸟，最外面蹲着四只蛙。韦定鸣说，这不是花纹，是一张请帖，请雨来的。',
        caption: '一张请雨的帖子',
        picture: ['bronzeDrum', 'celadon'],
      },
      {
        heading: '埋在谷子里',
        text: '不敲的时候，鼓睡在谷仓。谷子吸潮气，也喂它。开仓那天先敬一碗酒，再用手掌拍三下，不能用槌，“谁愿意被人敲醒呢”。',
        caption: '先拍三下，轻轻的',
        picture: ['terraces', 'autumn'],
      },
      {
        heading: '蚂拐节',
        text: '青蛙是雷公的孩子。节日里全村给它唱歌、送葬、守夜，孩子们脸上画着蛙纹跑来跑去。鼓响了一夜，第二天早上，真的下雨了。',
        caption: '第二天早上，下雨了',
        picture: ['mask', 'celadon'],
      },
    ],
    notes: [{ title: '蚂拐', body: '当地对青蛙的称呼。蚂拐节在正月举行，祈求风调雨顺。' }],
    tags: ['铜鼓', '蚂拐节', '壮族'],
    references: ['film-tonggu'],
    publishedOn: '2025-02-08',
  },
  {
    id: 'image-story-tongkun',
    by: 'fu-jinmei',
    title: '一条筒裙走过的路',
    deck: '“裙子上有我家的山，别人看了，就知道我从哪里来。”',
    pages: [
      {
        text: '符锦梅七岁学纺线，坐在树下，线断了就哭。母亲说，哭也可以，眼泪滴在线上，线会更结实。她后来试过，是真的，因为湿了的棉线不容易断。',
        caption: '眼泪的用处',
        picture: ['teaHills', 'autumn'],
      },
      {
        text: '黑色从乌墨树来，黄色从姜来，红色从苏木来。每次只取一点，取完要对树说一声。她说得很小声，孙女问说了什么，她说，谢谢，下次还来。',
        caption: '谢谢，下次还来',
        picture: ['poplars', 'autumn'],
      },
      {
        text: '裙子上织着人，一个牵着一个，绕一圈，第一个和最后一个的手正好拉在一起。织错一格，手就拉不上，要全部拆掉重来。',
        caption: '手要拉得上',
        picture: ['brocade', 'indigo'],
      },
    ],
    tags: ['黎锦', '腰织机', '植物染'],
    references: ['film-lijin'],
    publishedOn: '2025-03-24',
  },
  {
    id: 'image-story-yupi',
    by: 'you-yuqin',
    title: '大江封冻以后',
    deck: '冰面下还在流的，一半是水，一半是故事。',
    quote: '江给什么，就用什么。',
    pages: [
      {
        heading: '凿冰',
        text: '腊月里凿开一尺厚的冰，网从这个洞下去，从那个洞出来。第一条鱼要放回去，告诉江里的，岸上的人还懂规矩。',
        caption: '第一条要放回去',
        picture: ['river', 'snow'],
      },
      {
        heading: '捶皮',
        text: '鱼皮晒干，撒玉米面，用木槌捶两天，捶到像布。尤玉琴一边捶一边唱伊玛堪，一部书唱完，皮就软了。',
        caption: '一部书的时间',
        picture: ['strings', 'snow'],
      },
      {
        heading: '缝',
        text: '线也是鱼皮切的。针脚顺着鳞走，水纹就连起来。从前冬天打猎穿它，雪不沾，水不进，只有猫会跟着走。',
        caption: '只有猫会跟着走',
        picture: ['snowForest', 'indigo'],
      },
      {
        heading: '开江',
        text: '四月，冰排顺流而下，响得像打雷。她穿上最好的那件，到江边站着。年年都看，年年都像第一次。',
        caption: '年年都像第一次',
        picture: ['sea', 'snow'],
      },
    ],
    notes: [{ title: '伊玛堪', body: '赫哲族的说唱艺术，没有乐器伴奏，一部可以连讲几天。' }],
    tags: ['鱼皮衣', '伊玛堪', '赫哲族'],
    references: ['film-yupi'],
    publishedOn: '2025-12-09',
  },
  {
    id: 'image-story-yingge',
    by: 'chen-chaosheng',
    title: '锣鼓停下来以后',
    deck: '记者都去拍英歌队，他留下来，帮他们洗脸。',
    pages: [
      {
        heading: '画脸',
        text: '凌晨四点，祠堂里点着灯，一百零八个人排队画脸。红脸要先画，因为红色干得慢。最小的队员九岁，仰着头睡着了，醒来已经是好汉。',
        caption: '醒来已经是好汉',
        picture: ['mask', 'dawn'],
      },
      {
        heading: '一天的路',
        text: '两根短棒，二十里路，三十几个村口。每到一处都要停下来打一遍，打完有人端水，有人递橘子，有老人站在门口不说话，只是看。',
        caption: '有人端水，有人递橘子',
        picture: ['lanternStreet', 'dawn'],
      },
      {
        heading: '洗脸',
        text: '晚上回到祠堂，几大盆热水。陈潮生拿着毛巾，一张一张擦过去，油彩底下露出卖鱼的、开车的、读初三的。\n水红了三盆，他倒在榕树底下。',
        caption: '油彩底下，是卖鱼的和读初三的',
        picture: ['mask', 'night'],
      },
      {
        heading: '茶',
        text: '然后喝茶。三个杯子，再多的人也只有三个杯子，轮着来。等的人说话，喝的人听。一年里他最喜欢的，就是这个钟头。',
        caption: '三个杯子，轮着来',
        picture: ['ceramics', 'autumn'],
      },
    ],
    notes: [{ title: '英歌', body: '流行于潮汕地区的广场舞蹈，舞者持双棒对击，人物多取自梁山好汉。' }],
    tags: ['英歌舞', '工夫茶', '潮州'],
    references: ['film-nuomian'],
    publishedOn: '2025-03-02',
  },
  {
    // An id without the usual prefix, as the platform's oldest stories have it.
    id: '1024',
    by: 'wei-fangzheng',
    title: '线那头的人',
    deck: '风筝断了线，他去追，追到了另一个村子，认识了后来的妻子。',
    pages: [
      {
        text: '那年春天风大，一只软翅凤凰断了线，往东南飘。魏放筝骑车去追，骑了十一里，看见它挂在一棵杏树上，树下站着一个人，正仰着头看。',
        caption: '十一里外的杏树',
        picture: ['kites', 'dawn'],
      },
      {
        text: '她说，这只鸟画得不对，凤凰的尾巴应该是单数。他回去查了，她是对的。第二天他带着重画的一只来还她的礼，礼是一碗水。',
        caption: '尾巴应该是单数',
        picture: ['kites', 'autumn'],
      },
      {
        text: '如今他扎骨架，她画尾巴。放线的时候，一个人在这头，一个人在那头，喊一声“放”。三十年了，还是要喊，不喊就觉得不会飞。',
        caption: '不喊，就不会飞',
        picture: ['kites', 'indigo'],
      },
    ],
    tags: ['潍坊风筝', '杨家埠'],
    references: ['film-shayan'],
    publishedOn: '2025-04-18',
  },
];
