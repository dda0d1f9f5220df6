/*
 * Draws one titled place for a picture, with a chooser that stays whether the place is filled or
 * not. The url alone decides: while it is empty, the slot shows its words and offers neither
 * opening nor removing, whatever handlers are given. Nothing is kept here, so a picked or removed
 * picture shows only once the owner passes another url.
 */
import { ImagePlus } from 'lucide-react';
import type { ReactNode } from 'react';
import { FileChoice } from '#ui/browser/FileChoice.tsx';
import '#ui/page/paper.css';
import './files.css';
import { FileThumb } from './PickedFiles.tsx';

interface PictureSlotProps {
  title: string;
  /** Of the picture; without it, the title. */
  alt?: string;
  /** What belongs here. */
  hint?: ReactNode;
  badge?: ReactNode;
  /** Empty while the slot is. */
  url: string;
  emptyText: string;
  chooseText: string;
  accept?: string;
  disabled?: boolean;
  /**
   * Gets only the first file of a choice.
   */
  onPick: (file: File) => unknown;
  removeText?: string;
  /**
   * Being disabled stops this button and the chooser, but not the button that opens the picture.
   */
  onRemove?: () => unknown;
  /** With it, the picture is a button. */
  onOpen?: () => void;
  children?: ReactNode;
}

/** A named place for one picture. Slots stand side by side in a `PictureSlots`. */
export function PictureSlot({
  title,
  alt = title,
  hint,
  badge,
  url,
  emptyText,
  chooseText,
  accept = 'image/*',
  disabled,
  onPick,
  removeText = '移除',
  onRemove,
  onOpen,
  children,
}: PictureSlotProps) {
  // Both cases carry the same class, so an empty slot is styled like a filled one.
  const picture = url ? <FileThumb url={url} alt={alt} /> : <span className="file-thumb">{emptyText}</span>;
  return (
    <fieldset className="picture-slot" aria-label={title}>
      {url && onOpen ? (
        <button type="button" aria-label={`查看${title}`} onClick={onOpen}>
          {picture}
        </button>
      ) : (
        picture
      )}
      <header>
        <strong>{title}</strong>
        {badge}
      </header>
      {hint && <p>{hint}</p>}
      {children}
      <footer>
        <FileChoice className="file-chooser" accept={accept} disabled={disabled} onChoose={([file]) => onPick(file)}>
          <ImagePlus size={16} aria-hidden />
          {chooseText}
        </FileChoice>
        {url && onRemove && (
          <button type="button" disabled={disabled} onClick={onRemove}>
            {removeText}
          </button>
        )}
      </footer>
    </fieldset>
  );
}

export function PictureSlots({ children }: { children?: ReactNode }) {
  return <div className="picture-slots">{children}</div>;
}
