/*
 * Renders the page where a user sees the three identity applications and how far each has come.
 * The session store supplies the user, and that decides the rest: signed in, the own applications
 * are read and combined with the user's roles into a status per card; signed out, nothing is read,
 * and the cards lead to the login. Territory confirmations and the settlement link appear just for
 * a signed-in user. RoleCard does no reading itself and draws what the page hands it.
 */
import {
  ArrowLeft,
  ArrowRight,
  ChevronRight,
  CircleAlert,
  CircleCheck,
  Clapperboard,
  Clock3,
  Landmark,
  MicVocal,
  Store,
} from 'lucide-react';
import { Link, useLocation, useNavigate } from 'react-router';
import { ReadFailure } from '#applications/frame/ReadFailure.tsx';
import { loadOwnApplications } from '#applications/record/roleApplication.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { loginPathWithNext } from '#core/loginPath.ts';
import { goBackToReturnTarget } from '#core/navigation.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import './identityApplicationCenter.css';
import { RoleTerritoryConfirmations } from './RoleTerritoryConfirmations.tsx';
import {
  CARD_STATUS_LABELS,
  type CardStatus,
  ROLE_APPLICATION_CARDS,
  type RoleApplicationCard,
  roleApplicationCardStatus,
} from './roleCards.ts';

/**
 * Router state for links that leave this page, so that the page they open can tell it was reached
 * from /Apply.
 */
const FROM_HUB = { from: '/Apply' };
/**
 * Built from a fixed location and not from the current one, so that after login the user lands on
 * /Apply without whatever query or hash the page was opened with.
 */
const LOGIN_PATH = loginPathWithNext({ pathname: '/Apply', search: '', hash: '' });

/**
 * Indexed by the card's key. A card with a new key needs an entry here too, since React can't
 * render an undefined component.
 */
const CARD_ICONS = { quenlo: MicVocal, principal: Clapperboard, supplier: Store };
/**
 * The null for open is deliberate: that status shows its label with no icon, while the key stays
 * present for each CardStatus.
 */
const STATUS_ICONS = { granted: CircleCheck, pending: Clock3, returned: CircleAlert, open: null };

/**
 * The territory block is keyed by the user's id, so a change of account mounts it anew and drops
 * the confirmations and the pressed row of the account before.
 */
export function IdentityApplicationCenter() {
  const navigate = useNavigate();
  const location = useLocation();
  // A user without an id counts as signed out. The selector gives back the stored object itself
  // and not a copy, so it causes no needless renders.
  const user = useAuthStore((session) => (session.user?.id ? session.user : null));
  // Disabled without a user, because there are no own applications to ask for then. Until the
  // answer comes, data is undefined, which the cards take as an unknown status and not as an empty
  // list.
  const applications = useServerData([], loadOwnApplications, { enabled: user !== null });

  return (
    <main className="paper-page application-hub" data-identity-application-surface="platform">
      <button
        type="button"
        className="paper-link"
        data-native-dismiss
        onClick={() => goBackToReturnTarget(navigate, location, '/')}
      >
        <ArrowLeft size={18} strokeWidth={1.6} aria-hidden />
        返回QuenloTavrin
      </button>

      <header>
        <p className="paper-eyebrow" lang="en">
          IDENTITY APPLICATION
        </p>
        <h1 className="paper-title">身份与经营申请</h1>
        <p>
          Quenlo身份用于人物内容合作；主理人承担人物内容协作；民宿、旅行、线下演出与物产由供应商作为实际经营主体申请。各类申请独立核验，原始申请和证据只供平台审核。
        </p>
        {user && (
          <p className="hub-account" role="status">
            当前账号：{user.nickname || user.realName || user.phone || '已登录用户'}
            {applications.status === 'loading' && ' · 正在同步申请状态…'}
          </p>
        )}
      </header>

      {user ? (
        <>
          <RoleTerritoryConfirmations key={user.id} />
          <Link className="hub-row" to="/account/settlement" state={FROM_HUB}>
            <Landmark size={22} strokeWidth={1.5} aria-hidden />
            <span>
              <strong>经营主体与易宝收款状态</strong>
              <small>查看个人／企业主体、对应身份和易宝安全办理状态</small>
            </span>
            <span className="hub-row-way">
              查看
              <ChevronRight size={16} aria-hidden />
            </span>
          </Link>
        </>
      ) : (
        <div className="hub-row is-login">
          <span>
            <strong>登录后提交并查看审核进度</strong>
            <small>已有账号直接登录；没有账号可在同一页面完成注册。</small>
          </span>
          <Link className="paper-button is-primary" to={LOGIN_PATH}>
            登录 / 注册
          </Link>
        </div>
      )}

      <ReadFailure
        what="申请状态读取失败"
        message={applications.message}
        retryLabel="重新读取"
        onRetry={applications.reload}
      />

      <div className="hub-cards">
        {ROLE_APPLICATION_CARDS.map((card) => (
          <RoleCard
            key={card.key}
            card={card}
            status={user ? roleApplicationCardStatus(card, applications.data, user.roles) : 'open'}
            target={user ? card.route : LOGIN_PATH}
          />
        ))}
      </div>

      <p className="hub-note">
        第一阶段仍保留平台“种子入驻”邀请；本页已开放自主申请，提交后统一记录为“本人 Web
        申请”。历史Tavrin资料继续兼容，但统一归入供应商，不再形成第三种经营身份。
      </p>
    </main>
  );
}

/**
 * A null status means that the applications aren't known yet: the badge is left out, and the
 * button reads 查看申请 in its plain style, so nobody is invited to apply twice. Open and returned get
 * the primary style, as both wait for the user. Router state goes along when the target is the
 * card's own route; a signed-out visitor's target is LOGIN_PATH, which gets none.
 */
function RoleCard({ card, status, target }: { card: RoleApplicationCard; status: CardStatus | null; target: string }) {
  const Icon = CARD_ICONS[card.key];
  // Null for an unknown status as well as for open; the badge below tests the two cases
  // separately.
  const StatusIcon = status && STATUS_ICONS[status];
  // Names the article and describes its link, so that links with the same words can be told apart
  // by a screen reader. Card keys must stay distinct for it to be unique.
  const titleId = `hub-${card.key}`;
  return (
    <article className="paper-card" aria-labelledby={titleId}>
      <Icon size={24} strokeWidth={1.5} aria-hidden />
      <h2 id={titleId} className="paper-heading">
        {card.title}
      </h2>
      {status && (
        <span className={`hub-status is-${status}`}>
          {StatusIcon && <StatusIcon size={15} aria-hidden />}
          {CARD_STATUS_LABELS[status]}
        </span>
      )}
      <p>{card.description}</p>
      <Link
        className={status === 'open' || status === 'returned' ? 'paper-button is-primary' : 'paper-button'}
        to={target}
        state={target === card.route ? FROM_HUB : undefined}
        aria-describedby={titleId}
      >
        {status === 'open' ? '进入申请' : '查看申请'}
        <ArrowRight size={16} aria-hidden />
      </Link>
    </article>
  );
}
