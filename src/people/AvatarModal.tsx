import { X } from 'lucide-react';
import { createPortal } from 'react-dom';
import { useDialog } from '#ui/dialogs/useDialog.ts';
import { PlatformMediaImage } from '#ui/pictures/PlatformMediaImage.tsx';
import './avatarModal.css';

/** The avatar over the whole screen, for as long as it is rendered. A tap anywhere closes it. */
export function AvatarModal({ avatar, onClose }: { avatar: string; onClose: () => void }) {
  return createPortal(
    <div ref={useDialog()} className="avatar-modal" role="dialog" aria-modal="true" aria-label="人物头像">
      <PlatformMediaImage src={avatar} alt="人物头像" fallbackStyle={{ width: 280, height: 280 }} />
      <button type="button" aria-label="关闭头像" onClick={onClose}>
        <X size={24} aria-hidden="true" />
      </button>
    </div>,
    document.body,
  );
}
