import type { ComponentProps } from 'react';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import { PageStatus } from '#ui/page/PageStatus.tsx';

interface StayStatusPageProps extends ComponentProps<typeof PageStatus> {
  header: ComponentProps<typeof PageHeader>;
  /** "div" inside a frame that has the landmark already. */
  as?: 'main' | 'div';
}

/** A stay page whose record is on its way or can't be had. The way back is open all the while. */
export function StayStatusPage({ header, as: Root = 'main', ...status }: StayStatusPageProps) {
  return (
    <Root className="paper-page">
      <PageHeader {...header} />
      <PageStatus {...status} />
    </Root>
  );
}
