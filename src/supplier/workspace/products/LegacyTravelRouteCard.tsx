/*
 * Shows one unversioned travel route with its status and, where allowed, a link to edit it and a
 * button that asks for its archiving. The request isn't sent from here: the button opens the
 * workflow's dialog with the route and 'LEGACY_ARCHIVE'.
 */
import { Link } from 'react-router';
import { reviewStatusLabel } from '#catalogue/published/governance/reviewStatus.ts';
import { codeOf } from '#core/serverValues.ts';
import type { ListingProduct } from '#supplier/listings/listingProduct.ts';
import type { VersionWorkflow } from '#supplier/workspace/workflow/useVersionWorkflow.ts';
import { ConsoleCard } from '#ui/console/ConsoleCard.tsx';
import { ConsoleButton, ConsoleRow } from '#ui/console/ConsoleControls.tsx';

/**
 * Holds the states outside review; a code that isn't listed gets its words from reviewStatusLabel.
 */
const STATUS_LABELS: Readonly<Partial<Record<string, string>>> = {
  ACTIVE: '已发布',
  INACTIVE: '已下架',
  ARCHIVED: '已归档',
};

/** A route from before products had versions; the older console edits it. */
export function LegacyTravelRouteCard({ route, workflow }: { route: ListingProduct; workflow: VersionWorkflow }) {
  const status = codeOf(route.status);
  // Separate from the status: a pending request takes away the archive button, so it can't be made
  // twice from here, and adds the note below, while the edit link stays. An archived route, or one
  // in review, shows neither action.
  const { isArchivePending } = route.review;
  return (
    <ConsoleCard
      title={route.name || '未命名旅行线路'}
      subtitle={`旅行线路 · ${STATUS_LABELS[status] ?? reviewStatusLabel(status)}`}
    >
      {status !== 'ARCHIVED' && status !== 'PENDING_REVIEW' && (
        <ConsoleRow>
          <Link className="console-button" to={`/web/supplier/legacy?productId=${encodeURIComponent(route.id)}`}>
            修改线路
          </Link>
          {!isArchivePending && (
            <ConsoleButton
              tone="red"
              disabled={workflow.busy}
              onClick={() => workflow.openLifecycleDialog({ product: route, action: 'LEGACY_ARCHIVE' })}
            >
              申请删除（归档留档）
            </ConsoleButton>
          )}
        </ConsoleRow>
      )}
      {isArchivePending && (
        <p className="workspace-box is-gold">归档申请已提交，等待平台审核。审核、订单及历史线路记录会继续留存。</p>
      )}
    </ConsoleCard>
  );
}
