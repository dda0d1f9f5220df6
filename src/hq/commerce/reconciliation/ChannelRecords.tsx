/*
 * Shows what passed through the payment and shipping channels: a row of totals, five lists of
 * recent records and the audit trail. Each kind of record is first turned into the common Entry
 * shape, so RecordList can draw them all the same way. The totals come from the server's summary
 * and are not counted from the lists, which are cut to a limit.
 */
import { CircleAlert, CreditCard, Send, Truck, Undo2, Webhook } from 'lucide-react';
import type { ReactNode } from 'react';
import { statusTone } from '#hq/commerce/formats.ts';
import { StatTileGrid } from '#hq/kit/StatTileGrid.tsx';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { formatDateTime } from '#ui/dateTime.ts';
import { paymentStatusLabel, refundStatusLabel, shipmentStatusLabel } from '#ui/labels.ts';
import { LongList } from '#ui/list/LongList.tsx';
import type { CommerceOperations } from './operations.ts';

interface Entry {
  id: string;
  title: string;
  /**
   * Stands beside the title: a status pill for outbox tasks and callbacks, the time for audits.
   */
  aside?: ReactNode;
  /** The empty ones are left out. */
  lines: string[];
  /**
   * Gets a line of its own below the others, and is left out when empty.
   */
  failureReason?: string;
}

interface RecordListProps {
  title: string;
  emptyText: string;
  entries: Entry[];
  limit?: number;
}

/**
 * The provider's own code is added only where it says something more: FAILED with TIME_OUT gives '
 * / 原始码 TIME_OUT', while PENDING with PENDING gives nothing.
 */
const rawCode = ({ status, rawStatus }: { status: string; rawStatus: string }) =>
  rawStatus && rawStatus !== status ? ` / 原始码 ${rawStatus}` : '';

/**
 * An empty status still gets a pill, labelled '--'.
 */
const statusPill = (status: string) => <TonePill label={status || '--'} tone={statusTone(status)} />;

/**
 * Null means that the signature has not been checked yet, which must not read as a failure.
 * Testing for null first keeps it apart from false.
 */
const signatureText = (isValid: boolean | null) => (isValid === null ? '待校验' : isValid ? '通过' : '失败');

/**
 * Describes the five lists as data, in the order they are shown. The titles serve as React keys
 * and as the lists' accessible names, so they must differ from each other. A refund prefers the
 * label the server sent and falls back to the one derived from its status.
 */
const channelLists = ({ payments, refunds, shipments, outbox, callbacks }: CommerceOperations): RecordListProps[] => [
  {
    title: '最近支付单',
    emptyText: '当前还没有支付单记录。',
    entries: payments.map((payment) => ({
      id: payment.id,
      title: payment.orderNo || '--',
      lines: [
        `${payment.provider} / ${payment.providerMode}`,
        `金额：¥${payment.amount} / 状态：${paymentStatusLabel(payment.status)}${rawCode(payment)}`,
        `成功时间：${formatDateTime(payment.at)}`,
      ],
    })),
  },
  {
    title: '最近退款单',
    emptyText: '当前还没有退款单记录。',
    entries: refunds.map((refund) => ({
      id: refund.id,
      title: refund.orderNo || '--',
      lines: [
        `${refund.provider} / ${refund.providerMode}`,
        `金额：¥${refund.amount} / 状态：${refund.statusLabel || refundStatusLabel(refund.status)}${rawCode(refund)}`,
        `售后：${refund.requestType || '--'} / 完成：${formatDateTime(refund.at)}`,
      ],
    })),
  },
  {
    title: '最近运单',
    emptyText: '当前还没有运单记录。',
    entries: shipments.map((shipment) => ({
      id: shipment.id,
      title: `${shipment.orderNo || '--'} / ${shipment.shipmentScope}`,
      lines: [
        `${shipment.carrier} ${shipment.trackingNo}`,
        `状态：${shipmentStatusLabel(shipment.status)} / 节点：${shipment.latestEventLabel || '--'}`,
        `更新时间：${formatDateTime(shipment.at)}`,
      ],
    })),
  },
  {
    title: '出站任务',
    emptyText: '当前没有待追踪的出站任务。',
    entries: outbox.map(({ id, actionType, status, provider, domainType, attempts, at, failureReason }) => ({
      id,
      title: actionType,
      aside: statusPill(status),
      lines: [`${provider} / ${domainType}`, `尝试次数：${attempts}`, `最近尝试：${formatDateTime(at)}`],
      failureReason,
    })),
  },
  {
    title: '最近网关回调',
    emptyText: '当前还没有网关回调记录。',
    entries: callbacks.map(({ id, callbackType, status, provider, domainType, signatureValid, at, failureReason }) => ({
      id,
      title: callbackType,
      aside: statusPill(status),
      lines: [
        `${provider} / ${domainType}`,
        `签名：${signatureText(signatureValid)}`,
        `回调时间：${formatDateTime(at)}`,
      ],
      failureReason,
    })),
  },
];

/**
 * An empty detail leaves an empty text in lines, which RecordList then drops, so no bare 说明 label
 * appears.
 */
const auditEntry = (audit: CommerceOperations['audits'][number]): Entry => ({
  id: audit.id,
  title: audit.summary,
  aside: <span className="hq-muted">{formatDateTime(audit.at)}</span>,
  lines: [
    `域：${audit.domainType} / ${audit.domainRefId}`,
    `操作者：${audit.actorName || '--'} / ${audit.actorRole || '--'}`,
    audit.detail && `说明：${audit.detail}`,
  ],
});

/**
 * The audit trail stands outside the LongList and shows eight entries, where the channel lists
 * keep to the default of six.
 */
export function ChannelRecords({ operations }: { operations: CommerceOperations }) {
  const { summary, audits } = operations;
  return (
    <div className="hq-stack">
      <StatTileGrid
        minWidth={140}
        items={[
          { icon: CreditCard, label: '支付成功单', value: summary.successfulPayments },
          { icon: Undo2, label: '退款成功单', value: summary.successfulRefunds },
          { icon: Truck, label: '在途运单', value: summary.activeShipments },
          { icon: Send, label: '待处理出站任务', value: summary.pendingOutboxCount },
          { icon: CircleAlert, label: '失败出站任务', value: summary.failedOutboxCount },
          { icon: Webhook, label: '回调日志', value: summary.callbackLogCount },
        ]}
      />
      <LongList className="money-channels">
        {channelLists(operations).map((list) => (
          <RecordList key={list.title} {...list} />
        ))}
      </LongList>
      <RecordList title="最近审计轨迹" emptyText="当前没有审计日志。" entries={audits.map(auditEntry)} limit={8} />
    </div>
  );
}

/**
 * Shows the first entries as they come, without sorting, so the newest must be sent first if they
 * are to be seen. The ul is drawn even when empty and keeps its label. Entries without an id are
 * keyed by position. Lines are keyed by their own text, so the lines of one entry must differ.
 */
function RecordList({ title, emptyText, entries, limit = 6 }: RecordListProps) {
  return (
    <div className="money-records">
      <h3>{title}</h3>
      {entries.length === 0 && <p className="hq-muted">{emptyText}</p>}
      <ul aria-label={title}>
        {entries.slice(0, limit).map((entry, index) => (
          <li key={entry.id || index}>
            <p className="money-record-title">
              <strong>{entry.title}</strong>
              {entry.aside}
            </p>
            {entry.lines.filter(Boolean).map((line) => (
              <p key={line} className="hq-muted">
                {line}
              </p>
            ))}
            {entry.failureReason && <p className="money-failure">失败原因：{entry.failureReason}</p>}
          </li>
        ))}
      </ul>
    </div>
  );
}
