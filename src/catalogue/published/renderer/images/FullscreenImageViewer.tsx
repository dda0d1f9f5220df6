/*
 * Shows one picture over the whole page, in a dialog portalled into the document body, and nothing
 * while `image` is null. Touches on the picture go through the functions of zoom.ts, which turn
 * the former zoom and the fingers on the screen into the next zoom, and that becomes the picture's
 * transform. The close button and a press on the bare backdrop both end in `onClose`; the viewer
 * stays until its owner passes null.
 */
import { X } from 'lucide-react';
import { type MouseEvent, type TouchEvent, useState } from 'react';
import { createPortal } from 'react-dom';
import type { ProductMediaItem } from '#catalogue/published/product/productSnapshot.ts';
import { useDialog } from '#ui/dialogs/useDialog.ts';
import { fingersDown, fingersMoved, fingersUp, UNZOOMED } from './zoom.ts';
import '#ui/page/paper.css';
import './fullscreenImageViewer.css';

interface ViewerProps {
  image: ProductMediaItem;
  onClose: () => void;
  /** Two fingers zoom, one pans. */
  isMobile?: boolean;
}

export function FullscreenImageViewer({
  image,
  ...viewer
}: Omit<ViewerProps, 'image'> & { image: ProductMediaItem | null }) {
  // The key gives another picture a new OpenImage, so it doesn't start with the scale and offset
  // of the one before.
  return image && <OpenImage key={image.url} image={image} {...viewer} />;
}

function OpenImage({ image: { url, altText, caption }, onClose, isMobile = false }: ViewerProps) {
  const dialog = useDialog();
  const [zoom, setZoom] = useState(UNZOOMED);

  const onTouch = (change: typeof fingersDown) => (event: TouchEvent) => {
    // `touches` holds the fingers still on the screen, so on a touch end these are the ones that
    // stay, as `fingersUp` expects.
    const fingers = Array.from(event.touches, ({ clientX, clientY }) => ({ x: clientX, y: clientY }));
    if (isMobile) setZoom((before) => change(before, fingers));
  };

  function closeByBackdrop(event: MouseEvent) {
    // A press on the picture or caption bubbles up with another target and closes nothing. The
    // exact test for 1 works because `fingersUp` resets a scale up to 1.01 to UNZOOMED.
    if (event.target !== event.currentTarget || zoom.scale !== 1) return;
    // The press would take the focus from the control that gets it back.
    event.preventDefault();
    onClose();
  }

  return createPortal(
    <dialog
      ref={dialog}
      className={`paper-screen fullscreen-image${isMobile ? ' is-mobile' : ''}`}
      aria-modal="true"
      aria-label="旅行图片大图"
      onMouseDown={closeByBackdrop}
    >
      <figure>
        <button type="button" aria-label="关闭大图" onClick={onClose}>
          <X size={22} aria-hidden="true" />
        </button>
        <img
          src={url}
          alt={altText || caption || '旅行图片大图'}
          draggable={false}
          className={zoom.gesture ? 'is-held' : undefined}
          style={{ transform: `translate(${zoom.x}px, ${zoom.y}px) scale(${zoom.scale})` }}
          onTouchStart={onTouch(fingersDown)}
          onTouchMove={onTouch(fingersMoved)}
          onTouchEnd={onTouch(fingersUp)}
          onTouchCancel={onTouch(fingersUp)}
        />
        {caption && <figcaption>{caption}</figcaption>}
      </figure>
    </dialog>,
    document.body,
  );
}
