/*
 * Reads the sources that fit the user's identity and returns them together with the items, the
 * summary and the names of the sources that failed. Identity and options first decide which
 * sources are wanted, useSources then loads them, and each render builds the items anew from what
 * has arrived. A change in the user's roles or console entrances triggers a reload.
 */
import { useEffect, useRef } from 'react';
import { isHqOperator } from '#account/me/meViewModel.ts';
import { useSources } from '#core/data/useSources.ts';
import type { ServerRecord } from '#core/serverValues.ts';
import { canEnterConsole, hasContentRole, hasProfessionalRole, resolveIdentity } from '#core/session/identity.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import { isCommerceDisabled } from '#platform/surface.ts';
import { buildOperatingInfoItems } from './operatingInfo.ts';
import { type OperatingInfoItem, type OperatingInfoSummary, summarizeOperatingInfo } from './operatingInfoItem.ts';
import { type OperatingSources, operatingSourcesOf } from './operatingSources.ts';

interface SnapshotOptions {
  user?: UserRecord | null;
  /** The caller's own list, which spares the request. */
  works?: readonly ServerRecord[];
  noCommerceMode?: boolean;
  canUseRemote?: boolean;
  /** Leaves orders and local operations out. */
  summaryOnly?: boolean;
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
  works,
  noCommerceMode = isCommerceDisabled(),
  canUseRemote = true,
  summaryOnly = false,
}: SnapshotOptions = {}): OperatingInfoSnapshot {
  const identity = resolveIdentity(user);
  // For a user without an id, for a headquarters operator, or where remote reading is off, no
  // source is wanted. Items can still come from the user's own locks and agreements and from the
  // works passed in.
  const asksServer = Boolean(user?.id) && canUseRemote && !isHqOperator(user);
  const withTrade = !summaryOnly && !noCommerceMode;
  const isSupplier = canEnterConsole(identity, 'SUPPLIER_CONSOLE');
  // Wider than isSupplier: someone with host access but no supplier console gets the dashboard,
  // yet no orders, after-sales or tickets.
  const sells =
    isSupplier ||
    canEnterConsole(identity, 'HOST_CONSOLE') ||
    ['supplier', 'artist_host'].some((role) => hasProfessionalRole(identity, role));
  const wanted = {
    myWorks: !works && hasContentRole(identity),
    roleApplications: true,
    supplierOrders: withTrade && isSupplier,
    supplierAfterSales: withTrade && isSupplier,
    supplierTickets: withTrade && isSupplier,
    operationsDashboard: withTrade && sells,
  };
  // The empty id is just a filler for the path, as the condition turns every source down when the
  // user has no id.
  const read = useSources(operatingSourcesOf(user?.id ?? ''), (key) => asksServer && wanted[key]);

  // A role that came or went means that an application was decided.
  const entrances = identity.managementEntrances.map(({ key, visible }) => `${key}:${visible}`);
  // Joined to one string, so that the effect compares by value; an array would be new on each
  // render and start the effect each time.
  const standing = [...identity.professionalRoles, ...entrances].join();
  // Starts with the standing of the first render, so mounting causes no second load.
  const standingRead = useRef(standing);
  useEffect(() => {
    // The effect also runs when reload itself changes. This comparison keeps that from causing
    // another reload, and the ref is moved on only after it.
    if (standingRead.current !== standing) void read.reload();
    standingRead.current = standing;
  }, [standing, read.reload]);

  // A source that is not wanted, still loading or failed counts as empty here; loadWarnings tells
  // a failure apart.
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
  // The caller's works replace the fetched ones for the items. The myWorks that is returned stays
  // what the hook itself read.
  const items = buildOperatingInfoItems({ ...sources, user, myWorks: works ?? sources.myWorks });
  return { ...sources, loading, loadWarnings, items, summary: summarizeOperatingInfo(items, loading, loadWarnings) };
}
