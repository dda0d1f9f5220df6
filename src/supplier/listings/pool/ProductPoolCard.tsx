/*
 * Shows one product as a card that opens it for editing, offers its lifecycle steps and lets it be
 * copied into a new listing. The card changes nothing itself: opening goes to `onOpen` with a
 * mode, and a finished step that takes the product off is reported through `onTakenOff`. Facts and
 * notes are gathered as lists in which an absent value leaves no line.
 */
import { supplierStatusTone } from '#supplier/console/supplierStatusTone.ts';
import { listingKindLabel } from '#supplier/listings/form/listingKinds.ts';
import type { ListingProduct } from '#supplier/listings/listingProduct.ts';
import { ActionButton } from '#ui/console/actions.tsx';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { lifecycleStepsOf } from './lifecycle.ts';

export interface PoolControls {
  /**
   * Null matches no product, so no card is then marked as current.
   */
  editingId: string | null;
  /** A save is under way, and its end will clear the workbench. */
  isLocked: boolean;
  /**
   * `EDIT` is sent by the card itself and by its edit button, `DUPLICATE` by the last button.
   */
  onOpen: (product: ListingProduct, mode: 'EDIT' | 'DUPLICATE') => void;
  /**
   * Called after a lifecycle step is done, and only for a step with `takesOff` set.
   */
  onTakenOff: (product: ListingProduct) => void;
}

/**
 * Callers write `value && text`, which leaves an empty string or false when there is nothing to
 * say. If no line remains, the result is false and React draws nothing, not even the wrapper.
 */
function Lines({ className, lines }: { className: string; lines: (string | false)[] }) {
  // Compared with false and the empty string by name, so what passes is text to show. The text is
  // also the key, so two lines of one list must not be equal.
  const known = lines.filter((line) => line !== false && line !== '');
  return (
    known.length > 0 && (
      <span className={className}>
        {known.map((line) => (
          <span key={String(line)}>{line}</span>
        ))}
      </span>
    )
  );
}

/**
 * `product` is split off and the rest are the pool's controls, the same for every card. Only
 * `product.id === editingId` tells the open one apart, and `|| undefined` leaves `aria-current`
 * off the others.
 */
export function ProductPoolCard({ product, ...controls }: { product: ListingProduct } & PoolControls) {
  const { editingId, isLocked, onOpen, onTakenOff } = controls;
  const { name, status, review, rawMediaNote, proofMediaNote } = product;
  // Either part may be missing: `贵州` and `黔东南` give `贵州·黔东南`, a city alone stands without the dot,
  // and with neither the empty string drops the origin line.
  const origin = [product.originProvinceName, product.originCityName].filter(Boolean).join('·');
  // Shared by the large button and the edit button below, so both open the product in the same
  // mode.
  const edit = () => onOpen(product, 'EDIT');

  return (
    <article
      className="pool-card"
      aria-label={name || '未命名商品'}
      aria-current={product.id === editingId || undefined}
    >
      <button type="button" disabled={isLocked} onClick={edit}>
        <span className="pool-card-name">
          <strong>{name}</strong>
          <TonePill label={status} tone={supplierStatusTone(status)} />
        </span>
        {product.description && <span>{product.description}</span>}
        <Lines
          className="pool-card-facts"
          lines={[
            `上架类型：${listingKindLabel(product)}`,
            `来源：${product.sourceMode === 'NONSTANDARD_MANUAL' ? '专用模板录入' : '标准品编码录入'}`,
            `商品编码：${product.commodityCode || '无码 / 手工补录'}`,
            origin && `商品产地：${origin}`,
            `审核状态：${review.statusLabel ?? '--'}`,
            `真实素材：${review.rawCount} 份 / 证明素材：${review.proofCount} 份`,
            review.isArchivePending && '归档申请：等待平台审核',
          ]}
        />
        <Lines
          className="pool-card-notes"
          lines={[
            rawMediaNote && `实拍说明：${rawMediaNote}`,
            proofMediaNote && `证明说明：${proofMediaNote}`,
            review.styleFamily && `处理建议：${review.styleFamily} · ${review.totem}`,
            review.issues.length > 0 && `待补：${review.issues.join('；')}`,
          ]}
        />
        {review.note && <span className="pool-card-rejection">驳回原因：{review.note}</span>}
      </button>
      <p>点击卡片直接修改；已上架商品可停售，待审商品可撤回；归档需平台审核</p>
      <div className="console-card-actions">
        <ConsoleButton tone="gold" disabled={isLocked} onClick={edit}>
          修改
        </ConsoleButton>
        {lifecycleStepsOf(product).map(({ label, action, tone, takesOff }) => (
          <ActionButton
            key={label}
            action={action}
            on={product}
            tone={tone}
            onDone={() => takesOff && onTakenOff(product)}
          >
            {label}
          </ActionButton>
        ))}
        <ConsoleButton disabled={isLocked} onClick={() => onOpen(product, 'DUPLICATE')}>
          复用为新建
        </ConsoleButton>
      </div>
    </article>
  );
}
