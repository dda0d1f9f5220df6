/*
 * Draws a silhouette icon followed by the avatar image, which gets an empty source when there is
 * no avatar.
 */
import { UserRound } from 'lucide-react';
import { HiddenOnErrorImage } from '#ui/pictures/HiddenOnErrorImage.tsx';

export function Portrait({ avatar }: { avatar?: string | null }) {
  return (
    <span className="settings-portrait">
      <UserRound size={24} strokeWidth={1.4} aria-hidden="true" />
      <HiddenOnErrorImage src={avatar ?? ''} alt="" />
    </span>
  );
}
