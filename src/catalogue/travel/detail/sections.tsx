/*
 * Holds the building blocks of the route's detail page: the header, the opening with its pictures,
 * the manifesto, the booking notes and a note for when there are no stays to preview. TourSection
 * is the shared frame, a heading with an optional action above the content, and other sections of
 * the page use it too. The components keep no state; they draw from the model and the copy and
 * pass clicks to their parent.
 */
import { ChevronDown, Images } from 'lucide-react';
import type { ReactNode } from 'react';
import { HeaderTools } from '#catalogue/detailKit/HeaderTools.tsx';
import { Mosaic } from '#catalogue/travel/page/Mosaic.tsx';
import { PolicySections } from '#catalogue/travel/page/PolicySections.tsx';
import { Prose } from '#catalogue/travel/page/Prose.tsx';
import type { PolicyTexts } from '#catalogue/travel/route/policyText.ts';
import type { RouteDetailModel } from '#catalogue/travel/route/routeDetail.ts';
import { travelEyebrow } from '#catalogue/travel/route/travelRoute.ts';
import { tidyText } from '#core/texts.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { PageHeader } from '#ui/page/PageHeader.tsx';

/**
 * Spread before a size is given, so that an icon's own size replaces the 20 here.
 */
const ICON = { size: 20, strokeWidth: 1.6, 'aria-hidden': true } as const;

/**
 * Takes runs of quote marks off both ends and leaves those inside the text. The secondary lead is
 * drawn within its own pair, so “慢行” would otherwise come out with doubled marks.
 */
const stripQuoteMarks = (text: string) => text.replace(/^[“"'`]+|[”"'`]+$/g, '').trim();

export function TourSection({ title, action, children }: { title: string; action?: ReactNode; children: ReactNode }) {
  return (
    <section className="travel-section">
      <div className="tour-section-title">
        <h2>{title}</h2>
        {action}
      </div>
      {children}
    </section>
  );
}

interface TourDetailHeaderProps {
  isFavorited: boolean;
  onExit: () => void;
  onConsult: () => void;
  onFavorite: () => void;
}

export function TourDetailHeader({ isFavorited, onExit, onConsult, onFavorite }: TourDetailHeaderProps) {
  const { tourDetail } = useI18n().copy;
  return (
    <PageHeader onBack={onExit}>
      <HeaderTools
        supportLabel={tourDetail.contactPrincipal}
        onSupport={onConsult}
        favorite={isFavorited}
        onFavorite={onFavorite}
      />
    </PageHeader>
  );
}

/**
 * The mosaic's seed is the model's id, or the title when the id is empty. Both leads are tidied
 * before they are compared, so that differences tidyText removes don't make the same text appear
 * twice.
 */
export function TourHeroSection({ model, onOpenGallery }: { model: RouteDetailModel; onOpenGallery: () => void }) {
  const { tourDetail, modules } = useI18n().copy;
  const lead = tidyText(model.hookIntro);
  // Shown when it has text and differs from the lead. If hookIntro and productIntro are both 山中三日,
  // that sentence appears once.
  const secondaryLead = tidyText(model.productIntro);
  return (
    <>
      <div className="tour-hero">
        <Mosaic images={model.heroImages} title={model.title} seed={model.id || model.title}>
          <p>{travelEyebrow(model.regionLabel)}</p>
          <h1 className="paper-title">{model.title}</h1>
        </Mosaic>
        <button type="button" onClick={onOpenGallery}>
          <span>
            <Images {...ICON} size={14} />
            {tourDetail.heroGalleryCta}
          </span>
        </button>
      </div>
      <div className="travel-section tour-lead">
        <ul>
          <li>{model.seasonLabel || modules.travel}</li>
          {model.ethnicityLabel && <li>{model.ethnicityLabel}</li>}
        </ul>
        <Prose text={lead} />
        {secondaryLead && secondaryLead !== lead && (
          <p className="travel-prose tour-secondary-lead">“{stripQuoteMarks(secondaryLead)}”</p>
        )}
      </div>
    </>
  );
}

export function TourManifestoSection({ model }: { model: RouteDetailModel }) {
  const { manifestoLabel } = useI18n().copy.tourDetail;
  // The worldview stands in when the model has no brandManifesto. The check below looks at the
  // tidied text, so a source that tidies down to nothing drops the section along with its heading.
  const inscription = tidyText(model.brandManifesto || model.worldview);
  if (!inscription) return null;
  return (
    <TourSection title={manifestoLabel}>
      <blockquote className="tour-manifesto">
        <p className="paper-eyebrow">{model.volumeTitle}</p>
        <Prose text={inscription} />
      </blockquote>
    </TourSection>
  );
}

export function TourHabitatEmptyNote() {
  const words = useI18n().copy.tourDetail;
  return (
    <TourSection title={words.habitatChapterLabel}>
      <p className="paper-card travel-muted tour-empty-note">{words.habitatPreviewEmpty}</p>
    </TourSection>
  );
}

/**
 * The policy may be undefined and goes on to PolicySections as it is; the heading and the fold are
 * drawn regardless. The details element itself holds the open state, which is why both the expand
 * and the collapse words are in the markup, marked by class for the state they belong to.
 */
export function TourBookingNotesSection({ policy }: { policy: PolicyTexts | undefined }) {
  const words = useI18n().copy.tourDetail;
  return (
    <TourSection title={words.bookingNotesLabel}>
      <details className="paper-card tour-notes">
        <summary>
          {words.bookingNotesLabel}
          <span className="travel-muted when-closed">{words.expandPolicy}</span>
          <span className="travel-muted when-open">{words.collapsePolicy}</span>
          <ChevronDown {...ICON} size={18} />
        </summary>
        <PolicySections policy={policy} />
      </details>
    </TourSection>
  );
}
