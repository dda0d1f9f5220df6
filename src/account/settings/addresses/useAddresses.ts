import { useState } from 'react';
import { tellFailure } from '#account/tellFailure.ts';
import { useWrite } from '#core/data/useWrite.ts';
import type { ShippingAddress } from '#core/session/addressBook.ts';
import { saveProfile } from '#core/session/saveProfile.ts';
import { useInterruptedValues } from '#core/session/useInterruptedValues.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import { WordedError } from '#core/WordedError.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { askConfirmation } from '#ui/dialogs/askConfirmation.tsx';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import {
  type AddressDraft,
  buildAddressDraft,
  type EditedAddress,
  MOST_ADDRESSES,
  withDefault,
  withDraft,
  without,
} from './addressChanges.ts';

export interface AddressEditor {
  /** Null: a new address. */
  edited: EditedAddress | null;
  draft: AddressDraft;
}

const OPEN_ADDRESS = {};

const persistAddressBook = (change: (user: UserRecord) => ReturnType<typeof without>) =>
  saveProfile(change, { refused: '保存地址失败' });

export function useAddresses(user: UserRecord | null) {
  const { addressCardFallbackLabel, feedback } = useI18n().copy.settings;
  const { resumed } = useInterruptedValues(
    OPEN_ADDRESS,
    user?.id,
    (): AddressEditor | undefined => editor ?? undefined,
  );
  const [editor, setEditor] = useState<AddressEditor | null>(resumed ?? null);
  const addresses = user?.shippingAddresses ?? [];

  const saving = useWrite(
    ({ edited, draft }: AddressEditor) =>
      persistAddressBook((latest) => {
        const changed = withDraft(latest, draft, edited, addressCardFallbackLabel);
        const limit = Math.max(MOST_ADDRESSES, latest.shippingAddresses.length);
        if (changed.shippingAddresses.length > limit) throw new WordedError(feedback.addressMax);
        return changed;
      }),
    {
      failure: feedback.addressSaveFailed,
      onSuccess: (_, saved) => setEditor((open) => (open === saved ? null : open)),
    },
  );
  const choosing = useWrite((id: string) => persistAddressBook((latest) => withDefault(latest, id)), {
    key: (id) => id,
    failure: feedback.addressDefaultFailed,
  });
  const deleting = useWrite((id: string) => persistAddressBook((latest) => without(latest, id)), {
    key: (id) => id,
    failure: feedback.addressDeleteFailed,
    onSuccess: (_, id) => setEditor((open) => (open?.edited?.id === id ? null : open)),
  });

  return {
    addresses,
    editor,
    isSaving: saving.isPending,
    isChanging: (id: string) => choosing.busyKeys.has(id) || deleting.busyKeys.has(id),
    openAddressCreate: () => setEditor({ edited: null, draft: buildAddressDraft(user) }),
    openAddressEdit: (address: ShippingAddress, place: number) =>
      setEditor({ edited: { id: address.id, place }, draft: buildAddressDraft(user, address) }),
    resetAddressEditor: () => setEditor(null),
    changeDraft: (changes: Partial<AddressDraft>) =>
      setEditor((open) => open && { ...open, draft: { ...open.draft, ...changes } }),

    async saveAddressDraft() {
      // Saved after its deletion, it would take the place of the next address.
      if (!editor || deleting.busyKeys.has(editor.edited?.id ?? '')) return;
      if (!editor.draft.shippingAddress.trim()) return browserFeedback.alert(feedback.addressEmpty);
      await tellFailure(saving.submit(editor));
    },
    setDefaultAddress: (id: string) => tellFailure(choosing.submit(id)),
    async deleteAddress({ id, label, shippingAddress }: ShippingAddress) {
      if (await askConfirmation(feedback.addressDeleteConfirm(label || shippingAddress))) {
        await tellFailure(deleting.submit(id));
      }
    },
  };
}

export type Addresses = ReturnType<typeof useAddresses>;
