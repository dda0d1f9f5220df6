/*
 * Draws one picture at a time in a dialog placed straight under the body, and moves through the
 * list in a circle. The side buttons, the arrow keys and sideways drags all end in one step
 * function, which adds to a running count; the place shown is worked out from that count at each
 * render. While a drag lasts, its offset shifts the picture.
 */
import { ChevronLeft, ChevronRight, X } from 'lucide-react';
import { type KeyboardEvent, useState } from 'react';
import { createPortal } from 'react-dom';
import { useDialog } from '#ui/dialogs/useDialog.ts';
import { useSwipeStep } from './gestures.ts';
import '#ui/page/paper.css';
import './pictureViewer.css';

interface PictureViewerProps {
  images: readonly string[];
  title: string;
  /** The place of the picture that it opens with. */
  first: number;
  onClose: () => void;
}

const KEY_STEPS: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1 };

/** One picture after another, over the whole screen, for as long as it is rendered. */
export function PictureViewer({ images, title, first, onClose }: PictureViewerProps) {
  const dialog = useDialog();
  const [steps, setSteps] = useState(first);
  // Only the last address that failed is kept, so going to another picture needs no reset, and an
  // older failure is tried again.
  const [failedSource, setFailedSource] = useState('');
  const step = (by: number) => setSteps((before) => before + by);
  const { offset, bindings } = useSwipeStep(step);
  // The count may run below zero or past the end, and % keeps the sign of its left side. With 3
  // pictures and a count of -1: -1 % 3 is -1, plus 3 is 2, the last place.
  const place = ((steps % images.length) + images.length) % images.length;
  const src = images[place] ?? '';

  function stepByKey(event: KeyboardEvent) {
    // React events bubble through the component tree even out of a portal, so without this a key
    // pressed here would also reach key handlers around the viewer.
    event.stopPropagation();
    step(KEY_STEPS[event.key] ?? 0);
  }

  return createPortal(
    <dialog
      ref={dialog}
      className="paper-screen picture-viewer"
      aria-modal="true"
      aria-label={title}
      onKeyDown={stepByKey}
    >
      <button type="button" className="picture-viewer-close" aria-label="关闭图片" onClick={onClose}>
        <X size={22} aria-hidden="true" />
      </button>
      <button type="button" className="picture-viewer-previous" aria-label="上一张" onClick={() => step(-1)}>
        <ChevronLeft size={24} aria-hidden="true" />
      </button>
      <div className="picture-viewer-stage" {...bindings}>
        {src === failedSource ? (
          <p role="status">这张图片暂时无法加载，请查看其它图片。</p>
        ) : (
          <img
            src={src}
            alt={`${title} ${place + 1}`}
            style={{ translate: offset }}
            onError={() => setFailedSource(src)}
          />
        )}
      </div>
      <button type="button" className="picture-viewer-next" aria-label="下一张" onClick={() => step(1)}>
        <ChevronRight size={24} aria-hidden="true" />
      </button>
      <p className="picture-viewer-count" aria-live="polite">{`${place + 1} / ${images.length}`}</p>
    </dialog>,
    document.body,
  );
}
