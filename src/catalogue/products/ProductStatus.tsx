import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import { PageStatus } from '#ui/page/PageStatus.tsx';

interface ProductStatusProps {
  /** Empty while the answer is awaited. */
  error: string;
  loadingText?: string;
  onRetry: () => void;
  onBack: () => void;
}

/** A page of goods that has nothing to show: not yet, or not this time. */
export function ProductStatus({ error, loadingText, onRetry, onBack }: ProductStatusProps) {
  const { loading } = useI18n().copy.productDetail;
  return (
    <div className="paper-page">
      <PageHeader onBack={onBack} />
      {error ? (
        <PageStatus kind="failed" text={error} onRetry={onRetry} />
      ) : (
        <PageStatus kind="loading" text={loadingText ?? loading} />
      )}
    </div>
  );
}
