import type { Media } from '#account/me/AccountMedia.tsx';
import type { WorkTexts } from './myWork.ts';

export interface WorkEditorProps {
  /** A film that is still to be published, or a stored work. */
  mode: 'draft' | 'edit';
  media: Media;
  initial: WorkTexts;
  isPending: boolean;
  onConfirm: (texts: WorkTexts) => void;
  onCancel: () => void;
}
