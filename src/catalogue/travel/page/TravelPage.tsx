import type { ReactNode } from 'react';
import { DetailFrame } from '#site/detail/DetailFrame.tsx';
import '#ui/page/paper.css';
import './travelPage.css';

export interface TravelScreenProps {
  /** In the web site's frame, with links to its public addresses. */
  officialWebMode?: boolean;
}

interface TravelPageProps extends TravelScreenProps {
  className: string;
  pageClassName?: string;
  children: ReactNode;
}

/** The root of every travel page. */
export function TravelPage({ officialWebMode, className, pageClassName, children }: TravelPageProps) {
  const classes = `paper-page travel-page ${className}`;
  if (!officialWebMode) return <main className={classes}>{children}</main>;
  return (
    <DetailFrame active="travel" mood="TRAVEL" pageClassName={pageClassName}>
      <div className={classes}>{children}</div>
    </DetailFrame>
  );
}
