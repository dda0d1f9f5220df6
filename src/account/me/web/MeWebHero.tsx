/*
 * Draws the web account overview: the greeting with its counts, the cards of the workspaces, and
 * the links to personal things. The viewer decides which parts appear, and workspacesOf turns
 * their consoles into cards. Follows, followers and the unread count arrive ready in `me`; only
 * the orders are loaded here, by their own card. Operators get neither counts nor orders nor
 * favourites.
 */
import {
  ChevronRight,
  Heart,
  Image,
  Images,
  LayoutDashboard,
  type LucideIcon,
  MessageCircle,
  Package,
} from 'lucide-react';
import { Link } from 'react-router';
import { Avatar } from '#account/Avatar.tsx';
import { consoleRoute, workspaceVisibility } from '#account/me/meViewModel.ts';
import { PictureChange } from '#account/me/PictureChange.tsx';
import { sectionPath } from '#account/me/sections.ts';
import type { Me } from '#account/me/useMe.ts';
import type { Viewer } from '#account/me/viewer.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { isCommerceDisabled, isWebSiteMode } from '#platform/surface.ts';
import { loadOrders } from '#records/order/orderApi.ts';
import { profilePath } from '#records/person/personPaths.ts';
import { HiddenOnErrorImage } from '#ui/pictures/HiddenOnErrorImage.tsx';
import { orderStatusOverview } from './orderStatusOverview.ts';
import './meWebHero.css';

/**
 * One element serves all the links, which React allows because elements are never changed after
 * creation.
 */
const chevron = <ChevronRight size={16} aria-hidden="true" />;

/** The web site's overview: who is there, their workspaces, and the ways to their own things. */
export function MeWebHero({ me: { viewer, people, inboxUnreadCount } }: { me: Me }) {
  const { USER, isHqOperator, noUgcMode, visibleOperatingEntries } = viewer;
  const workspaces = workspacesOf(viewer);
  // Operators have to be excluded by name, since the view model lets them submit as well.
  const handsInWorks = viewer.canSubmitPgcContent && !isHqOperator && !noUgcMode;
  // The counts are the lengths of the loaded lists, and a dash stands in while there is no data,
  // so 0 appears only for a list known to be empty. The invitation to take part shows only when
  // neither a workspace nor the works card fills the row.
  return (
    <div className="me-overview">
      <div className="me-photo">
        <HiddenOnErrorImage src={USER.bg} alt="" />
        <PictureChange picture="background">
          <Image size={16} aria-hidden="true" />
          更换背景
        </PictureChange>
      </div>
      <div className="me-welcome">
        <Link to={profilePath(USER.id)} aria-label="查看我的人物页">
          <Avatar src={USER.avatar} />
        </Link>
        <div>
          <h1>你好，{USER.name}</h1>
          <p>{visibleOperatingEntries.map(({ label }) => label).join(' · ') || '欢迎回到QuenloTavrin'}</p>
          <small>账号 ID：{USER.displayId}</small>
        </div>
        {!isHqOperator && !noUgcMode && (
          <div className="me-counts">
            <Link to={sectionPath('follows')}>
              <b>{people.follows.data?.length ?? '–'}</b> 关注
            </Link>
            <Link to={sectionPath('followers')}>
              <b>{people.followers.data?.length ?? '–'}</b> 粉丝
            </Link>
            <Link className="paper-link" to="/guest/settings">
              编辑资料{chevron}
            </Link>
          </div>
        )}
      </div>

      <h2 className="paper-heading">我的工作区</h2>
      <div className="me-cards">
        {workspaces.map((workspace) => (
          <WorkspaceCard key={workspace.title} {...workspace} />
        ))}
        {handsInWorks && <WorksCard />}
        {workspaces.length === 0 && !handsInWorks && (
          <div className="paper-card me-workspace">
            <h3>从这里开始参与</h3>
            <p>成为QuenloTavrin的一员，介绍你的作品与在地生活。</p>
          </div>
        )}
        <div className="me-workspace is-beside">
          <h3>身份与申请</h3>
          <p>查看身份进度，提交经营申请。</p>
          <Link className="paper-link" to="/Apply">
            查看身份与申请{chevron}
          </Link>
        </div>
      </div>

      <h2 className="paper-heading">个人使用</h2>
      <div className="me-cards">
        {!isHqOperator && !isCommerceDisabled() && <OrdersCard isPreview={viewer.isPreview} />}
        {!isHqOperator && (
          <PersonalCard
            icon={Heart}
            title="我的收藏"
            line="留住想看的内容与喜欢的地方"
            path={sectionPath('favorites')}
          />
        )}
        <PersonalCard
          icon={MessageCircle}
          title="消息"
          line={inboxUnreadCount > 0 ? `${inboxUnreadCount}条未读消息` : '私信、系统通知与经营提醒'}
          path="/guest/messages"
        />
      </div>
    </div>
  );
}

interface Workspace {
  title: string;
  description: string;
  path: string;
  /**
   * Set only for consoles from the user's entries. For the headquarters cards it is undefined, and
   * React then leaves the data attribute out.
   */
  entryKey?: string;
}

/**
 * The same two cards for every operator, independent of the consoles on their account.
 */
const HQ_WORKSPACES: Workspace[] = [
  { title: '总部商务中台', description: '交易、对账、售后与协议处理', path: '/web/platform/commerce' },
  { title: '总部审批中台', description: '审核、行政与用户治理', path: '/admin/dashboard' },
];

/**
 * The operator's cards come first and replace any consoles. Outside web site mode both flags are
 * false and the list is empty. A host whose single entry is the supplier's console gets one card,
 * leading to that entry's route.
 */
function workspacesOf({ isHqOperator, visibleOperatingEntries: entries }: Viewer): Workspace[] {
  const visibility = workspaceVisibility(isWebSiteMode(), isHqOperator, entries);
  if (visibility.showHqWebConsoleEntries) return HQ_WORKSPACES;
  if (!visibility.showWebOperatingCenterEntries) return [];
  return entries.flatMap((entry) => {
    const path = consoleRoute(entry);
    const description = entry.key === 'PRINCIPAL_CONSOLE' ? '管理艺人协作、专题和内容协议' : '管理产品、订单和履约';
    // flatMap flattens the empty array away, so a console without a route gives no card instead of
    // a dead link.
    return path ? { title: entry.label, description, path, entryKey: entry.key } : [];
  });
}

/**
 * The list above uses the title as React key, so titles within one set of workspaces have to
 * differ.
 */
function WorkspaceCard({ title, description, path, entryKey }: Workspace) {
  return (
    <div className="paper-card me-workspace">
      <LayoutDashboard size={24} strokeWidth={1.4} aria-hidden="true" />
      <h3>{title}</h3>
      <p>{description}</p>
      <Link className="paper-button is-primary" to={path} data-management-entry={entryKey}>
        进入工作台{chevron}
      </Link>
    </div>
  );
}

/**
 * Offers both ways to the user's works: handing in a new one, and the section with those that
 * exist.
 */
function WorksCard() {
  return (
    <div className="paper-card me-workspace">
      <Images size={24} strokeWidth={1.4} aria-hidden="true" />
      <h3>我的专题</h3>
      <p>提交视频与图文，查看审核进度。</p>
      <Link className="paper-button is-primary" to="/guest/publish?from=me">
        提交作品{chevron}
      </Link>
      <Link className="paper-link" to={sectionPath('works')}>
        查看我的专题{chevron}
      </Link>
    </div>
  );
}

/**
 * A component of its own so that the orders are requested only when the card is drawn. Called in
 * MeWebHero, the hook would run for operators and with commerce disabled too.
 */
function OrdersCard({ isPreview }: { isPreview: boolean }) {
  // A preview session resolves to no orders without a request.
  const orders = useServerData([isPreview], async () => (isPreview ? [] : loadOrders()));
  // Data wins over a message, so orders already loaded stay summed up if an error is present too.
  // An empty list counts as data and gets the words for no orders; the loading text shows only
  // while there is neither data nor message.
  const line = orders.data ? orderStatusOverview(orders.data) : orders.message || '正在加载…';
  return <PersonalCard icon={Package} title="我的订单" line={line} path="/guest/orders" />;
}

/**
 * The icon is renamed with a capital because JSX takes a lowercase tag for an HTML element.
 */
function PersonalCard({
  icon: Icon,
  title,
  line,
  path,
}: {
  icon: LucideIcon;
  title: string;
  line: string;
  path: string;
}) {
  return (
    <Link className="paper-card me-row" to={path}>
      <Icon size={22} strokeWidth={1.4} aria-hidden="true" />
      <span>
        <strong>{title}</strong>
        <small>{line}</small>
      </span>
      {chevron}
    </Link>
  );
}
