/*
 * Reads, edits and deletes the works of one user. Loading turns the answered list into MyWorkItem
 * records. An edit reads the work again, settles the typed texts against what is stored by then,
 * and patches the difference. A deletion ends either in a list in device storage or at the server,
 * never at both.
 */
import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { overStored } from '#core/data/overStored.ts';
import { beforeWrite } from '#core/data/uncertainOutcome.ts';
import { isRecord, listOf, recordOf, requireList, textOf } from '#core/serverValues.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import { deviceStorage } from '#platform/storage.ts';
import { askConfirmation } from '#ui/dialogs/askConfirmation.tsx';
import type { CopyCatalogue } from '#ui/i18n/copyCatalogue.ts';
import { changedWork, type MyWorkItem, normalizeMyWork, textsToEdit, type WorkTexts, workChanges } from './myWork.ts';

const DEVICE_WORKS_KEY = 'BRISEL_MOCK_WORKS';

export const loadMyWorks = (user: UserRecord, copy: CopyCatalogue, signal?: AbortSignal): Promise<MyWorkItem[]> =>
  dataOf(apiClient.get(address`/content/user/${user.id ?? ''}`, { signal }), (data) =>
    requireList(data)
      .filter(isRecord)
      .map((sent) => normalizeMyWork(sent, user, copy)),
  );

type ReadWork = (id: string) => Promise<MyWorkItem | undefined>;

/** Resolves with the work as it is afterwards. Another device may have changed it since `opened` was read. */
export async function updateWork(opened: MyWorkItem, typed: WorkTexts, readWork: ReadWork): Promise<MyWorkItem> {
  // A work that is no longer found is replaced by `opened`, so the edit goes on from the texts the
  // user saw.
  const stored = (await beforeWrite(readWork(opened.id))) ?? opened;
  const labels = { title: '标题', desc: '简介', location: '地点' };
  const texts = { opened: textsToEdit(opened), typed };
  // Three versions meet here: the texts as opened, as typed and as stored now. The labels name the
  // fields in words a user can read.
  const merged = await overStored(texts, textsToEdit(stored), (text) => labels[text], askConfirmation);
  // Taken against `stored`, not `opened`, since the patch and the returned work both build on the
  // state just read.
  const changes = workChanges(stored, merged);
  return dataOf(apiClient.patch(address`/content/${stored.id}`, changes), (data) =>
    changedWork(stored, changes, recordOf(data)),
  );
}

/** A work that is kept on the device is unknown to the server. */
export async function deleteWork({ id, isVideo }: MyWorkItem) {
  const onDevice = listOf(deviceStorage.readJson(DEVICE_WORKS_KEY));
  const others = onDevice.filter((work) => textOf(recordOf(work).id) !== id);
  // A shorter list means the id was found here: of 3 works 2 remain, they are written back and no
  // request is sent. Equal lengths leave the deletion to the server.
  if (others.length < onDevice.length) return deviceStorage.writeJson(DEVICE_WORKS_KEY, others);
  return apiClient.delete(isVideo ? address`/videos/${id}` : address`/content/${id}`);
}
