import { Link, type LinkProps } from 'react-router';
import { isScreenOpen } from '#core/openScreens.ts';
import { browserFeedback } from './browserFeedback.ts';

export const tellNotOpenYet = () => browserFeedback.alert('该功能暂未开放。');

/** A link that says so when its address has no screen, instead of throwing its visitor back to the start. */
export function ScreenLink(props: Omit<LinkProps, 'onClick'> & { to: string }) {
  return (
    <Link
      {...props}
      onClick={(event) => {
        if (isScreenOpen(props.to)) return;
        event.preventDefault();
        tellNotOpenYet();
      }}
    />
  );
}
