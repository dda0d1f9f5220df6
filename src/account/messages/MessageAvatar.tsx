import { HiddenOnErrorImage } from '#ui/pictures/HiddenOnErrorImage.tsx';

interface MessageAvatarProps {
  picture: string;
  name: string;
}

/** A picture, over the name's first character for when there is none. */
export function MessageAvatar({ picture, name }: MessageAvatarProps) {
  const [initial = '回'] = name.trim();
  return (
    <span className="message-avatar">
      <span aria-hidden="true">{initial.toUpperCase()}</span>
      <HiddenOnErrorImage src={picture} alt={name} />
    </span>
  );
}
