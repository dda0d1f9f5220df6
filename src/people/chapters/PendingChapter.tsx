import type { PendingRead } from '#people/useProfile.ts';
import { PageStatus } from '#ui/page/PageStatus.tsx';

/** Stands where a chapter would otherwise claim to be empty. */
export function PendingChapter({ read, subject }: { read: PendingRead; subject: string }) {
  if (read.hasFailed) return <PageStatus kind="failed" text={`${subject}暂时无法加载`} onRetry={read.reload} />;
  return <PageStatus kind="loading" text={`正在加载${subject}…`} />;
}
