import { Avatar } from '#account/Avatar.tsx';
import { resolveMediaUrl } from '#hq/kit/mediaAddress.ts';
import { setting } from '#platform/buildSettings.ts';

export function UserAvatar({ avatar }: { avatar: string }) {
  return <Avatar src={resolveMediaUrl(avatar) || setting('DEFAULT_AVATAR_URL')} />;
}
