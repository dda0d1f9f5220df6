/*
 * Gathers the journeys of three regions into one list of finished routes and describes the volumes
 * that present them. The conversion happens once, as the module loads.
 */
import type { RouteVolume, TravelRoute } from '../../records/travel/routes.ts';
import { HIGHLANDS } from './highlands.ts';
import { routeOf } from './journey.ts';
import { SOUTHEAST } from './southeast.ts';
import { SOUTHWEST } from './southwest.ts';

/**
 * Regions stay in this order, and journeys keep their order within a region.
 */
export const ROUTES: TravelRoute[] = [...SOUTHWEST, ...HIGHLANDS, ...SOUTHEAST].map(routeOf);

/**
 * The first three ids correspond to the journey lists joined above. 'local-guides' has no list
 * there; its text describes routes that local operators arrange themselves.
 */
export const VOLUMES: RouteVolume[] = [
  {
    id: 'southwest',
    title: '云贵山水间',
    regionLabel: '云贵山间',
    subtitle: '染缸、鼓楼与梯田',
    intro: '山把村寨隔开，于是每一条山谷都留下了自己的歌和手艺。住进做这些事的人家里，跟着过几天日子。',
    spirit: '不慌不忙',
    call: '去一个地方，学一样东西，记住一个人。',
  },
  {
    id: 'highlands',
    title: '风雪与牧场',
    regionLabel: '北地与高原',
    subtitle: '跟着牲畜和季节走',
    intro: '在这些地方，家是可以搬动的，火是不能灭的。路很远，所以客人总是受欢迎。',
    spirit: '辽阔安静',
    call: '走远一点，到有人等你喝茶的地方去。',
  },
  {
    id: 'southeast',
    title: '东南茶与潮',
    regionLabel: '东南',
    subtitle: '古道、老厝与海',
    intro: '从山里的茶园到海边的滩涂，老规矩还在日常里用着。一个周末就够走进去。',
    spirit: '温热讲究',
    call: '坐下来，故事要等第二泡茶。',
  },
  {
    id: 'local-guides',
    title: '本地人带路',
    regionLabel: '各地',
    subtitle: '走他们每天走的路',
    intro: '这些线路由当地的经营者自己安排，吃住行都在他们熟悉的地方。',
    spirit: '朴素实在',
    call: '跟着认得路的人走。',
  },
];
