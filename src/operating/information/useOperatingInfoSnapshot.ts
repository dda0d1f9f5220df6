import { useEffect, useRef } from 'react';
import { isHqOperator } from '#account/me/meViewModel.ts';
import { useSources } from '#core/data/useSources.ts';
import { canEnterConsole, hasContentRole, hasProfessionalRole, resolveIdentity } from '#core/session/identity.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import { isCommerceDisabled } from '#platform/surface.ts';
import { buildOperatingInfoItems } from './operatingInfo.ts';
import { type OperatingInfoItem, type OperatingInfoSummary, summarizeOperatingInfo } from './operatingInfoItem.ts';
import { type OperatingSources, operatingSourcesOf } from './operatingSources.ts';

interface SnapshotOptions {
  user?: UserRecord | null;
  noCommerceMode?: boolean;
  canUseRemote?: boolean;
}

export interface OperatingInfoSnapshot extends OperatingSources {
  loading: boolean;
  /** The sources that could not be read. */
  loadWarnings: string[];
  items: OperatingInfoItem[];
  summary: OperatingInfoSummary;
}

export function useOperatingInfoSnapshot({
  user = null,
  noCommerceMode = isCommerceDisabled(),
  canUseRemote = true,
}: SnapshotOptions = {}): OperatingInfoSnapshot {
  const identity = resolveIdentity(user);
  const asksServer = Boolean(user?.id) && canUseRemote && !isHqOperator(user);
  const withTrade = !noCommerceMode;
  const isSupplier = canEnterConsole(identity, 'SUPPLIER_CONSOLE');
  const sells =
    isSupplier ||
    canEnterConsole(identity, 'HOST_CONSOLE') ||
    ['supplier', 'artist_host'].some((role) => hasProfessionalRole(identity, role));
  const wanted = {
    myWorks: hasContentRole(identity),
    roleApplications: true,
    supplierOrders: withTrade && isSupplier,
    supplierAfterSales: withTrade && isSupplier,
    supplierTickets: withTrade && isSupplier,
    operationsDashboard: withTrade && sells,
  };
  const read = useSources(operatingSourcesOf(user?.id ?? ''), (key) => asksServer && wanted[key]);

  // A role that came or went means that an application was decided.
  const entrances = identity.managementEntrances.map(({ key, visible }) => `${key}:${visible}`);
  const standing = [...identity.professionalRoles, ...entrances].join();
  const standingRead = useRef(standing);
  useEffect(() => {
    if (standingRead.current !== standing) void read.reload();
    standingRead.current = standing;
  }, [standing, read.reload]);

  const sources = {
    myWorks: read.myWorks.data ?? [],
    roleApplications: read.roleApplications.data ?? [],
    supplierOrders: read.supplierOrders.data ?? [],
    supplierAfterSales: read.supplierAfterSales.data ?? [],
    supplierTickets: read.supplierTickets.data ?? [],
    operationsDashboard: read.operationsDashboard.data ?? null,
  };
  const loading = read.isLoading || read.isReloading;
  const loadWarnings = read.failures.map(({ label }) => label);
  const items = buildOperatingInfoItems({ ...sources, user });
  return { ...sources, loading, loadWarnings, items, summary: summarizeOperatingInfo(items, loading, loadWarnings) };
}
