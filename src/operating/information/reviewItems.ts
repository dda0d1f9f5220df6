/*
 * Turns works, role applications, capability locks and agreements into operating items. Each
 * builder normalises the status, returns an empty list for records that need no mention, and so
 * filters and maps in one flatMap. What calls for action by the user is marked as attention, while
 * the rest keeps the default priority. Ids carry a prefix for their area, so equal record ids from
 * two areas don't clash in the merged list.
 */
import { pickLatestApplication, readRoleApplication } from '#applications/record/roleApplication.ts';
import { codeOf, firstText, isRecord, recordOf, type ServerRecord } from '#core/serverValues.ts';
import { createOperatingInfoItem, lastChangeOf, type OperatingInfoItem } from './operatingInfoItem.ts';

/** What the platform is deciding or has decided: an item for each record. */

type Labels = ReadonlyMap<string, string>;

const OPERATING_ROLE_LABELS: Labels = new Map([
  ['ARTIST_BASIC', '内容'],
  ['ARTIST_SELLER', '内容'],
  ['ARTIST_HOST', '供应商'],
  ['PRINCIPAL', '主理人'],
  ['SUPPLIER', '供应商'],
]);

/**
 * This map also selects: an application whose status is not listed here gets no item.
 */
const APPLICATION_STATUS_LABELS: Labels = new Map([
  ['PENDING', '审核中'],
  ['REJECTED', '未通过'],
]);

/**
 * As with applications, a status that is missing here hides the agreement. A new entry therefore
 * makes items appear, and as attention unless it is also added to AGREEMENT_UPDATES.
 */
const AGREEMENT_STATUS_LABELS: Labels = new Map([
  ['READY_TO_SIGN', '待签署'],
  ['PENDING_REVIEW', '审核中'],
  ['READ_ACKED', '已阅读'],
  ['SUSPENDED', '已暂停'],
  ['TERMINATED', '已终止'],
  ['REJECTED', '未通过'],
]);

/**
 * These are mere progress and keep the default priority; the other four listed statuses become
 * attention.
 */
const AGREEMENT_UPDATES = ['PENDING_REVIEW', 'READ_ACKED'];

const CAPABILITY_LOCK_LABELS: Labels = new Map([
  ['principalTravel', '主理人协作能力'],
  ['hostCommerce', '供应商经营能力'],
  ['supplierCommerce', '供应商经营能力'],
]);

/**
 * Without a note the result has no text, and createOperatingInfoItem drops the line.
 */
const noteLine = (note: unknown) => firstText(note) && `审核备注：${firstText(note)}`;

export const workReviewItems = (works: readonly ServerRecord[]): OperatingInfoItem[] =>
  works.flatMap((work) => {
    const status = codeOf(work.status);
    const name = firstText(work.title) ?? '有一条作品';
    // Both outcomes share these fields. The id falls back to the title and then to the status when
    // the record has no id of its own.
    const item = {
      id: `work:${firstText(work.id, work.title, status)}`,
      identityLabel: '内容',
      createdAt: lastChangeOf(work),
    };
    if (status === 'FROZEN') {
      const body = `${name}已提交，等待平台审核。`;
      return createOperatingInfoItem({ ...item, title: '作品正在审核', body, statusLabel: '待审核' });
    }
    // Just two statuses are worth an item, the frozen one above and the rejected one below.
    if (status !== 'REJECTED') return [];
    return createOperatingInfoItem({
      ...item,
      title: '作品审核未通过',
      body: `${name}需要根据审核意见调整。`,
      statusLabel: '未通过',
      priority: 'attention',
      detailLines: [noteLine(work.reviewNote)],
    });
  });

/** An earlier try says nothing once there is a later one for the same role. */
function latestOfEachRole(applications: readonly ServerRecord[]): readonly ServerRecord[] {
  // A host application counts as a supplier one, so the two compete for the same latest place. The
  // spread makes a new object for each application, which the comparison by reference below relies
  // on.
  const read = applications.map(readRoleApplication).map((own) => ({
    ...own,
    targetRole: own.targetRole === 'ARTIST_HOST' ? 'SUPPLIER' : own.targetRole,
  }));
  // Holds, for each place, the latest application of that place's role. Comparing it with the
  // entry read at the same place picks the raw record to keep: of an ARTIST_HOST application and a
  // later SUPPLIER one, just the later stays.
  const latest = read.map(({ targetRole }) => pickLatestApplication(read, targetRole));
  return applications.filter((_, place) => latest[place] === read[place]);
}

export const roleApplicationItems = (applications: readonly ServerRecord[]): OperatingInfoItem[] =>
  latestOfEachRole(applications).flatMap((application) => {
    const { id, targetRole, adminNotes } = application;
    const status = codeOf(application.status);
    const statusLabel = APPLICATION_STATUS_LABELS.get(status);
    // The latest was picked before this check. A newer application with an unlisted status
    // therefore silences the role altogether, and an older rejection doesn't come back.
    if (!statusLabel) return [];
    // A role outside the map is shown by its own text, and by a general word if it has none.
    const role = OPERATING_ROLE_LABELS.get(codeOf(targetRole)) ?? firstText(targetRole) ?? '经营身份';
    return createOperatingInfoItem({
      id: `application:${firstText(id, targetRole, status)}`,
      ...(status === 'REJECTED'
        ? { title: `${role}身份申请未通过`, body: '平台已返回审核意见，请留意材料状态。', priority: 'attention' }
        : { title: `${role}身份申请正在审核`, body: '申请已提交，当前等待平台审核。' }),
      identityLabel: role,
      statusLabel,
      createdAt: lastChangeOf(application),
      detailLines: [noteLine(adminNotes)],
    });
  });

/** A lock is a flag or a record; a record that doesn't say otherwise is locked. */
export const capabilityLockItems = (locks: ServerRecord): OperatingInfoItem[] =>
  Object.entries(locks).flatMap(([key, lock]) => {
    // The flag true and the record { reason: 'x' } both give an item; false, null and { locked:
    // false } give none. A record whose locked is null counts as locked too.
    if (!(isRecord(lock) ? (lock.locked ?? true) : lock)) return [];
    // A bare flag brings neither reason nor time, so the general body stands and the item sorts as
    // undated.
    const { reason, updatedAt } = recordOf(lock);
    // Two keys share a label, but the item id is built from the key, so both locks can stand side
    // by side.
    const label = CAPABILITY_LOCK_LABELS.get(key) ?? '经营能力';
    return createOperatingInfoItem({
      id: `capability:${key}`,
      title: `${label}暂未开放`,
      body: firstText(reason) ?? '当前经营能力存在未完成项，请留意协议或身份状态。',
      identityLabel: label,
      statusLabel: '需留意',
      priority: 'attention',
      createdAt: firstText(updatedAt),
    });
  });

export const agreementChecklistItems = (checklist: readonly ServerRecord[]): OperatingInfoItem[] =>
  checklist.flatMap((entry) => {
    const status = codeOf(entry.status);
    const statusLabel = AGREEMENT_STATUS_LABELS.get(status);
    // Agreements of the BASE layer are left out whatever their status.
    if (!statusLabel || codeOf(entry.layer) === 'BASE') return [];
    const label = firstText(entry.label);
    return createOperatingInfoItem({
      id: `agreement:${firstText(entry.agreementCode, label, status)}`,
      ...(AGREEMENT_UPDATES.includes(status)
        ? { title: '经营协议状态已更新' }
        : { title: '经营协议状态需要留意', priority: 'attention' }),
      body: firstText(entry.note) ?? `${label ?? '相关协议'}当前为${statusLabel}。`,
      identityLabel: label ?? '协议',
      statusLabel,
      createdAt: lastChangeOf(entry),
    });
  });
