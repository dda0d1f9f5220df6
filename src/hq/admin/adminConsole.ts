import { createContext, useContext } from 'react';
import type { ServerData } from '#core/data/useServerData.ts';
import type { ReviewQueue } from './approvals/reviewQueue.ts';
import type { PlatformTerritory } from './cluster/territories.ts';
import type { AdminDashboardStats } from './overview/stats.ts';
import type { AdminSectionId } from './sections.ts';

/** What the sections of the administration console get from its root. */
export interface AdminConsoleServices {
  dashboardStats: ServerData<AdminDashboardStats>;
  reviewQueue: ServerData<ReviewQueue>;
  /** Reads both anew. Never fails. */
  loadOverview: () => Promise<void>;
  /** Null while neither the figures nor the territories have been read. */
  activeTerritoryCount: number | null;
  /** Both reject when the library can't be read. */
  reloadTerritories: (signal?: AbortSignal) => Promise<PlatformTerritory[]>;
  loadTerritoriesOnce: () => Promise<PlatformTerritory[]>;
  /** The qualification review opens with `query` as its search text. */
  openSection: (id: AdminSectionId, query?: string) => void;
  qualificationQuery: string;
  /** With a `target` the notice offers to go there. */
  showConsoleNotice: (message: string, target?: string) => void;
}

export const AdminConsoleContext = createContext<AdminConsoleServices | null>(null);

export function useAdminConsole(): AdminConsoleServices {
  const services = useContext(AdminConsoleContext);
  if (!services) throw new Error('A section needs the root of the administration console.');
  return services;
}
