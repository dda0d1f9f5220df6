/*
 * Lists the kinds of work that wait for headquarters, with a count and a way in for each. The
 * dashboard's reads are turned into counts, the static task table picks its count by key, and the
 * card leads either to another section or to the product review page. A failed read is announced
 * above the cards, because a missing number must not pass for an empty queue.
 */
import { useContext } from 'react';
import { deriveTaskCounts, type TaskCounts } from '#hq/commerce/counts.ts';
import { useDashboard } from '#hq/commerce/dashboard.ts';
import { OpenSectionContext, PRODUCT_REVIEW_PATH, type WorkSection } from '#hq/commerce/destinations.ts';
import { ReloadButton } from '#hq/commerce/ReloadButton.tsx';
import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleGrid } from '#ui/console/ConsoleCard.tsx';
import { ConsoleNotice } from '#ui/console/ConsoleNotice.tsx';
import { TaskCard } from './TaskCard.tsx';

interface Task {
  title: string;
  count: keyof TaskCounts;
  description: string;
  /**
   * It doubles as the React key of the card, so two tasks must not lead to the same place.
   * 'products' becomes a link to its own path; the other values are opened through the context.
   */
  leadsTo: WorkSection | 'products';
  /** Never urgent, and gone once it is done. */
  isLeftover?: boolean;
}

const TASKS: Task[] = [
  {
    title: '订单、售后与工单',
    count: 'orderAndServiceCount',
    description: '先处理争议、退款、履约异常和需要总部接管的服务工单。',
    leadsTo: 'aftersales',
  },
  {
    title: '产品审核',
    count: 'productReviewCount',
    description: '审核供应商提交的旅行、演出、民宿和物产产品。',
    leadsTo: 'products',
  },
  {
    title: '协作关系审核',
    count: 'relationCount',
    description: '双方已确认建立或解除关系，等待平台核对身份、对象和协议记录。',
    leadsTo: 'relations',
  },
  {
    title: '主体与协议',
    count: 'pendingAgreementCount',
    description: '处理经营主体、协议签署和解除申请。',
    leadsTo: 'agreements',
  },
  {
    title: '历史商品审核',
    count: 'legacyProductReviewCount',
    description: '只处理旧入口遗留的待审核记录；新的产品统一进入“产品审核”。',
    leadsTo: 'legacyReviews',
    isLeftover: true,
  },
];

/**
 * A leftover task disappears at a count of exactly 0. An unread count is not 0, so its card stays
 * and shows that the number is unknown.
 */
export function TasksSection() {
  const dashboard = useDashboard();
  const open = useContext(OpenSectionContext);
  const counts = deriveTaskCounts(dashboard);
  // Without failures this is an empty string, which also keeps the notice from being drawn.
  const loadWarnings = dashboard.failures.map(({ label }) => label).join('、');
  return (
    <ConsoleSection
      title="现在需要处理"
      subtitle="这里只放需要平台采取明确动作的事项。数字为 0 的项目可以稍后查看。"
      action={<ReloadButton>刷新待办</ReloadButton>}
    >
      <div className="hq-stack">
        {loadWarnings && (
          <ConsoleNotice tone="red">
            有数据未成功加载：{loadWarnings}。请先刷新；加载失败的数字不能当作没有待办。
          </ConsoleNotice>
        )}
        <ConsoleGrid minWidth={220} stretch>
          {TASKS.filter(({ count, isLeftover }) => !isLeftover || counts[count] !== 0).map(
            ({ count, leadsTo, isLeftover, ...words }) => (
              <TaskCard
                key={leadsTo}
                {...words}
                count={counts[count]}
                urgent={!isLeftover}
                {...(leadsTo === 'products' ? { href: PRODUCT_REVIEW_PATH } : { onClick: () => open(leadsTo) })}
              />
            ),
          )}
        </ConsoleGrid>
      </div>
    </ConsoleSection>
  );
}
