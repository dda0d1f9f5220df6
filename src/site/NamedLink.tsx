import { useId } from 'react';
import { Link, type LinkProps } from 'react-router';

/** A link with a picture or several lines in it. It is announced by one short name, and by its lines after that. */
export function NamedLink({ name, children, ...link }: LinkProps & { name: string }) {
  const contentId = useId();
  return (
    <Link {...link} aria-describedby={contentId}>
      <span className="official-link-name">{name}</span>
      <div className="official-link-content" id={contentId} aria-hidden="true">
        {children}
      </div>
    </Link>
  );
}
