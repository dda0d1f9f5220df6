import { ArrowLeft } from 'lucide-react';
import type { ReactNode } from 'react';
import './paper.css';

interface PageHeaderProps {
  title?: string;
  subtitle?: string;
  /** False where the page has its main heading further down. */
  isHeading?: boolean;
  /** Left out on a page that has nothing before it. */
  onBack?: () => void;
  backLabel?: string;
  /** The controls on the right. */
  children?: ReactNode;
}

/** The first row of a `.paper-page`. */
export function PageHeader({
  title,
  subtitle,
  isHeading = true,
  onBack,
  backLabel = '返回',
  children,
}: PageHeaderProps) {
  const Title = isHeading ? 'h1' : 'p';
  return (
    <header className="paper-header">
      {onBack ? (
        <button type="button" className="paper-icon-button" aria-label={backLabel} data-native-dismiss onClick={onBack}>
          <ArrowLeft size={20} strokeWidth={1.6} aria-hidden="true" />
        </button>
      ) : (
        <span />
      )}
      <div className="paper-header-words">
        {title && <Title>{title}</Title>}
        {subtitle && <p>{subtitle}</p>}
      </div>
      <div className="paper-header-actions">{children}</div>
    </header>
  );
}
