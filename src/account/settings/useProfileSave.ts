import { useWrite } from '#core/data/useWrite.ts';
import { type ProfileChanges, saveProfile } from '#core/session/saveProfile.ts';
import { tellFailure } from '#ui/browser/tellFailure.ts';

/** Saves members of the user, each with a lock of its own. `save` tells a failure. */
export function useProfileSave(failed: string, refused?: string) {
  const { submit, isPending, busyKeys } = useWrite((changes: ProfileChanges) => saveProfile(changes, { refused }), {
    key: (changes) => Object.keys(changes).join(),
    subject: () => '资料修改',
  });

  const save = (changes: ProfileChanges) => tellFailure(submit(changes), failed);
  return { save, isSaving: isPending, busyMembers: busyKeys };
}
