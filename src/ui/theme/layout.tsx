import {
  type ComponentPropsWithoutRef,
  type CSSProperties,
  type ElementType,
  type MouseEvent,
  type ReactNode,
  useRef,
} from 'react';
import { useDialog } from '#ui/dialogs/useDialog.ts';
import { cardStyle } from './tokens.ts';

const SURFACE_CARD_VARIANTS = {
  soft: cardStyle,
  dark: { background: 'var(--formal-panel, #111)', borderRadius: '14px', border: '0.5px solid #262626' },
  glass: {
    background: 'rgba(255,255,255,0.02)',
    borderRadius: '18px',
    border: '0.5px solid rgba(255,255,255,0.08)',
    backdropFilter: 'blur(12px)',
    WebkitBackdropFilter: 'blur(12px)',
  },
} satisfies Record<string, CSSProperties>;

type SurfaceCardProps<E extends ElementType> = {
  as?: E;
  variant?: keyof typeof SURFACE_CARD_VARIANTS;
  padding?: CSSProperties['padding'];
  style?: CSSProperties;
  children?: ReactNode;
} & Omit<ComponentPropsWithoutRef<E>, 'as' | 'variant' | 'padding' | 'style' | 'children'>;

export function SurfaceCard<E extends ElementType = 'div'>({
  as,
  variant = 'soft',
  padding = '18px 16px',
  style,
  ...others
}: SurfaceCardProps<E>) {
  const Element: ElementType = as ?? 'div';
  const look = SURFACE_CARD_VARIANTS[variant] ?? SURFACE_CARD_VARIANTS.soft;
  return <Element {...others} style={{ ...look, padding, boxSizing: 'border-box', ...style }} />;
}

interface EmptyTextProps {
  children?: ReactNode;
  padding?: CSSProperties['padding'];
  fontSize?: CSSProperties['fontSize'];
  color?: string;
  align?: CSSProperties['textAlign'];
  style?: CSSProperties;
}

export function EmptyText({
  children,
  padding = '40px 0',
  fontSize = '13px',
  color = '#666',
  align = 'center',
  style,
}: EmptyTextProps) {
  return (
    <div style={{ width: '100%', textAlign: align, color, padding, fontSize, lineHeight: 1.8, ...style }}>
      {children}
    </div>
  );
}

export interface OverlayProps {
  /** The dialog's name for those who can't see it. */
  label: string;
  onClose?: () => void;
  children?: ReactNode;
  zIndex?: number;
  align?: CSSProperties['alignItems'];
  backdrop?: string;
  padding?: CSSProperties['padding'];
  style?: CSSProperties;
}

/** Every click closes it, unless it was made in an `OverlayPanel`. */
export function Overlay({
  label,
  onClose,
  children,
  zIndex = 10020,
  align = 'center',
  backdrop = 'rgba(0,0,0,0.72)',
  padding = '24px',
  style,
}: OverlayProps) {
  const dialog = useDialog();
  const pressedOn = useRef<EventTarget | null>(null);

  function closeOnClick(event: MouseEvent) {
    event.stopPropagation();
    // Marking text in a field and letting go outside it ends in a click on the layer, too.
    const isDragFromContent =
      event.target === event.currentTarget && event.detail > 0 && pressedOn.current !== event.target;
    if (!isDragFromContent) onClose?.();
  }

  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: Escape closes it, see useDialog.
    <div
      ref={dialog}
      role="dialog"
      aria-modal="true"
      aria-label={label}
      onPointerDown={(event) => {
        pressedOn.current = event.target;
      }}
      onClick={closeOnClick}
      style={{
        position: 'fixed',
        inset: 0,
        zIndex,
        background: backdrop,
        display: 'flex',
        alignItems: align,
        justifyContent: 'center',
        padding,
        ...style,
      }}
    >
      {children}
      {/* Its click reaches the layer; a visible close control comes before it. */}
      <button type="button" hidden tabIndex={-1} data-native-dismiss />
    </div>
  );
}

/** The part of an overlay in which a click doesn't close it. */
export function OverlayPanel({
  className,
  style,
  children,
}: {
  className?: string;
  style?: CSSProperties;
  children?: ReactNode;
}) {
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: It offers nothing to press, it only holds clicks back.
    <div
      role="presentation"
      tabIndex={-1}
      data-overlay-panel
      onClick={(event) => event.stopPropagation()}
      className={className}
      style={style}
    >
      {children}
    </div>
  );
}

export interface BottomSheetProps extends Omit<OverlayProps, 'align' | 'padding'> {
  /** `style` is for the layer, this for the sheet. */
  contentStyle?: CSSProperties;
}

export function BottomSheet({
  children,
  zIndex = 10040,
  backdrop = 'rgba(0,0,0,0.45)',
  contentStyle,
  ...layer
}: BottomSheetProps) {
  return (
    <Overlay {...layer} zIndex={zIndex} backdrop={backdrop} align="flex-end" padding="0">
      <OverlayPanel
        style={{
          width: '100%',
          maxHeight: '72vh',
          background: '#090909',
          borderRadius: '24px 24px 0 0',
          borderTop: '0.5px solid #222',
          boxShadow: '0 -24px 60px rgba(0,0,0,0.45)',
          display: 'flex',
          flexDirection: 'column',
          overflow: 'hidden',
          ...contentStyle,
        }}
      >
        {children}
      </OverlayPanel>
    </Overlay>
  );
}
