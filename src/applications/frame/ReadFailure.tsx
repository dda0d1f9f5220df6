/*
 * Shows a failed reading as a page notice with a retry button; an empty `message` leaves out the
 * text, `what` and colon included.
 */
import { PageNotice } from '#ui/page/PageNotice.tsx';

interface ReadFailureProps {
  what: string;
  /** Empty while nothing has failed. */
  message: string;
  retryLabel: string;
  onRetry: () => unknown;
}

export function ReadFailure({ what, message, retryLabel, onRetry }: ReadFailureProps) {
  const retry = (
    <button type="button" onClick={() => onRetry()}>
      {retryLabel}
    </button>
  );
  return <PageNotice action={retry}>{message && `${what}：${message}`}</PageNotice>;
}
