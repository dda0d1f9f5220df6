import { useState } from 'react';
import { useNavigationType } from 'react-router';
import { textOf } from '#core/serverValues.ts';
import { addressKey, enterOffer, keepChosen, readChosen } from './offerMemory.ts';

/** For every page on which something of an offer is chosen, before it reads what is kept of it. */
export function useOffer(offer: string): void {
  const isWayBack = useNavigationType() === 'POP';
  const [entered, setEntered] = useState<string>();
  if (entered === offer) return;
  enterOffer(offer, isWayBack);
  setEntered(offer);
}

/** The address that its buyer has chosen, by its id alone: the card names people. Empty without any. */
export function useOfferAddress(offer: string) {
  const [addressId, setAddressId] = useState(() => textOf(readChosen(addressKey(offer))));
  function chooseAddress(id: string) {
    setAddressId(id);
    keepChosen(addressKey(offer), id);
  }
  return { addressId, chooseAddress };
}
