/*
 * Holds the state behind the address book: the open editor with its draft, and three separate
 * writes for saving, choosing the default and deleting. Each write hands saveProfile a function
 * that works out the whole new book from the stored user, so the list on the screen is not what
 * gets sent. The editor must be opened before a draft can be changed or saved.
 */
import { useState } from 'react';
import { useWrite } from '#core/data/useWrite.ts';
import { newAddressId, type ShippingAddress } from '#core/session/addressBook.ts';
import { saveProfile } from '#core/session/saveProfile.ts';
import type { ServerUser, UserRecord } from '#core/session/userRecord.ts';
import { useTypedEditor } from '#core/session/useTypedEditor.ts';
import { WordedError } from '#core/WordedError.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { tellFailure } from '#ui/browser/tellFailure.ts';
import { askConfirmation } from '#ui/dialogs/askConfirmation.tsx';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import {
  type AddressDraft,
  type AddressEditor,
  buildAddressDraft,
  MOST_ADDRESSES,
  withDefault,
  withDraft,
  without,
} from './addressChanges.ts';

const persistAddressBook = (change: (stored: UserRecord) => ServerUser | Promise<ServerUser>) =>
  saveProfile(change, { refused: '保存地址失败' });

export function useAddresses(user: UserRecord | null) {
  const { addressCardFallbackLabel, feedback } = useI18n().copy.settings;
  const { draft: editor, ...editing } = useTypedEditor<AddressEditor>('address', undefined, {
    outlastsReload: true,
  });
  const addresses = user?.shippingAddresses ?? [];
  const [openings, setOpenings] = useState(0);

  const saving = useWrite(
    (open: AddressEditor) =>
      persistAddressBook((stored) => {
        const changed = withDraft(stored, open, addressCardFallbackLabel);
        // Allows 8, or as many as are stored if that is more. With 7 stored a new one makes 8 and
        // passes, with 8 it makes 9 and is refused, while a book that already holds 10 can still
        // have its entries edited.
        const limit = Math.max(MOST_ADDRESSES, stored.shippingAddresses.length);
        if (changed.shippingAddresses.length > limit) throw new WordedError(feedback.addressMax);
        return changed;
      }),
    {
      // The same key as the cards use for an existing address; a new one goes by the id it was
      // given on opening.
      key: ({ edited, newId }) => edited?.id ?? newId,
      failure: feedback.addressSaveFailed,
      subject: ({ draft }) => draft.label.trim() || '收货地址',
    },
  );
  const ofCard = { key: ({ id }: ShippingAddress) => id, subject: ({ label }: ShippingAddress) => label };
  const choosing = useWrite((shown: ShippingAddress) => persistAddressBook((stored) => withDefault(stored, shown)), {
    ...ofCard,
    failure: feedback.addressDefaultFailed,
  });
  const deleting = useWrite((shown: ShippingAddress) => persistAddressBook((stored) => without(stored, shown)), {
    ...ofCard,
    failure: feedback.addressDeleteFailed,
    // A draft still kept for the deleted address has nothing left to edit.
    onSuccess: (_, { id }) => editing.forget(id),
  });

  return {
    addresses,
    editor,
    /** With each, the page leads to the form. */
    openings,
    isSaving: editing.isSending,
    // Saving has its own flag, `isSaving`, and doesn't count here.
    isChanging: (id: string) => choosing.busyKeys.has(id) || deleting.busyKeys.has(id),
    /** Without an address, for a new one. */
    openEditor(edited: ShippingAddress | null = null) {
      if (!user) return browserFeedback.alert(feedback.loginRequired);
      // Part of the form's key, so each opening mounts a new form.
      setOpenings((count) => count + 1);
      // Has to come before open, so that a draft in progress is put aside before the next one
      // takes its place.
      editing.setAside();
      // An edited card gets a new id as well: withDraft needs one if the address has been deleted
      // elsewhere by the time it is saved.
      editing.open({ edited, newId: newAddressId(), draft: buildAddressDraft(user, edited ?? undefined) }, edited?.id);
    },
    resetAddressEditor: editing.throwAway,
    changeDraft: (changes: Partial<AddressDraft>) =>
      editing.change(({ draft }) => ({ draft: { ...draft, ...changes } })),

    async saveAddressDraft() {
      // Saved after its deletion, it would be there again.
      if (!editor || deleting.busyKeys.has(editor.edited?.id ?? '')) return;
      // The one field that must be typed. withDraft has substitutes for a blank label, name or
      // phone, but none for the address text.
      if (!editor.draft.shippingAddress.trim()) return browserFeedback.alert(feedback.addressEmpty);
      await editing.send(() => tellFailure(saving.submit(editor)));
    },
    setDefaultAddress: (address: ShippingAddress) => tellFailure(choosing.submit(address)),
    async deleteAddress(address: ShippingAddress) {
      if (await askConfirmation(feedback.addressDeleteConfirm(address.label || address.shippingAddress))) {
        await tellFailure(deleting.submit(address));
      }
    },
  };
}

export type Addresses = ReturnType<typeof useAddresses>;
