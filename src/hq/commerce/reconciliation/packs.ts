/*
 * Three downloads, each pairing an admin export path with the name of the saved file, which
 * moneyActions turns into the export actions.
 */
import { downloadFile } from '#ui/browser/downloadFile.ts';

export const exportReconciliation = () =>
  downloadFile('/admin/commerce/reconciliation/export', 'platform-commerce-reconciliation.csv');

export const exportSettlementPack = () =>
  downloadFile('/admin/commerce/settlement-pack/export', 'platform-commerce-settlement-pack.csv');

export const exportTaxPack = () => downloadFile('/admin/commerce/tax-pack/export', 'platform-commerce-tax-pack.csv');
