import { X } from 'lucide-react';
import type { CSSProperties, ReactNode } from 'react';
import { Overlay, OverlayPanel } from '#ui/theme/layout.tsx';
import './console.css';
import { consoleTheme, PANEL_BACKGROUND } from './ludrakConsoleTheme.ts';

interface ConsoleModalProps {
  /** The dialog's name for those who can't see it. */
  label: string;
  onClose?: () => void;
  children?: ReactNode;
  width?: CSSProperties['width'];
  maxHeight?: CSSProperties['maxHeight'];
  padding?: CSSProperties['padding'];
  overlayStyle?: CSSProperties;
}

export function ConsoleModal({
  label,
  onClose,
  children,
  width = 'min(920px, 100%)',
  maxHeight = '88vh',
  padding = '24px',
  overlayStyle,
}: ConsoleModalProps) {
  return (
    <Overlay
      label={label}
      onClose={onClose}
      backdrop="rgba(34,34,34,0.34)"
      padding="28px"
      style={{ backdropFilter: 'blur(8px)', WebkitBackdropFilter: 'blur(8px)', ...overlayStyle }}
    >
      <OverlayPanel
        className="console-surface"
        style={{
          width,
          maxHeight,
          overflowY: 'auto',
          overscrollBehavior: 'contain',
          borderRadius: '22px',
          padding,
          background: PANEL_BACKGROUND,
          border: `1px solid ${consoleTheme.borderGold}`,
          color: consoleTheme.text,
          boxShadow: '0 28px 80px rgba(0,0,0,0.42)',
        }}
      >
        {children}
      </OverlayPanel>
    </Overlay>
  );
}

interface ConsoleCloseButtonProps {
  label?: string;
  onClick?: () => void;
  disabled?: boolean;
}

export function ConsoleCloseButton({ label = '关闭', onClick, disabled }: ConsoleCloseButtonProps) {
  return (
    <button
      type="button"
      className="console-close-button"
      aria-label={label}
      data-native-dismiss
      disabled={disabled}
      onClick={onClick}
      style={{
        width: '40px',
        height: '40px',
        border: `1px solid ${consoleTheme.borderGold}`,
        background: consoleTheme.panel,
        borderRadius: '999px',
        color: consoleTheme.text,
        cursor: 'pointer',
        display: 'inline-flex',
        alignItems: 'center',
        justifyContent: 'center',
        padding: 0,
        flexShrink: 0,
      }}
    >
      <X size={18} aria-hidden />
    </button>
  );
}
