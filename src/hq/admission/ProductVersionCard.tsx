/*
 * Draws one product version as a card: its facts, a button over the head that opens the preview,
 * and the row of decisions open to it. The card decides nothing itself. `actionRowOf` supplies
 * ready-made decisions, and a click passes the chosen one up through `onDecide`, where it still
 * has to be confirmed.
 */
import { categoryLabel } from '#catalogue/published/product/categoryLabel.ts';
import { formatDetailPrice } from '#catalogue/published/product/formats.ts';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { MediaTile } from '#ui/console/Media.tsx';
import { actionRowOf, type PendingDecision } from './admissionDecisions.ts';
import { awaitsPublication, formatSessionTime, versionStatusLabel, versionStatusTone } from './admissionQueue.ts';
import type { ProductVersionReviewItem } from './productVersion.ts';

/**
 * Keyed by the tone of a choice; one without a tone gets the `neutral` look, which adds no props.
 */
const BUTTON_LOOKS = { approve: { tone: 'gold', solid: true }, reject: { tone: 'red' }, neutral: {} } as const;

interface ProductVersionCardProps {
  item: ProductVersionReviewItem;
  busy: boolean;
  /**
   * Whether the queue holds an open version of the same product. It matters only for a published
   * card, which then offers a note instead of new requests.
   */
  lifecycleOpen: boolean;
  onOpen: (item: ProductVersionReviewItem) => void;
  onDecide: (decision: PendingDecision) => void;
}

export function ProductVersionCard({ item, busy, lifecycleOpen, onOpen, onDecide }: ProductVersionCardProps) {
  const { snapshot, earliestStart } = item;
  // `||` rather than `??`, because absent texts are read as empty strings: an empty snapshot title
  // must fall through to the version's own title and then to the fixed wording.
  const title = snapshot?.title || item.title || '未命名产品';
  const subtitle = snapshot?.subtitle || item.subtitle;
  const { choices, note } = actionRowOf(item, lifecycleOpen);
  // `busy` disables the decisions of each card alike, while the preview button depends on the
  // snapshot alone and so stays usable during a submission.
  return (
    <article className="version-card" aria-label={title}>
      <header>
        <MediaTile url={item.cover} fallback="暂无图片" />
        <div>
          <h3>
            {title}
            {awaitsPublication(item) && <small className="is-red">历史遗留待发布</small>}
          </h3>
          {subtitle && <p className="version-subtitle">{subtitle}</p>}
          {item.lifecycleReason && <p>申请原因：{item.lifecycleReason}</p>}
          <p className="version-facts">
            <span>{categoryLabel(item.categoryCode)}</span>
            <span>{snapshot?.operator?.name || item.supplierName || '经营主体未识别'}</span>
            <b>{`¥${formatDetailPrice(item.lowestPrice, '待填写')} 起`}</b>
            {earliestStart && <span>{`最近场次 ${formatSessionTime(earliestStart)}`}</span>}
          </p>
          <small className={snapshot ? 'is-gold' : 'is-red'}>
            {snapshot ? '点击查看消费者页面' : '消费者页面暂不可用'}
          </small>
        </div>
        <TonePill label={versionStatusLabel(item)} tone={versionStatusTone(item.status)} />
        {/* It lies over the head: inside a button with a name of its own, the facts would not be read out. */}
        <button
          type="button"
          aria-label={`查看${title}的消费者页面`}
          disabled={!snapshot}
          onClick={() => onOpen(item)}
        />
      </header>
      <footer>
        {choices.map(({ label, tone, decision, disabled }) => (
          <ConsoleButton
            key={label}
            {...BUTTON_LOOKS[tone ?? 'neutral']}
            disabled={busy || disabled}
            onClick={() => onDecide(decision)}
          >
            {label}
          </ConsoleButton>
        ))}
        {note && <small className={`is-${note.tone}`}>{note.text}</small>}
      </footer>
    </article>
  );
}
