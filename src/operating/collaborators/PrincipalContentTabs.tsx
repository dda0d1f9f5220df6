/*
 * Draws the heading of the principal's content area and the row of links to its parts. What varies
 * comes from the session's user, resolved to an identity: the number of waiting territory tasks
 * and whether the link to the supplier console appears. The links themselves are a fixed table.
 */
import { ClipboardCheck, Coins, FileText, Upload, Users } from 'lucide-react';
import { Link } from 'react-router';
import { canEnterConsole, resolveIdentity } from '#core/session/identity.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';

/**
 * The address already has a query, which is why the revenue entry below adds its focus with "&".
 * Without the "?" part here that link would break.
 */
export const CONTENT_AGREEMENTS_PATH = '/guest/agreements?scope=principal-content';

/**
 * Marks the current entry by comparison with each entry's address. The router's location isn't
 * consulted, so the collaborators entry is highlighted wherever this component is rendered.
 */
const OWN_PATH = '/creator/collaborators';

/**
 * The address in "to" is also the React key, so two entries can't share one.
 */
const ENTRIES = [
  { Icon: Users, label: '协作艺人', hint: '邀请Quenlo人物、查看合作状态、维护内容协作关系', to: OWN_PATH },
  {
    Icon: Upload,
    label: '提交素材',
    hint: '提交本人或已确认协作Quenlo的视频、图文素材',
    to: '/guest/publish?from=principal-console',
  },
  {
    Icon: ClipboardCheck,
    label: '内容状态',
    hint: '查看作品审核状态，管理或删除已绑定艺人视频',
    to: '/guest/me?section=works#me-content-status',
  },
  { Icon: FileText, label: '内容协议', hint: '查看内容合作、协作关系与平台协议', to: CONTENT_AGREEMENTS_PATH },
  {
    Icon: Coins,
    label: '分润机制',
    hint: '查看主理人管理分润、税务和结算规则',
    to: `${CONTENT_AGREEMENTS_PATH}&focus=revenue`,
  },
];

export function PrincipalContentTabs() {
  const identity = resolveIdentity(useAuthStore((session) => session.user));
  // An identity without operatingSystemV2 counts as zero tasks, and at zero the gold pill is left
  // out.
  const waitingTasks = identity.operatingSystemV2?.territoryTasks.length ?? 0;
  return (
    <>
      <header className="collaborators-head">
        <div>
          <small>PRINCIPAL CONTENT CENTER</small>
          <h1>主理人只负责内容与Quenlo人物协作</h1>
          <p>
            保留Quenlo管理、素材初审/代提交、内容协议与分润机制；旅行、民宿、物产、演出、订单、履约与经营结算统一进入供应商中台。
          </p>
        </div>
        <div className="console-row">
          <TonePill tone="green" label="内容协作" />
          {waitingTasks > 0 && <TonePill tone="gold" label={`待确认 ${waitingTasks}`} />}
          {canEnterConsole(identity, 'SUPPLIER_CONSOLE') && (
            <Link className="console-button" to="/web/supplier/dashboard?from=principal-console-switch">
              切换至供应商中台
            </Link>
          )}
        </div>
      </header>
      <nav className="collaborators-entries" aria-label="主理人内容中台">
        {ENTRIES.map(({ Icon, label, hint, to }) => (
          <Link key={to} to={to} aria-current={to === OWN_PATH ? 'page' : undefined}>
            <Icon size={17} aria-hidden />
            <strong>{label}</strong>
            <span>{hint}</span>
          </Link>
        ))}
      </nav>
    </>
  );
}
