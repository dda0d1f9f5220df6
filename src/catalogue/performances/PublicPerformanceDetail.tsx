/*
 * Shows the public page of one show, from the record handed over in the navigation state if it
 * fits the address, and from a request otherwise. The person who led here is worked out first,
 * since both the request and the way back depend on it. Until there is a record a status takes its
 * place, with a retry after a failure, and the way back works there too.
 */
import { type Location, useLocation, useNavigate, useParams } from 'react-router';
import { useServerData } from '#core/data/useServerData.ts';
import { goBackOrFallback, goBackToReturnTarget, returnTargetOf } from '#core/navigation.ts';
import { recordOf } from '#core/serverValues.ts';
import { publicCreatorPath } from '#records/person/personPaths.ts';
import { DetailFrame } from '#site/detail/DetailFrame.tsx';
import { PageStatus } from '#ui/page/PageStatus.tsx';
import { PerformanceExperienceView } from './detail/PerformanceExperienceView.tsx';
import { PERFORMANCES_CHAPTER } from './performancePaths.ts';
import { PerformanceDetailPresentation } from './presentation/PerformanceDetailPresentation.tsx';
import { BUILT_IN_PERFORMANCE_ID } from './record/builtInShow.ts';
import { loadPublicPerformance, performanceIdOf } from './record/performanceApi.ts';

/** The person whose page led here; empty when that isn't known. */
function creatorIdOf(location: Location): string {
  const via = new URLSearchParams(location.search).get('via');
  // From `/creators/yang-wanqiu?tab=1` this takes `yang-wanqiu`: the segment ends at the next
  // slash, question mark or hash.
  const segment = /^\/creators\/([^/?#]+)/.exec(returnTargetOf(location).returnTo ?? '')?.[1];
  // `via` wins and is already decoded by URLSearchParams; only the path segment needs decoding,
  // which throws on a broken percent sequence. Such a segment counts as an unknown person instead
  // of breaking the page.
  try {
    return via || decodeURIComponent(segment ?? '');
  } catch {
    return '';
  }
}

/** A show, on the web site and on the phone. */
export function PublicPerformanceDetail() {
  const { id = BUILT_IN_PERFORMANCE_ID } = useParams();
  const navigate = useNavigate();
  const location = useLocation();
  const creatorId = creatorIdOf(location);
  const handed = recordOf(recordOf(location.state).performanceItem);
  // State handed over for another show is ignored, and the show of the address is loaded instead.
  const wasHanded = performanceIdOf(handed) === id;
  const loaded = useServerData([id, creatorId], () => loadPublicPerformance(id, creatorId), {
    enabled: !wasHanded,
    failure: '演出暂时无法加载',
    isPublic: true,
  });
  const item = wasHanded ? handed : loaded.data;

  function goBack() {
    // The chapter comes last, so its fields replace those of the same name in the returned state.
    const state = { ...returnTargetOf(location).returnState, ...PERFORMANCES_CHAPTER };
    if (creatorId) goBackOrFallback(navigate, { path: publicCreatorPath(creatorId), state });
    else goBackToReturnTarget(navigate, location, publicCreatorPath(''));
  }

  return (
    <DetailFrame
      active="performance"
      pageClassName="official-performance-detail-page"
      mood="PERFORMANCE"
      atmosphere="PERFORMANCE"
    >
      {item ? (
        <PerformanceExperienceView
          performanceItem={item}
          presentation={PerformanceDetailPresentation}
          onBack={goBack}
        />
      ) : (
        <div className="paper-page creator-status">
          <PageStatus
            kind={loaded.message ? 'failed' : 'loading'}
            text={loaded.message || '正在加载演出…'}
            onRetry={loaded.message ? loaded.reload : undefined}
          >
            <button type="button" className="paper-button" onClick={goBack}>
              返回人物专题
            </button>
          </PageStatus>
        </div>
      )}
    </DetailFrame>
  );
}
