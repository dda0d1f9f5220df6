import { ArrowLeft, Heart, MessageCircle } from 'lucide-react';
import '#ui/page/paper.css';
import './detailToolsBar.css';

interface DetailToolsBarProps {
  onBack: () => void;
  onFavorite?: () => void;
  favorite?: boolean;
  onSupport?: () => void;
}

const ICON = { size: 18, strokeWidth: 1.6, 'aria-hidden': true } as const;

/** The first row of a detail page. */
export function DetailToolsBar({ onBack, onFavorite, favorite = false, onSupport }: DetailToolsBarProps) {
  return (
    <div className="paper-header detail-tools">
      <button type="button" data-native-dismiss onClick={() => onBack()}>
        <ArrowLeft {...ICON} />
        返回
      </button>
      {onFavorite && (
        <button type="button" aria-pressed={favorite} onClick={() => onFavorite()}>
          <Heart {...ICON} fill={favorite ? 'currentColor' : 'none'} />
          {favorite ? '已收藏' : '收藏'}
        </button>
      )}
      {onSupport && (
        <button type="button" onClick={() => onSupport()}>
          <MessageCircle {...ICON} />
          咨询
        </button>
      )}
    </div>
  );
}
