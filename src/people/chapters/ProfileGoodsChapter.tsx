/*
 * Turns the records of a showcase into cards, hands them to the design's Goods part and opens what
 * is pressed there. The records come with the profile or, failing that, from a read of its own.
 * Both ways out, to a product and to the gallery, take along the chapter to return to and the
 * summary of the person.
 */
import type { ComponentType } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { buildProductCard, type LocalProductCard } from '#catalogue/products/model/productCard.ts';
import { guestProductPath, publicProductPath } from '#catalogue/products/productPaths.ts';
import { publishedProductPath } from '#catalogue/published/product/catalogPaths.ts';
import { addressOrNull } from '#core/address.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { locationPath } from '#core/navigation.ts';
import type { ServerRecord } from '#core/serverValues.ts';
import { goodsRegionLabel } from '#people/person/placeLabels.ts';
import type { ProfilePerson } from '#people/person/profilePerson.ts';
import { loadProfilePage } from '#people/profilePageData.ts';
import { storefrontScopeQuery } from '#records/storefront/storefrontScope.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { type ChapterKey, type ChapterTab, returnToChapter } from './chapters.ts';

export interface GoodsProps {
  cards: readonly LocalProductCard[];
  loading: boolean;
  error: string;
  regionLabel: string;
  onOpenDetail: (card: LocalProductCard, goodsView?: 'goods' | 'craft') => void;
  onOpenGallery: () => void;
}

interface ProfileGoodsChapterProps {
  presentation: ComponentType<GoodsProps>;
  officialWebMode: boolean;
  /** Whose showcase is asked for when none came with the page. */
  profileId: string;
  prefetchedShowcase?: readonly ServerRecord[];
  person: ProfilePerson;
  chapterTabs: readonly ChapterTab[];
  storefrontHostUserId: string;
}

/** The page's summary of itself, from which it can be drawn at once on coming back. */
function returnProfileState(person: ProfilePerson, tabs: readonly ChapterTab[]): ServerRecord {
  const { name, location, avatar, bg, bio, roles, isArtist } = person;
  const has = (chapter: ChapterKey) => tabs.some(({ key }) => key === chapter);
  return {
    author: name,
    location,
    avatar,
    bg,
    bio,
    roles,
    isArtist,
    hasTravelChapter: has('tours'),
    hasGoodsChapter: has('goods'),
    hasPerformanceChapter: has('performances'),
  };
}

/**
 * Either mark is enough to make a product a published one, its route kind or the flag on the
 * product itself. The mode then picks between the public and the guest path. The result is null
 * when no address can be made, and the press on such a card does nothing.
 */
function goodsPath({ productId, detailRouteKind, product }: LocalProductCard, officialWebMode: boolean) {
  const isPublished = detailRouteKind === 'PHASE1_CATALOG' || Boolean(product.phase1Governed);
  const productPath = officialWebMode ? publicProductPath : guestProductPath;
  return addressOrNull(() => (isPublished ? publishedProductPath(productId, officialWebMode) : productPath(productId)));
}

/** The local products in a person's showcase. */
export function ProfileGoodsChapter({
  presentation: Goods,
  officialWebMode,
  profileId,
  prefetchedShowcase,
  person,
  chapterTabs,
  storefrontHostUserId,
}: ProfileGoodsChapterProps) {
  const location = useLocation();
  const navigate = useNavigate();
  const { loadFailed } = useI18n().copy.fengwuList;
  // An empty showcase that came with the page is an answer and is not asked for again; only a
  // missing one is, and only with an id to ask for.
  const isAsked = !prefetchedShowcase && profileId !== '';
  const page = useServerData([profileId], () => loadProfilePage(profileId), { enabled: isAsked, failure: loadFailed });
  // While the read is under way or after it failed, this is an empty list, so Goods has to look at
  // `loading` and `error` before it calls the showcase empty.
  const cards = (prefetchedShowcase ?? page.data?.showcase ?? []).map(buildProductCard);
  const preview = returnProfileState(person, chapterTabs);

  function openGoodsDetail(card: LocalProductCard, goodsView?: string) {
    const path = goodsPath(card, officialWebMode);
    if (!path) return;
    // The view is added only if the design names one, so the state carries no `goodsView` key
    // without a value.
    const wayBack = returnToChapter(location, 'goods', { ...preview, ...(goodsView && { goodsView }) });
    const { sellerId, product } = card;
    // In the query, the host outlasts a login on the way to the order.
    navigate(path + storefrontScopeQuery({ hostUserId: storefrontHostUserId }), {
      state: { ...wayBack, sellerId, storefrontHostUserId, productPayloadPreview: { product } },
    });
  }

  // The gallery gets the path and the state to return to as separate fields, so only the inner
  // `returnState` is taken from the way back.
  function openShowcaseGallery() {
    navigate('/guest/showcase-gallery', {
      state: {
        profileId,
        authorName: person.name,
        authorLocation: person.location,
        authorGeoFenceCityName: person.cityLabel,
        returnPath: locationPath(location),
        returnState: returnToChapter(location, 'goods', preview).returnState,
        returnTab: 'goods',
      },
    });
  }

  // The loading flag also asks for `isAsked`, so a read that is switched off can't leave the
  // chapter waiting. Without cards the region label has to do with the person's city and location.
  return (
    <Goods
      cards={cards}
      loading={isAsked && page.status === 'loading'}
      error={page.message}
      regionLabel={goodsRegionLabel(person.cityLabel, person.location, cards[0]?.territoryLabel)}
      onOpenDetail={openGoodsDetail}
      onOpenGallery={openShowcaseGallery}
    />
  );
}
