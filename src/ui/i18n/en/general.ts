/*
 * English texts for the module names and the feed, held to the sections and keys of the Chinese
 * part by their type. The import is for types alone, so it doesn't load the Chinese module.
 */
import type { Translated } from '#ui/i18n/copyCatalogue.ts';
import type { general as chinese } from '#ui/i18n/zhCN/general.ts';

/**
 * The list of paragraphs is typed as strings of no fixed number: there are three here and four in
 * Chinese. The closing quote is fixed text, whereas Chinese takes it from a build setting.
 */
export const general: Translated<typeof chinese> = {
  modules: {
    travel: 'Xinglu',
    habitat: 'Habitat',
  },

  feed: {
    aboutEyebrow: 'Manifesto',
    aboutTitle: 'About BRISEL',
    aboutSections: [
      'BRISEL goes looking for the songs that are still being sung, and for the people who sing them.',
      'Beside every song there is a river, a market, a craft and a table laid for supper. We follow those threads from village to village until they become a road you can walk: by day with someone who knows the way, by night in a house that somebody truly keeps.',
      'Travel can be a slower kind of time. Miss one sight and hear one song to its end; learn a scent, remember a pair of hands. A far place then stops being a photograph and becomes a few people you know.',
    ],
    closingQuote: 'Follow the sound. Somewhere in the hills, someone is still singing.',
    feedback: {
      shareCopied: 'The echo link has been copied',
      collectionFailed: 'This moving image could not be collected',
    },
  },
};
