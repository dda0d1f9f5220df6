import { useEffect, useState } from 'react';
import { recordOf, textOf } from '#core/serverValues.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { firstCleanText } from '#core/texts.ts';
import type { BookingContact } from './bookingChecks.ts';

/** What was typed before the dates were changed; what is still empty is filled from the account. */
export function useBookingContact(bookingDraft: unknown) {
  const [contact, setContact] = useState<BookingContact>(() => {
    const { contactName, contactPhone, specialRequests } = recordOf(bookingDraft);
    return {
      contactName: textOf(contactName),
      contactPhone: textOf(contactPhone),
      specialRequests: textOf(specialRequests),
    };
  });
  const name = useAuthStore(({ user }) => firstCleanText(user?.realName, user?.nickname));
  const phone = useAuthStore(({ user }) => firstCleanText(user?.phone));
  useEffect(() => {
    setContact((typed) => ({
      ...typed,
      contactName: typed.contactName || name,
      contactPhone: typed.contactPhone || phone,
    }));
  }, [name, phone]);

  return [contact, (change: Partial<BookingContact>) => setContact((typed) => ({ ...typed, ...change }))] as const;
}
