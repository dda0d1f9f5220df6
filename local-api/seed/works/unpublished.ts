/*
 * Supplies two works by one author for the seed: a frozen film and a rejected image story with its
 * review note. Both spread the same base record and then add their own id, status and content. The
 * film takes its poster and video from another film's id.
 */
import { addDays, todayInChina } from '#core/calendarDay.ts';
import { coverOf, filmOf, pictureOf } from '../../pictures/addresses.ts';
import type { Work } from '../../records/works/works.ts';

/**
 * 03:00 UTC is 11:00 in China, so the moment stays on the calendar day that was counted back from.
 * Spreads are shallow: a work that adds to submission must spread this one's submission again, or
 * submittedBy and territoryCode are lost.
 */
const handedIn = (daysAgo: number) => ({
  authorId: 'yang-wanqiu',
  createdAt: `${addDays(todayInChina(), -daysAgo)}T03:00:00.000Z`,
  submission: { submittedBy: 'yang-wanqiu', territoryCode: '522600' },
  othersCollections: 0,
});

/** What only the demo performer and the reviewers see: one film waits, one story came back. */
export const UNPUBLISHED_WORKS: Work[] = [
  {
    ...handedIn(1),
    id: 'film-jingjiu-ge',
    submission: {
      ...handedIn(1).submission,
      source: { totalSizeBytes: 142_000_000, durationSec: 96, width: 1440, height: 1080 },
    },
    status: 'FROZEN',
    locationLabel: '从江 · 小黄侗寨',
    content: {
      contentKind: 'VIDEO',
      title: '长桌上的敬酒歌',
      caption: '歌没对上，碗就不能放下。',
      isVertical: false,
      poster: coverOf('film-changzhuo'),
      mediaUrl: filmOf('film-changzhuo'),
    },
  },
  {
    ...handedIn(4),
    id: 'image-story-chixin',
    status: 'REJECTED',
    reviewNote: '第二张图里有学生的正脸，请取得监护人同意后再提交。',
    locationLabel: '从江 · 小黄侗寨',
    content: {
      contentKind: 'IMAGE_STORY',
      title: '吃新节的早晨',
      deck: '第一把新谷进了甑子，歌才可以开口。',
      body: '【摘禾】\n天没亮就下田，只摘最先黄的那几穗。\n\n【开席】\n老人先尝，孩子们等在鼓楼外，把今年学的歌又对了一遍。',
      images: [pictureOf('terraces', 'dawn', 'chixin'), pictureOf('feast', 'autumn', 'chixin')],
      imageCaptions: ['寨子上头的糯禾田', '新米、腌鱼和米酒'],
      annotations: [{ title: '吃新节', body: '稻谷将熟时尝新米、敬祖先的节日。' }],
      culturalTags: ['侗族', '节庆'],
      relatedPeople: [],
      contentReferences: [],
    },
  },
];
