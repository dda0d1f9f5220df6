/*
 * Composes the texts of a product from what the supplier gave, filling gaps with set sentences.
 * The archetype picks one of three voices, for food, drink or objects, and the territory decides
 * between a sentence with the place and one without. The narratives are strung together from
 * optional pieces, so a missing village, company or route leaves its sentence out. The list lead
 * and the quote are shortened to one sentence.
 */
import { recordOf, textOf } from '#core/serverValues.ts';
import { collapseText, cutText } from '#core/texts.ts';
import { firstCollapsed, type LocalProduct } from './localProduct.ts';
import { UNKNOWN_PLACE } from './territoryLabel.ts';

/** What a page says where the supplier has said nothing. */

export function leadSentence(value: unknown, limit = 64): string {
  // The first sentence keeps its closing mark: "甲。乙。" gives "甲。". A text without such marks is
  // taken whole, and so is one made of nothing else. The dots are added after the cut and are not
  // counted in the limit.
  const text = collapseText(value);
  const sentence = /[^。！？!?]+[。！？!?]?/.exec(text)?.[0] ?? text;
  return sentence.length > limit ? `${cutText(sentence, limit).trim()}...` : sentence;
}

/**
 * Nothing is put between the pieces, so the sentences written here bring their own full stop.
 */
const joinSentences = (pieces: readonly unknown[]): string => pieces.map(collapseText).join('');

/**
 * The second form is for an unknown place and must read well without naming one.
 */
type ByPlace = [withPlace: (place: string) => string, without: string];

/**
 * The sentences that differ by kind of goods; a new voice has to supply each of them.
 */
interface Voice {
  listLead: ByPlace;
  origin: ByPlace;
  craft: (title: string) => string;
  land: ByPlace;
  village: (name: string) => string;
  days: (count: number) => string;
}

const FOOD: Voice = {
  listLead: [
    (place) => `来自${place}的日常吃食，规格、来处和吃法都写清楚。`,
    '一份可以带回家的地方吃食，先把来处和到手状态说明白。',
  ],
  origin: [
    (place) => `这件物产来自${place}。原料、加工和发货都围绕当地供应条件来安排。`,
    '这件食品先按真实原料、加工方式和发货条件来说明。',
  ],
  craft: (title) => `${title}会把原料、加工方式、包装规格和推荐吃法分开说明。能直接交付的内容写在前面，不靠夸张词。`,
  land: [
    (place) => `${place}的饮食习惯、原料条件和加工方式，会影响这件物产的味道。`,
    '它不只看配料表，也要看原料、加工和日常吃法。',
  ],
  village: (name) => `若沿着它的来处再走深一些，也许会走到${name}这样的地方。`,
  days: (count) => `平台里的${count}天线路，也会经过相近的在地场景。`,
};

const DRINK: Voice = {
  listLead: [
    (place) => `来自${place}的饮品，按规格选择，口味和发货说明以实际批次为准。`,
    '一份饮品类物产，先看清规格、口味和发货说明。',
  ],
  origin: [
    (place) => `这件饮品来自${place}。先看产区，再看采集或加工方式、规格和发货说明。`,
    '这件饮品先看产区、加工方式、规格和发货说明。',
  ],
  craft: (title) => `${title}会把原料来源、采集或加工方式、规格和保存方式说清楚。口感按真实批次描述，不写功效承诺。`,
  land: [
    (place) => `${place}的季节、采集窗口和加工条件，会影响这类饮品的口感。`,
    '它不只是一种饮品，也要看原料、加工和保存方式。',
  ],
  village: (name) => `若沿着它的来处再走下去，也许会走到${name}这样的地方。`,
  days: FOOD.days,
};

const OBJECT: Voice = {
  listLead: [(place) => `来自${place}的物产，先看材质、做法和到手状态。`, '这件物产先把来处、手艺和使用方式说清楚。'],
  origin: [
    (place) => `这件物产来自${place}。材质、工序和使用方式会在页面里逐项说明。`,
    '这件物产按材质、工序和使用方式来呈现。',
  ],
  craft: (title) => `${title}的价值，不在于把词写满，而在于材质、工序与时间痕迹都还能被真实触到。`,
  land: [
    (place) => `${place}的气候、手艺、饮食与迁徙记忆，都悄悄留在这件物产的形制里。`,
    '它并不只属于使用场景，也属于它所长出来的山川、风土与人情往来。',
  ],
  village: (name) => `若继续沿着它的来处走，还会走到${name}这样的地方。`,
  days: (count) => `它甚至可能与一段${count}天的人文行路共享同一种地方气息。`,
};

/**
 * Objects have no entry: an archetype not listed here gets the OBJECT voice.
 */
const VOICES = new Map([
  ['FOOD_PROVISION', FOOD],
  ['DRINK_SOURCE', DRINK],
]);

export function defaultProse(product: LocalProduct, archetype: string, territoryLabel: string) {
  const voice = VOICES.get(archetype) ?? OBJECT;
  // Objects may use the description as their craft text; food and drink skip it and get a sentence
  // on the place of production instead.
  const isObject = voice === OBJECT;
  // The label for an unknown place becomes empty, or it would be printed as if it were a place
  // name.
  const place = territoryLabel === UNKNOWN_PLACE ? '' : territoryLabel;
  const told = ([withPlace, without]: ByPlace) => (place ? withPlace(place) : without);
  const presentation = recordOf(product.aiPresentation);
  const route = recordOf(product.travelRoute);
  const shippingOrigin = collapseText(product.shippingOrigin);
  const company = collapseText(recordOf(product.supplier).companyName);
  // The village of the travel route goes before the product's own.
  const village = collapseText(route.villageName || product.villageName);
  // A missing value gives NaN, which fails the days > 0 test below, so no route is mentioned; 0
  // does the same.
  const days = Number(route.days);

  // The supplier's words come first wherever a text has a choice. The lead is cut at 46 and the
  // quote at 60; the set sentences replacing them are not cut.
  return {
    listLead: leadSentence(firstCollapsed(product.subtitle, product.description), 46) || told(voice.listLead),
    originNarrative: joinSentences([
      told(voice.origin),
      shippingOrigin && `发货地为${shippingOrigin}。`,
      company && `供应商是${company}。`,
    ]),
    craftNarrative: joinSentences([
      firstCollapsed(presentation.truthStatement, isObject && product.description) ||
        voice.craft(textOf(product.title) || '这件物产'),
      presentation.rawMediaNote || product.rawMediaNote,
      !isObject && place && `产地为${place}，具体批次以供应商说明为准。`,
    ]),
    landNarrative: joinSentences([told(voice.land), village && voice.village(village), days > 0 && voice.days(days)]),
    quote:
      leadSentence(
        firstCollapsed(presentation.truthStatement, presentation.fengwuNarrative, product.description),
        60,
      ) || '真正值得留下的物产，总会先让人听见它与土地之间尚未断开的那一层关系。',
  };
}
