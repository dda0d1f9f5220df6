import { ImageOff, ZoomIn } from 'lucide-react';
import { type ReactNode, useDeferredValue, useState } from 'react';
import { cutText } from '#core/texts.ts';
import { useSteadyAddress } from '#ui/pictures/useSteadyAddress.ts';
import { Overlay, OverlayPanel } from '#ui/theme/layout.tsx';
import { ConsoleButton } from './ConsoleControls.tsx';
import { ConsoleNotice } from './ConsoleNotice.tsx';
import { ConsoleNote } from './ConsolePanels.tsx';
import { resolveMediaUrl } from './mediaAddress.ts';
import './media.css';

export type MediaKind = 'image' | 'video';

interface MediaProps {
  /** As it was handed in; it is checked here. */
  url: string | null | undefined;
  kind?: MediaKind;
}

interface MediaTileProps extends MediaProps {
  alt?: string;
  /** Stands in where there is nothing to draw. */
  fallback?: ReactNode;
}

/** A picture, or a film's first frame, that fills its box in the shape `--tile-shape`. */
export function MediaTile({ url, kind = 'image', alt = '', fallback }: MediaTileProps) {
  const { address: src, hasFailed, onError } = useSteadyAddress(resolveMediaUrl(url));
  // Its place is there with the press that opens a section; to draw it would keep the press waiting.
  const isDrawn = useDeferredValue(true, false);
  if (!src || hasFailed) {
    return <span className="console-tile">{fallback ?? <ImageOff size={22} strokeWidth={1.5} aria-hidden />}</span>;
  }
  if (!isDrawn) return <span className="console-tile" />;
  if (kind === 'video')
    return <video className="console-tile" src={src} muted playsInline preload="metadata" onError={onError} />;
  return <img className="console-tile" src={src} alt={alt} loading="lazy" decoding="async" onError={onError} />;
}

interface MediaPreviewProps extends MediaProps {
  /** What has become of it meanwhile. */
  news?: string;
  onClose: () => void;
}

export function MediaPreview({ url, kind = 'image', news, onClose }: MediaPreviewProps) {
  const src = resolveMediaUrl(url) || undefined;
  return (
    <Overlay label="材料预览" onClose={onClose} backdrop="rgba(0,0,0,0.86)" padding="12px" zIndex={10040}>
      <OverlayPanel className="console-preview">
        {kind === 'video' ? (
          // biome-ignore lint/a11y/useMediaCaption: What people hand in comes without captions.
          <video src={src} controls autoPlay playsInline />
        ) : (
          <img src={src} alt="放大的材料" />
        )}
        {news && <ConsoleNotice>{news}</ConsoleNotice>}
        <ConsoleButton onClick={onClose}>关闭预览</ConsoleButton>
      </OverlayPanel>
    </Overlay>
  );
}

/** Thumbnails that open large. An address that may not be loaded stands as plain text. */
export function MediaGallery({ items, kind = 'image' }: { items: readonly string[]; kind?: MediaKind }) {
  const [previewed, setPreviewed] = useState<string>();
  if (items.length === 0) return <ConsoleNote dashed>暂无材料</ConsoleNote>;
  const hint = kind === 'video' ? '点击放大查看视频' : '点击查看大图';
  return (
    <div className="console-gallery">
      {items.map((url, index) =>
        resolveMediaUrl(url) ? (
          <button
            key={index}
            type="button"
            title={hint}
            aria-label={`${hint} ${index + 1}`}
            onClick={() => setPreviewed(url)}
          >
            <MediaTile url={url} kind={kind} />
            {kind === 'video' && (
              <small>
                <ZoomIn size={13} aria-hidden />
                放大预览
              </small>
            )}
          </button>
        ) : (
          <p key={index} className="console-inset">
            {cutText(url, 120, '…')}
          </p>
        ),
      )}
      {previewed && <MediaPreview url={previewed} kind={kind} onClose={() => setPreviewed(undefined)} />}
    </div>
  );
}
