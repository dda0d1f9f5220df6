/*
 * Chinese texts for the module names and the feed, and the model for the other languages, which
 * take their type from it.
 */
import { setting } from '#platform/buildSettings.ts';

/**
 * Without "as const" the texts are typed as plain strings, so translations may differ in wording
 * but not in keys.
 */
export const general = {
  modules: {
    travel: '旅行',
    habitat: '民宿',
  },

  feed: {
    aboutEyebrow: 'QuenloTavrin BRISEL',
    aboutTitle: '关于我们',
    aboutSections: [
      'QuenloTavrin，是一处听得见民俗、也走得到民俗的地方。',
      '许多声音比我们的年纪大得多。牧场上的长调、船头的号子、灶台边的小曲，从前靠一个人教给另一个人。我们去找还在唱的人，把他们的声音和样子好好录下来，也记下名字、族群和住处，让一首歌始终知道自己从哪里来。',
      '一首歌的旁边，总有河流、集市、手艺和一桌饭。我们沿着文化的线索，把散在各地的村镇连成可以走的路：白天跟着懂得当地的人走一段，晚上住进真正有人打理的院子。路不求长，每一站都有值得停下来的理由。',
      '旅行可以是一段慢下来的时间。少赶一个景点，多听完一支曲子；认得一种香气，记住一双手的动作。等耳朵、眼睛和脚步都重新醒来，远方就不再是一张照片，而是你认识的几个人，和一句还想回去听的话。',
    ],
    closingQuote: setting('BRAND_TAGLINE'),
    feedback: {
      shareCopied: '回音链接已收入剪贴板',
      collectionFailed: '收存这段影像失败',
    },
  },
};
