import { type ReactNode, useId } from 'react';

interface BlockProps {
  title: ReactNode;
  /** Beside the title. */
  badge?: ReactNode;
  note?: string;
  actions?: ReactNode;
  /** Inside a card, whose own title is of the third level. */
  heading?: 'h3' | 'h4';
  children?: ReactNode;
}

/** One part of a long form or of a card's upkeep. */
export function Block({ title, badge, note, actions, heading: Heading = 'h3', children }: BlockProps) {
  const id = useId();
  return (
    <fieldset className="workspace-block" aria-labelledby={id}>
      <header>
        <div>
          <Heading id={id}>{title}</Heading>
          {badge}
          {note && <p>{note}</p>}
        </div>
        {actions}
      </header>
      {children}
    </fieldset>
  );
}

/** Marks what a review asks for. */
export const Star = () => <em className="workspace-star">*</em>;
