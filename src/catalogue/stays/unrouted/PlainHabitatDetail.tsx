/*
 * Draws a whole stay page from one StayPage object, which is also spread unchanged into the social
 * section, the availability section and the bottom rail. It keeps no state of its own: clicks
 * leave through the callbacks in that object. The reference flag changes the page most: a stay
 * shown as part of a route loses its gallery links and social section, gains a note, and its rail
 * leads back to the route. Display-only and no-commerce modes change just the lower sections.
 */
import { useRequireAuth } from '#access/useRequireAuth.ts';
import { DetailPhoto } from '#catalogue/detailKit/DetailPhoto.tsx';
import { HeaderTools } from '#catalogue/detailKit/HeaderTools.tsx';
import { DetailSection } from '#catalogue/detailKit/sections.tsx';
import { Prose } from '#catalogue/stays/detail/stayParts.tsx';
import type { StayPage } from '#catalogue/stays/detail/useStayPage.ts';
import { hostIdOf } from '#catalogue/stays/habitat/habitat.ts';
import { StayRail } from '#catalogue/stays/StayRail.tsx';
import { StayTags } from '#catalogue/stays/StayTags.tsx';
import { formatMoney } from '#core/money.ts';
import { isUgcDisabled } from '#platform/surface.ts';
import { DetailSocialSection } from '#social/DetailSocialSection.tsx';
import { getDetailSocial } from '#social/detailSocialStore.ts';
import { useReport } from '#social/useReport.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import { StayAvailability } from './StayAvailability.tsx';
import './plainHabitatDetail.css';

/** The stay's page where it is given no presentation. */
export function PlainHabitatDetail(page: StayPage) {
  const words = useI18n().copy.habitatDetail;
  const { stay, data, reference, favorite, onGallery } = page;
  // Yields false for a reference stay, which React renders as nothing, so callers can place the
  // result straight into the markup. The section name tells onGallery which set of pictures to
  // open.
  const galleryButton = (section: 'host' | 'landscape', label: string) =>
    !reference && (
      <button type="button" className="paper-button" onClick={() => onGallery(section)}>
        {label}
      </button>
    );

  // The mosaic always has three tiles: a missing picture is replaced by the first, so two pictures
  // a and b give a, b, a. Without an avatar the host gets the first character of the name;
  // spreading the string splits it by code point, so a character outside the basic plane isn't cut
  // in half. The host relation is left out when it equals the booking notice, which would
  // otherwise appear as if it were about the host.
  return (
    <div className="paper-page habitat-detail is-plain">
      <PageHeader title={data.location} subtitle={words.portraitLabel} isHeading={false} onBack={page.onBack}>
        <HeaderTools
          supportLabel={words.contactPrincipal}
          onSupport={page.onSupport}
          favorite={favorite}
          onFavorite={page.onFavorite}
        />
      </PageHeader>
      <div className="detail-hero">
        <div className="habitat-mosaic">
          {[0, 1, 2].map((tile) => (
            <DetailPhoto
              key={tile}
              src={data.heroImages[tile] ?? data.heroImages[0]}
              alt={data.name}
              onClick={reference ? undefined : onGallery}
            />
          ))}
        </div>
        <div>
          {reference && <p className="habitat-facts">{words.routeReferenceNote}</p>}
          <p className="paper-eyebrow">{words.nightChapterLabel}</p>
          <h1 className="paper-title">{data.name}</h1>
          <Prose text={data.craftLead} />
          <p className="habitat-subtitle">“{data.quote}”</p>
        </div>
      </div>
      <DetailSection title={words.introTitle}>
        <p className="paper-eyebrow">{words.narrativeLabel}</p>
        <Prose text={data.craftNarrative} />
        <Prose text={data.routeTitle && `${words.routeReferenceLabel} · ${data.routeTitle}`} />
      </DetailSection>
      <DetailSection title={words.hostRelationLabel}>
        <p className="habitat-host">
          {data.principalAvatar ? (
            <DetailPhoto src={data.principalAvatar} />
          ) : (
            <span className="detail-photo is-empty">{[...data.principalName][0]}</span>
          )}
          {data.principalName}
        </p>
        <Prose text={data.hostNarrative} />
        {data.principalRelation !== stay.bookingNotice && <Prose text={data.principalRelation} />}
        {galleryButton('host', words.openHostGallery)}
      </DetailSection>
      <DetailSection title={words.locationBoundaryLabel}>
        <p className="habitat-subtitle">{data.location}</p>
        <Prose text={data.landscapeNarrative} />
        <StayTags tags={data.tags.slice(0, 6)} />
        <p className="habitat-facts">{words.locationPrivacyNote}</p>
        {galleryButton('landscape', words.openLandscapeGallery)}
      </DetailSection>
      {!reference && <StaySocial {...page} />}
      <StayAvailability {...page} />
      <PlainRail {...page} />
    </div>
  );
}

function StaySocial({ stay, data }: StayPage) {
  const requireAuth = useRequireAuth();
  const report = useReport({ question: '请简要说明投诉原因。平台会按内容与交易治理规则处理。', blockOffer: null });
  // May be empty, which is why both ids in the target below have a fallback.
  const hostId = hostIdOf(stay);
  // The detail field names the stay even when targetId is the host's, so a report can be traced to
  // the page it came from. Without a host id, targetId becomes the stay's id and targetUserId is
  // null rather than an empty string.
  const target = {
    targetType: 'USER',
    targetId: hostId || data.id,
    targetUserId: hostId || null,
    detail: `HABITAT:${data.id}`,
  };
  // The report is passed to requireAuth as a callback, not called here, so that requireAuth
  // decides when it runs.
  return (
    <DetailSocialSection
      shareTitle={data.name}
      shareText={data.quote}
      onReportContent={() => requireAuth(() => report(target))}
      comments={getDetailSocial('habitat', data.id).comments}
      showCommentSummary={!isUgcDisabled()}
      visualTone="ludrak"
    />
  );
}

function PlainRail({ data, activeHabitat, reference, displayOnly, noCommerceMode, onBooking }: StayPage) {
  const { copy } = useI18n();
  const words = copy.habitatDetail;
  // The defaults suit the three modes without a sale: no amount and a button that can be pressed
  // at once. In each mode the button calls onBooking; only its label differs.
  const rail = (line: string, label: string, amount = '', disabled = false) => (
    <StayRail amount={amount} line={line} action={{ label, onClick: onBooking, disabled, hasArrow: false }} />
  );
  // The order of these checks matters when several flags are set: a stay that is both reference
  // and display-only gets the way back to the route, not the contact label.
  if (reference) return rail(words.routeReferenceFooter, words.returnToRoute);
  if (displayOnly) return rail(data.displayOnlyNotice, words.contactPrincipal);
  if (noCommerceMode) return rail('可先了解空间、位置与接待边界。', '咨询');
  // A room price of 0 counts as missing, as does an absent one, and the stay's starting price is
  // shown instead.
  const price = formatMoney(activeHabitat.priceValue || data.bookingStartPriceValue);
  // Booking stays disabled until the room has a start date, because the button has no date picker
  // of its own.
  return rail(words.nightPriceSuffix, words.bookNow, `￥${price}`, !activeHabitat.selectedStartDate);
}
