/*
 * Shows a user's picture, or the configured default if the address resolves to nothing.
 */
import { Avatar } from '#account/Avatar.tsx';
import { setting } from '#platform/buildSettings.ts';
import { resolveMediaUrl } from '#ui/console/mediaAddress.ts';

export function UserAvatar({ avatar }: { avatar: string }) {
  return <Avatar src={resolveMediaUrl(avatar) || setting('DEFAULT_AVATAR_URL')} />;
}
