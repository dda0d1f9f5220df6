/*
 * Turns the flat list of qualification records into one report for each supplier.
 * buildQualificationReports groups records by supplier, supplierReport splits them by category,
 * and categoryReport compares each category with its requirements; the statuses then combine
 * upwards. Two views of the records run side by side: the newest of each type sets counts and what
 * waits or was refused, while all records are searched for licences in force. The remaining
 * functions filter and find finished reports, and nothing here changes the records it is given.
 */
import { qualificationRequirements } from '#applications/supplier/qualifications/requirements.ts';
import { countingPapers } from '#catalogue/published/governance/qualificationSets.ts';
import { dayInChina, isDay } from '#core/calendarDay.ts';
import { joinTexts, normalizeKey, uniqueValues } from '#core/texts.ts';
import { parseDateValue } from '#ui/dateTime.ts';
import type { SupplierQualification } from './qualification.ts';

export type QualificationReportStatus = 'PENDING_REVIEW' | 'APPROVED' | 'SUPPLEMENT_REQUIRED' | 'REJECTED';

export type QualificationCategoryReport = ReturnType<typeof categoryReport>;

/** All that one supplier has handed in, by category. */
export type QualificationReport = ReturnType<typeof supplierReport>;

type Records = readonly SupplierQualification[];

/**
 * States in which the supplier has to act again. They share one count and one list of types.
 */
const SUPPLEMENT_STATUSES = ['CHANGES_REQUIRED', 'EXPIRED', 'REVERIFICATION_DUE', 'SUSPENDED'];

/**
 * A missing or unreadable time gives 0, which sorts as the oldest and which isQualificationActive
 * reads as no expiry.
 */
const timeMs = (time: string | null) => parseDateValue(time)?.getTime() ?? 0;

/**
 * Sorts a copy. Records of equal time keep the order in which they came.
 */
const newestFirst = (records: Records) => records.toSorted((one, other) => timeMs(other.time) - timeMs(one.time));

const inStatus = (records: Records, ...statuses: string[]) => records.filter(({ status }) => statuses.includes(status));

const typesOf = (records: Records) => records.map(({ qualificationType }) => qualificationType);

/** A licence that names a day is good until that day ends in China. An unreadable expiry never comes. */
export function isQualificationActive({ status, expiresAt }: SupplierQualification, now: number): boolean {
  if (status !== 'APPROVED') return false;
  // Days are compared as text, which works because year, month and day stand in that order: on
  // 2026-07-25 in China, "2026-07-25" still holds and "2026-07-24" doesn't. Anything else is taken
  // as a moment and has to lie after now.
  return isDay(expiresAt) ? dayInChina(now) <= expiresAt : !timeMs(expiresAt) || timeMs(expiresAt) > now;
}

function qualificationCategoryStatus(current: Records, isComplete: boolean): QualificationReportStatus {
  // Waiting work comes first, even when the category is already complete, so that a renewal isn't
  // overlooked. Completeness goes before rejection, so a refused extra record doesn't hold back a
  // category that has all it needs.
  if (inStatus(current, 'PENDING_REVIEW').length > 0) return 'PENDING_REVIEW';
  if (isComplete) return 'APPROVED';
  return inStatus(current, 'REJECTED').length > 0 ? 'REJECTED' : 'SUPPLEMENT_REQUIRED';
}

function qualificationReportStatus(statuses: QualificationReportStatus[]): QualificationReportStatus {
  // Here a gap outweighs a rejection: one rejected and one incomplete category make
  // SUPPLEMENT_REQUIRED. APPROVED is what remains when every category has it.
  if (statuses.includes('PENDING_REVIEW')) return 'PENDING_REVIEW';
  if (statuses.includes('SUPPLEMENT_REQUIRED')) return 'SUPPLEMENT_REQUIRED';
  return statuses.includes('REJECTED') ? 'REJECTED' : 'APPROVED';
}

function categoryReport(categoryCode: string, unordered: Records, now: number) {
  const records = newestFirst(unordered);
  const types = typesOf(records);
  // Keeps the newest record of each type. For the types A, B, A the third is dropped, because A is
  // first found at index 0. This relies on the sorting above.
  const currentRecords = records.filter(({ qualificationType }, index) => types.indexOf(qualificationType) === index);
  // What only a product needs is asked for with the product.
  const { required, alternatives } = qualificationRequirements(categoryCode);
  // A category that offers no alternatives counts as satisfied; otherwise a single one that is
  // held will do.
  const hasAlternative = (held: string[]) =>
    alternatives.length === 0 || alternatives.some((type) => held.includes(type));
  const isComplete = (held: string[]) => required.every((type) => held.includes(type)) && hasAlternative(held);

  // A renewal that waits or was refused takes no licence out of force.
  const activeTypes = typesOf(countingPapers(records).filter((record) => isQualificationActive(record, now)));
  // Taken from current records, so a pending record behind a newer one of its type isn't listed.
  const pendingTypes = typesOf(inStatus(currentRecords, 'PENDING_REVIEW'));
  // The status is judged by what is in force now. approvableAfterPending asks the same question as
  // if every pending type had been approved as well.
  return {
    categoryCode,
    status: qualificationCategoryStatus(currentRecords, isComplete(activeTypes)),
    records,
    currentRecords,
    activeTypes,
    pendingTypes,
    supplementTypes: typesOf(inStatus(currentRecords, ...SUPPLEMENT_STATUSES)),
    rejectedTypes: typesOf(inStatus(currentRecords, 'REJECTED')),
    missingRequiredTypes: required.filter((type) => !activeTypes.includes(type)),
    alternativeTypes: alternatives,
    alternativeSatisfied: hasAlternative(activeTypes),
    approvableAfterPending: isComplete([...activeTypes, ...pendingTypes]),
  };
}

function supplierReport({ supplierProfileId: id, supplierProfile }: SupplierQualification, all: Records, now: number) {
  const own = all.filter(({ supplierProfileId }) => supplierProfileId === id);
  // Sorted by code, so the categories keep their places when a record changes and the newest one
  // moves.
  const categories = uniqueValues(own.map(({ categoryCode }) => categoryCode))
    .sort((one, other) => one.localeCompare(other))
    .map((code) =>
      categoryReport(
        code,
        own.filter(({ categoryCode }) => categoryCode === code),
        now,
      ),
    );
  // Counts look at the current records, while the report's own list keeps the older ones too.
  const current = categories.flatMap(({ currentRecords }) => currentRecords);
  const records = categories.flatMap((category) => category.records);
  // An approved licence that has run out still counts as approved here, though its category lists
  // the type as missing. A status outside the four groups is counted nowhere.
  return {
    id,
    supplierProfile: { ...supplierProfile, id: supplierProfile.id || id },
    status: qualificationReportStatus(categories.map(({ status }) => status)),
    categories,
    records,
    counts: {
      approved: inStatus(current, 'APPROVED').length,
      pending: inStatus(current, 'PENDING_REVIEW').length,
      supplement: inStatus(current, ...SUPPLEMENT_STATUSES).length,
      rejected: inStatus(current, 'REJECTED').length,
    },
    canApprovePendingReport: categories.every(({ approvableAfterPending }) => approvableAfterPending),
    updatedAt: newestFirst(records)[0]?.time ?? null,
  };
}

/** One for each supplier, the one changed last first. */
export function buildQualificationReports(records: Records, now = Date.now()): QualificationReport[] {
  // A record without a supplier or a category belongs to no report and is dropped before grouping.
  const filed = records.filter(({ supplierProfileId, categoryCode }) => supplierProfileId && categoryCode);
  const suppliers = filed.map(({ supplierProfileId }) => supplierProfileId);
  // The first record of each supplier starts its report and lends it the profile; supplierReport
  // then gathers the others. Both lists have the same positions, which is what the index
  // comparison needs.
  return filed
    .filter(({ supplierProfileId }, index) => suppliers.indexOf(supplierProfileId) === index)
    .map((first) => supplierReport(first, filed, now))
    .sort((one, other) => timeMs(other.updatedAt) - timeMs(one.updatedAt));
}

/**
 * Goes through older records too, so it can return more than counts.pending says.
 */
export const pendingRecordsOf = ({ records }: QualificationReport) => inStatus(records, 'PENDING_REVIEW');

export interface ReportFilters {
  tab: QualificationReportStatus;
  /** A code, or "ALL". */
  category: string;
  /**
   * May be blank, which matches every report.
   */
  search: string;
}

/**
 * Tab, category and search must all agree. The search looks for the text anywhere in the names,
 * phone number and ids, regardless of case.
 */
export function isListed(report: QualificationReport, { tab, category, search }: ReportFilters): boolean {
  const { companyName, displayName, contactPhone, id } = report.supplierProfile;
  return (
    report.status === tab &&
    (category === 'ALL' || report.categories.some(({ categoryCode }) => categoryCode === category)) &&
    joinTexts([companyName, displayName, contactPhone, id, report.id], ' ').toLowerCase().includes(normalizeKey(search))
  );
}

/** The report that a query is about. A whole id goes before a longer one that begins with it. */
export function locateReport(reports: readonly QualificationReport[], query: string) {
  const key = normalizeKey(query);
  // Without this, an empty key would be contained in every name and the first report would be
  // returned.
  if (!key) return undefined;
  const namesOf = ({ id, supplierProfile: profile }: QualificationReport) =>
    [profile.id, id, profile.companyName, profile.contactPhone].map(normalizeKey);
  // Two passes are needed: for "a" with the reports "ab" and "a", a single search for a part would
  // stop at "ab".
  return (
    reports.find(({ id }) => normalizeKey(id) === key) ??
    reports.find((report) => namesOf(report).some((name) => name.includes(key)))
  );
}
