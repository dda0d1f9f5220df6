import { useLocation } from 'react-router';
import { lazyOverlay } from '#core/lazyScreen.tsx';
import { userRoleCodes } from '#core/session/roles.ts';
import { isLocalPreviewToken, useAuthStore } from '#core/session/sessionStore.ts';
import { CONTENT_PAYEE_ROLES, isPayeePromptPath, MERCHANT_PAYEE_ROLES } from '#core/suppliers/payeeAudience.ts';

const PayeeReminders = lazyOverlay(() => import('./PayeeReminders.tsx'), 'PayeeReminders');

const PAID_ROLES = [...MERCHANT_PAYEE_ROLES, ...CONTENT_PAYEE_ROLES];

/** Reminds role holders of what keeps them from being paid; nobody else loads anything for it. */
export function PayeeRequirementPrompt() {
  const { token, user } = useAuthStore();
  const { pathname } = useLocation();
  if (!token || !user?.id || isLocalPreviewToken(token)) return null;
  const roles = userRoleCodes(user);
  const isPayeePath = isPayeePromptPath(pathname) && user.isHqOperator !== true;
  if (!isPayeePath && !roles.some((role) => PAID_ROLES.includes(role))) return null;
  // Another session starts afresh: a company's name and its signing link are nobody else's business.
  return <PayeeReminders key={`${user.id} ${token}`} {...{ userId: user.id, roles, pathname, isPayeePath }} />;
}
