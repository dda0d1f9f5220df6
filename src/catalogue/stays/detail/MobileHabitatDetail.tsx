/*
 * Lays out a stay for a narrow screen: hero, four sections with a navigation, and a rail at the
 * foot. It holds no state and takes both data and actions from the StayPage it is given. One
 * question shapes it: whether the visitor can book here. If so, the date card and the rail both
 * open the schedule; if not, a notice takes the card's place and the rail leads back to the route
 * or to the host.
 */
import { CalendarDays } from 'lucide-react';
import { DetailPhoto } from '#catalogue/detailKit/DetailPhoto.tsx';
import { DetailToolsBar } from '#catalogue/detailKit/DetailToolsBar.tsx';
import { GalleryViewer } from '#catalogue/detailKit/GalleryViewer.tsx';
import { DetailFold, DetailHero, DetailSection, SectionNav } from '#catalogue/detailKit/sections.tsx';
import { DEFAULT_BOOKING_NOTICE, placeText } from '#catalogue/stays/habitat/habitatDetail.ts';
import { StayRail } from '#catalogue/stays/StayRail.tsx';
import { StayRuleFolds } from '#catalogue/stays/StayRuleFolds.tsx';
import { formatYuan } from '#core/money.ts';
import { Album, chosenDates, Prose, StayStory } from './stayParts.tsx';
import type { StayPage } from './useStayPage.ts';

/**
 * The ids must match the DetailSections below, which stand in this same order.
 */
const SECTIONS = [
  ['habitat-rooms', '房间'],
  ['habitat-life', '体验'],
  ['habitat-around', '位置'],
  ['habitat-notice', '须知'],
] as const;

export function MobileHabitatDetail(page: StayPage) {
  // `isArranged` has to switch the rooms section and the rail together; with only one of them
  // changed, a stay that can't be booked here would still offer its dates.
  const { data, rooms, activeHabitat, reference, staySelection, stayRules, roomFacts, stayLocation } = page;
  /** Somebody else arranges the stay: it can't be booked from here. */
  const isArranged = reference || page.displayOnly || page.noCommerceMode;
  // The room's own price goes first, then the stay's starting price. Because of `||`, a 0 counts
  // as no price: with 0 for the room and 480 for the stay the rail shows 480, and with neither it
  // says that the price is still to come.
  const price = activeHabitat.priceValue || data.bookingStartPriceValue;
  // The default notice is recognised by its exact text. It gives way to a sentence that asks the
  // visitor to enquire first, so a notice that differs by one character is shown as the host's
  // own.
  const hasNoNotice = data.bookingNotice === DEFAULT_BOOKING_NOTICE;

  // Several texts are held back where they would repeat another: the subtitle if it equals the
  // capacity, and the landscape lead if the narrative already starts with it. An empty lead is
  // left out by the same test, since every string starts with the empty one. The hero takes the
  // first of `heroImages` when there is no cover, and the hint about choosing a room needs more
  // than one room and a stay that can be booked here.
  return (
    <div className="paper-page habitat-detail">
      <DetailToolsBar
        onBack={page.onBack}
        onFavorite={page.onFavorite}
        favorite={page.favorite}
        onSupport={page.onSupport}
      />
      <DetailHero
        picture={<DetailPhoto src={data.coverImage || data.heroImages[0]} alt={data.name} priority />}
        eyebrow="民宿 · 住进当地的日常"
        title={activeHabitat.name}
      >
        {data.subtitle !== data.capacity && <p className="habitat-subtitle">{data.subtitle}</p>}
        <p className="habitat-facts">
          <span>{data.capacity}</span>
          {stayLocation && <span>{stayLocation}</span>}
        </p>
        {roomFacts.length > 0 && <p className="habitat-facts">{roomFacts.join(' · ')}</p>}
      </DetailHero>
      <SectionNav items={SECTIONS} />

      <DetailSection id="habitat-rooms" title={rooms.length > 1 ? '房间与住宿' : '本次入住'}>
        {isArranged ? (
          <Prose text={data.displayOnlyNotice || '此住宿的安排请联系主理人确认。'} />
        ) : (
          <button type="button" className="paper-card habitat-dates" onClick={page.onSchedule}>
            <CalendarDays size={22} strokeWidth={1.4} aria-hidden="true" />
            <strong>{chosenDates(staySelection) || '选择入住与退房日期'}</strong>
            <small>查看房态、晚数与住宿价格 →</small>
          </button>
        )}
        <p className="habitat-facts">
          <span>{activeHabitat.capacityLabel || data.capacity}</span>
          {rooms.length > 1 && !isArranged && <span>可在日期选择页确认入住的房间。</span>}
        </p>
        <Album images={data.heroImages} title="房间" />
      </DetailSection>

      <DetailSection id="habitat-life" title="这里的生活">
        <StayStory text={data.craftNarrative} />
        <h3 className="habitat-host">
          {data.principalAvatar && <DetailPhoto src={data.principalAvatar} />}
          认识{data.principalName || '主人'}
        </h3>
        <StayStory text={data.hostNarrative} />
        {data.hostGalleryImages.length > 0 && (
          <DetailFold title="查看主人与民宿相册">
            <GalleryViewer images={data.hostGalleryImages} title="主人与民宿" />
          </DetailFold>
        )}
        <Prose text={data.principalRelation} />
      </DetailSection>

      <DetailSection id="habitat-around" title="位置与周边">
        {!data.landscapeNarrative.startsWith(data.landscapeLead) && (
          <p className="habitat-subtitle">{placeText(data.landscapeLead)}</p>
        )}
        <StayStory text={data.landscapeNarrative} />
        <Album images={data.landscapeGalleryImages} title="周边" />
      </DetailSection>

      <DetailSection id="habitat-notice" title="预订须知">
        <StayRuleFolds rules={stayRules} />
        <Prose text={hasNoNotice ? '具体入住和退改规则待经营主体补充，可先咨询确认。' : data.bookingNotice} />
        <DetailFold title="住宿与费用说明">
          按所选日期的逐晚价格计算住宿费用；入住人数、额外服务与退改条件以实际房源公布的规则为准。
        </DetailFold>
      </DetailSection>

      {isArranged ? (
        <StayRail
          amount="住宿安排"
          action={{ label: reference ? '返回线路' : '联系主理人', onClick: page.onBooking }}
        />
      ) : (
        <StayRail
          amount={price ? formatYuan(price) : '价格待公布'}
          line="每间 / 晚起"
          action={{ label: '选择入住日期', onClick: page.onSchedule }}
        />
      )}
    </div>
  );
}
