/*
 * Decides what a visitor to a stay's address sees. A night handed over by a route is drawn from
 * the payload in the location state, without loading the stay. Otherwise the stay is loaded for
 * the current storefront scope, with a cached copy standing in until it arrives; failing both, a
 * preview or a status page fills the gap. Once there is a stay, `useStayPage` makes the props for
 * the presentation.
 */
import { type ComponentProps, type ComponentType, useMemo } from 'react';
import { useLocation, useParams } from 'react-router';
import { loadHabitat, peekHabitat } from '#catalogue/stays/habitat/habitatApi.ts';
import { StayStatusPage } from '#catalogue/stays/StayStatusPage.tsx';
import { useHandedText } from '#catalogue/stays/useHandedText.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { lazyScreen } from '#core/lazyScreen.tsx';
import { isRecord, recordOf } from '#core/serverValues.ts';
import { cleanText } from '#core/texts.ts';
import { storefrontScopeQuery, useStorefrontScope } from '#records/storefront/storefrontScope.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import type { PageStatus } from '#ui/page/PageStatus.tsx';
import { RouteNight } from './RouteNight.tsx';
import { readStayPreview, StayOpening } from './StayOpening.tsx';
import { type StayPage, type StayPageInputs, useStayPage } from './useStayPage.ts';
import { useStayWays } from './useStayWays.ts';

const PlainHabitatDetail = lazyScreen(
  () => import('#catalogue/stays/unrouted/PlainHabitatDetail.tsx'),
  'PlainHabitatDetail',
);

type Presentation = ComponentType<StayPage>;

/** The public page of one stay, or of a night that a route spends in one. */
export function HabitatDetail({ presentation = PlainHabitatDetail }: { presentation?: Presentation }) {
  const { id = '' } = useParams();
  const { referenceMode, referencePayload } = recordOf(useLocation().state);
  // Both the mode and a proper record are needed; a quote without a usable payload falls through
  // to the public page.
  if (referenceMode === 'ROUTE_QUOTE' && isRecord(referencePayload)) {
    return <RouteNight id={id} payload={referencePayload} />;
  }
  return <LoadedStay id={id} presentation={presentation} />;
}

function LoadedStay({ id, presentation }: { id: string; presentation: Presentation }) {
  const words = useI18n().copy.habitatDetail;
  const { state } = useLocation();
  const scope = useStorefrontScope();
  const { goBack } = useStayWays(id);
  const selectedDate = useHandedText()('selectedDate');
  const selectedHabitatId = cleanText(recordOf(state).selectedHabitatId);
  const cached = useMemo(() => peekHabitat(id, scope), [id, scope]);
  const read = useServerData([id, storefrontScopeQuery(scope)], () => loadHabitat(id, scope), {
    failure: words.loadFailed,
    isPublic: true,
  });

  // Fresh data wins. The cached copy serves while loading and also after a failure, so a failed
  // read doesn't take a readable page away.
  const stay = read.status === 'ready' ? read.data : cached;
  if (stay) {
    const inputs = { id, stay, selectedDate, selectedHabitatId };
    // Another stay, date or room remounts the page with new state. Fresh data replacing the cached
    // copy leaves the key alone, so what the visitor has done since is kept.
    return <Stay key={`${id} ${selectedDate} ${selectedHabitatId}`} inputs={inputs} presentation={presentation} />;
  }

  const onRetry = read.status === 'failed' ? read.reload : undefined;
  const status: ComponentProps<typeof PageStatus> =
    read.status === 'loading'
      ? { kind: 'loading', text: words.loading }
      : { kind: 'failed', title: words.unavailable, text: read.message, onRetry };
  // The preview also carries a failed status, with its retry, not just the loading one.
  const preview = read.status !== 'ready' && readStayPreview(state);
  if (preview) return <StayOpening preview={preview} onBack={goBack} status={status} />;
  return <StayStatusPage as="div" header={{ title: words.portraitLabel, onBack: goBack }} {...status} />;
}

/**
 * A component of its own, because `useStayPage` needs a stay and a hook can't be called behind a
 * condition in LoadedStay.
 */
function Stay({ inputs, presentation: Layout }: { inputs: StayPageInputs; presentation: Presentation }) {
  return <Layout {...useStayPage(inputs)} />;
}
