import { pictureOf } from '../../pictures/addresses.ts';
import type { Stay } from '../../records/stays/stays.ts';
import { daysAgo } from '../daysAgo.ts';

/** What travellers don't see yet. */
export const unlistedStays = (): Stay[] => [
  {
    id: 'stay-ye-chunlan',
    sourceType: 'HOST_HABITAT',
    hostId: 'user-invited-host',
    commerceStatus: 'REJECTED',
    reviewNote: '原来的房间主景是效果图，与现场不符，已退回。请换一张实拍，并开放可订的夜晚后重新提交。',
    submittedAt: daysAgo(4),
    updatedAt: daysAgo(2),
    status: 'AVAILABLE',
    basePriceCents: 32_000,
    maxGuests: 2,
    facts: {
      name: '柿子树下',
      summary: '松阳半山的夯土老屋，二楼一间客房，窗外是两棵百年柿子树。',
      spaceType: '夯土老屋里的独立房间',
      capacityLabel: '每间可住 2 人',
      roomFacts: ['1.5 米杉木床', '土布被面', '独立卫浴'],
      environmentFacts: ['两棵老柿子树', '门前一条石板古道'],
      locationLabel: '丽水 · 松阳',
      villageName: '沿坑岭头',
      checkInTime: '14:00 以后',
      checkOutTime: '12:00 以前',
      arrivalNote: '从松阳县城上山约一小时，车停在村口晒场，再走五分钟。',
      hostingBoundary: '含早饭。老屋是木楼板，屋里不能用明火。',
      hostingStyle: '白天在茶园，傍晚回来烧饭；有事在楼下喊一声。',
      bookingNotice: '',
      cancellationPolicy: '',
      ethnicityLabel: '畲族',
      folkArtLabel: '彩带编织',
    },
    copySlots: { hero: { habitatTitle: '柿子树下', habitatSubtitle: '霜降以后，满窗都是红的' } },
    images: {
      coverHero: pictureOf('courtyard', 'autumn', 'ye-chunlan'),
      exteriorOverview: pictureOf('teaHills', 'autumn', 'ye-chunlan'),
    },
    tags: ['夯土老屋', '含早餐'],
    rooms: [{ id: 'stay-ye-chunlan', nights: {} }],
  },
];
