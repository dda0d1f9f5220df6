/*
 * Draws the top bar of a detail page: a back button, and beside it a button for the small window
 * if onMinimize is given, else the brand.
 */
import { ArrowLeft, PictureInPicture2 } from 'lucide-react';
import './mobileDetailHeader.css';

interface MobileDetailHeaderProps {
  onBack?: () => void;
  onMinimize?: () => void;
}

/**
 * The back button is drawn even without onBack, and a click then calls no handler here.
 */
export function MobileDetailHeader({ onBack, onMinimize }: MobileDetailHeaderProps) {
  return (
    <header className="m31-page-header m31-detail-header">
      <button type="button" aria-label="返回" data-native-dismiss onClick={onBack}>
        <ArrowLeft size={20} strokeWidth={1.6} aria-hidden="true" />
      </button>
      {onMinimize ? (
        <button type="button" aria-label="小窗播放" onClick={onMinimize}>
          <PictureInPicture2 size={20} strokeWidth={1.6} aria-hidden="true" />
        </button>
      ) : (
        <span className="m31-detail-brand">BRISEL</span>
      )}
    </header>
  );
}
