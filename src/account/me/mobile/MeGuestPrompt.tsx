/*
 * Draws the account menu with a prompt to log in. The personal rows all lead to the login page and
 * carry the address they stand for as `from` in the router state. The privacy link alone opens its
 * page directly, and the orders row is left out while goods are closed.
 */
import { Bell, Heart, Package } from 'lucide-react';
import { Link } from 'react-router';
import { Avatar } from '#account/Avatar.tsx';
import { sectionPath } from '#account/me/sections.ts';
import { areGoodsClosed } from '#platform/surface.ts';
import { Chevron, MenuHeader, MenuRow } from './MenuParts.tsx';

/**
 * Returns just the props that Link and MenuRow share, so it can be spread onto either.
 */
const loginFor = (from: string) => ({ to: '/login', state: { from } });

export function MeGuestPrompt() {
  return (
    <main className="me-page is-mobile">
      <MenuHeader />
      <div className="me-identity">
        <Avatar src="" />
        <h2>让每一次相遇，都有回响。</h2>
        <p>登录后，收藏喜欢的内容，查看订单与服务进度。</p>
        <Link className="paper-button is-primary" {...loginFor('/guest/me')}>
          登录 / 注册
        </Link>
      </div>
      <nav className="me-group" aria-label="我的服务">
        {!areGoodsClosed() && <MenuRow icon={Package} label="我的订单" {...loginFor('/guest/orders')} />}
        <MenuRow icon={Heart} label="我的收藏" {...loginFor(sectionPath('favorites'))} />
        <MenuRow icon={Bell} label="服务通知" {...loginFor('/guest/messages')} />
      </nav>
      <Link className="paper-link" to="/privacy">
        隐私政策与平台说明
        <Chevron />
      </Link>
    </main>
  );
}
