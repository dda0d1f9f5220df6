/*
 * Composes stock prose for a stay's craft, host and landscape from whatever facts the record has.
 * Each narrative hands three paragraphs to joinParagraphs, and each paragraph ends its chain of
 * choices in wording that needs no fact. So even a bare record gets a full text.
 */
import { joinParagraphs, tidyText } from '#core/texts.ts';
import { type Habitat, hostNameOf } from './habitat.ts';
import { firstTidyText } from './habitatCopy.ts';

/** What a stay's page says while its editors have written nothing. */

const nameOf = ({ name }: Habitat) => tidyText(name) || '这处民宿';

/**
 * Stays empty without a fact, so that callers can go on to the next choice with `||`; a lead-in is
 * not left dangling before nothing.
 */
function introduced(leadIn: string, fact: string): string {
  const text = tidyText(fact);
  return text && `${leadIn}：${text}`;
}

export function craftLeadFallback(habitat: Habitat): string {
  const tone = tidyText(habitat.route.spiritTone);
  return tone
    ? `${nameOf(habitat)}把“${tone}”收进了旧木、火光与器物之间。`
    : `${nameOf(habitat)}不急着说明自己的用途，只让木作、火塘和旧日的纹理把夜晚安顿下来。`;
}

/**
 * A written description or summary replaces the first paragraph entirely, while products and folk
 * culture are set behind a lead-in.
 */
export function craftNarrativeFallback(habitat: Habitat): string {
  const { localProductsDescription, folkCultureDescription } = habitat.principal;
  return joinParagraphs([
    firstTidyText(habitat.description, habitat.summary) ||
      `${nameOf(habitat)}不靠显眼的陈设，靠的是旧木、织物、火光和每天在用的器物，它们让时间摸得着。`,
    introduced('这里留着的器物、手艺和餐桌上的习惯，仍连着当地的出产', localProductsDescription) ||
      '民族的性情没有被做成符号，它在材料里、手艺里、火塘边，也在过日子的分寸里。',
    introduced('这些手艺和夜里的规矩，仍连着老歌、火、讲古与乡里的记忆', folkCultureDescription) ||
      '这里像一段还在往下织的老纹样，手艺、气味和从前的活法都没有断。',
  ]);
}

/**
 * With no bio, the first host touch serves as the second paragraph. An empty list makes that
 * undefined, and the stock sentence follows.
 */
export function hostNarrativeFallback(habitat: Habitat): string {
  const host = hostNameOf(habitat);
  return joinParagraphs([
    `${host}不只是接待的人，也是这处民宿的守夜人。`,
    firstTidyText(habitat.principal.bio, habitat.hostTouches[0]) ||
      `${host}照看一个夜晚，讲一讲它的来历，再把它留给远来的人。`,
    introduced('从抵达、讲述到乡邻的协作和夜里的秩序，都由主人一手照应', habitat.principal.capability) ||
      '主人照料床铺和炉火，也照料旅人重新走近这片土地的那段路。',
  ]);
}

/**
 * The second paragraph tries folk culture, then the route's tone, then a stock sentence. At most
 * three tags are named: 茶, 竹, 陶 and 布 end as 茶、竹、陶.
 */
export function landscapeNarrativeFallback({ principal, village, route, tags }: Habitat): string {
  const place = firstTidyText(village.location, route.title);
  return joinParagraphs([
    tidyText(principal.localSceneryDescription) ||
      (place ? `${place}的风、林木、水汽和夜色，把这处民宿围在当中。` : '屋外不是背景，它是这个夜晚的另一副身体。'),
    introduced('顺着山水走下去，还有更深的人文回声', principal.folkCultureDescription) ||
      introduced('这片土地有它长久的气息与节奏', route.spiritTone) ||
      '旧日的传说、火边的讲述和迁徙的记忆，至今还在这里回响。',
    tags.length > 0
      ? `民宿四周，处处是当地风物的痕迹：${tags.slice(0, 3).join('、')}。`
      : '那些没有说出口的乡里传说和老故事，一直都在。',
  ]);
}
