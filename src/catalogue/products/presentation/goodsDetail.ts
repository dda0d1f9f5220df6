/*
 * Defines what the product presentations read, and holds the rules they share for placing pictures
 * and for wording price and purchase. A product page and a sample both fit these props, since most
 * of them are optional. The price text builds on isPriced and lacksChoice, and the buy button
 * builds on the price text.
 */
import type { ProductPage } from '#catalogue/products/detail/useProductPage.ts';
import type { Fact } from '#catalogue/products/model/localProduct.ts';
import type { LocalProductDetail } from '#catalogue/products/model/productDetail.ts';
import { uniqueValues } from '#core/texts.ts';

/** What a presentation reads of a product or a sample. */
export interface GoodsDetail
  extends Pick<LocalProductDetail, 'id' | 'title' | 'subtitle' | 'heroImages' | 'proofImages' | 'reviews' | 'product'>,
    Partial<Pick<LocalProductDetail, 'heroLead' | 'territoryLabel' | 'disclosure' | 'brandPartyName' | 'archetype'>> {
  proofFacts: readonly Fact[];
  policies: readonly Fact[];
  listLead?: string;
  demo?: boolean;
}

export interface GoodsStory {
  id: string;
  title?: string;
  text: string;
  image?: string;
}

/** A sample has nothing to choose or to buy. */
export interface GoodsDetailProps extends Partial<Omit<ProductPage, 'detail' | 'stories'>> {
  detail: GoodsDetail;
  stories?: readonly GoodsStory[];
  onBack: () => void;
}

/** Every picture shows once: in the carousel, else with its story, else among the proofs. */
export function placePictures(detail: Pick<GoodsDetail, 'heroImages' | 'proofImages'>, stories: readonly GoodsStory[]) {
  // With hero pictures a, b, c, proof b and a story showing c, the carousel keeps a, the story
  // gets c and the proofs get b.
  const belongsElsewhere = new Set([...detail.proofImages, ...stories.map(({ image }) => image)]);
  // The first hero picture stays even if a story or proof has it too, so the carousel is not
  // emptied by the filter.
  const carousel = uniqueValues(detail.heroImages).filter(
    (image, index) => index === 0 || !belongsElsewhere.has(image),
  );
  const shown = new Set(carousel);
  // Claiming has a side effect: it marks the picture as shown, so a second claim fails. Stories
  // are mapped before proofs are filtered, and that order gives stories precedence.
  const claim = (image = '') => image !== '' && !shown.has(image) && Boolean(shown.add(image));
  return {
    carousel,
    narrative: stories.map((story) => (claim(story.image) ? story : { ...story, image: '' })),
    proofImages: detail.proofImages.filter((image) => claim(image)),
  };
}

export const isPriced = ({ selectedSku }: GoodsDetailProps) => (selectedSku?.priceValue ?? 0) > 0;

/** What was chosen is no longer on sale. */
export const lacksChoice = ({ skus = [], selectedSku }: GoodsDetailProps) => skus.length > 0 && !selectedSku;

export function priceTextOf(props: GoodsDetailProps): string {
  if (isPriced(props)) return `¥${props.priceLabel}`;
  return lacksChoice(props) ? '请重新选择' : '价格待公布';
}

/**
 * The order of the tests matters. Busy comes first to block a second press, and consulting comes
 * before the price test, so it works for goods without a price.
 */
export function buyButtonOf(props: GoodsDetailProps): { label: string; isEnabled: boolean } {
  if (props.busy) return { label: '正在处理…', isEnabled: false };
  if (props.noCommerceMode) return { label: '咨询', isEnabled: true };
  if (!isPriced(props)) return { label: priceTextOf(props), isEnabled: false };
  if (props.canPurchase) return { label: '立即购买', isEnabled: true };
  return props.canReserve ? { label: '预约下一批', isEnabled: true } : { label: '暂不可购买', isEnabled: false };
}
