import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { isRecord, listOf, recordOf, requireList, textOf } from '#core/serverValues.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import { deviceStorage } from '#platform/storage.ts';
import type { CopyCatalogue } from '#ui/i18n/copyCatalogue.ts';
import { changedWork, type MyWorkItem, normalizeMyWork, type WorkTexts, workChanges } from './myWork.ts';

const DEVICE_WORKS_KEY = 'BRISEL_MOCK_WORKS';

export const loadMyWorks = (user: UserRecord, copy: CopyCatalogue, signal: AbortSignal): Promise<MyWorkItem[]> =>
  dataOf(apiClient.get(address`/content/user/${user.id ?? ''}`, { signal }), (data) =>
    requireList(data)
      .filter(isRecord)
      .map((sent) => normalizeMyWork(sent, user, copy)),
  );

/** Resolves with the work as it is afterwards. */
export function updateWork(work: MyWorkItem, typed: WorkTexts): Promise<MyWorkItem> {
  const changes = workChanges(work, typed);
  return dataOf(apiClient.patch(address`/content/${work.id}`, changes), (data) =>
    changedWork(work, changes, recordOf(data)),
  );
}

/** A work that is kept on the device is unknown to the server. */
export async function deleteWork({ id, isVideo }: MyWorkItem) {
  const onDevice = listOf(deviceStorage.readJson(DEVICE_WORKS_KEY));
  const others = onDevice.filter((work) => textOf(recordOf(work).id) !== id);
  if (others.length < onDevice.length) return deviceStorage.writeJson(DEVICE_WORKS_KEY, others);
  return apiClient.delete(isVideo ? address`/videos/${id}` : address`/content/${id}`);
}
