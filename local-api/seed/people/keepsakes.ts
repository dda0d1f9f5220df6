/** What the demo people keep and whom they follow, newest first. */

export const FAVORITES: Record<string, [targetType: string, targetId: string][]> = {
  'user-traveller': [
    ['VIDEO', 'film-matouqin'],
    ['IMAGE_STORY', 'image-story-jianzhi'],
    ['VIDEO', 'film-kesi'],
    ['VIDEO', 'film-dashuhua'],
    ['IMAGE_STORY', 'image-story-yupi'],
    ['PROFILE', 'suhe'],
    ['PROFILE', 'gu-tingmei'],
    ['PROFILE', 'nuomin'],
    ['TRAVEL_ROUTE', 'route-xunlu-senlin'],
    ['TRAVEL_ROUTE', 'route-yunshang-titian'],
    ['HABITAT', 'stay-yeerlan'],
    ['HABITAT', 'stay-jin-meizi'],
    ['PERFORMANCE', 'show-changdiao'],
    ['PERFORMANCE', 'show-dashuhua'],
    ['PRODUCT', 'goods-sanbao-wan'],
    ['PRODUCT', 'goods-aidelaisi'],
    ['PRODUCT', 'goods-fenghuang-dancong'],
  ],
};

/**
 * Maps a follower's id to the ids followed, in one direction: user-xiaoman follows user-traveller,
 * who doesn't follow back. Someone who follows nobody has no key, so a lookup can give undefined
 * although the type doesn't say so. The traveller's three entries are also the PROFILE rows in
 * FAVORITES, and nothing but care keeps the two in step.
 */
export const FOLLOWS: Record<string, string[]> = {
  'user-traveller': ['suhe', 'nuomin', 'gu-tingmei'],
  'yang-wanqiu': ['wu-yinduo', 'suhe', 'ma-shihua', 'duan-ruoxi'],
  'duan-ruoxi': ['yang-wanqiu', 'li-zhema', 'nuomin'],
  'wu-yinduo': ['yang-wanqiu', 'duan-ruoxi'],
  'shen-zhiyuan': ['yang-wanqiu', 'gu-tingmei', 'wang-shoudeng'],
  'user-shanli-laixin': ['yang-wanqiu', 'suhe'],
  'user-xiaoman': ['yang-wanqiu', 'duan-ruoxi', 'user-traveller'],
};
