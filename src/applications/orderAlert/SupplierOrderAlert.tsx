import { lazyOverlay } from '#core/lazyScreen.tsx';
import { canEnterConsole, resolveIdentity } from '#core/session/identity.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';

const NewOrderNotice = lazyOverlay(() => import('./NewOrderNotice.tsx'), 'NewOrderNotice');

/** Tells a supplier of paid orders wherever they are; nobody else loads anything for it. */
export function SupplierOrderAlert() {
  const { token, user } = useAuthStore();
  if (!token || !user?.id || !canEnterConsole(resolveIdentity(user), 'SUPPLIER_CONSOLE')) return null;
  return <NewOrderNotice key={token} userId={String(user.id)} />;
}
