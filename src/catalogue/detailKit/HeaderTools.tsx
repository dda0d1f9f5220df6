/*
 * Draws two icon buttons for a page header, one for support and one for keeping the item. The
 * parent owns the kept state and handles both presses.
 */
import { Heart, MessageCircle } from 'lucide-react';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import '#ui/page/paper.css';
import './detailToolsBar.css';

/**
 * Required throughout, so both buttons are shown in every case.
 */
interface HeaderToolsProps {
  supportLabel: string;
  onSupport: () => void;
  favorite: boolean;
  onFavorite: () => void;
}

const ICON = { size: 20, strokeWidth: 1.6, 'aria-hidden': true } as const;

/** In the `PageHeader` of a detail page: to ask about what it shows, and to keep it. */
export function HeaderTools({ supportLabel, onSupport, favorite, onFavorite }: HeaderToolsProps) {
  // The label stays the same when the item is kept; `aria-pressed` and the filled heart carry the
  // state.
  const { collectAction } = useI18n().copy.detailSocial;
  return (
    <>
      <button type="button" className="paper-icon-button" aria-label={supportLabel} onClick={() => onSupport()}>
        <MessageCircle {...ICON} />
      </button>
      <button
        type="button"
        className="paper-icon-button detail-favorite"
        aria-label={collectAction}
        aria-pressed={favorite}
        onClick={() => onFavorite()}
      >
        <Heart {...ICON} fill={favorite ? 'currentColor' : 'none'} />
      </button>
    </>
  );
}
