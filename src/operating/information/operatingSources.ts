/*
 * Describes where each area's records come from: a label to name the source by, and a load
 * function that takes an abort signal. Nothing is requested here; the caller decides which of the
 * sources to run. The table is checked against the keys of OperatingSources, so a new key there
 * needs an entry here before the code compiles.
 */
import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import type { Source } from '#core/data/useSources.ts';
import { firstText, isRecord, recordOf, requireList, type ServerRecord, textOf } from '#core/serverValues.ts';

/** The records of several areas as they came: each is read for a status, a name and a time only. */
export interface OperatingSources {
  myWorks: readonly ServerRecord[];
  roleApplications: readonly ServerRecord[];
  supplierOrders: readonly ServerRecord[];
  supplierAfterSales: readonly ServerRecord[];
  supplierTickets: readonly ServerRecord[];
  operationsDashboard: ServerRecord | null;
}

/**
 * Keeps just the fields that the work items need. The author is the user whose list was asked for,
 * not a value from the answer, and a work without a title gets a general one.
 */
const toOperatingWork = (sent: ServerRecord, authorId: string) => ({
  id: textOf(sent.id),
  authorId,
  title: firstText(sent.title) ?? '作品',
  status: textOf(sent.status),
  reviewNote: firstText(sent.reviewNote),
  createdAt: firstText(sent.createdAt),
  updatedAt: firstText(sent.updatedAt),
});

/**
 * Takes the path now and the signal later, so its result can stand as a load function as it is.
 * Entries of the list that are not records are dropped, and the builders can read fields without a
 * check.
 */
const listAt = (path: string) => (signal: AbortSignal) =>
  dataOf(apiClient.get(path, { signal }), (data) => requireList(data).filter(isRecord));

/** In the order in which failed ones are named. */
export const operatingSourcesOf = (userId: string) =>
  ({
    myWorks: {
      label: '作品审核',
      load: async (signal) =>
        (await listAt(address`/content/user/${userId}`)(signal)).map((work) => toOperatingWork(work, userId)),
    },
    roleApplications: { label: '身份申请', load: listAt('/role-applications/mine') },
    supplierOrders: { label: '供应商订单', load: listAt('/supplier/orders') },
    supplierAfterSales: { label: '供应商售后', load: listAt('/supplier/after-sales') },
    supplierTickets: { label: '供应商工单', load: listAt('/supplier/tickets') },
    operationsDashboard: {
      label: '在地运营',
      // The dashboard is one record and not a list, so it goes through recordOf.
      load: (signal) => dataOf(apiClient.get('/me/operations/dashboard', { signal }), recordOf),
    },
  }) satisfies Record<keyof OperatingSources, Source>;
