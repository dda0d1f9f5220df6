import type { GoodsEntry } from './entries.ts';

/** What is made by hand. */
export const CRAFTS: GoodsEntry[] = [
  {
    id: 'goods-zhoucheng-zharan',
    makerId: 'duan-ruoxi',
    category: 'TEXTILE',
    name: '周城板蓝根扎染',
    place: '大理 · 周城',
    description: '一针一针扎紧，在自家的染缸里浸七遍。拆线以前，谁也不知道它长什么样。',
    lead: '苍山的草，洱海的风，留在一块布上。',
    craft: '板蓝根自己种，靛泥自己打。头几次下水会有浮色，请单独冷水手洗，阴干。',
    pictures: [
      ['foldedCloth', 'indigo'],
      ['dyedCloths', 'dawn'],
      ['foldedCloth', 'dawn', 2],
    ],
    story: [
      ['courtyard', 'dawn'],
      ['dyedCloths', 'indigo'],
      ['river', 'dawn'],
    ],
    lines: [
      {
        id: 'fangjin',
        name: '蝴蝶纹方巾',
        shortName: '方巾',
        story: [
          ['蝴蝶是周城的女孩学会的第一种花。把布折三折，绕线，抽紧，一块方巾上要扎一百多只。', ['courtyard', 'dawn']],
          [
            '布从缸里提起来是绿的，见了风才一点点变蓝。浸一遍，晾一遍，七遍以后，就是洱海傍晚的颜色。',
            ['dyedCloths', 'indigo'],
          ],
          ['头几次下水会有浮色，请单独冷水手洗。用得越久，蓝越温和。', ['river', 'dawn']],
        ],
        skus: [
          ['fangjin-50', '小方巾', '50 × 50 cm', 68, 42, { cutLabel: '纯棉' }],
          ['fangjin-90', '大方巾', '90 × 90 cm', 158, 18, { cutLabel: '棉麻' }],
        ],
      },
      {
        id: 'zhuoqi',
        name: '水波纹桌旗',
        shortName: '桌旗',
        story: [
          [
            '水波纹不画稿，全凭手上的松紧。外婆扎的浪急一些，若溪扎的缓一些，村里人一眼就分得出。',
            ['dyedCloths', 'indigo'],
          ],
          ['布是老织机上下来的厚土布，压得住茶盘，也经得起洗。', ['teaRoom', 'indigo']],
        ],
        skus: [
          ['zhuoqi-150', '四人桌', '35 × 150 cm', 218, 9, { cutLabel: '手织土布' }],
          ['zhuoqi-220', '六人桌', '35 × 220 cm', 298, 3, { cutLabel: '手织土布' }],
        ],
      },
      {
        id: 'menlian',
        name: '团花门帘',
        shortName: '门帘',
        story: [['一幅门帘要扎二十天。小院客房门上挂的就是这一种，风一过，满屋都是蓝的。', ['bedroom', 'indigo']]],
        skus: [['menlian-85', '对开门帘', '85 × 140 cm', 468, null, { cutLabel: '棉麻' }]],
      },
    ],
    reviews: [
      ['user-mianbu-puzi', '针脚留下的小孔都还在，是真手扎的。洗了三次以后颜色就稳了。'],
      ['user-zhoumo-kanhai', '打开有一股淡淡的草味，像又回到了那个院子。'],
    ],
  },
  {
    id: 'goods-leishan-yin',
    makerId: 'wu-yinduo',
    category: 'HANDCRAFT',
    name: '控拜手打银饰',
    place: '黔东南 · 雷山',
    description: '足银熔成条，锤打、退火、錾花都在一张木墩上。每一件的锤痕都不一样。',
    lead: '戴得越久，越像自己的。',
    craft: '不用模具，不做电镀。发暗时用软布擦一擦就好。',
    pictures: [
      ['bracelet', 'indigo'],
      ['silver', 'indigo'],
      ['bracelet', 'night', 2],
    ],
    story: [
      ['terraces', 'indigo'],
      ['silver', 'night'],
      ['coveredBridge', 'dusk'],
    ],
    lines: [
      {
        id: 'zhuo',
        name: '蝴蝶妈妈錾花镯',
        shortName: '手镯',
        story: [
          ['苗家的古歌说，万物都是蝴蝶妈妈生的。银朵把她錾在镯子正中，两边是鱼和枫叶。', ['silver', 'night']],
          ['一只镯子要换十几把錾子，敲三千多下。开口可以轻轻调，不必量得太准。', ['bracelet', 'dusk', 3]],
        ],
        skus: [
          ['zhuo-xi', '细镯', '约22g', 560, 8, { cutLabel: '足银' }],
          ['zhuo-kuan', '宽镯', '约46g', 1180, 2, { cutLabel: '足银' }],
        ],
      },
      {
        id: 'erhuan',
        name: '花丝耳坠',
        shortName: '耳坠',
        story: [['银条穿过四十个越来越小的孔，拉成比头发还细的丝，再盘成一朵花。', ['silver', 'night']]],
        skus: [['erhuan-dui', '一对', '约6g', 268, 15, { cutLabel: '足银' }]],
      },
    ],
    reviews: [['user-mumian', '内圈有一个小小的“朵”字。给妈妈买的，她天天戴着。']],
  },
  {
    id: 'goods-xide-qiqi',
    makerId: 'jimu-aluo',
    category: 'HANDCRAFT',
    name: '喜德三色漆碗',
    place: '凉山 · 喜德',
    description: '杜鹃木挖胎，土漆打底，红黄两色徒手画上去。盛热汤不烫手。',
    lead: '红是火，黄是太阳，黑是土地。',
    craft: '木胎阴干一年，髹漆七道，每一道都要等它自己干透。可以天天用，不要进微波炉和洗碗机。',
    pictures: [
      ['lacquerBowls', 'night'],
      ['lacquerBowls', 'autumn', 2],
    ],
    story: [
      ['plateau', 'autumn'],
      ['lacquerBowls', 'dusk', 3],
      ['bonfire', 'night'],
    ],
    skus: [
      ['wan', '饭碗一只', '口径 12 cm', 168, 24, { cutLabel: '木胎土漆' }],
      ['duiwan', '对碗带木勺', '口径 12 cm × 2', 358, 10, { cutLabel: '木胎土漆' }],
    ],
  },
  {
    id: 'goods-sanbao-wan',
    makerId: 'yu-ciqing',
    category: 'HANDCRAFT',
    name: '三宝影青碗',
    place: '景德镇 · 三宝',
    description: '一个只做碗的人做的碗。釉积在碗底，像一小汪雨。',
    lead: '每天都要端起来的东西，值得好好做。',
    craft: '手拉坯，柴窑烧。窑位不同，青色有深有浅，偶尔落一点窑灰，都不算毛病。',
    pictures: [
      ['ceramics', 'celadon'],
      ['ceramics', 'dawn', 2],
    ],
    story: [
      ['teaHills', 'celadon', 3],
      ['jars', 'snow'],
      ['waterTown', 'celadon'],
    ],
    skus: [
      ['fan', '饭碗', '口径 11 cm', 96, 48],
      ['mian', '面碗', '口径 17 cm', 148, 20],
    ],
  },
  {
    id: 'goods-aidelaisi',
    makerId: 'ayixiamu',
    category: 'TEXTILE',
    name: '艾德莱斯绸长巾',
    place: '喀什 · 高台',
    description: '图案先染在经线上，再一梭一梭对齐。边缘微微晕开，像隔着热气看花。',
    lead: '把沙漠边上的颜色围在身上。',
    craft: '桑蚕丝用核桃皮、石榴皮和茜草染色。木机一天只织得出三米，请干洗。',
    pictures: [
      ['flowingSilk', 'autumn'],
      ['foldedCloth', 'dusk'],
    ],
    story: [
      ['poplars', 'autumn'],
      ['flowingSilk', 'dusk', 2],
      ['desert', 'dusk'],
    ],
    skus: [
      ['shiliu', '石榴红', '45 × 180 cm', 328, 11, { cutLabel: '桑蚕丝' }],
      ['hetao', '核桃褐', '45 × 180 cm', 328, 6, { cutLabel: '桑蚕丝' }],
    ],
  },
  {
    id: 'goods-jingning-caidai',
    makerId: 'lan-caiyue',
    category: 'TEXTILE',
    name: '畲族字纹彩带',
    place: '丽水 · 景宁',
    description: '坐在门槛上织成的一条窄带子。中间那一行字纹，说的是平安和丰收。',
    lead: '不识字的祖母，织了一辈子的字。',
    craft: '一头系在门环上，一头系在腰间，用竹片挑花。可以当腰带、相机带，也可以只是挂着看。',
    pictures: [
      ['brocade', 'dawn'],
      ['foldedCloth', 'celadon'],
    ],
    story: [
      ['teaHills', 'dawn', 2],
      ['brocade', 'indigo', 2],
      ['coveredBridge', 'dawn'],
    ],
    skus: [
      ['duan', '手绳', '1.5 × 22 cm', 48, 35],
      ['chang', '长带', '4 × 150 cm', 228, null],
    ],
  },
  {
    id: 'goods-ansai-chuanghua',
    makerId: 'gao-guiqiao',
    category: 'GIFT',
    name: '安塞窗花年礼',
    place: '延安 · 安塞',
    description: '牛、石榴、老虎和抓髻娃娃，一套八张。不画稿，没有两套是一样的。',
    lead: '窗子红了，年就到了。',
    craft: '万年红纸，一把剪刀，夹在麻纸册页里寄出。贴的时候用一点米糊，来年揭下不留痕。',
    pictures: [
      ['windowFlower', 'autumn'],
      ['windowFlower', 'snow', 2],
    ],
    story: [
      ['caveVillage', 'autumn'],
      ['windowFlower', 'night', 3],
      ['caveVillage', 'snow'],
    ],
    skus: [['tao', '一套八张', '20 × 20 cm', 99.5, 28]],
  },
];
