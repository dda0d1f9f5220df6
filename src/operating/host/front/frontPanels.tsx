/*
 * Draws stays as cards in two panels: the host's own, with buttons leading to the guest pages, and
 * the other stays of the region for comparison. Both panels pass a habitat to one shared card and
 * supply as props whatever differs between them, such as the description, the place and today's
 * status. Neither changes any data.
 */
import { MapPin } from 'lucide-react';
import type { ReactNode } from 'react';
import { useNavigate } from 'react-router';
import { habitatPath } from '#catalogue/stays/stayPaths.ts';
import { addressOrNull } from '#core/address.ts';
import type { HostHabitat, RegionalHabitat } from '#operating/host/hostConsoleState.ts';
import { shortUpdateTime } from '#operating/host/shortUpdateTime.ts';
import { ConsoleSection, Pills, TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleGrid } from '#ui/console/ConsoleCard.tsx';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';

export function FrontCheckPanel({ habitat, place }: { habitat: HostHabitat; place: string }) {
  const navigate = useNavigate();
  const isPublic = habitat.commerceSummary.status === 'PUBLISHED';
  // False while the stay is not published and null when no address results. Either way the detail
  // button is left out, while the list button stays.
  const detailPath = isPublic && addressOrNull(() => habitatPath(habitat.id));
  return (
    <ConsoleSection
      title="前台验证"
      subtitle="保存后可直接从这里跳去前台做一次必要验证。"
      action={
        <>
          {detailPath && <ConsoleButton onClick={() => navigate(detailPath)}>前台详情</ConsoleButton>}
          <ConsoleButton onClick={() => navigate('/guest/habitat-list')}>前台列表</ConsoleButton>
        </>
      }
    >
      <HabitatCard
        habitat={habitat}
        todayStatusLabel={habitat.todayStatusLabel}
        text={habitat.summary || habitat.notes || '这处民宿正在补充更完整的在地说明。'}
        place={place}
      >
        <small>最后更新：{shortUpdateTime(habitat.updatedAt)}</small>
      </HabitatCard>
    </ConsoleSection>
  );
}

/**
 * These cards show a placeholder where a cover is missing, and they carry no status for today.
 */
export function RegionalHabitatsPanel({ regionalHabitats }: { regionalHabitats: RegionalHabitat[] }) {
  return (
    <ConsoleSection title="本地域民宿" subtitle="只读浏览本地域其它公开民宿，用来校准自己的定位与边界。">
      <ConsoleGrid minWidth={380} emptyText="当前地域还没有更多公开民宿。">
        {regionalHabitats.map((habitat) => (
          <HabitatCard
            key={habitat.id}
            habitat={habitat}
            withoutCover={<span className="host-cover">待补图</span>}
            text={habitat.description ?? '这处民宿正在补充更完整的停驻说明。'}
            place={habitat.place}
          />
        ))}
      </ConsoleGrid>
    </ConsoleSection>
  );
}

interface HabitatCardProps {
  habitat: HostHabitat | RegionalHabitat;
  /**
   * Drawn in place of a missing cover image. When it is left out too, as for the host's own stay,
   * the card has no cover area.
   */
  withoutCover?: ReactNode;
  /**
   * Passed only for the host's own stay; an absent or empty label draws no pill.
   */
  todayStatusLabel?: string;
  text: string;
  /**
   * Null or empty falls back to a general wording for the region.
   */
  place: string | null;
  /**
   * Goes below the place line, where the host's own card puts the time of its last update.
   */
  children?: ReactNode;
}

function HabitatCard({ habitat, withoutCover, todayStatusLabel, text, place, children }: HabitatCardProps) {
  // These fields are read from either kind of habitat, so both types must keep them.
  const { coverImage, name, basePrice, managementModeLabel, capacityLabel } = habitat;
  // The image has an empty alt text because the article's label and heading already give the name,
  // which a screen reader would otherwise repeat.
  return (
    <article className="host-habitat" aria-label={name}>
      {coverImage ? <img className="host-cover" src={coverImage} alt="" loading="lazy" /> : withoutCover}
      <div>
        <header>
          <h3>{name}</h3>
          <strong>{basePrice}</strong>
        </header>
        <Pills>
          {[managementModeLabel, capacityLabel, todayStatusLabel].map(
            (label) => label && <TonePill key={label} label={label} />,
          )}
        </Pills>
        <p>{text}</p>
        <small>
          <MapPin size={13} aria-hidden />
          {place || '本地域民宿'}
        </small>
        {children}
      </div>
    </article>
  );
}
