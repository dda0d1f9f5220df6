import { useState } from 'react';
import { useOrderForm } from '#access/useOrderForm.ts';
import { leaveOrder } from '#core/orders/offerMemory.ts';
import { useOfferAddress } from '#core/orders/useOffer.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { useOrderAgreementConsent } from '#records/order/useOrderAgreementConsent.ts';

export interface BookingContact {
  contactName: string;
  contactPhone: string;
  travelerName: string;
  specialRequests: string;
}

/** What is typed and agreed to. The parts of the page add their own. */
interface Entries {
  contact: Partial<BookingContact>;
  acceptedContract: string;
  /** The version of the product whose return exception was confirmed. */
  confirmedVersion: string | undefined;
}

export type Buyer = ReturnType<typeof useBuyer>;

/** Who orders, and what they have entered. */
export function useBuyer(productId: string) {
  const user = useAuthStore((session) => session.user);
  const offer = `brisel:travel-selection:${productId}`;
  const { isSignedIn, kept, remember, goToLogin } = useOrderForm<Entries>(offer);
  const consent = useOrderAgreementConsent(kept?.acceptedContract);
  const [typed, setTyped] = useState<Partial<BookingContact>>(kept?.contact ?? {});
  const { addressId, chooseAddress } = useOfferAddress(offer);
  remember({ contact: typed, acceptedContract: consent.acceptedVersion });

  const ownContact = { contactName: user?.realName || user?.nickname || '', contactPhone: user?.phone ?? '' };
  const contact: BookingContact = { ...ownContact, travelerName: user?.realName ?? '', specialRequests: '', ...typed };
  const addresses = user?.shippingAddresses ?? [];
  return {
    /** The key of what is kept of the product. */
    offer,
    isSignedIn,
    kept,
    remember,
    goToLogin,
    consent,
    ownContact,
    contact,
    changeContact(change: Partial<BookingContact>) {
      setTyped((before) => ({ ...before, ...change }));
      leaveOrder(offer);
    },
    addresses,
    address: addresses.find(({ id, isDefault }) => (addressId ? id === addressId : isDefault)),
    chooseAddress,
  };
}
