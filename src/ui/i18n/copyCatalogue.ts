import type { ZH_CN_COPY } from './zhCN/zhCnCopy.ts';

type ChineseCopy = typeof ZH_CN_COPY;

/** Texts that only Chinese holds; the screens that read them carry a default of their own. */
interface ChineseOnlyTexts {
  tourDetail: 'jumpToRouteQuote' | 'habitatNodeTimeLabel';
  productDetail: 'originSummaryLabel';
  fengwuList: 'galleryQuote';
}
type ChineseOnlySection = 'routeQuote';

/** What a translation of one part of the Chinese catalogue must hold: these sections and texts, no fewer and no more. */
export type Translated<Part> = {
  readonly [Section in Exclude<keyof Part, ChineseOnlySection>]: Section extends keyof ChineseOnlyTexts
    ? Omit<Part[Section], ChineseOnlyTexts[Section]>
    : Part[Section];
};

/** The texts of a language as the screens read them. */
export type CopyCatalogue = Translated<ChineseCopy> & {
  readonly [Section in keyof ChineseOnlyTexts]: Partial<ChineseCopy[Section]>;
} & { readonly [Section in ChineseOnlySection]?: ChineseCopy[Section] };
