/*
 * Lays out a stay as one long page with a section menu, from the hero down to the house rules and
 * a fixed set of rail actions. All data and callbacks come from the StayPage object. Unlike a page
 * that books directly, an ordinary stay sends both its date button and its rail to onSchedule;
 * onBooking serves only stays that are arranged in another way.
 */
import { DetailPhoto } from '#catalogue/detailKit/DetailPhoto.tsx';
import { DetailToolsBar } from '#catalogue/detailKit/DetailToolsBar.tsx';
import { GalleryViewer } from '#catalogue/detailKit/GalleryViewer.tsx';
import { DetailHero, DetailSection, SectionNav } from '#catalogue/detailKit/sections.tsx';
import { chosenDates, Prose } from '#catalogue/stays/detail/stayParts.tsx';
import type { StayPage } from '#catalogue/stays/detail/useStayPage.ts';
import { placeText } from '#catalogue/stays/habitat/habitatDetail.ts';
import { RoomButtons } from '#catalogue/stays/RoomButtons.tsx';
import { StayRail } from '#catalogue/stays/StayRail.tsx';
import { StayRuleFolds } from '#catalogue/stays/StayRuleFolds.tsx';
import { hasCancellationRule, NO_CANCELLATION_RULE } from '#catalogue/stays/selection/stayRules.ts';

/**
 * Pairs of anchor id and menu label, in the order of the page. Each id must equal the id of a
 * DetailSection below, or its menu entry has no target; "as const" keeps the pairs as fixed
 * tuples.
 */
const SECTIONS = [
  ['habitat-rooms', '房间与日期'],
  ['habitat-life', '这里的生活'],
  ['habitat-around', '周边'],
  ['habitat-host', '主人'],
  ['habitat-notice', '预订须知'],
] as const;

export function WideHabitatDetail(page: StayPage) {
  const { data, activeHabitat, reference, displayOnly, noCommerceMode, staySelection, stayRules } = page;
  const { heroImages } = data;
  const { checkInDate, checkOutDate } = staySelection;
  // Covers the three cases without a direct sale. The rooms section tests only two of them,
  // because in no-commerce mode the rooms and dates can still be looked at, just without price
  // tags.
  const isArranged = reference || displayOnly || noCommerceMode;

  // The hero shows the cover, or the first picture if there is none. The small gallery then skips
  // the first picture and takes up to three more: of five pictures it shows the second to the
  // fourth. With a single picture skipping would leave it empty, so that one is repeated. The rail
  // names dates only when both ends are set; one date alone still gives the prompt. Its price
  // falls back to the stay's starting price when the room's is 0 or missing. Where the rules hold
  // no cancellation rule, a standard sentence fills the gap.
  return (
    <div className="paper-page habitat-detail">
      <DetailToolsBar
        onBack={page.onBack}
        onFavorite={page.onFavorite}
        favorite={page.favorite}
        onSupport={page.onSupport}
      />
      <DetailHero
        picture={<DetailPhoto src={data.coverImage || heroImages[0]} alt={data.name} priority />}
        eyebrow="住进当地的日常"
        title={data.name}
      >
        <p className="habitat-subtitle">{data.subtitle}</p>
        <p className="habitat-facts">{placeText(data.location)}</p>
      </DetailHero>
      <DetailSection title={data.name}>
        <p className="paper-eyebrow">关于这处民宿</p>
        <Prose text={data.intro} />
        <p className="habitat-host">
          {data.principalAvatar && <DetailPhoto src={data.principalAvatar} />}
          <strong>{data.principalName}</strong>
          <small>{data.principalSummary}</small>
        </p>
        <GalleryViewer images={heroImages.length < 2 ? heroImages : heroImages.slice(1, 4)} title={data.name} />
      </DetailSection>
      <SectionNav items={SECTIONS} />

      <DetailSection id="habitat-rooms" title="选一间，住下来">
        {displayOnly || reference ? (
          <Prose text={data.displayOnlyNotice || '此住宿随线路安排，请返回线路查看。'} />
        ) : (
          <>
            <RoomButtons
              rooms={page.rooms}
              chosenId={activeHabitat.id}
              onChoose={page.onRoom}
              describe={(room) => ({
                tag: noCommerceMode ? '' : `¥${room.priceValue} / 晚`,
                lines: [room.capacityLabel || data.capacity],
              })}
            />
            <h3 className="habitat-host">入住与退房日期</h3>
            <Prose text={chosenDates(staySelection) || '请选择完整的住宿区间，按实际各晚价格计算费用。'} />
            <button type="button" className="paper-button" onClick={page.onSchedule}>
              选择入住与退房日期 →
            </button>
          </>
        )}
      </DetailSection>
      <DetailSection id="habitat-life" title="这里的生活">
        <Prose text={data.craftNarrative} />
        <GalleryViewer images={heroImages} title="房间与生活" />
      </DetailSection>
      <DetailSection id="habitat-around" title="走到屋外">
        <Prose text={placeText(data.landscapeLead)} />
        <Prose text={data.landscapeNarrative} />
        <GalleryViewer images={data.landscapeGalleryImages} title="周边" />
      </DetailSection>
      <DetailSection id="habitat-host" title="认识主人">
        <Prose text={data.hostNarrative} />
        <Prose text={data.principalRelation} />
        <GalleryViewer images={data.hostGalleryImages} title="主人与民宿" />
      </DetailSection>
      <DetailSection id="habitat-notice" title="预订须知">
        <StayRuleFolds rules={stayRules} />
        {!hasCancellationRule(stayRules) && <Prose text={NO_CANCELLATION_RULE} />}
      </DetailSection>

      <StayRail
        amount={isArranged ? '' : `¥${activeHabitat.priceValue || data.bookingStartPriceValue} / 间 / 晚起`}
        line={checkInDate && checkOutDate ? `${checkInDate} — ${checkOutDate}` : '选择入住与退房日期后查看总价'}
        action={
          isArranged
            ? { label: reference ? '返回线路' : '联系主理人', onClick: page.onBooking }
            : { label: '选择日期并预订', onClick: page.onSchedule }
        }
      />
    </div>
  );
}
