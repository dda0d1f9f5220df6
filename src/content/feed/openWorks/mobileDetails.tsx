import type { ReactNode } from 'react';
import type { StoryProps, TheaterProps } from '#content/detail/detailProps.ts';
import { OfficialStoryReader } from '#content/detail/story/OfficialStoryReader.tsx';
import { OfficialVideoDetail } from '#content/detail/video/OfficialVideoDetail.tsx';
import { MobileDetailHeader } from '#site/detail/MobileDetailHeader.tsx';
import { useDialog } from '#ui/dialogs/useDialog.ts';

export function MobileVideoDetail(props: TheaterProps) {
  const isFullView = !props.isTheaterMinimized;
  return (
    <WorkLayer label="视频详情" isFullView={isFullView}>
      {isFullView && <MobileDetailHeader onBack={props.onClose} onMinimize={props.onMinimize} />}
      <OfficialVideoDetail {...props} backLabel="返回" />
    </WorkLayer>
  );
}

export function MobileStoryDetail(props: StoryProps) {
  return (
    <WorkLayer label="图文详情" isFullView>
      <MobileDetailHeader onBack={props.onClose} />
      <OfficialStoryReader {...props} />
    </WorkLayer>
  );
}

/** A dialog over the whole phone. Around the small window it is no dialog, so the feed under it can be used. */
function WorkLayer({ label, isFullView, children }: { label: string; isFullView: boolean; children: ReactNode }) {
  const dialog = useDialog();
  return (
    <section
      className={`official-feed-story-detail-page${isFullView ? ' mobile-content-overlay' : ''}`}
      aria-label={label}
      {...(isFullView && { ref: dialog, role: 'dialog', 'aria-modal': true })}
    >
      {/* Directly in a dialog, a header would be announced as the banner of the whole page. */}
      <section>{children}</section>
    </section>
  );
}
