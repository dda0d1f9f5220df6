import type { ReactNode } from 'react';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import { PageStatus } from '#ui/page/PageStatus.tsx';

interface TravelStatusProps {
  title: string;
  subtitle?: string;
  onBack: () => void;
  isLoading: boolean;
  /** Why the load failed; empty when it didn't. */
  error: string;
  onRetry: () => void;
  words: { loading: string; unavailable: string };
  /** What is known of it all the same. */
  children?: ReactNode;
}

/** A page without its record: not yet, not this time, or not at all. */
export function TravelStatus({ isLoading, error, onRetry, words, children, ...header }: TravelStatusProps) {
  return (
    <>
      <PageHeader {...header} />
      {children}
      {isLoading && <PageStatus kind="loading" text={words.loading} />}
      {!isLoading && !error && <PageStatus kind="empty" text={words.unavailable} />}
      {!isLoading && error && <PageStatus kind="failed" text={error} onRetry={onRetry} />}
    </>
  );
}
