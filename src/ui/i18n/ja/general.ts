/*
 * Japanese texts for the module names and the feed, with the keys of the Chinese part. A key added
 * there must be added here too, or the type no longer fits.
 */
import type { Translated } from '#ui/i18n/copyCatalogue.ts';
import type { general as chinese } from '#ui/i18n/zhCN/general.ts';

export const general: Translated<typeof chinese> = {
  modules: {
    travel: '行路',
    habitat: '民宿',
  },

  feed: {
    aboutEyebrow: '声明',
    aboutTitle: 'BRISEL について',
    aboutSections: [
      'BRISEL は、いまも歌われている歌と、それを歌う人を訪ねていきます。',
      '歌のそばには、川があり、市があり、手仕事があり、湯気の立つ食卓があります。私たちはその糸をたどって村から村へ歩き、ひとつの道に結びました。昼は土地をよく知る人と歩き、夜は誰かが大切に守っている家に眠ります。',
      '旅は、ゆっくり流れる時間でもあります。名所をひとつ見送って、歌を一曲、最後まで聴く。香りをひとつ覚え、ひとりの手の動きを心に留める。そうして遠い土地は、一枚の写真から、顔の浮かぶ幾人かの人になります。',
    ],
    closingQuote: '声のするほうへ。山のむこうで、誰かがまだ歌っています。',
    feedback: {
      shareCopied: '回音リンクをクリップボードへ写しました',
      collectionFailed: 'この映像をお気に入りに追加できませんでした',
    },
  },
};
