/*
 * Renders one product as a card: status, summary and actions in the header, four text tiles, the
 * review note and an upkeep section that can fold. The standing is worked out once per render and
 * handed to the buttons and the upkeep section, so they agree on one moment and one latest
 * version. Qualification data comes from a separate source and may be absent. When papers have
 * lapsed, their texts replace the usual sales and next-step texts. Presses go to the workflow; the
 * card holds no state of its own.
 */
import { countingPapers } from '#catalogue/published/governance/qualificationSets.ts';
import { reviewStatusLabel } from '#catalogue/published/governance/reviewStatus.ts';
import { categoryLabel } from '#catalogue/published/product/categoryLabel.ts';
import { lapsedPaperTexts } from '#supplier/workspace/qualifications/supplierQualification.ts';
import { RequestButton } from '#supplier/workspace/RequestButton.tsx';
import { ReviewNote } from '#supplier/workspace/ReviewNote.tsx';
import { unreadText } from '#supplier/workspace/unreadText.ts';
import type { WorkspaceSources } from '#supplier/workspace/useSupplierWorkspace.ts';
import type { VersionWorkflow } from '#supplier/workspace/workflow/useVersionWorkflow.ts';
import type { VersionAction } from '#supplier/workspace/workflow/versionReview.ts';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { FoldButton, type FoldOf, ProductUpkeep } from './ProductUpkeep.tsx';
import {
  contentText,
  isEditable,
  nextStepText,
  reviewNoteOf,
  reviewTone,
  type Standing,
  salesText,
  standingOf,
  summaryLine,
} from './productStanding.ts';
import type { SupplierProduct } from './supplierProduct.ts';

interface SupplierProductCardProps {
  product: SupplierProduct;
  qualifications: WorkspaceSources['qualifications'];
  workflow: VersionWorkflow;
  foldOf: FoldOf;
}

export function SupplierProductCard({ product, qualifications, workflow, foldOf }: SupplierProductCardProps) {
  const standing = standingOf(product, Date.now());
  // Without any version the standing's status is an empty string, not undefined, so the fallback
  // needs || rather than ??.
  const status = standing.status || product.status;
  const upkeep = foldOf('upkeep');

  const papers = qualifications.data?.filter(({ categoryCode }) => categoryCode === product.categoryCode) ?? [];
  // Looked up for active products alone; for others the tiles keep their ordinary texts.
  const lapsed = standing.isActive ? lapsedPaperTexts(papers, product.categoryCode) : undefined;

  // The order matters: missing data is reported first, then lapsed papers, and approved ones are
  // counted last. If countingPapers returns three and two are APPROVED, the text says 2; with none
  // approved the caller's own wording appears, as the tile and the summary phrase it differently.
  function qualificationText(whenNone: string) {
    if (!qualifications.data) return `许可／合规材料${unreadText(qualifications)}`;
    if (lapsed) return lapsed.standing;
    const { length } = countingPapers(papers).filter((held) => held.status === 'APPROVED');
    return length > 0 ? `已通过 ${length} 项许可／合规材料` : whenNone;
  }

  const tiles = [
    ['主体与资质', qualificationText('许可／合规材料待完善')],
    ['产品内容', contentText(standing)],
    ['销售状态', lapsed ? '许可恢复有效前暂停接单' : salesText(standing)],
    ['下一步', lapsed?.nextStep ?? nextStepText(standing)],
  ];

  // The upkeep section is open without a fold button when the product is inactive, because that
  // button is rendered for active ones alone. The section also lies outside the fieldset, so a
  // busy workflow doesn't disable it through this element.
  return (
    <article className="supplier-product" aria-label={product.name}>
      <header>
        <div>
          <h3>{product.name}</h3>
          <TonePill label={reviewStatusLabel(status)} tone={reviewTone(status)} />
          <p>{summaryLine(standing, categoryLabel(product.categoryCode), qualificationText('许可／合规待完善'))}</p>
        </div>
        <fieldset disabled={workflow.busy}>
          <VersionButtons standing={standing} workflow={workflow} />
          {standing.isActive && <FoldButton fold={upkeep} closed="班期、价格与更多操作" open="收起日常维护" />}
        </fieldset>
      </header>
      <dl>
        {tiles.map(([label, value]) => (
          <div key={label}>
            <dt>{label}</dt>
            <dd>{value}</dd>
          </div>
        ))}
      </dl>
      <ReviewNote text={reviewNoteOf(product)} />
      {(upkeep.isOpen || !standing.isActive) && (
        <ProductUpkeep standing={standing} workflow={workflow} foldOf={foldOf} />
      )}
    </article>
  );
}

function VersionButtons({ standing, workflow }: { standing: Standing; workflow: VersionWorkflow }) {
  const { product, latest: version, status } = standing;
  const duplicate = standing.isOnSale && (
    <RequestButton onPress={() => workflow.duplicateProduct(product)}>复制为新产品</RequestButton>
  );
  // A product can be on sale with an empty version list, so copying is still offered here; when it
  // isn't on sale this returns false, which renders nothing.
  if (!version) return duplicate;
  // Returns a handler, so calling ask('DISCARD') during render opens no dialog until the button is
  // pressed.
  const ask = (action: VersionAction) => () => workflow.openVersionActionDialog({ product, version, action });
  return (
    <>
      <RequestButton onPress={() => workflow.previewVersion(version.id)}>预览产品页面</RequestButton>
      {duplicate}
      {isEditable(status) && (
        <>
          <ConsoleButton onClick={() => workflow.openDraftForEditing(version)}>编辑草稿</ConsoleButton>
          <RequestButton tone="gold" solid onPress={() => workflow.previewCheckAndSubmit(version.id)}>
            确认并提交审核
          </RequestButton>
          <ConsoleButton tone="red" onClick={ask('DISCARD')}>
            放弃当前草稿
          </ConsoleButton>
        </>
      )}
      {standing.isRejectedContent && (
        <RequestButton tone="gold" solid onPress={() => workflow.retryRejectedVersion(version.id)}>
          复制为新草稿继续修改
        </RequestButton>
      )}
      {status === 'PENDING_REVIEW' && (
        <ConsoleButton onClick={ask('WITHDRAW')}>
          {standing.asksForRemoval ? '撤回治理申请' : '撤回并继续修改'}
        </ConsoleButton>
      )}
    </>
  );
}
