/*
 * Shows the performance named in the address, using what navigation state, a stored snapshot or
 * the built-in list already offers. The lookup ends in a bare record, so the view is handed an
 * item even for an unknown id.
 */
import { useLocation, useNavigate, useParams } from 'react-router';
import { PerformanceExperienceView } from '#catalogue/performances/detail/PerformanceExperienceView.tsx';
import { builtInPerformances, type PerformanceItem } from '#catalogue/performances/record/performance.ts';
import { readPerformanceSnapshot } from '#catalogue/performances/record/performanceSnapshot.ts';
import { goBackToReturnTarget } from '#core/navigation.ts';
import { isRecord, recordOf } from '#core/serverValues.ts';
import { GUEST_FEED_PATH } from '#platform/surface.ts';

/**
 * The first match wins, from what the previous page handed over down to the placeholder.
 */
function resolvePerformanceItem(id: string, state: unknown): PerformanceItem {
  const { performanceItem, performanceExperience } = recordOf(state);
  // An item without either id is passed over, and the next source is tried.
  if (isRecord(performanceItem) && (performanceItem.id || performanceItem.productId)) return performanceItem;
  // An experience alone is wrapped into an item that takes its id from the address.
  if (isRecord(performanceExperience)) {
    const { title, img, price } = performanceExperience;
    return { id, productId: id, title, img, price, performanceExperience };
  }
  const stored = readPerformanceSnapshot(id)?.performanceItem;
  if (isRecord(stored)) return stored;
  return builtInPerformances.find((show) => show.id === id) ?? { id, productId: id, title: '演出详情' };
}

/** A show without the site's frame and without a request. */
export function PerformanceDetail() {
  const { id = '' } = useParams();
  const navigate = useNavigate();
  const location = useLocation();
  return (
    <PerformanceExperienceView
      performanceItem={resolvePerformanceItem(id.trim(), location.state)}
      onBack={() => goBackToReturnTarget(navigate, location, GUEST_FEED_PATH)}
    />
  );
}
