/*
 * Shows the pictures of one stay as an essay, with the `section` in the address choosing the stay,
 * its host or its landscape. HabitatGallery loads the stay by id and scope, and shows a status
 * page while it waits or when there is no data. It then builds the view and passes it to
 * GallerySection, which asks sectionOf for the matching texts and pictures. GallerySection also
 * remembers which pictures failed to load and leaves them out.
 */
import { useState } from 'react';
import { useNavigate, useParams, useSearchParams } from 'react-router';
import { galleryTiles } from '#catalogue/detailKit/PictureFrame.tsx';
import { loadHabitat } from '#catalogue/stays/habitat/habitatApi.ts';
import { buildHabitatDetail, type HabitatDetailView } from '#catalogue/stays/habitat/habitatDetail.ts';
import { StayStatusPage } from '#catalogue/stays/StayStatusPage.tsx';
import { habitatPath } from '#catalogue/stays/stayPaths.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { goBackOrFallback } from '#core/navigation.ts';
import { normalizeKey } from '#core/texts.ts';
import { storefrontScopeQuery, useStorefrontScope } from '#records/storefront/storefrontScope.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import { PictureEssay } from './PictureEssay.tsx';

/**
 * `eyebrow` and `label` are keys into the habitatGallery words, not texts; `as const` keeps them
 * literal so that `words[eyebrow]` type-checks. An empty or unknown name falls through to the
 * stay's own pictures.
 */
function sectionOf(name: string, view: HabitatDetailView) {
  if (name === 'host') {
    const { principalName: title, hostBio: quote, hostNarrative: narrative, hostGalleryImages: images } = view;
    return { eyebrow: 'hostEyebrow', label: 'hostTitleLabel', title, quote, narrative, images } as const;
  }
  if (name === 'landscape') {
    const { location: title, landscapeNarrative: narrative, landscapeGalleryImages: images } = view;
    const quote = view.landscapeLead || view.quote;
    return { eyebrow: 'landscapeEyebrow', label: 'landscapeTitleLabel', title, quote, narrative, images } as const;
  }
  const { name: title, quote, craftNarrative: narrative, heroImages: images } = view;
  return { eyebrow: 'eyebrow', label: 'titleLabel', title, quote, narrative, images } as const;
}

/** The pictures of a stay, of its host or of its surroundings. */
export function HabitatGallery() {
  const words = useI18n().copy.habitatGallery;
  const { id = '' } = useParams();
  const [query] = useSearchParams();
  const navigate = useNavigate();
  const scope = useStorefrontScope();
  const stay = useServerData([id, storefrontScopeQuery(scope)], () => loadHabitat(id, scope), {
    failure: words.loadFailed,
  });
  const goBack = () => goBackOrFallback(navigate, habitatPath(id) + storefrontScopeQuery(scope));
  const header = { title: words.eyebrow, onBack: goBack };

  if (stay.status === 'loading') return <StayStatusPage header={header} kind="loading" text={words.loading} />;
  // Testing the data rather than the status also covers an answer that holds no stay, and leaves
  // stay.data non-null for buildHabitatDetail below.
  if (!stay.data) {
    const text = stay.message || words.unavailable;
    return <StayStatusPage header={header} kind="failed" text={text} onRetry={stay.reload} />;
  }
  const name = normalizeKey(query.get('section'));
  // The key remounts the section when its name changes, so the list of failed pictures starts
  // empty again.
  return <GallerySection key={name} name={name} view={buildHabitatDetail(stay.data)} onBack={goBack} />;
}

function GallerySection({ name, view, onBack }: { name: string; view: HabitatDetailView; onBack: () => void }) {
  const words = useI18n().copy.habitatGallery;
  // Addresses of pictures that didn't load. They are filtered out after galleryTiles has run, so
  // the tiles that remain keep the shapes they were given.
  const [failed, setFailed] = useState<string[]>([]);
  const { eyebrow, label, title, quote, narrative, images } = sectionOf(name, view);
  return (
    <main className="paper-page">
      <PageHeader title={title} subtitle={words[eyebrow]} isHeading={false} onBack={onBack} />
      <PictureEssay
        label={words[label]}
        title={title}
        lead={`“${quote || words.quoteFallback}”`}
        narrative={[words.narrativeLabel, narrative || words.empty]}
        gallery={{
          label: words.galleryLabel,
          tiles: galleryTiles(images).filter(({ url }) => !failed.includes(url)),
          alt: view.name,
          empty: words.empty,
          // Builds on the latest list, because several pictures can fail before the next render;
          // spreading `failed` itself would then keep just the last of them. Once no tile is left,
          // the essay shows its empty text.
          onError: (url) => setFailed((before) => [...before, url]),
        }}
      />
    </main>
  );
}
