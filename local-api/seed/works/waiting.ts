/*
 * Builds the seed's frozen works, four films and one image story, with the processing data that
 * belongs to them. handedIn makes the base record for both kinds; film adds borrowed pictures,
 * source figures and options, while the story spreads the base directly. The lookups in CREATORS
 * and FILMS run while the module loads, so both lists must be filled by then.
 */
import { coverOf, filmOf, pictureOf } from '../../pictures/addresses.ts';
import type { Processing, Work } from '../../records/works/works.ts';
import type { Fields } from '../../replies.ts';
import { daysAgo } from '../daysAgo.ts';
import { CREATORS } from '../people/creators.ts';
import { FILMS } from './films.ts';

function handedIn(id: string, authorId: string, days: number) {
  // An author missing from CREATORS gets an empty territory code, not an error.
  const territoryCode = CREATORS.find((creator) => creator.id === authorId)?.cityCode ?? '';
  const submission = { submittedBy: authorId, territoryCode };
  // Without "as const" the status would widen to string, which a union of status names doesn't
  // accept.
  return { id, authorId, status: 'FROZEN' as const, createdAt: daysAgo(days), submission, othersCollections: 0 };
}

interface WaitingFilm {
  id: string;
  /** The published film that lends it its author and its pictures. */
  like: string;
  /**
   * May be a fraction: 0.02 of a day is about 29 minutes.
   */
  days: number;
  title: string;
  caption: string;
  durationSec: number;
  options: Fields;
  /**
   * Passed on untouched. Its parts vary by film: one has only a job, another a report with doubts.
   */
  processing: Processing;
}

function film({ id, like, days, title, caption, durationSec, options, processing }: WaitingFilm): Work {
  // If no film matches, the author becomes an empty string and the shape counts as landscape,
  // while coverOf and filmOf still get the id in "like".
  const lender = FILMS.find((candidate) => candidate.id === like);
  // Kept in a variable because its submission is spread again below: options and source join
  // submittedBy and territoryCode instead of replacing them.
  const work = handedIn(id, lender?.by ?? '', days);
  const isVertical = lender?.shape === 'portrait';
  const [width, height] = isVertical ? [1080, 1440] : [1440, 1080];
  // The size follows from the length, at 1,480,000 bytes a second: 214 seconds give 316,720,000
  // bytes.
  const source = { totalSizeBytes: durationSec * 1_480_000, durationSec, width, height };
  return {
    ...work,
    submission: { ...work.submission, options, source },
    processing,
    content: { contentKind: 'VIDEO', title, caption, isVertical, poster: coverOf(like), mediaUrl: filmOf(like) },
  };
}

/**
 * Shared by the films with AUTO_STYLE packaging, which differ here only in profile and lyric
 * summary; the others write their options out.
 */
const styled = (aestheticProfile: string, lyricSummary: string) => ({
  contentFormat: 'MV_PROGRAM',
  contentCategory: 'MUSIC_ART',
  packagingMode: 'AUTO_STYLE',
  lyricSummary,
  renderIntent: { aestheticProfile },
});

/**
 * The findings are spread last, so they win over the defaults: film-yueqin replaces the decision,
 * while the other reports keep it.
 */
const report = (findings: Fields) => ({
  provider: '本地演示',
  model: 'frame-check',
  decision: '未见违规画面',
  reviewedFrameCount: 12,
  ...findings,
});

/** The review queue: a work in each state that processing can leave it in. */
export const WAITING_WORKS: Work[] = [
  film({
    id: 'film-muge',
    like: 'film-changdiao',
    days: 2.3,
    title: '等马群回来',
    caption: '日落前唱的一段长调，收音时风正好停了。',
    durationSec: 214,
    options: styled('STORY_FILM', '马群过了山梁，母亲还在门前'),
    processing: {
      visualReport: report({
        note: '草原远景为主，一位歌者，无文字与标识。',
        technicalGrade: { blackPoint: 0.02, whitePoint: 0.96, contrast: 1.06, saturation: 1.04, gamma: 0.98 },
        faceExposure: {
          detected: true,
          priority: 'FACE_FIRST',
          samplingPoints: ['额头', '左颊'],
          exposureBias: 0.3,
          contrastCompensation: -0.05,
          note: '逆光，面部略暗',
        },
        noiseProfile: { level: '低', type: '亮度噪点' },
        detailProfile: { clarity: '良好', risk: '低' },
        enhancementAdvice: { denoiseBand: '轻度', sharpenBand: '轻度', note: '保留草叶纹理' },
      }),
    },
  }),
  film({
    id: 'film-yueqin',
    like: 'film-huoba',
    days: 1.8,
    title: '火塘边的月琴',
    caption: '阿普弹了一整首，我们谁也没出声。',
    durationSec: 187,
    options: { contentFormat: 'VLOG', contentCategory: 'LIFE_TRAVEL', packagingMode: 'DIRECT_MASTER' },
    processing: {
      visualReport: report({ decision: '建议人工复核', note: '夜景，画面里有火把。', riskTags: ['明火', '分类不符'] }),
      doubts: ['全片是一首完整的演奏，更像节目而不是 V-log。', '类目选了游记，画面以乐器为主。'],
    },
  }),
  {
    ...handedIn('image-story-lasi', 'wu-yinduo', 1.4),
    content: {
      contentKind: 'IMAGE_STORY',
      title: '银丝要拉四十遍',
      deck: '从筷子粗到头发细，中间是四十个孔。',
      body: '【过孔】\n拉丝板上的孔一个比一个小，每过三个就要回一次火。\n\n【掐花】\n两股丝搓成一股，才盘得出蝴蝶的翅膀。',
      images: [pictureOf('silver', 'indigo', 'lasi'), pictureOf('silver', 'dusk', 'qiahua')],
      imageCaptions: ['用了三代人的拉丝板', '还没焊上去的蝴蝶'],
      annotations: [],
      culturalTags: ['苗族', '银饰'],
      relatedPeople: [],
      contentReferences: [],
    },
  },
  film({
    id: 'film-heizouma',
    like: 'film-dongbula',
    days: 0.6,
    title: '黑走马',
    caption: '转场前一晚，邻居们都来了。',
    durationSec: 162,
    options: styled('DOCUMENTARY_FEEL', '黑马走得稳，碗里的奶茶不会洒'),
    processing: {
      job: { stage: 'PACKAGING', percent: 72, failure: '字幕字体加载超时，可以重试。' },
      visualReport: report({ note: '室内演奏，光线稳定。' }),
    },
  }),
  film({
    id: 'film-kaiyao',
    like: 'film-lapi',
    days: 0.02,
    title: '开窑',
    caption: '等了三天三夜，先搬出来的是最靠火的那一摞。',
    durationSec: 845,
    options: { contentFormat: 'VLOG', contentCategory: 'FOLK_CULTURE_CRAFT', packagingMode: 'DIRECT_MASTER' },
    processing: { job: { stage: 'TRANSCODING', percent: 43 } },
  }),
];
