/*
 * Draws a legal document as a panel at the bottom edge, from an agreement whose facts may stand on
 * itself or in its terms snapshot. The tone picks a set of colours, the agreement is reduced to
 * title, version, digest and sections, and the markup leaves out what is missing. It holds no
 * state: opening, closing, confirming and the failure text belong to the owner. A document without
 * sections shows a notice instead and can't be confirmed.
 */
import { X } from 'lucide-react';
import type { CSSProperties } from 'react';
import { type AgreementPreview, agreementDisplaySections } from '#core/agreements/agreementCodes.ts';
import { Overlay, OverlayPanel } from '#ui/theme/layout.tsx';
import {
  COLOR_TOKENS,
  iconButtonStyle,
  insetPanelStyle,
  largeCardStyle,
  metaLabelStyle,
  subtitleTextStyle,
  titleTextStyle,
} from '#ui/theme/tokens.ts';
import { DialogFailure } from './DialogFailure.tsx';
import { LegalText } from './LegalText.tsx';
import './AgreementDialog.css';

/**
 * The inline styles in which the two looks differ. An optional entry that is left out keeps the
 * shared style from the theme tokens.
 */
interface Tone {
  /**
   * Its `background` is also read on its own, for the head of the dialog.
   */
  panel: CSSProperties;
  /**
   * Also colours the eyebrow, the caption of the notice and the section headings.
   */
  heading: string;
  title: string;
  meta: string;
  body: string;
  divider: string;
  /**
   * Spread in only when set: an undefined `background` would otherwise overwrite the one of
   * `insetPanelStyle`.
   */
  emptyBackground?: string;
  /**
   * Laid over `iconButtonStyle`, so it needs to name only what differs.
   */
  closeButton?: CSSProperties;
  notice: CSSProperties;
}

/**
 * The dark look takes its text colours from the tokens; the platform look is light and spells out
 * its own values.
 */
const TONES: Record<'dark' | 'platform', Tone> = {
  dark: {
    panel: largeCardStyle,
    heading: COLOR_TOKENS.primary,
    title: COLOR_TOKENS.textPrimary,
    meta: COLOR_TOKENS.textSecondary,
    body: COLOR_TOKENS.textSecondary,
    divider: 'rgba(255,255,255,0.06)',
    notice: { background: 'rgba(199,163,90,0.09)', borderColor: 'rgba(199,163,90,0.34)' },
  },
  platform: {
    panel: { background: '#FFFFFF', border: '1px solid #D0D0D0', borderRadius: '16px', padding: '18px' },
    heading: '#765719',
    title: '#222222',
    meta: '#595959',
    body: '#454545',
    divider: '#E6E6E6',
    emptyBackground: '#F7F7F7',
    closeButton: { background: '#F7F7F7', border: '1px solid #D0D0D0', borderRadius: '12px', color: '#333333' },
    notice: { background: '#FFF8E7', borderColor: '#D9C28D' },
  },
};

export interface AgreementDialogProps {
  /**
   * Not enough by itself: without an agreement nothing is drawn either.
   */
  open: boolean;
  agreement: AgreementPreview | null | undefined;
  /**
   * Called by the close button and handed to the overlay. The dialog stays until the owner changes
   * `open` or takes the agreement away.
   */
  onClose: () => void;
  eyebrow?: string;
  /** With it, the text ends in a confirm button. */
  onConfirm?: (() => void) | null;
  confirmLabel?: string;
  /**
   * Disables and dims the confirm button. False doesn't guarantee a working button, since an
   * agreement without sections disables it as well.
   */
  confirmDisabled?: boolean;
  /** Why the last confirmation came to nothing. */
  failure?: string;
  tone?: 'dark' | 'platform';
  /** The invitation that the document belongs to. */
  contextNotice?: { caption?: string; title?: string; detail?: string } | null;
}

/** The full text of one legal document. */
export function AgreementDialog({
  open,
  agreement,
  onClose,
  eyebrow = '协议内容',
  onConfirm = null,
  confirmLabel = '确认并继续',
  confirmDisabled = false,
  failure,
  tone = 'dark',
  contextNotice = null,
}: AgreementDialogProps) {
  // Past this line the agreement is known to exist, which the reads below rely on.
  if (!open || !agreement) return null;

  // Any value but "platform" ends in the dark look, so the lookup finds an entry even if untyped
  // data gets through.
  const look = TONES[tone === 'platform' ? 'platform' : 'dark'];
  const snapshot = agreement.termsSnapshot;
  // `||` rather than `??`, so that an empty title is passed over too. With "" on the agreement and
  // "隐私政策" in the snapshot, the heading and the overlay's label are both "隐私政策".
  const title = agreement.displayTitle || snapshot?.displayTitle || '协议内容';
  // If neither place has one, the line for the version is left out; the same holds for the digest.
  const version = agreement.templateVersion || snapshot?.templateVersion;
  const digest = agreement.documentHash || snapshot?.documentHash;
  // Its length decides twice below: an empty list brings up the notice that the text can't be
  // shown, and disables the confirm button.
  const sections = agreementDisplaySections(agreement);

  // The zero radii must follow the tone's panel in the spread, since the `borderRadius` of the
  // platform look would otherwise round the lower corners as well, which lie against the bottom
  // edge of the screen.
  return (
    <Overlay label={title} onClose={onClose} zIndex={1400} align="flex-end" padding="0">
      <OverlayPanel
        className="agreement-dialog"
        style={{ ...look.panel, borderEndStartRadius: 0, borderEndEndRadius: 0 }}
      >
        <div className="agreement-dialog-head" style={{ background: look.panel.background }}>
          <div>
            <p style={{ ...metaLabelStyle, color: look.heading }}>{eyebrow}</p>
            <h2 style={{ ...titleTextStyle, fontWeight: 700, color: look.title }}>{title}</h2>
          </div>
          <button
            type="button"
            aria-label="关闭"
            data-native-dismiss
            onClick={onClose}
            style={{ ...iconButtonStyle, ...look.closeButton }}
          >
            <X size={20} aria-hidden />
          </button>
        </div>
        <div className="agreement-dialog-facts">
          {version && <p style={{ ...subtitleTextStyle, color: look.meta }}>版本：{version}</p>}
          {digest && <p style={{ ...subtitleTextStyle, color: look.meta }}>正文校验：{digest}</p>}
        </div>

        {contextNotice?.title && (
          <div className="agreement-dialog-invitation" style={look.notice}>
            <small style={{ color: look.heading }}>{contextNotice.caption ?? '本次协作邀约'}</small>
            <strong style={{ color: look.title }}>{contextNotice.title}</strong>
            {contextNotice.detail && <p style={{ color: look.body }}>{contextNotice.detail}</p>}
          </div>
        )}

        {sections.length === 0 && (
          <p
            style={{
              ...insetPanelStyle,
              ...(look.emptyBackground && { background: look.emptyBackground }),
              color: look.body,
            }}
          >
            暂时无法显示协议内容，请刷新重试。
          </p>
        )}
        {sections.map((section, index) => (
          <section key={index} style={{ borderColor: look.divider }}>
            <h3 style={{ color: look.heading }}>
              {index + 1}. {section.title || '内容'}
            </h3>
            <p style={{ color: look.body }}>
              <LegalText text={section.body || '暂无内容'} />
            </p>
          </section>
        ))}

        <DialogFailure text={failure} />
        {onConfirm && (
          <button
            type="button"
            className="agreement-dialog-confirm"
            disabled={confirmDisabled || sections.length === 0}
            onClick={onConfirm}
            style={confirmDisabled ? { background: 'rgba(199,163,90,0.24)', cursor: 'not-allowed' } : undefined}
          >
            {confirmLabel}
          </button>
        )}
      </OverlayPanel>
    </Overlay>
  );
}
