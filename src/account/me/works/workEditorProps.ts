import type { Media } from '#account/me/AccountMedia.tsx';
import type { WorkTexts } from './myWork.ts';

export interface WorkEditorProps {
  /** A film that is still to be published, or a stored work. */
  mode: 'draft' | 'edit';
  media: Media;
  texts: WorkTexts;
  isPending: boolean;
  onChange: (texts: WorkTexts) => void;
  onConfirm: () => void;
  /** Also by a phone's back button, which is easily touched. */
  onClose?: () => void;
  onCancel: () => void;
}
