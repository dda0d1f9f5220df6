/*
 * Holds the pieces from which the phone's account menus are put together: the header, the rows and
 * the arrow at their end.
 */
import { ChevronRight, type LucideIcon, Settings } from 'lucide-react';
import type { ReactNode } from 'react';
import { Link } from 'react-router';
import './menu.css';

export const SETTINGS_PATH = '/guest/settings';

/** The head of the menu: the title over the painted courtyard. */
export function MenuHeader() {
  return (
    <header className="me-menu-header">
      <h1>我的</h1>
      <Link className="paper-icon-button" to={SETTINGS_PATH} aria-label="设置">
        <Settings size={20} strokeWidth={1.6} aria-hidden="true" />
      </Link>
      <img src="/assets/brand/account-courtyard-strip.webp" alt="" />
    </header>
  );
}

/**
 * Hidden from screen readers, as the text beside it already names the link.
 */
export const Chevron = () => <ChevronRight size={16} aria-hidden="true" />;

interface MenuRowProps {
  icon: LucideIcon;
  label: string;
  to: string;
  /**
   * Handed to the router along with the address; the guest's menu uses it to name the page behind
   * the login.
   */
  state?: unknown;
  children?: ReactNode;
}

/**
 * Whatever is not taken out here goes on to Link, so a prop added to MenuRowProps lands there
 * unless it is named. Children stand between the label and the arrow, the place of the unread
 * badge.
 */
export function MenuRow({ icon: Icon, label, children, ...link }: MenuRowProps) {
  return (
    <Link className="me-row" {...link}>
      <Icon size={20} strokeWidth={1.5} aria-hidden="true" />
      <span>{label}</span>
      {children}
      <Chevron />
    </Link>
  );
}
