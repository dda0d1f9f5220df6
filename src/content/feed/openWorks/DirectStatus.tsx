import { Link } from 'react-router';
import { useHoldsFirstPicture } from '#core/firstPicture.ts';
import { useDialog } from '#ui/dialogs/useDialog.ts';
import './directStatus.css';

interface DirectStatusProps {
  status: 'loading' | 'failed';
  reload?: () => void;
  /** Given where the notice covers the feed; without it, it is part of a page of the web site. */
  onBack?: () => void;
}

/** Stands in for the work that the address names, until that is there. */
export function DirectStatus({ status, reload, onBack }: DirectStatusProps) {
  const dialog = useDialog();
  useHoldsFirstPicture(status === 'loading');
  const heading = status === 'failed' ? '暂时无法打开这条内容' : '正在加载内容…';
  return (
    <section
      className={`web-detail-status${onBack ? ' mobile-content-overlay' : ''}`}
      aria-live="polite"
      data-status={status}
      {...(onBack && { ref: dialog, role: 'dialog', 'aria-modal': true, 'aria-label': heading })}
    >
      <h1>{heading}</h1>
      {status === 'failed' && (
        <button type="button" className="is-primary" onClick={reload}>
          重新加载
        </button>
      )}
      {onBack ? (
        <button type="button" data-native-dismiss onClick={onBack}>
          返回
        </button>
      ) : (
        <Link to="/shop">返回首页</Link>
      )}
    </section>
  );
}
