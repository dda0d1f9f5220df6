import type { LucideIcon } from 'lucide-react';
import type { ReactNode } from 'react';
import { Link } from 'react-router';
import './kit.css';

export interface MenuEntry<Id extends string = string> {
  id: Id;
  label: string;
  icon: LucideIcon;
  /** Shown while it is above 0; null says that the count could not be read. */
  badge?: number | null;
  urgent?: boolean;
  group?: string;
  /** The entry leaves the page for it. */
  href?: string;
}

interface SideMenuProps<Id extends string> {
  /** The menu's name for those who can't see it. */
  label: string;
  header: ReactNode;
  menus: readonly MenuEntry<Id>[];
  activeMenu: Id;
  onSelect: (id: Id) => void;
  /** The menu stands above the section, not beside it. */
  isCompact: boolean;
  /** The open section. */
  children?: ReactNode;
}

/** A console's menu, and beside it the section that is open. */
export function SideMenu<Id extends string>({
  label,
  header,
  menus,
  activeMenu,
  onSelect,
  isCompact,
  children,
}: SideMenuProps<Id>) {
  const groups = [...new Set(menus.map(({ group }) => group))];
  return (
    <div className={isCompact ? 'hq-layout is-compact' : 'hq-layout'}>
      <nav className="hq-menu" aria-label={label}>
        <header>{header}</header>
        {groups.map((group) => (
          <div key={group ?? ''}>
            {group && <p>{group}</p>}
            {menus
              .filter((entry) => entry.group === group)
              .map((entry) => (
                <Entry key={entry.id} entry={entry} isActive={entry.id === activeMenu} onSelect={onSelect} />
              ))}
          </div>
        ))}
      </nav>
      <div className="hq-content">{children}</div>
    </div>
  );
}

interface EntryProps<Id extends string> {
  entry: MenuEntry<Id>;
  isActive: boolean;
  onSelect: (id: Id) => void;
}

function Entry<Id extends string>({ entry, isActive, onSelect }: EntryProps<Id>) {
  const { id, label, icon: Icon, badge, urgent, href } = entry;
  const face = (
    <>
      <Icon size={18} aria-hidden />
      {label}{' '}
      {badge === null && (
        <span role="img" aria-label="数量未能读取" title="数量未能读取">
          ?
        </span>
      )}
      {Boolean(badge) && <span className={urgent ? 'is-urgent' : undefined}>{badge}</span>}
    </>
  );
  if (href) return <Link to={href}>{face}</Link>;
  return (
    <button type="button" aria-current={isActive || undefined} onClick={() => onSelect(id)}>
      {face}
    </button>
  );
}
