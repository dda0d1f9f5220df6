import { useState } from 'react';
import { useLoginDetour } from '#access/useLoginDetour.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { useOrderAgreementConsent } from '#records/order/useOrderAgreementConsent.ts';

export interface BookingContact {
  contactName: string;
  contactPhone: string;
  travelerName: string;
  specialRequests: string;
}

export type Buyer = ReturnType<typeof useBuyer>;

/** Who orders, and what they have entered. It stays when they move on to another product. */
export function useBuyer() {
  const user = useAuthStore((session) => session.user);
  const { isSignedIn, kept, goToLogin } = useLoginDetour<Partial<BookingContact>>();
  const consent = useOrderAgreementConsent();
  const [typed, setTyped] = useState<Partial<BookingContact>>(kept ?? {});
  const [addressId, chooseAddress] = useState('');

  const ownContact = { contactName: user?.realName || user?.nickname || '', contactPhone: user?.phone ?? '' };
  const contact: BookingContact = { ...ownContact, travelerName: user?.realName ?? '', specialRequests: '', ...typed };
  const addresses = user?.shippingAddresses ?? [];
  return {
    isSignedIn,
    goToLogin: () => goToLogin(typed),
    consent,
    ownContact,
    contact,
    changeContact: (change: Partial<BookingContact>) => setTyped((before) => ({ ...before, ...change })),
    addresses,
    address: addresses.find(({ id }) => id === addressId) ?? addresses.find(({ isDefault }) => isDefault),
    chooseAddress,
  };
}
