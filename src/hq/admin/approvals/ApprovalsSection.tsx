/*
 * Lays out the review queue, applications first and content after them. ReadBlock hands the queue
 * that was read to both lists, and the heading's refresh calls the reload from the same console
 * state.
 */
import { useAdminConsole } from '#hq/admin/adminConsole.ts';
import { ApplicationReview } from '#hq/admin/applications/ApplicationReview.tsx';
import { SectionHeading } from '#hq/admin/SectionHeading.tsx';
import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';
import { ReadBlock } from '#ui/console/ReadBlock.tsx';
import { ContentReviews } from './ContentReviews.tsx';
import { SettlingButtons } from './SettlingButtons.tsx';

export function ApprovalsSection() {
  // SettlingButtons watches the queue's data and message by identity: when either changes, it
  // measures the buttons and holds back those that moved.
  const { reviewQueue, loadOverview } = useAdminConsole();
  return (
    <>
      <SectionHeading
        title="审核队列"
        note="本人提交的身份申请在此按原始工单审核；供应商须完成主体、经办授权、协议与类目资质核对后才可最终开通。种子邀请不混入本人申请。"
        onRefresh={loadOverview}
      />
      <SettlingButtons after={[reviewQueue.data, reviewQueue.message]}>
        <ReadBlock source={reviewQueue} label="审核队列">
          {(queue) => (
            <>
              <ConsoleSection title="身份申请审核">
                <ApplicationReview applications={queue.applications} />
              </ConsoleSection>
              <ContentReviews queue={queue} />
            </>
          )}
        </ReadBlock>
      </SettlingButtons>
    </>
  );
}
