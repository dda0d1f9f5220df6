import { tellFailure } from '#account/tellFailure.ts';
import { useWrite } from '#core/data/useWrite.ts';
import { saveProfile } from '#core/session/saveProfile.ts';
import type { ServerUser } from '#core/session/userRecord.ts';

/** Saves members of the user, each with a lock of its own. `save` tells a failure, and whether it was saved. */
export function useProfileSave(failed: string, refused?: string) {
  const { submit, isPending, busyKeys } = useWrite((changes: ServerUser) => saveProfile(changes, { refused }), {
    key: (changes) => Object.keys(changes).join(),
  });

  async function save(changes: ServerUser): Promise<boolean> {
    const outcome = await tellFailure(submit(changes), failed);
    return outcome.status === 'done';
  }

  return { save, isSaving: isPending, busyMembers: busyKeys };
}
