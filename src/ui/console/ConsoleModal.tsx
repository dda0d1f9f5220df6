/*
 * Draws the consoles' dialog and the round button that closes it. `ConsoleModal` picks the
 * backdrop and dresses the scrolling panel, and hands label, closing, stacking and alignment on to
 * the theme's `Overlay`. Neither part holds state, so whoever renders the dialog takes it away
 * again on `onClose`. The dialog draws no close button of its own: a caller puts one among the
 * children and gives it its `onClick`.
 */
import { X } from 'lucide-react';
import type { CSSProperties } from 'react';
import { Overlay, OverlayPanel, type OverlayProps } from '#ui/theme/layout.tsx';
import type { ConsoleVariant } from './ConsolePanels.tsx';
import './console.css';
import { consoleTheme, PANEL_BACKGROUND } from './ludrakConsoleTheme.ts';

/**
 * A variant added to the panels' table needs its backdrop here, too; until then the lookup falls
 * back to that of commerce.
 */
const CONSOLE_MODAL_VARIANTS = { workspace: 'rgba(34,34,34,0.38)', commerce: 'rgba(34,34,34,0.34)' };

/**
 * The inherited `padding` goes to the panel, as the space round it is fixed at 28px.
 */
interface ConsoleModalProps extends Omit<OverlayProps, 'backdrop' | 'style'> {
  variant?: ConsoleVariant;
  /**
   * By default 920px at most: where 1200px are free the panel takes 920px, where 600px are free it
   * takes all 600px.
   */
  width?: CSSProperties['width'];
  maxHeight?: CSSProperties['maxHeight'];
  overlayStyle?: CSSProperties;
  /**
   * Spread last, so it wins even over `width` and `maxHeight`.
   */
  contentStyle?: CSSProperties;
}

export function ConsoleModal({
  label,
  variant = 'commerce',
  onClose,
  children,
  width = 'min(920px, 100%)',
  maxHeight = '88vh',
  padding = '24px',
  zIndex,
  overlayStyle,
  contentStyle,
  align,
}: ConsoleModalProps) {
  return (
    <Overlay
      label={label}
      onClose={onClose}
      zIndex={zIndex}
      align={align}
      backdrop={CONSOLE_MODAL_VARIANTS[variant] ?? CONSOLE_MODAL_VARIANTS.commerce}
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
          ...contentStyle,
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
  variant?: ConsoleVariant;
  style?: CSSProperties;
  disabled?: boolean;
}

export function ConsoleCloseButton({
  label = '关闭',
  onClick,
  variant = 'commerce',
  style,
  disabled,
}: ConsoleCloseButtonProps) {
  const look: CSSProperties =
    variant === 'workspace'
      ? { width: '36px', height: '36px', border: 'none', background: 'transparent' }
      : {
          width: '40px',
          height: '40px',
          border: `1px solid ${consoleTheme.borderGold}`,
          background: consoleTheme.panel,
        };
  // Without `type="button"`, a press inside a form would submit it.
  return (
    <button
      type="button"
      className="console-close-button"
      aria-label={label}
      data-native-dismiss
      disabled={disabled}
      onClick={onClick}
      style={{
        ...look,
        borderRadius: '999px',
        color: consoleTheme.text,
        cursor: 'pointer',
        display: 'inline-flex',
        alignItems: 'center',
        justifyContent: 'center',
        padding: 0,
        flexShrink: 0,
        ...style,
      }}
    >
      <X size={18} aria-hidden />
    </button>
  );
}
