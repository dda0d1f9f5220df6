import { useState } from 'react';
import { recordOf, textOf } from '#core/serverValues.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { firstCleanText } from '#core/texts.ts';
import type { BookingContact } from './bookingChecks.ts';

const FIELDS = ['contactName', 'contactPhone', 'specialRequests'] as const;

/** What was left empty is the account's to fill. */
function filledIn(draft: unknown): Partial<BookingContact> {
  const typed = FIELDS.map((name) => [name, textOf(recordOf(draft)[name])] as const);
  return Object.fromEntries(typed.filter(([, text]) => text.trim()));
}

/** What was typed, over what the account says: that goes with its owner. */
export function useBookingContact(draft: unknown) {
  const [typed, setTyped] = useState(() => filledIn(draft));
  const user = useAuthStore((session) => session.user);
  const contact: BookingContact = {
    contactName: firstCleanText(user?.realName, user?.nickname),
    contactPhone: firstCleanText(user?.phone),
    specialRequests: '',
    ...typed,
  };
  return {
    contact,
    typed,
    changeContact: (change: Partial<BookingContact>) => setTyped((before) => ({ ...before, ...change })),
  };
}
