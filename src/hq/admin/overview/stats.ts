import { asRecord, readAdmin } from '#hq/kit/requests.ts';

export const loadDashboardStats = (signal: AbortSignal) =>
  readAdmin(
    '/admin/dashboard',
    asRecord((stats) => stats),
    { signal },
  );

export type AdminDashboardStats = Awaited<ReturnType<typeof loadDashboardStats>>;
