/*
 * Draws the top row of a detail page, with a way back and optional buttons for keeping the item
 * and asking for support. It holds no state: the page passes in whether the item is kept and
 * reacts to the presses.
 */
import { ArrowLeft, Heart, MessageCircle } from 'lucide-react';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import '#ui/page/paper.css';
import './detailToolsBar.css';

interface DetailToolsBarProps {
  onBack: () => void;
  /**
   * Leaving this out hides the button, whatever `favorite` says.
   */
  onFavorite?: () => void;
  favorite?: boolean;
  onSupport?: () => void;
}

/**
 * Hidden from screen readers, as the buttons carry visible text.
 */
const ICON = { size: 18, strokeWidth: 1.6, 'aria-hidden': true } as const;

/** The first row of a detail page. */
export function DetailToolsBar({ onBack, onFavorite, favorite = false, onSupport }: DetailToolsBarProps) {
  const { detailSocial, productDetail } = useI18n().copy;
  return (
    <div className="paper-header detail-tools">
      <button type="button" data-native-dismiss onClick={() => onBack()}>
        <ArrowLeft {...ICON} />
        返回
      </button>
      {onFavorite && (
        <button type="button" aria-pressed={favorite} onClick={() => onFavorite()}>
          <Heart {...ICON} fill={favorite ? 'currentColor' : 'none'} />
          {favorite ? detailSocial.collectedLabel : detailSocial.collectAction}
        </button>
      )}
      {onSupport && (
        <button type="button" onClick={() => onSupport()}>
          <MessageCircle {...ICON} />
          {productDetail.supportLabel}
        </button>
      )}
    </div>
  );
}
