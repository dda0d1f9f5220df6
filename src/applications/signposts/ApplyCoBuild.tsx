/*
 * Offers the two kinds of cooperation as cards that link to their application forms. The cards
 * come from one constant list, and the signed-in user's roles decide whether a card also says that
 * its role is held. The link stays in either case, so a holder can still open that way.
 */
import { ChevronRight, Compass, Store } from 'lucide-react';
import { Link, useNavigate } from 'react-router';
import { useIdentityGate } from '#applications/frame/useIdentityGate.ts';
import { goBackOrFallback } from '#core/navigation.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import './signposts.css';

/**
 * `role` is looked up in the user's roles and must be spelled as it is there. It is also the React
 * key, so no two ways may share one.
 */
const WAYS = [
  {
    role: 'supplier',
    to: '/guest/apply-supplier',
    Icon: Store,
    title: '申请供应商',
    description: '填写主体、地区和合规资料。审核通过后开通供应商身份。',
    held: '当前账号已开通供应商身份，可继续进入供应商控制台。',
  },
  {
    role: 'principal',
    to: '/guest/apply-manager',
    Icon: Compass,
    title: '申请主理人',
    description: '填写路线、资源和合作资料。审核通过后开通主理人身份。',
    held: '当前账号已开通主理人身份。如有待处理协议，请先回到“我的”完成处理。',
  },
];

export function ApplyCoBuild() {
  const navigate = useNavigate();
  // Undefined without a user: the cards then appear without a note.
  const roles = useAuthStore(({ user }) => user?.roles);
  useIdentityGate('合作申请');
  return (
    <main className="paper-page application-signpost">
      <PageHeader title="合作申请" onBack={() => goBackOrFallback(navigate)} />
      <div className="signpost-body">
        <div>
          <h2 className="paper-title">选择合作方式</h2>
          <p>按你的情况选择申请供应商或主理人。</p>
        </div>
        {WAYS.map(({ role, to, Icon, title, description, held }) => (
          <Link key={role} className="paper-card signpost-way" to={to}>
            <Icon size={24} strokeWidth={1.5} aria-hidden />
            <div>
              <h3 className="paper-heading">{title}</h3>
              <p>{description}</p>
              {roles?.includes(role) && <p className="is-held">{held}</p>}
            </div>
            <ChevronRight size={18} aria-hidden />
          </Link>
        ))}
      </div>
    </main>
  );
}
