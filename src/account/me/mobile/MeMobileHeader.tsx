/*
 * Draws the top of the phone's account page in one of two forms. With a section open it is a title
 * bar whose back button goes through goBackOrFallback; otherwise it is the full menu with the
 * user's identity and grouped rows. Everything shown comes from the `me` object, so this component
 * loads nothing itself.
 */
import { Bell, Heart, Monitor, Package, Settings } from 'lucide-react';
import { Link, useNavigate } from 'react-router';
import { Avatar } from '#account/Avatar.tsx';
import { sectionPath } from '#account/me/sections.ts';
import type { Me } from '#account/me/useMe.ts';
import { goBackOrFallback } from '#core/navigation.ts';
import { areGoodsClosed } from '#platform/surface.ts';
import { profilePath } from '#records/person/personPaths.ts';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import { Chevron, MenuHeader, MenuRow, SETTINGS_PATH } from './MenuParts.tsx';

/** The menu, or the way back to it while a section is open. */
export function MeMobileHeader({ me: { isSectionOpen, viewer, inboxUnreadCount } }: { me: Me }) {
  // Has to stay above the early return, since React needs the same hooks in the same order at each
  // render.
  const navigate = useNavigate();
  if (isSectionOpen)
    return <PageHeader title="我的收藏" backLabel="返回我的" onBack={() => goBackOrFallback(navigate)} />;

  const { id, name, avatar } = viewer.USER;
  // The unread badge tests for more than 0, because React would print a bare 0 in the row. The
  // last row leads to operating-info for those who may enter the operating centre and to the
  // identity application for everyone else, both with mobile=1.
  return (
    <>
      <MenuHeader />
      <div className="me-identity">
        <Link to={profilePath(id)} aria-label="查看我的人物页">
          <Avatar src={avatar} />
        </Link>
        <h2>{name}</h2>
        <p>在QuenloTavrin，收藏你的相遇。</p>
        <Link className="paper-link" to={SETTINGS_PATH}>
          编辑资料
          <Chevron />
        </Link>
      </div>
      <nav className="me-group" aria-label="订单与收藏">
        {!areGoodsClosed() && <MenuRow icon={Package} label="我的订单" to="/guest/orders" />}
        <MenuRow icon={Heart} label="我的收藏" to={sectionPath('favorites')} />
      </nav>
      <nav className="me-group" aria-label="服务与设置">
        <MenuRow icon={Bell} label="服务通知" to="/guest/messages">
          {inboxUnreadCount > 0 && <b className="paper-count">{inboxUnreadCount}</b>}
        </MenuRow>
        <MenuRow icon={Settings} label="设置" to={SETTINGS_PATH} />
      </nav>
      <div className="me-group is-quiet">
        <MenuRow
          icon={Monitor}
          label="身份与 Web 工作区"
          to={`/guest/${viewer.canEnterOperatingCenter ? 'operating-info' : 'business-identity-application'}?mobile=1`}
        />
      </div>
    </>
  );
}
