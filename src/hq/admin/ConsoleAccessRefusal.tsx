/*
 * Stands in for the console when a visitor may not enter it, and leads them on by a single button
 * whose label and destination depend on the sign-in state.
 */
import { ShieldAlert } from 'lucide-react';
import { useNavigate } from 'react-router';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import './admin.css';

export function ConsoleAccessRefusal({ isSignedIn }: { isSignedIn: boolean }) {
  const navigate = useNavigate();
  // Label and path are chosen as a pair, so the button can't promise one place and open the other.
  const [label, target] = isSignedIn ? ['返回前台', '/guest/feed'] : ['前往总部登录', '/login?next=/admin/dashboard'];
  return (
    <main className="console-frame console-surface admin-stand-in">
      <ShieldAlert size={64} strokeWidth={1.5} aria-hidden />
      <h1>仅限总部白名单访问</h1>
      <p>请使用总部测试账号登录后再进入。</p>
      <ConsoleButton tone="gold" solid onClick={() => navigate(target)}>
        {label}
      </ConsoleButton>
    </main>
  );
}
