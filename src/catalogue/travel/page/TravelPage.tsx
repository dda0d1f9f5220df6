import { Fragment, type ReactNode } from 'react';
import { useParams } from 'react-router';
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

/** The root of every travel page. What is chosen and typed there is for one route. */
export function TravelPage({ officialWebMode, className, pageClassName, children }: TravelPageProps) {
  const classes = `paper-page travel-page ${className}`;
  const page = <Fragment key={useParams().id}>{children}</Fragment>;
  if (!officialWebMode) return <main className={classes}>{page}</main>;
  return (
    <DetailFrame active="travel" mood="TRAVEL" pageClassName={pageClassName}>
      <div className={classes}>{page}</div>
    </DetailFrame>
  );
}
