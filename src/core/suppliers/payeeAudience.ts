/** Who is asked for payee data, and on which pages they can't put it off. */

/** Paid as natural persons for content. */
export const CONTENT_PAYEE_ROLES: readonly string[] = ['ARTIST_BASIC', 'PRINCIPAL'];
/** Sell, and are paid as merchants. */
export const MERCHANT_PAYEE_ROLES: readonly string[] = ['SUPPLIER', 'ARTIST_HOST'];

export const PAYEE_PROMPT_PATHS: readonly string[] = [
  '/guest/publish',
  '/guest/operating-center',
  '/guest/host-habitats',
  '/guest/operating-info',
  '/guest/operating-income',
  '/principal/console',
  '/creator/dashboard',
  '/creator/collaborators',
  '/creator/orders',
  '/manager/dashboard',
];

function barePath(path: string): string {
  const [page = ''] = path.trim().split(/[?#]/);
  return page.replace(/\/+$/, '') || '/';
}

/** "/web/supplier" itself presses supplier reminders only. */
export function isPayeePromptPath(path: string): boolean {
  const page = barePath(path);
  return PAYEE_PROMPT_PATHS.includes(page) || page.startsWith('/web/supplier/');
}

export function isSupplierWebPath(path: string): boolean {
  return `${barePath(path).toLowerCase()}/`.startsWith('/web/supplier/');
}
