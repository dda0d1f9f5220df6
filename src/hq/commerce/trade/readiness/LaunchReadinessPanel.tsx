/*
 * Shows whether the environment is ready for real trades, using a readiness record that was read
 * elsewhere. A notice gives the verdict, tiles break it down by channel, and cards at the end list
 * what still blocks the launch. The plan cards between them are fixed text and don't react to the
 * record.
 */
import { CreditCard, IdCard, MessageSquareText, Server, Truck, Undo2 } from 'lucide-react';
import { StatTileGrid } from '#hq/kit/StatTileGrid.tsx';
import { ConsoleCard, ConsoleGrid } from '#ui/console/ConsoleCard.tsx';
import { ConsoleNotice } from '#ui/console/ConsoleNotice.tsx';
import { ConsoleNote, ConsoleValueCard } from '#ui/console/ConsolePanels.tsx';
import type { LaunchReadiness } from './launchReadiness.ts';
import { ProductCoverage } from './ProductCoverage.tsx';

/**
 * A tile may stand for several checks, and the names must match those in passedChecks. The last
 * entry needs both of its checks and reads READY, where the others use the default word LIVE.
 */
const CHANNELS = [
  { label: '支付通道', icon: CreditCard, checks: ['payment'] },
  { label: '退款通道', icon: Undo2, checks: ['refund'] },
  { label: '物流通道', icon: Truck, checks: ['logistics'] },
  { label: '短信验证码', icon: MessageSquareText, checks: ['sms'] },
  { label: '身份核验', icon: IdCard, checks: ['identity'] },
  { label: '生产底座', icon: Server, checks: ['database', 'storage'], passed: 'READY' },
];

/**
 * Each label is also the React key of its card, so no two may be alike.
 */
const PLAN = [
  { label: '当前开发阶段', value: 'Web 交易闭环', note: '先让真实产品逐一按订单应付金额完成沙盒和正式交易。' },
  { label: '移动端', value: 'Doruz31 冻结', note: 'Web 结果稳定前不改；全部产品验收后再统一映射。' },
  { label: '演出', value: '继续咨询', note: '不进入本轮下单、支付和分润白名单。' },
];

export function LaunchReadinessPanel({ readiness }: { readiness: LaunchReadiness }) {
  const { ready, blockingIssues, passedChecks, commerce } = readiness;
  // All checks of a tile must have passed: with 'database' but not 'storage' in passedChecks, the
  // last tile is BLOCKED. An entry with an empty list of checks would show as passed, because
  // every() is true for an empty array.
  const tiles = CHANNELS.map(({ label, icon, checks, passed = 'LIVE' }) => ({
    label,
    icon,
    value: checks.every((name) => passedChecks.includes(name)) ? (
      <span className="trade-state trade-enabled">{passed}</span>
    ) : (
      <span className="trade-state trade-fault">BLOCKED</span>
    ),
  }));
  // The verdict comes from ready, while the number and the cards come from blockingIssues. Product
  // coverage is left out when the record has no commerce part. An issue without a title or detail
  // still gets its card, with placeholder text, so the cards agree with the number in the notice.
  return (
    <>
      <ConsoleNotice tone={ready ? 'green' : 'red'}>
        {ready
          ? '当前环境已满足真实种子交易上线门槛，可以继续进入真实供应商与种子用户联调。'
          : `当前环境仍未达到真实种子交易上线标准，存在 ${blockingIssues.length} 个阻塞项。`}
      </ConsoleNotice>
      <StatTileGrid items={tiles} minWidth={150} />
      <div className="trade-plan">
        {PLAN.map((card) => (
          <ConsoleValueCard key={card.label} {...card} />
        ))}
      </div>
      {commerce && <ProductCoverage commerce={commerce} />}
      <div className="trade-group">
        {blockingIssues.length === 0 ? (
          <ConsoleNote dashed>当前没有阻塞真实种子交易上线的基础设施项。</ConsoleNote>
        ) : (
          <ConsoleGrid minWidth={400} stretch>
            {blockingIssues.map(({ key, blocker, detail }) => (
              <ConsoleCard key={key} title={blocker || '--'} tone="red">
                <p className="trade-detail">{detail || '未提供细节'}</p>
              </ConsoleCard>
            ))}
          </ConsoleGrid>
        )}
      </div>
    </>
  );
}
