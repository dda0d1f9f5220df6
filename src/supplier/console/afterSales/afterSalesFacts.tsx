/*
 * Lays out one after-sales case as label and value pairs, in the order in which they are to be
 * read. Reason and carrier fall back to a dash, while other absent values stay false, null or
 * empty instead of getting a placeholder. Evidence and the platform's notes are elements rather
 * than text, and carry keys because they sit inside arrays.
 */
import { formatPlainYuan } from '#core/money.ts';
import { afterSalesKindOf } from '#records/order/afterSalesKinds.ts';
import type { Fact } from '#ui/console/ConsoleCard.tsx';
import { consoleTheme } from '#ui/console/ludrakConsoleTheme.ts';
import { formatDateTime } from '#ui/dateTime.ts';
import { lazyPart } from '#ui/form/lazyPart.tsx';
import type { AfterSalesCase } from './afterSalesCase.ts';

/**
 * The dynamic import keeps the media module out of the static imports here, so it can load apart
 * from the facts.
 */
const MediaGallery = lazyPart(
  () => import('#ui/console/Media.tsx').then(({ MediaGallery }) => ({ MediaGallery })),
  'MediaGallery',
);

/**
 * Compared with null rather than tested for truth, so that an amount of 0 is still formatted; null
 * gives false.
 */
const yuan = (amount: number | null) => amount !== null && formatPlainYuan(amount);

export function afterSalesFacts(request: AfterSalesCase): Fact[] {
  const { evidenceUrls, supplierDeadlineAt, adminNotes } = request;
  return [
    ['类型：', afterSalesKindOf(request.requestType).label],
    ['原因：', request.reason || '--'],
    ['补充说明：', request.details],
    ['图片凭证：', evidenceUrls.length > 0 && <MediaGallery key="evidence" items={evidenceUrls} />],
    ['申请金额：', yuan(request.requestedAmount)],
    ['裁定退款：', yuan(request.refundAmount)],
    ['首轮响应时限：', supplierDeadlineAt && formatDateTime(supplierDeadlineAt)],
    ['买家：', request.buyerName],
    ['回寄物流：', `${request.logisticsCarrier || '--'} ${request.logisticsNo}`],
    ['商家说明：', request.supplierNotes],
    ['平台介入原因：', request.escalationNote],
    [
      '平台说明：',
      adminNotes && (
        <span key="notes" style={{ color: consoleTheme.red }}>
          {adminNotes}
        </span>
      ),
    ],
    ['执行说明：', request.resolutionNotes],
  ];
}
