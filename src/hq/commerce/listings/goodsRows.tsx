/*
 * Builds the cards for goods at each stage: waiting for review, on the shelf, taken down and
 * archived. Every row starts from the same head and adds facts, notes and media as its stage
 * needs, and small helpers supply the wording for missing values. The buttons only pair a shared
 * action with the product; asking, sending and reloading belong to the action. The supplier,
 * submission and verdict parts are exported because the performance review card uses them as well.
 */
import { ActionButton } from '#ui/console/actions.tsx';
import { ConsoleFacts, type Fact } from '#ui/console/ConsoleCard.tsx';
import { formatDateTime } from '#ui/dateTime.ts';
import { ListingCard, MediaStrip, Remark } from './ListingCard.tsx';
import type { LegacyProduct, SupplierSubmission } from './legacyProduct.ts';
import {
  activateProduct,
  approveProduct,
  approveProductArchive,
  deactivateProduct,
  type GovernedProduct,
  rejectProduct,
  rejectProductArchive,
} from './listingDecisions.ts';

interface RowProps {
  product: LegacyProduct;
}

/**
 * Any mode other than EDIT and DUPLICATE, an empty one included, reads as a new entry.
 */
const intakeModeLabel = (mode: string) =>
  mode === 'EDIT' ? '修改复核' : mode === 'DUPLICATE' ? '复用新建' : '全新录入';

export const supplierOf = ({ supplierName }: LegacyProduct) => supplierName || '未识别供应商';

/**
 * A product without images gets an empty picture, not undefined: ListingCard then draws a grey
 * square, where undefined would leave out the tile. The extra lines follow the supplier, in the
 * order given.
 */
const headOf = (product: LegacyProduct, ...lines: string[]) => ({
  title: product.name || '--',
  picture: product.images[0] ?? '',
  lines: [supplierOf(product), ...lines],
});

function originFacts({
  commodityCode,
  originProvinceName,
  originCityName,
  originTerritoryCode,
}: LegacyProduct): Fact[] {
  // Dropping blanks before joining avoids a stray dot: a province alone reads as just its name,
  // and with neither name the fact shows '--'.
  const place = [originProvinceName, originCityName].filter(Boolean).join('·');
  return [
    ['商品编码：', commodityCode || '无码 / 手工补录'],
    ['商品产地：', `${place || '--'} / ${originTerritoryCode || '--'}`],
  ];
}

/**
 * Missing policies are spelled out as '未填写', so a reviewer sees the gap instead of a missing row.
 */
const policyFacts = (product: LegacyProduct): Fact[] => [
  ['服务：', product.servicePolicy || '未填写'],
  ['物流：', product.logisticsPolicy || '未填写'],
  ['售后：', product.afterSalesPolicy || '未填写'],
];

const updateFact = ({ updatedAt }: LegacyProduct): Fact => ['最近更新：', formatDateTime(updatedAt)];

const explanationOf = ({ note }: SupplierSubmission) => `说明：${note || '供应商未补充额外说明'}`;

/** What the supplier said when handing it in. */
export function Submission({ product: { submission } }: RowProps) {
  // Products without a recorded submission show no box at all. Within one, an empty list of
  // changes and a missing note each get a fixed phrase.
  if (!submission) return null;
  return (
    <div className="console-inset">
      <p>{`供应商提交类型：${intakeModeLabel(submission.mode)}`}</p>
      <p>{submission.sourceProductName ? `参考来源：${submission.sourceProductName}` : '参考来源：本次全新录入'}</p>
      <p>{`识别改动：${submission.changedFields.join('、') || '未显式标注字段变化'}`}</p>
      <p>{explanationOf(submission)}</p>
    </div>
  );
}

/**
 * The shorter form for goods already decided. The shelf row asks for the changes too; the row for
 * goods taken down leaves them out.
 */
function LastSubmission({ product: { submission }, withChanges }: RowProps & { withChanges?: boolean }) {
  if (!submission) return null;
  return (
    <div className="console-inset">
      <p>{`最近一次供应商提交：${intakeModeLabel(submission.mode)}`}</p>
      {withChanges && <p>{`改动摘要：${submission.changedFields.join('、') || '未标注字段变化'}`}</p>}
      <p>{explanationOf(submission)}</p>
    </div>
  );
}

function EnteredTexts({ product }: RowProps) {
  // Filtered before the check, so that a product whose texts are all blank does not leave an empty
  // box.
  const entered = product.enteredTexts.filter(([, text]) => text);
  if (entered.length === 0) return null;
  return (
    <div className="console-inset">
      <ConsoleFacts facts={entered} />
    </div>
  );
}

function BrandFacts({ product: { brandFacts: brand } }: RowProps) {
  if (!brand) return null;
  return (
    <div className="console-inset">
      <strong>品牌方事实资料：</strong>
      <ConsoleFacts
        facts={[
          ['品类：', `${brand.category || '--'} / 类型：${brand.entityType || '--'}`],
          ['位置：', brand.location],
          ['规模：', brand.scale],
          ['条件：', brand.conditions],
          ['过程：', brand.process],
          ['可公开：', brand.publicNotes],
          ['内部核对：', brand.privateNotes],
        ]}
      />
    </div>
  );
}

/**
 * Used for goods and performances alike. rejectProduct also serves the shelf row, where the same
 * action sends a published product back to its supplier.
 */
export function ProductVerdict({ product }: RowProps) {
  return (
    <>
      <ActionButton action={approveProduct} on={product} tone="gold" solid>
        通过
      </ActionButton>
      <ActionButton action={rejectProduct} on={product} tone="red">
        驳回
      </ActionButton>
    </>
  );
}

/**
 * Asks for the smaller GovernedProduct and not a LegacyProduct, so any record of that shape will
 * do; InactiveGoodsRow passes a whole product.
 */
export function ArchiveVerdict({ product }: { product: GovernedProduct }) {
  return (
    <>
      <ActionButton action={approveProductArchive} on={product} tone="gold" solid>
        批准归档
      </ActionButton>
      <ActionButton action={rejectProductArchive} on={product} tone="red">
        驳回归档
      </ActionButton>
    </>
  );
}

/**
 * The fullest of the rows, since the verdict is reached here: policies, origin, entered texts,
 * brand facts, the submission and the evidence all precede the buttons. Notes and media strips
 * without content draw nothing, so a sparse application stays short. Among risk levels only LOW is
 * green; the others are gold.
 */
export function LegacyGoodsReviewRow({ product }: RowProps) {
  const { review, riskLevel } = product;
  return (
    <ListingCard
      {...headOf(product, `¥${product.price || '--'}`, `处理状态：${review.statusLabel ?? '--'}`)}
      text={product.description}
      pills={[
        [`真实素材 ${review.rawCount}`],
        [`证明素材 ${review.proofCount}`],
        [review.styleFamily && `风格 ${review.styleFamily}`, 'gold'],
        [riskLevel && `真实性 ${riskLevel}`, riskLevel === 'LOW' ? 'green' : 'gold'],
      ]}
      facts={[
        ...policyFacts(product),
        ['来源：', product.sourceMode === 'NONSTANDARD_MANUAL' ? '非标手作录入' : '标准品编码录入'],
        ...originFacts(product),
      ]}
      actions={<ProductVerdict product={product} />}
    >
      <EnteredTexts product={product} />
      <BrandFacts product={product} />
      <MediaStrip caption="品牌方 / 产地图片" urls={product.brandMediaUrls} />
      <Submission product={product} />
      <Remark label="真实性提醒：" text={review.issues.join('；')} isWarning />
      <Remark label="实拍说明：" text={product.rawMediaNote} />
      <Remark label="证明说明：" text={product.proofMediaNote} />
      <MediaStrip caption="真实证据包" urls={product.rawMediaUrls} />
      <MediaStrip caption="证明素材包" urls={product.proofMediaUrls} />
    </ListingCard>
  );
}

/**
 * The retail price goes first and the plain price stands in for it: no retail price and a price of
 * 88 show '¥88', and with neither it is '¥--'. Both buttons act on a live product, but they are
 * separate actions: one just takes it down, the other rejects it to the supplier.
 */
export function ActiveGoodsRow({ product }: RowProps) {
  return (
    <ListingCard
      {...headOf(
        product,
        `¥${product.retailPrice || product.price || '--'}`,
        `状态：${product.review.statusLabel ?? '--'}`,
      )}
      facts={[
        ...originFacts(product),
        ['当前挂载：', `${product.showcaseCount} 个经营展示位`],
        updateFact(product),
        ...policyFacts(product),
      ]}
      actions={
        <>
          <ActionButton action={deactivateProduct} on={product}>
            仅下架
          </ActionButton>
          <ActionButton action={rejectProduct} on={product} tone="red">
            打回供应商修正
          </ActionButton>
        </>
      }
    >
      <LastSubmission product={product} withChanges />
      <MediaStrip caption="真实证据包" urls={product.rawMediaUrls} />
    </ListingCard>
  );
}

export function InactiveGoodsRow({ product }: RowProps) {
  // Offered only while no archive request is pending. Otherwise the archive verdict takes its
  // place, so that a product is not put back on the shelf while its archiving is still undecided.
  const putBack = (
    <ActionButton action={activateProduct} on={product} tone="gold" solid>
      重新上架
    </ActionButton>
  );
  return (
    <ListingCard
      {...headOf(product, '状态：已下架')}
      facts={[...originFacts(product), updateFact(product)]}
      actions={product.isArchivePending ? <ArchiveVerdict product={product} /> : putBack}
    >
      <LastSubmission product={product} />
      <Remark label="下架备注：" text={product.review.note} />
    </ListingCard>
  );
}

/**
 * Has no actions, so ListingCard leaves out the button bar: from here an archived product can only
 * be read. The remark comes from the same review note that the row for goods taken down shows
 * under another label.
 */
export function ArchivedGoodsRow({ product }: RowProps) {
  return (
    <ListingCard {...headOf(product, '状态：已归档')} facts={[...originFacts(product), updateFact(product)]}>
      <Remark label="归档备注：" text={product.review.note} />
    </ListingCard>
  );
}
