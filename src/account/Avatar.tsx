import { UserRound } from 'lucide-react';
import { HiddenOnErrorImage } from '#ui/pictures/HiddenOnErrorImage.tsx';
import './avatar.css';

/** A person's picture, over their initial or a figure for when there is none. `--avatar` is its size. */
export function Avatar({ src, name }: { src?: string | null; name?: string }) {
  const [initial = '回'] = name?.trim() ?? '';
  return (
    <span className="account-avatar">
      {name === undefined ? (
        <UserRound strokeWidth={1.3} aria-hidden="true" />
      ) : (
        <span aria-hidden="true">{initial.toUpperCase()}</span>
      )}
      <HiddenOnErrorImage src={src ?? ''} alt={name ?? ''} loading="lazy" />
    </span>
  );
}
