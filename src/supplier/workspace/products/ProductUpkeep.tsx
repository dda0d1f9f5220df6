/*
 * Offers the changes a supplier can make to an existing product, choosing the blocks from its
 * Standing. Dates, places and prices go through one onChange to applyAvailabilityChange, and the
 * sales switch opens its own dialog. Changes of content, delisting, archiving and restoring are
 * requested in the governance block at the foot. The open or closed state of the forms isn't kept
 * here but comes in through foldOf.
 */
import { ChevronDown, ChevronUp } from 'lucide-react';
import { reviewStatusLabel } from '#catalogue/published/governance/reviewStatus.ts';
import { Block } from '#supplier/workspace/Block.tsx';
import { RequestButton } from '#supplier/workspace/RequestButton.tsx';
import type { VersionWorkflow } from '#supplier/workspace/workflow/useVersionWorkflow.ts';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleButton, ConsoleRow } from '#ui/console/ConsoleControls.tsx';
import { requestText, type Standing, waitingText } from './productStanding.ts';
import type { AvailabilityChange } from './supplierProduct.ts';
import { SessionAvailabilityForm } from './upkeep/SessionAvailabilityForm.tsx';
import { SessionScheduleForm } from './upkeep/SessionScheduleForm.tsx';
import { SkuPriceAdjustForm } from './upkeep/SkuPriceAdjustForm.tsx';

/**
 * ProductUpkeep folds 'schedule', 'places' and 'price' itself. The names also serve as keys in the
 * state that ProductsTab keeps.
 */
export type Area = 'upkeep' | 'schedule' | 'places' | 'price';

/**
 * Bound to one product by the caller. ProductsTab stores a single product id for each area, so
 * opening an area here closes the same area in another product.
 */
export type FoldOf = (area: Area) => { isOpen: boolean; toggle: () => void };

/**
 * The button shows the action that a press will take, so `closed` is the text for opening and
 * `open` the text for folding away.
 */
export function FoldButton({ fold, closed, open }: { fold: ReturnType<FoldOf>; closed: string; open: string }) {
  const { isOpen, toggle } = fold;
  return (
    <ConsoleButton tone="gold" icon={isOpen ? ChevronUp : ChevronDown} aria-expanded={isOpen} onClick={toggle}>
      {isOpen ? open : closed}
    </ConsoleButton>
  );
}

interface UpkeepProps {
  standing: Standing;
  workflow: VersionWorkflow;
}

/** What takes effect at once, and below it what needs the platform's review. */
export function ProductUpkeep({ standing, workflow, foldOf }: UpkeepProps & { foldOf: FoldOf }) {
  // An empty departures list hides both session blocks, and an empty pricedSkus hides the price
  // block. isBookable only colours and words the badge; the schedule can still be opened when
  // booking has ended, which is how a deadline is extended.
  const { product, departures, pricedSkus, isBookable, isPaused } = standing;
  const [schedule, places, price] = [foldOf('schedule'), foldOf('places'), foldOf('price')];
  // Binds the product, so the forms pass on only their change. While the workflow is busy, the
  // surrounding fieldset disables the native controls inside it, which keeps a second change from
  // being started in these forms.
  const onChange = (change: AvailabilityChange) => workflow.applyAvailabilityChange(product, change);
  return (
    <fieldset className="product-upkeep" disabled={workflow.busy}>
      {departures.length > 0 && (
        <>
          <Block
            heading="h4"
            title="班期与预约日期"
            badge={
              <TonePill label={isBookable ? '至少一期可预约' : '全部预约已截止'} tone={isBookable ? 'green' : 'red'} />
            }
            note="只改出发、结束或预约截止时间时，从这里直接处理；即时生效、自动留档，不走整套产品重审。"
            actions={<FoldButton fold={schedule} closed="修改班期／预约日期" open="收起班期修改" />}
          >
            {schedule.isOpen &&
              departures.map((session) => (
                <SessionScheduleForm key={session.id} session={session} onChange={onChange} />
              ))}
          </Block>
          <Block
            heading="h4"
            title="可预约名额与班期开关"
            note="可直接维护班期总名额、各方案库存，或暂停／恢复单个班期。当前登录的供应商操作人核对后立即生效；既有订单继续履约。"
            actions={<FoldButton fold={places} closed="维护名额／暂停班期" open="收起名额维护" />}
          >
            {places.isOpen &&
              departures.map((session) => (
                <SessionAvailabilityForm key={session.id} session={session} onChange={onChange} />
              ))}
          </Block>
        </>
      )}
      {pricedSkus.length > 0 && (
        <Block
          heading="h4"
          title="价格治理"
          note="只改已发布规格的结算底价时，无需生成产品新版或等待人工审核；系统自动计算零售价并逐笔留档。"
          actions={<FoldButton fold={price} closed="调整价格（无需重新审核）" open="收起价格调整" />}
        >
          {standing.isInProgress && (
            <p className="workspace-box is-gold">
              当前存在待处理产品版本；价格仍可独立生效，并会按相同 SKU 编码同步到该版本，后续发布不会把价格退回。
            </p>
          )}
          {price.isOpen &&
            pricedSkus.map((sku) => (
              <SkuPriceAdjustForm key={sku.id} sku={sku} session={standing.sessionOf(sku)} onChange={onChange} />
            ))}
        </Block>
      )}
      {standing.isOnSale && (
        <Block
          heading="h4"
          title="整个产品销售开关"
          note="临时停售不需要平台审核：页面与历史记录保留，只停止新订单；恢复前系统会检查有效班期、名额和库存。"
          actions={
            <ConsoleButton
              tone={isPaused ? 'green' : 'neutral'}
              onClick={() => workflow.openSalesStateDialog({ product, action: isPaused ? 'RESUME' : 'PAUSE' })}
            >
              {isPaused ? '恢复整个产品销售' : '临时暂停整个产品销售'}
            </ConsoleButton>
          }
        />
      )}
      <Governance standing={standing} workflow={workflow} />
    </fieldset>
  );
}

/**
 * Words for two states in which the product is off sale; other codes fall back to
 * reviewStatusLabel. The badge appears only when the product isn't active.
 */
const OFF_SALE_LABELS: Readonly<Partial<Record<string, string>>> = { ARCHIVED: '产品已归档', SUSPENDED: '产品已下架' };

/**
 * Shows the block whatever the standing: a request, if there is one, is described first, and
 * GovernanceStep adds the one next step that applies.
 */
function Governance({ standing, workflow }: UpkeepProps) {
  const { status } = standing.product;
  return (
    <Block
      heading="h4"
      title="产品治理"
      badge={!standing.isActive && <TonePill label={OFF_SALE_LABELS[status] ?? reviewStatusLabel(status)} />}
      note="行程说明、图文、服务规则或价格方案结构变化会完整复制当前线上版本并重新审核；正式下架和永久归档也需审核。日常日期、名额、库存、班期暂停和产品临时停售使用上方自助入口。"
    >
      {standing.request && <p className="workspace-box">{requestText(standing)}</p>}
      <GovernanceStep standing={standing} workflow={workflow} />
    </Block>
  );
}

/**
 * The branches are tried in order and the first match wins, so the supplier sees one set of
 * actions at a time. Approved content comes first: while it waits to be published, continuing to
 * edit is offered in place of a new change, delisting or archiving.
 */
function GovernanceStep({ standing, workflow }: UpkeepProps) {
  const { product, latest: version } = standing;
  // The dialog needs the version itself, so without a latest version this branch is passed over
  // and the later ones decide.
  if (standing.isApprovedContent && version) {
    return (
      <ConsoleRow>
        <ConsoleButton
          onClick={() => workflow.openVersionActionDialog({ product, version, action: 'CONTINUE_APPROVED' })}
        >
          继续修改内容（撤销待发布版本）
        </ConsoleButton>
      </ConsoleRow>
    );
  }
  // Asking to modify sends the request directly from the button, while delisting and archiving go
  // through a dialog first.
  if (standing.mayModify) {
    return (
      <ConsoleRow>
        <RequestButton tone="gold" onPress={() => workflow.requestLifecycleChange(product.id, 'MODIFY', '')}>
          修改内容／新增班期（重新审核）
        </RequestButton>
        <ConsoleButton onClick={() => workflow.openLifecycleDialog({ product, action: 'DEACTIVATE' })}>
          申请正式下架（平台审核）
        </ConsoleButton>
        <ConsoleButton tone="red" onClick={() => workflow.openLifecycleDialog({ product, action: 'ARCHIVE' })}>
          申请永久归档
        </ConsoleButton>
      </ConsoleRow>
    );
  }
  // Restoring is also sent directly, with a fixed reason, since no dialog asks the supplier for
  // one.
  if (standing.mayRestore) {
    return (
      <ConsoleRow>
        <RequestButton
          tone="gold"
          onPress={() => workflow.requestLifecycleChange(product.id, 'RESTORE', '供应商申请恢复上架')}
        >
          恢复上架：复制历史版本并重新核对
        </RequestButton>
      </ConsoleRow>
    );
  }
  // Nothing can be done at this point, so only the reason for waiting is shown, or nothing when
  // there is no such text.
  const waiting = waitingText(standing);
  return waiting && <p className="workspace-note">{waiting}</p>;
}
