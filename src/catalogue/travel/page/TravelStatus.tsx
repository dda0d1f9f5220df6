import { PageHeader } from '#ui/page/PageHeader.tsx';
import { PageStatus } from '#ui/page/PageStatus.tsx';

interface TravelStatusProps {
  title: string;
  subtitle?: string;
  onBack: () => void;
  isLoading: boolean;
  /** Why the load failed; empty when it didn't. */
  error: string;
  words: { loading: string; unavailable: string };
}

/** A page without its record: not yet, not this time, or not at all. */
export function TravelStatus({ isLoading, error, words, ...header }: TravelStatusProps) {
  return (
    <>
      <PageHeader {...header} />
      {isLoading ? (
        <PageStatus kind="loading" text={words.loading} />
      ) : (
        <PageStatus kind={error ? 'failed' : 'empty'} text={error || words.unavailable} />
      )}
    </>
  );
}
